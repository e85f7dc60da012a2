/** Effects draw numbers of their own: those of the fight stay the same whether anybody watches or not. */
export const chance = Math.random;

/** A whole number from one to the other. */
export const anyFrom = (min: number, max: number): number => min + Math.floor(chance() * (max - min + 1));
