import { goldLine, goldRule, waves } from '#tools/pictures/controls/ornaments';
import { gold, ink, jade } from '#tools/pictures/drawing/colours';
import { circle, downward, outline, path, place, rect, sideward } from '#tools/pictures/drawing/svg';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

// Around a figure that stands in the head of a window.

/** Ink between two gold lines, below the figure. */
function deck(height: number): Drawing {
  const width = 582;
  const svg =
    rect(0, 0, width, height, 0, downward('#2B424D', ['#1C2C36', 0.3], '#121E26')) +
    waves(0, 0, width, height, 0.13) +
    goldRule(0, width) +
    goldRule(height - 3.5, width);
  return { width, height, svg };
}

export const profile: Drawings = {
  deckLow: () => deck(152),
  deckHigh: () => deck(468),

  /** Darkens a scene towards its left edge, so that what lies there can be read. */
  sideShade: () => ({
    width: 108,
    height: 16,
    svg: rect(0, 0, 108, 16, 0, sideward(['#0E1824', 0, 0.78], ['#0E1824', 1, 0])),
    slice: [0, 4, 0, 4],
  }),

  /** Behind the name of a realm. */
  realmBand: () => ({
    width: 400,
    height: 56,
    svg: rect(
      0,
      0,
      400,
      56,
      28,
      sideward(['#0E181F', 0, 0], ['#0E181F', 0.25, 0.62], ['#0E181F', 0.75, 0.62], ['#0E181F', 1, 0]),
    ),
  }),

  btnRename: () => {
    const pencil =
      path('M-4 -15H4V4L0 12L-4 4Z', downward('#FFFDF0', '#F0DDB0'), outline(jade[900], 2)) +
      path('M-2.4 7L0 12L2.4 7Z', jade[900]);
    const svg =
      circle(0, 3, 26, ink.edge, { opacity: 0.4 }) +
      circle(0, 0, 26, goldLine, outline(gold.edge, 2.4)) +
      circle(0, 0, 20.5, downward('#8FDCCB', ['#46A898', 0.45], '#1F6B66'), outline(jade[900], 2)) +
      place(pencil, { turn: 42 });
    return { width: 56, height: 60, svg: place(svg, { x: 28, y: 28 }) };
  },
};
