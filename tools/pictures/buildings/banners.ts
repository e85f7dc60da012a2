import { meadow, view } from '#tools/pictures/buildings/view';
import { place } from '#tools/pictures/drawing/svg';
import { houses } from '#tools/pictures/homeland/houses';
import type { Drawing, Drawings } from '#tools/pictures/Picture';
import { type Hour, hours, pine } from '#tools/pictures/scenery/landscape';

// Wide pictures at the head of a window.

const banner = (seed: string, hour: Hour, content: string): Drawing =>
  view({ width: 520, height: 176, seed, hour, ground: meadow, content });

/** The window writes over the lowest quarter what the next level brings. */
const homelandBanner = (type: string): Drawing =>
  banner(
    `banner${type}`,
    hours.day,
    pine(70, 150, 84, 3) +
      pine(470, 146, 76, 5, { mirrored: true }) +
      place(houses[type](), { x: 270, y: 138, scale: 0.78 }),
  );

export const banners: Drawings = Object.fromEntries(
  Object.keys(houses).map((type) => [`banner${type}`, () => homelandBanner(type)]),
);
