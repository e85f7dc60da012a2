/*
 * Takes a craft from the player's wish to its result, between the view, the server and the
 * windows. craft opens an attempt and requestCraft sends it; the answer either settles it or leads
 * to a question for consent, whose yes sends the same attempt again. _activeCraftAttemptId names
 * the attempt under way, and callbacks compare their own with it, so one that was left behind
 * can't disturb its successor. What the craft has changed in the user data is booked apart from
 * this, for late answers too.
 */
import { ConfirmWin } from '#common/ConfirmWin';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import { AlchemyBonusWin } from '#growth/alchemy/AlchemyBonusWin';
import type { AlchemyRecipe, Preview } from '#growth/alchemy/AlchemyRecipe';
import { AlchemyView } from '#growth/alchemy/AlchemyView';
import { buildMaterialConfirmMessage, type MaterialPlan } from '#growth/alchemy/materialPlan';
import { readText } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { Freshness } from '#net/Freshness';
import { type SenseAnswer, SenseUtils } from '#rules/SenseUtils';
import { toNumber } from '#rules/toNumber';

const MOST_GRADES = 9;

/** A craft that the player has begun. */
interface Attempt {
  id: number;
  recipeId: string;
  /** Whether it was begun from the window of the last result. */
  again: boolean;
}

/** Pills from herbs. One craft is under way at a time; it ends with its answer, or when the player leaves the furnace. */
export class AlchemyController extends BaseController {
  readonly view = new AlchemyView(this, LayerManager.UI_Main);
  private _userInfo!: UserInfo;
  private _recipe: AlchemyRecipe = {};
  /**
   * Only counts up, also across visits, so a forgotten attempt can't match a later one. The first
   * id is 1, which leaves 0 free to mean that no craft is under way.
   */
  private _craftAttemptSeq = 0;
  private _activeCraftAttemptId = 0;
  /** The consent that was given on entering. It serves the first craft only. */
  private _confirmedMaterialPlanToken = '';
  private readonly freshness = new Freshness();

  constructor() {
    super();
    App.ViewManager.register(ViewConst.Alchemy, this.view);
    this.addWindows([
      [ViewConst.AlchemyBonus, AlchemyBonusWin],
      [ViewConst.AlchemyMaterialConfirm, ConfirmWin],
    ]);
    this.registerFunc(GameConst.ALCHEMY_INIT, this.viewInit);
    this.registerFunc(GameConst.ALCHEMY_INITED, this.inited);
    this.registerFunc(GameConst.ALCHEMY_CRAFT, this.craft);
    this.registerFunc(GameConst.ALCHEMY_SHOW_RESULT, this.showResult);
    this.registerFunc(GameConst.ALCHEMY_TO_LEADER, this.toLeader);
    this.registerFunc(GameConst.ALCHEMY_TO_AGAIN, this.toAgain);
    this.registerFunc(GameConst.COMMON_REFRESH_CURRENCY, this.view.refreshCurrencyBar, this.view);
  }

  private viewInit(userInfo: UserInfo, recipe: AlchemyRecipe): void {
    this._userInfo = userInfo;
    this._recipe = recipe;
    // Who has left through the shop may have left a craft behind.
    this.forgetCraft();
    App.ViewManager.open(ViewConst.Alchemy, userInfo, recipe);
  }

  /**
   * The view calls this once it has drawn itself. Refusing leads back to the leader; agreeing only
   * stores the token, which goes out with the first hold.
   */
  private inited(): void {
    const plan = this._recipe.preview?.materialPlan;
    const token = readText(plan?.token);
    if (plan?.isMixed !== true || !token) return;
    this.askConsent(
      plan,
      () => {
        App.ViewManager.close(ViewConst.AlchemyMaterialConfirm);
        this._confirmedMaterialPlanToken = token;
      },
      () => this.toLeader(),
    );
  }

