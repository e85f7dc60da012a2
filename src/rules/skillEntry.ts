import type { EndMcPos } from '#consts/EndMcPos';
import { EntityType } from '#consts/EntityType';
import { LangResService } from '#framework/LangResService';
import type { SkillInfo } from '#model/SkillInfo';

/** What the object table says of a skill. */
export interface SkillEntry extends SkillInfo {
  flight?: boolean;
  /** Where it strikes its target. */
  pos?: EndMcPos;
  /** Of what flies, or of the light that a wizard sends. */
  color?: string;
}

/** False for an open slot, whose record names no skill. */
export const hasItem = ({ itemId }: SkillInfo): boolean => !!itemId && String(itemId) !== '-1';

/** The table's entry; nothing for a skill that it doesn't know. */
export function skillEntry(skill: SkillInfo | null | undefined): SkillEntry | null {
  if (!skill || !hasItem(skill)) return null;
  const entry = LangResService.getGameObj<SkillEntry | string>(EntityType.SKILL, String(skill.itemId));
  return typeof entry === 'object' ? entry : null;
}
