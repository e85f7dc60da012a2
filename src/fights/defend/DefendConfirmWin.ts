/*
 * Asks the player whether to fight for an attacked city or to give it up, and shows up to four of
 * the attackers. initUI sets the fixed texts; open fills in the question, the cells and new tap
 * handlers that hold the arguments of that call. Either answer goes to the controller as a
 * message, and then the window hides.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { showPartnerCell } from '#display/partnerCell';
import { fillMessage, nameOf } from '#display/texts';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import type { CharRecord } from '#model/CharRecord';
import { readList } from '#model/readRecord';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const QUESTION = 33021;
const PLACES = [1, 2, 3, 4] as const;

/** Somebody attacks a city of the player, who fights or gives in. */
export class DefendConfirmWin extends BaseWin {
  declare protected _view: ComponentMap['cmpDefendConfirmWin'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpDefendConfirmWin');
    this._view.get('txtTitle').text = this.getGameUI('defend', 'txtTitle');
    this._view.get('btnFight').title = this.getGameUI('defend', 'fight');
    this._view.get('btnCancel').title = this.getGameUI('defend', 'surrender');
  }

  override open(key: number, id: string, name: string, city: string, attackers?: CharRecord[] | null): void {
    super.open(key);
    // Only the displayed name goes through replaceSymbol; the messages below carry it as it came.
    this._view.get('txtDesp').text = fillMessage(QUESTION, {
      name: App.StringUtils.replaceSymbol(name),
      city: nameOf(EntityType.CITY, city),
    });
    // The cells need a list even when attackers is null or left out; the fight message passes on
    // the original value.
    this.showAttackers(readList(attackers));
    this._view.get('btnFight').onTap = () => {
      this.applyFunc(GameConst.COMMON_DEFEND_FIGHT, id, name, city, attackers);
      this.hide();
    };
    this._view.get('btnCancel').onTap = () => {
      this.applyFunc(GameConst.COMMON_DEFEND_SURRENDER, id, name, city);
      this.hide();
    };
    this.showWin();
  }

  private showAttackers(attackers: CharRecord[]): void {
    for (const place of PLACES) {
      const cell = this._view.get(`cmpChar${place}`);
      // Places count from 1 and the list from 0, so cmpChar3 shows attackers[2]. With two
      // attackers places 3 and 4 show their cmpNull instead; a fifth attacker gets no cell.
      const attacker = attackers[place - 1];
      cell.visible = !!attacker;
      this._view.get(`cmpNull${place}`).visible = !attacker;
      if (!attacker) continue;
      showPartnerCell(cell, attacker);
      cell.onTap = () =>
        this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_SHOW_CHAR_DESP, attacker.id);
    }
  }
}
