/*
 * Serves the fusion messages: shows the player's stones or books, keeps track of what is chosen
 * and sends the choice to the server. A list is loaded when it is first shown and then kept in
 * owned until hide drops it. A chosen piece is one entry in chosen and one less in the val of its
 * material, so both have to change together.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { CompositeRawWin } from '#growth/composite/CompositeRawWin';
import { CompositeWin } from '#growth/composite/CompositeWin';
import type { ItemRecord } from '#model/AccessoryInfo';
import { readList, readText, readWhole } from '#model/readRecord';
import { toNumber } from '#rules/toNumber';

/** A material with its count. */
export interface RawItem {
  id: string;
  itemId: string;
  lv: number;
  quality: number;
  val: number;
}

/** Fuses stones or books. What is chosen is taken off the counts until the fusion is picked up or given up. */
export class CompositeController extends BaseController {
  private readonly owned: Record<string, RawItem[]> = { [EntityType.STONE]: [], [EntityType.BOOK]: [] };
  /**
   * One id for each piece, so an id taken twice stands here twice.
   */
  private chosen: string[] = [];

  constructor() {
    super();
    this.addWindows([
      [ViewConst.Composite, CompositeWin],
      [ViewConst.CompositeRaw, CompositeRawWin],
    ]);
    this.registerFunc(GameConst.COMPOSITE_INIT, this.loadRunning);
    this.registerFunc(GameConst.COMPOSITE_INITED, this.loadRunning);
    this.registerFunc(GameConst.COMPOSITE_GET_RST, this.loadRunning);
    this.registerFunc(GameConst.COMPOSITE_SHOW_ITEM_RAW, this.showItemRaw);
    this.registerFunc(GameConst.COMPOSITE_SEL_ITEM, this.selectItem);
    this.registerFunc(GameConst.COMPOSITE_UNSEL_ITEM, this.unselectItem);
    this.registerFunc(GameConst.COMPOSITE_RESET_ITEMS, this.resetItems);
    this.registerFunc(GameConst.COMPOSITE_START, this.start);
    this.registerFunc(GameConst.COMPOSITE_PICK, this.pick);
    this.registerFunc(GameConst.COMPOSITE_HIDE, this.hide);
  }

  private loadRunning(): void {
    this.ask('bag.bagHandler.getComposite', {}, {});
  }

  private showItemRaw(type: string): void {
    // Filters at the call, so it sees the list that the answer has just stored and leaves out
    // materials whose count has sunk to 0.
    const open = () =>
      App.ViewManager.openWin(
        ViewConst.CompositeRaw,
        this.owned[type].filter(({ val }) => val > 0),
        type,
      );
    // An empty list counts as not loaded, so without materials of this type each opening asks the
    // server again.
    if (this.owned[type]?.length) {
      open();
      return;
    }
    this.ask(
      'bag.bagHandler.getPlayerItems',
      { type },
      {
        show: (answer) => {
          this.owned[type] = readList<ItemRecord>(answer.items).map(readRaw);
          open();
        },
      },
    );
  }

  private selectItem({ id }: RawItem, type: string): void {
    this.chosen.push(id);
    this.count(type, id, -1);
    // The rows were filtered before the count sank, so another choice needs a freshly filtered
    // list.
    App.ViewManager.close(ViewConst.CompositeRaw);
  }

  private unselectItem(id: string, type: string): void {
    // Gives back all pieces of the id at once: with a, a, b chosen, dropping a adds 2 to its count
    // and leaves b. The counting has to come before the filter below, or it would find 0.
    this.count(type, id, this.chosen.filter((one) => one === id).length);
    this.chosen = this.chosen.filter((one) => one !== id);
  }

  private resetItems(type: string): void {
    for (const { id } of this.owned[type] ?? []) this.unselectItem(id, type);
  }

  private start(type: string): void {
    const show = () => App.ViewManager.getShown<CompositeWin>(ViewConst.Composite)?.setItems();
    this.ask('bag.bagHandler.composite', { items: this.chosen, type }, { show });
  }

  private pick(): void {
    this.ask('bag.bagHandler.pickComposite', {}, { show: () => (this.chosen = []) });
  }

  private hide(): void {
    // The counts needn't be put back, because the lists that hold them go too; the next
    // showItemRaw loads anew.
    for (const type of Object.keys(this.owned)) this.owned[type] = [];
    this.chosen = [];
    App.ViewManager.close(ViewConst.Composite);
  }

  private count(type: string, id: string, by: number): void {
    for (const item of this.owned[type] ?? []) if (item.id === id) item.val += by;
  }
}

const readRaw = ({ id, itemId, lv, quality, val }: ItemRecord): RawItem => ({
  id: readText(id),
  itemId: readText(itemId),
  lv: readWhole(lv),
  quality: readWhole(quality, 1, 10),
  val: toNumber(val),
});
