/*
 * Builds the SVG of stones, mushrooms, torn earth and lights as strings that are joined from back
 * to front, so a later piece covers an earlier one. Each entry of the exported table is a
 * function, and its drawing is made when that function is called. The mushrooms share one shape
 * around (0, 0) and differ in scale and three colours; the plant moves that shape into its own box
 * and adds grass. Most lights are white or pale halos centred in their box.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import {
  circle,
  downward,
  halo,
  outline,
  path,
  place,
  radial,
  radialFrom,
  rect,
  stroke,
} from '#tools/pictures/drawing/svg';
import type { Drawing, Drawings } from '#tools/pictures/Picture';
import { litCarving } from '#tools/pictures/scenery/forecourt';

// The altar of a cave: three stones, glowing mushrooms that are rooted in them, and the light that a search awakes.

const stone = (width: number, height: number) => (): Drawing => ({
  width,
  height,
  svg:
    rect(2, 2, width - 4, height - 4, 6, downward('#8795A0', '#4C5C6A', '#2E3B48'), outline('#1B252E', 2.6)) +
    rect(8, 6, width - 16, 3, 1.5, '#D6E2E4', { opacity: 0.5 }) +
    stroke(
      `M${width * 0.2} ${height}L${width * 0.23} ${height * 0.55}L${width * 0.21} ${height * 0.3}`,
      '#1B252E',
      2,
      0.6,
    ) +
    stroke(`M${width * 0.74} ${height}L${width * 0.71} ${height * 0.5}`, '#1B252E', 2, 0.6),
});

/**
 * Drawn twice by the mushroom, 7 wide in the dark line colour and then 3.6 wide in a pale one,
 * which leaves a rim of 1.7 on both sides. The two strokes must share this path to stay aligned.
 */
const roots =
  'M-3 0Q-4 22 -16 38Q-24 50 -22 66M2 0Q-2 30 2 52Q4 66 -2 80M5 0Q8 24 20 36Q28 48 24 64M-8 26Q-22 30 -32 44M10 24Q24 28 34 40';
/** It holds root, stem and grass together. */
const sod = 'M-46 3Q-46 14 -32 16Q-26 26 -13 23Q-2 32 9 24Q22 27 30 17Q46 15 46 3Q0 -6 -46 3Z';
/**
 * The outline of mushrooms, grass and torn roots; the stones have a darker one of their own.
 */
const line = '#2B2230';

/** Its stem meets the ground at (0, 0); the roots reach 80 below. */
const mushroom = (...[light, mid, dark]: [light: string, mid: string, dark: string]): string =>
  stroke(roots, line, 7) +
  stroke(roots, lighten(light, 0.3), 3.6) +
  path(sod, downward('#8A6A58', '#4A3630'), outline(line, 2.2)) +
  halo(0, -72, 76, light, 0.6) +
  path('M-11 2Q-5 -26 -10 -60H11Q6 -26 12 2Q0 8 -11 2Z', downward('#FFF3DC', '#C9A690'), outline(line, 2.6)) +
  stroke('M-3 -8Q0 -28 -3 -50M5 -6Q3 -26 5 -46', '#A98876', 1.6, 0.7) +
  path('M-62 -62Q-40 -46 0 -46Q40 -46 62 -62Q40 -82 0 -82Q-40 -82 -62 -62Z', darken(dark, 0.3), outline(line, 2.6)) +
  stroke('M-40 -57L-14 -65M-22 -52L-6 -66M0 -50V-66M22 -52L6 -66M40 -57L14 -65', light, 1.6, 0.7) +
  path(
    'M-66 -64Q-74 -84 -54 -102Q-42 -132 -4 -132Q40 -134 54 -102Q76 -84 64 -64Q36 -76 0 -76Q-38 -76 -66 -64Z',
    radial([lighten(light, 0.4), 0], [mid, 0.55], [dark, 1]),
    outline(line, 3),
  ) +
  stroke('M-52 -80Q-30 -92 0 -92Q32 -92 52 -80M-40 -102Q-22 -112 0 -112Q24 -112 40 -102', light, 3, 0.75) +
  stroke('M-44 -98Q-34 -120 -10 -124', '#FFFFFF', 5, 0.75) +
  [
    [-30, -84, 5],
    [26, -100, 6],
    [2, -86, 4],
    [44, -82, 4],
  ]
    .map(([x, y, r]) => circle(x, y, r, '#FFFFFF', { opacity: 0.55 }))
    .join('');

/**
 * The side is -1 or 1 and moves the blades to x = -24 or 24. It doesn't mirror them, so both tufts
 * have the same shape. They are added after the mushroom and so stand in front of its stem.
 */
const tuft = (side: number): string =>
  place(
    path(
      'M0 4Q-4 -16 -20 -26Q-12 -6 -8 4ZM4 4Q6 -14 0 -30Q-6 -10 -4 4ZM8 4Q14 -10 26 -16Q20 0 16 5Z',
      downward('#9CE8B8', '#2F7F66'),
      outline(line, 1.8),
    ),
    { x: 24 * side, scale: 0.9 },
  );

