/*
 * Draws the world map with its cities, clouds and player figure, and turns taps on the entry
 * buttons into messages for the Dispatch controller. `initUI` builds the parts once; `open` then
 * fills them from the start data and sends HOME_INITED, on which the controller loads the tips and
 * numbers and hands them to the show methods. The city beside which the player stands is
 * remembered, so that he can be moved when that city changes its union. At a change of account
 * `clearNews` takes everything back to a neutral state.
 */
import { type CityRecord, WorldMap } from '#cities/WorldMap';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { Gender } from '#consts/Gender';
import { GlobalCfg } from '#consts/GlobalCfg';
import { MsgStyle } from '#consts/MsgStyle';
import { MainHeader } from '#display/MainHeader';
import { ticker } from '#engine/Ticker';
import { Ease, stopTweens, tween } from '#engine/tween';
import { BasePanel } from '#framework/BasePanel';
import type { Id } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { loadPicture, preparePictures } from '#ui/pictures';
import { createComponent } from '#ui/screens';
import type { UIComponent } from '#ui/UIComponent';

/**
 * The entries whose tip is a plain on or off. The challenge button has a number as well and goes
 * through showChallenges.
 */
type LeftEntry = 'btnTask' | 'btnMail' | 'btnSignin';

/** Of the window that each opens. */
const entryPictures: Record<LeftEntry, string[]> = {
  btnTask: ['moonTask', 'stamp'],
  btnMail: ['moonMail', 'stamp'],
  btnSignin: ['moonSignin', 'stamp'],
};

const CHALLENGES_USED_UP = '34003';
/** From the corner of a city's mark. */
const PLAYER_OFFSET = { x: 16, y: -32 };
const PLAYER_SCALE = 0.6;
/**
 * The clouds go 60 along x and back, 10 seconds each way, so a full round takes 20 seconds.
 */
const CLOUD_DRIFT = 60;
const CLOUD_MS = 10_000;

