/*
 * Leads through the fight that closes a layer, from its opening to the next exploration. `open`
 * keeps the city and the layer for the story and the reports. After a victory the server's code
 * chooses the way in `showWay`: the window of a finished city, straight on to the next layer, or a
 * refusal. A defeat is announced without waiting for an answer, and its window follows the finale.
 */
import { UseItemWin } from '#common/UseItemWin';
import { UseSkillWin } from '#common/UseSkillWin';
import { GameConst } from '#consts/GameConst';
import { NewbieStepType } from '#consts/NewbieStepType';
import { ViewConst } from '#consts/ViewConst';
import { platform } from '#engine/platform';
import { BossEndWin } from '#fights/boss/BossEndWin';
import { BossView } from '#fights/boss/BossView';
import { Spoils } from '#fights/boss/Spoils';
import { ModeController } from '#fights/modes/ModeController';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import { tellGuide } from '#framework/tellGuide';
import type { BonusItem } from '#model/BonusItem';
import type { CharRecord } from '#model/CharRecord';
import { readList } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { type Answer, failureCode } from '#net/Answer';
import { takeRewards } from '#rules/balances';

const { BossEnd, BossPass, BossFail } = ViewConst;
const NEXT_LAYER = 27001;
const CITY_PASSED = 27002;

/** The fight that closes a layer of a city. */
export class BossController extends ModeController {
  override readonly view = new BossView(this, LayerManager.UI_Main);
  /**
   * Each window stays paired with its key, since `stopCountdowns` needs the key to find out which
   * one is shown.
   */
  private readonly windows = [BossEnd, BossPass, BossFail].map((key) => {
    const window = new BossEndWin(this, LayerManager.UI_Popup);
    App.ViewManager.register(key, window);
    return { key, window };
  });
  private _city = '';
  private _curLayer = 1;

  constructor() {
    super(GameConst.BOSS_INIT, GameConst.BOSS_INITED);
    App.ViewManager.register(ViewConst.Boss, this.view);
    App.ViewManager.register(ViewConst.BossUseItem, new UseItemWin(this, LayerManager.UI_Popup));
    App.ViewManager.register(ViewConst.BossUseSkill, new UseSkillWin(this, LayerManager.UI_Popup));
    this.registerFunc(GameConst.COMMON_CD_END, this.stopCountdowns);
  }

  protected override open(
    userInfo: UserInfo,
    city: string,
    layer: number,
    curLayer: number,
    monsters: CharRecord[],
  ): void {
    this._city = city;
    this._curLayer = curLayer;
    // Written at every opening, so it describes the latest fight; the monsters are not part of it.
    platform.storage.setItem('bossResume', JSON.stringify({ city, layer, curLayer }));
    App.ViewManager.open(ViewConst.Boss, userInfo, city, layer, curLayer, monsters);
  }

  protected override storyOf(moment: string): string {
    // City 'city003', current layer 4 and the moment 'end' give 'city003_4_boss_end'.
    return `${this._city}_${this._curLayer}_boss_${moment}`;
  }

  protected override settle(isWon: boolean): void {
    if (isWon) this.report('city.cityHandler.nextLayer', {}, (answer) => this.showWay(answer));
    else {
      // A notification brings no answer, so nothing but the finale holds the window back.
      App.pomelo!.notify('city.cityHandler.exploreRound', { city: this._city, isWin: false });
      this.view.finale.afterwards(() => App.ViewManager.openWin(BossFail, false, this._city));
    }
  }

  /** The code alone decides. After a refusal the exploration begins anew. */
  protected override refuse(answer: Answer): void {
    const { code, error } = answer;
    // These two codes mean success even when marked as an error. The rewards and the end of the
    // story are then made up for here before `showWay` goes on. `Number` lets a code that comes as
    // text count too.
    if (error && [NEXT_LAYER, CITY_PASSED].includes(Number(code))) {
      takeRewards(this.userInfo, answer);
      this.tell('end', () => this.showWay(answer));
      return;
    }
    this.view.showTipByCode(failureCode(answer));
    this.leaveTo(GameConst.DISPATCH_TO_EXPLORE, this._city, true);
  }

  private showWay(answer: Answer): void {
    const { code, bonus } = answer;
    if (Number(code) === CITY_PASSED) App.ViewManager.openWin(BossPass, true, this._city, bonus);
    else if (Number(code) !== NEXT_LAYER) this.refuse(answer);
    else {
      // The guide goes on as after the window that this victory leaves out.
      tellGuide(NewbieStepType.WINDOW, BossPass, 'bossEnd');
      // Must be set before the field is left, because the player sees the spoils after he has
      // arrived.
      this.view.spoils = new Spoils(this.view.getGameMsg(code), readList<BonusItem>(bonus));
      this.leaveTo(GameConst.DISPATCH_TO_EXPLORE, this._city, true);
    }
  }

  private stopCountdowns(): void {
    for (const { key, window } of this.windows) if (App.ViewManager.isShow(key)) window.stopCountdown();
  }
}
