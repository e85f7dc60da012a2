/*
 * Builds one clip of light per quality, from index 1 upwards, under keys such as lottery/lottery1.
 * The quality fixes colours, size and counts once, and the draw function then works from these and
 * the share of time. The glow comes lowest, then beams, rings and small stars.
 */
import type { Clip } from '#tools/figures/clips/Clip';
import { cel, contour, fading, glow, many, part, quick, show } from '#tools/figures/clips/paint';
import { darken, lighten, mix, qualities } from '#tools/pictures/drawing/colours';
import { circle, path, place, radialFrom } from '#tools/pictures/drawing/svg';

// The light in which a drawn item appears: the better it is, the more there is to see.

const RAYS = 'M0 0L-11 -150H11Z';

function reveal(quality: number): Clip {
  const colour = qualities[quality];
  const ink = {
    light: lighten(colour, 0.6),
    main: mix(colour, '#FFB84A', quality > 7 ? 0.2 : 0),
    dark: darken(colour, 0.5),
  };
  // Quality 5 gives a reach of 0.82, eleven rays, nine stars and a second ring; quality 1 gives
  // 0.66, seven rays, five stars and a single ring.
  const reach = 0.62 + quality * 0.04;
  const rays = 6 + quality;
  // The light is strongest at the foot of a beam and runs out to nothing towards its end, so the
  // beams have no hard tips.
  const light = radialFrom([0.5, 1, 1], [ink.light, 0, 0.9], [ink.main, 0.5, 0.6], [ink.main, 1, 0]);
  const draw = (share: number): string => {
    const open = quick(part(share, 0, 0.5));
    const beams = Array.from({ length: rays }, (_, i) => place(path(RAYS, light), { turn: (i * 360) / rays })).join('');
    const ring = (start: number): string => {
      const own = part(share, start, start + 0.7);
      return show(circle(0, 0, 110, 'none', contour({ ...ink, dark: ink.main }, 14 * (1.1 - own))), {
        scale: own ? (0.3 + 0.8 * quick(own)) * reach : 0,
        opacity: fading(own, 0.4),
      });
    };
    return (
      show(glow(140, ink, 0.8), { scale: reach * open, opacity: fading(share, 0.5) }) +
      show(beams, { scale: reach * (0.3 + 0.8 * open), turn: share * 30, opacity: fading(share, 0.55) }) +
      ring(0) +
      (quality > 4 ? ring(0.25) : '') +
      many(quality + 4, (i, random) => {
        const angle = (i / (quality + 4)) * 2 * Math.PI + random();
        const far = reach * (40 + 110 * quick(share) * (0.6 + random() * 0.5));
        return show(cel('M0 -18L5 -5L18 0L5 5L0 18L-5 5L-18 0L-5 -5Z', ink, 2.4), {
          x: Math.cos(angle) * far,
          y: Math.sin(angle) * far,
          turn: share * 80,
          scale: 0.5 + 0.6 * Math.sin(Math.PI * share),
          opacity: fading(share, 0.7),
        });
      })
    );
  };
  return { drawings: 10, draw };
}

/**
 * Slicing drops index 0, so i + 1 gets back the place in qualities.
 */
export const lotteries: Record<string, Clip> = Object.fromEntries(
  qualities.slice(1).map((_, i) => [`lottery/lottery${i + 1}`, reveal(i + 1)]),
);
