/*
 * Builds the pictures of goods as strings of SVG markup, each painter joining its parts with plus
 * signs. SVG paints in the order of the markup, so a later part covers an earlier one, and the
 * order of the terms decides what lies in front. Coordinates refer to a box of 100 by 100, which
 * the caller scales. Painters that take a material colour some parts with its metal, cloth or gem;
 * the others use fixed colours and look the same whatever they are given. No state is kept between
 * calls, but the gradients declared at the top are shared by several painters.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import {
  between,
  circle,
  downward,
  ellipse,
  halo,
  path,
  place,
  radial,
  radialFrom,
  rect,
  slanting,
  stroke,
} from '#tools/pictures/drawing/svg';
import {
  contour,
  fittings,
  gemstone,
  lined,
  type Painter,
  shaded,
  shadedDown,
  sheen,
  turned,
} from '#tools/pictures/items/paint';

// What lies in a bag: money, materials, pills, books, charms.

const red = downward('#E8634A', '#9C2B22');
/**
 * Both the scroll and the recipe use this fill, so a change here shows on both. The book's label
 * has lighter and darker tones of its own.
 */
const parchment = downward('#FFF8E6', '#EBD6AA');

// Money

export const coin: Painter = () =>
  circle(50, 50, 42, contour) +
  circle(50, 50, 39, slanting('#FFF3B8', '#F2BE4E', '#B8741F')) +
  circle(50, 50, 30, slanting('#E09A34', '#FFD978')) +
  rect(39, 39, 22, 22, 2, '#7A4A17') +
  rect(41.5, 41.5, 19.5, 19.5, 1, '#4A2A10') +
  stroke('M50 24V33M50 67V76M24 50H33M67 50H76', '#9A5A1A', 5) +
  stroke('M20 38Q28 20 46 15', '#ffffff', 4, 0.8);

/**
 * The full outline comes first, then a white veil over the left and middle facets and a dark one
 * over the right, which makes the light fall from the left. Corners such as 34 42 and 50 94 are
 * repeated in the veils and in the edge lines, so moving a corner means changing it in each of
 * them.
 */
export const diamond: Painter = () => {
  // Every tint of the stone itself is derived from this one value. It is fixed here and not taken
  // from the material's gem, so the currency keeps its colour everywhere.
  const blue = '#58C8F5';
  return (
    path('M24 16H76L96 42L50 94L4 42Z', downward(lighten(blue, 0.55), blue, darken(blue, 0.3)), lined(3.4)) +
    path('M24 16L34 42L50 94L4 42ZM34 42H66L50 94Z', '#ffffff', { opacity: 0.16 }) +
    path('M76 16L66 42L50 94L96 42Z', darken(blue, 0.5), { opacity: 0.22 }) +
    stroke('M4 42H96M24 16L34 42L50 16L66 42L76 16M34 42L50 94L66 42', darken(blue, 0.38), 2, 0.6) +
    sheen('M28 20H46L36 36Z')
  );
};

/** A boat-shaped ingot. */
export const ingot: Painter = () =>
  ellipse(50, 34, 22, 20, slanting('#FFF6C8', '#F2BE4E', '#C9832A'), lined()) +
  path(
    'M4 30Q10 42 26 44Q50 50 74 44Q90 42 96 30Q98 62 78 80Q50 90 22 80Q2 62 4 30Z',
    slanting('#FFF0B0', '#EFB546', '#A9691F'),
    lined(),
  ) +
  stroke('M14 48Q20 66 34 74', '#ffffff', 4, 0.75) +
  stroke('M36 34Q40 22 50 20', '#ffffff', 3.4, 0.8) +
  stroke('M30 58Q50 66 70 58', '#8A5216', 2.6, 0.55);

// Materials

