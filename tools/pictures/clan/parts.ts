/*
 * Holds the colours and small pieces that larger drawings are put together from. Most pieces with
 * a position are drawn around their own origin and then moved by place, so scaling and mirroring
 * happen about that origin. ware counts quality from 1, as it takes materials[quality - 1], and
 * person needs an id that lookById knows, because the result is used without a check.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import {
  type Attributes,
  circle,
  d,
  downward,
  ellipse,
  halo,
  outline,
  path,
  place,
  rect,
  sideward,
  slanting,
  stroke,
} from '#tools/pictures/drawing/svg';
import { figure, groundShadow } from '#tools/pictures/figures/figure';
import { lookById } from '#tools/pictures/figures/looks';
import { materials, type Painter } from '#tools/pictures/items/paint';

// What the buildings of the clan are put together from.

export const ink = '#17323A';
export const gold = '#E9BE62';
export const wood = slanting('#B9793F', '#7A4526');

export const lined = (width = 1.8): Attributes => ({ ...outline(ink, width), 'stroke-linecap': 'round' });

/**
 * Unless given, ry follows rx: 100 makes it 16. The shadow lies slightly right of the origin.
 */
export const shadow = (rx: number, ry = rx * 0.16): string => ellipse(6, 2, rx, ry, '#12302E', { opacity: 0.28 });

export const post = (x: number, y: number, width: number, height: number): string =>
  rect(x, y, width, height, 1, sideward('#D4604A', '#8A2E24'), lined(1.6));

/**
 * Flips about x 0, so a drawing has to be mirrored before it is moved, or its position would flip
 * as well.
 */
export const mirrored = (drawing: string): string => place(drawing, { scale: [-1, 1] });

/** A swept roof with a gold ridge; its eaves are at y 0. */
export function roof(width: number, height: number, colour = '#2E6F73'): string {
  const [end, ridge] = [width / 2, width * 0.22];
  // Has no starting point of its own: it goes on from the right tip, both after slope to close the
  // roof and after a separate M for the gold line.
  const eaves =
    d`Q${end * 0.8} ${height * 0.1} ${end * 0.5} ${height * 0.1}Q0 0 ${-end * 0.5} ${height * 0.1}` +
    d`Q${-end * 0.8} ${height * 0.1} ${-end} ${-height * 0.2}`;
  const slope =
    d`M${-end} ${-height * 0.2}Q${-end * 0.74} ${-height * 0.14} ${-ridge} ${-height}H${ridge}` +
    d`Q${end * 0.74} ${-height * 0.14} ${end} ${-height * 0.2}`;
  const tiles = Array.from({ length: 9 }, (_, index) => {
    // Runs from about -0.87 to 0.87, so the rows fan out evenly from the upright middle one and
    // stop short of the roof's ends.
    const side = (index - 4) / 4.6;
    const row = d`M${side * ridge} ${2 - height}Q${side * end * 0.6} ${-height * 0.3} ${side * end * 0.84} ${height * 0.02}`;
    return stroke(row, darken(colour, 0.42), 1.1, 0.5);
  });
  return (
    path(`${slope}${eaves}Z`, slanting(lighten(colour, 0.28), colour, darken(colour, 0.32)), lined()) +
    tiles.join('') +
    stroke(d`M${end} ${-height * 0.2}${eaves}`, gold, 2.2) +
    rect(-ridge - 4, -height - 4, ridge * 2 + 8, 6, 2, gold, lined(1.2))
  );
}

/**
 * (x, y) is the foot of the pole, and the cloth hangs from its top, to the right unless toLeft is
 * set.
 */
export function banner(x: number, y: number, height: number, colour: string, toLeft = false): string {
  const cloth = path(
    'M0 2q12 -5 22 1q7 4 14 0q-5 9 0 20q-9 5 -16 0q-10 -5 -20 0Z',
    slanting(lighten(colour, 0.25), darken(colour, 0.15)),
    lined(1.5),
  );
  const flown = place(toLeft ? mirrored(cloth) : cloth, { x, y: y - height });
  return stroke(d`M${x} ${y}V${y - height}`, '#5A3A2A', 3) + flown + circle(x, y - height, 3, gold, lined(1.2));
}

export const lantern = (x: number, y: number): string =>
  place(
    halo(0, 9, 20, '#FFB45A', 0.6) +
      stroke('M0 -4V2', ink, 1.4) +
      path('M-6 2H6Q11 9 6 17H-6Q-11 9 -6 2Z', slanting('#FF9A6A', '#D2432C'), lined(1.4)) +
      stroke('M-6 2H6M-6 17H6', gold, 2.2) +
      stroke('M0 18V25', gold, 1.6),
    { x, y },
  );

/** An item of the bag, `size` high, around (x, y). */
export const ware = (painter: Painter, x: number, y: number, size: number, quality = 1): string =>
  place(painter(materials[quality - 1]), { x: x - size / 2, y: y - size / 2, scale: size / 100 });

/** One of the game's people, with his feet at (x, y). */
export const person = (id: string, x: number, y: number, size: number, toLeft = false): string =>
  place(groundShadow(52) + figure(lookById(id)!), { x, y, scale: toLeft ? [-size, size] : size });

export const paper = downward('#FFFBEE', '#EAD9B0');
