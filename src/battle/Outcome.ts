/*
 * Decides whether a side has fallen and closes the fight with its message and experience. `test`
 * only tells the battle which side failed; `lose` and `win` do the closing. Both go through `end`,
 * which does nothing once the battle counts as ended.
 */
import type { BaseCombatView } from '#battle/BaseCombatView';
import { isAlive } from '#battle/Ranks';
import { BattlePos } from '#consts/BattlePos';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';

/** Whether the fight is over, and for whom. When both sides are finished, the player has won. */
export class Outcome {
  private isBarCleared = false;

  constructor(private readonly battle: BaseCombatView) {}

  test(): void {
    const { battle } = this;
    if (battle._isEnd) return;
    this.clearBarOfDeadLeader();
    if (!this.stands(BattlePos.RIGHT)) battle.rightFail();
    else if (!this.stands(BattlePos.LEFT)) battle.leftFail();
  }

  lose(): void {
    this.end(GameConst.COMMON_BATTLE_FAIL, 0);
  }

  win(): void {
    this.end(GameConst.COMMON_BATTLE_SUCCESS, this.battle.getRecordedLeaderDamage());
  }

  reset(): void {
    this.isBarCleared = false;
  }

  private end(message: number, exp: number): void {
    const { battle } = this;
    if (battle._isEnd) return;
    // Taken out before the reset below, so the message still gets the leader and the defeated
    // enemy of this fight.
    const { _leader, _countsDefeated, _defeatEnemy } = battle;
    const defeated = _countsDefeated ? [_defeatEnemy] : [];
    battle.resetData4Fail();
    battle.applyFunc(message);
    const { Common } = ControllerConst;
    battle.applyControllerFunc(Common, GameConst.COMMON_ADD_EXP, exp, _leader?.spine, ...defeated);
    battle.hits._exp = 0;
  }

  private stands(side: BattlePos): boolean {
    const { ranks, _endOnlyWhenAllDead, _leader } = this.battle;
    if (side === BattlePos.RIGHT || _endOnlyWhenAllDead) return ranks.hasAlive(side);
    // Normally the left side falls with its leader, even if partners still live.
    return _leader !== null && isAlive(_leader);
  }

  private clearBarOfDeadLeader(): void {
    const { _leader, _resetSkillBarOnLeftLeaderDead } = this.battle;
    // Runs once until `reset`: the dead leader's automatic attack stops and his waiting actions
    // are dropped, while the partners may fight on.
    if (!_resetSkillBarOnLeftLeaderDead || this.isBarCleared || !_leader || isAlive(_leader)) return;
    this.isBarCleared = true;
    this.battle.stopLeaderAutoAtk();
    this.battle.actions.drop(_leader.id);
  }
}