  private askConsent(plan: MaterialPlan, confirm: () => void, cancel: () => void): void {
    const key = ViewConst.AlchemyMaterialConfirm;
    const options = { cancelBtnTitle: this.view.getGameUI('common', 'cancel'), cancelCallback: cancel };
    this.view.showConfirmWinEx(key, '炼制', buildMaterialConfirmMessage(plan), confirm, this, options);
  }

  // ---- Crafts

  private craft(recipeId: string, again = false): void {
    // While an attempt is active a further wish is dropped, not queued.
    if (!recipeId || this._activeCraftAttemptId) return;
    this._activeCraftAttemptId = ++this._craftAttemptSeq;
    // A repeat from the result window sends no stored consent. The token is cleared either way
    // before the question goes out, so it can't be sent twice.
    const token = again ? '' : this._confirmedMaterialPlanToken;
    this._confirmedMaterialPlanToken = '';
    this.requestCraft({ id: this._activeCraftAttemptId, recipeId, again }, token);
  }

  private isActive({ id }: Attempt): boolean {
    return id === this._activeCraftAttemptId;
  }

  private requestCraft(attempt: Attempt, materialPlanToken: string): void {
    const take = (answer: Answer) => this.takeAnswer(attempt, answer);
    const { recipeId } = attempt;
    this.ask(
      'bag.bagHandler.alchemy',
      { recipeId, materialPlanToken },
      {
        book: (answer) => this.learn(answer),
        // An attempt that is still active goes on through takeAnswer; one that has already ended
        // may only show its pill.
        show: (answer) => (this.isActive(attempt) ? take(answer) : this.showLate(answer)),
        refuse: take,
        // The herbs may be used up: the preview tells, also at the end of an active craft.
        recover: () => this.isActive(attempt) || this.refreshPreview(),
        // Becomes an error without a code, so that the attempt ends; left active, it would block
        // the next hold. connection goes along because the view shows no network tip when it is
        // set.
        reload: ({ connection }) => take({ error: true, connection }),
      },
    );
  }

  /** Silence has ended the craft. */
  private showLate(answer: Answer): void {
    // When a newer craft is under way, the old pill opens no window over it. The herbs are asked
    // for in both cases.
    if (!this._activeCraftAttemptId) this.showResult(answer);
    this.refreshPreview();
  }

  private takeAnswer(attempt: Attempt, answer: Answer): void {
    if (!this.isActive(attempt)) return;
    SenseUtils.applySnapshot(this._userInfo, answer as SenseAnswer);
    // The request for consent can arrive as an error too, so it has to be looked at before settle,
    // which would show it as a failure.
    if (answer.confirmationRequired === true) this.showMaterialConfirm(attempt, answer);
    else this.settle(attempt, answer);
  }

  private settle({ again }: Attempt, answer: Answer): void {
    // The id is released before the view goes back to idle, or craft would drop the next wish.
    this._activeCraftAttemptId = 0;
    App.ViewManager.close(ViewConst.AlchemyMaterialConfirm);
    // A repeat with an outcome closes the old result, since a new window follows after the
    // brewing. A refused one leaves it open with its buttons freed.
    if (again && !answer.error) App.ViewManager.close(ViewConst.AlchemyBonus);
    else if (again) this.freeAgain();
    this.view.onCraftResult(answer);
    this.refreshPreview();
  }

  /** The craft has taken sense and made the alchemist wiser, also when he has left the furnace. */
  private learn(answer: Answer): void {
    SenseUtils.applySnapshot(this._userInfo, answer as SenseAnswer);
    this.takeGrade(answer);
    if (!App.ViewManager.isShow(ViewConst.Leader)) return;
    this.applyControllerFunc(ControllerConst.Leader, GameConst.LEADER_REFRESH_SENSE);
  }

