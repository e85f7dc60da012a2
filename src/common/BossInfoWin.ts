/*
 * Shows a boss with its figure, its total strength and one row for each of six abilities. `open`
 * stores the boss and then sets the list's count; the render callback from `initUI` reads the
 * stored boss to fill the rows. The figure is shown on `open` and taken away on `close`.
 */
import { BuffType } from '#consts/BuffType';
import { EntityType } from '#consts/EntityType';
import { SpineType } from '#consts/SpineType';
import { FigurePlace } from '#display/FigurePlace';
import { nameOf } from '#display/texts';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import { AccessoryUtils, type PowerRecord } from '#rules/AccessoryUtils';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

export interface Boss extends PowerRecord {
  itemId: string;
  wisdom?: NumberLike;
}

/**
 * The order here is the order of the rows, since a row's index picks its ability.
 */
const abilities = [
  BuffType.HP,
  BuffType.ATK,
  BuffType.DEF,
  BuffType.FORTUNE,
  BuffType.AGILITY,
  BuffType.WISDOM,
] as const;

const FIGURE_SCALE = 0.2;
const GROUND = 24;

/** A boss, and how strong it is. */
export class BossInfoWin extends BaseWin {
  declare protected _view: ComponentMap['winBossInfo'];
  private _boss!: Boss;
  private figure!: FigurePlace;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('winBossInfo');
    this.figure = new FigurePlace(this._view.get('loadAvatar'), SpineType.MONSTER, FIGURE_SCALE, GROUND);
    const list = this._view.get('cmpAbility').get('listBuff');
    // Rows alternate between two components, but both are filled as `btnBuffItem`, so both need a
    // `txtVal`.
    list.itemFor = (index) => (index % 2 ? 'btnBuffItem' : 'btnBuffItem2');
    list.render = (index, row) => this.renderBuffList(abilities[index], row as ComponentMap['btnBuffItem']);
  }

  override open(key: number, boss: Boss): void {
    super.open(key);
    // Must precede the count below, because `renderBuffList` takes its values from this field and
    // not from an argument.
    this._boss = boss;
    this._view.get('txtTitle').text = nameOf(EntityType.MONSTER, boss.itemId);
    this._view.get('txtTotal').text = App.NumberUtils.getCnShort(AccessoryUtils.calTotal(boss));
    this._view.get('cmpAbility').get('listBuff').count = abilities.length;
    this.figure.show(boss.itemId);
    this.showWin(true);
  }

  override close(...args: unknown[]): void {
    this.figure.leave();
    super.close(...args);
  }

  private renderBuffList(ability: (typeof abilities)[number], row: ComponentMap['btnBuffItem']): void {
    row.title = `${nameOf(EntityType.BUFF, ability)}:`;
    // Abilities may come in other forms than plain numbers, or be absent like `wisdom`, hence the
    // conversion before shortening.
    row.get('txtVal').text = App.NumberUtils.getCnShort(toNumber(this._boss[ability]));
  }
}
