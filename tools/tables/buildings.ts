/*
 * Holds the names and descriptions shown for the homeland's buildings and for a city's facilities.
 * Both are plain constants keyed by type, and the Record types make the compiler demand an entry
 * for each key, so a new type fails to compile until it has its texts here. Some keys, such as
 * house and timber, occur in both tables with different texts, so a key means nothing without its
 * table.
 */
import type { BuildingType } from '#consts/BuildingType';
import type { FacilityType } from '#consts/FacilityType';

/**
 * Facilities carry three texts more than buildings do, because each also names what it yields and
 * has a message for its next level.
 */
interface Facility {
  name: string;
  desp: string;
  /** Code of the message that tells what the next level brings. */
  lvUp: string;
  /**
   * A bare noun for what the facility yields or strengthens: food for the farm, attack for the
   * arrow tower.
   */
  prod: string;
  /**
   * The effect as a short phrase, for instance "raises the defenders' attack", where `desp` is a
   * full description.
   */
  shot: string;
}

/** The buildings of the homeland; nobody can build a steelworks. */
export const BUILDINGS: Record<Exclude<BuildingType, 'steel'>, { name: string; desp: string }> = {
  townhall: { name: '指挥中心', desp: '家园的中枢。它的等级决定其他建筑能升到多高，也能减少竞技场中被掠夺的损失。' },
  house: { name: '宿舍', desp: '工作人员的居所。等级越高，能派往各处的人手越多。' },
  tower: { name: '灵力塔', desp: '汇聚地脉灵力，凝成秘银。派驻的人手越多，产出越快。' },
  foodFactory: { name: '餐厅', desp: '从早到晚炊烟不断，为家园供应食物。' },
  timber: { name: '玄木山庄', desp: '庄后是一片玄木林，伐一株便种一株，为家园供应木材。' },
  bank: { name: '储物空间', desp: '一方须弥天地，存放的金币会慢慢生出利息。' },
  academy: { name: '云麓学院', desp: '弟子在此研习道法，主将与同伴的战斗力随之提升。' },
  camp: { name: '研究所', desp: '钻研阵法与兵刃，主将与同伴的战斗力随之提升。' },
  hospital: { name: '购物中心', desp: '货通四方，灵药灵材应有尽有，主将与同伴的战斗力随之提升。' },
  slot: { name: '祭祀神殿', desp: '每日焚香祈愿，神明会赐下各种物资。' },
  arena: { name: '竞技场', desp: '与各路修士切磋的地方，胜者可以带走对手的金币。' },
};

/** The facilities of a city. */
export const FACILITIES: Record<FacilityType | 'abatis', Facility> = {
  office: {
    name: '府衙',
    desp: '断讼理政，安抚百姓。等级越高，民心恢复越快。',
    lvUp: '33007',
    prod: '民心',
    shot: '恢复市民民心',
  },
  market: {
    name: '市场',
    desp: '南来北往的商队在此歇脚。等级越高，城市繁荣越快。',
    lvUp: '33008',
    prod: '繁荣点',
    shot: '增加繁荣度',
  },
  arrow: {
    name: '箭塔',
    desp: '居高临下，箭如雨落。驻守的同伴攻击更强。',
    lvUp: '33013',
    prod: '攻击',
    shot: '提升守将攻击力',
  },
  farm: {
    name: '农场',
    desp: '城外良田千亩，四季都有收成。',
    lvUp: '33010',
    prod: '食物',
    shot: '食物生产',
  },
  barrier: {
    name: '城墙',
    desp: '青石垒成的高墙，墙后的人心里踏实。驻守的同伴生命更高。',
    lvUp: '33006',
    prod: '生命',
    shot: '提升守将生命力',
  },
  house: {
    name: '房屋',
    desp: '住的人多了，城市的财富也就多了。',
    lvUp: '33009',
    prod: '财富',
    shot: '财富积累来源之一',
  },
  timber: {
    name: '木材厂',
    desp: '锯木声从清晨响到黄昏。',
    lvUp: '33011',
    prod: '木材',
    shot: '木材生产',
  },
  quarry: {
    name: '矿场',
    desp: '深井之下，秘银在岩缝里泛着微光。',
    lvUp: '33012',
    prod: '秘银',
    shot: '秘银生产',
  },
  abatis: {
    name: '拒马',
    desp: '削尖的圆木横在城门之前，冲得再快也要停下。驻守的同伴防御更高。',
    lvUp: '33005',
    prod: '防御',
    shot: '提升给守将的防御力',
  },
};
