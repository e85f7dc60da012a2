/*
 * Checks the clan's tree from the state the server sends to what the player reads, and the
 * watering with its lost and refused answers. Each test enters a new bench as a plain member on a
 * clock moved by hand, opens the window through show, and waters through the button's handler.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ClanRole } from '#consts/ClanRole';
import { GameConst } from '#consts/GameConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { WindowEffects } from '#framework/WindowEffects';
import { ClanBench } from '#test/clan';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { uiRoot } from '#ui/uiRoot';

await useGameScreens();
useGameTables();
let machine: ManualPlatform;
let restore: () => void;
let bench: ClanBench;

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  bench = new ClanBench();
  bench.enter(ClanRole.MEMBER);
});
// The bench leaves while the manual platform is still in place, and that is given back last.
afterEach(() => {
  bench.leave();
  vi.restoreAllMocks();
  restore();
});

type Win = ComponentMap['winClanTree'];
/**
 * A tree that can be watered; a test names just the fields in which its own tree differs.
 */
const usual = { level: 3, maxLevel: 10, treeExp: 40, needExp: 100, waterCount: '5', canWater: true };

function show(state: object): Win {
  bench.tell(GameConst.CLAN_SHOW_TREE);
  bench.answer('getTreeState', { ...usual, ...state });
  return bench.shown<Win>('winClanTree')!;
}
/**
 * Calls the handler itself, so it also runs while the button can't be touched. That way the second
 * watering reaches the code behind the button.
 */
const water = () => bench.shown<Win>('winClanTree')!.get('btnWater').onTap!({} as never);

// Counts stay text: '0042' becomes '42', twenty digits keep each digit, and 1.5 or null becomes
// '0'. Without a maxLevel the limit is 10, so level 12 shows as 10 and is fully grown; with a
// maxLevel of 15 it stays 12.
test.each([
  [{}, '3级神树', '40/100', '5', true],
  [{ waterCount: '0042' }, '3级神树', '40/100', '42', true],
  [{ waterCount: '12345678901234567890' }, '3级神树', '40/100', '12345678901234567890', true],
  [{ waterCount: '000' }, '3级神树', '40/100', '0', false],
  [{ waterCount: 1.5 }, '3级神树', '40/100', '0', false],
  [{ waterCount: null }, '3级神树', '40/100', '0', false],
  [{ canWater: 1 }, '3级神树', '40/100', '5', false],
  [{ level: 10 }, '10级神树', '0/0', '5', false],
  [{ level: 12, maxLevel: null }, '10级神树', '0/0', '5', false],
  [{ level: 12, maxLevel: 15, needExp: 0 }, '12级神树', '40/0', '5', true],
])('of a tree with %o the player sees %s, %s and %s drops', (state, title, growth, drops, canWater) => {
  const win = show(state);
  const [open, closed] = [win.get('btnWater'), win.get('btnWaterD')];
  expect([win.get('txtTitle').text, win.get('progLv').title, open.get('cmpPay').get('txtVal').text]).toEqual([
    title,
    growth,
    drops,
  ]);
  expect([open.visible, closed.visible]).toEqual([canWater, !canWater]);
});

test('a lost answer doesn’t cost a second drop, and the next level shows everywhere', () => {
  const effect = vi.spyOn(WindowEffects, 'showLvUpEffe').mockReturnValue();
  const win = show({});
  water();
  expect(win.get('btnWater').touchable).toBe(false);
  water();
  const [{ body }] = bench.open('waterTree');
  // The second call came while the first was still unanswered, and it must not send a request of
  // its own.
  expect(bench.open('waterTree')).toHaveLength(1);
  bench.lose('waterTree');
  water();
  // The retry has to carry the same body as the lost request, including whatever was added to the
  // empty one that waterTree passes.
  expect(bench.open('waterTree')[0].body).toEqual(body);
  bench.answer('waterTree', { ...usual, level: 4, leveledUp: true, contributionBalance: 77 });
  const title = (uiRoot.children[0] as ComponentMap['panelClan']).get('cmpTitle');
  expect([win.get('txtTitle').text, title.get('txtLv').text]).toEqual(['4级神树', '4级']);
  expect(title.get('cmpReputation').get('txtVal').text).toBe('77');
  expect(effect).toHaveBeenCalledOnce();
});

test('refused for want of water, he sees how many drops there are', () => {
  const win = show({});
  water();
  bench.refuse('waterTree', 39030);
  // The state is asked for again some time after the refusal, so the clock must move before it can
  // be answered.
  machine.advance(1000);
  bench.answer('getTreeState', { ...usual, waterCount: '0' });
  expect(win.get('btnWater').visible).toBe(false);
});
