/*
 * Turns a picture's name into its SVG, its size and the sheet it is packed in. A name is first
 * traded for the one it stands for, then looked up among the fixed names, and after that tried
 * against the id patterns in their order. The sheet is settled last, since a list of exceptions
 * can overrule the one given by the table. The list for the build is put together from the same
 * tables when the module loads: a new fixed name joins it by itself, while a new id pattern is
 * packed only if names for it are listed there too.
 */
import { furnace } from '#tools/pictures/alchemy/furnace';
import { workroom } from '#tools/pictures/alchemy/workroom';
import { banners } from '#tools/pictures/buildings/banners';
import { facilityPictures, homelandBuildings } from '#tools/pictures/buildings/buildings';
import { cityById, cityIcon, cityScene } from '#tools/pictures/buildings/cities';
import { trialDen } from '#tools/pictures/clan/den';
import { formationPieces, formationScene } from '#tools/pictures/clan/formation';
import { clanPlaces } from '#tools/pictures/clan/places';
import { clanTrees, treeGarden } from '#tools/pictures/clan/tree';
import { badges } from '#tools/pictures/controls/badges';
import { bars } from '#tools/pictures/controls/bars';
import { battle, versus } from '#tools/pictures/controls/battle';
import { buttons } from '#tools/pictures/controls/buttons';
import { cards, gearCards } from '#tools/pictures/controls/cards';
import { cells, skillFrames } from '#tools/pictures/controls/cells';
import { chat } from '#tools/pictures/controls/chat';
import { daily } from '#tools/pictures/controls/daily';
import { frames } from '#tools/pictures/controls/frames';
import { hud } from '#tools/pictures/controls/hud';
import { levelUp } from '#tools/pictures/controls/levelUp';
import { profile } from '#tools/pictures/controls/profile';
import { refining, skillBalls } from '#tools/pictures/controls/refining';
import { results } from '#tools/pictures/controls/results';
import { signs } from '#tools/pictures/controls/signs';
import { withDefinitions } from '#tools/pictures/drawing/svg';
import {
  cryingById,
  emptyPartner,
  figureById,
  halfLengthById,
  heroOnSword,
  heroPictures,
  menuPartner,
  portraitById,
} from '#tools/pictures/figures/figures';
import { travellers } from '#tools/pictures/figures/looks';
import { idsOf } from '#tools/pictures/gameObjects';
import { handmadeFile } from '#tools/pictures/handmade';
import { valley, valleyPieces } from '#tools/pictures/homeland/ground';
import { emptySlots, icons, itemById } from '#tools/pictures/items/items';
import { arrow, defaultAttack, jobSigns, skillById, skillSign } from '#tools/pictures/items/skills';
import { grounds, landQuarters } from '#tools/pictures/map/land';
import { marks } from '#tools/pictures/map/marks';
import { raid } from '#tools/pictures/map/raid';
import { wanderer } from '#tools/pictures/map/wanderer';
import { marketHouse } from '#tools/pictures/market/house';
import { reveal } from '#tools/pictures/market/reveal';
import { marketRooms } from '#tools/pictures/market/rooms';
import { monsterById, monsterFace } from '#tools/pictures/monsters/monsters';
import { otherNames } from '#tools/pictures/otherNames';
import type { Drawing, Drawings, Picture } from '#tools/pictures/Picture';
import { altar } from '#tools/pictures/scenery/altar';
import { backgrounds } from '#tools/pictures/scenery/backgrounds';
import { comic } from '#tools/pictures/scenery/comic';
import { duelling } from '#tools/pictures/scenery/duelling';
import { arenaHosts, mailHost, signinHost, taskHost } from '#tools/pictures/scenery/hosts';
import { inheritance } from '#tools/pictures/scenery/inheritance';
import { partnerPieces, stages } from '#tools/pictures/scenery/partnerStage';
import { pieces } from '#tools/pictures/scenery/pieces';
import { search, searchButton } from '#tools/pictures/scenery/search';
import { peak, storm } from '#tools/pictures/scenery/storm';
import { wayside } from '#tools/pictures/scenery/wayside';

export { iconCredits } from '#tools/pictures/controls/glyphs';

/** Large pictures that are shown one at a time: each has a sheet of its own. */
const oneByOne: Drawings = { ...banners, ...clanTrees, ...formationScene, ...gearCards, ...stages, ...workroom };

