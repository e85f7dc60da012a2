/*
 * Plays through the drawing of equipment by requests: draw, wear, sell, raise the level, and count
 * towards a task. Each test begins with a new player, because the first three draws are fixed and
 * both the undecided piece and a running raise are kept for the player between requests.
 */
import { expect, test } from 'vitest';
import { EquipmentUtils } from '#rules/EquipmentUtils';
import { ServerClient } from '#test/ServerClient';

function newPlayer(): ServerClient {
  const client = new ServerClient();
  client.createLeader();
  return client;
}

test('a draw comes again until the player has decided, and costs one soul', () => {
  const client = newPlayer();
  const { lottery } = client.player.resources;
  const first = client.get('bag.lottery');
  // The piece is still undecided, so it comes again unpaid, and the souls fall by one for both
  // requests.
  expect(client.get('bag.lottery')).toEqual(first);
  expect(first.lottery).toBe(lottery - 1);

  const { id } = first.prop;
  const used = client.get('bag.useLottery', { id });
  // The worn piece is found by its id, so a repeated request gets the same answer instead of a
  // refusal.
  expect(client.get('bag.useLottery', { id })).toEqual(used);
  expect(client.ask('bag.sellLottery', { id }).code).toBe(26002);
  expect(client.get('bag.lottery').prop.id).not.toBe(id);

  client.player.resources.lottery = 0;
  // The piece drawn above is still waiting and needs no soul. Once it is sold, the next draw has
  // to be paid and fails.
  client.get('bag.sellLottery', { id: client.get('bag.lottery').prop.id });
  expect(client.ask('bag.lottery').code).toBe(26001);
});

test('a new player fills two slots, then draws something better for one of them', () => {
  const client = newPlayer();
  const drawn = [1, 2, 3].map(() => {
    const { prop } = client.get('bag.lottery');
    // Without this the next request would bring the same piece again.
    client.get('bag.useLottery', { id: prop.id });
    return [EquipmentUtils.getNameByItemId(prop.itemId), prop.quality];
  });
  expect(drawn).toEqual([
    ['weapon', 1],
    ['armor', 1],
    ['weapon', 2],
  ]);
});

test('the level rises when its time is over, and its window hears of it once', () => {
  const client = newPlayer();
  expect(client.ask('bag.buyLotteryLv').code).toBe(26005);
  client.player.player.gold = 10_000;
  client.player.resources.speedUp = 0;
  expect(client.get('bag.buyLotteryLv')).toEqual({ gold: 0, duration: 300 });
  expect(client.ask('bag.buyLotteryLv').code).toBe(26006);
  // A wait of 300 seconds admits one ticket, so the number passes and it is the payment that
  // fails.
  expect(client.ask('bag.lotterySpeedUp', { val: 1 }).code).toBe(28012);

  client.server.passTime(299);
  expect(client.get('bag.lotteryRate')).toMatchObject({ curLv: 1, status: 5, duration: 1, up: 0 });
  client.server.passTime(2);
  // This request ends the raise but leaves the note for the window, so `up` is still 1 in the next
  // answer and 0 after it.
  expect(client.get('bag.upgradeLotteryLv')).toEqual({ lv: 2, upgrading: 0 });
  expect(client.get('bag.lotteryRate')).toMatchObject({
    curLv: 2,
    status: 6,
    up: 1,
    cur: [0.9, 0.1, 0, 0, 0, 0, 0, 0, 0, 0],
  });
  expect(client.get('bag.lotteryRate').up).toBe(0);
});

test('each piece counts once in the task that asks for them', () => {
  const client = newPlayer();
  // The task before it asks for ten enemies.
  const { city, layer, curLayer } = client.get('city.explore');
  for (let i = 0; i < 10; i++) {
    client.get('city.nextRound', { city, layer, skipGather: true });
    client.get('city.rightBonus', { city, layer: curLayer });
  }
  client.get('task.bonusSpec', { id: client.get('task.main').task.id });
  for (let i = 0; i < 2; i++) client.get('bag.sellLottery', { id: client.get('bag.lottery').prop.id });
  // The second request repeats the undecided piece, so two sold and one waiting make 3, not 4.
  client.get('bag.lottery');
  client.get('bag.lottery');
  expect(client.get('task.main').task).toMatchObject({ type: 'Lottery', curVal: 3 });
});
