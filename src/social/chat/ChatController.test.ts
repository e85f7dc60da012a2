/*
 * Plays the chat from the player's side: it taps tabs, rows and buttons, answers by hand what the
 * controller asks the server, and checks the rows, tips, dots and field that result. One
 * ChatController serves the whole file, so beforeEach sets it back through a change of account and
 * a new CHAT_INIT. Questions wait in an OpenQuestions list until a test answers them by method
 * name, which lets it choose the order in which late, lost and outdated answers come. Time passes
 * by frames played on the manual platform.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { JobStatus } from '#consts/JobStatus';
import { MsgStyle } from '#consts/MsgStyle';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { loadChatLine } from '#display/loadChatLine';
import { MainHeader } from '#display/MainHeader';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { BaseScene } from '#framework/BaseScene';
import { EasyTip } from '#framework/EasyTip';
import type { ServerChatMsg } from '#model/ChatMsgInfo';
import { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { ChatController } from '#social/chat/ChatController';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { OpenQuestions } from '#test/OpenQuestions';
import { PlainController } from '#test/PlainController';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UIComponent } from '#ui/UIComponent';
import { UIText } from '#ui/UIText';

await useGameScreens();
useGameTables();
const hub = new PlainController();
App.ControllerManager.register(ControllerConst.Dispatch, hub);
const home = new PlainController();
App.ControllerManager.register(ControllerConst.Home, home);
App.SceneManager.register(SceneConsts.Home, new (class extends BaseScene {})());
const exploration = new PlainController();
App.ControllerManager.register(ControllerConst.Explore, exploration);
for (const scene of [SceneConsts.Explore, SceneConsts.Assault]) {
  App.SceneManager.register(scene, new (class extends BaseScene {})());
}

const chat = new ChatController();

/**
 * Both are failures, but the connection flag marks a broken link, for which ChannelPages shows no
 * tip. With silence the answer just didn't come in time.
 */
const silence = { error: true, code: 500, timeout: true };
const lostLink = { error: true, code: 500, connection: true };

let machine: ManualPlatform;
let restore: () => void;
let userInfo: UserInfo;
let questions: OpenQuestions;
let tips: string[];
const notify = vi.fn();
const header = vi.fn();
for (const screen of [home, exploration]) screen.registerFunc(GameConst.COMMON_SET_SIMPLE_CHATMSG, header);

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  [questions, tips] = [new OpenQuestions(machine), []];
  App.pomelo = Object.assign(questions.client, { notify });
  // The text of the tip is read by reflection, and markup in brackets is cut out, so that tests
  // compare plain words: [b]x[/b] is kept as x.
  vi.spyOn(EasyTip.prototype, 'show').mockImplementation(function (this: EasyTip) {
    tips.push(Reflect.get(this, 'text').replace(/\[.*?\]/g, ''));
  });
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  App.SceneManager.runScene(SceneConsts.Home);
  userInfo = Object.assign(new UserInfo(), { id: 'me', playerName: '云中客', tutorial: JobStatus.DONE });
  // Whatever these two ask the server belongs to no test, so the list is emptied after them.
  // CHAT_INIT comes last, and its own questions, such as ids, stay open for the tests to answer.
  chat.onServerClient();
  chat.onAccountChange();
  questions.list = [];
  chat.applyFunc(GameConst.CHAT_INIT, userInfo);
});
afterEach(() => {
  App.ViewManager.closeAll();
  stage.removeChildren();
  notify.mockClear();
  header.mockClear();
  vi.restoreAllMocks();
  restore();
});

/**
 * The string for at(5) ends in 150500 and the one for at(12) in 151200. For minutes from 0 to 499
 * a later one sorts after an earlier one, which is what the tests need.
 */
const at = (minute: number) => `202701021${String(500 + minute).slice(0, 3)}00`;

