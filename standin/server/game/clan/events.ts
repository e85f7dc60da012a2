/*
 * Keeps a journal for each clan and lets its officers decide on the entries that need a review.
 * Entries are put in front with a running id, and pages are read from there by the id of the last
 * event seen. A review begins as pending with version 1 and is settled once; afterwards it only
 * reports its result.
 */
import { ClanEventReviewDecision } from '#consts/ClanEventReviewDecision';
import { ClanRole } from '#consts/ClanRole';
import { clock } from '#standin/server/clock';
import { type Clan, describePerson, requireClan, requireOfficer } from '#standin/server/game/clan/clans';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

const [UNKNOWN, NO_REVIEW, RESOLVED, CHANGED] = [39018, 39019, 39020, 39021];

interface ClanEvent {
  eventId: string;
  messageCode: string;
  messageParams: object;
  by: string;
  at: number;
  review?: { status: 'PENDING' | 'APPROVED' | 'REJECTED'; version: number };
}

/** What has happened in the clan, the latest first. */
const journalOf = stateOf((_: Clan): ClanEvent[] => []);
let lastId = 0;

/** Writes down what somebody has done; the officers decide on what `needsReview`. */
export function record(clan: Clan, by: string, event: string, messageParams: object = {}, needsReview = false): void {
  journalOf(clan).unshift({
    eventId: `event-${++lastId}`,
    messageCode: `clanEvent${event}`,
    messageParams,
    by,
    at: clock.now(),
    ...(needsReview && { review: { status: 'PENDING', version: 1 } }),
  });
}

export function listEvents(player: Player, cursor: string, limit: number): object {
  const { clan, self } = requireClan(player);
  const journal = journalOf(clan);
  // Starts behind the event the cursor names, so entries added meanwhile do not shift the page.
  // With five events and a limit of 2, the pages start at 0, 2 and 4. An unknown cursor gives -1 +
  // 1 and begins at the top.
  const start = cursor ? journal.findIndex(({ eventId }) => eventId === cursor) + 1 : 0;
  const page = journal.slice(start, start + limit);
  const hasMore = start + limit < journal.length;
  // The role is that of today, and is missing for somebody who has left the clan.
  const events = page.map(({ by, review, ...event }) => ({
    ...event,
    initiator: { ...describePerson(player, by), role: clan.members.find(({ id }) => id === by)?.role },
    review: review
      ? { ...review, required: true, canReview: review.status === 'PENDING' && self.role !== ClanRole.MEMBER }
      : { required: false },
  }));
  return { events, hasMore, nextCursor: hasMore ? page.at(-1)!.eventId : '' };
}

export function reviewEvent(player: Player, id: string, decision: ClanEventReviewDecision, version: number): void {
  const { clan } = requireOfficer(player);
  const event = journalOf(clan).find(({ eventId }) => eventId === id);
  if (!event) throw new Refusal(UNKNOWN);
  const { review } = event;
  if (!review) throw new Refusal(NO_REVIEW);
  if (review.status !== 'PENDING') throw new Refusal(RESOLVED);
  if (review.version !== version) throw new Refusal(CHANGED);
  const isApproved = decision === ClanEventReviewDecision.APPROVE;
  // Every decision but APPROVE rejects. The version goes from 1 to 2.
  event.review = { status: isApproved ? 'APPROVED' : 'REJECTED', version: version + 1 };
}
