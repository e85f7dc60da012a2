import type { CharRecord } from '#model/CharRecord';
import { toNumber } from '#rules/toNumber';
import { raise } from '#standin/server/game/fighters';
import { hasEffect } from '#standin/server/game/pills';
import type { Player } from '#standin/server/Player';
import { stateOf } from '#standin/server/stateOf';
import { levels } from '#tools/tables/levels';

const MAX_LV = 100;
const bands = levels();

/** What won fights have earned since the client last reported one. */
const earned = stateOf(() => ({ exp: 0 }));

export function leaderOf({ formation }: Player): CharRecord | undefined {
  return formation.fighter.find(({ leader }) => leader);
}

/** How far somebody else has come in his level: half the way. */
export function someExperience(lv: number): number {
  const { min, max } = bands[Math.min(lv, MAX_LV)];
  return Math.round((min + max) / 2);
}

/** What a won fight against opponents of one's own level brings. */
export function experienceOf(lv: number): number {
  const { min, max } = bands[Math.min(lv, MAX_LV)];
  return (max - min + 1) / (4 + 3 * lv + 0.06 * lv * lv);
}

/** Puts experience aside for a won fight: the stronger the opponents, the more. */
export function earn(player: Player, opponentLv: number, fights = 1): void {
  const lv = toNumber(leaderOf(player)?.lv, 1);
  const share = Math.min(1.5, opponentLv / lv);
  const pill = hasEffect(player, 'leader_exp') ? 2 : 1;
  earned(player).exp += Math.max(1, Math.round(fights * share * pill * experienceOf(lv)));
}

/** Gives the leader what is put aside, and says how he has grown by it. */
export function payOut(player: Player): object {
  const state = earned(player);
  const leader = leaderOf(player)!;
  const { hp: oldHp, atk: oldAtk, def: oldDef } = leader;
  const lvUp = addExperience(leader, state.exp) ? 1 : 0;
  state.exp = 0;
  const { lv, exp, hp, atk, def } = leader;
  return { lvUp, char: { lv, exp, hp, atk, def }, oldHp, oldAtk, oldDef };
}

/** Tells whether the level has risen. */
export function addExperience(leader: CharRecord, exp: number): boolean {
  leader.exp = Math.min(bands[MAX_LV].max, toNumber(leader.exp) + exp);
  const lv = Math.max(
    1,
    bands.findIndex(({ max }) => toNumber(leader.exp) <= max),
  );
  if (lv <= toNumber(leader.lv, 1)) return false;
  raise(leader, lv);
  return true;
}
