/*
 * Draws the weapons that cut, thrust or crush, and lists them by name with how each is fought with
 * and held. An entry's draw receives the wearer's colours, takes the ones it needs and returns SVG
 * text in which later shapes cover earlier ones. The grip is the origin and up is negative, so
 * tilt, front, back and secondGrip in the table all rely on the drawing keeping its grip there.
 * Pole weapons start with a shaft and lay their heads over its upper end.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { circle, path, place, rect, slanting, stroke } from '#tools/pictures/drawing/svg';
import { cloth, lined, shining, steel } from '#tools/pictures/figures/paint';
import { edged, grip, shaft, tassel } from '#tools/pictures/figures/weapons/materials';
import type { Colours, Weapon } from '#tools/pictures/figures/weapons/Weapon';

/**
 * Only the blade stretches with length; guard, grip and pommel stay put. At 112 the tip is at y
 * -112, the shoulders at -88 and the groove ends at -90. A length must stay above 50, or the
 * groove, which starts at -28, would run down instead of up.
 */
const sword = (metal: string, trim: string, length = 112): string =>
  path(
    `M-5.5 -18L-6 ${24 - length}Q-5 ${8 - length} 0 ${-length}Q5 ${8 - length} 6 ${24 - length}L5.5 -18Z`,
    edged(metal, 6),
    lined(2.2),
  ) +
  stroke(`M0 -28V${22 - length}`, darken(metal, 0.3), 1.4, 0.6) +
  path('M-16 -22Q0 -30 16 -22Q12 -14 0 -15Q-12 -14 -16 -22Z', trim, lined(2.2)) +
  grip(-15, 10) +
  circle(0, 13, 4.6, trim, lined(2));

const saber = ({ trim }: Colours): string =>
  path('M-5 -14C-8 -50 -2 -84 22 -112C24 -86 14 -50 6 -14Z', shining(steel), lined(2.2)) +
  stroke('M-1 -20C-3 -50 3 -76 16 -98', darken(steel, 0.35), 1.5, 0.6) +
  path('M-12 -18Q0 -24 13 -18L11 -11H-10Z', trim, lined(2)) +
  grip(-12, 14) +
  circle(0, 19, 5.5, 'none', { stroke: trim, 'stroke-width': 3 }) +
  tassel(0, 24);

/**
 * The blade curves towards positive x, which is why the second one of the pair is mirrored in the
 * table instead of merely tilted the other way.
 */
const shortBlade = ({ trim }: Colours): string =>
  path('M-4 -10C-6 -34 0 -58 18 -76C19 -54 12 -30 5 -10Z', shining(steel), lined(2.1)) +
  path('M-10 -12Q0 -18 11 -12L9 -6H-8Z', trim, lined(1.9)) +
  grip(-6, 14, '#3A4A5A') +
  circle(0, 16, 3.6, trim, lined(1.7));

const greatsword = ({ trim, dark }: Colours): string =>
  path('M-11 -20L-14 -104L0 -136L14 -104L11 -20Z', edged('#7C8C9A', 14), lined(2.4)) +
  path('M-3.5 -26L-4 -100L0 -110L4 -100L3.5 -26Z', darken('#7C8C9A', 0.35), { opacity: 0.55 }) +
  path('M-22 -26L0 -32L22 -26L17 -14H-17Z', shining(trim), lined(2.3)) +
  rect(-4.4, -15, 8.8, 40, 2, dark, lined(2.1)) +
  stroke('M-4 -6L4 -2M-4 4L4 8M-4 14L4 18', lighten(dark, 0.4), 1.5) +
  circle(0, 29, 6.4, shining(trim), lined(2.1));

/**
 * The foot of the point and the top of the tuft both lie at y -112, the number that spear also
 * hands to shaft. Move all three together or the head parts from its pole.
 */
const spearHead = (colour: string): string =>
  path('M0 -146C8 -132 9 -124 5 -112H-5C-9 -124 -8 -132 0 -146Z', edged(steel, 8), lined(2.2)) +
  path(
    'M-6 -112H6C14 -98 6 -88 12 -76C4 -80 0 -74 -4 -80C-8 -76 -10 -76 -13 -74C-6 -88 -14 -98 -6 -112Z',
    cloth(colour),
    lined(2),
  );

