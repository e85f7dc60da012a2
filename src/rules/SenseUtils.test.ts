/*
 * Checks how sense recovers over time and how answers of the server replace it. Each test gets a
 * new player and a manual platform, which is taken out again afterwards so that clock changes do
 * not leak into other tests.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { UserInfo } from '#model/UserInfo';
import { SenseUtils } from '#rules/SenseUtils';
import { serverNow, syncServerTime } from '#rules/serverTime';

const T = Date.UTC(2027, 5, 1);
let machine: ManualPlatform;
let restore: () => void;
let player: UserInfo;

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  player = new UserInfo();
});
afterEach(() => restore());

/**
 * Returns the player itself, so a call can be passed straight to the method under test.
 */
const sense = (max: number, current: number, at = 0, remainder = 0) =>
  Object.assign(player, {
    sense: max,
    senseCurrent: current,
    senseRecoveryAtMs: at,
    senseRecoveryRemainder: remainder,
  });

// With a maximum of 250, each minute brings 2.5. After 190 seconds three minutes count: 750
// hundredths give 7 points and 50 left over, and the start moves on by 180 seconds only. A clock
// behind the start moves the start back, and 100 minutes fill up.
test.each([
  [190_000, true, 7, T + 180_000, 50],
  [240_000, true, 10, T + 240_000, 0],
  [59_999, false, 0, T, 0],
  [-300_000, false, 0, T - 300_000, 0],
  [6_000_000, true, 250, 0, 0],
])('after %d ms sense has changed: %s, to %d', (passed, changed, current, start, remainder) => {
  sense(250, 0, T);
  expect(SenseUtils.project(player, T + passed)).toBe(changed);
  expect(player).toMatchObject({
    senseCurrent: current,
    senseRecoveryAtMs: start,
    senseRecoveryRemainder: remainder,
  });
});

test('the recovery begins with the first look', () => {
  sense(250, 10, 0, 30);
  expect(SenseUtils.project(player, T)).toBe(false);
  expect(player).toMatchObject({ senseCurrent: 10, senseRecoveryAtMs: T, senseRecoveryRemainder: 0 });
});

// The last row has no sense at all, so the values held before, 7 and 3, must survive.
test.each<[string, object, number, number]>([
  ['in a record of its own', { senseState: { max: 100, current: 40 } }, 100, 40],
  ['flat', { senseMax: 100, senseCurrent: 40 }, 100, 40],
  ['as one number', { sense: 100 }, 100, 100],
  ['above its maximum', { senseMax: 100, senseCurrent: 400 }, 100, 100],
  ['damaged', { senseMax: 'x', senseCurrent: -4 }, 0, 0],
  ['missing', { gold: 5 }, 7, 3],
])('a snapshot %s', (_, answer, max, current) => {
  sense(7, 3);
  SenseUtils.applySnapshot(player, answer);
  expect([player.sense, player.senseCurrent]).toEqual([max, current]);
});

test('an older snapshot counts only by force', () => {
  const snapshot = (current: number, snapshotAtMs: number) => ({ senseState: { max: 100, current, snapshotAtMs } });
  expect(SenseUtils.applySnapshot(player, snapshot(50, T))).toBe(true);
  expect(SenseUtils.applySnapshot(player, snapshot(60, T - 1))).toBe(false);
  expect(player.senseCurrent).toBe(50);
  expect(SenseUtils.applySnapshot(player, snapshot(60, T - 1), true)).toBe(true);
  expect(player.senseCurrent).toBe(60);
});

// The last stamp is 1 ms after the server time. It would be refused if a stamp from the phone's
// clock, an hour ahead, were held.
test("snapshots are compared by the server's clock, however the phone is set", () => {
  machine.epoch = T + 3_600_000;
  SenseUtils.applySnapshot(player, { sense: 10 }, true);
  syncServerTime(T);
  machine.advance(1000);
  expect(serverNow()).toBe(T + 1000);
  SenseUtils.applySnapshot(player, { sense: 20 });
  expect(SenseUtils.applySnapshot(player, { senseState: { max: 30, snapshotAtMs: T + 1001 } })).toBe(true);
});

test('format gives short numbers', () => {
  expect(SenseUtils.format(sense(15000, 12000))).toBe('1.2万/1.5万');
  expect(SenseUtils.format(null)).toBe('0/0');
});
