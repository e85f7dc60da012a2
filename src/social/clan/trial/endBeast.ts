import type { BaseArenaView } from '#battle/BaseArenaView';
import { halfOf } from '#battle/effects/figurePoints';
import { Progress } from '#battle/effects/Progress';
import { DESIGN_WIDTH } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SpineSprite } from '#model/SpineSprite';
import { ROARS_MS, shakeGround } from '#social/clan/trial/BeastActing';
import { woundOf } from '#social/clan/trial/Exchange';
import { showMark } from '#social/clan/trial/marks';
import type { Outcome } from '#social/clan/trial/Verdict';

/** When it lies down, and what that sets free. */
const DOWN_MS = 560;
const GOLD = { places: 5, each: 9, size: 1.5, height: 330 };
/** The last blow throws it back over the field until it is so small that all of it lies in the picture. */
const HURLED = { column: 9, size: 0.92, margin: 1.06, height: 70, ms: 480 };
/** Its own, and the next one behind. */
const ROWS = [4, 5];
/** How large the light of that blow is. */
const LAST_STAR = 420;

/** It bows to whoever has stood before it, lies down when all is reached, and roars over whom it has beaten. */
export function endBeast(battle: BaseArenaView, joiner: JoinerInfo, outcome: Outcome): void {
  const beast = joiner.spine;
  if (!beast?.ske) return;
  if (outcome === 'beaten') {
    beast.rest = 'idle';
    beast.strike('Skill1', ROARS_MS);
    return;
  }
  const { skel } = beast.ske;
  skel.hold(0);
  stopTweens(skel);
  tween(skel).to({ x: 0, y: 0, rotation: 0 }, HURLED.ms);
  hurl(battle, joiner, beast);
  showMark(battle._battleSprite, 'light', woundOf(beast), LAST_STAR, beast.label);
  if (outcome === 'subdued') void beast.playAction('Dead', 1);
  else {
    beast.rest = 'Bowed';
    void beast.playAction('Bow', 1, () => beast.settle());
  }
  battle.time.after(DOWN_MS, () => honour(battle, beast));
}

function hurl({ outlook, steps }: BaseArenaView, joiner: JoinerInfo, beast: SpineSprite): void {
  const { x, y } = beast;
  const [near, far] = ROWS.map((row) => outlook.sizeAt(outlook.pointOf(0, row).y));
  const row = ROWS[0] + (near - HURLED.size) / (near - far);
  const to = outlook.postOf(HURLED.column, row, (HURLED.margin * halfOf(beast)) / beast.scale.y);
  const way = new Progress(beast, (share) => {
    steps.stray(joiner, x + share * (to.x - x), y + share * (to.y - y));
    beast.y -= 4 * share * (1 - share) * HURLED.height;
  });
  tween(way).to({ share: 1 }, HURLED.ms, Ease.sineOut);
}

/** Dust rises where it lies, and gold rains on both. */
function honour(battle: BaseArenaView, beast: SpineSprite): void {
  if (beast.parent !== battle._battleSprite) return;
  shakeGround(battle, beast);
  for (let i = 0; i < GOLD.places; i++) {
    const at = { x: ((i + 0.5) * DESIGN_WIDTH) / GOLD.places, y: beast.y };
    battle.scenery.scraps?.throw('glints', GOLD.each, at, { size: GOLD.size, height: GOLD.height });
  }
}
