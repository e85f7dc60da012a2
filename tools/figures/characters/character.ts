import type { Stance } from '#tools/figures/characters/acting';
import { fightsOf } from '#tools/figures/characters/fights';
import { flares } from '#tools/figures/characters/flares';
import { moods } from '#tools/figures/characters/moods';
import { regalia } from '#tools/figures/characters/regalia';
import { piece } from '#tools/figures/rig/piece';
import type { Bone, Chain, Motion, Move, Piece, Rig } from '#tools/figures/rig/Rig';
import { clipped, withDefinitions } from '#tools/pictures/drawing/svg';
import { halfArm } from '#tools/pictures/figures/arms';
import { builds, fitting } from '#tools/pictures/figures/body';
import { outfitOf } from '#tools/pictures/figures/cuts';
import { openEyes } from '#tools/pictures/figures/face';
import { figureParts, groundShadow, head, type Joints, jointsOf, weaponSize } from '#tools/pictures/figures/figure';
import type { Look } from '#tools/pictures/figures/look';
import type { BoxedPart, Point } from '#tools/pictures/figures/parts';
import { weapons } from '#tools/pictures/figures/weapons/weapons';

const SCALE = 1.3;
const HEIGHT = 270;
/** From the neck to the top of the hair. */
const HEAD = 86;
/** The HP bar stands this far below the mark, at the scale that figures have in battle. */
const BAR_BELOW_MARK = 292 + 24;
const BATTLE_SCALE = 0.36;

/** Which bone holds a part, for those that aren't called alike. */
const holders: Record<string, string> = { back: 'chest', body: 'chest', pads: 'chest', shield: 'other' };

export function character(look: Look): Rig {
  const parts = figureParts(look);
  const joints = jointsOf(look);
  const [x, y] = joints.neck;
  const crown: Point = [x, y - HEAD * builds[look.build].head];
  const stance = stanceOf(look, joints);
  const [handX, handY] = joints.frontArm.hand;
  const nock: Point = [handX + (stance.string?.x ?? 0) * stance.size, handY];
  const [aura, ...inFront] = flares(look, fitting(look.build).at(30, -130), crown, nock);
  const chains = chainsOf(parts, joints.neck);
  const pieces = [
    shadow,
    aura,
    ...regalia(look),
    ...parts.flatMap((part) => [
      hold(part),
      ...(part.name === 'head' && hasOpenEyes(look) ? [shutEyes(look, joints.neck)] : []),
    ]),
    ...inFront,
  ];
  const held = new Set(pieces.map(({ holder }) => holder));
  return {
    scale: SCALE,
    width: 200,
    height: HEIGHT,
    marks: { Dizzy: Math.round(BAR_BELOW_MARK - BATTLE_SCALE * SCALE * crown[1]) },
    bones: bonesOf(look, joints, stance, crown, nock).filter(({ name }) => held.has(name) || isJoint(name)),
    chains,
    pieces,
    motions: striding(look, { ...moods(stance), ...fightsOf(stance, weapons[look.weapon].fight) }),
  };
}

const isJoint = (name: string): boolean => ['all', 'hips', 'chest', 'frontArm', 'backArm', 'weapon'].includes(name);

function stanceOf(look: Look, joints: Joints): Stance {
  const { tilt, other, secondGrip = 0, string, isBusy = false, floats = false } = weapons[look.weapon];
  return {
    ...joints,
    half: halfArm(look),
    size: weaponSize(look),
    tilt,
    otherTilt: other?.tilt ?? 0,
    secondGrip,
    string,
    isBusy,
    floats,
  };
}

