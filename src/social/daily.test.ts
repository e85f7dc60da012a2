/*
 * Drives tasks, mail and sign-in through their real controllers and windows, against questions
 * that the test answers by hand. The controllers are made once and shared; beforeEach gives them a
 * fresh client, a fresh player and an empty record of messages, and afterEach closes what is open.
 * Plain controllers take the messages meant for other features, and listen writes these to heard.
 * Claims meet with success, refusal, silence and a lost connection, since a reward must be booked
 * once and stay claimable if it wasn't paid.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SigninStatus } from '#consts/SigninStatus';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import type { BaseController } from '#framework/BaseController';
import { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { MailController } from '#social/mail/MailController';
import { SigninController } from '#social/signin/SigninController';
import { TaskController } from '#social/task/TaskController';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { hearTips } from '#test/hearTips';
import { OpenQuestions } from '#test/OpenQuestions';
import { PlainController } from '#test/PlainController';
import { tap, tapAt } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';

await useGameScreens();
useGameTables();
const [hub, home, session] = [new PlainController(), new PlainController(), new PlainController()];
App.ControllerManager.register(ControllerConst.Dispatch, hub);
App.ControllerManager.register(ControllerConst.Home, home);
App.ControllerManager.register(ControllerConst.Common, session);
const [tasks, mail, signin] = [new TaskController(), new MailController(), new SigninController()];

/** What other features were told, by name. */
const heard: [word: string, ...args: unknown[]][] = [];
const listen = (controller: BaseController, message: number, word: string) =>
  controller.registerFunc(message, (...args: unknown[]) => void heard.push([word, ...args]));
listen(hub, GameConst.DISPATCH_SHOW_BONUS, 'bonus');
listen(hub, GameConst.DISPATCH_TO_EXPLORE, 'explore');
listen(hub, GameConst.DISPATCH_TO_HOME, 'home');
listen(hub, GameConst.DISPATCH_TO_HOMELAND, 'homeland');
listen(hub, GameConst.DISPATCH_TO_SHOP, 'shop');
listen(session, GameConst.COMMON_SHOW_LEADER, 'leader');
listen(home, GameConst.COMMON_TASK_STATUS, 'task badge');
listen(home, GameConst.HOME_REFRESH_UNREAD_MAIL_VAL, 'mail badge');
listen(home, GameConst.HOME_HIDE_SIGNIN_TIP, 'signed');

let machine: ManualPlatform;
let restore: () => void;
let userInfo: UserInfo;
let questions: OpenQuestions;
let tips: string[];

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  // Setting the length to 0 empties the one array that the listeners write to. It has to happen
  // here: closing the mail window in afterEach tells Home, which writes to heard again.
  [questions, tips, heard.length] = [new OpenQuestions(machine), hearTips(), 0];
  // The client must be in place before the controllers hear of it in the next line.
  App.pomelo = questions.client;
  for (const controller of [tasks, mail, signin]) controller.onServerClient();
  userInfo = Object.assign(new UserInfo(), { gold: 100, diamond: 100, lottery: 0, wood: 0 });
});
afterEach(() => {
  App.ViewManager.closeAll();
  stage.removeChildren();
  vi.restoreAllMocks();
  restore();
});

/**
 * An error with timeout set leaves open whether the server acted, so the features must ask again
 * rather than report a failure.
 */
const silence = { error: true, code: 500, timeout: true };

/**
 * Gives back the fields the question was sent with, so a test can check both ends in one line.
 */
const answer = (method: string, fields: Answer) => questions.answer(method, fields);

/**
 * The name is there for its type alone; the view is found by its key.
 */
const viewAt = <Name extends keyof ComponentMap>(key: number, _name: Name) =>
  App.ViewManager.getView(key)!.getRootUI() as ComponentMap[Name];
const words = () => heard.map(([word]) => word);

test('a window that comes late doesn’t open over what the player has come to since', () => {
  const shown = () => [ViewConst.Mail, ViewConst.Task].map((key) => App.ViewManager.isShow(key));
  mail.applyFunc(GameConst.MAIL_INIT, userInfo);
  openTasks(task());
  // Mail was asked for first, but its answer comes after the task list has opened, so no window
  // opens for it.
  answer('mail', { mails: [] });
  expect(shown()).toEqual([false, true]);
  App.ViewManager.close(ViewConst.Task);
  // What he has asked for last he gets in any case.
  mail.applyFunc(GameConst.MAIL_INIT, userInfo);
  // Both questions are out before either window opens. Mail may open since nothing has come up in
  // between, and the task list opens after it as the last wish.
  tasks.applyFunc(GameConst.TASK_INIT, userInfo);
  answer('mail', { mails: [] });
  answer('get', { tasks: [] });
  expect(shown()).toEqual([true, true]);
});

