/*
 * Checks which messages the hub gets when a player enters the game or comes back after a
 * reconnect. The hub's applyFunc is replaced by a spy that puts each message into asked, so no
 * scene opens and the tests compare the whole list, order included. Every test starts with a fresh
 * platform, server and list, and with a profile that has an empty leader object, since a missing
 * leader would lead to the comic. Only the first battle needs a Pomelo client and replies from the
 * manual server.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ManualPlatform } from '#engine/ManualPlatform';
import { App } from '#framework/App';
import type { JoinerInfo } from '#model/JoinerInfo';
import { UserInfo } from '#model/UserInfo';
import { Pomelo } from '#net/Pomelo';
import { enterGame, returnToGame } from '#session/connection/enterGame';
import { ManualServer } from '#standin/server/ManualServer';
import { PlainController } from '#test/PlainController';

const FIRST_ASSAULT = 'city.cityHandler.getFirstAssault';
const [EXPLORE, ASSAULT] = [GameConst.DISPATCH_TO_EXPLORE, GameConst.DISPATCH_TO_ASSAULT];
const { Explore, Shop, Partner, City, Home, Homeland } = SceneConsts;

const hub = new PlainController();
App.ControllerManager.register(ControllerConst.Dispatch, hub);

let machine: ManualPlatform;
let restore: () => void;
let server: ManualServer;
let userInfo: UserInfo;
let asked: unknown[][];

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  server = new ManualServer();
  userInfo = Object.assign(new UserInfo(), { leader: {} as JoinerInfo });
  asked = [];
  vi.spyOn(hub, 'applyFunc').mockImplementation((...message) => void asked.push(message));
});
afterEach(() => restore());

// Shop is the stored scene in each row, so a row that fell through to the resume would ask for the
// shop with the bonus. The first row lacks a leader and has a newbie scene too: stage 30 wins,
// because goOnboarding is asked before either of them counts.
test.each<[string, Partial<UserInfo>, unknown, unknown[]]>([
  ['first exploration', { onboardingV2: true, onboardingStage: 30, leader: null }, 5, [EXPLORE, 'city000', true]],
  ['guide in the exploration', {}, Explore, [EXPLORE, 'city000', true]],
  ['guide in the shop', {}, String(Shop), [GameConst.DISPATCH_TO_SHOP]],
  ['guide among the partners', {}, Partner, [GameConst.DISPATCH_TO_PARTNER, true]],
  ['guide in the city', {}, City, [GameConst.DISPATCH_TO_CITY, 'city030']],
  ['guide on the home map', {}, Home, [GameConst.DISPATCH_TO_HOME, undefined, true]],
  ['guide in a scene that it does not know', {}, Homeland, [GameConst.DISPATCH_TO_HOME, undefined, true]],
  ['scene that ran last', {}, undefined, [GameConst.DISPATCH_TO_SHOP, 'unseal', { gold: 1 }]],
])('a player enters the game at the %s', (_, profile, newbieScene, message) => {
  machine.stored.set('currScene', String(Shop));
  Object.assign(userInfo, profile);
  enterGame(hub, userInfo, { player: { newbieScene: newbieScene as number }, offlineBonus: { gold: 1 } });
  expect(asked).toEqual([message]);
});

// The order matters here: the bonus is sent after the scene has been asked for, and toEqual fails
// if the two change places.
test('after a reconnect the rewards come behind the scene', () => {
  machine.stored.set('currScene', String(Home));
  returnToGame(hub, userInfo, { offlineBonus: { gold: 1 } });
  expect(asked).toEqual([[GameConst.DISPATCH_TO_HOME], [GameConst.DISPATCH_SHOW_OFFLINE_BONUS, { gold: 1 }]]);
});

// An answer counts if chars is an array and battleId a string. An empty array passes and a missing
// city becomes city000, while missing chars send no message and leave onboardingBattleId empty.
test.each<[string, object | undefined, unknown[][]]>([
  ['good', { chars: [{}], battleId: 'b', city: 'c9' }, [[ASSAULT, 'c9', [{}], 'b']]],
  ['without a city', { chars: [], battleId: 'b' }, [[ASSAULT, 'city000', [], 'b']]],
  ['without enemies', { battleId: 'b' }, []],
  ['refused', { error: true, code: 503 }, []],
])('an answer about the first battle that is %s', async (_, answer, messages) => {
  Object.assign(userInfo, { onboardingV2: true, onboardingStage: 20 });
  App.pomelo = new Pomelo();
  App.pomelo.init({ url: 'wss://game.test' });
  await server.settle();
  server.replies[FIRST_ASSAULT] = answer;
  enterGame(hub, userInfo, {});
  await server.settle();
  expect([asked, userInfo.onboardingBattleId]).toEqual([messages, messages.length ? 'b' : '']);
});
