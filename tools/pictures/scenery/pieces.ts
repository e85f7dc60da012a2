/*
 * Draws single pieces that a scene can lay over its background and move by themselves. Most shapes
 * are built around (0, 0), so that they can be turned and scaled about a natural point, and the
 * table `pieces` then shifts each into a picture with positive coordinates. Some belong together:
 * the two halves of the lotus share size and offset, and the runway is made to join its own copy
 * at the sides. The trigram ring is exported as a function, as its caller chooses the radius.
 */
import { randomFrom } from '#tools/pictures/drawing/random';
import {
  circle,
  d,
  downward,
  ellipse,
  halo,
  outline,
  path,
  place,
  radialFrom,
  rect,
  stroke,
} from '#tools/pictures/drawing/svg';
import type { Drawings } from '#tools/pictures/Picture';
import { cloud } from '#tools/pictures/scenery/landscape';

// Pieces that move in front of a background.

/** The eight trigrams in a ring of light around (0, 0). */
export function trigramRing(r: number): string {
  const light = '#E9FFF4';
  const ring = (radius: number, width: number, opacity: number): string =>
    circle(0, 0, radius, 'none', { stroke: light, 'stroke-width': width, opacity });
  /** Three bars, whole or broken, as the bits of the number say. */
  const trigram = (bits: number): string =>
    [0, 1, 2]
      .map((line) => {
        // Bit 0 gives the outermost bar. The 8 and the 13 do not grow with r: the innermost bar
        // ends at 0.93 r - 40.5 from the middle, so r has to be above about 176 for it to stay
        // outside the inner ring at 0.7 r.
        const y = -r * 0.93 + 8 + line * 13;
        return (bits >> line) & 1
          ? rect(-22, y, 44, 6.5, 2, light)
          : rect(-22, y, 18, 6.5, 2, light) + rect(4, y, 18, 6.5, 2, light);
      })
      .join('');
  // The ticks hang 4 inside the inner ring. Every third is longer, and the 7.5 degrees keep them
  // from standing right under the middle of a trigram.
  const ticks = Array.from({ length: 24 }, (_, index) =>
    place(rect(-1, 4 - r * 0.7, 2, index % 3 ? 6 : 11, 1, light), { turn: index * 15 + 7.5, opacity: 0.6 }),
  );
  return (
    ring(r, 2.4, 0.85) +
    ring(r - 9, 1.2, 0.6) +
    ring(r * 0.7, 1.8, 0.7) +
    [7, 6, 5, 4, 0, 1, 2, 3].map((bits, index) => place(trigram(bits), { turn: index * 45, opacity: 0.8 })).join('') +
    ticks.join('')
  );
}

/** A seat of lotus petals; (0, 0) is the middle of the seat. Whoever stands on it has the second half before him. */
function lotus(): [back: string, front: string] {
  // The tip is at -56 and the foot near (0, 0), so a petal leans about its foot when turned.
  const petal = (x: number, y: number, turn: number, scale: number, colours: [string, string], vein: string): string =>
    place(
      path('M0 4C-26 -4 -30 -30 0 -56C30 -30 26 -4 0 4Z', downward(...colours), outline('#4A2A48', 2.2)) +
        stroke('M0 -46V-6M-8 -34Q-10 -18 -6 -6M8 -34Q10 -18 6 -6', vein, 1.5, 0.6),
      { x, y, turn, scale },
    );
  // The lean follows from the place: the petal at x = 105 turns by 25 degrees, the middle one
  // stands upright.
  const back = [-105, -50, 0, 50, 105].map((x) => petal(x, 30, x * 0.24, 1.05, ['#FFE9F1', '#F0A3BE'], '#C8608A'));
  // Listed from the outside in, because later petals cover earlier ones and the middle pair must
  // lie on top. The outermost lean much further, 125 * 0.44 = 55 degrees against 24 for those at
  // 85.
  const front = [-125, 125, -85, 85, -30, 30].map((x) =>
    petal(x, 30, x * (Math.abs(x) > 100 ? 0.44 : 0.28), 0.95, ['#FFF6F2', '#F6BCCB'], '#D2789A'),
  );
  // Returned as two halves so that a figure can be drawn between them. The seat belongs to the
  // back half and covers the feet of its petals.
  return [
    ellipse(0, 34, 155, 16, '#0B2028', { opacity: 0.45 }) +
      back.join('') +
      ellipse(0, 2, 117, 17, downward('#FFE9A6', '#C98A34'), outline('#4A260C', 2.4)),
    front.join(''),
  ];
}

