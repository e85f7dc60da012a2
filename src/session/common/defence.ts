import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { nameOf } from '#display/texts';
import { App } from '#framework/App';
import { sendApplyFunc } from '#framework/sceneRouter';
import { tell } from '#framework/tell';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { CommonController } from '#session/common/CommonController';
import type { ServerRequest } from '#session/dispatch/sceneRoutes';

// Attacks of other players, and what they cost.

/** An attack on one of the player's cities. */
export interface Attack {
  id: string;
  name: string;
  city: string;
  chars?: object[] | null;
}

/** Asks the player what to do. Unless the attack is urgent, a question that shows already stays. */
export function showAttack(session: CommonController, attack: Attack, urgent = true): void {
  const key = ViewConst.CommonDefendInfo;
  const { id, name, city, chars } = attack;
  if (App.SceneManager.traits.fight === 'own') session.attack = attack;
  else if (urgent || !App.ViewManager.isShow(key)) App.ViewManager.openWin(key, id, name, city, chars);
}

/** A fight that runs comes first. To be called now and then. */
export function showLaterAttack(session: CommonController): void {
  const { attack } = session;
  if (!attack || App.SceneManager.traits.fight === 'own') return;
  session.attack = null;
  showAttack(session, attack, false);
}

export function defendFight(
  _: CommonController,
  id: string,
  name: string,
  city: string,
  chars?: object[] | null,
): void {
  const request: ServerRequest = ['city.cityHandler.defendFight', { id, city }];
  tell('Dispatch', GameConst.DISPATCH_TO_SCENE, 'Defend', [id, name, city, chars], undefined, request);
}

export function defendSurrender(session: CommonController, id: string, name: string, city: string): void {
  session.errands.ask('city.cityHandler.defendSurrender', { id, city }, ({ error, code, wealth, support }) => {
    // What the server refuses is over by now.
    if (!error || toNumber(code) !== GameConst.SERVER_ERR) App.ViewManager.close(ViewConst.CommonDefendInfo);
    if (error) {
      session.view.showTipByCode(code);
      return;
    }
    session.view.showTipByCode(33022, {
      name: App.StringUtils.replaceSymbol(name),
      city: nameOf(EntityType.CITY, city),
      wealth,
      support,
    });
  });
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
