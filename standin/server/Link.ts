/*
 * Reads the packages of one client's socket and answers its requests. A link begins with the
 * handshake and its acknowledgement; only then are heartbeats and data accepted. A request passes
 * from receive through serve, which applies the server's faults, to answer, which runs the route.
 * A package that can't be read or comes out of turn closes the socket, while a route that throws
 * becomes an answer with an error code.
 */
import { setTimeout as sleep } from 'node:timers/promises';
import type { WebSocket } from 'ws';
import { clock } from '#standin/server/clock';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import type { StandInServer } from '#standin/server/StandInServer';
import {
  DATA,
  decodeMessage,
  decodePackage,
  encodePackage,
  encodePush,
  encodeResponse,
  HANDSHAKE,
  HANDSHAKE_ACK,
  HEARTBEAT,
  json,
  KICK,
  type Message,
} from '#standin/server/wire';

/** The connection of one client. It takes nothing but what a client has to send, and says what was wrong. */
export class Link {
  /**
   * Set by the server's signIn. Without it only entry routes are served, and other requests get
   * code 501.
   */
  player?: Player;
  private ready = false;

  constructor(
    private readonly socket: WebSocket,
    /** The name by which the client has reached the server. */
    readonly host: string,
    private readonly server: StandInServer,
  ) {
    // After an error the socket closes by itself.
    socket.on('error', (error) => console.error(`The stand-in server loses a link: ${error}`));
    socket.on('message', (bytes: Buffer) => {
      try {
        this.receive(bytes);
      } catch (error) {
        console.error(`The stand-in server closes a link: ${error}`);
        // 1002 is the WebSocket code for a protocol error.
        socket.close(1002);
      }
    });
  }

  push(route: string, body: unknown): void {
    this.send(DATA, encodePush(route, body, this.server.dictionary));
  }

  kick(): void {
    // Cleared first, so that the server no longer finds this link when it looks for the player's.
    this.player = undefined;
    this.send(KICK, json({ reason: 'kick' }));
    this.socket.close();
  }

  drop(): void {
    this.socket.terminate();
  }

  private receive(bytes: Buffer): void {
    const { type, body } = decodePackage(bytes);
    if (type === HANDSHAKE) {
      this.send(HANDSHAKE, json(this.server.handshake(JSON.parse(body.toString()))));
    } else if (type === HANDSHAKE_ACK || (type === HEARTBEAT && this.ready)) {
      // The first heartbeat follows the acknowledgement; each later one answers a heartbeat of the
      // client.
      this.ready = true;
      if (!this.server.faults.silent) this.send(HEARTBEAT);
    } else if (type === DATA && this.ready) {
      this.serve(decodeMessage(body, this.server.dictionary));
    } else {
      throw new Error(`a package of type ${type} is out of place`);
    }
  }

  private async serve({ id, route, body }: Message): Promise<void> {
    // Before the sign-in there is no player here, so these requests leave his lastSeen as it was.
    if (this.player) this.player.lastSeen = clock.now();
    const { answers, delay, delays, lost, twice } = this.server.faults;
    const answer = answers[route] ?? (await this.answer(route, body));
    // Without an id the client waits for no answer; the route has been served all the same.
    if (!id) return;
    if (lost.includes(route)) {
      // Removes one entry at a time, so a route listed twice loses two answers.
      lost.splice(lost.indexOf(route), 1);
      return;
    }
    // However late it comes, it tells how things are now.
    const response = encodeResponse(id, { code: 200, ...answer });
    const wait = delay + (delays[route] ?? 0);
    // A delay of 100 and 50 more for the route make 150 ms. The unreferenced timer doesn't keep
    // the process alive.
    if (wait) await sleep(wait, undefined, { ref: false });
    this.send(DATA, response);
    if (twice) this.send(DATA, response);
  }

  private async answer(route: string, body: unknown): Promise<object | undefined> {
    const { routes, entryRoutes } = this.server;
    try {
      if (entryRoutes[route]) return await entryRoutes[route](this, body, this.server);
      if (!this.player) return { error: true, code: 501 };
      if (routes[route]) return await routes[route](this.player, body, this.server);
      console.warn(`The stand-in server has no route ${route}`);
      return { error: true, code: 702 };
    } catch (error) {
      // A refusal is an ordinary answer and isn't logged, unlike the errors below.
      if (error instanceof Refusal) return error.answer;
      console.error(`The stand-in server fails at ${route}:`, error);
      return { error: true, code: 500 };
    }
  }

  private send(type: number, body?: Uint8Array): void {
    this.socket.send(encodePackage(type, body));
  }
}
