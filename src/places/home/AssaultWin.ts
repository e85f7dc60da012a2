/*
 * Lets the player pick a team from the members given on opening and sends it on with
 * HOME_PRE_ASSAULT, which carries no city.
 */
import { GameConst } from '#consts/GameConst';
import type { Member } from '#places/home/MemberListWin';
import { PickerWin } from '#places/home/PickerWin';

/** Who goes to take a city. */
export class AssaultWin extends PickerWin {
  protected override readonly purpose = 'assault';
  protected readonly nobody = '请选择需要参加进攻的角色';

  override open(key: number, members: Member[]): void {
    super.open(key);
    this.showTeam(members);
  }

  protected send(team: Member[]): void {
    this.applyFunc(GameConst.HOME_PRE_ASSAULT, team);
  }
}
