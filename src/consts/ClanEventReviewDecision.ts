/**
 * The two possible answers to a clan event under review.
 */
export const ClanEventReviewDecision = {
  APPROVE: 'APPROVE',
  REJECT: 'REJECT',
} as const;
export type ClanEventReviewDecision = (typeof ClanEventReviewDecision)[keyof typeof ClanEventReviewDecision];
