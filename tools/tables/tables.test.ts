/*
 * Guards the generated tables in three ways: the files on disk must equal what their makers
 * produce now, chosen values and ids must stay as they are, and references between tables must
 * lead somewhere. Most tests read `table`, the object table made afresh at load and passed through
 * JSON, so they see it as a reader of the file would. It is shared by the tests, which only read
 * it. Many tests gather the offenders and compare them with an empty list, so that a failure names
 * what is wrong.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { BuffType } from '#consts/BuffType';
import { EquipmentType } from '#consts/EquipmentType';
import { GlobalCfg } from '#consts/GlobalCfg';
import { LeaderManId } from '#consts/LeaderManId';
import { LeaderWomanId } from '#consts/LeaderWomanId';
import { PropId } from '#consts/PropId';
import { BATTLE_MAPS } from '#tools/tables/cities';
import { cultivation } from '#tools/tables/cultivation';
import { drawLevels } from '#tools/tables/drawLevels';
import { formation } from '#tools/tables/formation';
import { jsonText } from '#tools/tables/jsonText';
import { levels } from '#tools/tables/levels';
import { objects } from '#tools/tables/objects';
import { TABLES } from '#tools/tables/tables';

const read = (file: string) => readFileSync(file, 'utf8');
const table: Record<string, Record<string, Record<string, unknown>>> = JSON.parse(jsonText(objects()));
/**
 * The path is relative, so the tests have to run from the project's root.
 */
const messages: Record<string, string> = JSON.parse(read('resource/assets/lang/sc/gameMsg_sc.json'));
const entries = (kind: string) => Object.entries(table[kind]);

test.each(Object.keys(TABLES))('%s is up to date: `npx tsx tools/tables/write.ts` writes it', (file) => {
  // The texts are compared first and only the outcome is expected, so a stale file fails with a
  // plain false instead of a diff of the whole table.
  expect(read(file) === jsonText(TABLES[file]())).toBe(true);
});

test('level bands follow one another without a gap', () => {
  const bands = levels();
  expect(bands).toHaveLength(101);
  // A band's index is its level, so `bands[lv - 1]` is the one before. Level 0 has none and is
  // skipped. Both ends belong to a band: as level 100 starts at 714412773071501, level 99 has to
  // end at 714412773071500.
  expect(bands.slice(1).filter(({ lv, min, max }) => min !== bands[lv - 1].max + 1 || max < min)).toEqual([]);
  expect(bands[100]).toEqual({ lv: 100, min: 714412773071501, max: 814412773071500 });
});

// The cases sit at the edges where a step, phase or realm turns over. Ten steps make a phase and
// three phases a realm, so level 240 is 7 * 30 + 2 * 10 + 10: realm 8, phase 3, step 10.
test.each([
  [1, 1, 96, 1, 1, 1],
  [2, 97, 218, 1, 1, 2],
  [11, 2147, 2506, 1, 2, 1],
  [30, 13536, 14400, 1, 3, 10],
  [31, 14401, 15283, 2, 1, 1],
  [240, 1278808, 1296000, 8, 3, 10],
  [331, 3816001, 3861545, 12, 1, 1],
  [360, 5205545, 5256000, 12, 3, 10],
])('cultivation level %i runs from %i to %i', (lv, min, max, realm, phase, step) => {
  // `need` counts both ends: level 2 takes 218 - 97 + 1 = 122.
  expect(cultivation().catelog[lv]).toEqual({ lv, min, max, need: max - min + 1, realm, phase, step });
});

test('monsters stand in ranks of three, the rest about the middle', () => {
  // Each row becomes a string of its `y` values in order, one digit a monster. Five monsters give
  // '34535': a full rank 3, 4, 5, then the remaining two at 3 and 5, leaving the middle free.
  const rows = Object.values(formation().right).map((cells) => cells.map(({ y }) => y).join(''));
  expect(rows.slice(0, 8)).toEqual(['4', '35', '345', '3454', '34535', '345345', '3453454', '34534535']);
  expect(rows).toHaveLength(15);
});

test('each draw level deals out its whole range', () => {
  // `dealt` moves on only when a range starts right after the last one. With [1, 3] and [4, 10] it
  // goes 0, 3, 10; with [5, 10] as the second it stays at 3 and misses the total. Gaps, overlaps
  // and ranges out of order all show up this way.
  const kinds: Record<string, { total: number; val: [number, number][] }>[] = Object.values(drawLevels());
  const odds = kinds.flatMap((byLevel) =>
    Object.values(byLevel).map(({ total, val }) => ({
      total,
      dealt: val.reduce((last, [low, high]) => (low === last + 1 ? high : last), 0),
    })),
  );
  expect(odds.filter(({ total, dealt }) => dealt !== total)).toEqual([]);
});

test('the object table is complete', () => {
  const counts = Object.fromEntries(Object.keys(table).map((kind) => [kind, entries(kind).length]));
  // The whole object is compared, so a kind added or lost fails as well as a wrong count. Adding
  // an entry to a table means raising its number here.
  expect(counts).toEqual({
    ...{ common: 1, object: 2, gold: 17, diamond: 14, gift: 6, skill: 96, equipment: 480, item: 22, slot: 5 },
    ...{ herb: 72, recipe: 13, amulet: 16, horse: 10, pill: 52, achieve: 12, task: 25, city: 67, lv: 10, job: 4 },
    ...{ status: 9, autoLotterySpeed: 6, buff: 27, combat_buff: 3, building: 11, partner: 74, monster: 233 },
    ...{ union: 8, relationship: 6, taxRate: 3, supportRate: 3, facility: 9, chance: 4, cultType: 12, cult: 360 },
    head: 2,
  });
});

