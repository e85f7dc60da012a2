import { randomBytes } from 'node:crypto';
import { GlobalCfg } from '#consts/GlobalCfg';
import { OnboardingStage } from '#consts/OnboardingStage';
import { PropId } from '#consts/PropId';
import type { CharRecord } from '#model/CharRecord';
import { chance, spread, whole } from '#standin/server/game/chance';
import { ownCity, owns } from '#standin/server/game/cities';
import { earn } from '#standin/server/game/experience';
import { growth } from '#standin/server/game/fighters';
import { findHerbs, herbsIn } from '#standin/server/game/herbs';
import { createBoss, createMonster } from '#standin/server/game/monsters';
import { type Amount, give } from '#standin/server/game/stock';
import { rankOf } from '#standin/server/game/worldMap';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

const NOT_ALLOWED = 10001;
const NOT_READY = 10002;
const NEXT_LAYER = 27001;
const CITY_PASSED = 27002;
const CAVE_USED = 37001;
const NO_CAVE = 37002;

const LAYERS = 10;
/** The round that ends with the boss. */
const LAST_ROUND = 10;
/** The guide goes on from the window that only the end of a city opens. */
const GUIDED_BOSSES = 2;
const GUIDED_SHARE = 0.85;

const LEVELS = { rank: 1.2, layer: 0.55, round: 0.03 };
const ROUNDS_PER_FAMILY = 3;
const CAVE_CHANCE = 0.07;
const SOUL_CHANCE = 0.45;

type NextWave = CharRecord[] | 'cave';

interface Path {
  layer: number;
  /** How often the player has come to the end of the city: each time it begins anew and stronger. */
  tour: number;
}

/** Where a player is on his way through the cities. */
interface Exploration {
  city: string;
  paths: Record<string, Path>;
  round: number;
  token: string;
  /** Enemies of the present wave whose drop hasn't been fetched. */
  drops: number;
  facesBoss: boolean;
  bossesBeaten: number;
  cave: 'none' | 'offered' | 'used';
}

export const explorationOf = stateOf(
  (): Exploration => ({
    city: GlobalCfg.PLAYER_CITY_ID,
    paths: {},
    round: 1,
    token: '',
    drops: 0,
    facesBoss: false,
    bossesBeaten: 0,
    cave: 'none',
  }),
);

function pathOf(player: Player, city = explorationOf(player).city): Path {
  return (explorationOf(player).paths[city] ??= { layer: 1, tour: 0 });
}

/** The level at which a city begins for the player. */
export function cityLevel({ worldLv }: Player, city: string): number {
  return worldLv + LEVELS.rank * rankOf(city);
}

/** The level of what the player meets now. */
export function presentLevel(player: Player): number {
  const { city, round } = explorationOf(player);
  const { layer, tour } = pathOf(player);
  return cityLevel(player, city) + LEVELS.layer * (LAYERS * tour + layer - 1) + LEVELS.round * (round - 1);
}

/** The level of his enemies. Whoever is still guided has an easier time. */
function enemyLevel(player: Player): number {
  return presentLevel(player) * (player.player.newbie ? GUIDED_SHARE : 1);
}

/** Where he has explored last, if it is still his. */
export function lastCity(player: Player): string {
  const { city } = explorationOf(player);
  return owns(player, city) ? city : GlobalCfg.PLAYER_CITY_ID;
}

/** Starts a visit, which goes on at the round that the player had reached. */
export function startExploration(player: Player, city: string, given?: NextWave): object {
  ownCity(player, city);
  const state = explorationOf(player);
  if (city !== state.city) state.round = 1;
  Object.assign(state, { city, token: randomBytes(16).toString('hex'), facesBoss: false, cave: 'none' });
  state.round = Math.min(state.round, LAST_ROUND);
  const { layer } = pathOf(player);
  const monsters = Array.isArray(given) ? given : createWave(player);
  state.drops = monsters.length;
  return { city, layer: LAYERS, curLayer: layer, round: state.round, monsters, exploreToken: state.token };
}

export function checkToken(player: Player, token: string): void {
  if (!token || explorationOf(player).token !== token) throw new Refusal(NOT_READY);
}

function checkCity(player: Player, city: string): void {
  if (explorationOf(player).city !== city) throw new Refusal(NOT_READY);
}

function createWave(player: Player): CharRecord[] {
  const { city, round } = explorationOf(player);
  const size = round < 4 ? 2 : round < 8 ? 3 : 4;
  // The boss has those of his own family around him.
  const family = rankOf(city) + pathOf(player).layer + Math.floor((LAST_ROUND - round) / ROUNDS_PER_FAMILY);
  return Array.from({ length: size }, () => createMonster(family + whole(0, 1), enemyLevel(player), size));
}

/** Notes how a wave has ended. */
export function endRound(player: Player, city: string, isWin: boolean): object {
  checkCity(player, city);
  const state = explorationOf(player);
  state.facesBoss = false;
  if (isWin) earn(player, presentLevel(player));
  state.round = isWin ? state.round + 1 : 1;
  return {};
}

