import { toNumber } from '#rules/toNumber';
import { powerOf } from '#standin/server/game/fighters';
import { findPartner } from '#standin/server/game/stations';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { anyText, optional, route, text, whole } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';

const TEAM_FULL = 29002;
const STATIONED = 29006;
const NOT_FOUND = 29008;
const TEAM = 3;

/** How the client pages and sorts its list; the list is short enough to come whole. */
const paging = {
  page: optional(whole),
  pageSize: optional(whole),
  sortBy: optional(anyText),
  order: optional(anyText),
};

function describeTeam({ formation, reserve }: Player) {
  const chars = [...formation.fighter, ...reserve].filter(({ leader }) => !leader);
  return {
    chars: chars.sort((a, b) => powerOf(b) - powerOf(a)),
    fighters: formation.fighter,
    hasFight: formation.fighter.length <= TEAM && reserve.length ? 1 : 0,
    hasLvUp: 0,
  };
}

function move(player: Player, id: string, isFight: 0 | 1): void {
  const char = findPartner(player, id);
  const { formation, reserve } = player;
  if (Boolean(toNumber(char.isFight)) === Boolean(isFight) || char.leader) throw new Refusal(NOT_FOUND);
  if (isFight && char.city) throw new Refusal(STATIONED);
  if (isFight && formation.fighter.length > TEAM) throw new Refusal(TEAM_FULL);
  char.isFight = isFight;
  const [from, to] = isFight ? [reserve, formation.fighter] : [formation.fighter, reserve];
  from.splice(from.indexOf(char), 1);
  to.push(char);
}

const moveTo = (isFight: 0 | 1) =>
  route({ id: text, ...paging }, (player, { id }) => {
    move(player, id, isFight);
    return describeTeam(player);
  });

export const routes: Routes = {
  'char.charHandler.getNotLeaderByPage': route(paging, describeTeam),
  'char.charHandler.fight': moveTo(1),
  'char.charHandler.unfight': moveTo(0),
  'char.charHandler.getChar4Svr': route({ id: text }, (player, { id }) => ({
    char: findPartner(player, id),
    isUpgrade: 0,
  })),
  'char.charHandler.checkUpdate': route({}, ({ news }) => ({
    skill: { fight: 0, lvUp: news.skill },
    amulet: { fight: 0, lvUp: news.amulet },
    char: { fight: 0, lvUp: news.partner },
  })),
  'char.charHandler.getAmuletVal': route({}, ({ formation }) => ({ val: formation.amulet ? 1 : 0 })),
  'char.charHandler.getAmuletDesp': route({ id: optional(text) }, ({ formation: { amulet } }) => {
    if (!amulet) throw new Refusal(NOT_FOUND);
    return { amulet };
  }),
};
