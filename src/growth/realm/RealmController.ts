/*
 * Routes a realm break between the screen, the `Breakthrough` in `way` that tracks the attempt,
 * and the player's profile. REALM_INIT stores the profile and opens the screen, which answers with
 * REALM_INITED and so starts `way.begin`. From then on the screen asks to prepare or settle
 * through the registered functions, and the outcome comes back through `book` and the result
 * windows. `book` and `showBreakRst` read `userInfo`, so REALM_INIT has to have run before them.
 */
import { AlertWin } from '#common/AlertWin';
import { BreakRstWin } from '#common/BreakRstWin';
import { ConfirmWin } from '#common/ConfirmWin';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import { BreakFailWin } from '#growth/realm/BreakFailWin';
import { Breakthrough } from '#growth/realm/Breakthrough';
import { boltsOf, RealmBreakMessageFormatter } from '#growth/realm/RealmBreakMessageFormatter';
import { RealmView } from '#growth/realm/RealmView';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { takeBreak } from '#rules/cultivation';
import { showPowerChange } from '#rules/grow';
import { type Abilities, getAbilityDelta, getLeaderAbilityValues, mapAbilities } from '#rules/leaderAbilities';
import { takeLeader } from '#rules/leaderNews';
import { toNumber } from '#rules/toNumber';
import { UserinfoUtils } from '#rules/UserinfoUtils';

/** The break into another realm, through the storm. */
export class RealmController extends BaseController {
  userInfo!: UserInfo;
  readonly view = new RealmView(this, LayerManager.UI_Main);
  private readonly way = new Breakthrough(this);

  constructor() {
    super();
    App.ViewManager.register(ViewConst.Realm, this.view);
    this.addWindows([
      [ViewConst.RealmBreakRst, BreakRstWin],
      [ViewConst.RealmBreakFail, BreakFailWin],
      [ViewConst.RealmBreakConfirm, ConfirmWin],
      [ViewConst.RealmBreakPillMissingAlert, AlertWin],
    ]);
    const { way } = this;
    this.registerFunc(GameConst.REALM_INIT, this.viewInit);
    this.registerFunc(GameConst.REALM_INITED, way.begin, way);
    this.registerFunc(GameConst.REALM_TO_HOME, this.toLeader);
    this.registerFunc(GameConst.REALM_START_BREAK, way.prepare, way);
    // The wrappers here and in the next line pass on only what they name: `settle` gets no
    // arguments, and `showBreakRst` gets the answer alone, so its `before` falls back to zeros.
    this.registerFunc(GameConst.REALM_SETTLE_BREAK, () => way.settle());
    this.registerFunc(GameConst.REALM_SHOW_BREAK_RST, (answer) => this.showBreakRst(answer));
    this.registerFunc(GameConst.REALM_SHOW_BREAK_FAIL, this.showBreakFail);
    this.registerFunc(GameConst.REALM_CLOSE_REQUEST, this.closeRequested);
    this.registerFunc(GameConst.REALM_TO_SHOP, this.toShop);
    this.registerFunc(GameConst.COMMON_REFRESH_CURRENCY, this.view.showCurrency, this.view);
  }

  get isHere(): boolean {
    return App.ViewManager.isShow(ViewConst.Realm);
  }

  /** Called when the player is signed in again after a lost connection. */
  resetAfterReconnect(): void {
    this.way.reset();
  }

  override onAccountChange(): void {
    super.onAccountChange();
    this.way.forget();
  }

  private viewInit(userInfo: UserInfo): void {
    this.userInfo = userInfo;
    // This has to precede the opening, because the view fires REALM_INITED while it opens and that
    // leads straight to `way.begin`.
    this.way.enter();
    App.ViewManager.open(ViewConst.Realm, userInfo);
  }

  // ---- Ways out

  toLeader(): void {
    this.leave();
    this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_LEADER);
  }

  private toShop(pillId?: string): void {
    if (!pillId) {
      this.toLeader();
      return;
    }
    this.leave();
    this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_SHOP, EntityType.PILL, undefined, pillId);
  }

  /** The screen itself stays until the next one is there. */
  private leave(): void {
    this.way.leave();
    // Stopping also marks the playback as settled, so no timer or clip that is still pending can
    // ask for a settlement after the player has left.
    this.view.stopBreakPlaybackForSettle();
    App.ViewManager.close(ViewConst.RealmBreakConfirm);
    App.ViewManager.close(ViewConst.RealmBreakPillMissingAlert);
  }

  /** A storm that has begun is settled as the server has decided, played to its end or not. */
  private closeRequested(): void {
    // During SETTLING the request is dropped, since a settlement is already under way. In a begun
    // storm the view is stopped first, which blocks its own `settleBreak` and leaves the call
    // below as the one that settles.
    const { state } = this.way;
    if (state === 'SETTLING') return;
    if (state === 'PLAYING' || state === 'PREPARED') {
      this.view.stopBreakPlaybackForSettle();
      this.way.settle();
    } else this.toLeader();
  }

  // ---- The result

  /** Brings the outcome into the profile, wherever the player is. */
  book(answer: Answer, oldTotal: number): void {
    const { userInfo } = this;
    const { lv, toLv, exp, sense, leader, total } = answer;
    // The new level is `lv`, or `toLv` if the answer has no `lv`.
    takeBreak(userInfo, { lv: lv ?? toLv, exp, sense }, answer);
    // The total has three sources, in this order: the leader in the answer, the answer's own
    // total, a fresh sum. A total that reads as 0 keeps the old one, so 0 against a stored 5000
    // leaves 5000.
    if (leader) takeLeader(userInfo, answer);
    else if (total !== undefined) userInfo.total = toNumber(total) || userInfo.total;
    else UserinfoUtils.refreshSums(userInfo);
    this.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_REFRESH_TOTAL, userInfo.total);
    showPowerChange(userInfo, oldTotal);
  }

  showBreakRst(answer: Answer, before: Abilities = mapAbilities(() => 0)): void {
    const { userInfo } = this;
    const { addProps, toLv, lv, passCount, senseAdd, senseBefore } = answer;
    const given = mapAbilities((name) => toNumber(addProps?.[name]));
    const grown = getAbilityDelta(before, getLeaderAbilityValues(userInfo.leader));
    // The answer's own figures win as soon as `addProps` names one known ability, even with the
    // value 0. Otherwise the gain is the difference between `before` and the leader as he stands
    // now, so the answer must be booked before this runs.
    const gains = Object.keys(given).some((name) => name in (addProps ?? {})) ? given : grown;
    this.view.clearSky();
    App.ViewManager.openWin(ViewConst.RealmBreakRst, userInfo, toNumber(toLv ?? lv), gains, before, {
      title: RealmBreakMessageFormatter.resultTitle(passCount),
      passCount: boltsOf(passCount),
      senseAdd,
      beforeSense: senseBefore,
      closeCallback: this.toLeader,
      closeCallbackObj: this,
    });
  }

  /**
   * Unlike the success path this doesn't clear the sky, so the leader stays on the summit while
   * the window is open.
   */
  showBreakFail(answer: Answer): void {
    App.ViewManager.openWin(ViewConst.RealmBreakFail, answer, this.toLeader, this);
  }
}
