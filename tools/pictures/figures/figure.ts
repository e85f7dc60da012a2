/*
 * Turns a Look into a layered SVG figure. jointsOf first works out the hips, the neck and both
 * arms from build, pose and weapon; partsOf then draws limbs, clothes, head and weapons at those
 * joints and lists them from back to front. figure, figureParts, unarmed and bust are views of
 * that one list: joined whole, boxed one by one, or filtered by part name. Nothing is kept between
 * calls, so the joints are worked out anew wherever they are needed.
 */
import { ellipse, place, rect } from '#tools/pictures/drawing/svg';
import { type Arm, halfArm, reach } from '#tools/pictures/figures/body/arms';
import { builds, fitting } from '#tools/pictures/figures/body/builds';
import { poses } from '#tools/pictures/figures/body/poses';
import { airs } from '#tools/pictures/figures/dress/airs';
import { capes } from '#tools/pictures/figures/dress/capes';
import { outfitOf } from '#tools/pictures/figures/dress/cuts';
import { worn } from '#tools/pictures/figures/dress/extras';
import { gear } from '#tools/pictures/figures/dress/gear';
import { leg } from '#tools/pictures/figures/dress/legs';
import { packs } from '#tools/pictures/figures/dress/packs';
import { pads } from '#tools/pictures/figures/dress/pads';
import { skirts } from '#tools/pictures/figures/dress/skirts';
import { foreArm, upperArm } from '#tools/pictures/figures/dress/sleeves';
import { belts, tops } from '#tools/pictures/figures/dress/tops';
import { face } from '#tools/pictures/figures/head/face';
import { backHair, frontHair } from '#tools/pictures/figures/head/hair';
import { headgears } from '#tools/pictures/figures/head/headgear';
import type { Look, Wearer } from '#tools/pictures/figures/look';
import { type BoxedPart, boxed, joined, type Part, type Point } from '#tools/pictures/figures/parts';
import { weapons } from '#tools/pictures/figures/weapons/weapons';

// Figures face right. The origin lies between the feet, up is negative, one unit is one design unit at scale 1.

/** Where the parts of a figure turn. */
export interface Joints {
  hips: Point;
  neck: Point;
  frontArm: Arm;
  backArm: Arm;
}

/**
 * Where the front hand goes when a weapon names no place of its own, in coordinates of the
 * unscaled body.
 */
const FRONT_HAND: Point = [60, -106];

/**
 * Settles the front arm first, because a two-handed grip places the back hand by where the front
 * hand ends up.
 */
export function jointsOf(look: Look): Joints {
  const { at } = fitting(look.build);
  const { trunk } = builds[look.build];
  const { front = FRONT_HAND, back = poses[look.pose], isBusy, secondGrip, tilt } = weapons[look.weapon];
  const half = halfArm(look);
  const handFrom = (x: number, y: number, [handX, handY]: Point): Point => {
    const shoulder = at(x, y);
    // The way from shoulder to hand grows with the trunk. The default front hand is (38, 34) away
    // from (22, -140); a trunk of 1.5 makes that (57, 51).
    return [shoulder[0] + (handX - x) * trunk, shoulder[1] + (handY - y) * trunk];
  };
  const frontArm = reach(at(22, -140), handFrom(22, -140, front), half, true);
  const [x, y] = frontArm.hand;
  const [down, lean] = [(secondGrip ?? 0) * weaponSize(look), (tilt * Math.PI) / 180];
  // Slides from the front hand along the tilted weapon. The distance is scaled like the weapon's
  // drawing, or the hand would miss the grip on other builds. With `down` at 40, a tilt of 0 gives
  // (x, y + 40) and a tilt of 90 gives (x - 40, y).
  const hold: Point = [x - down * Math.sin(lean), y + down * Math.cos(lean)];
  // A second grip of 0 counts as none. The back hand then goes where the weapon's `back` says or,
  // if that is undefined, where the pose does.
  const backHand = isBusy && secondGrip ? hold : handFrom(-18, -140, back);
  return { hips: at(2, -96), neck: at(2, -150), frontArm, backArm: reach(at(-18, -140), backHand, half, false) };
}

/** The weapons of large people are larger. */
export const weaponSize = ({ build }: Look): number => builds[build].trunk ** 0.6;

/** Heads are drawn a little too large, and for a neck at (2, -150). */
const HEAD_SCALE = 0.94;
/**
 * Brings the drawing's point (3, -150) to the origin before scaling, so that the head changes size
 * about the neck. For a neck at (2, -150) that point lands where it started.
 */
const onNeck = ({ build }: Look, [x, y]: Point, drawing: string): string =>
  place(place(drawing, { x: -3, y: 150 }), { x: x + 1, y, scale: HEAD_SCALE * builds[build].head });

