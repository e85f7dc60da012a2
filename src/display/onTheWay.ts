/** What the profile has already while the player still sees it fly to where it is counted. */
const amounts = { gold: 0, diamond: 0, lottery: 0 };
export type Flying = keyof typeof amounts;

/** So much more of it, or less as it arrives. */
export function setOnTheWay(balance: Flying, change: number): void {
  amounts[balance] = Math.max(0, amounts[balance] + change);
}

/** What has arrived of all that the player has. */
export const arrivedOf = (balance: Flying, amount: number): number =>
  Math.max(0, Math.round(amount - amounts[balance]));
