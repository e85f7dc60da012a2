/*
 * Plays the city requests through a client as a game would and checks answers, refusal codes and
 * the state of the server's player. Each test builds its own client, most of them with conqueror,
 * which gives a new player a second city. Time passes by passTime, so hours of production or taxes
 * need no waiting. Calls that must succeed use get, while ask is used where the code of a refusal
 * is read.
 */
import { expect, test } from 'vitest';
import { ownCity } from '#standin/server/game/cities';
import { readyPlayers } from '#standin/server/Player';
import { ServerClient } from '#test/ServerClient';

const GUIDE_CITY = 'city030';

interface MapCity {
  cityId: string;
  unionId: string;
  neighbor: boolean;
}

function conqueror(): ServerClient {
  const client = new ServerClient();
  client.createLeader();
  // Has to come first: winCity refuses a city for which no defenders have been set up, and
  // scouting sets them up.
  client.get('city.getAssaultInfo', { city: GUIDE_CITY });
  client.get('city.occupied', { city: GUIDE_CITY });
  return client;
}

test('a captured city can be entered, and reaches its second level after one tax', () => {
  const client = conqueror();
  const city = GUIDE_CITY;
  expect(client.get('city.getDetail', { city })).toMatchObject({
    city: { cityId: city, lv: 1, isLvUp: 0, stations: [] },
    cities: ['city000', city],
  });
  // Too early, as isLvUp is still 0; the tax below turns it to 1.
  expect(client.ask('city.lvUp', { city }).code).toBe(33004);

  // Copied as a number before the tax, so the later comparison has the old amount.
  const { gold } = client.player.player;
  const { tax } = client.get('city.tax', { city });
  expect(tax).toMatchObject({ city, isLvUp: 1 });
  expect(client.get('player.getCurrency').gold).toBe(gold + tax.tax);
  expect(client.ask('city.tax', { city })).toMatchObject({ code: 33020, city });

  const { lv, factilies } = client.get('city.lvUp', { city });
  expect([lv, factilies.length]).toEqual([2, 3]);
  // The offer must stay the same when asked for again, until one facility is chosen. The choice
  // uses it up: nothing is available afterwards, and a second choice is refused.
  expect(client.get('city.chkFacilityLvUp', { city })).toEqual({ available: 1, factilies });
  const { type, newVal } = factilies[0];
  const { facilities } = client.get('city.facilityLvUp', { city, type });
  expect(facilities).toContainEqual({ type, lv: 2, val: newVal });
  expect(client.get('city.chkFacilityLvUp', { city }).available).toBe(0);
  expect(client.ask('city.facilityLvUp', { city, type }).code).toBe(33031);
});

test('cities produce with time, and the hourly news tells each change once', () => {
  const client = conqueror();
  const { food } = client.player.resources;
  const { city } = client.get('city.getDetail', { city: GUIDE_CITY });
  client.server.passTime(3600);
  const { total, res } = client.get('city.cityRes');
  // Each entry is a city's id with a list, whose first element holds the wealth gained.
  const [, [{ wealth }]] = res.find(([id]: [string]) => id === GUIDE_CITY);
  expect(client.get('city.getDetail', { city: GUIDE_CITY }).city.wealth).toBe(city.wealth + wealth);
  expect(wealth).toBeGreaterThan(200);
  // The total comes as pairs of name and amount, hence the conversion to an object.
  expect(client.player.resources.food).toBe(food + Object.fromEntries(total).food);
  // No time has passed since the last request, so there is nothing left to tell.
  expect(client.get('city.cityRes').res[0][1][0]).toEqual({ wealth: 0 });
});

test('a tax rate stays for a day', () => {
  const client = conqueror();
  const city = GUIDE_CITY;
  client.get('city.chkLastTaxRate', { city });
  expect(client.get('city.switchTaxRate', { city, rate: 1 })).toEqual({ rate: 1 });
  client.server.passTime(23 * 3600);
  // After 23 of 24 hours one is left, told as 60 minutes. The next hour reaches the full day
  // exactly, and that is already enough.
  expect(client.ask('city.chkLastTaxRate', { city })).toMatchObject({ error: true, code: 33016, last: 60 });
  client.server.passTime(3600);
  client.get('city.chkLastTaxRate', { city });
});

