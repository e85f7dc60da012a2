import type { BaseCombatView } from '#battle/BaseCombatView';
import { passThroughDark } from '#battle/effects/passThroughDark';
import { BattlePos } from '#consts/BattlePos';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';

/** Where the leader stands then. */
export const HERO = { x: 5.33, y: 2 };
/** How soon day breaks, and how golden it is over the land. */
export const DAWN = { ms: 900, dark: 0.3, tint: 0xffe096 };
/** When the player begins to come nearer to the leader, how long that takes, how near he comes, and where he looks. */
const NEARER = { after: 420, ms: 1400, zoom: 1.5, chest: 90 };
/** The leader strikes the air, and from the raised weapon light spreads over all. */
const LIFTS_MS = 330;
const LIGHT = { after: 230, ms: 420, tint: 0xfff1c4 };
const GLINTS = 22;

/** The victory over the last boss of a crusade, whose light leads on to the result. */
export class Triumph {
  /** Lets the player see what the light covers. */
  private light: (() => void) | null = null;
  private litAt = 0;

  constructor(private readonly battle: BaseCombatView) {}

  begin(): void {
    const { gameObjcetLayer, _battleSprite, outlook, scenery } = this.battle;
    const { x, y } = outlook.pointOf(HERO.x, HERO.y);
    App.SoundManager.playEffect('cheer');
    tween(gameObjcetLayer, this)
      .wait(NEARER.after)
      .call(() => {
        gameObjcetLayer.origin.set(x, _battleSprite.y + y - NEARER.chest);
        scenery.scraps?.throw('glints', GLINTS, { x, y });
      })
      .to({ scale: NEARER.zoom }, NEARER.ms, Ease.sineInOut);
  }

  lightUp(): void {
    const { ranks, scenery, time, gameObjcetLayer } = this.battle;
    for (const { spine, leader } of ranks.aliveOf(BattlePos.LEFT)) {
      if (leader === 1) spine?.strike('Skill1', LIFTS_MS);
      else void spine?.playAction('Joy');
    }
    this.litAt = time.now + LIGHT.after + LIGHT.ms;
    tween(gameObjcetLayer, this)
      .wait(LIGHT.after)
      .call(() => {
        const hero = this.battle._leader?.spine;
        if (hero) scenery.scraps?.throw('glints', GLINTS, hero, { size: hero.scale.y });
        this.light = passThroughDark(LIGHT.ms, LIGHT.tint);
      });
  }

  /** Calls when the light covers all. */
  whenLit(run: () => void): void {
    const { time } = this.battle;
    time.after(Math.max(0, this.litAt - time.now), run);
  }

  /** Also before its light has come. */
  clear(): void {
    stopTweens(this);
    this.light?.();
    this.light = null;
  }
}