function said(id: unknown, minute: number, more: Partial<ServerChatMsg> = {}): ServerChatMsg {
  const plain = { from: '闻笛', fromId: 'p7', type: 0, style: MsgStyle.RAW, head: '102801', lv: 62 };
  return { id, sendDate: at(minute), msg: `line ${id}`, ...plain, ...more } as ServerChatMsg;
}

const answer = (method: string, fields: Answer) => questions.answer(method, { code: 200, ...fields }, 0);

const panel = () => chat.view.getRootUI() as ComponentMap['cmpChat'];
const pass = (ms: number) => playFrames(machine, ms);

/**
 * Tests name the messages oldest first; the server sends a page newest first, hence the reversal,
 * which ChannelPages undoes when it reads the page.
 */
function open(...msgs: ServerChatMsg[]): void {
  chat.applyFunc(GameConst.CHAT_SHOW);
  answer('getG', { msgs: msgs.reverse() });
  pass(1000);
}

const listOf = (pane: UIComponent) => (pane as ComponentMap['cmpChatMsg']).get('listMsg');
const channelPane = () => panel().get('cmpChatMsg');

/** The words of each message, from the first row in sight. */
function wordsIn(pane: UIComponent = channelPane()): string[] {
  const list = listOf(pane);
  const cells = Array.from({ length: list.count }, (_, index) => list.cellAt(index));
  return cells.flatMap((cell) =>
    cell ? [(cell.find('cmpWords.txtMsg', UIText) ?? cell.find('txtMsg', UIText))!.text] : [],
  );
}

const push = (message: unknown) => chat.applyFunc(GameConst.CHAT_GET_MSG, message as ServerChatMsg);
const dots = () =>
  (['btnGlobal', 'btnClan', 'btnSystem', 'btnFriendlist'] as const).filter(
    (tab) => panel().get(tab).get('imgTip').visible,
  );

function write(text: string, pane: UIComponent = channelPane()): void {
  const parts = pane as ComponentMap['cmpChatMsg'];
  parts.get('txtMsg').text = text;
  tap(parts.get('btnSend'));
}
const fieldText = () => channelPane().get('txtMsg').text;

test('what is said while a page is under way stays; an answer from before the last opening is dropped', () => {
  chat.applyFunc(GameConst.CHAT_SHOW);
  pass(500);
  tap(panel().get('btnClose'));
  pass(500);
  chat.applyFunc(GameConst.CHAT_SHOW);
  push(said(9, 9));
  answer('getG', { msgs: [said(1, 1)] });
  pass(500);
  expect(wordsIn()).toEqual(['line 9']);
  answer('getG', { msgs: [said(9, 9), said(8, 8)] });
  pass(500);
  expect(wordsIn()).toEqual(['line 8', 'line 9']);
});

test('a tab never shows what was said in another channel, also when its page doesn’t come', () => {
  open(said(1, 1));
  push(said(2, 2, { type: 2 }));
  tap(panel().get('btnSystem'));
  expect(wordsIn()).toEqual(['line 2']);
  tap(panel().get('btnClan'));
  expect(wordsIn()).toEqual([]);
  answer('getC', { error: true, code: 500 });
  expect([wordsIn(), tips.length]).toEqual([[], 1]);
});

test('a line leaves the field at once; a refused one comes back unless something else is written', () => {
  open(said(1, 1));
  write('  带我\r\n一个[b] ');
  expect([questions.list.at(-1)!.method, fieldText()]).toEqual(['toG', '']);
  expect(App.StringUtils.decodeBase64(String(questions.list.at(-1)!.body.msg))).toBe('带我一个［b］');
  // While toG is open a second line isn't sent but stays in the field. The refusal then finds the
  // field taken and doesn't put the first line back. After 'again' the field is empty, so there
  // the refused line returns.
  write('twice');
  expect(questions.of('toG')).toHaveLength(1);
  answer('toG', { error: true, code: 3013 });
  expect([tips.length, fieldText()]).toEqual([1, 'twice']);
  write('again');
  answer('toG', { error: true, code: 3013 });
  expect(fieldText()).toBe('again');
  write(' \n ');
  expect(questions.of('toG')).toHaveLength(0);

  write('太好了');
  answer('toG', { time: at(5) });
  answer('maxTime', {});
  pass(500);
  expect(wordsIn()).toEqual(['line 1', '太好了']);
  expect(header).toHaveBeenCalledWith(expect.objectContaining({ msg: '太好了', from: '云中客' }));
});

