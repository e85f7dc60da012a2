/*
 * Joins client sockets to a server within one process. Each socket the platform opens gets its own
 * link, with an event emitter as the line between them. The client's bytes arrive as message
 * events in a microtask, the server's through a zero-delay timer. Forms bypass the socket.
 */
import { EventEmitter } from 'node:events';
import type { WebSocket } from 'ws';
import { platform } from '#engine/platform';
import { SilentSocket } from '#engine/SilentSocket';
import { after } from '#engine/timers';
import { accountForms } from '#standin/server/accountForms';
import { clock } from '#standin/server/clock';
import { Link } from '#standin/server/Link';
import { loadRoutes } from '#standin/server/routes';
import { StandInServer } from '#standin/server/StandInServer';

/** The stand-in server without a network, on the clock of the test's platform, which has to be in place. */
export async function openDirectLine(): Promise<StandInServer> {
  const { routes, entryRoutes } = await loadRoutes();
  const server = new StandInServer({ root: '', heartbeat: 100_000 }, routes, entryRoutes, async () => {});
  server.port = 1;
  clock.now = () => platform.wallClock();
  platform.openSocket = () => connect(server);
  platform.postForm = async (url, form) => {
    const fields = Object.fromEntries(new URLSearchParams(form));
    return JSON.stringify(accountForms[url](fields, server));
  };
  return server;
}

function connect(server: StandInServer): SilentSocket {
  const socket = new SilentSocket();
  let isOpen = true;
  // The client's own close stops here, without onClose.
  const end = () => {
    isOpen = socket.connected = false;
    server.links.delete(link);
  };
  const drop = () => {
    // Asked before end() clears the flag, so a second close or terminate reports nothing more.
    if (isOpen) after(0, () => socket.onClose?.({}));
    end();
  };
  const line = Object.assign(new EventEmitter(), {
    // The flag is read when the timer fires: bytes still under way at a close are dropped.
    send: (bytes: Uint8Array) => after(0, () => isOpen && socket.onMessage?.(new Uint8Array(bytes))),
    close: drop,
    terminate: drop,
  });
  const link = new Link(line as unknown as WebSocket, 'gate.test', server);
  server.links.add(link);
  socket.send = (bytes) => queueMicrotask(() => isOpen && line.emit('message', Buffer.from(bytes)));
  socket.close = end;
  // Delayed so that the caller holds the socket and can set its handlers first.
  after(0, () => isOpen && socket.open());
  return socket;
}
