/*
 * Draws the tree for levels 1 to 15, and the garden, ewer and water that go with it. tree joins a
 * fixed trunk, light and ribbons with as many clumps of leaves and fruits as the level calls for,
 * then scales the whole about its foot, from which negative y leads up. Strings joined later are
 * painted over earlier ones. Trunk, light, ribbons and ewer are made once when the module loads,
 * while the exported records hold functions that draw when called.
 */
import { lined, person } from '#tools/pictures/clan/parts';
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { randomFrom } from '#tools/pictures/drawing/random';
import {
  between,
  circle,
  clipped,
  cutRect,
  d,
  downward,
  ellipse,
  halo,
  outline,
  path,
  place,
  radialFrom,
  rect,
  slanting,
  stroke,
} from '#tools/pictures/drawing/svg';
import { groundShadow, unarmed } from '#tools/pictures/figures/figure';
import { lookById } from '#tools/pictures/figures/looks';
import type { Drawing, Drawings } from '#tools/pictures/Picture';
import { cloud, crane, mountains } from '#tools/pictures/scenery/landscape';

// The clan's divine tree: it grows with its level in crown, fruit and light.

const HIGHEST = 15;
const green = '#3F9C82';

/**
 * The stem is at (x, y) and the tip lies length to the right of it, until turn, in degrees, swings
 * the leaf about its stem.
 */
const leaf = (x: number, y: number, length: number, turn: number, colour: string): string =>
  place(
    path(
      d`M0 0C${length * 0.3} ${-length * 0.34} ${length * 0.75} ${-length * 0.26} ${length} 0` +
        d`C${length * 0.75} ${length * 0.26} ${length * 0.3} ${length * 0.34} 0 0Z`,
      colour,
      outline(darken(colour, 0.6), 1.8),
    ),
    { x, y, turn },
  );

/** Three small leaves, as a touch of the brush. */
const tuft = (l: number, colour: string, opacity: number): string =>
  path(
    d`M0 0C${-l * 0.9} ${-l * 0.1} ${-l} ${l * 0.4} ${-l * 1.1} ${l * 0.7}C${-l * 0.5} ${l * 0.7} ${-l * 0.1} ${l * 0.4} 0 0Z` +
      d`M0 0C${-l * 0.4} ${l * 0.5} ${-l * 0.2} ${l * 0.9} 0 ${l * 1.2}C${l * 0.2} ${l * 0.9} ${l * 0.4} ${l * 0.5} 0 0Z` +
      d`M0 0C${l * 0.9} ${-l * 0.1} ${l} ${l * 0.4} ${l * 1.1} ${l * 0.7}C${l * 0.5} ${l * 0.7} ${l * 0.1} ${l * 0.4} 0 0Z`,
    colour,
    { opacity },
  );

/**
 * The middle of the clump and its two radii; leaves stick out beyond them.
 */
type Foliage = [x: number, y: number, rx: number, ry: number, colour: string];

