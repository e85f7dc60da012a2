import {
  circle,
  clipped,
  downward,
  ellipse,
  halo,
  outline,
  path,
  place,
  radial,
  rect,
  stroke,
} from '#tools/pictures/drawing/svg';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

// A city that is robbed by night: its lights, the shield over it, and what the blow of a hammer leaves.

/** As large as the hall on the map, on the same foot. */
const overHall = (svg: string): Drawing => ({ width: 107, height: 84, svg: place(svg, { x: 53.5, y: 71 }) });

const lit = downward('#FFE08A', '#FFB648');

const soot = outline('#17110F', 0.9);
const charred = downward('#5E4438', '#241815');

/** What has held the roof, burnt off at its tip. */
const post = (x: number, height: number, turn = 0): string =>
  place(path(`M-2.1 2V${-height}L-0.6 ${-height - 4}L0.4 ${-height - 1}L2.1 ${-height - 5}V2Z`, charred, soot), {
    x,
    y: -5,
    turn,
  });

/** Of the roof that is torn off, from the eaves up. */
const rafters = [
  'M-42 -26Q-31 -28 -23 -45',
  'M-31 -26Q-23 -30 -17 -49',
  'M-19 -26Q-14 -32 -11 -43',
  'M33 -24Q28 -27 24 -35',
]
  .map((line) => stroke(line, '#17110F', 3.6) + stroke(line, '#6A4A38', 2))
  .join('');

const puff = (x: number, y: number, r: number): string =>
  circle(x, y, r, radial(['#847C7C', 0, 0.7], ['#746C6E', 0.55, 0.5], ['#4A4448', 1, 0]));

const dome = 'M-96 0C-100 -66 -62 -116 0 -116C62 -116 100 -66 96 0Q0 30 -96 0Z';

export const raid: Drawings = {
  /** On the ground around a city that is awake. */
  raidLight: () => ({
    width: 320,
    height: 220,
    svg: place(circle(0, 0, 100, radial(['#FFD27A', 0, 0.95], ['#FF9E3A', 0.42, 0.5], ['#FF8A2A', 1, 0])), {
      x: 160,
      y: 110,
      scale: [1.6, 1.1],
    }),
    scale: 0.5,
  }),
  /** Paper walls with lamps behind them. A breath of light reaches the edges: the whole of it bursts with the hall. */
  raidWindows: () =>
    overHall(
      rect(-53.5, -71, 107, 84, 0, '#FFB648', { opacity: 0.01 }) +
        halo(-20, -13, 24, '#FFB648', 0.6) +
        halo(20, -13, 24, '#FFB648', 0.6) +
        halo(0, -40, 24, '#FFB648', 0.6) +
        [-24.2, -12.2, 12.2, 24.2].map((x) => rect(x - 4.6, -20.5, 9.2, 14.4, 0, lit)).join('') +
        rect(-7.6, -20, 15.2, 14.2, 0, '#FFF3C4') +
        [-13.6, 13.6].map((x) => rect(x - 5.4, -42.5, 10.8, 8, 0, lit)).join('') +
        rect(-4.6, -42, 9.2, 6.4, 0, '#FFF3C4') +
        [-43, 43].map((x) => halo(x, -20, 9, '#FF8A3A', 0.9) + ellipse(x, -20, 2.6, 3.2, '#FFD27A')).join(''),
    ),
  /** What shows of a hall when walls and roofs have burst: bare posts and rafters before a burning inside. */
  raidRuin: () => {
    const inside = 'M-37 -5V-24L-30 -27L-24 -22L-17 -30L-8 -21L-2 -24L6 -14L14 -18L20 -11L29 -20L36 -15V-5Z';
    return overHall(
      ellipse(0, 2, 51, 11, '#140E0C', { opacity: 0.5 }) +
        post(-9, 44, -3) +
        post(12, 33, 9) +
        rafters +
        path(inside, downward('#2A1C1A', '#7A3418'), soot) +
        stroke(
          'M-37 -24L-30 -27L-24 -22L-17 -30L-8 -21L-2 -24L6 -14L14 -18L20 -11L29 -20L36 -15',
          '#FF8A3A',
          1.3,
          0.9,
        ) +
        post(-26, 36, -5) +
        post(31, 24, 13) +
        place(rect(-2, -46, 4, 46, 0.6, charred, soot), { x: 30, y: -5, turn: -52 }) +
        [-24, -6, 10, 25].map((x, index) => halo(x, -9 - 4 * (index % 2), 9, '#FF7A2A', 0.9)).join(''),
    );
  },
  /** On the ruin. */
  raidFlame: () => ({
    width: 30,
    height: 44,
    svg:
      halo(15, 28, 15, '#FF7A2A', 0.7) +
      path(
        'M15 2Q17 14 24 22Q30 32 23 38Q15 45 7 38Q0 32 6 22Q10 20 10 12Q14 10 15 2Z',
        downward('#FFB648', '#FF6A2A'),
      ) +
      path('M15 18Q17 26 20 30Q23 35 19 38Q15 42 11 38Q7 35 10 30Q14 28 15 18Z', downward('#FFF3C4', '#FFD04A')),
  }),
  /** Several tongues of one fire. */
  raidBlaze: () => ({
    width: 60,
    height: 62,
    svg:
      halo(30, 40, 28, '#FF7A2A', 0.7) +
      path(
        'M10 56Q0 46 6 33Q9 40 13 38Q12 25 22 13Q23 22 27 21Q31 9 28 1Q43 11 42 27Q46 27 46 19Q58 33 53 47Q50 56 44 58Q28 62 10 56Z',
        downward('#FFB648', '#FF6A2A'),
      ) +
      path(
        'M18 56Q12 48 17 39Q21 44 24 37Q25 29 31 23Q37 33 36 41Q40 42 41 36Q47 47 41 56Q29 60 18 56Z',
        downward('#FFF3C4', '#FFD04A'),
      ),
  }),
  raidSmoke: () => ({ width: 80, height: 80, svg: puff(24, 50, 23) + puff(55, 52, 24) + puff(40, 28, 26), scale: 1 }),
  /** A wave along the ground. */
  raidRing: () => ({
    width: 240,
    height: 130,
    svg: place(circle(0, 0, 100, radial(['#FFFFFF', 0.72, 0], ['#FFFFFF', 0.92, 0.95], ['#FFFFFF', 1, 0])), {
      x: 120,
      y: 65,
      scale: [1.2, 0.65],
    }),
    scale: 1,
  }),
  /** The light of a shield over a whole city. */
  raidDome: () => ({
    width: 220,
    height: 164,
    svg: place(
      place(path(dome, 'none', outline('#8FF5E0', 9)), { blur: 5, opacity: 0.8 }) +
        path(dome, radial(['#8FF5E0', 0, 0.08], ['#5FD8C4', 0.7, 0.26], ['#B8FFF0', 1, 0.7]), outline('#D9FFF6', 2.4)) +
        clipped(
          dome,
          [-64, -32, 0, 32, 64]
            .map((x) => stroke(`M0 -116Q${1.7 * x} -70 ${1.4 * x} 20`, '#D9FFF6', 1.4, 0.45))
            .join('') +
            [-84, -52, -20].map((y) => stroke(`M-110 ${y}Q0 ${y + 34} 110 ${y}`, '#D9FFF6', 1.4, 0.45)).join(''),
        ) +
        stroke('M-74 -44Q-62 -86 -26 -100', '#FFFFFF', 6, 0.85),
      { x: 110, y: 140 },
    ),
  }),
};
