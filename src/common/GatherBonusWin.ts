import { bestReward, qualityOf } from '#common/bestReward';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { showRewards } from '#display/rewardList';
import { stage } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { BaseWin } from '#framework/BaseWin';
import type { BonusItem } from '#model/BonusItem';
import { readList } from '#model/readRecord';
import { findItem } from '#rules/findItem';
import { unpackReward } from '#rules/unpackReward';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import { UIImage } from '#ui/UIImage';
import type { UINode } from '#ui/UINode';

/** The window unfolds behind the finds. */
const UNFOLD_MS = 200;
/** Names stand below a single row. */
const NAMED = 5;
/** Stars go on sparkling on the best find, unless it is a common one: where, as shares of its place, and how large. */
const STARS = [
  { x: 0.16, y: 0.14, size: 0.42 },
  { x: 0.86, y: 0.36, size: 0.3 },
  { x: 0.3, y: 0.62, size: 0.26 },
];
const SPARKLE = { ms: 260, pauseMs: 420, turn: 0.8 };

/** What a cave has yielded, and the way back to the city's exploration. */
export class GatherBonusWin extends BaseWin {
  declare protected _view: ComponentMap['cmpBonusWin'];
  /** It is night in the cave already. */
  protected override readonly firstShade = 0.2;
  /** What lies before the altar: the window opens behind it. */
  private finds: UINode[] = [];
  /** The names and the stars. */
  private readonly extras: UINode[] = [];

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
    this.clearExtras();
    this.nameAll(readList(items));
    this.unfold();
  }

  private nameAll(items: BonusItem[]): void {
    if (items.length > NAMED) return;
    for (const [index, item] of items.entries()) {
      const name = createComponent('findName');
      name.title = findItem(unpackReward(item).itemId).name ?? '';
      this.attach(name, index, 0.5, 1);
    }
    const best = bestReward(items);
    if (best < 0 || qualityOf(items[best]) === 1) return;
    for (const [turn, { x, y, size }] of STARS.entries()) {
      const star = Object.assign(new UIImage(), { src: 'altarOrb', touchable: false });
      star.setAnchor(0.5);
      star.scale.set(0);
      this.attach(star, best, x, y);
      tween(star, this)
        .wait(UNFOLD_MS + turn * SPARKLE.pauseMs)
        .call(() => sparkle(star, size, this));
    }
  }

  /** At a point of a find's place, as shares of it. */
  private attach(part: UINode, index: number, x: number, y: number): void {
    const place = this.placeOf(index)!;
    part.position.copyFrom(this._view.toLocal({ x: x * place.width, y: y * place.height }, place));
    this.extras.push(this._view.addChild(part));
  }

  private clearExtras(): void {
    for (const part of this.extras.splice(0)) part.destroy({ children: true });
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
    this.clearExtras();
    for (const find of this.finds.splice(0)) if (!find.destroyed) find.destroy({ children: true });
    super.close(...args);
  }

  private placeOf(index: number): UINode | null {
    return this._view.get('listItem').cellAt(index);
  }
}

/** Again and again. */
function sparkle(star: UIImage, size: number, owner: unknown): void {
  const { ms, pauseMs, turn } = SPARKLE;
  tween(star, owner)
    .to({ scale: 0, rotation: 0 }, 0)
    .to({ scale: size, rotation: turn / 2 }, ms, Ease.sineOut)
    .to({ scale: 0, rotation: turn }, ms, Ease.sineIn)
    .wait(STARS.length * pauseMs - 2 * ms)
    .loop();
}
