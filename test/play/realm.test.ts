/*
 * Takes a leader through the breaks between levels: an ordinary one with an immediate result, and
 * tribulations that go on as a storm of bolts. Both start with sitDown and a tap on the break; the
 * outcome of a storm is set beforehand in server.next.survival. Later tests cut the link or reload
 * midway and check that the level rises exactly once, from 30 to 31.
 */
import { afterEach, expect, test } from 'vitest';
import { readyPlayers } from '#standin/server/Player';
import { Visitor } from './Visitor';

const STORM_MS = 60_000;
const DRAWING_MS = 400;

let visitor: Visitor;
afterEach(async () => expect(await visitor.leave()).toEqual([]));

const { challenger, veteran } = readyPlayers;
/**
 * Looks up the present visitor's server at each call, so it works only after sitDown has set the
 * visitor.
 */
const recordsOf = ({ account }: { account: string }) => visitor.server.players.get(account)!;

async function sitDown(player: { account: string }): Promise<void> {
  visitor = await Visitor.arrive({ remembers: player.account });
  // Removed before the game opens, so that no bonus stands between the player and his avatar.
  recordsOf(player).offlineBonus = undefined;
  await visitor.open();
  await visitor.tap('panelHome.cmpAvatar');
  await visitor.see('panelLeader.btnBuff');
}

/** The button for it never rests: it stands in the middle of the row of another one. */
async function tapBreak(): Promise<void> {
  const { y, height } = await visitor.see('panelLeader.btnBuff');
  const { width } = visitor.page.viewportSize()!;
  // Touches find nothing before the screen is drawn.
  await visitor.page.waitForTimeout(DRAWING_MS);
  // Half the screen's width across, at the height of the middle of btnBuff.
  await visitor.page.touchscreen.tap(width / 2, y + height / 2);
}

async function toSummit(): Promise<void> {
  await tapBreak();
  await visitor.see('panelRealmBreak.cmpClose');
}

/** Waits for the first bolt, and leaves the rest to the server. */
async function endEarly(): Promise<void> {
  // The texts of the bolts are empty until one falls, so the joined text stays '' until then.
  const hasBegun = async () => (await visitor.readAll('panelRealmBreak', 'txtBolt')).join('') !== '';
  await visitor.until('no bolt falls', hasBegun);
  // Closing the panel does not call the storm off; its result still comes and is awaited by end.
  await visitor.tap('panelRealmBreak.cmpClose');
  await end();
}

/**
 * Victory and defeat both end the wait; which of them it was is for the caller to check.
 */
const end = () =>
  visitor.until(
    'the storm never ends',
    async () => (await visitor.sees('cmpBreakRstWin.btnExit')) || (await visitor.sees('cmpBreakFail.btnExit')),
    STORM_MS,
  );

test('a level is full, and its break makes the leader stronger', async () => {
  await sitDown(veteran);
  expect(await visitor.read('panelLeader.txtCultLv')).toBe('筑基•中期•三阶');
  const power = await visitor.read('panelLeader.cmpAbility.cmpTotal.txtVal');
  // An ordinary break opens no storm, hence no toSummit: the result window follows the tap
  // directly.
  await tapBreak();
  expect(await visitor.read('cmpBreakRstWin.txtCultLv')).toBe('筑基•中期•四阶');
  await visitor.tap('cmpBreakRstWin.btnExit');
  await visitor.miss('cmpBreakRstWin');
  expect(await visitor.read('panelLeader.cmpAbility.cmpTotal.txtVal')).not.toBe(power);
  expect(recordsOf(veteran).player.lv).toBe(44);
  await visitor.tap('panelLeader.btnClose');
  await visitor.see('panelHome.btnSetting');
});

