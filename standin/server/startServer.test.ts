/*
 * Runs the server on a port of its own choice and talks to it as a game client would, by HTTPS
 * requests and by WebSocket packages built byte by byte. A test first calls `start`, which fills
 * the shared `server`; `Client`, `fetchPath` and `signIn` read its address when they are called,
 * so they fail or reach an old server without it. `signIn` joins both ways: two forms yield a
 * token, and the token opens the player's session on a new connection. The temporary page folder
 * lasts for the whole run, the server for one test.
 */
import { once } from 'node:events';
import { mkdir, mkdtemp, rm, symlink, writeFile } from 'node:fs/promises';
import { request } from 'node:https';
import { tmpdir } from 'node:os';
import { dirname } from 'node:path';
import { text } from 'node:stream/consumers';
import { connect } from 'node:tls';
import { brotliDecompressSync } from 'node:zlib';
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { loadRoutes } from '#standin/server/routes';
import type { StandInOptions, StandInServer } from '#standin/server/StandInServer';
import { startServer } from '#standin/server/startServer';

/**
 * The version matters: a hello with 0.0.1 is refused with code 501 further down.
 */
const HELLO = { sys: { type: 'js-websocket', version: '0.0.5' } };
const PHONE = '13800000000';

let root: string;
let server: StandInServer;

beforeAll(async () => {
  // The game's rules take a while to load.
  await loadRoutes();
  // The secret lies beside the page folder, so a path that climbs out of `root` would meet a real
  // file, and a 404 can't come from its mere absence.
  const folder = await mkdtemp(`${tmpdir()}/standin-`);
  root = `${folder}/page`;
  await mkdir(root);
  await writeFile(`${folder}/secret.txt`, 'secret');
  // This name is inside the page folder but its target isn't, which a check of the path's text
  // alone wouldn't notice.
  await symlink(`${folder}/secret.txt`, `${root}/link.txt`);
  await writeFile(`${root}/index.html`, '<!doctype html><script src="main.js"></script>');
  // The server answers with other values for these fields; the test of the configuration compares
  // them.
  await writeFile(`${root}/global.json`, '{"SocketServer":"game.invalid","channel":11,"lang":"sc"}');
}, 30_000);

afterEach(() => server.close());
// `root` is one level below the temporary folder, so its parent must go to take the secret along.
afterAll(() => rm(dirname(root), { recursive: true }));

/**
 * Options given by a test win over the defaults, as they are spread last. `signIn` relies on the
 * phone code 123456.
 */
async function start(options: Partial<StandInOptions> = {}): Promise<void> {
  server = await startServer({ root, phoneCode: '123456', ...options });
}

/** The packages of one connection, sent and awaited by hand. */
class Client {
  private readonly socket = new WebSocket(server.url.replace('https', 'wss'), { rejectUnauthorized: false });
  /**
   * Packages that have come but that no test has asked for yet.
   */
  private readonly received: Buffer[] = [];
  /**
   * Listens from the start, so a close that comes before a test awaits it isn't lost. It resolves
   * to the event's arguments, the close code first.
   */
  readonly closed = once(this.socket, 'close');

  constructor() {
    // Registered before any `once` in `next`, so a package is already in the list when `next`
    // wakes up and looks again.
    this.socket.on('message', (bytes: Buffer) => this.received.push(bytes));
  }

  /**
   * Opens the session: hello, answer, then the acknowledgement of type 2, which is left out when
   * the answer's code isn't 200. The answer is returned either way, so a test can look at a
   * refusal.
   */
  async shake(hello: object = HELLO) {
    await once(this.socket, 'open');
    this.send(1, JSON.stringify(hello));
    const answer = JSON.parse((await this.next(1)).toString());
    if (answer.code === 200) this.send(2);
    return answer;
  }

  /**
   * Fills the two lower bytes of the length and leaves the highest at 0, so a body may have up to
   * 65535 bytes. 300 bytes give 1 and 44.
   */
  send(type: number, body: string | Buffer = ''): void {
    const bytes = Buffer.from(body);
    this.socket.send(Buffer.concat([Buffer.from([type, 0, bytes.length >> 8, bytes.length % 256]), bytes]));
  }

  /** The body of the next package of the type. */
  async next(type: number): Promise<Buffer> {
    for (;;) {
      // Packages of other types stay in the list for a later call, and a wake-up by one of them
      // just leads to another round.
      const at = this.received.findIndex((bytes) => bytes[0] === type);
      if (at >= 0) return this.received.splice(at, 1)[0].subarray(4);
      await once(this.socket, 'message');
    }
  }

  /**
   * The flag 0 means a request with its route spelled out. The id is written as a single byte and
   * so must stay below 128. The next data package has to be the answer: a push still waiting in
   * the list would fail the check of flag 4 and id.
   */
  async ask(id: number, route: string, body: object = {}) {
    this.send(4, Buffer.concat([Buffer.from([0, id, route.length]), Buffer.from(route + JSON.stringify(body))]));
    const answer = await this.next(4);
    expect([...answer.subarray(0, 2)]).toEqual([4, id]);
    return JSON.parse(answer.subarray(2).toString());
  }
}

