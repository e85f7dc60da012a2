import type { PointData } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { halfOf, heightOf } from '#battle/effects/figurePoints';
import { isLord } from '#battle/isLord';
import { DESIGN_WIDTH } from '#engine/Stage';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SpineSprite } from '#model/SpineSprite';

/** So far aside it may be, at the size of figures, in so many steps; and so far he has to go at least. */
const AWAY = { most: 110, steps: 6, least: 56 };
/** Of a figure's box, what its body takes. */
const BODY = { breadth: 0.6, height: 0.85 };
/** What it costs to cover somebody, or a lord, of whom enough is left to see, to be covered by him, and to go a pixel further. */
const COSTS = { covers: 1, coversLord: 0.45, hidden: 3, way: 0.0012 };
const MARGIN = 16;

/** Where somebody is seen best who has to leave his post for a moment: beside it or nearer to the player. */
export function groundBeside(battle: BaseCombatView, joiner: JoinerInfo): PointData {
  const { steps, ranks } = battle;
  const post = steps.seenOf(joiner);
  const figure = joiner.spine;
  if (!figure?.ske) return post;
  const others = [...battle._joiners.values()].filter(({ spine }) => spine?.ske && spine !== figure);
  const foremost = Math.max(...ranks.aliveOf(joiner.pos).map((one) => steps.seenOf(one).y));
  const margin = halfOf(figure) + MARGIN;
  const step = (AWAY.most * figure.scale.y) / AWAY.steps;
  let best: PointData = post;
  let least = Number.POSITIVE_INFINITY;
  for (const y of [post.y, foremost]) {
    for (let i = -AWAY.steps; i <= AWAY.steps; i++) {
      const at = { x: post.x + i * step, y };
      const way = Math.hypot(at.x - post.x, at.y - post.y);
      if (way < AWAY.least * figure.scale.y || at.x < margin || at.x > DESIGN_WIDTH - margin) continue;
      let cost = COSTS.way * way;
      for (const other of others) {
        const covers = isLord(other) ? COSTS.coversLord : COSTS.covers;
        cost += covered(figure, at, other.spine!) * (other.spine!.y > y ? COSTS.hidden : covers);
      }
      if (cost >= least) continue;
      least = cost;
      best = at;
    }
  }
  return best;
}

/** How much of the figure's body and of the other one's lie over one another if it stands there, as a share of its own. */
function covered(figure: SpineSprite, { x, y }: PointData, other: SpineSprite): number {
  const half = BODY.breadth * halfOf(figure);
  const otherHalf = BODY.breadth * halfOf(other);
  const tall = BODY.height * heightOf(figure) * figure.scale.y;
  const otherTall = BODY.height * heightOf(other) * other.scale.y;
  const across = Math.min(x + half, other.x + otherHalf) - Math.max(x - half, other.x - otherHalf);
  const down = Math.min(y, other.y) - Math.max(y - tall, other.y - otherTall);
  return (Math.max(0, across) * Math.max(0, down)) / (2 * half * tall);
}
