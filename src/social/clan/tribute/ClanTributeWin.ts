/*
 * Lists the player's own goods, lets him choose one and a count, and shows what it should bring.
 * The choice is kept as an id and looked up among the current items, so it survives new data as
 * long as the item is still listed. A tap on the button hands item and count to the registered
 * function, and `applyMutation` later merges the result into the data shown.
 */
import { GameConst } from '#consts/GameConst';
import { shortNumber } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import { type Id, readList, readText, readWhole } from '#model/readRecord';
import type { NumberLike } from '#rules/toNumber';
import { CountPicker } from '#social/clan/goods/CountPicker';
import { type GoodsCell, GoodsListWin } from '#social/clan/goods/GoodsListWin';
import { type Goods, goodsName } from '#social/clan/goods/goods';
import { slotsText } from '#social/clan/warehouse/stock';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** Some of the player's own goods. */
export interface Candidate extends Goods {
  playerItemId?: Id;
  unitPrice?: NumberLike;
}

export interface Candidates {
  contributionBalance?: NumberLike;
  slotsUsed?: NumberLike;
  slotCapacity?: NumberLike;
  items?: Candidate[];
}

export interface TributeResult extends Omit<Candidates, 'items'>, Candidate {
  /** How many of them the player has left. */
  playerItemQuantity?: NumberLike;
  expectedContribution?: NumberLike;
}

/** Puts up the player's own goods for the others. */
export class ClanTributeWin extends GoodsListWin<Candidates, Candidate> {
  /**
   * Only narrows the type: with `declare` no field is created here that could overwrite the one of
   * the base class.
   */
  declare protected _view: ComponentMap['winClanTribute'];
  private picker!: CountPicker;
  private chosenId = '';

  override initUI(): void {
    super.initUI();
    this.picker = new CountPicker(this._view.get('cmpVal'));
    this._view.get('btnTribute').onTap = () => {
      if (!this.isBusy && this.chosen)
        this.applyFunc(GameConst.CLAN_TRIBUTE_WAREHOUSE_ITEM, this.chosen, this.picker.count);
    };
  }

  /**
   * The old choice is dropped before the base class opens the window, so that nothing is drawn
   * with it.
   */
  override open(key: number, data: Candidates): void {
    this.chosenId = '';
    super.open(key, data);
  }

  override close(...args: unknown[]): void {
    this.picker.stop();
    super.close(...args);
  }

  /** What was put up is gone at once. */
  applyMutation(result: TributeResult): void {
    const id = readText(result.playerItemId);
    if (!id) return;
    const { contributionBalance, slotsUsed, slotCapacity, playerItemQuantity: quantity } = result;
    // The item gets the number that is left rather than being taken out; `list` drops it once that
    // is zero. The other items stay as they are.
    const items = readList(this.data.items).map((item) =>
      readText(item.playerItemId) === id ? { ...item, quantity } : item,
    );
    this.setData({ items, contributionBalance, slotsUsed, slotCapacity });
  }

  protected override create(): ComponentMap['winClanTribute'] {
    return createComponent('winClanTribute');
  }

  protected override list(): Candidate[] {
    return readList(this.data.items).filter(({ quantity }) => readWhole(quantity) > 0);
  }

  protected override showItem(cell: GoodsCell, item: Candidate): void {
    super.showItem(cell, item);
    cell.get('imgSel').visible = readText(item.playerItemId) === this.chosenId;
  }

  /**
   * While a request is under way the choice can't change.
   */
  protected override choose(item: Candidate, index: number): void {
    if (this.isBusy) return;
    this.chosenId = readText(item.playerItemId);
    this.draw();
    // `draw` has just carried over the count of the item chosen before; a new choice starts at 1.
    this.picker.begin(readWhole(item.quantity), 1, this.showExpected);
    // The list has become shorter.
    this._view.get('listItems').reveal(index);
  }

  protected override draw(): void {
    super.draw();
    const { _view, chosen, picker, isBusy } = this;
    _view.get('txtTitle').text = slotsText(this.data);
    _view.pages('chosen').selectedPage = chosen ? 'some' : 'none';
    _view.get('btnTribute').visible = !!chosen;
    _view.get('btnTributeD').visible = !chosen;
    // Button and picker are locked together, so that the count stays put while a request is under
    // way.
    _view.get('btnTribute').enabled = picker.enabled = !!chosen && !isBusy;
    if (!chosen) return;
    const info = _view.get('cmpInfo');
    UIUtils.setQualityBg(info.get('itemFrame'), readWhole(chosen.quality, 1));
    info.get('loadIcon').src = readText(chosen.itemId);
    info.get('txtName').text = goodsName(chosen);
    info.get('txtHave').text = shortNumber(chosen.quantity);
    // Begins again with the present count, since the quantity may have changed: after 5 of 8 are
    // put up, the limit is 3.
    picker.begin(readWhole(chosen.quantity), picker.count, this.showExpected);
  }

  /**
   * Found anew at each use, so an item that has left the list is no longer chosen, even though its
   * id is still kept.
   */
  private get chosen(): Candidate | undefined {
    return this.items.find(({ playerItemId }) => this.chosenId && readText(playerItemId) === this.chosenId);
  }

  /**
   * An arrow function, because the picker calls it without the window as `this`. It gives price
   * times count, so 12 and 5 show 60.
   */
  private readonly showExpected = (count: number): void => {
    const expected = readWhole(this.chosen?.unitPrice) * count;
    // A missing price and a product too large to be exact both show as unknown.
    const isKnown = Number.isSafeInteger(expected) && expected > 0;
    this._view.get('cmpInfo').get('txtReputation').text = isKnown ? shortNumber(expected) : '--';
  };
}
