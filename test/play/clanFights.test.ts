/*
 * Plays the tree, the arena with its borrowed partners and the trial of a clan in one visit, in
 * which each test goes on from the clan panel. The player's state is prepared on the server before
 * the page opens, and the checks hold the screen against the server's objects. Fights run under
 * `hurry` with a higher number, which is set back to 1 before the next taps.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { clanOf, join } from '#standin/server/game/clan/clans';
import { trialOf } from '#standin/server/game/clan/trial';
import { isBorrowed } from '#standin/server/game/lending';
import { partnersOf } from '#standin/server/game/partners';
import { readyPlayers } from '#standin/server/Player';
import { hurry } from './hurry';
import { Visitor } from './Visitor';

const PATIENCE_MS = 60_000;

/** One visit for all tests, in their order. */
let visitor: Visitor;
beforeAll(async () => {
  visitor = await Visitor.arrive({ remembers: readyPlayers.veteran.account, heartbeat: 100_000 });
  const { player } = visitor;
  player.offlineBonus = undefined;
  // Partners borrowed earlier have to go, or the arena test could take one of them for the one it
  // borrows.
  player.reserve = player.reserve.filter((char) => !isBorrowed(char));
  join(player, 'clan-3');
  await visitor.open();
  await visitor.tap('panelHome.btnClan');
}, 60_000);
afterAll(async () => expect(await visitor.leave()).toEqual([]));

test('the tree is watered until it reaches its next level', async () => {
  await visitor.tap('panelClan.cmpTree');
  expect(await visitor.read('winClanTree.txtTitle')).toBe('2级神树');
  const isGrown = async () => (await visitor.read('winClanTree.txtTitle')) === '3级神树';
  // The title is read before each tap, so watering stops once the level is reached, and again
  // after it, so that the last tap counts at once.
  await visitor.until('the tree doesn’t grow', async () => {
    if (!(await isGrown())) await visitor.tap('winClanTree.btnWater');
    return isGrown();
  });
  await visitor.tapBeside();
  expect([await visitor.read('panelClan.txtLv'), clanOf(visitor.player)!.lv]).toEqual(['3级', 3]);
});

test('a partner is borrowed in the arena, and fights a duel for the player', async () => {
  const { player, server, page } = visitor;
  await visitor.tap('panelClan.cmpMartialArena');
  await visitor.tap('winClanMartialArena.btnCardS');
  await visitor.tap('cmpClanCharInfo.btnExcute');
  await visitor.tap('cmpConfirmWin.btnExcute');
  // `until` hands back what the look has found, and null while there is nobody. The partner
  // himself is needed below, for the team and for his id.
  const borrowed = await visitor.until('nobody comes', async () => partnersOf(player).find(isBorrowed) ?? null);
  await visitor.tap('winClanMartialArena.btnShare');
  await visitor.tap('winClanSharePartner.btnCardS');
  await visitor.tap('winClanSharePartner.btnShare');
  await visitor.until('nobody is shared', async () => partnersOf(player).some(({ clanShared }) => clanShared));
  await visitor.miss('winClanSharePartner');
  await visitor.tapBeside();

  await visitor.tap('panelClan.btnPartner');
  await visitor.tap('panelPartner.btnFight');
  // Compares by identity: the team must hold the same object that was found as borrowed.
  await visitor.until('he doesn’t join the team', async () => player.formation.fighter.includes(borrowed));
  await visitor.tap('panelPartner.btnClan');
  await visitor.tap('panelClan.cmpHall');
  server.next.opponents = [{ itemId: '102904', type: 'warrior', lv: 1, quality: 1, hp: 1, atk: 1, leader: 1 }];
  await visitor.tap('winClanHallS.btnFight');
  await visitor.see('panelArena');
  await visitor.see(String(borrowed.id));
  await hurry(page, 10);
  await visitor.until('the duel has no end', () => visitor.sees('cmpChallengeSWin'), PATIENCE_MS);
  await hurry(page, 1);
  await visitor.tap('cmpChallengeSWin.btnGo');
  await visitor.see('panelClan.cmpBeast');
});

test('a trial that a cut interrupts is settled once, and its rewards wait in the clan', async () => {
  const { player, server, page } = visitor;
  await visitor.tap('panelClan.cmpBeast');
  await visitor.tap('winClanBeast1.btnStart');
  await visitor.see('panelTeam.progVal');
  await hurry(page, 5);
  // Holds on to the attempt itself, so that `seq` and later `status` show what the server has made
  // of it.
  const [attempt] = trialOf(player).attempts;
  // The cut must come after the server has heard of the fight, or there would be no progress to
  // settle.
  await visitor.until('the server hears nothing of it', async () => attempt.seq > 1, PATIENCE_MS);
  await hurry(page, 1);
  // Read just before the cut, so that `won` holds only what the settling brings.
  const { gold } = player.player;
  server.dropLinks();
  await visitor.see('panelClan.cmpBeast');
  await visitor.see('cmpBonus');
  expect([attempt.status, trialOf(player).attempts.length]).toEqual(['SETTLED', 1]);
  const won = player.player.gold - gold;
  expect(won).toBeGreaterThan(0);
  await visitor.tapBeside();
  await visitor.miss('cmpBonus');
  await visitor.tap('panelClan.cmpBeast');
  expect(await visitor.read('winClanBeast1.btnStart.title')).toBe('开始试炼');
  // Closing the rewards and opening the window again must not pay a second time, so the gold still
  // exceeds the old sum by just `won`.
  expect(player.player.gold).toBe(gold + won);
});
