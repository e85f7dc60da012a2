/** Why a challenge duel is fought. */
export const ChallengeType = {
  DAILY: 'daily', // from the challenge list
  FIGHTBACK: 'fightback', // in answer to an attack
  FRIEND: 'friend', // from a player's profile
  CLAN_SPAR: 'clan_spar', // sparring in the clan hall
} as const;
export type ChallengeType = (typeof ChallengeType)[keyof typeof ChallengeType];