// ---- Tasks

const task = (more: object = {}) => ({
  ...{ id: 't1', type: 'Lottery', style: 1, val: 20, curVal: 5, isFinished: 0, isBonus: 0 },
  ...{ bonus: [{ itemId: '701004', val: 2, quality: 3 }], ...more },
});
const taskList = () => viewAt(ViewConst.Task, 'cmpTask').get('listTask');
const taskRow = (index = 0) => taskList().cellAt(index) as ComponentMap['cmpTaskItem'];

function openTasks(...list: unknown[]): void {
  tasks.applyFunc(GameConst.TASK_INIT, userInfo);
  expect(answer('get', { tasks: list })).toEqual({ style: 1 });
}

test.each<[string, object, string | null]>([
  ['under way', {}, 'btnGo'],
  ['done', { curVal: 20, isFinished: 1 }, 'btnGet'],
  ['claimed', { curVal: 20, isFinished: 1, isBonus: 1 }, 'cmpDone'],
  ['done nowhere in particular', { type: 'FriendVal' }, null],
  ['of an unknown kind', { type: 'Fishing', bonus: null }, null],
])('a task that is %s shows one way on', (_, more, shown) => {
  // The null after the task must not become a row, hence the count of 1 below.
  openTasks(task(more), null);
  // Gathers the names of all visible ways, so two shown at once fail just as a wrong one does.
  const ways = (['btnGo', 'btnGet', 'cmpDone'] as const).filter((name) => taskRow().get(name).visible);
  expect([ways, taskList().count]).toEqual([shown ? [shown] : [], 1]);
});

test.each([
  ['Lottery', ['explore', undefined, true]],
  ['OcuppyCity', ['home']],
  ['BankLv', ['homeland']],
  ['SlotAmulet', ['shop']],
  ['StrengthSkill', ['leader']],
])('the way to %s closes the list', (type, call) => {
  openTasks(task({ type }));
  tap(taskRow().get('btnGo'));
  // The badge message comes from closing the list, and it comes before the message that leads on.
  expect(heard).toEqual([['task badge'], call]);
  expect(App.ViewManager.isShow(ViewConst.Task)).toBe(false);
});

test('a reward is claimed once, packs count as what is in them, and the list follows the answer', () => {
  const done = task({ curVal: 20, isFinished: 1 });
  openTasks(done);
  tap(taskRow().get('btnGet'));
  tap(taskRow().get('btnGet'));
  expect([questions.list.length, taskRow().get('btnGet').enabled]).toEqual([1, false]);
  // A refusal books nothing and frees the button for another try.
  expect(answer('bonus', { error: true, code: 21001 })).toEqual({ id: 't1', style: 1 });
  expect([tips.length, userInfo.gold, taskRow().get('btnGet').enabled]).toEqual([1, 100, true]);

  tap(taskRow().get('btnGet'));
  answer('bonus', { bonus: done.bonus, tasks: [{ ...done, isBonus: 1 }] });
  // Two pieces of 701004 add 100 gold, 50 each, while the reward window is told of the packs
  // themselves.
  expect([userInfo.gold, heard]).toEqual([200, [['bonus', done.bonus]]]);
  expect(taskRow().get('cmpDone').visible).toBe(true);
});

test('after silence the list says whether the reward has been paid', () => {
  openTasks(task({ curVal: 20, isFinished: 1 }));
  tap(taskRow().get('btnGet'));
  answer('bonus', silence);
  // No tip appears, as the list settles the matter: isBonus 1 says that the reward was paid.
  answer('get', { tasks: [task({ curVal: 20, isFinished: 1, isBonus: 1 })] });
  expect([taskRow().get('cmpDone').visible, tips]).toEqual([true, []]);
});

test('of two claims that are answered out of turn neither can be claimed again', () => {
  const done = { curVal: 20, isFinished: 1 };
  openTasks(task({ id: 't1', ...done }), task({ id: 't2', ...done }));
  for (const row of [0, 1]) tap(taskRow(row).get('btnGet'));
  // The first list shows the state with t1 alone paid, the second with both paid.
  const answers = [
    [task({ id: 't1', ...done, isBonus: 1 }), task({ id: 't2', ...done })],
    [1, 2].map((id) => task({ id: `t${id}`, ...done, isBonus: 1 })),
  ];
  const [older, newer] = answers.map((list) => ({ bonus: [], tasks: list }));
  // The second claim's answer arrives first. The older list still offers t2 and must not bring its
  // button back; the list is asked for once more, and the test answers with the newer state.
  questions.reply(newer, 1);
  questions.reply(older);
  answer('get', newer);
  expect([0, 1].map((row) => taskRow(row).get('btnGet').visible)).toEqual([false, false]);
});

