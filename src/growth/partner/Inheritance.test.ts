/*
 * Drives the giving away of partners through the controller and its windows, on a clock that the
 * tests move by hand. The client set up in `beforeEach` notes each question in `asked`, then uses
 * the answer prepared in `answers`, keeps the question waiting in `held`, or lets `server` reply.
 * Replies come within the call unless they are held, so a result can be checked right after a tap.
 * `server` has a player of its own, with whose gold and formation the client's view is compared.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { EasyTip } from '#framework/EasyTip';
import { PartnerController } from '#growth/partner/PartnerController';
import { PartnerScene } from '#growth/partner/PartnerScene';
import type { CharRecord } from '#model/CharRecord';
import { UserInfo } from '#model/UserInfo';
import type { Answer, AnswerCallback } from '#net/Answer';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { createOwnPartner } from '#rules/ownPartner';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import { readyPlayers } from '#standin/server/Player';
import { fakeClient } from '#test/fakeClient';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { ServerClient } from '#test/ServerClient';
import { tap, tapAt } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';

// Screens, tables, controller and scene are set up once and shared by the tests; player, server
// and clock are new for each.
await useGameScreens();
useGameTables();
const partners = new PartnerController();
App.ControllerManager.register(ControllerConst.Partner, partners);
App.SceneManager.register(SceneConsts.Partner, new PartnerScene());

let machine: ManualPlatform;
let restore: () => void;
let server: ServerClient;
let userInfo: UserInfo;
/**
 * What the client has asked since the partner scene was ready, in order.
 */
let asked: [method: string, body: object][];
/** Answers in place of the server's own; with `null` the question waits in `held`. */
let answers: Record<string, Answer | null>;
/**
 * Calling one of these by hand delivers a late answer, after the test has changed what is on the
 * screen.
 */
let held: AnswerCallback[];
let tips: [text: string, ms: unknown][];

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  server = new ServerClient(readyPlayers.veteran.account);
  [asked, answers, held, tips] = [[], {}, [], []];
  App.pomelo = fakeClient((route, body, use) => {
    // `char.charHandler.inherit` gives the kind `char` and the method `inherit`; the server is
    // asked for `char.inherit`, without the handler.
    const [kind, , method] = route.split('.');
    asked.push([method, body]);
    // Asks whether the key is there rather than for its value, because `null` is an entry with a
    // meaning of its own.
    const answer = method in answers ? answers[method] : server.ask(`${kind}.${method}`, body);
    // The copy keeps the client from changing records that belong to the server or to the test.
    if (answer) use(structuredClone(answer));
    else held.push(use);
  });
  // The controller outlives a single test, so it is told of the new client each time.
  partners.onServerClient();
  // A plain function, because `this` has to be the tip whose text is noted.
  vi.spyOn(EasyTip.prototype, 'show').mockImplementation(function (this: EasyTip, ms?: unknown) {
    tips.push([Reflect.get(this, 'text'), ms]);
  });
  userInfo = new UserInfo();
  const { fighter } = server.player.formation;
  UserinfoUtils.refreshUserData(userInfo, { fighter });
  const { chars } = server.get('char.getNotLeaderByPage', { sortBy: 'total' });
  App.SceneManager.runScene(SceneConsts.Partner, userInfo, chars, fighter, 0, 0);
  playFrames(machine, 40);
  // The scene's own questions while starting up are forgotten, so that the tests count only
  // theirs.
  asked = [];
});
afterEach(() => {
  App.ViewManager.closeAll();
  stage.removeChildren();
  vi.restoreAllMocks();
  // Comes last, so that the windows are still closed on the clock with which they were opened.
  restore();
});

/**
 * Gives undefined if the window isn't open, in spite of the cast; several tests rely on that to
 * show that nothing has opened.
 */
const shown = <Name extends keyof ComponentMap>(key: number, _name: Name) =>
  App.ViewManager.getShown(key)?.getRootUI() as ComponentMap[Name];
const choice = () => shown(ViewConst.CommonCharInherit, 'cmpInheritWin');
const confirmation = () => shown(ViewConst.PartnerInheritConfirm, 'cmpConfirmInheritWin');
/**
 * Second in the formation, known to the server as `partner-1`.
 */
const heir = () => createOwnPartner(userInfo, server.player.formation.fighter[1]);
const idsOf = (chars: CharRecord[]) => chars.map(({ id }) => id);
const bodiesOf = (wanted: string) => asked.filter(([method]) => method === wanted).map(([, body]) => body);

/**
 * Opens the choice with exactly these candidates, and lets it fade in before anything is tapped.
 */
function offer(chars: CharRecord[]): void {
  answers.inheritInfo = { chars } as Answer;
  partners.applyFunc(GameConst.COMMON_CHAR_SHOW_INHERIT, heir());
  playFrames(machine, 500);
}
const pick = (index: number) => tap(choice().get('listChar').cellAt(index)!);

