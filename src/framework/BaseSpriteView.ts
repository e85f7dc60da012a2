import { Container, type DestroyOptions, type FederatedPointerEvent } from 'pixi.js';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { Gender } from '#consts/Gender';
import { GlobalCfg } from '#consts/GlobalCfg';
import { isOnStage, stage } from '#engine/Stage';
import { cancelTimer, type TimerId } from '#engine/timers';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import type { BaseController } from '#framework/BaseController';
import type { BaseSpriteLayer } from '#framework/BaseSpriteLayer';
import { type PreviewMessage, showChatPreview } from '#framework/chatPreview';
import { EasyTip } from '#framework/EasyTip';
import { LangResService } from '#framework/LangResService';
import { Log } from '#framework/Log';
import { countLevels, countToLevel, levelOf, showLevel } from '#framework/levelBar';
import type { Handler } from '#framework/Messages';
import { Shade } from '#framework/Shade';
import { createSkillPopUp } from '#framework/skillPopUp';
import { tellHowToClose } from '#framework/tellHowToClose';
import { WindowEffects } from '#framework/WindowEffects';
import type { UIComponent } from '#ui/UIComponent';
import { PACKAGE_ADDRESS, UIImage } from '#ui/UIImage';
import type { TapHandler, UINode } from '#ui/UINode';
import type { UIProgressBar } from '#ui/UIProgressBar';
import { UIText } from '#ui/UIText';
import { UITextInput } from '#ui/UITextInput';
import { uiConfig } from '#ui/uiConfig';

type Callback = (...args: never[]) => void;
type TapGuard = (event: FederatedPointerEvent) => boolean;

const COUNTED_CURRENCY = 10_000;
/** Two full shades would leave nothing to see. */
const SECOND_SHADE = 0.65;
const genderPictures: Record<Gender, string> = {
  [Gender.MALE]: 'male',
  [Gender.FEMALE]: 'female',
  [Gender.UNKNOWN]: 'Q',
};

/** What a confirmation takes beyond its first button. */
export interface ConfirmOptions {
  cancelBtnTitle?: string;
  cancelCallback?: Callback;
  cancelThisObj?: unknown;
  cancelArgs?: unknown[];
  autoCancelSeconds?: number;
}

/** How `ConfirmWin` tells options from an extra argument. */
export interface MarkedConfirmOptions extends ConfirmOptions {
  __confirmOptions: true;
}

/** Base of every screen and window. The view registry calls its hooks; a view that overrides one calls the base first. */
export abstract class BaseSpriteView extends Container {
  /** The view's component of the screen package. */
  protected _view: UIComponent | null = null;
  /** What the player can go on with while it opens: all, if it only tells him something by the way. */
  readonly steady: Container[] = [];
  /** How much it dims the screen, and a window that lies below. */
  protected readonly firstShade: number = uiConfig.modalAlpha;
  protected readonly secondShade: number = SECOND_SHADE;

  private _resources: string[] | null = null;
  private _isInit = false;
  private _modalWaitPane: Shade | null = null;
  private _clickOutsideCloseTarget: Container | null = null;
  private _clickOutsideCloseHandler: TapHandler | null = null;
  private _clickOutsideCloseGuard: TapGuard | null = null;
  private _tip: EasyTip | null = null;
  private _popWin: UIComponent | null = null;

  constructor(
    protected _controller: BaseController,
    private _myParent: BaseSpriteLayer,
  ) {
    super({ eventMode: 'passive' });
  }

  get myParent(): BaseSpriteLayer {
    return this._myParent;
  }

  get isInit(): boolean {
    return this._isInit;
  }

  isShow(): boolean {
    return this.visible && isOnStage(this);
  }

  setResources(keys: string[]): void {
    this._resources = keys;
  }

  applyFunc<Id extends number>(id: Id, ...args: Parameters<Handler<Id>>): ReturnType<Handler<Id>> | undefined {
    return this._controller.applyFunc(id, ...args);
  }

  applyControllerFunc<Id extends number>(
    key: number,
    id: Id,
    ...args: Parameters<Handler<Id>>
  ): ReturnType<Handler<Id>> | null | undefined {
    return this._controller.applyControllerFunc(key, id, ...args);
  }

