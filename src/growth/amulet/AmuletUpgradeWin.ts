import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { setQualityBg } from '#display/qualities';
import { showFace, showTile } from '#display/treasures';
import { BaseWin } from '#framework/BaseWin';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import type { UserInfo } from '#model/UserInfo';
import { isUsed } from '#rules/treasures';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const MATERIALS = 4;
const CHOOSE = 28014;
const SLOTS = ['cmp1', 'cmp2', 'cmp3', 'cmp4'] as const;

/** The player chooses four idle amulets of the same quality, which the refining takes. */
export class AmuletUpgradeWin extends BaseWin {
  declare protected _view: ComponentMap['cmpAmuletUpgrade'];
  private target!: AccessoryInfo;
  private candidates: AccessoryInfo[] = [];
  /** By slot. */
  private chosen: (AccessoryInfo | null)[] = [];

  override initUI(): void {
    super.initUI();
    const view = createComponent('cmpAmuletUpgrade');
    this._view = view;
    view.get('cmpNull').icon = 'frame010';
    view.get('cmpNull').title = '没有同品质的闲置法宝';
    view.get('btnNull').onTap = () => {
      this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_SHOP, EntityType.UNSEAL);
      this.hide();
    };
    for (const [index, name] of SLOTS.entries()) {
      view.get(name).onTap = () => this.chosen[index] && this.choose(this.chosen[index]);
    }
    const list = view.get('listAmulets');
    list.render = (index, cell) => {
      const tile = cell as ComponentMap['cmpAmuletItem'];
      showTile(tile, this.candidates[index], Math.floor(index / 2) % 2 === 1);
      tile.get('imgSel').visible = this.chosen.includes(this.candidates[index]);
    };
    list.onItemTap = (index) => this.choose(this.candidates[index]);
    view.get('btnUpgrade').onTap = () => this.refine();
  }

  override open(key: number, _userInfo: UserInfo, target: AccessoryInfo, amulets: AccessoryInfo[]): void {
    super.open(key);
    this.target = target;
    this.candidates = amulets.filter(
      (one) => one.id !== target.id && one.quality === target.quality && !isUsed(one) && one.id,
    );
    this.chosen = SLOTS.map(() => null);
    const { _view, candidates } = this;
    showFace(_view.get('cmpTarget'), target);
    _view.get('cmpNull').visible = _view.get('btnNull').visible = !candidates.length;
    _view.get('listAmulets').count = candidates.length;
    this.rest(false);
    this.showChosen();
    this.showWin(true);
  }

  override hide(): void {
    super.hide();
    this.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_REFRESH_LEADER_TIP);
  }

  /** While the server refines. */
  rest(isResting: boolean): void {
    this._view.get('btnUpgrade').enabled = !isResting;
  }

  private choose(amulet: AccessoryInfo): void {
    const place = this.chosen.indexOf(amulet);
    const free = this.chosen.indexOf(null);
    if (place >= 0) this.chosen[place] = null;
    else if (free >= 0) this.chosen[free] = amulet;
    else this.showTipByCode(CHOOSE, { val: MATERIALS });
    this.showChosen();
  }

  private showChosen(): void {
    for (const [index, name] of SLOTS.entries()) {
      const slot = this._view.get(name);
      const amulet = this.chosen[index];
      slot.icon = amulet?.itemId ?? '';
      if (amulet) setQualityBg(slot.get('imgBg'), amulet.quality);
      else slot.get('imgBg').src = 'frame014';
    }
    this._view.get('listAmulets').refresh();
  }

  private refine(): void {
    const ids = this.chosen.flatMap((amulet) => amulet?.id ?? []);
    if (ids.length < MATERIALS) {
      this.showTipByCode(CHOOSE, { val: MATERIALS });
      return;
    }
    this.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_AMULET_UPGRADE, this.target, ids);
  }
}
