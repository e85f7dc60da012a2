/*
 * Draws effects that rise from the ground or fall onto it, as SVG text for a share of time and an
 * ink. Two factories serve several of them: row takes a shape and lets copies grow side by side,
 * rain takes a thing and drops copies with a ripple where each lands. The other effects place
 * their own shapes, some over the same flat, widening ring. Up is negative y, so shapes that stand
 * have their feet near 0 and grow upwards when stretched.
 */
import { cel, contour, fading, glow, type Ink, inks, many, part, quick, show } from '#tools/figures/clips/paint';
import type { Effect } from '#tools/figures/clips/strikes';
import { circle, d, ellipse, path, place, stroke } from '#tools/pictures/drawing/svg';

// What comes out of the ground or falls on it. (0, 0) lies on the ground.

const ring = (share: number, ink: Ink): string =>
  show(ellipse(0, 0, 150, 42, 'none', contour({ ...ink, dark: ink.main }, 16 * (1.1 - share))), {
    scale: 0.25 + 0.85 * quick(share),
    opacity: fading(share, 0.5),
  });

/** Things that shoot up side by side, the middle ones first and highest. */
const row =
  (shape: (ink: Ink, index: number) => string, count: number): Effect =>
  (share, ink) =>
    show(glow(170, ink), { scale: [1, 0.35], opacity: fading(share, 0.5) }) +
    many(count, (i, random) => {
      // Side runs evenly from left to right and is 0 in the middle; with seven copies it goes from
      // -0.857 to 0.857.
      const side = ((i + 0.5) / count) * 2 - 1;
      // Start and end shift by the same amount, so each copy has 0.75 of the time: the middle one
      // runs from 0 to 0.75, the outermost of seven from about 0.21 to 0.96.
      const own = part(share, Math.abs(side) * 0.25, 0.75 + Math.abs(side) * 0.25);
      const height = (1.15 - Math.abs(side) * 0.55) * (0.85 + random() * 0.3);
      // Growth is done after 0.4 of the copy's own time, because own is multiplied by 2.5 and held
      // at 1.
      return show(shape(ink, i), {
        x: side * 135,
        y: 14 - Math.abs(side) * 12 + (i % 2) * 10,
        turn: side * 24,
        scale: [0.8 + random() * 0.3, own ? height * quick(Math.min(1, own * 2.5)) : 0],
        opacity: fading(own, 0.7),
      });
    });

export const spikes = row(
  (ink) =>
    cel('M-26 0L-14 -108L2 -190L18 -96L28 0Z', ink) +
    path('M-12 -8L-6 -102L2 -160L4 -8Z', '#FFFFFF', { opacity: 0.75 }),
  7,
);

export const rocks = row(
  (ink) =>
    cel('M-34 0L-30 -44L-8 -84L22 -66L36 -18L32 0Z', ink) +
    path('M-30 -44L-8 -84L22 -66L-4 -52Z', '#FFFFFF', { opacity: 0.4 }),
  8,
);

const tongue = (ink: Ink): string =>
  cel(
    'M0 8C-46 0 -46 -60 -16 -92C-18 -70 -6 -66 -2 -84C2 -116 -10 -140 6 -176C12 -134 48 -100 44 -50C42 -14 26 8 0 8Z',
    ink,
  ) + path('M2 0C-20 -6 -20 -38 -4 -56C0 -38 10 -44 10 -66C26 -46 26 -8 2 0Z', '#FFF6D0');

export const flames: Effect = (share, ink) =>
  show(glow(180, ink), { scale: [1, 0.5], opacity: fading(share, 0.6) }) +
  many(7, (i, random) => {
    const x = (i - 3) * 42;
    // The 2.1 between neighbours sets them out of step, so the fire does not sway as one.
    const flicker = Math.sin(share * 22 + i * 2.1);
    const height = quick(part(share, 0, 0.35)) * (1.15 - Math.abs(i - 3) * 0.18) * (0.85 + random() * 0.25);
    return show(tongue(ink), {
      x,
      y: (i % 2) * 10,
      turn: flicker * 6,
      scale: [0.85 * (i % 2 ? -1 : 1), height * (1 + flicker * 0.08)],
      opacity: fading(share, 0.7),
    });
  });

