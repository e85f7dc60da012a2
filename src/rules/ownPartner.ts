import { CharType } from '#consts/CharType';
import type { CharRecord } from '#model/CharRecord';
import { JoinerInfo } from '#model/JoinerInfo';
import { UserInfo } from '#model/UserInfo';
import { BuffUtils } from '#rules/BuffUtils';

/** One of the player's own partners, with his bonuses. He may not be in the team: his gear doesn't count for the profile. */
export function createOwnPartner(userInfo: UserInfo, record: CharRecord): JoinerInfo {
  const partner = JoinerInfo.createData(new UserInfo(), CharType.CHAR, record);
  BuffUtils.refreshInfoByBuff(userInfo.propBuffs, partner);
  return partner;
}
