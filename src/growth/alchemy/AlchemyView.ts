/*
 * Draws the furnace screen and turns a held button into a wish to craft. A craft runs through the
 * phases idle, holding, checkAnimation, requesting, alchemyAnimation and result; confirming is a
 * detour from requesting, and rollback leads back to idle. The view asks the server nothing: it
 * sends messages to the controller, which reports back through the methods at the end. Those look
 * at the phase first, so a call that comes too late changes nothing.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { alchemistGrade } from '#display/alchemistGrade';
import { nameOf, shortNumber } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import { cancelTimer, every, type TimerId } from '#engine/timers';
import { tween } from '#engine/tween';
import { BasePanel } from '#framework/BasePanel';
import type { AlchemyRecipe, Preview } from '#growth/alchemy/AlchemyRecipe';
import { Furnace } from '#growth/alchemy/Furnace';
import { HoldButton } from '#growth/alchemy/HoldButton';
import { bestPillOf, familyOf } from '#growth/alchemy/materialPlan';
import { readList, readText, readWhole } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { ItemUtils } from '#rules/ItemUtils';
import { SenseUtils } from '#rules/SenseUtils';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

type Phase =
  'idle' | 'holding' | 'rollback' | 'checkAnimation' | 'requesting' | 'confirming' | 'alchemyAnimation' | 'result';

const HOLD_MS = 1000;
const ROLLBACK_MS = 300;
/**
 * Limits the columns of the list and the herbs put into the furnace. The list itself still gets
 * all of them.
 */
const MOST_HERBS = 4;
/** On paper and on ink. */
const [ENOUGH, TOO_FEW, TOO_LITTLE, COST] = ['#23854C', '#D0402F', '#F2947A', '#FFD98A'];

