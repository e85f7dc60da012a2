/*
 * Builds films of light, wind and lightning. Apart from cord, which returns plain markup, the
 * exported builders draw around the origin and hand the drawing to move, with a time window, a
 * place and lists of values to pass through. The drawing is a fixed string where scaling is
 * enough, and a function of time where the outline itself changes. slash, bolt, gust and whirl
 * sample points along a line, shift them to both sides and join the two edges into one closed
 * shape, because an SVG stroke cannot vary in width.
 */
import { contour, glow, type Ink, many, part, quick, show } from '#tools/figures/clips/paint';
import { type Film, move } from '#tools/figures/clips/skills/motion';
import { randomFrom } from '#tools/pictures/drawing/random';
import { circle, d, downward, ellipse, path, place, stroke } from '#tools/pictures/drawing/svg';

// Energy: soft light around a bright core.

interface Spot {
  /**
   * Start and end as shares of the skill's time. A given pair replaces the builder's own default
   * as a whole.
   */
  when?: [from: number, to: number];
  x?: number;
  /**
   * Negative is up. Builders for the ground default to 0, those for the air to -58, the middle of
   * the body.
   */
  y?: number;
  /**
   * Degrees; slash, thrust and gust pass it on to move.
   */
  turn?: number;
}

/** A line with a contour, a colour and a streak of light. */
export const cord = (data: string, ink: Ink, width = 4): string =>
  stroke(data, ink.dark, width + 3) + stroke(data, ink.main, width) + stroke(data, ink.light, width * 0.4);

/** Flashes up and dies away. */
export const flash = (ink: Ink, r = 70, { when = [0, 1], x = 0, y = -58 }: Spot = {}, strength = 0.8): Film =>
  move(glow(r, { ...ink, main: ink.light }, strength) + glow(r * 0.6, ink, 0.5), {
    ...{ when, x, y },
    scale: [0.5, 1, 0.95, 0.8],
    opacity: [0.8, 1, 0.7, 0],
  });

/** Runs out over the ground. */
export const ripple = (ink: Ink, r = 70, { when = [0.15, 0.9], x = 0, y = 0 }: Spot = {}): Film =>
  move(
    (time) =>
      ellipse(0, 0, r, r * 0.28, 'none', contour(ink, 7 * (1.1 - time))) +
      ellipse(0, 0, r, r * 0.28, 'none', { stroke: ink.light, 'stroke-width': 4 * (1.1 - time) }),
    { when, x, y, scale: [0.3, 0.8, 1, 1.08] },
  );

/** Runs out in the air. */
export const wavering = (ink: Ink, r = 60, { when = [0.1, 0.8], x = 0, y = -58 }: Spot = {}): Film =>
  move(
    (time) =>
      circle(0, 0, r, 'none', contour(ink, 8 * (1.15 - time))) +
      circle(0, 0, r, 'none', { stroke: ink.light, 'stroke-width': 4.5 * (1.15 - time) }),
    { when, x, y, scale: [0.25, 0.75, 0.95, 1.05] },
  );

/** Light that falls from the sky onto a place. */
export const shaft = (ink: Ink, wide = 60, high = 180, { when = [0, 1], x = 0, y = 0 }: Spot = {}): Film =>
  move(
    path(
      d`M${-wide * 0.3} ${-high}H${wide * 0.3}L${wide / 2} 0Q0 ${wide * 0.24} ${-wide / 2} 0Z`,
      downward([ink.light, 0, 0], [ink.light, 0.35, 0.7], [ink.main, 1, 0.55]),
    ),
    { when, x, y, width: [0.3, 1, 1, 0.6] },
  );

