import { attempt } from '#engine/attempt';
import { App } from '#framework/App';
import { tellRefusal } from '#framework/tellRefusal';
import { waitForAnswer } from '#framework/waitForAnswer';
import type { Answer, AnswerCallback } from '#net/Answer';
import { Freshness } from '#net/Freshness';
import { press } from '#ui/press';

/** What the player sees of an answer. */
export interface Showing {
  /** Shows a good answer, while he is still where he has asked. */
  show?: AnswerCallback;
  /** Hears of a refusal or of silence, in place of the toast, while he is still there. */
  refuse?: AnswerCallback;
  /**
   * Hears of silence in place of `refuse`: the deed may have been done, so the screen asks how things stand before it
   * offers the deed again. What merely loads may stay quiet. A lost connection is silence, too: it is heard of once
   * there is a new one.
   */
  reload?: AnswerCallback;
  /** Once, before all others, also after a lost connection: buttons and loading signs. */
  end?: () => void;
  /** How long he waits, in ms. */
  patience?: number;
}

/** What comes of silence for the profile. */
type Recovery =
  | {
      /**
       * For who only asks how things stand. When true, no answer from before counts any more, since something may have
       * changed meanwhile; whoever waits to see one is shown this one, too. Never for a question that pays something out.
       */
      anew: boolean;
      recover?: () => void;
    }
  | {
      anew?: undefined;
      /** The deed may have been done: brings the profile up to date, wherever the player is by then. */
      recover: () => void;
    };

/** What changes the profile, or at least may have changed it. */
export type Change = Showing & {
  /** Brings a good answer into the profile: wherever the player is by then, and however late. */
  book?: AnswerCallback;
} & Recovery;

/** What becomes of an answer. */
export type Reply = Change | (Showing & { book?: undefined; anew?: boolean; recover?: () => void });

const PATIENCE_MS = 8000;
const RECOVERY = '[Error]recovery after a reconnect';
const CUT: Answer = { error: true, connection: true };

/** A question under way, with whom its answer is for. */
interface Question extends Omit<Showing, 'end' | 'patience'> {
  book?: AnswerCallback;
  /** Redraws for who has asked anew, beside `show` of who waits for what he has tapped. */
  redraw?: AnswerCallback;
  refuse: AnswerCallback;
  recover?: () => void;
  ends: (() => void)[];
}

/** A controller's questions to the server. The same one about the same thing is under way once. */
export class Questions {
  private readonly running = new Map<string, Question>();
  /** Those that have met with silence or a lost connection and weren't asked again since. */
  private readonly unanswered = new Map<string, Question>();
  private readonly freshness = new Freshness();
  /** All that is under way then was asked a moment ago. */
  private isRecovering = false;

  ask(route: string, body: object, { refuse = tellRefusal, anew, patience = PATIENCE_MS, ...reply }: Reply): void {
    const text = `${route} ${JSON.stringify(body)}`;
    const whileHere = (hear?: AnswerCallback) => hear && App.SceneManager.whileHere(hear);
    const former = this.running.get(text);
    const show = whileHere(reply.show);
    // Who has asked last is here, and the other one may have left. What only one of them wants still happens.
    const question: Question = {
      book: reply.book ?? former?.book,
      show: (!anew && show) || former?.show,
      redraw: (anew && show) || former?.redraw,
      refuse: App.SceneManager.whileHere(refuse),
      reload: whileHere(reply.reload),
      recover: reply.recover ?? former?.recover,
      ends: [...(former?.ends ?? []), reply.end, press.acting ? waitForAnswer() : undefined].filter((end) => !!end),
    };
    if (former && (!anew || this.isRecovering)) Object.assign(former, question);
    else {
      if (anew) this.freshness.outdate(text);
      this.send(route, body, text, question, patience);
    }
  }

  private send(route: string, body: object, text: string, question: Question, patience: number): void {
    this.unanswered.delete(text);
    this.running.set(text, question);
    const take = (answer: Answer) => {
      // Otherwise it has been forgotten, or asked anew.
      if (this.running.get(text) !== question) return;
      this.running.delete(text);
      finish(question);
      if (!answer.error) {
        question.book?.(answer);
        show(question, answer);
      } else if (answer.connection) this.unanswered.set(text, question);
      else if (answer.timeout) {
        this.unanswered.set(text, question);
        question.recover?.();
        (question.reload ?? question.refuse)(answer);
      } else question.refuse(answer);
    };
    const takeLate = (answer: Answer) => {
      if (answer.error || this.freshness.isOld(text, answer)) return;
      question.book?.(answer);
      if (this.unanswered.get(text) !== question) return;
      this.unanswered.delete(text);
      show(question, answer);
    };
    App.pomelo!.requestBounded(route, body, patience, take, takeLate);
  }

  /** The connection that was to answer is gone. */
  cutOff(): void {
    for (const [text, question] of this.running) this.unanswered.set(text, question);
    this.finishAll();
  }

  /** With a new connection the player is back in the game. A dying one has left questions open, too, before it was noticed. */
  recover(): void {
    const questions = [...this.unanswered.values()];
    this.unanswered.clear();
    this.isRecovering = true;
    for (const { recover } of questions) attempt(RECOVERY, () => recover?.());
    for (const { reload } of questions) attempt(RECOVERY, () => reload?.(CUT));
    this.isRecovering = false;
  }

  /** Another player has signed in. */
  forget(): void {
    this.finishAll();
    this.unanswered.clear();
  }

  private finishAll(): void {
    const questions = [...this.running.values()];
    this.running.clear();
    for (const question of questions) finish(question);
  }
}

function show({ show, redraw }: Question, answer: Answer): void {
  show?.(answer);
  redraw?.(answer);
}

function finish({ ends }: Question): void {
  for (const end of ends.splice(0)) end();
}
