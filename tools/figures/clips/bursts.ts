/*
 * Draws an explosion and a row of fire as SVG text for a given share of time and an ink. The burst
 * stacks glow, jagged star, widening ring and flying sparks in that order, so the sparks lie on
 * top. It spreads from its middle at (0, 0), whereas the flames stand with their feet near y 0.
 */
import { cel, contour, fading, glow, type Ink, many, part, quick, show } from '#tools/figures/clips/paint';
import { circle, path, place } from '#tools/pictures/drawing/svg';

type Effect = (share: number, ink: Ink) => string;

const sparks =
  (count: number, reach: number): Effect =>
  (share, ink) =>
    many(count, (i, random) => {
      // Nine sparks stand 40 degrees apart and the random part stays below 30, so they do not swap
      // places.
      const turn = (i * 360) / count + random() * 30;
      const far = quick(share) * reach * (0.7 + random() * 0.5);
      const angle = (turn * Math.PI) / 180;
      // The spark is drawn upright, so the extra quarter turn points its long axis along its
      // flight.
      return show(cel('M0 -16L7 0L0 16L-7 0Z', ink, 3.5), {
        x: Math.cos(angle) * far,
        y: Math.sin(angle) * far,
        turn: turn + 90,
        scale: 1.2 - share * 0.7,
        opacity: fading(share, 0.6),
      });
    });

const star =
  'M0 -120L18 -40L78 -88L46 -20L124 6L42 24L70 92L14 44L-14 122L-26 42L-92 76L-46 18L-124 -10L-46 -26L-76 -88L-18 -44Z';

export const burst: Effect = (share, ink) =>
  show(glow(150, ink), { opacity: fading(share, 0.2) }) +
  show(cel(star, ink) + place(path(star, '#FFFFFF'), { scale: 0.55 }), {
    scale: 0.35 + 0.8 * quick(part(share, 0, 0.5)),
    turn: share * 25,
    opacity: fading(share, 0.45),
  }) +
  show(circle(0, 0, 100, 'none', contour({ ...ink, dark: ink.light }, 10 * (1.2 - share))), {
    scale: 0.4 + quick(share),
    opacity: fading(share, 0.5),
  }) +
  sparks(9, 150)(share, ink);

const tongue = (ink: Ink): string =>
  cel(
    'M0 8C-46 0 -46 -60 -16 -92C-18 -70 -6 -66 -2 -84C2 -116 -10 -140 6 -176C12 -134 48 -100 44 -50C42 -14 26 8 0 8Z',
    ink,
  ) + path('M2 0C-20 -6 -20 -38 -4 -56C0 -38 10 -44 10 -66C26 -46 26 -8 2 0Z', '#FFF6D0');

export const flames: Effect = (share, ink) =>
  show(glow(180, ink), { scale: [1, 0.5], opacity: fading(share, 0.6) }) +
  many(7, (i, random) => {
    const x = (i - 3) * 42;
    const flicker = Math.sin(share * 22 + i * 2.1);
    // The middle tongue is tallest, with 1.15 before the random part, and the outermost ones get
    // 0.61.
    const height = quick(part(share, 0, 0.35)) * (1.15 - Math.abs(i - 3) * 0.18) * (0.85 + random() * 0.25);
    return show(tongue(ink), {
      x,
      y: (i % 2) * 10,
      turn: flicker * 6,
      scale: [0.85 * (i % 2 ? -1 : 1), height * (1 + flicker * 0.08)],
      opacity: fading(share, 0.7),
    });
  });