const flyingSword =
  halo(0, 0, 44, '#9CE8FF', 0.45) +
  path('M-4 -30L0 -44L4 -30V18H-4Z', downward('#FFFFFF', '#8FC4D8'), outline('#17303A', 2)) +
  path('M-12 18H12L8 24H-8Z', '#EDBB52', outline('#17303A', 2)) +
  rect(-2.6, 24, 5.2, 14, 2, '#9C2B22', outline('#17303A', 1.6));

/** Gold light behind the title of a reward. */
function rays(): string {
  // The light fades to nothing at the far end of a ray. Its length of 210 is half the picture of
  // 420 in which the rays are centred.
  const light = radialFrom([0.5, 1, 1], ['#FFE9A0', 0, 0.45], ['#FFE9A0', 1, 0]);
  const ray = path('M0 0L-13 -210L13 -210Z', light);
  return (
    Array.from({ length: 16 }, (_, index) => place(ray, { turn: index * 22.5 })).join('') +
    halo(0, 0, 190, '#FFD07A', 0.55)
  );
}

/** Ground that goes on where it ends; (0, 0) is its left end, at the height of somebody's feet. */
function runway(): string {
  // `runwaySize` is declared further down, which works because this function runs when the picture
  // is asked for, after the module has loaded.
  const { width, height } = runwaySize;
  const random = randomFrom('runway');
  /** A line that begins and ends at the same height. */
  const edgeAt = (y: number, swing: number, waves: number): string =>
    Array.from({ length: 33 }, (_, index) => {
      // `waves` must be a whole number: the sine then has the same value at share 0 and 1, and
      // copies laid side by side join without a step. Adding y shifts the phase, so that lines at
      // different heights do not run in parallel.
      const share = index / 32;
      return d`${share * width} ${y + swing * Math.sin(share * waves * 2 * Math.PI + y)}`;
    }).join('L');
  const tuft = (x: number, y: number): string =>
    place(stroke('M-7 0Q-8 -8 -12 -12M-2 0V-16M3 0Q4 -9 9 -14M8 0Q10 -5 14 -7', '#2F6A5C', 2.6), { x, y });
  const stone = (x: number, y: number, size: number): string =>
    ellipse(x, y, size, size * 0.5, downward('#FFF8E2', '#C9B384'), outline('#9A8458', 1.4));
  // Gives each item a column of its own and keeps it in the middle 60 percent. With 6 stones the
  // first lies between 21 and 85, so none is cut at the seam.
  const along = (count: number, draw: (x: number) => string): string =>
    Array.from({ length: count }, (_, index) => draw(((index + 0.2 + random() * 0.6) * width) / count)).join('');
  // The lower edge of the path is reversed point by point, so that the outline runs back from
  // right to left and closes without crossing itself.
  return (
    path(
      `M0 ${height}L${edgeAt(-34, 5, 2)}L${width} ${height}Z`,
      downward('#8CC0A2', ['#4F9482', 0.16], ['#9CC4B4', 0.4], ['#F4EBD2', 0.6], ['#F4EBD2', 0.74], ['#F4EBD2', 1, 0]),
    ) +
    stroke(`M${edgeAt(-34, 5, 2)}`, '#D9F0D2', 3, 0.8) +
    path(`M${edgeAt(-14, 3, 3)}L${edgeAt(26, 4, 2).split('L').reverse().join('L')}Z`, downward('#F8EBC4', '#DCC592')) +
    along(6, (x) => stone(x, -2 + random() * 18, 4 + random() * 5)) +
    along(5, (x) => tuft(x, -22 + random() * 4)) +
    along(7, (x) => tuft(x, 50 + random() * 50))
  );
}
const runwaySize = { width: 640, height: 380 };

export const pieces: Drawings = {
  cloud1: () => ({ width: 240, height: 70, svg: cloud(120, 69, 210, 31) }),
  cloud2: () => ({ width: 170, height: 52, svg: cloud(85, 51, 148, 12) }),
  rays: () => ({ width: 420, height: 420, svg: place(rays(), { x: 210, y: 210 }), scale: 1 }),
  lotus: () => ({ width: 340, height: 90, svg: place(lotus()[0], { x: 170, y: 36 }) }),
  lotusFront: () => ({ width: 340, height: 90, svg: place(lotus()[1], { x: 170, y: 36 }) }),
  // The grass edge swings up to -39 and would be cut off, so everything is moved down by 44 and
  // the picture is made taller by as much. Feet thus stand at y = 44 in it.
  runway: () => {
    const { width, height } = runwaySize;
    return { width, height: height + 44, svg: place(runway(), { y: 44 }) };
  },
  /** Light that rises around who practises. */
  mote: () => ({ width: 24, height: 24, svg: halo(12, 12, 12, '#FFF3B8', 0.7) + circle(12, 12, 3, '#FFFDF0') }),
  flyingSword: () => ({ width: 88, height: 92, svg: place(flyingSword, { x: 44, y: 46 }) }),
};