// The player has said the same words before, so a page that holds them proves nothing by itself:
// what counts is a new message from him. In the second case the new one is p7's, so the line goes
// back into the field.
test.each([
  ['the server has it', [said(2, 2, { fromId: 'me', msg: '在吗' })], ''],
  ['it never came there', [said(2, 2, { msg: '在吗' })], '在吗'],
])('after a lost answer the newest page tells whether a line was sent: %s', (_, news, left) => {
  for (const loss of [silence, lostLink]) {
    open(said(1, 1, { fromId: 'me', msg: '在吗' }));
    write('在吗');
    answer('toG', loss);
    if (loss === lostLink) chat.view.onReconnect();
    answer('getG', { msgs: [...news, said(1, 1, { fromId: 'me', msg: '在吗' })] });
    pass(500);
    expect([wordsIn(), fieldText()]).toEqual([['在吗', '在吗'], left]);
    App.ViewManager.close(ViewConst.Chat);
    chat.onAccountChange();
  }
});

test('a line that was sent after all leaves the field', () => {
  open(said(1, 1));
  write('在吗');
  const line = questions.list.at(-1)!;
  // The time for an answer runs out here, and the newest page, which lacks the line, leaves it in
  // the field. The question is kept in a variable because its late answer still counts: the
  // message joins the list and the field is emptied.
  pass(8000);
  answer('getG', { msgs: [said(1, 1)] });
  expect(fieldText()).toBe('在吗');
  line.answer({ code: 200, msg: said(2, 2, { fromId: 'me', msg: '在吗' }) });
  pass(500);
  expect([wordsIn(), fieldText()]).toEqual([['line 1', '在吗'], '']);
});

test('the row that is read stays in place when older messages come', () => {
  // The lengths run from 1 to 58 characters, so the rows differ in height and a shift by a fixed
  // row height would be noticed.
  const page = (from: number) =>
    Array.from({ length: 20 }, (_, index) => said(from + index, from + index, { msg: '长'.repeat(3 * index + 1) }));
  open(...page(40));
  const list = listOf(channelPane());
  list.scrollTo(2);
  const shown = list.cellAt(3)!;
  const [words, y] = [shown.find('cmpWords.txtMsg', UIText)!.text, shown.stageBox().y];
  list.scroll.onPull!('start');
  expect(questions.list.at(-1)).toMatchObject({ method: 'getG', body: { page: 1 } });
  answer('getG', { msgs: page(20).reverse() });
  pass(100);
  // The 20 older rows move the row from index 3 to 23, so it is looked for by its place on the
  // stage and then compared by its words.
  const same = Array.from({ length: 40 }, (_, index) => list.cellAt(index)).find(
    (cell) => cell && Math.abs(cell.stageBox().y - y) < 1,
  );
  expect([list.count, same?.find('cmpWords.txtMsg', UIText)?.text]).toEqual([40, words]);
  // Whoever reads further up isn't torn away by what others say.
  push(said(90, 90));
  pass(500);
  expect(same!.stageBox().y).toBeCloseTo(y);
});

/**
 * p3 has no lastChat and so begins without a dot; the name of p2 has brackets that must show as
 * text; null must be skipped.
 */
