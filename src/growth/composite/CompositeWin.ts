/*
 * Lets the player choose four pieces for raising a target and shows the time that a running fusion
 * still takes. open sets the kind, fills the screen and begins with empty slots; showUpgrading and
 * refreshDuration switch between choosing and waiting. FusionWait runs the countdown, while
 * target, candidates and chosen are shared with MaterialWin. start only sends the request on and
 * doesn't change the screen itself.
 */
import { MATERIALS, MaterialWin } from '#common/MaterialWin';
import { EntityStatus } from '#consts/EntityStatus';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { showName } from '#display/treasures';
import { App } from '#framework/App';
import { FusionWait } from '#growth/composite/FusionWait';
import type { AccessoryInfo, ItemRecord } from '#model/AccessoryInfo';
import { readList } from '#model/readRecord';
import { BuildingUtils } from '#rules/BuildingUtils';
import { isUsed, readGearItem } from '#rules/treasures';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** Four pieces of its kind, none of them worse, raise a skill, a horse, an amulet or a partner. It takes a while. */
export class CompositeWin extends MaterialWin {
  declare protected _view: ComponentMap['cmpCompositeWin'];
  protected override readonly emptySlot = '选择材料';
  private kind = '';
  private mithril = 0;
  private wait!: FusionWait;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpCompositeWin');
    this.prepare();
    this._view.get('cmpNull').title = '没有可以融合的材料';
    this._view.get('btnSelect').onTap = () => this.select();
    this._view.get('btnUpgrade').onTap = () => this.start();
    // Target and kind are read at the tap, so the button also fits a target that showInfo has set
    // later.
    this.wait = new FusionWait(this, this._view.get('cmpUpgrading'), (left) =>
      this.applyFunc(GameConst.COMMON_SHOW_SPEED_UP, this.target.id, left, this.kind),
    );
  }

  override open(key: number, kind: string, target: ItemRecord, candidates: ItemRecord[], mithril: number): void {
    super.open(key);
    // Has to come before showInfo, which reads the records according to the kind.
    this.kind = kind;
    this.showInfo(candidates, target, mithril);
    this.refreshDuration(0);
    this.showWin(true);
  }

  override close(...args: unknown[]): void {
    // A countdown left running would report the end of the fusion from a closed window.
    this.wait.stop();
    super.close(...args);
  }

  /** Without a target or an amount those shown stay. */
  showInfo(owned: ItemRecord[], given?: ItemRecord | null, mithril = this.mithril): void {
    const { kind, _view } = this;
    const target = given ? readGearItem(kind, given) : this.target;
    // For a target of quality 4, pieces of 4 and 5 pass and one of 3 doesn't. The target is left
    // out by its id, as the list may contain it.
    const candidates = readList(owned)
      .map((record) => readGearItem(kind, record))
      .filter((one) => one.quality >= target.quality && one.id !== target.id && isFree(one));
    // Comes before showMithril, which takes the quality from this.target and not from the local
    // one.
    this.offer(target, candidates);
    showName(_view.get('txtName'), target);
    this.showMithril(mithril);
    _view.get('cmpNull').visible = !owned.length;
    const seconds = BuildingUtils.calUpgradeDuration(EntityType.EQUIPMENT, target.lv);
    _view.get('btnUpgrade').title = App.DateUtils.getFormatBySecond(seconds, 1);
    _view.get('btnUpgrade').enabled = candidates.length >= MATERIALS;
  }

  showMithril(mithril: number): void {
    this.mithril = mithril;
    this._view.get('txtNotice').text = `秘银 ${BuildingUtils.calNeedMithril(this.target.quality)}/${mithril}`;
  }

  showUpgrading(seconds: number): void {
    this.showWait(true);
    this.wait.start(seconds);
  }

  /** After the upgrade was sped up; 0 ends it. */
  refreshDuration(seconds: number): void {
    if (seconds > 0) {
      this.showUpgrading(seconds);
      return;
    }
    this.wait.stop();
    // The slots become empty but keep their number; select depends on that, as it fills the nulls.
    this.chosen.fill(null);
    this.showChosen();
    this.showWait(false);
  }

  /** What is chosen stays so. */
  setItems(isFree = false): void {
    // The parameter hides the function isFree below. Without an argument the slots are locked,
    // which the controller uses once a fusion has started.
    for (const slot of ['cmp1', 'cmp2', 'cmp3', 'cmp4'] as const) this._view.get(slot).touchable = isFree;
  }

  protected override refuseMore(): void {
    this.showTip('只能选择四个');
  }

  private showWait(isWaiting: boolean): void {
    const { _view } = this;
    _view.get('cmpUpgrading').visible = isWaiting;
    _view.get('btnSelect').visible = _view.get('btnUpgrade').visible = !isWaiting;
    _view.get('listItem').touchable = !isWaiting;
    this.setItems(!isWaiting);
  }

  /** Fills the free slots with the first ones that aren't chosen. */
  private select(): void {
    if (this.chosenIds.length === MATERIALS) this.showTip('已选择四个对象');
    const rest = this.candidates.filter((one) => !this.chosen.includes(one));
    // Filled slots keep their place: a, null, c, null with only d left becomes a, d, c, null. With
    // four chosen nothing changes, so the tip above needs no return.
    this.chosen = this.chosen.map((one) => one ?? rest.shift() ?? null);
    this.showChosen();
  }

  private start(): void {
    const { kind, target, chosenIds } = this;
    if (chosenIds.length < MATERIALS) this.showTip('请选择四个对象');
    else this.applyFunc(GameConst.COMMON_UPGRADE, kind, target, chosenIds);
  }
}

const isFree = (item: AccessoryInfo): boolean => !isUsed(item) && item.status === EntityStatus.NORMAL;
