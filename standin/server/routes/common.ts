import type { Routes } from '#standin/server/routes';

/** What the cities of a player bring in an hour. */
const HARVEST = { food: 120, mithril: 40, wood: 80 };
const FOUND_GOLD = 50;
/** What a city loses when it surrenders. */
const SURRENDER = { wealth: 500, support: 80 };

export const routes: Routes = {
  'city.cityHandler.cityRes': ({ resources }) => {
    for (const [type, amount] of Object.entries(HARVEST)) resources[type] += amount;
    return { total: Object.entries(HARVEST), res: [['city000', [{ wealth: 1200 }, { support: 95 }]]] };
  },

  'city.cityHandler.autoAtk': ({ player }) => {
    player.gold += FOUND_GOLD;
    return { autoExplore: { itemId: '701001', val: FOUND_GOLD } };
  },

  'city.cityHandler.chkUpgarding': ({ resources, building }, { type }: { type: string[] }) => ({
    ...(type.includes('lottery') && { lottery: { upgrading: 0, lv: resources.lotteryLv } }),
    ...(type.includes('building') && { building }),
  }),

  'city.cityHandler.defendFight': () => ({}),
  'city.cityHandler.defendSurrender': () => SURRENDER,

  'char.charHandler.chkAssign': () => ({ returned: 0 }),
  'char.charHandler.getFighters': ({ formation }) => ({ fighters: formation.fighter }),
  'char.charHandler.refreshTotal': ({ formation }, { total }: { total: number }) => void (formation.total = total),
  'char.charHandler.finishDefeatEnemy': () => undefined,

  'chat.chatHandler.complain': () => ({}),
};
