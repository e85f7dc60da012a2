/*
 * Checks the conversion from grid cells to points, and the cells where attackers line up.
 */
import { beforeAll, expect, test } from 'vitest';
import { formation } from '#rules/formation';
import { PosUtils } from '#rules/PosUtils';
import { useGameTables } from '#test/gameTables';
import { UINode } from '#ui/UINode';

beforeAll(useGameTables);

// The leader stands in cell 4, 4: 30 + 4 * 60 = 270 and 640 - 4 * 60 = 400. Entry points lie 300
// to either side.
test('cells become points of the battle area', () => {
  const area = Object.assign(new UINode(), { x: 30, height: 640 });
  const { x, y } = formation().leader;
  expect(PosUtils.getPos(area, x, y)).toEqual({ x: 270, y: 400 });
  expect(PosUtils.getLeftPrePos(area, x, y)).toEqual({ x: -30, y: 400 });
  expect(PosUtils.getRightPrePos(area, x, y)).toEqual({ x: 570, y: 400 });
});

test.each([
  ['wizard', 6],
  ['enchanter', 8],
])('attackers of a %s line up in column %d', (job, x) => {
  const cells = [4, 5, 3].map((y) => ({ x, y }));
  expect(PosUtils.getAtkArea(job, 4, 4)).toEqual(cells);
});
