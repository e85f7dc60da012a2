/*
 * Gathers the leader's power and stats into one flat record of numbers, and compares two such
 * records. The list of names gives both the type and the mapping, so a name added to it also needs
 * a value in the leader's reading.
 */
import type { JoinerInfo } from '#model/JoinerInfo';
import { AccessoryUtils } from '#rules/AccessoryUtils';

const names = ['total', 'hp', 'def', 'atk', 'agility', 'fortune', 'wisdom'] as const;

export type Ability = (typeof names)[number];
/** Combat power and stats, each with its bonus, or what they have gained. */
export type Abilities = Record<Ability, number>;

/**
 * Without a leader everything is 0. A `total` of 0 counts as missing and is calculated; a `maxHp`
 * of 0 gives way to health plus bonus.
 */
export function getLeaderAbilityValues(leader: JoinerInfo | null | undefined): Abilities {
  // The defaults below replace only undefined; this also turns null into 0.
  const withBonus = (stat: number, bonus: number) => (stat || 0) + (bonus || 0);
  const { maxHp, hp = 0, addHp = 0, def = 0, addDef = 0, atk = 0, addAtk = 0 } = leader ?? {};
  const { agility = 0, addAgility = 0, fortune = 0, addFortune = 0, wisdom = 0, addWisdom = 0 } = leader ?? {};
  return {
    total: leader?.total || (leader ? AccessoryUtils.calTotal(leader) : 0),
    hp: maxHp || withBonus(hp, addHp),
    def: withBonus(def, addDef),
    atk: withBonus(atk, addAtk),
    agility: withBonus(agility, addAgility),
    fortune: withBonus(fortune, addFortune),
    wisdom: withBonus(wisdom, addWisdom),
  };
}

/** What has grown between two moments. */
export function getAbilityDelta(before: Abilities, after: Abilities): Abilities {
  // A loss counts as 0: from 120 to 100 gives 0, not -20.
  return mapAbilities((name) => Math.max(0, after[name] - before[name]));
}

export function mapAbilities(read: (name: Ability) => number): Abilities {
  return Object.fromEntries(names.map((name) => [name, read(name)])) as Abilities;
}
