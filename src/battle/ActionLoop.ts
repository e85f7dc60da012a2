/*
 * Decides who acts when: it holds a queue of skills for each combatant and on each tick lets those
 * who are free begin their next one. A skill enters through `add`, is marked as running by
 * `begin`, which hands it to the battle, and stays in its queue until `finish` takes it out and
 * restarts its cooldown. The order of the map is the order of turns, and `takeTurn` moves whoever
 * has struck to its end. All times are those of `battle.time`.
 */
import type { BaseCombatView } from '#battle/BaseCombatView';
import type { Moment } from '#battle/FightTime';
import { IN_SIGHT } from '#battle/Posts';
import { BattlePos } from '#consts/BattlePos';
import { BuffType } from '#consts/BuffType';
import { JobStatus } from '#consts/JobStatus';
import { attempt } from '#engine/attempt';
import { stage } from '#engine/Stage';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SkillInfo } from '#model/SkillInfo';

/** A skill that somebody is about to use, or uses. */
export interface BattleAction extends SkillInfo {
  status: JobStatus;
  /**
   * Battle time at which the action began, 0 while it waits. `endStalled` measures from here.
   */
  doingSince: number;
}

const TICK_MS = 100;
const STALLED_MS = 5000;

/** Lets the combatants act, one after another. Each has a queue of actions, of which one runs at a time. */
export class ActionLoop {
  /**
   * Relies on a Map keeping the order of insertion: whoever stands first is asked first on each
   * tick.
   */
  private readonly _actMap = new Map<string, BattleAction[]>();
  /**
   * 0 stands for no blow yet, and then no gap has to be kept.
   */
  private _lastAtkTime = 0;
  /**
   * `reset` leaves it alone, so action ids don't repeat when the same loop serves another fight.
   */
  private _debuffV2ActionSeq = 0;
  private ticking: Moment | null = null;

  constructor(private readonly battle: BaseCombatView) {}

  start(): void {
    // Without this a second start would leave the earlier timer ticking, with nobody holding it
    // any more.
    this.stop();
    this.ticking = this.battle.time.every(TICK_MS, () => attempt('[Error]battle', () => this.tick()));
  }

  stop(): void {
    this.battle.time.cancel(this.ticking);
    this.ticking = null;
  }

  /** An empty queue for everybody who fights. */
  reset(): void {
    this._lastAtkTime = 0;
    this._actMap.clear();
    for (const id of this.battle._joiners.keys()) this._actMap.set(id, []);
  }

  /**
   * Makes a queue for a combatant who came after `reset`. It doesn't look for duplicates; `has`
   * tells whether a skill is already queued.
   */
  add(joiner: JoinerInfo, skill: SkillInfo): void {
    const queue = this._actMap.get(joiner.id) ?? [];
    this._actMap.set(joiner.id, queue);
    // A fresh object, because status, start and action id are written to it later and must not end
    // up on the skill itself.
    const { itemId, quality, lv, range, type, buff, val, prop, baseVal } = skill;
    const { WAITING: status } = JobStatus;
    queue.push({ itemId, quality, lv, range, type, buff, val, prop, baseVal, __actionId: '', status, doingSince: 0 });
  }

  /** Whether the skill waits for its turn or runs. */
  has(joiner: JoinerInfo, skill: SkillInfo): boolean {
    return this._actMap.get(joiner.id)?.some((action) => isSame(action, skill.itemId, skill.quality)) ?? false;
  }

  drop(id: string): void {
    this._actMap.delete(id);
  }

  /** Ends the action that runs. Only now its cooldown begins. */
  finish(joiner: JoinerInfo, itemId: SkillInfo['itemId'], quality: SkillInfo['quality']): void {
    const queue = this._actMap.get(joiner.id);
    // Only a running action matches, so the same skill waiting further back stays. If none runs,
    // the cooldown isn't touched either, and a repeated call does nothing.
    const index = queue?.findIndex((action) => action.status === JobStatus.DOING && isSame(action, itemId, quality));
    if (!queue || index === undefined || index < 0) return;
    queue.splice(index, 1);
    this.battle.sources.restart(joiner, itemId, quality);
    if (joiner === this.battle._leader) this.battle.skillBar.restart(itemId, quality);
  }

