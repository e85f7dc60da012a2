/*
 * Draws the header, the round frames, the bottom menu, the command deck and the parts of a
 * full-screen panel. Round frames are stacks of filled discs in which each smaller disc leaves a
 * rim of the one beneath, so the order of painting makes the rings. Bars that grow downwards turn
 * into plain colour before the part that their `slice` stretches, so that no wave is pulled out of
 * shape.
 */
import { goldLine, goldRule, waves } from '#tools/pictures/controls/ornaments';
import { gold, ink, jade, paper, red } from '#tools/pictures/drawing/colours';
import {
  between,
  circle,
  cutRect,
  downward,
  outline,
  path,
  place,
  radial,
  radialFrom,
  rect,
  stroke,
} from '#tools/pictures/drawing/svg';
import { cauldron } from '#tools/pictures/items/goods';
import { materials } from '#tools/pictures/items/paint';
import type { Drawing, Drawings } from '#tools/pictures/Picture';
import { mountains } from '#tools/pictures/scenery/landscape';

// What frames the main screens: header, side entries, bottom menu, command deck.

function ring(top: string, foot: string): Drawing {
  // From the rim inwards this leaves 2.5 units of dark, 6 of gold, 1.5 of dark and a disc 72 wide.
  const svg =
    circle(46, 46, 46, ink.edge) +
    circle(46, 46, 43.5, goldLine) +
    circle(46, 46, 37.5, ink.edge) +
    circle(46, 46, 36, downward(top, foot));
  return { width: 92, height: 92, svg };
}

