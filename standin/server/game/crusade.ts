import { JobStatus } from '#consts/JobStatus';
import { PropId } from '#consts/PropId';
import type { CharRecord } from '#model/CharRecord';
import { toNumber } from '#rules/toNumber';
import { earn, leaderOf } from '#standin/server/game/experience';
import { growth } from '#standin/server/game/fighters';
import { createBoss } from '#standin/server/game/monsters';
import { type Amount, give } from '#standin/server/game/stock';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

const NOT_READY = 19002;
const BOSSES = 5;

interface Crusade {
  lv: number;
  bosses: CharRecord[];
  /** Bosses beaten in the present run; the client doesn't tell when it loses one. */
  beaten: number;
}

/** So many levels below the player's it begins. It is endless. */
const BELOW = 12;
const crusadeOf = stateOf((player): Crusade => createCrusade(Math.max(1, toNumber(leaderOf(player)?.lv, 1) - BELOW)));

const bossLevel = (lv: number, index: number) => lv + 1.25 * index;

function createCrusade(lv: number): Crusade {
  const bosses = Array.from({ length: BOSSES }, (_, index) => createBoss(lv + index, bossLevel(lv, index)));
  return { lv, bosses, beaten: 0 };
}

/** The bosses of the player's level, and how far he came the last time. A new run begins with the first. */
export function crusadeBosses(player: Player): object[] {
  const crusade = crusadeOf(player);
  const { beaten, bosses, lv } = crusade;
  crusade.beaten = 0;
  const statusAt = (index: number) => {
    if (index < beaten) return JobStatus.DONE;
    return beaten && index === beaten ? JobStatus.FAILED : JobStatus.INIT;
  };
  return bosses.map((boss, index) => ({ ...boss, cLv: lv, status: statusAt(index) }));
}

export function beatCrusadeBoss(player: Player): void {
  const crusade = crusadeOf(player);
  earn(player, bossLevel(crusade.lv, crusade.beaten));
  crusade.beaten = Math.min(BOSSES, crusade.beaten + 1);
}

export function endCrusade(player: Player): Amount[] {
  const crusade = crusadeOf(player);
  if (crusade.beaten < BOSSES) throw new Refusal(NOT_READY);
  const { lv } = crusade;
  Object.assign(crusade, createCrusade(lv + 1));
  return give(
    player,
    { itemId: PropId.GOLD, val: Math.round(400 * growth(lv)), quality: 2 },
    { itemId: PropId.LOTTERY, val: 10, quality: 3 },
    { itemId: PropId.SPEEDUP, val: 2, quality: 3 },
  );
}
