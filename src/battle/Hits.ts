/*
 * Works out what one blow or heal does and passes the outcome on. `resolve` is the way in: it
 * takes the values from `strike` or `heal`, corrects them for a target that can't be hurt, and
 * queues them as an `ActRst` in the `acts` of those concerned. Health isn't subtracted here;
 * `pendingHp` is asked before and after the queueing to learn whether the blow kills. Only then do
 * `blowLook` and `skillActEnd` get their turn. `foresee` estimates a blow with the same
 * multipliers, but queues nothing.
 */
import type { BaseCombatView } from '#battle/BaseCombatView';
import { EffeUtils } from '#battle/effects/EffeUtils';
import { pendingHp } from '#battle/pendingHp';
import { effectOf, type SkillEffect } from '#battle/skillEffects';
import { ActType } from '#consts/ActType';
import { BattlePos } from '#consts/BattlePos';
import { BuffType } from '#consts/BuffType';
import { JoinerStatus } from '#consts/JoinerStatus';
import { App } from '#framework/App';
import { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import { type ActVal, ActValUtils } from '#rules/ActValUtils';
import { BattleUtils } from '#rules/BattleUtils';
import { type BuffMap, BuffUtils } from '#rules/BuffUtils';
import { DebuffV2Utils } from '#rules/DebuffV2Utils';
import { toNumber } from '#rules/toNumber';

/** What a blow or a heal does. The combatants feel it at the next beat. */
export class Hits {
  /** Damage that the player's leader has dealt in this fight. */
  _exp = 0;
  /** The blow that is resolved now falls so much later for the player. */
  private earlyMs = 0;

  constructor(private readonly battle: BaseCombatView) {}

  /** The blow counts before it falls. */
  resolveBefore(ms: number, land: () => void): void {
    // `resolve` reads this while `land` runs. A blow that `land` leaves to a timer finds 0 again.
    this.earlyMs = ms;
    land();
    this.earlyMs = 0;
  }

  resolve(hit: ActRst): void {
    const { battle } = this;
    const { actor, target, skill } = hit;
    // A paused battle takes the hit over before a sound is played or a value drawn, so nothing of
    // it has happened yet.
    if (battle._isBattlePaused) {
      battle.pausing.hold(hit);
      return;
    }
    if (battle._showsBlows) App.SoundManager.playEffect('attacked');
    if (!skill) return;
    // Read before the values are worked out, because that can end the exhaustion; the comparison
    // further down then removes its look.
    const wasExhausted = actor.actBuff === BuffType.EXHAUSTED;
    const effect = effectOf(skill);
    const isAttack = effect.type !== ActType.DEF;
    // Kept from before the strike, so that a status it puts on an invulnerable target can be taken
    // back.
    const { actBuff, statusRound } = target;
    let rst = isAttack ? this.strike(actor, target, effect) : this.heal(actor, target, effect);
    // Stands before the result is set to zero: a leader's blow of 50 on an invulnerable target
    // still adds 50 to `_exp`.
    this.recordLeaderDamage(actor, rst.atk);
    if (isAttack && battle.isInvulnerableTarget(target)) {
      rst = { atk: 0, def: 0, buff: BuffType.NONE };
      // The blow may have put a status on it.
      Object.assign(target, { actBuff, statusRound });
    }

    // Built after the correction, so that everything below sees the final values.
    const felt = new ActRst(actor, target, skill, rst);
    if (wasExhausted && actor.actBuff === BuffType.NONE) EffeUtils.hideExhausted(actor.spine);
    if (isAttack && rst.atk) this.debuff(felt);
    battle.ailments.begin(felt);
    // When the one healed is the target, the outcome goes only into his list, by the next lines.
    if (felt.healed !== target) actor.acts.push(felt);
    // A kill is the step from above 0 to 0. A second blow in the same beat finds the target at 0
    // already and doesn't count as another kill.
    const wasAlive = pendingHp(target) > 0;
    if (target.status !== JoinerStatus.DEAD) target.acts.push(felt);
    const kills = wasAlive && pendingHp(target) === 0;
    battle.blowLook.land(felt, kills, this.earlyMs);
    battle.skillActEnd(actor, skill.itemId, skill.quality);
  }

  /**
   * Chances and their quality are passed for the left side only; the right side strikes with null
   * and undefined in their place.
   */
  private strike(actor: JoinerInfo, target: JoinerInfo, { val, prop, baseVal }: SkillEffect): ActVal {
    const { clock, _enableProfessionSuppression } = this.battle;
    const isLeft = actor.pos === BattlePos.LEFT;
    return ActValUtils.calAtkVal(
      isLeft ? this.procsOf(actor) : null,
      actor,
      target,
      toNumber(val),
      prop,
      clock._atkRampMul,
      _enableProfessionSuppression,
      this.powerOf(actor),
      toNumber(baseVal),
      isLeft ? this.procQualityOf(actor) : undefined,
    );
  }

  /** What the blow will take at least, unless the target evades it. */
  foresee({ actor, skill }: ActRst, target: JoinerInfo): number {
    // A hit without a skill is looked up as an empty one. The ramp, the suppression and the power
    // have to stay the same as in `strike`, or the forecast drifts away from the real blow.
    const { val, baseVal, type } = effectOf(skill ?? {});
    if (type === ActType.DEF) return 0;
    const { clock, _enableProfessionSuppression: suppressesJobs } = this.battle;
    return ActValUtils.leastAtkVal(
      actor,
      target,
      toNumber(val),
      clock._atkRampMul,
      suppressesJobs,
      this.powerOf(actor),
      toNumber(baseVal),
    );
  }

  /**
   * A heal ignores the ramp, the power of the sides and all chances. Only an effect on
   * `BuffType.HP` is marked as a direct heal.
   */
  private heal(actor: JoinerInfo, target: JoinerInfo, { val, prop, buff }: SkillEffect): ActVal {
    const kind = buff === BuffType.HP ? DebuffV2Utils.DIRECT_HEAL : '';
    return ActValUtils.calDefVal(null, actor, target, toNumber(val), prop, kind);
  }

  private recordLeaderDamage({ pos, leader }: JoinerInfo, amount: number): void {
    if (pos === BattlePos.LEFT && leader === 1 && amount > 0) this._exp += amount;
  }

  /** The stronger side strikes harder. */
  private powerOf({ pos }: JoinerInfo): number {
    // The own side's total goes first, so the same two totals give each side its own factor. With
    // the suppression off, 1 leaves the blow as it is.
    const { _enablePowerSuppression, _leftTotal, _rightTotal } = this.battle;
    if (!_enablePowerSuppression) return 1;
    return pos === BattlePos.LEFT
      ? BattleUtils.getPowerSuppressionMul(_leftTotal, _rightTotal)
      : BattleUtils.getPowerSuppressionMul(_rightTotal, _leftTotal);
  }

  // ---- Chances

  /** The amulet helps only the leader who wears it. */
  private procsOf(actor: JoinerInfo): BuffMap {
    const { _userInfo, ranks } = this.battle;
    return actor === ranks.aliveLeftLeader ? _userInfo.actBuffs : BuffUtils.getActBuffsWithoutAmulet(_userInfo);
  }

  /**
   * The leader's amulet, if he wears one, replaces his own quality; a partner counts with his own.
   */
  private procQualityOf(actor: JoinerInfo): number {
    const { leader, amulet } = this.battle._userInfo;
    return toNumber(actor === leader && amulet ? amulet.quality : actor.quality);
  }

  /** A timed debuff that the actor carries may take hold. */
  private debuff({ actor, target, actionId }: ActRst): void {
    // The leader's debuffs are kept with the player's data, those of the others on the combatant
    // himself.
    const { leader, debuffV2s } = this.battle._userInfo;
    const carried = actor === leader ? debuffV2s : actor.debuffV2s;
    const draw = () => App.RandomUtils.limitInteger(0, 999) / 1000;
    // One reading serves both calls, so the duration shown is counted from the moment the debuff
    // took hold.
    const now = DebuffV2Utils.getNow();
    const quality = this.procQualityOf(actor);
    for (const id of DebuffV2Utils.applyAfterAction(actor, target, carried, actionId ?? '', now, draw, quality)) {
      EffeUtils.showDebuffV2(target.spine, id, DebuffV2Utils.getRemainingDuration(target, id, now));
    }
  }
}
