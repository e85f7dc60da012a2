/*
 * Draws ornaments for a figure as SVG text and hands them out as pieces, listing the skins that
 * wear them. The two cloths share one routine for colour and placing, while the wheel places
 * itself; both find their spot by asking the look's build for (2, -150). The silk piece names
 * 'silk' where the others name 'chest', and the chain built for it carries that same name, so the
 * two have to change together.
 */
import { piece } from '#tools/figures/rig/piece';
import type { Chain, Piece } from '#tools/figures/rig/Rig';
import { lighten, mix } from '#tools/pictures/drawing/colours';
import { circle, path, place, stroke } from '#tools/pictures/drawing/svg';
import { builds, fitting } from '#tools/pictures/figures/body/builds';
import type { Look } from '#tools/pictures/figures/look';
import { contour, lined } from '#tools/pictures/figures/paint';

// What higher qualities wear behind them. The skins are named after the qualities.

const RIBBONS = ['5', '6', '7'];
const SILK = ['8', '9', '10'];
/**
 * Skins 9 and 10 stand in both lists and so wear silk and wheel together, while 8 has silk alone.
 */
const WHEEL = ['9', '10'];

const flowing = ({ build, robe, second, trim }: Look, shape: string, seam: string): string => {
  const [x, y] = fitting(build).at(2, -150);
  const colour = mix(robe, lighten(second, 0.2), 0.55);
  const cloth = path(shape, colour, { ...lined(2), 'stroke-opacity': 0.8 }) + stroke(seam, lighten(trim, 0.2), 1.8);
  // The inner move brings (2, -150) of the drawing to the origin, so that scaling keeps that point
  // fixed. The power 0.7 softens the build: a trunk of 1.2 enlarges the cloth only about 1.14
  // times.
  return place(place(cloth, { x: -2, y: 150 }), { x, y, scale: builds[build].trunk ** 0.7 });
};

/** Two ribbons that flutter from the shoulders. */
const ribbons = (look: Look): string =>
  flowing(
    look,
    'M-8 -146C-44 -166 -70 -150 -84 -164C-96 -176 -112 -172 -118 -164C-104 -164 -102 -150 -86 -146C-64 -140 -46 -150 -12 -132Z' +
      'M12 -146C46 -170 70 -156 84 -172C94 -184 110 -184 118 -176C104 -176 102 -160 86 -154C66 -146 46 -152 16 -132Z',
    'M-14 -140C-46 -156 -68 -146 -88 -156M18 -140C46 -160 68 -152 88 -164',
  );

/** Silk that floats around the shoulders. */
const silk = (look: Look): string =>
  flowing(
    look,
    'M-100 -30C-80 -42 -72 -58 -76 -80C-114 -112 -106 -196 -58 -228C-28 -247 34 -247 64 -228C112 -196 120 -112 82 -80C78 -58 86 -42 106 -30' +
      'C84 -30 64 -44 69 -82C102 -114 98 -186 57 -216C30 -234 -24 -234 -51 -216C-92 -186 -96 -114 -63 -82C-58 -44 -78 -30 -100 -30Z',
    'M-71 -84C-106 -114 -100 -190 -55 -222C-26 -240 32 -240 61 -222C106 -190 112 -114 77 -84',
  );

/** A wheel of light behind the head. */
function wheel({ build, trim }: Look): string {
  const [x, y] = fitting(build).at(2, -150);
  // Sixteen steps of 22.5 degrees close the circle. The rays' feet at radius 59 vanish under the
  // ring, whose dark stroke covers 52 to 60, so the ring has to be drawn after them.
  const rays = Array.from({ length: 16 }, (_, i) =>
    place(path(i % 2 ? 'M-3 -59L0 -69L3 -59Z' : 'M-5 -59Q-2 -70 0 -82Q2 -70 5 -59Z', trim, lined(1.6)), {
      turn: i * 22.5,
    }),
  );
  const ring =
    circle(0, 0, 56, 'none', { stroke: contour, 'stroke-width': 8 }) +
    circle(0, 0, 56, 'none', { stroke: lighten(trim, 0.35), 'stroke-width': 4.4 });
  return place(rays.join('') + ring, { x: x + 1, y: y - 40, scale: builds[build].head });
}

export const regalia = (look: Look): Piece[] => [
  { ...piece('wheel', 'chest', wheel(look)), skins: WHEEL, sharpness: 0.45 },
  { ...piece('silk', 'silk', silk(look)), skins: SILK, sharpness: 0.35 },
  { ...piece('ribbons', 'chest', ribbons(look)), skins: RIBBONS, sharpness: 0.35 },
];

/** By it the silk trails behind. */
export function silkChain({ build }: Look): Chain {
  const { at } = fitting(build);
  return { name: 'silk', parent: 'chest', from: at(2, -170), to: at(2, -30), links: 1, spring: 6, most: 14 };
}
