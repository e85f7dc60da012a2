import { Container, type PointData, Rectangle } from 'pixi.js';
import type { CityRecord } from '#cities/WorldMap';
import { EntityType } from '#consts/EntityType';
import { GlobalCfg } from '#consts/GlobalCfg';
import { PropId } from '#consts/PropId';
import { getEffectivePlayerHead } from '#display/avatar';
import { shortNumber } from '#display/texts';
import { stage } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { LootHammer } from '#fights/modes/LootHammer';
import { LootMap } from '#fights/modes/LootMap';
import { StolenGold } from '#fights/modes/StolenGold';
import { StruckCity } from '#fights/modes/StruckCity';
import { App } from '#framework/App';
import { BasePanel } from '#framework/BasePanel';
import { showLevel } from '#framework/levelBar';
import { type Id, readList, readText, readWhole } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { pictureNow } from '#ui/pictures';
import { createComponent } from '#ui/screens';
import type { UINode } from '#ui/UINode';

/** Whose city is robbed. */
export interface Target {
  id?: Id;
  name?: string;
  lv?: NumberLike;
  exp?: NumberLike;
  total?: NumberLike;
  itemId?: Id;
}

/** Where the hammer waits, as a share of the height. The cities lie above it, below the header. */
const HAMMER_HEIGHT = 0.9;
const FREE = { aside: 90, above: 280, below: 0.36 };
/** Where the chosen city comes to, as shares of the screen. */
const FOCUS = { x: 0.54, y: 0.5 };
/** Coins leap out of the city as it bursts; when they lie the player reads how many. */
const COINS_MS = 1100;
/** What the city gives stands below it, where no coin flies. */
const GAIN = { below: 244, scale: 2.2, ms: 220, stayMs: 1000 };
const SWELL = { scale: 1.12, ms: 90 };
const UNROLL_MS = 200;
/** How the loser's head shakes under the blow, and its colour meanwhile. Then he cries. */
const FLINCH = [8, -8, 6, -6, 0];
const FLINCH_MS = 70;
const STRUCK = '#FF9A88';
/** How long the player looks at the full purse, and at a shield that has held. */
const [FULL_MS, HELD_MS] = [250, 900];

/** The world map with the card of another player, a city of whom is robbed. */
export abstract class LootView extends BasePanel {
  declare protected _view: ComponentMap['panelSteal'];
  protected abstract readonly panel: 'panelSteal' | 'panelRob';
  protected abstract readonly endWin: number;
  protected map!: LootMap;
  private hammer: LootHammer | null = null;
  private userInfo!: UserInfo;
  private owner = '';
  /** What the panel says before the hammer flies. */
  private invitation = '';
  private city: StruckCity | null = null;
  /** Between the land and the cards. */
  private readonly sky = new Container();
  /** Over all else. */
  private readonly air = new Container();
  private readonly gold = new StolenGold();

  override initUI(): void {
    super.initUI();
    this._view = createComponent(this.panel);
    this._view.get('cmpAvatar').get('cmpTag').get('txtMsg').text = '对手';
    this.invitation = this._view.get('cmpHint').title;
    const map = this._view.get('cmpMap');
    // Scrolling then moves one object, not the hundreds in it.
    map.enableRenderGroup();
    const card = this._view.get('cmpAvatar');
    card.parent!.addChildAt(this.sky, card.parent!.getChildIndex(card));
    this._view.addChild(this.air);
    this.map = new LootMap(map, (city) => this.choose(city));
  }

  override close(...args: unknown[]): void {
    super.close(...args);
    this.map.light([]);
    this.hammer?.clear();
    this.city?.clear();
    this.gold.clear();
    stopTweens(this);
  }

  /** Shows the map around the first of the cities that can be robbed, and gives those that it has. */
  protected showMap(
    userInfo: UserInfo,
    target: Target | undefined,
    cities: string[],
    map: CityRecord[],
    isChoice: boolean,
  ): string[] {
    const shown = new Set(readList(map).map(({ cityId }) => readText(cityId)));
    const open = cities.filter((city) => shown.has(city) && this.map.has(city));
    this.map.show(map);
    this.map.light(open, isChoice);
    this.frame(open);
    this.map.fallNight();
    this.showTarget(target ?? {});
    this.userInfo = userInfo;
    this.tell(this.invitation);
    this._view.get('cmpPurse').get('cmpHead').get('loadAvatar').src = `avatar${getEffectivePlayerHead(userInfo)}`;
    this.showPurse();
    this._view.get('cmpPurse').scale.set(1);
    this._view.get('cmpLoss').visible = false;
    this.city = new StruckCity(this._view.get('cmpMap'));
    this.hammer = new LootHammer(this.air, this.sky);
    this.hammer.wait(stage.width / 2, Math.ceil(stage.height * HAMMER_HEIGHT));
    return open;
  }

  protected choose(_city: string): void {}

  /** The hammer flies to the city, which alone is still awake and comes near, and waits there for the answer. */
  aim(city: string): void {
    this.map.choose(city);
    if (!this.map.has(city)) return;
    this.tell(`雷锤直取${this.owner}的${this.getGameObj(EntityType.CITY, city).name ?? '城池'}`);
    const focus = { x: FOCUS.x * stage.width, y: FOCUS.y * stage.height };
    this.hammer?.flyTo(focus);
    this.map.approach(city, focus);
  }

