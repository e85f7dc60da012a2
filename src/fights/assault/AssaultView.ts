/*
 * Opens the duel field for an assault and passes ASSAULT_INITED to the controller once it is set
 * up.
 */
import { DuelView } from '#battle/DuelView';
import { leads, withLeader } from '#battle/withLeader';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import type { CharRecord } from '#model/CharRecord';
import type { UserInfo } from '#model/UserInfo';

/** The player's team against the defenders of a city. */
export class AssaultView extends DuelView {
  override open(userInfo: UserInfo, city: string, defenders: CharRecord[]): void {
    const leader = withLeader(defenders).find(leads);
    // Without a leader, as with an empty list of defenders, the name stays ''.
    const { name = '' } = leader ? this.getGameObj(EntityType.PARTNER, String(leader.itemId)) : {};
    this.openDuel(userInfo, city, defenders, name, 'assault');
  }

  override inited(): void {
    this.applyFunc(GameConst.ASSAULT_INITED);
  }
}
