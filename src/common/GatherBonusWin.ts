import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { showRewards } from '#display/rewardList';
import { stage } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { BaseWin } from '#framework/BaseWin';
import type { BonusItem } from '#model/BonusItem';
import { readList } from '#model/readRecord';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UINode } from '#ui/UINode';

/** The window unfolds behind the finds. */
const UNFOLD_MS = 200;

/** What a cave has yielded, and the way back to the city's exploration. */
export class GatherBonusWin extends BaseWin {
  declare protected _view: ComponentMap['cmpBonusWin'];
  /** It is night in the cave already. */
  protected override readonly firstShade = 0.2;
  /** What lies before the altar: the window opens behind it. */
  private finds: UINode[] = [];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpBonusWin');
  }

  override open(key: number, items: BonusItem[], title: string | undefined, city: string, finds: UINode[] = []): void {
    super.open(key);
    this._view.get('labTitle').text = title || '';
    showRewards(this._view.get('listItem'), items);
    this._view.get('btnExit').onTap = () => {
      this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_EXPLORE, city, true);
    };
    this.placeWin(finds[0]);
    this.finds = finds;
    for (const index of readList(items).keys()) {
      const place = this.placeOf(index);
      if (place) place.alpha = 1;
    }
    for (const [index, find] of finds.entries()) this.frame(find, this.placeOf(index)!);
    this.unfold();
  }

  /** Its places are where the finds lie, and as large. */
  private placeWin(find?: UINode): void {
    const { _view } = this;
    const list = _view.get('listItem');
    this.showModalPanel();
    _view.centreOnStage();
    _view.scale.set(1);
    _view.alpha = 1;
    stage.addChild(_view);
    list.origin.set(list.width / 2, list.height / 2);
    list.scale.set(find?.scale.x ?? 1);
    if (find) _view.y += stage.toLocal(find.position, find.parent!).y - stage.toLocal(list.origin, list).y;
  }

  /** Downwards from its title, which the finds never cover. */
  private unfold(): void {
    const { _view } = this;
    _view.origin.set(_view.width / 2, 0);
    _view.scale.set(0.9, 0.1);
    tween(_view, this).to({ scale: 1 }, UNFOLD_MS, Ease.sineInOut);
  }

  private frame(find: UINode, place: UINode): void {
    find.position.copyFrom(stage.toLocal(find.position, find.parent!));
    stage.addChild(find);
    place.alpha = 0;
    // On the bright paper it needs no light behind it.
    tween(find.getChildAt(0), this).to({ alpha: 0 }, UNFOLD_MS);
    tween({}, this)
      .wait(UNFOLD_MS)
      .call(() => {
        find.destroy({ children: true });
        place.alpha = 1;
      });
  }

  override close(...args: unknown[]): void {
    stopTweens(this);
    for (const find of this.finds.splice(0)) if (!find.destroyed) find.destroy({ children: true });
    super.close(...args);
  }

  private placeOf(index: number): UINode | null {
    return this._view.get('listItem').cellAt(index);
  }
}
