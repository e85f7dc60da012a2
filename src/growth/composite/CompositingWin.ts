import { GameConst } from '#consts/GameConst';
import { Countdown } from '#display/Countdown';
import { showFace } from '#display/treasures';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import type { ItemRecord } from '#model/AccessoryInfo';
import { type Id, readText } from '#model/readRecord';
import { readGearItem } from '#rules/treasures';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const NOT_OPEN = 702;

/** A fusion that is running. */
export class CompositingWin extends BaseWin {
  declare protected _view: ComponentMap['cmpCompositingWin'];
  private readonly countdown = new Countdown();

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpCompositingWin');
    this._view.get('btnClose').onTap = () => this.hide();
    this._view.get('cmpUpgrading').get('btnAD').onTap = () => {
      if (App.GlobalData.AD === 'None') this.showTipByCode(NOT_OPEN);
    };
  }

  override open(
    key: number,
    kind: string,
    target: ItemRecord & { cid?: Id },
    seconds: number,
    materials: ItemRecord[],
  ): void {
    super.open(key);
    showFace(this._view.get('cmpTarget'), readGearItem(kind, target));
    for (const [index, name] of (['cmp1', 'cmp2', 'cmp3', 'cmp4'] as const).entries()) {
      const face = this._view.get(name);
      face.visible = index < materials.length;
      if (face.visible) showFace(face, readGearItem(kind, materials[index]));
    }
    this._view.get('cmpUpgrading').get('btnSpeedUp').onTap = () =>
      this.applyFunc(GameConst.COMMON_SHOW_SPEED_UP, readText(target.cid), this.countdown.left, kind);
    this.showUpgrading(seconds);
    this.showWin();
  }

  override close(...args: unknown[]): void {
    this.countdown.stop();
    super.close(...args);
  }

  showUpgrading(seconds: number): void {
    const button = this._view.get('cmpUpgrading').get('btnSpeedUp');
    this.countdown.start(
      seconds,
      (left) => (button.title = App.DateUtils.getFormatBySecond(left, 1)),
      () => this.applyFunc(GameConst.COMMON_UPGRADE_RST),
    );
  }

  /** After the fusion was sped up. */
  refreshDuration(seconds: number): void {
    this.showUpgrading(seconds);
  }
}
