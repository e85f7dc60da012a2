/*
 * Builds the shared SVG pieces and metal paint for weapon drawings, as strings that callers join
 * in painting order.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { between, circle, halo, path, radialFrom, rect, sideward, stroke } from '#tools/pictures/drawing/svg';
import { lined } from '#tools/pictures/figures/paint';

/** Light on one side of the ridge, dark on the other. */
export const edged = (metal: string, width: number): string =>
  between(
    [-width, 0],
    [width, 0],
    [lighten(metal, 0.75), 0],
    [lighten(metal, 0.45), 0.49],
    [darken(metal, 0.12), 0.51],
    [metal, 1],
  );

/**
 * An upright pole centred on x 0. As y grows downwards, foot must be larger than top: shaft(-74,
 * 88) is 162 high.
 */
export const shaft = (top: number, foot: number, wood = '#7A4A32', width = 6): string =>
  rect(-width / 2, top, width, foot - top, width / 2, sideward(lighten(wood, 0.3), darken(wood, 0.25)), lined(2.1));

/**
 * The halo comes first so that it glows from behind. The white gleam goes on last and scales with
 * r, up and to the left.
 */
export const orb = (x: number, y: number, r: number, colour: string): string =>
  halo(x, y, r * 2.6, colour, 0.75) +
  circle(
    x,
    y,
    r,
    radialFrom([0.4, 0.35, 0.7], lighten(colour, 0.9), [lighten(colour, 0.35), 0.45], darken(colour, 0.15)),
    lined(2),
  ) +
  circle(x - r * 0.3, y - r * 0.36, r * 0.27, '#ffffff', { opacity: 0.9 });

export const tassel = (x: number, y: number, colour = '#D2513C'): string =>
  path(
    `M${x - 2} ${y}C${x - 8} ${y + 10} ${x - 2} ${y + 18} ${x - 6} ${y + 28}H${x + 4}C${x + 2} ${y + 18} ${x + 6} ${y + 10} ${x + 2} ${y}Z`,
    colour,
    lined(1.6),
  );

/**
 * The two wraps end 16 below top, so on a shorter grip they would stick out past its foot.
 */
export const grip = (top: number, foot: number, colour = '#5A2C2C'): string =>
  rect(-3.8, top, 7.6, foot - top, 2, colour, lined(2)) +
  stroke(`M-3 ${top + 6}L3 ${top + 9}M-3 ${top + 13}L3 ${top + 16}`, lighten(colour, 0.35), 1.4);