function bonesOf(look: Look, joints: Joints, { size, string, floats }: Stance, crown: Point, nock: Point): Bone[] {
  const { hips, neck, frontArm, backArm } = joints;
  const { at } = fitting(look.build);
  const stringEnd = (side: number): Point => [nock[0], nock[1] + side * (string?.y ?? 0) * size];
  return [
    { name: 'all', joint: [0, 0] },
    { name: 'aura', joint: [0, 0] },
    { name: 'backLeg', parent: 'all', joint: at(-10, -92) },
    { name: 'frontLeg', parent: 'all', joint: at(18, -92) },
    { name: 'hips', parent: 'all', joint: hips },
    { name: 'chest', parent: 'hips', joint: hips },
    { name: 'head', parent: 'chest', joint: neck, lag: 0.05 },
    { name: 'stars', parent: 'head', joint: crown },
    { name: 'backArm', parent: 'chest', joint: backArm.shoulder },
    { name: 'backHand', parent: 'backArm', joint: backArm.elbow },
    { name: 'other', parent: 'backHand', joint: backArm.hand },
    { name: 'frontArm', parent: 'chest', joint: frontArm.shoulder },
    { name: 'frontHand', parent: 'frontArm', joint: frontArm.elbow },
    { name: 'weapon', parent: floats ? 'chest' : 'frontHand', joint: frontArm.hand },
    { name: 'stringTop', parent: 'weapon', joint: stringEnd(-1) },
    { name: 'stringFoot', parent: 'weapon', joint: stringEnd(1) },
    { name: 'arrow', parent: 'weapon', joint: nock },
    { name: 'floating', parent: 'all', joint: at(10, -130), lag: 0.12 },
    { name: 'flare', parent: 'all', joint: at(30, -130) },
  ];
}

const NARROW: readonly string[] = ['long', 'plain', 'flared', 'straight', 'double', 'petals'];

/** Who wears a long robe takes short steps, so that the legs stay in it. */
function striding({ cut }: Look, motions: Record<string, Motion>): Record<string, Motion> {
  if (!NARROW.includes(outfitOf(cut).skirt)) return motions;
  const shorter = (move: Move | undefined): Move => ({ ...move, turn: (move?.turn ?? 0) * 0.5 });
  const entries = Object.entries(motions).map(([name, motion]): [string, Motion] => [
    name,
    {
      ...motion,
      pose: (time) => {
        const pose = motion.pose(time);
        return { ...pose, backLeg: shorter(pose.backLeg), frontLeg: shorter(pose.frontLeg) };
      },
    },
  ]);
  return Object.fromEntries(entries);
}

const hold = (part: BoxedPart): Piece => ({ ...part, holder: holders[part.name] ?? part.name });

const shadow: Piece = { ...piece('shadow', 'stand', groundShadow(52)), sharpness: 0.5 };

const hasOpenEyes = ({ eyes, marks }: Look): boolean => eyes in openEyes && !marks.includes('blindfold');

/** Covers the open eyes. */
function shutEyes(look: Look, [x, y]: Point): Piece {
  const size = builds[look.build].head;
  const box: BoxedPart['box'] = [
    Math.floor(x - 27 * size),
    Math.floor(y - 40 * size),
    Math.ceil(58 * size),
    Math.ceil(28 * size),
  ];
  const [left, top, width, height] = box;
  const svg = clipped(`M${left} ${top}h${width}v${height}h${-width}Z`, head(look, true));
  return { name: 'shutEyes', holder: 'head', svg: withDefinitions(svg), box, isHidden: true };
}

/** Hair and cloth that trail behind, from their root to the middle of their far end. */
function chainsOf(parts: BoxedPart[], [x, y]: Point): Chain[] {
  const loose: [name: string, parent: string, from: Point, links: number, spring: number][] = [
    ['cape', 'chest', [x - 6, y + 6], 3, 7],
    ['backHair', 'head', [x - 16, y - 54], 3, 9],
    ['robe', 'hips', [x, 0], 2, 11],
  ];
  return loose.flatMap(([name, parent, from, links, spring]) => {
    const part = parts.find((one) => one.name === name);
    if (!part) return [];
    const [left, top, width, height] = part.box;
    if (name === 'robe')
      return [{ name, parent, from: [left + width / 2, top], to: [left + width / 2, top + height], links, spring }];
    return [{ name, parent, from, to: [left + width * 0.25, top + height], links, spring }];
  });
}
