/*
 * Keeps the city given on opening while the player picks a team, and sends city and team on
 * together with HOME_TO_ADVE.
 */
import { GameConst } from '#consts/GameConst';
import type { Member } from '#places/home/MemberListWin';
import { PickerWin } from '#places/home/PickerWin';

const MOST = 5;

/** Who goes to explore a city. */
export class AdvetWin extends PickerWin {
  protected readonly nobody = '请选择需要参加探索的角色';
  private city = '';

  override open(key: number, city: string, members: Member[]): void {
    super.open(key);
    this.city = city;
    this.showTeam(members);
  }

  protected override refusalOf(team: Member[]): string | null {
    // Five members pass and six are refused; a team within the limit still has to meet the base
    // class's own checks.
    return team.length > MOST ? `探索队伍最多只能[${MOST}]人` : super.refusalOf(team);
  }

  protected send(team: Member[]): void {
    this.applyFunc(GameConst.HOME_TO_ADVE, this.city, team);
  }
}
