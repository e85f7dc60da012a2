import { randomInt } from 'node:crypto';
import type { ServerResponse } from 'node:http';
import type { ItemRecord } from '#model/AccessoryInfo';
import type { CharRecord } from '#model/CharRecord';
import { clock } from '#standin/server/clock';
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
  /** Open pages listen to `reload`. */
  watches?: boolean;
}

/** What comes next in place of something made by chance, once each. */
export interface Next {
  /** Fields of the next drawn piece of equipment, such as its `quality` or `itemId`. */
  draw?: Partial<ItemRecord>;
  /** What the next draw in the shop brings. */
  unseal?: { itemId: string; quality: number }[];
  /** The grade of the next pill from the furnace, 0 for a failure. */
  brew?: number;
  /** The monsters of the next wave, or a cave. */
  wave?: CharRecord[] | 'cave';
  /** The monsters of the next boss fight. */
  boss?: CharRecord[];
  /** The fighters of the next opponent: of a city, a challenge, the arena or an attack. */
  opponents?: CharRecord[];
  /** Whether somebody attacks one of the player's cities at the next poll. */
  attack?: boolean;
  /** Whether the leader outlives the next tribulation. */
  survival?: boolean;
  /** Whether the server breaks through the next full level by itself. */
  autoBreak?: boolean;
  /** Whether the next robbed city has a shield. */
  shield?: boolean;
}

/**
 * The state of the game server, and the means to let it misbehave: `faults` say how, `next` what comes by chance, and
 * `passTime` moves its clock on.
 */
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
  /** What open pages hear of changes by. */
  readonly listeners = new Set<ServerResponse>();
  readonly dictionary: Dictionary = { codes: {}, client: {}, server: {} };
  readonly next: Next = {};
  readonly faults = {
    /** Lets nobody connect. */
    away: false,
    /** Milliseconds that every answer waits. */
    delay: 0,
    /** Milliseconds that the answers of a route wait besides. */
    delays: {} as Record<string, number>,
    /** Routes whose next request is served, but not answered. */
    lost: [] as string[],
    /** Refuses every payment of real money. */
    noPayments: false,
    /** Sends every answer twice. */
    twice: false,
    /** Sends no heartbeats. */
    silent: false,
    /** The code of the handshake's answer. */
    handshake: 200,
    /** Answers in place of a route's own, which isn't served then, or by the step's name of a login step's own. */
    answers: {} as Record<string, object>,
  };

  constructor(
    readonly options: StandInOptions,
    readonly routes: Routes,
    readonly entryRoutes: EntryRoutes,
    readonly close: () => Promise<void>,
  ) {
    clock.ahead = 0;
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

  /** What a test wants to come next, if it wants something. */
  take<Kind extends keyof Next>(kind: Kind): Next[Kind] {
    const given = this.next[kind];
    delete this.next[kind];
    return given;
  }

  /** Lets so many seconds go by for the server and all that it counts: raises, upgrades, production. */
  passTime(seconds: number): void {
    clock.ahead += 1000 * seconds;
  }

  /** Sends a push to a player, if he is there. */
  push(player: Player, route: string, body: unknown): void {
    this.linkOf(player)?.push(route, body);
  }

  /** Throws a player out. */
  kick(player: Player): void {
    this.linkOf(player)?.kick();
  }

  /** Loads the page of that path anew wherever it is open. */
  reload(path: string): void {
    for (const listener of this.listeners) listener.write(`data: ${path}\n\n`);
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
