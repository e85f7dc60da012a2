/*
 * Checks the veteran's records against the tables of the game, so that a wrong id shows up here.
 * One test looks up a name for each belonging, the other compares the leader's equipment with the
 * list of slots.
 */
import { expect, test } from 'vitest';
import { EquipmentName } from '#consts/EquipmentName';
import { LangResService } from '#framework/LangResService';
import { EquipmentUtils } from '#rules/EquipmentUtils';
import { readyPlayers } from '#standin/server/Player';
import { useGameTables } from '#test/gameTables';

const { formation, reserve, building, offlineBonus } = readyPlayers.veteran;
/**
 * The leader has to be the first fighter in the records.
 */
const [leader, ...team] = formation.fighter;
/**
 * Object.values reads lists and records keyed by slot alike.
 */
const named = (records: object, kind: string) => Object.values(records).map((record) => [kind, record]);

test('what the veteran has exists in the game', () => {
  useGameTables();
  const skills = [...formation.fighter, ...reserve].flatMap((one) => one.skills ?? []);
  const belongings = [
    ...named([leader, ...team, ...reserve], 'partner'),
    ...named(skills, 'skill'),
    ...named(leader.equipment!, 'equipment'),
    ...named([formation.horse], 'horse'),
    ...named([formation.amulet], 'amulet'),
    ...named(offlineBonus.items, 'item'),
    ...named(
      building.map(({ type }) => ({ itemId: type })),
      'building',
    ),
  ] as [string, { itemId: string }][];
  const unknown = belongings.filter(([kind, { itemId }]) => !LangResService.getGameObj(kind, itemId).name);
  // Comparing the whole list makes a failure show which ids are unknown.
  expect(unknown).toEqual([]);
});

test('he wears a piece in every slot', () => {
  const slots = Object.entries(leader.equipment!).map(([slot, { itemId }]) => [
    slot,
    EquipmentUtils.getNameByItemId(itemId),
  ]);
  // Both sides are sorted, so only content counts: a missing slot fails, and so does a piece that
  // belongs in another.
  expect(slots.sort()).toEqual(
    Object.values(EquipmentName)
      .sort()
      .map((slot) => [slot, slot]),
  );
});
