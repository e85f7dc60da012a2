/*
 * Serves what the client asks for regularly or in passing: the harvest of the cities, the poll for
 * attacks and found gold, the state of upgrades, and the fighters. Some handlers also use the
 * server, either to push messages to the player or to take a preset outcome that goes before the
 * random one.
 */
import { PropId } from '#consts/PropId';
import { attack, presentAttack } from '#standin/server/game/attacks';
import { chance, spread } from '#standin/server/game/chance';
import { harvest, loseRebels } from '#standin/server/game/cities';
import { presentLevel } from '#standin/server/game/exploration';
import { growth } from '#standin/server/game/fighters';
import { describeAll } from '#standin/server/game/homeland';
import { lotteryLevel } from '#standin/server/game/lottery';
import { give } from '#standin/server/game/stock';
import type { Player } from '#standin/server/Player';
import { listOf, number, oneOf, route, text, whole } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';

/** Of an attack at each poll, which comes every two minutes. */
const ATTACK_CHANCE = 0.08;

/** The leader's stats and the combat power, which may be a fraction. */
const stats = {
  lv: whole,
  total: number,
  atk: number,
  hp: number,
  def: number,
  agility: number,
  fortune: number,
  wisdom: number,
};

/** What the player's people find on their own. */
function findGold(player: Player): object {
  // The level reached in exploration sets the size and spread varies it: with a growth of 2.5 and
  // a spread of 1.1 this is 40 * 2.5 * 1.1 = 110. Rounding keeps the gold whole.
  const val = Math.round(40 * growth(presentLevel(player)) * spread(0.3));
  // give answers with a list; one item goes in, so its first entry is the whole find.
  return give(player, { itemId: PropId.GOLD, val })[0];
}

export const routes: Routes = {
  'city.cityHandler.cityRes': route({}, (player, _, server) => {
    // Cities are lost before the harvest, so harvest works on what is left. Each loss is pushed as
    // a message of its own.
    for (const rebels of loseRebels(player)) server.push(player, 'onBetrayed', rebels);
    return harvest(player);
  }),

  'city.cityHandler.autoAtk': route({}, (player, _, server) => {
    const isGuided = Boolean(player.player.newbie);
    // Because of ??, a preset false also counts, and a preset true attacks even a guided player.
    // Without a preset, a guided player is spared before chance is asked. At 0.08, thirty polls
    // bring 2.4 hits on average.
    const isAttacked = server.take('attack') ?? (!isGuided && chance(ATTACK_CHANCE));
    // An attack that is still present is told again instead of starting another, so the opponents
    // are asked for only when a new one begins.
    const defendInfo = presentAttack(player) ?? (isAttacked && attack(player, server.take('opponents')));
    // Gold is found on every poll, attacked or not. Spreading false adds nothing, so defendInfo is
    // absent when there is no attack.
    return { autoExplore: findGold(player), ...(defendInfo && { defendInfo }) };
  }),

  'city.cityHandler.chkUpgarding': route({ type: listOf(oneOf('lottery', 'building')) }, (player, { type }) => ({
    ...(type.includes('lottery') && { lottery: lotteryLevel(player) }),
    ...(type.includes('building') && { building: describeAll(player) }),
  })),

  'char.charHandler.getFighters': route({}, ({ formation }) => ({ fighters: formation.fighter })),
  'char.charHandler.refreshTotal': route(stats, ({ formation }, { total }) => {
    // All the stats are checked on arrival, but only the combat power is kept.
    formation.total = total;
    return {};
  }),
  'char.charHandler.finishDefeatEnemy': route({ defeat: whole }, () => ({})),

  'chat.chatHandler.complain': route({ id: text, reason: text }, () => ({})),
};
