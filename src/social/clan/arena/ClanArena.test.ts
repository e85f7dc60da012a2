/*
 * Plays the shared-partner windows from the player's side: commands and taps go in, requests are
 * answered by hand, and what the windows show is compared. Each test has a fresh ClanBench with
 * the player as an ordinary member. Nothing is answered by itself, so a test has to call answer or
 * refuse before it looks at what follows from a request. Tips of the clan's view are gathered in
 * tips, while the share window's own tips need a spy of their own.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ClanRole } from '#consts/ClanRole';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { App } from '#framework/App';
import { ClanBench } from '#test/clan';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIComponent } from '#ui/UIComponent';

// The screens have to be ready before the first test runs, hence the await at the top level.
await useGameScreens();
useGameTables();
let machine: ManualPlatform;
let restore: () => void;
let bench: ClanBench;
let tips: string[];

// The platform is installed before the bench is built on it, and afterEach undoes the steps in the
// opposite order.
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  bench = new ClanBench();
  bench.enter(ClanRole.MEMBER);
  tips = [];
  // Collects the texts instead of showing them, so that a test can compare them all at once, in
  // order.
  vi.spyOn(bench.clan.view, 'showTip').mockImplementation((text) => void tips.push(text));
});
afterEach(() => {
  bench.leave();
  vi.restoreAllMocks();
  restore();
});

type Button = { onTap?: ((event: never) => void) | null };
/**
 * Calls the handler itself, so a button that is disabled is tapped as well. The last test relies
 * on this when it shares twice.
 */
const tap = (button: unknown) => (button as Button).onTap!({} as never);
/**
 * By default a partner of quality 7, whose title the tests expect as 传奇沈青崖. Whatever is in more
 * wins, as it is spread last.
 */
const char = (id: string, more: object = {}) => ({
  id,
  itemId: '102001',
  type: 'warrior',
  lv: 20,
  quality: 7,
  ...more,
});
/**
 * The listing's id differs from the partner's: 'a' is listed as 'l-a', so a request that carried
 * the wrong one would be noticed.
 */
const listing = (id: string, more: object = {}) =>
  char(id, { listingId: `l-${id}`, ownerName: '陆沉舟', hp: 100, atk: 10, addHp: 5, addAtk: 1, ...more });

/**
 * The window is looked up only after the answer, since the command merely starts the request for
 * the list.
 */
function showArena(data: object): ComponentMap['winClanMartialArena'] {
  bench.tell(GameConst.CLAN_SHOW_MARTIAL_ARENA);
  bench.answer('listMartialPartners', data);
  return bench.shown('winClanMartialArena')!;
}

/**
 * Serves the share window too, in spite of the cast: both windows have a listItems whose handler
 * uses the index alone.
 */
const choose = (win: UIComponent, index: number) =>
  (win as ComponentMap['winClanMartialArena']).get('listItems').onItemTap!(index, undefined as never);

test('he borrows one partner, after a question, and his team hears of it', () => {
  const win = showArena({ items: [listing('a')], external: null });
  choose(win, 0);
  const info = bench.shown<ComponentMap['cmpClanCharInfo']>('cmpClanCharInfo')!;
  expect([info.get('txtName').text, info.get('btnExcute').title]).toEqual(['来自陆沉舟 的传奇沈青崖', '借用']);
  const hp = info.get('cmpAbility').get('cmpHp');
  expect([hp.get('txtVal').text, hp.get('txtAdd').text]).toEqual(['100', '+(5)']);
  tap(info.get('btnExcute'));
  const question = bench.shown<ComponentMap['cmpConfirmWin']>('cmpConfirmWin')!;
  expect(question.get('txtDesp').text).toContain('来自陆沉舟 的传奇沈青崖，一个玩家一次只能拥有一名来自外部的同伴');
  tap(question.get('btnExcute'));
  expect(bench.open('borrowMartialPartner')[0].body).toEqual({ listingId: 'l-a' });
  bench.answer('borrowMartialPartner');
  // Borrowing is followed by a new request for the list, which needs its own answer. It comes back
  // empty here, so cmpNull shows.
  bench.answer('listMartialPartners', { items: [], external: listing('a') });
  expect([win.get('cmpNull').visible, tips]).toEqual([true, ['传奇沈青崖来了，可在伙伴中安排参战']]);
});

