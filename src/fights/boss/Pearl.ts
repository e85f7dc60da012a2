import 'pixi.js/graphics';
import { Container, Graphics, GraphicsContext, type PointData } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { boneOnField, heightOf } from '#battle/effects/figurePoints';
import { Progress } from '#battle/effects/Progress';
import { lordMannerOf } from '#battle/looks/lordManners';
import { Ease, stopTweens, tween } from '#engine/tween';
import type { SpineSprite } from '#model/SpineSprite';

const RADIUS = 17;
const GLOW = { radius: 64, rings: 24, alpha: 0.024 };
const PULSE = { from: 0.75, to: 1.15, ms: 520 };
/** It flies up out of him, bounces lower and lower, and rolls on to its place. */
const WAY_MS = 820;
const HOPS = [
  { until: 0.4, height: 120 },
  { until: 0.64, height: 44 },
  { until: 0.8, height: 14 },
];
/** So often it turns on its way. */
const TURNS = 2.2;
const GLINTS = 4;
/** Then it leaps into the winner's free hand: so high above the way there. */
const LEAP = { ms: 260, high: 70 };
/** Seen from its joint. */
const PALM = { x: -30, y: -64 };

const glow = new GraphicsContext();
for (let i = 0; i < GLOW.rings; i++)
  glow.circle(0, 0, (GLOW.radius * (GLOW.rings - i)) / GLOW.rings).fill({ color: 0xffffff, alpha: GLOW.alpha });
const ball = new GraphicsContext()
  .circle(0, 0, RADIUS)
  .fill(0xffffff)
  .circle(0, 0, RADIUS)
  .stroke({ width: 2.4, color: 0x6a6a6a });
/** Turns with it. */
const swirl = new GraphicsContext()
  .arc(0, 0, RADIUS * 0.6, 0.4, 2.6)
  .stroke({ width: 4, color: 0xffffff, alpha: 0.75, cap: 'round' })
  .arc(0, 0, RADIUS * 0.6, 3.6, 5.6)
  .stroke({ width: 3, color: 0x000000, alpha: 0.14, cap: 'round' });
const shine = new GraphicsContext().ellipse(-5, -8, 6, 3.6).fill({ color: 0xffffff, alpha: 0.95 });

/** What a lord has grown in himself in a thousand years, in the colour of his kind. */
export class Pearl extends Container {
  private readonly halo: Graphics;
  private readonly swirl = new Graphics(swirl);

  constructor(readonly colour: number) {
    super({ label: 'pearl', eventMode: 'none' });
    this.halo = new Graphics({ context: glow, tint: colour, blendMode: 'add' });
    this.addChild(this.halo, new Graphics({ context: ball, tint: colour }), this.swirl, new Graphics(shine));
    tween(this.halo, this)
      .to({ scale: PULSE.to }, PULSE.ms, Ease.sineInOut)
      .to({ scale: PULSE.from }, PULSE.ms, Ease.sineInOut)
      .loop();
  }

  /** It bursts out of whoever falls there, rolls to the point, and leaps from there into the winner's hand. */
  static drop(
    { _battleSprite, scenery, outlook }: BaseCombatView,
    lord: SpineSprite,
    to: PointData,
    winner: SpineSprite | null | undefined,
  ): Pearl {
    const colour = lordMannerOf(lord.spineId).pearl;
    const pearl = _battleSprite.addChild(new Pearl(colour));
    const from = { x: lord.x, y: lord.y };
    const chest = (heightOf(lord) * lord.scale.y) / 4;
    let hop = 0;
    const way = new Progress(pearl, (share) => {
      const [x, y] = [from.x + (to.x - from.x) * share, from.y + (to.y - from.y) * share];
      const size = outlook.sizeAt(y);
      pearl.scale.set(size);
      pearl.position.set(x, y - RADIUS * size - heightAt(share, chest) * size);
      pearl.zIndex = Math.max(from.y, y) + 1;
      pearl.swirl.rotation = -2 * Math.PI * TURNS * share;
      if (share < (HOPS[hop]?.until ?? 1)) return;
      hop++;
      scenery.scraps?.throw('glints', GLINTS, { x, y }, { size: 0.5 * size, tint: colour });
    });
    way.share = 0;
    tween(way, pearl)
      .to({ share: 1 }, WAY_MS, Ease.sineOut)
      .call(() => winner && pearl.leapTo(winner));
    return pearl;
  }

  /** He holds it up as long as it is there. */
  private leapTo(winner: SpineSprite): void {
    const { x, y } = this;
    const way = new Progress(this, (share) => {
      const hand = boneOnField(winner, winner.ske?.skel.bonePosition('backHand', undefined, PALM));
      const left = 1 - share;
      this.position.set(left * x + share * hand.x, left * y + share * hand.y - 4 * share * left * LEAP.high);
      this.zIndex = winner.zIndex + 1;
    });
    tween(way, this)
      .to({ share: 1 }, LEAP.ms, Ease.sineOut)
      .call(() => tween(way, this).to({ share: 1 }, LEAP.ms).loop());
  }

  override destroy(): void {
    stopTweens(this);
    super.destroy({ children: true });
  }
}

/** Above the ground, after such a share of the way. The first hop begins higher than it ends. */
function heightAt(share: number, start: number): number {
  let from = 0;
  for (const { until, height } of HOPS) {
    if (share < until) {
      const part = (share - from) / (until - from);
      return 4 * part * (1 - part) * height + (from ? 0 : (1 - part) * start);
    }
    from = until;
  }
  return 0;
}
