import type { Id } from '#model/readRecord';
import type { NumberLike } from '#rules/toNumber';

/** What the player is in his clan; `joined` is true for a member only. */
export interface Membership {
  joined?: unknown;
  /** A `ClanRole`. */
  role?: NumberLike;
  /** The player's own id, which the client adds. */
  playerId?: string;
}

export interface MembershipChange {
  membership?: Membership | null;
  changeType?: string | null;
}

/** A clan as lists and its own screen show it. */
export interface ClanRecord {
  id?: Id;
  name?: string;
  desp?: string;
  level?: NumberLike;
  lv?: NumberLike;
  memberCount?: NumberLike;
  memberLimit?: NumberLike;
}
