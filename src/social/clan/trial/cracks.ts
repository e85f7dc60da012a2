import 'pixi.js/graphics';
import { type Container, Graphics, GraphicsContext, type PointData } from 'pixi.js';
import { pinToBottom } from '#battle/effects/pins';
import { Ease, tween } from '#engine/tween';

const [OPENS_MS, STAYS_MS, FADES_MS] = [80, 520, 420];
/** One looks at the ground from the side. */
const FLAT = 0.3;
/** Which way each crack runs, in degrees, and how far. */
const CRACKS = [
  [8, 100],
  [52, 72],
  [104, 58],
  [146, 84],
  [188, 96],
  [232, 62],
  [290, 54],
  [334, 80],
];
/** How broad one is at its beginning, and how far it turns aside halfway. */
const [HALF, BEND] = [7, 9];

const cracks = new GraphicsContext().ellipse(0, 0, 46, 46 * FLAT).fill({ color: 0x6b4a2e, alpha: 0.35 });
CRACKS.forEach(([degrees, reach], i) => {
  const angle = (degrees * Math.PI) / 180;
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  const bend = i % 2 ? BEND : -BEND;
  const outline = [
    [0, -HALF],
    [0.5 * reach, bend - HALF / 2],
    [reach, 0],
    [0.5 * reach, bend + HALF / 2],
    [0, HALF],
  ];
  cracks
    .poly(outline.flatMap(([far, aside]) => [far * cos - aside * sin, FLAT * (far * sin + aside * cos)]))
    .fill(0x5a3c26);
});

/** The ground breaks under something heavy. `size` is half the breadth. */
export function showCracks(field: Container, { x, y }: PointData, size: number): void {
  const scale = size / 100;
  const broken = field.addChild(new Graphics({ context: cracks, x, y, scale: scale / 3 }));
  pinToBottom(field, broken);
  tween(broken)
    .to({ scale }, OPENS_MS, Ease.cubicOut)
    .wait(STAYS_MS)
    .to({ alpha: 0 }, FADES_MS)
    .call(() => broken.destroy());
}
