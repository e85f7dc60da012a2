/** Choices of the account switch view. */
export const SwitchType = {
  HIGH: 1,
  MIDDLE: 2,
  LOW: 3,
} as const;
export type SwitchType = (typeof SwitchType)[keyof typeof SwitchType];
