/*
 * Shows the player's entries as a grid of cells and turns each raw entry into a complete row.
 * Entries come in through `open` or, after a sale, straight through `loadList`, which redraws
 * everything. A cell keeps its converted row and hands it to the controller when tapped, so the
 * windows that follow needn't read the raw entry again.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { shortNumber } from '#display/texts';
import { BasePanel } from '#framework/BasePanel';
import { parseRecord } from '#framework/parseRecord';
import { type Id, readList, readText } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { ItemUtils } from '#rules/ItemUtils';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/**
 * Raw form, in which each field may be absent. `readEntry` supplies what is lacking.
 */
export interface StoreEntry {
  itemId?: Id;
  inUse?: unknown;
  val?: NumberLike;
  type?: string;
  coinType?: NumberLike;
  price?: NumberLike;
  /** A JSON text whose fields go before those of the entry. */
  params?: string;
}

/**
 * Converted form, passed on to the detail and sell windows. The three numbers are plain numbers
 * here, so those windows can calculate with them directly.
 */
export interface StoreRow {
  itemId: string;
  inUse: unknown;
  val: number;
  name: string;
  desp: string;
  coinType: number;
  price: number;
}

/** All that the player has, on a screen of its own. */
export class BagView extends BasePanel {
  declare protected _view: ComponentMap['panelBag'];
  protected override background = 'default_bg';
  private readonly kind = EntityType.ITEM;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelBag');
    this._view.get('txtTitle').text = this.getGameUI('bag', 'txtTitle');
    this._view.get('cmpNull').text = this.getGameUI('common', 'txtNull');
    this._view.get('btnBackHome').onTap = () => this.applyFunc(GameConst.BAG_TO_HOME);
  }

  override open(_userInfo: UserInfo, entries: StoreEntry[]): void {
    super.open();
    this.loadList(readList(entries));
    this.applyFunc(GameConst.BAG_INITED);
  }

  override close(...args: unknown[]): void {
    // Empties the cells, whose tap handlers would otherwise hold on to the old rows while the view
    // is closed.
    this.loadList([]);
    super.close(...args);
  }

  loadList(entries: StoreEntry[]): void {
    const list = this._view.get('listBag');
    this._view.get('cmpNull').visible = !entries.length;
    list.showRows('cmpItemProp112', entries, (cell, entry) => {
      const row = readEntry(entry);
      cell.icon = row.itemId;
      cell.get('txtVal').text = shortNumber(row.val);
      cell.onTap = () => this.applyFunc(GameConst.BAG_ITEM_DETAIL, row, this.kind);
    });
  }
}

/**
 * Name and description are looked up with the entry's own type and id, before `params` is merged,
 * and fall back to an empty text.
 */
function readEntry({ itemId, inUse, val, type, coinType, price, params }: StoreEntry): StoreRow {
  const id = readText(itemId);
  const textOf = (field: string) => ItemUtils.getVal<string>(readText(type), id, field) ?? '';
  const own = { itemId: id, inUse, val, name: textOf('name'), desp: textOf('desp'), coinType, price };
  // The later spread wins: a `price` of 10 with `params` of {"price":30} gives 30.
  const row = { ...own, ...parseRecord(readText(params)) };
  // Converted after the merge, so that numbers brought in by `params` are covered too.
  return { ...row, val: toNumber(row.val), coinType: toNumber(row.coinType), price: toNumber(row.price) };
}
