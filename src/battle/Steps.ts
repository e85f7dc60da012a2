import type { PointData } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { halfOf } from '#battle/effects/figurePoints';
import type { Moment } from '#battle/FightTime';
import { isLord } from '#battle/isLord';
import { SharedCells } from '#battle/SharedCells';
import { stage } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SpineSprite } from '#model/SpineSprite';
import { PosUtils } from '#rules/PosUtils';

/** Where somebody is for the fight, and where the player sees him. */
interface Place {
  at: PointData;
  seen: PointData;
}

interface Walk {
  from: Place;
  to: Place;
  start: number;
  end: number;
  /** When he is seen to set out, and to arrive. */
  seenStart: number;
  seenEnd: number;
  arrival: Moment;
  lunge: Lunge | null;
}

/** From his way to a point, where he is at that time, and back. */
interface Lunge {
  to: PointData;
  at: number;
  height: number;
}

/** Columns between those who are seen side by side since they share a cell. */
const APART = 0.9;
/** Whoever waits off the screen does so right behind its edge, however far he has to go for the fight. */
const OUTSIDE = 64;
const SHORTENED = 0.05;
/** Where the first of a wave stands. */
const FOREMOST = 360;
/** Whoever stands behind him comes so much later, as a share of what is between them. */
const LAG = 0.4;

/** Less than a frame. A timer may also ring a little before its time. */
const ON_TIME_MS = 16;

/** Of the breadth of a lord, who is to be seen whole also when he is struck. */
const SWAY = 1.18;

/** How long a lunge from the way takes until the blow, how long it stays, and how long it takes back. */
export const LUNGE = { outMs: 340, staysMs: 50, backMs: 340 };

const origin: PointData = { x: 0, y: 0 };
const nowhere: Place = { at: origin, seen: origin };

/** Where everybody stands, lies or is on his way to. The figures follow. */
export class Steps {
  private readonly places = new WeakMap<JoinerInfo, Place>();
  private readonly walks = new Map<JoinerInfo, Walk>();
  private readonly cells = new SharedCells();

  constructor(private readonly battle: BaseCombatView) {}

  put(joiner: JoinerInfo, at: PointData): void {
    this.halt(joiner);
    this.places.set(joiner, { at, seen: this.entryOf(at) });
    this.show(joiner);
  }

  /** Lets an enemy who waits out of sight come in on the row of his post, a little behind those who will stand before him. */
  lineUp(joiner: JoinerInfo): void {
    const { at, seen } = this.placeOf(joiner);
    if (seen.x < stage.width) return;
    const { outlook } = this.battle;
    const { x, y } = this.postOf(joiner);
    this.places.set(joiner, {
      at,
      seen: { x: stage.width + OUTSIDE + outlook.further + LAG * Math.max(0, x - FOREMOST), y },
    });
  }

  /** Lets the player see somebody elsewhere until he sets out. */
  appear(joiner: JoinerInfo, seen: PointData): void {
    this.places.set(joiner, { at: this.pointOf(joiner), seen });
    this.show(joiner);
  }

  /**
   * Goes straight to the point in this time and then calls. In `seenMs` he is seen to go the whole way, and to arrive so
   * much earlier.
   */
  walk(joiner: JoinerInfo, at: PointData, ms: number, onArrival: () => void, seenMs = ms, early = 0): void {
    const { time } = this.battle;
    this.halt(joiner);
    const to = { at, seen: this.postOf(joiner) };
    const arrival = time.after(ms, () => {
      const walk = this.walks.get(joiner);
      const late = (walk?.seenEnd ?? 0) - time.now;
      const isLate = late > ON_TIME_MS;
      this.halt(joiner);
      this.places.set(joiner, isLate ? { at, seen: this.seenOf(joiner) } : (walk?.to ?? to));
      this.show(joiner);
      onArrival();
      if (isLate) this.catchUp(joiner, late);
    });
    const start = time.now;
    const end = start + ms;
    const seenEnd = end - early;
    const seenStart = Math.max(start, seenEnd - seenMs);
    this.walks.set(joiner, { from: this.placeOf(joiner), to, start, end, seenStart, seenEnd, arrival, lunge: null });
    this.show(joiner);
    ticker.add(this.follow);
  }