/** Leaves of light rise out of a ring. */
export const blessing: Effect = (share, ink) =>
  show(ellipse(0, 0, 150, 40, ink.light, { opacity: 0.35 }), {
    scale: quick(part(share, 0, 0.3)),
    opacity: fading(share, 0.6),
  }) +
  ring(share, ink) +
  ring(part(share, 0.25, 1), ink) +
  many(13, (i, random) => {
    const own = part(share, random() * 0.4, 0.6 + random() * 0.4);
    // Copies 0, 3, 6, 9 and 12 are upright crosses; the leaves between them sway as they rise.
    const leaf = i % 3 ? cel('M0 -24C18 -12 18 12 0 26C-18 12 -18 -12 0 -24Z', ink, 4) : cross(ink);
    return show(leaf, {
      x: (random() - 0.5) * 250,
      y: 10 - own * (150 + random() * 90),
      turn: i % 3 ? Math.sin(own * 7 + i) * 40 : 0,
      scale: own ? 0.7 + 0.4 * Math.sin(own * 3) : 0,
      opacity: fading(own, 0.6),
    });
  });
/**
 * Blessing uses this constant from above its definition, which works only because its body runs
 * after the module has loaded.
 */
const cross = (ink: Ink): string => cel('M-8 -24H8V-8H24V8H8V24H-8V8H-24V-8H-8Z', ink, 4);

/** A flower of light opens. */
export const lotus: Effect = (share, ink) => {
  const open = quick(part(share, 0, 0.5));
  const petal = cel('M0 8C-46 -8 -46 -74 0 -126C46 -74 46 -8 0 8Z', ink) + stroke('M0 -92V-14', ink.dark, 3, 0.5);
  // The petals turn about their feet near (0, 0) and fan out from upright as open grows. Later
  // turns lie on top, so the lists go from the outer pairs inwards.
  const petals = (turns: number[], y: number, scale: number): string =>
    turns.map((turn) => place(petal, { y, turn: turn * open, scale: scale * (0.4 + 0.6 * open) })).join('');
  return (
    ring(share, ink) +
    show(glow(170, ink, 0.8), { y: -40, opacity: fading(share, 0.6) }) +
    show(petals([-62, 62, -34, 34, 0], -6, 1.15) + petals([-88, 88, -50, 50, -17, 17], 10, 0.95), {
      opacity: fading(share, 0.75),
      y: -10 * open,
    })
  );
};

/** A wave that rolls through. */
export const wave: Effect = (share, ink) => {
  const curl =
    cel('M-170 20C-150 -60 -90 -150 10 -152C70 -150 104 -112 96 -76C84 -98 50 -104 32 -84C10 -58 44 -10 120 20Z', ink) +
    path('M-110 8C-96 -56 -50 -112 14 -126C-10 -96 -26 -46 10 8Z', ink.light) +
    stroke('M-40 -132Q20 -160 70 -132M-90 -84Q-64 -124 -34 -138', '#FFFFFF', 10);
  // The wave travels from x -110 to 90. Its height peaks at 1.15 near share 0.48 and is down to
  // 0.25 from about 0.95 on, where the product is held at 1 so that the sine cannot go below 0.
  return (
    show(curl, {
      x: -110 + 200 * share,
      scale: [1, 0.25 + 0.9 * Math.sin(Math.PI * Math.min(1, share * 1.05))],
      opacity: fading(share, 0.75),
    }) +
    many(8, (_, random) => {
      const own = part(share, 0.2 + random() * 0.3, 1);
      return show(circle(0, 0, 11, ink.light, contour(ink, 4)), {
        x: -60 + own * 170 * random() + share * 80,
        y: -130 * Math.sin(own * 3) * (0.5 + random()),
        scale: own ? 1 - own * 0.5 : 0,
        opacity: fading(own, 0.7),
      });
    })
  );
};