/** The world map under a fixed header, with the entries to all features at its sides. */
export class HomeView extends BasePanel {
  declare protected _view: ComponentMap['panelHome'];
  private _header!: MainHeader;
  private _map!: WorldMap;
  private _player: UIComponent | null = null;
  /**
   * Kept up to date by placePlayer alone; showCityBetray compares against it.
   */
  private _avatarCity: string = GlobalCfg.PLAYER_CITY_ID;
  /** Until the server has told it, the player may try. */
  private areChallengesUsedUp = false;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelHome');
    const map = this._view.get('cmpMap');
    // Scrolling then moves one object, not the hundreds in it.
    map.enableRenderGroup();
    // A tap on a city goes to the controller's HOME_MAP_ACT; the map itself decides nothing about
    // it.
    this._map = new WorldMap(map, ({ cityId, unionId, neighbor }) =>
      this.applyFunc(GameConst.HOME_MAP_ACT, cityId, unionId, neighbor),
    );
    this._header = new MainHeader(this._controller, this._view.get('cmpEntry'), 'home');
    this.bindEntries();
  }

  override open(userInfo: UserInfo, cities?: CityRecord[], pos?: string, charUpdate?: unknown): void {
    super.open();
    this._header.open(userInfo);
    // Writes to the caller's user info, not to a copy: exactly 1 if the start data says 1,
    // otherwise 0.
    userInfo.charUpdate = Number(toNumber(charUpdate) === 1);
    this._header.showPartnerTip(userInfo.charUpdate === 1);
    // Has to come before placePlayer, which sets the position of the figure created here.
    this.showPlayer(userInfo.gender);
    this.driftClouds();
    this.showCities(cities);
    // An empty `pos` falls back to the player's own city too, hence `||`. Without cities neither
    // figure nor scroll position is touched.
    if (cities) this.placePlayer(pos || GlobalCfg.PLAYER_CITY_ID);
    // Put off through the ticker, so that `open` has finished before the controller starts to fill
    // the view.
    ticker.callLater(() => this.applyFunc(GameConst.HOME_INITED));
  }

  override onReconnect(): void {
    // `false` says that this is no new entry: the welcome is left out and the cities are asked for
    // again.
    this.applyFunc(GameConst.HOME_INITED, false);
  }

  override close(...args: unknown[]): void {
    super.close(...args);
    // The cloud tween loops without end and belongs to this view, so it has to be stopped here;
    // `open` starts a new one.
    stopTweens(this);
  }

  // ---- Map

  /** The player stays where he is. */
  showCities(cities?: CityRecord[]): void {
    if (cities) this._map.show(cities);
  }

  showCityBetray(cityId: string, unionId: Id): void {
    // The message can arrive before the map has been built, when there is no `_map` to change.
    if (!this.isInit) return;
    this._map.changeUnion(cityId, unionId);
    // If the player stands beside the city that changed, he goes back to his own city and the map
    // scrolls there with him; otherwise both stay.
    if (cityId === this._avatarCity) this.placePlayer(GlobalCfg.PLAYER_CITY_ID);
  }

  private showPlayer(gender: Gender): void {
    const name = gender === Gender.MALE ? 'maleMove' : 'mcFemaleMove';
    // The figure is rebuilt only when the gender asks for another component. Its label is compared
    // with the component's name, so the two have to agree.
    if (this._player?.label !== name) {
      this._player?.destroy({ children: true });
      this._player = createComponent(name);
      this._player.scale.set(PLAYER_SCALE);
      // Its next picture then doesn't touch the rest of the map.
      this._player.enableRenderGroup();
    }
    this._view.get('cmpMap').addChild(this._player);
  }

  private driftClouds(): void {
    const clouds = this._view.get('cmpMap').get('cmpClouds');
    tween(clouds, this).to({ x: CLOUD_DRIFT }, CLOUD_MS, Ease.sineInOut).to({ x: 0 }, CLOUD_MS, Ease.sineInOut).loop();
  }

  /** Puts the player beside the city and the city in the middle of the stage, as far as the map reaches. */
  private placePlayer(cityId: string): void {
    this._avatarCity = cityId;
    const mark = this._map.markOf(cityId);
    // A mark at (100, 200) puts the player at (116, 168). The scroll centres on the mark, not on
    // the figure.
    this._player?.position.set(mark.x + PLAYER_OFFSET.x, mark.y + PLAYER_OFFSET.y);
    this._view.scroll.centre(mark);
  }

  // ---- Entries

  private bindEntries(): void {
    const [left, right] = [
      this._view.get('cmpEntry').get('cmpLeftEntry'),
      this._view.get('cmpEntry').get('cmpRightEntry'),
    ];
    const ways: [button: UIComponent, message: number][] = [
      [left.get('btnTask'), GameConst.DISPATCH_SHOW_TASK],
      [left.get('btnMail'), GameConst.DISPATCH_SHOW_MAIL],
      [left.get('btnSignin'), GameConst.DISPATCH_SHOW_SIGNIN],
      [left.get('btnCrusade'), GameConst.DISPATCH_SHOW_CRUSADE],
      [right.get('btnUnion'), GameConst.DISPATCH_SHOW_UNION],
      [right.get('btnCity'), GameConst.DISPATCH_SHOW_CITY],
      [right.get('btnHomeland'), GameConst.DISPATCH_TO_HOMELAND],
      [right.get('btnSetting'), GameConst.DISPATCH_SHOW_SETTING],
    ];
    for (const [button, message] of ways) button.onTap = () => this.dispatch(message);
    // Bound apart from the others because the flag has to be read at the tap, not at the binding.
    left.get('btnChallenge').onTap = () => {
      if (this.areChallengesUsedUp) this.showTipByCode(CHALLENGES_USED_UP);
      else this.dispatch(GameConst.DISPATCH_SHOW_CHALLENGE_WIN);
    };
  }

  private dispatch(message: number): void {
    this.applyControllerFunc(ControllerConst.Dispatch, message);
  }

  /** Where something waits for the player he'll look soon: the pictures should be there by then. */
  showEntryTip(entry: LeftEntry, visible: boolean): void {
    this._view.get('cmpEntry').get('cmpLeftEntry').get(entry).get('imgTip').visible = visible;
    if (visible) preparePictures(() => entryPictures[entry].forEach(loadPicture));
  }

  /**
   * With 3 left, the button shows 3 and opens its window; with 0, number and tip vanish and the
   * flag makes a tap explain why.
   */
  showChallenges(left: number): void {
    const challenge = this._view.get('cmpEntry').get('cmpLeftEntry').get('btnChallenge');
    this.areChallengesUsedUp = left <= 0;
    challenge.get('txtVal').text = left;
    for (const part of ['imgTip', 'txtVal'] as const) challenge.get(part).visible = left > 0;
  }

  showShields(count: number): void {
    this._view.get('cmpEntry').get('cmpShield').get('txtShield').text = count;
  }

  addShields(count: number): void {
    // The text on the screen is the only store of the count, so it is read back: a shown 3 and a
    // count of 2 give 5.
    const { text } = this._view.get('cmpEntry').get('cmpShield').get('txtShield');
    this.showShields(toNumber(text) + count);
  }

  /** What the map has told one player is none of the next one's business. */
  clearNews(): void {
    this._map.clear();
    this.placePlayer(GlobalCfg.PLAYER_CITY_ID);
    for (const entry of ['btnTask', 'btnMail', 'btnSignin'] as const) this.showEntryTip(entry, false);
    this.showChallenges(0);
    // Has to follow showChallenges(0), which sets the flag. Otherwise the next player would be
    // refused before the server has told his number.
    this.areChallengesUsedUp = false;
    this.showShields(0);
    this._header.showChatMsg({ msg: null, style: MsgStyle.RAW });
  }
}
