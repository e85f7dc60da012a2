import { after } from '#engine/timers';
import { App } from '#framework/App';
import { type AnswerCallback, isLost } from '#net/Answer';

const TIMEOUT_MS = 8000;
const ATTEMPTS = 3;
const WAIT_MS = 400;

/** Asks again when a request is lost on its way, up to three times in all; the callback gets the last answer. */
export function askPatiently(route: string, body: object, callback: AnswerCallback, attempt = 1): void {
  const client = App.pomelo!;
  client.requestBounded(route, body, TIMEOUT_MS, (answer) => {
    if (attempt === ATTEMPTS || !isLost(answer)) callback(answer);
    else {
      after(WAIT_MS * attempt, () => {
        // Another connection starts anew.
        if (client === App.pomelo) askPatiently(route, body, callback, attempt + 1);
      });
    }
  });
}
