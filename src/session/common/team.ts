/*
 * Reports the leader's combat power and a defeat to the server, and reads the team anew into
 * userInfo. The two reports are notifications without an answer to handle.
 */
import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import { sendApplyFunc } from '#framework/sceneRouter';
import type { Answer } from '#net/Answer';
import { grow } from '#rules/grow';
import { takeTeam } from '#rules/teamNews';
import type { CommonController } from '#session/common/CommonController';

// The leader and the team, as the server keeps them.

/** Reports the combat power. */
export function refreshTotal({ userInfo: { leader } }: CommonController, total = 0): void {
  // Written as !(total > 0) so that NaN is turned away along with 0 and negative numbers; total <=
  // 0 would let NaN pass.
  if (!leader || !(total > 0)) return;
  const { lv, atk, maxHp, def, agility, fortune, wisdom } = leader;
  App.pomelo!.notify('char.charHandler.refreshTotal', {
    lv,
    total,
    atk,
    hp: maxHp,
    def,
    agility,
    fortune,
    wisdom,
  });
}

export function refreshFighter(session: CommonController): void {
  const { userInfo } = session;
  const book = (answer: Answer) => {
    takeTeam(userInfo, answer);
    sendApplyFunc(GameConst.EXPLORE_REFRESH_PARTNER, userInfo.team);
  };
  // The empty reload leaves silence without a tip, since the player hasn't asked for this reading.
  grow(session, 'char.charHandler.getFighters', {}, { book, reload: () => {}, anew: true });
}

export function finishDefeatEnemy(_session: CommonController, defeat: unknown): void {
  App.pomelo!.notify('char.charHandler.finishDefeatEnemy', { defeat });
}