export const crystal: Painter = () => {
  // The two side shards are darkened a little, by 0.1 and 0.15, and painted first, so that they
  // recede behind the brighter middle shard, which overlaps them.
  const jade = '#7FE8D4';
  return (
    path('M16 60L26 34L40 44L44 88L22 84Z', shaded(darken(jade, 0.1)), lined()) +
    path('M58 52L76 36L88 58L80 86L58 90Z', shaded(darken(jade, 0.15)), lined()) +
    path(
      'M36 24L52 4L68 24L66 84L50 96L36 84Z',
      between([34, 0], [70, 90], lighten(jade, 0.75), [lighten(jade, 0.25), 0.45], darken(jade, 0.25)),
      lined(),
    ) +
    stroke('M36 24L51 32L68 24M51 32L50 95', darken(jade, 0.35), 2, 0.55) +
    sheen('M42 22L50 11L49 27Z')
  );
};

/** A bee that knows the way to herbs. */
export const bee: Painter = () =>
  path('M52 40C40 6 10 8 12 30C14 46 38 50 52 44Z', slanting('#FFFFFF', '#BFE3F0'), lined(2.6)) +
  path('M54 40C56 4 88 2 90 24C90 42 68 50 54 44Z', slanting('#FFFFFF', '#A9D3E8'), lined(2.6)) +
  path(
    'M18 62C18 44 40 36 58 40C80 44 92 58 88 72C82 88 52 90 34 82C24 78 18 72 18 62Z',
    slanting('#FFE98A', '#F2B63A', '#B8741F'),
    lined(),
  ) +
  stroke('M46 42C40 54 42 72 50 84M62 43C56 56 58 74 66 84M76 50C72 60 73 72 78 80', '#3A2414', 7) +
  circle(30, 60, 4.6, '#3A2414') +
  circle(28.6, 58.4, 1.6, '#ffffff') +
  stroke('M26 46Q18 36 8 40M32 42Q28 30 18 28', '#3A2414', 3.4);

/**
 * Only the position differs between the three logs, so their shape is written once and shifted.
 */
export const wood: Painter = () => {
  // The point x, y is the middle of the cut end on the left. The body reaches 15 up and down from
  // it, and the arc's height radius of 15 matches that span of 30, so it closes the right side
  // with exactly half an ellipse that bulges by 9. A log at x 34 therefore ends at 34 + 54 + 9 =
  // 97, just inside the box.
  const log = (x: number, y: number): string =>
    path(
      `M${x} ${y - 15}H${x + 54}A9 15 0 0 1 ${x + 54} ${y + 15}H${x}Z`,
      downward('#C98A52', '#8A5430', '#5E3620'),
      lined(),
    ) +
    stroke(`M${x + 16} ${y - 5}H${x + 44}M${x + 22} ${y + 6}H${x + 50}`, '#4E2C1A', 2.4, 0.55) +
    ellipse(x, y, 10, 15, slanting('#FFE6BC', '#DDAF72'), lined()) +
    ellipse(x, y, 5, 8, 'none', { stroke: '#A9713E', 'stroke-width': 2 });
  // The upper log rests on the pile: its lower edge is 42 + 15 = 57, which is the upper edge of
  // the first log, 72 - 15. The second log is painted over the first and so lies in front of it.
  return log(18, 72) + log(34, 76) + log(24, 42);
};

/** A bowl heaped with rice. */
export const food: Painter = () =>
  path('M14 48Q16 18 50 16Q84 18 86 48Z', radialFrom([0.4, 0.3, 0.8], '#FFFFFF', '#F1E8D2'), lined()) +
  stroke('M30 34l6 -3M44 26l6 2M60 32l6 -2M36 42l6 -1M54 42l6 2M72 42l4 1', '#CDB98E', 3) +
  path('M6 46H94Q92 78 66 88H34Q8 78 6 46Z', downward('#6FBDB4', '#2F8078', '#16494C'), lined()) +
  path('M32 86H68L64 95H36Z', fittings, lined(2.4)) +
  stroke('M8 54Q50 64 92 54', '#F3D58A', 3) +
  stroke('M18 60Q22 72 32 78', '#ffffff', 3.4, 0.6);

