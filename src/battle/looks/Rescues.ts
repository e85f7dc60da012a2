import type { BaseCombatView } from '#battle/BaseCombatView';
import { type ComingBlow, reachesAll } from '#battle/looks/lifeAfter';
import { isAlive } from '#battle/Ranks';
import type { ActRst } from '#model/ActRst';
import { hitBeat } from '#model/hitBeat';
import type { JoinerInfo } from '#model/JoinerInfo';

/** Help that is on its way. What would kill somebody doesn't if it arrives before he feels the blow. */
export class Rescues {
  private coming: ComingBlow[] = [];

  constructor(private readonly battle: BaseCombatView) {}

  /** It arrives after the time. */
  expect(hit: ActRst, ms: number): void {
    const { now } = this.battle.time;
    this.coming = this.coming.filter(({ at }) => at >= now);
    if (this.battle.isBattleHealSkill(hit.skill)) this.coming.push({ hit, at: now + ms });
  }

  /** How long one can't know whether he falls; 0 if nobody helps him by then. */
  msInDoubt(joiner: JoinerInfo): number {
    const { now } = this.battle.time;
    const ms = hitBeat.msLeft;
    const helps = ({ hit, at }: ComingBlow) =>
      at >= now &&
      at <= now + ms &&
      hit.actor.pos === joiner.pos &&
      isAlive(hit.actor) &&
      (hit.target === joiner || reachesAll(hit));
    return this.coming.some(helps) ? ms : 0;
  }

  clear(): void {
    this.coming = [];
  }
}
