/*
 * Manages partners as a player would: changing the team, levelling, lending, inheriting, and
 * drawing their faces. Most tests enter through meetPartners, act by tapping, and compare the
 * panel with the server's records. The list is addressed by coordinates worked out from its width,
 * so its layout matters here. The last test dismisses one visitor and invites a second, both
 * through the shared variable.
 */
import { afterEach, expect, test } from 'vitest';
import { JobStatus } from '#consts/JobStatus';
import { SceneConsts } from '#consts/SceneConsts';
import { readyPlayers } from '#standin/server/Player';
import { Visitor } from './Visitor';

const COLUMNS = 4;
/** Height of a row as a share of the list's width. */
const ROW = 190 / 606;

let visitor: Visitor;
afterEach(async () => expect(await visitor.leave()).toEqual([]));

async function meetPartners(): Promise<Visitor> {
  visitor = await Visitor.atHome();
  await visitor.tap('panelHome.btnPartner');
  await visitor.see('panelPartner.btnFight');
  return visitor;
}

/** Opens the window of the partner at that place of the list. */
async function choose(place: number, name: string): Promise<void> {
  const { x, y, width } = await visitor.see('panelPartner.listPartner');
  // Places count from 0, row by row, and the tap goes to the middle of the cell. Place 6 is column
  // 2 of row 1: in a list 606 wide that is 2.5 * 606 / 4 = 378.75 to the right and 1.5 * 190 = 285
  // down.
  const column = (place % COLUMNS) + 0.5;
  await visitor.page.touchscreen.tap(
    x + (column * width) / COLUMNS,
    y + ROW * width * (Math.floor(place / COLUMNS) + 0.5),
  );
  // Guards against a tap on the wrong cell, for instance after the order of the list has changed.
  expect(await visitor.read('cmpCharInfo.txtName')).toContain(name);
}

const isListed = async (name: string) => (await visitor.readAll('panelPartner.listPartner', 'txtName')).includes(name);

test('a partner takes another one’s place in the team and fights in the next exploration', async () => {
  const { player } = await meetPartners();
  await visitor.tap('panelPartner.cmpFight3');
  await visitor.tap('cmpCharInfo.btnUnFight');
  // The question marks show an empty place. The newcomer is chosen after that, so that he gets
  // this very place.
  await visitor.until('the place isn’t free', async () => (await visitor.read('cmpFight3.txtName')) === '????');
  await choose(3, '墨千机');
  await visitor.tap('cmpCharInfo.btnFight');
  await visitor.until('nobody comes', async () => (await visitor.read('cmpFight3.txtName')) === '墨千机');
  // The places count from 0 too, so cmpFight3 is the fourth and last fighter.
  expect(player.formation.fighter.map(({ id }) => id)).toEqual(['leader-1', 'partner-1', 'partner-2', 'follower-1']);
  await visitor.tap('panelPartner.btnExplore');
  expect(await visitor.read('panelBattle.cmpPartner3.icon')).toMatch(/avatar102041$/);
});

test('a level-up is paid with pieces and raises the power by what the player is told', async () => {
  const { player } = await meetPartners();
  const header = 'panelPartner.cmpAvatar.txtTotal';
  const power = await visitor.read(header);
  await visitor.tap('panelPartner.cmpFight3');
  expect(await visitor.read('cmpCharInfo.txtLv')).toBe('60级');
  await visitor.tap('cmpCharInfo.btnLvUp');
  await visitor.see('cmpAddTotal');
  expect(await visitor.read('cmpCharInfo.txtLv')).toBe('61级');
  // This second tap must not buy another level: the record is still expected to say 61 below.
  await visitor.tap('cmpCharInfo.btnLvUp');
  await visitor.tapBeside();
  await visitor.miss('cmpCharInfo');
  expect(player.formation.fighter[3].lv).toBe(61);
  // parseFloat takes the leading number and drops what follows, so the comparison presumes the
  // same unit in both texts.
  expect(Number.parseFloat(await visitor.read(header))).toBeGreaterThan(Number.parseFloat(power));
});

test('a partner goes to a friend, and a borrowed one goes home', async () => {
  await meetPartners();
  await choose(3, '墨千机');
  // Lending a partner of one's own asks for a friend first and then for a confirmation; sending a
  // borrowed one home needs the confirmation alone.
  await visitor.tap('cmpCharInfo.btnAssign');
  await visitor.tap('cmpFriendWin.btnAct');
  await visitor.tap('cmpConfirmWin.btnExcute');
  await visitor.miss('cmpFriendWin');
  await visitor.until('he stays', async () => !(await isListed('墨千机')));

  // The place is counted in the list without the partner who has just left.
  await choose(6, '温青羽');
  await visitor.tap('cmpCharInfo.btnAssign');
  await visitor.tap('cmpConfirmWin.btnExcute');
  await visitor.until('she stays', async () => !(await isListed('温青羽')));
});

