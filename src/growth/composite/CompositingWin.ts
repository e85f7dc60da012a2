/*
 * Shows a fusion under way: its target, up to four materials and the remaining time. open fills
 * the screen and starts the countdown, refreshDuration starts it again with a new time, and close
 * stops it. The button for speeding up sends the id and kind kept from open.
 */
import { GameConst } from '#consts/GameConst';
import { showFace } from '#display/treasures';
import { BaseWin } from '#framework/BaseWin';
import { FusionWait } from '#growth/composite/FusionWait';
import type { ItemRecord } from '#model/AccessoryInfo';
import { type Id, readText } from '#model/readRecord';
import { readGearItem } from '#rules/treasures';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** A fusion that is running. */
export class CompositingWin extends BaseWin {
  declare protected _view: ComponentMap['cmpCompositingWin'];
  private wait!: FusionWait;
  private kind = '';
  private id = '';

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpCompositingWin');
    this._view.get('btnClose').onTap = () => this.hide();
    this.wait = new FusionWait(this, this._view.get('cmpUpgrading'), (left) =>
      this.applyFunc(GameConst.COMMON_SHOW_SPEED_UP, this.id, left, this.kind),
    );
  }

  override open(
    key: number,
    kind: string,
    target: ItemRecord & { cid?: Id },
    seconds: number,
    materials: ItemRecord[],
  ): void {
    super.open(key);
    // The id for speeding up is the target's cid, so it has to be read from the raw record.
    Object.assign(this, { kind, id: readText(target.cid) });
    showFace(this._view.get('cmpTarget'), readGearItem(kind, target));
    for (const [index, name] of (['cmp1', 'cmp2', 'cmp3', 'cmp4'] as const).entries()) {
      const face = this._view.get(name);
      // Decided before the material is read, so the index can't run past the end: with two
      // materials, cmp3 and cmp4 are hidden.
      face.visible = index < materials.length;
      if (face.visible) showFace(face, readGearItem(kind, materials[index]));
    }
    this.wait.start(seconds);
    this.showWin();
  }

  override close(...args: unknown[]): void {
    this.wait.stop();
    super.close(...args);
  }

  /** After the fusion was sped up. */
  refreshDuration(seconds: number): void {
    // Unlike in CompositeWin, 0 has no branch of its own here and goes to the countdown too.
    this.wait.start(seconds);
  }
}
