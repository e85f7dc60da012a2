/*
 * Shows the player's gold and lets him pick the building that keeps it. The one who opens it
 * passes the present treasury to open and may select its page through setOldTreasury. A tap on the
 * button reads the selected page, sends it with the old treasury as HOMELAND_SET_TREASRUY, and
 * hides the window.
 */
import { BuildingType } from '#consts/BuildingType';
import { GameConst } from '#consts/GameConst';
import { shortNumber } from '#display/texts';
import { BaseWin } from '#framework/BaseWin';
import type { UserInfo } from '#model/UserInfo';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const { TOWNHALL, BANK, HOSPITAL } = BuildingType;
/** The pages of the window. */
const treasuries: (string | null)[] = [TOWNHALL, BANK, HOSPITAL];

/** Chooses the building that keeps the gold. */
export class TreasuryInfoWin extends BaseWin {
  declare protected _view: ComponentMap['cmpTreasuryInfo'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpTreasuryInfo');
    // The window starts with no page selected, so no building looks chosen until setOldTreasury or
    // the player selects one.
    this._view.pages('treasury').selectedIndex = -1;
  }

  override open(key: number, userInfo: UserInfo, treasury?: string): void {
    super.open(key);
    this._view.get('cmpVal').get('txtVal').text = shortNumber(userInfo.gold);
    this._view.get('btnSet').onTap = () => {
      // With no page selected the null becomes undefined, and the message is still sent.
      const chosen = this._view.pages('treasury').selectedPage ?? undefined;
      this.applyFunc(GameConst.HOMELAND_SET_TREASRUY, chosen, treasury);
      this.hide();
    };
    this.showWin();
  }

  /**
   * A type that is not among the three pages leaves the selection as it was.
   */
  setOldTreasury(type: string | undefined): void {
    if (type && treasuries.includes(type)) this._view.pages('treasury').selectedPage = type;
  }
}
