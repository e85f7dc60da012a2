import { OnboardingStage } from '#consts/OnboardingStage';
import { platform } from '#engine/platform';
import type { SenseAnswer } from '#rules/SenseUtils';
import type { NumberLike } from '#rules/toNumber';
import type { UserData } from '#rules/UserinfoUtils';

/** The player as the server sums him up at sign-in. */
interface PlayerSummary extends SenseAnswer {
  name?: string;
  gold?: NumberLike;
  diamond?: NumberLike;
  lv?: NumberLike;
  exp?: NumberLike;
  gender?: string;
  head?: string;
  tutorial?: NumberLike;
  newbie?: string;
  /** Where the newbie guide goes on. */
  newbieScene?: NumberLike;
}

/** What the player has, beyond what a reconnect brings up to date. */
interface LoginData extends UserData {
  alchemyLv?: unknown;
  alchemyProgress?: unknown;
  alchemyNextRequired?: unknown;
  /** His combat power as the server knows it. */
  total?: NumberLike;
}

/** All that the answers of a login bring together. */
export interface LoginAggregate {
  id?: string;
  player?: PlayerSummary | null;
  recruit?: unknown;
  account?: string;
  userData?: LoginData | null;
  offlineBonus?: object | null;
  createTime?: NumberLike;
  leaderId?: string;
  onboardingStage?: unknown;
  onboardingV2?: unknown;
}

const FIELDS = [
  'id',
  'player',
  'recruit',
  'account',
  'offlineBonus',
  'createTime',
  'leaderId',
  'onboardingStage',
  'onboardingV2',
] as const;
const STAGES: unknown[] = Object.values(OnboardingStage);

export class LoginFlowUtils {
  /** Begins with what the authentication answer says of the player; his data comes with the steps of the login. */
  static createAggregate(answer?: LoginAggregate | null): LoginAggregate {
    const aggregate: LoginAggregate = { userData: {} };
    for (const field of FIELDS) Object.assign(aggregate, { [field]: answer?.[field] });
    aggregate.player ??= {};
    return aggregate;
  }

  /** Adds a step's data. A field that the part has, even as null, replaces the former one. */
  static mergeAggregate(aggregate?: LoginAggregate | null, part?: LoginAggregate | null): void {
    if (!aggregate || !part) return;
    aggregate.userData = { ...aggregate.userData, ...part.userData };
    for (const field of FIELDS) if (part[field] !== undefined) Object.assign(aggregate, { [field]: part[field] });
  }

  /** What the server still expects of a new player; `enabled` only when it leads him through the stages itself. */
  static normalizeOnboardingState(record?: LoginAggregate | null): { enabled: boolean; stage: OnboardingStage } {
    const stage = Number(record?.onboardingStage);
    const isKnown = STAGES.includes(stage);
    return {
      enabled: record?.onboardingV2 === true && isKnown,
      stage: isKnown ? (stage as OnboardingStage) : OnboardingStage.COMPLETE,
    };
  }

  /** The form of a request to the account server. */
  static createHttpParamString(params?: object | null, time = platform.wallClock()): string {
    const pairs = Object.entries(params ?? {}).filter(([, value]) => value !== undefined && value !== null);
    return [`t=${time}`, ...pairs.map(([name, value]) => `${name}=${encodeURIComponent(value)}`)].join('&');
  }
}
