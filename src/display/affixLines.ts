import { BuffType } from '#consts/BuffType';
import { EntityType } from '#consts/EntityType';
import { affixLine, nameOf } from '#display/texts';
import { type Affixed, affixesOf } from '#rules/affixes';
import { CombatBuffUtils } from '#rules/CombatBuffUtils';
import { ItemUtils } from '#rules/ItemUtils';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { UIText } from '#ui/UIText';

const PERCENT = 4041;
const POINTS = 4040;

const percentStats: string[] = [BuffType.HP, BuffType.ATK, BuffType.DEF, BuffType.AGILITY, BuffType.FORTUNE];

/** Shows the record's affixes, one on a line. */
export function setCardBuff(text: UIText, record: Affixed & { quality?: NumberLike }): void {
  text.visible = true;
  text.text = affixesOf(record)
    .map(([id, value]) => getBuffStr(id, value, toNumber(record.quality)))
    .join('\n');
}

/** As `getBuffStr`, without what a combat effect does. */
export const affixName = (id: string, value: number, quality: number): string =>
  getBuffStr(id, value, quality).split('，')[0];

/** "攻击:+5%", or the chance of a combat effect and what it does. */
export function getBuffStr(id: string, value: number, quality?: number): string {
  if (!CombatBuffUtils.isEffect(id)) return affixLine(id, value, percentStats.includes(id) ? PERCENT : POINTS);
  const chance = formatCombatBuffDisplayNumber(100 * CombatBuffUtils.getTriggerChance(id, value, quality));
  const desp = ItemUtils.getVal(EntityType.BUFF, id, 'desp') ?? '';
  return `${nameOf(EntityType.BUFF, id)}：触发率${chance}%，${desp}`;
}

/** At most one decimal; "0" for what is no number. */
export function formatCombatBuffDisplayNumber(value: unknown): string {
  return String(Math.round(10 * toNumber(value)) / 10);
}
