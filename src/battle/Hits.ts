import type { BaseCombatView } from '#battle/BaseCombatView';
import { EffeUtils } from '#battle/effects/EffeUtils';
import { LORD_FALLS } from '#battle/effects/Tally';
import { isLord } from '#battle/isLord';
import { FATAL_SHARE, HEAVY_SHARE, showHit, showLoss, showStatuses } from '#battle/looks/showHit';
import { pendingHp } from '#battle/pendingHp';
import { effectOf, type SkillEffect } from '#battle/skillEffects';
import { ActType } from '#consts/ActType';
import { BattlePos } from '#consts/BattlePos';
import { BuffType } from '#consts/BuffType';
import { CharType } from '#consts/CharType';
import { JoinerStatus } from '#consts/JoinerStatus';
import { App } from '#framework/App';
import { ActRst } from '#model/ActRst';
import { JoinerInfo } from '#model/JoinerInfo';
import { type ActVal, ActValUtils } from '#rules/ActValUtils';
import { BattleUtils } from '#rules/BattleUtils';
import { type BuffMap, BuffUtils } from '#rules/BuffUtils';
import { DebuffV2Utils } from '#rules/DebuffV2Utils';
import { toNumber } from '#rules/toNumber';

/** What a blow or a heal does. The combatants feel it at the next beat. */
export class Hits {
  /** Damage that the player's leader has dealt in this fight. */
  _exp = 0;
  /** Until what the blow that is resolved now does is seen. */
  delay = 0;

  constructor(private readonly battle: BaseCombatView) {}

  /** The blow counts before it falls. */
  resolveBefore(ms: number, land: () => void): void {
    this.delay = ms;
    land();
    this.delay = 0;
  }

  resolve(hit: ActRst): void {
    const { battle } = this;
    const { actor, target, skill } = hit;
    if (battle._isBattlePaused) {
      battle.pausing.hold(hit);
      return;
    }
    if (battle._showsBlows) App.SoundManager.playEffect('attacked');
    if (!skill) return;
    const wasExhausted = actor.actBuff === BuffType.EXHAUSTED;
    const effect = effectOf(skill);
    const isAttack = effect.type !== ActType.DEF;
    const { actBuff, statusRound } = target;
    let rst = isAttack ? this.strike(actor, target, effect) : this.heal(actor, target, effect);
    this.recordLeaderDamage(actor, rst.atk);
    if (isAttack && battle.isInvulnerableTarget(target)) {
      rst = { atk: 0, def: 0, buff: BuffType.NONE };
      // The blow may have put a status on it.
      Object.assign(target, { actBuff, statusRound });
    }

    const felt = new ActRst(actor, target, skill, rst);
    if (wasExhausted && actor.actBuff === BuffType.NONE) EffeUtils.hideExhausted(actor.spine);
    if (isAttack && rst.atk) this.debuff(felt);
    battle.ailments.begin(felt);
    if (felt.healed !== target) actor.acts.push(felt);
    const wasAlive = pendingHp(target) > 0;
    if (target.status !== JoinerStatus.DEAD) target.acts.push(felt);
    const kills = wasAlive && pendingHp(target) === 0;
    // Whoever falls or is healed does so at once.
    const doubtMs = kills ? battle.rescues.msInDoubt(target) : 0;
    if (doubtMs) battle.time.after(doubtMs + 1, () => this.show(felt, target.status === JoinerStatus.DEAD));
    else if (this.delay && rst.atk && !kills)
      battle.time.after(this.delay, () => battle._isEnd || this.show(felt, kills));
    else this.show(felt, kills);
    battle.skillActEnd(actor, skill.itemId, skill.quality);
  }

  private show(felt: ActRst, kills: boolean): void {
    const { dashes, spotlight, effectOrder, _enableLunges, _showsBlows } = this.battle;
    if (!_showsBlows && !kills) return;
    if (kills) {
      effectOrder.fell(felt);
      dashes.breakOff(felt);
    }
    const isEvaded = felt.rst?.buff === BuffType.DODGE;
    if (isEvaded) effectOrder.missed(felt);
    const volume = effectOrder.volumeOf(felt);
    if (volume === 'unseen') {
      showStatuses(felt);
      showLoss(felt.target, felt.rst?.atk ?? 0, 0);
      return;
    }
    // Nobody falls in the dark. However little a monster takes of the team's lives, one sees whom it strikes.
    const isByMonster = _enableLunges && felt.actor.charType === CharType.MONSTER;
    if (isByMonster || kills) spotlight?.include(felt.target);
    if (kills) JoinerInfo.display?.showEnd(felt.target);
    const isHushed = volume === 'hushed';
    const isLoud = volume === 'loud';
    const fatal = isLord(felt.target) ? LORD_FALLS : isLoud ? FATAL_SHARE : HEAVY_SHARE;
    const least = kills ? fatal : isByMonster || isLoud ? HEAVY_SHARE : 0;
    if (isEvaded && isLord(felt.actor)) dashes.evade(felt.target, felt.actor);
    showHit(felt, least, isHushed || spotlight?.leavesOut(felt.target), !isHushed);
    if (isHushed) return;
    effectOrder.told(felt);
    spotlight?.follow(felt);
  }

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

  private heal(actor: JoinerInfo, target: JoinerInfo, { val, prop, buff }: SkillEffect): ActVal {
    const kind = buff === BuffType.HP ? DebuffV2Utils.DIRECT_HEAL : '';
    return ActValUtils.calDefVal(null, actor, target, toNumber(val), prop, kind);
  }

  private recordLeaderDamage({ pos, leader }: JoinerInfo, amount: number): void {
    if (pos === BattlePos.LEFT && leader === 1 && amount > 0) this._exp += amount;
  }

  /** The stronger side strikes harder. */
  private powerOf({ pos }: JoinerInfo): number {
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

  private procQualityOf(actor: JoinerInfo): number {
    const { leader, amulet } = this.battle._userInfo;
    return toNumber(actor === leader && amulet ? amulet.quality : actor.quality);
  }

  /** A timed debuff that the actor carries may take hold. */
  private debuff({ actor, target, actionId }: ActRst): void {
    const { leader, debuffV2s } = this.battle._userInfo;
    const carried = actor === leader ? debuffV2s : actor.debuffV2s;
    const draw = () => App.RandomUtils.limitInteger(0, 999) / 1000;
    const now = DebuffV2Utils.getNow();
    const quality = this.procQualityOf(actor);
    for (const id of DebuffV2Utils.applyAfterAction(actor, target, carried, actionId ?? '', now, draw, quality)) {
      EffeUtils.showDebuffV2(target.spine, id, DebuffV2Utils.getRemainingDuration(target, id, now));
    }
  }
}
