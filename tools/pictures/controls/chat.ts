/*
 * Draws the chat's pictures as SVG strings in a table of functions, so nothing is drawn until a
 * caller asks for an entry by name. Pictures with a `slice` are meant to be stretched between its
 * insets, so their cut corners must stay inside those. Variants of one picture share a helper and
 * differ in colours, opacity or a flag, which keeps their outer size the same.
 */
import { goldLine } from '#tools/pictures/controls/ornaments';
import { emphasis, ink, paper } from '#tools/pictures/drawing/colours';
import {
  circle,
  cutRect,
  downward,
  halo,
  outline,
  path,
  place,
  printed,
  radialFrom,
} from '#tools/pictures/drawing/svg';
import { figure } from '#tools/pictures/figures/figure';
import { lookById } from '#tools/pictures/figures/looks';
import type { Drawing, Drawings } from '#tools/pictures/Picture';
import { cloud, mountains, pine } from '#tools/pictures/scenery/landscape';

// Rows and signs of the chat, and what is printed at the foot of its paper.

const light = (colours: [string, string, string], edge: string): Drawing => ({
  width: 18,
  height: 18,
  svg: circle(9, 9, 7, radialFrom([0.4, 0.35, 0.7], ...colours), outline(edge, 1.6)),
});

/**
 * Each outline is centred on its path, so the outer one is inset by half its thickness: 1.5 + 53 +
 * 1.5 fills the 56 units and nothing is cut off at the edge.
 */
function removal(from: string, to: string): Drawing {
  const svg =
    path(cutRect(1.5, 1.5, 53, 53, 10), downward(from, to), outline('#1A1014', 3)) +
    path(cutRect(5.5, 5.5, 45, 45, 8), 'none', outline('#E59C86', 1.8));
  // The outer corner ends at 1.5 + 10 = 11.5, within the insets of 20, so just the middle 16 units
  // stretch.
  return { width: 56, height: 56, svg, slice: [20, 20, 20, 20] };
}

/** Mountains, a pine and a cloud; two friends at tea if there are any. */
function shore(opacity: number, isVisited: boolean): Drawing {
  const [width, height] = [640, 300];
  const range = mountains({
    seed: 'pv',
    base: 0,
    left: -320,
    width: 640,
    at: [
      [-210, 150, 90],
      [-60, 90, 90],
      [230, 170, 100],
    ],
    colour: '#8FB4AE',
    mist: '#F3E9D2',
    strokes: 0.8,
    depth: 90,
  });
  const edge = outline('#2E3A3A', 2.4);
  const table =
    path('M-34 -36H40L34 -28H22L24 2H-18L-16 -28H-28Z', downward('#CFC6B0', '#8A8474'), edge) +
    path(
      'M-6 -37Q-12 -52 2 -54Q16 -52 10 -37ZM-20 -37Q-20 -45 -14 -45Q-9 -45 -9 -37ZM20 -37Q20 -45 26 -45Q31 -45 31 -37Z',
      '#FFFDF4',
      edge,
    );
  // The table is painted last and covers the figures where they overlap. The negative x scale
  // turns the second friend round. The `!` skips the check for an unknown id, so both ids must
  // exist among the looks.
  const guests =
    place(figure(lookById('102047')!), { x: -76, y: 2, scale: 0.56 }) +
    place(figure(lookById('102038')!), { x: 96, y: 2, scale: [-0.62, 0.62] }) +
    table;
  const view =
    circle(150, -196, 46, '#FFF6DC') +
    range +
    pine(-190, 2, 210, 3) +
    cloud(210, -70, 180, 71) +
    (isVisited ? guests : '');
  // The view is drawn around the middle of its ground line and then moved: x from -320 to 320
  // becomes 0 to 640, and 12 units remain below the ground.
  return { width, height, svg: printed(place(view, { x: 320, y: 288 }), opacity) };
}

export const chat: Drawings = {
  teaUnderPine: () => shore(0.55, true),
  pineShore: () => shore(0.34, false),

  /** A message that waits for the player's answer. */
  requestCard: () => {
    const size = 56;
    const svg =
      path(cutRect(1.2, 1.2, 53.6, 53.6, 12), downward('#FFFDF6', '#F3E3C4'), outline(emphasis, 2.4)) +
      path(cutRect(7, 7, 42, 42, 10), 'none', outline(paper.line, 1.4));
    return { width: size, height: size, svg, slice: [24, 24, 24, 24] };
  },

  /** The row of a friend who has written. */
  rowUnread: () => ({
    width: 40,
    height: 40,
    svg: path(cutRect(1.2, 1.2, 37.6, 37.6, 9), downward('#FFFBEA', '#F8E6B8'), outline('#C99A44', 2.4)),
    slice: [16, 16, 16, 16],
  }),

  unreadBubble: () => {
    const shape = 'M-19 -14H19Q25 -14 25 -8V7Q25 13 19 13H-6L-16 22L-14 13H-19Q-25 13 -25 7V-8Q-25 -14 -19 -14Z';
    const svg =
      halo(0, 0, 30, '#FF8A5A', 0.8) +
      path(shape, downward('#F4705A', '#C4261C'), outline('#FFFFFF', 2.6)) +
      [-11, 0, 11].map((x) => circle(x, 0, 3.6, '#FFF6E0')).join('');
    // The shape spans -25 to 25 across, so x 30 leaves 5 units on either side for the halo.
    return { width: 60, height: 52, svg: place(svg, { x: 30, y: 24 }) };
  },

  levelPlate: () => ({
    width: 62,
    height: 26,
    svg: path(cutRect(1, 1, 60, 24, 6), downward(ink[600], '#16242C'), outline(goldLine, 1.8)),
  }),

  /** Small and dark: it takes somebody off a list. */
  btnRemove: () => removal('#4A3336', '#2A1D22'),
  // Same size and slice as `btnRemove`, so swapping the two moves no edge.
  btnRemoveDown: () => removal('#34242A', '#22181C'),

  lightOn: () => light(['#C6F59A', '#5CC25A', '#2C8840'], '#1E5A2E'),
  lightOff: () => light(['#C4B9A8', '#A79C8A', '#8F8474'], '#7D6E62'),
};
