/*
 * Turns compact rows into the tables of items, draws, amulets, mounts, gifts and currency packs.
 * Items and draws write out their ids; the other kinds count up from a first id, so inserting a
 * row in the middle would give every later entry a new id. New rows of those kinds therefore
 * belong at the end.
 */
import { type NameAndText, named, numbered } from '#tools/tables/numbered';

type ItemRow = [id: string, name: string, quality: number, desp: string, sType: string];

/** `sType` is the server's name of the stock that the item fills; "item" stays in the bag. */
const ITEMS: ItemRow[] = [
  ['700001', '道行', 5, '天地灵气化作的道行，积满便可突破。', 'cultivation'],
  ['703001', '加速券', 3, '缩短升级所需的时间。', 'speedUp'],
  ['703002', '怪物精魄', 4, '妖物死后凝成的精魄，可用来召唤装备。', 'lottery'],
  ['703003', '建筑券', 3, '兴建与升级家园建筑的凭证。', 'crew'],
  ['703004', '喇叭', 2, '让所有人都听见你说的话。', 'trumpet'],
  ['703005', '木材', 1, '玄木山庄砍下的木料，造屋修城都离不开它。', 'wood'],
  ['703006', '食物', 1, '热饭热菜，吃饱了才有力气干活。', 'food'],
  ['703007', '秘银', 3, '轻若无物的银色灵矿，用于升级建筑与装备。', 'mithril'],
  ['703008', '妖兽内丹', 4, '带着余温的内丹，丹师愿出高价收购。', 'item'],
  ['703009', '护盾', 6, '有人来犯时，替你的城市挡下一次劫掠。', 'shield'],
  ['703010', '财富', 3, '城中百姓积攒的财富，收税时取用。', 'wealth'],
  ['703011', '引路蜂', 3, '循着药香飞进山洞，代你采回灵草。', 'item'],
  ['703012', '木材千斤', 3, '打开后得到1000木材。', 'wood'],
  ['703013', '食物千斤', 3, '打开后得到1000食物。', 'food'],
  ['703014', '秘银千两', 5, '打开后得到1000秘银。', 'mithril'],
  ['703015', '试炼通行卷', 5, '参加宗门试炼的凭证。', 'item'],
  ['703016', '灵玉残片', 3, '断口温润的古玉，收藏者愿以金币交换。', 'item'],
  ['703017', '水滴', 2, '神树最爱的甘露，用来浇灌宗门的神树。', 'item'],
  ['703018', '古铜镜', 4, '照不清人影的旧镜，坊市里总有人收。', 'item'],
  ['703019', '夜明珠', 7, '夜里亮如满月，可以卖个好价钱。', 'item'],
  ['703020', '千年寒铁', 5, '入手冰凉的铁块，铁匠见了便舍不得放下。', 'item'],
  ['703021', '前朝古钱', 4, '早已不能买东西，却能换来更多的钱。', 'item'],
];

/**
 * Same row form as the items, but here `sType` names the kind of thing that the draw gives.
 */
const DRAWS: ItemRow[] = [
  ['704001', '技能召唤', 3, '翻开天书一页，习得一门技能。', 'skill'],
  ['704002', '同伴召唤', 3, '点一炷信香，等候有缘的同伴。', 'partner'],
  ['704003', '装备召唤', 2, '以精魄为引，唤来一件装备。', 'equipment'],
  ['704004', '坐骑召唤', 3, '吹响骨哨，山中自有回应。', 'horse'],
  ['704005', '法宝召唤', 3, '叩开藏宝洞天，取走一件法宝。', 'amulet'],
];

/**
 * Ids follow the position: the first is 707001 and the sixteenth 707016.
 */
const AMULETS: NameAndText[] = [
  ['玄光镜', '镜中无影，只照出敌人的破绽。'],
  ['镇岳印', '印落之处，重如山岳。'],
  ['聚灵葫', '葫中自有天地，日夜吞吐灵气。'],
  ['定波珠', '持珠入海，风浪自平。'],
  ['玲珑塔', '塔分七层，每层困着一只妖。'],
  ['引雷幡', '幡动则雷至，切勿在雨天挥舞。'],
  ['缚云索', '连天上的云也捆得住。'],
  ['照魂灯', '灯火不灭，魂魄不散。'],
  ['太虚铃', '铃声极轻，听见的人都停了手。'],
  ['落星盘', '拨动一格，天上便少一颗星。'],
  ['养心玉', '贴身佩戴，刀兵之中仍能心静。'],
  ['归元鼎', '万物入鼎，皆归本元。'],
  ['听潮螺', '贴近耳边，能听见千里外的潮声。'],
  ['千机匣', '匣中机关千变，连造它的人也没见全。'],
  ['无字碑', '碑上无字，看见字的人都已成仙。'],
  ['破晓钟', '一声钟响，长夜尽退。'],
];

