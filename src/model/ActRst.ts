import type { JoinerInfo } from '#model/JoinerInfo';
import type { SkillInfo } from '#model/SkillInfo';
import type { ActVal } from '#rules/ActValUtils';

/** A battle action on one target; with its result once that is computed. */
export class ActRst {
  constructor(
    public actor: JoinerInfo,
    public target: JoinerInfo,
    public skill: SkillInfo | null,
    public rst?: ActVal,
  ) {}

  get actionId(): string | undefined {
    return this.skill?.__actionId;
  }
}