/** The shape of a curved cut between two angles of a circle, thickest before its head. */
function sickle(r: number, from: number, to: number, wide: number): string {
  // About one step per 8 degrees: 190 degrees give 24. The minimum of 14 keeps short cuts smooth
  // and prevents a division by zero when both angles are equal.
  const steps = Math.max(14, Math.round(Math.abs(to - from) / 8));
  // Point i of the arc, moved by `off` away from the centre, or toward it when negative.
  const at = (i: number, off: number): string => {
    const angle = ((from + ((to - from) * i) / steps) * Math.PI) / 180;
    return d`${Math.cos(angle) * (r + off)} ${Math.sin(angle) * (r + off)}`;
  };
  // Zero at both ends. The power moves the peak from the middle to about 0.65 of the way, nearer
  // to the head.
  const thick = (i: number): number => wide * Math.sin(Math.PI * (i / steps) ** 1.6);
  const numbers = Array.from({ length: steps + 1 }, (_, i) => i);
  // A third of the thickness lies outside the circle and the rest inside. With r 60 and wide 20
  // the thickest place spans from 47 to 67.
  const outer = numbers.map((i) => at(i, thick(i) * 0.35));
  // Reversed so that the outline returns from head to tail; otherwise the edges would cross.
  const inner = numbers.map((i) => at(i, -thick(i) * 0.65)).reverse();
  return `M${outer.join('L')}L${inner.join('L')}Z`;
}

interface Cut extends Spot {
  /**
   * Radius around (x, y), so the blade passes this far from the spot: with the defaults its top is
   * at y -118.
   */
  r?: number;
  wide?: number;
  /** Degrees of its circle. */
  span?: number;
  /** Seen from the side. */
  flat?: number;
}

/** The trace of a blade: its head runs ahead, its tail follows. `turn` 0 cuts over the top from left to right. */
export const slash = (ink: Ink, cut: Cut = {}): Film => {
  const { when = [0, 0.85], x = 0, y = -58, turn = 0, r = 60, wide = 20, span = 190, flat = 1 } = cut;
  return move(
    (time) => {
      // The head arrives at 0.4, while the tail starts at 0.25 and gathers speed slowly. As the
      // tail's window ends at 1.1, it is still on its way at time 1.
      const [head, tail] = [quick(part(time, -0.12, 0.4)), part(time, 0.25, 1.1) ** 1.4];
      // -90 is the top, so a span of 190 runs from -185 to 5. The tail covers at most 80 percent
      // of it, which leaves at least 38 degrees of light behind the head.
      const [from, to] = [-90 - span / 2 + span * tail * 0.8, -90 - span / 2 + span * head];
      // From 0.4 on the cut thins to 0.3 of its width.
      const thin = 1 - 0.7 * part(time, 0.4, 1);
      // A wide pale halo, the coloured blade and a white core. The core starts a quarter of the
      // way in and stops 3 degrees short, so colour shows around both tips.
      return (
        path(sickle(r, from, to, wide * thin * 1.7), ink.main, { opacity: 0.35 }) +
        path(sickle(r, from, to, wide * thin), ink.main, contour(ink, 2.2)) +
        path(sickle(r, from + (to - from) * 0.25, to - 3, wide * thin * 0.5), '#FFFFFF')
      );
    },
    { when, x, y, turn, height: flat },
  );
};

/** A straight stab from the left through (x, y). */
export const thrust = (ink: Ink, cut: Spot & { length?: number; wide?: number } = {}): Film => {
  const { when = [0, 0.8], x = 0, y = -58, turn = 0, length = 130, wide = 9 } = cut;
  // A spindle of total length l, its thick part ahead of the middle. A quadratic curve reaches
  // half the height of its control point, so w is the full thickness.
  const spindle = (w: number, l: number): string =>
    d`M${-l * 0.62} 0Q${l * 0.1} ${-w} ${l * 0.38} 0Q${l * 0.1} ${w} ${-l * 0.62} 0Z`;
  // It enters half a length to the left, stretches to full size, and then dies by flattening to
  // 0.2 of its height while still creeping forward.
  return move(
    path(spindle(wide * 2.4, length * 1.05), ink.main, { opacity: 0.35 }) +
      path(spindle(wide, length), ink.main, contour(ink, 2)) +
      path(spindle(wide * 0.45, length * 0.9), '#FFFFFF'),
    {
      ...{ when, y, turn },
      x: [x - length * 0.5, x, x + 8, x + 14],
      width: [0.5, 1, 1, 0.8],
      height: [1, 1, 0.7, 0.2],
    },
  );
};

