/*
 * Keeps a loop of requests to the server, with at most one open at a time, and uses the answers to
 * set the clock, recover sense and show the leader's online gains. Long silence or repeated errors
 * are handed to the hub's reconnection. The loop number ties an answer to the loop that asked, and
 * the cultivation epoch tells whether its totals still hold.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { platform } from '#engine/platform';
import { cancelTimer, every, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import type { Handler } from '#framework/Messages';
import { sendApplyFunc } from '#framework/sceneRouter';
import type { CharRecord } from '#model/CharRecord';
import type { Answer } from '#net/Answer';
import { raiseCultivation } from '#rules/cultivation';
import { takeLeader } from '#rules/leaderNews';
import { SenseUtils } from '#rules/SenseUtils';
import { syncServerTime } from '#rules/serverTime';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { Hub } from '#session/connection/Hub';
import { isCurrent } from '#session/features';
import { refreshHeader } from '#session/refreshHeader';

/** What the leader's cultivation has gained while the player is online, as totals. */
interface OnlineExp {
  exp?: NumberLike;
  lv?: NumberLike;
  /** The server has broken through for the leader, whose record it may send along. */
  autoBreak?: { changed?: unknown } | null;
  leader?: CharRecord | null;
}

const INTERVAL_MS = 1000;
const PATIENCE_MS = 10_000;
/**
 * Counts errors in a row: one good answer sets the count back to 0.
 */
const ERROR_LIMIT = 3;

/** Asks the server for its time each second, and so notices when nobody answers any more. */
export class TimeSync {
  private timer: TimerId = 0;
  /** Number of the running loop. */
  private _syncSeq = 0;
  private _syncErrorCount = 0;
  /** When the request that has no answer yet was sent. */
  private pendingSince: number | null = null;

  constructor(private readonly hub: Hub) {}

  start(): void {
    // Stopping first keeps a second call from leaving two timers running.
    this.stop();
    // The resume starts it.
    if (this.hub.resumeCheck.isPaused) return;
    this.timer = every(INTERVAL_MS, () => this.tick());
  }

  stop(): void {
    cancelTimer(this.timer);
    // An answer still under way now carries an old number and is dropped on arrival.
    this._syncSeq++;
    this._syncErrorCount = 0;
    this.pendingSince = null;
  }

  private tick(): void {
    if (this.pendingSince !== null) {
      // Checked only on a tick and with a strict comparison: at exactly 10,000 ms nothing happens
      // yet, so with even ticks the failure is told at 11,000 ms.
      if (platform.now() - this.pendingSince > PATIENCE_MS) this.hub.reconnection.fail();
      return;
    }
    this.pendingSince = platform.now();
    const { _syncSeq } = this;
    // Taken at sending, so that a change made before the answer arrives can be noticed.
    const epoch = this.hub.userInfo.cultivationMutationEpoch;
    App.pomelo!.request('connector.timeSyncHandler.timeSync', {}, (answer) => {
      if (_syncSeq === this._syncSeq) this.receive(answer, epoch);
    });
  }

  private receive(answer: Answer, epoch: number): void {
    const { error, T, onlineExp } = answer;
    // Cleared for an error too, or the next ticks would wait instead of asking again.
    this.pendingSince = null;
    if (error) {
      if (++this._syncErrorCount >= ERROR_LIMIT) this.hub.reconnection.fail();
      return;
    }
    this._syncErrorCount = 0;
    const { userInfo } = this.hub;
    if (T) syncServerTime(toNumber(T));
    const hasRecovered = SenseUtils.project(userInfo, toNumber(T));
    if (hasRecovered && isCurrent('Leader')) this.tellLeader(GameConst.LEADER_REFRESH_SENSE);
    // A change on this side since the request has made its totals stale.
    if (onlineExp && epoch === userInfo.cultivationMutationEpoch) this.applyOnlineExp(onlineExp, answer);
  }

  private applyOnlineExp({ exp, lv, autoBreak, leader }: OnlineExp, answer: Answer): void {
    const { userInfo } = this.hub;
    // Read before `raiseCultivation` changes the user data; the comparison and the leader's
    // message below need the old values.
    const { exp: oldExp, lv: oldLv } = userInfo;
    raiseCultivation(userInfo, { exp, lv });
    const hasBroken = autoBreak?.changed === true;
    if (hasBroken) {
      if (leader) this.refreshLeader(leader, answer);
      // Whoever noted the epoch before the breakthrough now finds it changed and can tell that his
      // totals are stale.
      userInfo.cultivationMutationEpoch++;
    }
    // A breakthrough is shown even if both totals come out as before.
    if (userInfo.exp === oldExp && userInfo.lv === oldLv && !hasBroken) return;
    if (isCurrent('Leader')) {
      this.tellLeader(GameConst.LEADER_REFRESH_CULT, oldExp, userInfo.exp, userInfo.lv, hasBroken);
    } else if (isCurrent('Explore')) sendApplyFunc(GameConst.COMMON_REFRESH_EXP);
    else refreshHeader(GameConst.COMMON_REFRESH_EXP);
  }

  private refreshLeader(record: CharRecord, answer: Answer): void {
    const { userInfo } = this.hub;
    takeLeader(userInfo, answer, record);
    this.hub.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_REFRESH_TOTAL, userInfo.total);
  }

  private tellLeader<Id extends number>(message: Id, ...args: Parameters<Handler<Id>>): void {
    // The argument types follow from the message id, so a call with the wrong arguments doesn't
    // compile.
    this.hub.applyControllerFunc(ControllerConst.Leader, message, ...args);
  }
}
