/** Whether a combatant comes from a monster entry or from a character record (the leader, a partner). */
export const CharType = {
  MONSTER: 'monster',
  CHAR: 'char',
} as const;
export type CharType = (typeof CharType)[keyof typeof CharType];
