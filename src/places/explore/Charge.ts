import type { BaseCombatView } from '#battle/BaseCombatView';
import { showSpark } from '#battle/effects/clash';
import { showDust } from '#battle/effects/dust';
import { halfOf, weaponOnField } from '#battle/effects/figurePoints';
import { showImpact } from '#battle/effects/impact';
import { isAlive } from '#battle/Ranks';
import { LUNGE } from '#battle/Steps';
import { BattlePos } from '#consts/BattlePos';
import type { JoinerInfo } from '#model/JoinerInfo';

const HEIGHT = 60;
/** Until a guard is up. */
const GUARD_MS = 240;
/** So much of both bodies is between them when it meets the weapon. */
const APART = 0.95;
/** Another row is so many times further away than it is. */
const ACROSS = 5;
/** Smaller than where two blows meet. */
const SPARK = 0.5;
/** While it slides back. */
const DUST = { times: 3, everyMs: 80, size: 0.6 };

/**
 * Before the first blow of a wave a monster throws itself upon the team. Whoever stands in its way catches it with his
 * weapon and throws it back. That is only seen: nobody takes any harm.
 */
export class Charge {
  constructor(private readonly battle: BaseCombatView) {}

  /** It is there after the time, unless that would be late for the fight. */
  begin(monster: JoinerInfo, ms: number): void {
    this.battle.time.after(ms - LUNGE.outMs, () => this.leap(monster));
  }

  /** By now it is known where everybody will stand. */
  private leap(monster: JoinerInfo): void {
    const { steps, time, dashes } = this.battle;
    const victim = this.nearestTo(monster);
    const [by, on] = [monster.spine, victim?.spine];
    if (!victim || !by?.ske || !on?.ske) return;
    const { x, y } = steps.goalOf(victim);
    const to = { x: x + APART * (halfOf(by) + halfOf(on)), y: y + 1 };
    if (!steps.lunge(monster, to, LUNGE.outMs, HEIGHT)) return;
    by.strike('Attack', LUNGE.outMs);
    time.after(LUNGE.outMs - GUARD_MS, () => victim.spine?.isStriking || victim.spine?.playOnce('Guard'));
    time.after(LUNGE.outMs, () => dashes.isOn(victim) || this.meet(monster, victim));
  }

  private meet(monster: JoinerInfo, { spine: on }: JoinerInfo): void {
    const { time } = this.battle;
    const { spine: by } = monster;
    if (!by?.parent || !on) return;
    showImpact(on, by, 'shaken', 0);
    on.wince();
    const { x, y } = weaponOnField(on);
    showSpark(by.parent, { x, y }, SPARK * on.scale.y, Math.max(by.zIndex, on.zIndex) + 0.001);
    for (let i = 1; i <= DUST.times; i++)
      time.after(LUNGE.staysMs + i * DUST.everyMs, () => {
        const { spine } = monster;
        if (spine?.parent) showDust(spine.parent, spine.x, spine.y, DUST.size * spine.scale.y);
      });
  }

  /** Whoever stands in its row, or in the next one to it: nobody else is on the way. */
  private nearestTo(monster: JoinerInfo): JoinerInfo | undefined {
    const { ranks, steps } = this.battle;
    const { x, y } = steps.goalOf(monster);
    const distanceTo = (joiner: JoinerInfo) => {
      const at = steps.goalOf(joiner);
      return Math.hypot(at.x - x, ACROSS * (at.y - y));
    };
    return ranks
      .of(BattlePos.LEFT)
      .filter(isAlive)
      .sort((a, b) => distanceTo(a) - distanceTo(b))[0];
  }
}