  /** Is seen to go to where the player is to see him from now on. For the fight he stays. */
  shift(joiner: JoinerInfo, ms: number, onArrival: () => void): void {
    this.walk(joiner, this.pointOf(joiner), ms, onArrival);
  }

  /** As `shift`, also for somebody who is still on his way for the fight: he arrives when he would have. */
  close(joiner: JoinerInfo, ms: number): void {
    const { now } = this.battle.time;
    const walk = this.walks.get(joiner);
    const stop = () => joiner.spine?.ske?.skel.playing === 'Walk' && joiner.spine.settle();
    if (!walk) {
      this.shift(joiner, ms, stop);
      return;
    }
    const { from, to } = walk;
    Object.assign(walk, {
      from: { at: from.at, seen: this.seenOf(joiner) },
      to: { at: to.at, seen: this.postOf(joiner) },
      seenStart: now,
      seenEnd: now + ms,
    });
    this.battle.time.after(ms, stop);
  }

  /** Whoever has arrived for the fight is seen to run the rest of his way. */
  private catchUp(joiner: JoinerInfo, ms: number): void {
    joiner.run();
    this.shift(joiner, ms, () => joiner.spine?.isStriking || joiner.idle());
  }

  /** Lets the player see him on his way between these times from now on, whenever he arrives for the fight. */
  retime(joiner: JoinerInfo, startMs: number, endMs: number): void {
    const walk = this.walks.get(joiner);
    const { now } = this.battle.time;
    if (walk) Object.assign(walk, { seenStart: now + startMs, seenEnd: now + endMs });
  }

  /** In ms, until he has come past the column for the fight. */
  untilPast(joiner: JoinerInfo, x: number): number {
    if (this.pointOf(joiner).x < x) return 0;
    const walk = this.walks.get(joiner);
    if (!walk || walk.to.at.x >= x) return Number.POSITIVE_INFINITY;
    const { from, to, start, end } = walk;
    return start + ((from.at.x - x) / (from.at.x - to.at.x)) * (end - start) - this.battle.time.now;
  }

  /**
   * On his way he is seen to leap so high to the point, to be there after the time, and to slide back. False if he
   * arrives before that.
   */
  lunge(joiner: JoinerInfo, to: PointData, ms: number, height: number): boolean {
    const walk = this.walks.get(joiner);
    const at = this.battle.time.now + ms;
    if (!walk || walk.end < at + LUNGE.staysMs + LUNGE.backMs) return false;
    walk.lunge = { to, at, height };
    return true;
  }

  /** Stops where it is. */
  halt(joiner: JoinerInfo): void {
    const walk = this.walks.get(joiner);
    if (!walk) return;
    this.places.set(joiner, this.placeOf(joiner));
    this.battle.time.cancel(walk.arrival);
    this.walks.delete(joiner);
    if (!this.walks.size) ticker.remove(this.follow);
  }

  leave(joiner: JoinerInfo): void {
    this.halt(joiner);
    this.cells.leave(joiner);
  }

  isWalking(joiner: JoinerInfo): boolean {
    return this.walks.has(joiner);
  }

  /** Until he arrives for the fight. */
  msLeft(joiner: JoinerInfo): number {
    return Math.max(0, (this.walks.get(joiner)?.end ?? 0) - this.battle.time.now);
  }

  pointOf(joiner: JoinerInfo): PointData {
    return this.placeOf(joiner).at;
  }

  /** Brings the figure to where the player sees it. Who stands further down, or goes there, is in front. */
  show(joiner: JoinerInfo): void {
    const { spine } = joiner;
    if (!spine) return;
    this.move(joiner);
    const { x, y } = this.walks.get(joiner)?.to.seen ?? this.placeOf(joiner).seen;
    spine.zIndex = y + x / 1000;
  }

