/*
 * Draws blows on a body as SVG markup, each for a given share of its course from 0 to 1 and an
 * ink. Effects keep no state: part splits the share into stages, quick shapes the growth and
 * fading dims the end. The builders cuts and sparks return effects themselves, and larger blows
 * call sparks with a share of their own.
 */
import { cel, contour, fading, glow, type Ink, inks, many, part, quick, show } from '#tools/figures/clips/paint';
import { circle, d, ellipse, path, place, rect, stroke } from '#tools/pictures/drawing/svg';

// Blows. What strikes the body has its middle at (0, 0); what comes from above ends there.

export type Effect = (share: number, ink: Ink) => string;

/**
 * Lies level and centred near (0, 0), so cuts and claw set its direction by turn alone.
 */
const crescent = (ink: Ink): string =>
  cel('M-150 52C-110 -44 60 -92 152 -40C78 -44 -44 -6 -150 52Z', ink) +
  path('M-104 22C-60 -30 50 -62 116 -38C54 -38 -30 -14 -104 22Z', '#FFFFFF');

/**
 * At share 0 all sparks lie on one spot at full size, which is why cuts and fallingSword hide them
 * until their own stage begins.
 */
const sparks =
  (count: number, reach: number): Effect =>
  (share, ink) =>
    many(count, (i, random) => {
      // The random part stays below the gap between directions, 40 degrees for nine sparks, so
      // they keep their order.
      const turn = (i * 360) / count + random() * 30;
      const far = quick(share) * reach * (0.7 + random() * 0.5);
      const angle = (turn * Math.PI) / 180;
      // The diamond is longest from top to bottom, while angle 0 points right; the extra 90
      // degrees lay it along its flight.
      return show(cel('M0 -16L7 0L0 16L-7 0Z', ink, 3.5), {
        x: Math.cos(angle) * far,
        y: Math.sin(angle) * far,
        turn: turn + 90,
        scale: 1.2 - share * 0.7,
        opacity: fading(share, 0.6),
      });
    });

/** Cuts one after another, each from its own side. */
const cuts =
  (turns: number[]): Effect =>
  (share, ink) =>
    turns
      .map((turn, i) => {
        // The cuts overlap: of two, the first runs from 0 to 0.7 and the second from 0.2 to 0.85.
        const own = part(share, (i * 0.4) / turns.length, 0.7 + (i * 0.3) / turns.length);
        // A height of 0 hides a cut whose turn has not come; without that test it would wait at
        // its thickest, 1.15.
        return show(crescent(ink), {
          turn,
          x: (quick(own) - 0.8) * 40,
          scale: [0.35 + 0.75 * quick(own), own ? 1.15 - own * 0.75 : 0],
          opacity: fading(own, 0.55),
        });
      })
      .join('') + show(sparks(7, 130)(part(share, 0.25, 1), ink), { opacity: share > 0.25 ? 1 : 0 });

export const slash = cuts([-24]);
/**
 * 212 is 180 + 32, the mirrored slant of -32 struck from the opposite side.
 */
export const cross = cuts([-32, 212]);
export const flurry = cuts([-20, 196, 62, 250]);

/** Three scratches side by side. */
export const claw: Effect = (share, ink) =>
  [-46, 0, 46]
    .map((y, i) => {
      const own = part(share, i * 0.06, 0.7 + i * 0.06);
      return show(crescent(ink), {
        x: -y * 0.3,
        y,
        turn: 58,
        scale: [0.2 + 0.8 * quick(own), own ? 0.8 - own * 0.35 : 0],
        opacity: fading(own, 0.6),
      });
    })
    .join('');

const star =
  'M0 -120L18 -40L78 -88L46 -20L124 6L42 24L70 92L14 44L-14 122L-26 42L-92 76L-46 18L-124 -10L-46 -26L-76 -88L-18 -44Z';

/**
 * The ring thins from 12 to 2 while it grows; 1.2 keeps its width above zero at the end.
 */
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

/**
 * Both shapes end at (0, 0), so swapping them leaves the point of impact in place.
 */
const bolts = [
  'M-10 -340L-46 -196L-14 -202L-48 -86L-16 -90L0 0L22 -116L-8 -112L30 -224L0 -218L30 -340Z',
  'M36 -340L4 -214L36 -222L-10 -96L18 -102L0 0L46 -122L20 -116L66 -236L38 -230L72 -340Z',
];

/**
 * The shape changes with each sixth of the share: 0.1 takes the first, 0.2 the second.
 */
