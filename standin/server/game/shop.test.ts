import { expect, test } from 'vitest';
import { PropId } from '#consts/PropId';
import { resaleOf, shelves } from '#standin/server/game/shelves';
import { readyPlayers } from '#standin/server/Player';
import { ServerClient } from '#test/ServerClient';

const veteran = () => new ServerClient(readyPlayers.veteran.account);
const order = (type: string, itemId: string, count = 1) => ({ type, itemId, count, age: -1 });
const DAY = 86_400;

// Each order passes the checks that come before the one it is meant for. Trumpets have no daily
// limit, for example, so 500 of them at 2000 gold fail only at the price of a million.
test.each([
  ['something unknown', order('item', '703999'), 8002],
  ['nothing', order('item', PropId.LOTTERY, 0), 8027],
  ['more than a day allows', order('item', PropId.SHIELD, 2), 8016],
  ['more than the gold buys', order('item', PropId.TRUMPET, 500), 8003],
  ['more than the diamonds buy', order('gold', '701017', 1), 8004],
  ['a recipe that the player has', order('recipe', '706001'), 8001],
])('the shop refuses %s and takes nothing', (_, wrong, code) => {
  const client = veteran();
  const { gold, diamond } = client.player.player;
  expect(client.ask('shop.buyShopItems', wrong)).toMatchObject({ error: true, code });
  // A refusal has to come before the payment, so both balances must be as they were.
  expect(client.player.player).toMatchObject({ gold, diamond });
});

test('packs are opened wherever they come from; a limit returns at midnight, except for what can be bought once', () => {
  const client = veteran();
  const { wood } = client.player.resources;
  client.get('shop.buyShopItems', order('item', PropId.WOOD_1000, 2));
  client.get('shop.buyShopItems', order('gift', '500001'));
  // Two packs of 1000 bought singly and one more out of the gift pack.
  expect(client.player.resources.wood).toBe(wood + 3000);
  expect(client.ask('shop.buyShopItems', order('gift', '500001')).code).toBe(8016);
  client.server.passTime(DAY);
  const { items } = client.get('shop.getShopItems', { type: 'item' });
  expect(items.find(({ itemId }: { itemId: string }) => itemId === PropId.WOOD_1000).purchase).toBe(0);
  // The day that brought the wood's count back to 0 doesn't bring this pack back.
  expect(client.ask('shop.buyShopItems', order('gift', '500001')).code).toBe(8016);
});

test.each(['item', 'pill'])('every %s on the shelves can be asked after, whether the player has it or not', (type) => {
  const client = veteran();
  // With an empty bag, goods that he doesn't own must still give a number rather than an error.
  client.player.bag = [];
  const { items } = client.get('shop.getShopItems', { type });
  for (const { itemId } of items) expect(client.get('bag.getPlayerItem', { itemId }).val).toBeGreaterThanOrEqual(0);
});

test('real money is taken or refused by a switch', () => {
  const client = veteran();
  const { diamond } = client.player.player;
  expect(client.get('shop.buyShopItems', order('diamond', '702005'))).toMatchObject({ type: 2, cost: 6 });
  // The cost of 6 is in real money, so the diamonds only grow.
  expect(client.player.player.diamond).toBe(diamond + 100);
  client.server.faults.noPayments = true;
  expect(client.ask('shop.buyShopItems', order('diamond', '702005')).code).toBe(8017);
});

test('nothing that the shop sells makes money', () => {
  const goods = Object.values(shelves).flat();
  // Prices in diamonds are turned into gold at 100 each before comparing. Something for 20
  // diamonds costs 2000 gold and sells for 500.
  expect(goods.filter(({ itemId, price, coin }) => resaleOf(itemId) >= price * (coin === 1 ? 100 : 1))).toEqual([]);
});

test('every fiftieth draw of a kind is a good one; free draws return at midnight', () => {
  const client = new ServerClient();
  client.player.player.diamond = 10_000;
  // The three draws run in this order and are joined into one list, because the count towards the
  // good one goes on from item to item.
  const drawn = ['704002', '704302', '704202'].flatMap((itemId) => client.get('bag.slot', { itemId }).items);
  expect(drawn).toHaveLength(60);
  // Places count from 0, so this is the fiftieth.
  expect(drawn[49].quality).toBeGreaterThanOrEqual(4);
  expect(client.player.reserve).toHaveLength(60);
  // The one free draw of the day has been used above.
  expect(client.ask('bag.slot', { itemId: '704002' }).code).toBe(8016);
  expect(client.ask('bag.slot', { itemId: '704102' }).code).toBe(702);
  expect(client.get('bag.unsealInfo').info).toMatchObject({
    slotVals: { partner: 60, skill: 0 },
    limitVals: { 704002: { limit: 1, cur: 1 }, 704302: { limit: 5, cur: 1 }, 704005: { limit: 1, cur: 0 } },
  });
  client.server.passTime(DAY);
  // The same request that was refused before the day passed must now go through.
  client.get('bag.slot', { itemId: '704002' });
});

test('a draw without the diamonds tells how many there are', () => {
  const client = new ServerClient();
  // The answer carries the balance, so the client can show what is missing.
  expect(client.ask('bag.slot', { itemId: '704202' })).toMatchObject({ code: 8004, diamond: 100 });
  expect(client.player.reserve).toEqual([]);
});
