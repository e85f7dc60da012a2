import type { CharRecord } from '#model/CharRecord';
import { readList, readText } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { Freshness } from '#net/Freshness';
import { toNumber } from '#rules/toNumber';
import { UserinfoUtils } from '#rules/UserinfoUtils';

/** What the server has told of the team, and of each member. */
const told = new Freshness();
const TEAM = 'team';
/** The newest record of each member that has come alone. */
const alone = new Map<string, CharRecord>();

/** Takes over the team from an answer, unless a newer one has told of it. Of a member the newest record counts. */
export function takeTeam(userInfo: UserInfo, answer: Answer, records: unknown = answer.fighters): void {
  if (!Array.isArray(records) || !told.takes(TEAM, answer)) return;
  const newest = readList<CharRecord>(records).map((record) => {
    const id = readText(record.id);
    return told.takes(id, answer) ? record : { ...alone.get(id), isFight: record.isFight };
  });
  UserinfoUtils.refreshAllTeamMember(userInfo, newest);
}

/** The same for a single member. Tells whether the team has changed: somebody at rest isn't in it. */
export function takeMember(userInfo: UserInfo, answer: Answer, id: string): boolean {
  const isNews = toNumber(answer.char?.isFight) === 1 && !told.isOld(TEAM, answer) && told.takes(id, answer);
  if (isNews) {
    alone.set(id, { ...answer.char, id });
    UserinfoUtils.refreshTeam(userInfo, id, answer.char);
  }
  return isNews;
}
