/*
 * Uncovers the drawn items one by one on a chain of tweens and puts each good one that beats its
 * forerunners into the gate above the list. The count in revealed drives everything: the chain
 * raises it, the list's renderer reads it to cover or uncover a cell, and a value above the number
 * of items means that the reveal is over. A tap may cut the chain short; both ways end in finish,
 * which shows the best item and makes the next tap close the window. Tweens of the list belong to
 * the window, those of the gate to its own component, so that they can be stopped apart.
 */
import { NewbieStepType } from '#consts/NewbieStepType';
import { SpineType } from '#consts/SpineType';
import { FigurePlace } from '#display/FigurePlace';
import { shineTitle } from '#display/shineTitle';
import { UIUtils } from '#display/UIUtils';
import { stage } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import { tellGuide } from '#framework/tellGuide';
import { type Id, readText, readWhole } from '#model/readRecord';
import { findItem } from '#rules/findItem';
import type { UnsealKind } from '#rules/unsealDraws';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** Something drawn. */
export interface DrawnItem {
  itemId?: Id;
  quality?: unknown;
}

type Cell = ComponentMap['drawnCell'];

/** More take smaller cells, and leave the gate less room. */
const FEW = 10;
/**
 * Scale of the gate when more than FEW items were drawn: 10 items still get the full size, 11
 * don't.
 */
const SMALL_STAGE = 0.78;
/**
 * From this quality on, a cell shines, the chain pauses, and the item may enter the gate before
 * the end.
 */
const GOOD = 4;
const CELL_MS = 80;
const GOOD_PAUSE_MS = 500;
const TITLE_MS = 300;
const RISE = { ms: 200, by: 40 };
const RAYS_TURN_MS = 60_000;

/**
 * Reveals what a draw has brought, one after another; the best stands in the gate. A tap reveals all at once, the next one
 * closes.
 */
