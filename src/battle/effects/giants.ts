import type { PointData } from 'pixi.js';
import { heightOf } from '#battle/effects/figurePoints';
import { Progress } from '#battle/effects/Progress';
import { pinToBottom } from '#battle/effects/pins';
import { EndMcPos } from '#consts/EndMcPos';
import { tween } from '#engine/tween';
import type { McObject } from '#model/McObject';
import type { SpineSprite } from '#model/SpineSprite';

const WIDTH = 800;
/** What shows on them is larger, and would hide them for too long. */
export const GIANT_SIZE = { one: 2, all: 0.95 };
const [SHOWS_MS, FADES_MS] = [520, 200];
/** What comes from the sky is gone when he throws up his head. */
const STORM_MS = 300;

/**
 * Where a giant is struck: one who goes on four legs and looks to the left. Shares of his height, seen from the bone that
 * moves the part, or from his feet.
 */
const PARTS = {
  /** What falls on him from above does so here, behind his face. */
  head: { bone: 'head', x: 0.1, y: -0.42 },
  chest: { bone: 'head', x: 0.16, y: 0.19 },
  /** Over which an area skill stands: before his chest, where one looks. */
  ground: { bone: '', x: -0.12, y: -0.04 },
  /** Or which comes down on him from the sky. */
  back: { bone: '', x: 0.11, y: -0.56 },
};
type GiantPart = keyof typeof PARTS;

const joint = { x: 0, y: 0 };

export const isGiant = ({ ske }: SpineSprite): boolean => ske !== null && ske.w > WIDTH;

/** Where an area skill meets him. */
export const areaPart = (pos: EndMcPos | undefined): GiantPart => (pos === EndMcPos.TOP ? 'back' : 'ground');

export const struckPart = (pos: EndMcPos | undefined): GiantPart => (pos === EndMcPos.TOP ? 'head' : 'chest');

/** Seen from his feet; written into the point. */
export function partOf(figure: SpineSprite, part: GiantPart, point = { x: 0, y: 0 }): PointData {
  const { bone, x, y } = PARTS[part];
  const { skel } = figure.ske!;
  const height = heightOf(figure);
  joint.x = joint.y = 0;
  skel.bonePosition(bone, joint);
  point.x = skel.x + joint.x * skel.scale.x + x * height;
  point.y = skel.y - joint.y * skel.scale.y + y * height;
  return point;
}

export function partOnField(figure: SpineSprite, part: GiantPart): PointData {
  const { x, y } = partOf(figure, part);
  return { x: figure.x + x * figure.scale.x, y: figure.y + y * figure.scale.y };
}

/** Lets a clip go in time. Until then it stays on the part that it strikes, however the giant moves. */
export function showOnGiant(clip: McObject | null, figure: SpineSprite, part: GiantPart): void {
  // He may have gone while it was loaded.
  if (!clip || !figure.ske) return;
  const { mc } = clip;
  // The clouds are over his back, not before his antlers.
  if (part === 'back') mc.zIndex = figure.zIndex - 0.5;
  if (part === 'head') pinToBottom(figure, mc);
  tween(mc)
    .wait(part === 'back' ? STORM_MS : SHOWS_MS)
    .call(() => clip.reclaim(FADES_MS));
  if (!PARTS[part].bone) return;
  const now = { x: 0, y: 0 };
  const { x, y } = partOf(figure, part);
  const away = { x: mc.x - x, y: mc.y - y };
  const following = new Progress(mc, () => {
    if (!figure.ske || mc.parent !== figure) return;
    partOf(figure, part, now);
    mc.position.set(now.x + away.x, now.y + away.y);
  });
  tween(following, mc).to({ share: 1 }, SHOWS_MS + FADES_MS);
}
