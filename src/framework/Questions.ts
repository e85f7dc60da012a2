import { App } from '#framework/App';
import { EasyTip } from '#framework/EasyTip';
import { LangResService } from '#framework/LangResService';
import type { Answer, AnswerCallback } from '#net/Answer';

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
   * offers the deed again.
   */
  reload?: () => void;
  /** Once, before all others, also after a lost connection: buttons and loading signs. */
  end?: () => void;
}

const PATIENCE_MS = 8000;

/** A controller's questions to the server. The same one about the same thing is under way once. */
export class Questions {
  private readonly running = new Map<string, () => void>();
  /** Those that have met with silence and weren't asked again since. */
  private readonly unanswered = new Map<string, object>();

  ask(route: string, body: object, { book, show, refuse = tellRefusal, reload, end }: Reply): void {
    const question = `${route} ${JSON.stringify(body)}`;
    if (this.running.has(question)) return;
    this.unanswered.delete(question);
    const { SceneManager } = App;
    const showHere = show && SceneManager.whileHere(show);
    const refuseHere = SceneManager.whileHere((answer: Answer) =>
      answer.timeout && reload ? reload() : refuse(answer),
    );
    const finish = () => {
      if (this.running.get(question) === finish) this.running.delete(question);
      end?.();
      end = undefined;
    };
    this.running.set(question, finish);
    const take = (answer: Answer) => {
      finish();
      if (!answer.error) {
        book?.(answer);
        showHere?.(answer);
        return;
      }
      if (answer.timeout) this.unanswered.set(question, finish);
      // Whoever restores a lost connection tells the player of it.
      if (!answer.connection) refuseHere(answer);
    };
    const takeLate = (answer: Answer) => {
      if (answer.error) return;
      book?.(answer);
      if (this.unanswered.get(question) !== finish) return;
      this.unanswered.delete(question);
      showHere?.(answer);
    };
    App.pomelo!.requestBounded(route, body, PATIENCE_MS, take, takeLate);
  }

  /** The connection that was to answer is gone, or another player has signed in. */
  forget(): void {
    for (const finish of [...this.running.values()]) finish();
    this.unanswered.clear();
  }
}

function tellRefusal({ code }: Answer): void {
  new EasyTip(LangResService.getGameMsg(code)).show();
}