const friends = [
  { id: 'p1', name: '白鹿', head: 102803, lv: 60, online: 1, lastChat: at(5) },
  { id: 'p2', name: '[b]江晚', head: 102802, lv: 61, online: 0, lastChat: at(1) },
  { id: 'p3', name: '沈十三' },
  null,
];
const friendPane = () => panel().get('cmpPeople').get('cmpFriendMsg');
const friendRow = (index: number) =>
  panel().get('cmpPeople').get('cmpSocial').get('listItem').cellAt(index) as ComponentMap['cmpFriendBar'];

test('each friend has his own read mark; the dot of the tab follows them', () => {
  open();
  answer('getFriendlist', { list: friends });
  expect(dots()).toEqual(['btnFriendlist']);
  tap(panel().get('btnFriendlist'));
  answer('getFriendlist', { list: friends });
  pass(100);
  const unread = () => [0, 1, 2].map((index) => friendRow(index).get('imgTip').visible);
  expect(unread()).toEqual([true, true, false]);
  tap(friendRow(0).get('btnChat'));
  answer('getF', { msgs: [said(5, 5, { type: 1, fromId: 'p1' })] });
  pass(500);
  expect([wordsIn(friendPane()), friendPane().get('txtName').text]).toEqual([['line 5'], '白鹿']);

  push(said(6, 6, { type: 1, fromId: 'p1' }));
  push(said(7, 7, { type: 1, fromId: 'p3' }));
  pass(500);
  expect(wordsIn(friendPane())).toEqual(['line 5', 'line 6']);
  tap(panel().get('btnFriendlist'));
  pass(100);
  expect(unread()).toEqual([false, true, true]);
  answer('getFriendlist', { list: [{ ...friends[0], lastChat: at(6) }, friends[1], friends[2]] });
  pass(100);
  // The list was written before the third one's message.
  expect([unread(), dots()]).toEqual([[false, true, true], ['btnFriendlist']]);
});

function openFriends(): void {
  open();
  tap(panel().get('btnFriendlist'));
  answer('getFriendlist', { list: friends });
  pass(100);
}

test('who taps a talk again before it comes gets in with the first answer', () => {
  openFriends();
  // The taps after the first find the channel among those being opened and ask nothing, so one
  // getF is answered and none is left over. Had each tap asked anew, the first answer would have
  // been outdated.
  for (let taps = 0; taps < 3; taps++) tap(friendRow(0).get('btnChat'));
  answer('getF', { msgs: [said(5, 5, { type: 1, fromId: 'p1' })] });
  pass(500);
  expect([wordsIn(friendPane()), questions.of('getF')]).toEqual([['line 5'], []]);
});

test('a line that was begun for one friend isn’t in the talk with another', () => {
  openFriends();
  tap(friendRow(0).get('btnChat'));
  answer('getF', { msgs: [] });
  friendPane().get('txtMsg').text = '只对你说';
  tap(panel().get('btnFriendlist'));
  pass(100);
  tap(friendRow(1).get('btnChat'));
  answer('getF', { msgs: [] });
  expect([friendPane().get('txtName').text, friendPane().get('txtMsg').text]).toEqual(['[b]江晚', '']);
});

test('a refusal names the friend whom it is about', () => {
  openFriends();
  tap(friendRow(0).get('btnChat'));
  answer('getF', { error: true, code: 5002 });
  // The first refusal left no talk open, so the friend is tapped again. The answers carry no name;
  // the controller has to add that of the friend, once when opening and once when sending.
  tap(friendRow(0).get('btnChat'));
  answer('getF', { msgs: [] });
  write('在吗', friendPane());
  answer('toF', { error: true, code: 5002 });
  const refusal = '白鹿 已把您列入黑名单，您无法向对方进行该操作';
  expect(tips).toEqual([refusal, refusal]);
});

