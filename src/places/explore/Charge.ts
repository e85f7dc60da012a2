import type { BaseCombatView } from '#battle/BaseCombatView';
import { showClash } from '#battle/effects/clash';
import { halfOf } from '#battle/effects/figurePoints';
import { showImpact } from '#battle/effects/impact';
import { isAlive } from '#battle/Ranks';
import { LUNGE } from '#battle/Steps';
import { BattlePos } from '#consts/BattlePos';
import { App } from '#framework/App';
import type { JoinerInfo } from '#model/JoinerInfo';

/** So soon after it has become known one of the next monsters is upon the team: before the first blow it is back. */
const MEETS_MS = 1400;
const PARRY_MS = 180;
const HEIGHT = 60;
/** So much of both bodies is between them when their weapons meet. */
const APART = 0.8;

/**
 * Before the first blow of a wave one of the monsters throws itself upon the team, and whoever stands in its way wards it off.
 * That is only seen: nobody takes any harm.
 */
export class Charge {
  constructor(private readonly battle: BaseCombatView) {}

  /** False if it would be late for the fight. */
  begin(monster: JoinerInfo, lateMs: number): boolean {
    const { steps, time } = this.battle;
    const victim = this.nearestTo(monster);
    const [by, on] = [monster.spine, victim?.spine];
    if (!victim || !by?.ske || !on?.ske) return false;
    const ms = lateMs + MEETS_MS;
    const { x, y } = steps.goalOf(victim);
    const to = { x: x + APART * (halfOf(by) + halfOf(on)), y: y + 1 };
    if (!steps.lunge(monster, to, ms, HEIGHT)) return false;
    time.after(ms - LUNGE.outMs, () => by.strike('Attack', LUNGE.outMs));
    time.after(ms - PARRY_MS, () => {
      // Whoever strikes already is with somebody else.
      if (on.isStriking || this.battle.dashes.isOn(victim)) return;
      on.strike('Attack', PARRY_MS);
      time.after(PARRY_MS, () => this.meet(monster, victim));
    });
    return true;
  }

  private meet({ spine: by }: JoinerInfo, { spine: on }: JoinerInfo): void {
    if (!by || !on) return;
    showClash(by, on);
    showImpact(by, on, 'scratch', 0);
    App.SoundManager.playEffect('attacked');
  }

  /** Whoever stands in its row, or nearest to it. */
  private nearestTo(monster: JoinerInfo): JoinerInfo | undefined {
    const { ranks, steps } = this.battle;
    const { x, y } = steps.goalOf(monster);
    const distanceTo = (joiner: JoinerInfo) => {
      const at = steps.goalOf(joiner);
      return Math.hypot(at.x - x, at.y - y);
    };
    return ranks
      .of(BattlePos.LEFT)
      .filter(isAlive)
      .sort((a, b) => distanceTo(a) - distanceTo(b))[0];
  }
}
