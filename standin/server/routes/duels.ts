/*
 * Covers the player's dealings with others: challenges with the theft that may follow, defence
 * with the raid that may follow, the arena, the crusade and the cards of other players. A fight is
 * opened by a request that checks it and returns the opponent's fighters, and a later request
 * reports whether it was won or lost. The fight itself is not worked out here; the handlers act on
 * the outcome that the client names by its choice of request. Rivals are found again by id for
 * each request.
 */
import { ChallengeType } from '#consts/ChallengeType';
import { TaskType } from '#consts/TaskType';
import { checkTickets, endArena, offerOpponents, ranking } from '#standin/server/game/arena';
import { checkAttack, repelAttack, yieldTo } from '#standin/server/game/attacks';
import { belongingsOf } from '#standin/server/game/belongings';
import { loseChallenge, offerChallenges, openChallenge, winChallenge } from '#standin/server/game/challenges';
import { cityMap } from '#standin/server/game/cities';
import { beatCrusadeBoss, crusadeBosses, endCrusade } from '#standin/server/game/crusade';
import { someExperience } from '#standin/server/game/experience';
import { isBlocked, isFriend } from '#standin/server/game/friends';
import { lootOf, takeLoot } from '#standin/server/game/loot';
import { findRival, summarise, teamPower, totalOf } from '#standin/server/game/rivals';
import { promote } from '#standin/server/game/tasks';
import type { Player } from '#standin/server/Player';
import { oneOf, optional, route, text } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';
import type { StandInServer } from '#standin/server/StandInServer';

const someone = { id: text };
/**
 * A city is needed as well as the rival for attacks and for taking loot; both checks must pass.
 */
const attackOn = { ...someone, city: text };

/** The fighters of another player, or those that a test has put in their place. */
function fightersOf(player: Player, id: string, server: StandInServer) {
  // With preset opponents findRival is not called, so the id then plays no part.
  const chars = server.take('opponents') ?? findRival(player, id).chars;
  // If the sum from totalOf is 0, as it may be for fighters without totals, teamPower supplies the
  // figure instead.
  return { chars, total: totalOf(chars) || teamPower(chars) };
}

/**
 * Theft and raid both end here, as challengeBonus and defendPassBonus. What may be taken from this
 * city is for takeLoot to decide, and a preset shield is passed to it.
 */
function loot(player: Player, id: string, city: string, server: StandInServer): object {
  return { bonus: takeLoot(player, id, city, server.take('shield')) };
}

export const routes: Routes = {
  'city.cityHandler.challengeOppos': route({}, (player) => ({ chars: offerChallenges(player).map(summarise) })),
  'city.cityHandler.challengeInfo': route(
    { ...someone, type: optional(oneOf(...Object.values(ChallengeType))) },
    (player, { id, type = ChallengeType.DAILY }, server) => {
      // Opens the challenge before the fighters are fetched, so a challenge that throws shows no
      // opponent. A request without a type counts as DAILY.
      openChallenge(player, id, type);
      return fightersOf(player, id, server);
    },
  ),
  'city.cityHandler.challengePass': route(someone, (player, { id }) => ({ cities: winChallenge(player, id) })),
  'city.cityHandler.challengeFail': route(someone, (player, { id }) => {
    loseChallenge(player, id);
    return {};
  }),
  'clan.clanHandler.sparInfo': route({ targetPlayerId: text }, (player, { targetPlayerId }, server) => ({
    data: fightersOf(player, targetPlayerId, server),
  })),

  // ---- Theft after a challenge, raid after a defence
  'city.cityHandler.stealInfo': route(someone, (player, { id }) => ({
    target: summarise(findRival(player, id)),
    cities: lootOf(player, id),
    map: cityMap(player),
  })),
  'city.cityHandler.challengeBonus': route(attackOn, (player, { id, city }, server) => loot(player, id, city, server)),
  'city.cityHandler.robInfo': route(someone, (player, { id }) => ({
    target: summarise(findRival(player, id)),
    map: cityMap(player),
  })),
  'city.cityHandler.defendPassBonus': route(attackOn, (player, { id, city }, server) => loot(player, id, city, server)),

  // ---- Attacks on the player's cities
  'city.cityHandler.defendFight': route(attackOn, (player, { id, city }) => {
    // The result is not used, so an attack that does not fit can be turned down only by a throw;
    // the empty answer lets the fight begin.
    checkAttack(player, id, city);
    return {};
  }),
  'city.cityHandler.defendSurrender': route(attackOn, (player, { id, city }) => yieldTo(player, id, city)),
  'city.cityHandler.defendPass': route(attackOn, (player, { id, city }) => ({ cities: repelAttack(player, id, city) })),
  'city.cityHandler.defendFail': route(attackOn, (player, { id, city }) => yieldTo(player, id, city)),

  // ---- The arena
  'city.cityHandler.arenaInfo': route({}, ranking),
  'city.cityHandler.getOppo': route({}, (player) => ({ oppo: offerOpponents(player).map(summarise) })),
  'char.charHandler.getOppo': route(someone, (player, { id }, server) => {
    // Comes first so that a player whose tickets do not pass gets no fighters. The entry is
    // settled later, in endArena.
    checkTickets(player);
    return fightersOf(player, id, server);
  }),
  'char.charHandler.areanBonus': route(someone, (player, { id }, server) => {
    const bonus = endArena(player, id, true);
    // Follows endArena, so a fight that could not be ended does not count for the task.
    promote(player, TaskType.ARENA, server);
    return { bonus };
  }),
  'char.charHandler.areanFail': route(someone, (player, { id }, server) => {
    // A lost fight also counts for the arena task; the differences are the false given here and
    // the answer without a bonus.
    endArena(player, id, false);
    promote(player, TaskType.ARENA, server);
    return {};
  }),

  // ---- The crusade
  'city.cityHandler.bossInfo': route({}, (player) => ({ boss: crusadeBosses(player) })),
  'city.cityHandler.bossPass': route({}, (player) => {
    beatCrusadeBoss(player);
    return {};
  }),
  'city.cityHandler.crusadePass': route({}, (player) => ({ bonus: endCrusade(player) })),

  // ---- Cards of other players
  'char.charHandler.getSimpleInfo': route(someone, (player, { id }) => {
    // The card shows only the first fighter, with the rival's name beside it.
    const { name, lv, chars } = findRival(player, id);
    // The fighter is copied before exp is set, so the rival's own data stay as they are. The
    // experience is made up from the rival's level and replaces any that the fighter has.
    return { char: { ...chars[0], exp: someExperience(lv) }, name };
  }),
  'char.charHandler.getSocialInfo': route(someone, (player, { id }) => {
    const rival = findRival(player, id);
    const { name, total, chars, lv } = rival;
    // The whole rival is passed, not only the id, so the belongings are worked out from the same
    // record as the rest of the card.
    const { equipment, amulet, buffs } = belongingsOf(player, rival);
    // The first fighter is the leader and the others form the team: of four, three remain. With a
    // single fighter the team is an empty list.
    const [first, ...team] = chars;
    const leader = { ...first, exp: someExperience(lv), equipment };
    // Both marks are sent as 1 or 0, not as true or false.
    const [friend, black] = [Number(isFriend(player, id)), Number(isBlocked(player, id))];
    // online is a constant 1, so a rival is shown as present at all times.
    return { char: { name, cultLv: lv, friend, black, online: 1, leader, amulet, team, buffs, total } };
  }),
};