/** A scalloped cloud of leaves, out of which single ones stick. */
function foliage([x, y, rx, ry, colour]: Foliage, index: number): string {
  // The index picks the sequence, so two clumps with the same index would get the same
  // irregularities.
  const random = randomFrom(`foliage${index}`);
  // Sets how dense the clump is: radii of 84 and 62 give 13, hence 26 leaves around it, 13
  // scallops and 34 tufts.
  const count = Math.round((rx + ry) / 11);
  const around = Array.from({ length: 2 * count }, (_, i) => {
    const angle = (i / count / 2) * 2 * Math.PI + random() * 0.2;
    const [px, py] = [x + Math.cos(angle) * rx * 0.96, y + Math.sin(angle) * ry * 0.96];
    // Points the leaf outwards from the middle, give or take 25 degrees.
    const turn = (angle * 180) / Math.PI + random() * 50 - 25;
    // A negative sine is the upper side, as y grows downwards, and its leaves get the light.
    return leaf(px, py, 17 + random() * 10, turn, Math.sin(angle) < -0.1 ? lighten(colour, 0.3) : darken(colour, 0.12));
  });
  // One point more than there are scallops, so that the last arc ends where the first began. The
  // arcs run clockwise on the screen and therefore bulge outwards.
  const edge = Array.from({ length: count + 1 }, (_, i) => {
    const angle = (i / count) * 2 * Math.PI + 0.3;
    const [px, py] = [x + Math.cos(angle) * rx, y + Math.sin(angle) * ry];
    return i ? d`A${rx * 0.3} ${ry * 0.34} 0 0 1 ${px} ${py}` : d`M${px} ${py}`;
  });
  const inside = Array.from({ length: Math.round(2.6 * count) }, () => {
    // The square root spreads the tufts evenly over the area instead of crowding them in the
    // middle, and 0.8 keeps their origins inside the edge.
    const [angle, away] = [random() * 2 * Math.PI, 0.8 * Math.sqrt(random())];
    // Turns the sign round, so that up is positive: high runs from -0.8 at the bottom to 0.8 at
    // the top.
    const high = -Math.sin(angle) * away;
    // The higher the tuft, the lighter: 0 lightens by 0.3 and 0.8 by 0.58, while those below -0.1
    // share one dark shade.
    const shade = high > -0.1 ? lighten(colour, 0.3 + high * 0.35) : darken(colour, 0.3);
    const touch = tuft(10 + random() * 6, shade, 0.5 + Math.abs(high) * 0.4);
    return place(touch, { x: x + Math.cos(angle) * rx * away, y: y - high * ry, turn: random() * 40 - 20 });
  });
  const wash = between(
    [x - rx * 0.3, y - ry],
    [x + rx * 0.2, y + ry],
    [lighten(colour, 0.55), 0],
    [lighten(colour, 0.1), 0.45],
    [darken(colour, 0.34), 1],
  );
  // The outer leaves come first, so the body covers their stems and just the tips stick out.
  return around.join('') + path(`${edge.join('')}Z`, wash, lined(2.6)) + inside.join('');
}

const trunk =
  path(
    'M-118 16C-74 8 -54 -14 -46 -54C-38 -108 -78 -146 -124 -182C-146 -200 -162 -226 -170 -258L-146 -262' +
      'C-138 -236 -126 -218 -106 -202C-80 -184 -52 -172 -30 -148C-28 -190 -32 -226 -42 -262H16C12 -222 16 -186 28 -158' +
      'C50 -178 84 -190 108 -210C126 -226 138 -246 144 -268L168 -264C162 -232 148 -206 126 -188C86 -156 56 -134 52 -78' +
      'C50 -38 72 -8 124 14C100 26 72 18 48 8C34 28 -6 28 -24 10C-52 24 -90 28 -118 16Z',
    between([-70, 0], [80, 0], '#D9B27C', ['#9A6842', 0.42], '#4E3029'),
    lined(3),
  ) +
  stroke(
    'M-30 -4C-40 -44 -8 -76 -20 -126M-6 4C-10 -40 12 -70 2 -120M24 0C18 -34 34 -74 22 -118M-70 8C-50 0 -40 -16 -36 -34' +
      'M76 8C58 0 46 -14 42 -34M-122 -206C-90 -180 -56 -160 -38 -130M124 -212C92 -184 60 -166 44 -140',
    '#4A2C22',
    2.6,
    0.55,
  ) +
  stroke('M-34 -36C-28 -72 -40 -114 -66 -144', '#FFE9BE', 3.4, 0.6) +
  ellipse(-2, -92, 15, 20, '#4A2C22', lined(2.4)) +
  ellipse(-1, -90, 9, 14, '#FFD98A') +
  halo(-1, -90, 42, '#FFD98A', 0.8);

/** The light of the water, as it climbs through the bark. */
const sap = [
  'M-96 12C-58 2 -42 -24 -34 -62C-26 -100 -18 -140 -14 -196',
  'M-10 10C-18 -30 18 -70 10 -120C6 -150 2 -180 2 -214',
  'M88 12C54 0 36 -30 34 -70C32 -110 62 -152 112 -188C128 -204 140 -224 148 -246',
]
  .map((way) => place(stroke(way, '#7FF0DA', 12, 0.55), { blur: 5 }) + stroke(way, '#D9FFF2', 3.4, 0.95))
  .join('');