interface Bolt extends Spot {
  /** Where it starts, from where it strikes. */
  from?: [x: number, y: number];
  wide?: number;
  /**
   * Greatest reach of the zigzag to the side; a bend uses 0.35 to 0.85 of it, so 22 gives 7.7 to
   * 18.7.
   */
  jag?: number;
}

/** Lightning that strikes (x, y), another one in each drawing. */
export const bolt = (ink: Ink, { when = [0, 0.7], x = 0, y = 0, ...rest }: Bolt = {}): Film => {
  const { from = [18, -190], wide = 7, jag = 22 } = rest;
  // A bend about every 26 units: the default start is 191 away and gives 7 steps. At least 3 keep
  // a short bolt jagged.
  const steps = Math.max(3, Math.round(Math.hypot(...from) / 26));
  return move(
    (time) => {
      // The seed holds the place and a quarter of the time, so the shape holds for a moment and
      // then changes, and bolts elsewhere look different.
      const random = randomFrom(`bolt${x}${y}${Math.floor(time * 4)}`);
      // The direction square to the line from start to strike.
      const side = Math.atan2(from[1], from[0]) + Math.PI / 2;
      const bends = Array.from({ length: steps + 1 }, (_, i) => {
        // No shift at the first and last point, so the bolt starts at `from` and hits the spot
        // exactly; between them the sides alternate.
        const off = i === 0 || i === steps ? 0 : (i % 2 ? 1 : -1) * jag * (0.35 + random() * 0.5);
        const far = 1 - i / steps;
        // Full width at the start, shrinking toward 0.45 of it.
        return [from[0] * far + Math.cos(side) * off, from[1] * far + Math.sin(side) * off, wide * (0.45 + far * 0.55)];
      });
      const edge = (sign: number): string[] =>
        bends.map(([px, py, w], i) => {
          // Zero at the last point, where both edges meet in a sharp tip.
          const half = i === steps ? 0 : (w / 2) * sign;
          return d`${px + Math.cos(side) * half} ${py + Math.sin(side) * half}`;
        });
      const shape = `M${edge(1).join('L')}L${edge(-1).reverse().join('L')}Z`;
      // The contour takes the main shade in place of the dark one, so the white core seems to glow
      // instead of being outlined.
      return (
        path(shape, ink.main, { ...contour({ ...ink, dark: ink.main }, 9), opacity: 0.35 }) +
        path(shape, '#FFFFFF', contour({ ...ink, dark: ink.main }, 2.6))
      );
    },
    { when, x, y, opacity: [1, 1, 0.9, 0.2] },
  );
};

/**
 * A thin diamond from 12 to 62 above the origin, so it begins just outside the white core of
 * radius 11.
 */
const RAYS = 'M0 -12L3.4 -34L0 -62L-3.4 -34Z';
/** A flash with rays: something was hit. */
export const impact = (ink: Ink, { when = [0.1, 0.7], x = 0, y = -58 }: Spot = {}, scale = 1): Film =>
  move(
    (time) =>
      glow(46, { ...ink, main: ink.light }, 0.9) +
      many(8, (i, random) =>
        place(path(RAYS, '#FFFFFF', contour(ink, 2)), {
          turn: i * 45 + random() * 20,
          scale: [1 - time * 0.6, 0.55 + random() * 0.45],
        }),
      ) +
      show(circle(0, 0, 11, '#FFFFFF'), { scale: 1 - time }),
    { when, x, y, scale: [0.4 * scale, scale, 1.12 * scale] },
  );

