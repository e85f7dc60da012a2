/*
 * Draws the parts of progress bars and sliders as short pieces with a slice, so that the ends keep
 * their shape while the middle is stretched to the length needed. Troughs and fills go through the
 * same helper, which derives radius, width and slice from the height alone. A trough and its fill
 * are separate pictures, and their heights have to be changed together.
 */
import { goldLine } from '#tools/pictures/controls/ornaments';
import { paper } from '#tools/pictures/drawing/colours';
import { circle, downward, outline, path, rect } from '#tools/pictures/drawing/svg';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

// A trough and its fills. The fill lies 3 units inside the trough on all sides.

const fills = {
  Hp: ['#C6F59A', '#5CC25A', '#2C8840'],
  Enemy: ['#FF9F86', '#E0493A', '#A02A22'],
  Exp: ['#A9F0FF', '#43AEDD', '#2873B0'],
  Upgrade: ['#FFE79A', '#F0B342', '#C27A22'],
  Cult: ['#E7C9FF', '#A56BE0', '#6A3AA6'],
};

/**
 * The ends are half circles and 12 units between them are left to stretch: height 28 gives radius
 * 14 and width 40. Slice lists left, top, right, bottom.
 */
const bar = (height: number, svg: (width: number, r: number) => string): Drawing => {
  const r = height / 2;
  const width = height + 12;
  return { width, height, svg: svg(width, r), slice: [r, 0, r, 0] };
};

/**
 * Heights of 28, 17 and 12, less 3 units above and below, leave 22, 11 and 6, which are the
 * heights of the fills.
 */
const trough = (height: number): Drawing =>
  bar(
    height,
    (width, r) =>
      rect(0, 0, width, height, r, '#0F1920') +
      rect(1.2, 1.2, width - 2.4, height - 2.4, r - 1.2, 'none', outline('#6E8A92', 1.6)) +
      rect(3, 3, width - 6, height - 6, r - 3, downward('#0C151B', '#22343E')),
  );

const fill = (colours: string[], height: number): Drawing =>
  bar(height, (width, r) => {
    // A fill of 11 gets a streak about 3 units high; one of 6 is too low and stays plain.
    const streak =
      height > 10 ? rect(4, 1.5, width - 8, height * 0.28, height * 0.14, '#ffffff', { opacity: 0.5 }) : '';
    return rect(0, 0, width, height, r, downward(...colours)) + streak;
  });

export const bars: Drawings = {
  barTrough: () => trough(28),
  barTroughM: () => trough(17),
  barTroughS: () => trough(12),
  barExpS: () => fill(fills.Exp, 6),
  ...Object.fromEntries(
    Object.entries(fills).flatMap(([kind, colours]) => [
      [`bar${kind}`, () => fill(colours, 22)],
      ...(kind === 'Hp' || kind === 'Enemy' ? [[`bar${kind}M`, () => fill(colours, 11)] as const] : []),
    ]),
  ),
  /** Stands across a bar. */
  furyMark: () => ({
    width: 26,
    height: 46,
    svg:
      path('M13 1L24 23L13 45L2 23Z', goldLine, outline('#4A260C', 2)) +
      path('M13 9L19 23L13 37L7 23Z', downward('#FF9A6A', '#D2372A', '#7A1C18')),
  }),
  sliderTrack: () => ({
    width: 24,
    height: 12,
    svg: rect(0.8, 0.8, 22.4, 10.4, 5.2, '#CDBB94', outline(paper.strongLine, 1.6)),
    slice: [8, 0, 8, 0],
  }),
  sliderFill: () => ({
    width: 24,
    height: 8,
    svg: rect(0, 0, 24, 8, 4, downward('#8FDCCB', '#2B8278')),
    slice: [8, 0, 8, 0],
  }),
  sliderKnob: () => ({
    width: 36,
    height: 36,
    svg:
      circle(18, 18, 16.8, goldLine, outline('#4A260C', 2.4)) +
      circle(18, 18, 9, downward('#5FC3B2', '#1F6B66'), outline('#0F3D40', 1.8)),
  }),
};
