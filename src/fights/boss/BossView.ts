import { BossFightView } from '#battle/BossFightView';
import { leads, withLeader } from '#battle/withLeader';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import type { CharRecord } from '#model/CharRecord';
import type { UserInfo } from '#model/UserInfo';

/** The fight against the boss of a layer. */
export class BossView extends BossFightView {
  override open(userInfo: UserInfo, city: string, _layer: number, _curLayer: number, monsters: CharRecord[]): void {
    const enemies = withLeader(monsters);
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
}