/**
 * Pictures with fixed names, by the sheet they are packed in. A sheet holds what is shown together. Pictures without one
 * are files of their own.
 */
const sheets: [sheet: string | undefined, drawings: Drawings][] = [
  ['ui', { ...frames, ...buttons, ...cells, ...bars, ...signs, ...badges, hero_onSword: heroOnSword }],
  ['ui', { ...hud, ...icons, ...jobSigns, menuPartner }],
  ['battle', battle],
  ['versus', versus],
  ['scenery', pieces],
  ['wayside', wayside],
  ['altar', { ...altar, ...searchButton }],
  ['search', search],
  ['map', { ...marks, ...wanderer }],
  ['raid', raid],
  ['grounds', grounds],
  ['figures', heroPictures],
  ['gear', { ...emptySlots, frame011: emptyPartner }],
  ['cards', cards],
  ['chat', chat],
  ['daily', daily],
  ['taskHost', taskHost],
  ['mailHost', mailHost],
  ['signinHost', signinHost],
  ['arenaHosts', arenaHosts],
  ['levelUp', levelUp],
  ['skillSigns', skillBalls],
  ['refining', refining],
  ['results', results],
  ['partner', partnerPieces],
  ['profile', profile],
  ['inheritance', inheritance],
  ['storm', storm],
  ['stormPeak', peak],
  ['skills', { ...skillFrames, skill301000: defaultAttack, 'sprite#106331Arrow': arrow }],
  ['homeland', { ...homelandBuildings, ...valleyPieces }],
  ['facilities', facilityPictures],
  ['clan', clanPlaces],
  ['formation', formationPieces],
  ['garden', treeGarden],
  ['den', trialDen],
  ['market', marketHouse],
  ['marketRooms', marketRooms],
  ['reveal', reveal],
  ['furnace', furnace],
  ...Object.entries(oneByOne).map(([name, draw]): [string, Drawings] => [name, { [name]: draw }]),
  [undefined, { ...backgrounds, ...duelling, ...valley, ...comic, ...landQuarters }],
];
/**
 * One flat lookup over the tables above. It keeps the painters uncalled, so a picture is drawn
 * when it is asked for. Should two tables hold the same name, the later one wins without a
 * warning. Being a Map, it doesn't find inherited names such as toString.
 */
const fixed = new Map(
  sheets.flatMap(([sheet, drawings]) => Object.entries(drawings).map(([name, draw]) => [name, { sheet, draw }])),
);

/** Pictures whose names hold an id. */
const families: { sheet?: string; names: RegExp; draw: (id: string) => Drawing | null }[] = [
  { sheet: 'partners', names: /^(102\d{3}|900000\d)$/, draw: halfLengthById },
  { sheet: 'monsterFaces', names: /^(100\d{3})$/, draw: monsterFace },
  { sheet: 'items', names: /^(\d+)$/, draw: itemById },
  { sheet: 'skills', names: /^skill(\d+)$/, draw: skillById },
  { sheet: 'skillSigns', names: /^skillSign(\d+)$/, draw: skillSign },
  { sheet: 'heads', names: /^avatar(\d+|Admin)$/, draw: portraitById },
  { sheet: 'raid', names: /^crying(\d+)$/, draw: cryingById },
  { sheet: 'cities', names: /^(city\d{3})$/, draw: cityById },
  { sheet: 'cityIcons', names: /^cityIcon(\d{3})$/, draw: cityIcon },
  { names: /^cityScene(\d{3})$/, draw: cityScene },
  { sheet: 'figures', names: /^figure_(\w+)$/, draw: figureById },
  { sheet: 'monsters', names: /^monster_(\d+)$/, draw: monsterById },
];

/** Pictures that aren't shown with all others of their table, and the sheet that they have instead. */
const apart: [names: RegExp, sheet: string][] = [
  // One at a time.
  [/^(goodsHead\d+|formationCrystal\d+|runway|deckHigh|sheetTop|drawRays)$/, '$1'],
  [/^(102\d{3}|900000\d)$/, 'partner$1'],
  [/^(male|mcFemale)Move\d+$/, 'wanderer'],
  [/^city(\d\d)\d$/, 'cities$1'],

  [/^(cell(\d+|Free|Locked|Rim|Selected)|chestPlace|frame014|skillLv\d+)$/, 'cells'],
  [/^(deck|drawButton)$/, 'deck'],
  [/^deal(Ink|Light)$/, 'deals'],
  [/^(rays|resultRays)$/, 'rays'],
  [/^img\d+Bg$/, 'unionCards'],
  [/^keep\d+$/, 'keeps'],
  [/^rise(On|Off)$/, 'ui'],
  [/^realmBand$/, 'scenery'],
  [/^avatar102[89]\d\d$/, 'heroHeads'],

  [/^10\d{6}$/, 'gear'],
  [/^705\d{3}$/, 'herbs'],
  [/^70[68]\d{3}$/, 'pills'],
  [/^(70[79]\d{3}|9\d{4})$/, 'treasures'],
  [/^(skill30\d)\d{3}$/, '$1'],
];