  addToParent(): void {
    this._myParent.addChild(this);
  }

  // ---- Hooks

  /** Before the first opening. */
  initUI(): void {
    this._isInit = true;
  }

  /** Before every opening. */
  initData(): void {}

  open(..._args: unknown[]): void {}

  close(..._args: unknown[]): void {
    this.disableClickOutsideClose();
  }

  onResize(): void {}

  /** The connection is back after a loss, which may have cost answers: a view that shows asks again for what it shows. */
  onReconnect(): void {}

  override destroy(options?: DestroyOptions): void {
    this.disableClickOutsideClose();
    Object.assign(this, { _controller: null, _myParent: null, _resources: null });
    super.destroy(options);
  }

  /** Loads the view's own resources, if it names any, and then calls both functions in turn. */
  loadResource(first: () => void, second: () => void): void {
    const done = () => {
      first();
      second();
    };
    if (this._resources?.length) void App.ResourceUtils.loadResource(this._resources, [], done);
    else done();
  }

  setVisible(visible: boolean): void {
    this.visible = visible;
  }

  getRootUI(): UIComponent | null {
    return this._view;
  }

  // ---- Modal panel

  /**
   * Keeps taps from all that lies below, and dims the stage, at once or after a while. Whatever is added to the stage later
   * stands above it.
   */
  showModalPanel(waitMs = 0): void {
    UITextInput.endTyping();
    this._modalWaitPane ??= new Shade();
    this._modalWaitPane.cover(this.firstShade, this.secondShade, waitMs);
    tellHowToClose(this._view);
  }

  /** Above what has been added to the stage since. */
  protected rise(): void {
    stage.addChild(this._modalWaitPane!, this._view!);
  }

  /** Whether the panel shows. */
  get isModal(): boolean {
    return !!this._modalWaitPane?.parent;
  }

  hideModalPanel(): void {
    this.disableClickOutsideClose();
    if (!this._modalWaitPane) {
      Log.warn('not found');
      return;
    }
    this._modalWaitPane.leave();
    tellHowToClose();
  }

  /** The next tap beside the window calls the handler. */
  enableModalPanelClickClose(handler: () => void): void {
    this.enableClickOutsideClose(this._modalWaitPane, handler);
  }

  /** The next tap on the target that the guard allows calls the handler, once. */
  enableClickOutsideClose(target: Container | null, handler: TapHandler | null, guard?: TapGuard): void {
    this.disableClickOutsideClose();
    if (!target || !handler || !isOnStage(target)) return;
    this._clickOutsideCloseTarget = target;
    this._clickOutsideCloseHandler = handler;
    this._clickOutsideCloseGuard = guard ?? null;
    target.on('pointertap', this.clickOutsideClose, this);
  }

  disableClickOutsideClose(): void {
    this._clickOutsideCloseTarget?.off('pointertap', this.clickOutsideClose, this);
    this._clickOutsideCloseTarget = null;
    this._clickOutsideCloseHandler = null;
    this._clickOutsideCloseGuard = null;
  }

  private clickOutsideClose(event: FederatedPointerEvent): void {
    const handler = this._clickOutsideCloseHandler;
    if (this._clickOutsideCloseGuard?.call(this, event) === false) return;
    this.disableClickOutsideClose();
    handler?.call(this, event);
  }

  // ---- Toasts and common windows

  showTip(text: string, params?: object | null, ms?: number): void {
    this._tip = new EasyTip(text, params);
    this._tip.show(ms);
  }

  hideTip(): void {
    this._tip?.hide();
  }

  showTipByCode(code: number | string | undefined, params?: object | null, ms?: number): void {
    this.showTip(this.getGameMsg(code), params, ms);
  }

  showAlertWin(key: number, btnTitle: string, text: string, callback?: Callback, thisObj?: unknown): void {
    App.ViewManager.openWin(key, btnTitle, text, callback, thisObj);
  }

  showConfirmWin(
    key: number,
    btnTitle: string,
    text: string,
    callback?: Callback | null,
    thisObj?: unknown,
    ...args: unknown[]
  ): void {
    App.ViewManager.openWin(key, btnTitle, text, callback, thisObj, ...args);
  }