/** Bars of pale blue metal. */
export const mithril: Painter = () => {
  // The point x, y is the left end of the front edge: the top face rises 20 above it and the front
  // face drops 14 below. The ends of the gradient are computed from the same point, so that each
  // bar carries the same light wherever it lies.
  const bar = (x: number, y: number): string =>
    path(
      `M${x} ${y}L${x + 10} ${y - 20}H${x + 36}L${x + 46} ${y}V${y + 14}H${x}Z`,
      between([x, y - 20], [x + 46, y + 14], '#F4FDFF', '#9CCBE0', '#4F7FA8'),
      lined(),
    ) +
    stroke(`M${x} ${y}H${x + 46}`, '#3A6488', 2, 0.7) +
    sheen(`M${x + 7} ${y - 4}L${x + 13} ${y - 16}H${x + 20}L${x + 14} ${y - 4}Z`);
  // The lower bars cover 3 to 49 and 51 to 97, which leaves a gap of 2. The third stands on them
  // exactly, since its bottom at 42 + 14 = 56 is their top at 76 - 20.
  return bar(3, 76) + bar(51, 76) + bar(27, 42);
};

/**
 * The drop's round bottom is one arc from x 82 to x 18. Its radius of 32 is half that distance, so
 * it is exactly a half ellipse reaching down to 66 + 30 = 96. If the ends are moved, the radius
 * has to follow.
 */
export const water: Painter = () =>
  path(
    'M50 4C66 30 82 48 82 66A32 30 0 0 1 18 66C18 48 34 30 50 4Z',
    slanting('#E9FDFF', '#58C8F5', '#2A78C0'),
    lined(),
  ) +
  stroke('M30 64Q32 78 44 82', '#ffffff', 5, 0.8) +
  ellipse(42, 42, 4, 9, '#ffffff', { opacity: 0.7 });

// Pills and vessels

export const pill: Painter = ({ gem }) =>
  circle(50, 52, 36, contour) +
  circle(
    50,
    52,
    33,
    radialFrom([0.36, 0.3, 0.8], lighten(gem, 0.85), [lighten(gem, 0.3), 0.3], [gem, 0.6], darken(gem, 0.45)),
  ) +
  stroke('M26 62Q36 48 50 58Q64 68 76 50', '#ffffff', 3.2, 0.5) +
  stroke('M30 46Q44 34 60 44', '#ffffff', 2.4, 0.4) +
  place(ellipse(0, 0, 9, 6, '#ffffff', { opacity: 0.85 }), { x: 38, y: 36, turn: -32 });

/**
 * The gem-coloured content goes over the body at an opacity of 0.88, which lets the body's shading
 * show through. Its surface sags from 62 at the sides to 68 in the middle, and the label, from 52
 * to 76, is painted later so that it hides that line. The collar's top at 18 is where the stopper
 * ends.
 */
export const bottle: Painter = ({ gem }) =>
  path(
    'M38 24H62V36Q82 46 82 66Q82 92 50 92Q18 92 18 66Q18 46 38 36Z',
    slanting('#FBFAF2', '#DCEBE6', '#8FB5B0'),
    lined(),
  ) +
  path('M19 62Q50 74 81 62Q83 92 50 92Q17 92 19 62Z', shaded(gem), { opacity: 0.88 }) +
  path('M34 18H66V28H34Z', fittings, lined(2.6)) +
  path('M38 6Q50 0 62 6L60 18H40Z', red, lined(2.6)) +
  stroke('M28 56Q30 46 40 42', '#ffffff', 4, 0.85) +
  rect(40, 52, 20, 24, 3, '#FFF3D6', lined(2.2)) +
  stroke('M45 60H55M45 67H55M50 56V72', '#C8453A', 2.2);

/**
 * Metal gives the body its main colour, while cloth appears only as the dark outer end of the
 * gradient. The red band is painted over the waist and is slightly wider, 35 to 65 against 38 to
 * 62, so that it covers the body's contour there.
 */
