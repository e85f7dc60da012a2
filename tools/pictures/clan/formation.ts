/*
 * Draws the window of the formation in two layers: a still scene of night, shield, altar and two
 * sitting people, and small pieces among which are the frames of the moving crystal. Because the
 * crystal isn't part of the scene, it can move without the scene being drawn again. Altar, people
 * and crystal are drawn about origins of their own and put in place afterwards, so a change of
 * position belongs where they are placed and not in their paths.
 */
import { lined } from '#tools/pictures/clan/parts';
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
import { bust } from '#tools/pictures/figures/figure';
import { lookById } from '#tools/pictures/figures/looks';
import type { Drawing, Drawings } from '#tools/pictures/Picture';
import { hall } from '#tools/pictures/scenery/buildings';
import { cloud, mountains, sun } from '#tools/pictures/scenery/landscape';

// The formation as its window shows it: night over the sect, which the shield closes in, the altar with its light, and
// the crystal above it. The balls circle between altar and crystal.

const [width, height] = [582, 536];
const middle = width / 2;
/** Where the altar stands. */
const ground = 445;
/**
 * The one colour for what glows here: shield, signs and the halos of the crystal.
 */
const light = '#7FF0DA';

function night(): string {
  // Seeded, so the stars fall in the same places every time. Each takes four numbers in a fixed
  // order: x, y, radius and opacity.
  const random = randomFrom('formation');
  const star = () =>
    circle(random() * width, random() * 220, 0.8 + random() * 1.4, '#FFF6DC', { opacity: 0.3 + random() * 0.7 });
  const haze = { shade: '#A9D8CC', line: '#6FAFA8', opacity: 0.85 };
  // The ground's upper edge, from 392 at the sides up to 379 in the middle. The shield stands at
  // 404, so the ground, painted after it, hides the foot of the dome.
  const edge = d`M0 392Q${middle} 366 ${width} 392`;
  return (
    rect(0, 0, width, height, 0, between([0, 0], [0, 430], '#0E2038', '#1B4358', '#3F8088', '#A9D8C4')) +
    Array.from({ length: 46 }, star).join('') +
    sun(485, 76, 25, '#FFF6DC') +
    mountains({
      seed: 'formation',
      width,
      base: 430,
      at: [
        [17, 200, 90],
        [167, 150, 80],
        [417, 160, 90],
        [567, 230, 90],
      ],
      colour: '#3F7C88',
      mist: '#8FC4B8',
      strokes: 0.7,
      depth: 110,
    }) +
    hall(middle, 350, 210, 3) +
    hall(middle - 154, 372, 92, 2) +
    hall(middle + 154, 372, 92, 2) +
    cloud(47, 380, 210, 73, haze) +
    cloud(547, 384, 220, 74, haze) +
    place(shield(282), { x: middle, y: 404 }) +
    path(`${edge}V${height}H0Z`, downward('#6FA08A', '#2B5A5C')) +
    stroke(edge, '#BFE8CC', 2.6)
  );
}

/** A dome of light with its meridians and parallels. */
function shield(r: number): string {
  // Slightly flatter than a half circle: with r 282 the dome is about 276 high.
  const high = r * 0.98;
  // An open arc. Only the fill closes it with Z, so the bright rim gets no line along the ground.
  const rim = d`M${-r} 0A${r} ${high} 0 0 1 ${r} 0`;
  // Half ellipses of the full height but a smaller width, about 85 and 186 to each side for r 282,
  // so they meet at the top of the dome.
  const meridians = [0.3, 0.66].map((share) => d`M${-r * share} 0A${r * share} ${high} 0 0 1 ${r * share} 0`);
  const parallels = [0.34, 0.64, 0.87].map((share) => {
    // Half the width of a circle at that share of its height. For share 0.64 and r 282 that is
    // about 217, at a height of about 180.
    const half = r * Math.sqrt(1 - share ** 2);
    // The control point lies lower than the ends by a fifth of the half width, so the line sags
    // towards the viewer and the dome looks round.
    return d`M${-half} ${-r * share}Q0 ${half * 0.2 - r * share} ${half} ${-r * share}`;
  });
  // The wide blurred stroke has to lie under the thin one, which would otherwise lose its sharp
  // edge.
  return (
    path(`${rim}Z`, radialFrom([0.5, 1, 1], [light, 0.6, 0], [light, 0.9, 0.16], ['#D9FFF4', 1, 0.5])) +
    place(stroke(rim, light, 12, 0.5), { blur: 5 }) +
    stroke(rim, '#EFFFFA', 2.6, 0.9) +
    stroke([...meridians, ...parallels].join(''), '#BFFBEE', 1.5, 0.4)
  );
}

