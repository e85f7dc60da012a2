/*
 * Checks that balances come out right when answers arrive in another order than they were asked
 * for. Each test marks its answers with turns in the order of asking and then books them in a
 * different one. An answer either states a whole balance or only a gain, and the turns decide
 * whether a gain is already within a balance. The record of amounts belongs to the balances module
 * and outlives a single test, while each test has its own UserInfo.
 */
import { expect, test } from 'vitest';
import { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { markTurn, nextTurn } from '#net/Freshness';
import { addToBalance, takeBalances, takeRewards, takeStock } from '#rules/balances';

// The visit was asked last, so its 3020 stays when the older sale arrives with 3010, and the tax
// of 10 is taken as already included.
test('what was asked last counts, whichever answer comes first', () => {
  const userInfo = new UserInfo();
  const [sale, tax, visit]: Answer[] = [{ gold: 3010 }, { tax: 10 }, { gold: 3020, diamond: '7' }];
  for (const answer of [sale, tax, visit]) markTurn(answer, nextTurn());
  takeBalances(userInfo, visit);
  takeBalances(userInfo, sale);
  addToBalance(userInfo, tax, 'gold', 10);
  expect([userInfo.gold, userInfo.diamond]).toEqual([3020, 7]);
  // This answer bears no turn and is still taken, even though the gold falls. A null tells nothing
  // about diamonds, so the 7 stay.
  takeBalances(userInfo, { gold: 3000, diamond: null });
  expect([userInfo.gold, userInfo.diamond]).toEqual([3000, 7]);
});

test('of two gains neither is lost, and both come on top of an older balance', () => {
  const userInfo = new UserInfo();
  const [visit, first, second]: Answer[] = [{ gold: 500, balances: { gold: 500, wood: 8 } }, {}, {}];
  for (const answer of [visit, first, second]) markTurn(answer, nextTurn());
  // Object.assign returns the marked object itself, so the reward keeps its turn.
  takeRewards(userInfo, Object.assign(second, { bonus: [{ itemId: '701001', val: 20 }] }));
  addToBalance(userInfo, first, 'gold', 10);
  takeBalances(userInfo, visit);
  // The same answer states the gold a second time. Both gains were asked after it and go on top
  // once: 500 + 20 + 10 = 530.
  takeStock(userInfo, visit, { balances: visit.balances });
  expect([userInfo.gold, userInfo.wood]).toEqual([530, 8]);
});

// The reward of 5 was asked before the draw and is part of its 12. The prize of 2 was asked later
// and makes 14; booking the draw again must not lose it.
test('won souls and goods count once, also when a newer stock that holds them comes first', () => {
  const userInfo = new UserInfo();
  const [reward, draw, prize]: Answer[] = [{ bonus: [{ itemId: '703002', val: 5 }] }, {}, {}];
  for (const answer of [reward, draw, prize]) markTurn(answer, nextTurn());
  takeStock(userInfo, draw, { balances: { lottery: 12 } });
  takeRewards(userInfo, reward);
  takeRewards(userInfo, prize, [{ itemId: '703002', val: 2 }]);
  expect(userInfo.lottery).toBe(14);
  takeStock(userInfo, draw, { balances: { lottery: 12 } });
  expect(userInfo.lottery).toBe(14);
});

// The gains are booked first, on top of the old 12,000 and 3. The older answers then replace those
// amounts but keep the later gains: 2000 + 25 and 2 + 1.
test('what has been paid is gone, also when the answer comes after that of a later gain', () => {
  const userInfo = Object.assign(new UserInfo(), { gold: 12_000, lottery: 3 });
  const [raise, draw, coins, soul]: Answer[] = [{ gold: 2000 }, {}, {}, {}];
  for (const answer of [raise, draw, coins, soul]) markTurn(answer, nextTurn());
  addToBalance(userInfo, coins, 'gold', 25);
  addToBalance(userInfo, soul, 'lottery', 1);
  takeBalances(userInfo, raise);
  takeStock(userInfo, draw, { balances: { lottery: 2 } });
  expect([userInfo.gold, userInfo.lottery]).toEqual([2025, 3]);
});
