/** Progress of a battle action, a crusade stage, the tutorial or the action of a chat message. */
export const JobStatus = {
  INIT: 1,
  WAITING: 2,
  DOING: 3,
  DONE: 4,
  FINISH: 5, // the tutorial is complete
  FAILED: 6,
} as const;
export type JobStatus = (typeof JobStatus)[keyof typeof JobStatus];
