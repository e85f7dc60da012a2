import { after, cancelTimer } from '#engine/timers';
import { App } from '#framework/App';
import type { Answer, AnswerCallback } from '#net/Answer';

const PATIENCE_MS = 8000;
const SILENCE: Answer = { error: true, code: 500, timeout: true };

/** Requests to the server, of which each route has one under way at a time. */
export class Errands {
  private readonly running = new Set<string>();

  isRunning(route: string): boolean {
    return this.running.has(route);
  }

  /**
   * Asks, unless the route is busy. An answer counts whenever it comes: when it is late, the callback gets a failure
   * first. A lost connection answers nothing.
   */
  ask(route: string, body: object, callback: AnswerCallback): void {
    if (this.running.has(route)) return;
    this.running.add(route);
    const client = App.pomelo!;
    const end = (answer: Answer) => {
      this.running.delete(route);
      callback(answer);
    };
    const patience = after(PATIENCE_MS, () => client === App.pomelo && end(SILENCE));
    client.request(route, body, (answer) => {
      cancelTimer(patience);
      end(answer);
    });
  }

  /** The connection that was to answer is gone. */
  forget(): void {
    this.running.clear();
  }
}
