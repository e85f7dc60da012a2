import { App } from '#framework/App';
import type { Answer } from '#net/Answer';
import { grow } from '#rules/grow';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import type { CommonController } from '#session/common/CommonController';

// The leader and the team, as the server keeps them.

/** Reports the combat power. */
export function refreshTotal({ userInfo: { leader } }: CommonController, total = 0): void {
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
  const book = ({ fighters }: Answer) => {
    if (Array.isArray(fighters)) UserinfoUtils.refreshAllTeamMember(session.userInfo, fighters);
  };
  grow(session, 'char.charHandler.getFighters', {}, { book });
}

export function finishDefeatEnemy(_session: CommonController, defeat: unknown): void {
  App.pomelo!.notify('char.charHandler.finishDefeatEnemy', { defeat });
}
