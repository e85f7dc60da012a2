/*
 * Draws three claw cuts that sweep down to the left into their place, growing as they come, then
 * sink and fade. One shared shape serves all calls, and each drawing destroys itself at the end.
 */
import 'pixi.js/graphics';
import { type Container, Graphics, GraphicsContext, type PointData } from 'pixi.js';
import { depths } from '#battle/effects/depths';
import { Ease, tween } from '#engine/tween';

const [RIPS_MS, FADES_MS] = [80, 240];

const BEND = 9;

/** Three cuts from the upper right to the lower left, 100 units long. */
const cuts = new GraphicsContext();
for (const [x, length] of [
  [-24, 0.84],
  [0, 1],
  [24, 0.78],
]) {
  // The cut at -24 has a half of 42, so it runs from (1.2, -42) to (-49.2, 42).
  const half = 50 * length;
  // The way back bends further out by the width, so a cut is broadest halfway and pointed at both
  // ends.
  const cut = (width: number) =>
    cuts
      .moveTo(x + half * 0.6, -half)
      .quadraticCurveTo(x + BEND, BEND / 2, x - half * 0.6, half)
      .quadraticCurveTo(x + BEND + width, BEND / 2 + width, x + half * 0.6, -half);
  // The broad edge comes first, or it would cover the pale core.
  cut(11).fill({ color: 0xff5a2c, alpha: 0.85 });
  cut(5).fill(0xfff4d8);
}

/** The beast's claws rip through the air before whoever they reach. */
export function showClaws(field: Container, { x, y }: PointData, size: number): void {
  const marks = field.addChild(
    new Graphics({ context: cuts, x: x + 0.3 * size, y: y - 0.4 * size, zIndex: depths.bursts }),
  );
  const scale = size / 100;
  marks.scale.set(scale / 4);
  tween(marks)
    .to({ x, y, scale }, RIPS_MS, Ease.cubicOut)
    .to({ alpha: 0, y: y + 0.1 * size }, FADES_MS, Ease.sineIn)
    .call(() => marks.destroy());
}
