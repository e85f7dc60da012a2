import { piece } from '#tools/figures/rig/piece';
import type { Piece } from '#tools/figures/rig/Rig';
import { lighten, mix } from '#tools/pictures/drawing/colours';
import { circle, path, place, stroke } from '#tools/pictures/drawing/svg';
import { builds, fitting } from '#tools/pictures/figures/body';
import type { Look } from '#tools/pictures/figures/look';
import { contour, lined } from '#tools/pictures/figures/paint';

// What higher qualities wear behind them. The skins are named after the qualities.

const SILK = ['5', '6', '7', '8', '9', '10'];
const WHEEL = SILK.slice(3);

/** Silk that floats around the shoulders. */
function silk({ build, robe, second, trim }: Look): string {
  const [x, y] = fitting(build).at(2, -150);
  const band =
    path(
      'M-100 -30C-80 -42 -72 -58 -76 -80C-114 -112 -106 -196 -58 -228C-28 -247 34 -247 64 -228C112 -196 120 -112 82 -80C78 -58 86 -42 106 -30' +
        'C84 -26 60 -44 65 -82C98 -114 94 -184 54 -212C28 -229 -22 -229 -48 -212C-88 -184 -92 -114 -59 -82C-54 -44 -78 -26 -100 -30Z',
      mix(robe, lighten(second, 0.2), 0.5),
      lined(2.2),
    ) + stroke('M-70 -86C-104 -114 -98 -188 -54 -220C-26 -238 32 -238 60 -220C104 -188 110 -114 76 -86', trim, 2);
  return place(place(band, { x: -2, y: 150 }), { x, y, scale: builds[build].trunk ** 0.7 });
}

/** A wheel of light behind the head. */
function wheel({ build, trim }: Look): string {
  const [x, y] = fitting(build).at(2, -150);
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
  { ...piece('wheel', 'chest', wheel(look)), skins: WHEEL, sharpness: 0.5 },
  { ...piece('silk', 'chest', silk(look)), skins: SILK, sharpness: 0.4 },
];
