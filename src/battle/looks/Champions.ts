import type { BaseCombatView } from '#battle/BaseCombatView';
import { threaten } from '#battle/looks/threaten';
import { BattlePos } from '#consts/BattlePos';
import type { JoinerInfo } from '#model/JoinerInfo';

/** Whoever has fallen is seen to lie there first. */
const PAUSE_MS = 1180;
const STEP_MS = 420;
/** Whoever has leapt to somebody comes later. */
const LATER_MS = 120;

/** Who stands before all others of his side: the leader, and after his fall the next one. Only the player sees it. */
export class Champions {
  private readonly heirs = new Map<BattlePos, JoinerInfo>();
  /** A side has only one left: all others come nearer. */
  areClose = false;

  constructor(private readonly battle: BaseCombatView) {}

  isOne(joiner: JoinerInfo): boolean {
    const heir = this.heirs.get(joiner.pos);
    return heir ? heir === joiner : joiner.leader === 1;
  }

  /** Somebody has fallen: if he was one, the strongest of the others steps forth. */
  replace(fallen: JoinerInfo): void {
    if (this.isOne(fallen)) this.callNext(fallen.pos, PAUSE_MS);
    if (this.areClose || this.battle.ranks.aliveOf(fallen.pos).length !== 1) return;
    this.areClose = true;
    for (const side of [BattlePos.LEFT, BattlePos.RIGHT])
      for (const joiner of this.battle.ranks.aliveOf(side)) if (!this.isOne(joiner)) this.move(joiner, PAUSE_MS);
  }

  private callNext(pos: BattlePos, ms: number): void {
    const { time, ranks, dashes } = this.battle;
    time.after(ms, () => {
      const [next] = ranks.aliveOf(pos).sort((one, other) => other.hp - one.hp);
      if (!next || this.battle._isEnd) return;
      if (dashes.isOn(next)) {
        this.callNext(pos, LATER_MS);
        return;
      }
      this.heirs.set(pos, next);
      this.move(next, 0);
    });
  }

  /** He defies the others when he is there. */
  private move(joiner: JoinerInfo, ms: number): void {
    const { time, dashes, steps, ranks } = this.battle;
    time.after(ms, () => {
      if (this.battle._isEnd || !ranks.aliveOf(joiner.pos).includes(joiner)) return;
      if (dashes.isOn(joiner)) {
        this.move(joiner, LATER_MS);
        return;
      }
      if (!joiner.spine?.isStriking) joiner.run();
      steps.shift(joiner, STEP_MS, () => threaten(joiner.spine));
    });
  }

  clear(): void {
    this.heirs.clear();
    this.areClose = false;
  }
}
