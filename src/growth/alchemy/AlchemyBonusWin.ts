/*
 * Shows what one craft has brought and offers the two ways on: back, or the same craft again. open
 * fills the window from the answer and then starts the pill's animation; close ends it. The
 * buttons decide nothing themselves, they send messages to the controller, which locks and frees
 * them through setAgainPending.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { UIUtils } from '#display/UIUtils';
import { Ease, stopTweens, tween } from '#engine/tween';
import { BaseWin } from '#framework/BaseWin';
import type { BonusItem } from '#model/BonusItem';
import { readText, readWhole } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import { ItemUtils } from '#rules/ItemUtils';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const RAYS_TURN_MS = 60_000;
const PILL = { waitMs: 250, ms: 350 };

/** What has come out of the furnace, and where to go from here. */
export class AlchemyBonusWin extends BaseWin {
  declare protected _view: ComponentMap['cmpAlchemyBonusWin'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpAlchemyBonusWin');
    this._view.get('btnExit').onTap = () => this.applyFunc(GameConst.ALCHEMY_TO_LEADER);
    this._view.get('btnAgain').onTap = () => this.applyFunc(GameConst.ALCHEMY_TO_AGAIN);
  }

  override open(key: number, { success, pill }: Answer): void {
    super.open(key);
    // Success needs both the flag and a pill. A pill without the flag is still listed, but under
    // the title of a failure and without rays.
    const isMade = success === true && !!pill;
    const id = readText(pill?.itemId);
    const name = ItemUtils.getVal<string>(EntityType.PILL, id, 'name') || id || '获得丹药';
    const grade = readWhole(pill?.quality, 1, 10);
    this._view.get('labTitle').text = isMade ? name : '炼制失败';
    this._view.get('labTitle').color = UIUtils.getQualityColor(grade)!;
    this._view.get('imgName').src = `nameStrip${grade}`;
    this._view.get('imgRays').visible = isMade;
    this._view.get('labLost').visible = !pill;
    this._view.get('listItem').showRows('cmpItemProp112', pill ? [pill as BonusItem] : [], (cell, item) => {
      cell.icon = this.getPackageRes(id);
      cell.get('txtVal').text = toNumber(item.val, 1);
      UIUtils.setQualityBg(cell.get('imgBg'), grade);
      cell.onTap = () => this.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_SHOW_ITEM_DESP, item);
    });
    // A repeat that succeeds closes the window with its buttons still locked, so they have to be
    // freed on the next opening.
    this.setAgainPending(false);
    this.showWin();
    if (pill) this.liftPill();
  }

  override close(...args: unknown[]): void {
    // The rays turn in an endless loop, which nothing else here would end.
    stopTweens(this);
    super.close(...args);
  }

  /** It rises into the light once the window is there. */
  private liftPill(): void {
    const [rays, list] = [this._view.get('imgRays'), this._view.get('listItem')];
    rays.origin.set(rays.width / 2, rays.height / 2);
    tween(rays, this).to({ angle: 0 }, 0).to({ angle: 360 }, RAYS_TURN_MS).loop();
    list.origin.set(list.width / 2, list.height / 2);
    // The pill is shrunk and hidden at once, waits 250 ms and grows for 350 ms, so it stands at
    // full size after 600 ms. backOut carries it a little past that size first.
    tween(list, this)
      .to({ scale: 0.3, alpha: 0 }, 0)
      .wait(PILL.waitMs)
      .to({ scale: 1, alpha: 1 }, PILL.ms, Ease.backOut);
  }

  /** While another craft is under way the player waits for it. */
  setAgainPending(isPending: boolean): void {
    this._view.get('btnExit').enabled = this._view.get('btnAgain').enabled = !isPending;
  }
}
