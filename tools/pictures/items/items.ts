/*
 * Connects names and item ids with painters and turns the painters' markup into sized drawings.
 * Icons and empty slots have fixed tables and the standard material, while an id is looked up
 * first among the painters listed for it and then among patterns of ids, with a material picked
 * for it. Every route passes through the same function, which centres and scales the box of 100 by
 * 100. The painter tables are filled when the module loads, but for icons and ids the markup is
 * made only on request.
 */
import { pick, randomFrom } from '#tools/pictures/drawing/random';
import { greyed, place } from '#tools/pictures/drawing/svg';
import { idsOf } from '#tools/pictures/gameObjects';
import * as emblems from '#tools/pictures/items/emblems';
import * as gear from '#tools/pictures/items/gear';
import * as goods from '#tools/pictures/items/goods';
import { herbAt } from '#tools/pictures/items/herbs';
import { pack } from '#tools/pictures/items/packs';
import { materials, type Painter } from '#tools/pictures/items/paint';
import { pillAt, recipeAt } from '#tools/pictures/items/pills';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

/**
 * The sixth of the ten materials, used wherever no id picks one.
 */
const standardMaterial = materials[5];

/** Paints an item into a square of `size` units, with room for what sticks out of its box. */
function item(painter: Painter, size = 72, material = standardMaterial): Drawing {
  // The inner call moves the box's middle to the origin, so the outer one scales about that
  // middle. At size 72 the scale is 0.6624 and the box becomes 66.24 wide, which leaves 2.88 free
  // on each side.
  const svg = place(place(painter(material), { x: -50, y: -50 }), {
    x: size / 2,
    y: size / 2,
    scale: (size * 0.92) / 100,
  });
  return { width: size, height: size, svg };
}

/**
 * Wraps each painter in a function, so nothing is painted until that entry is called. Without a
 * size, the default of 72 applies.
 */
const drawings = (painters: Record<string, Painter>, size?: number): Drawings =>
  Object.fromEntries(Object.entries(painters).map(([name, painter]) => [name, () => item(painter, size)]));

/** The icons of the main screens. */
export const icons: Drawings = {
  ...drawings(
    {
      menuExplore: emblems.compass,
      menuClan: emblems.sectGate,
      menuHome: emblems.tower,
      menuShop: goods.pouch,
      menuSkill: goods.book,
      menuAmulet: goods.bell,
      menuBag: goods.gourd,
      menuAlchemy: goods.cauldron,
    },
    64,
  ),
  ...drawings(
    {
      entryTask: goods.scroll,
      entryMail: emblems.letter,
      entrySignin: emblems.calendar,
      entryCrusade: emblems.crossedSwords,
      entryChallenge: emblems.flag,
      entryUnion: emblems.unionBanner,
      entryCity: emblems.cityWall,
      entryHomeland: emblems.cave,
      entrySetting: emblems.cog,
      shield: emblems.taijiShield,
      iconGold: goods.coin,
      iconDiamond: goods.diamond,
      iconExp: emblems.blueStar,
      iconPower: emblems.taiji,
      iconHp: emblems.heart,
      // Keeps the gem but replaces metal and cloth, since the standard material would make the
      // blade pink.
      iconAtk: (material) => gear.sword({ ...material, metal: '#C9D6DC', cloth: '#9C2B22' }),
      iconDef: emblems.guard,
      iconAgi: emblems.plume,
      iconWis: emblems.lotus,
      iconLuk: goods.coin,
      iconSense: emblems.eye,
      iconAbilityBuff: emblems.boost,
    },
    44,
  ),
};

/**
 * The index is the id's place within its kind, so the order of the ids decides which pack, pill or
 * herb each one shows.
 */
const each = (kind: string, painter: (index: number) => Painter): Record<string, Painter> =>
  Object.fromEntries(idsOf(kind).map((id, index) => [id, painter(index)]));

/**
 * Later keys replace earlier ones, so an id written out here would win over the same id from the
 * spreads above it.
 */
