import { BaseSpriteView } from '#framework/BaseSpriteView';

/** Never opened: through it the hub shows its toasts and looks up its texts. */
export class DispathcView extends BaseSpriteView {}
