import type { PointData } from 'pixi.js';
import type { BaseArenaView } from '#battle/BaseArenaView';
import { Progress } from '#battle/effects/Progress';
import type { HourName } from '#battle/looks/Daylight';
import { BattlePos } from '#consts/BattlePos';
import { Ease, tween } from '#engine/tween';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SpineSprite } from '#model/SpineSprite';
import type { Cell } from '#rules/formation';

const { LEFT, RIGHT } = BattlePos;
type Posts = Record<BattlePos, Cell>;

/** From here the beast's blows reach the leader, who stands before it, so that it never hides him. */
export const FIRST_POSTS: Posts = { [LEFT]: { x: 3.5, y: 3 }, [RIGHT]: { x: 7, y: 4.32 } };
/** Where the two are from each hour on: the beast always fills the field. */
const POSTS: Partial<Record<HourName, Posts>> = {
  gold: { [LEFT]: { x: 3.9, y: 3.1 }, [RIGHT]: { x: 7.3, y: 4.38 } },
  dusk: { [LEFT]: { x: 3.6, y: 3.15 }, [RIGHT]: { x: 6.9, y: 4.4 } },
  omen: { [LEFT]: { x: 3.7, y: 3 }, [RIGHT]: { x: 7.2, y: 4.34 } },
  storm: { [LEFT]: { x: 3.5, y: 3.05 }, [RIGHT]: { x: 6.8, y: 4.22 } },
};
/** How high each of them leaps there. */
const HEIGHT = { [LEFT]: 64, [RIGHT]: 130 };
export const MOVES_MS = 420;
/** Nearer than this the beast strikes from where it stands. */
const IN_REACH = 40;
/** Of the time until its blow it crouches for so much. */
const CROUCHES = 0.35;
const [STAYS_MS, BACK_MS] = [240, 320];

/** How large the beast is seen now beside where it has stood first. */
export function nearnessOf({ outlook }: BaseArenaView, beast: SpineSprite): number {
  return beast.scale.y / outlook.sizeAt(outlook.pointOf(0, FIRST_POSTS[RIGHT].y).y);
}

/** Leaps to where the player sees him from this hour on. For the fight he stays. */
export function changePost({ outlook, steps }: BaseArenaView, joiner: JoinerInfo, hour: HourName): void {
  const cell = POSTS[hour]?.[joiner.pos];
  if (!cell || !joiner.spine || joiner.spine.isDead) return;
  const { x, y } = joiner.spine;
  const to = outlook.postOf(cell.x, cell.y);
  steps.appear(joiner, to);
  const way = leapBetween(steps, joiner, { x, y }, to);
  way.share = 0;
  tween(way)
    .to({ share: 1 }, MOVES_MS, Ease.sineInOut)
    .call(() => steps.show(joiner));
}

/** The beast leaps to where its blow reaches the leader after the time, and back. */
export function pounce(battle: BaseArenaView, beast: JoinerInfo, struck: JoinerInfo, ms: number): void {
  const { outlook, steps } = battle;
  const [its, his] = [RIGHT, LEFT].map((pos) => outlook.postOf(FIRST_POSTS[pos].x, FIRST_POSTS[pos].y));
  const [from, victim] = [steps.seenOf(beast), steps.seenOf(struck)];
  const to = { x: victim.x + its.x - his.x, y: victim.y + its.y - his.y };
  if (Math.hypot(to.x - from.x, to.y - from.y) < IN_REACH) return;
  const way = leapBetween(steps, beast, from, to, () => battle._isEnd);
  tween(way)
    .wait(CROUCHES * ms)
    .to({ share: 1 }, (1 - CROUCHES) * ms, Ease.sineIn)
    .wait(STAYS_MS)
    .to({ share: 0 }, BACK_MS, Ease.sineInOut);
}

function leapBetween(
  steps: BaseArenaView['steps'],
  joiner: JoinerInfo,
  from: PointData,
  to: PointData,
  isOver = () => false,
): Progress {
  return new Progress(joiner.spine, (share) => {
    if (!joiner.spine || isOver()) return;
    steps.stray(joiner, from.x + share * (to.x - from.x), from.y + share * (to.y - from.y));
    joiner.spine.y -= 4 * share * (1 - share) * HEIGHT[joiner.pos];
  });
}