  showConfirmWinEx(
    key: number,
    btnTitle: string,
    text: string,
    callback?: Callback | null,
    thisObj?: unknown,
    options?: ConfirmOptions | null,
    ...args: unknown[]
  ): void {
    const marked: MarkedConfirmOptions = { ...options, __confirmOptions: true };
    this.showConfirmWin(key, btnTitle, text, callback, thisObj, marked, ...args);
  }

  showEasyTipWin(key: number, first: unknown, second: unknown): void {
    App.ViewManager.openWin(key, first, second);
  }

  hideConfirmWin(key: number): void {
    App.ViewManager.close(key);
  }

  hideAlertWin(key: number): void {
    App.ViewManager.close(key);
  }

  hideEasyTipWin(key: number): void {
    App.ViewManager.close(key);
  }

  // ---- Fades, tweens and timers

  showWinAlphaTween(target: Container, callback?: Callback, thisObj?: unknown, ...args: unknown[]): void {
    target.alpha = 0;
    tween(target)
      .to({ alpha: 1 }, GlobalCfg.TWEEN_TIME, Ease.backIn)
      .call(() => callback?.apply(thisObj, args as never[]));
  }

  /** With a callback, which closes the window, the shade behind it fades too. */
  hideWinAlphaTween(target: Container, callback?: Callback, thisObj?: unknown, ...args: unknown[]): void {
    // It may still be springing open.
    stopTweens(target);
    if (!callback) {
      tween(target).to({ alpha: 0 }, GlobalCfg.TWEEN_TIME);
      return;
    }
    this._modalWaitPane?.brighten();
    tween(target)
      .to({ alpha: 0, scale: 0.5 }, GlobalCfg.TWEEN_TIME, Ease.backIn)
      .call(() => callback.apply(thisObj, args as never[]));
  }

  rmTween(target: Container): void {
    stopTweens(target);
  }

  clearTweenEffe(target: Container, remove = false): void {
    stopTweens(target);
    if (remove) target.removeFromParent();
  }

  /** For a number drawn with picture digits. */
  clearTweenEffeWithFont(target: Container): void {
    stopTweens(target);
    App.BitmapNumber.desstroyNumPic(target);
  }

  clearTimeOutId(id: TimerId | null | undefined): void {
    cancelTimer(id);
  }

  clearIntervalId(id: TimerId | null | undefined): void {
    cancelTimer(id);
  }

  // ---- Texts and pictures

  getGameMsg(code: number | string | undefined): string {
    return LangResService.getGameMsg(code);
  }

  getGameUI(section: string, key: string): string {
    return LangResService.getGameUI(section, key);
  }

  getGameObj<T = { name?: string; desp?: string }>(kind: string, id: string | number): T {
    return LangResService.getGameObj<T>(kind, id);
  }

  getPackageRes(name: string): string {
    return PACKAGE_ADDRESS + name;
  }

  setGender(image: UIImage | null, gender: Gender | null): void {
    if (image && gender) image.src = this.getPackageRes(genderPictures[gender]);
  }

  /** One badge for each ten levels, the last from 50 on. */
  setPlayerLvIcon(image: UIImage | null, lv: number): void {
    if (image && lv) image.src = this.getPackageRes(`playerRank${Math.min(5, Math.floor(lv / 10))}`);
  }

  showHead(component: UIComponent, avatar: string | number): void {
    const image = component.find('loadAvatar', UIImage);
    if (image) image.src = this.getPackageRes(`head${avatar}`);
  }

  // ---- Level bars

  /** Shows the experience within the band of the level. */
  showLvProg(bar: UIProgressBar | null, lv: number, exp: number): void {
    if (bar && lv && exp) showLevel(bar, lv, exp);
  }

  /** As `showLvProg`, with both numbers as the bar's title. */
  showLvProgWithShotTitle(bar: UIProgressBar | null, lv: number, exp: number): void {
    if (!bar || !lv || !exp) return;
    showLevel(bar, lv, exp);
    const title = bar.find('title', UIText);
    if (title) title.text = `${App.NumberUtils.getCnShort(exp)}/${App.NumberUtils.getCnShort(bar.max)}`;
  }

