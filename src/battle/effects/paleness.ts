import { type ColorMatrix, ColorMatrixFilter } from 'pixi.js';
import { platform } from '#engine/platform';
import type { Skeleton } from '#engine/skeleton/Skeleton';
import { stopTweens, tween } from '#engine/tween';
import type { SpineSprite } from '#model/SpineSprite';

/** Only whoever is killed turns nearly white. All others are paler for a moment, and not again at once. */
const WHITE = 0.75;
const PALE = 0.45;
const PALE_REST_MS = 450;
/** Of its height: so far beyond a figure's box reaches whoever lies there, and what is swung. */
const REACH = { beside: 1, above: 0.4 };
// biome-ignore format: a row a colour
const whitening: ColorMatrix = [
  0.04, 0.07, 0.01, 0, 0.92,
  0.06, 0.11, 0.02, 0, 0.84,
  0.1, 0.18, 0.03, 0, 0.68,
  0, 0, 0, 1, 0,
];

const createLight = (): ColorMatrixFilter => Object.assign(new ColorMatrixFilter(), { matrix: whitening });

/** Lets a figure be nothing but light. */
function turnToLight(skel: Skeleton, filter: ColorMatrixFilter): void {
  const { height } = skel.boundsArea;
  skel.filterArea = skel.boundsArea.clone().pad(REACH.beside * height, REACH.above * height);
  skel.filters = [filter];
}

/** Somebody who is pale. It ends by itself, whatever becomes of the figure's own motion. */
interface Pallor {
  /** Whatever holds the figure holds it too. */
  readonly parent: SpineSprite;
  readonly skel: Skeleton;
  /** What he has lost of his life. */
  readonly share: number;
  readonly kills: boolean;
}

let filter: ColorMatrixFilter | null = null;
let pallor: Pallor | null = null;
const palesFrom = new WeakMap<SpineSprite, number>();

/** Of all who are struck at a time, only the one who suffers most. */
export function turnPale(next: Pallor, ms: number): void {
  const { parent, skel, share, kills } = next;
  const now = platform.now();
  if ((pallor && pallor.share > share) || (!kills && now < (palesFrom.get(parent) ?? 0))) return;
  palesFrom.set(parent, now + PALE_REST_MS);
  recover();
  filter ??= createLight();
  filter.alpha = kills ? WHITE : PALE;
  turnToLight(skel, filter);
  pallor = next;
  tween(next).wait(ms).call(recover);
}

function recover(): void {
  if (!pallor) return;
  stopTweens(pallor);
  pallor.skel.filters = [];
  pallor = null;
}

/** How he is pale, if it is he. */
export const pallorOf = (figure: SpineSprite): Pallor | null => (pallor?.parent === figure ? pallor : null);
