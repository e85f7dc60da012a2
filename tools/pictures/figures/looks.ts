/*
 * Turns the wardrobe, a text with one line per figure, into Look objects and finds them by id. The
 * text is split once into `lines`; `lookOf` then reads a figure's columns and checks its words
 * against the drawing tables. The heroes are built on loading, so a mistake in their lines stops
 * the import, while a partner's line is checked when its look is asked for.
 */
import { builds } from '#tools/pictures/figures/body/builds';
import { poses } from '#tools/pictures/figures/body/poses';
import { cuts } from '#tools/pictures/figures/dress/cuts';
import { extras } from '#tools/pictures/figures/dress/extras';
import { beards } from '#tools/pictures/figures/head/beards';
import { browShapes, eyeForms, faces, marks, mouths } from '#tools/pictures/figures/head/face';
import { backs, fronts } from '#tools/pictures/figures/head/hair';
import { headgears } from '#tools/pictures/figures/head/headgear';
import type { Gender, Look } from '#tools/pictures/figures/look';
import { trim } from '#tools/pictures/figures/paint';
import { wardrobe } from '#tools/pictures/figures/wardrobe';
import { weapons } from '#tools/pictures/figures/weapons/weapons';
import { partnerById } from '#tools/pictures/gameObjects';

const skins = { pale: '#FDEBDD', fair: '#FBDFC9', warm: '#F7D5B8', tanned: '#E6B48C', brown: '#CF9468' };
const hairs = {
  ...{ black: '#2A2A36', umber: '#4A3226', chestnut: '#7A4A30', red: '#A0402E' },
  ...{ grey: '#8E96A6', silver: '#D5DAE4', white: '#F1EEE6' },
};

/**
 * Each line becomes its name and a list of words per column. Doubled spaces vanish, and an empty
 * column gives an empty list, but its bar must stay or the destructuring in `lookOf` fails. If a
 * name occurs twice, the later line wins.
 */
const lines = new Map(
  wardrobe
    .trim()
    .split('\n')
    .map((line) => line.split('|').map((column) => column.trim()))
    .map(([name, ...columns]) => [name, columns.map((column) => column.split(' ').filter(Boolean))]),
);

function lookOf(name: string, job: Look['job']): Look {
  const line = lines.get(name);
  if (!line) throw new Error(`The wardrobe has no line for ${name}`);
  // Only the last word of a column can be left out: the pose falls back to `hanging`, the fourth
  // colour to the common `trim`.
  const [
    [build, cut, weapon, pose = 'hanging'],
    [robe, second, dark, fittings = trim],
    features,
    [hair, front, back],
    worn,
  ] = line;
  const [skin, face, eyes, brows, mouth, eye] = features;

  const known = <Table extends object>(table: Table, word: string): keyof Table => {
    if (!(word in table)) throw new Error(`${name}: "${word}" is none of ${Object.keys(table).join(', ')}`);
    return word as keyof Table;
  };
  // A word starting with # passes as written; others are looked up, so `fair` gives #FBDFC9.
  const colour = <Table extends Record<string, string>>(table: Table, word: string): string =>
    word.startsWith('#') ? word : table[known(table, word)];
  const among = <Table extends object>(table: Table): (keyof Table)[] =>
    worn.filter((word) => word in table) as (keyof Table)[];
  // `among` silently drops words its table lacks, so a misspelt one has to be caught here, against
  // all four tables together.
  for (const word of worn) known({ ...headgears, ...beards, ...marks, ...extras }, word);

  return {
    job,
    build: known(builds, build),
    cut: known(cuts, cut),
    weapon: known(weapons, weapon),
    pose: known(poses, pose),
    robe,
    second,
    dark,
    trim: fittings,
    skin: colour(skins, skin),
    face: known(faces, face),
    eyes: known(eyeForms, eyes),
    brows: known(browShapes, brows),
    mouth: known(mouths, mouth),
    eye,
    hair: colour(hairs, hair),
    front: known(fronts, front),
    back: known(backs, back),
    headgear: among(headgears),
    beard: among(beards)[0],
    marks: among(marks),
    extras: among(extras),
  };
}

/** The player's own figure on its way: what it wears fits every job. */
export const heroes: Record<Gender, Look> = { male: lookOf('行者', 'wizard'), female: lookOf('女行者', 'wizard') };

/**
 * These ids share the two hero objects, so changing one look in place would change its doubles
 * too.
 */
const doubles: Record<string, Look> = {
  '9000001': heroes.female,
  '9000002': heroes.male,
  // Who leads a new player through the game, and who runs while it loads.
  '102805': heroes.male,
  '102905': heroes.female,
  '100161': heroes.male,
};

/** Ids of the player's own figure and its doubles. */
export const travellers = Object.keys(doubles);

/** The look of a partner, of a leader, or of who speaks for the game. */
export function lookById(id: string): Look | null {
  if (doubles[id]) return doubles[id];
  if (id === 'Admin') return lookOf('管理员', 'wizard');
  const partner = partnerById(id);
  // An unknown id gives null, but a partner without a wardrobe line makes `lookOf` throw.
  return partner ? lookOf(partner.name, partner.type) : null;
}