  /** Lets the player see whoever stands elsewhere for a moment. In each frame: no garbage. */
  stray(joiner: JoinerInfo, x: number, y: number): void {
    if (joiner.spine && !this.walks.has(joiner)) this.place(joiner.spine, x, y);
  }

  seenOf(joiner: JoinerInfo): PointData {
    return this.placeOf(joiner).seen;
  }

  /** Where the player sees him as soon as he stands. */
  goalOf(joiner: JoinerInfo): PointData {
    return this.walks.get(joiner)?.to.seen ?? this.seenOf(joiner);
  }

  /** In each frame: no garbage. */
  private move(joiner: JoinerInfo): void {
    const { spine } = joiner;
    if (!spine) return;
    const walk = this.walks.get(joiner);
    const from = walk ? walk.from.seen : this.placeOf(joiner).seen;
    const to = walk ? walk.to.seen : from;
    const share = walk ? shareOf(this.battle.time.now, walk.seenStart, walk.seenEnd) : 1;
    const x = from.x + (to.x - from.x) * share;
    const y = from.y + (to.y - from.y) * share;
    const lunge = walk?.lunge;
    const out = lunge ? lungeShare(this.battle.time.now - lunge.at) : 0;
    if (!lunge || !out) {
      this.place(spine, x, y);
      return;
    }
    this.place(spine, x + (lunge.to.x - x) * out, y + (lunge.to.y - y) * out);
    // Whoever is thrown back slides.
    if (this.battle.time.now < lunge.at) spine.y -= 4 * out * (1 - out) * lunge.height;
  }

  /** Who is nearer is larger. The order stays: to sort figures anew takes longer than to draw them. */
  private place(spine: SpineSprite, x: number, y: number): void {
    spine.position.set(x, y);
    spine.scale.set(this.battle.outlook.sizeAt(y));
  }

  private placeOf(joiner: JoinerInfo): Place {
    const walk = this.walks.get(joiner);
    if (!walk) return this.places.get(joiner) ?? nowhere;
    const { from, to, start, end, seenStart, seenEnd } = walk;
    const { now } = this.battle.time;
    return {
      at: between(from.at, to.at, shareOf(now, start, end)),
      seen: between(from.seen, to.seen, shareOf(now, seenStart, seenEnd)),
    };
  }

  private postOf(joiner: JoinerInfo): PointData {
    const { outlook } = this.battle;
    const { x, y } = this.battle.getSeenCell(joiner);
    const half = isLord(joiner) && joiner.spine ? (SWAY * halfOf(joiner.spine)) / joiner.spine.scale.y : 0;
    return outlook.postOf(x - APART * this.cells.placeOf(joiner, x, y), y, half);
  }

  private entryOf({ x, y }: PointData): PointData {
    const { _battleSprite, outlook } = this.battle;
    const row = (_battleSprite.height - y) / PosUtils.GRID_SIZE;
    const { y: seenY } = outlook.pointOf(0, row);
    const edge = x < 0 ? 0 : stage.width;
    return { x: edge + (x - edge) * SHORTENED + (x < 0 ? -OUTSIDE : OUTSIDE + outlook.further), y: seenY };
  }

  private readonly follow = (): void => {
    for (const joiner of this.walks.keys()) this.move(joiner);
  };
}

/** Of the way out, so long after the blow. */
function lungeShare(ms: number): number {
  const { outMs, staysMs, backMs } = LUNGE;
  if (ms < 0) return Math.max(0, 1 + ms / outMs) ** 2;
  return 1 - Math.min(1, Math.max(0, ms - staysMs) / backMs);
}

function shareOf(now: number, start: number, end: number): number {
  return now < end ? Math.max(0, now - start) / (end - start) : 1;
}

function between(from: PointData, to: PointData, share: number): PointData {
  return { x: from.x + (to.x - from.x) * share, y: from.y + (to.y - from.y) * share };
}
