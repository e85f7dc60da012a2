/*
 * Draws the places where partners are shown, and the small pieces used around them. A stage is
 * coloured by quality, while the air is drawn by job on a transparent sheet of the same 582 by
 * 424, so that any air fits over any stage. Both therefore rest on the shared `width`, `height`
 * and `middle`, and the signs in the air also on the height of the moon. The two exported tables
 * map names to functions, and a picture is built when its function is called.
 */
import type { JoinerType } from '#consts/JoinerType';
import { byQuality } from '#tools/pictures/controls/cells';
import { goldLine } from '#tools/pictures/controls/ornaments';
import { darken, gold, ink, lighten, mix, paper, qualities } from '#tools/pictures/drawing/colours';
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
  sideward,
  slanting,
  stroke,
} from '#tools/pictures/drawing/svg';
import type { Drawing, Drawings } from '#tools/pictures/Picture';
import { gate, hall } from '#tools/pictures/scenery/buildings';
import { crane, hours, mist, mountains, pine } from '#tools/pictures/scenery/landscape';

// Where partners stand: the team's terrace, and the stage of a partner's window, whose sky has the colour of his
// quality. What is in the air belongs to his job.

const [width, height] = [582, 424];
/**
 * The moon, the big dais and the ring of signs are all centred on this x.
 */
const middle = width / 2;
/** Where the feet stand. */
const ground = 0.87 * height;
/**
 * Mixed into colours for shadows and outlines, so that every quality darkens towards the same
 * blue.
 */
const night = '#1A1A34';

/** A round base to stand on; (x, y) is its middle. */
function dais(x: number, y: number, rx: number, colour: string): string {
  // The flatness 0.18 gives the view from slightly above. The lower ellipse lies a third of ry
  // deeper and shows as the thickness of the base: with rx 124, ry is 22.3 and the rim 7.4 high.
  const ry = rx * 0.18;
  return (
    ellipse(x, y + ry / 3, rx, ry, mix(colour, night, 0.6), outline(night, 2.4)) +
    ellipse(x, y, rx, ry, downward(lighten(colour, 0.8), lighten(colour, 0.1)), outline(night, 2.4)) +
    ellipse(x, y - 1, rx * 0.79, ry * 0.64, 'none', { ...outline('#ffffff', 2), opacity: 0.8 }) +
    ellipse(x, y, rx * 0.5, ry * 0.41, night, { opacity: 0.3 })
  );
}

/**
 * With rx 76 the base reaches down to 20 + 4.6 + 13.7 = 38.3, which leaves room for the outline
 * within 48.
 */
const small = (colour: string): Drawing => ({ width: 160, height: 48, svg: dais(80, 20, 76, colour) });

/**
 * Four tones are derived from the one quality colour: `deep` for the top of the sky, `high` below
 * it, `horizon` near the ground, and the colour itself for the dais and the edge of the moon.
 * `quality` must be an index that `qualities` holds.
 */
