import { ClanEventReviewDecision } from '#consts/ClanEventReviewDecision';
import { GameConst } from '#consts/GameConst';
import { readList, readText } from '#model/readRecord';
import { ClanEventMessageFormatter } from '#social/clan/event/ClanEventMessageFormatter';
import { type ClanEvent, type EventPage, isPending } from '#social/clan/event/events';
import type { HallTab } from '#social/clan/hall/HallTab';
import { showPerson } from '#social/clan/hall/members';
import { showWords } from '#social/clan/showWords';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIComponent } from '#ui/UIComponent';

const { APPROVE, REJECT } = ClanEventReviewDecision;
const NEAR_END = 0.98;
/** Of an event in the usual size. */
const MOST_LETTERS = 38;

type Ask = (decision: ClanEventReviewDecision, event: ClanEvent) => void;

/** What has happened in the clan, page by page. Who `decides` does so here; all others see what became of it. */
export class EventTab implements HallTab {
  isLoading = false;
  /** Where the next page begins; empty after the last one. */
  cursor = '';
  private events: ClanEvent[] = [];
  /** The next page didn't come: it is asked for again when the player comes back to the end. */
  private isResting = false;

  constructor(
    private readonly send: (message: typeof GameConst.CLAN_SHOW_EVENTS, isFirst: boolean) => void,
    private readonly decide?: Ask,
  ) {}

  reset(): void {
    this.events = [];
    this.cursor = '';
    this.isLoading = this.isResting = false;
  }

  enter(): void {
    this.ask(true);
  }

  onScroll(shareY: number): void {
    if (shareY < NEAR_END) this.isResting = false;
    else if (this.cursor && !this.isResting) this.ask(false);
  }

  /** Takes a page that goes on where the list ends, or begins it anew. */
  load({ events, nextCursor, hasMore }: EventPage, cursor: string): void {
    if (cursor && cursor !== this.cursor) return;
    const known = new Map((cursor ? this.events : []).map((event) => [readText(event.eventId), event]));
    for (const event of readList(events)) {
      const id = readText(event.eventId);
      if (id && !known.has(id)) known.set(id, event);
    }
    this.events = [...known.values()];
    this.cursor = hasMore === true ? readText(nextCursor) : '';
    this.isLoading = false;
  }

  fail(): void {
    this.isLoading = false;
    this.isResting = true;
  }

  count(): number {
    return this.events.length;
  }

  itemFor(index: number): string {
    if (!this.decide) return 'cmpClanInfoRItemS';
    return isPending(this.events[index]) ? 'cmpClanInfoWItem' : 'cmpClanInfoRItem';
  }

  render(index: number, cell: UIComponent): void {
    const event = this.events[index];
    const initiator = event.initiator ?? {};
    const row = cell as ComponentMap['clanEventRow'];
    showPerson(row, initiator, index);
    row.get('txtName').text = ClanEventMessageFormatter.memberName(initiator.playerName);
    row.get('txtRank').text = ClanEventMessageFormatter.rankName(initiator.role);
    showWords(row, ClanEventMessageFormatter.format(event), MOST_LETTERS);
    if (cell.label === 'cmpClanInfoRItemS') showStatus(cell as ComponentMap['cmpClanInfoRItemS'], event);
    if (cell.label === 'cmpClanInfoWItem') this.offerDecision(cell as ComponentMap['cmpClanInfoWItem'], event);
  }

  private ask(isFirst: boolean): void {
    // Whoever scrolls on waits for the list that begins anew.
    if (this.isLoading && !isFirst) return;
    this.isLoading = true;
    this.send(GameConst.CLAN_SHOW_EVENTS, isFirst);
  }

  private offerDecision(row: ComponentMap['cmpClanInfoWItem'], event: ClanEvent): void {
    const buttons = { btnAgree: APPROVE, btnReject: REJECT } as const;
    for (const [name, decision] of Object.entries(buttons) as [keyof typeof buttons, ClanEventReviewDecision][]) {
      row.get(name).enabled = event.review?.canReview === true;
      row.get(name).onTap = () => this.decide!(decision, event);
    }
  }
}

function showStatus(row: ComponentMap['cmpClanInfoRItemS'], { review }: ClanEvent): void {
  const status = review?.required === true ? ClanEventMessageFormatter.reviewStatus(review.status) : '';
  row.pages('status').selectedPage = status ? review!.status! : 'none';
  row.get('txtStatus').text = status;
}
