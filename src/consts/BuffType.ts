/** Effects of skills, buffs and affixes. */
export const BuffType = {
  NONE: 'none',

  // Stats
  HP: 'hp',
  ATK: 'atk',
  DEF: 'def',
  AGILITY: 'agility',
  FORTUNE: 'fortune',
  WISDOM: 'wisdom',

  // In combat
  POISON: 'poison',
  CRIT: 'crit',
  DIZZINESS: 'dizziness',
  WEAK: 'weak',
  EXHAUSTED: 'exhausted',
  DODGE: 'dodge',
  BLOOD: 'blood',
  CURE: 'cure',

  // Timed debuffs
  ARMOR_BREAK: 'armor_break',
  HEAL_BLOCK: 'heal_block',
  SLUGGISH: 'sluggish',
  VULNERABLE: 'vulnerable',

  // Homeland
  DETHEFT: 'detheft',
  DEROB: 'deRob',
  UNROB: 'unRob',
  INTEREST: 'interest',
} as const;
/**
 * Covers the string values, not the keys. Their spelling is mixed, 'armor_break' beside 'deRob'
 * and 'unRob', so use the constants: a string typed from memory may match nothing in a table or
 * record.
 */
export type BuffType = (typeof BuffType)[keyof typeof BuffType];
