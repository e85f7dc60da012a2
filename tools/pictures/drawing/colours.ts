/**
 * Holds the shades that drawings use for fills and contours, and the arithmetic for blending them.
 * In the numbered scales a higher number is darker. Lightening and darkening are blends towards a
 * fixed colour.
 */
export const paper = {
  50: '#FDF8EC',
  100: '#F8F0DE',
  200: '#F0E4CB',
  300: '#E2D0AA',
  line: '#C9AE7E',
  strongLine: '#9C7C4E',
};
export const ink = {
  300: '#8FA7AD',
  500: '#48646F',
  600: '#2F4853',
  700: '#22353F',
  800: '#182630',
  900: '#101A22',
  edge: '#0B151B',
};
export const gold = { 100: '#FFF3CC', 300: '#F4D68C', 500: '#DCA848', 700: '#A26A22', 900: '#5E3812', edge: '#3A2314' };
export const jade = { 100: '#D9F3EA', 300: '#8FD8C8', 500: '#3FA394', 700: '#1F6B66', 900: '#0F3D40' };
export const red = { 300: '#F2947A', 500: '#D2513C', 700: '#93281F', 900: '#55120F' };
export const emphasis = '#D66922';

/** By quality, from 1 to 10. */
export const qualities = [
  '',
  '#E3E4E5',
  '#8BF0AD',
  '#51E0E0',
  '#80AAFF',
  '#DD99FF',
  '#FF80AA',
  '#FF7575',
  '#FFB870',
  '#EBD775',
  '#FF94ED',
];

/**
 * Needs the form #rrggbb: a shorter colour gives NaN, and digits after the sixth are ignored.
 */
const channels = (colour: string): number[] => [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16));

/**
 * Does not clamp, so values must lie within 0 to 255; padding keeps 11 as "0b".
 */
const fromChannels = (values: number[]): string =>
  `#${values.map((value) => Math.round(value).toString(16).padStart(2, '0')).join('')}`;

/** `share` 0 gives the first colour, 1 the second. */
export function mix(first: string, second: string, share: number): string {
  const target = channels(second);
  // Black and white at share 0.5 give 127.5 per channel, rounded to 128: #808080.
  return fromChannels(channels(first).map((value, index) => value + (target[index] - value) * share));
}

export const lighten = (colour: string, share: number): string => mix(colour, '#ffffff', share);

/** Towards a blue black, never pure black. */
export const darken = (colour: string, share: number): string => mix(colour, '#0b1018', share);
