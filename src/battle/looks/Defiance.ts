import type { BaseArenaView } from '#battle/BaseArenaView';
import { chance } from '#battle/effects/chance';
import { showDust } from '#battle/effects/dust';
import { BattlePos } from '#consts/BattlePos';
import { DESIGN_WIDTH } from '#engine/Stage';
import type { JoinerInfo } from '#model/JoinerInfo';

/** The first companion threatens the others then, the last one so long before the fight begins. */
const THREATS = { firstMs: 60, restMs: 260 };
/** Meanwhile the leaders walk up to each other, and stand for a moment before it begins. */
const AWAY = 0.5;
const [STANDS_MS, LEAST_MS] = [90, 200];
/** What the wind carries across the field. */
const GUST = { everyMs: 60, top: 260, depth: 400, least: 0.7, more: 1.2, pace: 0.62 };

/** From when both teams have taken their stand until the first blow: all that moves leads to it. Only the player sees it. */
export class Defiance {
  private hasBegun = false;

  constructor(private readonly battle: BaseArenaView) {}

  /** So many columns the leaders still keep away from where they will fight. */
  get distance(): number {
    return this.hasBegun ? 0 : AWAY;
  }

  clear(): void {
    this.hasBegun = false;
  }

  /** The fight begins after the time. */
  begin(ms: number): void {
    const { ranks, time, spotlight, steps } = this.battle;
    if (this.hasBegun) return;
    this.hasBegun = true;
    for (const leader of [ranks.aliveLeftLeader, ranks.rightLeader])
      if (leader) steps.close(leader, Math.max(LEAST_MS, ms - STANDS_MS));
    const [left, right] = [BattlePos.LEFT, BattlePos.RIGHT].map((side) =>
      ranks.aliveOf(side).filter(({ leader }) => leader !== 1),
    );
    // One side answers the other.
    const all = left.flatMap((one, i) => [one, ...right.slice(i, i + 1)]).concat(right.slice(left.length));
    const pause = Math.max(0, ms - THREATS.firstMs - THREATS.restMs) / Math.max(1, all.length - 1);
    for (const [i, one] of all.entries()) time.after(THREATS.firstMs + i * pause, () => threaten(one));
    for (let at = 0; at < ms; at += GUST.everyMs) time.after(at, () => this.blow());
    const [one, other] = [ranks.aliveLeftLeader?.spine, ranks.rightLeader?.spine];
    if (one?.ske && other?.ske) spotlight.introduce(one, other, ms);
  }

  private blow(): void {
    const { landscape, scraps } = this.battle.scenery;
    if (!landscape) return;
    const { top, depth, least, more, pace } = GUST;
    const size = least + more * chance();
    const at = { x: DESIGN_WIDTH * (0.6 * chance() - 0.1), y: top + depth * chance() };
    scraps?.throw(landscape.climate.wind, 1, at, { size, side: 1, drift: pace * size });
  }
}

function threaten({ spine }: JoinerInfo): void {
  if (!spine?.parent || spine.isStriking) return;
  spine.playOnce('Fierce');
  showDust(spine.parent, spine.x, spine.y, spine.scale.y);
}