test('the price follows the choice, and only those with an id are sent', () => {
  // One record is damaged.
  offer([null as never, { id: 'a', quality: 3 }, { itemId: '102010', quality: 5 }, { quality: 2 }]);
  const price = () => choice().get('btnExcute').get('txtVal').text;
  expect(price()).toBe('0');
  pick(0);
  pick(1);
  // The damaged record is dropped before the window opens, so places 0 and 1 hold the qualities 3
  // and 5: 8 times 10000.
  expect(price()).toBe('80000');
  // Now only the candidate without an id is marked, which leaves nobody to send.
  pick(0);
  tap(choice().get('btnExcute'));
  expect([tips.map(([text]) => text), bodiesOf('inherit')]).toEqual([['请选择需要继承的角色。'], []]);
  tap(choice().get('btnSel'));
  // 3 + 5 + 2 makes 10 points of quality.
  expect(price()).toBe('100000');
  // The answer is held back, so the button stays disabled and the second tap must not ask again.
  answers.inherit = null;
  tap(choice().get('btnExcute'));
  tap(choice().get('btnExcute'));
  expect(bodiesOf('inherit')).toEqual([{ id: 'partner-1', charIds: 'a' }]);
});

test('who is given away is gone from the list and paid for, and his worth runs into the bar before a tap closes', () => {
  const { gold } = server.player.player;
  partners.applyFunc(GameConst.COMMON_CHAR_SHOW_INHERIT, heir());
  playFrames(machine, 500);
  // Asked of the server directly, so it isn't noted in `asked`. It names the candidate who stands
  // first in the window as well.
  const [first] = server.get('char.inheritInfo', { id: 'partner-1', charId: '1', quality: 8 }).chars;
  pick(0);
  tap(choice().get('btnExcute'));
  expect(userInfo.gold).toBe(gold - 10_000 * first.quality);
  expect(idsOf(partners.view.roster.rows)).not.toContain(first.id);
  expect(userInfo.team).toHaveLength(3);
  const result = shown(ViewConst.CommonCharInheritRst, 'cmpInheritRst');
  // Even the shortest run takes 1000 ms, so the tap that follows falls into the middle of it.
  playFrames(machine, 600);
  tapAt(320, 40);
  expect(App.ViewManager.isShow(ViewConst.CommonCharInheritRst)).toBe(true);
  // Longer than the longest run of 3500 ms together with the fading in of the notice.
  playFrames(machine, 4000);
  const { val } = server.player.formation.fighter[1];
  expect(result.get('cmpCharInfo').get('progLv').title).toMatch(new RegExp(`^${val}/`));
  tapAt(320, 40);
  expect(App.ViewManager.isShow(ViewConst.CommonCharInheritRst)).toBe(false);
});

test.each([
  [100, 1500],
  [1, 1005],
  [900, 3500],
])('a gain of %d runs for %d ms, and then the player may close the window', (gain, ms) => {
  // The total equals the gain, so the run starts at 0.
  const char = { itemId: '102010', quality: 1, lv: 90, val: gain };
  App.ViewManager.openWin(ViewConst.CommonCharInheritRst, char, gain);
  const view = shown(ViewConst.CommonCharInheritRst, 'cmpInheritRst');
  // Stops 20 ms before the end. The 400 ms after that cover the rest and the 300 ms in which the
  // notice appears.
  playFrames(machine, ms - 20);
  expect(view.get('labNotice').alpha).toBe(0);
  playFrames(machine, 400);
  expect(view.get('labNotice').alpha).toBe(1);
});

test('a record without a quality fills a bar all the same', () => {
  // A gain of 0 skips the run, so the title is final without a single frame being played.
  App.ViewManager.openWin(ViewConst.CommonCharInheritRst, { itemId: '102010', val: 5 }, 0);
  const info = shown(ViewConst.CommonCharInheritRst, 'cmpInheritRst').get('cmpCharInfo');
  expect(info.get('progLv').title).toMatch(/^5\/\d+$/);
});

test('the mark lights at the moment in which the pieces reach', () => {
  const needed = AccessoryUtils.calLvUpNeedVal(5, 40);
  // Twice the need is gained from 0, so the pieces reach it on the way and not at the end: the
  // mark is off at the start and after 400 ms, and lit after 700.
  App.ViewManager.openWin(ViewConst.CommonCharInheritRst, { quality: 5, lv: 40, val: 2 * needed }, 2 * needed);
  const mark = shown(ViewConst.CommonCharInheritRst, 'cmpInheritRst').get('cmpCharInfo').get('imgLvUp');
  const marks = [mark.src];
  for (const ms of [400, 300]) {
    playFrames(machine, ms);
    marks.push(mark.src);
  }
  expect(marks).toEqual(['riseOff', 'riseOff', 'riseOn']);
});

