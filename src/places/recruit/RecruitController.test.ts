/*
 * Plays recruiting through the real controller and scene against a server that runs inside the
 * test. beforeEach gives each test a new clock, server and client, and enter brings it to the open
 * window of the first partner. The tests then cover both outcomes of a try, an answer without a
 * partner, the limit of tries, grey skills and a lost answer.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { EasyTip } from '#framework/EasyTip';
import { UserInfo } from '#model/UserInfo';
import type { AnswerCallback } from '#net/Answer';
import { RecruitController } from '#places/recruit/RecruitController';
import { RecruitScene } from '#places/recruit/RecruitScene';
import { readyPlayers } from '#standin/server/Player';
import { fakeClient } from '#test/fakeClient';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { ServerClient } from '#test/ServerClient';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { uiRoot } from '#ui/uiRoot';

await useGameScreens();
useGameTables();
// Controller and scene are registered once and shared by the tests, so afterEach has to close the
// views they leave open.
App.ControllerManager.register(ControllerConst.Recruit, new RecruitController());
App.SceneManager.register(SceneConsts.Recruit, new RecruitScene());
const recruitment = App.ControllerManager.getController(ControllerConst.Recruit)!;

let machine: ManualPlatform;
let restore: () => void;
let server: ServerClient;
let asked: string[];

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  [server, asked] = [new ServerClient(readyPlayers.veteran.account), []];
  const request = (route: string, body: object, callback: AnswerCallback) => {
    // The third part of the route is the method: char.charHandler.getChar becomes char.getChar.
    // The answer comes back at once, within the request.
    const method = route.split('.')[2];
    asked.push(method);
    callback(server.ask(`char.${method}`, body));
  };
  App.pomelo = fakeClient(request);
  // Called once the new client is in place.
  recruitment.onServerClient();
});
afterEach(() => {
  App.ViewManager.closeAll();
  stage.removeChildren();
  vi.restoreAllMocks();
  restore();
});

const panel = () => uiRoot.children[0] as ComponentMap['panelRecruit'];
const title = () => panel().get('cmpPanelTitle').get('txtTitle').text;
const shown = () =>
  App.ViewManager.getView(ViewConst.RecruitCharInfo)!.getRootUI() as ComponentMap['cmpRecruitCharInfo'];

/**
 * The offers are taken straight from the server, past the client, so asked holds only getChar
 * after this.
 */
function enter(tried = 0): void {
  const { chars } = server.get('char.freeChars');
  App.SceneManager.runScene(SceneConsts.Recruit, new UserInfo(), chars, tried);
  playFrames(machine, 40);
  tap((panel().get('listRecruit').cellAt(0) as ComponentMap['cmpRecruitItem']).get('btnInfo'));
  playFrames(machine, 500);
}

// The chance stands at 90%, so a draw of 0.99 fails and a draw of 0 wins. A failure keeps the
// window open and all 6 offers; a success closes it, leaves 5 and adds one to the reserve. Either
// way a try is used up: 9999 - 1 = 9998.
test.each([
  ['hesitates', 0.99, true, 6, 0],
  ['joins', 0, false, 5, 1],
])('a partner who %s', (_, luck, staysOpen, offers, joined) => {
  enter();
  const before = server.player.reserve.length;
  tap(shown().get('btnAddValest'));
  expect(shown().get('btnRecruit').title).toBe('招募[成功率90%]');
  vi.spyOn(Math, 'random').mockReturnValue(luck);
  tap(shown().get('btnRecruit'));
  expect(App.ViewManager.isShow(ViewConst.RecruitCharInfo)).toBe(staysOpen);
  expect([panel().get('listRecruit').count, title()]).toEqual([offers, '招募[剩余9998次]']);
  expect(server.player.reserve.length - before).toBe(joined);
});

test('an answer without the partner opens nothing, and says so', () => {
  enter();
  // enter has opened the window already, so it must be closed to see whether the next tap opens
  // it.
  App.ViewManager.close(ViewConst.RecruitCharInfo);
  const toast = vi.spyOn(EasyTip.prototype, 'show').mockReturnValue();
  App.pomelo = fakeClient((_route, _body, use) => use({ code: 200 }));
  tap((panel().get('listRecruit').cellAt(0) as ComponentMap['cmpRecruitItem']).get('btnInfo'));
  expect([App.ViewManager.isShow(ViewConst.RecruitCharInfo), toast.mock.calls.length]).toEqual([false, 1]);
});

test('who has recruited too often asks for nothing', () => {
  // 9999 tries used leave 0, so the button tells that the limit is reached and its tap sends no
  // recruit.
  enter(9999);
  expect(shown().get('btnRecruit').title).toBe('已达最大招募次数');
  tap(shown().get('btnRecruit'));
  expect(asked).toEqual(['getChar']);
});

// At level 10 just the first skill is open, at 15 the second as well, at 40 all three.
test.each([
  [10, [false, true, true]],
  [15, [false, false, true]],
  [40, [false, false, false]],
])('at level %i the later skills may be grey', (lv, grey) => {
  enter();
  const skills = [1, 2, 3].map((id) => ({ itemId: `20000${id}`, lv: 1 }));
  const key = ViewConst.RecruitCharInfo;
  App.ViewManager.close(key);
  // Opened directly with a made-up partner, so the level does not depend on the server's offers.
  App.ViewManager.openWin(key, { itemId: '102001', lv, skills }, { diamond: 0 }, 5);
  const card = shown().get('cmpSkill');
  expect(
    (['cmpSkill1', 'cmpSkill2', 'cmpSkill3'] as const).map((name) => card.get(name).get('loadIcon').greyed),
  ).toEqual(grey);
});

test('after silence the list tells whether the partner has joined, before diamonds can be spent again', () => {
  enter();
  const { ask } = server;
  let isSilent = true;
  App.pomelo = fakeClient((route, body, use) => {
    // ask was taken off the server object, so call has to give it back its this. The server does
    // carry out the first request; its answer is merely dropped.
    const answer = ask.call(server, `char.${route.split('.')[2]}`, body);
    if (isSilent) isSilent = false;
    else use(answer);
  });
  vi.spyOn(Math, 'random').mockReturnValue(0);
  tap(shown().get('btnRecruit'));
  // Time enough for the controller to give up waiting and reload. The partner has joined by then,
  // so the window closes and 5 offers remain.
  playFrames(machine, 8100);
  expect([App.ViewManager.isShow(ViewConst.RecruitCharInfo), panel().get('listRecruit').count, title()]).toEqual([
    false,
    5,
    '招募[剩余9998次]',
  ]);
});
