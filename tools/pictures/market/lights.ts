/*
 * Offers the effects of light that other pictures are composed of, each returned as SVG text
 * without a size of its own. Glow is the base of the star ring, and the rays, sparks and gate
 * stand alone. Scattered effects take their numbers from a seeded source, so the same arguments
 * give the same picture again. The ring of stars and the gate are drawn around (0, 0), and the
 * caller has to move them into place.
 */
import { gold, lighten } from '#tools/pictures/drawing/colours';
import { randomFrom } from '#tools/pictures/drawing/random';
import { between, circle, d, halo, outline, path, place, radial, type Stop, stroke } from '#tools/pictures/drawing/svg';

// Light that announces what comes.

/** A strong light that falls off quickly. */
export const glow = (x: number, y: number, r: number, colour: string, strength = 0.7): string =>
  circle(x, y, r, radial([colour, 0, strength], [colour, 0.5, strength * 0.35], [colour, 1, 0]));

/** Rays that fan out from a point, in turn broad and narrow. */
export function fan(x: number, y: number, r: number, count: number, colour: string, strength = 0.5): string {
  const fade: Stop[] = [
    [colour, 0, strength],
    [colour, 0.35, strength * 0.8],
    [colour, 1, 0],
  ];
  const ray = (index: number): string => {
    // Half the width of the ray at its far end. An even count keeps broad and narrow in turn all
    // the way round; with an odd one, two narrow rays would meet.
    const width = r * (index % 2 ? 0.075 : 0.04);
    return place(path(d`M0 0L${-width} ${-r}L${width} ${-r}Z`, between([0, 0], [0, -r], ...fade)), {
      turn: 6 + (index * 360) / count,
    });
  };
  // The rays are turned about the origin first and moved together afterwards, so they share the
  // point (x, y).
  return place(Array.from({ length: count }, (_, index) => ray(index)).join(''), { x, y });
}

/** Sparks that float within a box. */
export function motes(
  seed: string,
  [x, y, width, height]: [x: number, y: number, width: number, height: number],
  count: number,
  colour = '#FFF3B8',
): string {
  const random = randomFrom(seed);
  const mote = (): string => {
    // Each spark takes three numbers in this order, so a higher count adds sparks and leaves the
    // earlier ones where they were. Only the middle is kept within the box; the halo may reach
    // over its edge.
    const [cx, cy, r] = [x + random() * width, y + random() * height, 1.6 + random() * 2.6];
    return halo(cx, cy, r * 3.4, colour, 0.65) + circle(cx, cy, r * 0.8, '#FFFDF0');
  };
  return Array.from({ length: count }, mote).join('');
}

/** Four points of light. */
export const star = (x: number, y: number, r: number, colour = '#FFFFFF'): string =>
  path(
    d`M${x} ${y - r}Q${x} ${y} ${x + r} ${y}Q${x} ${y} ${x} ${y + r}Q${x} ${y} ${x - r} ${y}Q${x} ${y} ${x} ${y - r}Z`,
    colour,
  );

/** Stars joined by lines, between two circles. */
export function starRing(r: number, colour: string): string {
  const count = 14;
  const random = randomFrom('ring');
  const stars = Array.from({ length: count }, (_, index) => {
    // The shift of at most 0.2 is less than the step of about 0.45 between stars, so they stay in
    // order and the lines do not cross back.
    const angle = (index / count) * 2 * Math.PI + random() * 0.2;
    const distance = r * (0.72 + random() * 0.2);
    return { x: Math.cos(angle) * distance, y: Math.sin(angle) * distance, size: 5 + random() * 8 };
  });
  const lines = stars.map(({ x, y }, index) => {
    const next = stars[(index + 1) % count];
    // Leaves out the lines after stars 3, 7 and 11, which breaks the ring into three chains; the
    // last star is joined to the first.
    return index % 4 === 3 ? '' : stroke(d`M${x} ${y}L${next.x} ${next.y}`, colour, 1.5, 0.6);
  });
  return (
    lines.join('') + stars.map(({ x, y, size }) => glow(x, y, size * 1.6, '#FFFFFF', 0.8) + star(x, y, size)).join('')
  );
}

const contour = '#2A1A1E';

/** A gold ring filled with light, through which people and things come; (0, 0) is its middle. */
export function moonGate(r: number, tone = '#F6C88A', edge = '#C98A9A'): string {
  const width = 18 + r * 0.03;
  // The middle line of the metal. The studs are centred on it too, from r + 10 down to r - 2.
  const ring = r + 4;
  const metal = between([0, -r], [0, r], gold[100], [gold[500], 0.5], '#8A5318');
  // Sixteen studs at 22.5 degrees close the circle, with the two colours in turn.
  const stud = (index: number): string =>
    place(path(`M0 ${-r - 10}l6 6l-6 6l-6 -6Z`, index % 2 ? '#C8452F' : '#2F8A82', outline(gold[900], 1.4)), {
      turn: index * 22.5,
    });
  return (
    circle(0, 0, ring, 'none', outline(contour, width + 5)) +
    circle(0, 0, ring, 'none', outline(metal, width)) +
    circle(0, 0, ring, 'none', { ...outline('#7A4A18', 1.6), opacity: 0.7 }) +
    Array.from({ length: 16 }, (_, index) => stud(index)).join('') +
    circle(0, 0, r - 6, radial('#FFFFFF', [gold[100], 0.45], [tone, 0.8], edge)) +
    [0.8, 0.6, 0.4]
      .map((share) => circle(0, 0, r * share, 'none', { ...outline('#FFFFFF', 1.6), opacity: 0.6 }))
      .join('')
  );
}

/** The disc of light on which somebody stands; (0, 0) is its middle. */
export const dais = (width: number, height: number): string =>
  `<ellipse rx="${width}" ry="${height}" fill="${between([0, -height], [0, height], '#FFFDF0', '#E3A848')}" stroke="#6A3E18" stroke-width="2.6"/>` +
  `<ellipse cy="-3" rx="${width * 0.79}" ry="${height * 0.64}" fill="none" stroke="${lighten(gold[100], 0.8)}" stroke-width="2" opacity="0.9"/>`;
