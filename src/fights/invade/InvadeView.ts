/*
 * Opens a duel in which the leader and team that were sent fight in place of the player's own.
 */
import { DuelView } from '#battle/DuelView';
import { GameConst } from '#consts/GameConst';
import type { CharRecord } from '#model/CharRecord';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { UserInfo } from '#model/UserInfo';

/** Those who were sent to defend a city, against the force of another union. */
export class InvadeView extends DuelView {
  override open(
    userInfo: UserInfo,
    _union: string,
    city: string,
    leader: JoinerInfo,
    team: JoinerInfo[],
    _rightLeader: CharRecord,
    invaders: CharRecord[],
  ): void {
    // Reads everything else from userInfo through the prototype, while leader and team are set on
    // the new object, so the player's own team stays as it is.
    const force: UserInfo = Object.assign(Object.create(userInfo), { leader, team });
    this.openDuel(force, city, this.getPvpLimitedTeam(invaders), '', 'assault');
  }

  override inited(): void {
    this.applyFunc(GameConst.INVADE_INITED);
  }
}