function stage(quality: number): Drawing {
  const colour = qualities[quality];
  const horizon = lighten(mix(colour, '#FFE9C8', 0.4), 0.3);
  const deep = mix(colour, '#17164A', 0.8);
  const high = mix(colour, '#54489A', 0.55);
  const moonY = 0.44 * height;
  // No summit is set between x = 151 and x = 431, so the moon at 291 stays in view above the
  // figure.
  const far = mountains({
    seed: 'stage far',
    width,
    base: 0.82 * height,
    at: [
      [35, 178, 100],
      [151, 93, 80],
      [431, 102, 80],
      [559, 186, 110],
    ],
    colour: mix(high, horizon, 0.35),
    mist: horizon,
    strokes: 0.5,
    depth: 70,
  });
  // Just two summits, one beyond each side edge, frame the scene without covering its middle.
  const near = mountains({
    seed: 'stage near',
    width,
    base: 0.9 * height,
    at: [
      [-10, 127, 100],
      [width + 10, 136, 110],
    ],
    colour: mix(high, deep, 0.45),
    mist: mix(horizon, high, 0.3),
    depth: 60,
  });
  const moon = radialFrom([0.42, 0.38, 0.7], ['#ffffff', 0], ['#FFF9E6', 0.6], [lighten(colour, 0.72), 1]);
  // A quadratic curve rises half as far as its control point, so the floor is 0.035 * 424 = 15
  // higher in the middle than at the sides. The dais stands at `ground` itself, in front of that
  // crest.
  const floor = d`M0 ${ground}Q${middle} ${ground - 0.07 * height} ${width} ${ground}V${height}H0Z`;
  const svg =
    rect(0, 0, width, height, 0, downward(deep, high, mix(high, horizon, 0.6), horizon)) +
    halo(middle, moonY, 0.62 * height, '#FFF6DC', 0.75) +
    circle(middle, moonY, 0.335 * height, moon) +
    circle(middle, moonY, 0.38 * height, 'none', { ...outline('#FFFDF0', 2), opacity: 0.7 }) +
    far +
    near +
    mist(middle, 0.8 * height, 1.1 * width, 0.16 * height, '#FFF6E6', 0.75, 16) +
    path(floor, downward(mix(horizon, '#C9A98A', 0.4), mix(high, '#2A2A44', 0.5)), outline(mix(high, night, 0.5), 2)) +
    dais(middle, ground, 124, colour);
  // The clipping shape is 40 taller than the picture. Its lower cut corners fall outside, so the
  // top corners are cut and the bottom stays square.
  return { width, height, svg: clipped(cutRect(0, 0, width, height + 40, 14), svg) };
}

// ---- In the air

function drift(seed: string, count: number, shape: string): string {
  // One generator feeds each piece in the order x, y, turn, scale, opacity. Reordering these
  // properties changes the whole scatter.
  const random = randomFrom(seed);
  const piece = () =>
    place(shape, {
      x: random() * width,
      y: random() * height * 0.9,
      turn: random() * 360,
      scale: 0.5 + random() * 0.8,
      opacity: 0.55 + random() * 0.45,
    });
  return Array.from({ length: count }, piece).join('');
}

/**
 * Drawn around (0, 0), because drift() moves, turns and scales it from there.
 */
const spark = (light: string, core: string): string => halo(0, 0, 10, light, 0.9) + circle(0, 0, 2.2, core);

/**
 * Places on the wood and twigs of bough(), in its coordinates. The order counts, since each
 * blossom takes the next random numbers.
 */
const BLOSSOMS: [x: number, y: number][] = [
  [26, 8],
  [52, 2],
  [74, 26],
  [96, 8],
  [112, 34],
  [134, 16],
  [150, 44],
  [168, 30],
  [58, 44],
  [70, 66],
  [188, 52],
  [120, 62],
  [40, 24],
  [14, -6],
];

/** Reaches in from the left edge. */
function bough(seed: string): string {
  // The seed varies just the size and turn of the blossoms; wood, twigs and places are the same
  // for each bough.
  const random = randomFrom(seed);
  const pink = '#F7A8C4';
  const wood = 'M-14 -4C30 -2 52 22 88 18S146 30 192 54';
  const twigs = 'M58 17C62 34 58 48 72 70M104 20C112 36 112 48 124 64M70 19C84 8 94 6 104 0';
  // The petal stands above the middle, from 0.06 r to 1.18 r, so that turning it about (0, 0) in
  // steps of 72 degrees makes the flower.
  const petal = (r: number) =>
    ellipse(0, -0.62 * r, 0.44 * r, 0.56 * r, downward(lighten(pink, 0.8), pink), outline(darken(pink, 0.45), 1.1));
  const blossom = (r: number) =>
    [0, 72, 144, 216, 288].map((turn) => place(petal(r), { turn })).join('') + circle(0, 0, 0.26 * r, '#FFE08A');
  // Both dark strokes come before the light ones, so that no dark line crosses where a twig leaves
  // the wood. The difference in width remains as an outline, (11 - 5.5) / 2 = 2.75 on the wood. A
  // random turn below 72 degrees is enough, as five petals repeat after that.
  return (
    stroke(wood, '#2A1A2E', 11) +
    stroke(twigs, '#2A1A2E', 6) +
    stroke(wood, '#6A4658', 5.5) +
    stroke(twigs, '#6A4658', 2.4) +
    BLOSSOMS.map(([x, y]) => place(blossom(9 + random() * 6), { x, y, turn: random() * 72 })).join('')
  );
}

