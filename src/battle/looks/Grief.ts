import type { BaseCombatView } from '#battle/BaseCombatView';
import { Progress } from '#battle/effects/Progress';
import type { Champions } from '#battle/looks/Champions';
import { isTweening, tween } from '#engine/tween';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SpineSprite } from '#model/SpineSprite';

/** He sees it a moment later, or when he has ended his blow, unless that takes too long. He can't look away for a while. */
const [LATER_MS, TIMES, LOOKS_MS] = [90, 7, 420];

/** Who leads a side looks back at a companion who falls, and defies the others then. Only the player sees it. */
export class Grief {
  constructor(
    private readonly battle: BaseCombatView,
    private readonly champions: Champions,
  ) {}

  show(fallen: JoinerInfo, times = TIMES): void {
    const { time, ranks } = this.battle;
    if (!times) return;
    time.after(LATER_MS, () => {
      const spine = ranks.aliveOf(fallen.pos).find((one) => this.champions.isOne(one))?.spine;
      if (!spine?.ske || this.battle._isEnd) return;
      if (spine.isStriking || spine.isOut) this.show(fallen, times - 1);
      else this.lookBack(spine);
    });
  }

  private lookBack(spine: SpineSprite): void {
    const { skel } = spine.ske!;
    // One look is for all who fall meanwhile.
    if (isTweening(skel.scale)) return;
    const ahead = skel.scale.x;
    // Nobody has struck him: he bows.
    spine.playOnce('Weary');
    const look = new Progress(spine, (share) => {
      if (spine.ske?.skel !== skel) return;
      // Whatever happens to him meanwhile, he strikes and falls as ever.
      const isFree = !spine.isStriking && !spine.isDead;
      skel.scale.x = share < 1 && isFree ? -ahead : ahead;
      if (share === 1 && isFree) spine.playOnce('Fierce');
    });
    tween(look, skel.scale).to({ share: 1 }, LOOKS_MS);
  }
}
