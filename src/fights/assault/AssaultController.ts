/*
 * Runs one attack on a city, from its opening to the way out of it. `open` stores the city and the
 * battle id; the story keys and the reports to the server are built from these fields, so it has
 * to come before `storyOf` and `settle`. `settle` then sends the result by one of two ways: a
 * plain report, or for an onboarding player's first battle a request that carries the battle id. A
 * result that counts ends in `showResult`, while a first battle that stays unsettled goes to
 * `recover`, which asks the server where the player stands.
 */
import { Stationing } from '#cities/Stationing';
import { ArenaInitWin } from '#common/ArenaInitWin';
import { offerAgain } from '#common/offerAgain';
import { GameConst } from '#consts/GameConst';
import { GlobalCfg } from '#consts/GlobalCfg';
import { OnboardingStage } from '#consts/OnboardingStage';
import { ViewConst } from '#consts/ViewConst';
import { AssaultEndWin } from '#fights/assault/AssaultEndWin';
import { AssaultView } from '#fights/assault/AssaultView';
import { StationCityWin } from '#fights/assault/StationCityWin';
import { ModeController } from '#fights/modes/ModeController';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import type { BonusItem } from '#model/BonusItem';
import type { CharRecord } from '#model/CharRecord';
import { readList } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { type Answer, failureCode } from '#net/Answer';
import { askPatiently } from '#net/askPatiently';
import { toNumber } from '#rules/toNumber';

const { PLAYER_CITY_ID } = GlobalCfg;
const { NEED_FIRST_ASSAULT, NEED_FIRST_EXPLORE } = OnboardingStage;

/** The attack on a city, which then belongs to the player. A new player's first battle is one too. */
export class AssaultController extends ModeController {
  override readonly view = new AssaultView(this, LayerManager.UI_Main);
  private _city = '';
  private _battleId = '';

  constructor() {
    super(GameConst.ASSAULT_INIT, GameConst.ASSAULT_INITED);
    App.ViewManager.register(ViewConst.Assault, this.view);
    App.ViewManager.register(ViewConst.HomeAssaultInit, new ArenaInitWin(this, LayerManager.UI_Popup));
    App.ViewManager.register(ViewConst.AssaultEnd, new AssaultEndWin(this, LayerManager.UI_Popup));
    this.registerFunc(GameConst.ASSAULT_REFRESH_BONUS, this.takeBonus);
    this.registerStationing();
  }

  /** Nothing opens the window for a conquered city's defenders yet. */
  private registerStationing(): void {
    const { AssaultStationCity, AssaultStationInfo, AssaultStationSel } = ViewConst;
    const window = new StationCityWin(this, LayerManager.UI_Popup);
    App.ViewManager.register(AssaultStationCity, window);
    const keys = { info: AssaultStationInfo, sel: AssaultStationSel };
    // Looked up at the moment of the call: the stationing gets the popup while it is shown and
    // null otherwise, so it must be ready for both.
    const slots = () => (App.ViewManager.isShow(AssaultStationCity) ? window : null);
    // The user's record goes in as a function too, so that it is read when needed and not while
    // the controller is being built.
    const stationing = new Stationing(this, keys, slots, () => this.userInfo);
    // These methods are handed over unbound, hence the instance as a third argument.
    this.registerFunc(GameConst.ASSAULT_AUTO_STATION, stationing.fill, stationing);
    this.registerFunc(GameConst.ASSAULT_STATION_INFO, stationing.showInfo, stationing);
    this.registerFunc(GameConst.ASSAULT_SHOW_STATION_SEL, stationing.showCandidates, stationing);
    this.registerFunc(GameConst.ASSAULT_SHOW_STATION_CITY, (city: string) =>
      this.ask(
        'city.cityHandler.stationInfo',
        { city },
        {
          // After the key come the arguments of `StationCityWin.open` in its own order: the city,
          // then the stations.
          show: ({ stations }) => App.ViewManager.openWin(AssaultStationCity, city, readList(stations)),
        },
      ),
    );
  }

  protected override open(userInfo: UserInfo, city: string, defenders: CharRecord[], battleId?: string): void {
    this._city = city;
    // An id handed over wins, as when `recover` leads into another battle. A missing or empty one
    // gives way to the id in the user's record. If that is empty as well, `settle` takes the plain
    // report.
    this._battleId = battleId || userInfo.onboardingBattleId;
    App.ViewManager.open(ViewConst.Assault, userInfo, city, defenders);
  }

