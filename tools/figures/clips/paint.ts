import { darken, lighten } from '#tools/pictures/drawing/colours';
import { randomFrom } from '#tools/pictures/drawing/random';
import { downward, outline, path, place, radial } from '#tools/pictures/drawing/svg';

// Effects are painted like the figures: flat light colours within a dark contour of their own hue. Most are shown at less
// than half their size, so their lines are strong.

export interface Ink {
  light: string;
  main: string;
  dark: string;
}

const ink = (main: string): Ink => ({ light: lighten(main, 0.7), main, dark: darken(main, 0.55) });

export const inks = {
  gold: ink('#FFC24A'),
  fire: ink('#FF7A32'),
  blood: ink('#E0463C'),
  rose: ink('#F27FA6'),
  violet: ink('#A56BE0'),
  indigo: ink('#6474D8'),
  water: ink('#3FA6E0'),
  ice: ink('#7FD6F4'),
  jade: ink('#3FC4A0'),
  leaf: ink('#7CC850'),
  venom: ink('#9AC83C'),
  earth: ink('#C09A64'),
  steel: ink('#A9C4D4'),
  moon: ink('#C8D4F8'),
  shadow: ink('#6E5A86'),
};
export type InkName = keyof typeof inks;

export const contour = ({ dark }: Ink, width = 5) => outline(dark, width);

export const cel = (data: string, colours: Ink, width = 5): string =>
  path(data, downward(colours.light, [colours.main, 0.7], colours.main), contour(colours, width));

export const glow = (r: number, { main }: Ink, strength = 0.6): string =>
  path(`M${-r} 0A${r} ${r} 0 0 0 ${r} 0A${r} ${r} 0 0 0 ${-r} 0Z`, radial([main, 0, strength], [main, 1, 0]));

/** How far a part of the time has passed: 0 before `from`, 1 after `to`. */
export const part = (share: number, from: number, to: number): number =>
  Math.max(0, Math.min(1, (share - from) / (to - from)));

/** Quick at first. */
export const quick = (share: number): number => 1 - (1 - share) ** 2.5;

/** There until `from`, then fading until the end. */
export const fading = (share: number, from: number): number => 1 - part(share, from, 1);

/** So many drawings, each with random numbers that are always the same. Those that are gone leave no trace. */
export const many = (count: number, draw: (index: number, random: () => number) => string): string =>
  Array.from({ length: count }, (_, index) => draw(index, randomFrom(`clip${(index * 0.618) % 1}`))).join('');

/** Leaves out what can't be seen. */
export const show = (content: string, placing: Parameters<typeof place>[1]): string => {
  const { opacity = 1, scale = 1 } = placing;
  const isSeen = opacity > 0.02 && [scale].flat().every((value) => Math.abs(value) > 0.02);
  return isSeen ? place(content, placing) : '';
};
