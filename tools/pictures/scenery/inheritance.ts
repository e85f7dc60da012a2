import { ink } from '#tools/pictures/drawing/colours';
import { downward, halo, outline, path, place, radialFrom, rect, sideward, stroke } from '#tools/pictures/drawing/svg';
import { glow, star } from '#tools/pictures/market/lights';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

// Partners who turn into light, and the one who receives it.

/** One of the twelve around the gate. The middle of its foot stands on the ring. */
function petal(isOpen: boolean): Drawing {
  const [width, height] = [80, 100];
  const [fill, edge] = isOpen
    ? [downward('#FFF6D8', ['#FFB45A', 0.5], '#D8452F'), '#6A1A18']
    : [downward('#4A2A3A', '#2A1A2C'), '#8A5A5A'];
  const veins = 'M0 -62V-8M-13 -44Q-17 -24 -11 -8M13 -44Q17 -24 11 -8';
  const svg =
    (isOpen ? halo(0, -34, 40, '#FFC27A', 0.6) : '') +
    path('M0 8C-44 -4 -40 -44 0 -80C40 -44 44 -4 0 8Z', fill, outline(edge, 2.6)) +
    stroke(veins, isOpen ? '#FFFDF0' : '#8A5A5A', 1.8, isOpen ? 0.8 : 0.5);
  return { width, height, svg: place(svg, { x: width / 2, y: 88 }) };
}

export const inheritance: Drawings = {
  petalOpen: () => petal(true),
  petalShut: () => petal(false),

  /** Evening over whatever lies below, warm around the gate. */
  heirDusk: () => {
    const [width, height] = [160, 284];
    const warm = radialFrom([0.5, 0.4, 0.62], ['#7A2E3A', 0, 0.9], ['#3A1A38', 0.5, 0.85], ['#0A0C18', 1, 0.82]);
    return { width, height, svg: rect(0, 0, width, height, 0, warm) };
  },

  /** Hides the right part of a stage, where the abilities are written. */
  heirShade: () => ({
    width: 240,
    height: 16,
    svg: rect(
      0,
      0,
      240,
      16,
      0,
      sideward(['#16202E', 0, 0], ['#16202E', 0.28, 0.62], ['#16202E', 0.54], ['#16202E', 1]),
    ),
    slice: [0, 4, 0, 4],
  }),

  /** Where the light arrives. */
  lightStar: () => ({
    width: 150,
    height: 150,
    svg: glow(75, 75, 74, '#FFE9A0', 0.95) + star(75, 75, 54, '#FFFDF0') + star(75, 75, 26),
  }),

  /** Sets a bar apart that matters most. */
  barFrame: () => {
    const [width, height] = [72, 76];
    const inner = (inset: number): string =>
      `M${inset + 14} ${inset}H${width - inset - 14}L${width - inset} ${inset + 14}V${height - inset - 14}` +
      `L${width - inset - 14} ${height - inset}H${inset + 14}L${inset} ${height - inset - 14}V${inset + 14}Z`;
    const svg =
      path(inner(2), downward('#37545F', '#121E26'), outline(ink.edge, 3)) +
      path(inner(6), 'none', outline('#DCA848', 2.6));
    return { width, height, svg, slice: [28, 28, 28, 28] };
  },
};
