import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { Freshness } from '#net/Freshness';
import { UserinfoUtils } from '#rules/UserinfoUtils';

/** What the server has told of the leader. */
const told = new Freshness();
const LEADER = 'leader';

/** To be called with an answer that has changed him in part: his skills, his gear, his level. */
export function noteLeader(answer: Answer): void {
  told.takes(LEADER, answer);
}

/** Takes over his whole record. False when a newer answer has changed him: this one would undo it. */
export function takeLeader(userInfo: UserInfo, answer: Answer): boolean {
  const isNews = told.takes(LEADER, answer);
  if (isNews) UserinfoUtils.refreshLeader(userInfo, answer.leader);
  return isNews;
}