test('whatever the code names by id is in the object table', () => {
  // `PropId` mixes several kinds, so only ids starting with 703 are looked up as items; gold and
  // diamond are looked up in their own kinds.
  const named = {
    item: Object.values(PropId).filter((id) => id.startsWith('703')),
    gold: [PropId.GOLD],
    diamond: [PropId.DIAMOND],
    buff: Object.values(BuffType),
    partner: [...Object.values(LeaderManId), ...Object.values(LeaderWomanId)],
    city: [GlobalCfg.PLAYER_CITY_ID],
    union: [GlobalCfg.PLAYER_UNION_ID],
  };
  const missing = Object.entries(named).flatMap(([kind, ids]) => ids.filter((id) => !table[kind][id]));
  expect(missing).toEqual([]);
  // The first four digits of an equipment id are its type: 10011001 belongs to 1001. Comparing
  // sets finds both a type without equipment and equipment of an unknown type.
  const slots = new Set(Object.keys(table.equipment).map((id) => id.slice(0, 4)));
  expect(slots).toEqual(new Set(Object.values(EquipmentType)));
});

test.each([
  ['gold', '701003', { val: 20 }],
  ['gold', '701008', { val: 1000 }],
  ['equipment', '10011001', { name: '青木剑' }],
  ['item', '703017', { name: '水滴' }],
  ['recipe', '706001', { name: '筑基丹丹方' }],
  ['pill', '708004', { name: '极品筑基丹' }],
  ['pill', '708045', { name: '下品历练丹' }],
  ['pill', '708049', { name: '下品悟道丹' }],
  ['buff', 'armor_break', { oid: 23, owner: 'char', scale: 2, style: 'atk' }],
])('%s %s stays what stored data and servers take it for', (kind, id, entry) => {
  // Only the fields listed are compared; others of the entry may change.
  expect(table[kind][id]).toMatchObject(entry);
});

test('the skills that heal and the arrows with clips of their own keep their ids', () => {
  // Ids come out in rising order, since JavaScript lists integer-like keys that way.
  const idsWith = (field: string, value: unknown) =>
    entries('skill').flatMap(([id, skill]) => (skill[field] === value ? [id] : []));
  expect(idsWith('buff', 'hp')).toEqual(['302002', '302008', '302011', '302020']);
  expect(idsWith('type', 'def')).toEqual(idsWith('buff', 'hp'));
  expect(idsWith('obj', true)).toEqual(['304001', '304003', '304004', '304006', '304012']);
});

const jobs = Object.keys(table.job);
const buffs = Object.keys(table.buff);
const codes = Object.keys(messages);

test.each<[string, string, readonly string[]]>([
  ['partner', 'type', jobs],
  ['monster', 'type', jobs],
  ['skill', 'actor', jobs],
  ['skill', 'buff', buffs],
  ['city', 'map', BATTLE_MAPS],
  ['buff', 'msg', codes],
  ['facility', 'lvUp', codes],
])('the %s entries name a known %s', (kind, field, known) => {
  // The field is made a string because the known keys are strings. A missing field becomes
  // 'undefined' and is reported too.
  expect(entries(kind).filter(([, entry]) => !known.includes(`${entry[field]}`))).toEqual([]);
});

test('lists of ids lead to their entries', () => {
  const { effects, catalogs } = table.combat_buff;
  // Skills without a side effect have no `prop` and add nothing.
  const side = Object.values(table.skill).flatMap(({ prop }) => (prop ? [(prop as { type: string }).type] : []));
  expect(
    [...Object.keys(effects), ...Object.values(catalogs).flat(), ...side].filter((id) => !buffs.includes(`${id}`)),
  ).toEqual([]);
  expect(Object.values(table.chance).filter((code) => !codes.includes(`${code}`))).toEqual([]);
  expect(
    Object.values(table.head)
      .flat()
      .filter((id) => !table.partner[`${id}`]),
  ).toEqual([]);
});

test('every name and text is written, in Chinese, and used once in its kind', () => {
  // These four kinds are left out because their entries aren't read for a name or text here.
  const kinds = Object.keys(table).filter((kind) => !['common', 'combat_buff', 'chance', 'head'].includes(kind));
  const texts = kinds.flatMap((kind) =>
    entries(kind).flatMap(([id, entry]) =>
      (typeof entry === 'string' ? [entry] : [entry.name, entry.desp])
        .filter((text) => text !== undefined)
        .map((text) => ({ kind, id, text: `${text}` })),
    ),
  );
  // The placeholder `{val}` is taken out once before matching. An empty text fails, as at least
  // one character is needed.
  const isChinese = (text: string) => /^[\p{Script=Han}\d，。、？•]+$/u.test(text.replace('{val}', ''));
  expect(texts.filter(({ text }) => !isChinese(text))).toEqual([]);

  const marks = texts.map(({ kind, text }) => `${kind}: ${text}`);
  // `indexOf` finds the first use, so only repeats are listed. The kind is part of the mark: two
  // kinds may share a text, but one kind may not use it twice.
  expect(marks.filter((mark, at) => marks.indexOf(mark) !== at)).toEqual([]);
});
