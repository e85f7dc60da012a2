/*
 * Plays the clan operations through a client and checks the codes, balances and stocks that come
 * back. Each test gets a new client on the veteran account, while the counter behind the request
 * ids runs on through all of them, so two writes are never taken for the same request. The helpers
 * write, read and join shorten the calls. A write that succeeds has no code, which is why
 * undefined stands for success in the expectations.
 */
import { beforeEach, expect, test } from 'vitest';
import { ClanRole } from '#consts/ClanRole';
import { bagOf, putIntoBag } from '#standin/server/game/bag';
import { clanOf } from '#standin/server/game/clan/clans';
import { ownedOf } from '#standin/server/game/clan/goods';
import { changeRole } from '#standin/server/game/clan/members';
import { readyPlayers } from '#standin/server/Player';
import { ServerClient } from '#test/ServerClient';

let client: ServerClient;
let lastId = 0;

beforeEach(() => {
  client = new ServerClient(readyPlayers.veteran.account);
});

/**
 * The form that clanWrite asks for: the label, 13 digits and a counter, as in
 * clan-join-1798761600000-7.
 */
const idOf = (label: string) => `clan-${label}-1798761600000-${++lastId}`;
const write = (name: string, label: string, body: object = {}) =>
  client.ask(`clan.${name}`, { ...body, requestId: idOf(label) });
const read = (name: string, body?: object) => client.get(`clan.${name}`, body).data;
const join = (clanId = 'clan-1') => write('joinClan', 'join', { clanId });
const balance = () => read('listWarehouse').contributionBalance;

// The repeated body has to bring back the stored answer. Another name under the same id is refused
// with 39010, and an id that begins with the label of another operation fails the check of the
// fields with 400.
test('a request id is carried out once, and stands for one content', () => {
  const body = { name: '云中阁', desp: '', requestId: idOf('create') };
  const first = client.ask('clan.createClan', body);
  expect(first.data.gold).toBe(client.player.player.gold);
  expect(client.ask('clan.createClan', body)).toEqual(first);
  expect(client.ask('clan.createClan', { ...body, name: '山中阁' }).code).toBe(39010);
  expect(client.ask('clan.createClan', { ...body, requestId: 'clan-join-1798761600000-1' }).code).toBe(400);
});

// clan-2 opens with ten members of ten, and there is no clan-9. Of the names, the first weighs 5
// and fails only for its space, the second weighs 2 and is too light, and the third weighs 18
// where 16 is the most. The description is one sign too long.
test.each([
  ['joinClan', 'join', { clanId: 'clan-2' }, 39005],
  ['joinClan', 'join', { clanId: 'clan-9' }, 39003],
  ['createClan', 'create', { name: '一 二', desp: '' }, 39007],
  ['createClan', 'create', { name: '一', desp: '' }, 39007],
  ['createClan', 'create', { name: '九个字的名字太长了', desp: '' }, 39007],
  ['createClan', 'create', { name: '云中阁', desp: '长'.repeat(61) }, 39008],
  ['leaveClan', 'leave', {}, 39013],
])('%s as %s with %o is refused with %i', (name, label, body, code) => {
  expect(write(name, label, body).code).toBe(code);
});

test('only a role gives its rights, and who leaves has to rest', () => {
  join();
  const [{ playerId }] = read('getMembers').members;
  const manage = (name: string, label: string, targetPlayerId: string) => write(name, label, { targetPlayerId }).code;
  expect(manage('banishMember', 'banish', playerId)).toBe(39014);
  changeRole(client.player, ClanRole.LEADER, client.server);
  // clan-1 opens with rival-4 and rival-6 as elders and rival-9 as a plain member, so the demotion
  // has an elder to work on.
  expect(manage('promoteMember', 'promote', 'rival-9')).toBe(39066);
  expect(manage('demoteMember', 'demote', 'rival-4')).toBeUndefined();
  expect(write('leaveClan', 'leave').code).toBe(39029);
  expect(write('dissolveClan', 'dissolve').code).toBe(39067);
  // Handing over the lead is what opens the way out: the same leaveClan was refused with 39029 two
  // steps before.
  expect(manage('transferLeader', 'transfer', 'rival-4')).toBeUndefined();
  expect(write('leaveClan', 'leave').data.membership).toEqual({ joined: false });
  // The remaining time is rounded up, so it still reads 86400 seconds if a moment passes between
  // leaving and joining.
  expect(join()).toMatchObject({ code: 39012, data: { remainingSeconds: 24 * 3600 } });
});

