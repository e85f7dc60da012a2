import { versus } from '#common/versus';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { nameOf } from '#display/texts';
import { App } from '#framework/App';
import { tell } from '#framework/tell';
import type { Answer } from '#net/Answer';
import { Freshness } from '#net/Freshness';
import { addToBalance, takeBalances } from '#rules/balances';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { CommonController } from '#session/common/CommonController';
import type { ServerRequest } from '#session/dispatch/sceneRoutes';
import { isCurrent } from '#session/features';

// Attacks of other players, and what they cost.

/** An attack on one of the player's cities. */
export interface Attack {
  id: string;
  name: string;
  city: string;
  chars?: object[] | null;
}

const KEY = ViewConst.CommonDefendInfo;
const ATTACK = 'attack';
/** Reports that were asked for before the player has decided tell of the same attack. */
const reports = new Freshness();

/**
 * Asks the player what to do, as soon as he has time for it. Until he has chosen, the question comes back. Unless the
 * attack is urgent, one that shows already stays.
 */
export function showAttack(session: CommonController, report: Answer, urgent = true): void {
  const attack: Attack | undefined = report.defendInfo;
  if (!attack || reports.isOld(ATTACK, report) || (!urgent && App.ViewManager.isShow(KEY))) return;
  session.attack = attack;
  if (!isBusy()) openQuestion(attack);
}

/** To be called now and then. */
export function showLaterAttack({ attack }: CommonController): void {
  if (attack && !isBusy() && !App.ViewManager.isShow(KEY)) openQuestion(attack);
}

function openQuestion({ id, name, city, chars }: Attack): void {
  App.ViewManager.openWin(KEY, id, name, city, chars);
}

function decide(session: CommonController): void {
  session.attack = null;
  reports.outdate(ATTACK);
}

/** He fights, is about to, or is on his way: another scene would take the question away. */
function isBusy(): boolean {
  return !!App.SceneManager.traits.fight || App.EasyLoading.isShown || versus.isPlaying;
}

export function defendFight(
  session: CommonController,
  id: string,
  name: string,
  city: string,
  chars?: object[] | null,
): void {
  decide(session);
  const request: ServerRequest = ['city.cityHandler.defendFight', { id, city }];
  tell('Dispatch', GameConst.DISPATCH_TO_SCENE, 'Defend', [id, name, city, chars], undefined, request);
}

export function defendSurrender(session: CommonController, id: string, name: string, city: string): void {
  decide(session);
  // He reads what it has cost wherever he is by then.
  const book = ({ wealth, support }: Answer) => {
    session.view.showTipByCode(33022, {
      name: App.StringUtils.replaceSymbol(name),
      city: nameOf(EntityType.CITY, city),
      wealth,
      support,
    });
    recover();
  };
  const recover = () => {
    if (isCurrent('City')) tell('City', GameConst.CITY_ADD_WEALTH, undefined, 0);
  };
  session.ask('city.cityHandler.defendSurrender', { id, city }, { book, recover });
}

/** Gold that somebody's surrender brings. */
export function defendSurrenderRst({ userInfo }: CommonController, amount: NumberLike): void {
  addToBalance(userInfo, {}, 'gold', toNumber(amount));
}

/** Somebody has stolen gold; this is what is left. */
export function robGold({ userInfo }: CommonController, { gold }: { gold: NumberLike }): void {
  takeBalances(userInfo, { gold });
}
