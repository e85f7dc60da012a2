/*
 * Draws effects around a body as SVG text, each a function of the share of time passed and an ink.
 * The functions keep nothing between calls: positions, sizes and opacity are worked out anew from
 * the share. Butterflies and souls hand their shapes to one orbit, while mist, whirl and ripples
 * lay out their own layers, the dark ones beneath the lighter.
 */
import { cel, contour, fading, glow, type Ink, many, part, quick, show } from '#tools/figures/clips/paint';
import type { Effect } from '#tools/figures/clips/strikes';
import { circle, d, place, stroke } from '#tools/pictures/drawing/svg';

// What moves around a body whose middle is (0, 0).

/** Places on a ring seen from the side, those in front larger. */
function orbit(count: number, share: number, draw: (index: number) => string, reach = 130): string {
  return many(count, (i, random) => {
    const angle = (i / count + share * 0.9) * 2 * Math.PI;
    // One sine gives both depth and height: at 1 a thing sits 34 lower and grows to scale 1.15, at
    // -1 it sits 34 higher and stays at 0.65.
    const near = Math.sin(angle);
    return show(draw(i), {
      x: Math.cos(angle) * reach * (0.7 + random() * 0.4),
      y: near * 34 + (random() - 0.5) * 190,
      scale: (0.9 + near * 0.25) * quick(part(share, 0, 0.3)),
      opacity: fading(share, 0.7),
    });
  });
}

/**
 * The flap squeezes both wings sideways towards the body, whose stroke lies outside that scaling
 * and keeps its width.
 */
const butterfly = (ink: Ink, flap: number): string =>
  place(
    cel('M0 0C-10 -44 -56 -48 -54 -14C-52 8 -20 10 0 4C-30 10 -34 40 -14 40C0 40 2 16 0 4Z', ink, 4) +
      place(cel('M0 0C-10 -44 -56 -48 -54 -14C-52 8 -20 10 0 4C-30 10 -34 40 -14 40C0 40 2 16 0 4Z', ink, 4), {
        scale: [-1, 1],
      }),
    { scale: [flap, 1] },
  ) + stroke('M0 -14V24M0 -14L-9 -30M0 -14L9 -30', ink.dark, 5);

export const butterflies: Effect = (share, ink) =>
  show(glow(150, ink), { opacity: fading(share, 0.6) * 0.7 }) +
  orbit(9, share, (i) =>
    place(butterfly(ink, 0.45 + 0.5 * Math.abs(Math.sin(share * 16 + i))), { turn: (i % 3) * 24 - 24 }),
  );

export const souls: Effect = (share, ink) =>
  show(glow(160, ink), { opacity: fading(share, 0.5) }) +
  orbit(7, share, (i) =>
    place(
      cel('M0 30C-34 30 -36 -12 -12 -26C0 -34 6 -48 30 -62C20 -40 38 -22 32 4C28 22 16 30 0 30Z', ink, 4) +
        circle(-8, 2, 6, ink.dark) +
        circle(12, 2, 6, ink.dark),
      { scale: i % 2 ? 1 : [-1, 1] },
    ),
  );

/** Puffs that swell and drift off, with one contour around them all. */
export const mist: Effect = (share, ink) => {
  // Called three times, so that the dark discs all lie beneath the main ones and show only as a
  // rim around the whole cloud. The layers match only while each pass gets the same random
  // numbers, so the calls to random must not depend on the layer.
  const puffs = (puff: (r: number) => string): string =>
    many(12, (i, random) => {
      const own = part(share, random() * 0.25, 0.8 + random() * 0.2);
      const angle = (i / 12) * 2 * Math.PI;
      // Puffs 0, 3, 6 and 9 go only 0.35 as far and fill the middle.
      const far = (30 + quick(own) * 96 * (0.6 + random() * 0.6)) * (i % 3 ? 1 : 0.35);
      return show(puff(40 + random() * 16), {
        x: Math.cos(angle) * far,
        y: Math.sin(angle) * far * 0.7,
        scale: own ? 0.4 + 0.7 * quick(own) : 0,
      });
    });
  return show(
    puffs((r) => circle(0, 0, r + 5, ink.dark)) +
      puffs((r) => circle(0, 0, r, ink.main)) +
      puffs((r) => circle(-r * 0.2, -r * 0.24, r * 0.62, ink.light, { opacity: 0.7 })),
    { opacity: 0.85 * fading(share, 0.5) },
  );
};

/** A whirl that narrows towards its foot. */
export const whirl: Effect = (share, ink) => {
  const grow = quick(part(share, 0, 0.35));
  return show(
    many(7, (i) => {
      // Band 0 is the foot, at y 110 with a full half width of 34; band 6 is the top, at -130 with
      // 148.
      const y = 110 - i * 40;
      const rx = (34 + i * 19) * grow;
      const shift = Math.sin(share * 14 + i * 0.9) * 12;
      const start = -1 + 0.5 * Math.sin(share * 26 + i * 1.7);
      const line = d`M${shift + rx * start} ${y - 6}C${shift - rx * 0.6} ${y + 22} ${shift + rx * 0.8} ${y + 26} ${shift + rx} ${y - 4}`;
      return stroke(line, ink.dark, 19) + stroke(line, ink.main, 11) + stroke(line, '#FFFFFF', 4);
    }),
    { opacity: fading(share, 0.7) },
  );
};

/** Arcs of wind or sound that run out from the middle. */
export const ripples: Effect = (share, ink) =>
  [0, 0.2, 0.4]
    .map((start) => {
      // The waves run from 0 to 0.6, 0.2 to 0.8 and 0.4 to 1, so the last one ends with the clip.
      const own = part(share, start, start + 0.6);
      return show(
        circle(0, 0, 140, 'none', contour(ink, 22 - own * 12)) +
          circle(0, 0, 140, 'none', contour({ ...ink, dark: ink.light }, 11 - own * 6)),
        {
          scale: own ? 0.15 + 0.95 * quick(own) : 0,
          opacity: fading(own, 0.5),
        },
      );
    })
    .join('') + show(glow(120, ink, 0.9), { opacity: fading(share, 0.3) });
