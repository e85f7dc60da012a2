/*
 * Composes four weapons as strings of SVG shapes and files them in a table by job, each with its
 * lean. Shapes joined later lie on top, so the order within a sum is the stacking order. Negative
 * y points up from the grip. Callers pass the robe's colour to draw, but only the fan uses it; the
 * others fix their own metal, wood or orb.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { between, circle, d, downward, path, radialFrom, rect, sideward, stroke } from '#tools/pictures/drawing/svg';
import type { Job } from '#tools/pictures/figures/look';
import { lined, trim } from '#tools/pictures/figures/paint';

// Weapons are drawn round their grip.

const sword = (metal: string): string =>
  path(
    'M-5.5 -20L-6 -92Q-5 -108 0 -116Q5 -108 6 -92L5.5 -20Z',
    between(
      [-6, 0],
      [6, 0],
      [lighten(metal, 0.75), 0],
      [lighten(metal, 0.45), 0.49],
      [darken(metal, 0.12), 0.51],
      [metal, 1],
    ),
    lined(2.2),
  ) +
  stroke('M0 -28V-98', darken(metal, 0.3), 1.4, 0.6) +
  path('M-16 -22Q0 -30 16 -22Q12 -14 0 -15Q-12 -14 -16 -22Z', trim, lined(2.2)) +
  rect(-3.6, -15, 7.2, 24, 2, '#5A2C2C', lined(2)) +
  circle(0, 12, 4.6, trim, lined(2)) +
  path('M-2 16C-8 26 -2 34 -6 44H4C2 34 6 26 2 16Z', '#D2513C', lined(1.6));

/**
 * The string comes first so that the limbs cover its ends. Its control point at x -30 pulls the
 * curve only halfway there, to x -17 level with the grip.
 */
const bow = (wood: string): string =>
  stroke('M-4 -66Q-30 0 -4 66', '#F5EBD8', 1.5) +
  path(
    'M-6 -70C26 -46 22 -14 14 0C22 14 26 46 -6 70L-2 62C14 42 10 16 4 0C10 -16 14 -42 -2 -62Z',
    downward(lighten(wood, 0.3), wood, lighten(wood, 0.3)),
    lined(2.3),
  ) +
  rect(3, -11, 12, 22, 4, '#5A3826', lined(2)) +
  [-46, 46].map((y) => rect(9, y - 4, 9, 8, 2, trim, lined(1.6))).join('');

function fan(colour: string): string {
  // Zero degrees is straight up and positive angles go right, since y grows downward: point(90,
  // 56) is x 56, y 0.
  const point = (degrees: number, r: number): string => {
    const angle = (degrees * Math.PI) / 180;
    return d`${Math.sin(angle) * r} ${-Math.cos(angle) * r}`;
  };
  // Six folds of 26 degrees meet edge to edge from -78 to 78. The control radius of 60 makes each
  // outer edge bulge to about 57.3 between corners at 56.
  const folds = [-78, -52, -26, 0, 26, 52].map((start, index) =>
    path(
      `M0 0L${point(start, 56)}Q${point(start + 13, 60)} ${point(start + 26, 56)}Z`,
      lighten(colour, index % 2 ? 0.55 : 0.72),
      lined(1.8),
    ),
  );
  return (
    folds.join('') +
    path('M-20 -4L-15 -16Q0 -26 15 -16L20 -4Q0 -12 -20 -4Z', darken(colour, 0.1), { opacity: 0.55 }) +
    circle(0, 0, 4, trim, lined(1.8))
  );
}

const staff = (orb: string): string =>
  rect(-3.4, -72, 6.8, 150, 3, sideward('#8A5A38', '#4E2F22'), lined(2.2)) +
  path(
    'M-3 -70C-26 -76 -28 -112 0 -118C26 -114 26 -84 8 -78C18 -88 14 -104 0 -104C-14 -102 -12 -84 3 -70Z',
    trim,
    lined(2.2),
  ) +
  circle(
    0,
    -92,
    11,
    radialFrom([0.4, 0.35, 0.7], lighten(orb, 0.9), [lighten(orb, 0.35), 0.45], darken(orb, 0.15)),
    lined(2),
  ) +
  circle(-3, -96, 3, '#ffffff', { opacity: 0.9 });

interface Weapon {
  draw: (robe: string) => string;
  /** Degrees by which it leans forward in the hand. */
  tilt: number;
}

export const weapons: Record<Job, Weapon> = {
  warrior: { draw: () => sword('#8FA0AE'), tilt: 24 },
  archer: { draw: () => bow('#B58A52'), tilt: 8 },
  enchanter: { draw: fan, tilt: 24 },
  wizard: { draw: () => staff('#9FD8E8'), tilt: 6 },
};