/** The picture of that name, the same every time; none when the game has no such picture. */
export function drawPicture(name: string): Picture | null {
  // Another name is followed for one step: draw() doesn't look in otherNames again, so an entry
  // there has to lead straight to a name that can be drawn.
  const drawn = draw(otherNames.get(name) ?? name);
  // A file under the asked name comes before one under the name it was drawn by. The two differ
  // when the asked name is an entry of otherNames. The second lookup needs a drawing, as the
  // resolved name is taken from it.
  const file = handmadeFile(name) ?? (drawn && handmadeFile(drawn.name));
  // The asked name is put back over the resolved one, but the sheet stays the one worked out for
  // the resolved name, so both names lead to the same sheet. With neither file nor drawing the
  // result is null.
  if (!file) return drawn && { ...drawn, name };
  // Without a drawing the file alone says how large the picture is.
  return { width: 0, height: 0, svg: '', ...drawn, name, file };
}

function draw(name: string): Picture | null {
  // Fixed names come before the patterns. That is how skill301000 gets its own painter, although
  // the pattern for skills would match it as well.
  const known = fixed.get(name);
  if (known) return complete(name, known.sheet, known.draw());
  // The order of the families matters: 100004 fits both the monster faces and the items, and the
  // faces are asked first. 10010007 has eight digits, so of these patterns only the one for items
  // takes it. The patterns carry no g flag, so exec starts at the beginning of the name each time.
  for (const { sheet, names, draw } of families) {
    // The painter gets just what the brackets catch. For city101 that is the whole name, for
    // cityIcon101 only 101.
    const id = names.exec(name)?.[1];
    const drawing = id && draw(id);
    // A painter that returns null doesn't end the search. A name like 102999, if halfLengthById
    // turns it down, is still offered to itemById.
    if (drawing) return complete(name, sheet, drawing);
  }
  // Reached when no pattern fits and also when the painters of the fitting ones knew no such id.
  return null;
}

/**
 * Expects the resolved name, because the patterns for the sheets are tested against it.
 */
function complete(name: string, sheet: string | undefined, drawing: Drawing): Picture {
  // The first fitting exception wins, for fixed names too: skill301000 is listed under skills but
  // goes to skill301. Without an exception the name itself serves as the search text, so the
  // replacement below swaps the whole name for the sheet of its table.
  const [names, other] = apart.find(([names]) => names.test(name)) ?? [name, sheet];
  // The exceptions match whole names, so replacing yields just the sheet, with $1 filled in:
  // city123 becomes cities12, and 102001 becomes partner102001. An undefined sheet stays
  // undefined, which makes the picture a file of its own. The svg has to come after the spread, or
  // the drawing's own svg without the definitions would overwrite it.
  return { name, sheet: other && name.replace(names, other), ...drawing, svg: withDefinitions(drawing.svg) };
}

/** Kinds of the object table whose ids are names of pictures. */
const shownById = [
  ...['gold', 'diamond', 'gift', 'item', 'slot', 'herb', 'recipe', 'amulet', 'horse', 'achieve', 'pill', 'equipment'],
  ...['partner', 'monster', 'city'],
];

/** What every build packs. */
export const standardPictures: string[] = [
  ...fixed.keys(),
  ...shownById.flatMap(idsOf),
  ...travellers,
  ...idsOf('skill').flatMap((id) => [`skill${id}`, `skillSign${id}`]),
  ...['Admin', ...travellers, ...idsOf('partner')].map((id) => `avatar${id}`),
  // Only leaders are robbed.
  ...idsOf('partner').flatMap((id) => (/^102[89]/.test(id) ? `crying${id}` : [])),
  ...['cityIcon', 'cityScene'].flatMap((kind) => idsOf('city').map((id) => id.replace('city', kind))),
  ...otherNames.keys(),
];
