import type { JoinerInfo } from '#model/JoinerInfo';
import type { Skill } from '#model/Skill';

export class SkillFactory {
  /** No skill has a class of its own. */
  static getSkillInstance(
    _itemId: string,
    _actor: JoinerInfo,
    _mp: number,
    _val: number,
    _extra?: unknown,
  ): Skill | null {
    return null;
  }
}