export const thunderbolt: Effect = (share, ink) =>
  show(glow(170, ink), { scale: [1, 0.5], opacity: fading(share, 0.4) }) +
  show(path(bolts[Math.floor(share * 6) % 2], '#FFFFFF', contour(ink, 7)), {
    opacity: share < 0.7 ? 1 : fading(share, 0.7),
  }) +
  show(cel(star, ink) + place(path(star, '#FFFFFF'), { scale: 0.6 }), {
    scale: [0.7 + 0.4 * quick(share), 0.4 + 0.2 * quick(share)],
    turn: share * 60,
    opacity: fading(share, 0.5),
  });

const greatSword = (ink: Ink): string =>
  cel('M-24 -150V-18L0 36L24 -18V-150Z', ink) +
  path('M-5 -146V-10L0 10L5 -10V-146Z', '#FFFFFF') +
  cel('M-62 -168Q0 -146 62 -168L56 -142Q0 -124 -56 -142Z', inks.gold) +
  rect(-9, -226, 18, 62, 5, '#7A3A34', contour(inks.blood)) +
  circle(0, -234, 14, inks.gold.main, contour(inks.gold));

/** A great sword falls and stays in the ground. */
export const fallingSword: Effect = (share, ink) => {
  // Squaring makes the sword speed up: halfway through the fall it has covered a quarter of the
  // way.
  const fall = part(share, 0, 0.35) ** 2;
  // Stays 0 during the fall and so holds back the ring, the wobble and the sparks until the sword
  // is down.
  const landed = part(share, 0.35, 1);
  return (
    show(ellipse(0, 14, 130, 30, 'none', contour({ ...ink, dark: ink.main }, 14 * (1.1 - landed))), {
      scale: 0.3 + quick(landed),
      opacity: landed && fading(landed, 0.5),
    }) +
    show(greatSword(ink), {
      y: -220 * (1 - fall),
      turn: landed ? Math.sin(landed * 20) * 4 * (1 - landed) : 0,
      opacity: fading(share, 0.75),
    }) +
    show(sparks(9, 150)(landed, ink), { y: 10, scale: [1, 0.6], opacity: landed ? 1 : 0 })
  );
};

/** A sigil drawn in the air that flashes up. */
export const seal: Effect = (share, ink) => {
  const open = quick(part(share, 0, 0.45));
  const line = contour(ink, 14);
  const light = { ...line, stroke: ink.light, 'stroke-width': 6 };
  const square = d`M-76 -76H76V76H-76Z`;
  // Called once per edge, so that the complete dark figure lies under the light one and no dark
  // line crosses a light one.
  const lines = (edge: object): string =>
    circle(0, 0, 118, 'none', { ...edge }) +
    place(path(square, 'none', { ...edge }), { turn: 45 }) +
    path(square, 'none', { ...edge }) +
    circle(0, 0, 40, 'none', { ...edge });
  // The star swells from nothing at 0.4 to 0.6 of its size at 0.7 and is gone again at 1.
  return (
    show(glow(150, ink, 0.7), { opacity: fading(share, 0.6) * open }) +
    show(lines(line) + lines(light), { turn: 120 * share, scale: 0.3 + 0.75 * open, opacity: fading(share, 0.65) }) +
    show(cel(star, ink), { scale: 0.6 * Math.sin(Math.PI * part(share, 0.4, 1)), turn: share * 40 })
  );
};

/** Bonds that draw together around the body. */
export const bonds: Effect = (share, ink) => {
  const tight = quick(part(share, 0, 0.5));
  const ring = (y: number, turn: number): string => {
    const [rx, ry] = [170 - 96 * tight, 44 - 20 * tight];
    // Both halves run from left to right; the sweep flag sends the front one below and the back
    // one above.
    const half = (front: boolean): string => d`M${-rx} 0A${rx} ${ry} 0 0 ${front ? 0 : 1} ${rx} 0`;
    // The front half comes last and is thicker, so it covers the joints and seems nearer.
    return place(
      stroke(half(false), ink.dark, 15) +
        stroke(half(false), ink.main, 7) +
        stroke(half(true), ink.dark, 19) +
        stroke(half(true), ink.light, 9),
      { y, turn },
    );
  };
  return show(ring(-62, 12) + ring(0, -10) + ring(60, 8), {
    opacity: fading(share, 0.7),
    scale: 1 + 0.06 * Math.sin(share * 30),
  });
};