test.each([
  [{ error: true, code: 29034 }, '好友派遣至麾下的同伴不能参与传承。', 9999],
  [{ error: true, code: 29009 }, undefined, undefined],
  [{ chars: [null] }, '[color=#D66922]洛轻扇[/color]没有可以继承的的角色。', undefined],
])('without candidates nothing opens: %j', (answer, text, ms) => {
  // The first two rows are refusals, of which only 29034 is expected to stay for 9999 ms. In the
  // third the only record is null, which counts as an empty list.
  answers.inheritInfo = answer as Answer;
  partners.applyFunc(GameConst.COMMON_CHAR_SHOW_INHERIT, heir());
  expect(choice()).toBeUndefined();
  expect(tips).toHaveLength(1);
  // A row without a text or a time leaves that open and asks only for a single tip.
  if (text) expect(tips[0][0]).toBe(text);
  if (ms) expect(tips[0][1]).toBe(ms);
});

test('an offer for somebody whose window has closed opens nothing', () => {
  // The window has to be open when the question is asked; otherwise its closing would not matter
  // to the answer.
  App.ViewManager.openWin(ViewConst.PartnerCharInfo, userInfo, heir());
  answers.inheritInfo = null;
  partners.applyFunc(GameConst.COMMON_CHAR_SHOW_INHERIT, heir());
  App.ViewManager.close(ViewConst.PartnerCharInfo);
  held[0]({ chars: [{ id: 'a' }] });
  expect(choice()).toBeUndefined();
});

/**
 * Opens the choice of quality and asks at once what quality 2 costs, as if the player had
 * confirmed it.
 */
function chooseQuality(): void {
  partners.applyFunc(GameConst.PARTNER_SHOW_INHERIT_QUALITY_SEL);
  partners.applyFunc(GameConst.PARTNER_SHOW_INHERIT_ALL, 2);
}

test('what it costs is asked about only while the player is choosing', () => {
  answers.inheritAllInfo = null;
  chooseQuality();
  // The player leaves while the question is still waiting, and the answer after that must open no
  // confirmation.
  App.ViewManager.close(ViewConst.PartnerInheritQualitySel);
  held[0](server.get('char.inheritAllInfo', { quality: 2 }));
  expect(confirmation()).toBeUndefined();
});

test('all of a quality go after the player has read what it costs', () => {
  const { gold } = server.player.player;
  tap(partners.view.getRootUI()!.get('btnInherit'));
  playFrames(machine, 500);
  const sel = shown(ViewConst.PartnerInheritQualitySel, 'cmpInheritSelWin');
  const rows = Array.from(
    { length: 9 },
    (_, index) => sel.get('listQuality').cellAt(index) as ComponentMap['cmpQualityItem'],
  );
  // Of the nine qualities the first is chosen from the start.
  expect(rows.map((row) => row.get('chkQuality').selected)).toEqual([true, ...Array(8).fill(false)]);
  // Has to be read before the giving away, since afterwards nobody of this quality is left to be
  // priced.
  const { costCount, gold: price } = server.get('char.inheritAllInfo', { quality: 2 });
  tap(sel.get('btnExcute'));
  playFrames(machine, 500);
  expect(confirmation().get('txtDesp').text).toContain(
    `${price}[/color]金币以及[color=#D66922]${costCount}[/color]个同伴`,
  );
  tap(confirmation().get('btnExcute'));
  expect([userInfo.gold, App.ViewManager.isShow(ViewConst.PartnerInheritAllRst)]).toEqual([gold - price, true]);
  App.ViewManager.close(ViewConst.PartnerInheritAllRst);

  // In the second round there is nobody left, so a tip comes in place of the confirmation.
  chooseQuality();
  expect(tips.map(([text]) => text)).toEqual(['[color=#D66922]优秀[/color]品质没有可以继承的同伴。']);
  expect(confirmation()).toBeUndefined();
});

test.each<[string, () => void]>([
  ['a refusal', () => undefined],
  ['a lost link', () => partners.onServerClient()],
])('%s gives the button of the confirmation back', (name, happen) => {
  chooseQuality();
  playFrames(machine, 500);
  // The refusal arrives within the tap. With `null` the question hangs until `onServerClient` ends
  // it.
  answers.inheritAll = name === 'a refusal' ? { error: true, code: 8003 } : null;
  tap(confirmation().get('btnExcute'));
  happen();
  expect(confirmation().get('btnExcute').enabled).toBe(true);
  // An enabled button alone would not prove much: the second question shows that the controller's
  // own flag has been cleared too.
  tap(confirmation().get('btnExcute'));
  expect(bodiesOf('inheritAll')).toHaveLength(2);
});

test('after silence the player sees who is left before he gives anybody away again', () => {
  offer([{ id: 'partner-5', quality: 2 }]);
  pick(0);
  answers.inherit = null;
  // The server carries it out without the client hearing of it, as when an answer is lost.
  server.get('char.inherit', { id: 'partner-1', charIds: 'partner-5' });
  tap(choice().get('btnExcute'));
  // Long enough for the client to give up waiting, close the choice and load the roster and the
  // gold again.
  playFrames(machine, 9000);
  expect(choice()).toBeUndefined();
  expect(idsOf(partners.view.roster.rows)).not.toContain('partner-5');
  expect(userInfo.gold).toBe(server.player.player.gold);
});