export class SlotRstWin extends BaseWin {
  declare protected _view: ComponentMap['cmpSlotRst'];
  private figure!: FigurePlace;
  private items: DrawnItem[] = [];
  private kind: UnsealKind | undefined;
  /** The list keeps only the cells in sight: how many are revealed is kept here. */
  private revealed = 0;
  /**
   * Highest quality that has stood in the gate since the window opened. It only rises, and open
   * sets it back to 0.
   */
  private bestQuality = 0;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpSlotRst');
    this._view.get('listItem').render = (index, cell) => this.renderCell(index, cell as Cell);
    const rays = this._view.get('cmpStage').get('imgRays');
    // Turns the rays about their middle rather than a corner.
    rays.origin.set(rays.width / 2, rays.height / 2);
    this.figure = new FigurePlace(this._view.get('cmpStage').get('imgFigure'), SpineType.CHAR, 0.98, 0);
  }

  /**
   * Needs at least one item: best reduces the list without a start value, which throws on an empty
   * one. The fields are set before the list gets its count, because renderCell reads items, kind
   * and revealed.
   */
  override open(key: number, items: DrawnItem[], kind?: UnsealKind): void {
    super.open(key);
    Object.assign(this, { items, kind, revealed: 0, bestQuality: 0 });
    const { _view } = this;
    const isMany = items.length > FEW;
    _view.pages('size').selectedPage = isMany ? 'many' : 'few';
    const list = _view.get('listItem');
    list.count = items.length;
    list.scrollTo(0);
    this.clearStage(isMany ? SMALL_STAGE : 1);
    _view.get('labNotice').alpha = 0;
    this.fadeIn();
    this.showTitle();
    App.SoundManager.playEffect('pick');
    this.callGuests();
    this.revealNext();
  }

  /**
   * Without stopping the window's tweens, the chain would go on revealing after the window has
   * closed. The rays and the rising guest belong to cmpStage, so they need a stop of their own.
   */
  override close(...args: unknown[]): void {
    stopTweens(this);
    stopTweens(this._view.get('cmpStage'));
    this.figure.leave();
    super.close(...args);
  }

  private showTitle(): void {
    shineTitle(this._view.get('imgTitleShine'), this)
      // The tap that has brought the window isn't one on it.
      .call(() => this.revealed <= this.items.length && this.listen(() => this.revealAll()));
  }

  /**
   * Sets what a tap on the stage does: first revealAll, later leave. showTitle asks for revealAll
   * only while revealed is at most the number of items, so a short draw that has finished before
   * the title keeps its closing tap.
   */
  private listen(act: () => void): void {
    this.enableClickOutsideClose(stage, act);
  }

  /** The first of the best ones. */
  private get best(): DrawnItem {
    return this.items.reduce((one, other) => (qualityOf(other) > qualityOf(one) ? other : one));
  }

  // ---- The gate

  private clearStage(scale: number): void {
    const place = this._view.get('cmpStage');
    place.scale.set(scale);
    // Shares the freed width between both sides: at scale 0.78 and a width of 700, x is 700 * 0.22
    // / 2 = 77.
    place.x = (this._view.width * (1 - scale)) / 2;
    this.figure.clear();
    place.get('loadThing').src = '';
    place.get('imgName').visible = false;
    place.get('txtName').text = place.get('txtDesp').text = '';
    // The step of no length sets the angle back to 0, so each round of the loop starts from there;
    // one turn takes a minute.
    tween(place.get('imgRays'), place).to({ angle: 0 }, 0).to({ angle: 360 }, RAYS_TURN_MS).loop();
  }

  /** Whoever will stand in the gate is on his way before his cell turns. */
  private callGuests(): void {
    if (this.kind !== 'partner') return;
    // Follows the same rule as enterGate, so only figures that will be shown are prepared.
    // Qualities 3, 4, 4, 6, 5 prepare the first 4 and the 6. With 2, 3, 3 nobody reaches GOOD, yet
    // the first 3 is prepared, because finish shows the best one anyway.
    let better = GOOD;
    for (const item of this.items) {
      if (qualityOf(item) < better && item !== this.best) continue;
      this.figure.prepare(readText(item.itemId));
      better = qualityOf(item) + 1;
    }
  }

  /** Whoever is better than all before steps into the gate. */
  private enterGate(item: DrawnItem): void {
    const [quality, id] = [qualityOf(item), readText(item.itemId)];
    // An equal quality doesn't replace the one in the gate. This also makes the call from finish
    // harmless when the best item has already entered.
    if (quality <= this.bestQuality) return;
    this.bestQuality = quality;
    const place = this._view.get('cmpStage');
    const { name, desp = '' } = findItem(id);
    place.get('imgName').visible = true;
    place.get('imgName').src = `nameStrip${quality}`;
    place.get('txtName').text = UIUtils.qualityTitle(name, quality);
    place.get('txtName').color = UIUtils.getQualityColor(quality)!;
    place.get('txtDesp').text = desp;
    const isPartner = this.kind === 'partner';
    if (isPartner) this.figure.show(id);
    else place.get('loadThing').src = id;
    const guest = place.get(isPartner ? 'imgFigure' : 'loadThing');
    // A guest may still be rising when a tap brings the best one in. Its old tween has to end
    // before place sets the resting position, or it would go on writing y and alpha.
    stopTweens(guest);
    guest.place(place.width, place.height);
    // Read after place, so this is the resting height; the guest starts 40 below it, unseen, and
    // rises to it.
    const { y } = guest;
    Object.assign(guest, { y: y + RISE.by, alpha: 0 });
    tween(guest, place).to({ y, alpha: 1 }, RISE.ms, Ease.sineOut);
  }

  // ---- The cells

  private renderCell(index: number, cell: Cell): void {
    const item = this.items[index];
    const quality = qualityOf(item);
    const id = readText(item.itemId);
    // Cells are reused for other items, so whatever an earlier turn has left on this one is undone
    // first: its growth, its scale, and below the mask and the circle.
    stopTweens(cell);
    cell.origin.set(cell.width / 2, cell.height / 2);
    cell.scale.set(1);
    cell.icon = this.kind === 'partner' ? `avatar${id}` : id;
    if (this.kind === 'skill') UIUtils.setSkillQualityBg(cell.get('imgBg'), cell.get('icon'), quality);
    else UIUtils.setQualityBg(cell.get('imgBg'), quality);
    cell.get('loadShine').src = `shine${quality}`;
    cell.get('txtVal').visible = cell.get('imgCircle').visible = cell.get('imgMask').visible = false;
    // revealed is a count, so with 3 revealed the cells 0, 1 and 2 are open and cell 3 still shows
    // its spark.
    this.uncover(cell, index < this.revealed, quality);
  }

  private uncover(cell: Cell, isRevealed: boolean, quality: number): void {
    cell.get('imgSpark').visible = !isRevealed;
    cell.get('icon').visible = cell.get('imgBg').visible = isRevealed;
    cell.get('loadShine').visible = isRevealed && quality >= GOOD;
  }

  private revealNext(): void {
    // The count goes up before the cell is looked for, so a cell that is rendered from now on
    // comes out uncovered. After the last item one more call raises it to length + 1, which marks
    // the end.
    const index = this.revealed++;
    if (index >= this.items.length) {
      this.finish();
      return;
    }
    const item = this.items[index];
    const isGood = qualityOf(item) >= GOOD;
    const list = this._view.get('listItem');
    list.reveal(index);
    const cell = list.cellAt(index) as Cell | null;
    // An item without a cell at hand is skipped here but stays counted, so renderCell shows it
    // open later.
    if (cell) this.turn(cell, qualityOf(item));
    // A plain item takes 80 ms and a good one 80 + 500 ms, so ten items with one good one among
    // them take 9 * 80 + 580 = 1300 ms.
    tween(this, this)
      .wait(CELL_MS)
      .call(() => isGood && this.enterGate(item))
      .wait(isGood ? GOOD_PAUSE_MS : 0)
      .call(() => this.revealNext());
  }

  /** The cell grows with its back up, which then fades. */
  private turn(cell: Cell, quality: number): void {
    const [mask, shine, circle] = [cell.get('imgMask'), cell.get('loadShine'), cell.get('imgCircle')];
    // The face is uncovered at once, since the mask lies over it until the cell has grown.
    this.uncover(cell, true, quality);
    Object.assign(mask, { visible: true, alpha: 1 });
    cell.scale.set(0.1);
    tween(cell, this).to({ scale: 1 }, CELL_MS);
    tween(mask, this)
      .wait(CELL_MS)
      .to({ alpha: 0 }, CELL_MS)
      .call(() => (mask.visible = false));
    if (quality < GOOD) return;
    circle.visible = true;
    shine.alpha = 0.1;
    circle.alpha = 1;
    tween(shine, this).wait(CELL_MS).to({ alpha: 1 }, CELL_MS);
    // Lasts 80 + 500 ms, just as long as the chain waits on a good item.
    tween(circle, this)
      .wait(CELL_MS)
      .to({ alpha: 0 }, GOOD_PAUSE_MS)
      .call(() => (circle.visible = false));
  }

  private revealAll(): void {
    if (this.revealed <= this.items.length) {
      stopTweens(this);
      // The value that the chain would have ended with. With length alone the reveal would still
      // count as running. It has to be set before refresh, which draws the cells by it.
      this.revealed = this.items.length + 1;
      this._view.get('imgTitleShine').alpha = 1;
      this._view.get('imgTitleShine').scale.set(1);
      this._view.get('listItem').refresh();
    }
    this.finish();
  }

  private finish(): void {
    // A draw with nothing of quality GOOD has left the gate empty until now; here its best item
    // enters after all.
    this.enterGate(this.best);
    tween(this._view.get('labNotice'), this).to({ alpha: 1 }, TITLE_MS);
    this.listen(() => this.leave());
  }

  private leave(): void {
    tellGuide(NewbieStepType.WINDOW, this._key);
    this.hide();
  }
}

/**
 * May stand below the class, since only methods and the getter call it, and none of them runs
 * while the class is being defined.
 */
const qualityOf = ({ quality }: DrawnItem): number => readWhole(quality, 1, 10);
