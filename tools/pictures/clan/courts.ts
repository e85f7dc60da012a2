/*
 * Builds the SVG of the clan's stage, its altar and the crystal above it, as strings in which
 * later parts cover earlier ones. Height is negative y, counted from the foot. Altar and crystal
 * are drawn about the same origin, so they fit together when both are put at the same place. The
 * token is a constant, put together once when the module loads.
 */
import { banner, gold, ink, lined, person, post, wood } from '#tools/pictures/clan/parts';
import {
  between,
  circle,
  d,
  ellipse,
  halo,
  outline,
  path,
  place,
  radial,
  rect,
  slanting,
  stroke,
} from '#tools/pictures/drawing/svg';

// The clan's open places, each drawn about its foot (0, 0).

/** A round stage with drum, weapons and a bout. */
export function arena(): string {
  const heads = ['M0 -98l5 12l-5 6l-5 -6Z', 'M-2 -80q-12 -6 -4 -20q2 8 8 10Z', 'M0 -98l3 14h-6Z'];
  // The shaft is stroked twice: ink of width 4.4 under brown of 2.2 leaves a contour of 1.1 on
  // either side. The three weapons stand at x -62, -51 and -40, between the posts of the rack.
  const weapons = heads.map((shape, index) =>
    place(
      stroke('M0 -24V-84', ink, 4.4) +
        stroke('M0 -24V-84', '#C08A52', 2.2) +
        path(shape, slanting('#FFFFFF', '#8FA9B4'), lined(1.4)),
      { x: -62 + index * 11 },
    ),
  );
  // Radius 21 is the middle of the drum's rim, which runs from 18 to 24.
  const studs = Array.from({ length: 6 }, (_, index) => place(circle(0, -21, 1.6, gold), { turn: index * 60 }));
  const drum =
    circle(0, 0, 24, slanting('#E8634A', '#9C2B22'), lined(2)) +
    circle(0, 0, 18, radial('#FFF6E0', '#E6CFA0'), lined(1.6)) +
    circle(0, 0, 7, '#D2432C') +
    studs.join('');
  // Set at x 2 below, halfway between the fighters at -30 and 34.
  const spark = path(
    'M0 -13L3 -4L13 -5L5 2L9 12L0 6L-9 12L-5 2L-13 -5L-3 -4Z',
    slanting('#FFFFFF', '#FFD86A'),
    outline('#E8862E', 1.4),
  );
  const stone = { fill: 'none', stroke: '#A9A28A', 'stroke-width': 1.8 };
  // Rack and drum come before the stage, whose top then hides their feet. The stage's side and its
  // top share the radii 104 and 28; change them together, or the edge comes apart.
  return (
    ellipse(4, 4, 112, 32, '#12302E', { opacity: 0.28 }) +
    banner(-84, -30, 74, '#3FA394') +
    banner(84, -30, 74, '#D2513C', true) +
    post(-72, -68, 5, 48) +
    post(-30, -68, 5, 48) +
    rect(-74, -60, 52, 4, 1, wood, lined(1.2)) +
    rect(-74, -40, 52, 4, 1, wood, lined(1.2)) +
    weapons.join('') +
    stroke('M44 -26L38 -44M72 -26L78 -44', '#6A3A22', 5) +
    place(drum, { x: 58, y: -52 }) +
    path('M-104 -12V4A104 28 0 0 0 104 4V-12Z', slanting('#C4523F', '#7A251E'), lined(2)) +
    ellipse(0, -12, 104, 28, slanting('#D8D6C4', '#F4EEDC'), lined(2)) +
    ellipse(0, -12, 92, 23.5, 'none', { stroke: '#C8453A', 'stroke-width': 3 }) +
    stroke('M-104 -3A104 28 0 0 0 104 -3', gold, 2.4) +
    ellipse(0, -12, 46, 12, 'none', stone) +
    stroke('M-46 -12Q-22 -24 0 -12T46 -12', '#A9A28A', 1.8) +
    person('102802', -30, -6, 0.27) +
    person('102901', 34, -6, 0.27, true) +
    place(spark, { x: 2, y: -38 })
  );
}

