import { Progress } from '#battle/effects/Progress';
import { mixed } from '#battle/looks/mixed';
import type { Skeleton } from '#engine/skeleton/Skeleton';
import { Ease, tween } from '#engine/tween';
import type { SpineSprite } from '#model/SpineSprite';
import type { Mark } from '#social/clan/trial/marks';

/** The colour that a body takes on for the time, and how long it stands still. */
const answers: Partial<Record<Mark, { tint: number; ms: number; stillMs?: number; trembles?: boolean }>> = {
  fire: { tint: 0xff9a70, ms: 260 },
  ice: { tint: 0x86ccff, ms: 700, stillMs: 300 },
  thunder: { tint: 0xc4b0ff, ms: 380, trembles: true },
  claws: { tint: 0xffd6cc, ms: 130 },
  fist: { tint: 0xffd6cc, ms: 130 },
};
const STILL_MS = 90;
/** To either side, in the figure's own units. */
const TREMOR = { far: 7, times: 7 };

export const stillMsOf = (mark: Mark): number => answers[mark]?.stillMs ?? STILL_MS;

/** The body shows what has struck it. */
export function answer({ ske }: SpineSprite, mark: Mark): void {
  const its = answers[mark];
  if (!its || !ske) return;
  stain(ske.skel, its.tint, its.ms);
  if (its.trembles) tremble(ske.skel, its.ms);
}

function stain(skel: Skeleton, tint: number, ms: number): void {
  const fading = new Progress(skel, (share) => {
    skel.tint = mixed(tint, 0xffffff, share);
  });
  fading.share = 0;
  tween(fading).to({ share: 1 }, ms, Ease.cubicIn);
}

function tremble(skel: Skeleton, ms: number): void {
  const shaking = new Progress(skel, (share) => {
    skel.pivot.x = TREMOR.far * (1 - share) * Math.sin(2 * Math.PI * TREMOR.times * share);
  });
  tween(shaking).to({ share: 1 }, ms);
}