/** The furnace, and the button that lights it when it is held. */
export class AlchemyView extends BasePanel {
  declare protected _view: ComponentMap['panelAlchemy'];
  protected override background = 'leader_bg';
  protected override standsAtFoot = true;
  private _phase: Phase = 'idle';
  private userInfo!: UserInfo;
  private recipe: AlchemyRecipe = {};
  private preview: Preview = {};
  private result: Answer | null = null;
  private hold!: HoldButton;
  private furnace!: Furnace;
  private senseTimer: TimerId = 0;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelAlchemy');
    this.furnace = new Furnace(this._view.get('cmpFurnace'));
    const button = this._view.get('btnAlchemy');
    // The button reports how far it is filled, and the furnace heats up with it.
    this.hold = new HoldButton(button, (share) => (this.furnace.heat = share));
    button.on('pointerdown', () => this.startHold());
    for (const end of ['pointerup', 'pointerupoutside']) button.on(end, () => this.endHold());
    this._view.get('btnBack').onTap = () => this.applyFunc(GameConst.ALCHEMY_TO_LEADER);
  }

  override open(userInfo: UserInfo, recipe: AlchemyRecipe): void {
    super.open();
    // Fills the private fields of the same names, so renaming a field means changing this line
    // too.
    Object.assign(this, { userInfo, recipe });
    const avatar = this._view.get('cmpAvatar');
    UIUtils.setEntryAvatar(avatar, userInfo);
    UIUtils.refreshEntryAvatarTip(avatar, userInfo);
    this.refreshCurrencyBar();
    this.resetUI();
    this.showPreview(recipe.preview ?? {});
    // Has to follow showPreview, because the herbs are read from the preview that it stores.
    this.furnace.start(this.herbs.slice(0, MOST_HERBS).map(({ itemId }) => readText(itemId)));
    // Draws the sense anew each second, so that changes in the user data show without a message.
    this.senseTimer = every(1000, () => this.showSense());
    // Comes last, since the controller may at once put its question for consent over the screen.
    this.applyFunc(GameConst.ALCHEMY_INITED);
  }

  override close(...args: unknown[]): void {
    cancelTimer(this.senseTimer);
    this.resetUI();
    this.furnace.stop();
    super.close(...args);
  }

  refreshCurrencyBar(): void {
    UIUtils.setCurrency(this._view.get('cmpCurrency'), this.userInfo.gold, this.userInfo.diamond);
  }

  // ---- What a craft takes and may bring

  private get herbs() {
    // The preview's herbs go first, even when that list is empty; the recipe's own items serve
    // only while the preview names none.
    return readList(this.preview.herbs ?? this.recipe.items);
  }

  showPreview(preview: Preview): void {
    this.preview = preview;
    const { materialPlan } = preview;
    const best = materialPlan ? bestPillOf(materialPlan) : '';
    const recipeName = nameOf(EntityType.RECIPE, this.recipeId);
    // Without a best pill the heading is the name of the recipe, less the ending 丹方.
    this._view.get('txtName').text = familyOf(best) || recipeName.replace(/丹方$/, '');
    const quality = readWhole(ItemUtils.getVal(EntityType.PILL, readText(materialPlan?.maxPillId), 'quality'), 1, 10);
    this._view.get('imgBest').visible = !!best;
    this._view.get('imgBest').src = `nameStrip${quality}`;
    this._view.get('txtBest').text = best && `最高 [color=${UIUtils.getQualityColorStr(quality)}]${best}[/color]`;
    this.showHerbs();
    this.showSense();
    this.showGrade();
  }

  private showHerbs(): void {
    const { herbs } = this;
    // The stock is known only from a preview. With it, 4 owned of 5 needed reads 4/5 with a red 4;
    // without it the cell says just ×5.
    const isKnown = !!this.preview.herbs;
    const list = this._view.get('listHerb');
    // Between 1 and 4 columns: no herb still gives 1, six herbs give 4.
    list.columns = Math.max(1, Math.min(MOST_HERBS, herbs.length));
    list.showRows('alchemyHerb', herbs, (cell, { itemId, val, has, quality }) => {
      const id = readText(itemId);
      const [needed, owned, grade] = [toNumber(val), toNumber(has), readWhole(quality, 1, 4)];
      cell.icon = id;
      UIUtils.setQualityBg(cell.get('bg'), grade);
      cell.get('txtQuality').text = UIUtils.getHerbQualityName(grade);
      cell.get('txtName').text = nameOf(EntityType.HERB, id);
      const color = owned < needed ? TOO_FEW : ENOUGH;
      cell.get('txtVal').text = isKnown ? `[color=${color}]${shortNumber(owned)}[/color]/${needed}` : `×${needed}`;
    });
  }

  private showSense(): void {
    const { sense, senseCurrent } = this.userInfo;
    const parts = this._view.get('cmpSense');
    // At least 1, so that the bar has a range even when the user has no sense at all.
    Object.assign(parts.get('progVal'), { max: Math.max(1, sense), value: senseCurrent });
    parts.get('progVal').title = SenseUtils.format(this.userInfo);
    const cost = toNumber(this.preview.senseCost);
    // The colour is only a warning: startHold doesn't look at the cost, and the refusal comes from
    // the server.
    const color = cost > senseCurrent ? TOO_LITTLE : COST;
    parts.get('txtVal').text = cost ? `消耗 [color=${color}]${cost}[/color]` : '';
  }

  private showGrade(): void {
    const { name, progress, needed } = alchemistGrade(this.userInfo);
    const parts = this._view.get('cmpGrade');
    Object.assign(parts.get('progVal'), { max: Math.max(1, needed), value: progress });
    parts.get('progVal').title = `${progress}/${needed}`;
    parts.get('txtVal').text = name;
  }

  // ---- The button

  private get recipeId(): string {
    return readText(this.recipe.itemId);
  }

  private startHold(): void {
    if (this._phase !== 'idle' || !this.recipeId) return;
    // Set without enter, which would disable the button while the finger is still on it.
    this._phase = 'holding';
    tween(this.hold)
      .to({ value: 100 }, HOLD_MS)
      .call(() => this.check());
  }

  private endHold(): void {
    // Once the ring is full the phase has moved on, and letting go no longer takes the craft back.
    if (this._phase === 'holding') this.rollBack();
  }

  private check(): void {
    this.enter('checkAnimation');
    this.hold.flash(() => {
      // The button is already locked by checkAnimation, so only the phase changes. It must do so
      // before the message, because the answer is taken only while requesting.
      this._phase = 'requesting';
      this.applyFunc(GameConst.ALCHEMY_CRAFT, this.recipeId);
    });
  }

  private rollBack(): void {
    // Ends the filling first, or two tweens would pull the value in opposite directions.
    this.hold.stop();
    this.enter('rollback');
    tween(this.hold)
      .to({ value: 0 }, ROLLBACK_MS)
      .call(() => this.resetUI());
  }

  /** The button works while nothing is under way. */
  private enter(phase: Phase): void {
    this._phase = phase;
    this._view.get('btnAlchemy').enabled = phase === 'idle';
  }

  private resetUI(withRollback = false): void {
    this.hold.stop();
    this.furnace.rest();
    this.result = null;
    // Rolls back only when there is something to roll back. rollBack ends by calling this method
    // without the flag, which sets the value to 0 and frees the button.
    if (withRollback && this.hold.value > 0) {
      this.rollBack();
      return;
    }
    this.hold.value = 0;
    this.enter('idle');
  }

  // ---- For the controller. What doesn't fit the phase changes nothing and gives false.

  onCraftResult(answer?: Answer): void {
    if (this._phase !== 'requesting') return;
    if (!answer || answer.error) {
      // A code brings its own tip. Without one the network tip shows, unless connection is set.
      if (answer?.code) this.showTipByCode(answer.code);
      else if (!answer?.connection) this.showTip('网络连接异常，请稍后重试。');
      this.resetUI(true);
      return;
    }
    // Kept until the furnace is done, as the controller gets it for the result window only then.
    this.result = answer;
    this.enter('alchemyAnimation');
    this.furnace.brew(() => {
      this._phase = 'result';
      this.applyFunc(GameConst.ALCHEMY_SHOW_RESULT, this.result!);
    });
  }

  onCraftConfirmationRequired(): boolean {
    return this.move('requesting', 'confirming');
  }

  continueCraftAfterConfirmation(): boolean {
    return this.move('confirming', 'requesting');
  }

  cancelCraftConfirmation(again: boolean): void {
    if (this._phase !== 'confirming') return;
    // A repeat was begun from a result and goes back to that phase; a craft from the button lets
    // its ring sink.
    if (again) {
      this._phase = 'result';
      this._view.get('btnAlchemy').enabled = true;
    } else this.resetUI(true);
  }

  craftAgain(): boolean {
    // Idle counts too: a refused repeat puts the view back to idle while the last result is still
    // open, and the player may try again from there.
    if (!this.recipeId || (this._phase !== 'result' && this._phase !== 'idle')) return false;
    // Clears the ring and the old result, and ends in idle, so requesting has to be set after it.
    this.resetUI();
    this.enter('requesting');
    this.applyFunc(GameConst.ALCHEMY_CRAFT, this.recipeId, true);
    return true;
  }

  /**
   * Changes the phase only from the expected one, so a second call for the same step gives false.
   */
  private move(from: Phase, to: Phase): boolean {
    if (this._phase !== from) return false;
    this.enter(to);
    return true;
  }
}
