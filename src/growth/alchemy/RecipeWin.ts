/*
 * Lists recipes as cards and opens the details of the one that is tapped. The herbs passed to open
 * are kept as entries and handed on with the tapped recipe. showRecipes sets the rows and the
 * array that the tap handler looks into together, so an index fits what is on screen.
 */
import { EntityType } from '#consts/EntityType';
import { ViewConst } from '#consts/ViewConst';
import { UIUtils } from '#display/UIUtils';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import { type Id, readList, readText, readWhole } from '#model/readRecord';
import { ItemUtils } from '#rules/ItemUtils';
import type { NumberLike } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

interface Recipe {
  itemId?: Id;
  quality?: NumberLike;
}

/** The recipes that the player owns; each leads to its herbs, and on to the furnace. */
export class RecipeWin extends BaseWin {
  declare protected _view: ComponentMap['cmpRecipe'];
  private recipes: Recipe[] = [];
  private entries: object[] = [];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpRecipe');
    this._view.get('cmpNull').get('txtMsg').text = this.getGameUI('alchemy', 'noRecipe');
    this._view.get('listItem').onItemTap = (index) =>
      App.ViewManager.openWin(ViewConst.BagRecipeInfo, this.recipes[index], this.entries);
  }

  override open(key: number, recipes: Recipe[], entries: object[]): void {
    super.open(key);
    this.entries = readList(entries);
    // Without herbs the recipes are held back too, and the window shows its empty message.
    this.showRecipes(this.entries.length ? readList(recipes) : []);
    this.fadeIn();
    this.enableModalPanelClickClose(() => this.hide());
  }

  override close(...args: unknown[]): void {
    this.entries = [];
    // Also empties the rows, so that a closed window keeps hold of no recipes.
    this.showRecipes([]);
    super.close(...args);
  }

  private showRecipes(recipes: Recipe[]): void {
    this.recipes = recipes;
    const list = this._view.get('listItem');
    list.visible = recipes.length > 0;
    this._view.get('cmpNull').visible = !recipes.length;
    list.scrollTo(0);
    list.showRows('cmpRecipeCard', recipes, (card, { itemId, quality }) => {
      const id = readText(itemId);
      const fieldOf = <T>(field: string) => ItemUtils.getVal<T>(EntityType.RECIPE, id, field);
      card.get('loadIcon').src = this.getPackageRes(id);
      card.get('txtName').text = fieldOf<string>('name') ?? '';
      // The quality from the recipe table comes first; the one in the record counts only where the
      // table has none.
      UIUtils.setQualityCardBg(card.get('loadBg'), readWhole(fieldOf('quality') ?? quality, 1, 10));
    });
  }
}
