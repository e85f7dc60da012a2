import { Container, type PointData, Sprite } from 'pixi.js';
import { animateAlongBezier } from '#battle/effects/flights';
import type { CityRecord } from '#cities/WorldMap';
import { EntityType } from '#consts/EntityType';
import { GlobalCfg } from '#consts/GlobalCfg';
import { PropId } from '#consts/PropId';
import { getEffectivePlayerHead } from '#display/avatar';
import { shortNumber } from '#display/texts';
import { stage } from '#engine/Stage';
import { Ease, tween } from '#engine/tween';
import { LootHammer } from '#fights/modes/LootHammer';
import { LootMap } from '#fights/modes/LootMap';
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

const HAMMER_HEIGHT = 0.7;
const COINS = 6;
/** How the coins lie around a hall. */
const [COIN_GAP, COIN_FALL] = [26, 10];
const COIN_SIZE = 54;
const [COIN_PAUSE_MS, COIN_MS] = [70, 450];
/** What the city gives stands over it until its last coin is in the purse. */
const GAIN = { above: 64, rise: 26, scale: 1.5, ms: 200 };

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
  /** On its way from the city to the purse. */
  private readonly loot = new Container();

  override initUI(): void {
    super.initUI();
    this._view = createComponent(this.panel);
    this._view.get('cmpAvatar').get('cmpTag').get('txtMsg').text = '对手';
    this.invitation = this._view.get('cmpHint').title;
    const map = this._view.get('cmpMap');
    // Scrolling then moves one object, not the hundreds in it.
    map.enableRenderGroup();
    this.map = new LootMap(map, (city) => this.choose(city));
  }

  override close(...args: unknown[]): void {
    super.close(...args);
    this.map.light([]);
    this.hammer?.clear();
    this.loot.removeChildren();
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
    this._view.scroll.centre(this.map.markOf(open[0]));
    this.showTarget(target ?? {});
    this.userInfo = userInfo;
    this.tell(this.invitation);
    this._view.get('cmpPurse').get('cmpHead').get('loadAvatar').src = `avatar${getEffectivePlayerHead(userInfo)}`;
    this.showPurse();
    this.hammer = new LootHammer(this._view.get('cmpMap'));
    this.hammer.wait(this, stage.width / 2, Math.ceil(stage.height * HAMMER_HEIGHT));
    return open;
  }

  protected choose(_city: string): void {}

  /** The hammer flies to the city, which alone still shines, and waits there for the answer. */
  aim(city: string): void {
    this.map.light([city]);
    if (!this.map.has(city)) return;
    this.tell(`雷锤直取${this.owner}的${this.getGameObj(EntityType.CITY, city).name ?? '城池'}`);
    this._view.scroll.centre(this.map.markOf(city), true);
    this.hammer?.flyTo(this.map.hallOf(city));
  }

  showGold(city: string, gold: number): void {
    const end = () => this.showEnd(city, true, [{ itemId: PropId.GOLD, val: gold }]);
    if (!this.map.has(city)) end();
    else {
      this.hammer?.strike(['lightning', 'gold'], () => {
        this.map.light([]);
        this.tell(`从${this.owner}手中夺得${shortNumber(gold)}金币！`);
        this.bringGold(this.map.hallOf(city), gold, end);
      });
    }
  }

  showShield(city: string): void {
    const end = () => this.showEnd(city, false, []);
    if (!this.map.has(city)) end();
    else {
      this.hammer?.strike(['shield'], end, () => this.tell(`${this.owner}的护盾挡住了雷锤`));
    }
  }

  private tell(text: string): void {
    Object.assign(this._view.get('cmpHint'), { visible: true, title: text });
  }

  private showEnd(city: string, isWon: boolean, rewards: object[]): void {
    this.map.light([]);
    App.ViewManager.open(this.endWin, this.endWin, isWon, city, rewards);
  }

  /** The coins that lie around the city's hall fly into the player's purse, one after another. */
  private bringGold(hall: UINode, gold: number, done: () => void): void {
    const purse = this._view.get('cmpPurse');
    const goal = middleOf(purse.get('imgGold'));
    const { x, y } = middleOf(hall);
    this.addChild(this.loot);
    this.showGain(gold, x, y);
    let left = COINS;
    const arrive = App.SceneManager.whileHere(() => {
      this.showPurse((gold * --left) / COINS);
      if (!left) done();
    });
    for (let i = 0; i < COINS; i++) {
      const start = { x: x + COIN_GAP * (i - (COINS - 1) / 2), y: y + COIN_FALL * (1 + (i % 2)) };
      const coin = new Sprite({ texture: pictureNow('iconGold') ?? undefined, anchor: 0.5, ...start });
      this.loot.addChild(coin);
      coin.setSize(COIN_SIZE);
      tween(coin)
        .wait(i * COIN_PAUSE_MS)
        .call(() => {
          const way = animateAlongBezier(coin, COIN_MS, start, { x: start.x, y: goal.y }, goal);
          void way.then(() => {
            coin.destroy();
            arrive();
          });
        });
    }
  }

  private showGain(gold: number, x: number, y: number): void {
    const gain = createComponent('lootGain');
    gain.title = `+${shortNumber(gold)}`;
    gain.setAnchor(0.5);
    Object.assign(gain, { x, y: y - GAIN.above, alpha: 0 });
    this.loot.addChild(gain);
    tween(gain)
      .to({ alpha: 1, scale: GAIN.scale, y: y - GAIN.above - GAIN.rise }, GAIN.ms, Ease.backOut)
      .wait(COINS * COIN_PAUSE_MS + COIN_MS)
      .call(() => gain.destroy());
  }

  /** Without what is still on its way. */
  private showPurse(coming = 0): void {
    this._view.get('cmpPurse').get('txtVal').text = shortNumber(this.userInfo.gold - Math.floor(coming));
  }

  private showTarget({ name, lv, exp, total, itemId }: Target): void {
    const card = this._view.get('cmpAvatar');
    this.owner = readText(name) || '对手';
    const level = readWhole(lv, 1, GlobalCfg.MAX_LV);
    card.get('txtName').text = readText(name);
    card.get('txtLv').text = `${level}级`;
    card.get('txtTotal').text = shortNumber(total);
    card.get('cmpHead').get('loadAvatar').src = `avatar${readText(itemId)}`;
    showLevel(card.get('progExp'), level, toNumber(exp));
  }
}

function middleOf(object: UINode): PointData {
  const { x, y, width, height } = object.stageBox();
  return { x: x + width / 2, y: y + height / 2 };
}
