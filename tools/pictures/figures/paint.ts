import { darken, lighten, mix } from '#tools/pictures/drawing/colours';
import { type Attributes, circle, downward, outline, slanting, stroke } from '#tools/pictures/drawing/svg';

// How figures and monsters are painted: dark contours, cloth lit from above.

export const contour = '#2B2230';
export const trim = '#E9B95A';

export const lined = (width = 2.4): Attributes => ({ ...outline(contour, width), 'stroke-linecap': 'round' });

export const cloth = (colour: string): string => downward(lighten(colour, 0.2), [colour, 0.45], darken(colour, 0.22));

export const steel = '#8FA0AE';
/** Light from the top left on metal or stone. */
export const shining = (colour: string): string => slanting(lighten(colour, 0.6), colour, darken(colour, 0.28));

export const skinShade = (skin: string, share = 0.45): string => mix(skin, '#D98A70', share);

export const hand = (x: number, y: number, r: number, skin: string): string =>
  circle(x, y, r, downward(lighten(skin, 0.2), skinShade(skin, 0.3)), lined(2.2));

/** A stroke between two dark lines. */
export const band = (data: string, colour: string, width: number): string =>
  stroke(data, contour, width + 3) + stroke(data, colour, width);