  private takeGrade(answer: Answer): void {
    const { alchemist } = answer;
    // Freshness decides whether this answer may still change the alchemist. It is asked only when
    // there is something to take.
    if (!alchemist?.after || !this.freshness.takes('alchemist', answer)) return;
    const { lv, progress } = alchemist.after;
    // What is missing or unreadable becomes NaN, and comparisons with NaN are false, so that field
    // stays as it was. A progress of 2.5 becomes 2, while a grade of 10 is refused without holding
    // up the other two.
    const [grade, done, needed] = [lv, progress, alchemist.nextRequired].map((value) =>
      Math.floor(toNumber(value, Number.NaN)),
    );
    const { _userInfo } = this;
    if (grade >= 1 && grade <= MOST_GRADES) _userInfo.alchemyLv = grade;
    if (done >= 0) _userInfo.alchemyProgress = done;
    if (needed >= 0) _userInfo.alchemyNextRequired = needed;
  }

  private freeAgain(): void {
    App.ViewManager.getShown<AlchemyBonusWin>(ViewConst.AlchemyBonus)?.setAgainPending(false);
  }

  /** What is left for the next craft. */
  private refreshPreview(): void {
    const recipeId = readText(this._recipe.itemId);
    this.ask(
      'bag.bagHandler.alchemyInfo',
      { recipeId },
      {
        book: (answer) => SenseUtils.applySnapshot(this._userInfo, answer as SenseAnswer),
        show: (answer) => this.view.showPreview(answer as Preview),
        // No tip for a failed preview: the player has asked for nothing, and the old one stays on
        // screen.
        refuse: () => {},
        anew: true,
      },
    );
  }

  private showMaterialConfirm(attempt: Attempt, answer: Answer): void {
    const plan = answer.materialPlan as MaterialPlan | undefined;
    const token = readText(plan?.token);
    // The call to the view has to come last, because it moves the phase to confirming. Made before
    // the token is checked, it would leave onCraftResult below without effect, as that takes an
    // answer only while requesting.
    if (!plan || !token || !this.view.onCraftConfirmationRequired()) {
      this._activeCraftAttemptId = 0;
      if (attempt.again) this.freeAgain();
      this.view.onCraftResult(answer);
      return;
    }
    this.askConsent(
      plan,
      () => this.agree(attempt, token),
      () => this.decline(attempt),
    );
  }

  private agree(attempt: Attempt, token: string): void {
    if (!this.isActive(attempt)) return;
    App.ViewManager.close(ViewConst.AlchemyMaterialConfirm);
    // The view must be requesting again before the question is repeated, or it would ignore the
    // answer. The attempt keeps its id, so it is still the active one.
    if (this.view.continueCraftAfterConfirmation()) {
      this.requestCraft(attempt, token);
      return;
    }
    // The view is no longer waiting for consent, so the attempt ends here unsent.
    this._activeCraftAttemptId = 0;
    if (attempt.again) this.freeAgain();
  }

  private decline(attempt: Attempt): void {
    if (!this.isActive(attempt)) return;
    this._activeCraftAttemptId = 0;
    this.view.cancelCraftConfirmation(attempt.again);
    if (attempt.again) this.freeAgain();
    this.toLeader();
  }

  // ---- The result, and ways on

  private showResult(answer: Answer): void {
    App.ViewManager.openWin(ViewConst.AlchemyBonus, answer);
  }

  private toAgain(): void {
    const win = App.ViewManager.getShown<AlchemyBonusWin>(ViewConst.AlchemyBonus);
    // craftAgain starts the craft itself and gives false when recipe or phase don't allow it; then
    // the buttons stay free.
    if (win && this.view.craftAgain()) win.setAgainPending(true);
  }

  private toLeader(): void {
    // Forgetting comes first, so that an answer still on its way finds its attempt ended.
    this.forgetCraft();
    App.ViewManager.close(ViewConst.AlchemyMaterialConfirm);
    App.ViewManager.close(ViewConst.AlchemyBonus);
    this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_LEADER);
  }

  /**
   * This doesn't call back a question already sent. Its answer may still come, and learn books it.
   */
  private forgetCraft(): void {
    this._activeCraftAttemptId = 0;
    this._confirmedMaterialPlanToken = '';
  }
}
