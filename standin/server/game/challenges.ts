/*
 * Limits the challenges between a player and his rivals by a daily count and by a set of those
 * beaten today. The count lives in player.news, the set in the state here, and dayOf renews both
 * when the day has changed. openChallenge checks before the fight; winChallenge or loseChallenge
 * settles it afterwards, and a win also opens the loser's cities for loot.
 */
import { ChallengeType } from '#consts/ChallengeType';
import { today } from '#standin/server/clock';
import { pickSome } from '#standin/server/game/chance';
import { earn } from '#standin/server/game/experience';
import { openLoot } from '#standin/server/game/loot';
import { findRival, meetRivals, type Rival } from '#standin/server/game/rivals';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

const BEATEN_TODAY = 34002;
const NONE_LEFT = 34003;
const DAILY = 3;
const OFFERS = 5;

interface Challenges {
  day: number;
  beaten: Set<string>;
}

/**
 * Begins with today's date, so the count that the player brings along stands until the day
 * changes.
 */
const challengesOf = stateOf((): Challenges => ({ day: today(), beaten: new Set() }));

function dayOf(player: Player): Challenges {
  const state = challengesOf(player);
  if (state.day !== today()) {
    state.day = today();
    state.beaten.clear();
    player.news.challenge = DAILY;
  }
  return state;
}

export function challengesLeft(player: Player): { challenge: number; shield: number } {
  // Called for its effect: it may refill the count that is read next.
  dayOf(player);
  const { challenge, shield } = player.news;
  return { challenge, shield };
}

export function offerChallenges(player: Player): Rival[] {
  return pickSome(meetRivals(player), OFFERS).sort((a, b) => a.total - b.total);
}

export function openChallenge(player: Player, id: string, type: ChallengeType): void {
  const { beaten } = dayOf(player);
  // Other types pass without a daily challenge left, but not against somebody beaten today.
  if (type === ChallengeType.DAILY && !player.news.challenge) throw new Refusal(NONE_LEFT);
  if (beaten.has(id)) throw new Refusal(BEATEN_TODAY);
}

/** Gives the loser's cities of which the player may rob one. */
export function winChallenge(player: Player, id: string): string[] {
  const { beaten } = dayOf(player);
  // Checked before loseChallenge, so a win reported twice doesn't cost a second challenge.
  if (beaten.has(id)) throw new Refusal(BEATEN_TODAY);
  loseChallenge(player, id);
  beaten.add(id);
  earn(player, findRival(player, id).lv, 3);
  return openLoot(player, id);
}

export function loseChallenge(player: Player, id: string): void {
  findRival(player, id);
  player.news.challenge = Math.max(0, player.news.challenge - 1);
}
