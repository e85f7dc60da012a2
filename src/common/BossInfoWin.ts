import { BuffType } from '#consts/BuffType';
import { EntityType } from '#consts/EntityType';
import { SpineType } from '#consts/SpineType';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import { SpineSprite } from '#model/SpineSprite';
import { AccessoryUtils, type PowerRecord } from '#rules/AccessoryUtils';
import { nameOf } from '#rules/display/texts';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

export interface Boss extends PowerRecord {
  itemId: string;
  wisdom?: NumberLike;
}

const abilities = [
  BuffType.HP,
  BuffType.ATK,
  BuffType.DEF,
  BuffType.FORTUNE,
  BuffType.AGILITY,
  BuffType.WISDOM,
] as const;

const FIGURE_SCALE = 0.2;
/** From the figure's feet to the foot of its place. */
const GROUND = 24;

/** A boss, and how strong it is. */
export class BossInfoWin extends BaseWin {
  declare protected _view: ComponentMap['winBossInfo'];
  private _boss!: Boss;
  private _ske: SpineSprite | null = null;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('winBossInfo');
    const list = this._view.get('cmpAbility').get('listBuff');
    list.itemFor = (index) => (index % 2 ? 'btnBuffItem' : 'btnBuffItem2');
    list.render = (index, row) => this.renderBuffList(abilities[index], row as ComponentMap['btnBuffItem']);
  }

  override open(key: number, boss: Boss): void {
    super.open(key);
    this._boss = boss;
    this._view.get('txtTitle').text = nameOf(EntityType.MONSTER, boss.itemId);
    this._view.get('txtTotal').text = App.NumberUtils.getCnShort(AccessoryUtils.calTotal(boss));
    this._view.get('cmpAbility').get('listBuff').count = abilities.length;
    this.showGuiSkeleton();
    this.showWin(true);
  }

  override close(...args: unknown[]): void {
    this._ske?.reclaim();
    super.close(...args);
  }

  private renderBuffList(ability: (typeof abilities)[number], row: ComponentMap['btnBuffItem']): void {
    row.title = `${nameOf(EntityType.BUFF, ability)}:`;
    row.get('txtVal').text = App.NumberUtils.getCnShort(toNumber(this._boss[ability]));
  }

  private showGuiSkeleton(): void {
    const place = this._view.get('loadAvatar');
    const [x, y] = [place.width / 2, place.height - GROUND];
    this._ske = new SpineSprite(SpineType.MONSTER, this._boss.itemId, x, y, FIGURE_SCALE, FIGURE_SCALE);
    place.addChild(this._ske);
    void this._ske.playAction('idle');
  }
}
