/*
 * Runs a duel against another player's team up to its result window, and the robbing of one of the
 * loser's cities. Opening a fight stores the rival's id and name and whether it is a spar;
 * settling and robbing read these fields later, so they must stay as they are until the next fight
 * opens. A spar goes to its result without a report, while any other duel shows it from the answer
 * to the report. Robbing starts separately, with the message for a chosen city, and ends in a tip
 * and the way home.
 */
import { ArenaInitWin } from '#common/ArenaInitWin';
import { ChallengeType } from '#consts/ChallengeType';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { GlobalCfg } from '#consts/GlobalCfg';
import { McType } from '#consts/McType';
import { ViewConst } from '#consts/ViewConst';
import { fillMessage, nameOf } from '#display/texts';
import { stage } from '#engine/Stage';
import { after } from '#engine/timers';
import { ChallengeFailWin } from '#fights/challenge/ChallengeFailWin';
import { ChallengePassWin } from '#fights/challenge/ChallengePassWin';
import { ChallengeView } from '#fights/challenge/ChallengeView';
import { ModeController } from '#fights/modes/ModeController';
import { takeLoot } from '#fights/modes/takeLoot';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import { BaseMc } from '#model/BaseMc';
import type { CharRecord } from '#model/CharRecord';
import type { UserInfo } from '#model/UserInfo';

const { Challenge, ChallengeInit, ChallengePass, ChallengeFail } = ViewConst;
const GOLD_TAKEN = 33024;
const SHIELD_HELD = 34001;
const HOME_AFTER_MS = 3000;

/** A duel with another player. Within the clan it is only sparring: the server hears nothing of its end. */
export class ChallengeController extends ModeController {
  /**
   * Set only after the base constructor has returned, so that one can't reach this view yet; the
   * registrations below can.
   */
  override readonly view = new ChallengeView(this, LayerManager.UI_Main);
  private rivalId = '';
  private rivalName = '';
  private isSpar = false;

  constructor() {
    super(GameConst.CHALLENGE_INIT, GameConst.CHALLENGE_INITED);
    const { UI_Popup } = LayerManager;
    App.ViewManager.register(Challenge, this.view);
    App.ViewManager.register(ChallengeInit, new ArenaInitWin(this, UI_Popup));
    App.ViewManager.register(ChallengePass, new ChallengePassWin(this, UI_Popup));
    App.ViewManager.register(ChallengeFail, new ChallengeFailWin(this, UI_Popup));
    this.registerFunc(GameConst.CHALLENGE_SEL_CITY, this.takeGold);
  }

  protected override open(userInfo: UserInfo, rivals: CharRecord[], id: string, name = '', type?: ChallengeType): void {
    this.rivalId = id;
    this.rivalName = name;
    // Only CLAN_SPAR makes a spar: a duel opened without a type is reported like any other.
    this.isSpar = type === ChallengeType.CLAN_SPAR;
    App.ViewManager.open(Challenge, userInfo, GlobalCfg.DUEL_CITY_ID, rivals, name);
  }

  protected override settle(isWon: boolean): void {
    if (this.isSpar) {
      // No answer brings cities here, so the list is empty; the window doesn't use it after a
      // spar.
      this.view.finale.afterwards(() => this.showResult(isWon, []));
      return;
    }
    // The route alone tells who won, as the body holds just the rival's id: a victory goes to
    // city.cityHandler.challengePass.
    const route = `city.cityHandler.${isWon ? 'challengePass' : 'challengeFail'}`;
    this.report(route, { id: this.rivalId }, ({ cities }) => this.showResult(isWon, cities));
  }

  /**
   * The arguments follow the order in which each window's open takes them after its key. A defeat
   * drops the cities and fills two unused places, so that isSpar stays the last one.
   */
  private showResult(isWon: boolean, cities: unknown): void {
    if (isWon) App.ViewManager.openWin(ChallengePass, this.rivalId, cities, this.isSpar);
    else App.ViewManager.openWin(ChallengeFail, false, null, this.isSpar);
  }

  // ---- Gold from a city of the loser, without a look at the map

  private takeGold(city: string): void {
    const { view } = this;
    const place = { name: App.StringUtils.replaceSymbol(this.rivalName), city: nameOf(EntityType.CITY, city) };
    // Whatever comes of the robbery ends here: the text is shown, and three seconds later the way
    // leads home.
    const leaveWith = (text: string) => {
      view.showTip(text);
      const goHome = () => this.leaveTo(GameConst.DISPATCH_TO_HOME);
      after(HOME_AFTER_MS, App.SceneManager.whileHere(goHome));
    };
    const body = { id: this.rivalId, city };
    takeLoot(this, this.userInfo, 'city.cityHandler.challengeBonus', body, {
      // The sum is known only now, so it joins the name and the city here; the shield's text gets
      // those two alone.
      won: (gold) => leaveWith(fillMessage(GOLD_TAKEN, { ...place, wealth: gold })),
      shielded: () => {
        // Nobody waits for the animation: the tip and the time until the way home start along with
        // it.
        void BaseMc.playByTimes(McType.OTHER, 'shield2', stage.width / 2, stage.height / 2, 1, 1, 1);
        leaveWith(fillMessage(SHIELD_HELD, place));
      },
      failed: (code) => leaveWith(view.getGameMsg(code)),
    });
  }
}
