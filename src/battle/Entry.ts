import type { PointData } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { showDust } from '#battle/effects/dust';
import { BattlePos } from '#consts/BattlePos';
import { CharType } from '#consts/CharType';
import { EntityType } from '#consts/EntityType';
import type { JoinerInfo } from '#model/JoinerInfo';
import { ItemUtils } from '#rules/ItemUtils';
import { PosUtils } from '#rules/PosUtils';
import { toNumber } from '#rules/toNumber';

const RUN_IN_MS = 1500;
const USUAL_MS_PER_CELL = 600;
/** Whoever takes less time for a cell runs. */
const RUNNING = 400;
/** Whoever storms in faces the others for so long before the fight begins. */
const FACE_OFF_MS = 500;
/** Closer than this, one stands at his post. */
const REACH = 1;

/** The walk of both sides to their posts, and the gate that keeps the fight from beginning before. */
export class Entry {
  private leftArrived = 0;
  /** Of all waves: the fight against a later one begins while it comes. */
  private rightArrived = 0;
  private readonly counted = new WeakSet<JoinerInfo>();
  private isStartRequested = false;

  constructor(private readonly battle: BaseCombatView) {}

  begin(): void {
    const { battle } = this;
    this.beginLeft();
    for (const joiner of battle.ranks.of(BattlePos.RIGHT)) battle.rightMove(joiner);
  }

  beginLeft(): void {
    const { battle } = this;
    const joiners = battle.ranks.of(BattlePos.LEFT);
    for (const joiner of joiners) {
      const { x, y } = battle.posts.pointOf(joiner);
      battle.leftRunOp(joiner, x, y);
    }
    // Nobody will come: the battle has to end all the same.
    if (!joiners.length) battle.inited();
  }

  runTo(joiner: JoinerInfo, to: PointData): void {
    joiner.run();
    this.battle.steps.walk(joiner, to, RUN_IN_MS, () => this.arriveLeft(joiner));
  }

  /**
   * Without a pace of its own a monster walks at that of its kind. Who is seen to go the whole way in the given time comes
   * at a run, and faces the others for so long at the most before he counts as there.
   */
  walkToPost(joiner: JoinerInfo, msPerCell = paceOf(joiner), seenMs?: number, faceOffMs = FACE_OFF_MS): void {
    const { battle } = this;
    if (this.isAtPost(joiner)) {
      battle.steps.halt(joiner);
      battle.rightPreBattle(joiner);
      return;
    }
    const [from, to] = [battle.steps.pointOf(joiner), battle.posts.pointOf(joiner)];
    const cells = Math.hypot(to.x - from.x, to.y - from.y) / PosUtils.GRID_SIZE;
    if (seenMs || msPerCell < RUNNING) joiner.run();
    else joiner.walk();
    const ms = Math.ceil(cells * msPerCell);
    const early = seenMs ? Math.min(faceOffMs, Math.max(0, ms - seenMs)) : 0;
    battle.steps.walk(joiner, to, ms, () => battle.rightPreBattle(joiner), seenMs, early);
    if (early) battle.time.after(ms - early, () => this.stop(joiner));
  }

  isAtPost(joiner: JoinerInfo): boolean {
    const [at, post] = [this.battle.steps.pointOf(joiner), this.battle.posts.pointOf(joiner)];
    return Math.abs(at.x - post.x) <= REACH && Math.abs(at.y - post.y) <= REACH;
  }

  arriveRight(joiner: JoinerInfo): void {
    // He may threaten them already.
    if (!joiner.spine?.ske) joiner.idle();
    else if (!joiner.spine.isStriking) joiner.spine.settle();
    if (!this.counted.has(joiner)) {
      this.counted.add(joiner);
      this.rightArrived++;
      this.battle.sortRightSpinesByDepth();
    }
    this.tryStart();
  }

  requestStart(): void {
    const { rounds, _isEnd } = this.battle;
    if (rounds.isRunning || _isEnd) return;
    this.isStartRequested = true;
    this.tryStart();
  }

  /** The start was asked for, but somebody is still on his way. */
  get isStartPending(): boolean {
    return this.isStartRequested;
  }

  reset(): void {
    this.leftArrived = this.rightArrived = 0;
    this.isStartRequested = false;
  }

  /** For the player he is there. */
  private stop(joiner: JoinerInfo): void {
    const { spine } = joiner;
    if (!this.battle.steps.isWalking(joiner) || spine?.isStriking) return;
    spine?.settle();
    raiseDust(joiner);
    this.battle.faceOff(joiner);
  }

  private arriveLeft(joiner: JoinerInfo): void {
    const { battle } = this;
    joiner.idle();
    raiseDust(joiner);
    if (++this.leftArrived === battle.ranks.count(BattlePos.LEFT)) battle.inited();
    this.tryStart();
  }

  private tryStart(): void {
    const { ranks } = this.battle;
    const isComplete =
      this.leftArrived >= ranks.count(BattlePos.LEFT) && this.rightArrived >= ranks.count(BattlePos.RIGHT);
    if (!this.isStartRequested || !isComplete) return;
    this.isStartRequested = false;
    this.battle.startJoinerAutoAtkNow();
  }
}

/** Whoever has run stops in a cloud of it. */
function raiseDust({ spine, charType }: JoinerInfo): void {
  if (spine?.parent && charType === CharType.CHAR) showDust(spine.parent, spine.x, spine.y, spine.scale.y);
}

/** Ms a cell. */
export function paceOf({ itemId }: JoinerInfo): number {
  return toNumber(ItemUtils.getVal(EntityType.MONSTER, itemId, 'speed')) || USUAL_MS_PER_CELL;
}
