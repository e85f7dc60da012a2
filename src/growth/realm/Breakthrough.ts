import { App } from '#framework/App';
import type { RealmController } from '#growth/realm/RealmController';
import { type Asking, routes, type Turn, turns } from '#growth/realm/turns';
import { readText } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { type Abilities, getLeaderAbilityValues } from '#rules/leaderAbilities';
import { toNumber } from '#rules/toNumber';

export type State = Asking | 'CLOSED' | 'CONFIRMING' | 'PLAYING' | 'PREPARED' | 'TERMINAL';

/** One request, and what it was sent for. */
export interface Question {
  state: Asking;
  attemptId: string;
  /** The player's stay on the screen in which it was sent. */
  visit: number;
  /** Whether the storm is to be played when the attempt is still open; else it is settled. */
  resumes?: boolean;
  isRetry?: boolean;
}

/** What the leader was before. */
interface Before {
  lv: number;
  total: number;
  abilities: Abilities;
}

const PATIENCE_MS = 10_000;
const DEFERRED = '渡劫结算暂未完成，请稍后重试';
const UNKNOWN = '渡劫状态查询超时，请稍后重试';
const ENDINGS: Record<string, string> = {
  REFUNDED: '本次渡劫已中断，丹药已按规则返还',
  REFUND_REJECTED: '本次渡劫已中断，今日返还次数已用尽',
};

/**
 * The way through a tribulation, whose outcome the server decides. `turns` says which answer leads where. An attempt that
 * has begun is followed to its end, whether the player stays or not, and its result counts once.
 */
export class Breakthrough {
  private current: State = 'CLOSED';
  private question: Question | null = null;
  private visit = 0;
  private hasLeft = true;
  private isBusyShown = false;
  /** What the server holds open for the player, as far as is known. */
  private pendingId = '';
  private readonly applied = new Set<string>();
  /** The last one that came to nothing. */
  private droppedId = '';
  private hasSettledAgain = false;
  private before: Before | null = null;

  constructor(private readonly owner: RealmController) {}

  get state(): State {
    return this.current;
  }

  // ---- The player

  enter(): void {
    this.visit++;
    this.hasLeft = false;
    this.droppedId = '';
    this.current = this.question?.state ?? 'CHECKING';
  }

  /** The screen stands. */
  begin(): void {
    if (this.question) this.showBusy();
    else if (this.pendingId) this.query(this.pendingId, true);
    else this.check();
  }

  leave(): void {
    this.visit++;
    this.hasLeft = true;
    this.current = 'CLOSED';
    this.hideBusy();
  }

  /** The requests of the former connection have no answer any more; the attempt is asked for at the next entry. */
  reset(): void {
    this.question = null;
    this.hasSettledAgain = false;
    // The profile that has come with the new connection is of the next realm: it holds the gains already.
    if (this.before && this.owner.userInfo.lv > this.before.lv) this.pendingId = '';
    this.leave();
  }

  forget(): void {
    this.reset();
    this.pendingId = '';
    this.applied.clear();
    this.before = null;
  }

  // ---- Requests

  check(): void {
    this.ask('CHECKING', '');
  }

  prepare(): void {
    this.hasLeft = false;
    this.hasSettledAgain = false;
    this.before = this.measure();
    this.ask('PREPARING', '');
  }

  settle(isRetry = false): void {
    if (!this.pendingId || (this.current !== 'PLAYING' && this.current !== 'PREPARED')) return;
    this.hasSettledAgain = isRetry;
    this.ask('SETTLING', this.pendingId);
  }

  query(attemptId: string, resumes: boolean, isRetry = false): void {
    this.pendingId = attemptId;
    this.ask('QUERYING', attemptId, { resumes, isRetry });
  }

  private ask(state: Asking, attemptId: string, how: Partial<Question> = {}): void {
    if (this.question) return;
    if (!App.connected) {
      this.current = 'CLOSED';
      return;
    }
    const question: Question = { state, attemptId, visit: this.visit, ...how };
    this.question = question;
    this.current = state;
    this.showBusy();
    App.pomelo!.requestBounded(routes[state], attemptId ? { attemptId } : {}, PATIENCE_MS, (answer) => {
      if (this.question === question) this.receive(answer, question);
    });
  }

  private receive(answer: Answer, question: Question): void {
    this.question = null;
    this.hideBusy();
    // Whoever restores a lost connection tells the player of it.
    if (!App.connected || answer.connection) {
      this.current = 'CLOSED';
      return;
    }
    const [, next] = turns[question.state].find(([fits]) => fits(answer, question)) as Turn;
    next(this, answer, question);
  }

