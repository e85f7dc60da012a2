import type { BaseCombatView } from '#battle/BaseCombatView';
import { BattlePos } from '#consts/BattlePos';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';

/** Where the leader stands then. */
export const HERO = { x: 5.33, y: 2 };
/** How soon day breaks, and how golden it is over the land. */
export const DAWN = { ms: 900, dark: 0.3, tint: 0xffe096 };
/** When the player begins to come nearer, how long that takes, and how near he comes: all of them stay in the picture. */
const NEARER = { after: 420, ms: 1400, zoom: 1.1 };
/** All leap for joy once more. At the height of it light flies off the leader, and so much later the result opens. */
const LEAPS_MS = 330;
const SHINES_MS = 170;
const GLINTS = 22;

/** The victory over the last boss of a crusade. */
export class Triumph {
  private opensAt = 0;

  constructor(private readonly battle: BaseCombatView) {}

  begin(): void {
    const { gameObjcetLayer, _battleSprite, outlook, scenery } = this.battle;
    const { x, y } = outlook.pointOf(HERO.x, HERO.y);
    App.SoundManager.playEffect('cheer');
    tween(gameObjcetLayer, this)
      .wait(NEARER.after)
      .call(() => {
        // The team stands at the left edge.
        gameObjcetLayer.origin.set(0, _battleSprite.y + y);
        scenery.scraps?.throw('glints', GLINTS, { x, y });
      })
      .to({ scale: NEARER.zoom }, NEARER.ms, Ease.sineInOut);
  }

  salute(): void {
    const { ranks, scenery, time, gameObjcetLayer } = this.battle;
    for (const { spine } of ranks.aliveOf(BattlePos.LEFT)) void spine?.playAction('Joy');
    this.opensAt = time.now + LEAPS_MS + SHINES_MS;
    tween(gameObjcetLayer, this)
      .wait(LEAPS_MS)
      .call(() => {
        const hero = this.battle._leader?.spine;
        if (hero) scenery.scraps?.throw('glints', GLINTS, hero, { size: hero.scale.y });
      });
  }

  /** Calls when the player has seen it. */
  afterwards(run: () => void): void {
    const { time } = this.battle;
    time.after(Math.max(0, this.opensAt - time.now), run);
  }

  clear(): void {
    stopTweens(this);
  }
}
