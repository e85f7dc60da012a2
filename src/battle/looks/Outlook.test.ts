/*
 * Checks on several screen heights that the front row stays above the controls while the back row
 * hardly moves. The stage is shared, so its height is put back after each case.
 */
import { afterEach, expect, test } from 'vitest';
import { Outlook } from '#battle/looks/Outlook';
import { DESIGN_HEIGHT, stage } from '#engine/Stage';

afterEach(() => stage.resize(DESIGN_HEIGHT));

const AREA = 180;

// The decks of exploration and duel.
test.each([
  { outlook: Outlook.FAR, deck: 412 },
  { outlook: Outlook.NEAR, deck: 230 },
  { outlook: Outlook.WIDE, deck: 230 },
])('whoever stands in front is seen above the deck of $deck on a screen of any height', ({ outlook, deck }) => {
  const back = outlook.pointOf(2, 5).y + outlook.rise;
  let room = 0;
  // The heights must rise, as each gap is compared with the one before. For `FAR` it grows from
  // 528 - 328 = 200 towards 672 - 328 = 344.
  for (const height of [1136, 1280, 1422, 1600]) {
    stage.resize(height);
    const { y } = outlook.pointOf(2, 3);
    expect(AREA + (height - DESIGN_HEIGHT) / 2 + y).toBeLessThan(height - deck);
    const farthest = outlook.pointOf(2, 5).y + outlook.rise;
    expect(Math.abs(farthest - back)).toBeLessThan(12);
    expect(y - back).toBeGreaterThanOrEqual(room);
    room = y - back;
  }
  expect(room).toBeGreaterThan(300);
});
