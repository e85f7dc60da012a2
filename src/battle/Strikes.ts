/*
 * Turns an action into a blow: finds a living target, starts the swing, and hands an `ActRst` to
 * `touched` when swing and flight are over. Both sides share this path, but an enemy must stand at
 * his post first. Whoever finds no target, or is still on his way, ends his action through
 * `finish` without taking a turn; one who is dead is dropped instead.
 */
import type { BattleAction } from '#battle/ActionLoop';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { isAlive } from '#battle/Ranks';
import { flies, type Swing, swingOf } from '#battle/swings';
import { ActType } from '#consts/ActType';
import { BattlePos } from '#consts/BattlePos';
import { BuffType } from '#consts/BuffType';
import { Range } from '#consts/Range';
import { App } from '#framework/App';
import { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import { type SkillEntry, skillEntry } from '#rules/skillEntry';

/**
 * Caps swing and flight together: after a swing of 400 ms, 800 are left for the flight.
 */
const LONGEST_MS = 1200;

/**
 * Performs actions. When a blow lands is a matter of the fight alone; the figure and what flies from it keep to that,
 * and nothing changes when they are missing.
 */
export class Strikes {
  constructor(private readonly battle: BaseCombatView) {}

  performLeft(joiner: JoinerInfo, action: BattleAction): void {
    const target = this.prepare(joiner, action, () => this.battle.getLeftTarget(joiner, action));
    if (!target) return;
    if (this.battle._showsBlows) App.SoundManager.playEffect('attack');
    this.strike(new ActRst(joiner, target, action));
  }

  performRight(joiner: JoinerInfo, action: BattleAction): void {
    const { battle } = this;
    // A dead enemy skips this branch, so that `prepare` can drop him. One who is already walking
    // isn't sent off again.
    if (isAlive(joiner) && !battle.entry.isAtPost(joiner)) {
      if (!battle.steps.isWalking(joiner)) battle.rightMove(joiner);
      this.finish(joiner, action);
      return;
    }
    const target = this.prepare(joiner, action, () => battle.getRightTarget(joiner, action));
    if (target) this.strike(new ActRst(joiner, target, action));
  }

  /** Gives the target; without one the action is over. */
  private prepare(joiner: JoinerInfo, action: BattleAction, choose: () => JoinerInfo | null): JoinerInfo | null {
    const { battle } = this;
    if (!isAlive(joiner)) {
      battle.actions.drop(joiner.id);
      battle.endBattle();
      return null;
    }
    // The first choice may have fallen in the meantime. He is dismissed from the ranks before the
    // one further try, so that the second choice is made without him.
    let target = choose();
    if (target && !isAlive(target)) {
      battle.ranks.dismiss(target);
      target = choose();
    }
    if (target && isAlive(target)) return target;
    // The entry stays, with null: `Targeting.refresh` looks for a new target only for those who
    // have such an entry.
    battle._targets.set(joiner.id, null);
    this.finish(joiner, action);
    battle.endBattle();
    return null;
  }

  private strike(hit: ActRst): void {
    const { battle } = this;
    const { actor, skill } = hit;
    const entry = skillEntry(skill);
    const swing = swingOf(actor, entry);
    const landsAtOnce = battle.shouldResolveAttackAtStart(actor);
    battle.actions.takeTurn(actor.id);
    const landsMs = swing.ms + this.flightMs(hit, entry, swing);
    battle.blowLook.begin(hit, entry, swing, landsMs);
    if (actor === battle._leader && skill) battle.skillBar.showUse(skill, battle._showsBlows);
    // The outcome is settled ahead of the blow that is seen. The timer below then only shows what
    // flies and returns, or the hit would land twice.
    if (landsAtOnce) battle.hits.resolveBefore(landsMs, () => this.land(hit, entry));
    battle.time.after(swing.ms, () => {
      // Whoever falls while he draws back his arm strikes nobody.
      if (!isAlive(actor)) {
        this.finish(actor, skill as BattleAction);
        return;
      }
      // Measured anew, since both may have moved during the swing. With 250 pixels between them at
      // the start and 200 now, the flight takes 200 ms.
      const flight = this.flightMs(hit, entry, swing);
      if (flies(hit, entry)) battle.blowLook.showClip(hit, entry, flight);
      if (landsAtOnce) return;
      if (flight) battle.time.after(flight, () => this.land(hit, entry));
      else this.land(hit, entry);
    });
  }

  /** An area skill reaches all who live then. */
  private land(hit: ActRst, entry: SkillEntry | null): void {
    const { actor, skill } = hit;
    // Chosen on landing, not at the start of the swing. When nobody is left to reach, the hit goes
    // to its first target after all.
    const targets = entry?.range === Range.ALL ? this.reached(actor, entry) : [];
    if (!targets.length) this.battle.touched(hit);
    for (const target of targets) this.battle.touched(new ActRst(actor, target, skill));
  }

  /** All whom an area skill hits. */
  reached({ pos }: JoinerInfo, entry: SkillEntry): JoinerInfo[] {
    const other = pos === BattlePos.LEFT ? BattlePos.RIGHT : BattlePos.LEFT;
    // Only a `DEF` entry that gives `HP` goes to the striker's own side; other area skills go
    // across.
    const isHeal = entry.type === ActType.DEF && entry.buff === BuffType.HP;
    return this.battle.ranks.aliveOf(isHeal ? pos : other);
  }

  /** What flies takes a millisecond for a pixel. */
  private flightMs(hit: ActRst, entry: SkillEntry | null, swing: Swing): number {
    if (!flies(hit, entry)) return 0;
    const { actor, target } = hit;
    const { steps } = this.battle;
    const [from, to] = [steps.pointOf(actor), steps.pointOf(target)];
    // Measured between the places that count for the fight, not those the player sees. 300 across
    // and 400 down make 500 ms, but after a swing of 800 only 400.
    return Math.min(Math.ceil(Math.hypot(to.x - from.x, to.y - from.y)), LONGEST_MS - swing.ms);
  }

  private finish(joiner: JoinerInfo, { itemId, quality }: BattleAction): void {
    this.battle.skillActEnd(joiner, itemId, quality);
  }
}