test('one partner receives the worth of another; then all of a quality go to the best', async () => {
  const { player } = await meetPartners();
  const known = player.reserve.length;
  const { gold } = player.player;
  await visitor.tap('panelPartner.cmpFight3');
  await visitor.tap('cmpCharInfo.btnInherit');
  const { x, y, width } = await visitor.see('cmpInheritWin.listChar');
  // Near the upper left corner, which picks the first candidate. The price is read after this
  // choice.
  await visitor.page.touchscreen.tap(x + width / 10, y + width / 8);
  // Number needs bare digits; a text with a unit would give NaN and fail the comparison of the
  // gold.
  const price = Number(await visitor.read('cmpInheritWin.btnExcute.txtVal'));
  await visitor.tap('cmpInheritWin.btnExcute');
  await visitor.see('cmpInheritRst.labNotice');
  await visitor.tapBeside();
  await visitor.miss('cmpInheritRst');
  expect([player.reserve.length, player.player.gold]).toEqual([known - 1, gold - price]);

  await visitor.tap('panelPartner.btnInherit');
  await visitor.tap('cmpInheritSelWin.btnExcute');
  await visitor.tap('cmpConfirmInheritWin.btnExcute');
  await visitor.see('cmpInheritAllRst.listChars');
  await visitor.tapBeside();
  await visitor.miss('cmpInheritAllRst');
  // How many go at once depends on the qualities in reserve, so the test asks for at least one
  // more to be gone.
  expect(player.reserve.length).toBeLessThan(known - 1);
});

test('a lost link frees the player of the notice that covers his partners', async () => {
  const { server } = await meetPartners();
  server.faults.lost = ['char.charHandler.autoFight'];
  await visitor.tap('panelPartner.btnFight');
  await visitor.see('cmpReconnect');
  server.dropLinks();
  await visitor.see('cmpAlertWin');
  // The alert is not tapped: it has to leave by itself.
  await visitor.miss('cmpAlertWin');
  // The lost answer was a single one, so the same request now succeeds and its notice goes away.
  await visitor.tap('panelPartner.btnFight');
  await visitor.miss('cmpReconnect');
  // A partner can be tapped again only if nothing covers the panel any longer.
  await visitor.tap('panelPartner.cmpFight1');
  await visitor.see('cmpCharInfo');
});

test('the guide’s lesson about partners ends also for a player whose best ones fight already', async () => {
  visitor = await Visitor.arrive({ remembers: readyPlayers.veteran.account });
  const { page, player } = visitor;
  player.offlineBonus = undefined;
  Object.assign(player.player, { tutorial: JobStatus.INIT, newbie: 'step15' });
  // An init script runs before the page's own scripts, so the game already finds this scene when
  // it starts.
  await page.addInitScript(`localStorage.setItem('currScene', ${SceneConsts.Partner})`);
  await visitor.open();
  await visitor.see('panelPartner');
  // Either step counts as the lesson, and it ends with any other value. The 60 seconds here fit
  // into the 90 of the whole test.
  await visitor.followGuide(() => !['step15', 'step16'].includes(String(player.player.newbie)), 60_000);
}, 90_000);

test('each partner has his own face, also after the phone has cleared the graphics chip', async () => {
  const takePicture = async () => {
    const clip = await visitor.see('panelPartner.listPartner');
    // As base64 text, two pictures can be compared with ===; buffers would be compared by
    // identity.
    return (await visitor.page.screenshot({ clip })).toString('base64');
  };
  await meetPartners();
  // Two equal pictures in a row mean that loading and movement are over. The wait hands back the
  // truthy value, which is the picture itself.
  const faces = await visitor.until('the list never stands still', async () => {
    const picture = await takePicture();
    return picture === (await takePicture()) && picture;
  });
  // The first visitor leaves here, since the variable is about to be overwritten and afterEach
  // will see the second one alone.
  expect(await visitor.leave()).toEqual([]);
  visitor = await Visitor.atHome();
  // The evaluation waits for the returned promise, so the partners are opened after the graphics
  // have been restored.
  await visitor.page.evaluate(clearChip);
  await visitor.tap('panelHome.btnPartner');
  await visitor.until('the list looks different', async () => (await takePicture()) === faces);
});

/** Runs in the page. */
function clearChip(): Promise<unknown> {
  const canvas = document.querySelector('canvas')!;
  // A canvas that already has a webgl2 context returns that same one, so this reaches the context
  // the game draws with.
  const tools = canvas.getContext('webgl2')!.getExtension('WEBGL_lose_context')!;
  const restored = new Promise((resolve) => canvas.addEventListener('webglcontextrestored', resolve, { once: true }));
  // Restoring is put off until the listeners of the loss have finished. A browser restores a
  // context only if one of them has prevented the default, which is left to the game. Both
  // listeners must be in place before loseContext is called.
  canvas.addEventListener('webglcontextlost', () => setTimeout(() => tools.restoreContext()), { once: true });
  tools.loseContext();
  return restored;
}
