import { darken, lighten } from '#tools/pictures/drawing/colours';
import { circle, downward, ellipse, halo, path, place, stroke } from '#tools/pictures/drawing/svg';
import { contour, lined } from '#tools/pictures/figures/paint';
import type { BoxedPart, Part, Point } from '#tools/pictures/figures/parts';

// Monsters face right, like figures. The origin lies between the feet, up is negative.

export interface MonsterPaint {
  body: string;
  second: string;
  dark: string;
  glow: string;
  /** Its eyes are shut, and their light is out. */
  isDead?: boolean;
}

export interface Family {
  /** Half the width of the shadow on the ground. */
  width: number;
  /** The circle around its head. */
  face: [x: number, y: number, r: number];
  /** The part that has its eyes, what encloses them, and where they are. */
  eyes: { part: string; box: BoxedPart['box']; at: Point[] };
  /** From back to front. */
  parts: (paint: MonsterPaint) => Part[];
  paints: MonsterPaint[];
}

/** A glowing eye without a pupil. */
export const glowingEye = (x: number, y: number, r: number, colour: string, isShut = false): string =>
  isShut
    ? stroke(`M${x - r} ${y}Q${x} ${y + r} ${x + r} ${y}`, darken(colour, 0.4), 2.4)
    : halo(x, y, r * 2.6, colour, 0.7) +
      ellipse(x, y, r, r * 0.8, lighten(colour, 0.75), { stroke: colour, 'stroke-width': 1.6 });

/** An eye that looks angrily to the right; a negative width looks to the left. */
export const angryEye = (x: number, y: number, width: number, colour: string, isShut = false): string =>
  place(
    isShut
      ? stroke('M-13 -2Q0 9 12 -1M-9 3L-13 7M8 4L12 8', contour, 3.4)
      : path('M-12 -10.5L11 -3.5Q9 7.5 0 7.5Q-9 5.5 -12 -10.5Z', '#ffffff', lined(2)) +
          ellipse(1, 0, 5, 5.6, colour) +
          ellipse(1.5, 0, 1.9, 5, contour) +
          stroke('M-13 -11.5L12 -3.5', contour, 4) +
          circle(-1, -2, 1.4, '#ffffff'),
    { x, y, scale: [width, 1] },
  );

/** A leg in front of the body: it starts in the colour that the body has there. */
export const hide = (colour: string): string => downward(darken(colour, 0.04), darken(colour, 0.18));
