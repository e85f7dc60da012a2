/*
 * Feeds malformed records to the factories of the model and to the refreshing rules, and checks
 * that defaults take their place. One player gathers the results of each case, so that a bad value
 * that slips into any part of the profile is found by walking through all of it. A last test
 * checks that numeric texts are converted.
 */
import { beforeEach, expect, test } from 'vitest';
import { CharType } from '#consts/CharType';
import { AccessoryInfo } from '#model/AccessoryInfo';
import { BuildingInfo } from '#model/BuildingInfo';
import { JoinerInfo } from '#model/JoinerInfo';
import { UserInfo } from '#model/UserInfo';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import { useGameTables } from '#test/gameTables';

beforeEach(useGameTables);

/**
 * Names from several kinds of record in one list, so that a single damaged record fits every
 * factory below.
 */
const fields = [
  ...['id', 'itemId', 'unionId', 'type', 'city', 'status', 'leader', 'isFight', 'lv', 'exp', 'quality', 'val'],
  ...['hp', 'atk', 'def', 'agility', 'fortune', 'wisdom', 'talent', 'increase', 'total', 'duration', 'treasury'],
  ...['skills', 'equipment', 'buff1', 'buff1Val', 'buff2', 'buff2Val', 'buff3', 'buff3Val', 'buff4', 'buff4Val'],
];
const everyField = (value: unknown) => Object.fromEntries(fields.map((field) => [field, value]));

/** Each value of a record and of all that it holds. */
function valuesIn(value: unknown): unknown[] {
  // Null counts as a value of its own, while an empty list or object adds nothing. The walk has no
  // guard against cycles, so what it is given must not refer back to itself.
  return value && typeof value === 'object' ? Object.values(value).flatMap(valuesIn) : [value];
}

// biome-ignore lint/suspicious/noExplicitAny: nothing here is as it should be
const damaged: [string, any][] = [
  ['nothing', null],
  ['a text', 'oops'],
  ['no fields', {}],
  ['empty fields', everyField(null)],
  ['words', everyField('oops')],
  ['records', everyField({ itemId: {} })],
  ['lists with holes', { ...everyField(null), skills: [null, {}, { cd: 'x', val: null }], equipment: [null, {}] }],
  ['numbers out of bounds', { lv: -3, exp: -1, quality: 99, hp: -500, total: -1 }],
  ['unknown ids', { itemId: '99', equipment: { tail: { itemId: '99', hp: 'x' } }, buff1: 'luck', buff1Val: 7 }],
];

test.each(damaged)('%s in place of a record gives the defaults', (_what, record) => {
  const player = new UserInfo();
  for (const charType of [CharType.CHAR, CharType.MONSTER]) {
    const joiner = JoinerInfo.createData(player, charType, record, null, 'right_1');
    expect(joiner).toMatchObject({ lv: 1, exp: 0, quality: 1, maxHp: 0, hp: 0, status: 'normal', scaleX: 1 });
    // The refresh below then also meets team members that were made from damaged records.
    player.team.push(joiner);
  }
  const item = AccessoryInfo.getFromCfg('amulet', record ?? {}, null);
  const horse = AccessoryInfo.createAccessory('horse', record);
  const building = BuildingInfo.getFromCfg('tower', record ?? {}, null);
  player.amulet = item;

  // The record is spread last, so its own fields reach the profile too; spreading null adds none.
  UserinfoUtils.refreshUserData(player, { fighter: [record, { ...record, leader: 1 }], building: [record], ...record });
  UserinfoUtils.refreshHorse(player, horse);
  UserinfoUtils.refreshBuilding(player, building);
  UserinfoUtils.refreshBonus(player, '703005', record);
  for (const value of valuesIn({ item, horse, building, player })) {
    expect(value).not.toBeNaN();
    expect(value).not.toBeUndefined();
  }
});

test('numbers that come as texts count', () => {
  // Left as texts, '1000' and '100' would join to '1000100' instead of adding up, and the strict
  // comparison would reject '12' for 12.
  const joiner = JoinerInfo.createData(new UserInfo(), CharType.CHAR, { lv: '12', hp: '1000', atk: '100', def: '50' });
  expect(joiner).toMatchObject({ lv: 12, maxHp: 1000, atk: 100, def: 50, total: 1200 });
});
