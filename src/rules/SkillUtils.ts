import { JoinerType } from '#consts/JoinerType';

const defaultSkills: Record<string, string> = {
  [JoinerType.ENCHANTER]: '301001',
  [JoinerType.WIZARD]: '302001',
  [JoinerType.WARRIOR]: '303001',
  [JoinerType.ARCHER]: '304001',
};

export class SkillUtils {
  /** Id of the skill that a job begins with; empty for an unknown job. */
  static getDefaultUtils(job: string): string {
    return defaultSkills[job] ?? '';
  }
}