  showGold(city: string, gold: number): void {
    const end = () => this.showEnd(city, true, [{ itemId: PropId.GOLD, val: gold }]);
    if (!this.map.has(city)) end();
    else {
      this.strike(false, () => {
        const hall = this.map.hallOf(city);
        const place = middleOf(hall);
        this.hurtLoser();
        this.city?.ruin(hall, this.map.lampsOf(city), this.map.placeOf(city), () => {
          this.map.blaze(city);
          App.ShockUtils.shock(App.ShockUtils.MAP, this._view.get('cmpMap'), 3);
          this.bringGold(place, gold, end);
        });
      });
    }
  }

  showShield(city: string): void {
    const end = () => this.showEnd(city, false, []);
    if (!this.map.has(city)) end();
    else {
      this.strike(true, () => {
        this.city?.guard(this.map.placeOf(city));
        this.tell(`${this.owner}的护盾挡住了雷锤`);
        tween({}, this).wait(HELD_MS).call(end);
      });
    }
  }

  private strike(isStopped: boolean, onBlow: () => void): void {
    const home = middleOf(this._view.get('cmpPurse').get('cmpHead'));
    this.hammer?.strike(isStopped, home, () => {
      App.SoundManager.playEffect('boom');
      this.map.flash();
      onBlow();
    });
  }

  private tell(text: string): void {
    Object.assign(this._view.get('cmpHint'), { visible: true, title: text });
  }

  private showEnd(city: string, isWon: boolean, rewards: object[]): void {
    App.ViewManager.open(this.endWin, this.endWin, isWon, city, rewards, this.owner);
  }

  /** All cities in question stand between the header and the hammer: nothing has to scroll. */
  private frame(cities: string[]): void {
    const { aside, above, below } = FREE;
    const height = (1 - below) * stage.height - above;
    this.map.frame(
      cities.length ? cities : [GlobalCfg.PLAYER_CITY_ID],
      new Rectangle(aside, above, stage.width - 2 * aside, height),
    );
    Object.assign(this._view.scroll, { contentWidth: 0, contentHeight: 0 });
  }

  /** The purse swells with each coin. */
  private bringGold(from: PointData, gold: number, done: () => void): void {
    const purse = this._view.get('cmpPurse');
    App.SoundManager.playEffect('coin');
    this.addChild(this.gold);
    purse.origin.set(purse.width, purse.height / 2);
    tween({}, this)
      .wait(COINS_MS)
      .call(() => {
        this.tell(`${this.owner}的金币到手了！`);
        this.showLoss(gold);
        this.showGain(gold, from);
      });
    const arrive = (share: number) => {
      this.showPurse(gold * (1 - share));
      tween(purse, this).to({ scale: SWELL.scale }, 0).to({ scale: 1 }, SWELL.ms);
      if (share === 1) tween({}, this).wait(FULL_MS).call(done);
    };
    this.gold.burst(from, middleOf(purse.get('imgGold')), arrive);
  }

  /** On the loser's card, where the player's own shows his gold. */
  private showLoss(gold: number): void {
    const loss = this._view.get('cmpLoss');
    loss.origin.set(loss.width / 2, loss.height / 2);
    Object.assign(loss, { visible: true, title: `-${shortNumber(gold)}` });
    loss.scale.set(1, 0);
    this._view.get('cmpAvatar').get('txtTotal').visible = false;
    tween(loss, this).to({ scaleY: 1 }, UNROLL_MS, Ease.backOut);
  }

  private hurtLoser(): void {
    const head = this._view.get('cmpAvatar').get('cmpHead');
    const face = head.get('loadAvatar');
    const crying = String(face.src).replace('avatar', 'crying');
    if (pictureNow(crying)) face.src = crying;
    face.color = STRUCK;
    const flinch = tween(head.pivot, this);
    for (const x of FLINCH) flinch.to({ x }, FLINCH_MS);
    flinch.call(() => (face.color = 'white'));
  }

  private showGain(gold: number, { x, y }: PointData): void {
    const gain = createComponent('lootGain');
    gain.title = `+${shortNumber(gold)}`;
    gain.setAnchor(0.5);
    Object.assign(gain, { x, y: y + GAIN.below, alpha: 0 });
    this.gold.addChild(gain);
    tween(gain, this)
      .to({ alpha: 1, scale: GAIN.scale }, GAIN.ms, Ease.backOut)
      .wait(GAIN.stayMs)
      .to({ alpha: 0 }, GAIN.ms);
  }

  /** Without what is still on its way. */
  private showPurse(coming = 0): void {
    this._view.get('cmpPurse').get('txtVal').text = shortNumber(this.userInfo.gold - Math.floor(coming));
  }

  private showTarget({ name, lv, exp, total, itemId }: Target): void {
    const card = this._view.get('cmpAvatar');
    this.owner = readText(name) || '对手';
    const level = readWhole(lv, 1);
    card.get('txtName').text = readText(name);
    card.get('txtLv').text = `${level}级`;
    Object.assign(card.get('txtTotal'), { text: `修为${shortNumber(total)}`, visible: true });
    card.get('cmpHead').pivot.x = 0;
    Object.assign(card.get('cmpHead').get('loadAvatar'), { src: `avatar${readText(itemId)}`, color: 'white' });
    showLevel(card.get('progExp'), level, toNumber(exp));
  }
}

function middleOf(object: UINode): PointData {
  const { x, y, width, height } = object.stageBox();
  return { x: x + width / 2, y: y + height / 2 };
}
