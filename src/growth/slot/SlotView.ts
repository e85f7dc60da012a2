import { BaseSpriteView } from '#framework/BaseSpriteView';

/** Never opened: it shows the lottery's toasts. */
export class SlotView extends BaseSpriteView {}
