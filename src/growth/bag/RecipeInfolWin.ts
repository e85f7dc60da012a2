/*
 * Shows a recipe with the herbs it needs and the matching herbs among the entries handed in, and
 * asks for the way to the furnace. Opening fills the parts from top to bottom, since the height of
 * the needed herbs decides both the window's height and where the owned ones begin. A flag,
 * mirrored by the button, holds back further requests until the entry is refused or the window
 * opens or closes.
 */
import { HerbTrip } from '#common/HerbTrip';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { nameOf } from '#display/texts';
import { showThing } from '#display/thingHead';
import { UIUtils } from '#display/UIUtils';
import { BaseWin } from '#framework/BaseWin';
import type { BagEntry } from '#growth/bag/BagRow';
import { type OwnedHerb, ownedHerbs } from '#growth/bag/ownedHerbs';
import { readList, readText, readWhole } from '#model/readRecord';
import { ItemUtils } from '#rules/ItemUtils';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** As high as the bag, which lies below it. */
const HEIGHT = 866;
/** With more herbs than the usual list has. */
const [MOST_HEIGHT, LONG_LIST] = [900, 250];
const GAP = 20;

/** A recipe: the herbs that it needs and the way to them, those that are there, and the way to the furnace. */
export class RecipeInfolWin extends BaseWin {
  declare protected _view: ComponentMap['cmpRecipeInfo'];
  /**
   * Null when the window was opened without a recipe, in which case `toAlchemy` does nothing.
   */
  private _item: BagEntry | null = null;
  /**
   * Changed only through `setOpening`, which keeps the button in step with it.
   */
  private _openingAlchemy = false;
  private herbs!: HerbTrip;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpRecipeInfo');
    this.herbs = new HerbTrip(this, this._view.get('cmpHerbs'));
    this._view.get('btnClose').onTap = () => this.hide();
    this._view.get('btnAlchemy').onTap = () => this.toAlchemy();
  }

  override open(key: number, recipe: BagEntry | null, entries: BagEntry[]): void {
    super.open(key);
    this._item = recipe;
    const itemId = readText(recipe?.itemId);
    const { name = '', desp = '' } = this.getGameObj(EntityType.RECIPE, itemId);
    // The quality from the game's table goes before that of the entry, which only fills in when
    // the table has none.
    const quality = readWhole(ItemUtils.getVal(EntityType.RECIPE, itemId, 'quality') ?? recipe?.quality, 1, 10);
    showThing(this._view, { itemId, name, desp, quality });
    this._view.get('itemFrame').color = UIUtils.getQualityColor(quality)!;
    this._view.get('txtHave').text = this.getGameUI('common', 'owned');
    // A former request must not leave the button disabled for this recipe.
    this.setOpening(false);
    const needed = readList(recipe?.items);
    // A result of 249 keeps the usual height of 866, while 250 already gives 900. Showing the
    // herbs comes first here, as `fitOwned` then reads the panel's height as well as the window's.
    this._view.height = this.herbs.show(needed) < LONG_LIST ? HEIGHT : MOST_HEIGHT;
    this.fitOwned();
    this.showOwned(ownedHerbs(needed, readList(entries)));
    this.showWin();
  }

  /**
   * Clears both lists, so that herbs of this recipe aren't seen when the next one opens. It
   * happens before the base class closes the window.
   */
  override close(...args: unknown[]): void {
    this.setOpening(false);
    this.herbs.clear();
    this.showOwned([]);
    super.close(...args);
  }

  /** True when the player is on his way to the furnace, which closes the window. */
  onAlchemyEntryResult(isEntered: boolean): void {
    if (!isEntered) this.setOpening(false);
  }

  private toAlchemy(): void {
    if (this._openingAlchemy || !this._item) return;
    // Set before the message is sent: if the handler refuses at once, `onAlchemyEntryResult` can
    // enable the button again without being overruled here.
    this.setOpening(true);
    this.applyFunc(GameConst.BAG_TO_ALCHEMY, this._item);
  }

  private setOpening(isOpening: boolean): void {
    this._openingAlchemy = isOpening;
    this._view.get('btnAlchemy').enabled = !isOpening;
  }

  /** Begins where the panel of the needed herbs ends. */
  private fitOwned(): void {
    const [panel, owned] = [this._view.get('cmpHerbs'), this._view.get('cmpOwned')];
    // A panel at 300 with a height of 200 puts the owned herbs at 520. Only `y` changes; the rest
    // of the placement is kept and then applied with the window's current size.
    owned.placement = { ...owned.placement, y: panel.y + panel.height + GAP };
    owned.place(this._view.width, this._view.height);
  }

  private showOwned(herbs: OwnedHerb[]): void {
    const owned = this._view.get('cmpOwned');
    owned.get('labNone').visible = !herbs.length;
    const list = owned.get('listHas');
    list.scrollTo(0);
    list.showRows('hasHerbRow', herbs, (row, { itemId, quality, val }, index) => {
      row.icon = itemId;
      row.get('txtName').text = UIUtils.getHerbQualityName(quality) + nameOf(EntityType.HERB, itemId);
      row.get('txtVal').text = val;
      // The line between rows is left out after the last one: of three herbs, indexes 0 and 1 have
      // it.
      row.get('imgSlipt').visible = index < herbs.length - 1;
    });
  }
}
