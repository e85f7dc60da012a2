/*
 * Builds the fixed pieces of the market screen as SVG text, each with its size and, where it may
 * be stretched, the borders in slice. The pieces are plain functions that stack shapes from back
 * to front, so the order of the joined strings decides what covers what. They share only
 * constants, such as the full width of 640 and the wood colours. The exported table names them,
 * and a piece is drawn when its entry is called, except the post, which is ready once the module
 * has loaded.
 */
import { goldLine, goldRule, waves } from '#tools/pictures/controls/ornaments';
import { emphasis, gold, ink, jade, paper, red } from '#tools/pictures/drawing/colours';
import {
  between,
  circle,
  clipped,
  cutRect,
  d,
  downward,
  outline,
  path,
  place,
  radialFrom,
  rect,
  sideward,
  stroke,
  tiled,
} from '#tools/pictures/drawing/svg';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

// The market house: an eave with hanging boards, red posts, and counters that carry the controls.

const width = 640;
const wood = downward('#B98A68', ['#9A6238', 0.4], '#4A2818');
const woodEdge = '#2A1410';

/** Tiles across the screen; the row of studs hangs at y 46. */
function eave(): Drawing {
  // Puts the raised ends of the roof, at y - 12, on the upper edge of the picture, and the row of
  // studs, at y + 34, on 46.
  const y = 12;
  // Runs from -4 to 644, so the upright ends of the outline fall outside the width of 640. The
  // edge is level between 130 and 510 and curves up on both sides.
  const roof =
    `M-4 ${y - 12}Q60 ${y + 6} 130 ${y + 4}H510Q580 ${y + 6} 644 ${y - 12}V${y + 22}` +
    `Q580 ${y + 36} 510 ${y + 34}H130Q60 ${y + 36} -4 ${y + 22}Z`;
  // The lines start above the roof and end below it, from -2 to 48; clipping them to the roof
  // shape gives them its curved ends.
  const tiles = Array.from({ length: 32 }, (_, index) => {
    const x = 8 + index * 20;
    return (
      stroke(`M${x} ${y - 14}V${y + 36}`, '#0E2A32', 2, 0.5) +
      stroke(`M${x + 5} ${y - 12}V${y + 34}`, '#A9DDD0', 2.4, 0.28)
    );
  });
  const studs = Array.from({ length: 32 }, (_, index) => {
    const x = 18 + index * 20;
    // Zero within 190 of the middle, where the roof is level, then growing towards 1 at the sides.
    // The stud at x 638 gets 128 / 130, about 0.98.
    const end = Math.max(0, Math.abs(x - width / 2) - 190) / 130;
    // Lets the studs follow the curved lower edge: the sine bulges a little downward, the square
    // lifts the ends. At x 638 the drop is about -11.5, which puts the stud near y 34.5.
    const drop = Math.sin(Math.min(1, end) * Math.PI) * 2 - end * end * 12;
    return circle(x, y + 34 + drop, 6.6, goldLine, outline(gold.edge, 1.8)) + circle(x, y + 34 + drop, 2.4, '#8A3E12');
  });
  const svg =
    rect(0, y + 30, width, 30, 0, downward([ink.edge, 0, 0.55], [ink.edge, 1, 0])) +
    path(roof, between([0, y - 8], [0, y + 34], '#4E9490', ['#2E6F73', 0.45], '#17444C'), outline('#0E2A32', 2.6)) +
    clipped(roof, tiles.join('')) +
    studs.join('');
  return { width, height: 72, svg };
}

