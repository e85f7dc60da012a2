import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { nameOf } from '#rules/display/texts';
import { sendApplyFunc } from '#rules/sceneRouter';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { CommonController } from '#session/common/CommonController';
import { bringUp, features } from '#session/dispatch/features';
import { NOT_OPEN } from '#session/dispatch/Travel';

// Attacks of other players, and what they cost.

/** An attack on one of the player's cities. */
export interface Attack {
  id: string;
  name: string;
  city: string;
  chars?: object[];
}

/** Asks the player what to do. Unless the attack is urgent, a question that shows already stays. */
export function showAttack({ id, name, city, chars }: Attack, urgent = true): void {
  const key = ViewConst.CommonDefendInfo;
  if (urgent || !App.ViewManager.isShow(key)) App.ViewManager.open(key, key, id, name, city, chars);
}

export function defendFight(session: CommonController, id: string, name: string, city: string, chars?: object[]): void {
  if (!features.Defend) {
    session.view.showTipByCode(NOT_OPEN);
    return;
  }
  session.request('city.cityHandler.defendFight', { id, city }, () => {
    bringUp('Defend');
    App.SceneManager.runScene(SceneConsts.Defend, session.userInfo, id, name, city, chars);
  });
}

export function defendSurrender(session: CommonController, id: string, name: string, city: string): void {
  session.request('city.cityHandler.defendSurrender', { id, city }, ({ wealth, support }) =>
    session.view.showTipByCode(33022, {
      name: App.StringUtils.replaceSymbol(name),
      city: nameOf(EntityType.CITY, city),
      wealth,
      support,
    }),
  );
}

/** Gold that somebody's surrender brings. */
export function defendSurrenderRst({ userInfo }: CommonController, amount: NumberLike): void {
  userInfo.gold += toNumber(amount);
  sendApplyFunc(GameConst.COMMON_REFRESH_CURRENCY);
}

/** Somebody has stolen gold; this is what is left. */
export function robGold({ userInfo }: CommonController, { gold }: { gold: NumberLike }): void {
  userInfo.gold = toNumber(gold, userInfo.gold);
  sendApplyFunc(GameConst.COMMON_REFRESH_CURRENCY);
}
