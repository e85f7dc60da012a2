/*
 * Takes one player through founding, dissolving, joining, leading and losing a clan, partly over a
 * cut connection. The tests share one visit and build on each other: the last one needs the clan
 * and the open hall that the second leaves behind. Taps go through the page, while roles and the
 * banishment come from the server's own functions.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { ClanRole } from '#consts/ClanRole';
import { clanOf } from '#standin/server/game/clan/clans';
import { banishPlayer, changeRole } from '#standin/server/game/clan/members';
import { Visitor } from './Visitor';

/** One visit for all tests, in their order. */
let visitor: Visitor;
beforeAll(async () => {
  visitor = await Visitor.atHome();
}, 60_000);
afterAll(async () => expect(await visitor.leave()).toEqual([]));

async function confirm(): Promise<void> {
  await visitor.tap('cmpConfirmWin.btnExcute');
  await visitor.miss('cmpConfirmWin');
}

/** Cuts the connection and waits until the player is back. */
async function cutOff(): Promise<void> {
  visitor.server.dropLinks();
  // The alert must be seen first. Waiting only for its absence would succeed before the page has
  // noticed the cut.
  await visitor.see('cmpAlertWin');
  await visitor.miss('cmpAlertWin');
}

test('a player founds a clan, though the first answer is lost, and dissolves it', async () => {
  const { player, server } = visitor;
  const { gold } = player.player;
  await visitor.tap('panelHome.btnClan');
  await visitor.tap('winClans.btnCreate');
  await visitor.type('winCreateClan.txtName', '云中阁');
  server.faults.lost.push('clan.clanHandler.createClan');
  await visitor.tap('winCreateClan.btnCreate');
  await visitor.until('nothing is founded', async () => !!clanOf(player));
  await cutOff();
  // The clan exists already, so this tap must lead into it without a second payment: the gold
  // falls by 10,000 and not by 20,000.
  await visitor.tap('winCreateClan.btnCreate');
  expect(await visitor.read('panelClan.cmpTitle.txtName')).toBe('云中阁');
  expect(player.player.gold).toBe(gold - 10_000);

  await visitor.tap('panelClan.cmpHall');
  await visitor.tap('winClanHall.btnQuit');
  await confirm();
  await visitor.see('panelHome.btnSetting');
  expect(clanOf(player)).toBeUndefined();
});

test('he joins another one, rises to its leader, and sends somebody away', async () => {
  const { player, server } = visitor;
  await visitor.tap('panelHome.btnClan');
  await visitor.tap('winClans.btnJoin');
  await confirm();
  await visitor.tap('panelClan.cmpHall');
  await visitor.see('winClanHallS.btnQuit');
  changeRole(player, ClanRole.LEADER, server);
  await visitor.see('winClanHall');
  // Keeps the list itself and not its length, so the wait below ends only if `clanOf` then yields
  // a different array. Removal in place would shrink both lengths together.
  const { members } = clanOf(player)!;
  await visitor.tap('winClanHall.btnBanish');
  await confirm();
  await visitor.until('nobody leaves', async () => clanOf(player)!.members.length === members.length - 1);
});

test('a lost connection leaves him in his clan; banished, he comes home', async () => {
  const { player, server } = visitor;
  await cutOff();
  await visitor.see('winClanHall');
  banishPlayer(player, server);
  await visitor.see('panelHome.btnSetting');
});
