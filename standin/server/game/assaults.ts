import { readFileSync } from 'node:fs';
import { GlobalCfg } from '#consts/GlobalCfg';
import { OnboardingStage } from '#consts/OnboardingStage';
import { PropId } from '#consts/PropId';
import type { CharRecord } from '#model/CharRecord';
import { clock } from '#standin/server/clock';
import { chance, pick, pickSome, whole } from '#standin/server/game/chance';
import { capture, isReachable, owns } from '#standin/server/game/cities';
import { earn } from '#standin/server/game/experience';
import { cityLevel } from '#standin/server/game/exploration';
import { growth } from '#standin/server/game/fighters';
import { createOpponents, totalOf } from '#standin/server/game/rivals';
import { type Amount, give } from '#standin/server/game/stock';
import { rankOf } from '#standin/server/game/worldMap';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';
import { partners } from '#tools/tables/partners';

const NOT_NOW = 25001;
const JUST_FOUGHT = 33018;
const NOT_NEXT = 33019;

const START = GlobalCfg.PLAYER_CITY_ID;
const REST_MS = 60_000;
/** The power of the defenders of a city that begins at the first level, and of those of the first battle. */
const DEFENCE = 5600;
const FIRST_DEFENCE = 2800;

/** Leaders stand in the same catalogue, with ids of their own. */
const people = Object.keys(partners()).filter((id) => id < '102800');

interface Line {
  side: string;
  avatar: string;
}

const stories: Record<string, Line[]> = JSON.parse(readFileSync('resource/assets/lang/sc/gameDrama_sc.json', 'utf8'));

/** Who speaks for the city in its story also leads its defence. */
function lordOf(city: string): string | undefined {
  const lines = Object.entries(stories).flatMap(([key, story]) => (key.startsWith(`${city}_assault`) ? story : []));
  return lines.find(({ side, avatar }) => side === 'right' && people.includes(avatar))?.avatar;
}

interface Campaign {
  defenders: Record<string, CharRecord[]>;
  /** Cities that have beaten the player back, and when he may come again. */
  restsUntil: Record<string, number>;
}

const campaignOf = stateOf((): Campaign => ({ defenders: {}, restsUntil: {} }));

/** Mostly one of them is marked as the leader, but not always. */
function createDefenders(player: Player, city: string, lv: number, count: number, power: number): CharRecord[] {
  const lord = lordOf(city) ?? pick(people);
  const others = pickSome(
    people.filter((itemId) => itemId !== lord),
    count - 1,
  );
  const chars = createOpponents(player, [lord, ...others], Math.max(1, Math.round(lv)), power);
  if (chance(0.2)) chars[0].leader = 0;
  return chars;
}

function defendersOf(player: Player, city: string): CharRecord[] {
  const rank = rankOf(city);
  const lv = cityLevel(player, city) + Math.min(3, 0.8 * rank);
  const count = Math.min(4, 2 + Math.floor(rank / 8) + whole(0, 1));
  return (campaignOf(player).defenders[city] ??= createDefenders(player, city, lv, count, DEFENCE * growth(lv)));
}

function prizeOf(player: Player, city: string): Amount[] {
  const by = growth(cityLevel(player, city));
  return [
    { itemId: PropId.GOLD, val: Math.round(1500 * by), quality: 2 },
    { itemId: PropId.LOTTERY, val: 15, quality: 3 },
    { itemId: PropId.WOOD, val: Math.round(200 * by), quality: 1 },
    { itemId: PropId.CREW, val: 2, quality: 3 },
  ];
}

/** Who waits in the city, and what it is worth. */
export function scout(player: Player, city: string, given?: CharRecord[]): object {
  const campaign = campaignOf(player);
  // Whoever skips the staged beginning fights for the start city here.
  if (owns(player, city) && city !== START) throw new Refusal(NOT_NOW);
  if ((campaign.restsUntil[city] ?? 0) > clock.now()) throw new Refusal(JUST_FOUGHT, { city });
  if (given) campaign.defenders[city] = given;
  const chars = defendersOf(player, city);
  return { chars, bonus: prizeOf(player, city), winRate: '', toPower: totalOf(chars) };
}

export function winCity(player: Player, city: string): Amount[] {
  const { defenders } = campaignOf(player);
  if (!isReachable(player, city) && city !== START) throw new Refusal(NOT_NEXT);
  if (!defenders[city]) throw new Refusal(NOT_NOW);
  delete defenders[city];
  if (!owns(player, city)) capture(player, city);
  earn(player, cityLevel(player, city), 5);
  return give(player, ...prizeOf(player, city));
}

export function loseAssault(player: Player, city: string): void {
  campaignOf(player).restsUntil[city] = clock.now() + REST_MS;
}

// ---- The first assault of a new player

const firstBattle = ({ id }: Player) => `assault-${id}`;

/** It may be asked for again, also after it has been settled. */
export function firstAssault(player: Player, given?: CharRecord[]): object {
  const { onboardingStage } = player;
  if (onboardingStage === OnboardingStage.NEED_FIRST_EXPLORE) {
    return { settled: true, result: { onboardingStage }, city: START };
  }
  if (onboardingStage !== OnboardingStage.NEED_FIRST_ASSAULT) throw new Refusal(NOT_NOW);
  const { defenders } = campaignOf(player);
  const chars = (defenders[START] = given ?? defenders[START] ?? createDefenders(player, START, 1, 2, FIRST_DEFENCE));
  return { city: START, chars, battleId: firstBattle(player) };
}

/** Won or lost, the first exploration follows. */
export function settleFirstAssault(player: Player, battleId: string, result: 'win' | 'loss'): object {
  if (battleId !== firstBattle(player)) throw new Refusal(NOT_NOW);
  if (player.onboardingStage === OnboardingStage.NEED_FIRST_ASSAULT) {
    player.onboardingStage = OnboardingStage.NEED_FIRST_EXPLORE;
    if (result === 'win') earn(player, 1, 3);
  }
  return { battleId, onboardingStage: player.onboardingStage, bonus: [] };
}
