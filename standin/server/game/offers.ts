/*
 * Turns a friend's open offer into a guest in the player's reserve. The offer is used up, and the
 * client hears of the guest by a push once he is in the reserve.
 */
import { toNumber } from '#rules/toNumber';
import { leaderOf } from '#standin/server/game/experience';
import { createCharacter } from '#standin/server/game/fighters';
import { findRival } from '#standin/server/game/rivals';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import type { StandInServer } from '#standin/server/StandInServer';
import { stateOf } from '#standin/server/stateOf';

const LAPSED = 29030;

/** Partners whom friends would lend. */
export const OFFERS = [{ id: 'rival-2', char: '102040' }];
const offersOf = stateOf(() => ({ open: [...OFFERS] }));

/** The friend's partner comes for a day. */
export function acceptPartner(player: Player, id: string, char: string, server: StandInServer): void {
  const state = offersOf(player);
  const { name } = findRival(player, id);
  const offer = state.open.find((one) => one.id === id && one.char === char);
  if (!offer) throw new Refusal(LAPSED, { name });
  // A shorter list replaces the old one, so OFFERS stays whole and a repeated request is refused
  // as lapsed.
  state.open = state.open.filter((one) => one !== offer);
  const guest = {
    ...createCharacter(char, toNumber(leaderOf(player)?.lv, 1), 4),
    externalSourceType: 'friend',
    externalOwnerName: name,
    externalOwnerPlayerId: id,
    externalReferenceId: `loan-${id}`,
    isAssign: 1,
  };
  player.reserve.push(guest);
  server.push(player, 'onAssign', { id: guest.id });
}
