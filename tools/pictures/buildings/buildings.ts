import { building, facilities } from '#tools/pictures/buildings/plans';
import { place } from '#tools/pictures/drawing/svg';
import { houses, mill, millWheel, scaffold } from '#tools/pictures/homeland/houses';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

// Buildings of the homeland and of cities.

function drawn(content: string, scale: number): Drawing {
  const [width, height] = [180 * scale, 172 * scale];
  return { width, height, svg: place(content, { x: width / 2, y: height - 14 * scale, scale }) };
}

/** The foot stands 18 above the picture's lower edge. */
const home = (content: string): Drawing => ({ width: 200, height: 190, svg: place(content, { x: 100, y: 172 }) });

export const homelandBuildings: Drawings = {
  ...Object.fromEntries(Object.entries(houses).map(([type, draw]) => [type, () => home(draw())])),
  scaffold: () => home(scaffold(160, 92)),
  mill: () => home(mill()),
  millWheel: () => ({ width: 92, height: 92, svg: place(millWheel(), { x: 46, y: 46 }) }),
};

/** Facilities grow with their level: a storey at a time. */
const growth = [1, 6, 12];

/** The lowest level at which a facility looks as it does at this one. */
export const lookingLevel = (level: number): number => growth.findLast((step) => step <= level) ?? growth[0];

export const facilityPictures: Drawings = Object.fromEntries(
  Object.entries(facilities).flatMap(([kind, plan]) =>
    growth.map((level, index) => [`${kind}${level}`, () => drawn(building(plan, index + 1), 0.6)]),
  ),
);
