import 'pixi.js/graphics';
import { GraphicsContext } from 'pixi.js';

/** Where a tongue stands, how high and how broad it is, and how far aside its tip licks. */
type Tongue = [x: number, high: number, half: number, aside: number];

/** From the edge of a flame to its core, how much smaller it is. */
const SIZES = [1, 0.8, 0.58, 0.34];
/** And what colour. */
const colours = {
  usual: [0xd93a17, 0xff7a22, 0xffbe3f, 0xfff3c4],
  ghostly: [0x157a78, 0x2fb79f, 0x86ecca, 0xeefff6],
};

/** A fire that stands on the given height. */
export function flames(foot: number, tongues: Tongue[], kind: keyof typeof colours = 'usual'): GraphicsContext {
  const shape = new GraphicsContext();
  for (const [layer, size] of SIZES.entries())
    for (const [x, high, half, aside] of tongues) {
      const up = (share: number) => foot - share * high * size;
      const [tip, side] = [x + aside * size, half * size];
      shape
        .moveTo(tip, up(1))
        .bezierCurveTo(tip - 0.2 * side, up(0.72), x + 1.5 * side, up(0.52), x + side, up(0.2))
        .bezierCurveTo(x + 0.7 * side, up(-0.08), x - 0.7 * side, up(-0.08), x - side, up(0.2))
        .bezierCurveTo(x - 1.35 * side, up(0.5), tip - 0.9 * side, up(0.6), tip, up(1))
        .fill(colours[kind][layer]);
    }
  return shape;
}
