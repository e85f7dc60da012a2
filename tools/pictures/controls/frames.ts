/*
 * Draws windows, panels, bands and bubbles, most of them small nine-slice pictures that are
 * stretched to size. The insets in `slice` run left, top, right, bottom, and corners, tassels and
 * tails must lie within them to keep their shape. Tall frames take their gradients from `folded`,
 * which needs the same top and bottom insets as the slice. Bands that fade sideways keep an even
 * stretch in the middle, where they are pulled apart.
 */
import { cornerCurls, type Fold, folded, goldLine } from '#tools/pictures/controls/ornaments';
import { gold, ink, paper, red } from '#tools/pictures/drawing/colours';
import {
  between,
  circle,
  clipped,
  cutRect,
  downward,
  outline,
  path,
  place,
  rect,
  sideward,
} from '#tools/pictures/drawing/svg';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

// Windows, panels and plates. All but the hills are stretched to the size that is needed.

export const frames: Drawings = {
  winFrame: () => {
    const [width, height] = [136, 128];
    // `top` and `bottom` must equal the vertical insets of the slice below. The 24 units between
    // them stand for the other 376 of a frame 480 tall: the lacquer's stop at 0.2, which is 96
    // units down such a frame, lands at about y 66.
    const fold = { height, top: 64, bottom: 40, tall: 480 };
    const layer = (inset: number, corner: number): string =>
      cutRect(inset, inset, width - 2 * inset, height - 2 * inset, corner);
    const lacquer = folded(fold, ['#35515C', 0], ['#22363F', 0.2], ['#14222A', 1]);
    const line = folded(fold, [gold[100], 0], [gold[500], 0.5], [gold[700], 1]);
    const svg =
      path(layer(1.5, 20), lacquer, outline(ink.edge, 3)) +
      path(layer(6, 17), 'none', outline(line, 3)) +
      path(layer(12.5, 14), paperFill(fold), outline(ink.edge, 2)) +
      path(layer(18.5, 13), 'none', outline(paper.line, 1.5)) +
      cornerCurls(22, 22, width - 44);
    return { width, height, svg, slice: [64, 64, 64, 40] };
  },

  /** Printed on the paper at the foot of a window, 18 inside its edge. */
  winHills: () => {
    const [width, height] = [540, 110];
    const hills = 'M0 110V64Q49 14 88 52Q126 70 182 80T326 76Q392 0 436 44Q469 18 502 40T540 58V110Z';
    const wash = between([0, 0], [0, height], ['#BFC9B0', 0, 0.75], ['#D8CFAE', 1, 0.1]);
    // The clip starts 20 units above the picture, so its upper cut corners fall outside and just
    // the lower two are cut. Their size of 13 matches the innermost line of `winFrame`.
    return { width, height, svg: clipped(cutRect(0, -20, width, height + 20, 13), path(hills, wash)) };
  },

  /** The red tassels take 35 units at each side of the plate. */
  titlePlaque: () => {
    const [width, height] = [136, 64];
    // The knob sets the reach of the tassel: placed at x 101, it ends at 101 + 29 + 5 + 1 = 136,
    // the picture's edge.
    const tassel =
      path('M-14 -17H16L30 0L16 17H-14Z', downward(red[500], red[700]), outline(gold.edge, 2.5)) +
      path('M-6 -11H13L22 0L13 11H-6Z', 'none', { ...outline(gold[300], 1.6), opacity: 0.8 }) +
      circle(29, 0, 5, goldLine, outline(gold.edge, 2));
    const layer = (inset: number, corner: number): string =>
      cutRect(35 + inset, inset, width - 70 - 2 * inset, height - 2 * inset, corner);
    // The tassels come first so that the plate covers their inner ends. The left one is the same
    // drawing mirrored.
    const svg =
      place(tassel, { x: 35, y: 32, scale: [-1, 1] }) +
      place(tassel, { x: width - 35, y: 32 }) +
      path(layer(1.5, 16), downward('#37545F', '#22363F', '#16252D'), outline(ink.edge, 3)) +
      path(layer(5, 14), 'none', outline(goldLine, 2.6)) +
      path(layer(11, 11), 'none', { ...outline(gold[500], 1), opacity: 0.5 });
    return { width, height, svg, slice: [64, 0, 64, 0] };
  },

  paperPanel: () => {
    const size = 56;
    // Here the middle 8 units hold 192 of the 240 that the gradient is made for.
    const fill = paperFill({ height: size, top: 24, bottom: 24, tall: 240 });
    const svg =
      path(cutRect(1, 1, 54, 54, 12), fill, outline(paper.strongLine, 2)) +
      path(cutRect(6, 6, 44, 44, 11), 'none', { ...outline(paper.line, 1.4), opacity: 0.8 });
    return { width: size, height: size, svg, slice: [24, 24, 24, 24] };
  },

  inkPanel: () => {
    const size = 56;
    const fill = downward([ink[700], 0, 0.92], [ink[900], 1, 0.92]);
    const svg =
      path(cutRect(1, 1, 54, 54, 12), fill, outline(gold[500], 1.8)) +
      path(cutRect(5, 5, 46, 46, 10), 'none', { ...outline(gold[500], 1), opacity: 0.35 });
    return { width: size, height: size, svg, slice: [24, 24, 24, 24] };
  },

  toast: () => {
    const [width, height] = [136, 64];
    // Full strength lasts from 0.44 to 0.56 of the width, about 60 to 76. The slice stretches 64
    // to 72, inside that span, so a wider toast keeps its soft ends and grows in the even part.
    const faded = (colour: string, opacity: number): string =>
      sideward([colour, 0, 0], [colour, 0.44, opacity], [colour, 0.56, opacity], [colour, 1, 0]);
    const line = (y: number): string => rect(8, y, width - 16, 1.8, 1, faded(gold[300], 1));
    const svg = rect(0, 0, width, height, 32, faded('#0E181F', 0.9)) + line(0) + line(height - 1.8);
    return { width, height, svg, slice: [64, 0, 64, 0] };
  },

  /** Behind words that may stand on anything. */
  hintBand: () => {
    const [width, height] = [136, 34];
    // The even part, about 61 to 75, again encloses the stretched units from 64 to 72.
    const fade = sideward(['#0E181F', 0, 0], ['#0E181F', 0.45, 0.8], ['#0E181F', 0.55, 0.8], ['#0E181F', 1, 0]);
    return { width, height, svg: rect(0, 0, width, height, 17, fade), slice: [64, 0, 64, 0] };
  },

  /** Soft shade above a bar that stands at the foot of the screen. */
  shadeBottom: () => {
    const [width, height] = [16, 26];
    const svg = rect(0, 0, width, height, 0, downward([ink.edge, 0, 0], [ink.edge, 1, 0.5]));
    return { width, height, svg, slice: [4, 0, 4, 0] };
  },

  inputBox: () => input('#A88A5C', 2),
  // The thicker edge grows inwards from the same 40 units and the slice is unchanged, so gaining
  // focus does not resize the box.
  inputBoxFocus: () => input('#3FA394', 3.4),

  bubbleLeft: () => bubble(['#FFFDF6', '#F8EFDC'], '#CDB68A', false),
  bubbleRight: () => bubble(['#DDF4EA', '#B9E3D4'], '#5FA898', true),

  timePlate: () => ({
    width: 44,
    height: 30,
    svg: rect(0, 0, 44, 30, 15, '#D9C8A2', { opacity: 0.8 }),
    slice: [15, 0, 15, 0],
  }),

  /** Names stand on it, above a scene. */
  namePlate: () => {
    const svg = path(cutRect(0.9, 0.9, 46.2, 34.2, 8), downward(ink[600], '#14222A'), outline(gold[500], 1.8));
    return { width: 48, height: 36, svg, slice: [16, 14, 16, 14] };
  },

  white: () => ({ width: 8, height: 8, svg: rect(0, 0, 8, 8, 0, '#ffffff'), slice: [2, 2, 2, 2] }),
};

