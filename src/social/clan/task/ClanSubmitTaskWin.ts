/*
 * Lets the player put a task together: goods from a tab, their quality, how many he wants and the
 * reward he gives. The choice is kept as a key, and `draw` finds the goods for it in the current
 * list, while two pickers hold the counts. `offer` checks everything and passes it to the function
 * that asks for confirmation; nothing is published here.
 */
import { GameConst } from '#consts/GameConst';
import { type Id, readList, readText, readWhole } from '#model/readRecord';
import { CountPicker } from '#social/clan/goods/CountPicker';
import { type GoodsCell, GoodsListWin } from '#social/clan/goods/GoodsListWin';
import { taskGoodsName } from '#social/clan/goods/goods';
import { inOrder } from '#social/clan/goods/inOrder';
import { goodsOf, type TaskBoard, type TaskTarget } from '#social/clan/task/tasks';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const MOST = 9999;
const TOO_DEAR = 39036;
const HAS_TASK = 39052;
const ENOUGH_TASKS = 39053;

/** What the player wants from the others, and what he gives for it. */
export class ClanSubmitTaskWin extends GoodsListWin<TaskBoard, TaskTarget> {
  declare protected _view: ComponentMap['winClanSubmitTask'];
  private quantity!: CountPicker;
  private reward!: CountPicker;
  private chosenKey = '';

  override initUI(): void {
    super.initUI();
    this.quantity = new CountPicker(this._view.get('cmpVal'));
    this.reward = new CountPicker(this._view.get('cmpMeritPoint'));
    // Quality changes icon and name but not the key, so the choice outlives the switch.
    this._view.pages('c1').onChange = () => this.draw();
    this._view.get('btnOffer').onTap = () => this.offer();
  }

  override open(key: number, data: TaskBoard): void {
    // Must come before the page is set: that can call `onChange` and so `draw`, which reads the
    // data.
    this.data = data;
    this.chosenKey = '';
    this._view.pages('c1').selectedPage = 'lv3';
    super.open(key, data);
    // A greatest quantity of 0 gives way to 9999.
    this.quantity.begin(readWhole(data.maxQuantity) || MOST);
    // The picker's upper end stays at 1 even with nothing to give; `offer` then turns that reward
    // down.
    this.reward.begin(Math.max(1, this.balance));
  }

  override close(...args: unknown[]): void {
    this.quantity.stop();
    this.reward.stop();
    super.close(...args);
  }

  protected override create(): ComponentMap['winClanSubmitTask'] {
    return createComponent('winClanSubmitTask');
  }

  protected override list(): TaskTarget[] {
    const { materialItems, pillItems } = this.data;
    return inOrder(readList(this.tab === 'pill' ? pillItems : materialItems), ({ targetKey }) => targetKey);
  }

  protected override showItem(cell: GoodsCell, target: TaskTarget): void {
    const { itemId } = goodsOf(target, this.quality);
    cell.get('imgBg').src = 'frame101';
    cell.icon = readText(itemId);
    for (const mark of ['txtVal', 'imgTxtBg', 'imgMask', 'imgTip'] as const) cell.get(mark).visible = false;
    cell.get('imgSel').visible = this.isChosen(target.targetKey);
  }

  protected override choose({ targetKey }: TaskTarget): void {
    this.chosenKey = readText(targetKey);
    this.draw();
  }

  protected override showTab(): void {
    // Cleared before the new tab is shown, so that no key from the old one marks goods there.
    this.chosenKey = '';
    super.showTab();
  }

  protected override draw(): void {
    super.draw();
    const { chosen } = this;
    this._view.get('txtItemName').text = chosen ? taskGoodsName(goodsOf(chosen, this.quality)) : '';
    this.quantity.enabled = this.reward.enabled = this._view.get('btnOffer').enabled = !this.isBusy;
  }

  /**
   * Only 'lv4' gives 4; whatever else is selected counts as 3.
   */
  private get quality(): number {
    return this._view.pages('c1').selectedPage === 'lv4' ? 4 : 3;
  }

  /**
   * Undefined if the list no longer holds the key, for instance after new data; `offer` then asks
   * for a choice.
   */
  private get chosen(): TaskTarget | undefined {
    return this.items.find(({ targetKey }) => this.isChosen(targetKey));
  }

  private isChosen(key?: Id): boolean {
    // Without the first check, goods whose key reads as empty would look chosen before the player
    // has picked any.
    return this.chosenKey !== '' && readText(key) === this.chosenKey;
  }

  private offer(): void {
    const { canPublish, publishDisabledReason } = this.data;
    const target = this.chosen;
    const reward = this.reward.count;
    // The board's leave comes first, then the choice, then the balance. Only a plain `true` gives
    // leave; PLAYER_ACTIVE has a tip of its own, and the other reasons share one. A reward equal
    // to the balance passes: with 50 points, 50 is accepted and 51 is not.
    if (canPublish !== true) this.showTipByCode(publishDisabledReason === 'PLAYER_ACTIVE' ? HAS_TASK : ENOUGH_TASKS);
    else if (!target) this.showTip(this.getGameUI('common', 'clanTaskSelectItem'));
    else if (reward > this.balance) this.showTipByCode(TOO_DEAR);
    else this.applyFunc(GameConst.CLAN_CONFIRM_PUBLISH_TASK, target, this.quality, this.quantity.count, reward);
  }
}
