import { attacks } from '#tools/figures/characters/attacks';
import { flares } from '#tools/figures/characters/flares';
import { moods } from '#tools/figures/characters/moods';
import { piece } from '#tools/figures/rig/piece';
import type { Bone, Chain, Piece, Rig } from '#tools/figures/rig/Rig';
import { mix } from '#tools/pictures/drawing/colours';
import { clipped, path, withDefinitions } from '#tools/pictures/drawing/svg';
import { figureParts, groundShadow } from '#tools/pictures/figures/figure';
import { head } from '#tools/pictures/figures/head';
import type { Look } from '#tools/pictures/figures/look';
import { cloth, lined } from '#tools/pictures/figures/paint';
import type { BoxedPart, Point } from '#tools/pictures/figures/parts';

const SCALE = 1.3;
const HEIGHT = 270;
/** Without what the head wears. */
const HEAD = 250;
/** The HP bar stands this far below the mark, at the scale that figures have in battle. */
const BAR_BELOW_MARK = 292 + 24;
const BATTLE_SCALE = 0.36;

const bones: Bone[] = [
  { name: 'all', joint: [0, 0] },
  { name: 'aura', joint: [0, 0] },
  { name: 'backLeg', parent: 'all', joint: [-10, -92] },
  { name: 'frontLeg', parent: 'all', joint: [18, -92] },
  { name: 'hips', parent: 'all', joint: [2, -96] },
  { name: 'chest', parent: 'hips', joint: [2, -98] },
  { name: 'head', parent: 'chest', joint: [2, -150], lag: 0.05 },
  { name: 'stars', parent: 'head', joint: [2, -250] },
  { name: 'backArm', parent: 'chest', joint: [-18, -142], lag: 0.02 },
  { name: 'frontArm', parent: 'chest', joint: [22, -142] },
  { name: 'weapon', parent: 'frontArm', joint: [60, -106] },
  { name: 'pearls', parent: 'all', joint: [10, -130], lag: 0.12 },
  { name: 'flare', parent: 'all', joint: [30, -130] },
];

/** Which bone holds a part, for those that aren't called alike. */
const holders: Record<string, string> = { quiver: 'chest', body: 'chest', shoulderPlates: 'chest' };

/** The box of the eyes in the head. */
const EYES: BoxedPart['box'] = [-24, -188, 56, 25];

export function character(look: Look): Rig {
  const parts = figureParts(look);
  const [aura, ...inFront] = flares(look.job);
  return {
    scale: SCALE,
    width: 200,
    height: HEIGHT,
    marks: { Dizzy: Math.round(BAR_BELOW_MARK + BATTLE_SCALE * SCALE * HEAD) },
    bones,
    chains: chainsOf(parts),
    pieces: [
      shadow,
      aura,
      ...(look.job === 'archer' ? [] : [trousers(look, 'backLeg', -19), trousers(look, 'frontLeg', 10)]),
      ...parts.flatMap((part) => [hold(part), ...(part.name === 'head' ? [shutEyes(look)] : [])]),
      ...inFront,
    ],
    motions: { ...moods, ...attacks[look.job] },
  };
}

const hold = (part: BoxedPart): Piece => ({ ...part, holder: holders[part.name] ?? part.name });

const shadow = piece('shadow', 'stand', groundShadow(52));

/** Under a long robe the drawing has boots alone. */
const trousers = ({ second, dark }: Look, leg: string, x: number): Piece =>
  piece(
    `${leg}Trousers`,
    leg,
    path(`M${x} -76H${x + 17}L${x + 15} -22H${x}Z`, cloth(mix(second, dark, 0.45)), lined(2.2)),
  );

/** Covers the open eyes. */
function shutEyes(look: Look): Piece {
  const [x, y, width, height] = EYES;
  const svg = clipped(`M${x} ${y}h${width}v${height}h${-width}Z`, head(look, true));
  return { name: 'shutEyes', holder: 'head', svg: withDefinitions(svg), box: EYES, isHidden: true };
}

/** Hair and cloth that trail behind, from their root to the middle of their far end. */
function chainsOf(parts: BoxedPart[]): Chain[] {
  const loose: [name: string, parent: string, from: Point, links: number, spring: number][] = [
    ['cape', 'chest', [-4, -144], 3, 7],
    ['backHair', 'head', [-14, -206], 3, 9],
    ['ribbon', 'hips', [-10, -92], 2, 9],
    ['robe', 'hips', [1, -100], 2, 11],
  ];
  return loose.flatMap(([name, parent, from, links, spring]) => {
    const part = parts.find((one) => one.name === name);
    if (!part) return [];
    const [left, top, width, height] = part.box;
    const to: Point = [left + width * (name === 'robe' ? 0.5 : 0.25), top + height];
    return [{ name, parent, from, to, links, spring }];
  });
}
