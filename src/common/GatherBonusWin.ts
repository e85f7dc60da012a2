import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { showRewards } from '#display/rewardList';
import { stage } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import type { BonusItem } from '#model/BonusItem';
import { readList } from '#model/readRecord';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UINode } from '#ui/UINode';

/** The window unfolds behind the finds. */
const UNFOLD_MS = 300;
const [FALL_MS, PAUSE_MS, BUMP_MS] = [180, 70, 120];
const BUMP = 1.15;

/** What a cave has yielded, and the way back to the city's exploration. */
export class GatherBonusWin extends BaseWin {
  declare protected _view: ComponentMap['cmpBonusWin'];
  /** It is night in the cave already. */
  protected override readonly firstShade = 0.2;
  /** What has leapt out of the altar, and falls into its places in the window. */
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
    this.placeWin();
    this.finds = finds;
    for (const index of readList(items).keys()) {
      const place = this.placeOf(index);
      if (place) place.alpha = 1;
    }
    for (const [index, find] of finds.entries()) this.settle(find, this.placeOf(index)!, index);
    this.unfold();
  }

  private placeWin(): void {
    this.showModalPanel();
    this._view.centreOnStage();
    this._view.scale.set(1);
    this._view.alpha = 1;
    stage.addChild(this._view);
  }

  /** Downwards from its title, which the finds never cover. */
  private unfold(): void {
    const { _view } = this;
    _view.origin.set(_view.width / 2, 0);
    _view.scale.set(0.9, 0.1);
    tween(_view, this).to({ scale: 1 }, UNFOLD_MS, Ease.sineInOut);
  }

  private settle(find: UINode, place: UINode, index: number): void {
    find.position.copyFrom(stage.toLocal(find.position, find.parent!));
    stage.addChild(find);
    place.alpha = 0;
    place.origin.set(place.width / 2, place.height / 2);
    const { x, y } = stage.toLocal(place.origin, place);
    // On the bright paper it needs no light behind it.
    tween(find.getChildAt(0), this).to({ alpha: 0 }, UNFOLD_MS);
    const wait = UNFOLD_MS + index * PAUSE_MS;
    tween(find, this).wait(wait).to({ x }, FALL_MS, Ease.sineInOut);
    tween(find, this)
      .wait(wait)
      .to({ y, scale: 1 }, FALL_MS, Ease.cubicIn)
      .call(() => {
        find.destroy();
        App.SoundManager.playEffect('pick');
        Object.assign(place, { alpha: 1 }).scale.set(BUMP);
        tween(place, this).to({ scale: 1 }, BUMP_MS);
      });
  }

  override close(...args: unknown[]): void {
    stopTweens(this);
    for (const find of this.finds.splice(0)) if (!find.destroyed) find.destroy();
    super.close(...args);
  }

  private placeOf(index: number): UINode | null {
    return this._view.get('listItem').cellAt(index);
  }
}
