import { App } from '#framework/App';
import { Pomelo } from '#net/Pomelo';

/** Ends the connection to the game server, and all that waits for it, and gives the client for the next one. */
export function renewClient(): Pomelo {
  const former = App.pomelo;
  App.pomelo = new Pomelo();
  former?.off();
  former?.disconnect();
  return App.pomelo;
}