/** The ground lies at 0.62 of the height. */
const plant =
  (scale: number, ...colours: [light: string, mid: string, dark: string]) =>
  (): Drawing => ({
    width: 190 * scale,
    height: 240 * scale,
    svg: place(mushroom(...colours) + tuft(-1) + tuft(1), { x: 95 * scale, y: 148.8 * scale, scale }),
  });

/**
 * Colours go in the order light, mid, dark, which the mushroom's gradients rely on. At 1.1 the
 * violet one gets a box of 209 × 264, at 0.8 the other two get 152 × 192, and the ground line
 * scales along with them.
 */
export const altar: Drawings = {
  altarStone1: stone(206, 40),
  altarStone2: stone(284, 40),
  altarStone3: stone(360, 42),
  altarViolet: plant(1.1, '#F0CCFF', '#B070E8', '#6A34A8'),
  altarJade: plant(0.8, '#C8FFEE', '#4CC8AC', '#1C7A6C'),
  altarAmber: plant(0.8, '#FFE9B0', '#F0A040', '#A8501C'),
  /** Torn earth with the ends of roots, where they stood. */
  altarEarth: () => ({
    width: 190,
    height: 30,
    svg: [
      [36, 0.85],
      [95, 1.1],
      [154, 0.85],
    ]
      .map(([x, scale]) =>
        place(
          halo(0, 0, 14, '#FFE9A0', 0.5) +
            stroke('M-9 0Q-12 -8 -17 -11M-2 -4Q0 -12 -3 -17M8 0Q10 -8 16 -10', line, 5) +
            stroke('M-9 0Q-12 -8 -17 -11M-2 -4Q0 -12 -3 -17M8 0Q10 -8 16 -10', '#FFF3DC', 2.4) +
            path('M-24 6Q-18 -5 -8 -3Q0 -9 9 -3Q18 -5 24 6Z', downward('#8A6A58', '#4A3630'), outline(line, 2.2)),
          { x, y: 22, scale },
        ),
      )
      .join(''),
  }),
  /** The signs on the floor before the altar. */
  altarRunes: () => ({ width: 580, height: 240, svg: place(litCarving(), { x: 290, y: 120 }), scale: 1 }),
  /** It rises from the altar towards the roof. */
  altarLight: () => ({
    width: 420,
    height: 560,
    svg:
      place(path('M150 430L90 40H330L270 430Z', downward(['#FFF3B8', 0, 0], ['#FFE9A0', 0.6, 0.35], '#FFFDF0')), {
        blur: 14,
      }) +
      halo(210, 400, 160, '#FFE9A0', 0.9) +
      halo(210, 400, 90, '#FFFFFF', 0.9),
    scale: 1,
  }),
  /** The white heart of a light. */
  altarOrb: () => ({
    width: 120,
    height: 120,
    svg:
      halo(60, 60, 58, '#FFFFFF', 0.7) +
      halo(60, 60, 26, '#FFFFFF', 1) +
      place(path('M0 -56Q1.4 -2 56 0Q1.4 2 0 56Q-1.4 2 -56 0Q-1.4 -2 0 -56Z', '#FFFFFF', { opacity: 0.7 }), {
        x: 60,
        y: 60,
        blur: 1,
      }),
    scale: 1,
  }),
  /** Before the one in the picture of the cave, when that gets dark. */
  altarMoon: () => ({
    width: 240,
    height: 240,
    svg: halo(120, 120, 120, '#FFE6B4', 0.6) + circle(120, 120, 44, '#FFF0CC', { opacity: 0.92 }),
    scale: 1,
  }),
  /** Like the glow, they take the colour of what they shine behind. */
  altarRays: () => {
    // The centre lies at the middle of the foot of each wedge's box, which is where its tip is.
    // The white is strongest there, at 0.85, and has faded to nothing at the far end.
    const light = radialFrom([0.5, 1, 1], ['#FFFFFF', 0, 0.85], ['#FFFFFF', 1, 0]);
    // Sixteen turns of 22.5 degrees make a full circle. Long rays of 210 and short ones of 165
    // take turns, and an even number is needed so that the last and the first differ as well.
    const rays = Array.from({ length: 16 }, (_, index) =>
      place(path(index % 2 ? 'M0 0L-9 -165L9 -165Z' : 'M0 0L-15 -210L15 -210Z', light), { turn: index * 22.5 }),
    );
    // The rays start at (0, 0) and reach 210, so the box is twice that and they are moved to its
    // middle.
    return { width: 420, height: 420, svg: place(rays.join(''), { x: 210, y: 210 }), scale: 0.5 };
  },
  // The halo's radius is half the box; a larger one would be cut off at the edges.
  altarGlow: () => ({
    width: 200,
    height: 200,
    svg: halo(100, 100, 100, '#FFFFFF', 0.9),
    scale: 0.5,
  }),
};
