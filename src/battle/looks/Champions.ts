import type { BaseCombatView } from '#battle/BaseCombatView';
import type { BattlePos } from '#consts/BattlePos';
import type { JoinerInfo } from '#model/JoinerInfo';

/** Whoever has fallen is seen to lie there first. */
const PAUSE_MS = 1250;
const STEP_MS = 520;
/** Whoever has leapt to somebody comes later. */
const LATER_MS = 120;

/** Who stands before all others of his side: the leader, and after his fall the next one. Only the player sees it. */
export class Champions {
  private readonly heirs = new Map<BattlePos, JoinerInfo>();

  constructor(private readonly battle: BaseCombatView) {}

  isOne(joiner: JoinerInfo): boolean {
    const heir = this.heirs.get(joiner.pos);
    return heir ? heir === joiner : joiner.leader === 1;
  }

  /** Somebody has fallen: if he was one, the strongest of the others steps forth. */
  replace(fallen: JoinerInfo): void {
    if (this.isOne(fallen)) this.callNext(fallen.pos, PAUSE_MS);
  }

  private callNext(pos: BattlePos, ms: number): void {
    const { time, ranks, dashes, steps } = this.battle;
    time.after(ms, () => {
      const [next] = ranks.aliveOf(pos).sort((one, other) => other.hp - one.hp);
      if (!next || this.battle._isEnd) return;
      if (dashes.isOn(next)) {
        this.callNext(pos, LATER_MS);
        return;
      }
      this.heirs.set(pos, next);
      if (!next.spine?.isStriking) next.run();
      steps.shift(next, STEP_MS, () => next.spine?.isStriking || next.idle());
    });
  }

  clear(): void {
    this.heirs.clear();
  }
}
