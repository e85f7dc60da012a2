import { lined } from '#tools/pictures/clan/parts';
import { darken, lighten } from '#tools/pictures/drawing/colours';
import {
  between,
  circle,
  d,
  ellipse,
  halo,
  path,
  place,
  radialFrom,
  slanting,
  stroke,
} from '#tools/pictures/drawing/svg';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

// The clan's divine tree: it grows with its level in crown, fruit and light.

const HIGHEST = 15;

const trunk =
  path(
    'M-44 6C-26 0 -20 -14 -17 -34C-14 -60 -30 -74 -48 -90L-38 -96C-22 -86 -12 -80 -6 -70C-4 -90 -4 -104 -8 -120H8' +
      'C6 -102 8 -86 12 -74C20 -84 32 -90 46 -100L54 -92C34 -76 18 -62 18 -36C18 -16 28 0 48 6C34 10 24 6 14 2' +
      'C8 12 -6 12 -12 3C-22 8 -34 10 -44 6Z',
    between([-30, 0], [40, 0], '#C9A06A', ['#8A5A3C', 0.5], '#54332A'),
    lined(2.2),
  ) + stroke('M-8 -4C-12 -28 2 -40 -4 -66M8 -6C6 -24 14 -40 8 -62', '#4A2C22', 2, 0.6);

/** Foliage with a scalloped edge. */
function puff(x: number, y: number, r: number, colour: string): string {
  const edge = Array.from({ length: 10 }, (_, index) => {
    const angle = (index / 9) * 2 * Math.PI;
    const [px, py] = [x + Math.cos(angle) * r * 1.12, y + Math.sin(angle) * r * 0.78];
    return index ? d`A${r * 0.42} ${r * 0.38} 0 0 1 ${px} ${py}` : d`M${px} ${py}`;
  });
  const light =
    d`M${x - r * 0.7} ${y - r * 0.2}q${r * 0.2} ${-r * 0.42} ${r * 0.62} ${-r * 0.38}` +
    d`M${x + r * 0.1} ${y + r * 0.1}q${r * 0.3} ${-r * 0.3} ${r * 0.6} 0`;
  return (
    path(`${edge.join('')}Z`, slanting(lighten(colour, 0.5), [colour, 0.55], darken(colour, 0.34)), lined(2)) +
    stroke(light, lighten(colour, 0.72), 2, 0.6)
  );
}

const green = '#3F9C82';
/** The lowest first; the upper ones come with the levels. */
const crown: [x: number, y: number, r: number, colour: string][] = [
  [-50, -96, 32, darken(green, 0.16)],
  [52, -98, 32, darken(green, 0.1)],
  [-28, -124, 34, green],
  [32, -128, 34, green],
  [2, -106, 34, lighten(green, 0.12)],
  [0, -152, 32, lighten(green, 0.22)],
];
const fruits: [x: number, y: number][] = [
  [-62, -84],
  [58, -82],
  [-26, -104],
  [30, -106],
  [2, -88],
  [-42, -126],
  [48, -122],
  [6, -134],
  [-8, -160],
  [22, -150],
  [-66, -104],
  [66, -102],
  [-22, -144],
  [34, -136],
  [-4, -116],
];

const fruit = ([x, y]: [number, number]): string =>
  halo(x, y, 13, '#FFE27A', 0.9) +
  circle(x, y, 5.4, radialFrom([0.38, 0.32, 0.75], '#FFFBE0', ['#FFD05A', 0.55], '#E8862E'), lined(1.4));

const ribbons = [-44, -20, 40].map((x, index) =>
  stroke(`M${x} ${[-70, -78, -74][index]}q3 8 -1 16t1 14`, '#D2432C', 3.4),
);

function tree(level: number): Drawing {
  const size = 0.7 + Math.min(10, level) * 0.045;
  const svg =
    ellipse(6, 2, 76, 13, '#12302E', { opacity: 0.28 }) +
    halo(0, -112, 118, '#9CF5C8', 0.62) +
    place(
      trunk +
        crown
          .slice(0, 3 + Math.ceil(level / 3))
          .map((one) => puff(...one))
          .join('') +
        fruits.slice(0, level).map(fruit).join('') +
        ribbons.join(''),
      { scale: size },
    );
  return { width: 240, height: 250, svg: place(svg, { x: 120, y: 232 }) };
}

export const clanTrees: Drawings = Object.fromEntries(
  Array.from({ length: HIGHEST }, (_, index) => [
    `clanTree${String(index + 1).padStart(2, '0')}`,
    () => tree(index + 1),
  ]),
);