/** A breath of wind: tapered ribbons that run past and curl. */
export const gust = (
  ink: Ink,
  {
    when = [0, 0.9],
    x = 0,
    y = -58,
    turn = 0,
    count = 4,
    wide = 150,
    high = 80,
  }: Spot & { count?: number; wide?: number; high?: number } = {},
): Film =>
  move(
    (time) =>
      many(count, (i) => {
        // Ribbons start 0.07 apart; the fourth runs from 0.09 to 0.81.
        const own = part(time, i * 0.07 - 0.12, 0.6 + i * 0.07);
        // Squaring holds the tail back: half way it has done only a quarter. Both end at 1, so the
        // ribbon closes up at the far side.
        const [head, tail] = [quick(own), own ** 2];
        // Rows are spread evenly over `high`: four in 80 lie at -40, -13.3, 13.3 and 40. The
        // maximum avoids dividing by zero for a single ribbon, which then takes the top row.
        const at = (share: number): [number, number] => [
          (share - 0.5) * wide,
          Math.sin(share * 5 + i * 2) * 9 + (i / Math.max(1, count - 1) - 0.5) * high,
        ];
        const points = Array.from({ length: 13 }, (_, j) => at(tail + ((head - tail) * j) / 12));
        // The extra 0.2 keeps the tips from shrinking to nothing; the middle is 3.8.
        const half = (j: number): number => 3.6 * Math.sin((Math.PI * j) / 12) + 0.2;
        const ribbon = `M${points.map(([px, py], j) => d`${px} ${py - half(j)}`).join('L')}L${points
          .map(([px, py], j) => d`${px} ${py + half(j)}`)
          .reverse()
          .join('L')}Z`;
        // Ribbons shorter than 0.05 of the run are left out, as little but their contour would
        // show.
        return head - tail > 0.05 ? path(ribbon, '#FFFFFF', contour({ ...ink, dark: ink.main }, 1.8)) : '';
      }),
    { when, x, y, turn, opacity: [1, 1, 1, 0.3] },
  );

/** Turns about the upright axis, narrow at its foot. */
export const whirl = (
  ink: Ink,
  {
    when = [0, 1],
    x = 0,
    y = 0,
    high = 130,
    wide = 70,
    count = 7,
  }: Spot & { high?: number; wide?: number; count?: number } = {},
): Film =>
  move(
    (time) => {
      // Scales both radius and height, so the whirl grows up out of its foot.
      const grown = quick(part(time, -0.1, 0.35));
      return many(count, (i) => {
        // The half centres each ring in its slice: seven rings lie from 0.07 to 0.93 of the
        // height.
        const share = (i + 0.5) / count;
        const r = wide * (0.22 + 0.78 * share) * grown;
        // 22 radians are about three and a half turns. The 1.9 per ring keeps the gaps from lining
        // up.
        const phase = time * 22 + i * 1.9;
        // Each band covers 3.9 radians, some 223 degrees, and stays open, which makes the turning
        // visible.
        const points = Array.from({ length: 15 }, (_, j) => {
          const angle = phase + (j / 14) * 3.9;
          // x, flattened y raised to the ring's height, and half the thickness, which is zero at
          // both tips and larger in the upper rings.
          return [
            Math.cos(angle) * r,
            Math.sin(angle) * r * 0.27 - high * share * grown,
            4.6 * Math.sin((Math.PI * j) / 14) * (0.6 + share * 0.7),
          ];
        });
        const ribbon = `M${points.map(([px, py, w]) => d`${px} ${py - w}`).join('L')}L${points
          .map(([px, py, w]) => d`${px} ${py + w}`)
          .reverse()
          .join('L')}Z`;
        return path(ribbon, i % 2 ? ink.light : ink.main, contour(ink, 1.9));
      });
    },
    { when, x, y, opacity: [1, 1, 1, 0] },
  );
