/*
 * Delivers the page's files over HTTP, adapting some on the way. A request is resolved to a real
 * path inside the root, read, changed if it is the configuration or an HTML page, and finally
 * compressed if the type and the client allow it. The changes must precede compression, since they
 * work on plain text. Compressed results are kept in a map shared by all requests; the files
 * themselves are read anew each time.
 */
import { createHash } from 'node:crypto';
import { readFile, realpath } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { basename, extname, join, sep } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import type { StandInServer } from '#standin/server/StandInServer';

/**
 * An extension missing here is sent as `application/octet-stream`, and so without compression.
 */
const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.atlas': 'text/plain; charset=utf-8',
  '.txt': 'text/plain; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.woff2': 'font/woff2',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.webp': 'image/webp',
  '.ico': 'image/x-icon',
  '.mp3': 'audio/mpeg',
  '.ogg': 'audio/ogg',
  '.m4a': 'audio/mp4',
  '.wav': 'audio/wav',
};
/**
 * The `^` binds only to `text`; the other three may stand anywhere, as in `application/json` or
 * `image/svg+xml`. Images, sound and woff2 stay out because their formats are compressed already.
 */
const packable = /^text|json|svg|ttf/;

const packers: Record<string, (content: Buffer) => Promise<Buffer>> = {
  // Brotli's default quality is 11, which is far slower; 5 keeps the first request for a large
  // file short.
  br: (content) => promisify(brotliCompress)(content, { params: { [constants.BROTLI_PARAM_QUALITY]: 5 } }),
  gzip: promisify(gzip),
};
/**
 * Holds promises rather than buffers, so a second request for the same content joins a compression
 * still under way.
 */
const packed = new Map<string, Promise<Buffer>>();

/** The sign-in channel for which the page is set up, by the shell that the address asks for. */
const channels: Record<string, number> = { taptap: 11, hykb: 12 };

/** Where pages hear that they have changed. */
export const CHANGES = '/changes';
/**
 * Runs in the page: a message carries the path that has changed, and only a page open at that very
 * path reloads.
 */
const RELOADER = `new EventSource('${CHANGES}').onmessage = ({ data }) => data === location.pathname && location.reload()`;

/** Serves a file of the page; with `?shell=taptap` or `?shell=hykb` the page finds itself in a native shell. */
export async function serveFile(request: IncomingMessage, response: ServerResponse, server: StandInServer) {
  const { pathname, searchParams } = new URL(request.url!, server.url);
  // The root is resolved too, since the check below compares two real paths; a root behind a
  // symbolic link would otherwise never match.
  const root = await realpath(server.options.root);
  // A trailing slash stands for the folder's index, so `/` becomes `/index.html`. realpath throws
  // if the file doesn't exist.
  const path = await realpath(join(root, decodeURIComponent(pathname.replace(/\/$/, '/index.html'))));
  // The separator matters: with the root `/srv/page`, a path in `/srv/page-old` would pass a bare
  // prefix test.
  if (!path.startsWith(root + sep)) throw new Error(`${pathname} leads out of the page's folder`);

  let content: Buffer = await readFile(path);
  const type = types[extname(path)] ?? 'application/octet-stream';
  if (basename(path) === 'global.json') content = configured(content, request, server);
  if (extname(path) === '.html') {
    // Each script goes in front of the first script tag, so the reloader, added second, ends up
    // before the shell's.
    if (searchParams.has('shell')) content = withScript(content, await shellScript());
    if (server.options.watches) content = withScript(content, RELOADER);
  }

  response.setHeader('content-type', type);
  // The browser may keep a copy but has to ask again before using it.
  response.setHeader('cache-control', 'no-cache');
  // The order of the list is the preference: a client that names both gets `br`.
  const encoding = ['br', 'gzip'].find((name) => request.headers['accept-encoding']?.includes(name));
  if (encoding && packable.test(type)) {
    response.setHeader('content-encoding', encoding);
    content = await pack(content, encoding);
  }
  response.end(content);
}

function pack(content: Buffer, encoding: string): Promise<Buffer> {
  // The key comes from the content, so a changed file or another configuration gets an entry of
  // its own.
  const key = encoding + createHash('sha1').update(content).digest('hex');
  const known = packed.get(key) ?? packers[encoding](content);
  packed.set(key, known);
  return known;
}

/** Points the page's configuration to this server. */
function configured(content: Buffer, { headers }: IncomingMessage, server: StandInServer): Buffer {
  // The configuration is requested by the page, so the shell stands in the page's address, which
  // arrives as the referer. Without a referer the server's own address is used.
  const shell = new URL(headers.referer ?? server.url).searchParams.get('shell') ?? '';
  // Later keys win: the file's values come first, this server's replace them, and the settings
  // from the options have the last word. For the host `localhost:8443`, SocketServer is
  // `localhost`, as `hostname` leaves out the port.
  const settings = {
    ...JSON.parse(content.toString()),
    HttpSerever: `https://${headers.host}`,
    SocketServer: new URL(`https://${headers.host}`).hostname,
    SocketPort: String(server.port),
    channel: channels[shell] ?? 1,
    // The game sells diamonds everywhere but in that shell.
    pay: shell === 'taptap' ? 'TapTap' : 'StandIn',
    ...server.options.settings,
  };
  return Buffer.from(JSON.stringify(settings));
}

async function shellScript(): Promise<string> {
  // Imported on demand, so the module loads only once a page asks for a shell.
  const shell = await import('#standin/shell/shellScript');
  return shell.shellScript();
}

function withScript(page: Buffer, script: string): Buffer {
  // The replacement is a function because a string would have patterns such as `$&` in the script
  // expanded. Only the first tag is matched, and a page without one stays as it is.
  return Buffer.from(page.toString().replace('<script', () => `<script>${script}</script>\n<script`));
}
