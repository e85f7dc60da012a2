/*
 * Checks how UserinfoUtils keeps a profile consistent when its horse, amulet, buildings, skills,
 * team or rewards change. Before each test a new player is filled through refreshUserData, so the
 * expected numbers start from a leader with 1000 hp and 100 atk, partners p1 and p2, and 5
 * lottery. The tests then change that player and read the results from the profile and its
 * combatants. Messages to the scene end in a spy, whose calls the reward test compares.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { GameConst } from '#consts/GameConst';
import * as sceneRouter from '#framework/sceneRouter';
import { AccessoryInfo, type ItemRecord } from '#model/AccessoryInfo';
import { BuildingInfo } from '#model/BuildingInfo';
import { JoinerInfo } from '#model/JoinerInfo';
import { UserInfo } from '#model/UserInfo';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import { useGameTables } from '#test/gameTables';

let player: UserInfo;
/**
 * The spy lasts for the whole run of these tests, so its calls have to be cleared before each one;
 * mockClear leaves the empty implementation in place.
 */
const sent = vi.spyOn(sceneRouter, 'sendApplyFunc').mockImplementation(() => {});

beforeEach(() => {
  useGameTables();
  sent.mockClear();
  player = new UserInfo();
  UserinfoUtils.refreshUserData(player, {
    lottery: 5,
    fighter: [
      { id: 'p1', hp: 100 },
      { id: 'me', leader: 1, hp: 1000, atk: 100 },
      { id: 'p2', hp: 200 },
    ],
  });
});

const item = (type: string, fields: ItemRecord) => AccessoryInfo.createAccessory(type, { itemId: '1', ...fields });

// The controllers stand for a running battle: with one set, a combatant keeps his current hp while
// his maximum changes. Both references are taken before the refresh, so that toBe can show that
// the objects weren't replaced.
test('a reconnect refreshes the profile in place, and those who fight go on', () => {
  const leader = player.leader!;
  const partner = player.team[1];
  for (const joiner of [leader, partner]) joiner.setCtrl({ applyFunc: () => undefined });
  leader.hp = 300;
  partner.hp = 30;
  player.cultivationMutationEpoch = 7;
  UserinfoUtils.refreshUserData(player, {
    horse: { itemId: '1', hp: 50 },
    building: [{ type: 'academy', lv: 3, buff1: 'hp', buff1Val: 10 }],
    fighter: [
      { id: 'me', leader: 1, hp: 1200 },
      { id: 'p2', hp: 250 },
    ],
  });
  expect(player.leader).toBe(leader);
  expect(player.team[0]).toBe(partner);
  // The academy adds 10 percent hp: 250 + 25 = 275.
  expect(partner).toMatchObject({ hp: 30, maxHp: 275 });
  // The horse's hp counts before the percentage: 1200 + 50 = 1250, of which 10 percent is 125,
  // which makes 1375.
  expect(leader).toMatchObject({ id: 'me', hp: 300, maxHp: 1375, addHp: 125 });
  // Amounts that the data leaves out don't stay as they were: lottery falls from 5 to 0 and
  // lotteryLv to 1. p1 is gone because the new fighter list doesn't name him.
  expect(player).toMatchObject({ lottery: 0, lotteryLv: 1, team: [{ id: 'p2' }], horse: { hp: 50 } });
  expect(player.buildingInfo.academy).toMatchObject({ lv: 3, name: expect.stringMatching(/./) });
});

// Each change has to take off the former horse before the next one counts, or its values would
// pile up. The affix works on the sum with the horse: 10 percent of 100 + 20 atk is 12. Without a
// controller, hp follows maxHp.
test('a horse takes its values with it when it goes', () => {
  UserinfoUtils.refreshHorse(player, item('horse', { hp: 500, atk: 20, agility: 7, buff1: 'atk', buff1Val: 10 }));
  expect(player.leader).toMatchObject({ maxHp: 1500, hp: 1500, atk: 120, agility: 7, addAtk: 12 });
  UserinfoUtils.refreshHorse(player, item('horse', { hp: 100, atk: 5 }));
  expect(player.leader).toMatchObject({ maxHp: 1100, hp: 1100, atk: 105, agility: 0, addAtk: 0 });
  UserinfoUtils.refreshHorse(player, null);
  expect(player.leader).toMatchObject({ maxHp: 1000, hp: 1000, atk: 100 });
  expect(player.horse).toBeNull();
});

test('the power is that of leader, team and the combat effects of the amulet', () => {
  const withoutAmulet = UserinfoUtils.calTotal(player);
  // The leader brings 200 for his hp and 800 for his 100 atk, the partners 20 and 40, together
  // 1060.
  expect(withoutAmulet).toBe(1000 / 5 + 800 + 100 / 5 + 200 / 5);
  player.amulet = item('amulet', { quality: 9, buff1: 'atk', buff1Val: 9 });
  // An atk affix is no combat effect, so calTotal adds nothing for the amulet itself.
  expect(UserinfoUtils.calTotal(player)).toBe(withoutAmulet);
  player.amulet = item('amulet', { quality: 9, buff1: 'crit', buff1Val: 4.21 });
  // crit has a powerWeight of 3000, and 4.21 percent of that is 126.3.
  expect(UserinfoUtils.calTotal(player)).toBeCloseTo(withoutAmulet + 126.3);
  expect(player.total).not.toBe(Math.ceil(player.total));
});