/** Two steps around a pool of light, with the eight signs. */
function altar(): string {
  // The side is 16 high, and its straight closing line vanishes under the ellipse. The wider,
  // lower step has to be painted first, as the upper one stands on it.
  const step = (y: number, rx: number, ry: number): string =>
    path(
      d`M${-rx} ${y}V${y + 16}A${rx} ${ry} 0 0 0 ${rx} ${y + 16}V${y}Z`,
      downward('#A9BAC0', '#4A6474'),
      lined(2.6),
    ) + ellipse(0, y, rx, ry, downward('#B9C8CA', '#E6EEE6'), lined(2.6));
  // The numbers count down while the angle goes up. Each bit is a line, the lowest bit the top
  // one: 6 is 110, so the top line is broken and the other two are whole. Broken lines are 11, a
  // gap of 8 and 11, which makes the same 30 as a whole one.
  const signs = [7, 6, 5, 4, 3, 2, 1, 0].map((bits, index) => {
    const angle = (index * Math.PI) / 4 + 0.39;
    const lines = [-7, 0, 7].map((y, bar) => ((bits >> bar) & 1 ? `M-15 ${y}h30` : `M-15 ${y}h11m8 0h11`)).join('');
    const sign = place(stroke(lines, light, 8, 0.4), { blur: 3 }) + stroke(lines, '#17615E', 3.6);
    // Radii 154 and 34 keep the signs in the band between the pool, 122 by 27, and the ring, 186
    // by 42. The -8 is the height of the upper step.
    return place(sign, { x: Math.cos(angle) * 154, y: Math.sin(angle) * 34 - 8 });
  });
  // Clear at the top and strongest at the altar, so the beam has no visible upper end.
  const beam = between([0, -392], [0, 0], ['#9CF5E4', 0, 0], ['#BFFBEE', 0.6, 0.3], ['#EFFFFA', 1, 0.85]);
  return (
    ellipse(6, 34, 262, 66, '#071420', { opacity: 0.4 }) +
    step(14, 250, 60) +
    step(-8, 208, 48) +
    ellipse(0, -8, 186, 42, 'none', outline('#2FA08E', 3)) +
    signs.join('') +
    ellipse(0, -8, 122, 27, downward('#17615E', '#57D0BC'), lined(2.2)) +
    ellipse(0, -8, 96, 20, 'none', outline('#E9FFF8', 2.2)) +
    ellipse(0, -8, 62, 12.6, '#D9FFF4', { opacity: 0.8 }) +
    path('M-104 -8L-44 -392H44L104 -8Q0 24 -104 -8Z', beam) +
    ellipse(0, -92, 188, 60, 'none', { ...outline('#E9FFF6', 2), opacity: 0.7, 'stroke-dasharray': '2 9' })
  );
}

/** Somebody who sits on the ground with crossed legs. */
function sitting(id: string): string {
  // The id has to be one that lookById knows; without a look the next line would throw.
  const look = lookById(id)!;
  // Taken from the look, so the lap follows the colour of the person's robe. The lap is painted
  // over the lowered bust and covers its lower end.
  const robe = slanting(lighten(look.robe, 0.12), darken(look.robe, 0.18));
  const lap = 'M-58 2C-74 -14 -44 -40 -26 -50H30C48 -40 78 -14 62 2Q2 14 -58 2Z';
  return (
    ellipse(2, 2, 74, 11, '#12302E', { opacity: 0.35 }) +
    place(bust(look), { y: 46 }) +
    path(lap, robe, lined(2.6)) +
    stroke('M-44 -4Q0 -26 48 -4M-20 -40Q0 -28 24 -40', darken(look.robe, 0.45), 2.2, 0.7)
  );
}

const scene = (): Drawing => {
  // Night fills the whole picture and must come first. The second person has a negative horizontal
  // scale and so faces the other way, at the same distance of 58 from the edge.
  const svg =
    night() +
    place(altar(), { x: middle, y: ground }) +
    place(sitting('102801'), { x: 58, y: 506, scale: 0.6 }) +
    place(sitting('102902'), { x: width - 58, y: 506, scale: [-0.6, 0.6] });
  // The clip reaches 40 below the picture, which leaves the lower corners square.
  return { width, height, svg: clipped(cutRect(0, 0, width, height + 40, 14), svg) };
};

/**
 * The outline is built about its own middle, so a turn doesn't move it. For 11 wide and 26 high it
 * runs from -26 to 26, and its shoulders are at -9.1.
 */