test('with a borrowed partner he can only take back his own', () => {
  const win = showArena({ items: [listing('a'), listing('b', { isMine: true })], external: listing('c') });
  // Index 0 is another member's partner. With external set this leads to the alert and not to the
  // partner's window.
  choose(win, 0);
  expect(App.ViewManager.isShow(ViewConst.ClanCharInfo)).toBe(false);
  expect(bench.shown<ComponentMap['cmpAlertWin']>('cmpAlertWin')!.get('txtDesp').text).toContain('请先归还借用的同伴');
  choose(win, 1);
  expect(bench.shown<ComponentMap['cmpClanCharInfo']>('cmpClanCharInfo')!.get('btnExcute').title).toBe('回收');
});

test('the list shows the tab that was tapped last, and never opens again by itself', () => {
  const win = showArena({ items: [listing('a')] });
  tap(win.get('cmpType').get('btnWarrior'));
  tap(win.get('cmpType').get('btnMine'));
  // This answers the request for the warriors, which the tap on btnMine has overtaken. Its two
  // partners aren't drawn: the count stays 1, and the request for the player's own is now open.
  bench.answer('listMartialPartners', { items: [listing('a'), listing('b')] });
  expect(win.get('listItems').count).toBe(1);
  expect(bench.open('listMartialPartners')[0].body).toEqual({ type: '', mine: true });
  App.ViewManager.close(ViewConst.ClanMartialArena);
  // The window is closed by now, so neither the late answer, nor the push, nor five seconds may
  // open it or ask again.
  bench.answer('listMartialPartners', { items: [] });
  bench.push('onClanMartialArenaChanged', {});
  machine.advance(5000);
  expect([App.ViewManager.isShow(ViewConst.ClanMartialArena), bench.open('listMartialPartners')]).toEqual([false, []]);
});

test('he shares as many as he may, chosen across the jobs, once', () => {
  bench.tell(GameConst.CLAN_SHOW_SHARE_PARTNER);
  bench.answer('listShareCandidates', { items: [char('a'), char('b'), char('c')], remaining: 2 });
  const win = bench.shown<ComponentMap['winClanSharePartner']>('winClanSharePartner')!;
  const tip = vi.spyOn(App.ViewManager.getView(ViewConst.ClanSharePartner)!, 'showTip').mockReturnValue();
  tap(win.get('btnShare'));
  // With remaining at 2, a and b are taken and c is refused. The 4 in the tip is fixed text and
  // doesn't follow remaining.
  for (const index of [0, 1, 2]) choose(win, index);
  expect(tip.mock.calls).toEqual([['至少需要选择一名同伴进行共享。'], ['一次性最多共享4名同伴。']]);
  // Tapping a again gives him up, which leaves b and makes room for d from another tab.
  choose(win, 0);
  tap(win.get('cmpType').get('btnArcher'));
  bench.answer('listShareCandidates', { items: [char('d', { itemId: '102002' })], remaining: 2 });
  choose(win, 0);
  expect(win.get('cmpPartner2').get('loadIcon').src).toContain('102002');
  expect(win.get('cmpPartner3').get('txtName').text).toBe('----');
  tap(win.get('btnShare'));
  tap(win.get('btnShare'));
  // One request in spite of two taps, with the ids in the order of choosing and b kept although
  // the archers' tab doesn't list him.
  expect(bench.open('shareMartialPartners').map(({ body }) => body)).toEqual([{ charIds: ['b', 'd'] }]);
  bench.refuse('shareMartialPartners', 39024);
  // After the refusal the candidates are asked for again. The choice outlives the new list, so b
  // still fills the first slot and can be sent once more.
  bench.answer('listShareCandidates', { items: [char('d')], remaining: 0 });
  expect([tips, win.get('cmpPartner1').get('txtName').text]).toEqual([['一个玩家最多同时共享4名同伴。'], '沈青崖']);
  tap(win.get('btnShare'));
  bench.answer('shareMartialPartners');
  playFrames(machine, 400);
  expect(App.ViewManager.isShow(ViewConst.ClanSharePartner)).toBe(false);
});
