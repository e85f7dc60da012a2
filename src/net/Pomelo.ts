import type { BinarySocket } from '#engine/BinarySocket';
import { platform } from '#engine/platform';
import { after, cancelTimer, type TimerId } from '#engine/timers';
import { Log } from '#framework/Log';
import type { Answer, AnswerCallback } from '#net/Answer';
import { markTurn, nextTurn } from '#net/Freshness';
import { Heartbeat } from '#net/Heartbeat';
import { Message } from '#net/Message';
import { Package } from '#net/Package';
import { Protobuf, type Protos } from '#net/Protobuf';
import { Protocol } from '#net/Protocol';
import { Routedic } from '#net/Routedic';

// biome-ignore lint/suspicious/noExplicitAny: each push route and event has data of its own.
export type Listener = (this: Pomelo, data: any) => void;

// biome-ignore lint/suspicious/noExplicitAny: each route asks for fields of its own.
type Body = Record<string, any>;

export interface ConnectionParams {
  /** The full address; without it `host` and `port` are used. */
  url?: string;
  host?: string;
  port?: number | string;
  /** Sent with the handshake. */
  user?: unknown;
  /** Gets the user data of the server's handshake. */
  handshakeCallback?: (user: unknown) => void;
}

interface Handshake extends Answer {
  sys?: { heartbeat?: number; dict?: Record<string, number>; protos?: Protos };
  user?: unknown;
}

const MAX_REQUEST_ID = 127;
const MIN_TIMEOUT = 1000;
const MAX_TIMEOUT = 30000;

const FAILURES = {
  REQUEST_CAPACITY: {},
  REQUEST_TIMEOUT: { timeout: true },
  CONNECTION_CLOSED: { connection: true },
  CONNECTION_ERROR: { connection: true },
};

type FailureKey = keyof typeof FAILURES;

const failure = (key: FailureKey): Answer => ({ code: 500, error: true, key, ...FAILURES[key] });

/** The client of the game server. It serves one connection: make a new one for the next. */
export class Pomelo {
  /** Prints every request, answer and push. */
  static DEBUG = false;

  static readonly EVENT_IO_ERROR = 'io-error';
  static readonly EVENT_CLOSE = 'close';
  static readonly EVENT_KICK = 'onKick';
  static readonly EVENT_HEART_BEAT_TIMEOUT = 'heartbeat timeout';

  private static readonly JS_WS_CLIENT_TYPE = 'js-websocket';
  private static readonly JS_WS_CLIENT_VERSION = '0.0.5';
  private static readonly RES_OK = 200;
  private static readonly RES_OLD_CLIENT = 501;

  private socket?: BinarySocket;
  /** True from `init` or `disconnect` on. */
  private used = false;
  private readonly listeners = new Map<string, Listener[]>();

  private reqId = 0;
  private readonly callbacks = new Map<number, AnswerCallback | undefined>();
  private readonly routeMap = new Map<number, string>();
  private readonly requestTimers = new Map<number, TimerId>();
  private readonly turns = new Map<number, number>();
  /** Failed requests whose answer may still come, the oldest first, with who takes it even then. */
  private readonly lateIds = new Map<number, AnswerCallback | undefined>();
  private readonly lateCallbacks = new Map<number, AnswerCallback>();

  private readonly handshakeBuffer: { sys: object; user?: unknown } = {
    sys: { type: Pomelo.JS_WS_CLIENT_TYPE, version: Pomelo.JS_WS_CLIENT_VERSION },
  };
  private handshakeCallback?: (user: unknown) => void;
  private onReady?: AnswerCallback;

  private readonly heartbeat = new Heartbeat(
    () => this.sendPackage(Package.TYPE_HEARTBEAT),
    () => {
      this.raise(Pomelo.EVENT_HEART_BEAT_TIMEOUT);
      this.disconnect();
    },
  );

  private readonly handlers: Record<number, (body: Uint8Array) => void> = {
    [Package.TYPE_HANDSHAKE]: (body) => this.finishHandshake(Protocol.jsondecode(body) as Handshake | null),
    [Package.TYPE_HEARTBEAT]: () => this.heartbeat.receive(),
    [Package.TYPE_DATA]: (body) => this.receiveMessage(body),
    [Package.TYPE_KICK]: (body) => this.raise(Pomelo.EVENT_KICK, body),
  };

  /** Connects; `onReady` runs once, after the handshake. */
  init(params: ConnectionParams, onReady?: AnswerCallback): void {
    if (this.used) {
      Log.warn('a server client connects only once');
      return;
    }
    this.used = true;
    this.onReady = onReady;
    this.handshakeCallback = params.handshakeCallback;
    this.handshakeBuffer.user = params.user;

    try {
      this.socket = this.connect(params.url || `wss://${params.host}:${params.port}`);
    } catch (error) {
      // The address is wrong. Like any other failure it is told after the call.
      after(0, () => this.raise(Pomelo.EVENT_IO_ERROR, error));
    }
  }