/**
 * The pole stands on (0, 0) and rises to -250, with the cloth on its right. Placing it with a
 * scale of -1 in x makes the cloth of the other banner fly inwards too.
 */
function banner(): string {
  const cloth = 'M4 -240C30 -252 48 -226 80 -238C72 -206 84 -176 70 -140C46 -128 28 -152 4 -138Z';
  const hem = 'M12 -228C34 -236 46 -216 68 -224M12 -152C30 -160 46 -144 64 -150';
  return (
    rect(-4, -250, 7, 250, 3, sideward('#C98A4A', '#5A3020'), outline('#2A1A1E', 2)) +
    path(cloth, downward('#E8604A', '#8A2420'), outline('#3A1210', 2.4)) +
    stroke(hem, gold[300], 2.6)
  );
}

/** The eight signs in a ring. */
function signs(): string {
  const line = (y: number, isWhole: boolean): string =>
    isWhole
      ? rect(-14, y, 28, 4.6, 1.5, '#FFFDF0')
      : rect(-14, y, 11, 4.6, 1.5, '#FFFDF0') + rect(3, y, 11, 4.6, 1.5, '#FFFDF0');
  // Bit 0 is the outermost bar, and a set bit means a whole one: 6 is binary 110, so the outer bar
  // is broken and the two inner ones are whole. The bars lie 152 to 172 from the middle, across
  // the ring of radius 161 that stage() draws around the moon.
  const sign = (bits: number): string =>
    [0, 1, 2].map((index) => line(-0.385 * height + index * 8 - 9, Boolean((bits >> index) & 1))).join('');
  // Signs that face each other add up to 7, so where one has a whole bar the other has a broken
  // one. Another order would lose this.
  return [7, 6, 5, 4, 0, 1, 2, 3]
    .map((bits, index) => place(sign(bits), { x: middle, y: 0.44 * height, turn: 45 * index, opacity: 0.8 }))
    .join('');
}

/**
 * The Record type demands an entry for every JoinerType, so a new job does not compile until it
 * has its air. The keys become part of the exported names, as in partnerAir_<job>.
 */
const air: Record<JoinerType, () => string> = {
  enchanter: () =>
    place(bough('left'), { y: 34, scale: 1.04 }) +
    place(bough('right'), { x: width, y: 22, scale: [-0.98, 0.98] }) +
    drift('petal', 16, path('M0 0C4 -7 12 -6 13 0C9 5 4 5 0 0Z', downward('#FFE9F1', '#F090B4'))),
  // The signs come first, so that cranes and sparks pass in front of them.
  wizard: () =>
    signs() +
    place(crane, { x: middle - 140, y: 123, scale: 0.72 }) +
    place(crane, { x: middle + 153, y: 106, scale: [-0.5, 0.5] }) +
    drift('spark', 26, spark('#FFD98A', '#FFF9E0')),
  archer: () =>
    pine(52, 0.88 * height, 176, 3) +
    pine(width - 50, 0.88 * height, 164, 4, { mirrored: true }) +
    drift('leaf', 16, path('M0 0C5 -7 14 -6 18 0C13 6 5 6 0 0Z', downward('#DDF2A8', '#6FA95C'))),
  warrior: () =>
    place(banner(), { x: 60, y: 0.84 * height }) +
    place(banner(), { x: width - 60, y: 0.84 * height, scale: [-1, 1] }) +
    drift('ash', 18, spark('#FF9A5A', '#FFE9C0')),
};

// ---- The team's terrace

