import type { EntryRoutes } from '#standin/server/routes';

export const entryRoutes: EntryRoutes = {
  // The connector is this server too, under the name by which the client has reached it.
  'gate.gateHandler.queryEntry': (link, { uid }, server) =>
    uid ? { host: link.host, port: server.port } : { error: true, code: 500, reason: 'INVALID_UID' },
};
