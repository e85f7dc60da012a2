/*
 * Compares the old roll of an amulet with the new one and asks which to keep. open fills both
 * cards and starts the turning rays and the fire, and close ends the tweens held under this
 * window. A choice sends its message with the old item as the target and locks both buttons; the
 * window doesn't hide itself, and rest(false) gives the buttons back.
 */
import { GameConst } from '#consts/GameConst';
import { affixName } from '#display/affixLines';
import { burn } from '#display/burn';
import { showRoll } from '#display/treasures';
import { stopTweens, tween } from '#engine/tween';
import { BaseWin } from '#framework/BaseWin';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import type { UserInfo } from '#model/UserInfo';
import { affixesOf } from '#rules/affixes';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const LINES = ['cmpBuff1', 'cmpBuff2', 'cmpBuff3', 'cmpBuff4'] as const;
/**
 * The pattern takes sign, decimals and percent sign along, so "+12.5%" is coloured as one piece.
 */
const AMOUNT = /[+-]?\d+(\.\d+)?%?/g;
const RAYS_TURN_MS = 60_000;

/** The old roll of an amulet beside the new one. It stays until the server has taken the player's choice. */
export class AmuletUpgradeRstWin extends BaseWin {
  declare protected _view: ComponentMap['cmpAmuletUpgradeRst'];
  private target!: AccessoryInfo;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpAmuletUpgradeRst');
    this._view.get('btnKeep').onTap = () => this.decide(GameConst.COMMON_AMULET_KEEP_UPGRADE);
    this._view.get('btnCancel').onTap = () => this.decide(GameConst.COMMON_AMULET_CANCEL_UPGRADE);
    const rays = this._view.get('imgRays');
    rays.origin.set(rays.width / 2, rays.height / 2);
  }

  override open(key: number, _userInfo: UserInfo, old: AccessoryInfo, roll: AccessoryInfo): void {
    super.open(key);
    this.target = old;
    this._view.get('loadIcon').src = old.itemId;
    showCard(this._view.get('cmpOld'), old);
    // Only the new card gets the old roll to compare with, so only there can lines be marked.
    showCard(this._view.get('cmpNew'), roll, old);
    // The last choice may have left the buttons locked.
    this.rest(false);
    this.showWin();
    const rays = this._view.get('imgRays');
    rays.angle = 0;
    tween(rays, this).to({ angle: 360 }, RAYS_TURN_MS);
    burn([this._view.get('imgFireBack'), this._view.get('imgFireFront')], this);
  }

  override close(...args: unknown[]): void {
    stopTweens(this);
    super.close(...args);
  }

  rest(isResting: boolean): void {
    this._view.get('btnKeep').enabled = this._view.get('btnCancel').enabled = !isResting;
  }

  private decide(
    message: typeof GameConst.COMMON_AMULET_KEEP_UPGRADE | typeof GameConst.COMMON_AMULET_CANCEL_UPGRADE,
  ): void {
    // Locked before the message goes out, so that a second tap can't send another choice.
    this.rest(true);
    this.applyFunc(message, this.target);
  }
}

/** Marks the affixes that the other roll lacks or has less of. */
function showCard(card: ComponentMap['comparedCard'], item: AccessoryInfo, other?: AccessoryInfo): void {
  showRoll(card, item, other);
  const affixes = affixesOf(item);
  const others = new Map(affixesOf(other));
  for (const [index, name] of LINES.entries()) {
    const line = card.get(name);
    line.visible = index < affixes.length;
    if (!line.visible) continue;
    const [id, value] = affixes[index];
    // An affix that the old roll lacks counts as 0 there. With 5 before, 7 is marked and another 5
    // isn't.
    line.get('imgBest').visible = !!other && value > (others.get(id) ?? 0);
    line.get('txtVal').text = affixName(id, value, item.quality).replace(AMOUNT, '[color=#D66922]$&[/color]');
  }
}
