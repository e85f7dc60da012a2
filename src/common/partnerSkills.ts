/*
 * Shows a partner's skills in a row of slots, and decides their order and which skill is the
 * default one. Tapping the default skill shows a short tip, tapping another calls the caller's
 * explain.
 */
import { GlobalCfg } from '#consts/GlobalCfg';
import { App } from '#framework/App';
import { EasyTip } from '#framework/EasyTip';
import { readText, readWhole } from '#model/readRecord';
import type { SkillInfo } from '#model/SkillInfo';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** Fills the slots with a partner's skills, the fastest first. One slot opens every ten levels. */
export function showPartnerSkills(
  slots: ComponentMap['skillSlot'][],
  held: SkillInfo[],
  explain: (skill: SkillInfo) => void,
  withLevels = false,
): void {
  // Skills and slots are matched by index after sorting; skills beyond the last slot are left out.
  const skills = fastestFirst(held);
  for (const [index, slot] of slots.entries()) {
    const skill = skills[index];
    slot.get('imgMask').visible = false;
    slot.get('txtVal').visible = !skill || withLevels;
    // An empty slot tells the level that opens it: index 3 gives 30级. A filled one shows its
    // skill's level, if withLevels is set.
    slot.get('txtVal').text = `${skill ? readWhole(skill.lv) : 10 * index}级`;
    slot.get('imgTxtBg').visible = !!skill && withLevels;
    slot.get('icon').src = skill ? readText(skill.itemId) : 'skillLock';
    slot.get('loadBg').src = skill ? `skillLv${toNumber(skill.quality, 1)}` : '';
    slot.touchable = !!skill;
    // Null takes away the handler of a skill that the slot held before.
    slot.onTap = skill ? () => (isDefault(skill) ? tellDefault() : explain(skill)) : null;
  }
}

export function fastestFirst(skills: SkillInfo[]): SkillInfo[] {
  // Of two skills with the same cd, the one with the higher itemId comes first.
  return App.ArrayUtils.multiSort(skills, [
    { key: 'cd', order: 'asc' },
    { key: 'itemId', order: 'desc' },
  ]);
}

export const isDefault = ({ itemId }: SkillInfo): boolean => toNumber(itemId) === GlobalCfg.DEFAULT_SKILL;

/** Everybody strikes like this: there is nothing more to tell. */
export const tellDefault = (): void => new EasyTip('默认攻击技能').show();
