/*
 * Offers the bag's stones when the chosen socket is empty. The base class does the work, and the
 * rows must be filled before the window is placed.
 */
import { StoneListWin } from '#growth/venture/StoneListWin';
import type { Stone } from '#growth/venture/stones';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** Stones for an empty socket. */
export class UpdateItemWin extends StoneListWin {
  protected override create(): ComponentMap['cmpUpdateItems'] {
    return createComponent('cmpUpdateItems');
  }

  override open(key: number, items: Stone[]): void {
    super.open(key);
    this.showStones(items);
    this.showAtFoot();
  }
}
