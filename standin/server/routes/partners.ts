import type { Player } from '#standin/server/Player';
import type { Routes } from '#standin/server/routes';

interface Fighter {
  id?: string;
  leader?: number;
}

const fightersOf = ({ formation }: Player) => formation.fighter as Fighter[];

export const routes: Routes = {
  'char.charHandler.getNotLeaderByPage': (player) => ({
    chars: fightersOf(player).filter(({ leader }) => !leader),
    fighters: fightersOf(player),
    hasFight: 0,
    hasLvUp: 0,
  }),
  'char.charHandler.getChar4Svr': (player, { id }) => {
    const char = fightersOf(player).find((one) => one.id === id);
    return char ? { char, isUpgrade: 0 } : { error: true, code: 500 };
  },
  'char.charHandler.getAmuletDesp': ({ formation: { amulet } }) => (amulet ? { amulet } : { error: true, code: 500 }),
};