export const gourd: Painter = ({ metal, cloth, gem }) =>
  path(
    'M50 16C64 16 70 26 68 36C67 42 62 44 62 48C80 52 86 66 82 78C78 92 64 96 50 96C36 96 22 92 18 78C14 66 20 52 38 48C38 44 33 42 32 36C30 26 36 16 50 16Z',
    radialFrom([0.36, 0.34, 0.85], lighten(metal, 0.65), metal, darken(cloth, 0.1)),
    lined(),
  ) +
  path('M35 45Q50 54 65 45L66 52Q50 61 34 52Z', red, lined(2.4)) +
  rect(45, 4, 10, 14, 3, fittings, lined(2.4)) +
  stroke('M28 70Q28 60 38 56M40 32Q40 24 48 22', '#ffffff', 4, 0.7) +
  stroke('M62 54Q74 58 78 46', '#D2513C', 3) +
  gemstone(50, 74, 8, gem);

/**
 * Steam and legs come first so that the belly hides their lower or inner ends. The brew follows
 * the rim and sits with its flat base at 32, on the rim's upper edge. The steam rises to -2,
 * outside the box; the margin left by the scaling in items.ts keeps it in the picture.
 */
export const cauldron: Painter = () =>
  stroke('M38 20Q30 10 40 2M56 18Q64 8 54 -2', '#BFEFE3', 4, 0.8) +
  path('M22 78L14 96H26L34 80ZM78 78L86 96H74L66 80Z', fittings, lined(2.8)) +
  path('M12 42C8 70 24 88 50 88C76 88 92 70 88 42Z', slanting('#F3D07A', '#C98A34', '#7A4517'), lined()) +
  path('M8 32H92V44H8Z', fittings, lined()) +
  path('M16 32Q18 20 50 20Q82 20 84 32Z', downward('#A9EFD6', '#3FA394'), lined()) +
  path('M4 38Q-6 24 10 16L16 24Q6 28 12 38ZM96 38Q106 24 90 16L84 24Q94 28 88 38Z', fittings, lined(2.6)) +
  stroke('M30 58Q40 50 50 58Q60 66 70 58M34 70Q42 64 50 70Q58 76 66 70', '#5E3412', 3, 0.7) +
  stroke('M20 52Q22 66 32 76', '#FFF3C4', 3.4, 0.6);

/**
 * The lid ends at 48 and the case begins at 46, and the cross band from 42 to 54 hides this
 * overlap. It has to follow the two upright bands, and the lock has to follow it. Cloth colours
 * the wood parts, metal only the lock.
 */
export const chest: Painter = ({ metal, cloth, gem }) =>
  path('M10 46H90V84Q90 90 84 90H16Q10 90 10 84Z', downward(lighten(cloth, 0.2), darken(cloth, 0.2)), lined()) +
  path('M10 48Q8 16 32 14H68Q92 16 90 48Z', downward(lighten(cloth, 0.4), cloth), lined()) +
  path('M22 14.5H34V90H22ZM66 14.5H78V90H66Z', fittings, lined(2.4)) +
  path('M8 42H92V54H8Z', fittings, lined(2.6)) +
  path('M40 38H60V62Q50 70 40 62Z', shaded(metal), lined(2.6)) +
  gemstone(50, 50, 5.5, gem);

/**
 * The neck and the bag meet at about 34, and the gold band is painted later to hide that seam. The
 * square hole is centred by hand: 50 - 13 / 2 = 43.5 and 66 - 13 / 2 = 59.5, so its corner must
 * move whenever its side or the disc changes.
 */
export const pouch: Painter = () =>
  path(
    'M32 34C10 46 4 66 10 82Q14 94 30 94H70Q86 94 90 82C96 66 90 46 68 34Z',
    slanting('#E8765C', '#9C2B22'),
    lined(),
  ) +
  path('M28 12Q36 20 42 10Q50 18 58 10Q64 20 72 12L66 32H34Z', downward('#F0957C', '#B23A2C'), lined()) +
  path('M28 30Q50 38 72 30L73 39Q50 47 27 39Z', fittings, lined(2.6)) +
  circle(50, 66, 17, fittings, lined(2.8)) +
  rect(43.5, 59.5, 13, 13, 1, '#7A3A1C', lined(2)) +
  stroke('M20 66Q22 54 32 48', '#FFC9B0', 4, 0.7);

