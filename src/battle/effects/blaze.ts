import { Graphics, type GraphicsContext } from 'pixi.js';
import { chance } from '#battle/effects/chance';
import { halfOf, heightOf } from '#battle/effects/figurePoints';
import { flames } from '#battle/effects/flames';
import { pinToBottom } from '#battle/effects/pins';
import type { Scraps } from '#battle/effects/Scraps';
import { Ease, tween } from '#engine/tween';
import type { SpineSprite } from '#model/SpineSprite';

/** One hundred units high. */
const shapes: GraphicsContext[] = [
  flames(0, [
    [-12, 48, 11, -11],
    [13, 58, 12, 13],
    [0, 100, 19, 9],
  ]),
  flames(0, [
    [12, 44, 10, 12],
    [-2, 100, 17, -15],
  ]),
];
/**
 * Where the fire comes out, from the ground up: aside as a share of half the body's breadth, up and its size as shares of
 * the height. What burns behind the body shows above its back.
 */
const PLACES = [
  { aside: -0.42, up: 0.04, size: 0.3 },
  { aside: 0.5, up: 0.02, size: 0.34 },
  { aside: 0.04, up: 0.1, size: 0.42 },
  { aside: -0.26, up: 0.2, size: 0.34 },
  { aside: 0.66, up: 0.36, size: 0.5, isBehind: true },
  { aside: 0.3, up: 0.28, size: 0.4 },
  { aside: 0.36, up: 0.5, size: 0.62, isBehind: true },
  { aside: 0.08, up: 0.42, size: 0.36 },
  { aside: 0.02, up: 0.66, size: 0.56, isBehind: true },
];
const BEHIND = PLACES.filter(({ isBehind }) => isBehind);
/** From which of them a fire shoots up, and how high. */
const FIRES = {
  whole: { places: PLACES, high: 1 },
  behind: { places: BEHIND, high: 1 },
  small: { places: BEHIND, high: 0.74 },
};
/** In the order of drawing: whoever stands before the body stays before its fire. */
const DEPTH = 0.0005;
/** One after another they shoot up, lick aside, and go out. */
const [NEXT_MS, OPENS_MS, LICKS_MS, FADES_MS] = [28, 120, 110, 260];
const LICKS = 3;
const EMBERS = { count: 3, size: 1.8 };

/** Fire climbs over the body and leaves embers. */
export function setAblaze(figure: SpineSprite, scraps: Scraps | null | undefined, fire: keyof typeof FIRES): void {
  const { parent, x, y, zIndex, label } = figure;
  if (!parent) return;
  const [half, tall] = [halfOf(figure), heightOf(figure) * figure.scale.y];
  const { places, high } = FIRES[fire];
  places.forEach(({ aside, up, size, isBehind }, i) => {
    const at = { x: x + aside * half, y: y - up * tall };
    const flame = parent.addChild(new Graphics({ context: shapes[i % shapes.length], ...at, label }));
    // It may leap away from what burns only behind it.
    if (places === BEHIND) pinToBottom(parent, flame);
    else flame.zIndex = zIndex + (isBehind ? -DEPTH : DEPTH);
    const scale = (high * size * tall) / 100;
    flame.scale.set(scale * 0.6, 0);
    const motion = tween(flame)
      .wait(i * NEXT_MS)
      .to({ scaleX: scale, scaleY: scale }, OPENS_MS, Ease.backOut);
    for (let lick = 0; lick < LICKS; lick++)
      motion.to({ scaleX: scale * (0.8 + 0.3 * chance()), scaleY: scale * (0.85 + 0.35 * chance()) }, LICKS_MS);
    motion
      .call(() =>
        scraps?.throw('embers', EMBERS.count, { x: at.x, y }, { size: EMBERS.size, height: y - at.y + tall / 5 }),
      )
      .to({ y: at.y - 0.3 * size * tall, scaleX: scale * 0.3, alpha: 0 }, FADES_MS, Ease.sineIn)
      .call(() => flame.destroy());
  });
}
