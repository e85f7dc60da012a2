/*
 * Lends partners between the members of a clan. A list of listings is kept for the clan; borrow
 * puts a copy of a listing's character into the player's reserve, while share lists the player's
 * own and marks them with clanShared. The link from a borrowed copy back to its listing is
 * externalReferenceId, by which listings he already holds are hidden from him. endLoans clears
 * both directions when he leaves.
 */
import type { CharRecord } from '#model/CharRecord';
import { toNumber } from '#rules/toNumber';
import { type Clan, describePerson, requireClan } from '#standin/server/game/clan/clans';
import { createCharacter, createSkill, powerOf } from '#standin/server/game/fighters';
import { isBorrowed, isFree } from '#standin/server/game/lending';
import { dismiss, partnersOf } from '#standin/server/game/partners';
import { findPartner } from '#standin/server/game/stations';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

const [CHANGED, HAS_ONE, TOO_MANY, NOT_FREE, NOT_HIS, IS_LENT] = [39022, 39023, 39024, 39025, 39026, 39027];
const MOST_SHARED = 4;
const SOURCE = 'clan';

interface Listing {
  listingId: string;
  ownerId: string;
  /**
   * For what the player shares, this is the record findPartner gave, which is how recycle can
   * clear its clanShared mark.
   */
  char: CharRecord;
}

/** Everybody else has brought one partner with him. */
const listingsOf = stateOf(({ members }: Clan): Listing[] =>
  members
    .filter(({ id }) => id.startsWith('rival-'))
    .map(({ id }) => {
      // The number fixes the whole partner: rival-3 brings character 102022 at level 69, with a
      // second skill whose id is 4 above that of the first.
      const number = Number(id.slice('rival-'.length));
      const lv = 72 - number;
      const char = createCharacter(String(102_001 + ((number * 7) % 66)), lv, 3 + ((number * 5) % 7));
      char.skills!.push(createSkill(String(Number(char.skills![0].itemId) + 1 + (number % 5)), lv, 2));
      return { listingId: `listing-${number}`, ownerId: id, char };
    }),
);

const borrowedBy = (player: Player, { listingId }: Listing): boolean =>
  partnersOf(player).some(({ externalReferenceId }) => externalReferenceId === listingId);

export function listShared(player: Player, type: string, mine: boolean): object {
  const { clan } = requireClan(player);
  // Listings whose owner is no longer in the clan may still be in the list; they are left out
  // here.
  const shown = listingsOf(clan).filter(
    (listing) =>
      clan.members.some(({ id }) => id === listing.ownerId) &&
      (!type || listing.char.type === type) &&
      (!mine || listing.ownerId === player.id) &&
      !borrowedBy(player, listing),
  );
  const items = shown.map(({ listingId, ownerId, char }) => ({
    ...char,
    listingId,
    isMine: ownerId === player.id,
    ownerName: describePerson(player, ownerId).playerName,
    total: powerOf(char),
  }));
  // One is enough to look for, since borrow refuses a second.
  const held = partnersOf(player).find(isBorrowed);
  return { items, external: held ? { ...held, ownerName: held.externalOwnerName } : null };
}

export function listShareable(player: Player, type: string): object {
  const items = partnersOf(player).filter((char) => isFree(char) && (!type || char.type === type));
  return { items, remaining: MOST_SHARED - countShared(player) };
}

const countShared = (player: Player): number => partnersOf(player).filter(({ clanShared }) => clanShared).length;

function findListing(player: Player, id: string): Listing {
  const listing = listingsOf(requireClan(player).clan).find(({ listingId }) => listingId === id);
  // What he has already borrowed counts as gone, so asking for it again gives CHANGED and not
  // HAS_ONE.
  if (!listing || borrowedBy(player, listing)) throw new Refusal(CHANGED);
  return listing;
}

export function borrow(player: Player, id: string): void {
  const { listingId, ownerId, char } = findListing(player, id);
  if (ownerId === player.id) throw new Refusal(CHANGED);
  if (partnersOf(player).some(isBorrowed)) throw new Refusal(HAS_ONE);
  // A deep copy, so changes to the borrowed partner, nested skills included, don't reach the
  // listing.
  player.reserve.push({
    ...structuredClone(char),
    isFight: 0,
    isAssign: 1,
    externalSourceType: SOURCE,
    externalOwnerName: describePerson(player, ownerId).playerName,
    externalOwnerPlayerId: ownerId,
    externalReferenceId: listingId,
  });
}

export function recycle(player: Player, id: string): void {
  const listing = findListing(player, id);
  if (listing.ownerId !== player.id) throw new Refusal(NOT_HIS);
  if (toNumber(listing.char.isAssign)) throw new Refusal(IS_LENT);
  const listings = listingsOf(requireClan(player).clan);
  // indexOf compares by identity, which works because findListing returns an element of this same
  // array.
  listings.splice(listings.indexOf(listing), 1);
  listing.char.clanShared = false;
}

export function share(player: Player, ids: string[]): void {
  const listings = listingsOf(requireClan(player).clan);
  // Ids given twice count once; otherwise one partner could fill two of the four places.
  const chars = [...new Set(ids)].map((id) => findPartner(player, id));
  // Both checks come before the first mark, so a refused call shares nothing. With 2 shared
  // already, 3 more make 5 and are refused.
  if (countShared(player) + chars.length > MOST_SHARED) throw new Refusal(TOO_MANY);
  if (!chars.length || !chars.every(isFree)) throw new Refusal(NOT_FREE);
  for (const char of chars) {
    char.clanShared = true;
    listings.unshift({ listingId: `listing-${char.id}`, ownerId: player.id, char });
  }
}

/** He has left the clan: whoever was lent goes home, in either direction. */
export function endLoans(player: Player, clan: Clan): void {
  for (const char of partnersOf(player)) {
    if (char.externalSourceType === SOURCE) dismiss(player, char);
    char.clanShared = false;
  }
  const listings = listingsOf(clan);
  // Refills the same array, because the clan's state holds on to it and a new one would not be
  // seen. The filter runs before splice empties the list.
  listings.splice(0, listings.length, ...listings.filter(({ ownerId }) => ownerId !== player.id));
}