// Both buildings have the type camp and so share one entry in buildingInfo. The sums are made anew
// from what is there, which gives 15 and not 10 + 15.
test('a building brings its affixes in place of those of the former one', () => {
  UserinfoUtils.refreshBuilding(player, BuildingInfo.createBuilding('camp', { buff1: 'atk', buff1Val: 10 })!);
  UserinfoUtils.refreshBuilding(player, BuildingInfo.createBuilding('camp', { buff1: 'atk', buff1Val: 15 })!);
  expect(player.propBuffs).toEqual({ atk: 15 });
  expect(player.leader!.addAtk).toBe(15);
});

// addTeamMember and rmTeamMember book the affixes of the one partner. After he leaves, the crit
// key itself has to be gone, since toEqual would not accept a remaining 0.
test('partners come and go with their affixes', () => {
  const guest = Object.assign(new JoinerInfo(), { id: 'guest', buff1: 'crit', buff1Val: 3 });
  UserinfoUtils.addTeamMember(player, guest);
  expect([player.actBuffs, player.team.at(-1)]).toEqual([{ crit: 3 }, guest]);
  UserinfoUtils.rmTeamMember(player, 'guest');
  expect([player.actBuffs, player.team.length]).toEqual([{}, 2]);
});

test('a member who has grown keeps his place, also in a running battle; the same record changes nothing', () => {
  const [p1] = player.team;
  const { total } = player;
  UserinfoUtils.refreshTeam(player, 'p1', { id: 'p1', hp: 100 });
  expect(player.total).toBe(total);
  UserinfoUtils.refreshTeam(player, 'p1', { id: 'p1', hp: 300 });
  // p1 was taken from the team before the change, so its new maxHp shows that the held object was
  // refreshed. The 200 additional hp are worth 40 in the total.
  expect([player.team[0], p1.maxHp, player.total]).toEqual([p1, 300, total + 200 / 5]);
  // The record has no id of its own; refreshTeam puts the given one into it.
  UserinfoUtils.refreshTeam(player, 'new', { hp: 50 });
  expect(player.team.map(({ id }) => id)).toEqual(['p1', 'p2', 'new']);
});

// The leader is left out although he fights, b is at rest, and the second a is dropped because
// only the first record of an id counts. p1 and p2 go because the list doesn't name them.
test('the team is made of those who fight, each of them once', () => {
  UserinfoUtils.refreshAllTeamMember(player, [
    { id: 'me', leader: 1, isFight: 1 },
    { id: 'a', isFight: 1 },
    { id: 'b', isFight: 0 },
    { id: 'a', isFight: 1 },
  ]);
  expect(player.team.map(({ id }) => id)).toEqual(['a']);
});

test('the leader keeps the equipped skills, also when the list is its own', () => {
  const skills = [
    { itemId: '1', isFight: 1 },
    { itemId: '2', isFight: 0 },
    { itemId: '3', isFight: 1, val: 100 },
  ];
  UserinfoUtils.refreshSkill(player, skills);
  // Here the argument is the very array that refreshSkill empties. It works because the equipped
  // skills are filtered into a new array before the splice.
  UserinfoUtils.refreshSkill(player, player.leader!.skills);
  expect(player.leader!.skills).toEqual([skills[0], skills[2]]);
  expect(player.leader!.total).toBe(1000 + 5000);
});

// The open slots are (lv + 1) / 10, rounded up, and 7 at most: level 9 has one, level 10 has two,
// level 60 has seven, and level 100 still has seven. The third row has a free slot, but its only
// skill is already in use.
test.each([
  [9, 1, 3, false],
  [10, 1, 3, true],
  [10, 1, 1, false],
  [60, 6, 9, true],
  [100, 7, 9, false],
])('at level %d with %d skills equipped and %d owned, there is room for another: %s', (lv, filled, owned, can) => {
  // Empty slots may hold -1 as a number or as text, and neither may count as filled.
  const skills = [{ itemId: -1 }, { itemId: '-1' }, ...Array.from({ length: filled }, () => ({ itemId: '301001' }))];
  expect(UserinfoUtils.chkUnFight(lv, skills, owned)).toBe(can);
});

// The best at rest is compared with the weakest in the team: 4 beats 3. Without the first record
// the weakest is 5, and 4 is not enough.
test('a better partner at rest is noticed', () => {
  const records = [
    { isFight: 1, quality: 3 },
    { isFight: 1, quality: 5 },
    { isFight: 0, quality: 4 },
  ];
  expect(UserinfoUtils.chkQuailtyFight(records)).toBe(true);
  expect(UserinfoUtils.chkQuailtyFight(records.slice(1))).toBe(false);
});

// Lottery ends at 8 because the player starts with 5. Wood is counted without a message, while
// 703009 only sends one, with its amount. The name constructor must find nothing, as it would in a
// plain object through its prototype.
test.each([
  ['701001', { gold: 3 }, [GameConst.COMMON_REFRESH_CURRENCY]],
  ['703002', { lottery: 8 }, [GameConst.COMMON_REFRESH_LOTTERY]],
  ['703005', { wood: 3 }, null],
  ['703009', {}, [GameConst.COMMON_REFRESH_SHIELD, 3]],
  ['constructor', {}, null],
])('a reward of 3 × %s', (itemId, change, message) => {
  const before = { ...player };
  // The amount comes as text and has to be added as a number, not appended.
  UserinfoUtils.refreshBonus(player, itemId, '3');
  expect(player).toEqual({ ...before, ...change });
  expect(sent.mock.calls).toEqual(message ? [message] : []);
});
