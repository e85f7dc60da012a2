import type { PointData } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { figurePoints } from '#battle/effects/figurePoints';
import { isAlive } from '#battle/Ranks';
import { BattlePos } from '#consts/BattlePos';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { UIUtils } from '#display/UIUtils';
import { App } from '#framework/App';
import type { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import { BuffUtils } from '#rules/BuffUtils';

/** What follows from a death. */
export class Deaths {
  constructor(private readonly battle: BaseCombatView) {}

  handle({ target: dead }: ActRst): void {
    const { battle } = this;
    const { x, y } = this.middleOf(dead);
    battle.ranks.dismiss(dead);
    if (dead.pos === BattlePos.RIGHT) {
      battle._defeatEnemy++;
      // Only now its cell is free for those who wait.
      battle.refreshTargetOp();
      battle.hud?.updateDefeatEnemyTask();
      if (App.SceneManager.getCurrScene() === SceneConsts.Explore) {
        UIUtils.sendBattleApplyFunc(GameConst.COMMON_RIGHT_BONUS, x, y);
      }
    }
    battle.endBattle();
  }

  /** Those who attacked it look for somebody else, and their amulets may help them at once. */
  clearTargetsOn(id: string): void {
    const { _targets, _joiners } = this.battle;
    _targets.delete(id);
    for (const [other, target] of _targets) {
      if (target !== id) continue;
      _targets.set(other, null);
      const joiner = _joiners.get(other);
      if (joiner && isAlive(joiner)) BuffUtils.clearAmuletProcCooldowns(joiner);
    }
  }

  /** On the stage. */
  private middleOf({ spine }: JoinerInfo): PointData {
    if (!spine) return { x: 0, y: 0 };
    return spine.toGlobal(figurePoints.middle(spine));
  }
}
