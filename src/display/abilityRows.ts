/*
 * Turns a joiner's figures into the rows of an ability list. abilitiesOf adds up base and bonus,
 * and showAbilityRows puts the fixed ability rows before the raises. A row's position, not its id,
 * decides which of the two looks it gets.
 */
import { BuffType } from '#consts/BuffType';
import { EntityType } from '#consts/EntityType';
import { getPropIconName } from '#display/lookups';
import { nameOf, shortNumber } from '#display/texts';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIList } from '#ui/UIList';

const { HP, ATK, DEF, FORTUNE, AGILITY, WISDOM } = BuffType;
/**
 * This order is the order of the rows, and the length marks where the raises begin.
 */
const abilities = [HP, ATK, DEF, FORTUNE, AGILITY, WISDOM] as const;

export type Abilities = Partial<Record<(typeof abilities)[number], unknown>>;
/** What raises something, and by how many percent. */
export type Raise = [buff: string, percent: unknown];

/** What somebody has with all bonuses. */
export function abilitiesOf(joiner: JoinerInfo): Abilities {
  const { maxHp, atk, addAtk, def, addDef, fortune, addFortune, agility, addAgility, wisdom, addWisdom } = joiner;
  return {
    hp: maxHp,
    atk: atk + addAtk,
    def: def + addDef,
    fortune: fortune + addFortune,
    agility: agility + addAgility,
    wisdom: wisdom + addWisdom,
  };
}

/** Lists the six abilities, and then what raises them. */
export function showAbilityRows(list: UIList, values: Abilities, raises: Raise[] = []): void {
  // An ability missing from values still keeps its row, so the raises start at index 6 regardless.
  const rows = [...abilities.map((ability): Raise => [ability, values[ability]]), ...raises];
  list.render = (index, cell) => {
    const row = cell as ComponentMap['abilityLine'];
    const [id, value] = rows[index];
    const isRaise = index >= abilities.length;
    row.title = `${nameOf(EntityType.BUFF, id)}:`;
    row.icon = isRaise ? 'iconAbilityBuff' : getPropIconName(id);
    row.get('txtVal').text = isRaise ? `+${value}%` : shortNumber(value);
    row.pages('kind').selectedPage = isRaise ? 'buff' : 'ability';
    // Cells of one line share a shade: with 2 columns, indexes 0 and 1 get 0, 2 and 3 get 1, 4 and
    // 5 get 0 again.
    row.pages('shade').selectedIndex = Math.floor(index / list.columns) % 2;
  };
  list.count = rows.length;
}
