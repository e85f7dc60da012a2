/*
 * Draws the leader's practice: years and level, the break button, abilities, avatar, menu, figure
 * and floating swords. Nodes and taps are set up once in initUI, while open takes the record and
 * fills everything from it. Later news comes through the refresh methods, which read the same
 * record again, so it must be up to date before they are called. Taps change nothing here but the
 * chosen menu entry; they are sent on as messages to this or another controller. Whatever open
 * sets moving, close has to stop.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { Gender } from '#consts/Gender';
import { alchemistGrade } from '#display/alchemistGrade';
import { type PillEffect, PillTimePresenter } from '#display/PillTimePresenter';
import { shortNumber } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import { Ease, stopTweens, tween } from '#engine/tween';
import { BasePanel } from '#framework/BasePanel';
import { LangResService } from '#framework/LangResService';
import type { Handler } from '#framework/Messages';
import { WindowEffects } from '#framework/WindowEffects';
import { Motes } from '#growth/leader/Motes';
import type { SpineSprite } from '#model/SpineSprite';
import type { UserInfo } from '#model/UserInfo';
import { breakKindOf, canBreakCultivation, currentBand } from '#rules/cultivation';
import { getLeaderAbilityValues } from '#rules/leaderAbilities';
import { SenseUtils } from '#rules/SenseUtils';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { loadPicture, preparePictures } from '#ui/pictures';
import { createComponent } from '#ui/screens';

/**
 * The keys are the kinds that breakKindOf returns, the values the names of the buttons in the
 * panel; at most one of them is visible.
 */
const breakButtons = { ordinary: 'btnBreak1', phase: 'btnBreak2', tribulation: 'btnBreak3' } as const;
type BreakButton = (typeof breakButtons)[keyof typeof breakButtons];
const menuTitles = { btnSkill: 'skill', btnAmulet: 'amulet', btnBag: 'bag', btnAlchemy: 'alchemy' } as const;

const SWORDS = ['imgSword1', 'imgSword2', 'imgSword3', 'imgSword4'] as const;
const WALKERS = [
  ['mcFMove', Gender.FEMALE],
  ['mcMMove', Gender.MALE],
] as const;
/**
 * Half a pulse: 500 ms to swell and 500 ms to shrink make one second.
 */
const PULSE_MS = 500;
/** On a low screen the realm's name would slide under it. */
const HEADER = 104;
/** What the summit is made of: it is there when the player comes to it. */
const SUMMIT = ['storm_bg', 'stormPeak', 'stormSea', 'pennant'];

