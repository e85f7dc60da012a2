import { platform } from '#engine/platform';
import { after, cancelTimer, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import type { Answer } from '#net/Answer';
import type { ClanController } from '#social/clan/ClanController';
import type { FacilityWin } from '#social/clan/FacilityWin';
import { isSuccess } from '#social/clan/requests/answers';
import type { LoadName } from '#social/clan/requests/clanRoutes';

const LEAST_PAUSE_MS = 1000;
const MOST_PAUSE_MS = 60_000;

/** What becomes of a load. */
export interface LoadReply<Data> {
  /** The window that shows it. */
  window?: number;
  /** Takes the news, wherever the player is. */
  book?: (data: Data) => void;
  /** In place of the window; `opens` tells whether the player waits for it. */
  show?: (data: Data, opens: boolean) => void;
  /** Whether something shows it now, when that isn't the window. */
  isShown?: () => boolean;
  /** What shows it says by itself that it waits. */
  quiet?: true;
  /** The player has waited for it in vain. */
  failed?: () => void;
}

/**
 * Something that the clan's server tells, asked for once at a time. An answer that was under way while something has
 * changed is old, and one to another question than the player's last isn't wanted any more: both are asked for again.
 */
export class ClanLoad<Data extends object> {
  private body: object = {};
  private isRunning = false;
  /** The player waits for it. */
  private opens = false;
  /** He looks at it, and has asked for another part. */
  private turns = false;
  /** News was asked for while older news was under way. */
  private isWanted = false;
  /** Whoever asked for it has gone when this has changed. */
  private period = 0;
  private pause = LEAST_PAUSE_MS;
  private restsUntil = 0;
  private timer: TimerId = 0;
  private stopWaiting = (): void => {};

  constructor(
    private readonly clan: ClanController,
    private readonly name: LoadName,
    private readonly reply: LoadReply<Data>,
  ) {}

  /** The player wants to see it. */
  open(body: object = {}): void {
    if (!this.clan.isMember) return;
    if (!this.opens && !this.reply.quiet) this.stopWaiting = this.clan.requests.wait();
    if (this.reply.window) App.ViewManager.want(this.reply.window);
    this.opens = true;
    if (this.isRunning) this.body = body;
    else this.ask(body);
  }

  /** The player, who sees it, wants another part of it: asks at once. */
  turnTo(body: object = this.body): void {
    this.turns = true;
    if (this.isRunning) this.body = body;
    else this.ask(body);
  }

  /** The player has just changed what he sees: he is told when the news doesn't come. */
  follow(): void {
    if (this.isShown()) this.turnTo();
  }

  /** Asks without a word, at most once a second and less often after failures. Nothing opens. */
  refresh(body: object = this.body): void {
    this.body = body;
    if (this.isRunning) this.isWanted = true;
    else this.timer ||= after(Math.max(0, this.restsUntil - platform.now()), () => this.ask(this.body));
  }

  /** After a lost connection: asks again if it shows. */
  renew(): void {
    if (this.isShown()) this.refresh();
  }

  /** The player has left the clan: no answer counts any more. */
  reset(): void {
    this.period++;
    this.isRunning = this.isWanted = false;
    this.pause = LEAST_PAUSE_MS;
    this.restsUntil = 0;
    cancelTimer(this.timer);
    this.timer = 0;
    this.endOpening();
  }

  private ask(body: object): void {
    cancelTimer(this.timer);
    this.timer = 0;
    if (!this.clan.isMember) {
      this.endOpening();
      return;
    }
    const { period } = this;
    this.body = body;
    this.isRunning = true;
    this.isWanted = false;
    const turn = this.clan.requests.send(this.name, body, (answer) => {
      if (period === this.period) this.take(answer, turn, body);
    });
  }

  private take(answer: Answer, turn: number, body: object): void {
    const { requests } = this.clan;
    this.isRunning = false;
    const isOther = JSON.stringify(body) !== JSON.stringify(this.body);
    if (isOther || (isSuccess(answer) && requests.hasChangedSince(turn))) {
      this.ask(this.body);
      return;
    }
    const { turns } = this;
    const opens = this.endOpening();
    const isGood = isSuccess(answer);
    this.pause = isGood ? LEAST_PAUSE_MS : Math.min(MOST_PAUSE_MS, 2 * this.pause);
    this.restsUntil = platform.now() + this.pause;
    if (isGood) {
      requests.pending.clearShownBy(this.name, turn);
      this.use(answer.data ?? {}, opens);
    } else if (opens || turns) {
      this.clan.showError(answer);
      this.reply.failed?.();
    }
    if (this.isWanted) this.refresh();
  }

  private use(data: Data, opens: boolean): void {
    this.clan.learn(this.name, data);
    this.reply.book?.(data);
    if (!this.clan.isMember || !this.clan.isHere) return;
    const { window, show } = this.reply;
    if (show) show(data, opens);
    else if (!window) return;
    else if (App.ViewManager.isShow(window)) App.ViewManager.getView<FacilityWin<Data>>(window)!.setData(data);
    else if (opens) App.ViewManager.open(window, window, data);
  }

  private isShown(): boolean {
    const { window = 0, isShown } = this.reply;
    return isShown ? isShown() : App.ViewManager.isShow(window);
  }

  /** Tells whether the player has waited. */
  private endOpening(): boolean {
    const { opens } = this;
    this.opens = this.turns = false;
    this.stopWaiting();
    return opens;
  }
}