/** Behind the trunk, and before it from the lowest up: the last ones come with the levels. */
const back: Foliage[] = [
  [-150, -250, 82, 60, darken(green, 0.24)],
  [152, -256, 82, 60, darken(green, 0.24)],
  [0, -300, 120, 74, darken(green, 0.3)],
];
/**
 * The order matters, as tree takes clumps from the start of this list: the first three are there
 * at level 1, and the others join one by one.
 */
const front: Foliage[] = [
  [-122, -300, 84, 62, green],
  [126, -306, 84, 62, green],
  [2, -322, 92, 56, lighten(green, 0.02)],
  [-70, -372, 86, 62, lighten(green, 0.06)],
  [80, -378, 84, 60, lighten(green, 0.06)],
  [4, -430, 84, 56, lighten(green, 0.16)],
];

/**
 * A level shows that many fruits from the start of the list, so there is one for each of the 15
 * levels. The last one hangs high in the topmost clump, which has grown by then.
 */
const fruits: [x: number, y: number][] = [
  [-150, -236],
  [146, -240],
  [4, -252],
  [-78, -300],
  [74, -306],
  [-182, -298],
  [186, -300],
  [-96, -376],
  [104, -382],
  [2, -400],
  [-126, -326],
  [128, -330],
  [-34, -350],
  [44, -354],
  [-8, -446],
];

function fruit([x, y]: [number, number], index: number): string {
  // The index gives radii of 14, 15 and 16 in turn, so neighbours in the list differ in size.
  const r = 14 + (index % 3);
  const flesh = path(
    d`M0 ${-r * 0.86}C${r * 0.5} ${-r * 1.25} ${r * 1.15} ${-r * 0.7} ${r} 0C${r * 0.9} ${r * 0.7} ${r * 0.4} ${r} 0 ${r * 1.1}` +
      d`C${-r * 0.4} ${r} ${-r * 0.9} ${r * 0.7} ${-r} 0C${-r * 1.15} ${-r * 0.7} ${-r * 0.5} ${-r * 1.25} 0 ${-r * 0.86}Z`,
    radialFrom([0.36, 0.3, 0.8], '#FFFDE4', ['#FFE07A', 0.4], '#F59A3E'),
    outline('#7A3E14', 2.2),
  );
  const svg =
    halo(0, 0, 2.8 * r, '#FFD85A', 0.95) +
    stroke(d`M0 ${-r * 0.8}q2 -8 -1 -13`, '#6A4428', 3) +
    leaf(0, -r * 1.2, r * 1.2, -24, '#8FD67A') +
    flesh +
    stroke(d`M0 ${-r * 0.8}Q${r * 0.4} ${-r * 0.1} 0 ${r * 0.5}`, '#E0782A', 1.8, 0.7);
  return place(svg, { x, y });
}

/** Wishes on red ribbons. */
const ribbons = (
  [
    [-168, -214, 44],
    [-92, -242, 50],
    [92, -250, 46],
    [170, -222, 40],
    [-44, -270, 40],
  ] as const
).map(([x, y, length], index) => {
  // The two parts of the curve go down 0.7 and 0.4 of the length and end at x 0, which is why a
  // wish is hung at 1.1 times the length.
  const band = d`M0 0q5 ${length * 0.4} -2 ${length * 0.7}t2 ${length * 0.4}`;
  const wish =
    path('M-8 0H8V24L0 30L-8 24Z', downward('#FFE9A0', '#E0A040'), lined(2)) + stroke('M0 6V20M-4 10H4', '#B23A2C', 2);
  return place(
    stroke(band, '#8E241A', 7) +
      stroke(band, '#E8503A', 4.4) +
      (index % 2 ? place(wish, { y: length * 1.1, turn: index * 4 - 6 }) : ''),
    { x, y },
  );
});

