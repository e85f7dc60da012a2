/*
 * Describes the facilities of a city as plans and draws them. A plan names a roof colour, a sign
 * and, where a plain hall will not do, a body function that takes the roof and the number of
 * storeys. The function building puts shadow, body and sign together around the foot, and its
 * caller decides how many storeys a level has. Each body must therefore work for any number of
 * storeys it is handed and keep its foot near the origin.
 */
import { circle, downward, ellipse, path, place, rect, stroke } from '#tools/pictures/drawing/svg';
import { shots } from '#tools/pictures/figures/weapons/shots';
import * as emblems from '#tools/pictures/items/emblems';
import * as goods from '#tools/pictures/items/goods';
import { fittings, lined, materials, type Painter } from '#tools/pictures/items/paint';
import { hall, pagoda } from '#tools/pictures/scenery/buildings';
import { pine } from '#tools/pictures/scenery/landscape';

// Buildings stand on (0, 0). What they are for lies at their door.

interface Plan {
  roof: string;
  /**
   * Painted in a square of 100, which building shrinks and puts at the door.
   */
  sign: Painter;
  /** One of the item materials, for the colours of the sign. */
  material?: number;
  /** A plain hall without it. */
  body?: (roof: string, storeys: number) => string;
}

const plainHall = (roof: string, storeys: number): string => hall(0, 0, 132, storeys, { roof });

/**
 * Two storeys are added, so the tower has 3, 4 and 5 where a plain hall would have 1, 2 and 3.
 */
const slender = (roof: string, storeys: number): string => pagoda(0, 0, 76, storeys + 2, { roof });

/**
 * The hall is set back by 14, so that the field drawn after it lies in front.
 */
const field = (roof: string, storeys: number): string =>
  hall(18, -14, 96, storeys, { roof }) +
  path('M-78 0L-52 -26H34L60 0Z', downward('#C9B45A', '#8FA040'), lined(2)) +
  stroke('M-62 -3L-42 -23M-40 -3L-26 -23M-18 -3L-10 -23M4 -3L6 -23M26 -3L22 -23', '#5E7A34', 3.4, 0.8);

/** A wall with a gate tower. */
const rampart = (roof: string, storeys: number): string => {
  const stones =
    'M-76 -14H76M-76 -26H76M-50 -14V0M-18 -14V0M18 -14V0M50 -14V0M-62 -26V-14M-34 -26V-14M34 -26V-14M62 -26V-14';
  // Ten teeth in steps of 16, from -78 to 76. They reach down to -36 and the wall, drawn later,
  // begins at -38, so their lower edges are hidden, as is the foot of the tower.
  const teeth = Array.from({ length: 10 }, (_, index) => rect(index * 16 - 78, -46, 10, 10, 1, '#B9B19A', lined(1.6)));
  return (
    hall(0, -36, 92, storeys, { roof }) +
    teeth.join('') +
    rect(-78, -38, 156, 38, 1, downward('#D8CFB6', '#96886C'), lined(2)) +
    stroke(stones, '#7C6E54', 1.6, 0.6)
  );
};

const woods = (roof: string, storeys: number): string =>
  pine(-50, -2, 88, 5) + pine(52, -2, 84, 8, { mirrored: true }) + hall(0, 0, 116, storeys, { roof });

/** A mine in the side of a hill. */
const mine = (roof: string, storeys: number): string =>
  path('M-78 0Q-70 -56 -34 -78Q-8 -112 24 -88Q64 -74 78 0Z', downward('#A9BDB8', '#6E8A88', '#3F5A5E'), lined(2.4)) +
  hall(-14, 0, 76, storeys, { roof, lamp: '#17232A' });

/**
 * Like stakes, it ignores the material it is called with, so setting `material` in the plan would
 * change nothing.
 */
const bow: Painter = () =>
  place(shots.bow.draw({ robe: '', second: '', dark: '', trim: fittings }), { x: 40, y: 46, turn: 24, scale: 1.05 });

/** Pointed stakes, tied crosswise. */
const stakes: Painter = () => {
  // Drawn around the point where two stakes cross: pair turns it 32 degrees either way and covers
  // the crossing with a knot.
  const stake = path('M-6 44V-40L0 -54L6 -40V44Z', downward('#E0B27A', '#8A5430'), lined());
  const pair = (x: number): string =>
    place(stake, { x, y: 52, turn: 32 }) +
    place(stake, { x, y: 52, turn: -32 }) +
    circle(x, 52, 7, fittings, lined(2.4));
  return rect(2, 46, 96, 11, 4, downward('#C98A52', '#5E3620'), lined()) + pair(26) + pair(74);
};

/** The facilities of a city. */
export const facilities: Record<string, Plan> = {
  office: { roof: '#2E6F73', sign: goods.seal, material: 2 },
  market: { roof: '#C07A34', sign: goods.pouch },
  arrow: { roof: '#56607A', sign: bow, body: slender },
  farm: { roof: '#8A9440', sign: goods.food, body: field },
  barrier: { roof: '#3A6A70', sign: emblems.guard, body: rampart },
  house: { roof: '#A8683C', sign: goods.lantern, material: 7 },
  timber: { roof: '#4F8A5C', sign: goods.wood, body: woods },
  quarry: { roof: '#5A6FA0', sign: goods.mithril, body: mine },
  abatis: { roof: '#8A5A3C', sign: stakes },
};

/** The building with its shadow, about 160 wide. */
export function building({ roof, sign, material = 0, body = plainHall }: Plan, storeys: number): string {
  // The sign comes last, in front of the body. At 0.54 its square covers x from 26 to 80 and y
  // from -46 to 8, so it stands right of the middle and reaches a little below the foot line.
  return (
    ellipse(0, 2, 86, 12, '#0E1A20', { opacity: 0.28 }) +
    body(roof, storeys) +
    place(sign(materials[material]), { x: 26, y: -46, scale: 0.54 })
  );
}
