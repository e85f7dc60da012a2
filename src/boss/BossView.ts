/*
 * Sets up the boss fight: it names both teams, hands the base view the things to create, and tells
 * the controller once the base reports that it is set up. The enemies share one fixed cell, which
 * is written again whenever one moves or looks for a target.
 */
import { BaseArenaView } from '#battle/BaseArenaView';
import { leads, withLeader } from '#battle/withLeader';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import type { CharRecord } from '#model/CharRecord';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SkillInfo } from '#model/SkillInfo';
import type { UserInfo } from '#model/UserInfo';

/** Here the boss stands, and all who came with him. */
const POST = { xPos: 7, yPos: 4 };

/** The leader with the whole team against the boss of a layer. */
export class BossView extends BaseArenaView {
  override _enableProfessionSuppression = false;

  override open(userInfo: UserInfo, city: string, _layer: number, _curLayer: number, monsters: CharRecord[]): void {
    const enemies = withLeader(monsters);
    // With an empty list there is no boss, and the second name stays undefined instead of being
    // looked up.
    const boss = enemies.find(leads);
    this.setTeamNames(userInfo.playerName, boss && this.getGameObj(EntityType.MONSTER, String(boss.itemId)).name);
    void this.build(userInfo, city, () => [
      this.createLeft(),
      this.createLeader(),
      this.createRight(enemies),
      this.showSkill(userInfo.leader?.skills ?? []),
    ]);
  }

  override inited(): void {
    this.applyFunc(GameConst.BOSS_INITED);
  }

  override rightMove(joiner: JoinerInfo): void {
    Object.assign(joiner, POST);
    super.rightMove(joiner);
  }

  override findRightTarget(joiner: JoinerInfo, skill: SkillInfo | null): JoinerInfo | null {
    const target = super.findRightTarget(joiner, skill);
    // Done after the base's search, so any position the search leaves is overwritten with 7, 4.
    Object.assign(joiner, POST);
    return target;
  }
}
