/*
 * Joins the messages of the leader's screen to the code that answers them: the constructor ties
 * each id to a method here, to the view or to the break. LEADER_INIT stores the player's record
 * and opens the view, which sends LEADER_INITED from its own open. The record is shared by
 * controller, view and break, so news is written into it first and the view then draws from it.
 * Updates from the server reach the view only while it is shown.
 */
import { BreakRstWin } from '#common/BreakRstWin';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { NewbieStepType } from '#consts/NewbieStepType';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import { tellGuide } from '#framework/tellGuide';
import { LeaderBuffWin } from '#growth/leader/LeaderBuffWin';
import { LeaderView } from '#growth/leader/LeaderView';
import { LevelBreak } from '#growth/leader/LevelBreak';
import { readText } from '#model/readRecord';
import type { SpineSprite } from '#model/SpineSprite';
import type { UserInfo } from '#model/UserInfo';
import { type Answer, failureCode } from '#net/Answer';
import { breakKindOf, canBreakCultivation, raiseCultivation } from '#rules/cultivation';
import type { Abilities } from '#rules/leaderAbilities';
import { loadPicture, preparePictures } from '#ui/pictures';

const lookedAt = [
  ViewConst.CommonSkills,
  ViewConst.CommonAmulets,
  ViewConst.CommonSkillUpgrade,
  ViewConst.CommonAmuletInfo,
  ViewConst.CommonAmuletUpgrade,
  ViewConst.CommonAmuletUpgradeRst,
];

/** The leader's cultivation, and the ways to all else that makes him stronger. */
export class LeaderController extends BaseController {
  userInfo!: UserInfo;
  readonly view = new LeaderView(this, LayerManager.UI_Main);

  private readonly levelBreak = new LevelBreak(this);

  constructor() {
    super();
    const { view } = this;
    App.ViewManager.register(ViewConst.Leader, view);
    this.addWindows([
      [ViewConst.LeaderBuff, LeaderBuffWin],
      [ViewConst.LeaderBreakRst, BreakRstWin],
    ]);

    this.registerFunc(GameConst.LEADER_INIT, this.viewInit);
    this.registerFunc(GameConst.LEADER_INITED, this.inited);
    // The handler is passed unbound, so the object it belongs to goes along as the third argument;
    // the view's methods below need the same.
    this.registerFunc(GameConst.LEADER_BREAK, this.levelBreak.start, this.levelBreak);
    this.registerFunc(GameConst.LEADER_SHOW_BREAK_RST, this.showBreakRst);
    this.registerFunc(GameConst.LEADER_REFRESH_CULT, this.refreshCult);
    this.registerFunc(GameConst.LEADER_REFRESH_SENSE, view.refreshSense, view);
    this.registerFunc(GameConst.LEADER_SHOW_BUFF, this.showBuff);
    this.registerFunc(GameConst.LEADER_SHOW_RECIPE, this.showRecipe);
    this.registerFunc(GameConst.COMMON_REFRESH_PILL_TIME, view.refreshPillTime, view);
    this.registerFunc(GameConst.COMMON_REFRESH_CURRENCY, view.showCurrency, view);
    this.registerFunc(GameConst.COMMON_REFRESH_TOTAL, view.refreshPower, view);
    this.registerFunc(GameConst.COMMON_REFRESH_NAME, view.refreshName, view);
    this.registerFunc(GameConst.COMMON_REFRESH_AVATAR_TIP, view.refreshBottomEntryTips, view);
    this.registerFunc(GameConst.COMMON_SET_BOTTOM_ENTRY, view.setBottomEntry, view);
  }

  /** While the player is there. */
  get shownView(): LeaderView | null {
    return App.ViewManager.getShown<LeaderView>(ViewConst.Leader);
  }

  override onAccountChange(): void {
    super.onAccountChange();
    // Drops the request ids, the attempt and the unclear level, so that a break of the former
    // account isn't recovered for the next one.
    this.levelBreak.forget();
    this.view.forgetPill();
  }

  /** After a long absence the next level waits already. */
  showBreakRst(toLv: number, gains: Abilities, before: Abilities): void {
    const { userInfo } = this;
    // The kind is that of the level to come: at level 5 it asks about 6. A tribulation offers no
    // going on from here, because start leads to the realm instead of asking the server.
    const hasNext = canBreakCultivation(userInfo) && breakKindOf(userInfo.lv + 1) !== 'tribulation';
    // Meanwhile the server may have made it by itself.
    const goOn = () => canBreakCultivation(userInfo) && this.applyFunc(GameConst.LEADER_BREAK);
    App.ViewManager.openWin(ViewConst.LeaderBreakRst, userInfo, toLv, gains, before, hasNext ? { goOn } : {});
  }

  private viewInit(userInfo: UserInfo, figure: SpineSprite | null): void {
    // Must come before open: the handler of LEADER_INITED and recover both read the record from
    // here.
    this.userInfo = userInfo;
    App.ViewManager.open(ViewConst.Leader, userInfo, figure);
    // A request may still run from an earlier visit. The break tells only a shown view of its
    // state, so a view that opens meanwhile learns it here.
    this.view.restBreak(this.levelBreak.isRunning);
    this.levelBreak.recover();
  }

  private inited(): void {
    tellGuide(NewbieStepType.SCENE, SceneConsts.Leader);
    this.prepareLists();
  }

  /** What lists of skills and amulets are made of comes while he still looks at his practice. */
  private prepareLists(): void {
    App.ViewManager.prepare(...lookedAt);
    const { leader, amulet } = this.userInfo;
    preparePictures(() => {
      // Without a leader only the amulet is left, and an empty place is skipped.
      for (const treasure of [...(leader?.skills ?? []), amulet]) {
        if (treasure) void loadPicture(readText(treasure.itemId));
      }
    });
  }

  /**
   * The record is raised even when the view isn't shown. Recover comes last because it compares
   * levels: if the break from 7 is unclear and the record now says 8, it asks the server again.
   */
  private refreshCult(oldExp: number, exp: unknown, lv: unknown, afterBreak = false): void {
    raiseCultivation(this.userInfo, { lv, exp });
    if (afterBreak) this.shownView?.refreshAfterBreak(oldExp);
    else this.shownView?.refreshCult(oldExp);
    this.levelBreak.recover();
  }

  private showBuff(): void {
    App.ViewManager.openWin(ViewConst.LeaderBuff, this.userInfo);
  }

  /** The recipes that the player owns. */
  private showRecipe(): void {
    // Noted before the question and checked when the answer is there, so a late answer opens the
    // window only if it is still wanted.
    const isWanted = App.ViewManager.want(ViewConst.LeaderRecipe);
    const refuse = (answer: Answer) => this.view.showTipByCode(failureCode(answer));
    const show = (answer: Answer) => {
      // An answer without a list of items counts as a refusal.
      if (!Array.isArray(answer.items)) {
        refuse(answer);
        return;
      }
      // Empty entries are passed over. The window opens even if no recipe is found, and gets the
      // whole bag as well.
      const recipes = answer.items.filter((item) => item?.type === EntityType.RECIPE);
      if (isWanted()) App.ViewManager.openWin(ViewConst.LeaderRecipe, recipes, answer.items);
    };
    this.ask('bag.bagHandler.getPlayerBagItems', {}, { show, refuse });
  }
}