test('what a friend says counts as read only in a talk that has opened', () => {
  open();
  answer('getFriendlist', { list: friends });
  tap(panel().get('btnFriendlist'));
  pass(100);
  tap(friendRow(0).get('btnChat'));
  answer('getF', { msgs: [said(5, 5, { type: 1, fromId: 'p1' })] });
  tap(panel().get('btnFriendlist'));
  answer('getFriendlist', { list: [friends[0]] });
  pass(100);
  tap(friendRow(0).get('btnChat'));
  answer('getF', { error: true, code: 500 });
  push(said(6, 6, { type: 1, fromId: 'p1' }));
  pass(100);
  expect(dots()).toEqual(['btnFriendlist']);
});

test('his own line is news in no tab', () => {
  open(said(1, 1));
  write('在吗');
  tap(panel().get('btnClan'));
  answer('toG', { msg: said(2, 2, { fromId: 'me', msg: '在吗' }) });
  pass(100);
  expect(dots()).toEqual([]);
});

test('whoever reads on after he has ended a friendship stays there', () => {
  open(said(1, 1));
  tap(panel().get('btnFriendlist'));
  answer('getFriendlist', { list: friends });
  pass(100);
  tap(friendRow(0).get('btnRm'));
  tap(panel().get('btnGlobal'));
  answer('unFriend', { list: [friends[1]], name: '白鹿' });
  expect([panel().pages('c1').selectedPage, chat.view.getSelChannel()]).toEqual(['global', 'global']);
});

test('who is a friend no more comes back by no old list', () => {
  open();
  answer('getFriendlist', { list: friends });
  tap(panel().get('btnFriendlist'));
  pass(100);
  tap(friendRow(0).get('btnRm'));
  answer('unFriend', { list: [friends[1]] });
  // This answers a question that was asked before the removal, so p1 is still in it. The list in
  // the unFriend answer is the newer one, and p2 stays in the first row.
  answer('getFriendlist', { list: friends });
  pass(100);
  expect(friendRow(0).get('txtName').text).toBe('[b]江晚');
});

test('a list that comes late takes nobody away from what he has chosen since', () => {
  open(said(1, 1));
  tap(panel().get('btnBlacklist'));
  tap(panel().get('btnGlobal'));
  answer('getBlacklist', { list: friends });
  answer('getFriendlist', { list: friends });
  pass(100);
  expect([panel().pages('c1').selectedPage, chat.view.getSelChannel()]).toEqual(['global', 'global']);
  expect(panel().get('cmpNull').visible).toBe(false);
});

test('who explores reads the newest line too; a fight of its own keeps quiet', () => {
  const reads = (scene: number) => {
    App.SceneManager.runScene(scene);
    header.mockClear();
    push(said(1, 1));
    pass(100);
    return header.mock.calls.length;
  };
  expect([reads(SceneConsts.Explore), reads(SceneConsts.Assault)]).toEqual([1, 0]);
});

test('a player who has asked for nothing hears nothing of a lost answer', () => {
  answer('ids', silence);
  expect(tips).toEqual([]);
});

test('after a lost connection he is told again who is blocked, and who isn’t any more', () => {
  answer('ids', lostLink);
  chat.applyFunc(GameConst.CHAT_BLACKED, { from: 'p8' });
  // The new connection asks for ids again and forgets p8's block, which came over the old one; p8
  // is therefore heard while p7 is not.
  chat.onServerClient();
  answer('ids', { blacklist: ['p7'] });
  open(said(1, 1), said(2, 2, { fromId: 'p8' }));
  expect(wordsIn()).toEqual(['line 2']);
});

test('a blocked player is quiet in the header, too, also when his line comes before the list', () => {
  const parts = createComponent('mainHeader');
  const line = new MainHeader(new PlainController(), parts);
  header.mockImplementation((message) => line.showChatMsg(message));
  const read = (msg: ServerChatMsg) => {
    loadChatLine(home);
    answer('lastMsg', { msg });
    return parts.get('cmpChatMsg').get('txtMsg').text;
  };
  expect(read(said(1, 1))).toBe('line 1');
  answer('ids', { blacklist: ['p7'] });
  expect(parts.get('cmpChatMsg').get('txtMsg').text).toBe('');
  expect([read(said(2, 2, { fromId: 'p8' })), read(said(3, 3))]).toEqual(['line 2', 'line 2']);
  // mockClear() in afterEach drops the calls but keeps the implementation, so it is taken away
  // here.
  header.mockReset();
});

