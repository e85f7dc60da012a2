/*
 * Decides who stands against whom and keeps the choice in the battle's `_targets`, by id. The
 * `currentOf` methods keep a target while he lives and otherwise search through the battle's own
 * find methods; the `findFor` methods choose anew and store the result through `aim`. Heals go
 * round that store, so a healer's entry stays as it was. `refresh` later fills the entries that
 * hold null.
 */
import type { BaseCombatView } from '#battle/BaseCombatView';
import { isAlive } from '#battle/Ranks';
import { isHeal } from '#battle/skillEffects';
import { BattlePos } from '#consts/BattlePos';
import { CharType } from '#consts/CharType';
import { JoinerType } from '#consts/JoinerType';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SkillInfo } from '#model/SkillInfo';
import type { Cell } from '#rules/formation';
import { PosUtils } from '#rules/PosUtils';

const FAR_REACHING: string[] = [JoinerType.ARCHER, JoinerType.ENCHANTER];

/** Who attacks, or heals, whom. */
export class Targeting {
  constructor(private readonly battle: BaseCombatView) {}

  refresh(): void {
    const { battle } = this;
    for (const [id, target] of battle._targets) {
      const joiner = battle._joiners.get(id);
      // Whoever has a target keeps it here, even a dead one; `current` is what sees to that.
      // Setting a key that the map already holds doesn't make the loop visit it again.
      if (target || !joiner) continue;
      const skill = battle.getTargetingSkill(joiner);
      const isLeft = joiner.pos === BattlePos.LEFT;
      const found = isLeft ? battle.getLeftTarget(joiner, skill) : battle.getRightTarget(joiner, skill);
      if (!found) continue;
      battle._targets.set(id, found.id);
      // Only enemies have to walk to their target.
      if (!isLeft) battle.rightMove(joiner);
    }
  }

  isHeal(skill: SkillInfo | null | undefined): boolean {
    return !!skill && isHeal(skill);
  }

  /** The one that decides whom it stands against. */
  skillOf({ skills }: JoinerInfo): SkillInfo | null {
    // An attack goes before a heal wherever it stands in the list: heal, attack gives the attack.
    // With heals alone it is the first of them, with no skills null.
    return skills.find((skill) => !this.isHeal(skill)) ?? skills[0] ?? null;
  }

  /** Whether a heal would be wasted. No mode asks yet. */
  shouldCastHealSkill({ pos }: JoinerInfo, skill: SkillInfo | null): boolean {
    // Whatever isn't a heal passes. A heal needs one living combatant on his side, himself
    // included, who is below full health.
    return !this.isHeal(skill) || this.battle.ranks.getAllBySide(pos).some((one) => isAlive(one) && one.hp < one.maxHp);
  }

  /** Somebody who attacks the combatant. No mode asks yet. */
  getAtkor({ id }: JoinerInfo): JoinerInfo | null {
    const { _targets, _joiners } = this.battle;
    // With several attackers, the one whose entry was made first.
    for (const [atkor, target] of _targets) if (target === id) return _joiners.get(atkor) ?? null;
    return null;
  }

  // ---- The player's side

  currentOfLeft(joiner: JoinerInfo, skill: SkillInfo | null): JoinerInfo | null {
    if (this.isHeal(skill)) return this.healedOnLeft(joiner);
    return this.current(joiner) ?? this.battle.findLeftTarget(joiner, skill);
  }

  /** All attack the one who has been there longest. */
  findForLeft(joiner: JoinerInfo, skill: SkillInfo | null): JoinerInfo | null {
    if (this.isHeal(skill)) return this.healedOnLeft(joiner);
    const { ranks, _enableRandomTarget } = this.battle;
    const oldest = () => ranks.aliveOf(BattlePos.RIGHT)[0] ?? null;
    return this.aim(joiner, _enableRandomTarget ? ranks.pickAlive(BattlePos.RIGHT) : oldest());
  }

  private healedOnLeft(healer: JoinerInfo): JoinerInfo {
    const { ranks } = this.battle;
    // Ends with the healer himself, so a heal on this side never lacks a target.
    return ranks.aliveLeftLeader ?? ranks.pickAlive(BattlePos.LEFT, healer) ?? healer;
  }

  // ---- The enemies

  currentOfRight(joiner: JoinerInfo, skill: SkillInfo | null): JoinerInfo | null {
    if (this.isHeal(skill)) return this.battle.getRightLeader() ?? joiner;
    return this.current(joiner) ?? this.battle.findRightTarget(joiner, skill);
  }

  /** They crowd before the leader, as many as find room there. */
  findForRight(joiner: JoinerInfo, _skill: SkillInfo | null): JoinerInfo | null {
    const { battle } = this;
    const leader = battle.ranks.aliveLeftLeader;
    // Without a living leader there is no cell to crowd before, so no place is taken and the
    // target may be anybody alive.
    if (!leader || battle._enableRandomTarget) return this.aim(joiner, battle.ranks.pickAlive(BattlePos.LEFT));
    const cell = this.freeCellBefore(leader, joiner);
    // No room: his entry in `_targets` is left alone, whereas `aim` would overwrite it.
    if (!cell) return null;
    // The cell becomes his before he has walked there. It has to be set before the sorting and
    // before `rightMove`, which `refresh` calls afterwards.
    joiner.xPos = cell.x;
    joiner.yPos = cell.y;
    battle.sortRightSpinesByDepth();
    return this.aim(joiner, leader);
  }

  /** Monsters that fight hand to hand come nearer to a leader who keeps his distance. */
  freeCellBefore(leader: JoinerInfo, joiner: JoinerInfo): Cell | undefined {
    const comesNearer =
      joiner.charType === CharType.MONSTER && joiner.type === JoinerType.WARRIOR && FAR_REACHING.includes(leader.type);
    // The cells are tried in the order of the attack area, after the shift: for a monster that
    // comes nearer, a cell in column 6 is checked and given as column 4. When all are taken, the
    // result is undefined.
    return PosUtils.getAtkArea(leader.type, leader.xPos, leader.yPos)
      .map(({ x, y }) => ({ x: comesNearer ? x - 2 : x, y }))
      .find(({ x, y }) => !this.battle.getJoinerByPos(joiner.id, x, y));
  }

  private current(joiner: JoinerInfo): JoinerInfo | null {
    const id = this.battle._targets.get(joiner.id);
    // An entry that names the combatant himself counts as none.
    const target = id && id !== joiner.id ? this.battle._joiners.get(id) : null;
    return target && isAlive(target) ? target : null;
  }

  private aim(joiner: JoinerInfo, target: JoinerInfo | null): JoinerInfo | null {
    // Null is stored too, which leaves him to the next `refresh`.
    this.battle._targets.set(joiner.id, target?.id ?? null);
    return target;
  }
}
