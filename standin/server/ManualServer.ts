import { setImmediate } from 'node:timers/promises';
import { platform } from '#engine/platform';
import { SilentSocket } from '#engine/SilentSocket';
import {
  DATA,
  decodeMessage,
  decodePackage,
  encodePackage,
  encodeResponse,
  HANDSHAKE,
  json,
  KICK,
} from '#standin/server/wire';

const plain = { codes: {}, client: {}, server: {} };

// biome-ignore lint/suspicious/noExplicitAny: each reply names the fields that it reads
type Reply = object | ((body: any) => object | undefined);

/** The game server of a test without a network. Make it after the test's platform is in place. */
export class ManualServer {
  /** What it answers, by route. A request without a reply waits for ever. */
  replies: Record<string, Reply | undefined> = {};
  /** False lets no connection come about. */
  isReachable = true;
  /** The addresses of the connections and the routes of the requests, in turn. */
  readonly log: string[] = [];
  private socket = new SilentSocket();

  constructor() {
    platform.openSocket = (url) => this.connect(url);
  }

  /** Lets all that is under way arrive. */
  async settle(): Promise<void> {
    for (let i = 0; i < 10; i++) await setImmediate();
  }

  /** Cuts the present connection. */
  drop(): void {
    const { onClose } = this.socket;
    this.socket.close();
    onClose?.({});
  }

  kick(): void {
    this.socket.onMessage?.(encodePackage(KICK, json({ reason: 'kick' })));
  }

  /** What was asked since the last call. */
  takeLog(): string[] {
    return this.log.splice(0);
  }

  private connect(url: string): SilentSocket {
    const socket = new SilentSocket();
    this.socket = socket;
    this.log.push(url);
    socket.send = (bytes) => queueMicrotask(() => this.receive(socket, Buffer.from(bytes)));
    queueMicrotask(() => this.isReachable && socket.open());
    return socket;
  }

  private receive(socket: SilentSocket, bytes: Buffer): void {
    const { type, body } = decodePackage(bytes);
    if (type === HANDSHAKE) socket.onMessage?.(encodePackage(HANDSHAKE, json({ code: 200, sys: {} })));
    if (type !== DATA) return;
    const message = decodeMessage(body, plain);
    this.log.push(message.route);
    const reply = this.replies[message.route];
    const answer = typeof reply === 'function' ? reply(message.body) : reply;
    if (answer) socket.onMessage?.(encodePackage(DATA, encodeResponse(message.id, { code: 200, ...answer })));
  }
}
