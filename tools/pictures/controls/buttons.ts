/*
 * Draws the controls a player presses, switches or ticks, and exports them as one map from names
 * to drawing functions. A pressed or chosen state is a picture of its own, made by the same
 * function with a flag, so both states keep matching measures. Colours come in as small records,
 * which lets one function serve a whole family. Wide buttons and tabs carry a slice; the round,
 * square and ticked ones don't and keep their shape.
 */
import { diamond, goldLine } from '#tools/pictures/controls/ornaments';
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
  stroke,
} from '#tools/pictures/drawing/svg';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

interface Paint {
  /**
   * From top to foot; the second colour sits at 0.45 of the height.
   */
  body: [string, string, string];
  lip: string;
  contour: string;
  /**
   * For the thin inner line and the two diamonds at the ends.
   */
  light: string;
}

/**
 * The keys become part of the picture names, as in btnPrimary60, so renaming one renames its
 * pictures.
 */
const paints: Record<string, Paint> = {
  Primary: { body: ['#FFE9A6', '#F6C254', '#E39A32'], lip: '#A05A16', contour: '#4A260C', light: '#FFF6D2' },
  Secondary: { body: ['#8FDCCB', '#46A898', '#2B8278'], lip: '#13504E', contour: '#0C3235', light: '#C6F3E7' },
  Danger: { body: ['#F7A68C', '#DB5A44', '#B03A2A'], lip: '#6E1C15', contour: '#400E0B', light: '#FFD3C2' },
  Disabled: { body: ['#D3CCC0', '#B3AA9C', '#9C9385'], lip: '#746C60', contour: '#4B453D', light: '#E7E1D6' },
};

/** Lacquered body on a darker lip. Pressed, it sinks 4 units into the lip. */
function button({ body, lip, contour, light }: Paint, height: number, pressed = false): Drawing {
  const width = 72;
  const corner = 12;
  // The 9 units left over hold the lip. At height 60 the body is 51 tall: raised, it ends at 52.5,
  // and the lip below it at 57.5 plus half an outline.
  const tall = height - 9;
  const layer = (inset: number, y: number, r = corner): string =>
    cutRect(2 + inset, y + inset, width - 4 - 2 * inset, tall - 2 * inset, r);
  // The lip stays at 6.5 in both states. Pressed, the body starts at 5.5, so 1 unit of lip remains
  // to be seen instead of 5.
  const top = pressed ? 5.5 : 1.5;
  const middle = top + tall / 2;
  const [edge, belly] = [top + tall * 0.38, top + tall * 0.47];
  // The curved ends of the shine stop 28 units from each side, exactly where the slice begins to
  // stretch, so the curve isn't pulled out of shape.
  const shine = d`M0 ${top}H${width}V${edge}Q${width - 12} ${belly} ${width - 28} ${belly}H28Q12 ${belly} 0 ${edge}Z`;
  // Painted from back to front. A pressed button loses the shadow at its foot and gets a dark veil
  // over all else, diamonds included.
  const svg =
    (pressed ? '' : place(path(layer(1, 9), '#0B1218'), { opacity: 0.3, blur: 1.2 })) +
    path(layer(0, 6.5), lip, outline(contour, 3)) +
    path(layer(0, top), downward(body[0], [body[1], 0.45], body[2]), outline(contour, 3)) +
    clipped(layer(1.5, top), path(shine, '#ffffff', { opacity: 0.26 })) +
    path(layer(5, top, corner - 2), 'none', { ...outline(light, 1.6), opacity: 0.85 }) +
    diamond(7, middle, light, contour) +
    diamond(width - 7, middle, light, contour) +
    (pressed ? path(layer(-1.5, top), '#2A1406', { opacity: 0.2 }) : '');
  return { width, height, svg, slice: [28, 0, 28, 0] };
}

function lacquered(): Drawings {
  const drawings: Drawings = {};
  for (const [kind, paint] of Object.entries(paints)) {
    // Each turn of the loop has its own paint and height, so a function called later still draws
    // its own variant. Disabled gets no pressed picture.
    for (const height of [60, 72, 84]) {
      drawings[`btn${kind}${height}`] = () => button(paint, height);
      if (kind !== 'Disabled') drawings[`btn${kind}${height}Down`] = () => button(paint, height, true);
    }
  }
  return drawings;
}

/** The small square action of a list's row, for one word or two. */
function seal(body: string[], contour: string, light: string): Drawing {
  const layer = (inset: number, y = 0): string =>
    cutRect(2 + inset, 1.5 + y + inset, 60 - 2 * inset, 58 - 2 * inset, 9);
  const svg =
    path(layer(0, 3.5), contour, { opacity: 0.6 }) +
    path(layer(0), downward(body[0], [body[1], 0.45], body[2]), outline(contour, 2.5)) +
    path(layer(4), 'none', { ...outline(light, 1.4), opacity: 0.8 });
  return { width: 64, height: 64, svg };
}

