/*
 * Walks through lending in both directions on a fresh client that has joined a clan: borrowing,
 * sharing, taking back, and finally banishment, which has to undo all of it.
 */
import { beforeEach, expect, test } from 'vitest';
import { banishPlayer } from '#standin/server/game/clan/members';
import { isBorrowed } from '#standin/server/game/lending';
import { partnersOf } from '#standin/server/game/partners';
import { readyPlayers } from '#standin/server/Player';
import { ServerClient } from '#test/ServerClient';

let client: ServerClient;
beforeEach(() => {
  client = new ServerClient(readyPlayers.veteran.account);
  // Loans the account already holds would make the first borrow fail with 39023.
  client.player.reserve = client.player.reserve.filter((char) => !isBorrowed(char));
  client.ask('clan.joinClan', { clanId: 'clan-1', requestId: 'clan-join-1798761600000-1' });
});

const ask = (name: string, body: object) => client.ask(`clan.${name}`, body);
const shared = (type = '', mine = false) => ask('listMartialPartners', { type, mine }).data;

test('a partner is lent once, to one player, and comes home when he leaves the clan', () => {
  const [first, second] = shared().items;
  ask('borrowMartialPartner', { listingId: first.listingId });
  expect(ask('borrowMartialPartner', { listingId: second.listingId }).code).toBe(39023);
  // A listing he already holds is hidden from him, so it is refused as changed before the check
  // for a second loan is reached.
  expect(ask('borrowMartialPartner', { listingId: first.listingId }).code).toBe(39022);
  expect(shared().external).toMatchObject({ itemId: first.itemId, ownerName: first.ownerName });

  const candidates = ask('listShareCandidates', { type: '' }).data;
  const ids = candidates.items.slice(0, 5).map(({ id }: { id: string }) => id);
  // Five exceed the limit of four, and nothing is marked by the refused call, so the two shared
  // next leave 2 of 4.
  expect(ask('shareMartialPartners', { charIds: ids }).code).toBe(39024);
  ask('shareMartialPartners', { charIds: ids.slice(0, 2) });
  const mine = shared('', true).items;
  expect([mine.length, ask('listShareCandidates', { type: '' }).data.remaining]).toEqual([2, 2]);
  ask('recycleMartialPartner', { listingId: mine[0].listingId });
  // The second listing belongs to another member, hence 39026.
  expect(ask('recycleMartialPartner', { listingId: second.listingId }).code).toBe(39026);

  banishPlayer(client.player, client.server);
  expect(partnersOf(client.player).filter((char) => isBorrowed(char) || char.clanShared)).toEqual([]);
});