/** The altar of the formation, with the light that rises from it. Balls circle above it, around the crystal. */
export function altar(): string {
  // The closing line of the side runs straight across the step and is hidden by the ellipse
  // painted after it.
  const step = (y: number, rx: number, ry: number): string =>
    path(d`M${-rx} ${y}V${y + 9}A${rx} ${ry} 0 0 0 ${rx} ${y + 9}V${y}Z`, slanting('#C6CCBC', '#7F9490'), lined(2)) +
    ellipse(0, y, rx, ry, slanting('#D5DACB', '#F7F3E2'), lined(2));
  // The three bits of the index choose the lines, the lowest bit the top one: 5 is 101, so top and
  // bottom are whole and the middle is broken.
  const trigrams = Array.from({ length: 8 }, (_, index) => {
    // Steps of 45 degrees. The extra 0.39 is about half a step, so no sign lies exactly at the
    // front or the side.
    const angle = (index * Math.PI) / 4 + 0.39;
    const bars = [-4, 0, 4].map((y, bar) => ((index >> bar) & 1 ? `M-8 ${y}h16` : `M-8 ${y}h6m4 0h6`));
    // The signs are moved but not turned. 77 and 21 lie midway between the pool's radii, 62 and
    // 17, and the ring's, 92 and 25.5.
    return place(stroke(bars.join(''), '#2B7C78', 2), { x: Math.cos(angle) * 77, y: -17 + Math.sin(angle) * 21 });
  });
  const light = between([0, -168], [0, -14], ['#9CF5E4', 0, 0], ['#BFFBEE', 0.6, 0.38], ['#EFFFFA', 1, 0.85]);
  return (
    ellipse(5, 6, 134, 42, '#12302E', { opacity: 0.26 }) +
    step(-6, 128, 38) +
    step(-17, 104, 30) +
    ellipse(0, -17, 92, 25.5, 'none', { stroke: '#3FA394', 'stroke-width': 2.4 }) +
    ellipse(0, -17, 62, 17, slanting('#2C7F7C', '#57BFAE'), lined(1.6)) +
    ellipse(0, -17, 44, 11.6, 'none', { stroke: '#D9FFF2', 'stroke-width': 1.6 }) +
    trigrams.join('') +
    path('M-46 -18L-26 -168H26L46 -18Q0 -2 -46 -18Z', light) +
    ellipse(0, -44, 112, 36, 'none', {
      stroke: '#E9FFF6',
      'stroke-width': 1.6,
      opacity: 0.75,
      'stroke-dasharray': '2 7',
    })
  );
}

/** The crystal floats above the altar; `lift` says how high, from 0 to 1. */
export function crystal(lift: number): string {
  const splinters: [number, number][] = [
    [-38, -116],
    [36, -124],
    [-32, -70],
    [38, -78],
  ];
  const stone =
    halo(0, -86, 66, '#7FF0DA', 0.85) +
    path(
      'M0 -136L22 -100L14 -58L0 -42L-14 -58L-22 -100Z',
      between([-16, -130], [20, -46], '#FFFFFF', ['#9CF5E4', 0.3], '#2FA08E'),
      lined(2.2),
    ) +
    stroke('M-22 -100L0 -92L22 -100M0 -92V-44M0 -134V-92', '#1F7A70', 1.6, 0.6) +
    path('M-16 -98L-2 -126L-3 -95Z', '#ffffff', { opacity: 0.6 });
  // Neighbours drift in opposite directions: at lift 1 the first splinter rises from -116 to -120
  // while the second sinks from -124 to -120. The stone moves by itself, up to 6 upwards.
  const around = splinters.map(([x, y], index) =>
    place(path('M0 -9l5 9l-5 9l-5 -9Z', slanting('#FFFFFF', '#7FE8D4'), lined(1.3)), {
      x,
      y: y + (index % 2 ? 4 : -4) * lift,
    }),
  );
  return place(stone, { y: -6 * lift }) + around.join('');
}

/** The clan's token: the sign of contribution. */
export const token =
  stroke('M0 -48V-36', '#D2432C', 6) +
  path(
    'M-24 -36H24L32 -24V22L0 42L-32 22V-24Z',
    slanting('#FFF0B8', ['#EDBB52', 0.45], '#A9691F'),
    outline('#33221F', 4),
  ) +
  path('M-16 -26H16L22 -18V16L0 30L-22 16V-18Z', slanting('#8FE0CC', '#1F7A70'), outline('#33221F', 2.6)) +
  path('M-15 13L-5 -8L0 0L6 -13L16 13Z', '#FFF6D2') +
  stroke('M0 42V54', '#D2432C', 7);
