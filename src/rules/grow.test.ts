/*
 * Checks that the change of power is measured when an answer is booked, not when its question was
 * asked. Both stub controllers write what they are told into one shared list, so the order across
 * the two counts as well.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { App } from '#framework/App';
import { BaseScene } from '#framework/BaseScene';
import type { Reply } from '#framework/Questions';
import { UserInfo } from '#model/UserInfo';
import { grow } from '#rules/grow';
import { PlainController } from '#test/PlainController';

const hub = new PlainController();
const home = new PlainController();
let told: unknown[][];

beforeEach(() => {
  App.ControllerManager.register(ControllerConst.Dispatch, hub);
  App.ControllerManager.register(ControllerConst.Home, home);
  App.SceneManager.register(SceneConsts.Home, new (class extends BaseScene {})());
  App.SceneManager.runScene(SceneConsts.Home);
  told = [];
  for (const controller of [hub, home]) {
    vi.spyOn(controller, 'applyFunc').mockImplementation((...message) => void told.push(message));
  }
});
afterEach(() => vi.restoreAllMocks());

test('a growth shows the new power and the difference once, whatever happened while the question was under way', () => {
  const userInfo = Object.assign(new UserInfo(), { total: 100 });
  const replies: Reply[] = [];
  // Keeps each reply instead of answering, so that both questions are open before either is
  // booked.
  const ask = (_route: string, _body: object, reply: Reply) => void replies.push(reply);
  const book = () => (userInfo.total += 50);
  grow({ userInfo, ask }, 'char.charHandler.lvUp', { id: 'a' }, { book, anew: true });
  grow({ userInfo, ask }, 'char.charHandler.lvUp', { id: 'b' }, { book, anew: true });
  for (const reply of replies) reply.book!({});
  // The total goes from 100 to 150 to 200. The second reply must name 150 as the former value,
  // though the total was still 100 when it was asked.
  const shown = (former: number) => [[GameConst.COMMON_REFRESH_TOTAL], [GameConst.DISPATCH_SHOW_TOTAL_CHG, former]];
  expect(told).toEqual([...shown(100), ...shown(150)]);
});
