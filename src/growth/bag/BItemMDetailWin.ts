/*
 * Supplies the view and the name for a stack on sale. A herb gets the name of its quality in
 * square brackets before its own; other items keep their plain name.
 */
import { EntityType } from '#consts/EntityType';
import { UIUtils } from '#display/UIUtils';
import type { BagRow } from '#growth/bag/BagRow';
import { StackWin } from '#growth/bag/StackWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** A stack that can be sold in part. */
export class BItemMDetailWin extends StackWin {
  protected override create(): ComponentMap['cmpBItemMDetail'] {
    return createComponent('cmpBItemMDetail');
  }

  protected override nameOf({ type, name, quality }: BagRow): string {
    return type === EntityType.HERB ? `[${UIUtils.getHerbQualityName(quality)}]${name}` : name;
  }
}