const painters: Record<string, Painter> = {
  ...each('gold', (index) => pack('gold', index)),
  ...each('diamond', (index) => pack('diamond', index)),
  ...each('pill', pillAt),
  ...each('recipe', recipeAt),
  ...each('herb', herbAt),
  '700001': emblems.violetStar,
  '703001': goods.ticket,
  '703002': goods.soul,
  '703003': goods.hammer,
  '703004': goods.horn,
  '703005': goods.wood,
  '703006': goods.food,
  '703007': goods.mithril,
  '703008': goods.pill,
  '703009': emblems.taijiShield,
  '703010': goods.ingot,
  '703011': goods.bee,
  '703012': goods.wood,
  '703013': goods.food,
  '703014': goods.mithril,
  '703015': goods.scroll,
  '703017': goods.water,
  '703018': goods.mirror,
  '703019': goods.pearl,
  '703020': goods.mithril,
  '703021': goods.coin,
  '704001': goods.book,
  '704003': gear.sword,
  '704004': goods.horse,
  '704005': goods.bell,
  '707001': goods.mirror,
  '707002': goods.seal,
  '707003': goods.gourd,
  '707004': goods.pearl,
  '707005': emblems.tower,
  '707006': goods.banner,
  '707007': goods.rope,
  '707008': goods.lantern,
  '707010': emblems.compass,
  '707011': gear.accessory,
  '707012': goods.cauldron,
  '707013': goods.horn,
  '707014': goods.chest,
  '707015': goods.tablet,
};

/** What ids without a painter of their own stand for. The id picks one of the painters. */
const kinds: [ids: RegExp, painters: Painter[]][] = [
  [/^10012\d{3}$/, [gear.bow]],
  [/^10013\d{3}$/, [gear.fan]],
  [/^10014\d{3}$/, [gear.staff]],
  [/^1001\d{4}$/, [gear.sword]],
  [/^1002\d{4}$/, [gear.hat]],
  [/^1003\d{4}$/, [gear.armor]],
  [/^1004\d{4}$/, [gear.belt]],
  [/^1005\d{4}$/, [gear.wristband]],
  [/^1006\d{4}$/, [gear.shoe]],
  [/^1007\d{4}$/, [gear.necklace]],
  [/^1008\d{4}$/, [gear.ring]],
  [/^1009\d{4}$/, [gear.accessory]],
  [/^500\d{3}$/, [goods.gift]],
  [/^703\d{3}$/, [goods.crystal]],
  [/^704\d{3}$/, [goods.charm]],
  [/^707\d{3}$/, [goods.bell]],
  [/^709\d{3}$/, [goods.horse]],
  [/^9\d{4}$/, [goods.medal]],
];

/** The picture of any item id; the id also picks the colours. */
export function itemById(id: string): Drawing | null {
  // Material and painter are drawn from this one source, the material first. Swapping the two
  // picks could change the look of existing items.
  const random = randomFrom(id);
  const material = pick(random, materials);
  // The first pattern that fits wins, so narrow ones must precede wide ones: 10012001 fits both
  // the bow's pattern and the sword's and becomes a bow only because that stands first.
  const choice = kinds.find(([ids]) => ids.test(id))?.[1];
  // A painter of the id's own takes precedence: 703001 is a ticket, while 703016, which has no
  // entry, falls to the pattern and becomes a crystal.
  const painter = painters[id] ?? (choice && pick(random, choice));
  // An id that fits neither table gives null, which callers must handle. Passing undefined keeps
  // the default size.
  return painter ? item(painter, undefined, material) : null;
}

/** The grey items that show what belongs into an empty slot. */
export const emptySlots: Drawings = Object.fromEntries(
  Object.entries({
    frame001: gear.sword,
    frame002: gear.accessory,
    frame003: gear.hat,
    frame004: gear.armor,
    frame005: gear.belt,
    frame006: gear.wristband,
    frame007: gear.shoe,
    frame008: gear.necklace,
    frame009: gear.ring,
    frame010: goods.bell,
    frame012: goods.horse,
  }).map(([name, painter]) => {
    // Painted once while the module loads; each later call only greys the finished markup and
    // returns a new object, leaving this one unchanged.
    const drawing = item(painter);
    return [name, () => ({ ...drawing, svg: greyed(drawing.svg, 0.34) })];
  }),
);
