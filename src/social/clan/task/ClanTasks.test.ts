/*
 * Plays the clan's tasks through the windows: buttons are tapped, questions agreed to, and the
 * server's answers handed in by the bench. A test first gets its board from an answered
 * listClanTasks, then goes on to the question, the form or the hall, and checks which request went
 * out and what its answer, refusal or loss leaves on the screen. One visit as the clan's leader
 * serves them all, and the helpers take bench and machine from it.
 */
import { expect, test, vi } from 'vitest';
import { ClanRole } from '#consts/ClanRole';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { visitClan } from '#test/clan';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';

await useGameScreens();
useGameTables();

import type { ClanTask } from '#social/clan/task/tasks';

const visit = visitClan(ClanRole.LEADER);
const membership = { joined: true, role: ClanRole.LEADER };
const task: ClanTask = {
  ...{ taskId: 't1', taskVersion: 2, type: 'herb', itemId: '705101', quality: 2, quantity: 3, rewardContribution: 40 },
  ...{ publisherName: '[b]楚星河', canFulfill: true },
};
/**
 * The order runs against the place in the array, so the form's first cell must be 'a' and not 'b'.
 */
const targets = [
  { type: 'herb', targetKey: 'b', itemId: '705102', order: 2 },
  { type: 'herb', targetKey: 'a', itemId: '705101', order: 1 },
];
/**
 * A pill has no itemId of its own, just one for each quality; the herbs above have a single itemId
 * for both.
 */
const pill = { type: 'pill', targetKey: 'p', quality3ItemId: '708003', quality4ItemId: '708004' };

/**
 * Opens the board with a balance of 90 and one task. What is in more replaces the usual fields,
 * because it is spread last.
 */
function showBoard(more: object = {}): ComponentMap['winClanTask'] {
  const { bench, machine } = visit;
  bench.tell(GameConst.CLAN_SHOW_TASK);
  const board = { membership, contributionBalance: 90, tasks: [task], canPublish: true, materialItems: targets };
  bench.answer('listClanTasks', { ...board, pillItems: [pill], ...more });
  // The window needs its frames played before it can be tapped; the other helpers do the same
  // after opening something.
  playFrames(machine, 600);
  return bench.shown('winClanTask')!;
}

/**
 * Agrees to the question on the screen and gives its text, which is read after the tap.
 */
function confirm(): string {
  const { bench, machine } = visit;
  playFrames(machine, 600);
  const question = bench.shown<ComponentMap['cmpConfirmWin']>('cmpConfirmWin')!;
  tap(question.get('btnExcute'));
  return question.get('txtDesp').text;
}

test('who brings what is wanted sees the task go, and is told his reward', () => {
  const { bench, tips } = visit;
  // The second task has 'yes' for canFulfill, which isn't true, so its row must show the disabled
  // button.
  const window = showBoard({ tasks: [task, { ...task, taskId: 't2', canFulfill: 'yes' }] });
  const rows = [0, 1].map((index) => window.get('listItems').cellAt(index) as ComponentMap['cmpClanTaskItem']);
  expect(rows.map((row) => row.get('btnOffer').visible)).toEqual([true, false]);
  tap(rows[0].get('btnOffer'));
  // The square brackets in the publisher's name are expected as full-width ones, so they are not
  // the same characters as in the task.
  expect(confirm()).toBe('您是否愿意消耗3个上品青灵草给［b］楚星河，该消耗将获得40贡献度。');
  expect(bench.open('fulfillClanTask')[0].body).toMatchObject({ taskId: 't1', expectedVersion: 2 });
  bench.answer('fulfillClanTask', { membership, taskId: 't1', contributionBalance: 130 });
  // Of two tasks one is left, without a new list having been answered: the window itself has taken
  // t1 out.
  expect([window.get('listItems').count, tips]).toEqual([1, ['获得40贡献度']]);
});

// None of these gives a version other than 0, so stateOf finds no state and confirmTask returns
// before it asks.
test.each([[undefined], [0], ['多']])('a task of the version %s leads to no question', (taskVersion) => {
  const window = showBoard({ tasks: [{ ...task, taskVersion }] });
  tap((window.get('listItems').cellAt(0) as ComponentMap['cmpClanTaskItem']).get('btnOffer'));
  expect(App.ViewManager.isShow(ViewConst.ClanTaskConfirm)).toBe(false);
});

function showForm(more?: object): ComponentMap['winClanSubmitTask'] {
  tap(showBoard(more).get('btnOffer'));
  playFrames(visit.machine, 600);
  return visit.bench.shown('winClanSubmitTask')!;
}