/**
 * Falling things point down with their tips a little below 0, so that they meet the ground where
 * they are placed. Arrow and blade have fixed inks and are built once as text; petal and starlet
 * take the effect's ink.
 */
const arrow =
  path('M-4 -120H4V-14H-4Z', '#8A6040', contour(inks.earth, 3)) +
  cel('M-13 -22L0 12L13 -22L0 -14Z', inks.steel, 4) +
  path('M0 -96L-16 -112V-140L0 -124L16 -140V-112Z', '#FFF6E0', contour(inks.blood, 3));
const blade =
  cel('M-11 -92V-18L0 12L11 -18V-92Z', inks.steel, 4) +
  cel('M-26 -104H26V-92H-26Z', inks.gold, 4) +
  path('M-5 -132H5V-104H-5Z', '#7A3A34', contour(inks.blood, 3));
const petal = (ink: Ink): string => cel('M0 -24C22 -10 16 18 0 26C-16 18 -22 -10 0 -24Z', ink, 4);
const starlet = (ink: Ink): string =>
  path('M0 -150L-9 -10H9Z', ink.main, { opacity: 0.45 }) +
  cel('M0 -28L8 -8L30 -6L13 8L19 30L0 17L-19 30L-13 8L-30 -6L-8 -8Z', ink, 4);

/** Things that rain down, one after another. */
const rain =
  (thing: (ink: Ink) => string, lean: number, count = 12): Effect =>
  (share, ink) =>
    ring(part(share, 0.3, 1), ink) +
    many(count, (i, random) => {
      // Starts spread over 0.55, and a fall and a landing take 0.25 each, so the last of them ends
      // about when the clip does.
      const start = (i / count) * 0.55;
      const fall = part(share, start, start + 0.25);
      const landed = part(share, start + 0.25, start + 0.5);
      const [x, y] = [(random() - 0.5) * 290, (random() - 0.5) * 50];
      // The sideways offset follows the lean, so a thing flies along its own axis: at 18 degrees
      // it starts about 107 to the right and 330 above its landing place.
      const slant = Math.tan((lean * Math.PI) / 180) * 330 * (1 - fall);
      return (
        show(thing(ink), {
          x: x + slant,
          y: y - 330 * (1 - fall),
          turn: lean,
          scale: fall ? 0.9 : 0,
          opacity: fading(landed, 0.4),
        }) +
        show(ellipse(0, 0, 34, 9, 'none', contour({ ...ink, dark: ink.light }, 5)), {
          x,
          y: y + 10,
          scale: landed,
          opacity: landed && fading(landed, 0.3),
        })
      );
    });

export const arrowRain = rain(() => arrow, 18);
export const swordRain = rain(() => blade, 8, 9);
export const petalRain = rain(petal, 30, 16);
export const starRain = rain(starlet, 22, 9);

/** A disc of light comes down from above. */
export const moonfall: Effect = (share, ink) => {
  // The first half lowers the disc from y -290 towards -80, the second widens the ring and fades
  // the disc.
  const fall = part(share, 0, 0.5);
  const landed = part(share, 0.5, 1);
  const rays = many(10, (i) =>
    place(path('M-9 -96L0 -150L9 -96Z', ink.light, contour(ink, 4)), { turn: i * 36 + share * 60 }),
  );
  const disc =
    glow(190, ink, 0.7) +
    rays +
    circle(0, 0, 84, ink.main, contour(ink)) +
    circle(-10, -10, 62, ink.light) +
    circle(-26, -26, 16, '#FFFFFF');
  return (
    show(path(d`M-70 ${-330}H70L140 0H-140Z`, ink.light, { opacity: 0.3 }), { opacity: fading(share, 0.5) * fall }) +
    show(disc, { y: -290 + 210 * quick(fall), scale: 0.75 + 0.3 * landed, opacity: fading(landed, 0.4) }) +
    ring(landed, ink)
  );
};
