/*
 * Checks that the skill's id decides the mark, and that the fighter's job counts only for an id
 * without a mark of its own, as with 303001 and 302001.
 */
import { expect, test } from 'vitest';
import { JoinerType } from '#consts/JoinerType';
import type { ActRst } from '#model/ActRst';
import { skillEntry } from '#rules/skillEntry';
import { markOf } from '#social/clan/trial/markOf';
import { useGameTables } from '#test/gameTables';

useGameTables();

const markBy = (type: JoinerType, itemId: string) =>
  markOf({ actor: { type }, skill: { itemId } } as unknown as ActRst);

test.each([
  ['烈焰轮', 'fire', JoinerType.WIZARD, '302013'],
  ['寒霜箭', 'ice', JoinerType.ARCHER, '304009'],
  ['惊雷引', 'thunder', JoinerType.WIZARD, '302015'],
  ['铁壁撞', 'fist', JoinerType.WARRIOR, '303004'],
  ['破风斩', 'blade', JoinerType.WARRIOR, '303001'],
  ['凝光诀', 'light', JoinerType.WIZARD, '302001'],
])('%s leaves %s', (name, mark, type, itemId) => {
  // Ties each id to the skill's name in the game tables, so that a row can't go on testing another
  // skill unnoticed.
  expect(skillEntry({ itemId })).toMatchObject({ name });
  expect(markBy(type, itemId)).toBe(mark);
});