// Paper

export const book: Painter = ({ cloth }) =>
  path('M18 10H78Q84 10 84 16V88Q84 92 78 92H18Z', '#F7EBCF', lined()) +
  path('M14 8H74Q80 8 80 14V86H14Z', shaded(cloth), lined()) +
  path('M14 8H26V86H14Z', darken(cloth, 0.35), lined(2)) +
  stroke('M14 20H26M14 36H26M14 58H26M14 74H26', '#F3D58A', 2.4) +
  rect(40, 18, 28, 48, 2, downward('#FFF6E0', '#EAD6AC'), lined(2.2)) +
  stroke('M54 26V58M46 32H62M46 44H62M48 54L54 44L60 54', cloth, 3);

/**
 * Sheet, heading and sign are joined before the turn, so they tilt as one piece. A part added
 * outside the call would stay upright.
 */
export const charm: Painter = () =>
  turned(
    10,
    path('M28 4H72V84L64 94L57 85L50 95L43 85L36 94L28 84Z', downward('#FFE9A0', '#F0BE4C'), lined()) +
      path('M34 10H66V22H34Z', '#C8322E') +
      stroke('M50 28V74M38 36Q50 46 62 36M40 52H60M42 62L50 72L58 62M36 46L42 50M64 46L58 50', '#C8322E', 4),
  );

/**
 * The sheet runs from 14 to 80 and the rods are painted over both its ends, which makes it look
 * wound around them.
 */
export const scroll: Painter = () => {
  // One fill for both rods, so that the upper and the lower match.
  const rod = downward('#5FB8A8', '#1F6B66');
  // The heights are the middles of the rods: (8 + 24) / 2 = 16 and (74 + 90) / 2 = 82. They are
  // not derived in code, so a moved rod needs its knobs moved here too.
  const knobs = [
    [8, 16],
    [88, 16],
    [8, 82],
    [88, 82],
  ];
  // The knobs must be joined with an empty string, because adding an array to a string would put
  // commas into the markup. The seal comes last and lies on the sheet, its tick on top of it.
  return (
    path('M22 14H74V80H22Z', parchment, lined()) +
    stroke('M34 30H62M34 42H62M34 54H54', '#9A7A52', 4) +
    path('M14 8H82Q90 8 90 16Q90 24 82 24H14Q6 24 6 16Q6 8 14 8Z', rod, lined()) +
    path('M14 74H82Q90 74 90 82Q90 90 82 90H14Q6 90 6 82Q6 74 14 74Z', rod, lined()) +
    knobs.map(([x, y]) => circle(x, y, 6, fittings, lined(2.4))).join('') +
    circle(66, 62, 9, '#D2513C', lined(2.2)) +
    stroke('M62 62L65 65L71 58', '#ffffff', 3)
  );
};

/** A rolled sheet with the cauldron's sign. */
export const recipe: Painter = ({ cloth, gem }) =>
  path('M18 16H78V84H18Z', parchment, lined()) +
  path('M10 10H86Q92 10 92 17Q92 24 86 24H10Q4 24 4 17Q4 10 10 10Z', shadedDown(cloth), lined()) +
  path('M10 78H86Q92 78 92 85Q92 92 86 92H10Q4 92 4 85Q4 78 10 78Z', shadedDown(cloth), lined()) +
  gemstone(48, 52, 13, gem) +
  stroke('M30 34H66M30 70H66', '#B9985E', 3);