/** A board that hangs from the eave. The chosen one is lit paper and hangs lower. */
function board(on: boolean): Drawing {
  // The chosen board is 10 higher with the same width and cords, so only its lower edge moves
  // down.
  const [wide, high, top] = [86, on ? 58 : 48, 14];
  // The cords end 4 below the upper edge of the board, which is drawn after them and hides their
  // ends.
  const cords = [18, wide - 18].map(
    (x) => stroke(`M${x + 2} 0V${top + 4}`, '#3A1410', 5) + stroke(`M${x + 2} 0V${top + 4}`, '#C8452F', 2.4),
  );
  // Shadow, face and inner line all come from these measures, so a change of size keeps them in
  // line.
  const layer = (inset: number, corner: number): string =>
    cutRect(2 + inset, top + inset, wide - 2 * inset, high - 2 * inset, corner);
  const face = on ? downward(paper[50], paper[200]) : downward('#537079', '#2A404B');
  const line = on ? outline(paper.line, 1.4) : { ...outline(ink[300], 1.4), opacity: 0.5 };
  const svg =
    cords.join('') +
    place(path(layer(0, 9), '#0B1218'), { y: 4, opacity: 0.4, blur: 2 }) +
    path(layer(0, 9), face, outline(on ? '#6E4520' : '#0E1C24', 2.6)) +
    path(layer(4, 7), 'none', line) +
    (on ? rect(20, top + 7, wide - 36, 4, 2, emphasis) : '');
  // The extra 4 and 6 leave room for the outline at the sides and for the shadow, which lies 4
  // lower.
  return { width: wide + 4, height: top + high + 6, svg };
}

/**
 * Drawn once on loading and shared by all calls. The rings cover y 8 to 24 and 66 to 82, within
 * the 30 and 36 that slice sets aside, so the stretch between holds plain lacquer.
 */
const post: Drawing = (() => {
  const [wide, high] = [28, 96];
  const ring = (y: number): string => rect(0, y, wide, 16, 2, goldLine, outline(gold.edge, 1.8));
  const lacquer = sideward('#5E1B16', ['#C8523C', 0.32], ['#A63A2C', 0.55], '#4A1512');
  return {
    width: wide,
    height: high,
    svg: rect(2, 0, wide - 4, high, 0, lacquer, outline('#2A0F0C', 2)) + ring(8) + ring(high - 30),
    slice: [0, 30, 0, 36],
  };
})();

function beam(): Drawing {
  // The two diamonds touch at x 32 and at the edges of the tile, so the pattern joins without a
  // gap; 640 holds exactly ten tiles of 64.
  const tile =
    path('M0 12L16 2L32 12L16 22ZM32 12L48 2L64 12L48 22Z', 'none', { ...outline(gold[300], 1.6), opacity: 0.75 }) +
    path('M10 12L16 8L22 12L16 16Z', red[500]) +
    path('M42 12L48 8L54 12L48 16Z', jade[300]);
  const svg =
    rect(0, 26, width, 14, 0, downward([ink.edge, 0, 0.6], [ink.edge, 1, 0])) +
    rect(0, 2, width, 24, 0, downward('#2F7A7C', '#123F44')) +
    place(rect(0, 0, width, 24, 0, tiled(64, 24, tile)), { y: 2 }) +
    goldRule(0.5, width) +
    rect(0, 24, width, 3, 0, sideward(gold[900], gold[500], gold[900]));
  return { width, height: 40, svg };
}

/** Hangs from its upper end. */
function lantern(): Drawing {
  const cap = (y: number): string => rect(-11, y, 22, 7, 2, goldLine, outline(gold.edge, 2));
  const body = 'M-14 8H14Q32 14 32 31Q32 48 14 54H-14Q-32 48 -32 31Q-32 14 -14 8Z';
  const svg =
    circle(0, 30, 74, radialFrom([0.5, 0.5, 0.5], ['#FFCF7A', 0, 0.6], ['#FF9A4A', 0.45, 0.22], ['#FF9A4A', 1, 0])) +
    stroke('M0 -40V4', '#3A1410', 3) +
    cap(2) +
    path(body, radialFrom([0.45, 0.42, 0.68], '#FFE9A0', '#F47A4A', '#B52F22'), outline('#4A120C', 2.4)) +
    stroke('M-14 9Q-22 30 -14 53M0 8V54M14 9Q22 30 14 53', '#8E2018', 1.8, 0.6) +
    cap(53) +
    stroke('M0 60V84', '#E0563C', 4) +
    stroke('M-5 60V78M5 60V78', '#C23A28', 2.6);
  // The shapes above are laid out around x 0, with the cord starting at -40. Scaled and moved, the
  // cord begins at y 2 and the glow, 59 in radius, just fills the width of 120.
  return { width: 120, height: 120, svg: place(svg, { x: 60, y: 34, scale: 0.8 }) };
}

