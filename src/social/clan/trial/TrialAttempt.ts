import { after, cancelTimer, every, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import { waitForAnswer } from '#framework/waitForAnswer';
import { readText } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import { createRequestId } from '#net/createRequestId';
import type { ClanController } from '#social/clan/ClanController';
import { isAmbiguousFailure, isSuccess } from '#social/clan/requests/answers';
import type { ReportName } from '#social/clan/requests/clanRoutes';
import type { ClanBeastView, Standing } from '#social/clan/trial/ClanBeastView';
import type { AttemptRecord, Settlement } from '#social/clan/trial/records';
import { press } from '#ui/press';

const CHECKPOINT_MS = 5000;
/** A wait that is shorter needs no sign. */
const PATIENCE_MS = 1000;

interface Report extends Standing {
  seq: number;
  retries: number;
}

/** Who hears what becomes of a trial. */
export interface TrialOwner {
  /** The server has settled it. What it has brought may stand in the profile already. */
  settled(answer: Answer, isBooked: boolean): void;
  /** It is over without a result. */
  failed(): void;
}

/**
 * One trial, from the moment that both stand until the server has settled it. The fight tells the server every few
 * seconds how it stands. After a lost connection, what the player has reached is reported again from his clan.
 */
export class TrialAttempt {
  private token: string;
  /** Of the last report that the server has taken. */
  private seq = 0;
  /** On its way. The end waits for it, so that it comes last. */
  private checkpoint: Report | null = null;
  private ticking: TimerId = 0;
  private ending: 'finish' | 'skip' | null = null;
  /** What the fight has brought. It stays the same however often it is sent. */
  private result: Report | null = null;
  private isFighting = false;
  private isAsking = false;
  private isOver = false;
  /** The player is on its field. */
  isHere = true;
  /** What the bar showed when he left it. */
  private lastReached: number | null = null;
  /** End the signs by which he sees that he waits. */
  private readonly waits: (() => void)[] = [];
  /** A new one has come with a profile that holds all that was settled before. */
  private client = App.pomelo;

  constructor(
    private readonly clan: ClanController,
    private readonly view: ClanBeastView,
    record: AttemptRecord,
    private readonly owner: TrialOwner,
  ) {
    this.token = String(record.attemptToken ?? '');
  }

  /** Both stand. */
  ready(): void {
    if (!this.token) {
      this.cancel();
      return;
    }
    this.ask('readyClanBeastAttempt', {}, (answer) => {
      // From his clan he enters it again, or has it settled.
      if (!this.isHere) return;
      if (!isSuccess(answer)) {
        this.clan.showError(answer);
        this.cancel();
        return;
      }
      // From here on the server may know the trial by another one.
      this.token = readText(answer.data?.attemptToken) || this.token;
      this.isFighting = true;
      this.view.beginFight();
      if (this.ending) this.sendSkip();
      else this.startCheckpoints();
    });
  }

  /** Nobody can fight: the server takes the trial back. */
  cancel(): void {
    if (this.isOver) return;
    this.isOver = true;
    this.stopCheckpoints();
    const { requests } = this.clan;
    const body = { attemptToken: this.token, requestId: createRequestId('clan-beast-load-cancel') };
    if (this.token) requests.send('cancelClanBeastAttempt', body, () => this.owner.failed());
    else this.owner.failed();
  }

  // ---- Checkpoints

  private startCheckpoints(): void {
    this.stopCheckpoints();
    this.ticking = every(CHECKPOINT_MS, () => this.sendCheckpoint());
  }

  private stopCheckpoints(): void {
    cancelTimer(this.ticking);
  }

  private createReport(): Report {
    return { ...this.view.standing, seq: this.seq + 1, retries: 0 };
  }

  private sendCheckpoint(): void {
    if (this.checkpoint || this.ending) return;
    const checkpoint = this.createReport();
    this.checkpoint = checkpoint;
    this.send('reportClanBeastCheckpoint', checkpoint, (answer) => {
      if (this.checkpoint !== checkpoint) return;
      this.checkpoint = null;
      if (isSuccess(answer)) this.seq = checkpoint.seq;
      else this.clan.showError(answer);
      if (isSuccess(answer) && answer.data?.tierKey) this.settle(answer);
      else if (this.ending === 'finish') this.sendResult();
    });
  }

  // ---- The end

  finish(): void {
    if (this.ending) return;
    this.ending = 'finish';
    this.stopCheckpoints();
    if (!this.checkpoint) this.sendResult();
  }

  skip(): void {
    if (this.ending) return;
    this.ending = 'skip';
    this.stopCheckpoints();
    this.checkpoint = null;
    // What hasn't begun can't be skipped yet.
    if (this.isFighting) this.sendSkip();
  }

  /** The player has left the field. What he has reached counts. */
  leave(): void {
    this.stopCheckpoints();
    this.checkpoint = null;
    this.lastReached = this.reached;
    if (!this.isFighting) this.ending = null;
    else if (!this.isOver) this.result ??= this.createReport();
    this.isFighting = this.isHere = false;
    this.stopWaiting();
  }

  /** None for a trial that was fought before a restart. */
  get reached(): number | null {
    return this.isFighting ? this.view.reached : this.lastReached;
  }

  /** Whether the server still has to hear of it. */
  get isOpen(): boolean {
    return !this.isOver && (this.result !== null || this.ending === 'skip');
  }

  /** Back in his clan. */
  resume(): void {
    if (!this.isOpen) return;
    if (this.client === App.pomelo) this.sendEnd();
    else this.askAfterCut();
  }

  private sendEnd(): void {
    if (this.ending === 'skip') this.sendSkip();
    else this.sendResult();
  }

  /** The server may have heard of the end although its answer was lost. */
  private askAfterCut(): void {
    const client = App.pomelo;
    this.ask('getClanBeastAttemptStatus', { retries: 0 }, (answer) => {
      if (isAmbiguousFailure(answer)) {
        if (this.isAwaited) this.clan.showError(answer);
        return;
      }
      this.client = client;
      if (isSuccess(answer) && answer.data?.tierKey) this.settle(answer, true);
      else this.sendEnd();
    });
  }

  /** One of which this client knows only that it has begun. */
  settleByServer(): void {
    this.isHere = false;
    this.ending = 'skip';
    this.sendSkip();
  }

  private sendResult(): void {
    this.result ??= this.createReport();
    this.ask('finishClanBeastAttempt', this.result, (answer) => {
      if (isSuccess(answer)) this.settle(answer);
      else this.reconcile(answer);
    });
  }

  private sendSkip(): void {
    this.ask('skipClanBeastAttempt', { retries: 0 }, (answer) => {
      if (isSuccess(answer)) this.settle(answer);
      else if (isAmbiguousFailure(answer) || !this.isFighting) this.reconcile(answer);
      else {
        this.clan.showError(answer);
        this.goOn();
      }
    });
  }

  /** The server may have settled the trial all the same. */
  private reconcile(failure: Answer): void {
    this.ask('getClanBeastAttemptStatus', { retries: 0 }, (answer) => {
      const { tierKey, status }: Settlement = (isSuccess(answer) && answer.data) || {};
      if (tierKey) this.settle(answer);
      else if (status === 'FIGHTING' && this.ending === 'skip' && this.isFighting) this.goOn();
      else {
        // What the server hasn't heard of is told again when he comes back.
        const isUnheard = isAmbiguousFailure(failure) && (isAmbiguousFailure(answer) || status === 'FIGHTING');
        if (this.isAwaited || !isUnheard) this.clan.showError(failure);
        this.isOver = !isUnheard;
        this.owner.failed();
      }
    });
  }

  /** The fight can't be skipped. It may end at once. */
  private goOn(): void {
    this.ending = null;
    this.view.releaseSkipPending();
    if (!this.ending) this.startCheckpoints();
  }

  private settle(answer: Answer, isBooked = false): void {
    if (this.isOver) return;
    this.isOver = true;
    this.stopCheckpoints();
    this.owner.settled(answer, isBooked);
  }

  // ---- Requests

  /** A question on which all waits, one at a time. When the connection is lost, the way back leads on. */
  private ask(name: ReportName, body: object, use: (answer: Answer) => void): void {
    if (this.isOver) return;
    // On the field there is nothing else to do. Elsewhere only who has tapped waits, and his other taps count.
    if (this.isHere) this.waits.push(this.holdTaps());
    else if (press.acting) this.waits.push(waitForAnswer());
    if (this.isAsking) return;
    this.isAsking = true;
    this.send(name, body, (answer) => {
      this.isAsking = false;
      if (!answer.connection && !this.isOver) use(answer);
      if (!this.isAsking) this.stopWaiting();
    });
  }

  private holdTaps(): () => void {
    let stop = () => {};
    const patience = after(PATIENCE_MS, () => (stop = this.clan.requests.wait()));
    return () => {
      cancelTimer(patience);
      stop();
    };
  }

  private get isAwaited(): boolean {
    return this.waits.length > 0;
  }

  private stopWaiting(): void {
    for (const stop of this.waits.splice(0)) stop();
  }

  private send(name: ReportName, body: object, use: (answer: Answer) => void): void {
    this.clan.requests.sendAgain(name, { attemptToken: this.token, ...body }, use);
  }
}
