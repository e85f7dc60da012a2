/*
 * Holds the Chinese names and texts for small tables whose entries need little more than words,
 * along with a few lists of ids and codes that go with them. Most are plain constants keyed by the
 * id they describe; only the achievements are numbered, when `achievements` is called. Where a
 * `Record` over a union type is used, the type check demands a text for each member and refuses
 * unknown keys.
 */
import type { JoinerType } from '#consts/JoinerType';
import type { Relationship } from '#consts/Relationship';
import type { TaskType } from '#consts/TaskType';
import { type NameAndText, numbered } from '#tools/tables/numbered';

export const QUALITIES = {
  lv1: '普通',
  lv2: '优秀',
  lv3: '精良',
  lv4: '稀有',
  lv5: '卓越',
  lv6: '史诗',
  lv7: '传奇',
  lv8: '不朽',
  lv9: '鎏金',
  lv10: '永恒',
};

export const JOBS: Record<JoinerType, { name: string; desp: string }> = {
  warrior: { name: '战士', desp: '披甲执剑，立于阵前。生命与防御见长，最擅长对付弓手。' },
  archer: { name: '弓手', desp: '挽弓搭箭，百步夺敌。出手迅捷，常有致命一击，最擅长对付术士。' },
  enchanter: { name: '术士', desp: '折扇轻摇，咒随风至。能令敌人晕眩、中毒、力竭，最擅长对付法师。' },
  wizard: { name: '法师', desp: '引动风雷水火，一诀可及全场，也能为同伴疗伤，最擅长对付战士。' },
};

export const STATUSES = {
  normal: '空闲',
  fight: '战斗',
  station: '驻守',
  dead: '阵亡',
  free: '自由',
  moving: '行进',
  compositing: '升级中',
  composited: '已升级',
  idle: '休整',
};

/**
 * Number keys become strings in an object, so these are '1' to '6' when listed.
 */
export const DRAW_SPEEDS = { 1: '一倍速', 2: '二倍速', 3: '三倍速', 4: '四倍速', 5: '五倍速', 6: '六倍速' };

export const RELATIONSHIPS: Record<Relationship, string> = {
  ally: '结盟',
  friendly: '友好',
  neutral: '中立',
  strained: '紧张',
  bad: '恶劣',
  enemy: '敌对',
};

/**
 * The rates and shares are only told here as text; changing a figure changes what is said.
 */
export const TAX_RATES = {
  low: {
    name: '低税率',
    desp: '当设置为低税率，每小时民心增加1点。在收税时，城市积累的财富将全部投入到城市繁荣点中。',
  },
  middle: {
    name: '中税率',
    desp: '当设置为中税率，民心保持不变。在收税时，城市积累的财富将一半投入到城市繁荣点中，一半转换为玩家金币。',
  },
  high: {
    name: '高税率',
    desp: '当设置为高税率，每小时民心减少3点。在收税时，城市积累的财富将全部转换为玩家金币。',
  },
};

export const SUPPORT_RATES = { low: '民心涣散', middle: '民心安定', high: '民心所向' };

/** How an assault is likely to end, as codes of the message table. */
export const CHANCES = { Crushing: '35001', Favorable: '35002', Close: '35003', Unfavorable: '35004' };

/** Avatars to choose from; the first one is the default. */
export const HEADS = {
  male: ['102901', '102902', '102903', '102904'],
  female: ['102800', '102801', '102802', '102803', '102804'],
};

/**
 * `{val}` stands for the amount and appears once in each text; the table tests take out just one
 * before they look for characters that aren't allowed.
 */
export const TASKS: Record<TaskType, string> = {
  Login: '登录游戏{val}次',
  WatchVideo: '观看{val}次视频',
  FriendVal: '结交{val}位好友',
  LvUp: '主将达到{val}级',
  PassLayer: '通过{val}次探索',
  DefeatEnemy: '击败{val}个敌人',
  Lottery: '召唤{val}次装备',
  LotteryLv: '召唤达到{val}级',
  OcuppyCity: '攻占{val}座城市',
  Arena: '参加{val}场竞技',
  TowerLv: '灵力塔达到{val}级',
  TownhallLv: '指挥中心达到{val}级',
  HouseLv: '宿舍达到{val}级',
  FoodFactoryLv: '餐厅达到{val}级',
  AcademyLv: '云麓学院达到{val}级',
  CampLv: '研究所达到{val}级',
  HospitalLv: '购物中心达到{val}级',
  BankLv: '储物空间达到{val}级',
  SlotSkill: '召唤{val}次技能',
  SlotPartner: '召唤{val}次同伴',
  SlotAmulet: '召唤{val}次法宝',
  SlotHorse: '召唤{val}次坐骑',
  StrengthSkill: '升级{val}次技能',
  StrengthPartner: '升级{val}次同伴',
  StrengthAmulet: '升级{val}次法宝',
};

/**
 * The target stands twice, in the text and as the number after it, and both must be changed
 * together: '主将达到50级' goes with 50.
 */
const ACHIEVEMENTS: [...NameAndText, val: number][] = [
  ['初入江湖', '主将达到10级', 10],
  ['小有所成', '主将达到50级', 50],
  ['登峰造极', '主将达到100级', 100],
  ['一城之主', '拥有1座城市', 1],
  ['割据一方', '拥有10座城市', 10],
  ['问鼎天下', '拥有50座城市', 50],
  ['三五知己', '拥有5位同伴', 5],
  ['群贤毕至', '拥有30位同伴', 30],
  ['斩妖除魔', '击败1000个敌人', 1000],
  ['荡尽群妖', '击败100000个敌人', 100000],
  ['丹道入门', '炼成10炉丹药', 10],
  ['一代丹师', '炼成1000炉丹药', 1000],
];

export function achievements() {
  // Ids follow the order of the rows, 90001 to 90012 for these twelve, so a new one belongs at the
  // end.
  return numbered(90001, ACHIEVEMENTS, ([name, desp, val]) => ({ name, desp, val }));
}
