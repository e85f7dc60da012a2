/*
 * Walks players through the login in a real page and checks what stands on the screen at the end
 * of each way. Each test puts its Visitor into the shared variable, changes the server's players
 * or faults through it where needed, and works the page by component paths. afterEach closes the
 * visitor and demands an empty list from leave(), so a test can still fail after its own
 * expectations have held. One test also sends findBareImages into the page to look at the first
 * frame of the home map.
 */
import { afterEach, expect, test } from 'vitest';
import { createPlayer, readyPlayers } from '#standin/server/Player';
import { Visitor } from './Visitor';

const { newcomer, veteran } = readyPlayers;

let visitor: Visitor;
afterEach(async () => expect(await visitor.leave()).toEqual([]));

test('a new player comes through the comic and the choice of a leader into his first battle', async () => {
  visitor = await Visitor.arrive();
  await visitor.open();
  await visitor.signIn(newcomer.account);
  await visitor.tap('panelCartoon.btnStart');
  await visitor.tap('cmpGender.optFemale');
  await visitor.tap('cmpJob.btnArcher');
  expect(await visitor.read('cmpMsg.txtMsg')).toContain('挽弓搭箭');
  await visitor.tap('panelGuild.btnDone');
  expect(await visitor.read('panelArena.txtNameL')).toBe('无名修士');
  expect(await visitor.read('panelArena.txtNameR')).toBe('萧飒');
});

test('a returning player comes by phone, and the next time by the page alone', async () => {
  visitor = await Visitor.arrive();
  await visitor.open();
  await visitor.signIn(veteran.account);
  await visitor.see('cmpBonus');
  await visitor.tapBeside();
  await visitor.miss('cmpBonus');
  expect(await visitor.readHeader()).toMatchObject({
    'cmpAvatar.txtName': '云中客',
    txtLv: '68级',
    'cmpGold.txtVal': '86.4万',
  });

  const { page } = visitor;
  await page.reload();
  // The reload has thrown away the globals of the old document, and findBareImages reads this one
  // at once, without waiting.
  await page.waitForFunction('globalThis.__PIXI_DEVTOOLS__');
  // This has to come before any reading of the map: its listener must be in place when the first
  // frame is drawn, as later frames may already have their pictures.
  expect(await page.evaluate(findBareImages)).toEqual([]);
  expect(await visitor.read('panelHome.cmpAvatar.txtName')).toBe('云中客');
  await visitor.miss('cmpBonus');
});

test('a refused step of the login can be tried again', async () => {
  visitor = await Visitor.arrive({ remembers: veteran.account });
  const { faults } = visitor.server;
  faults.answers = { building: { error: true, code: 500 } };
  await visitor.open();
  expect(await visitor.read('panelLoading.labError')).toBe('登录步骤失败：building');
  // What has gathered so far belongs to the refusal that was staged. Setting the length empties
  // the same array, so whoever else holds it goes on with it.
  visitor.errors.length = 0;
  faults.answers = {};
  await visitor.tap('panelLoading.btnRetry');
  await visitor.see('panelHome.btnSetting');
});

test('after sign-out another player sees nothing of the first', async () => {
  visitor = await Visitor.atHome();
  const other = createPlayer(newcomer, '13900139000');
  // With these values the account is expected to land on the home map directly, not on the
  // newcomer's way through comic and leader.
  Object.assign(other, { recruit: false, onboardingStage: 0 });
  other.formation.fighter = [{ id: 'other', itemId: '102803', type: 'archer', leader: 1, lv: 3, hp: 500, atk: 40 }];
  visitor.server.players.set(other.account, other);

  await visitor.tap('panelHome.btnSetting');
  await visitor.tap('cmpSetting.btnLogout');
  await visitor.signIn(other.account);
  await visitor.see('panelHome.btnSetting');
  const seen = await visitor.readHeader();
  expect(seen).toMatchObject({ 'cmpAvatar.txtName': '无名修士', txtLv: '3级', 'cmpGold.txtVal': '1000' });
  await visitor.page.reload();
  await visitor.see('panelHome.btnSetting');
  // toEqual compares the whole header, also entries not named above, so a value of the first
  // player that came back with the reload would show.
  expect(await visitor.readHeader()).toEqual(seen);
});

/** Runs in the page. In the first frame with the home map, the names of its images that still wait for their pictures. */
function findBareImages(): Promise<string[]> {
  interface Shown {
    src?: string;
    visible: boolean;
    children: Shown[];
    getChildByLabel(label: string, deep: boolean): Shown | null;
  }
  type Runner = Record<'add' | 'remove', (listener: object) => void>;
  type Tools = { stage: Shown; renderer: { runners: { postrender: Runner } } };
  // Playwright sends only the source text of this function to the page, so it can use globals of
  // the page but nothing from the module around it.
  const { stage, renderer } = (globalThis as unknown as { __PIXI_DEVTOOLS__: Tools }).__PIXI_DEVTOOLS__;
  const { postrender: drawn } = renderer.runners;
  // An invisible node hides its whole branch. A node with src 'a' and no children gives ['a'];
  // once it has a child without src, the walk goes on into that child and gives [].
  const bareIn = ({ visible, src, children }: Shown): string[] => {
    if (!visible) return [];
    return src && !children.length ? [src] : children.flatMap(bareIn);
  };
  return new Promise((resolve) => {
    const listener = {
      postrender({ container }: { container: object }) {
        // Passes that draw something other than the stage are skipped. As long as there is no home
        // map the listener stays and looks again at the next frame.
        const map = container === stage && stage.getChildByLabel('panelHome', true);
        if (!map) return;
        // The runner is going through its listeners at this moment, so the removal waits until
        // that is over. Should another frame come first, the promise keeps its first result.
        setTimeout(() => drawn.remove(listener));
        resolve(bareIn(map));
      },
    };
    drawn.add(listener);
  });
}
