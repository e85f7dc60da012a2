import type { JoinerInfo } from '#model/JoinerInfo';
import type { UserInfo } from '#model/UserInfo';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { BuffUtils } from '#rules/BuffUtils';
import { toNumber } from '#rules/toNumber';

/** What all that a profile holds comes to: the add-ons of its characters, and its combat power. */
export class ProfileSums {
  /** After a change of characters, gear, skills or buildings. Gives the new combat power. */
  static refreshSums(userInfo: UserInfo): number {
    ProfileSums.refreshAllProp(userInfo);
    return ProfileSums.calTotal(userInfo);
  }

  /** Rebuilds the buff maps, and with them the add-ons of leader and team. */
  static refreshAllProp(userInfo: UserInfo): void {
    BuffUtils.refreshAllBuff(userInfo);
    for (const joiner of membersOf(userInfo)) {
      BuffUtils.refreshInfoByBuff(userInfo.propBuffs, joiner);
      joiner.showHp();
    }
  }

  /** The combat power, which the profile and its characters keep as well. It may be a fraction. */
  static calTotal(userInfo: UserInfo): number {
    let total = userInfo.amulet ? AccessoryUtils.calAffixPower(userInfo.amulet) : 0;
    for (const joiner of membersOf(userInfo)) {
      joiner.total = ProfileSums.getCharTotal(joiner);
      total += joiner.total;
    }
    userInfo.total = total;
    return total;
  }

  static getCharTotal(joiner: JoinerInfo): number {
    const held = joiner.skills.length ? 0 : toNumber(joiner.total);
    return held || AccessoryUtils.calTotal(joiner);
  }
}

function membersOf({ leader, team }: UserInfo): JoinerInfo[] {
  return leader ? [leader, ...team] : team;
}