test('a tribulation is won, bolt after bolt', { timeout: 2 * STORM_MS }, async () => {
  await sitDown(challenger);
  visitor.server.next.survival = true;
  await toSummit();
  await visitor.tap('cmpConfirmWin.btnExcute');
  await end();
  // The kind of tribulation is left open: any of four numerals may stand before the fixed ending.
  expect(await visitor.read('cmpBreakRstWin.txtTitle')).toMatch(/^[六七八九]九天劫$/);
  await visitor.tap('cmpBreakRstWin.btnExit');
  expect(await visitor.read('panelLeader.txtCultLv')).toBe('筑基•初期•一阶');
  expect(recordsOf(challenger).player.lv).toBe(31);
});

test('a tribulation is lost, and the next one needs another pill', { timeout: 2 * STORM_MS }, async () => {
  await sitDown(challenger);
  visitor.server.next.survival = false;
  await toSummit();
  await visitor.tap('cmpConfirmWin.btnExcute');
  await end();
  expect(await visitor.read('cmpBreakFail.txtTitle')).toBe('渡劫失败');
  await visitor.tap('cmpBreakFail.btnExit');
  // Defeat leaves the level as it was.
  expect(await visitor.read('panelLeader.txtCultLv')).toBe('练气•后期•圆满');
  await toSummit();
  // The pill is used up, so the same window now offers a walk to the shop, and its button leads
  // there.
  expect(await visitor.read('cmpConfirmWin.txtDesp')).toContain('是否前往坊市购买');
  await visitor.tap('cmpConfirmWin.btnExcute');
  await visitor.see('panelShop');
});

test.each([
  ['the pill is asked for', 'getRealmBreakPillInfo'],
  ['the storm is prepared', 'prepareRealmBreak'],
  ['it is settled', 'settleRealmBreak'],
])('the link is cut while %s: the next realm is reached once', { timeout: 3 * STORM_MS }, async (_, method) => {
  await sitDown(challenger);
  const { server } = visitor;
  server.next.survival = true;
  // For the last row this gives player.playerHandler.settleRealmBreak.
  const route = `player.playerHandler.${method}`;
  server.faults.lost.push(route);
  await toSummit();
  // Without the answer about the pill the confirmation does not appear, so there is nothing to
  // tap.
  if (method !== 'getRealmBreakPillInfo') await visitor.tap('cmpConfirmWin.btnExcute');
  // Closing the panel brings on the settlement without waiting for the bolts.
  if (method === 'settleRealmBreak') await visitor.tap('panelRealmBreak.cmpClose');
  await visitor.until('nothing is asked', async () => !server.faults.lost.length);
  server.dropLinks();
  await visitor.see('panelLeader.btnBuff');
  // At level 30 the break is still open and has to be taken up again. If the server had settled it
  // before the cut, the level is 31 and a second try would be one too many.
  if (recordsOf(challenger).player.lv === 30) {
    await toSummit();
    // The other requests come after the confirmation, which is therefore not asked for twice.
    if (method === 'getRealmBreakPillInfo') await visitor.tap('cmpConfirmWin.btnExcute');
    await endEarly();
    await visitor.tap('cmpBreakRstWin.btnExit');
  }
  expect(await visitor.read('panelLeader.txtCultLv')).toBe('筑基•初期•一阶');
  expect(recordsOf(challenger).player.lv).toBe(31);
});

test('a game that is closed in the middle of the storm goes on with it', { timeout: 3 * STORM_MS }, async () => {
  await sitDown(challenger);
  visitor.server.next.survival = true;
  await toSummit();
  await visitor.tap('cmpConfirmWin.btnExcute');
  // The confirmation must be gone before the reload, or the storm might not have begun.
  await visitor.until('no storm begins', async () => !(await visitor.sees('cmpConfirmWin')));
  await visitor.open();
  await visitor.tap('panelHome.cmpAvatar');
  // No confirmation follows this time: the storm already begun is resumed.
  await toSummit();
  await endEarly();
  expect(recordsOf(challenger).player.lv).toBe(31);
});
