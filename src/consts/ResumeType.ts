/** Why a reconnection is asked for. */
export const ResumeType = {
  DEFAULT: 0,
  VIDEOREWARD: 1,
  LOTTERYVIDEOREWARD: 2,
} as const;
export type ResumeType = (typeof ResumeType)[keyof typeof ResumeType];
