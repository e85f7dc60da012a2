/*
 * Opens the duel against the rivals' team, once that has passed through the PvP limit, and reports
 * with CHALLENGE_INITED, which the controller gives its base too.
 */
import { DuelView } from '#battle/DuelView';
import { GameConst } from '#consts/GameConst';
import type { CharRecord } from '#model/CharRecord';
import type { UserInfo } from '#model/UserInfo';

/** The player's team against that of another player. */
export class ChallengeView extends DuelView {
  override open(userInfo: UserInfo, city: string, rivals: CharRecord[], name = ''): void {
    this.openDuel(userInfo, city, this.getPvpLimitedTeam(rivals), name, 'arena');
  }

  override inited(): void {
    this.applyFunc(GameConst.CHALLENGE_INITED);
  }
}
