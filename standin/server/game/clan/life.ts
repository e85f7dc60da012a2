/*
 * Plays the turns a clan has missed since its last visit. live turns elapsed time into a number of
 * ten-minute turns and hands each to act, where the turn number alone picks the member and the
 * kind of deed: listing goods, a task, a purchase or a newcomer. The turn counter and the time
 * mark belong to the clan, so they go on from one call to the next.
 */
import { ClanRole } from '#consts/ClanRole';
import { EntityType } from '#consts/EntityType';
import { clock } from '#standin/server/clock';
import { type Clan, clanOf, enter, removeMember, worldOf } from '#standin/server/game/clan/clans';
import { record } from '#standin/server/game/clan/events';
import { priceOf } from '#standin/server/game/clan/goods';
import { actAsMember } from '#standin/server/game/clan/tasks';
import { buyAsMember, consign, isCrowded } from '#standin/server/game/clan/warehouse';
import type { Player } from '#standin/server/Player';
import { stateOf } from '#standin/server/stateOf';

const PAUSE_MS = 10 * 60_000;
/** Nobody catches up on more than half a day. */
const MOST = 72;

/** It begins when the last one has come. */
const lifeOf = stateOf(({ members }: Clan) => ({ turn: 0, until: members.at(-1)!.joinedAt }));

/** What the others have done in the player's clan since he last looked: every ten minutes one of them does something. */
export function live(player: Player): void {
  const clan = clanOf(player);
  if (!clan) return;
  const life = lifeOf(clan);
  const passed = Math.floor((clock.now() - life.until) / PAUSE_MS);
  if (passed <= 0) return;
  // Moves on by whole pauses, so a remainder counts next time: 25 minutes give 2 turns and leave 5
  // over. Turns beyond MOST are skipped here too and not made up later.
  life.until += passed * PAUSE_MS;
  for (let count = Math.min(passed, MOST); count > 0; count--) act(player, clan, life.turn++);
}

function act(player: Player, clan: Clan, turn: number): void {
  const others = clan.members.filter(({ id }) => id !== player.id);
  // With nobody else in the clan this is undefined, and the turn goes to welcome.
  const member = others[turn % Math.max(1, others.length)]?.id;
  if (!member || turn % 4 === 3) welcome(player, clan);
  else if (turn % 4 === 0) {
    if (isCrowded(clan)) return;
    // The turn is a multiple of 4 here, so turn / 4 is whole: turn 8 lists item 705109 in quality
    // 3, four pieces.
    const good = { type: EntityType.HERB, itemId: String(705101 + (turn % 40)), quality: 1 + ((turn / 4) % 4) };
    const quantity = 2 + (turn % 6);
    consign(clan, member, good, quantity);
    const { type: itemType, itemId, quality } = good;
    const expectedContribution = priceOf(good) * quantity;
    record(clan, member, 'WarehouseListed', { itemType, itemId, quality, quantity, expectedContribution });
  } else if (turn % 4 === 1) actAsMember(player, clan, member, turn);
  else buyAsMember(player, clan, member);
}

/** Somebody comes over from another clan. */
function welcome(player: Player, clan: Clan): void {
  if (clan.members.length >= clan.limit) return;
  for (const other of worldOf(player).clans) {
    // Takes plain members, so no other clan loses its leader or an elder this way.
    const newcomer = other !== clan && other.members.find(({ role }) => role === ClanRole.MEMBER);
    if (!newcomer) continue;
    removeMember(other, newcomer.id);
    enter(clan, newcomer.id);
    record(clan, newcomer.id, 'MemberJoined');
    return;
  }
}
