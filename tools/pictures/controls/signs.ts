/*
 * Draws small signs, tags, badges and pointers as SVG text. Most are built around the origin and
 * moved to the middle of their canvas by one helper, which lets them be turned or scaled in place
 * first; the others are laid out from the top left corner. Layers are joined in painting order, so
 * later text covers earlier text.
 */
import { glyph } from '#tools/pictures/controls/glyphs';
import { goldLine } from '#tools/pictures/controls/ornaments';
import { gold, ink } from '#tools/pictures/drawing/colours';
import { circle, cutRect, downward, outline, path, place, radialFrom, rect, stroke } from '#tools/pictures/drawing/svg';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

// Small signs, badges and marks.

const onPaper: [string, string] = ['#B98F4E', '#8A6632'];

/**
 * Expects a drawing whose middle is the origin. Without a height the canvas is square.
 */
const centred = (width: number, svg: string, height = width): Drawing => ({
  width,
  height,
  svg: place(svg, { x: width / 2, y: height / 2 }),
});

const sign = (name: string, fill: [string, string]): Drawing => centred(40, glyph(name, { size: 36, fill }));

/**
 * The shape keeps 1 away from the canvas edge because half of the contour, 0.9, falls outside it.
 */
const tag = (from: string, to: string, edge: string): Drawing => ({
  width: 64,
  height: 32,
  svg: path(cutRect(1, 1, 62, 30, 6), downward(from, to), outline(edge, 1.8)),
});

/**
 * Reaches from -10 to 10 both ways, so half a turn about the origin leaves it centred.
 */
const arrowUp = 'M0 -10L10 1H4.5V10H-4.5V1H-10Z';

export const signs: Drawings = {
  signPhone: () => centred(24, glyph('smartphone', { size: 34, fill: onPaper }), 32),
  signLock: () => centred(28, glyph('padlock', { size: 32, fill: onPaper }), 32),
  signTalk: () => sign('talk', ['#E9FFF7', '#8FD8C8']),
  // The wider dark stroke lies below the green one and shows as a rim of 2 on both sides: (10 - 6)
  // / 2.
  signCheck: () =>
    centred(40, stroke('M-12 0L-3 10L13 -10', '#14552C', 10) + stroke('M-12 0L-3 10L13 -10', '#5FD07A', 6)),

  badge: () => ({
    width: 21,
    height: 21,
    svg:
      circle(10.5, 10.5, 10.5, '#ffffff') +
      circle(10.5, 10.5, 8.5, radialFrom([0.4, 0.35, 0.7], '#FF8A70', ['#E23A2A', 0.6], '#B81F18')),
  }),

  /** For numbers. */
  badgeWide: () => ({
    width: 34,
    height: 26,
    svg: rect(0, 0, 34, 26, 13, '#ffffff') + rect(2, 2, 30, 22, 11, downward('#F4604A', '#C4261C')),
    slice: [13, 0, 13, 0],
  }),

  markUp: () => centred(24, path(arrowUp, downward('#7FE08A', '#2A9A50'), outline('#14552C', 2))),
  // The gradient turns with the arrow, so its first colour, the darker red, ends up at the bottom.
  markDown: () =>
    centred(24, place(path(arrowUp, downward('#C8322A', '#F58A70'), outline('#6A1610', 2)), { turn: 180 })),

  /** Corner tags: what somebody has already, and what is new. */
  tagWorn: () => tag('#6E8A92', '#3A505A', '#B7C6CA'),
  tagNew: () => tag('#F0785E', '#A22F24', gold[300]),

  // Each disc covers the middle of the one before: an ink rim of 2, a gold ring of 6, then the
  // dark field for the arrow.
  arrowDisc: () =>
    centred(
      58,
      circle(0, 0, 29, ink.edge) +
        circle(0, 0, 27, goldLine) +
        circle(0, 0, 21, ink[700]) +
        path('M-10 -8H2V-15L14 0L2 15V8H-10Z', downward(gold[100], gold[500]), outline(ink.edge, 2)),
    ),

  /** Plate of the age notice: the age stands on the green field, the notice below it. */
  ageBadge: () => ({
    width: 88,
    height: 92,
    svg:
      rect(1.2, 1.2, 85.6, 89.6, 10, downward('#FFFDF4', '#EADBBB'), outline('#9C7C4E', 2.4)) +
      rect(7, 7, 74, 48, 6, downward('#5FB8A8', '#1F6B66')),
  }),

  /** Beside the logo, for two brush letters. */
  sealRed: () => ({
    width: 44,
    height: 92,
    svg: rect(0, 0, 44, 92, 6, downward('#D94F3C', '#A92E22')) + rect(5, 5, 34, 82, 3, 'none', outline('#FFE9C9', 2)),
  }),

  /** The tip of the finger is at the top left, at (12, 8). */
  guideFinger: () => {
    const skin = downward('#FFF0DF', '#F3C6A4');
    const contour = outline('#5A3226', 3);
    const hand =
      'M-5 0Q-5 -7 1 -7Q7 -7 7 0V26Q9 20 15 21Q20 22 20 28Q23 23 28 25Q32 27 32 32Q36 29 39 32Q42 35 41 41' +
      'L39 58Q37 70 25 71H14Q6 71 1 64L-15 44Q-19 38 -14 35Q-10 33 -5 38Z';
    const sleeve = path('M4 66H36L40 88H0Z', downward('#4FA9A0', '#1F6B66'), contour);
    // Painted last, it hides the seam where the wrist overlaps the sleeve.
    const cuff = path('M2 64Q20 71 38 63L39 72Q20 80 1 73Z', goldLine, contour);
    const fingers = stroke('M7 26V38M20 29V39M32 33V41', '#B97A5E', 2, 0.8);
    const svg = place(sleeve + path(hand, skin, contour) + fingers + cuff, { x: 26, y: 16, turn: -24 });
    return { width: 96, height: 104, svg };
  },

  /** Turns while the game waits: a ring of cloud drops around the two halves of the world. */
  spinner: () => {
    // Opacity climbs clockwise from 0.2 at the top to 1 at 330 degrees, so the faintest drop
    // follows the brightest and the ring seems to have a tail.
    const drops = Array.from({ length: 12 }, (_, index) =>
      place(path('M0 -38Q5 -31 0 -27Q-5 -31 0 -38Z', gold[300]), {
        turn: index * 30,
        opacity: 0.2 + (index / 11) * 0.8,
      }),
    );
    // The dark half takes the right side, gives up a small half circle above and gains one below
    // on the left. Each dot has the colour of the opposite half.
    const halves =
      circle(0, 0, 19, '#F7F2E2', outline(gold[500], 2.4)) +
      path('M0 -18A18 18 0 0 1 0 18A9 9 0 0 1 0 0A9 9 0 0 0 0 -18Z', ink[700]) +
      circle(0, -9, 3, ink[700]) +
      circle(0, 9, 3, '#F7F2E2');
    // The drops reach 38 from the middle, 45.6 after scaling, which stays within the 48 of the
    // canvas.
    return centred(96, place(drops.join('') + halves, { scale: 1.2 }));
  },
};