  /**
   * Somebody strikes, and the next turn is the others'. Who finds nobody to strike, or has to walk on, takes no turn from
   * them.
   */
  takeTurn(id: string): void {
    this._lastAtkTime = this.battle.time.now;
    const queue = this._actMap.get(id);
    if (!queue) return;
    // Deleting and setting again is what moves the entry: A, B, C becomes B, C, A once A has
    // struck. Setting alone would leave A in its place. If this happens during `tick`, the loop
    // meets A again, but `nextOf` gives nothing while A's action still runs.
    this._actMap.delete(id);
    this._actMap.set(id, queue);
  }

  hasPassedSinceLast(gap: number): boolean {
    return !this._lastAtkTime || this.battle.time.now - this._lastAtkTime >= gap;
  }

  private tick(): void {
    const { battle } = this;
    // Null until somebody on the left needs to know. The enemies are then looked at once for the
    // whole tick.
    let isEnemyInSight: boolean | null = null;
    for (const [id, queue] of this._actMap) {
      if (!queue.length) continue;
      const joiner = battle._joiners.get(id);
      if (!joiner) {
        this.drop(id);
        battle.sources.clearAtkByUid(id);
        continue;
      }
      // Comes before `nextOf`, so that a combatant whose stalled action is removed here can begin
      // the next in the same tick.
      this.endStalled(joiner, queue);
      const action = nextOf(joiner, queue);
      // Asked anew for each combatant, since an attack begun a moment ago in this loop may change
      // the answer.
      if (!action || !battle.canStartNextAttack()) continue;
      if (joiner.pos === BattlePos.LEFT && !(isEnemyInSight ??= this.seesEnemy())) continue;
      this.begin(joiner, action);
    }
    // Called on each tick, also when nobody could begin anything.
    battle.endBattle();
  }

  private begin(joiner: JoinerInfo, action: BattleAction): void {
    const { battle } = this;
    // Set before the battle is told, so that a `finish` from within the attack already finds the
    // action running.
    action.status = JobStatus.DOING;
    action.doingSince = battle.time.now;
    action.__actionId = `${joiner.id}:${++this._debuffV2ActionSeq}`;
    if (joiner.pos === BattlePos.LEFT) battle.leftAtk(joiner, action);
    else battle.rightAtk(joiner, action);
  }

  /** A mode may fail to end an action. */
  private endStalled(joiner: JoinerInfo, [first]: BattleAction[]): void {
    // The first is enough to look at: `nextOf` picks the foremost waiting action and only when
    // none runs, so a running one stands at the head. With the limit of 5000 ms, an action begun
    // at 2000 is ended from 7000 on.
    const { battle } = this;
    if (!battle._autoUnstuckOnStall || first.status !== JobStatus.DOING) return;
    if (battle.time.now - first.doingSince < STALLED_MS) return;
    battle._targets.set(joiner.id, null);
    battle.steps.halt(joiner);
    joiner.idle();
    battle.skillActEnd(joiner, first.itemId, first.quality);
  }

  /** The player's side waits until one is there. */
  private seesEnemy(): boolean {
    const { ranks, steps } = this.battle;
    return ranks.of(BattlePos.RIGHT).some((joiner) => steps.pointOf(joiner).x < stage.width - IN_SIGHT);
  }
}

function nextOf(joiner: JoinerInfo, queue: BattleAction[]): BattleAction | undefined {
  // A dizzy combatant keeps its queue and goes on with it once the buff is gone.
  if (joiner.actBuff === BuffType.DIZZINESS) return undefined;
  if (queue.some(({ status }) => status === JobStatus.DOING)) return undefined;
  return queue.find(({ status }) => status === JobStatus.WAITING);
}

/**
 * The level doesn't count, but the quality does: one item in two qualities makes two skills.
 */
export function isSame(skill: SkillInfo, itemId: SkillInfo['itemId'], quality: SkillInfo['quality']): boolean {
  return skill.itemId === itemId && skill.quality === quality;
}