/** Saves waiting time. */
export const ticket: Painter = () =>
  turned(
    -12,
    path('M6 26H94V42A8 8 0 0 0 94 58V74H6V58A8 8 0 0 0 6 42Z', slanting('#A9F0D8', '#3FA394', '#1F6B66'), lined()) +
      path('M14 33H86V67H14Z', 'none', { stroke: '#E9FFF4', 'stroke-width': 2, opacity: 0.7 }) +
      path('M30 36L52 50L30 64ZM52 36L74 50L52 64Z', fittings, lined(2.4)),
  );

// Tools and treasures

/** Stands for the people who build. */
export const hammer: Painter = () =>
  turned(
    30,
    rect(45, 34, 11, 62, 4, between([45, 0], [56, 0], '#D9A066', '#7A4A2A'), lined()) +
      path('M18 12H70Q84 14 90 30Q78 32 72 40H18Q14 26 18 12Z', slanting('#E6EEF2', '#9BACB6', '#5E707C'), lined()) +
      path('M16 10H30V42H16Z', fittings, lined(2.6)) +
      sheen('M36 17H64V21H36Z'),
  );

/**
 * An SVG ellipse has no tilt of its own, so the mouth is drawn about the origin and then turned
 * and moved. The turn of -46 lays its long axis along the open end, which runs from 62 22 to 92
 * 50, and its length of 46 covers that edge of about 41.
 */
export const horn: Painter = () =>
  path('M8 62Q40 60 62 22L92 50Q66 86 22 80Z', slanting('#FFF0B8', '#EDBB52', '#A9691F'), lined()) +
  place(ellipse(0, 0, 12, 23, slanting('#B4562E', '#5E2616'), lined()), { x: 78, y: 36, turn: -46 }) +
  path('M4 58L14 56L20 82L10 84Q2 72 4 58Z', red, lined(2.6)) +
  stroke('M24 66Q46 60 62 36', '#ffffff', 4, 0.7) +
  path('M42 76Q44 92 38 98H50Q54 88 50 76Z', red, lined(2.4));

/** A captive soul: one pull of the cauldron. */
export const soul: Painter = () =>
  circle(50, 56, 44, radial(['#8FF5DC', 0, 0.7], ['#3FC4B0', 1, 0])) +
  path(
    'M52 2C60 22 86 34 84 64A34 32 0 0 1 16 64C14 48 26 42 30 26C38 32 42 36 42 42C50 32 54 18 52 2Z',
    slanting('#E9FFF8', '#6FE0CC', '#1F8A86'),
    lined(),
  ) +
  path('M50 44C56 54 68 60 66 74A17 16 0 0 1 33 74C33 64 46 58 50 44Z', '#F6FFFB', { opacity: 0.9 }) +
  ellipse(43, 70, 3.4, 5, contour) +
  ellipse(57, 70, 3.4, 5, contour);

/**
 * The gradient runs straight across from 16 to 84, bright to dark, which makes the body look
 * round. The body stays golden; the material's metal shows only on the lower rim. The clapper is
 * painted after the rim and overlaps it from 83 to 86.
 */
export const bell: Painter = ({ metal, gem }) =>
  stroke('M50 6V18', '#D2513C', 5) +
  path(
    'M50 14C30 16 28 40 26 58C24 68 18 72 16 78H84C82 72 76 68 74 58C72 40 70 16 50 14Z',
    between([16, 0], [84, 0], '#FFF0B8', ['#EDBB52', 0.45], '#A9691F'),
    lined(),
  ) +
  path('M14 76H86V86H14Z', shadedDown(metal), lined(2.6)) +
  circle(50, 90, 7, fittings, lined(2.6)) +
  stroke('M32 50Q50 58 68 50M34 40Q50 47 66 40', '#8A5216', 2.4, 0.8) +
  gemstone(50, 30, 6, gem) +
  stroke('M34 60Q34 36 42 26', '#ffffff', 4, 0.7);

/**
 * Each stone is drawn 33 above the origin, then turned about it and moved to the mirror's centre;
 * the quarter turn puts one at 83, 42. The distance of 33 is midway between the glass at 28 and
 * the outer edge at 38, so it depends on both radii. The handle goes first, letting the frame
 * cover its upper end.
 */
