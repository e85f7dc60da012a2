import { keepInHand } from '#fights/modes/keepInHand';
import type { SpineSprite } from '#model/SpineSprite';
import { UIImage } from '#ui/UIImage';

/** A purse and a coin. */
const PACK = '701006';
const SIZE = 116;
const LEAN = -0.18;
/** The leaders' fists, as seen from the elbow. */
const FIST = { x: -9, y: -34 };

/** What a theft has brought, held up in the hand without a weapon. */
export class HeldGold extends UIImage {
  private readonly letGo: () => void;

  constructor(holder: SpineSprite) {
    super();
    this.src = PACK;
    this.setSize(SIZE, SIZE);
    this.setAnchor(0.5, 0.9);
    this.rotation = LEAN;
    // Long hair hangs behind that hand.
    holder.addChild(this);
    this.letGo = keepInHand(this, holder, 'backHand', FIST);
  }

  override destroy(): void {
    this.letGo();
    super.destroy();
  }
}
