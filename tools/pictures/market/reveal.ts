import { goldLine } from '#tools/pictures/controls/ornaments';
import { gold, ink, jade } from '#tools/pictures/drawing/colours';
import { circle, downward, outline, place, rect, stroke } from '#tools/pictures/drawing/svg';
import { dais, fan, glow, moonGate, star, starRing } from '#tools/pictures/market/lights';
import type { Drawing, Drawings } from '#tools/pictures/Picture';
import { cloud } from '#tools/pictures/scenery/landscape';

// The moment in which a draw shows what it has brought.

const cloudLook = { shade: '#D9C2A8', line: '#C8A27A' };

/** The gate above the clouds, free for the best of the draw. */
function gate(): Drawing {
  const [width, height] = [640, 470];
  const [x, y, r] = [width / 2, 226, 196];
  const svg =
    place(moonGate(r, '#F8D080', '#D88A3A') + starRing(r, '#C98A34'), { x, y }) +
    cloud(150, y + 218, 250, 3, cloudLook) +
    cloud(494, y + 222, 260, 8, cloudLook) +
    place(dais(132, 22), { x, y: y + 174 });
  return { width, height, svg };
}

/** The side of a cell that still hides what it holds: a cloud seal in gold on ink. */
function back(): Drawing {
  const size = 108;
  const half = size / 2;
  const corner = stroke(`M${half * 0.72} ${half * 0.4}V${half * 0.72}H${half * 0.4}`, gold[500], 2.6);
  const square = (inset: number, corner: number, fill: string, more = {}): string =>
    rect(inset - half, inset - half, size - 2 * inset, size - 2 * inset, corner, fill, more);
  const svg =
    square(0, 13, ink.edge) +
    square(2, 12, goldLine) +
    square(6, 9, downward('#3A6E76', '#17303A'), outline(ink.edge, 2)) +
    circle(0, 0, size * 0.27, 'none', outline(gold[300], 3)) +
    stroke('M-4 4C-4 -6 10 -6 10 4C10 16 -14 16 -14 0C-14 -18 16 -20 20 -2', gold[300], 4) +
    [0, 90, 180, 270].map((turn) => place(corner, { turn })).join('');
  return { width: size, height: size, svg: place(svg, { x: half, y: half }) };
}

/** A spark where a cell will grow. */
function spark(): Drawing {
  const size = 108;
  const frame = { ...outline(jade[300], 1.6), 'fill-opacity': 0.05, 'stroke-opacity': 0.32 };
  const svg =
    rect(2, 2, size - 4, size - 4, 13, jade[300], frame) +
    glow(size / 2, size / 2, 30, '#FFE9A0', 0.8) +
    star(size / 2, size / 2, 15, '#FFFDF0');
  return { width: size, height: size, svg };
}

export const reveal: Drawings = {
  drawGate: gate,
  drawBack: back,
  drawSpark: spark,
  /** Turns behind the gate. */
  drawRays: () => ({
    width: 900,
    height: 900,
    svg: glow(450, 450, 410, '#FFE3A0', 0.85) + fan(450, 450, 450, 18, '#FFC765', 0.5),
    scale: 1,
  }),
  /** Night over whatever lies below. */
  drawNight: () => ({
    width: 16,
    height: 64,
    svg: rect(
      0,
      0,
      16,
      64,
      0,
      downward(['#16204A', 0, 0.55], ['#243A78', 0.35, 0.6], ['#0A1020', 0.65, 0.8], ['#0A1020', 1, 0.94]),
    ),
    slice: [4, 4, 4, 4],
  }),
};