export const hud: Drawings = {
  headerScrim: () => {
    const fade = downward([ink.edge, 0, 0.75], [ink.edge, 0.5, 0.42], [ink.edge, 1, 0]);
    return { width: 16, height: 150, svg: rect(0, 0, 16, 150, 0, fade), slice: [4, 0, 4, 0] };
  },

  avatarPlate: () => {
    const [width, height] = [80, 82];
    const fill = downward([ink[700], 0, 0.92], [ink[900], 1, 0.92]);
    const svg = path(cutRect(0.9, 0.9, width - 1.8, height - 1.8, 12), fill, outline(gold[500], 1.8));
    return { width, height, svg, slice: [24, 24, 24, 24] };
  },

  /** The head, 72 wide, stands on it. */
  avatarRing: () => ring('#3F7F86', '#A9DDD0'),
  /** For an opponent. */
  avatarRingRed: () => ring('#8E3A34', '#F0B49A'),

  /** Ring for heads in lists and chats; the head, 54 wide, stands on it. */
  headDisc: () => {
    // The innermost radius of 27 gives the 54 units for the head; changing it means changing the
    // size of the heads too.
    const svg =
      circle(35, 35, 35, '#16222A') +
      circle(35, 35, 33.5, goldLine) +
      circle(35, 35, 28, '#16222A') +
      circle(35, 35, 27, downward('#5E8F98', '#B9DDD6'));
    return { width: 70, height: 70, svg };
  },

  levelTag: () => {
    const svg = path(cutRect(0.9, 0.9, 54.2, 22.2, 6), downward('#E56B52', '#9C2B22'), outline(gold[300], 1.8));
    return { width: 56, height: 24, svg, slice: [12, 0, 12, 0] };
  },

  capsule: () => {
    const svg =
      rect(0, 3, 96, 38, 19, '#0F1A21', { opacity: 0.82 }) +
      rect(0.8, 3.8, 94.4, 36.4, 18.2, 'none', { ...outline(gold[500], 1.6), opacity: 0.8 });
    // The plate spans y 3 to 41, so the picture is 3 units higher than the plate at top and foot.
    // Just 8 units, from 48 to 56, stretch sideways.
    return { width: 96, height: 44, svg, slice: [48, 0, 40, 0] };
  },

  plusDisc: () => {
    const svg =
      circle(16, 16, 15, downward('#8FDCCB', '#2B8278'), outline('#0C3235', 2)) +
      stroke('M9 16H23M16 9V23', '#F4FFFA', 4);
    return { width: 32, height: 32, svg };
  },

  chatLine: () => {
    const svg =
      rect(0, 0, 56, 40, 20, '#0F1A21', { opacity: 0.74 }) +
      rect(0.7, 0.7, 54.6, 38.6, 19.3, 'none', outline(ink[500], 1.4));
    // The insets equal the corner radius of 20, so the round ends keep their shape.
    return { width: 56, height: 40, svg, slice: [20, 0, 20, 0] };
  },

  /** The waves sink into plain ink at the foot, which may grow over the phone's lower edge. */
  menuBar: () => {
    const [width, height] = [640, 112];
    // Four lines part the bar into five fields of 128, the width of `menuOn`. Each starts one unit
    // early, so its 2 units are centred on the border.
    const fields = [128, 256, 384, 512].map((x) =>
      rect(x - 1, 22, 2, 72, 1, downward([gold[500], 0, 0], [gold[500], 0.5, 0.5], [gold[500], 1, 0])),
    );
    // The overlay that starts at y 72 is opaque from three quarters of its 40 units, at y 102. The
    // slice stretches rows 104 to 108, where waves and gradient are already hidden. Moving the
    // overlay down or the top inset up would smear the waves.
    const svg =
      rect(0, 0, width, height, 0, downward(ink[600], ['#1A2A34', 0.3], ['#0F1A21', 0.9])) +
      waves(0, 0, width, height) +
      rect(0, 72, width, 40, 0, downward(['#0F1A21', 0, 0], ['#0F1A21', 0.75, 1])) +
      rect(0, 0, width, 7, 0, ink.edge) +
      goldRule(2, width) +
      fields.join('');
    return { width, height, svg, slice: [16, 104, 16, 4] };
  },

  /** Behind the selected field of the bottom menu, 6 units higher than the bar. */
  menuOn: () => {
    const [width, height] = [128, 118];
    // The path is left open at the foot: the fill closes by itself, but no gold line crosses the
    // lower edge. The sweep flag 0 bends the upper corners inwards, as scoops, not as round
    // corners.
    const plate = 'M2 118V16A14 14 0 0 0 16 2H112A14 14 0 0 0 126 16V118';
    const svg =
      path(plate, between([0, 0], [0, height], '#5FB8A8', ['#2B7C78', 0.4], '#123F44'), outline(gold[300], 2.6)) +
      circle(64, 44, 50, radial(['#D9FFF2', 0, 0.6], [jade[300], 1, 0]));
    return { width, height, svg };
  },

  /** Shade, gold line and ink with waves. They sink into plain ink further down, where the deck is stretched. */
  deck: () => {
    const [width, height] = [640, 316];
    // `top` is where the shade ends and the deck begins; `plain` is where the waves are gone.
    // `plain` is also the top inset of the slice, so just the 8 units from 300 to 308 stretch.
    const [top, plain] = [26, 300];
    const depth = '#16222B';
    // The overlay reaches full `depth` at y 300, the same colour with which the lowest rect
    // begins, so no seam shows there. The gold rule goes on last, since it lies across the join at
    // y 26.
    const svg =
      rect(0, 0, width, top, 0, downward([ink.edge, 0, 0], [ink.edge, 1, 0.5])) +
      rect(0, top, width, height - top, 0, between([0, top], [0, plain], '#2B424D', ['#1C2C36', 0.35], depth)) +
      waves(0, top, width, height - top, 0.13) +
      rect(0, top, width, height - top, 0, between([0, 190], [0, plain], [depth, 0, 0], [depth, 1, 1])) +
      rect(0, plain, width, height - plain, 0, downward(depth, '#121E26')) +
      goldRule(top - 2, width);
    return { width, height, svg, slice: [0, plain, 0, 8] };
  },

  /** The count stands on the plate at its foot. */
  drawButton: () => {
    const r = 66;
    // A radius of 57.5 puts the studs in the middle of the gold band between rim and well. The
    // extra 22.5 degrees keeps them off the top and the foot.
    const studs = Array.from({ length: 8 }, (_, index) =>
      place(circle(0, 8.5 - r, 3.2, red[500], outline(gold.edge, 1.4)), { turn: index * 45 + 22.5 }),
    );
    const well = radialFrom([0.5, 0.4, 0.65], '#FF9A5A', ['#C8392B', 0.6], '#7A1C18');
    // The plate is painted last and hides the two lowest studs. Its lower corners reach past the
    // round rim but stay inside the square picture, as its outline ends at y 66, exactly `r`.
    const svg =
      circle(0, 0, r - 1.5, goldLine, outline(gold.edge, 3)) +
      studs.join('') +
      circle(0, 0, r - 15, well, outline(gold.edge, 2.6)) +
      circle(0, 0, r - 20, 'none', { ...outline(gold[300], 1.6), opacity: 0.8 }) +
      place(cauldron(materials[0]), { x: -32, y: -42, scale: 0.64 }) +
      path(cutRect(-46, 27, 92, 38, 9), downward(ink[600], ink[900]), outline(gold[300], 2));
    return { width: 2 * r, height: 2 * r, svg: place(svg, { x: r, y: r }) };
  },

  entryDisc: () => {
    const svg =
      circle(33, 33, 33, ink.edge) +
      circle(33, 33, 31.5, goldLine) +
      circle(33, 33, 27.5, ink.edge) +
      circle(33, 33, 26.5, radialFrom([0.5, 0.35, 0.7], '#5A7C86', [ink[700], 0.7], '#16242C'));
    return { width: 66, height: 66, svg };
  },

  /** Top bar of a full-screen panel: title in the upper 104, tabs below it. */
  sheetTop: () => {
    const [width, height] = [640, 160];
    // The mist has the colour at the top of the bar's own gradient, so the mountains fade into the
    // background.
    const range = mountains({
      seed: 'ch',
      base: 120,
      at: [
        [60, 90, 90],
        [240, 60, 100],
        [460, 100, 110],
        [640, 80, 90],
      ],
      colour: '#6FA6A2',
      mist: ink[600],
      strokes: 0.4,
      depth: 40,
    });
    const svg = rect(0, 0, width, height, 0, downward(ink[600], '#2B434D')) + place(range, { opacity: 0.35 });
    return { width, height, svg, slice: [24, 8, 24, 8] };
  },

  sheetPaper: () => {
    const [width, height] = [56, 64];
    // The line along the top is 2.4 high and lies within the top inset of 8, so it keeps its
    // thickness on a tall sheet.
    const svg =
      rect(0, 0, width, height, 0, downward(paper[100], paper[200])) + rect(0, 0, width, 2.4, 0, paper.strongLine);
    return { width, height, svg, slice: [24, 8, 24, 8] };
  },
};
