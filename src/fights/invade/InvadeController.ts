/*
 * Runs the defence of a city against another union: open keeps the two cities and shows the battle
 * view, settle reports the outcome and acts on the reply. The player's data arrive earlier, with
 * INVADE_INIT, and settle relies on them.
 */
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { DramaUtils } from '#drama/DramaUtils';
import { InvadeEndWin } from '#fights/invade/InvadeEndWin';
import { InvadeView } from '#fights/invade/InvadeView';
import { ModeController } from '#fights/modes/ModeController';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import type { UserInfo } from '#model/UserInfo';

const { Invade, InvadeEnd } = ViewConst;

/** The defence of a city against another union. It is ready from the sign-in on; nothing starts it yet. */
export class InvadeController extends ModeController {
  override readonly view = new InvadeView(this, LayerManager.UI_Main);
  private _from = '';
  private _to = '';

  constructor() {
    super(GameConst.INVADE_ENTER, GameConst.INVADE_INITED);
    App.ViewManager.register(Invade, this.view);
    App.ViewManager.register(InvadeEnd, new InvadeEndWin(this, LayerManager.UI_Popup));
    this.registerFunc(GameConst.INVADE_INIT, (userInfo: UserInfo) => {
      this.userInfo = userInfo;
    });
  }

  protected override open(userInfo: UserInfo, union: string, from: string, to: string, ...forces: unknown[]): void {
    // The union is not kept, since the report names only the two cities. The forces go on
    // unchanged, in the order in which InvadeView.open takes them.
    Object.assign(this, { _from: from, _to: to });
    App.ViewManager.open(Invade, userInfo, union, to, ...forces);
  }

  protected override storyOf(moment: string): string {
    // The story belongs to the city under attack, as in city003_invade_end.
    return `${this._to}_invade_${moment}`;
  }

  protected override settle(isWon: boolean): void {
    // Held for the reply, which comes later than this call.
    const { _from: from, _to: to } = this;
    const isLedOn = isWon && this.userInfo.isRecruit && DramaUtils.isNews(this.storyOf('end'));
    // A recruit whose story is still news goes straight to his homeland after a victory and sees
    // no end window.
    this.report(`city.cityHandler.${isWon ? 'invadeDefPass' : 'invadeDefFail'}`, { from, to }, ({ bonus }) => {
      if (isLedOn) this.leaveTo(GameConst.DISPATCH_TO_HOMELAND);
      else App.ViewManager.openWin(InvadeEnd, isWon, to, bonus);
    });
  }
}
