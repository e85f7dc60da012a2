import { App } from '#framework/App';
import { EasyTip } from '#framework/EasyTip';
import { LangResService } from '#framework/LangResService';
import { waitForAnswer } from '#framework/waitForAnswer';
import type { Answer, AnswerCallback } from '#net/Answer';
import { press } from '#ui/press';

/** What becomes of an answer. */
export interface Reply {
  /** Brings a good answer into the profile: wherever the player is by then, and however late. */
  book?: AnswerCallback;
  /** Shows a good answer, while the player is still where he has asked. */
  show?: AnswerCallback;
  /** Hears of a refusal or of silence, in place of the toast, while he is still there. */
  refuse?: AnswerCallback;
  /**
   * Hears of silence in place of `refuse`: the deed may have been done, so the screen asks how things stand before it
   * offers the deed again. What merely loads may stay quiet.
   */
  reload?: () => void;
  /** After silence, too: brings the profile up to date, wherever the player is by then. */
  recover?: () => void;
  /** Once, before all others, also after a lost connection: buttons and loading signs. */
  end?: () => void;
}

const PATIENCE_MS = 8000;

/** A question under way, with whom its answer is for. */
interface Question {
  book?: AnswerCallback;
  show?: AnswerCallback;
  refuse: AnswerCallback;
  recover?: () => void;
  ends: (() => void)[];
}

/** A controller's questions to the server. The same one about the same thing is under way once. */
export class Questions {
  private readonly running = new Map<string, Question>();
  /** Those that have met with silence and weren't asked again since. */
  private readonly unanswered = new Map<string, Question>();

  ask(route: string, body: object, { book, show, refuse = tellRefusal, reload, recover, end }: Reply): void {
    const { SceneManager } = App;
    const text = `${route} ${JSON.stringify(body)}`;
    const refuseOrReload = (answer: Answer) => (answer.timeout && reload ? reload() : refuse(answer));
    const listeners = { show: show && SceneManager.whileHere(show), refuse: SceneManager.whileHere(refuseOrReload) };
    const former = this.running.get(text);
    const ends = [end, press.acting ? waitForAnswer() : undefined].filter((one) => one !== undefined);
    if (former) {
      // Who has asked last is here, and the other one may have left. What only one of them wants still happens.
      former.book = book ?? former.book;
      former.show = listeners.show ?? former.show;
      former.refuse = listeners.refuse;
      former.recover = recover ?? former.recover;
      former.ends.push(...ends);
      return;
    }
    const question: Question = { ...listeners, book, recover, ends };
    this.unanswered.delete(text);
    this.running.set(text, question);
    const take = (answer: Answer) => {
      // Otherwise it has been forgotten.
      if (this.running.get(text) !== question) return;
      this.running.delete(text);
      finish(question);
      if (!answer.error) {
        question.book?.(answer);
        question.show?.(answer);
        return;
      }
      if (answer.timeout) {
        this.unanswered.set(text, question);
        question.recover?.();
      }
      // Whoever restores a lost connection tells the player of it.
      if (!answer.connection) question.refuse(answer);
    };
    const takeLate = (answer: Answer) => {
      if (answer.error) return;
      question.book?.(answer);
      if (this.unanswered.get(text) !== question) return;
      this.unanswered.delete(text);
      question.show?.(answer);
    };
    App.pomelo!.requestBounded(route, body, PATIENCE_MS, take, takeLate);
  }

  /** The connection that was to answer is gone, or another player has signed in. */
  forget(): void {
    const questions = [...this.running.values()];
    this.running.clear();
    this.unanswered.clear();
    for (const question of questions) finish(question);
  }
}

function finish({ ends }: Question): void {
  for (const end of ends.splice(0)) end();
}

function tellRefusal({ code }: Answer): void {
  new EasyTip(LangResService.getGameMsg(code)).show();
}
