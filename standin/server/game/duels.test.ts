/*
 * Plays duels through the client's routes: challenges with the theft after them, attacks on a
 * city, the arena, the crusade and the first assault. Each test starts with a client of its own;
 * get fetches the answer of a request that should succeed, while ask is used where a refusal code
 * is expected. Values under server.next fix what chance would otherwise decide, such as a shield
 * or an attack.
 */
import { expect, test } from 'vitest';
import { readyPlayers } from '#standin/server/Player';
import { ServerClient } from '#test/ServerClient';

const veteran = () => new ServerClient(readyPlayers.veteran.account);

test('a won challenge opens one theft, which a shield may stop', () => {
  const client = veteran();
  const [{ id }, { id: other }] = client.get('city.challengeOppos').chars;
  expect(client.get('city.challengeInfo', { id, type: 'daily' }).chars[0].leader).toBe(1);
  // Without a won challenge there is no loot entry for this rival yet, so lootOf refuses.
  expect(client.ask('city.stealInfo', { id }).code).toBe(19002);
  const { cities } = client.get('city.challengePass', { id });
  expect(client.get('city.stealInfo', { id }).cities).toEqual(cities);
  const { gold } = client.player.player;
  client.server.next.shield = false;
  const { bonus } = client.get('city.challengeBonus', { id, city: cities[0] });
  expect(client.player.player.gold).toBe(gold + bonus);
  // The first theft has used up the victory, whatever other cities its list held.
  expect(client.ask('city.challengeBonus', { id, city: cities[0] }).code).toBe(19002);
  expect(client.ask('city.challengeInfo', { id, type: 'daily' }).code).toBe(34002);

  client.server.next.shield = true;
  const [city] = client.get('city.challengePass', { id: other }).cities;
  expect(client.ask('city.challengeBonus', { id: other, city })).toMatchObject({ code: 34001, city });
  // With no challenges left even an unbeaten rival is refused; the third one is chosen so that
  // neither earlier victory can be the reason.
  client.player.news.challenge = 0;
  const [{ id: third }] = client
    .get('city.challengeOppos')
    .chars.filter((one: { id: string }) => one.id !== id && one.id !== other);
  expect(client.ask('city.challengeInfo', { id: third, type: 'daily' }).code).toBe(34003);
});

test('an attack is repelled or costs wealth, once', () => {
  const client = veteran();
  client.server.next.attack = true;
  const { defendInfo } = client.get('city.autoAtk');
  const { id, city } = defendInfo;
  client.get('city.defendFight', { id, city });
  const { cities } = client.get('city.defendPass', { id, city });
  client.server.next.shield = false;
  expect(client.get('city.defendPassBonus', { id, city: cities[0].cityId }).bonus).toBeGreaterThan(0);
  // Repelling has cleared the attack, so it can't be lost as well.
  expect(client.ask('city.defendFail', { id, city }).code).toBe(19002);

  client.server.next.attack = true;
  const next = client.get('city.autoAtk').defendInfo;
  // Read before the surrender, as half of the wealth goes with it.
  const before = client.get('city.getDetail', { city: next.city }).city.wealth;
  const { wealth } = client.get('city.defendSurrender', { id: next.id, city: next.city });
  expect(client.get('city.getDetail', { city: next.city }).city.wealth).toBe(before - wealth);
});

test('the arena takes a ticket a fight, and moves the player in its ranking', () => {
  const client = veteran();
  const { ticket, medal } = client.get('city.arenaInfo');
  const [{ id }] = client.get('city.getOppo').oppo;
  expect(client.get('char.getOppo', { id }).chars.length).toBeGreaterThan(1);
  expect(client.get('char.areanBonus', { id }).bonus[0].itemId).toBe('701001');
  // Only the finished fight costs a ticket; looking at opponents and their fighters before it was
  // free.
  expect(client.get('city.arenaInfo')).toMatchObject({ ticket: ticket - 1, medal: medal + 20 });
  // One ticket went with the win, so 5 at the start leave four losses before the refusal.
  for (let left = ticket - 1; left; left--) client.get('char.areanFail', { id });
  expect(client.ask('char.getOppo', { id }).code).toBe(15007);
});

test('a crusade is won with its fifth boss, and the next one is harder', () => {
  const client = veteran();
  const { boss } = client.get('city.bossInfo');
  expect(client.ask('city.crusadePass').code).toBe(19002);
  // The crusade can be closed only after its bosses are passed, as the refusal above shows.
  for (const _ of boss) client.get('city.bossPass');
  expect(client.get('city.crusadePass').bonus).toHaveLength(3);
  expect(client.get('city.bossInfo').boss[0].cLv).toBe(boss[0].cLv + 1);
});

test('the first assault is settled once, and asked for again it says so', () => {
  const client = new ServerClient();
  client.createLeader();
  client.player.onboardingStage = 20;
  const { chars, battleId } = client.get('city.getFirstAssault');
  expect(client.get('city.getFirstAssault').chars).toEqual(chars);
  const settled = client.get('city.settleFirstAssault', { battleId, result: 'loss' });
  expect(settled).toMatchObject({ battleId, onboardingStage: 30 });
  // Settling again must return the same answer, so that a client may repeat a request whose answer
  // it has lost.
  expect(client.get('city.settleFirstAssault', { battleId, result: 'loss' })).toEqual(settled);
  expect(client.get('city.getFirstAssault')).toMatchObject({ settled: true, result: { onboardingStage: 30 } });
});
