/** Yes and no in server data. */
export const SysBool = {
  TRUE: 1,
  FALSE: 0,
  FAIL: -1,
} as const;
export type SysBool = (typeof SysBool)[keyof typeof SysBool];
