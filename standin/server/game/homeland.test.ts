/*
 * Plays the homeland through the client's routes: upgrades, workers and prayers. Each test starts
 * with a settler of its own, who is given enough gold and goods that costs don't get in the way.
 * Time moves only by `passTime`, and the request after it shows what that time has brought.
 */
import { expect, test } from 'vitest';
import { ServerClient } from '#test/ServerClient';

function settler(): ServerClient {
  const client = new ServerClient();
  client.createLeader();
  Object.assign(client.player.player, { gold: 50_000 });
  Object.assign(client.player.resources, { wood: 5000, food: 5000, mithril: 5000, crew: 9, speedUp: 2 });
  return client;
}

test('a new player has every building, and raises one at a time below the town hall', () => {
  const client = settler();
  const { building, jobless, people } = client.get('city.getBuilding');
  expect(building.map(({ lv }: { lv: number }) => lv)).toEqual(Array(10).fill(1));
  // Two of the five people already work, one in the food factory and one at the timber.
  expect([jobless, people]).toEqual([3, 5]);
  // The tower stands at 1, as high as the town hall, so level 2 is refused.
  expect(client.ask('city.upgradeBuilding', { type: 'tower' })).toMatchObject({ code: 28006, lv: 2 });

  const { building: townhall, balances, cost } = client.get('city.upgradeBuilding', { type: 'townhall' });
  expect(townhall).toMatchObject({ status: 5, duration: 60, lv: 1 });
  expect(balances.gold).toBe(50_000 - cost[0].val);
  expect(client.ask('city.upgradeBuilding', { type: 'tower' })).toMatchObject({ code: 28002, type: 'townhall' });

  // This is exactly the duration given above, and an upgrade counts as done at that very second.
  client.server.passTime(60);
  expect(client.get('city.buildingUpdated', { type: 'townhall' }).building).toMatchObject({ status: 6, lv: 2 });
  client.get('city.upgradeBuilding', { type: 'tower' });
  expect(client.get('city.speedUpBuildingUpgrade', { type: 'tower', val: 1 })).toMatchObject({
    up: 1,
    building: { lv: 2, status: 6 },
  });
  expect(client.get('bag.getSpeedUpInfo')).toEqual({ val: 1 });
});

test('workers produce as long as there are people and places for them', () => {
  const client = settler();
  const change = (route: string, type = 'tower') => client.ask(`city.${route}`, { type });
  // The tower has a single place. Half of one is rounded down, so nobody works there at first, and
  // a second worker finds no room.
  expect(change('subEmployeeSpec').code).toBe(28010);
  expect(change('addEmployeeSpec').building).toMatchObject({ employee: 1, buff1: 'mithril', buff1Val: 2 });
  expect(change('addEmployeeSpec').code).toBe(28005);
  // Of three idle people one went to the tower and one goes to the bank.
  expect(change('addEmployee', 'bank')).toMatchObject({ jobless: 1 });
  const { mithril } = client.player.resources;
  client.server.passTime(600);
  // Ten minutes at 2 each make 20.
  expect(client.get('city.buildingInfo', { type: 'tower' }).balances.mithril).toBe(mithril + 20);
});

test('the prayers of a day run out, begin with the building tickets, and come again the next day', () => {
  const client = settler();
  const { crew } = client.player.resources;
  expect(client.get('city.getSlot')).toMatchObject({ val: 5, building: { dailyTicketLimit: 3, remain: 5 } });
  const first = client.get('city.slot');
  expect(first).toMatchObject({
    val: 4,
    bonus: [{ itemId: '703003', val: 1 }],
    crew: crew + 1,
    dailyTicketsClaimed: 1,
  });
  // The four prayers left add only two crew, since the first had used one of the day's three
  // building tickets.
  expect(client.get('city.slot', { all: true })).toMatchObject({ val: 0, crew: crew + 3 });
  expect(client.ask('city.slot').code).toBe(21001);
  client.server.passTime(24 * 3600);
  expect(client.get('city.getSlot').val).toBe(5);
});
