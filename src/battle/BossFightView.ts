import { BaseArenaView } from '#battle/BaseArenaView';
import { cellsFor } from '#battle/cellsFor';
import { BattlePos } from '#consts/BattlePos';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SkillInfo } from '#model/SkillInfo';
import type { Cell } from '#rules/formation';

/** Here the boss stands, and all who came with him. */
const POST = { xPos: 7, yPos: 4 };

/** The leader with the whole team against a boss. */
export abstract class BossFightView extends BaseArenaView {
  override _enableProfessionSuppression = false;

  override rightMove(joiner: JoinerInfo): void {
    Object.assign(joiner, POST);
    super.rightMove(joiner);
  }

  /** Those who came with him are seen around him. */
  override getSeenCell(joiner: JoinerInfo): Cell {
    const others = this.ranks.of(BattlePos.RIGHT).filter(({ leader }) => leader !== 1);
    const cells = cellsFor(this._posCfg.assault, others.length);
    return cells[others.indexOf(joiner)] ?? super.getSeenCell(joiner);
  }

  override findRightTarget(joiner: JoinerInfo, skill: SkillInfo | null): JoinerInfo | null {
    const target = super.findRightTarget(joiner, skill);
    Object.assign(joiner, POST);
    return target;
  }
}