test('goods change hands for contribution, and neither is made or lost', () => {
  // Cuts the player's own bag down to nothing, so that the amounts counted below come from this
  // test alone.
  bagOf(client.player).length = 0;
  join();
  const start = balance();
  const [stock] = read('listWarehouse').items;
  const { itemId, quality, unitPrice } = stock;
  const bought = write('redeemWarehouseItem', 'redeem-item', { itemId, quality, quantity: 2 }).data;
  expect([balance(), bought.remainingStockQuantity]).toEqual([start - 2 * unitPrice, stock.quantity - 2]);
  expect(ownedOf(client.player, stock)).toBe(2);

  // Quality is enough to find the item, as the bag holds nothing but the two units just redeemed.
  const candidate = read('listWarehouseTributeCandidates').items.find((one: typeof stock) => one.quality === quality);
  write('tributeWarehouseItem', 'tribute-item', { playerItemId: candidate.playerItemId, quantity: 2 });
  expect(ownedOf(client.player, stock)).toBe(0);
  // Nobody buys his own.
  const shelf = read('listWarehouse').items.find(
    (one: typeof stock) => one.itemId === itemId && one.quality === quality,
  );
  // With 10 in stock at the start, the shelf shows 10 again, but only 8 for this player.
  expect([shelf.quantity, shelf.redeemableQuantity]).toEqual([stock.quantity, stock.quantity - 2]);

  changeRole(client.player, ClanRole.ELDER, client.server);
  const refunds = read('listWarehouseRefundItems').items;
  const { snapshotVersion } = refunds.find((one: typeof stock) => one.itemId === itemId && one.quality === quality);
  // A wrong snapshot version is refused and must leave the tribute in place, since the next call
  // takes both units back.
  expect(write('refundWarehouseItem', 'refund-item', { itemId, quality, snapshotVersion: '0' }).code).toBe(39034);
  write('refundWarehouseItem', 'refund-item', { itemId, quality, snapshotVersion });
  expect(ownedOf(client.player, stock)).toBe(2);
});

test('a task is paid when it is published, and done once', () => {
  bagOf(client.player).length = 0;
  join();
  const start = balance();
  const wish = { type: 'herb', targetKey: 'herb-705101', quality: 4, quantity: 1, rewardContribution: 100 };
  write('publishClanTask', 'task-publish', wish);
  // The entries are evaluated from left to right: the balance is read after the first publishing
  // and before the second one is refused.
  expect([balance(), write('publishClanTask', 'task-publish', wish).code]).toEqual([start - 100, 39052]);

  const task = read('listClanTasks').tasks.find(
    ({ publisherName }: { publisherName: string }) => publisherName !== '云中客',
  );
  const fulfill = (expectedVersion: number) =>
    write('fulfillClanTask', 'task-fulfill', { taskId: task.taskId, expectedVersion }).code;
  // The wrong version is reported first; with the right one it is the empty bag that stands in the
  // way.
  expect([fulfill(7), fulfill(task.taskVersion)]).toEqual([39049, 39050]);
  putIntoBag(client.player, task.itemId, task.quantity, task.quality);
  // The bag gets exactly what the task wants. The second try meets a task that is already done.
  expect([fulfill(task.taskVersion), fulfill(task.taskVersion)]).toEqual([undefined, 39047]);
  expect(balance()).toBe(start - 100 + task.rewardContribution);
});

test('special offers wait for a day in the clan, and rest for a week', () => {
  join();
  // Enough contribution that the price cannot be the reason for a refusal. The player has a clan
  // here because join ran first.
  clanOf(client.player)!.balances[client.player.id] = 1e6;
  const buy = () => {
    // The shop is read anew for every purchase, so the version sent is the current one.
    const { productKey, channel, version } = read('getClanShop').specialItems[0];
    return write('buyClanShopItem', 'shop-buy', { productKey, channel, version, quantity: 1 }).code;
  };
  expect(buy()).toBe(39043);
  client.server.passTime(25 * 3600);
  expect([buy(), buy()]).toEqual([undefined, 39044]);
  const { events } = read('listEvents', { cursor: '', limit: 50 });
  // The journal has the latest event first. The purchase waits for a decision, which the player
  // cannot make as a plain member.
  expect(events[0]).toMatchObject({
    messageCode: 'clanEventSpecialPurchase',
    review: { status: 'PENDING', canReview: false },
  });
});

test('the others live on: they join, trade and want things', () => {
  write('createClan', 'create', { name: '云中阁', desp: '' });
  client.server.passTime(6 * 3600);
  // A founded clan begins with its leader alone, so the others must have come in during the six
  // hours.
  expect(read('getMembers').members.length).toBeGreaterThan(3);
  expect(read('listWarehouse').items.length + read('listClanTasks').tasks.length).toBeGreaterThan(3);
  const codes = read('listEvents', { cursor: '', limit: 50 }).events.map(
    ({ messageCode }: { messageCode: string }) => messageCode,
  );
  expect(codes).toContain('clanEventMemberJoined');
});