/**
 * Passes the path on as it is written. A `URL` would resolve `/../secret.txt` before it was sent,
 * and the server would never see the dots.
 */
async function fetchPath(path: string, form?: Record<string, string>, headers = {}) {
  const { hostname, port } = new URL(server.url);
  const method = form ? 'POST' : 'GET';
  const sent = request({ hostname, port, path, method, headers, rejectUnauthorized: false });
  sent.end(form && new URLSearchParams(form).toString());
  const [answer] = await once(sent, 'response');
  return answer;
}

async function post(path: string, form: Record<string, string>) {
  return JSON.parse(await text(await fetchPath(path, form)));
}

/**
 * The code buys a platToken, the platToken buys a token, and the token signs the connection in.
 */
async function signIn(account = PHONE): Promise<Client> {
  const { platToken } = await post('/account/check', { tel: account, code: '123456' });
  const { token } = await post('/account/login', { account, platToken });
  const client = new Client();
  await client.shake();
  expect(await client.ask(1, 'connector.entryHandler.authLogin', { account, token, channel: 1 })).toMatchObject({
    code: 200,
  });
  return client;
}

test('a player comes from the phone code through gate and login plan into the game', async () => {
  await start();
  const gate = new Client();
  await gate.shake();
  const { port } = new URL(server.url);
  expect(await gate.ask(1, 'gate.gateHandler.queryEntry', { uid: PHONE })).toEqual({
    code: 200,
    host: '127.0.0.1',
    port: Number(port),
  });

  const client = await signIn();
  // `signIn` keeps its token to itself, so it is taken from the server here to sign in again and
  // see the plan.
  const { loadPlan } = await client.ask(2, 'connector.entryHandler.authLogin', {
    account: PHONE,
    token: [...server.tokens.keys()][0],
    channel: 1,
  });
  // The plan's last step is left out, and `finishLogin` is asked after the loop.
  for (const { step } of loadPlan.slice(0, -1)) {
    expect(await client.ask(3, 'connector.entryHandler.loadLoginStep', { step })).toMatchObject({
      code: 200,
      data: {},
    });
  }
  expect(await client.ask(4, 'connector.entryHandler.finishLogin')).toMatchObject({
    onboardingStage: 10,
    recruit: true,
  });
  const { T } = await client.ask(5, 'connector.timeSyncHandler.timeSync');
  expect(Math.abs(T - Date.now())).toBeLessThan(5000);
});

test('nobody gets in without the code, a token or a sign-in', async () => {
  await start();
  expect(await post('/account/check', { tel: PHONE, code: '000000' })).toMatchObject({ error: true });
  expect(await post('/account/login', { account: PHONE, platToken: 'made-up' })).toMatchObject({ error: true });
  const client = new Client();
  await client.shake();
  const forged = { account: PHONE, token: 'made-up', channel: 1 };
  expect(await client.ask(1, 'connector.entryHandler.authLogin', forged)).toMatchObject({ error: true, code: 501 });
  expect(await client.ask(2, 'connector.timeSyncHandler.timeSync')).toMatchObject({ error: true, code: 501 });
});

test('heartbeats answer the client until they are silenced', async () => {
  await start({ heartbeat: 3 });
  const client = new Client();
  expect((await client.shake()).sys.heartbeat).toBe(3);
  // The first heartbeat comes from the server unasked, after the acknowledgement; later ones
  // follow the client's own.
  await client.next(3);
  client.send(3);
  await client.next(3);
  server.faults.silent = true;
  client.send(3);
  // Silence can't be awaited, so it wins the race if no heartbeat comes within 50 milliseconds.
  const silence = new Promise((resolve) => setTimeout(resolve, 50, 'silence'));
  expect(await Promise.race([client.next(3), silence])).toBe('silence');
});

test('pushes and kicks reach the player, and a second sign-in throws the first out', async () => {
  await start();
  const first = await signIn();
  const player = server.players.get(PHONE)!;
  server.push(player, 'onRobGold', { gold: 5 });
  // 6 is the flag of a push with its route spelled out, and 9 is the length of `onRobGold`.
  expect((await first.next(4)).toString()).toBe('\x06\x09onRobGold{"gold":5}');

  const second = await signIn();
  await first.next(5);
  await first.closed;
  // The player fetched before the second sign-in still stands for the account, so this kick
  // reaches the second connection.
  server.kick(player);
  await second.next(5);
  await second.closed;
});

test('with a compact connection, routes travel as codes and pushes as protobuf', async () => {
  await start({ compact: true });
  const client = new Client();
  const { dict, protos } = (await client.shake()).sys;
  expect(protos.server.onRobGold.__tags).toEqual({ 1: 'gold' });

  const code = dict['gate.gateHandler.queryEntry'];
  // Flag 1 is a request with a coded route, 9 the id. The code takes two bytes, the upper one
  // fixed at 0. The rest is protobuf: 0x0a is field 1 with a length, then one byte, the text "7".
  client.send(4, Buffer.from([1, 9, 0, code, 0x0a, 1, 0x37]));
  expect((await client.next(4)).toString()).toContain('"host":"127.0.0.1"');

  [...server.links][0].push('onRobGold', { gold: 5 });
  // Flag 7 is a push with a coded route; 8 is field 1 as a varint, and 5 the gold.
  expect([...(await client.next(4))]).toEqual([7, 0, dict.onRobGold, 8, 5]);
});

