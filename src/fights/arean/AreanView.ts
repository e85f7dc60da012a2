/*
 * Opens a duel in the "arena" manner and reports to its controller when it is ready.
 */
import { DuelView } from '#battle/DuelView';
import { GameConst } from '#consts/GameConst';
import type { CharRecord } from '#model/CharRecord';
import type { UserInfo } from '#model/UserInfo';

/** The player's team against that of another one. */
export class AreanView extends DuelView {
  protected override readonly msPerCell = 300;

  override open(userInfo: UserInfo, city: string, opponents: CharRecord[], name: string): void {
    // The opponents go through getPvpLimitedTeam first, so the duel gets its result, not the list
    // as it came.
    this.openDuel(userInfo, city, this.getPvpLimitedTeam(opponents), name, 'arena');
  }

  override inited(): void {
    this.applyFunc(GameConst.AREAN_INITED);
  }
}
