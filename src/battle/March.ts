import type { BaseCombatView } from '#battle/BaseCombatView';
import { BattlePos } from '#consts/BattlePos';
import { GlobalCfg } from '#consts/GlobalCfg';
import { after, cancelTimer, type TimerId } from '#engine/timers';

export const MARCH_MS = 3000;

/** After a won wave the left side marches on: it runs in its place, and the land passes by. */
export class March {
  private waiting: TimerId = 0;

  constructor(private readonly battle: BaseCombatView) {}

  beginSoon(ms: number = GlobalCfg.TWEEN_TIME): void {
    this.wait(ms, () => this.battle.leftMoveOp());
  }

  begin(): void {
    this.setOut();
    this.goOn();
  }

  /** The player sees the team leave. */
  setOut(): void {
    const { scenery, deaths, ranks } = this.battle;
    scenery.landscape?.setOut();
    deaths.passBy();
    for (const joiner of ranks.of(BattlePos.LEFT)) joiner.run();
  }

  /** The way takes its time, whenever the team is seen to leave. */
  goOn(): void {
    const { battle } = this;
    if (battle.ranks.count(BattlePos.LEFT)) this.wait(MARCH_MS, () => battle.refreshRight());
    else battle.refreshRight();
  }

  /** The left side stands still. */
  halt(): void {
    const { battle } = this;
    battle.scenery.landscape?.pause();
    // Who strikes already goes on to rest by himself.
    for (const joiner of battle.ranks.of(BattlePos.LEFT)) if (!joiner.spine?.isStriking) joiner.idle();
  }

  cancel(): void {
    cancelTimer(this.waiting);
  }

  private wait(ms: number, then: () => void): void {
    this.cancel();
    this.waiting = after(ms, then);
  }
}