const HORSES: NameAndText[] = [
  ['枣红马', '脾气温顺，走惯了山路。'],
  ['青鬃马', '鬃毛如草浪，跑起来带着风声。'],
  ['踏雪驹', '四蹄雪白，踏雪不留痕。'],
  ['白鹿', '林中偶遇，自愿同行。'],
  ['铁角犀', '认准一个方向，便不再回头。'],
  ['逐云豹', '追得上低飞的云。'],
  ['碧眼狮', '一声低吼，群兽让路。'],
  ['赤焰驹', '奔跑时鬃尾生火，雨天也不熄。'],
  ['玄甲龟', '不快，但从未有人能拦住它。'],
  ['九天鹤', '振翅而上，云海尽在脚下。'],
];

const GIFTS: [name: string, desp: string, quality: number][] = [
  ['新手礼包', '初入仙途的行囊，样样都用得上。', 3],
  ['每日礼包', '每天一份，不多不少。', 2],
  ['家园礼包', '木材、食物与秘银，盖房修屋正缺这些。', 4],
  ['召唤礼包', '一袋怪物精魄，够你召唤许久。', 4],
  ['修炼礼包', '丹药与灵草，助你早日突破。', 5],
  ['豪华礼包', '掌柜咬着牙才肯拿出来的压箱货。', 7],
];

/**
 * Sizes from 10000 up are whole multiples of 10000, which keeps their labels free of decimals.
 * They must stay in ascending order, as the quality of a pack grows with its position.
 */
const PACK_SIZES = [
  1, 10, 20, 50, 100, 200, 500, 1000, 2000, 5000, 10000, 20000, 50000, 100000, 200000, 500000, 1000000,
];
/**
 * Takes the sizes from 1 to 100000; the three largest are sold in gold only.
 */
const DIAMOND_PACKS = 14;

/**
 * The `oid` counts from 1 within each table, so it identifies an entry only together with its
 * type.
 */
export function items() {
  return ofType('item', ITEMS);
}

export function draws() {
  return ofType('slot', DRAWS);
}

/**
 * Written out instead of using named(), because amulets also carry an `oid` and both type fields.
 */
export function amulets() {
  return numbered(707001, AMULETS, ([name, desp], id, index) => ({
    id,
    name,
    desp,
    oid: index + 1,
    sType: 'amulet',
    type: 'amulet',
  }));
}

export function horses() {
  return named(709001, HORSES);
}

export function gifts() {
  return numbered(500001, GIFTS, ([name, desp, quality], id) => ({ id, name, desp, quality }));
}

export function goldPacks() {
  return packs(701001, 'gold', '金币', PACK_SIZES);
}

export function diamondPacks() {
  return packs(702001, 'diamond', '灵石', PACK_SIZES.slice(0, DIAMOND_PACKS));
}

/**
 * The id comes from the row, so ids may have gaps, as between 700001 and 703001; `oid` follows the
 * position instead.
 */
function ofType(type: string, rows: ItemRow[]) {
  return Object.fromEntries(
    rows.map(([id, name, quality, desp, sType], index) => [
      id,
      { id, name, desp, quality, oid: index + 1, sType, type },
    ]),
  );
}

/**
 * Entries hold no id of their own; it is only the key under which they are stored.
 */
function packs(firstId: number, type: string, currency: string, sizes: number[]) {
  return numbered(firstId, sizes, (val, _, index) => {
    // Amounts from 10000 up are written in units of 万: 50000 becomes 5万, while 5000 stays 5000.
    const amount = val < 10000 ? `${val}` : `${val / 10000}万`;
    // Rises by one every two sizes: positions 0 and 1 give 1, and the last gold pack, at position
    // 16, gives 9.
    const quality = 1 + Math.floor(index / 2);
    return { name: `${amount}${currency}`, desp: `确定购买${amount}${currency}吗？`, type, val, quality };
  });
}
