/*
 * Draws a strip of grassland 640 wide as one SVG string. `top` and `bottom` set its height, and
 * the path, patches, tufts and stones are measured from `top`. Worn patches and tufts draw their
 * numbers in turn from one generator, so an extra draw in the patches shifts the tufts that come
 * after them. The parts are joined from back to front: grass, its bright edge, path, patches,
 * tufts, stones.
 */
import { lighten, mix } from '#tools/pictures/drawing/colours';
import { randomFrom } from '#tools/pictures/drawing/random';
import { between, d, ellipse, path, place, stroke } from '#tools/pictures/drawing/svg';

interface Meadow {
  /** The y of the horizon. */
  top: number;
  /**
   * Should lie more than 236 below `top`. The front tufts spread over bottom - top - 236, and a
   * smaller gap turns that range negative and sends them up onto the path.
   */
  bottom: number;
  /** From the horizon to the front. */
  greens?: [string, string, string];
  seed?: string;
}

/** Grass with tufts and stones, crossed by a pale path on which figures stand. */
export function meadow({ top, bottom, greens = ['#A9C58C', '#7FA878', '#4E7F68'], seed = 'g' }: Meadow): string {
  const random = randomFrom(seed);
  // One curve serves the closed grass shape and the light line on it, so the two cannot drift
  // apart.
  const edge = d`M0 ${top + 8}Q120 ${top - 10} 260 ${top + 4}T480 ${top - 2}T640 ${top + 6}`;
  const grass = between([0, top], [0, bottom], greens[0], [greens[1], 0.4], greens[2]);
  const worn = Array.from({ length: 15 }, () => {
    const [x, y, r] = [random() * 640, top + 92 + random() * 100, 14 + random() * 34];
    return ellipse(x, y, r, r * 0.2, '#A8976A', { opacity: 0.26 });
  });
  // Odd tufts are small and stand behind the path, from top + 22 to top + 66. Even ones are larger
  // and begin at top + 222, in front of it. With top 100 and bottom 500 the front ones end at 486.
  const tufts = Array.from({ length: 26 }, (_, index) => {
    const x = random() * 640;
    return index % 2
      ? tuft(x, top + 22 + random() * 44, 0.55 + random() * 0.25, mix(greens[1], '#3A7058', 0.4))
      : tuft(x, top + 222 + random() * (bottom - top - 236), 0.9 + random() * 0.5, mix(greens[2], '#2A5A4C', 0.4));
  });
  return (
    path(d`${edge}V${bottom}H0Z`, grass) +
    stroke(edge, lighten(greens[0], 0.45), 5, 0.6) +
    trail(top) +
    worn.join('') +
    tufts.join('') +
    stone(70, top + 58, 0.8) +
    stone(590, top + 50, 0.9) +
    stone(24, top + 238, 1.3) +
    stone(616, top + 236, 1.4)
  );
}

/**
 * Runs from -10 to 650, so that neither end of the light edge shows inside the 640.
 */
function trail(top: number): string {
  const edge = d`M-10 ${top + 96}Q160 ${top + 66} 330 ${top + 86}T650 ${top + 72}`;
  const dust = between([0, top + 70], [0, top + 210], ['#E9DDB4', 0, 0.95], ['#CDBF92', 1, 0.9]);
  return (
    path(d`${edge}V${top + 196}Q480 ${top + 214} 320 ${top + 200}T-10 ${top + 216}Z`, dust) +
    stroke(edge, '#FFF8DC', 3, 0.7)
  );
}

/**
 * The blades grow up from y = 0, so (x, y) is the foot of the tuft and scaling keeps it on the
 * ground.
 */
const tuft = (x: number, y: number, scale: number, colour: string): string =>
  place(path('M-10 0Q-12 -10 -16 -15Q-7 -11 -5 -4Q-4 -14 0 -21Q3 -13 4 -4Q8 -11 16 -14Q11 -8 10 0Z', colour), {
    x,
    y,
    scale,
  });

const stone = (x: number, y: number, scale: number): string =>
  place(
    ellipse(4, 2, 34, 7, '#24463E', { opacity: 0.3 }) +
      path('M-30 2L-24 -18L-4 -28L18 -22L32 -4L28 4H-26Z', between([0, -28], [0, 4], '#C9D4C8', '#8FA39C', '#5E7672')) +
      path('M-24 -18L-4 -28L18 -22L0 -14Z', '#ffffff', { opacity: 0.3 }) +
      path('M-30 2Q-22 -8 -14 -2Q-6 -10 4 -2L2 4H-26Z', '#5E9A62'),
    { x, y, scale },
  );