/** Face, hair and headgear, turning about the neck. */
export const head = (look: Look, eyesShut = false): string =>
  onNeck(
    look,
    jointsOf(look).neck,
    face(look, eyesShut) + frontHair(look) + look.headgear.map((name) => headgears[name](look)).join(''),
  );

/** Half of a bow's string, up to the grip or down to it. */
const string = ([x, y]: Point, end: { x: number; y: number }, size: number): string =>
  rect(x + end.x * Math.abs(size) - 1, size < 0 ? y + end.y * size : y, 2, end.y * Math.abs(size), 1, '#F5EBD8', {
    stroke: '#6E5A48',
    'stroke-width': 0.8,
  });

/** From back to front. */
function partsOf(look: Look): Part[] {
  const joints = jointsOf(look);
  const { hips, neck, frontArm, backArm } = joints;
  const wearer: Wearer = { ...look, ...fitting(look.build) };
  const outfit = outfitOf(look.cut);
  const weapon = weapons[look.weapon];
  const size = weaponSize(look);
  const held = (draw: typeof weapon.draw, [x, y]: Point, turn: number): string => {
    const drawing = draw(look);
    // An empty drawing stays an empty string instead of becoming a wrapper around nothing, so that
    // partsOf can drop it at the end.
    return drawing && place(drawing, { x, y, turn, scale: size });
  };
  const other = weapon.other && held(weapon.other.draw, backArm.hand, weapon.other.tilt);
  // With a guard weapon the second item is painted over the back hand, otherwise beneath it.
  const isShield = weapon.fight === 'guard';
  const shoulders = outfit.pads && pads[outfit.pads](wearer);
  // A cloak is chosen like pads but painted after both hands, so it covers the arms.
  const hasCloak = outfit.pads === 'cloak';
  // The order is the order of painting, and the names are what unarmed and bust filter by. Upper
  // arms and forearms are separate entries, so that body, head and weapons can lie between them.
  const parts: [name: string, joint: Point, svg: string | undefined][] = [
    ['cape', neck, worn(wearer, capes)],
    ['back', neck, worn(wearer, packs)],
    ['backHair', neck, look.back === 'none' ? '' : onNeck(look, neck, backHair(look))],
    ['backLeg', hips, leg(wearer, outfit.legs, -19)],
    ['frontLeg', hips, leg(wearer, outfit.legs, 10)],
    ['backArm', backArm.shoulder, upperArm(wearer, outfit.sleeves, backArm)],
    ['robe', hips, skirts[outfit.skirt](wearer)],
    ['body', hips, tops[outfit.top](wearer) + belts[outfit.belt](wearer) + worn(wearer, gear)],
    ['head', neck, head(look)],
    ['frontArm', frontArm.shoulder, upperArm(wearer, outfit.sleeves, frontArm)],
    ['pads', neck, hasCloak ? '' : shoulders],
    ['weapon', frontArm.hand, held(weapon.draw, frontArm.hand, weapon.tilt)],
    ['stringTop', frontArm.hand, weapon.string && string(frontArm.hand, weapon.string, -size)],
    ['stringFoot', frontArm.hand, weapon.string && string(frontArm.hand, weapon.string, size)],
    ['other', backArm.hand, isShield ? '' : other],
    ['backHand', backArm.elbow, foreArm(wearer, outfit.sleeves, backArm)],
    ['shield', backArm.hand, isShield ? other : ''],
    ['frontHand', frontArm.elbow, foreArm(wearer, outfit.sleeves, frontArm)],
    ['cloak', neck, hasCloak ? shoulders : ''],
    ['floating', hips, worn(wearer, airs)],
  ];
  return parts.flatMap(([name, joint, svg]) => (svg ? { name, joint, svg } : []));
}

/** The parts of a figure from back to front, for moving them one by one. */
export const figureParts = (look: Look): BoxedPart[] => partsOf(look).map(boxed);

export const figure = (look: Look): string => joined(partsOf(look));

/**
 * These must match names in partsOf; no type ties them together. The arms stay posed as if they
 * still held something.
 */
const arms = ['weapon', 'stringTop', 'stringFoot', 'other', 'shield'];

/** Without what he fights with. */
export const unarmed = (look: Look): string => joined(partsOf(look).filter(({ name }) => !arms.includes(name)));

/**
 * This only selects: the filter keeps the order of partsOf, so pads still cover the front arm
 * although they are listed before it.
 */
const bustParts = ['back', 'backHair', 'backArm', 'body', 'head', 'pads', 'frontArm', 'cloak'];

/** Head and shoulders. The rest is left out, since the renderer fails on groups that lie far outside a small picture. */
export const bust = (look: Look): string => joined(partsOf(look).filter(({ name }) => bustParts.includes(name)));

/**
 * `width` is the horizontal radius: 52 gives a shadow 104 wide.
 */
export const groundShadow = (width: number): string => ellipse(0, 0, width, 9, '#0E1A20', { opacity: 0.28 });