/**
 * Being a const, it has no value until this line has run. `winFrame` and `paperPanel` may stand
 * above it because they read it when called, not when the table is built.
 */
const paperFill = (fold: Fold): string => folded(fold, [paper[50], 0], [paper[100], 0.3], [paper[200], 1]);

function input(edge: string, thick: number): Drawing {
  const size = 40;
  const inner = size - thick;
  // The shade under the upper edge ends at y 10, inside the top inset of 16, so it stays 6 units
  // high in a taller box.
  const svg =
    rect(thick / 2, thick / 2, inner, inner, 12, '#FFFCF3', outline(edge, thick)) +
    rect(4, 4, size - 8, 6, 4, paper.line, { opacity: 0.28 });
  return { width: size, height: size, svg, slice: [16, 16, 16, 16] };
}

/** Chat bubble with a tail of 14 units towards the speaker. */
function bubble(fill: [string, string], edge: string, mirrored: boolean): Drawing {
  const [width, height] = [64, 64];
  // The tail leaves the body between y 21 and 36 and points to (1, 27). The top inset of 40
  // encloses it, so a longer message stretches the side below the tail and never the tail itself.
  const shape = 'M15 21V15A14 14 0 0 1 29 1H49A14 14 0 0 1 63 15V49A14 14 0 0 1 49 63H29A14 14 0 0 1 15 49V36L1 27Z';
  const body = folded({ height, top: 40, bottom: 16, tall: 96 }, [fill[0], 0], [fill[1], 1]);
  const svg = path(shape, body, outline(edge, 2));
  // Mirroring maps x to 64 - x, so the left and right insets change places too: the 34 units stay
  // on the side of the tail.
  return mirrored
    ? { width, height, svg: place(svg, { x: width, scale: [-1, 1] }), slice: [20, 40, 34, 16] }
    : { width, height, svg, slice: [34, 40, 20, 16] };
}