  protected override storyOf(moment: string): string {
    // For the city 'city003' and the moment 'end' this gives 'city003_assault_end'.
    return `${this._city}_assault_${moment}`;
  }

  protected override settle(isWon: boolean): void {
    const { onboardingV2, onboardingStage } = this.userInfo;
    // All three must hold. Without a battle id the server could not tell which battle is meant, so
    // even a player at this stage is then reported like anyone else.
    if (onboardingV2 && onboardingStage === NEED_FIRST_ASSAULT && this._battleId) this.settleFirst(isWon);
    else {
      const route = `city.cityHandler.${isWon ? 'occupied' : 'assaultFail'}`;
      this.report(route, { city: this._city }, ({ bonus }) => this.showResult(isWon, bonus));
    }
  }

  /** A new player goes on from his first battle to his first exploration, whatever its end. */
  private showResult(isWon: boolean, rewards?: BonusItem[]): void {
    const { userInfo, _city } = this;
    // Must be read before the next line clears `isRecruit`. `settleFirst` has by now moved the
    // stage on to NEED_FIRST_EXPLORE, which is why that stage, and not the one of the assault,
    // marks a first battle here.
    const isFirst = userInfo.isRecruit || (userInfo.onboardingV2 && userInfo.onboardingStage === NEED_FIRST_EXPLORE);
    userInfo.isRecruit = false;
    // Both conditions count: a first battle for another city still opens the end window.
    if (isFirst && _city === PLAYER_CITY_ID) this.leaveTo(GameConst.DISPATCH_TO_EXPLORE, _city);
    else App.ViewManager.openWin(ViewConst.AssaultEnd, isWon, _city, rewards);
  }

  // ---- The first battle: the server knows it by its id, so that it may be asked again

  private settleFirst(isWon: boolean): void {
    // Kept apart from the field, so that the answer is compared with the very id that was sent.
    const battleId = this._battleId;
    const take = (answer: Answer) => {
      // An answer without an error isn't enough. It must name this battle and the stage that
      // follows it, or else it is treated like a refusal.
      const isSettled = answer.battleId === battleId && toNumber(answer.onboardingStage) === NEED_FIRST_EXPLORE;
      if (answer.error || !isSettled) {
        this.view.showTipByCode(failureCode(answer));
        this.recover();
        return;
      }
      // Has to precede `showResult`, which recognizes the first battle by this stage.
      this.userInfo.onboardingStage = NEED_FIRST_EXPLORE;
      const show = () => this.showResult(isWon, readList<BonusItem>(answer.bonus));
      // The story has an end to tell after a victory alone; a defeat goes straight to the result.
      if (isWon) this.tell('end', show);
      else show();
    };
    // The answer may come while the fight's finale still plays, so `take` is handed to
    // `afterwards` instead of being run at once.
    const wait = App.SceneManager.whileHere((answer: Answer) => this.view.finale.afterwards(() => take(answer)));
    askPatiently('city.cityHandler.settleFirstAssault', { battleId, result: isWon ? 'win' : 'loss' }, wait);
  }

  /** The server says whether the battle has counted, or gives another one. The map has no way to it. */
  private recover(): void {
    // Trying again starts `recover` from the beginning, so a new answer is judged afresh.
    const refuse = (answer: Answer) => offerAgain(this.view.getGameMsg(failureCode(answer)), () => this.recover());
    const show = (answer: Answer) => {
      const { settled, result, chars, battleId } = answer;
      const city = answer.city || PLAYER_CITY_ID;
      // Here the stage lies in `result`, not in the answer itself as in `settleFirst`. A settled
      // battle without that stage falls through to the next cases.
      if (settled && toNumber(result?.onboardingStage) === NEED_FIRST_EXPLORE) {
        this.userInfo.onboardingStage = NEED_FIRST_EXPLORE;
        this.leaveTo(GameConst.DISPATCH_TO_EXPLORE, city);
      } else if (Array.isArray(chars) && typeof battleId === 'string') {
        // Stored as well as passed on: `open` prefers the argument, and the record serves an
        // opening that brings no id.
        this.userInfo.onboardingBattleId = battleId;
        this.leaveTo(GameConst.DISPATCH_TO_ASSAULT, city, chars, battleId);
      } else refuse(answer);
    };
    this.ask('city.cityHandler.getFirstAssault', {}, { show, refuse });
  }
}
