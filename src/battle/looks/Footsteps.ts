import type { BaseCombatView } from '#battle/BaseCombatView';
import { BattlePos } from '#consts/BattlePos';
import { ticker } from '#engine/Ticker';

/** Whoever goes on foot raises dust: so often, and how much of it. */
const STEP_MS = 190;
const GAITS: Record<string, number> = { Run: 1, Walk: 0.7 };
/** Of what is left behind, as a share of the land's pace: it doesn't go along with the runner. */
const LEFT_BEHIND = 0.8;

/** The dust that the feet of all raise who walk or run. */
export class Footsteps {
  private last = 0;

  constructor(private readonly battle: BaseCombatView) {}

  begin(): void {
    ticker.add(this.step);
  }

  end(): void {
    ticker.remove(this.step);
  }

  private readonly step = (now: number): void => {
    const { scenery, time, _joiners } = this.battle;
    if (time.isPaused || now - this.last < STEP_MS) return;
    this.last = now;
    const { landscape, dust } = scenery;
    const drift = landscape?.isMoving ? -LEFT_BEHIND * landscape.pace : 0;
    const tint = landscape?.climate.dust;
    for (const { spine, pos } of _joiners.values()) {
      const size = GAITS[spine?.ske?.skel.playing ?? ''];
      if (!size || !spine) continue;
      const side = pos === BattlePos.LEFT ? -1 : 1;
      dust?.throw('dust', 1, spine, { side, size: size * spine.scale.y, drift, tint });
    }
  };
}