export const mirror: Painter = ({ metal, cloth, gem }) =>
  path('M44 70H56L58 98Q50 102 42 98Z', shadedDown(cloth), lined()) +
  circle(50, 42, 38, fittings, lined()) +
  circle(50, 42, 28, slanting('#F6FEFF', '#A9D6E0', '#5E93A8'), lined(2.4)) +
  [0, 90, 180, 270].map((turn) => place(gemstone(0, -33, 4.4, gem), { x: 50, y: 42, turn })).join('') +
  sheen('M32 40L46 20L54 18L36 48Z') +
  stroke('M38 60L62 30', metal, 2.4, 0.5);

/**
 * The pole is painted first and so shows only above the crossbar and below the cloth. Cloth,
 * crossbar and stone are centred on 49, not 50, as (14 + 84) / 2 shows.
 */
export const banner: Painter = ({ cloth, gem }) =>
  rect(46, 2, 7, 96, 3, between([46, 0], [53, 0], '#B98552', '#6A4028'), lined(2.6)) +
  path('M14 16H84V66L66 60L50 72L32 60L14 70Z', shaded(cloth), lined()) +
  path('M12 10H86V20H12Z', fittings, lined(2.6)) +
  gemstone(49, 40, 10, gem) +
  stroke('M22 28V58M76 28V54', '#F3D58A', 2.6, 0.8);

/**
 * Cloth colours the mane, while the coat is fixed. The mane lies over the body and repeats its
 * points at the ears, 46 8, 40 26 and 30 18, so both paths have to change together. The gold ring
 * comes last to hide the bend where the straps meet.
 */
export const horse: Painter = ({ cloth }) =>
  path(
    'M20 94C18 70 26 54 34 44C26 40 24 30 30 18L40 26L46 8L56 22C74 26 82 42 92 58C96 66 92 76 84 76C76 78 70 70 60 68C56 78 62 86 66 94Z',
    slanting('#FFFDF6', '#E6DDCC', '#A79C8C'),
    lined(),
  ) +
  path(
    'M46 8L40 26L30 18C10 26 2 54 8 84C14 80 14 74 18 72C18 62 24 54 34 44C42 38 46 30 52 20Z',
    shadedDown(cloth),
    lined(),
  ) +
  stroke('M22 34Q14 50 14 66M32 34Q24 44 20 56', lighten(cloth, 0.6), 2.4, 0.6) +
  circle(62, 40, 4.6, '#2B2230') +
  circle(60.6, 38.4, 1.6, '#ffffff') +
  circle(85, 66, 2.4, '#6B5A50') +
  stroke('M46 62Q62 56 72 42M72 42L84 52', '#C8453A', 4.4) +
  circle(70, 43, 4, fittings, lined(2));

/**
 * The ribbon crosses lid and box in one piece and therefore follows both. The two loops of the bow
 * meet at 50 28, and the stone at the same point covers the joint. The lid is lightened more than
 * the box, 0.5 against 0.35, to set it apart.
 */
export const gift: Painter = ({ cloth, gem }) =>
  path('M12 42H88V90Q88 94 84 94H16Q12 94 12 90Z', downward(lighten(cloth, 0.35), cloth), lined()) +
  path('M6 28H94V46H6Z', downward(lighten(cloth, 0.5), cloth), lined()) +
  path('M42 28H58V94H42Z', fittings, lined(2.6)) +
  path('M50 28Q20 26 24 10Q36 -2 50 28ZM50 28Q80 26 76 10Q64 -2 50 28Z', fittings, lined(2.8)) +
  gemstone(50, 28, 6, gem);

/**
 * The ribbons reach down to 40 while the disc begins at 64 - 32 = 32, so their lower ends
 * disappear behind it. Painting the disc earlier would lay them across it.
 */
