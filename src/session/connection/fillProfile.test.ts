/*
 * Runs both ways of filling a profile against answers that are partial or damaged. A plain
 * controller is registered under Common, so that reports of the combat power end in reportTotal.
 * Each test gets a new UserInfo, and the spy is reset after each one because it is shared by the
 * whole file.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import { UserInfo } from '#model/UserInfo';
import { fillProfile, refreshProfile } from '#session/connection/fillProfile';
import type { LoginAggregate } from '#session/connection/LoginFlowUtils';
import { useGameTables } from '#test/gameTables';
import { PlainController } from '#test/PlainController';

const reportTotal = vi.fn();
let userInfo: UserInfo;

beforeAll(() => {
  useGameTables();
  const common = new PlainController();
  common.registerFunc(GameConst.COMMON_REFRESH_TOTAL, reportTotal);
  App.ControllerManager.register(ControllerConst.Common, common);
});
beforeEach(() => void (userInfo = new UserInfo()));
afterEach(() => reportTotal.mockReset());

test.each<[string, LoginAggregate, Partial<UserInfo>]>([
  ['nothing at all', {}, { lv: 1, exp: 0, gold: 0, tutorial: 1, gender: 'unknow', leader: null, team: [] }],
  ['nulls', { player: null, userData: null }, { lv: 1, alchemyLv: 1 }],
  ['no lists', { userData: { fighter: 'x', building: {} } as never }, { leader: null, team: [] }],
  ['too much alchemy', { userData: { alchemyLv: 12, alchemyProgress: -3 } }, { alchemyLv: 9, alchemyProgress: 0 }],
  [
    'too little alchemy',
    { userData: { alchemyLv: 0.5, alchemyNextRequired: 7.9 } },
    { alchemyLv: 1, alchemyNextRequired: 7 },
  ],
  ['an unknown stage', { onboardingV2: true, onboardingStage: 15 }, { onboardingV2: false, onboardingStage: 0 }],
  ['a stage as text', { onboardingV2: true, onboardingStage: '30' }, { onboardingV2: true, onboardingStage: 30 }],
  ['no staged first steps', { onboardingStage: 20 }, { onboardingBattleId: '' }],
])('a sign-in that brings %s', (_, aggregate, expected) => {
  // Set beforehand so that the last row can show it being cleared: without onboardingV2 the battle
  // id goes, although a stage is given.
  userInfo.onboardingBattleId = 'b';
  fillProfile(userInfo, aggregate);
  expect(userInfo).toMatchObject(expected);
});

test('a reconnect replaces only what its answers bring', () => {
  const held = { lv: 5, exp: 100, sense: 40, head: 'h', alchemyLv: 3, onboardingBattleId: 'b' };
  Object.assign(userInfo, held);
  refreshProfile(userInfo, { player: { gold: 3 }, userData: {} });
  expect(userInfo).toMatchObject({ ...held, gold: 3, cultivationMutationEpoch: 1 });
});

test('the server hears of a combat power that it does not know', () => {
  const fighter = [{ id: 'c', leader: 1, atk: 10 }];
  // This answer names no total, so the computed one is reported. The next answer names the same
  // total, and the number of calls stays at one.
  fillProfile(userInfo, { userData: { fighter } });
  expect(reportTotal.mock.calls).toEqual([[userInfo.total]]);
  fillProfile(userInfo, { userData: { fighter, total: userInfo.total } });
  expect(reportTotal).toHaveBeenCalledOnce();
});
