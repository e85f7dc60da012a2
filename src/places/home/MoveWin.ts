/*
 * Lets the player pick who moves and hands the choice on as HOME_PRE_MOVE; PickerWin does the
 * picking and refuses an empty team.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { nameOf } from '#display/texts';
import { readText } from '#model/readRecord';
import type { Member } from '#places/home/MemberListWin';
import { PickerWin } from '#places/home/PickerWin';

/** Who moves to another city. */
export class MoveWin extends PickerWin {
  protected readonly nobody = '请选择需要移动的角色';

  override open(key: number, members: Member[]): void {
    super.open(key);
    this.showTeam(members);
  }

  protected send(team: Member[]): void {
    // Reduces the members to id, item id and a readable name, looked up as a partner's.
    const entries = team.map(({ id, itemId }) => ({ id, itemId, name: nameOf(EntityType.PARTNER, readText(itemId)) }));
    this.applyFunc(GameConst.HOME_PRE_MOVE, entries);
  }

  /**
   * Closing without a choice is reported too, before the window hides.
   */
  protected override cancel(): void {
    this.applyFunc(GameConst.HOME_CANCEL_MOVE);
    super.cancel();
  }
}
