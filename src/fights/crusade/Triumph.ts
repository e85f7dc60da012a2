import 'pixi.js/graphics';
import { type Container, Graphics, GraphicsContext, type PointData } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { getBezierPoint } from '#battle/effects/curves';
import { boneOnField, heightOf } from '#battle/effects/figurePoints';
import { Progress } from '#battle/effects/Progress';
import { BattlePos } from '#consts/BattlePos';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import type { SpineSprite } from '#model/SpineSprite';

/** Where the leader stands then. */
export const HERO = { x: 5.33, y: 2 };
/** How soon day breaks, and how golden it is over the land. */
export const DAWN = { ms: 900, dark: 0.3, tint: 0xffe096 };
/** When the player begins to come nearer, how long that takes, and how near he comes: all of them stay in the picture. */
const NEARER = { after: 420, ms: 1400, zoom: 1.1 };
/** All leap for joy once more. At the height of it light flies off the leader, and so much later the result opens. */
const LEAPS_MS = 330;
const SHINES_MS = 170;
const GLINTS = 16;
/** What a beaten boss had in him flies in a bow. */
const LIGHT = { size: 1.5, ms: 460, below: 70, glints: 3 };
/** Its tail points back along the bow: how far ahead one looks for its direction. */
const AHEAD = 0.02;
/** Of his height: so far his weapon reaches beyond his hand. */
const WEAPON = 0.3;
const comet = new GraphicsContext()
  .poly([0, -9, 0, 9, -74, 0])
  .fill({ color: 0xffb43c, alpha: 0.5 })
  .circle(0, 0, 20)
  .fill({ color: 0xffc65a, alpha: 0.3 })
  .circle(0, 0, 11)
  .fill(0xffe08a)
  .circle(0, 0, 7)
  .fill(0xffffff);

/** The victory over the last boss of a crusade. */
export class Triumph {
  private opensAt = 0;

  constructor(private readonly battle: BaseCombatView) {}

  begin(): void {
    const { gameObjcetLayer, _battleSprite, outlook } = this.battle;
    const { y } = outlook.pointOf(HERO.x, HERO.y);
    App.SoundManager.playEffect('cheer');
    tween(gameObjcetLayer, this)
      .wait(NEARER.after)
      .call(() => {
        // The team stands at the left edge.
        gameObjcetLayer.origin.set(0, _battleSprite.y + y);
      })
      .to({ scale: NEARER.zoom }, NEARER.ms, Ease.sineInOut);
  }

  /** What a boss had in him stays in his head above the field until the last one is beaten. Calls when it is there. */
  keepLight(figure: Container, point: PointData, head: Container, onArrival: () => void): void {
    const { gameEffectLayer: sky } = this.battle;
    const middle = { x: head.width / 2, y: head.height / 2 };
    this.sendLight(sky.toLocal(point, figure), () => (head.parent ? sky.toLocal(middle, head) : null), onArrival);
  }

  /** Out of such a head it comes to the leader. */
  takeLight(head: Container, point: PointData): void {
    const { gameEffectLayer: sky, _leader } = this.battle;
    const hero = _leader?.spine;
    if (!hero?.parent || !head.parent) return;
    this.sendLight(
      sky.toLocal(point, head),
      () => (hero.parent ? sky.toLocal(aboveHandOf(hero), hero.parent) : null),
      () => this.sparkle(hero, LIGHT.glints),
    );
  }

  /** Where it flies to may have gone with its field meanwhile. */
  private sendLight(from: PointData, goal: () => PointData | null, onArrival: () => void): void {
    const light = this.battle.gameEffectLayer.addChild(new Graphics({ context: comet, ...from, scale: 0 }));
    const way = new Progress(light, (share) => {
      const to = goal();
      if (!to) return;
      const bend = { x: to.x, y: from.y + LIGHT.below };
      const at = getBezierPoint(share, from, bend, to);
      const next = getBezierPoint(share + AHEAD, from, bend, to);
      light.rotation = Math.atan2(next.y - at.y, next.x - at.x);
      light.position.copyFrom(at);
    });
    tween(light).to({ scale: LIGHT.size }, LIGHT.ms / 3, Ease.backOut);
    tween(way, light)
      .to({ share: 1 }, LIGHT.ms, Ease.sineIn)
      .call(() => {
        light.destroy();
        if (goal()) onArrival();
      });
  }

  salute(): void {
    const { ranks, time, gameObjcetLayer } = this.battle;
    for (const { spine } of ranks.aliveOf(BattlePos.LEFT)) void spine?.playAction('Joy');
    this.opensAt = time.now + LEAPS_MS + SHINES_MS;
    tween(gameObjcetLayer, this)
      .wait(LEAPS_MS)
      .call(() => {
        const hero = this.battle._leader?.spine;
        if (hero) this.sparkle(hero, GLINTS);
      });
  }

  /** Light flies off his weapon. */
  private sparkle(hero: SpineSprite, count: number): void {
    const { x, y } = aboveHandOf(hero);
    const size = hero.scale.y;
    this.battle.scenery.scraps?.throw('glints', count, { x, y: hero.y }, { size, height: hero.y - y });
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

/** Where the weapon ends that he holds up. */
function aboveHandOf(hero: SpineSprite): PointData {
  const { x, y } = boneOnField(hero, hero.ske?.skel.bonePosition('weapon'));
  return { x, y: y - WEAPON * heightOf(hero) * hero.scale.y };
}