/** The leader in practice: how far he has come, and the ways to all that makes him stronger. */
export class LeaderView extends BasePanel {
  declare protected _view: ComponentMap['panelLeader'];
  protected override background = 'leader_bg';
  protected override standsAtFoot = true;
  private userInfo!: UserInfo;
  private figure: SpineSprite | null = null;
  private pillTime!: PillTimePresenter;
  private motes!: Motes;
  /**
   * The button that pulses now, or null if no break is possible. It lets setBreakBtnsVisible leave
   * a running pulse alone.
   */
  private shownButton: BreakButton | null = null;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelLeader');
    const { _view } = this;
    this.pillTime = new PillTimePresenter(_view.get('cmpPillTime'), PillTimePresenter.CULTIVATION);
    this.motes = new Motes(_view.get('cmpEffe'));
    _view.get('cmpAvatar').onTap = () => this.toHub(GameConst.DISPATCH_SHOW_CHG_NAME);
    _view.get('btnBuff').onTap = () => this.applyFunc(GameConst.LEADER_SHOW_BUFF);
    for (const name of Object.values(breakButtons)) {
      const button = _view.get(name);
      // With the anchor in the middle the button swells evenly to all sides.
      button.setAnchor(0.5);
      button.place(_view.width, _view.height);
      button.onTap = () => this.shownButton && this.applyFunc(GameConst.LEADER_BREAK);
    }
    this.bindMenu();
  }

  override open(userInfo: UserInfo, figure: SpineSprite | null): void {
    super.open();
    // Everything below reads the record, so it is set before the first refresh.
    this.userInfo = userInfo;
    this.setBottomEntry();
    this.refreshBottomEntryTips();
    this.applyFunc(GameConst.LEADER_INITED);
    this.pillTime.open();
    this.showAvatar();
    this.showCurrency();
    this.showLeaderSpine(figure);
    this.showCult();
    UserinfoUtils.refreshSums(userInfo);
    this.loadAbilityData();
    this.floatSwords();
    this.motes.start();
  }

  /**
   * Undoes what open has started. Hiding the buttons also resets shownButton, without which the
   * next open would take the pulse for running and return early. The button tweens have no owner
   * and end there, while stopTweens(this) ends those of the swords.
   */
  override close(...args: unknown[]): void {
    this.pillTime.close();
    this.setBreakBtnsVisible(null);
    this.motes.stop();
    stopTweens(this);
    this.figure?.reclaim();
    // Once given back, the figure must not be reclaimed or moved again by this view.
    this.figure = null;
    super.close(...args);
  }

  override onResize(): void {
    super.onResize();
    for (const name of ['imgCultLv', 'txtCultLv'] as const) {
      const title = this._view.get(name);
      // Only lifts a title that is too high: 80 becomes 104, while 150 stays.
      title.y = Math.max(title.y, HEADER);
    }
    const place = this._view.get('imgLeader');
    // The figure stands with its origin at the middle of the placeholder's lower edge: for x 100,
    // y 400, width 200 and height 300 that is (200, 700).
    this.figure?.position.set(place.x + place.width / 2, place.y + place.height);
  }

  // ---- News

  /** The years count on from the former ones. */
  refreshCult(oldExp: number): void {
    this.showCult(oldExp);
  }

  refreshAfterBreak(oldExp: number): void {
    this.showCult(oldExp);
    this.refreshPower();
  }

  refreshPower(): void {
    // The properties are worked out anew before the avatar and the rows are drawn from them.
    UserinfoUtils.refreshAllProp(this.userInfo);
    this.showAvatar();
    this.loadAbilityData();
  }

  /** What the furnace takes, and what it teaches. */
  refreshSense(): void {
    const rows = this._view.get('cmpAbility');
    rows.get('cmpSense').get('txtVal').text = SenseUtils.format(this.userInfo);
    const { name, progress, needed } = alchemistGrade(this.userInfo);
    rows.get('cmpAlchemy').get('txtVal').text = `${name}(${progress}/${needed})`;
  }

  refreshPillTime(effect: PillEffect): void {
    this.pillTime.applySnapshot(effect);
  }

  /** It works for another account. */
  forgetPill(): void {
    // The account may change before the view was ever built, and the presenter exists only after
    // initUI.
    if (this.isInit) this.pillTime.clearEffect();
  }

  /** The profile may not have the new name yet. */
  refreshName(name: string): void {
    // The given name is written last, so that the record's name can't replace it.
    this.showAvatar();
    this._view.get('cmpAvatar').get('txtName').text = name;
  }

  showCurrency(): void {
    UIUtils.setCurrency(this._view.get('cmpCurrency'), this.userInfo.gold, this.userInfo.diamond);
  }

  refreshBottomEntryTips(): void {
    const menu = this._view.get('cmpBottomEntry');
    // Only the number 1 shows the mark; a missing value hides it.
    menu.get('btnAmulet').get('imgTip').visible = this.userInfo.amuletUpdate === 1;
    menu.get('btnSkill').get('imgTip').visible = this.userInfo.skillUpdate === 1;
  }

  setBottomEntry(): void {
    this._view.get('cmpBottomEntry').pages('menu').selectedPage = null;
  }

  // ---- Ways

  private bindMenu(): void {
    const menu = this._view.get('cmpBottomEntry');
    for (const [button, text] of Object.entries(menuTitles)) {
      menu.get(button as keyof typeof menuTitles).title = this.getGameUI('leader', text);
    }
    // Unlike bag and alchemy, these two leave their entry chosen. It is cleared by the next open
    // or by COMMON_SET_BOTTOM_ENTRY.
    menu.get('btnSkill').onTap = () => this.toSession(GameConst.COMMON_SHOW_SKILLS);
    menu.get('btnAmulet').onTap = () => this.toSession(GameConst.COMMON_SHOW_AMULETS);
    menu.get('btnBag').onTap = () => {
      this.toHub(GameConst.DISPATCH_SHOW_BAG);
      this.setBottomEntry();
    };
    menu.get('btnAlchemy').onTap = () => {
      this.applyFunc(GameConst.LEADER_SHOW_RECIPE);
      this.setBottomEntry();
    };
    menu.get('btnClose').onTap = () => this.toHub(GameConst.DISPATCH_TO_HOME);
  }

  private toSession(message: typeof GameConst.COMMON_SHOW_SKILLS | typeof GameConst.COMMON_SHOW_AMULETS): void {
    this.applyControllerFunc(ControllerConst.Common, message);
  }

  /**
   * The type of the arguments follows from the message id, so a call with the wrong ones doesn't
   * compile.
   */
  private toHub<Id extends number>(message: Id, ...args: Parameters<Handler<Id>>): void {
    this.applyControllerFunc(ControllerConst.Dispatch, message, ...args);
  }

  // ---- Cultivation

  private showCult(oldExp?: number): void {
    // Called with the former years it counts up from them; called without, as in open, it shows
    // the present ones at once.
    const { userInfo, _view } = this;
    const { lv, exp, gender } = userInfo;
    const bar = _view.get('progCult');
    for (const [name, whose] of WALKERS) {
      const walker = bar.get(name);
      // The walker of the other gender is hidden and also stands still.
      walker.visible = walker.playing = gender === whose;
    }
    const years = _view.get('txtCultYear');
    const yearsText = (value: number) => `道行${value}年`;
    if (oldExp === undefined || oldExp === exp) {
      // Ends a count that may still run on this text, which would otherwise write over the new
      // value.
      stopTweens(years);
      years.text = yearsText(exp);
    } else WindowEffects.playNum4Txt(years, oldExp, exp, yearsText);
    this.showProgress();
    // A level without a name in the language data shows its number.
    _view.get('txtCultLv').text = LangResService.getGameObjs<string>('cult')?.[lv] ?? String(lv);
    // The button follows the next level, not the present one: at 9 the kind of 10 decides.
    this.setBreakBtnsVisible(canBreakCultivation(userInfo) ? breakButtons[breakKindOf(lv + 1)] : null);
  }

  private showProgress(): void {
    const band = currentBand(this.userInfo);
    // Without a band for this record the bar stays as it was.
    if (!band) return;
    const { exp } = this.userInfo;
    const bar = this._view.get('progCult');
    Object.assign(bar, { min: band.min, max: band.max, value: exp });
    // A full level waits for its break, while the years go on. A new one begins a year after the end of the former one.
    const [done, whole] = [Math.max(0, Math.min(exp, band.max) - band.min), band.max - band.min];
    // For a band from 101 to 200, 250 years give 99 of 99, and 100 years give 0 of 99 rather than
    // -1.
    bar.title = `${shortNumber(done)}/${shortNumber(whole)}`;
    // A band of no length would divide 0 by 0; with 1 instead the share is 0.
    const share = done / (whole || 1);
    for (const [name] of WALKERS) {
      const walker = bar.get(name);
      // The walker's own width is taken off, so he stays within the bar: at half of a bar of 400,
      // a walker of 40 stands at 180. The copy keeps the other values of the placement.
      walker.placement = { ...walker.placement, x: share * (bar.width - walker.width) };
      walker.place(bar.width, bar.height);
    }
  }

  private setBreakBtnsVisible(shown: BreakButton | null): void {
    // Each refresh of the years comes through here; without this return the pulse would start over
    // every time.
    if (shown === this.shownButton) return;
    for (const name of Object.values(breakButtons)) {
      const button = this._view.get(name);
      stopTweens(button);
      // A pulse stopped halfway would leave the button at, say, 1.07 of its size.
      button.scale.set(1);
      button.visible = name === shown;
      if (button.visible) tween(button).to({ scale: 1.1 }, PULSE_MS).to({ scale: 1 }, PULSE_MS).loop();
    }
    this.shownButton = shown;
    // Only a tribulation leads to the summit, so its pictures are fetched once that button
    // appears.
    if (shown !== breakButtons.tribulation) return;
    preparePictures(() => {
      for (const picture of SUMMIT) void loadPicture(picture);
    });
  }

  /** While the server decides. */
  restBreak(isResting: boolean): void {
    // All three are switched, since another one may become visible while the request runs.
    // Visibility is left alone.
    for (const name of Object.values(breakButtons)) this._view.get(name).enabled = !isResting;
  }

  // ---- The leader

  private showAvatar(): void {
    UIUtils.setAvatar(this._view.get('cmpAvatar'), this.userInfo);
  }

  private loadAbilityData(): void {
    const { leader } = this.userInfo;
    // With no leader the rows keep their texts, those of sense and alchemy included.
    if (!leader) return;
    const rows = this._view.get('cmpAbility');
    const { total, hp, def, atk, agility, fortune, wisdom } = getLeaderAbilityValues(leader);
    rows.get('cmpTotal').get('txtVal').text = shortNumber(total);
    rows.get('cmpHp').get('txtVal').text = shortNumber(hp);
    rows.get('cmpDef').get('txtVal').text = shortNumber(def);
    rows.get('cmpAtk').get('txtVal').text = shortNumber(atk);
    rows.get('cmpAgility').get('txtVal').text = shortNumber(agility);
    rows.get('cmpFortune').get('txtVal').text = shortNumber(fortune);
    rows.get('cmpWisdom').get('txtVal').text = shortNumber(wisdom);
    this.refreshSense();
  }

  private showLeaderSpine(figure: SpineSprite | null): void {
    // The view owns the figure it was given and gives back the former one before taking another;
    // null leaves the place empty.
    this.figure?.reclaim();
    this.figure = figure;
    if (!figure) return;
    this._view.get('cmpEffe').addChild(figure);
    // Puts the figure in its place, which works only once this.figure is set.
    this.onResize();
    // Not every skeleton can sit; the others stand idle.
    void figure.playAction(figure.ske?.skel.findAnimation('Sit') ? 'Sit' : 'idle');
  }

  private floatSwords(): void {
    for (const [index, name] of SWORDS.entries()) {
      const sword = this._view.get(name);
      // Back to the place of rest before y is read. After a close in mid-air the sword would
      // otherwise float around a shifted height.
      sword.place(this._view.width, this._view.height);
      const { y } = sword;
      // Each sword takes 260 ms longer per way than the one before, 1700, 1960, 2220 and 2480, so
      // they drift out of step. The view as owner lets close stop them.
      tween(sword, this)
        .to({ y: y - 9 }, 1700 + 260 * index, Ease.sineInOut)
        .to({ y }, 1700 + 260 * index, Ease.sineInOut)
        .loop();
    }
  }
}
