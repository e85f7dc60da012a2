/** Skeleton ids of the female leader, by job. */
export const LeaderWomanId = {
  warrior: '102804',
  archer: '102803',
  enchanter: '102802',
  wizard: '102801',
} as const;
