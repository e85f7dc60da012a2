import { bonesOf } from '#tools/figures/characters/bones';
import { fightsOf } from '#tools/figures/characters/fights/fights';
import { flares } from '#tools/figures/characters/flares';
import { moods } from '#tools/figures/characters/moods';
import { regalia, silkChain } from '#tools/figures/characters/regalia';
import { stanceOf } from '#tools/figures/characters/stance';
import { piece } from '#tools/figures/rig/piece';
import type { Chain, Motion, Move, Piece, Rig } from '#tools/figures/rig/Rig';
import { clipped, withDefinitions } from '#tools/pictures/drawing/svg';
import { builds } from '#tools/pictures/figures/body/builds';
import { outfitOf } from '#tools/pictures/figures/dress/cuts';
import { figureParts, groundShadow, head } from '#tools/pictures/figures/figure';
import { openEyes } from '#tools/pictures/figures/head/face';
import type { Look } from '#tools/pictures/figures/look';
import type { BoxedPart, Point } from '#tools/pictures/figures/parts';

const SCALE = 1.3;
const HEIGHT = 270;
/** The HP bar stands this far below the mark, at the scale that figures have in battle. */
const BAR_BELOW_MARK = 292 + 24;
const BATTLE_SCALE = 0.36;

/** Which bone holds a part, for those that aren't called alike. */
const holders: Record<string, string> = {
  back: 'chest',
  body: 'chest',
  pads: 'chest',
  cloak: 'chest',
  shield: 'other',
};

export function character(look: Look): Rig {
  const parts = figureParts(look);
  const stance = stanceOf(look);
  const { neck, crown } = stance;
  const [aura, ...inFront] = flares(look, stance);
  const pieces = [
    shadow,
    aura,
    ...regalia(look),
    ...parts.flatMap((part) => [hold(part), ...(part.name === 'head' ? facesOf(look, neck) : [])]),
    ...inFront,
  ];
  const bones = bonesOf(stance);
  const holds = (name: string): boolean =>
    pieces.some(({ holder }) => holder === name) || bones.some(({ parent }) => parent === name);
  const worn = parts.find(({ name }) => name === 'head')!.box[1];
  return {
    scale: SCALE,
    width: 200,
    height: HEIGHT,
    marks: { Dizzy: Math.round(BAR_BELOW_MARK - BATTLE_SCALE * SCALE * Math.min(crown[1], worn + 8)) },
    bones: bones.filter(({ name }) => holds(name)),
    chains: [silkChain(look), ...chainsOf(parts, neck)],
    pieces,
    motions: striding(look, { ...moods(stance), ...fightsOf(stance) }),
  };
}

const NARROW: readonly string[] = ['long', 'plain', 'flared', 'straight', 'double', 'petals'];

/** By what share the hem gives way for each degree between the legs, and how far it does. */
const HEM = { each: 0.014, most: 0.18 };

/** Who wears a long robe takes short steps, and each hem gives way to them: the legs stay in it. */
function striding({ cut }: Look, motions: Record<string, Motion>): Record<string, Motion> {
  const stride = NARROW.includes(outfitOf(cut).skirt) ? 0.5 : 1;
  const shorter = (move: Move | undefined): Move => ({ ...move, turn: (move?.turn ?? 0) * stride });
  const entries = Object.entries(motions).map(([name, motion]): [string, Motion] => [
    name,
    {
      ...motion,
      pose: (time) => {
        const pose = motion.pose(time);
        const [backLeg, frontLeg] = [shorter(pose.backLeg), shorter(pose.frontLeg)];
        const apart = Math.abs(backLeg.turn! - frontLeg.turn!);
        return { robe1: wider(apart / 2), robe2: wider(apart / 2), ...pose, backLeg, frontLeg };
      },
    },
  ]);
  return Object.fromEntries(entries);
}

/** Without being taller or lower. */
function wider(degrees: number): Move {
  const root = Math.sqrt(1 + Math.min(HEM.most, degrees * HEM.each));
  return { grow: root - 1, stretch: 1 / root - 1 };
}

const hold = (part: BoxedPart): Piece => ({ ...part, holder: holders[part.name] ?? part.name });

const shadow: Piece = { ...piece('shadow', 'ground', groundShadow(52)), sharpness: 0.5 };

const hasOpenEyes = ({ eyes, marks }: Look): boolean => eyes in openEyes && !marks.includes('blindfold');

/** From the brows to the chin. */
const FACE: Point = [-50, 1];

/** How somebody looks who strikes, or defies the sky. */
const defiant = (look: Look, neck: Point): Piece =>
  otherFace('defiant', neck, { ...look, eyes: 'fierce', brows: 'fierce', mouth: 'roar' }, false, FACE);

const laughing = (look: Look, neck: Point): Piece =>
  otherFace('laughing', neck, { ...look, eyes: 'laughing', brows: 'raised', mouth: 'laugh' }, false, FACE);

/** How somebody looks whom a blow meets. */
const pained = (look: Look, neck: Point): Piece =>
  otherFace('pained', neck, { ...look, eyes: 'squeezed', brows: 'fierce', mouth: 'clenched' }, false, FACE);

/** How somebody looks who barely stands. */
const strained = (look: Look, neck: Point): Piece =>
  otherFace('strained', neck, { ...look, eyes: 'strained', brows: 'worried', mouth: 'clenched' }, false, FACE);

const dazed = (look: Look, neck: Point): Piece =>
  otherFace('dazed', neck, { ...look, eyes: 'spinning', brows: 'worried', mouth: 'gasp' }, false, FACE);

/** How somebody looks who has lost, or has no breath left. */
const beaten = (look: Look, neck: Point): Piece =>
  otherFace('beaten', neck, { ...look, eyes: 'shut', brows: 'worried', mouth: 'gasp' }, false, FACE);

/** Covers the open eyes. */
const shutEyes = (look: Look, neck: Point): Piece => otherFace('shutEyes', neck, look, true, [-40, -12]);

/** What his face can change to: what comes later covers what is shown before. */
const facesOf = (look: Look, neck: Point): Piece[] => [
  strained(look, neck),
  ...(hasOpenEyes(look) ? [defiant(look, neck)] : []),
  laughing(look, neck),
  dazed(look, neck),
  pained(look, neck),
  beaten(look, neck),
  ...(hasOpenEyes(look) ? [shutEyes(look, neck)] : []),
];

/** Covers the face between two heights above the neck with that of another look. */
function otherFace(name: string, [x, y]: Point, look: Look, areShut: boolean, [from, to]: Point): Piece {
  const size = builds[look.build].head;
  const box: BoxedPart['box'] = [
    Math.floor(x - 27 * size),
    Math.floor(y + from * size),
    Math.ceil(58 * size),
    Math.ceil((to - from) * size),
  ];
  const [left, top, width, height] = box;
  const svg = clipped(`M${left} ${top}h${width}v${height}h${-width}Z`, head(look, areShut));
  return { name, holder: 'head', svg: withDefinitions(svg), box, isHidden: true };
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
      return [
        {
          ...{ name, parent, from: [left + width / 2, top], to: [left + width / 2, top + height], links, spring },
          // It always covers the legs.
          most: 4,
        },
      ];
    return [{ name, parent, from, to: [left + width * 0.25, top + height], links, spring }];
  });
}
