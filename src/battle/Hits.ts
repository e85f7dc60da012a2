import type { BaseCombatView } from '#battle/BaseCombatView';
import { EffeUtils } from '#battle/effects/EffeUtils';
import { skillConfig } from '#battle/skillConfig';
import { ActType } from '#consts/ActType';
import { BattlePos } from '#consts/BattlePos';
import { BuffType } from '#consts/BuffType';
import { JoinerStatus } from '#consts/JoinerStatus';
import { ValColor } from '#consts/ValColor';
import { App } from '#framework/App';
import { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import { type ActVal, ActValUtils } from '#rules/ActValUtils';
import { BattleUtils } from '#rules/BattleUtils';
import { type BuffMap, BuffUtils } from '#rules/BuffUtils';
import { DebuffV2Utils } from '#rules/DebuffV2Utils';
import { toNumber } from '#rules/toNumber';

/** What a blow or a heal does, and what is seen of it. The combatants feel it at their next hit tick. */
export class Hits {
  /** Damage that the player's leader has dealt in this fight. */
  _exp = 0;

  constructor(private readonly battle: BaseCombatView) {}

  resolve(hit: ActRst): void {
    const { battle } = this;
    if (battle._isBattlePaused) {
      battle.pausing.hold(hit);
      return;
    }
    App.SoundManager.playEffect('attacked');
    const { actor, target, skill } = hit;
    if (!skill) return;
    const wasExhausted = actor.actBuff === BuffType.EXHAUSTED;
    const config = skillConfig(skill);
    const isAttack = config.type === ActType.ATK;

    let rst = this.compute(hit);
    this.recordLeaderDamage(actor, rst.atk);
    const isUnhurt = battle.isInvulnerableTarget(target);
    if (isUnhurt) rst = { ...rst, atk: 0, buff: BuffType.NONE };
    const resolved = new ActRst(actor, target, skill, rst);

    if (wasExhausted && actor.actBuff === BuffType.NONE) EffeUtils.hideExhausted(actor.spine);
    this.applyDebuffs(resolved, isAttack);
    this.show(resolved, isAttack && !(isUnhurt && !rst.atk));
    battle.ailments.begin(resolved);
    if (rst.buff === BuffType.CURE || rst.buff === BuffType.BLOOD) actor.acts.push(resolved);
    if (target.status !== JoinerStatus.DEAD) {
      if (target !== actor || !actor.acts.includes(resolved)) target.acts.push(resolved);
      if (target.actBuff === BuffType.NONE) EffeUtils.clearBuffEffe(target.spine);
    }
    battle.skillActEnd(actor, skill.itemId, skill.quality);
  }

  private compute({ actor, target, skill }: ActRst): ActVal {
    const { battle } = this;
    const { type, val, prop, baseVal, buff } = skillConfig(skill!);
    const isLeft = actor.pos === BattlePos.LEFT;
    const procs = isLeft ? this.procsOf(actor) : null;
    if (type !== ActType.ATK) {
      const kind = buff === BuffType.HP ? DebuffV2Utils.DIRECT_HEAL : '';
      return ActValUtils.calDefVal(procs, actor, target, toNumber(val), prop, kind);
    }
    return ActValUtils.calAtkVal(
      procs,
      actor,
      target,
      toNumber(val),
      prop,
      battle.clock._atkRampMul,
      battle._enableProfessionSuppression,
      this.powerOf(actor),
      toNumber(baseVal),
      isLeft ? this.procQualityOf(actor) : undefined,
    );
  }

  /** The stronger side strikes harder. */
  private powerOf({ pos }: JoinerInfo): number {
    const { _enablePowerSuppression, _leftTotal, _rightTotal } = this.battle;
    if (!_enablePowerSuppression) return 1;
    const totals: [number, number] = [_leftTotal, _rightTotal];
    if (pos === BattlePos.RIGHT) totals.reverse();
    return BattleUtils.getPowerSuppressionMul(...totals);
  }

  /** The amulet helps only the leader who wears it. */
  private procsOf(actor: JoinerInfo): BuffMap {
    const { _userInfo, ranks } = this.battle;
    return actor === ranks.aliveLeftLeader ? _userInfo.actBuffs : BuffUtils.getActBuffsWithoutAmulet(_userInfo);
  }

  private procQualityOf(actor: JoinerInfo): number {
    const { leader, amulet } = this.battle._userInfo;
    return toNumber(actor === leader && amulet ? amulet.quality : actor.quality);
  }

  private recordLeaderDamage({ pos, leader }: JoinerInfo, amount: number): void {
    if (pos === BattlePos.LEFT && leader === 1 && amount > 0) this._exp += amount;
  }

  private applyDebuffs({ actor, target, rst, actionId }: ActRst, isAttack: boolean): void {
    const now = DebuffV2Utils.getNow();
    for (const joiner of [actor, target]) hideEndedDebuffs(joiner, now);
    if (!isAttack || !rst?.atk || !actionId) return;
    const { leader, debuffV2s } = this.battle._userInfo;
    const carried = actor === leader ? debuffV2s : actor.debuffV2s;
    const draw = () => App.RandomUtils.limitInteger(0, 999) / 1000;
    const quality = this.procQualityOf(actor);
    for (const id of DebuffV2Utils.applyAfterAction(actor, target, carried, actionId, now, draw, quality)) {
      const left = DebuffV2Utils.getRemainingDuration(target, id, now);
      if (left > 0) EffeUtils.showDebuffV2(target.spine, id, left);
    }
  }

  private show({ actor, target, rst }: ActRst, showsDamage: boolean): void {
    const { atk, def, buff } = rst!;
    const [by, on] = [actor.spine, target.spine];
    const damage = (color: ValColor = ValColor.YELLOW) => EffeUtils.showVal(on, atk, color);
    switch (buff) {
      case BuffType.DODGE:
        EffeUtils.showDodge(on);
        return;
      case BuffType.CRIT:
        EffeUtils.showVal(on, atk, ValColor.ORANGE, this.battle.scenery.landscape?.shaken);
        return;
      case BuffType.CURE:
        EffeUtils.showCure(by);
        EffeUtils.showVal(by, def, ValColor.GREEN);
        return;
      case BuffType.BLOOD:
        EffeUtils.showBlood(by);
        EffeUtils.showVal(by, def, ValColor.GREEN);
        return;
      case BuffType.DIZZINESS:
        EffeUtils.showDizzy(on);
        return;
      case BuffType.WEAK:
        EffeUtils.showWeak(on);
        break;
      case BuffType.EXHAUSTED:
        EffeUtils.showExhausted(on);
        break;
      case BuffType.POISON:
        EffeUtils.showPoison(on);
        break;
    }
    if (showsDamage) damage();
    else if (def > 0) EffeUtils.showVal(on, def, ValColor.GREEN);
  }
}

function hideEndedDebuffs(joiner: JoinerInfo, now: number): void {
  if (!joiner.spine) return;
  for (const id of DebuffV2Utils.getEffectIds()) {
    if (!DebuffV2Utils.getActiveState(joiner, id, now)) EffeUtils.hideDebuffV2(joiner.spine, id);
  }
}
