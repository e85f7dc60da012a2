/*
 * Keeps a player's sense in line with the server and lets it grow between answers. applySnapshot
 * replaces the held values when the answer is not older than the last one taken, and project later
 * adds the whole minutes that have passed since the recovery start. Both work on the same fields
 * of UserInfo, where the remainder counts hundredths of a point, and both call fill at the
 * maximum, which stops the recovery clock.
 */
import { platform } from '#engine/platform';
import { NumberUtils } from '#framework/NumberUtils';
import type { UserInfo } from '#model/UserInfo';
import { serverNow } from '#rules/serverTime';

/** Sense as an answer holds it: in a record of its own, or flat. */
export interface SenseAnswer extends SenseState {
  senseState?: SenseState | null;
  senseMax?: unknown;
  senseCurrent?: unknown;
  sense?: unknown;
}

interface SenseState {
  max?: unknown;
  current?: unknown;
  recoveryAtMs?: unknown;
  recoveryRemainder?: unknown;
  snapshotAtMs?: unknown;
}

/** Sense, the stamina of alchemy: a hundredth of the maximum comes back each minute. */
export class SenseUtils {
  static readonly RECOVERY_INTERVAL_MS = 60000;
  static readonly FULL_MINUTES = 100;

  /** Takes over the server's values, unless newer ones are held. True when the maximum or the amount changed. */
  static applySnapshot(
    userInfo: UserInfo | null | undefined,
    answer: SenseAnswer | null | undefined,
    force = false,
  ): boolean {
    if (!userInfo || !answer) return false;
    const source = answer.senseState ?? answer;
    const max = source.max ?? answer.senseMax ?? answer.sense;
    const current = source.current ?? answer.senseCurrent ?? max;
    // A flat answer without any amount is about something else and must not wipe the held values.
    if (!answer.senseState && current == null) return false;

    // An answer without its own stamp counts as taken now.
    const snapshotAt = SenseUtils.safeNonNegative(source.snapshotAtMs) || serverNow();
    if (!force && snapshotAt < userInfo.senseSnapshotAtMs) return false;

    const former = [userInfo.sense, userInfo.senseCurrent];
    userInfo.sense = SenseUtils.safeNonNegative(max);
    userInfo.senseCurrent = SenseUtils.safeNonNegative(current);
    userInfo.senseRecoveryAtMs = SenseUtils.safeNonNegative(source.recoveryAtMs);
    userInfo.senseRecoveryRemainder = Math.min(99, SenseUtils.safeNonNegative(source.recoveryRemainder));
    userInfo.senseSnapshotAtMs = snapshotAt;
    // Runs before the comparison below, so an amount above the maximum is cut first and the result
    // tells of the value really kept.
    if (userInfo.senseCurrent >= userInfo.sense) fill(userInfo);
    return userInfo.sense !== former[0] || userInfo.senseCurrent !== former[1];
  }

  /** Lets sense recover up to the server time. True when the amount changed. */
  static project(userInfo: UserInfo, serverTime?: number): boolean {
    const now = serverTime || serverNow() || platform.wallClock();
    const max = SenseUtils.safeNonNegative(userInfo.sense);
    const former = Math.min(max, SenseUtils.safeNonNegative(userInfo.senseCurrent));
    const start = SenseUtils.safeNonNegative(userInfo.senseRecoveryAtMs);
    // The amount was capped above, so this also catches an overfull value and a maximum of 0.
    if (former === max) {
      fill(userInfo);
      return false;
    }
    // A start later than now means that the clock went back. Recovery restarts from now, and the
    // remainder earned so far is kept.
    if (!start || start > now) {
      userInfo.senseRecoveryAtMs = now;
      if (!start) userInfo.senseRecoveryRemainder = 0;
      return false;
    }

    const minutes = Math.floor((now - start) / SenseUtils.RECOVERY_INTERVAL_MS);
    if (!minutes) return false;
    const carried = Math.min(99, SenseUtils.safeNonNegative(userInfo.senseRecoveryRemainder));
    // A minute gives a hundredth of the maximum, so minutes times maximum counts hundredths: 50
    // carried + 3 * 250 = 800, which is 8 points.
    const hundredths = carried + minutes * max;
    // From 100 minutes on, fill sets the result and the size of the product no longer matters.
    if (minutes < SenseUtils.FULL_MINUTES && !Number.isSafeInteger(hundredths)) return false;

    userInfo.senseCurrent = former + Math.floor(hundredths / 100);
    // Moves on by whole minutes, not to now, so that the seconds left over count next time.
    userInfo.senseRecoveryAtMs = start + minutes * SenseUtils.RECOVERY_INTERVAL_MS;
    userInfo.senseRecoveryRemainder = hundredths % 100;
    if (minutes >= SenseUtils.FULL_MINUTES || userInfo.senseCurrent >= max) fill(userInfo);
    return userInfo.senseCurrent !== former;
  }

  static format(userInfo: UserInfo | null | undefined): string {
    return SenseUtils.formatValues(userInfo?.senseCurrent ?? 0, userInfo?.sense ?? 0);
  }

  static formatValues(current: number, max: number): string {
    const short = (value: number) => NumberUtils.getSingtonInstance().getCnShort(SenseUtils.safeNonNegative(value));
    return `${short(current)}/${short(max)}`;
  }

  /** The value rounded down, or 0 when that is no whole number from 0 on. */
  static safeNonNegative(value: unknown): number {
    const whole = Math.floor(Number(value));
    return Number.isSafeInteger(whole) && whole > 0 ? whole : 0;
  }
}

/**
 * A start of 0 means that no recovery is running; once sense has been spent, the next project call
 * starts it.
 */
function fill(userInfo: UserInfo): void {
  userInfo.senseCurrent = SenseUtils.safeNonNegative(userInfo.sense);
  userInfo.senseRecoveryAtMs = 0;
  userInfo.senseRecoveryRemainder = 0;
}
