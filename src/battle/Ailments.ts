/*
 * Keeps poison and dizziness going on a combatant after the hit that caused them. Poison is a
 * repeating timer that takes life until its ticks or its time are used up; dizziness is a single
 * timer that wakes the victim. Their timer ids, end times and tick count lie on the combatant, so
 * starting an ailment again first cancels its earlier timer. Each stop method clears the buff only
 * if it is still its own.
 */
import type { BaseCombatView } from '#battle/BaseCombatView';
import { EffeUtils } from '#battle/effects/EffeUtils';
import { showLoss } from '#battle/looks/showHit';
import { isAlive } from '#battle/Ranks';
import { BuffType } from '#consts/BuffType';
import { after, cancelTimer, every } from '#engine/timers';
import { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import { CombatBuffUtils } from '#rules/CombatBuffUtils';
import { DebuffV2Utils } from '#rules/DebuffV2Utils';
import { roundUp } from '#rules/roundUp';

/** Poison and dizziness: what goes on after the hit. A pause doesn't stop them. */
export class Ailments {
  constructor(private readonly battle: BaseCombatView) {}

  begin(hit: ActRst): void {
    if (!isAlive(hit.target)) return;
    // `startPoison` sets the buff itself, while `startDizziness` does nothing unless the target
    // already has it.
    if (hit.rst?.buff === BuffType.POISON) this.startPoison(hit);
    if (hit.rst?.buff === BuffType.DIZZINESS) this.startDizziness(hit.target);
  }

  startPoison({ actor, target, skill }: ActRst): void {
    // A second poisoning replaces the first and counts its ticks from 0 again. The buff is left
    // alone, as it is set anew right below.
    this.stopPoison(target, false);
    const stacks = CombatBuffUtils.getStackCount(BuffType.POISON);
    const tickMs = Math.max(1, CombatBuffUtils.getTickMs(BuffType.POISON));
    target.actBuff = BuffType.POISON;
    target.statusRound = stacks;
    // Lasts for at least one tick: with a tick of 1000 ms and a duration of 500 the end lies 1000
    // ms ahead.
    target._poisonExpireAt = DebuffV2Utils.getNow() + Math.max(tickMs, CombatBuffUtils.getDurationMs(BuffType.POISON));
    target._poisonIntervalId = every(tickMs, () => {
      // Somebody who has left, died or caught another ailment loses no more life. Only the timer
      // ends, so the newer buff stays.
      if (!this.battle.ranks.isIn(target) || !isAlive(target) || target.actBuff !== BuffType.POISON) {
        this.stopPoison(target, false);
        return;
      }
      // A share of the full life, not of what is left: 1000 at 0.03 loses 30 each time. Even the
      // weakest combatant loses 1.
      const damage = Math.max(1, roundUp(target.maxHp * CombatBuffUtils.getEffectValue(BuffType.POISON)));
      // Whichever limit comes first ends it; with 3 stacks that is the third tick at the latest.
      const isLast = ++target._poisonTickCount >= stacks || DebuffV2Utils.getNow() >= target._poisonExpireAt;
      target.loseHp(damage);
      showLoss(target, damage);
      if (target.hp === 0) {
        // The timer goes before the death is told, and the result names whoever poisoned the
        // target as the actor.
        this.stopPoison(target, false);
        target.dead(new ActRst(actor, target, skill, { atk: damage, def: 0, buff: BuffType.POISON }));
      } else if (isLast) this.stopPoison(target, true);
    });
  }

  /** With `recovers` the poison leaves it as well. */
  stopPoison(joiner: JoinerInfo, recovers: boolean): void {
    cancelTimer(joiner._poisonIntervalId);
    joiner._poisonIntervalId = joiner._poisonExpireAt = joiner._poisonTickCount = 0;
    if (!recovers || joiner.actBuff !== BuffType.POISON) return;
    recover(joiner);
    EffeUtils.hidePoison(joiner.spine);
  }

  startDizziness(joiner: JoinerInfo): void {
    if (joiner.actBuff !== BuffType.DIZZINESS) return;
    // Being stunned again starts the full time from now; the earlier timer would otherwise wake
    // the victim too soon.
    cancelTimer(joiner._dizzyFallbackTimeoutId);
    const ms = Math.max(1, CombatBuffUtils.getDurationMs(BuffType.DIZZINESS));
    joiner._dizzyExpireAt = DebuffV2Utils.getNow() + ms;
    joiner._dizzyFallbackTimeoutId = after(ms, () => this.wake(joiner));
  }

  stopDizziness(joiner: JoinerInfo): void {
    cancelTimer(joiner._dizzyFallbackTimeoutId);
    joiner._dizzyFallbackTimeoutId = joiner._dizzyExpireAt = 0;
    // If another buff has taken its place, that one and its look stay.
    if (joiner.actBuff !== BuffType.DIZZINESS) return;
    recover(joiner);
    EffeUtils.hideDizzy(joiner.spine);
  }

  private wake(joiner: JoinerInfo): void {
    const { battle } = this;
    this.stopDizziness(joiner);
    if (!battle.ranks.isIn(joiner) || !isAlive(joiner)) return;
    const target = battle._joiners.get(battle._targets.get(joiner.id) ?? '');
    // A living target is kept. Otherwise it is cleared, and the battle is asked to look for
    // targets again.
    if (target && isAlive(target)) return;
    battle._targets.set(joiner.id, null);
    battle.refreshTargetOp();
  }
}

function recover(joiner: JoinerInfo): void {
  joiner.actBuff = BuffType.NONE;
  joiner.statusRound = 0;
}
