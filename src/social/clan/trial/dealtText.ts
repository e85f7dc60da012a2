const [TEN_THOUSAND, HUNDRED_MILLION] = [1e4, 1e8];

/** It grows with every blow: shorter units would stand still. */
export function dealtText(amount: number): string {
  if (amount < TEN_THOUSAND) return String(amount);
  if (amount < HUNDRED_MILLION) return `${Math.floor(amount / TEN_THOUSAND)}万`;
  return `${(amount / HUNDRED_MILLION).toFixed(2)}亿`;
}
