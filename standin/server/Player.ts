import type { ItemRecord } from '#model/AccessoryInfo';
import type { BuildingRecord } from '#model/BuildingInfo';
import type { CharRecord } from '#model/CharRecord';
import { learnSkills } from '#standin/server/game/fighters';
import type { Treasure, TreasureKind } from '#standin/server/game/treasures';
import { createFollowers } from '#standin/server/players/followers';
import { createSpare } from '#standin/server/players/treasures';
import newcomer from './players/newcomer.json';
import veteran from './players/veteran.json';

/** What the server keeps of a player, grouped as the steps of the login hand it out. */
export interface Player extends PlayerRecords {
  id: string;
  createTime: number;
  /** When he has last asked for something. */
  lastSeen?: number;
}

type BagContent = [itemId: string, val: number, quality?: number];

interface PlayerRecords {
  account: string;
  /** True until the player has created a leader. */
  recruit: boolean;
  onboardingStage: number;
  player: Record<string, unknown> & { name: string; gold: number; diamond: number };
  resources: Record<string, number>;
  /** `fighter` lists the leader and the team; `horse`, `amulet` and `total` stand beside it. */
  formation: { fighter: CharRecord[]; horse?: ItemRecord; amulet?: ItemRecord; total?: number };
  /** The partners who aren't in the team. */
  reserve: CharRecord[];
  /** What he owns of skills, amulets and horses without using it. */
  spare: Record<TreasureKind, Treasure[]>;
  building: BuildingRecord[];
  /** What lies in the bag at first. Only herbs come in several qualities. */
  bag: BagContent[];
  /** The cities that he holds from the start. */
  ownCities: string[];
  /** The level at which the world around the start city begins for him. */
  worldLv: number;
  /** What the home map counts at its edge. */
  news: Record<'challenge' | 'shield', number>;
  /** The letters that wait for him: a text or its code, and what comes with it, such as "702001_200,703002_60". */
  mails: { title: string; attachment?: string }[];
  /** How many days of the calendar he has signed in on. */
  signed: number;
  /** What he has drawn of each kind in the shop before. */
  unseal?: Partial<Record<'partner' | 'skill' | 'amulet', number>>;
  /** What the player has gained while away, until the next sign-in. */
  offlineBonus?: { cultivationExp: number; exp: number; gold: number; lottery: number; items: object[] };
}

const experienced = {
  ...veteran,
  bag: veteran.bag as BagContent[],
  reserve: [...veteran.reserve, ...createFollowers()],
  spare: createSpare(),
};

/**
 * Players who exist from the start: one on the first day, one whose records fill every screen, and one who stands before
 * his first tribulation.
 */
export const readyPlayers = {
  newcomer: { ...newcomer, bag: newcomer.bag as BagContent[], spare: { skill: [], amulet: [], horse: [] } },
  veteran: experienced,
  challenger: {
    ...experienced,
    account: '13800000003',
    player: { ...veteran.player, name: '渡劫人', lv: 30, exp: 14400 },
    bag: [['708001', 1]],
  },
} satisfies Record<string, PlayerRecords>;

/** A player of one's own with these records. */
export function createPlayer(records: PlayerRecords, account = records.account): Player {
  const player = { ...structuredClone(records), account, id: `player-${account}`, createTime: Date.now() };
  for (const char of [...player.formation.fighter, ...player.reserve]) if (!char.leader) learnSkills(char);
  return player;
}
