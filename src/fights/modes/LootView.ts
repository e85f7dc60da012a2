import type { CityRecord } from '#cities/WorldMap';
import { GlobalCfg } from '#consts/GlobalCfg';
import { PropId } from '#consts/PropId';
import { SpineType } from '#consts/SpineType';
import { shortNumber } from '#display/texts';
import { stage } from '#engine/Stage';
import { LootMap } from '#fights/modes/LootMap';
import { App } from '#framework/App';
import { BasePanel } from '#framework/BasePanel';
import { showLevel } from '#framework/levelBar';
import { type Id, readList, readText, readWhole } from '#model/readRecord';
import { SpineSprite } from '#model/SpineSprite';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** Whose city is robbed. */
export interface Target {
  id?: Id;
  name?: string;
  lv?: NumberLike;
  exp?: NumberLike;
  total?: NumberLike;
  itemId?: Id;
}

/** A figure that plays once at a city: so far from the left edge of its mark, as a share of the width and in units. */
type Effect = [figure: string, motion: string, share: number, offset?: number, scale?: number];

const HAMMER_HEIGHT = 0.7;
const goldEffects: Effect[] = [
  ['lightning', 'Lightning', 0.5],
  ['gold', 'Gold', 1, -24, 0.2],
];
const shieldEffects: Effect[] = [['shield', 'Hit', 1]];

/** The world map with the card of another player, a city of whom is robbed. */
export abstract class LootView extends BasePanel {
  declare protected _view: ComponentMap['panelSteal'];
  protected abstract readonly panel: 'panelSteal' | 'panelRob';
  protected abstract readonly endWin: number;
  protected map!: LootMap;
  private figure: SpineSprite | null = null;

  override initUI(): void {
    super.initUI();
    this._view = createComponent(this.panel);
    const map = this._view.get('cmpMap');
    // Scrolling then moves one object, not the hundreds in it.
    map.enableRenderGroup();
    this.map = new LootMap(map, (city) => this.choose(city));
  }

  override close(...args: unknown[]): void {
    super.close(...args);
    this.map.light([]);
    this.clearFigure();
  }

  /** Shows the map around the first of the cities that can be robbed, and gives those that it has. */
  protected showMap(target: Target | undefined, cities: string[], map: CityRecord[], isChoice: boolean): string[] {
    const shown = new Set(readList(map).map(({ cityId }) => readText(cityId)));
    const open = cities.filter((city) => shown.has(city) && this.map.has(city));
    this.map.show(map);
    this.map.light(open, isChoice);
    this._view.scroll.centre(this.map.markOf(open[0]));
    this.showTarget(target ?? {});
    this.figure = new SpineSprite(SpineType.OTHER, 'hammer');
    // What it covers can be tapped.
    this.figure.eventMode = 'none';
    this.figure.position.set(stage.width / 2, Math.ceil(stage.height * HAMMER_HEIGHT));
    this.addChild(this.figure);
    void this.figure.playAction('idle');
    return open;
  }

  protected choose(_city: string): void {}

  showGold(city: string, gold: number): void {
    this.strike(city, goldEffects, true, [{ itemId: PropId.GOLD, val: gold }]);
  }

  showShield(city: string): void {
    this.strike(city, shieldEffects, false, []);
  }

  /** The hammer falls, then the effects play at the city, one after the other; the result follows. */
  private strike(city: string, effects: Effect[], isWon: boolean, rewards: object[]): void {
    const left = this.map.has(city) ? [...effects] : [];
    const goOn = App.SceneManager.whileHere(() => {
      const effect = left.shift();
      if (effect) this.playAt(city, effect, goOn);
      else {
        this.clearFigure();
        App.ViewManager.open(this.endWin, this.endWin, isWon, city, rewards);
      }
    });
    void this.figure?.playAction('Hit', 1, goOn);
  }

  private playAt(city: string, [name, motion, share, offset = 0, scale = 1]: Effect, goOn: () => void): void {
    this.clearFigure();
    const { x, y, width, height } = this.map.markOf(city);
    this.figure = new SpineSprite(SpineType.OTHER, name, 0, 0, scale, scale);
    this.figure.position.set(x + width * share + offset, y + height / 2);
    this._view.get('cmpMap').addChild(this.figure);
    void this.figure.playAction(motion, 1, goOn);
  }

  private clearFigure(): void {
    this.figure?.reclaim();
    this.figure = null;
  }

  private showTarget({ name, lv, exp, total, itemId }: Target): void {
    const card = this._view.get('cmpAvatar');
    const level = readWhole(lv, 1, GlobalCfg.MAX_LV);
    card.get('txtName').text = readText(name);
    card.get('txtLv').text = `${level}级`;
    card.get('txtTotal').text = shortNumber(total);
    card.get('cmpHead').get('loadAvatar').src = `avatar${readText(itemId)}`;
    showLevel(card.get('progExp'), level, toNumber(exp));
  }
}
