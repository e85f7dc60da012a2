import 'pixi.js/graphics';
import { Graphics } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { drawBolt } from '#battle/effects/bolt';
import type { Daylight } from '#battle/looks/Daylight';
import { DESIGN_WIDTH } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';

/** So long the land is bright. */
const FLASH = { staysMs: 60, fadesMs: 340 };
const BOLT = { staysMs: 200, fadesMs: 200 };
/** It comes from beyond the edge, below the heads of the bosses, and ends behind him. */
const [FROM, FOOT] = [{ x: DESIGN_WIDTH + 40, y: 225 }, 470];

/** Lightning behind all who are on the field: for a moment whoever stands in the mist is an outline before a bright land. */
export class Thunder {
  private readonly bolt = new Graphics();

  constructor(
    private readonly battle: BaseCombatView,
    private readonly daylight: Daylight,
  ) {}

  /** Across the field. */
  strike(x: number): void {
    const { gameObjcetLayer, scenery } = this.battle;
    const { landscape } = scenery;
    if (!landscape?.parent) return;
    const { bolt, daylight } = this;
    this.clear();
    gameObjcetLayer.addChildAt(bolt, gameObjcetLayer.getChildIndex(landscape) + 1);
    drawBolt(bolt, FROM, { x, y: FOOT });
    bolt.alpha = daylight.glare = 1;
    tween(bolt)
      .wait(BOLT.staysMs)
      .to({ alpha: 0 }, BOLT.fadesMs)
      .call(() => bolt.removeFromParent());
    tween(daylight, this).wait(FLASH.staysMs).to({ glare: 0 }, FLASH.fadesMs, Ease.sineOut);
    App.SoundManager.playEffect('boom');
    App.ShockUtils.shock(App.ShockUtils.MAP, landscape.shaken, 2);
  }

  clear(): void {
    stopTweens(this);
    stopTweens(this.bolt);
    this.bolt.removeFromParent();
    if (this.daylight.glare) this.daylight.glare = 0;
  }
}
