/*
 * Draws the tree's level, growth and the player's drops, and plays the pouring after a watering.
 * All that is shown is worked out in draw from the raw state, which may have gaps or odd values,
 * so numbers are bounded there first. The ewer's movement runs apart from the data and is put back
 * to rest before each new pouring and on closing.
 */
import { GameConst } from '#consts/GameConst';
import { stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import { WindowEffects } from '#framework/WindowEffects';
import { type NumberLike, toNumber } from '#rules/toNumber';
import { FacilityWin } from '#social/clan/FacilityWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const WATER = '703017';
const HIGHEST_LV = 10;
const TILT = 20;
const TILT_MS = 200;
const POUR_MS = 700;

export interface TreeState {
  level?: NumberLike;
  maxLevel?: NumberLike;
  /** What the tree has grown in its level, and what it needs for the next one. */
  treeExp?: NumberLike;
  needExp?: NumberLike;
  /** The player's drops, of which he may have more than a number can hold. */
  waterCount?: unknown;
  canWater?: unknown;
  /** After a watering. */
  leveledUp?: unknown;
  contributionBalance?: NumberLike;
}

export class ClanTreeWin extends FacilityWin<TreeState> {
  declare protected _view: ComponentMap['winClanTree'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('winClanTree');
    this._view.get('btnWater').onTap = () => this.applyFunc(GameConst.CLAN_WATER_TREE);
  }

  override close(...args: unknown[]): void {
    const { _view } = this;
    // Clip and ewer are stopped by hand, so the window doesn't open again in the middle of a
    // watering.
    _view.get('mcLvUp').stop();
    _view.get('mcLvUp').visible = false;
    this.restEwer();
    super.close(...args);
  }

  /** The player has watered the tree. */
  water(tree: TreeState): void {
    this.setData(tree);
    this.pour();
    if (tree.leveledUp === true) WindowEffects.showLvUpEffe(this._view.get('mcLvUp'));
  }

  protected override draw(): void {
    const { data, _view } = this;
    // A missing maxLevel counts as 10, and the level is kept from 1 up to the limit: level 12
    // without a maxLevel is drawn as 10.
    const highest = Math.max(1, readLevel(data.maxLevel, HIGHEST_LV));
    const level = Math.min(highest, Math.max(1, readLevel(data.level, 1)));
    const isGrown = level >= highest;
    const drops = readDrops(data.waterCount);
    _view.get('txtTitle').text = this.fill('title', { lv: level });
    // Two digits are needed for the picture's name: level 3 gives clanTree03, level 10 gives
    // clanTree10.
    _view.get('loadTree').src = `clanTree${String(level).padStart(2, '0')}`;
    this.showGrowth(isGrown);

    // Drops are compared as text, which works because readDrops turns '000' into a single '0'.
    const canWater = data.canWater === true && !isGrown && drops !== '0';
    const [open, closed] = [_view.get('btnWater'), _view.get('btnWaterD')];
    for (const button of [open, closed]) {
      button.get('cmpPay').get('loadIcon').src = WATER;
      button.get('cmpPay').get('txtVal').text = drops;
    }
    open.visible = canWater;
    closed.visible = !canWater;
    // While a request is under way the button stays visible but can't be touched.
    open.touchable = canWater && !this.isBusy;
  }

  private showGrowth(isGrown: boolean): void {
    const [value, need] = [this.data.treeExp, this.data.needExp].map((exp) => Math.max(0, Math.floor(toNumber(exp))));
    // The bar's range is at least 1 wide. With 40 grown and 0 needed the bar is full at 1 of 1,
    // while the title still says 40/0. A grown tree is also full, with 0/0.
    const max = isGrown ? 1 : Math.max(1, need);
    const title = this.fill('progress', isGrown ? { value: 0, max: 0 } : { value, max: need });
    Object.assign(this._view.get('progLv'), { min: 0, max, value: isGrown ? 1 : Math.min(value, max), title });
  }

  private fill(key: string, values: object): string {
    return App.StringUtils.replaceParam(this.getGameUI('clanTree', key), values);
  }

  private pour(): void {
    const [ewer, water] = [this._view.get('imgEwer'), this._view.get('imgWater')];
    // A second watering may come during the first, so the old movement ends before the new one
    // starts. One pouring takes 200 + 700 + 200 = 1100 ms.
    this.restEwer();
    tween(ewer)
      .to({ angle: TILT }, TILT_MS)
      .call(() => (water.visible = true))
      .wait(POUR_MS)
      .call(() => (water.visible = false))
      .to({ angle: 0 }, TILT_MS);
  }

  private restEwer(): void {
    const [ewer, water] = [this._view.get('imgEwer'), this._view.get('imgWater')];
    // Stopped first, or a running tween could tilt the ewer again or bring the water back after
    // this reset.
    stopTweens(ewer);
    ewer.angle = 0;
    water.visible = false;
  }
}

/** 0 stands for none. */
const readLevel = (value: unknown, otherwise: number): number => Math.floor(toNumber(value) || otherwise);

/** Digits without leading zeros. */
function readDrops(count: unknown): string {
  const text = String(count ?? '');
  // It stays text because a long count would lose digits as a number. The last digit is kept, so
  // '0042' gives '42' and '000' gives '0'; signs, fractions and empty values give '0'.
  return /^\d+$/.test(text) ? text.replace(/^0+(?=\d)/, '') : '0';
}
