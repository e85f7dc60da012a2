import type { BaseArenaView } from '#battle/BaseArenaView';
import { Spotlight } from '#battle/looks/Spotlight';
import { DESIGN_WIDTH } from '#engine/Stage';
import type { SpineSprite } from '#model/SpineSprite';

const REST_MS = 1500;
/** Below the leader's feet, and below his life, which stays in view also when he recoils. */
const LEVEL = 125;
/** The two fill the field already. */
const NEAREST = 0.07;

/** The leader strikes all the time with skills on all enemies, of whom there is one: only a heavy blow is an event. */
export class BeastLight extends Spotlight {
  constructor(battle: BaseArenaView) {
    super(battle, false, REST_MS);
  }

  override cast(): void {}

  protected override get zoom(): number {
    return Math.min(NEAREST, super.zoom);
  }

  /** The beast reaches to the edge: what grows does so towards the leader's side, and the middle between both is seen. */
  protected override focusOn(): number {
    return DESIGN_WIDTH;
  }

  protected override levelOf(striker: SpineSprite, struck: SpineSprite): number {
    return Math.max(striker.y, struck.y) + LEVEL;
  }
}
