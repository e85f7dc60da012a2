import type { BaseArenaView } from '#battle/BaseArenaView';
import { chance } from '#battle/effects/chance';
import { showClash } from '#battle/effects/clash';
import { showDust } from '#battle/effects/dust';
import { showImpact } from '#battle/effects/impact';
import { threaten } from '#battle/looks/threaten';
import { BattlePos } from '#consts/BattlePos';
import { DESIGN_WIDTH } from '#engine/Stage';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SpineSprite } from '#model/SpineSprite';

/** In columns: so far before their posts the leaders meet, and so far behind them they are thrown. */
const [MEET, THROWN] = [-0.7, 0.6];
/** They draw back their arms on the way, stand still as the weapons meet, and slide. */
const [SWING_MS, STILL_MS, SLIDE_MS] = [260, 110, 230];
/** They come back so fast, if there is so much time until the fight. */
const AGAIN = { ms: 480, leastMs: 1000 };
const SPARKS = { pieces: 14, size: 1.5, height: 110 };
/** The first companion threatens the others then, the last one so long before the fight begins. */
const THREATS = { firstMs: 60, restMs: 260 };
/** Meanwhile the leaders come back to their posts, and stand for a moment before it begins. */
const [STANDS_MS, LEAST_MS] = [90, 300];
/** What the wind carries across the field. */
const GUST = { everyMs: 60, top: 260, depth: 400, least: 0.7, more: 1.2, pace: 0.62 };

/** From when both teams storm in until the first blow: the leaders measure their strength. Only the player sees it. */
export class Defiance {
  /** So many columns the leaders keep away from where they will fight. */
  distance = MEET;
  private hasMet = false;
  private hasBegun = false;

  constructor(private readonly battle: BaseArenaView) {}

  clear(): void {
    this.distance = MEET;
    this.hasMet = this.hasBegun = false;
  }

  /** The leaders meet after the time. */
  charge(ms: number): void {
    const { time } = this.battle;
    for (const leader of this.leaders) leader.run();
    this.part(ms, MEET);
    time.after(ms - SWING_MS, () => {
      for (const { spine } of this.leaders) spine?.strike('Attack', SWING_MS);
    });
    // The fight may begin in this very moment, when all others had a short way.
    time.after(ms, () => this.clash());
  }

  /** They cross their weapons, which hurts nobody, and throw each other back. */
  private clash(): void {
    const { time, spotlight, scenery, ranks, steps } = this.battle;
    const [one, other] = this.leaders.map(({ spine }) => spine);
    const isFirst = !this.hasMet;
    this.hasMet = true;
    if (one?.ske && other?.ske) {
      for (const leader of [one, other]) leader.strike('Attack', 0);
      showClash(one, other, isFirst);
      if (isFirst) spotlight.cross(one, other);
      scenery.scraps?.throw('embers', SPARKS.pieces, { x: (one.x + other.x) / 2, y: one.y }, SPARKS);
      time.after(STILL_MS, () => throwApart(one, other));
    }
    time.after(STILL_MS, () => this.part(SLIDE_MS, THROWN));
    time.after(STILL_MS + SLIDE_MS, () => {
      const ms = Math.max(0, ...ranks.of(BattlePos.RIGHT).map((joiner) => steps.msLeft(joiner)));
      if (isFirst && ms > AGAIN.leastMs) this.charge(AGAIN.ms);
      else this.begin(ms);
    });
  }

  private get leaders(): JoinerInfo[] {
    const { ranks } = this.battle;
    return [ranks.aliveLeftLeader, ranks.rightLeader].flatMap((leader) => leader ?? []);
  }

  private part(ms: number, distance: number): void {
    if (this.hasBegun) return;
    this.distance = distance;
    for (const leader of this.leaders) this.battle.steps.close(leader, ms);
  }

  /** The fight begins after the time. */
  begin(ms: number): void {
    const { ranks, time } = this.battle;
    if (this.hasBegun) return;
    for (const leader of this.leaders) if (!leader.spine?.isStriking) leader.walk();
    this.part(Math.max(LEAST_MS, ms - STANDS_MS), 0);
    this.hasBegun = true;
    const [left, right] = [BattlePos.LEFT, BattlePos.RIGHT].map((side) =>
      ranks.aliveOf(side).filter(({ leader }) => leader !== 1),
    );
    // One side answers the other.
    const all = left.flatMap((one, i) => [one, ...right.slice(i, i + 1)]).concat(right.slice(left.length));
    const pause = Math.max(0, ms - THREATS.firstMs - THREATS.restMs) / Math.max(1, all.length - 1);
    for (const [i, one] of all.entries()) time.after(THREATS.firstMs + i * pause, () => threaten(one.spine));
    for (let at = 0; at < ms; at += GUST.everyMs) time.after(at, () => this.blow());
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

function throwApart(one: SpineSprite, other: SpineSprite): void {
  showImpact(one, other, 'shaken', 0);
  showImpact(other, one, 'shaken', 0);
  for (const { parent, x, y, scale } of [one, other]) if (parent) showDust(parent, x, y, scale.y);
}