/** Its foot stands at (280, 550). */
function tree(level: number): Drawing {
  // Level 1 has 3 clumps, levels 2 to 4 have 4, levels 5 to 7 have 5 and from level 8 there are 6.
  // Higher levels ask for more than the list holds, and slice simply stops at its end.
  const crown = front.slice(0, 3 + Math.ceil((level - 1) / 3));
  // Sap lies on the trunk, and the front clumps then cover its upper ends. Their index goes on
  // after those of back, so the two groups don't share sequences. Fruits come last and stay
  // visible.
  const svg =
    ellipse(8, 10, 176, 26, '#12302E', { opacity: 0.3 }) +
    halo(0, -270, 260, '#BFFFD8', 0.75) +
    back.map(foliage).join('') +
    trunk +
    sap +
    crown.map((one, index) => foliage(one, index + back.length)).join('') +
    ribbons.join('') +
    fruits.slice(0, level).map(fruit).join('');
  // Grows from about 0.70 at level 1 to 1.08 at level 10 and stays there. As the crown is complete
  // by then, later levels add nothing but fruit.
  const scale = (0.7 + 0.045 * Math.min(10, level)) / 1.06;
  return { width: 560, height: 580, svg: place(svg, { x: 280, y: 550, scale }) };
}

/**
 * Numbers have two digits, from clanTree01 to clanTree15, so a name has to be padded when it is
 * looked up.
 */
export const clanTrees: Drawings = Object.fromEntries(
  Array.from({ length: HIGHEST }, (_, index) => [
    `clanTree${String(index + 1).padStart(2, '0')}`,
    () => tree(index + 1),
  ]),
);

/** A terrace above the clouds at first light, where the tree stands in its window. */
function garden(): Drawing {
  const [width, height] = [582, 588];
  const middle = width / 2;
  // An open curve, used as the upper edge of the meadow's fill and again as its light line. It
  // crests at y 451 in the middle.
  const meadow = d`M0 474Q${middle} 428 ${width} 474`;
  const stone = outline('#3F5F58', 2.4);
  const grass = [
    [20, 540],
    [86, 560],
    [492, 556],
    [562, 530],
    [452, 572],
    [150, 576],
  ].map(([x, y], index) => {
    const blades = stroke('M-10 -9L-4 0L-1 -14L3 0L10 -8', '#4E8468', 2.4);
    const flowers = circle(-8, -12, 3.6, '#FFF3CC') + circle(9, -11, 3.6, '#FFC2D0');
    return place(blades + (index % 2 ? flowers : ''), { x, y });
  });
  // Painted from the sky forwards, with the two people last. The tree itself isn't part of it. The
  // grey ellipse 6 below the pale one shows as the thickness of the stone disc, and the brown one
  // is the earth within it.
  const svg =
    rect(0, 0, width, height, 0, between([0, 0], [0, 420], '#2F6C7E', '#6FB0AE', '#CFE3C4', '#FBE6B4')) +
    halo(middle, 210, 300, '#FFF0C0', 0.9) +
    circle(middle, 206, 196, '#FFFBE4', { opacity: 0.55 }) +
    mountains({
      seed: 'garden far',
      width,
      base: 440,
      at: [
        [30, 240, 90],
        [150, 130, 80],
        [455, 150, 90],
        [575, 270, 90],
      ],
      colour: '#9CC8C2',
      mist: '#F4EBD2',
      strokes: 0.6,
      depth: 110,
    }) +
    cloud(60, 250, 190, 71, { opacity: 0.9 }) +
    cloud(532, 210, 170, 72, { opacity: 0.9 }) +
    mountains({
      seed: 'garden near',
      width,
      base: 500,
      at: [
        [-10, 150, 110],
        [595, 170, 120],
      ],
      colour: '#5C9A98',
      mist: '#E3E8C8',
      strokes: 0.8,
      depth: 80,
    }) +
    cloud(50, 440, 240, 73) +
    cloud(540, 436, 250, 74) +
    place(crane, { x: 76, y: 120, scale: 0.8 }) +
    place(crane, { x: 130, y: 84, scale: 0.55 }) +
    place(crane, { x: 510, y: 96, scale: [-0.7, 0.7] }) +
    path(`${meadow}V${height}H0Z`, downward('#C6DC9A', ['#93BC86', 0.5], '#5F9276')) +
    stroke(meadow, '#EEF6CE', 3) +
    ellipse(middle, 500, 206, 42, '#A9B49C', stone) +
    ellipse(middle, 494, 206, 42, slanting('#D9DCC8', '#F3F0DC'), stone) +
    ellipse(middle, 494, 176, 34, downward('#7A5A40', '#A6845A'), stone) +
    grass.join('') +
    place(groundShadow(52) + unarmed(lookById('102903')!), { x: 92, y: 566, scale: 0.84 }) +
    person('102802', 508, 552, 0.62, true);
  // The clipping shape is 40 higher than the picture, so its lower cut corners fall outside and
  // just the upper two show.
  return { width, height, svg: clipped(cutRect(0, 0, width, height + 40, 14), svg) };
}

