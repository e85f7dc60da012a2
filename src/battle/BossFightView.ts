import { BaseArenaView } from '#battle/BaseArenaView';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SkillInfo } from '#model/SkillInfo';

/** Here the boss stands, and all who came with him. */
const POST = { xPos: 7, yPos: 4 };

/** The leader with the whole team against a boss. */
export abstract class BossFightView extends BaseArenaView {
  override _enableProfessionSuppression = false;

  override rightMove(joiner: JoinerInfo): void {
    Object.assign(joiner, POST);
    super.rightMove(joiner);
  }

  override findRightTarget(joiner: JoinerInfo, skill: SkillInfo | null): JoinerInfo | null {
    const target = super.findRightTarget(joiner, skill);
    Object.assign(joiner, POST);
    return target;
  }
}