  /** Counts gained experience, through as many levels as it takes. */
  playNum4LvProg(
    bar: UIProgressBar,
    lv: number,
    from: number | string,
    to: number | string,
    lvText: UIText,
    lvUpMark: UINode,
  ): void {
    countLevels(bar, lv, Number(from), Number(to), lvText, lvUpMark);
  }

  /** Counts within the band that the experience ends in. */
  showLvProgPlus(
    bar: UIProgressBar | null,
    lv: number,
    from: number,
    to: number,
    lvText: UIText,
    expMark: UINode,
    lvUpMark: UINode,
    withPrefix = false,
  ): void {
    if (!bar || !lv || !from || !to) return;
    const reached = countToLevel(bar, lv, from, to, expMark, lvUpMark);
    lvText.text = withPrefix ? `LV.${reached}` : reached;
  }

  getLvByExp(from: number, to: number): { fromLv: number; toLv: number; isLvUp: boolean } {
    const [fromLv, toLv] = [levelOf(from), levelOf(to)];
    return { fromLv, toLv, isLvUp: fromLv !== toLv };
  }

  getLv(exp: number): number {
    return levelOf(exp);
  }

  // ---- Header: chat and currency

  showSimpleMsg(component: UIComponent | null, message: PreviewMessage | null): void {
    if (component && message) showChatPreview(component, message);
  }

  refreshCurrency(component: UIComponent, gold: number, diamond: number): void {
    component.get('txtGold').text = gold;
    component.get('txtDiamond').text = diamond;
  }

  refreshCurrencyEffe(component: UIComponent, gold: number, diamond: number): void {
    this.countCurrency(component.get('cmpGold').get('txtVal'), gold);
    this.countCurrency(component.get('cmpDiamond').get('txtVal'), diamond);
  }

  private countCurrency(text: UIText, amount: number): void {
    const shown = Number(text.text);
    if (shown !== amount && amount < COUNTED_CURRENCY && App.NumberUtils.isValidNumber(shown)) {
      WindowEffects.playNum4Text(text, shown, amount, 0.5);
      return;
    }
    stopTweens(text);
    text.text = App.NumberUtils.getCnShort(amount);
  }

  toCreditGold(): void {
    this.applyControllerFunc(ControllerConst.Home, GameConst.HOME_TO_GOLD);
  }

  toCreditDiamond(): void {
    this.applyControllerFunc(ControllerConst.Home, GameConst.HOME_TO_DIAMOND);
  }

  // ---- Skill description

  /** Explains the skill whose id is the tapped object's data, beside that object. */
  showDesp(event: FederatedPointerEvent): void {
    const tapped = event.currentTarget as UINode;
    const skill = tapped.data as string;
    if (skill === 'skill2') this.showTipByCode(4031);
    else if (skill === 'skill3') this.showTipByCode(4032);
    else if (skill) {
      this.hidePopWin();
      this._popWin = createSkillPopUp(skill, tapped.stageBox());
      stage.addChild(this._popWin);
      stage.addEventListener('pointertap', this.hidePopWin, { capture: true });
    }
  }

  hidePopWin = (): void => {
    stage.removeEventListener('pointertap', this.hidePopWin, { capture: true });
    this._popWin?.destroy({ children: true });
    this._popWin = null;
  };

  // ---- Sound

  playWinEffect(key = 'sound_success'): void {
    App.SoundManager.playEffect(key);
  }

  playLoseEffect(key = 'sound_fail'): void {
    App.SoundManager.playEffect(key);
  }

  /** Battles choose their own music. */
  playBattleBgm(): void {}

  /** The home screen chooses its own music. */
  playHomeBgm(_key = 'sound_home_bgm'): void {}

  // ---- The tile world's view gives these

  getGameObjcetLayer(): Container | null {
    return null;
  }

  /** Rows of cells, 1 where one can walk. */
  getBlocksData(): number[][] | null {
    return null;
  }

  getBackground(): Container | null {
    return null;
  }

  getGameEffectLayer(): Container | null {
    return null;
  }
}
