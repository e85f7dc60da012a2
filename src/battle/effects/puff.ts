import 'pixi.js/graphics';
import { BufferImageSource, GraphicsContext, Texture } from 'pixi.js';

const WIDTH = 88;
const HEIGHT = 38;
/** Pixels a unit. */
const SHARPNESS = 2;
/** Middle and radius of what it consists of. */
const BALLS = [
  [-29, -11, 10],
  [-15, -19, 13],
  [6, -21, 14],
  [24, -15, 12],
  [33, -9, 8],
  [-4, -10, 9],
  [13, -9, 8],
];
/** How broad its darker edge is, and how soft. */
const EDGE = { width: 3, light: 0.7, soft: 1.4 };
/** Of the light above it has so much less below. */
const SHADE = 0.16;

/** Of dust, around the point on which it lies. White, for a tint; painted here, since only pictures have smooth edges. */
export const puff = new GraphicsContext().texture(paint(), 0xffffff, -WIDTH / 2, 2 - HEIGHT, WIDTH, HEIGHT);

function paint(): Texture {
  const [width, height] = [WIDTH * SHARPNESS, HEIGHT * SHARPNESS];
  const resource = new Uint8Array(4 * width * height);
  for (let row = 0; row < height; row++) {
    for (let column = 0; column < width; column++) {
      const [x, y] = [column / SHARPNESS - WIDTH / 2, row / SHARPNESS + 2 - HEIGHT];
      const depth = Math.max(...BALLS.map(([ballX, ballY, radius]) => radius - Math.hypot(x - ballX, y - ballY)));
      const alpha = between(0, EDGE.soft, depth);
      const light =
        (1 + (SHADE * y) / HEIGHT - SHADE / 2) * (EDGE.light + (1 - EDGE.light) * between(1, EDGE.width, depth));
      const at = 4 * (row * width + column);
      resource.fill(255 * alpha * Math.min(1, light), at, at + 3);
      resource[at + 3] = 255 * alpha;
    }
  }
  return new Texture({
    source: new BufferImageSource({ resource, width, height, alphaMode: 'premultiplied-alpha' }),
  });
}

function between(from: number, to: number, value: number): number {
  return Math.max(0, Math.min(1, (value - from) / (to - from)));
}
