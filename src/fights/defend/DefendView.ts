/*
 * Opens a duel over the city, with the attackers passed through getPvpLimitedTeam first, and
 * answers inited with DEFEND_INITED, which DefendController gives to its base class.
 */
import { DuelView } from '#battle/DuelView';
import { GameConst } from '#consts/GameConst';
import type { CharRecord } from '#model/CharRecord';
import type { UserInfo } from '#model/UserInfo';

/** The player's team against whoever attacks his city. */
export class DefendView extends DuelView {
  override open(userInfo: UserInfo, city: string, attackers: CharRecord[], name: string): void {
    this.openDuel(userInfo, city, this.getPvpLimitedTeam(attackers), name, 'assault');
  }

  override inited(): void {
    this.applyFunc(GameConst.DEFEND_INITED);
  }
}
