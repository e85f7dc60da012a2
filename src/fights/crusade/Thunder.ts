import 'pixi.js/graphics';
import { Graphics } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import type { Daylight } from '#battle/Daylight';
import { chance } from '#battle/effects/chance';
import { stage } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';

/** So long the land is bright. */
const FLASH = { staysMs: 60, fadesMs: 340 };
const BOLT = { staysMs: 200, fadesMs: 200 };
/** It comes down behind him, bent so far in so many places. */
const FOOT = 470;
const [BENDS, BEND] = [11, 40];
/** One arm leaves it at this bend, and is so long. */
const ARM = { at: 5, bends: 4, across: 42, down: 44 };
const STROKES = [
  { width: 24, color: 0x5a68e8, alpha: 0.3 },
  { width: 12, color: 0xb4c2ff, alpha: 0.8 },
  { width: 6, color: 0xffffff },
];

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
    this.draw(x);
    bolt.alpha = daylight.glare = 1;
    tween(bolt)
      .wait(BOLT.staysMs)
      .to({ alpha: 0 }, BOLT.fadesMs)
      .call(() => bolt.removeFromParent());
    tween(daylight, this).wait(FLASH.staysMs).to({ glare: 0 }, FLASH.fadesMs, Ease.sineOut);
    App.SoundManager.playEffect('boom');
    App.ShockUtils.shock(App.ShockUtils.MAP, landscape.shaken, 2);
  }

  private draw(x: number): void {
    const { bolt } = this;
    const top = -stage.height / 4;
    const bend = () => BEND * (2 * chance() - 1);
    const trunk = [x + 2 * bend(), top];
    for (let i = 1; i < BENDS; i++) trunk.push(x + bend(), top + ((FOOT - top) * i) / BENDS);
    trunk.push(x, FOOT);
    const arm = trunk.slice(2 * ARM.at, 2 * ARM.at + 2);
    for (let i = 0; i < ARM.bends; i++) {
      const [lastX, lastY] = arm.slice(-2);
      arm.push(lastX - ARM.across * 2 * chance(), lastY + ARM.down);
    }
    bolt.clear();
    for (const stroke of STROKES) bolt.poly(trunk, false).poly(arm, false).stroke(stroke);
  }

  clear(): void {
    stopTweens(this);
    stopTweens(this.bolt);
    this.bolt.removeFromParent();
    if (this.daylight.glare) this.daylight.glare = 0;
  }
}