test('whoever closes the list before the answer can claim again later; what was under way is booked', () => {
  openTasks(task({ curVal: 20, isFinished: 1 }));
  tap(taskRow().get('btnGet'));
  App.ViewManager.close(ViewConst.Task);
  answer('bonus', { bonus: task().bonus, tasks: [] });
  // The claim from the earlier opening must not keep the button off in the new one, although it is
  // for the same id.
  openTasks(task({ id: 't1', curVal: 20, isFinished: 1 }));
  expect([userInfo.gold, taskRow().get('btnGet').enabled]).toEqual([200, true]);
});

test.each([
  [tasks, GameConst.TASK_INIT, 'get', GameConst.TASK_BONUS, 'bonus'],
  [mail, GameConst.MAIL_INIT, 'mail', GameConst.MAIL_FETCH_ALL_ATTA, 'allFetch'],
  [signin, GameConst.SIGNIN_INIT, 'reqSignin', GameConst.SIGNIN_SIGN, 'sign'],
])('%# after a lost connection the window asks what became of the claim', (...row) => {
  const [controller, message, method, claim, route] = row as [BaseController, number, string, number, string];
  controller.applyFunc(message, userInfo);
  answer(method, {});
  controller.applyFunc(claim, 't1', 1);
  // With a lost connection the outcome stays open until onReconnect, which must ask for the list
  // again.
  answer(route, { error: true, connection: true });
  controller.onReconnect();
  expect(questions.methods).toContain(method);
});

test.each([
  [tasks, GameConst.TASK_INIT, GameConst.TASK_BONUS, 'bonus', ViewConst.Task],
  [mail, GameConst.MAIL_INIT, GameConst.MAIL_FETCH_ALL_ATTA, 'allFetch', ViewConst.Mail],
  [signin, GameConst.SIGNIN_INIT, GameConst.SIGNIN_SIGN, 'sign', ViewConst.Signin],
])('%# whoever opens the window again gets it, also when an earlier claim meets with silence', (...row) => {
  const [controller, message, claim, route, view] = row as [BaseController, number, number, string, number];
  // The claim goes out before the window is asked for. Its silence sets off another reading of the
  // list, which for mail only refreshes a window already open, so the request to open must not get
  // lost in it.
  controller.applyFunc(claim, 't1', 1);
  controller.applyFunc(message, userInfo);
  answer(route, silence);
  questions.settle();
  expect(App.ViewManager.isShow(view)).toBe(true);
});

// ---- Mail

const letter = (id: string, attachment: string | undefined, more: object = {}) => ({
  ...{ id, title: '13004', style: 1, attachment, isFetched: 0 },
  ...more,
});
const mailbox = () => viewAt(ViewConst.Mail, 'cmpMail');
const mailRow = (index = 0) => mailbox().get('listMail').cellAt(index) as ComponentMap['cmpMailAttrItem'];

function openMail(...mails: unknown[]): void {
  mail.applyFunc(GameConst.MAIL_INIT, userInfo);
  answer('mail', { mails });
}

test('a mail is open once the server says so, also when its row is drawn anew', () => {
  openMail(letter('m1', '701004_2,703002_5'), letter('m2', '702001_1'));
  tap(mailRow().get('btnFetch'));
  // The second tap sends nothing: one question is open, the button is off, and the stamp waits for
  // the answer.
  tap(mailRow().get('btnFetch'));
  expect([questions.list.length, mailRow().get('btnFetch').enabled, mailRow().get('imgFetched').visible]).toEqual([
    1,
    false,
    false,
  ]);
  answer('fetchMailAttachment', { error: true, code: 21002 });
  expect([tips.length, mailRow().get('btnFetch').enabled]).toEqual([1, true]);

  tap(mailRow().get('btnFetch'));
  const bonus = [
    { itemId: '701004', val: 2 },
    { itemId: '703002', val: 5 },
  ];
  // A val of 1 says that something is left, which keeps the fetch-all button in sight.
  expect(answer('fetchMailAttachment', { bonus, val: 1 })).toEqual({ id: 'm1' });
  // Draws the rows again from the mails the view holds; a mark made on the row alone would be lost
  // here.
  mailbox().get('listMail').refresh();
  expect([mailRow().get('imgFetched').visible, mailRow(1).get('imgFetched').visible]).toEqual([true, false]);
  expect([userInfo.gold, userInfo.lottery, heard]).toEqual([200, 5, [['bonus', bonus]]]);
  expect(mailbox().get('btnFetch').visible).toBe(true);
});