/** The ink front of a room, on which its controls stand. */
function counter(wide: number, high: number): Drawing {
  // The first 16 units are a shadow cast upward on what lies behind; the front starts below them,
  // so the picture is 16 higher than the number passed in.
  const svg =
    rect(0, 0, wide, 16, 0, downward([ink.edge, 0, 0], [ink.edge, 1, 0.5])) +
    rect(0, 16, wide, high, 0, downward('#35515C', [ink[700], 0.3], '#141F27')) +
    waves(0, 16, wide, high, 0.13) +
    place(goldRule(0, wide), { y: 16 });
  return { width: wide, height: high + 16, svg };
}

/** The name board on the edge of a counter. */
function sign(): Drawing {
  // This is the board alone. The wedges stand out by 18 on either side, within the 20 that the
  // returned width adds there.
  const [wide, high] = [160, 44];
  // Points to the right; a scale of -1 across mirrors it for the left side. The board is drawn
  // later and covers the blunt ends.
  const wedge = path('M-10 -11H8L18 0L8 11H-10Z', downward(red[500], red[700]), outline(gold.edge, 2.2));
  const svg =
    place(wedge, { x: 20, y: 23, scale: [-1, 1] }) +
    place(wedge, { x: 20 + wide, y: 23 }) +
    path(cutRect(20, 1.5, wide, high, 11), downward('#37545F', '#22363F', '#16252D'), outline(ink.edge, 2.6)) +
    path(cutRect(24, 5.5, wide - 8, high - 8, 9), 'none', outline(goldLine, 2));
  return { width: wide + 40, height: high + 3, svg };
}

/** A place on the shelves: a lit niche, and a piece of the board below it, which goes on beside it. */
function niche(): Drawing {
  const [wide, x] = [153, 6];
  const light = radialFrom([0.5, 0.5, 0.72], '#E8A45C', ['#8A4E30', 0.55], '#4A241C');
  const pegs = [36, wide - 36].map((at) => stroke(`M${at} 140V150`, woodEdge, 3));
  // The niche keeps 6 free on both sides, but the shelf runs the full width without side outlines,
  // so copies set side by side read as one long board. The shelf comes later because it covers the
  // foot of the niche, from y 108 on.
  const svg =
    rect(x, 0, wide - 2 * x, 122, 10, woodEdge) +
    rect(x + 3, 3, wide - 2 * x - 6, 109, 8, light) +
    rect(0, 141, wide, 14, 0, downward(['#1A0C0A', 0, 0.55], ['#1A0C0A', 1, 0])) +
    rect(0, 108, wide, 32, 0, wood) +
    rect(0, 107, wide, 2, 0, woodEdge) +
    rect(0, 110, wide, 2.4, 0, '#F2C48A', { opacity: 0.55 }) +
    rect(0, 139, wide, 2, 0, woodEdge) +
    pegs.join('');
  return { width: wide, height: 156, svg };
}

/** Hangs below the board with the price. */
function priceTag(isSoldOut: boolean): Drawing {
  const shape = cutRect(2, 1.5, 60, 37, 7);
  const face = isSoldOut ? downward('#D3CCC0', '#A79E90') : downward(paper[50], paper[200]);
  const svg =
    place(path(shape, '#0B1218'), { y: 3, opacity: 0.35 }) +
    path(shape, face, outline(isSoldOut ? '#5B5348' : '#6E4520', 2));
  return { width: 64, height: 43, svg, slice: [14, 0, 14, 0] };
}

