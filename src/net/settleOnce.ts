import { App } from '#framework/App';
import type { AnswerCallback } from '#net/Answer';

const PATIENCE_MS = 12_000;

/**
 * Tells the server how something has ended, never twice: an answer that is lost may have counted. What was won belongs
 * to the player whenever the answer comes, so `book` hears of every good one; `goOn` is for who is still here. So is `cut`,
 * which hears that the connection was lost before the answer.
 */
export function settleOnce(
  route: string,
  body: object,
  book: AnswerCallback,
  goOn: AnswerCallback,
  cut: () => void = () => {},
): void {
  const show = App.SceneManager.whileHere(goOn);
  const tellCut = App.SceneManager.whileHere(cut);
  const bookGood: AnswerCallback = (answer) => answer.error || book(answer);
  const take: AnswerCallback = (answer) => {
    bookGood(answer);
    // Whoever restores a lost connection brings the player to another place.
    if (answer.connection) tellCut();
    else show(answer);
  };
  App.pomelo!.requestBounded(route, body, PATIENCE_MS, take, bookGood);
}
