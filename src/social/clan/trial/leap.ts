import type { BaseArenaView } from '#battle/BaseArenaView';
import { showDust } from '#battle/effects/dust';
import { Progress } from '#battle/effects/Progress';
import { inField } from '#battle/looks/inField';
import { Ease, tween } from '#engine/tween';
import type { JoinerInfo } from '#model/JoinerInfo';

/** Back from it, and nearer to the player; so high. */
const WAY = { x: -98, y: 18, height: 76 };
const [FLIES_MS, STAYS_MS] = [250, 430];
/** So slowly he moves while he waits there. */
const CROUCHES = 0.15;
/** He has landed so long before the blow. */
const EARLY_MS = 30;
/** Of his size. */
const DUST = 0.6;
/** Between his life and the edge. */
const MARGIN = 8;
/** From the blow until he stands at his post again. */
export const LEAPT_MS = STAYS_MS + FLIES_MS;

/** Leaps out of the way of a blow that comes down after the time, and back. For the fight he stays at his post. */
export function leapAside(battle: BaseArenaView, joiner: JoinerInfo, ms: number): void {
  const { time, steps } = battle;
  const way = new Progress(joiner.spine, (share) => {
    const { spine } = joiner;
    if (!spine) return;
    const { x, y } = steps.seenOf(joiner);
    steps.stray(joiner, x + share * WAY.x, y + share * WAY.y);
    spine.y -= 4 * share * (1 - share) * WAY.height;
    keepBarInField(joiner);
  });
  // While nothing is drawn he hasn't moved yet when he has to go back.
  let isAside = false;
  const leap = (share: number, onEnd?: () => void) => {
    const { spine } = joiner;
    // Whoever has fallen there stays.
    if (!spine?.parent || spine.isDead) return;
    isAside = share > 0;
    // When all is over he gathers his last blow on the way.
    spine.ske?.skel.hold(0);
    if (!battle._isEnd) spine.strike('Leap', FLIES_MS);
    showDust(spine.parent, spine.x, spine.y, DUST * spine.scale.y);
    tween(way)
      .to({ share }, FLIES_MS, Ease.sineInOut)
      .call(() => {
        if (spine.parent) showDust(spine.parent, spine.x, spine.y, DUST * spine.scale.y);
        // He is on his guard there.
        if (share) spine.ske?.skel.hold(STAYS_MS, CROUCHES);
        onEnd?.();
      });
  };
  time.after(ms - EARLY_MS - FLIES_MS, () => battle._isEnd || leap(1));
  time.after(ms + STAYS_MS, () => isAside && leap(0, () => steps.show(joiner)));
}

/** Near the edge his life stands beside his middle. */
function keepBarInField({ spine, hpBar }: JoinerInfo): void {
  if (!spine || !hpBar) return;
  const size = spine.scale.x;
  const half = (size * hpBar.scale.x * hpBar.width) / 2;
  hpBar.x = (inField(spine.x, half + MARGIN) - spine.x) / size;
}
