import { halfArm } from '#tools/pictures/figures/body/arms';
import { builds, fitting } from '#tools/pictures/figures/body/builds';
import { type Joints, jointsOf, weaponSize } from '#tools/pictures/figures/figure';
import type { Look } from '#tools/pictures/figures/look';
import type { Point } from '#tools/pictures/figures/parts';
import type { Weapon } from '#tools/pictures/figures/weapons/Weapon';
import { weapons } from '#tools/pictures/figures/weapons/weapons';

/** From the neck to the top of the hair. */
const HEAD = 86;
/** From the grip of a staff to the middle of its head. */
const STAFF = 95;

/** How somebody stands at rest. */
export interface Stance extends Joints {
  /** The top of the hair. */
  crown: Point;
  /** Where strikes show. */
  strike: Point;
  /** The head of a staff. */
  tip: Point;
  /** Where the string holds an arrow. */
  nock: Point;
  weapon: Weapon;
  /** How large the weapon is. */
  size: number;
  /** The length of half an arm. */
  half: number;
}

export function stanceOf(look: Look): Stance {
  const joints = jointsOf(look);
  const weapon = weapons[look.weapon];
  const size = weaponSize(look);
  const [neckX, neckY] = joints.neck;
  const [handX, handY] = joints.frontArm.hand;
  const tilt = (weapon.tilt * Math.PI) / 180;
  return {
    ...joints,
    crown: [neckX, neckY - HEAD * builds[look.build].head],
    strike: fitting(look.build).at(30, -130),
    tip: [handX + STAFF * size * Math.sin(tilt), handY - STAFF * size * Math.cos(tilt)],
    nock: [handX + (weapon.string?.x ?? 0) * size, handY],
    weapon,
    size,
    half: halfArm(look),
  };
}