/** Whether the player reads what p7 says. */
function hearsOfHim(): boolean {
  header.mockClear();
  push(said(3, 3));
  pass(100);
  return header.mock.calls.length > 0;
}

test('blocked players are hidden, also those who have blocked the player; each block ends by itself', () => {
  answer('ids', { blacklist: ['p7'] });
  open(said(1, 1), said(2, 2, { fromId: 'p8' }));
  expect([wordsIn(), hearsOfHim()]).toEqual([['line 2'], false]);
  // Blocks keeps two sets, one for each direction. p7 is in the player's own set from ids; his
  // block and its end touch the other set, so he stays hidden. Further down the player lifts his
  // own block while p7's still holds, and p7 is heard once both are gone.
  chat.applyFunc(GameConst.CHAT_BLACKED, { from: 'p7' });
  chat.applyFunc(GameConst.CHAT_UNBLACKED, { from: 'p7' });
  expect(hearsOfHim()).toBe(false);
  chat.applyFunc(GameConst.CHAT_BLACKED, { from: 'p7' });
  chat.applyFunc(GameConst.CHAT_UNBLACK, 'p7', '闻笛');
  answer('unBlack', { list: [] });
  expect(hearsOfHim()).toBe(false);
  chat.applyFunc(GameConst.CHAT_UNBLACKED, { from: 'p7' });
  expect(hearsOfHim()).toBe(true);
});

test('a list of the blocked that was written before a block doesn’t end it', () => {
  chat.applyFunc(GameConst.CHAT_BLACK, 'p7', '闻笛');
  answer('black', { list: [] });
  // The question for ids dates from CHAT_INIT, before the block, so its answer may lack p7; taken
  // as it is, it would let him be heard again.
  answer('ids', { blacklist: ['p8'] });
  expect(hearsOfHim()).toBe(false);
  answer('ids', { blacklist: ['p8', 'p7'] });
  expect(hearsOfHim()).toBe(false);
});

test('whoever stands in the list only since he has blocked the player is heard again when he ends it', () => {
  answer('ids', { blacklist: ['p7'] });
  // ids names p7 although here the block is his own, so the list at hand can't tell that it has
  // ended; it is asked for again and comes back without him.
  chat.applyFunc(GameConst.CHAT_UNBLACKED, { from: 'p7' });
  answer('ids', { blacklist: [] });
  expect(hearsOfHim()).toBe(true);
});

const ask = (code: number, action: object) =>
  said(5, 5, {
    type: 2,
    style: MsgStyle.ACTION,
    fromId: 10000,
    msg: JSON.stringify({ code, param: { name: '白鹿', itemId: 102038, action } }),
  });
const deed = () => (listOf(channelPane()).cellAt(0) as ComponentMap['cmpChatAct']).get('btnGo');

test('a tap on a button at rest is none on the row', () => {
  const meet = vi.fn();
  const session = new PlainController();
  session.registerFunc(GameConst.COMMON_SHOW_SOCIAL_INFO, meet);
  App.ControllerManager.register(ControllerConst.Common, session);
  open();
  tap(panel().get('btnSystem'));
  // The sender here is p1 and not 10000, so a tap on the row could show him. The first tap puts
  // the button at rest, and the second must end there.
  answer('getS', { msgs: [{ ...ask(5057, { id: 'p1' }), fromId: 'p1' }] });
  pass(500);
  tap(deed());
  tap(deed());
  expect(meet).not.toHaveBeenCalled();
});

