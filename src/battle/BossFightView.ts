import { BaseArenaView } from '#battle/BaseArenaView';
import { cellsFor } from '#battle/cellsFor';
import { isLord } from '#battle/isLord';
import { BattlePos } from '#consts/BattlePos';
import { stage } from '#engine/Stage';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SkillInfo } from '#model/SkillInfo';
import type { Cell } from '#rules/formation';
import type { UIProgressBar } from '#ui/UIProgressBar';

/** Here the boss stands, and all who came with him. */
const POST = { xPos: 7, yPos: 4 };
const BAR = { width: 430, height: 22 };
/** Where the team is seen: the leader, and his partners by the row in which they fight. */
interface TeamCells {
  leader: Cell;
  partners: Record<number, Cell>;
}
/** Nobody stands before the leader, nor between him and the lord. Each is on another height, and nobody hides a face. */
const TEAM: TeamCells = {
  leader: { x: 4, y: 3 },
  partners: { 3: { x: 1.1, y: 3.25 }, 4: { x: 1.25, y: 4.45 }, 5: { x: 3.6, y: 5 } },
};

/** The leader with the whole team against a boss. */
export abstract class BossFightView extends BaseArenaView {
  override _enableProfessionSuppression = false;
  protected readonly team: TeamCells = TEAM;

  /** In so short a time they are seen to come; without it at their own pace. */
  protected readonly comesInMs: number | undefined = undefined;
  /** So early they are seen to be there at the most. */
  protected readonly facesOffMs: number | undefined = undefined;

  override rightMove(joiner: JoinerInfo): void {
    Object.assign(joiner, POST);
    this.entry.walkToPost(joiner, undefined, this.comesInMs, this.facesOffMs);
  }

  /** Where the life of the lord stands: below the names. */
  protected get barY(): number {
    return 116;
  }
  protected readonly barSize = BAR;

  /** It is everybody's business. */
  override showHpBar(joiner: JoinerInfo, bar: UIProgressBar): void {
    if (!isLord(joiner) || !this._view) {
      super.showHpBar(joiner, bar);
      return;
    }
    bar.scale.set(1);
    bar.pages('side').selectedPage = 'lord';
    bar.setSize(this.barSize.width, this.barSize.height);
    this._view.addChild(bar);
    bar.position.set(stage.width / 2, this.barY);
  }

  /** Those who came with him are seen around him. */
  override getSeenCell(joiner: JoinerInfo): Cell {
    if (joiner.pos === BattlePos.LEFT) {
      const { leader, partners } = this.team;
      return (joiner.leader === 1 ? leader : partners[joiner.yPos]) ?? super.getSeenCell(joiner);
    }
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
