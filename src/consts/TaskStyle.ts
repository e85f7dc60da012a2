/** Task lists. */
export const TaskStyle = {
  CYCLICAL: 1, // daily tasks
  MAIN: 2,
} as const;
export type TaskStyle = (typeof TaskStyle)[keyof typeof TaskStyle];
