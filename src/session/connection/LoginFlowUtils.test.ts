/*
 * Checks with plain objects how login answers are merged, how the onboarding stage is read and how
 * a request form is encoded.
 */
import { expect, test } from 'vitest';
import { LoginFlowUtils } from '#session/connection/LoginFlowUtils';

test('steps add to the data and replace what stands beside them', () => {
  const aggregate = LoginFlowUtils.createAggregate({ id: 'p', recruit: true, player: { name: 'a', gold: 1 } });
  LoginFlowUtils.mergeAggregate(aggregate, { userData: { wood: 1, food: 1 }, player: { name: 'b' } });
  // Merging userData key by key makes wood 2 and keeps food at 1, whereas player was replaced
  // whole and lost its gold.
  LoginFlowUtils.mergeAggregate(aggregate, { userData: { wood: 2 }, recruit: null });
  LoginFlowUtils.mergeAggregate(aggregate, null);
  expect(aggregate).toEqual({ id: 'p', recruit: null, player: { name: 'b' }, userData: { wood: 2, food: 1 } });
  expect(LoginFlowUtils.createAggregate(null)).toEqual({ player: {}, userData: {} });
});

// The flag must be exactly true, so 1 doesn't enable, but the stage may be text: '30' becomes 30.
test.each([
  [{ onboardingV2: true, onboardingStage: '30' }, true, 30],
  [{ onboardingV2: 1, onboardingStage: 30 }, false, 30],
  [{ onboardingV2: true, onboardingStage: 15 }, false, 0],
  [{ onboardingV2: true }, false, 0],
  [null, false, 0],
])('%j is read as a stage of the first steps', (record, enabled, stage) => {
  expect(LoginFlowUtils.normalizeOnboardingState(record)).toEqual({ enabled, stage });
});

test('a form leaves out what is missing and encodes the rest', () => {
  // The fixed time keeps the clock out of the result.
  expect(LoginFlowUtils.createHttpParamString({ a: 'x y', b: null, c: undefined, d: 0 }, 1000)).toBe(
    't=1000&a=x%20y&d=0',
  );
  expect(LoginFlowUtils.createHttpParamString(null, 1)).toBe('t=1');
});