test('people who are taxed for too long leave the player', () => {
  const client = conqueror();
  client.get('city.switchTaxRate', { city: GUIDE_CITY, rate: 1 });
  client.get('city.switchTaxRate', { city: 'city000', rate: 1 });
  client.server.passTime(50 * 3600);
  client.get('city.cityRes');
  // An array in toMatchObject must also match in length, so this proves that the guide city is
  // gone. The start city stays, even with a support of 0.
  expect(client.get('city.get').cities).toMatchObject([{ cityId: 'city000', supportRate: 0 }]);
});

test('only neighbours of own cities can be taken, and each player has a map of his own', () => {
  const client = conqueror();
  const find = (client: ServerClient, matches: (city: MapCity) => boolean): MapCity =>
    client.get('city.getInfo').cities.find(matches);
  const guideCity = ({ cityId }: MapCity) => cityId === GUIDE_CITY;
  expect(find(client, guideCity)).toMatchObject({ unionId: '300001', neighbor: false });
  // The same city belongs to somebody else on the veteran's map, so one player's conquest doesn't
  // show on another's.
  expect(find(new ServerClient(readyPlayers.veteran.account), guideCity).unionId).not.toBe('300001');

  // Scouting a distant city is allowed; the refusal comes when it is to be taken.
  client.get('city.getAssaultInfo', { city: 'city058' });
  expect(client.ask('city.occupied', { city: 'city058' }).code).toBe(33019);
  expect(client.ask('city.getDetail', { city: 'city058' }).code).toBe(33002);
  expect(client.ask('city.explore', { city: 'city058' }).code).toBe(33002);
  // A city that doesn't exist has another code than one that exists but isn't the player's.
  expect(client.ask('city.getDetail', { city: 'city999' }).code).toBe(33001);

  const { cityId: city } = find(client, ({ neighbor }) => neighbor);
  client.get('city.getAssaultInfo', { city });
  client.get('city.assaultFail', { city });
  // No time has passed since the defeat, so the minute of rest still runs.
  expect(client.ask('city.getAssaultInfo', { city })).toMatchObject({ code: 33018, city });
});

test('partners are stationed, strengthened by the defences, and withdrawn', () => {
  const client = new ServerClient(readyPlayers.veteran.account);
  const city = 'city000';
  // Set directly on the server's player, before the request below, so that its answer already
  // counts the raised defence.
  ownCity(client.player, city).facilities.abatis = 9;
  const { stations, facilities } = client.get('city.getChar4Station', { city });
  expect(client.get('city.station', { city, id: stations[0].id })).toEqual({ isStation: 1 });
  const { char, stationProp } = client.get('char.getCharInfo', { id: stations[0].id });
  // The first answer holds the bare value, the second one includes the bonus of the station.
  expect(char.hp).toBe(stations[0].hp + stationProp.addHp);
  // As much as the window has promised where he was chosen.
  const promised = (stat: string, type: string) =>
    Math.ceil((stations[0][stat] * facilities.find((one: { type: string }) => one.type === type).val) / 100);
  // The facility's value is a percentage, rounded up: 3 percent of 1050 are 31.5 and give 32. The
  // abatis raises hp and the barrier def.
  expect(stationProp).toMatchObject({ addHp: promised('hp', 'abatis'), addDef: promised('def', 'barrier') });
  expect(client.ask('city.station', { city, id: stations[0].id }).code).toBe(29007);
  expect(client.ask('city.station', { city, id: 'partner-1' }).code).toBe(29007);
  // Fills up to four, counting the one stationed by hand, so withdrawing him leaves three.
  expect(client.get('city.autoStation', { city }).stations).toHaveLength(4);
  client.get('city.withdrawStation', { city, id: stations[0].id });
  expect(client.get('city.getDetail', { city }).city.stations).toHaveLength(3);
});