test.each([
  [5057, { id: 'p1' }, 'friendConfirm', { id: 'p1' }, '已同意好友申请'],
  [
    5059,
    { id: 'p1', charId: 'c4' },
    'assignConfirm',
    { id: 'p1', char: 'c4' },
    '白鹿派遣了姚梦铃到您的麾下，时间为24小时。',
  ],
])('request %i is done once the server has agreed', (code, action, method, body, thanks) => {
  open();
  tap(panel().get('btnSystem'));
  answer('getS', { msgs: [ask(code, action)] });
  pass(500);
  tap(deed());
  expect([questions.list.at(-1)!.body, deed().enabled, deed().title]).toEqual([body, false, '同意']);
  // 5002 is not in OVER, so the message isn't done: the button wakes up and no done goes to the
  // server. The second try is agreed to and brings the thanks, built from the param of the
  // message.
  answer(method, { error: true, code: 5002, name: '白鹿' });
  expect([tips.length, deed().enabled, notify.mock.calls]).toEqual([1, true, []]);
  tap(deed());
  answer(method, {});
  expect([tips[1], deed().enabled]).toEqual([thanks, false]);
  expect(notify).toHaveBeenCalledWith('chat.chatHandler.done', { id: 5 });
});

test('a partner who has come is named, also when the offer has left the list meanwhile', () => {
  open();
  tap(panel().get('btnSystem'));
  answer('getS', { msgs: [ask(5059, { id: 'p1', charId: 'c4' })] });
  pass(500);
  tap(deed());
  // The new page takes the offer out of the history. ActionMessages read its param before asking,
  // so the thanks can still name the friend and the character.
  tap(panel().get('btnSystem'));
  answer('getS', { msgs: [] });
  answer('assignConfirm', {});
  expect(tips).toEqual(['白鹿派遣了姚梦铃到您的麾下，时间为24小时。']);
});

test.each([
  [5057, 'friendConfirm', 5001, '您已在 白鹿 的好友名单中，无需重复添加'],
  [5059, 'assignConfirm', 29030, '该派遣申请已经失效'],
])('request %i that is answered already or has lapsed is offered no more', (code, method, refusal, text) => {
  open();
  tap(panel().get('btnSystem'));
  answer('getS', { msgs: [ask(code, { id: 'p1', charId: 'c4' })] });
  pass(500);
  tap(deed());
  // A timeout leaves the request open for another tap. The refusal that follows has a code from
  // OVER, so the message is done, and the server is told once.
  answer(method, silence);
  tap(deed());
  answer(method, { error: true, code: refusal, name: '白鹿' });
  expect([tips.at(-1), deed().enabled, notify.mock.calls.length]).toEqual([text, false, 1]);
});

test('an offered partner for whom the player has no room is still offered later', () => {
  open();
  tap(panel().get('btnSystem'));
  answer('getS', { msgs: [ask(5059, { id: 'p1', charId: 'c4' })] });
  pass(500);
  tap(deed());
  // 29029 isn't among the codes of OVER: another try may succeed once there is room, so the button
  // comes back.
  answer('assignConfirm', { error: true, code: 29029, name: '白鹿' });
  expect([tips, deed().enabled]).toEqual([['云中客已经有一名派遣角色，无法再次派遣'], true]);
});

test('only the administration has its portrait', () => {
  // Portraits follow the sender's id, not the head field: 'Admin' from p7 gives an empty source,
  // while 10000 gets avatarAdmin though its head says 102801.
  open(said(1, 1, { head: 'Admin' }), said(2, 2, { fromId: 10000 }), said(3, 3));
  const heads = [0, 1, 2].map((index) => {
    const row = listOf(channelPane()).cellAt(index) as ComponentMap['cmpChatL'];
    return row.get('cmpHead').get('loadAvatar').src;
  });
  expect(heads).toEqual(['', 'avatarAdmin', 'avatar102801']);
});

