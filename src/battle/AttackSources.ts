import { isSame } from '#battle/ActionLoop';
import type { BaseCombatView } from '#battle/BaseCombatView';
import type { Moment } from '#battle/FightTime';
import { ActType } from '#consts/ActType';
import { BattlePos } from '#consts/BattlePos';
import { Range } from '#consts/Range';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SkillInfo } from '#model/SkillInfo';
import { DebuffV2Utils } from '#rules/DebuffV2Utils';
import { toNumber } from '#rules/toNumber';

const TICK_MS = 100;
const PLAIN_ATTACK = '301000';
const PLAIN_ATTACK_CD = 1000;

/** A skill that its owner uses whenever its cooldown has run. */
interface AttackSource {
  atkor: JoinerInfo;
  skill: SkillInfo;
  cd: number;
  /** From here the cooldown counts; none while an action of it waits or runs. */
  last: number | null;
}

/** Queues the skills of partners and enemies. The leader's come from the skill bar. */
export class AttackSources {
  private _atks: AttackSource[] = [];
  private ticking: Moment | null = null;

  constructor(private readonly battle: BaseCombatView) {}

  build(): void {
    const { battle } = this;
    this._atks = [];
    for (const joiner of battle._joiners.values()) {
      if (joiner.pos === BattlePos.LEFT && joiner.leader) continue;
      for (const skill of skillsOf(joiner)) this.add(joiner, skill);
    }
  }

  start(): void {
    this.battle.time.cancel(this.ticking);
    this.ticking = this.battle.time.every(TICK_MS, () => this.tick());
  }

  stop(): void {
    this.battle.time.cancel(this.ticking);
    this.ticking = null;
    this._atks = [];
  }

  clearAtkByUid(id: string): void {
    this._atks = this._atks.filter(({ atkor }) => atkor.id !== id);
  }

  restart(joiner: JoinerInfo, itemId: SkillInfo['itemId'], quality: SkillInfo['quality']): void {
    const source = this._atks.find(({ atkor, skill }) => atkor === joiner && isSame(skill, itemId, quality));
    if (source) source.last = this.battle.time.now;
  }

  /** When the cooldown of the combatant's next blow has run; none while each of his waits or runs. */
  dueOf(joiner: JoinerInfo): number | null {
    const now = DebuffV2Utils.getNow();
    const dues = this._atks.flatMap(({ atkor, cd, last }) =>
      atkor === joiner && last !== null ? last + DebuffV2Utils.getAttackInterval(atkor, cd, now) : [],
    );
    return dues.length ? Math.min(...dues) : null;
  }

  private add(atkor: JoinerInfo, skill: SkillInfo): void {
    const { battle } = this;
    const { itemId, quality } = skill;
    if (this._atks.some((source) => source.atkor === atkor && isSame(source.skill, itemId, quality))) return;
    const cd = battle.getAttackCooldown(atkor, toNumber(skill.cd));
    this._atks.push({ atkor, skill, cd, last: battle.time.now });
  }

  private tick(): void {
    const { time, actions } = this.battle;
    const { now } = time;
    const engineNow = DebuffV2Utils.getNow();
    for (const source of this._atks) {
      if (source.last === null) continue;
      const { atkor, skill, cd } = source;
      if (now - source.last < DebuffV2Utils.getAttackInterval(atkor, cd, engineNow)) continue;
      source.last = null;
      // All else is that of the skill's kind.
      const { lv, range, itemId, type, val, quality } = skill;
      actions.add(atkor, { lv, range, itemId, type, val, quality });
    }
  }
}

/** Enemies without a skill know at least how to strike. */
function skillsOf({ pos, skills, lv, quality }: JoinerInfo): SkillInfo[] {
  if (skills.length || pos === BattlePos.LEFT) return skills;
  const { ATK: type } = ActType;
  return [{ itemId: PLAIN_ATTACK, cd: PLAIN_ATTACK_CD, lv, quality, range: Range.POINT, type, val: 100 }];
}
