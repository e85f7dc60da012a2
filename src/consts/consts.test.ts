/*
 * Guards the numeric tables of messages, controllers, scenes and views against edits that compile
 * but break lookups by number. The message ids are first separated from the other values in
 * GameConst. One check then looks for repeated numbers in each table, one keeps the message ids of
 * different prefixes in separate blocks, and the last pins single numbers that are stored or named
 * outside the code.
 */
import { expect, test } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';

/**
 * Members of GameConst that are no message ids. A new member of that sort has to be named here, or
 * the checks below treat its value as an id.
 */
const sharedValues = new Set([
  'OK',
  'SERVER_ERR',
  'LOGIN_BY_PLATTOKEN',
  'PROFESSION_SUPPRESSION_MUL',
  'ACT_BUFF_PROC_COOLDOWN_MS',
  'scaleX',
  'scaleY',
  'globalScale',
]);
const messageIds = Object.fromEntries(Object.entries(GameConst).filter(([name]) => !sharedValues.has(name)));

// The kind only completes the title of the test; the members are what is compared.
test.each<[string, Record<string, number>]>([
  ['message ids', messageIds],
  ['controller keys', ControllerConst],
  ['scene keys', SceneConsts],
  ['view keys', ViewConst],
])('no two %s share a number', (_kind, members) => {
  const numbers = Object.values(members);
  // indexOf finds the first holder of a number, so a later holder stands at another position and
  // is reported by name. With A: 5 and B: 5, B at position 1 finds 0 and is listed, while A is
  // not.
  const repeated = Object.entries(members).filter(([, number], at) => numbers.indexOf(number) !== at);
  expect(repeated).toEqual([]);
});

// The blocks are not written down anywhere: the first id of a prefix claims its block, and later
// ids are measured against that claim.
test('every message id lies in the block of its prefix, which no other prefix enters', () => {
  const blocks = new Map<string, number>();
  const owners = new Map<number, string>();
  const strays = Object.entries(messageIds).filter(([name, id]) => {
    // The prefix ends at the first underscore. SLOT and SLOTLV ids live among the COMMON ones, so
    // they count as that prefix.
    const prefix = name.split('_')[0].replace(/^SLOT(LV)?$/, 'COMMON');
    const block = Math.floor(id / 5000); // the opening comic has but half a block
    if (!blocks.has(prefix)) blocks.set(prefix, block);
    if (!owners.has(block)) owners.set(block, prefix);
    // Both directions are needed: the first half finds an id that left the block of its prefix,
    // the second a prefix that settled in a block already owned. COMMON_CD_END, 300240, falls in
    // block 60 and DISPATCH_TO_EXPLORE, 440003, in block 88.
    return blocks.get(prefix) !== block || owners.get(block) !== prefix;
  });
  expect(strays).toEqual([]);
});

// If one of these fails, restore the number in the table and leave the expectation alone, because
// data outside the code still carries the old value.
test('the numbers in stored data and in the data of the newbie guide keep their meaning', () => {
  expect(SceneConsts).toMatchObject({ Home: 3, Shop: 5, Explore: 14, BossInit: 20, Partner: 21, City: 29, Leader: 35 });
  expect(ControllerConst).toMatchObject({ Explore: 10019, Boss: 10021, Dispatch: 10034 });
  expect(messageIds).toMatchObject({ EXPLORE_PAUSE: 260029, COMMON_CD_END: 300240, DISPATCH_TO_EXPLORE: 440003 });
  expect(ViewConst).toMatchObject({ Home: 10200, Shop: 10300, Explore: 50000, SlotEquipmentNew: 240002, City: 300000 });
});
