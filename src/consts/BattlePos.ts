/** Side of a combatant. */
export const BattlePos = {
  LEFT: 1, // the player
  RIGHT: 2, // the opponents
} as const;
export type BattlePos = (typeof BattlePos)[keyof typeof BattlePos];