const spear = ({ robe }: Colours): string => shaft(-112, 92) + spearHead(robe);

const halberd = ({ trim, robe }: Colours): string =>
  shaft(-112, 92, '#5A3A32') +
  path('M0 -150C7 -136 8 -126 4 -114H-4C-8 -126 -7 -136 0 -150Z', edged(steel, 7), lined(2.2)) +
  path('M4 -118C16 -118 18 -136 26 -142C38 -120 36 -96 24 -78C18 -88 16 -100 4 -100Z', shining(steel), lined(2.2)) +
  path('M-4 -114L-26 -122L-20 -108L-4 -104Z', shining(steel), lined(2)) +
  rect(-5.5, -100, 11, 9, 2, trim, lined(1.8)) +
  tassel(0, -91, robe);

const glaive = ({ trim, robe }: Colours): string =>
  shaft(-92, 92, '#4A3230') +
  path('M-6 -90C-14 -112 -10 -146 22 -164C18 -152 22 -146 30 -142C28 -122 20 -104 8 -90Z', shining(steel), lined(2.3)) +
  stroke('M-3 -96C-8 -116 -4 -136 16 -152', darken(steel, 0.35), 1.6, 0.7) +
  path('M-8 -96Q-20 -102 -18 -116Q-8 -114 -5 -104Z', shining(steel), lined(1.9)) +
  path('M-10 -94Q0 -100 12 -94L7 -80H-6Z', shining(trim), lined(2)) +
  tassel(0, -80, robe);

/**
 * The three prongs and the socket are one outline, so no dark lines cross where they join. The
 * collar, from -102 to -94, comes last and hides the socket's lower edge at -100.
 */
const trident = ({ trim }: Colours): string =>
  shaft(-104, 92, '#9A6E42', 6.6) +
  path(
    'M-4 -100V-108C-18 -106 -22 -118 -21 -146C-16 -132 -14 -120 -4 -118V-154L0 -162L4 -154V-118C14 -120 16 -132 21 -146C22 -118 18 -106 4 -108V-100Z',
    shining('#8A9AA4'),
    lined(2.2),
  ) +
  rect(-5.5, -102, 11, 8, 2, trim, lined(1.8));

/**
 * The pale cutting edge repeats the blade's outer curve from 36 -118 to 32 -46 and returns on a
 * flatter one. Reshape both paths together, or the strip leaves the edge.
 */
const axe = ({ trim }: Colours): string =>
  shaft(-104, 40, '#6A4230', 7) +
  path('M-2 -98C14 -98 24 -114 36 -118C48 -92 46 -66 32 -46C24 -56 14 -64 -2 -64Z', shining('#8C9AA4'), lined(2.4)) +
  path('M36 -118C48 -92 46 -66 32 -46C38 -66 40 -92 36 -118Z', '#EAF1F4') +
  path('M-2 -94L-18 -88V-72L-2 -68Z', shining('#7C8A94'), lined(2.2)) +
  circle(10, -81, 4, trim, lined(1.7));

const maul = ({ trim }: Colours): string =>
  shaft(-96, 42, '#6A4A36', 9) +
  path(
    'M-30 -130L-34 -92L-26 -84H28L36 -94L32 -130L24 -136H-22Z',
    slanting('#C9C4B6', '#908C84', '#5E5C5C'),
    lined(2.5),
  ) +
  stroke('M-22 -136L-26 -84M-34 -92L-26 -96H28L36 -94M28 -96L24 -136', '#5E5C5C', 1.8, 0.7) +
  path('M-10 -124H12V-100H-10Z', 'none', { stroke: trim, 'stroke-width': 2.6, 'stroke-linejoin': 'round' }) +
  stroke('M1 -124V-100M-10 -112H12', trim, 2.2);