function terrace(): Drawing {
  // `mist` is renamed because the function of that name is imported above.
  const { far, mist: haze } = hours.dawn;
  // Width, height and the y on which the buildings stand. Hall, gate and pines are drawn before
  // the ground, so its edge covers their feet.
  const [wide, high, foot] = [640, 352, 236];
  const svg =
    mountains({
      seed: 'terrace far',
      base: foot - 10,
      summits: { count: 6, low: 60, high: 150, width: 110 },
      colour: far,
      mist: haze,
      strokes: 0.5,
      depth: 60,
    }) +
    mountains({
      seed: 'terrace near',
      base: foot + 40,
      at: [
        [0, 130, 110],
        [wide, 150, 120],
      ],
      colour: '#4F8C88',
      mist: '#E3E0C0',
      depth: 50,
    }) +
    hall(204, foot, 96, 3) +
    gate(420, foot + 2, 92) +
    pine(30, foot + 10, 76, 3) +
    pine(610, foot + 10, 80, 4, { mirrored: true }) +
    path(d`M0 ${foot}Q160 ${foot - 12} 320 ${foot - 6}T${wide} ${foot}V${high}H0Z`, downward('#C9D6A4', '#8FB083')) +
    path(
      d`M110 ${foot + 6}Q320 ${foot - 8} 530 ${foot + 6}L620 ${high}H20Z`,
      between([0, foot], [0, high], '#F0E6C6', '#CFC096'),
      { opacity: 0.9 },
    );
  return { width: wide, height: high, svg };
}

// ---- Around the figure

/** Paper on rods, for words that run downwards. */
function scroll(): Drawing {
  const [wide, high] = [64, 96];
  const knob = (x: number, y: number): string => circle(x, y, 5.5, goldLine, outline(gold.edge, 1.8));
  const rod = (y: number): string =>
    rect(6, y - 5, wide - 12, 10, 5, downward('#C0764A', '#5A2A1E'), outline('#2A1410', 2)) +
    knob(7, y) +
    knob(wide - 7, y);
  // The paper goes first and the rods last, so that they cover its upper and lower ends.
  const svg =
    rect(14, 8, wide - 28, high - 16, 2, slanting(paper[50], paper[200]), outline('#5E4020', 2)) +
    rect(19, 16, wide - 38, high - 32, 0, 'none', outline(paper.line, 1.2)) +
    rod(8) +
    rod(high - 8);
  // With its outline a rod ends 8 + 5 + 1 = 14 from the top or bottom, well inside these margins,
  // so the part between them is plain paper with its border lines.
  return { width: wide, height: high, svg, slice: [26, 24, 26, 24] };
}

/**
 * Here the middle is (r, r), not (0, 0), so the ring exactly fills a square of 2r: ring(27)
 * belongs in a picture of 54. From the outside come 2 of dark edge, 5 of gold, then the inner
 * disc.
 */
const ring = (r: number, inside: string): string =>
  circle(r, r, r, ink.edge) + circle(r, r, r - 2, goldLine) + circle(r, r, r - 7, inside, outline(ink.edge, 1.6));

/** Shows whether the pieces reach: the arrow is lit then. */
function riseSign(isReady: boolean): Drawing {
  // Fill and outline are chosen together, so that an unlit arrow does not keep a green edge.
  const [fill, edge] = isReady ? [downward('#7FE08A', '#2A9A50'), '#14552C'] : ['#5B6C70', '#24333A'];
  const arrow = path('M0 -12L12 1H5.4V12H-5.4V1H-12Z', fill, outline(edge, 1.8));
  const svg = ring(27, isReady ? '#16301F' : '#16242C') + place(arrow, { x: 27, y: 27 });
  return { width: 54, height: 54, svg };
}

/** Each has a sheet of its own: one is shown at a time. */
export const stages: Drawings = {
  ...byQuality('partnerStage', stage),
  ...Object.fromEntries(
    Object.entries(air).map(([job, draw]) => [`partnerAir_${job}`, () => ({ width, height, svg: draw() })]),
  ),
};

export const partnerPieces: Drawings = {
  partnerTerrace: terrace,
  // Its grey is fixed here instead of being taken from `qualities`.
  partnerDais0: () => small('#8A9AA0'),
  ...byQuality('partnerDais', (quality) => small(qualities[quality])),
  hangingScroll: scroll,
  jobRing: () => ({ width: 60, height: 60, svg: ring(30, radialFrom([0.5, 0.35, 0.7], '#5A7C86', ink[800])) }),
  riseOn: () => riseSign(true),
  riseOff: () => riseSign(false),
};