test('a player publishes what he wants, and for how much', () => {
  const { bench } = visit;
  const form = showForm({ maxQuantity: 5 });
  const choose = (index: number) => tap(form.get('listItems').cellAt(index)!);
  choose(0);
  tap(form.get('btnQuality4'));
  // The herb has no quality4ItemId, so the name comes from its plain itemId together with quality
  // 4.
  expect(form.get('txtItemName').text).toBe('极品青灵草');
  tap(form.get('cmpVal').get('btnMax'));
  tap(form.get('cmpMeritPoint').get('btnMax'));
  tap(form.get('btnOffer'));
  // Both buttons go to the board's limits: 5 is maxQuantity, and 90 is the whole
  // contributionBalance.
  expect(confirm()).toContain('您是否愿意消耗90个贡献度换取5个极品青灵草？');
  // The requestId is added on the way out and isn't part of the wish, so it is set aside before
  // the comparison.
  const { requestId, ...body } = bench.open('publishClanTask')[0].body;
  expect(body).toEqual({ type: 'herb', targetKey: 'a', quality: 4, quantity: 5, rewardContribution: 90 });
  bench.refuse('publishClanTask', 39052);
  playFrames(visit.machine, 1100);
  // A refusal makes the board load again while the form stays open, so the player can change his
  // wish.
  expect(bench.open('listClanTasks')).toHaveLength(1);
  expect(App.ViewManager.isShow(ViewConst.ClanSubmitTask)).toBe(true);
});

test('once the board shows what became of a lost publication, nothing can be published twice', () => {
  const { bench, machine } = visit;
  const form = showForm();
  tap(form.get('listItems').cellAt(0)!);
  tap(form.get('btnOffer'));
  confirm();
  bench.lose('publishClanTask');
  expect(App.ViewManager.isShow(ViewConst.ClanSubmitTask)).toBe(true);
  bench.tell(GameConst.CLAN_REFRESH_TASK);
  playFrames(machine, 1100);
  // The new board says that he can't publish any more, and with that the form has to go.
  bench.answer('listClanTasks', { membership, tasks: [task], canPublish: false });
  expect(App.ViewManager.isShow(ViewConst.ClanSubmitTask)).toBe(false);
});

test('another kind needs another choice, and a pill of another quality is another thing', () => {
  const form = showForm();
  // The tip is caught here, so the test reads its words without showing it.
  const showTip = vi.spyOn(App.ViewManager.getView(ViewConst.ClanSubmitTask)!, 'showTip').mockImplementation(() => {});
  tap(form.get('listItems').cellAt(0)!);
  tap(form.get('cmpType').get('btnPill'));
  tap(form.get('btnOffer'));
  // The herb chosen before doesn't carry over to the pills, so there is nothing to publish yet.
  expect(showTip).toHaveBeenLastCalledWith('请选择任务标的物。');
  tap(form.get('btnQuality4'));
  // The same cell now shows the pill's quality4ItemId; in quality 3 it would be 708003.
  expect(form.get('listItems').cellAt(0)!.icon).toBe('708004');
});

test('a player without contribution can offer none', () => {
  const form = showForm({ contributionBalance: 0 });
  const window = App.ViewManager.getView(ViewConst.ClanSubmitTask)!;
  const showTip = vi.spyOn(window, 'showTip').mockImplementation(() => {});
  tap(form.get('listItems').cellAt(0)!);
  tap(form.get('btnOffer'));
  expect(showTip).toHaveBeenLastCalledWith(window.getGameMsg(39036), undefined, undefined);
});

test('what an officer closes in the hall leaves the list at once, and the reward returns to who has offered it', () => {
  const { bench, machine } = visit;
  bench.showHall();
  bench.answer('getMembers', { membership, members: [] });
  playFrames(machine, 600);
  const hall = bench.shown<ComponentMap['winClanHall']>('winClanHall')!;
  tap(hall.get('cmpType').get('btnTask'));
  bench.answer('listClanTasks', { membership, tasks: [task], contributionBalance: 90 });
  tap((hall.get('listItems').cellAt(0) as ComponentMap['cmpClanTaskItem4M']).get('btnBack'));
  expect(confirm()).toContain('您确认将［b］楚星河发布的40贡献点兑换3个上品青灵草的任务关闭？');
  const showBalance = vi.spyOn(bench.clan.view, 'setContributionBalance');
  // The answer names no taskId, so the row is found by the 't1' that was sent. The balance is 90
  // and the returned 40, and it is shown because the publisher is the player himself.
  bench.answer('closeClanTask', { membership, publisherPlayerId: 'me', publisherContributionBalance: 130 });
  expect(hall.get('listItems').count).toBe(0);
  expect(showBalance).toHaveBeenCalledWith(130);
});
