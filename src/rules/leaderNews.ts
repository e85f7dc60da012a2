import type { CharRecord } from '#model/CharRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { Freshness } from '#net/Freshness';
import { UserinfoUtils } from '#rules/UserinfoUtils';

/** The leader's whole records. */
const told = new Freshness();
/** The same, and what has changed of him since. */
const known = new Freshness();
const LEADER = 'leader';

/**
 * To be called with an answer that has changed him in part: his skills, his gear, his level. False when a newer record
 * of him holds the change already.
 */
export function noteLeader(answer: Answer): boolean {
  if (told.isOld(LEADER, answer)) return false;
  known.takes(LEADER, answer);
  return true;
}

/** Takes over his whole record. False when a newer answer has changed him: this one would undo it. */
export function takeLeader(userInfo: UserInfo, answer: Answer, record: CharRecord = answer.leader): boolean {
  const isNews = known.takes(LEADER, answer) && told.takes(LEADER, answer);
  if (isNews) UserinfoUtils.refreshLeader(userInfo, record);
  return isNews;
}

/** The same after a break of which no other answer tells: he rises, and what is newer of him stays. */
export function takeRisenLeader(userInfo: UserInfo, answer: Answer, record: CharRecord): void {
  if (takeLeader(userInfo, answer, record) || told.isOld(LEADER, answer)) return;
  const { skills, equipments: equipment, lv, exp } = userInfo.leader!;
  UserinfoUtils.refreshLeader(userInfo, { ...record, skills, equipment, lv, exp });
}
