import { cel, type Ink, inks } from '#tools/figures/clips/paint';
import { darken, lighten } from '#tools/pictures/drawing/colours';

/** A solid thing at the size and with the contour of the figures. */
export const solid = (data: string, ink: Ink, width = 2): string => cel(data, ink, width);

const tone = (main: string, depth = 0.6): Ink => ({ light: lighten(main, 0.55), main, dark: darken(main, depth) });

export const tones = {
  ...inks,
  paper: tone('#F3DC9A'),
  wood: tone('#9A6A44'),
  iron: tone('#6F8090'),
  stone: tone('#9C9A92'),
  sand: tone('#DDB36C'),
  night: tone('#4A5078'),
  snow: tone('#D6EEFA', 0.5),
  blossom: tone('#F7B4C8', 0.5),
};
