/*
 * Paints a cave as layers: a glow, the view handed in, three rings of rock with ragged holes, then
 * water and crystals in front. Sizes are mostly shares of the picture's width and height. One
 * source of random numbers, made from the seed, passes through the rings in order and shapes their
 * rims and stalactites.
 */
import { darken, lighten, mix } from '#tools/pictures/drawing/colours';
import { randomFrom } from '#tools/pictures/drawing/random';
import {
  between,
  d,
  downward,
  halo,
  outline,
  path,
  place,
  radialFrom,
  rect,
  stroke,
} from '#tools/pictures/drawing/svg';

const rock = '#2C4650';
const shine = '#7FE8D8';

/** Three rings of rock, each nearer one darker, over still water, around whatever lies in the light behind them. */
export function grotto(
  width: number,
  height: number,
  seed: string,
  [glow, distance]: [glow: string, distance: string],
  view: string,
): string {
  // Each ring takes 18 numbers: 3 phases and 3 for each of 5 stalactites. Another count changes
  // the rings that follow.
  const random = randomFrom(seed);
  const light = radialFrom([0.5, 0.42, 0.62], glow, [mix(glow, distance, 0.5), 0.4], mix(distance, rock, 0.45));
  return (
    rect(0, 0, width, height, 0, light) +
    view +
    [0, 1, 2].map((nearness) => rockRing(width, height, nearness, distance, random)).join('') +
    water(width, height) +
    crystals(width * 0.16, height * 0.86, height / 352) +
    crystals(width * 0.86, height * 0.89, height / 308) +
    crystals(width * 0.74, height * 0.84, height / 528)
  );
}

function rockRing(width: number, height: number, nearness: number, distance: string, random: () => number): string {
  // The share of the distant colour falls from 0.34 over 0.17 to 0 while the darkening grows from
  // 0 to 0.24.
  const colour = darken(mix(rock, distance, 0.34 - nearness * 0.17), nearness * 0.12);
  // Nearer rings have wider openings, 0.33, 0.40 and 0.47 of the width, so the ones behind stay
  // visible inside them.
  const rx = width * (0.33 + nearness * 0.07);
  const ry = height * (0.36 + nearness * 0.06);
  const phases = [random() * 6, random() * 6, random() * 6];
  const rim = Array.from({ length: 30 }, (_, index): [number, number] => {
    const angle = (index / 30) * 2 * Math.PI;
    // The factors 3, 6 and 11 must be whole numbers, or the rim would jump where it closes. The
    // radius varies between 0.85 and 1.15 at most.
    const wave =
      1 +
      0.07 * Math.sin(angle * 3 + phases[0]) +
      0.05 * Math.sin(angle * 6 + phases[1]) +
      0.03 * Math.sin(angle * 11 + phases[2]);
    return [width / 2 + Math.cos(angle) * rx * wave, height / 2 + Math.sin(angle) * ry * wave];
  });
  const opening = closedCurve(rim);
  const stone = between([0, 0], [0, height], lighten(colour, 0.14), [colour, 0.45], darken(colour, 0.35));
  const stalactites = Array.from({ length: 5 }, (_, index) => {
    // Negative angles point up, as y grows downwards. The five lie between about 40 and 132
    // degrees, along the upper rim.
    const angle = -Math.PI * (0.22 + (0.56 * (index + random() * 0.6)) / 5);
    const x = width / 2 + Math.cos(angle) * rx * 1.04;
    const y = height / 2 + Math.sin(angle) * ry * 1.1;
    return stalactite(x, y, height * (0.05 + random() * 0.08), width * (0.014 + random() * 0.014), colour);
  });
  // The stalactites come first so that the rock hides their roots. Frame and rim turn the same
  // way, so without the evenodd rule the hole would be filled.
  return (
    stalactites.join('') +
    path(`M0 0H${width}V${height}H0Z${opening}`, stone, { 'fill-rule': 'evenodd' }) +
    stroke(opening, lighten(colour, 0.5), 1.6, 0.45)
  );
}

/** A smooth curve through the middles between the points, back to its start. */
function closedCurve(points: [number, number][]): string {
  // The remainder pairs the last point with the first, which closes the ring.
  const middles = points.map(([x, y], index) => {
    const [nextX, nextY] = points[(index + 1) % points.length];
    return d`${(x + nextX) / 2} ${(y + nextY) / 2}`;
  });
  const curves = points.map(([x, y], index) => d`Q${x} ${y} ${middles[index]}`);
  // Starts at the middle between the last and the first point, where the final curve ends too. The
  // points themselves only pull the curve and aren't touched by it.
  return `M${middles.at(-1)}${curves.join('')}Z`;
}

const stalactite = (x: number, y: number, length: number, thick: number, colour: string): string =>
  path(
    d`M${x - thick} ${y - 8}Q${x - thick * 0.3} ${y + length * 0.5} ${x} ${y + length}Q${x + thick * 0.4} ${y + length * 0.5} ${x + thick} ${y - 8}Z`,
    colour,
  ) +
  stroke(
    d`M${x - thick * 0.7} ${y}Q${x - thick * 0.2} ${y + length * 0.5} ${x} ${y + length}`,
    lighten(colour, 0.5),
    1.4,
    0.5,
  );

function water(width: number, height: number): string {
  const surface = d`M0 ${height * 0.84}Q${width * 0.25} ${height * 0.81} ${width * 0.5} ${height * 0.825}T${width} ${height * 0.83}V${height}H0Z`;
  // Ripples get longer and fainter towards the viewer, from 0.28 of the width at 0.55 to 0.55 of
  // it at 0.19.
  const ripples = [0.86, 0.885, 0.915, 0.95].map((share, index) =>
    stroke(
      d`M${width * (0.36 - index * 0.05)} ${height * share}H${width * (0.64 + index * 0.04)}`,
      '#EAFBF4',
      1.8,
      0.55 - index * 0.12,
    ),
  );
  return path(surface, downward(mix(shine, rock, 0.35), darken(rock, 0.3))) + ripples.join('');
}

function crystals(x: number, y: number, size: number): string {
  const crystal = (offset: number, height: number, turn: number): string =>
    place(
      path(
        d`M-6 2L-7 ${-height * 0.7}L0 ${-height}L7 ${-height * 0.7}L6 2Z`,
        downward(lighten(shine, 0.75), shine, darken(shine, 0.3)),
        outline(darken(rock, 0.4), 1.6),
      ) + stroke(d`M-2 -2V${-height * 0.76}`, '#ffffff', 1.4, 0.7),
      { x: offset, turn },
    );
  const group = halo(0, -14, 34, shine, 0.55) + crystal(-10, 22, -16) + crystal(0, 36, 0) + crystal(10, 25, 14);
  // The group is drawn for a size of 2. In a picture 1480 high, height / 352 gives 4.2, so the
  // middle crystal of 36 becomes about 76 tall.
  return place(group, { x, y, scale: size / 2 });
}
