/** Skeleton ids of the male leader, by job. */
export const LeaderManId = {
  warrior: '102904',
  archer: '102903',
  enchanter: '102902',
  wizard: '102901',
} as const;
