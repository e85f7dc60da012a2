/*
 * Wraps a test's answer function as a client with plain and bounded requests. The turn is taken
 * before asking and marked on the result, so answers out of order still show when they were asked.
 */
import { after, cancelTimer } from '#engine/timers';
import type { AnswerCallback } from '#net/Answer';
import { markTurn, nextTurn } from '#net/Freshness';
import type { Pomelo } from '#net/Pomelo';

/** A client of the server whose answers come from the test: at once, when it calls back, late or never. */
export function fakeClient(answer: (route: string, body: object, use: AnswerCallback) => void): Pomelo {
  const request = (route: string, body: object, use: AnswerCallback) => {
    const turn = nextTurn();
    answer(route, body, (result) => {
      markTurn(result, turn);
      use(result);
    });
  };
  const requestBounded = (route: string, body: object, ms: number, use: AnswerCallback, late?: AnswerCallback) => {
    let isLate = false;
    const patience = after(ms, () => {
      // From here on a real answer goes to late, or nowhere without it, so use runs once for the
      // timeout.
      isLate = true;
      use({ error: true, code: 500, timeout: true });
    });
    request(route, body, (result) => {
      cancelTimer(patience);
      if (isLate) late?.(result);
      else use(result);
    });
  };
  return { request, requestBounded, notify: () => {}, on: () => {}, off: () => {} } as unknown as Pomelo;
}