test('all mails are emptied at once, without a window for what was in them', () => {
  const mails = [letter('m1', '701004_2'), letter('m2', '', { title: '[b]今晚\n维护', style: 2 })];
  openMail(...mails);
  // A title of style 2 is shown in its own words: the line break turns into a space, and [b] stays
  // as plain text.
  expect(mailRow(1).get('txtTitle').text).toBe('[b]今晚 维护');
  tap(mailbox().get('btnFetch'));
  answer('allFetch', { bonus: [{ itemId: '701004', val: 2 }], mails: mails.map((one) => ({ ...one, isFetched: 1 })) });
  expect([userInfo.gold, heard, mailbox().get('btnFetchD').visible]).toEqual([200, [], true]);
  // A tap close to the upper edge closes the window, and closing it tells Home.
  tapAt(320, 4);
  expect([App.ViewManager.isShow(ViewConst.Mail), words()]).toEqual([false, ['mail badge']]);
});

test('damaged mails hide none of the good ones', () => {
  const odd = [null, {}, letter('m2', ',,_,x', { title: null }), letter('m3', '1_2,1_2,1_2,1_2,1_2,1_2')];
  openMail(...odd, letter('m1', '701001_100'));
  // The good mail is fifth in the answer but has index 3, as null gets no row while the empty
  // object does.
  const row = mailRow(3);
  const places = (['cmpAtta0', 'cmpAtta1'] as const).map((name) => row.get(name));
  expect(places.map(({ visible }) => visible)).toEqual([true, false]);
  expect([places[0].icon, places[0].get('txtVal').text]).toEqual(['701001', '100']);
  App.ViewManager.close(ViewConst.Mail);
  openMail();
  expect([mailbox().get('cmpNull').visible, mailbox().get('btnFetchD').visible]).toEqual([true, true]);
});

// ---- Sign-in

const { SIGNINED, SIGNINING, UNSIGNIN } = SigninStatus;
/**
 * One day for each status, with a single 702004 as its reward, worth 50 diamonds below.
 */
const days = (...status: number[]) => status.map((one) => ({ itemId: '702004', val: 1, quality: 5, status: one }));
const dayCell = (index: number) =>
  viewAt(ViewConst.Signin, 'cmpSignin').get('listSignin').cellAt(index) as ComponentMap['cmpSigninItem'];

test("only today's card signs in, and only an answer that says so has done it", () => {
  signin.applyFunc(GameConst.SIGNIN_INIT, userInfo);
  // The 9 is none of the three known statuses; its card must ask for nothing, like those of the
  // other days.
  answer('reqSignin', { bonus: days(SIGNINED, SIGNINING, UNSIGNIN, 9) });
  for (const index of [0, 2, 3]) tap(dayCell(index));
  expect(questions.list).toEqual([]);
  tap(dayCell(1));
  // The answer carries items and no error flag, but its code makes it a refusal: nothing is booked
  // and no other feature is told.
  answer('sign', { code: 21001, items: { itemId: '702004', val: 1 }, list: [] });
  expect([tips.length, userInfo.diamond, heard]).toEqual([1, 100, []]);

  tap(dayCell(1));
  tap(dayCell(1));
  const items = { itemId: '702004', val: 1 };
  answer('sign', { error: false, items, list: days(SIGNINED, SIGNINED, UNSIGNIN) });
  // The single reward object is passed on as a list of one, after the word that the day is signed.
  expect([userInfo.diamond, heard, questions.list]).toEqual([150, [['signed'], ['bonus', [items]]], []]);
  expect([dayCell(1).get('imgSignined').visible, dayCell(1).get('txtClick').visible]).toEqual([true, false]);
});

test('after silence the calendar says whether today is signed, and so does the map', () => {
  signin.applyFunc(GameConst.SIGNIN_INIT, userInfo);
  answer('reqSignin', { bonus: days(SIGNINING, UNSIGNIN) });
  // In the first round the list still has today open, so nothing is told and the card can be
  // tapped again; in the second it is signed, and the message goes out.
  for (const [now, told] of [
    [SIGNINING, []],
    [SIGNINED, ['signed']],
  ] as const) {
    tap(dayCell(0));
    answer('sign', silence);
    answer('reqSignin', { bonus: days(now, UNSIGNIN) });
    expect(words()).toEqual(told);
  }
});

test.each([
  [tasks, GameConst.TASK_INIT, 'get', ViewConst.Task],
  [mail, GameConst.MAIL_INIT, 'mail', ViewConst.Mail],
  [signin, GameConst.SIGNIN_INIT, 'reqSignin', ViewConst.Signin],
])('%# what the server refuses to show opens no window', (controller, message, method, view) => {
  (controller as BaseController).applyFunc(message, userInfo);
  // Without a timeout this is a plain refusal: one tip appears and the window stays shut.
  answer(method, { error: true, code: 503 });
  expect([tips.length, App.ViewManager.isShow(view)]).toEqual([1, false]);
});