  /** Asks the server. Without a time-out: when the connection is lost, the callback never runs. */
  request(route: string, callback: AnswerCallback): void;
  request(route: string, msg?: Body | null, callback?: AnswerCallback): void;
  request(route: string, msg?: Body | AnswerCallback | null, callback?: AnswerCallback): void {
    if (typeof msg === 'function') this.ask(route, {}, msg as AnswerCallback);
    else this.ask(route, msg ?? {}, callback);
  }

  /**
   * Asks the server; the callback runs exactly once, with the answer or with what went wrong. An answer that comes after
   * the time-out goes to `late`.
   */
  requestBounded(
    route: string,
    msg: Body | null | undefined,
    timeoutMs: number,
    callback: AnswerCallback,
    late?: AnswerCallback,
  ): void {
    if (typeof callback !== 'function') return;
    const timeout = Math.trunc(timeoutMs) || 0;
    this.ask(route, msg ?? {}, callback, Math.min(Math.max(timeout, MIN_TIMEOUT), MAX_TIMEOUT), late);
  }

  /** Tells the server something that it doesn't answer. */
  notify(route: string, msg?: Body | null): void {
    this.sendMessage(0, route, msg ?? {});
  }

  /** Listens to a push route or to one of the client's own events. */
  on(event: string, listener: Listener): void {
    this.listeners.set(event, [...(this.listeners.get(event) ?? []), listener]);
  }

  /** Drops one registration of the listener, or all of the event, or, without arguments, all there are. */
  off(event?: string, listener?: Listener): void {
    if (event === undefined) {
      this.heartbeat.stop();
      this.listeners.clear();
    } else if (listener) {
      const listeners = this.listeners.get(event) ?? [];
      const first = listeners.indexOf(listener);
      this.listeners.set(
        event,
        listeners.filter((_, index) => index !== first),
      );
    } else {
      this.listeners.delete(event);
    }
  }

  /** Ends the client for good. Its listeners stay, but hear of no close. */
  disconnect(): void {
    this.used = true;
    this.failBoundedRequests('CONNECTION_CLOSED');
    this.heartbeat.stop();
    if (!this.socket) return;
    this.socket.onOpen = this.socket.onMessage = this.socket.onError = this.socket.onClose = null;
    this.socket.close();
    this.socket = undefined;
  }

  /** Gives nothing before `init` and after `disconnect`. */
  isConnected(): boolean | undefined {
    return this.socket?.connected;
  }

  private connect(url: string): BinarySocket {
    const socket = platform.openSocket(url);
    socket.onOpen = () =>
      this.sendPackage(Package.TYPE_HANDSHAKE, Protocol.strencode(JSON.stringify(this.handshakeBuffer)));
    socket.onMessage = (data) => this.receive(data);
    socket.onError = (event) => this.lose('CONNECTION_ERROR', Pomelo.EVENT_IO_ERROR, event);
    socket.onClose = (event) => this.lose('CONNECTION_CLOSED', Pomelo.EVENT_CLOSE, event);
    return socket;
  }

  private ask(route: string, msg: Body, callback?: AnswerCallback, timeout?: number, late?: AnswerCallback): void {
    route ||= msg.route;
    if (!route) return;
    const id = this.takeId();
    if (!id) {
      this.call(callback, failure('REQUEST_CAPACITY'));
      return;
    }

    this.callbacks.set(id, callback);
    this.routeMap.set(id, route);
    this.turns.set(id, nextTurn());
    if (late) this.lateCallbacks.set(id, late);
    if (timeout) {
      // Without a connection there is nothing to wait for.
      const [wait, key] = this.socket ? ([timeout, 'REQUEST_TIMEOUT'] as const) : ([0, 'CONNECTION_CLOSED'] as const);
      this.requestTimers.set(
        id,
        after(wait, () => this.fail(id, key)),
      );
    }
    const encoded = this.sendMessage(id, route, msg);
    if (!encoded && !timeout) this.settle(id);
  }

  /** The next free id in turn, or 0. An id whose answer may still come is the last choice. */
  private takeId(): number {
    for (let step = 0; step < MAX_REQUEST_ID; step++) {
      const id = ((this.reqId + step) % MAX_REQUEST_ID) + 1;
      if (!this.routeMap.has(id) && !this.lateIds.has(id)) return (this.reqId = id);
    }
    const [oldest] = this.lateIds.keys();
    if (!oldest) return 0;
    this.lateIds.delete(oldest);
    return (this.reqId = oldest);
  }

