/*
 * Puts one HTTPS server on the loopback address and shares it between plain requests and WebSocket
 * connections. A request goes to an account form, to the stream of page changes or to the files,
 * in this order; a connection becomes a `Link` that stays in `server.links` until its socket
 * closes. The returned server already listens and knows its port.
 */
import { once } from 'node:events';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { createServer } from 'node:https';
import type { AddressInfo } from 'node:net';
import { text } from 'node:stream/consumers';
import { WebSocketServer } from 'ws';
import { accountForms } from '#standin/server/accountForms';
import { certificate } from '#standin/server/certificate';
import { Link } from '#standin/server/Link';
import { loadRoutes } from '#standin/server/routes';
import { type StandInOptions, StandInServer } from '#standin/server/StandInServer';
import { CHANGES, serveFile } from '#standin/server/site';

/** Serves the page, the account forms and the game's connection from one address on this machine. */
export async function startServer(options: StandInOptions): Promise<StandInServer> {
  const { routes, entryRoutes } = await loadRoutes();
  const http = createServer(await certificate());
  const server = new StandInServer(options, routes, entryRoutes, async () => {
    // The links must go first: `closeAllConnections` leaves upgraded sockets alone, and `close`
    // isn't emitted while they are open.
    server.dropLinks();
    http.close();
    http.closeAllConnections();
    await once(http, 'close');
  });

  http.on('request', (request, response) => serve(request, response, server).catch(() => response.destroy()));
  // The host is parsed again for the `Link`, where a bad one would throw inside an event listener.
  const isWelcome = ({ req }: { req: IncomingMessage }): boolean =>
    !server.faults.away && URL.canParse(`https://${req.headers.host}`);
  new WebSocketServer({ server: http, verifyClient: isWelcome }).on('connection', (socket, request) => {
    const link = new Link(socket, new URL(`https://${request.headers.host}`).hostname, server);
    server.links.add(link);
    socket.on('close', () => server.links.delete(link));
  });

  http.listen(options.port ?? 0, '127.0.0.1');
  // With port 0 the system picks a free one, which can't be read before this event.
  await once(http, 'listening');
  server.port = (http.address() as AddressInfo).port;
  return server;
}

async function serve(request: IncomingMessage, response: ServerResponse, server: StandInServer): Promise<void> {
  const form = request.method === 'POST' && accountForms[request.url!];
  if (form) {
    const fields = Object.fromEntries(new URLSearchParams(await text(request)));
    response.setHeader('content-type', 'application/json');
    response.end(JSON.stringify(form(fields, server)));
    return;
  }
  if (request.url === CHANGES) {
    // Without the flush the headers would wait for the first change, and the page for its answer.
    response.writeHead(200, { 'content-type': 'text/event-stream' }).flushHeaders();
    server.listeners.add(response);
    response.on('close', () => server.listeners.delete(response));
    return;
  }
  await serveFile(request, response, server).catch(() => response.writeHead(404).end());
}