export const medal: Painter = ({ gem }) =>
  path('M24 2H44L58 40H40ZM76 2H56L42 40H60Z', red, lined(2.8)) +
  circle(50, 64, 32, fittings, lined()) +
  circle(50, 64, 23, slanting('#E09A34', '#FFD978'), lined(2)) +
  path('M50 46L55 58L68 59L58 67L62 80L50 73L38 80L42 67L32 59L45 58Z', shaded(gem), lined(2.2));

/**
 * The glow has radius 46 and keeps its strength up to half of that, then fades to nothing at the
 * edge. The pearl on top covers the inner 30 / 46, about 0.65, so what remains visible is the
 * fading part. The stand comes after the pearl to hold it from the front.
 */
export const pearl: Painter = ({ gem }) =>
  circle(50, 50, 46, radial([gem, 0.5, 0.7], [gem, 1, 0])) +
  circle(50, 50, 30, radialFrom([0.36, 0.3, 0.85], '#ffffff', [lighten(gem, 0.6), 0.5], darken(gem, 0.1)), lined()) +
  path('M20 74Q50 92 80 74L76 90H24Z', fittings, lined()) +
  ellipse(40, 38, 8, 5, '#ffffff', { opacity: 0.9 });

/**
 * The block starts at 42, 2 units above the end of the knob, and is painted later so that no gap
 * shows between them. Gem colours the knob and metal the block; the golden foot is fixed.
 */
export const seal: Painter = ({ metal, gem }) =>
  path('M32 44Q26 14 50 10Q74 14 68 44Z', shaded(gem), lined()) +
  stroke('M42 22Q50 32 58 22M40 34Q50 42 60 34', darken(gem, 0.45), 2.6, 0.7) +
  path('M18 42H82L88 72H12Z', shaded(metal), lined()) +
  path('M12 72H88V90H12Z', fittings, lined()) +
  sheen('M26 48H50L46 56H24Z');

/**
 * The glow has to be first or it would veil the lantern. It shares the gem colour with the body,
 * so light and lamp match. The caps overlap the ends of the body by 2 units each, which hides its
 * upper and lower edges.
 */
export const lantern: Painter = ({ cloth, gem }) =>
  halo(50, 52, 46, gem, 0.7) +
  stroke('M50 2V14', contour, 6) +
  path('M30 22H70Q88 50 70 78H30Q12 50 30 22Z', downward(lighten(gem, 0.7), gem), lined()) +
  stroke('M40 24Q28 50 40 76M60 24Q72 50 60 76', darken(gem, 0.4), 2.4, 0.6) +
  path('M28 14H72V24H28ZM28 76H72V86H28Z', shadedDown(cloth), lined(2.6)) +
  stroke('M50 88V99', '#D2513C', 5);

/**
 * Here the turn counts the coils, at heights 38, 51 and 64, and is no angle. Each coil is a dark
 * ring of width 14 under a golden one of width 8, leaving a dark edge of 3 on both sides. The pair
 * stays together within one step, so the next coil's dark edge separates it from the last;
 * painting the dark rings first would let the gold run together.
 */
export const rope: Painter = ({ gem }) =>
  [0, 1, 2]
    .map(
      (turn) =>
        ellipse(50, 38 + turn * 13, 36, 16, 'none', { stroke: contour, 'stroke-width': 14 }) +
        ellipse(50, 38 + turn * 13, 36, 16, 'none', { stroke: fittings, 'stroke-width': 8 }),
    )
    .join('') + gemstone(50, 80, 8, gem);

/**
 * The darkened inner field, at an opacity of 0.45, makes the face look sunken and gives the
 * gem-coloured sign its contrast. The foot starts at 84 and covers the end of the slab at 88.
 */
export const tablet: Painter = ({ metal, gem }) =>
  path('M22 88V22Q22 6 50 4Q78 6 78 22V88Z', shaded(metal), lined()) +
  path('M32 76V28Q34 18 50 16Q66 18 68 28V76Z', darken(metal, 0.3), { opacity: 0.45 }) +
  stroke('M50 26V66M40 34H60M42 46H58M40 60L50 50L60 60', gem, 4) +
  path('M10 84H90V96H10Z', shadedDown(metal), lined());
