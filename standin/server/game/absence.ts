/*
 * Turns the time since a player's last request into gains, books them at once and leaves a summary
 * in offlineBonus. Cultivation and homeland catch up on every call; the other gains need a leader
 * and at least 5 minutes.
 */
import { PropId } from '#consts/PropId';
import { toNumber } from '#rules/toNumber';
import { clock } from '#standin/server/clock';
import { practise } from '#standin/server/game/cultivation';
import { addExperience, experienceOf, leaderOf } from '#standin/server/game/experience';
import { cityLevel, explorationOf } from '#standin/server/game/exploration';
import { growth } from '#standin/server/game/fighters';
import { catchUp } from '#standin/server/game/homeland';
import { give } from '#standin/server/game/stock';
import type { Player } from '#standin/server/Player';

const LEAST_MINUTES = 5;
const MOST_MINUTES = 12 * 60;
const HERB = '705101';

/** Gives the player what his people have found while he was away, and keeps it to be shown. */
export function creditAbsence(player: Player): void {
  // A player without a lastSeen counts as away for 0 minutes.
  const { lastSeen = clock.now() } = player;
  // An absence of 20 hours counts as 720 minutes, which brings 72 lottery and 12 herbs.
  const minutes = Math.min(MOST_MINUTES, Math.floor((clock.now() - lastSeen) / 60_000));
  // Renewed even when the break is too short, so two breaks of 4 minutes don't add up to one of 8.
  player.lastSeen = clock.now();
  const cultivationExp = practise(player);
  catchUp(player);
  const leader = leaderOf(player);
  if (minutes < LEAST_MINUTES || !leader) return;
  const lv = toNumber(leader.lv, 1);
  const exp = Math.ceil(experienceOf(lv) * minutes * 0.5);
  const gold = Math.ceil(8 * minutes * growth(cityLevel(player, explorationOf(player).city)));
  const lottery = Math.floor(minutes / 10);
  const items = [{ itemId: HERB, val: Math.ceil(minutes / 60), quality: 1 }];
  addExperience(leader, exp);
  give(player, { itemId: PropId.GOLD, val: gold }, { itemId: PropId.LOTTERY, val: lottery }, ...items);
  player.offlineBonus = { cultivationExp, exp, gold, lottery, items };
}
