import 'pixi.js/graphics';
import { GraphicsContext } from 'pixi.js';

/** Where a tongue stands, how high and how broad it is, and how far aside its tip licks. */
type Tongue = [x: number, high: number, half: number, aside: number];

/** From the edge of a flame to its core: how much smaller, and its colour. */
const LAYERS = [
  [1, 0xd93a17],
  [0.8, 0xff7a22],
  [0.58, 0xffbe3f],
  [0.34, 0xfff3c4],
];

/** A fire that stands on the given height. */
export function flames(foot: number, tongues: Tongue[]): GraphicsContext {
  const shape = new GraphicsContext();
  for (const [size, color] of LAYERS)
    for (const [x, high, half, aside] of tongues) {
      const up = (share: number) => foot - share * high * size;
      const [tip, side] = [x + aside * size, half * size];
      shape
        .moveTo(tip, up(1))
        .bezierCurveTo(tip - 0.2 * side, up(0.72), x + 1.5 * side, up(0.52), x + side, up(0.2))
        .bezierCurveTo(x + 0.7 * side, up(-0.08), x - 0.7 * side, up(-0.08), x - side, up(0.2))
        .bezierCurveTo(x - 1.35 * side, up(0.5), tip - 0.9 * side, up(0.6), tip, up(1))
        .fill(color);
    }
  return shape;
}
