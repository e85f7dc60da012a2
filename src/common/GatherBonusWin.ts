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

const [PAUSE_MS, FLIGHT_MS, BUMP_MS] = [70, 360, 120];
const BUMP = 1.15;
/** A place that waits for its item. */
const FAINT = 0.2;

/** What a cave has yielded, and the way back to the city's exploration. */
export class GatherBonusWin extends BaseWin {
  declare protected _view: ComponentMap['cmpBonusWin'];
  /** What has leapt out of the altar and flies into the window. */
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
    this.showWin();
    this.finds = finds;
    this.showTitle(finds.length);
    for (const index of readList(items).keys()) {
      const place = this.placeOf(index);
      if (place) place.alpha = 1;
    }
    for (const [index, find] of finds.entries()) this.bring(find, this.placeOf(index)!, index);
  }

  /** The finds come from where the title stands, which waits until they have left. */
  private showTitle(finds: number): void {
    const title = this._view.get('txtTitle');
    title.alpha = finds ? 0 : 1;
    if (!finds) return;
    tween(title, this)
      .wait((finds - 1) * PAUSE_MS + FLIGHT_MS / 2)
      .to({ alpha: 1 }, FLIGHT_MS / 2);
  }

  /** It arrives once the window stands. */
  private bring(find: UINode, place: UINode, index: number): void {
    const { _view } = this;
    find.position.copyFrom(stage.toLocal(find.position, find.parent!));
    stage.addChild(find);
    place.alpha = FAINT;
    place.origin.set(place.width / 2, place.height / 2);
    const { x, y } = _view.toLocal(place.origin, place);
    tween(find, this)
      .wait(index * PAUSE_MS)
      .to(
        { x: x + (stage.width - _view.width) / 2, y: y + (stage.height - _view.height) / 2, scale: 1 },
        FLIGHT_MS,
        Ease.sineInOut,
      )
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