/** A small plate with a gold edge, for a word that can be tapped. */
function plate(): Drawing {
  // Set in by 1.2, so the outer half of the outline, 1 wide, still fits into 64 by 32.
  const shape = cutRect(1.2, 1.2, 61.6, 29.6, 7);
  return {
    width: 64,
    height: 32,
    svg: path(shape, downward('#5B8088', '#2A404B'), outline(gold[300], 2)),
    slice: [14, 0, 14, 0],
  };
}

/** A board of wood for a pack and what is in it. */
function crate(): Drawing {
  const size = 64;
  // The nails sit 13 from the edges and reach to about 17, inside the 24 of slice, so stretching
  // the middle leaves them round.
  const nail = (x: number, y: number): string => circle(x, y, 3.4, goldLine, outline(gold.edge, 1.2));
  const svg =
    path(
      d`${cutRect(1.5, 1.5, size - 3, size - 3, 10)}`,
      downward('#8A5632', '#5E3622', '#43241A'),
      outline(woodEdge, 2.6),
    ) +
    path(cutRect(6, 6, size - 12, size - 12, 8), 'none', { ...outline('#F2C48A', 1.4), opacity: 0.45 }) +
    [nail(13, 13), nail(51, 13), nail(13, 51), nail(51, 51)].join('');
  return { width: size, height: size, svg, slice: [24, 24, 24, 24] };
}

/** One leaf of the lattice doors that close a room: paper with no light behind it. */
function shutter(): Drawing {
  // The last number is the y at which the paper ends; the solid panel below starts 14 further
  // down.
  const [wide, high, screen] = [145, 384, 262];
  // Four bars split the paper, 121 wide, into five columns of 24.2; the six rails make seven rows
  // in the same way.
  const bars = [1, 2, 3, 4].map((index) => `M${12 + index * 24.2} 18V${screen - 4}`).join('');
  const rails = [1, 2, 3, 4, 5, 6].map((index) => `M16 ${14 + index * 35.4}H${wide - 16}`).join('');
  // The lattice is stroked twice along the same lines, 6 wide in dark and 3 wide in brown, which
  // leaves a dark edge on each bar.
  const svg =
    rect(1, 1, wide - 2, high - 2, 0, downward('#6E3D28', '#3E2018'), outline(woodEdge, 2.6)) +
    rect(12, 14, wide - 24, screen - 14, 0, downward('#A88A68', '#7A5C44'), outline(woodEdge, 2.4)) +
    stroke(bars + rails, woodEdge, 6) +
    stroke(bars + rails, '#6E3D28', 3) +
    path(cutRect(12, screen + 14, wide - 24, high - screen - 30, 10), '#5A3022', outline(woodEdge, 2.4)) +
    stroke(`M5 4V${high - 4}`, '#A8704C', 1.6, 0.6);
  return { width: wide, height: high, svg };
}

/**
 * Pieces that need arguments are wrapped in functions, so every entry can be called without any.
 */
export const marketHouse: Drawings = {
  shopEave: eave,
  shopBoardOn: () => board(true),
  shopBoardOff: () => board(false),
  // Wrapped because post is a finished drawing and not a function.
  shopPost: () => post,
  shopBeam: beam,
  shopLantern: lantern,
  shopCounterWide: () => counter(width, 130),
  shopCounter: () => counter(290, 202),
  shopSign: sign,
  shopNiche: niche,
  shopShutter: shutter,
  shopCrate: crate,
  priceTag: () => priceTag(false),
  priceTagOut: () => priceTag(true),
  shopPlate: plate,
  /** From the tops of the mountains down to the terrace, as high as the screen has room. */
  shopDusk: () => ({
    width: 16,
    height: 64,
    svg: rect(0, 0, 16, 64, 0, downward('#3A3F6B', '#8A6C97', '#E59C86', '#FBD9A4')),
    slice: [4, 4, 4, 4],
  }),
  /** The wall behind the shelves. */
  shopWall: () => ({
    width: 16,
    height: 64,
    svg: rect(0, 0, 16, 64, 0, downward('#5A2E22', '#2E1614')),
    slice: [4, 4, 4, 4],
  }),
};
