import type { BaseCombatView } from '#battle/BaseCombatView';
import { pendingHp } from '#battle/pendingHp';
import { isAlive } from '#battle/Ranks';
import { Range } from '#consts/Range';
import type { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import { skillEntry } from '#rules/skillEntry';

/** A blow that is on its way, and when it lands. */
export interface ComingBlow {
  hit: ActRst;
  at: number;
}

export const reachesAll = ({ skill }: ActRst): boolean => skillEntry(skill)?.range === Range.ALL;

/** What is left of somebody's life when all of these blows have landed that do so until then. */
export function lifeAfter(
  { time, hits }: Pick<BaseCombatView, 'time' | 'hits'>,
  blows: Iterable<ComingBlow>,
  one: JoinerInfo,
  until: number,
): number {
  let life = pendingHp(one);
  for (const { hit, at } of blows) {
    if (at <= time.now || at > until || hit.actor.pos === one.pos || !isAlive(hit.actor)) continue;
    if (hit.target === one || reachesAll(hit)) life -= hits.foresee(hit, one);
  }
  return life;
}