/** The next wave; now and then a cave in its place. */
export function nextWave(player: Player, city: string, skipsCave: boolean, given?: NextWave): object {
  checkCity(player, city);
  const state = explorationOf(player);
  if (state.round >= LAST_ROUND) throw new Refusal(NOT_ALLOWED);
  const isGuided = Boolean(player.player.newbie);
  if (!skipsCave && (given === 'cave' || (!given && !isGuided && chance(CAVE_CHANCE)))) {
    state.cave = 'offered';
    return { gather: true, gathers: [] };
  }
  const monsters = Array.isArray(given) ? given : createWave(player);
  state.drops = monsters.length;
  return { gather: false, monsters };
}

/** What the cave holds; it can be searched once. */
export function searchCave(player: Player, city: string): Amount[] {
  const state = explorationOf(player);
  if (state.city !== city || state.cave === 'none') throw new Refusal(NO_CAVE);
  if (state.cave === 'used') throw new Refusal(CAVE_USED);
  state.cave = 'used';
  const lv = presentLevel(player);
  const [needed, other] = findHerbs(player, city);
  return give(
    player,
    { itemId: needed, val: whole(2, 5), quality: 2 },
    { itemId: other, val: whole(1, 2), quality: 3 },
    { itemId: PropId.GOLD, val: Math.round(120 * growth(lv) * spread(0.3)), quality: 1 },
    { itemId: PropId.LOTTERY, val: whole(2, 6), quality: 2 },
  );
}

export function callBoss(player: Player, city: string, given?: CharRecord[]): CharRecord[] {
  checkCity(player, city);
  const state = explorationOf(player);
  if (state.round < LAST_ROUND) throw new Refusal(NOT_ALLOWED);
  state.facesBoss = true;
  return given ?? [createBoss(rankOf(city) + pathOf(player).layer, enemyLevel(player))];
}

/** Opens what lies behind the beaten boss. */
export function beatBoss(player: Player): { code: number; bonus: Amount[] } {
  const state = explorationOf(player);
  if (!state.facesBoss) throw new Refusal(NOT_READY);
  const lv = presentLevel(player);
  const path = pathOf(player);
  const isLast = path.layer === LAYERS;
  Object.assign(state, { facesBoss: false, round: 1 });
  Object.assign(path, isLast ? { layer: 1, tour: path.tour + 1 } : { layer: path.layer + 1 });
  const isGuided = Boolean(player.player.newbie) && state.bossesBeaten < GUIDED_BOSSES;
  state.bossesBeaten++;
  earn(player, lv, 3);
  const bonus = give(
    player,
    { itemId: PropId.GOLD, val: Math.round(180 * growth(lv) * spread(0.1)), quality: 1 },
    { itemId: PropId.LOTTERY, val: isLast ? 20 : 5, quality: 2 },
    ...(isLast ? [{ itemId: PropId.DIAMOND, val: 50, quality: 4 }] : []),
  );
  return { code: isLast || isGuided ? CITY_PASSED : NEXT_LAYER, bonus };
}

/** What a beaten enemy leaves. */
export function fetchDrop(player: Player, city: string, layer: number): Amount {
  const state = explorationOf(player);
  checkCity(player, city);
  if (!state.drops || layer !== pathOf(player).layer) throw new Refusal(NOT_READY);
  state.drops--;
  const [drop] = chance(SOUL_CHANCE)
    ? give(player, { itemId: PropId.LOTTERY, val: 1 })
    : give(player, { itemId: PropId.GOLD, val: Math.ceil(9 * growth(presentLevel(player)) * spread(0.3)) });
  return drop;
}

/** What an exploration of the city may bring, for its card. */
export function findsIn(player: Player, city: string): Amount[] {
  const gold = Math.round(9 * growth(cityLevel(player, city)));
  return [
    { itemId: PropId.GOLD, val: gold, quality: 1 },
    { itemId: PropId.LOTTERY, val: 1, quality: 2 },
    { itemId: herbsIn(player, city)[0], val: 1, quality: 2 },
  ];
}

// ---- The first exploration of a new player

const firstBattle = ({ id }: Player) => `first-${id}`;

/** A client that has missed the confirmation begins here again. */
export function startFirstExploration(player: Player, city: string): object {
  const { NEED_FIRST_EXPLORE, COMPLETE } = OnboardingStage;
  if (![NEED_FIRST_EXPLORE, COMPLETE].some((stage) => stage === player.onboardingStage)) throw new Refusal(NOT_ALLOWED);
  return { ...startExploration(player, city), battleId: firstBattle(player) };
}

export function confirmFirstExploration(player: Player, battleId: string): object {
  if (battleId !== firstBattle(player)) throw new Refusal(NOT_ALLOWED);
  Object.assign(player, { onboardingStage: OnboardingStage.COMPLETE, recruit: false });
  return { onboardingStage: player.onboardingStage };
}
