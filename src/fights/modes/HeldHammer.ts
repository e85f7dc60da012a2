import { SpineType } from '#consts/SpineType';
import { isUnarmed } from '#fights/modes/isUnarmed';
import { keepInHand } from '#fights/modes/keepInHand';
import { SpineSprite } from '#model/SpineSprite';

const SIZE = 1.6;
/** How far up its handle the hand is, and how it leans outwards. */
const GRIP = 44 * SIZE;
const LEAN = 0.3;

/** The hammer that has struck a city, in the hand of whoever let it strike. */
export class HeldHammer extends SpineSprite {
  private readonly letGo: () => void;

  /** The holder's figure is there already. */
  constructor(holder: SpineSprite) {
    super(SpineType.OTHER, 'hammer', 0, 0, SIZE, SIZE);
    holder.ske!.skel.shows = isUnarmed;
    this.pivot.y = -GRIP;
    this.rotation = LEAN;
    void this.createSpine().then(() => {
      if (this.ske) this.ske.skel.shows = (slot) => slot === 'hammer';
    });
    // The hand closes around it.
    holder.addChildAt(this, 0);
    this.letGo = keepInHand(this, holder, 'weapon');
  }

  override reclaim(): void {
    this.letGo();
    super.reclaim();
  }
}
