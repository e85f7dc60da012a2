import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { App } from '#framework/App';
import { BaseScene } from '#framework/BaseScene';
import { EasyTip } from '#framework/EasyTip';
import { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { Pomelo } from '#net/Pomelo';
import { grow } from '#rules/grow';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { PlainController } from '#test/PlainController';

const hub = new PlainController();
const home = new PlainController();
let answer: Answer;
let told: unknown[][];

beforeAll(async () => {
  await useGameScreens();
  useGameTables();
});
beforeEach(() => {
  App.ControllerManager.register(ControllerConst.Dispatch, hub);
  App.ControllerManager.register(ControllerConst.Home, home);
  App.SceneManager.register(SceneConsts.Home, new (class extends BaseScene {})());
  App.SceneManager.runScene(SceneConsts.Home);
  told = [];
  for (const controller of [hub, home]) {
    vi.spyOn(controller, 'applyFunc').mockImplementation((...message) => void told.push(message));
  }
  App.pomelo = new Pomelo();
  vi.spyOn(App.pomelo, 'requestBounded').mockImplementation((_route, _body, _ms, use) => use(answer));
});
afterEach(() => vi.restoreAllMocks());

test('a growth shows the new power and the difference', () => {
  const userInfo = Object.assign(new UserInfo(), { total: 100 });
  answer = { lv: 2 };
  grow(userInfo, 'char.charHandler.lvUp', {}, ({ lv }) => (userInfo.total = 100 * lv));
  expect(told).toEqual([[GameConst.COMMON_REFRESH_TOTAL], [GameConst.DISPATCH_SHOW_TOTAL_CHG, 100]]);
});

test.each<[string, Answer, number]>([
  ['refusal is told', { error: true, code: 26002 }, 1],
  ['lost connection is told by whoever restores it', { error: true, code: 500, connection: true }, 0],
])('a %s, changes nothing and gives the buttons back', (_, failure, tips) => {
  const show = vi.spyOn(EasyTip.prototype, 'show').mockReturnValue();
  const [take, fail] = [vi.fn(), vi.fn()];
  answer = failure;
  grow(new UserInfo(), 'char.charHandler.lvUp', {}, take, fail);
  expect([take.mock.calls.length, fail.mock.calls.length, show.mock.calls.length]).toEqual([0, 1, tips]);
  expect(told).toEqual([]);
});
