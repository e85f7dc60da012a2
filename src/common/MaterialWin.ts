/*
 * Lets the player fill four slots from a list of candidates and drops them into a fire. The
 * handlers from prepare send taps to choose, which changes the slots and redraws them together
 * with the list; offer starts afresh with a target and its candidates. feedFire moves the slots
 * out of their places, and resetSlots, which offer calls, brings them back.
 */
import { burn } from '#display/burn';
import { qualityFrame } from '#display/qualities';
import { showFace, showTile } from '#display/treasures';
import { Ease, stopTweens, tween } from '#engine/tween';
import { BaseWin } from '#framework/BaseWin';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import { readText } from '#model/readRecord';
import type { ComponentMap } from '#ui/ComponentMap.gen';

export const MATERIALS = 4;
const SLOTS = ['cmp1', 'cmp2', 'cmp3', 'cmp4'] as const;
const FALL = { ms: 260, later: 50, scale: 0.35 };

/** The player chooses four pieces that go into another one. */
export abstract class MaterialWin extends BaseWin {
  declare protected _view: ComponentMap['materialBench'];
  protected target!: AccessoryInfo;
  protected candidates: AccessoryInfo[] = [];
  /** What an empty slot says. */
  protected readonly emptySlot: string = '';
  /** By slot. */
  protected chosen: (AccessoryInfo | null)[] = [];

  protected get chosenIds(): string[] {
    // Empty slots add nothing, as flatMap drops the empty arrays; the ids keep the order of the
    // slots.
    return this.chosen.flatMap((one) => one?.id ?? []);
  }

  protected prepare(): void {
    for (const [index, name] of SLOTS.entries()) {
      // A filled slot hands its item to choose, which finds it there and takes it out. An empty
      // one does nothing.
      this._view.get(name).onTap = () => this.chosen[index] && this.choose(this.chosen[index]);
    }
    const list = this._view.get('listItem');
    list.render = (index, cell) => this.renderRow(this.candidates[index], cell as ComponentMap['cmpAmuletItem'], index);
    list.onItemTap = (index) => this.choose(this.candidates[index]);
  }

  protected offer(target: AccessoryInfo, candidates: AccessoryInfo[]): void {
    // Every slot starts as null, not absent, because choose looks for null to find a free one. The
    // rows read these fields, so they are set before the list gets its count.
    Object.assign(this, { target, candidates, chosen: SLOTS.map(() => null) });
    showFace(this._view.get('cmpTarget'), target);
    this._view.get('listItem').count = candidates.length;
    this.showChosen();
    this.resetSlots();
    burn([this._view.get('imgFireBack'), this._view.get('imgFireFront')], this);
  }

  override close(...args: unknown[]): void {
    stopTweens(this);
    super.close(...args);
  }

  /** All four fall into the fire, the last one at the end. */
  protected feedFire(onEnd: () => void): void {
    const target = this._view.get('cmpTarget');
    for (const [index, name] of SLOTS.entries()) {
      const slot = this._view.get(name);
      // Centres the slot as it will be when shrunk: with a target at 300, 100 wide, and a slot 80
      // wide, x is 300 + (100 - 28) / 2 = 336.
      const x = target.x + (target.width - FALL.scale * slot.width) / 2;
      const y = target.y + (target.height - FALL.scale * slot.height) / 2;
      // The last slot waits 150 ms, falls for 260 and fades for 60, so onEnd comes after about 470
      // ms.
      tween(slot)
        .wait(index * FALL.later)
        .to({ x, y, scale: FALL.scale }, FALL.ms, Ease.cubicIn)
        .to({ alpha: 0 }, 60)
        .call(() => index === SLOTS.length - 1 && onEnd());
    }
  }

  protected resetSlots(): void {
    const { _view } = this;
    for (const name of SLOTS) {
      const slot = _view.get(name);
      // A fall still under way has to stop first, or it would go on changing what is set below.
      stopTweens(slot);
      slot.scale.set(1);
      slot.alpha = 1;
      slot.place(_view.width, _view.height);
    }
  }

  protected renderRow(item: AccessoryInfo, tile: ComponentMap['cmpAmuletItem'], index: number): void {
    // Tiles alternate in pairs: 0 and 1 get false, 2 and 3 true, 4 and 5 false again.
    showTile(tile, item, Math.floor(index / 2) % 2 === 1);
    tile.get('imgSel').visible = this.chosen.includes(item);
  }

  /** Puts it into the first free slot, or takes it out of its own. */
  protected choose(item: AccessoryInfo): void {
    const place = this.chosen.indexOf(item);
    const free = this.chosen.indexOf(null);
    // Checked before the free slots, so that a chosen item can be taken out even when all four are
    // full.
    if (place >= 0) this.chosen[place] = null;
    else if (free >= 0) this.chosen[free] = item;
    else this.refuseMore();
    this.showChosen();
  }

  protected showChosen(): void {
    for (const [index, name] of SLOTS.entries()) {
      const slot = this._view.get(name);
      const item = this.chosen[index];
      slot.icon = readText(item?.itemId);
      slot.get('imgBg').src = item ? qualityFrame(item.quality) : 'frame014';
      slot.get('txtVal').text = item ? `${item.lv}级` : this.emptySlot;
    }
    // The rows take their selection mark from the chosen items, so they have to be drawn again as
    // well.
    this._view.get('listItem').refresh();
  }

  /** All slots are full. */
  protected abstract refuseMore(): void;
}
