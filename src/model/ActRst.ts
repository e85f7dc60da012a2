import { BuffType } from '#consts/BuffType';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SkillInfo } from '#model/SkillInfo';
import type { ActVal } from '#rules/ActValUtils';

const HEALS_ACTOR: string[] = [BuffType.CURE, BuffType.BLOOD];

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

  /** Whose life grows by it: some blows heal whoever strikes them. */
  get healed(): JoinerInfo {
    return this.rst && HEALS_ACTOR.includes(this.rst.buff) ? this.actor : this.target;
  }
}
