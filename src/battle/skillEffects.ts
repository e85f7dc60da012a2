import { ActType } from '#consts/ActType';
import { BuffType } from '#consts/BuffType';
import { type SkillEntry, skillEntry } from '#rules/skillEntry';

export type SkillEffect = Pick<SkillEntry, 'type' | 'buff' | 'val' | 'prop' | 'baseVal'>;

/** What an action does: as it says itself, else as its kind does. */
export function effectOf(action: SkillEntry): SkillEffect {
  const entry = skillEntry(action);
  return {
    type: action.type || entry?.type,
    buff: action.buff || entry?.buff,
    val: action.val ?? entry?.val,
    prop: action.prop ?? entry?.prop,
    baseVal: action.baseVal ?? entry?.baseVal,
  };
}

/** Whether it gives life to somebody of its owner's side. */
export function isHeal(skill: SkillEntry): boolean {
  const { type, buff } = effectOf(skill);
  return type === ActType.DEF && buff === BuffType.HP;
}
