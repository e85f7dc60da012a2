/*
 * Ties the battle's messages to its view: the constructor registers the handlers, and each of them
 * passes on to the view what it was given or what it reads from the user's leader. startFight then
 * gets the fight going on that same view.
 */
import type { BattleAction } from '#battle/ActionLoop';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { GameConst } from '#consts/GameConst';
import { BaseController } from '#framework/BaseController';
import type { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { UserInfo } from '#model/UserInfo';

/** What the controllers of all battles answer alike. */
export abstract class BattleController extends BaseController {
  abstract readonly view: BaseCombatView;
  userInfo!: UserInfo;

  constructor() {
    super();
    // The view is looked up when a message comes, since a subclass sets its own fields only after
    // this constructor has run.
    const death = (hit: ActRst) => this.view.death(hit);
    this.registerFunc(GameConst.BATTLE_LEFT_DEATH, death);
    this.registerFunc(GameConst.BATTLE_RIGHT_DEATH, death);
    this.registerFunc(GameConst.BATTLE_LEFT_ATK, (joiner: JoinerInfo, action: BattleAction) =>
      this.view.leftAtk(joiner, action),
    );
    this.registerFunc(GameConst.BATTLE_RIGHT_ATK, (joiner: JoinerInfo, action: BattleAction) =>
      this.view.rightAtk(joiner, action),
    );
    this.registerFunc(GameConst.COMMON_CHAR_EXPUP, () => {
      const { leader } = this.userInfo;
      if (leader) this.view.refreshLv(leader.lv, leader.exp);
    });
    // Without a leader the bar gets an empty list.
    this.registerFunc(GameConst.COMMON_REFRESH_SKILL, () =>
      this.view.refreshSkills(this.userInfo.leader?.skills ?? []),
    );
  }

  /** Both sides look for their targets, and the fight begins when they stand. */
  startFight(): void {
    this.view.refreshTargetOp();
    // This only requests the start, which waits for everybody to stand; the calls below do not
    // wait.
    this.view.startJoinerAutoAtk();
    this.view.refreshDc();
    this.view.startRefreshDc();
  }
}