const mace = ({ trim }: Colours): string =>
  shaft(-42, 20, '#5A3A32', 6.5) +
  circle(0, -62, 24, shining(trim), lined(2.4)) +
  stroke('M0 -86Q-18 -62 0 -38M0 -86Q18 -62 0 -38M0 -86V-38', darken(trim, 0.45), 1.9, 0.8) +
  circle(0, -88, 4, trim, lined(1.8)) +
  circle(0, 22, 4, trim, lined(1.8));

/** A tall shield, full of arrows. */
const shield = ({ robe, trim }: Colours): string => {
  // Drawn along the x axis, from where it enters the shield at 0 to the feathers' end at 38. The
  // turns used here, 165 to 218, are near half a circle, so the feathers stick out to the left.
  const arrow = (x: number, y: number, turn: number): string =>
    place(
      rect(0, -1.4, 30, 2.8, 1.2, '#8A6A48', lined(1.5)) + path('M26 0L24 -5H34L38 0L34 5H24Z', '#F3EBD2', lined(1.5)),
      { x, y, turn },
    );
  return (
    path('M-30 -44Q0 -56 30 -44V14Q24 40 0 52Q-24 40 -30 14Z', shining('#8494A4'), lined(2.6)) +
    path('M-23 -37Q0 -46 23 -37V12Q18 32 0 42Q-18 32 -23 12Z', cloth(robe), lined(1.9)) +
    path('M0 -26L14 0L0 28L-14 0Z', shining(trim), lined(2)) +
    arrow(-8, -24, 200) +
    arrow(-16, 8, 165) +
    arrow(4, 26, 188) +
    arrow(12, -14, 218)
  );
};

/**
 * With satisfies, each entry is checked against Weapon while the table keeps its exact names as
 * keys, so a misspelt lookup fails to compile.
 */
export const blades = {
  sword: { draw: ({ trim, robe }) => sword(steel, trim) + tassel(0, 17, robe), fight: 'slash', tilt: 24 },
  frostSword: {
    // A tilt beyond 90 brings the tip below the hand: at 150 this blade of 124 ends about 107
    // under the grip. Metal and tassel keep their icy colours whatever the robe; only the trim
    // follows the wearer.
    draw: ({ trim }) => sword('#8CC6DE', trim, 124) + tassel(0, 17, '#BFE8F4'),
    fight: 'slash',
    tilt: 150,
    front: [56, -98],
  },
  ironSword: { draw: ({ dark }) => sword('#5E6A76', dark, 104), fight: 'slash', tilt: 24 },
  saber: { draw: saber, fight: 'slash', tilt: 18 },
  /** As long as a small person. */
  greatsword: {
    // Scaling about the grip carries the tip from -136 to about -218 and stretches the hilt from
    // -15..25 to -24..40. The secondGrip of 26 is given in the enlarged measure: it falls on the
    // scaled hilt but would miss the unscaled one.
    draw: (colours) => place(greatsword(colours), { scale: 1.6 }),
    fight: 'chop',
    tilt: 30,
    front: [50, -104],
    secondGrip: 26,
  },
  spear: { draw: spear, fight: 'thrust', tilt: 6, secondGrip: 34 },
  halberd: { draw: halberd, fight: 'thrust', tilt: 4, secondGrip: 34 },
  glaive: { draw: glaive, fight: 'chop', tilt: 4, secondGrip: 34 },
  trident: { draw: trident, fight: 'thrust', tilt: 6, secondGrip: 34 },
  axe: { draw: axe, fight: 'chop', tilt: 14, secondGrip: 30 },
  maul: { draw: maul, fight: 'chop', tilt: 14, secondGrip: 30 },
  maces: { draw: mace, fight: 'twin', tilt: 22, other: { draw: mace, tilt: -34 } },
  blades: {
    draw: shortBlade,
    fight: 'twin',
    tilt: 30,
    other: { draw: (colours) => place(shortBlade(colours), { scale: [-1, 1] }), tilt: -40 },
  },
  shield: {
    // At 78 the blade's shoulders sit at -54 and its tip at -78, with guard and hilt as large as
    // on the full sword.
    draw: ({ trim }) => sword(steel, trim, 78),
    fight: 'guard',
    tilt: 28,
    back: [-40, -86],
    other: { draw: shield, tilt: 0 },
  },
} satisfies Record<string, Weapon>;
