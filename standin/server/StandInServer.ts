import { randomInt } from 'node:crypto';
import { clientDefinitions, serverDefinitions } from '#standin/server/definitions';
import type { Link } from '#standin/server/Link';
import { createPlayer, type Player, readyPlayers } from '#standin/server/Player';
import { published } from '#standin/server/protobuf';
import type { EntryRoutes, Routes } from '#standin/server/routes';
import type { Dictionary } from '#standin/server/wire';

export interface StandInOptions {
  /** The folder of the built page. */
  root: string;
  /** Any free port when missing. */
  port?: number;
  /** The code for every phone number; made up when missing. */
  phoneCode?: string;
  /** Seconds between heartbeats. */
  heartbeat?: number;
  /** Sends the route codes and protobuf definitions with the handshake, and uses them. */
  compact?: boolean;
  /** Values that replace those of the page's `global.json`. */
  settings?: Record<string, unknown>;
}

/** The state of the game server, and the means to let it misbehave. */
export class StandInServer {
  port = 0;
  readonly phoneCode: string;
  /** By account. Beside those who are ready, anyone who signs in for the first time is made. */
  readonly players = new Map(
    Object.values(readyPlayers).map((records) => [records.account, createPlayer(records)] as const),
  );
  /** The account that each token opens. */
  readonly tokens = new Map<string, string>();
  readonly links = new Set<Link>();
  readonly dictionary: Dictionary = { codes: {}, client: {}, server: {} };
  readonly faults = {
    /** Lets nobody connect. */
    away: false,
    /** Milliseconds that every answer waits. */
    delay: 0,
    /** Sends every answer twice. */
    twice: false,
    /** Sends no heartbeats. */
    silent: false,
    /** The code of the handshake's answer. */
    handshake: 200,
    /** Answers in place of a route's own or, by the step's name, of a login step's own. */
    answers: {} as Record<string, object>,
  };

  constructor(
    readonly options: StandInOptions,
    readonly routes: Routes,
    readonly entryRoutes: EntryRoutes,
    readonly close: () => Promise<void>,
  ) {
    this.phoneCode = options.phoneCode ?? String(randomInt(100_000, 1_000_000));
    if (!options.compact) return;
    const names = [...Object.keys(routes), ...Object.keys(entryRoutes), ...Object.keys(serverDefinitions)];
    this.dictionary = {
      codes: Object.fromEntries(names.map((name, index) => [name, index + 1])),
      client: clientDefinitions,
      server: serverDefinitions,
    };
  }

  get url(): string {
    return `https://127.0.0.1:${this.port}/`;
  }

  /** Sends a push to a player, if he is there. */
  push(player: Player, route: string, body: unknown): void {
    this.linkOf(player)?.push(route, body);
  }

  /** Throws a player out. */
  kick(player: Player): void {
    this.linkOf(player)?.kick();
  }

  /** Cuts every connection without a word. */
  dropLinks(): void {
    for (const link of this.links) link.drop();
  }

  /** Gives the link its player. A player has one link: the newer throws the older out. */
  signIn(link: Link, account: string, name: string): Player {
    let player = this.players.get(account);
    if (!player) {
      player = createPlayer(readyPlayers.newcomer, account);
      player.player.name = name || player.player.name;
      this.players.set(account, player);
    }
    if (link.player !== player) this.kick(player);
    link.player = player;
    return player;
  }

  handshake({ sys }: { sys: { type: string; version: string } }): object {
    const known = sys.type === 'js-websocket' && sys.version === '0.0.5';
    const { codes, client, server } = this.dictionary;
    return {
      code: known ? this.faults.handshake : 501,
      sys: {
        heartbeat: this.options.heartbeat ?? 10,
        ...(this.options.compact && { dict: codes, protos: { client: published(client), server: published(server) } }),
      },
    };
  }

  private linkOf(player: Player): Link | undefined {
    return [...this.links].find((link) => link.player === player);
  }
}