  /** Forgets a pending request and gives its callback. */
  private settle(id: number): AnswerCallback | undefined {
    const callback = this.callbacks.get(id);
    cancelTimer(this.requestTimers.get(id));
    this.requestTimers.delete(id);
    this.callbacks.delete(id);
    this.lateCallbacks.delete(id);
    this.routeMap.delete(id);
    return callback;
  }

  private fail(id: number, key: FailureKey): void {
    const late = this.lateCallbacks.get(id);
    const callback = this.settle(id);
    this.lateIds.set(id, late);
    this.call(callback, failure(key));
  }

  private failBoundedRequests(key: FailureKey): void {
    for (const id of [...this.requestTimers.keys()].sort((a, b) => a - b)) {
      // The callback of an earlier one may have disconnected the client.
      if (this.requestTimers.has(id)) this.fail(id, key);
    }
  }

  private lose(key: FailureKey, event: string, cause: unknown): void {
    this.failBoundedRequests(key);
    // A failed request's callback may have disconnected the client.
    if (this.socket) this.raise(event, cause);
  }

  /** False when the message can't be written. */
  private sendMessage(id: number, route: string, msg: Body): boolean {
    try {
      this.sendPackage(Package.TYPE_DATA, Message.encode(id, route, msg));
    } catch (error) {
      Log.error(`${route} not sent: ${(error as Error).message}`);
      return false;
    }
    if (Pomelo.DEBUG) Log.info(`request ${id} ${route}`, withoutSecrets(msg));
    return true;
  }

  private sendPackage(type: number, body?: Uint8Array): void {
    if (this.socket?.connected) this.socket.send(Package.encode(type, body));
  }

  private receive(data: Uint8Array): void {
    try {
      const { type, body, length } = Package.decode(data);
      const handle = this.handlers[type];
      if (!handle) throw new Error(`the package type ${type} is unknown`);
      if (!body) throw new Error(`fewer than the ${length} bytes of the body came`);
      handle(body);
    } catch (error) {
      Log.warn(`server package dropped: ${(error as Error).message}`);
    }
  }

  private receiveMessage(data: Uint8Array): void {
    const { id, route, body } = Message.decode(data);
    if (id) {
      this.receiveAnswer(id, body as Answer | null);
      return;
    }
    if (Pomelo.DEBUG) Log.info(`push ${route}`, withoutSecrets(body));
    this.raise(route, body);
  }

  private receiveAnswer(id: number, answer: Answer | null): void {
    if (answer) markTurn(answer, this.turns.get(id));
    if (this.lateIds.has(id)) {
      const late = this.lateIds.get(id);
      this.lateIds.delete(id);
      if (typeof answer === 'object' && answer) this.call(late, answer);
      return;
    }
    const route = this.routeMap.get(id);
    if (!route) throw new Error(`no request has the id ${id}`);
    if (typeof answer !== 'object' || !answer) throw new Error(`the answer of ${route} is no record`);

    if (Pomelo.DEBUG) Log.info(`answer ${id} ${route} ${answer.code}`, withoutSecrets(answer));
    if (Number(answer.code) === 500) answer.error = { code: 500, desc: '服务器内部错误', key: 'INTERNAL_ERROR' };
    this.call(this.settle(id), answer);
  }

  private finishHandshake(answer: Handshake | null): void {
    if (answer?.code !== Pomelo.RES_OK) {
      const tooOld = answer?.code === Pomelo.RES_OLD_CLIENT;
      this.raise(Pomelo.EVENT_IO_ERROR, tooOld ? 'client version not fullfill' : 'handshake fail');
      return;
    }
    if (answer.sys) {
      Routedic.init(answer.sys.dict);
      Protobuf.init(answer.sys.protos);
    }
    this.heartbeat.setInterval(answer.sys?.heartbeat);
    this.call(this.handshakeCallback, answer.user);
    this.sendPackage(Package.TYPE_HANDSHAKE_ACK);
    const { onReady } = this;
    this.onReady = undefined;
    this.call(onReady, answer);
  }

  private raise(event: string, data?: unknown): void {
    // `on` and `off` replace the list, so this one stays as it is.
    for (const listener of this.listeners.get(event) ?? []) this.call(listener, data);
  }

  /** What the game's own code throws must not stop the client. */
  private call(callback: Listener | undefined, data: unknown): void {
    try {
      callback?.call(this, data);
    } catch (error) {
      Log.error('a server listener failed', error);
    }
  }
}

/** A body for the console, without what signs a player in. */
function withoutSecrets(body: unknown): string {
  return JSON.stringify(body, (name, value) => (/token$|^code$/i.test(name) ? '***' : value));
}
