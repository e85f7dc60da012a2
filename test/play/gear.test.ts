import { afterEach, expect, test } from 'vitest';
import { JobStatus } from '#consts/JobStatus';
import { SceneConsts } from '#consts/SceneConsts';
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

/** Taps a row of a list with two columns. */
async function choose(list: string, index: number): Promise<void> {
  const { x, y, width } = await visitor.see(list);
  const pitch = width / 2;
  const row = Math.floor(index / 2) + 0.5;
  await visitor.page.touchscreen.tap(x + ((index % 2) + 0.5) * pitch, y + row * ROW * width);
}

/** A window that goes still swallows taps for a moment. */
async function close(window: string): Promise<void> {
  await visitor.page.waitForTimeout(300);
  await visitor.tapBeside();
  await visitor.miss(window);
}

test('a skill takes the free slot and fights in the next battle; one rises, then all do', async () => {
  const { player } = await explore();
  const free = 'panelBattle.cmpSkill.cmpSkill7';
  await visitor.tap(free);
  await visitor.tap('cmpSkill.btnFight');
  await visitor.until('no skill comes', async () => player.formation.fighter[0].skills!.length === 7);
  await choose('cmpSkill.listItem', 1);
  await visitor.see('cmpSkillUpgrade');
  const level = await visitor.read('cmpSkillUpgrade.txtVal');
  await visitor.tap('cmpSkillUpgrade.btnLvUp');
  await visitor.until('it doesn’t rise', async () => (await visitor.read('cmpSkillUpgrade.txtVal')) !== level);
  await close('cmpSkillUpgrade');
  await visitor.tap('cmpSkill.btnLvUp');
  await visitor.see('cmpUpgradeRstWin.labNotice');
  await close('cmpUpgradeRstWin');
  await close('cmpSkill.listItem');

  await visitor.tap('panelBattle.btnHome');
  await visitor.tap('panelHome.btnExplore');
  expect(await visitor.read(`${free}.txtVal`)).toMatch(/\d+级/);
});

test('an amulet is put on and refined; a choice that the player closes the game on waits for him', async () => {
  const { player, page } = await explore();
  await visitor.tap('panelBattle.cmpAmulet');
  await choose('cmpAmulet.listItem', 1);
  await visitor.tap('cmpAmuletInfo.btnFight');
  await visitor.miss('cmpAmuletInfo');
  expect(player.formation.amulet!.id).not.toBe('amulet-1');

  await choose('cmpAmulet.listItem', 0);
  await visitor.tap('cmpAmuletInfo.btnUpgrade');
  for (const index of [0, 1, 2, 3]) await choose('cmpAmuletUpgrade.listItem', index);
  await visitor.tap('cmpAmuletUpgrade.btnUpgrade');
  const hp = await visitor.read('cmpAmuletUpgradeRst.cmpNew.cmpHp.txtVal');
  await page.reload();
  expect(await visitor.read('cmpAmuletUpgradeRst.cmpNew.cmpHp.txtVal')).toBe(hp);
  await visitor.tap('cmpAmuletUpgradeRst.btnKeep');
  await visitor.miss('cmpAmuletUpgradeRst.btnKeep');
  expect(String(player.formation.amulet!.hp)).toBe(hp);
});

test('the guide’s lesson about amulets ends with one put on, back in the exploration', async () => {
  visitor = await Visitor.arrive({ remembers: readyPlayers.veteran.account });
  const { page, player } = visitor;
  player.offlineBonus = undefined;
  Object.assign(player.player, { tutorial: JobStatus.INIT, newbie: 'step22' });
  player.spare.amulet = [{ ...player.formation.amulet, isFight: 0 }];
  delete player.formation.amulet;
  await page.addInitScript(`localStorage.setItem('currScene', ${SceneConsts.Explore})`);
  await visitor.open();
  await visitor.tap('panelBattle.cmpAmulet');
  await visitor.followGuide(() => player.player.newbie !== 'step22', 60_000);
  await visitor.until('nothing is put on', async () => !!player.formation.amulet);
}, 90_000);
