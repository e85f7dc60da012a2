import { circle, downward, ellipse, halo, outline, path, place, rect, stroke } from '#tools/pictures/drawing/svg';

// The round floor before the altar of a cave, and what grows on the water around it.

/** How wide the floor is, and how flat it is seen. */
const [RADIUS, FLATNESS] = [264, 0.35];
const line = '#1B252E';

/** Two rings with the eight trigrams between them. The middle is at (0, 0). */
export function carving(colour: string, width: number, flatness = FLATNESS): string {
  const trigrams = Array.from({ length: 8 }, (_, sign) => {
    const bars = [0, 1, 2].map((bar) => {
      const y = -(204 + 14 * bar);
      return (sign >> bar) & 1 ? `M-24 ${y}H24` : `M-24 ${y}H-7M7 ${y}H24`;
    });
    return place(stroke(bars.join(''), colour, 1.6 * width), { turn: 45 * sign });
  });
  const rings = [246, 190].map((radius) => circle(0, 0, radius, 'none', outline(colour, width)));
  return place(rings.join('') + trigrams.join(''), { scale: [1, flatness] });
}

const pad = (x: number, y: number, scale: number): string =>
  place(
    ellipse(0, 3, 44, 15, '#0E2A30', { opacity: 0.5 }) +
      path('M0 0L40 -7A44 15 0 1 1 24 -12Z', downward('#6FD0A8', '#237064'), outline('#143A3C', 2)) +
      stroke('M0 0L-34 -3M0 0L-20 9M0 0L8 13M0 0L30 7M0 0L-12 -12', '#B8F5D8', 1.2, 0.5),
    { x, y, scale },
  );

const lotus = (x: number, y: number, scale: number): string => {
  const petal = path(
    'M0 0C-13 -10 -11 -30 0 -42C11 -30 13 -10 0 0Z',
    downward('#FFF0F6', '#F08AB8'),
    outline('#7A3A5E', 2),
  );
  const petals = [-72, 72, -44, 44, -18, 18].map((turn) => place(petal, { turn }));
  return place(halo(0, -20, 52, '#FFB8DC', 0.6) + petals.join('') + place(petal, { scale: 0.9 }), { x, y, scale });
};

/** The middle of the floor is at (0, 0). */
export const forecourt = (): string =>
  halo(0, 10, 330, '#E9C4FF', 0.35) +
  ellipse(0, 40, RADIUS + 14, RADIUS * FLATNESS, '#0E2228', { opacity: 0.55 }) +
  ellipse(0, 24, RADIUS, RADIUS * FLATNESS, downward('#2A3A46', '#141E26'), outline(line, 2.6)) +
  rect(-RADIUS, 0, 2 * RADIUS, 24, 0, '#26343F') +
  ellipse(0, 0, RADIUS, RADIUS * FLATNESS, downward('#53636F', '#7C8C98'), outline(line, 2.6)) +
  carving('#2B3843', 3) +
  stroke('M-232 26L-196 30L-180 44M214 34L186 26L172 34M-60 84L-44 70M92 78L100 62L120 58', line, 2, 0.6) +
  pad(-262, 108, 1) +
  pad(-176, 138, 0.8) +
  lotus(-258, 102, 0.95) +
  pad(258, 122, 1.1) +
  pad(168, 146, 0.7) +
  lotus(174, 142, 0.75);

/** The carving as it shines, over the floor. */
export const litCarving = (): string =>
  place(carving('#FFB648', 9), { blur: 7, opacity: 0.8 }) + carving('#FFE9A0', 3.4);