interface Disc {
  size: number;
  /** Width of the gold ring. */
  ring: number;
  fill: [string, string];
  edge: string;
  sign?: string;
}

function disc({ size, ring, fill, edge, sign = '' }: Disc, pressed = false): Drawing {
  // Leaves 1.5 units around the ring for the outer half of its outline, which is 1.25 wide.
  const r = size / 2 - 1.5;
  const svg =
    circle(0, 0, r, goldLine, outline(gold.edge, 2.5)) +
    circle(0, 0, r - ring, downward(...fill), outline(edge, 2)) +
    sign +
    (pressed ? circle(0, 0, r + 1, '#2A1406', { opacity: 0.3 }) : '');
  // The scale works around (0, 0) before the move, so a pressed disc shrinks towards its middle
  // while the picture keeps its size.
  return { width: size, height: size, svg: place(svg, { x: size / 2, y: size / 2, scale: pressed ? 0.95 : 1 }) };
}

const close: Disc = {
  size: 56,
  ring: 5.5,
  fill: ['#E56B52', '#9C2B22'],
  edge: red[900],
  sign:
    stroke('M-8.5 -8.5L8.5 8.5M8.5 -8.5L-8.5 8.5', '#FFF6E0', 5.5) +
    stroke('M-14 -11.8A18.5 18.5 0 0 1 10 -15', '#ffffff', 3, 0.45),
};
const back: Disc = {
  size: 58,
  ring: 5.5,
  fill: [ink[500], '#16242C'],
  edge: ink.edge,
  sign: stroke('M5 -11L-7 0L5 11', gold[100], 6),
};
/** Changes a number by one. */
const step = (sign: string): Disc => ({
  size: 56,
  ring: 5,
  fill: ['#74CDBB', '#1F6B66'],
  edge: jade[900],
  sign: stroke(sign, '#F4FFFA', 6),
});
const more = step('M-9 0H9M0 -9V9');
const less = step('M-9 0H9');

/** Runs into what stands below it: no line at the foot. */
function tab(on: boolean): Drawing {
  const [width, height] = [64, on ? 56 : 48];
  // The path stays open and runs 3 units past the lower edge, which keeps the ends of the side
  // lines out of sight. The arcs bend inwards, so the upper corners are hollowed, not rounded.
  const shape = `M1.2 ${height + 3}V12.2A11 11 0 0 0 12.2 1.2H51.8A11 11 0 0 0 62.8 12.2V${height + 3}`;
  const svg = on
    ? path(shape, between([0, 0], [0, height], paper[50], paper[100]), outline(paper.strongLine, 2.4)) +
      rect(16, 5, width - 32, 4, 2, emphasis)
    : path(shape, between([0, 0], [0, height], '#537079', '#2A404B'), outline('#14222A', 2.4));
  // The upper 16 units aren't stretched in height, which protects the corners and the mark at y 5
  // to 9. The chosen tab is 8 units taller.
  return { width, height, svg, slice: [24, 16, 24, 0] };
}

function radio(on: boolean): Drawing {
  const svg =
    circle(15, 15, 13.8, on ? downward(gold[100], gold[500]) : '#D9C8A4', outline('#6E5432', 2.4)) +
    circle(15, 15, 9.7, '#FFFBF0', outline(paper.strongLine, 1.4)) +
    (on ? circle(15, 15, 6.6, radialFrom([0.4, 0.35, 0.7], '#F58A6E', '#C8392B')) : '');
  return { width: 30, height: 30, svg };
}

function check(on: boolean): Drawing {
  const box = cutRect(1.2, 1.2, 27.6, 27.6, 5);
  const svg = on
    ? path(box, downward('#74CDBB', '#2B8278'), outline(jade[900], 2.4)) + stroke('M7 15l6 7l11 -13', '#ffffff', 5)
    : path(box, '#FFFBF0', outline('#8A6E45', 2.4));
  return { width: 30, height: 30, svg };
}

export const buttons: Drawings = {
  ...lacquered(),
  btnClose: () => disc(close),
  btnCloseDown: () => disc(close, true),
  btnBack: () => disc(back),
  btnBackDown: () => disc(back, true),
  btnMore: () => disc(more),
  btnMoreDown: () => disc(more, true),
  btnLess: () => disc(less),
  btnLessDown: () => disc(less, true),
  sealJade: () => seal(paints.Secondary.body, paints.Secondary.contour, paints.Secondary.light),
  sealInk: () => seal(['#7F9AA2', '#4C6872', '#2F4853'], '#14222A', '#B7C6CA'),
  sealWarn: () => seal(['#6E5A5A', '#4E3A3E', '#38262C'], '#2A1418', '#E0A08E'),
  tabOn: () => tab(true),
  tabOff: () => tab(false),
  radioOn: () => radio(true),
  radioOff: () => radio(false),
  checkOn: () => check(true),
  checkOff: () => check(false),
};
