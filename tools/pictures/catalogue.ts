import { bars } from '#tools/pictures/controls/bars';
import { buttons } from '#tools/pictures/controls/buttons';
import { cells } from '#tools/pictures/controls/cells';
import { frames } from '#tools/pictures/controls/frames';
import { hud } from '#tools/pictures/controls/hud';
import { signs } from '#tools/pictures/controls/signs';
import { withDefinitions } from '#tools/pictures/drawing/svg';
import {
  emptyPartner,
  figureById,
  heroOnSword,
  heroPictures,
  menuPartner,
  portraitById,
} from '#tools/pictures/figures/figures';
import { idsOf } from '#tools/pictures/gameObjects';
import { emptySlots, icons, itemById } from '#tools/pictures/items/items';
import { jobSigns, skillById } from '#tools/pictures/items/skills';
import { monsterById } from '#tools/pictures/monsters/monsters';
import type { Drawing, Drawings, Picture } from '#tools/pictures/Picture';
import { backgrounds } from '#tools/pictures/scenery/backgrounds';
import { pieces } from '#tools/pictures/scenery/pieces';

export { iconCredits } from '#tools/pictures/controls/glyphs';

/** Pictures with fixed names, by the sheet they are packed in. Those without a sheet are files of their own. */
const sheets: [sheet: string | undefined, drawings: Drawings][] = [
  ['ui', { ...frames, ...buttons, ...cells, ...bars, ...signs }],
  ['hud', { ...hud, ...icons, ...jobSigns, menuPartner }],
  ['scenery', { ...pieces, hero_onSword: heroOnSword }],
  ['figures', heroPictures],
  ['items', { ...emptySlots, frame011: emptyPartner }],
  [undefined, backgrounds],
];
const fixed = new Map(
  sheets.flatMap(([sheet, drawings]) => Object.entries(drawings).map(([name, draw]) => [name, { sheet, draw }])),
);

/** Pictures whose names hold an id. */
const families: { sheet: string; names: RegExp; draw: (id: string) => Drawing | null }[] = [
  { sheet: 'items', names: /^(\d+)$/, draw: itemById },
  { sheet: 'skills', names: /^skill(\d+)$/, draw: skillById },
  { sheet: 'heads', names: /^avatar(\d+|Admin)$/, draw: portraitById },
  { sheet: 'figures', names: /^figure_(\w+)$/, draw: figureById },
  { sheet: 'monsters', names: /^monster_(\d+)$/, draw: monsterById },
];

/** The picture of that name, the same every time; none when the game has no such picture. */
export function drawPicture(name: string): Picture | null {
  const known = fixed.get(name);
  if (known) return complete(name, known.sheet, known.draw());
  for (const { sheet, names, draw } of families) {
    const id = names.exec(name)?.[1];
    const drawing = id && draw(id);
    if (drawing) return complete(name, sheet, drawing);
  }
  return null;
}

const complete = (name: string, sheet: string | undefined, drawing: Drawing): Picture => ({
  name,
  sheet,
  ...drawing,
  svg: withDefinitions(drawing.svg),
});

const itemKinds = ['gift', 'item', 'slot', 'herb', 'recipe', 'amulet', 'horse', 'achieve', 'pill', 'equipment'];

/** What every build packs: the pictures with fixed names, all items, skills and heads. */
export const standardPictures: string[] = [
  ...fixed.keys(),
  ...['701001', '702001', ...itemKinds.flatMap(idsOf)],
  ...idsOf('skill').map((id) => `skill${id}`),
  ...['Admin', ...idsOf('partner')].map((id) => `avatar${id}`),
];
