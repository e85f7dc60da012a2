import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { qualityOf, showTile } from '#display/treasures';
import { pictureMemory } from '#engine/pictureMemory';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import { tell } from '#framework/tell';
import type { Treasure } from '#rules/treasures';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { loadPicture } from '#ui/pictures';

/** What a list says and asks for. */
export interface ListWords {
  title: string;
  useAll: string;
  /** Where there is nothing yet, and the button that leads to the first one. */
  none: string;
  toFirst: string;
  picture: string;
}

/** All that the player owns of one kind, with buttons that use and raise the best at once. */
export abstract class TreasureListWin<Owned extends Treasure> extends BaseWin {
  declare protected _view: ComponentMap['treasureList'];
  protected treasures: Owned[] = [];
  protected abstract readonly words: ListWords;
  protected readonly cardGround: string = 'rollCard';

  protected prepare(useAll: () => void, riseAll: () => void): void {
    const { _view, words } = this;
    _view.get('txtTitle').text = words.title;
    _view.get('btnFight').title = words.useAll;
    _view.get('btnFight').onTap = () => this.ask('btnFight', useAll);
    _view.get('btnLvUp').onTap = () => this.ask('btnLvUp', riseAll);
    _view.get('cmpNull').icon = words.picture;
    _view.get('cmpNull').title = words.none;
    _view.get('btnNull').title = words.toFirst;
    _view.get('btnNull').onTap = () =>
      this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_SHOP, EntityType.UNSEAL);
    _view.get('listItem').render = (index, cell) =>
      showTile(cell as ComponentMap['treasureTile'], this.treasures[index], Math.floor(index / 2) % 2 === 1);
    _view.get('listItem').onItemTap = (index) => this.choose(this.treasures[index]);
  }

  /** The button rests until the answer. */
  private ask(button: 'btnFight' | 'btnLvUp', question: () => void): void {
    this._view.get(button).enabled = false;
    question();
  }

  wakeButtons(): void {
    this._view.get('btnFight').enabled = this._view.get('btnLvUp').enabled = true;
  }

  loadList(treasures: Owned[]): void {
    this.treasures = treasures;
    const { _view } = this;
    _view.get('cmpNull').visible = _view.get('btnNull').visible = !treasures.length;
    _view.get('listItem').count = treasures.length;
    // What he sees comes first; then the grounds of the cards, so that the one that he taps has its own at once.
    pictureMemory.whenSeen(() => {
      for (const quality of new Set(treasures.map(qualityOf))) void loadPicture(this.cardGround + quality);
    });
  }

  showFightTip(isShown: boolean): void {
    this._view.get('btnFight').get('imgTip').visible = isShown;
  }

  showLvUpTip(isShown: boolean): void {
    this._view.get('btnLvUp').get('imgTip').visible = isShown;
  }

  override close(...args: unknown[]): void {
    super.close(...args);
    this.wakeButtons();
  }

  override hide(): void {
    super.hide();
    if (App.SceneManager.getCurrScene() === SceneConsts.Leader) tell('Leader', GameConst.COMMON_SET_BOTTOM_ENTRY);
  }

  protected abstract choose(treasure: Owned): void;
}