  /** Whether the player still waits for the answer. */
  private isAwaited({ visit, state }: Question): boolean {
    return !this.hasLeft && this.owner.isHere && (visit === this.visit || state === this.current);
  }

  private showBusy(): void {
    if (this.hasLeft || !this.owner.isHere) return;
    this.isBusyShown = true;
    App.EasyLoading.showLoading();
  }

  private hideBusy(): void {
    if (this.isBusyShown) App.EasyLoading.hideLoading();
    this.isBusyShown = false;
  }

  // ---- What the answers lead to

  /** Back to the start, with a word about it. */
  checkAgain(question: Question, text = ''): void {
    if (!this.isAwaited(question)) {
      this.current = 'CLOSED';
      return;
    }
    if (text) this.owner.view.showTip(text);
    this.check();
  }

  giveUp(question: Question, text: string): void {
    if (!this.isAwaited(question)) {
      this.current = 'CLOSED';
      return;
    }
    this.owner.view.showTip(text);
    this.owner.toLeader();
  }

  confirm(answer: Answer, question: Question): void {
    const isAwaited = this.isAwaited(question);
    this.current = isAwaited ? 'CONFIRMING' : 'CLOSED';
    if (isAwaited) this.owner.view.askForPill(answer);
  }

  /** Follows the attempt that the server holds open, unless that has just led to nothing. */
  resume(answer: Answer, question: Question): void {
    const attemptId = readText(answer.attemptId);
    if (attemptId === this.droppedId || !this.isAwaited(question)) this.confirm(answer, question);
    else this.query(attemptId, true);
  }

  play(answer: Answer, question: Question): void {
    this.pendingId = readText(answer.attemptId);
    const isAwaited = this.isAwaited(question);
    this.current = isAwaited ? 'PLAYING' : 'CLOSED';
    if (isAwaited) this.owner.view.startBreak(answer);
  }

  /** An open attempt that was asked for: the storm begins anew, or it is settled once more. */
  goOn(answer: Answer, question: Question): void {
    this.current = 'PREPARED';
    if (!question.resumes) {
      if (this.hasSettledAgain) this.defer(DEFERRED);
      else this.settle(true);
    } else if (this.hasLeft || !this.owner.isHere || question.visit !== this.visit) this.current = 'CLOSED';
    else {
      this.before = this.measure();
      this.current = 'PLAYING';
      const { attemptId } = question;
      const hp = toNumber(answer.hp ?? answer.maxHp);
      const leader = answer.leader ?? { charId: answer.charId, maxHp: hp, def: toNumber(answer.def) };
      this.owner.view.startBreak({ ...answer, attemptId, hp, leader });
    }
  }

  /** Nobody knows how the settlement went: the attempt tells. It is followed also when the player has left. */
  recover(question: Question): void {
    this.current = this.isAwaited(question) ? 'PREPARED' : 'CLOSED';
    this.query(question.attemptId, false);
  }

  queryAgain({ attemptId, resumes = false, isRetry }: Question): void {
    if (isRetry) this.defer(UNKNOWN);
    else this.query(attemptId, resumes, true);
  }

  /** The attempt waits for the next entry. */
  private defer(text: string): void {
    const isHere = this.owner.isHere && !this.hasLeft;
    this.current = isHere ? 'PREPARED' : 'CLOSED';
    if (!isHere) return;
    this.owner.view.showTip(text);
    this.owner.toLeader();
  }

  complete(answer: Answer, question: Question): void {
    const isAwaited = this.isAwaited(question);
    const isKnown = this.applied.has(question.attemptId);
    this.current = 'TERMINAL';
    this.finish(question);
    this.applied.add(question.attemptId);
    const before = this.before ?? this.measure();
    this.before = null;
    if (!isKnown) this.owner.book(answer, before.total);
    if (!isAwaited) return;
    if (isKnown) this.owner.toLeader();
    else if (answer.success === false) this.owner.showBreakFail(answer);
    else this.owner.showBreakRst(answer, before.abilities);
  }

  /** Interrupted, or unknown to the server. */
  drop({ status }: Answer, question: Question): void {
    this.finish(question);
    this.droppedId = question.attemptId;
    this.checkAgain(question, ENDINGS[readText(status)]);
  }

  private finish({ attemptId }: Question): void {
    if (this.pendingId === attemptId) this.pendingId = '';
    this.hasSettledAgain = false;
  }

  private measure(): Before {
    const { lv, total, leader }: UserInfo = this.owner.userInfo;
    return { lv, total, abilities: getLeaderAbilityValues(leader) };
  }
}
