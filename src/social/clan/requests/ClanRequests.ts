import { after } from '#engine/timers';
import { App } from '#framework/App';
import type { Answer, AnswerCallback } from '#net/Answer';
import type { ClanController } from '#social/clan/ClanController';
import type { FacilityWin } from '#social/clan/FacilityWin';
import { isAmbiguousFailure, isSuccess } from '#social/clan/requests/answers';
import { type LoadName, type ReportName, routeOf, USUAL_MS, type WriteName } from '#social/clan/requests/clanRoutes';
import { PendingWrites } from '#social/clan/requests/PendingWrites';

const PAUSE_MS = 500;

/** What becomes of a write. */
export interface WriteReply<Data> {
  /** Windows that are busy until the answer. */
  windows?: number[];
  /** It is done. */
  done?: (data: Data, answer: Answer) => void;
  /** It was refused because the player has decided on something that isn't so any more. */
  reload?: () => void;
  /** Its answer was lost, and a load has shown now what became of it: the next try is another deed. */
  reveal?: () => void;
  /** Any failure, after it was told. */
  failed?: (answer: Answer) => void;
}

/** All requests to the clan's server. Of the writes of a group one is under way at a time. */
export class ClanRequests {
  readonly pending = new PendingWrites();
  /** Counts what was asked and what has changed, so that one can tell which came first. */
  private turn = 0;
  private lastChange = 0;
  /** By group, what ends the wait for the write that is under way. */
  private readonly writing = new Map<string, () => void>();
  private waiting = 0;
  /** Counts the accounts that have signed in. */
  private account = 0;

  constructor(private readonly clan: ClanController) {}

  /** Asks once, with the time that the request has; the callback always runs, unless another account signs in. Gives the turn of the question. */
  send(name: LoadName | WriteName | ReportName, body: object, use: AnswerCallback): number {
    const turn = ++this.turn;
    const { account } = this;
    App.pomelo!.requestBounded(`clan.clanHandler.${name}`, body, routeOf(name).ms ?? USUAL_MS, (answer) => {
      if (account === this.account) use(answer);
    });
    return turn;
  }

  /**
   * As `send`, and again after a lost answer as often as the request's row says. A body that counts its `retries` tells
   * the server. Without a link there is no use in it.
   */
  sendAgain(name: WriteName | ReportName, body: object, use: AnswerCallback, retries = 0): void {
    const { again = 0, pauseMs = PAUSE_MS } = routeOf(name);
    const { account } = this;
    this.send(name, 'retries' in body ? { ...body, retries } : body, (answer) => {
      const isLost = isAmbiguousFailure(answer) && !answer.connection;
      if (!isLost || retries >= again) use(answer);
      else after(pauseMs, () => account === this.account && this.sendAgain(name, body, use, retries + 1));
    });
  }

  /** Something of the clan is no longer as it was. */
  markChange(): void {
    this.lastChange = ++this.turn;
  }

  /** Whether that was after the turn: an answer that was asked for before tells what isn't so any more. */
  hasChangedSince(turn: number): boolean {
    return this.lastChange > turn;
  }

  isWriting(group = 'clan'): boolean {
    return this.writing.has(group);
  }

  /** Changes something, unless another write of its group is under way. */
  write<Data extends object>(name: WriteName, body: object, reply: WriteReply<Data>): void {
    const { group = 'clan', label, quiet } = routeOf(name);
    // A connection that isn't signed in yet refuses everything, which would say nothing about an earlier try.
    if (this.writing.has(group) || !App.connected) return;
    this.clan.closeConfirmations();
    const stopWaiting = quiet ? () => {} : this.wait();
    this.writing.set(group, stopWaiting);
    setBusy(reply.windows, true);
    const requestId = label && this.pending.idOf(name, body);
    this.sendAgain(name, { ...body, ...(requestId && { requestId }) }, (answer) => {
      if (this.writing.get(group) === stopWaiting) this.writing.delete(group);
      this.markChange();
      stopWaiting();
      setBusy(reply.windows, false);
      if (isAmbiguousFailure(answer)) this.pending.lose(name, body, this.turn, reply.reveal);
      else if (requestId) this.pending.settle(name, body, requestId);
      if (isSuccess(answer)) {
        this.clan.learn(name, answer.data);
        reply.done?.(answer.data ?? {}, answer);
      } else this.fail(name, answer, reply);
    });
  }

  /** Lets the next write begin although the answer to this one hasn't come. */
  release(): void {
    this.writing.get('clan')?.();
    this.writing.delete('clan');
  }

  /** Another account has signed in. */
  reset(): void {
    this.account++;
    this.writing.clear();
    this.pending.forgetAll();
    if (this.waiting) App.EasyLoading.hideLoading();
    this.waiting = 0;
  }

  /** Keeps taps away until the function that it gives is called. */
  wait(): () => void {
    if (!this.waiting++) App.EasyLoading.showLoading();
    let isOver = false;
    return () => {
      if (isOver) return;
      isOver = true;
      if (this.waiting && !--this.waiting) App.EasyLoading.hideLoading();
    };
  }

  private fail<Data>(name: WriteName, answer: Answer, { reload, failed }: WriteReply<Data>): void {
    this.clan.showError(answer);
    if (routeOf(name).outdated?.includes(Number(answer?.code))) reload?.();
    failed?.(answer);
  }
}

function setBusy(windows: number[] = [], isBusy: boolean): void {
  for (const key of windows) App.ViewManager.getShown<FacilityWin<object>>(key)?.setBusy(isBusy);
}
