import { App } from '#framework/App';
import { Pomelo } from '#net/Pomelo';

/** Ends the connection to the game server, and all that waits for it. Without another client nobody is connected. */
export function renewClient(next = new Pomelo()): void {
  const former = App.pomelo;
  App.pomelo = next;
  if (former === next) return;
  former?.off();
  former?.disconnect();
}