test('misbehaves on demand', async () => {
  await start();
  const client = await signIn();
  const { faults } = server;
  const route = 'connector.timeSyncHandler.timeSync';

  // A prepared answer is found by the route or, for a login step, by the step's name.
  faults.answers = { [route]: { error: true, code: 503 }, building: { error: true, messageCode: 'loginStepFailed' } };
  expect(await client.ask(1, route)).toEqual({ error: true, code: 503 });
  const refused = await client.ask(2, 'connector.entryHandler.loadLoginStep', { step: 'building' });
  expect(refused).toMatchObject({ error: true, messageCode: 'loginStepFailed' });

  Object.assign(faults, { answers: {}, twice: true, delay: 60 });
  const asked = performance.now();
  await client.ask(3, route);
  // Ten milliseconds less than the delay, as timers and clock may differ a little.
  expect(performance.now() - asked).toBeGreaterThan(50);
  expect((await client.next(4))[1]).toBe(3);

  server.dropLinks();
  // 1006 is what a client reports when the connection ends without a close frame.
  expect((await client.closed)[0]).toBe(1006);
  faults.handshake = 500;
  expect((await new Client().shake()).code).toBe(500);
});

test('refuses an old client and closes on a damaged package', async () => {
  await start();
  const client = new Client();
  expect((await client.shake({ sys: { type: 'js-websocket', version: '0.0.1' } })).code).toBe(501);
  client.send(4, 'before the handshake is done');
  expect((await client.closed)[0]).toBe(1002);
});

test('serves the page compressed, with its own address in the configuration', async () => {
  await start({ settings: { lang: 'tc' } });
  const page = await fetchPath('/?v=1', undefined, { 'accept-encoding': 'gzip, br' });
  expect(page.headers).toMatchObject({ 'content-type': 'text/html; charset=utf-8', 'content-encoding': 'br' });
  expect(brotliDecompressSync(Buffer.concat(await page.toArray())).toString()).toContain('main.js');

  const { port } = new URL(server.url);
  // The file's `game.invalid` gives way to the server's own host and port, and `lang` from the
  // settings beats the file's `sc`.
  const own = { SocketServer: '127.0.0.1', SocketPort: port, HttpSerever: `https://127.0.0.1:${port}`, lang: 'tc' };
  expect(JSON.parse(await text(await fetchPath('/global.json')))).toEqual({
    ...own,
    channel: 1,
    pay: 'StandIn',
  });
  // The configuration's request doesn't name the shell itself; the address of the page that asks
  // for it does.
  const referer = `${server.url}?shell=taptap`;
  expect(JSON.parse(await text(await fetchPath('/global.json', undefined, { referer })))).toEqual({
    ...own,
    channel: 11,
    pay: 'TapTap',
  });
});

test.each(['/../secret.txt', '/..%2fsecret.txt', '/%2e%2e%2fsecret.txt', '/link.txt', '/%00', '/%', '/missing', '//'])(
  'serves nothing for %s',
  async (path) => {
    await start();
    const answer = await fetchPath(path);
    expect([answer.statusCode, await text(answer)]).toEqual([404, '']);
  },
);

const upgrade = (host: string) =>
  `GET / HTTP/1.1\r\nHost: ${host}\r\nConnection: Upgrade\r\nUpgrade: websocket\r\nSec-WebSocket-Version: 13\r\nSec-WebSocket-Key: ${'A'.repeat(22)}==\r\n\r\n`;

test.each([
  ['a form cut halfway', 'POST /account/check HTTP/1.1\r\nHost: localhost\r\nContent-Length: 99\r\n\r\ntel='],
  ['a link to no host', upgrade('no host')],
  ['a link with a damaged frame', `${upgrade('localhost')}\x7f\x7f\x7f`],
])('%s ends nothing but itself', async (_, sent) => {
  vi.spyOn(console, 'error').mockReturnValue();
  await start();
  const socket = connect({ port: server.port, rejectUnauthorized: false }, () => socket.end(sent, 'latin1'));
  // Without reading, the socket would never reach its end, and `close` wouldn't come.
  socket.resume();
  await once(socket, 'close');
  expect((await fetchPath('/')).statusCode).toBe(200);
});

test('open pages hear of their changes', async () => {
  await start({ watches: true });
  expect(await text(await fetchPath('/'))).toContain('EventSource');
  const changes = await fetchPath('/changes');
  server.reload('/gallery/');
  // The stream stays open, so its first chunk is awaited instead of the whole text.
  expect(String((await once(changes, 'data'))[0])).toBe('data: /gallery/\n\n');
});
