import type { Id } from '#model/readRecord';
import type { NumberLike } from '#rules/toNumber';

/** Something that has happened in the clan. */
export interface ClanEvent {
  eventId?: Id;
  /** Names its text. */
  messageCode?: string;
  messageParams?: unknown;
  /** None for what happens by itself. */
  initiator?: { playerName?: string; leaderItemId?: Id; leaderLv?: NumberLike; role?: NumberLike } | null;
  review?: { required?: unknown; status?: string; canReview?: unknown; version?: NumberLike };
}

/** Some of them, the latest first. */
export interface EventPage {
  events?: ClanEvent[];
  nextCursor?: Id;
  hasMore?: unknown;
}

/** Whether the officers still have to decide about it. */
export const isPending = ({ review }: ClanEvent): boolean => review?.required === true && review.status === 'PENDING';
