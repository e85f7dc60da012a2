import type { Player } from '#standin/server/Player';
import type { Routes } from '#standin/server/routes';

const charactersOf = ({ formation, reserve }: Player) => [...formation.fighter, ...reserve];

export const routes: Routes = {
  'char.charHandler.getNotLeaderByPage': (player) => ({
    chars: charactersOf(player).filter(({ leader }) => !leader),
    fighters: player.formation.fighter,
    hasFight: 0,
    hasLvUp: 0,
  }),
  'char.charHandler.getChar4Svr': (player, { id }) => {
    const char = charactersOf(player).find((one) => one.id === id);
    return char ? { char, isUpgrade: 0 } : { error: true, code: 500 };
  },
  'char.charHandler.getAmuletVal': ({ formation: { amulet } }) => ({ val: amulet ? 1 : 0 }),
  'char.charHandler.getAmuletDesp': ({ formation: { amulet } }) => (amulet ? { amulet } : { error: true, code: 500 }),
};
