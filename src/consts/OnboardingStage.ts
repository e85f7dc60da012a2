/** What the server still expects of a new player. */
export const OnboardingStage = {
  COMPLETE: 0,
  NEED_LEADER: 10,
  NEED_FIRST_ASSAULT: 20,
  NEED_FIRST_EXPLORE: 30,
} as const;
export type OnboardingStage = (typeof OnboardingStage)[keyof typeof OnboardingStage];
