/*
 * Equips the veteran with skills and amulets through the screen and checks the outcome in the
 * server's formation. The helpers open, choose and close repeat their taps or aim them by
 * geometry, because windows in motion swallow taps and list rows have no labels of their own to
 * aim at. Each test leaves its visitor in the shared variable, which the helpers use, so the visit
 * must have begun before one of them is called.
 */
import { afterEach, expect, test } from 'vitest';
import { JobStatus } from '#consts/JobStatus';
import { readyPlayers } from '#standin/server/Player';
import { Visitor } from './Visitor';

/** Height of a row as a share of the list's width. */
const ROW = 93 / 528;

let visitor: Visitor;
afterEach(async () => expect(await visitor.leave()).toEqual([]));

async function explore(): Promise<Visitor> {
  visitor = await Visitor.atHome();
  await visitor.tap('panelHome.btnExplore');
  await visitor.see('panelBattle.cmpSkill');
  return visitor;
}

/** What has just begun to show may not hear the first tap. */
async function open(window: string, tap: () => Promise<void>): Promise<void> {
  // The tap comes before the look, so the window must still be closed when this is called. The
  // long wait keeps a second tap from hitting a window that is only slow to appear.
  await visitor.until(`${window} doesn't open`, async () => {
    await tap();
    await visitor.page.waitForTimeout(1500);
    return visitor.sees(window);
  });
}

/** Taps a row of a list with two columns. */
async function choose(list: string, index: number): Promise<void> {
  const { x, y, width } = await visitor.see(list);
  // Index 3 lies in the second row and second column. In a list 528 wide that is 1.5 rows or 139.5
  // down and 396 across, the middle of the cell. It holds only while the list isn't scrolled.
  const row = Math.floor(index / 2) + 0.5;
  await visitor.page.touchscreen.tap(x + (((index % 2) + 0.5) * width) / 2, y + row * ROW * width);
}

/** A window that comes or goes swallows taps for a moment. */
async function close(window: string): Promise<void> {
  await visitor.until(`${window} stays`, async () => {
    await visitor.tapBeside();
    await visitor.page.waitForTimeout(600);
    return !(await visitor.sees(window));
  });
}

test('a skill takes the free slot and fights in the next battle; one rises, then all do', async () => {
  const { player } = await explore();
  const free = 'panelBattle.cmpSkill.cmpSkill7';
  await open('cmpSkill.btnFight', () => visitor.tap(free));
  await visitor.tap('cmpSkill.btnFight');
  // The server's formation decides: the free slot was the seventh.
  await visitor.until('no skill comes', async () => player.formation.fighter[0].skills!.length === 7);
  await open('cmpSkillUpgrade', () => choose('cmpSkill.listItem', 1));
  const level = await visitor.read('cmpSkillUpgrade.txtVal');
  await visitor.tap('cmpSkillUpgrade.btnLvUp');
  await visitor.until('it doesn’t rise', async () => (await visitor.read('cmpSkillUpgrade.txtVal')) !== level);
  await close('cmpSkillUpgrade');
  await visitor.tap('cmpSkill.btnLvUp');
  await visitor.see('cmpUpgradeRstWin.labNotice');
  await close('cmpUpgradeRstWin');
  await close('cmpSkill.listItem');

  // Leaving and coming back starts another battle, and the slot must show a level there.
  await visitor.tap('panelBattle.btnHome');
  await visitor.tap('panelHome.btnExplore');
  expect(await visitor.read(`${free}.txtVal`)).toMatch(/\d+级/);
});

test('an amulet is put on and refined; a choice that the player closes the game on waits for him', async () => {
  const { player, page } = await explore();
  await open('cmpAmulet.listItem', () => visitor.tap('panelBattle.cmpAmulet'));
  await open('cmpAmuletInfo', () => choose('cmpAmulet.listItem', 1));
  await visitor.tap('cmpAmuletInfo.btnFight');
  // The second amulet in the list has taken the place of amulet-1.
  await visitor.until('it isn’t worn', async () => player.formation.amulet!.id !== 'amulet-1');
  await visitor.miss('cmpAmuletInfo');

  await open('cmpAmuletInfo', () => choose('cmpAmulet.listItem', 0));
  await open('cmpAmuletUpgrade', () => visitor.tap('cmpAmuletInfo.btnUpgrade'));
  for (const index of [0, 1, 2, 3]) {
    await visitor.until('a place stays empty', async () => {
      await choose('cmpAmuletUpgrade.listItem', index);
      await page.waitForTimeout(600);
      // A place without an amulet reads as empty text, which is false, so the tap is repeated
      // until a value shows.
      return !!(await visitor.read(`cmpAmuletUpgrade.cmp${index + 1}.txtVal`));
    });
  }
  await open('cmpAmuletUpgradeRst', () => visitor.tap('cmpAmuletUpgrade.btnUpgrade'));
  // Read before the reload, which wipes the page's memory while the choice is still undecided. The
  // same value afterwards shows that the result was kept and not rolled anew.
  const hp = await visitor.read('cmpAmuletUpgradeRst.cmpNew.cmpHp.txtVal');
  await page.reload();
  expect(await visitor.read('cmpAmuletUpgradeRst.cmpNew.cmpHp.txtVal')).toBe(hp);
  await visitor.tap('cmpAmuletUpgradeRst.btnKeep');
  await visitor.miss('cmpAmuletUpgradeRst.btnKeep');
  // The button takes over the new values: the worn amulet now has the health shown under cmpNew.
  expect(String(player.formation.amulet!.hp)).toBe(hp);
});

test('the guide leads from the leader’s screen to an amulet that he puts on, and back into the exploration', async () => {
  visitor = await Visitor.arrive({ remembers: readyPlayers.veteran.account });
  const { player } = visitor;
  player.offlineBonus = undefined;
  Object.assign(player.player, { tutorial: JobStatus.INIT, newbie: 'step21' });
  // Copied before the next line deletes it. The amulet becomes a spare that isn't worn, so the
  // guide has something to put on.
  player.spare.amulet = [{ ...player.formation.amulet, isFight: 0 }];
  delete player.formation.amulet;
  await visitor.open();
  await visitor.tap('panelHome.cmpAvatar');
  // Waits until both steps are behind him; String also copes with a step that isn't set.
  await visitor.followGuide(() => !['step21', 'step22'].includes(String(player.player.newbie)), 60_000);
  expect(player.formation.amulet).toBeDefined();
  await visitor.see('panelBattle');
}, 90_000);
