/*
 * Runs the defence of a city from the opening message to the end window. open keeps who attacks
 * which city and shows the battle view; settle reports the outcome under those ids, and the reply
 * either opens the end window or sends a new player on to his homeland.
 */
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { DramaUtils } from '#drama/DramaUtils';
import { DefendEndWin } from '#fights/defend/DefendEndWin';
import { DefendView } from '#fights/defend/DefendView';
import { ModeController } from '#fights/modes/ModeController';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import type { CharRecord } from '#model/CharRecord';
import type { UserInfo } from '#model/UserInfo';

const { Defend, DefendEnd } = ViewConst;

/** The fight for a city that another player attacks. */
export class DefendController extends ModeController {
  override readonly view = new DefendView(this, LayerManager.UI_Main);
  private _targetId = '';
  private _targetName = '';
  private _city = '';

  constructor() {
    super(GameConst.DEFEND_INIT, GameConst.DEFEND_INITED);
    App.ViewManager.register(Defend, this.view);
    App.ViewManager.register(DefendEnd, new DefendEndWin(this, LayerManager.UI_Popup));
    this.registerFunc(GameConst.DEFEND_REFRESH_BONUS, this.takeBonus);
  }

  protected override open(userInfo: UserInfo, id: string, name: string, city: string, attackers: CharRecord[]): void {
    // The fields are named as plain keys here, so the compiler does not notice if one of them is
    // renamed only above.
    Object.assign(this, { _targetId: id, _targetName: name, _city: city });
    App.ViewManager.open(Defend, userInfo, city, attackers, name);
  }

  protected override storyOf(moment: string): string {
    // For city003 and the moment 'end' this gives city003_defend_end.
    return `${this._city}_defend_${moment}`;
  }

  protected override settle(isWon: boolean): void {
    // Copied before the request, so that the reply is shown with the values of this fight even if
    // the fields have changed since.
    const { _city: city, _targetId: id, _targetName: name } = this;
    // The story after his first defence leads a new player on to his homeland.
    const isLedOn = isWon && this.userInfo.isRecruit && DramaUtils.isNews(this.storyOf('end'));
    // Who is led on sees no end window. Otherwise it gets both parts of the reply: cities matter
    // after a victory, wealth after a defeat.
    this.report(`city.cityHandler.${isWon ? 'defendPass' : 'defendFail'}`, { id, city }, ({ cities, wealth }) => {
      if (isLedOn) this.leaveTo(GameConst.DISPATCH_TO_HOMELAND);
      else App.ViewManager.openWin(DefendEnd, isWon, city, cities, name, wealth, id);
    });
  }
}
