/*
 * Wins a challenge in the arena and follows what comes after, once undisturbed and once with the
 * link cut. `challenge` sets the shared `visitor` and returns as soon as the arena shows, so a
 * test can still arrange the server before the victory is reported. Both tests end at home with
 * '2' on the challenge button.
 */
import { afterEach, expect, test } from 'vitest';
import { Visitor } from './Visitor';

let visitor: Visitor;
afterEach(async () => expect(await visitor.leave()).toEqual([]));

const weakling = { itemId: '102904', type: 'warrior', lv: 1, quality: 1, hp: 1, atk: 1, def: 0, leader: 1 };

async function challenge(): Promise<Visitor> {
  visitor = await Visitor.atHome();
  // Has to be set before the challenge is opened.
  visitor.server.next.opponents = [weakling];
  await visitor.tap('panelHome.btnChallenge');
  await visitor.tap('cmpChallengeItem.btnChallenge');
  await visitor.see('panelArena');
  return visitor;
}

test('a won challenge opens the cities of the loser, and one of them gives its gold', async () => {
  const { server, player, page } = await challenge();
  await visitor.tap('cmpChallengeSWin.btnGo');
  await visitor.see('panelSteal.cmpHint');
  const { gold } = player.player;
  server.next.shield = false;
  // The window of the victory still fades, and takes all taps meanwhile.
  await page.waitForTimeout(500);
  // Only cities that can be robbed show their names.
  await visitor.tap('panelSteal.cmpMap.title');
  await visitor.tap('cmpStealSWin.btnExit');
  await visitor.see('panelHome.btnSetting');
  expect([player.player.gold > gold, await visitor.read('btnChallenge.txtVal')]).toEqual([true, '2']);
});

test('a cut before the answer to a victory leads home, and the victory counts once', async () => {
  const { server } = await challenge();
  server.faults.lost = ['city.cityHandler.challengePass'];
  // The list empties when the answer has been swallowed. A cut before that could come before the
  // server knows of the victory.
  await visitor.until('the victory is not told', async () => !server.faults.lost.length);
  server.dropLinks();
  await visitor.see('panelHome.btnSetting');
  expect(await visitor.read('btnChallenge.txtVal')).toBe('2');
});