test('a fight back is done once it has begun', () => {
  const fight = vi.fn();
  hub.registerFunc(GameConst.DISPATCH_SHOW_CHALLENGE_INIT, fight);
  open();
  tap(panel().get('btnSystem'));
  answer('getS', { msgs: [ask(5037, { id: 'p1', name: '白鹿' })] });
  pass(500);
  for (const isOpen of [false, true]) {
    tap(deed());
    const [id, name, type, hear] = fight.mock.lastCall!;
    expect([id, name, type, deed().enabled]).toEqual(['p1', '白鹿', 'fightback', false]);
    // The fight was given a callback. Until it is called the button rests; false wakes it without
    // a notify, true leaves it off and sends done once.
    hear(isOpen);
    expect([deed().enabled, notify.mock.calls.length]).toEqual([!isOpen, Number(isOpen)]);
  }
});

test('without a clan its channel is empty, and a notice stands in the place of the field', () => {
  open();
  tap(panel().get('btnClan'));
  // 39013 is NOT_IN_CLAN, which ChannelPages handles without a tip: the list is emptied and the
  // notice takes the field's place until he changes the tab.
  answer('getC', { error: true, code: 39013 });
  const parts = channelPane();
  expect([parts.get('txtMsg').visible, parts.get('labNotice').title, tips]).toEqual([
    false,
    '加入宗门后可使用宗门聊天',
    [],
  ]);
  tap(panel().get('btnGlobal'));
  expect([parts.get('txtMsg').visible, parts.get('labNotice').visible]).toEqual([true, false]);
});

test('the next player on this phone sees nothing of the former one', () => {
  open(said(1, 1));
  write('给下一位');
  answer('getFriendlist', { list: friends });
  App.ViewManager.close(ViewConst.Chat);
  chat.onAccountChange();
  // Questions of the former player go with the list, so maxTime below answers the one asked for
  // the new player.
  questions.list = [];
  chat.applyFunc(GameConst.CHAT_INIT, Object.assign(new UserInfo(), { id: 'other', tutorial: JobStatus.DONE }));
  chat.applyFunc(GameConst.CHAT_SHOW);
  pass(500);
  expect([wordsIn(), fieldText(), dots()]).toEqual([[], '', []]);
  // He hasn't read what the former player has.
  answer('maxTime', { system: at(1) });
  expect(dots()).toEqual(['btnSystem']);
});

test('damaged messages hide none of the good ones, and each is one row of bounded height', () => {
  const odd: unknown[] = [
    null,
    'text',
    {},
    { ...said(3, 3), id: undefined },
    said(4, 4, { msg: null as never, from: null as never }),
    said(5, 5, { msg: '长'.repeat(10_000) }),
    said(6, 6, { msg: 'a\n\n\nb\u202ec' }),
    said(7, 7, { style: MsgStyle.PRESET, msg: '{' }),
    said(8, 8, { style: MsgStyle.ACTION, msg: '[]' }),
    said(12, 12, { style: MsgStyle.PRESET, msg: JSON.stringify({ code: 5061, param: { items: [null] } }) }),
    said(9, 9, { style: MsgStyle.ACTION, msg: JSON.stringify({ code: 5057, param: 'none' }) }),
    said(10, 10, { sendDate: '2027-01-01T12:00:00.000Z', type: 9, style: 77 as never }),
    said(11, 11, {
      style: MsgStyle.PRESET,
      msg: JSON.stringify({ code: 5037, param: { name: '[color=#FF0000]x\ny' } }),
    }),
  ];
  for (const one of odd) {
    open(said(1, 1), one as ServerChatMsg, said(20, 20));
    push(one);
    pass(200);
    const list = listOf(channelPane());
    expect(wordsIn()[0], JSON.stringify(one)?.slice(0, 80)).toBe('line 1');
    expect(wordsIn()).toContain('line 20');
    expect(list.scroll.contentHeight).toBeLessThan(1200);
    App.ViewManager.close(ViewConst.Chat);
    // Clears the history, so that the next odd message starts from an empty list.
    chat.onAccountChange();
  }
});
