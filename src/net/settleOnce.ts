import { App } from '#framework/App';
import type { AnswerCallback } from '#net/Answer';

const PATIENCE_MS = 12_000;

interface Settlement {
  /** Hears of every good answer, however late: what was won belongs to the player wherever he is. */
  book: AnswerCallback;
  /** After silence it may have counted: brings the profile up to date, also wherever he is. */
  recover(): void;
  /** For who is still here. */
  goOn: AnswerCallback;
  /** The same, when the connection was lost before the answer. */
  cut?(): void;
}

/** Tells the server how something has ended, never twice: an answer that is lost may have counted. */
export function settleOnce(route: string, body: object, { book, recover, goOn, cut = () => {} }: Settlement): void {
  const show = App.SceneManager.whileHere(goOn);
  const tellCut = App.SceneManager.whileHere(cut);
  const bookGood: AnswerCallback = (answer) => answer.error || book(answer);
  const take: AnswerCallback = (answer) => {
    bookGood(answer);
    if (answer.timeout) recover();
    // Whoever restores a lost connection brings the player to another place.
    if (answer.connection) tellCut();
    else show(answer);
  };
  App.pomelo!.requestBounded(route, body, PATIENCE_MS, take, bookGood);
}