function shard(x: number, y: number, wide: number, high: number, turn: number): string {
  const svg =
    path(
      d`M0 ${-high}L${wide} ${-high * 0.35}L${wide * 0.7} ${high * 0.5}L0 ${high}L${-wide * 0.7} ${high * 0.5}L${-wide} ${-high * 0.35}Z`,
      downward('#FFFFFF', ['#9CF5E4', 0.3], '#2FA08E'),
      lined(2.2),
    ) +
    stroke(
      d`M0 ${-high}V${high}M${-wide} ${-high * 0.35}L0 ${-high * 0.2}L${wide} ${-high * 0.35}`,
      '#1F7A70',
      1.5,
      0.55,
    );
  return halo(x, y, 40, light, 0.7) + place(svg, { x, y, turn });
}

/**
 * Built once at load and shared by the frames, which only shift it.
 */
const stone =
  path(
    'M0 -300L52 -222L36 -96L0 -42L-36 -96L-52 -222Z',
    between([-30, -296], [40, -44], '#FFFFFF', ['#B4FBEC', 0.28], ['#3FBFAA', 0.7], '#14635E'),
    lined(3.2),
  ) +
  path('M0 -300L-52 -222L-14 -204Z', '#ffffff', { opacity: 0.75 }) +
  path('M52 -222L16 -204L8 -48L36 -96Z', '#0F4A4C', { opacity: 0.34 }) +
  path('M-52 -222L-14 -204L-8 -48L-36 -96Z', '#ffffff', { opacity: 0.24 }) +
  stroke(
    'M-52 -222L-14 -204L16 -204L52 -222M-14 -204L-6 -46M16 -204L6 -46M-14 -204L0 -298L16 -204',
    '#17615E',
    2,
    0.6,
  ) +
  stroke('M-40 -216L-30 -120', '#ffffff', 4, 0.8);

/** The crystal goes up through these and down again. */
const FRAMES = 9;

function crystal(frame: number): Drawing {
  // Half a cosine wave, slow at both ends: frame 0 gives 0, frame 2 about 0.15, frame 4 0.5 and
  // frame 8 1. FRAMES has to be more than 1, or this divides by zero.
  const lift = (1 - Math.cos((Math.PI * frame) / (FRAMES - 1))) / 2;
  const splinters: Parameters<typeof shard>[] = [
    [-86, -236, 11, 26, -14],
    [88, -250, 12, 28, 12],
    [-74, -124, 9, 20, 10],
    [80, -134, 10, 22, -10],
  ];
  // In the last frame the stone is 8 higher. Splinters with an even index rise by 5 and the others
  // sink by 5, so the first goes from -236 to -241 and the second from -250 to -245.
  const svg =
    halo(0, -168, 128, light, 0.8) +
    place(stone, { y: -8 * lift }) +
    splinters.map(([x, y, ...more], index) => shard(x, y + (index % 2 ? 5 : -5) * lift, ...more)).join('');
  // Size and origin are the same for each frame, so the crystal doesn't jump when frames are
  // swapped. The origin lies 16 below the picture; the tip at -300 comes to 16, and to 8 at full
  // lift, which keeps it inside.
  return { width: 260, height: 300, svg: place(svg, { x: 130, y: 316 }) };
}

/**
 * A table apart from the small pieces, which lets the catalogue give this large picture a sheet of
 * its own.
 */
export const formationScene: Drawings = { formationScene: scene };

const contour = outline('#33221F', 2);

const beastSign =
  path(
    'M-15 -6C-22 -10 -22 -19 -17 -23C-15 -17 -11 -15 -7 -15H7C11 -15 15 -17 17 -23C22 -19 22 -10 15 -6L12 10Q0 20 -12 10Z',
    downward('#8FD0C8', '#2F7C7C'),
    contour,
  ) +
  path('M-10 -4L-2 0L-9 3ZM10 -4L2 0L9 3Z', '#FFE27A', outline('#33221F', 1.2)) +
  path('M-6 9L-4 14L-2 9ZM6 9L4 14L2 9Z', '#FFFDF0');

const thunderSign =
  halo(0, 0, 20, '#C9B6FF', 0.8) +
  path('M5 -21L-12 3H-2L-6 21L13 -5H3L9 -21Z', downward('#FFFBE0', '#FFD04A', '#E8862E'), contour);

/**
 * Signs are drawn about (0, 0); this moves them to the middle of a square of 44. It returns a
 * painter, not a drawing, as the table below needs.
 */
const sign = (svg: string) => (): Drawing => ({ width: 44, height: 44, svg: place(svg, { x: 22, y: 22 }) });

export const formationPieces: Drawings = {
  ...Object.fromEntries(
    Array.from({ length: FRAMES }, (_, frame) => [`formationCrystal${frame}`, () => crystal(frame)]),
  ),
  formationBeast: sign(beastSign),
  formationThunder: sign(thunderSign),
};
