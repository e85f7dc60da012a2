/** Between the least and the greatest of them. */
export const middleOf = (values: number[]): number => (Math.min(...values) + Math.max(...values)) / 2;