/** Its spout points to the right. */
const ewer =
  stroke('M4 -2C-10 -22 2 -40 22 -34', '#17323A', 9) +
  stroke('M4 -2C-10 -22 2 -40 22 -34', '#EDBB52', 4.6) +
  path('M52 -14C62 -20 66 -34 78 -40L84 -33C76 -24 72 -8 56 4Z', downward('#D9FFF2', '#3FA394'), lined(3)) +
  stroke('M77 -41L85 -32', '#EDBB52', 5) +
  path(
    'M18 -36H46L48 -26C66 -16 66 16 48 26H18C0 16 0 -16 16 -26Z',
    slanting('#D9FFF2', ['#5FC3B2', 0.5], '#1F6B66'),
    lined(2.6),
  ) +
  path('M14 -26H50V-19H14ZM17 22H49V30H17Z', downward('#FFF0B8', '#B8741F'), lined(2)) +
  circle(32, -40, 5, '#EDBB52', lined(2)) +
  stroke('M14 -8Q12 6 20 16', '#ffffff', 4, 0.7);

/** Water in an arc from the upper left corner, with its splash. */
function water(): Drawing {
  const random = randomFrom('water');
  const arc = 'M6 40Q46 26 66 96';
  // From the widest ring to the narrowest, opacity rises from 0.5 to 0.9, and the innermost alone
  // is filled.
  const rings = [54, 36, 18].map((r, index) =>
    ellipse(66, 100, r, r * 0.26, index === 2 ? '#E9FDFF' : 'none', {
      ...outline('#D9FBFF', 2.6),
      opacity: 0.5 + index * 0.2,
    }),
  );
  const drops = Array.from({ length: 13 }, () => {
    // Between 1.08 and 1.92 of a half turn the sine is negative, so the drops fly up from the
    // splash and none goes below it.
    const angle = Math.PI * (1.08 + random() * 0.84);
    const [away, r] = [18 + random() * 36, 2.6 + random() * 3.4];
    const drop =
      d`M0 ${-r * 1.9}C${r * 0.4} ${-r} ${r} ${-r * 0.4} ${r} ${r * 0.2}A${r} ${r} 0 0 1 ${-r} ${r * 0.2}` +
      d`C${-r} ${-r * 0.4} ${-r * 0.4} ${-r} 0 ${-r * 1.9}Z`;
    const at = { x: 66 + Math.cos(angle) * away, y: 96 + Math.sin(angle) * away * 0.9 };
    return place(path(drop, '#BFF2FF', outline('#2F7FB8', 1.4)), at);
  });
  // The same arc is stroked four times, each narrower than the last: a blurred glow, a dark rim,
  // the water and a white gleam.
  const svg =
    rings.join('') +
    place(stroke(arc, '#BFF6FF', 18, 0.5), { blur: 5 }) +
    stroke(arc, '#2F9AC0', 12, 0.9) +
    stroke(arc, '#8FE0F5', 8) +
    stroke(arc, '#FFFFFF', 3, 0.95) +
    drops.join('');
  return { width: 128, height: 120, svg };
}

export const treeGarden: Drawings = {
  treeGarden: garden,
  // The ewer reaches from about y -45 at its knob to 30 at its base, so moving it down by 50 fits
  // it into the height of 84.
  treeEwer: () => ({ width: 104, height: 84, svg: place(ewer, { x: 12, y: 50 }) }),
  treeWater: water,
};
