/*
 * Connects the hall's event list with the server. Requests for pages and decisions arrive through
 * two registered functions; pages go back to the visible hall, and a decision makes the officers'
 * hall load its list again.
 */
import type { ClanEventReviewDecision } from '#consts/ClanEventReviewDecision';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { readText, readWhole } from '#model/readRecord';
import type { ClanController } from '#social/clan/ClanController';
import { type ClanEvent, type EventPage, isPending } from '#social/clan/event/events';
import type { HallWin } from '#social/clan/hall/HallWin';
import type { ClanLoad } from '#social/clan/requests/ClanLoad';

const PAGE = 50;

/** What has happened in the clan, and what the officers decide about it. */
export class ClanEvents {
  private readonly pages: ClanLoad<EventPage>;
  /**
   * Where the last requested page begins. It is handed over with the answer, so that the tab can
   * tell a new list (empty) from a continuation.
   */
  private cursor = '';

  constructor(private readonly clan: ClanController) {
    const { hall } = clan;
    clan.addConfirmation(ViewConst.ClanEventConfirm);
    this.pages = clan.load('listEvents', {
      isShown: () => !!hall.getVisibleHallWindow()?.shows('event'),
      quiet: true,
      show: (page) => hall.getVisibleHallWindow()?.loadEvents(page, this.cursor),
      failed: () => hall.getVisibleHallWindow()?.failEvents(),
    });
    clan.registerFunc(GameConst.CLAN_SHOW_EVENTS, this.requestEvents, this);
    clan.registerFunc(GameConst.CLAN_REVIEW_EVENT, this.reviewEvent, this);
  }

  /** The first page, or the one that follows what the hall lists. */
  private requestEvents(isFirst: boolean): void {
    const window = this.clan.hall.getVisibleHallWindow();
    if (!window) return;
    // Set before the request is opened, because the answer is passed on together with it.
    this.cursor = isFirst ? '' : window.eventCursor;
    this.pages.open({ cursor: this.cursor, limit: PAGE });
  }

  private reviewEvent(decision: ClanEventReviewDecision, event: ClanEvent): void {
    const eventId = readText(event.eventId);
    // Nothing is sent for an event without an id, one no longer pending, or one this player may
    // not review.
    if (!eventId || !isPending(event) || event.review?.canReview !== true) return;
    // The window is looked up when the answer comes, as the hall may have been closed by then.
    const showNews = () => App.ViewManager.getShown<HallWin>(ViewConst.ClanMember)?.reloadEvents();
    this.clan.write(
      'reviewEvent',
      { eventId, decision, expectedReviewVersion: readWhole(event.review.version) },
      { done: showNews, reload: showNews },
    );
  }
}
