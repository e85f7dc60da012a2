/*
 * Offers steal, rob and destroy at the foot of the stage. A tap sends the matching message to the
 * controller and hides the menu, so a new choice needs a new open.
 */
import { GameConst } from '#consts/GameConst';
import { stage } from '#engine/Stage';
import { BaseWin } from '#framework/BaseWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const ABOVE_FOOT = 10;

/** What the player wants to do in the rival's homeland. He chooses once. */
export class AtkEntryWin extends BaseWin {
  declare protected _view: ComponentMap['cmpAtkOppoEntry'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpAtkOppoEntry');
    // The literal names kept by as const let get(name) know which button it returns.
    for (const [name, message] of [
      ['btnSteal', GameConst.OPPOLAND_START_STEAL],
      ['btnRob', GameConst.OPPOLAND_START_ROB],
      ['btnDestory', GameConst.OPPOLAND_START_DESTORY],
    ] as const) {
      this._view.get(name).onTap = () => {
        this.applyFunc(message);
        this.hide();
      };
    }
  }

  override open(key: number): void {
    super.open(key);
    stage.addChild(this._view);
    // Centred, with 10 left below: a menu 100 high stands at stage.height - 110. It is worked out
    // at each open from the stage's size at that time.
    this._view.position.set((stage.width - this._view.width) / 2, stage.height - this._view.height - ABOVE_FOOT);
    this.showWinAlphaTween(this._view);
  }
}
