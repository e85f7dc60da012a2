/*
 * Checks how skills and amulets are collected, worn, raised and refined, mostly through the
 * client's requests. Every test starts from a new client on the veteran's account, so the ids,
 * counts and levels expected here depend on what that player owns. Within a test the order
 * matters, since each request builds on what the one before has left.
 */
import { beforeEach, expect, test } from 'vitest';
import type { ItemRecord } from '#model/AccessoryInfo';
import type { SkillInfo } from '#model/SkillInfo';
import { keepTreasure } from '#standin/server/game/treasures';
import { readyPlayers } from '#standin/server/Player';
import { ServerClient } from '#test/ServerClient';

let client: ServerClient;
beforeEach(() => {
  client = new ServerClient(readyPlayers.veteran.account);
});

const materials = ['amulet-spare-1', 'amulet-spare-2', 'amulet-spare-3', 'amulet-spare-4'];
const amulets = (): ItemRecord[] => client.get('char.getAmulets').amulets;

test('another copy of the same kind and quality counts for the next level; all else is a new piece', () => {
  const owned = () => client.get('char.getAllSkill').skills as SkillInfo[];
  const before = owned().length;
  keepTreasure(client.player, 'skill', '302016', 6);
  // The number of pieces stays and the count reaches 10. Quality 7 below finds no match and
  // becomes a piece of its own.
  expect([owned().length, owned().find(({ itemId }) => itemId === '302016')!.cnt]).toEqual([before, 10]);
  keepTreasure(client.player, 'skill', '302016', 7);
  expect(owned()).toHaveLength(before + 1);
});

test('a skill takes a free slot, and none when all are full; what everybody knows stays', () => {
  expect(client.get('char.checkUpdate').skill).toEqual({ fight: 1, lvUp: 1 });
  // This takes the last free slot, so the next skill is refused with 9013.
  client.get('char.useSkill', { id: 'skill-spare-1' });
  expect(client.ask('char.useSkill', { id: 'skill-spare-2' }).code).toBe(9013);
  expect(client.ask('char.unuseSkill', { id: 'skill-7' }).code).toBe(9015);
  client.get('char.unuseSkill', { id: 'skill-1' });
  const { skills } = client.get('char.skillAutoFight');
  // Taking off `skill-1` opened one slot, and the automatic choice fills it again, which makes
  // seven in use.
  expect(skills.filter(({ isFight }: SkillInfo) => isFight)).toHaveLength(7);
});

test('a level takes copies and gives strength; all rise at once as far as theirs go', () => {
  const { amulet } = client.get('char.lvUpAmulet', { id: 'amulet-spare-5' });
  expect(amulet).toMatchObject({ lv: 19 });
  expect(client.get('char.skillAutoLvUp').upgrade.length).toBeGreaterThan(0);
  // The first call raised everything as far as the copies went, so a second one finds nothing to
  // do.
  expect(client.ask('char.skillAutoLvUp').code).toBe(9012);
});

test('a refining takes four others once, and waits for the choice', () => {
  const id = 'amulet-1';
  // Three materials are one too few.
  expect(client.ask('char.upgradeAmulet', { id, items: materials.slice(1) }).code).toBe(31001);
  expect(client.ask('char.upgradeAmulet', { id, items: [...materials.slice(1), 'amulet-spare-5'] }).code).toBe(31001);
  // Kept from before the refining, to compare with what is shown while the choice is open.
  const [old] = amulets();
  const { amulet: roll } = client.get('char.upgradeAmulet', { id, items: materials });
  // Neither roll shows more than the amulet will have.
  expect([amulets().length, roll.fortune]).toEqual([4, old.fortune]);
  // The materials are already spent, yet the same request gives the same roll: the open one is
  // returned and no new one is made.
  expect(client.get('char.upgradeAmulet', { id, items: materials }).amulet).toEqual(roll);
  // While one amulet waits for the choice, another can't be refined.
  expect(client.ask('char.upgradeAmulet', { id: 'amulet-spare-5', items: materials }).error).toBe(true);
  expect(client.get('char.chkAmuletUpgrade')).toEqual({ amulet: old, rst: roll });
  const [kept] = client.get('char.keepAmuletUpgrade', { id }).amulets;
  expect(kept).toMatchObject({ id, hp: roll.hp, isFight: 1 });
  // After keeping, nothing waits any more, and a late cancel leaves the kept amulet as it is.
  expect([client.get('char.chkAmuletUpgrade'), client.get('char.cancelAmuletUpgrade', { id }).amulets[0]]).toEqual([
    {},
    kept,
  ]);
});
