/*
 * Produces two tables about effects: the texts and display rules of each attribute or effect, and
 * the battle tuning derived from the shared combat rules. The first is built from compact rows,
 * whose style decides both the message and the owner.
 */
import { combatEffects } from '#rules/combatEffects';

type Style = 'prop' | 'atk' | 'def' | 'buildingDef' | 'buildingProp';
/**
 * The scale may be left out and then counts as 1.
 */
type BuffRow = [id: string, style: Style, name: string, desp: string, oid: number, scale?: number];

/** In the order in which windows list them. */
const BUFFS: BuffRow[] = [
  ['hp', 'prop', '生命', '提升生命上限', 1],
  ['atk', 'prop', '攻击', '提升攻击力', 2],
  ['def', 'prop', '防御', '提升防御力', 3],
  ['agility', 'prop', '敏捷', '缩短出手间隔', 4],
  ['fortune', 'prop', '幸运', '提高闪避攻击的机会', 5],
  ['wisdom', 'prop', '智慧', '提升悟性', 6],
  ['dodge', 'def', '闪避', '避开敌人的攻击', 7],
  ['poison', 'atk', '中毒', '使目标中毒，持续损失生命', 8],
  ['dizziness', 'atk', '晕眩', '使目标晕眩，一段时间内无法行动', 9],
  ['weak', 'atk', '虚弱', '使目标虚弱，防御大幅降低', 10],
  ['crit', 'atk', '暴击', '造成数倍伤害', 11],
  ['exhausted', 'atk', '力竭', '使目标力竭，攻击大幅降低', 12],
  ['blood', 'def', '吸血', '按造成的伤害恢复自身生命', 13],
  ['cure', 'def', '自愈', '按生命上限恢复自身生命', 14],
  ['detheft', 'buildingDef', '防盗', '减少被偷窃时的损失', 15],
  ['deRob', 'buildingDef', '护财', '减少被掠夺时的损失', 16],
  ['unRob', 'buildingDef', '免掠', '有机会免遭掠夺', 17],
  ['interest', 'buildingProp', '利息', '存放的金币生出利息', 18],
  ['mithril', 'buildingProp', '秘银', '提高秘银的产量', 19],
  ['jobless', 'buildingProp', '人口', '增加可以派遣的人手', 20],
  ['food', 'buildingProp', '食物', '提高食物的产量', 21],
  ['wood', 'buildingProp', '木材', '提高木材的产量', 22],
  ['armor_break', 'atk', '破甲', '击破护甲，目标一段时间内防御减半', 23, 2],
  ['heal_block', 'atk', '禁疗', '封住经脉，目标接下来数次治疗无效', 24, 2],
  ['sluggish', 'atk', '迟缓', '拖慢身形，目标一段时间内出手变慢', 25],
  ['vulnerable', 'atk', '易伤', '露出破绽，目标下一次受到的伤害大增', 26, 2],
  ['none', 'def', '任意', '不限附加属性', 99],
];

/** Messages that write a value as a percentage and as a plain number. */
const PERCENT = '4041';
/**
 * Used for every style but 'prop', so 'buildingProp' rows get the plain number too.
 */
const NUMBER = '4040';

export function buffs() {
  return Object.fromEntries(
    BUFFS.map(([id, style, name, desp, oid, scale = 1]) => {
      // The prefix covers both building styles: 'buildingDef' gives 'building', while 'def' gives
      // 'char'.
      const owner = style.startsWith('building') ? 'building' : 'char';
      return [id, { name, desp, msg: style === 'prop' ? PERCENT : NUMBER, oid, owner, scale, style }];
    }),
  );
}

/** Tuning of the effects that a hit can set off in battle: the game's own numbers, with every effect switched on. */
export function combatBuffs() {
  // Keeps id and effect together, as the ids are needed for the lists and the effects for the
  // table.
  const effects = Object.entries(combatEffects);
  // The default catalog holds the ids of the legacy group alone, while the amulet catalog takes
  // every id. In the effects table `enabled` comes after the spread, so it overrides whatever the
  // rules say.
  const legacy = effects.filter(([, { group }]) => group === 'legacy').map(([id]) => id);
  return {
    groups: { legacy: { enabled: true }, debuff_v2: { enabled: true } },
    catalogs: { default: legacy, amulet: Object.keys(combatEffects) },
    effects: Object.fromEntries(effects.map(([id, effect]) => [id, { ...effect, enabled: true }])),
  };
}
