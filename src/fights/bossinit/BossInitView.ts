/*
 * Sets the two delays of the shared introduction window and turns its start of battle into a
 * message.
 */
import { ArenaInitWin } from '#common/ArenaInitWin';
import { GameConst } from '#consts/GameConst';

export class BossInitView extends ArenaInitWin {
  protected override readonly attackAfterMs = 3000;
  protected override readonly battleAfterMs = 3500;

  protected override startBattle(): void {
    this.applyFunc(GameConst.BOSSINIT_TO_BATTLE);
  }
}
