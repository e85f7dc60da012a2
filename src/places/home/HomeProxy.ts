import { App } from '#framework/App';
import { BaseProxy } from '#framework/BaseProxy';
import type { AnswerCallback } from '#net/Answer';

/** Asks the server for what the map shows beside the cities. */
export class HomeProxy extends BaseProxy {
  /** Only who gives `refuse` hears of a failure. */
  ask(route: string, body: object, use: AnswerCallback, refuse?: AnswerCallback): void {
    App.pomelo!.request(route, body, (answer) => (answer.error ? refuse?.(answer) : use(answer)));
  }
}
