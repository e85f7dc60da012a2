/*
 * Connects the clan requests with the game's clan functions. Questions go through route, most of
 * them by way of ask, and put their answer under data; most changes go through clanWrite, which is
 * given an action name, the field checks and a handler that returns the bare result. The small
 * builders at the top hold what several requests share, so that the table below stays one entry
 * per request. For the trial, the client carries an attempt token from one request to the next,
 * and attemptRoute demands it each time. Many answers end with the player's own membership, read
 * after the work is done so that it shows the new standing.
 */
import { ClanEventReviewDecision } from '#consts/ClanEventReviewDecision';
import { describeClan, entryState, found, join, membershipOf } from '#standin/server/game/clan/clans';
import { clanWrite } from '#standin/server/game/clan/clanWrite';
import { listEvents, record, reviewEvent } from '#standin/server/game/clan/events';
import { live } from '#standin/server/game/clan/life';
import { borrow, listShareable, listShared, recycle, share } from '#standin/server/game/clan/martial';
import { dissolveOwn, listMembers, manage, quit } from '#standin/server/game/clan/members';
import { buy, openShop } from '#standin/server/game/clan/shop';
import { closeTask, fulfill, listTasks, publish } from '#standin/server/game/clan/tasks';
import { describeFormation, describeTree, waterTree } from '#standin/server/game/clan/tree';
import {
  begin,
  cancel,
  claim,
  describeLobby,
  prepare,
  type Report,
  report,
  skip,
  statusOf,
} from '#standin/server/game/clan/trial';
import {
  grant,
  listCandidates,
  listRefunds,
  listStock,
  redeem,
  refund,
  tribute,
} from '#standin/server/game/clan/warehouse';
import type { Player } from '#standin/server/Player';
import { anyText, type Check, flag, listOf, oneOf, route, text, whole } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';

/**
 * Field of the four requests by which one member acts on another; manageRoute passes its value to
 * manage.
 */
const target = { targetPlayerId: text };

/**
 * The action serves twice, as the name given to clanWrite and as the instruction to manage. Its
 * type is taken from the second parameter of manage, so an action that manage does not accept
 * fails to compile.
 */
const manageRoute = (action: Parameters<typeof manage>[1]) =>
  clanWrite(action, target, (player, { targetPlayerId }) => {
    // Has to run before membershipOf: a transfer of the lead, for one, can alter the caller's own
    // standing. The answer holds the membership of the caller, not of the target.
    manage(player, action, targetPlayerId);
    return { membership: membershipOf(player) };
  });

/**
 * Accepts 1 and above, and turns down 0 and negative numbers. The test with whole comes first
 * because it narrows the unknown value to a number, without which the comparison would not
 * compile. Used for quantities, qualities and most version numbers.
 */
const some = (value: unknown): value is number => whole(value) && value > 0;

/** A question of a member: what has happened meanwhile comes first. */
const ask = (tell: (player: Player) => object) =>
  route({}, (player) => {
    live(player);
    // membershipOf is evaluated after tell, so it shows anything that tell has changed. Being
    // written last, it would also replace a membership field that tell returned itself.
    return { data: { ...tell(player), membership: membershipOf(player) } };
  });

/**
 * Serves borrowing and recycling alike. Whatever act returns is dropped and the data stay empty,
 * so act can report a failure only by throwing.
 */
const listingRoute = (act: (player: Player, id: string) => void) =>
  route({ listingId: text }, (player, { listingId }) => {
    act(player, listingId);
    return { data: {} };
  });

/**
 * Checkpoint and finish send the same fields, and attemptRoute adds the attempt token to them.
 * Both end in report; only its last argument differs, false for a checkpoint and true for the end
 * of the attempt.
 */
const reportFields = { seq: whole, damage: whole, clientElapsedMs: whole, leaderHp: whole, retries: whole };

/** What the trial's battle reports, with the token of the attempt. */
const attemptRoute = <Fields extends Record<string, Check<unknown>>>(
  fields: Fields,
  serve: (body: Report, player: Player) => object,
) => route({ attemptToken: text, ...fields }, (player, body) => ({ data: serve(body as unknown as Report, player) }));

/**
 * Fulfilling and closing a task both name the version the client last saw, which must be at least
 * 1 because the check is some. The comparison with the task's real version is left to fulfill and
 * closeTask.
 */
const taskFields = { taskId: text, expectedVersion: some };

/**
 * Entries built with ask need no fields from the client. Where a handler spreads a result and then
 * adds membership, as the task requests do, the spread call runs first, so the membership is the
 * one after the change. getEntryState and refreshList give the same answer.
 */
export const routes: Routes = {
  'clan.clanHandler.getEntryState': route({}, (player) => ({ data: entryState(player) })),
  'clan.clanHandler.refreshList': route({}, (player) => ({ data: entryState(player) })),
  'clan.clanHandler.joinClan': clanWrite('join', { clanId: text }, (player, { clanId }) => {
    // Joining comes first because it yields the clan that the event is written to; if join throws,
    // no MemberJoined event is recorded.
    const clan = join(player, clanId);
    record(clan, player.id, 'MemberJoined');
    // Both parts are read after the join and its event, so the client can replace what it showed
    // before.
    return { clan: describeClan(clan), membership: membershipOf(player) };
  }),
  'clan.clanHandler.createClan': clanWrite('create', { name: anyText, desp: anyText }, (player, { name, desp }) => {
    // As with joining, the event needs the clan that this call returns, so a founding that throws
    // leaves no ClanCreated event behind.
    const clan = found(player, name, desp);
    record(clan, player.id, 'ClanCreated');
    // Unlike joinClan, this answer carries the gold too. It is read after found has run, so it is
    // the balance as the founding left it.
    return { clan: describeClan(clan), membership: membershipOf(player), gold: player.player.gold };
  }),

  // ---- The hall
  'clan.clanHandler.getMembers': ask((player) => ({ members: listMembers(player) })),
  'clan.clanHandler.banishMember': manageRoute('banish'),
  'clan.clanHandler.promoteMember': manageRoute('promote'),
  'clan.clanHandler.demoteMember': manageRoute('demote'),
  'clan.clanHandler.transferLeader': manageRoute('transfer'),
  'clan.clanHandler.leaveClan': clanWrite('leave', {}, (player, _, server) => quit(player, server)),
  'clan.clanHandler.dissolveClan': clanWrite('dissolve', {}, (player, _, server) => dissolveOwn(player, server)),
  'clan.clanHandler.listEvents': route({ cursor: anyText, limit: whole }, (player, { cursor, limit }) => ({
    data: { ...listEvents(player, cursor, limit), membership: membershipOf(player) },
  })),
  'clan.clanHandler.reviewEvent': clanWrite(
    'review-event',
    { eventId: text, decision: oneOf(...Object.values(ClanEventReviewDecision)), expectedReviewVersion: whole },
    (player, { eventId, decision, expectedReviewVersion }) => {
      // The decision has already been limited to the values of ClanEventReviewDecision. The
      // expected version is passed on for reviewEvent to judge, and the empty answer means only
      // that it did not throw.
      reviewEvent(player, eventId, decision, expectedReviewVersion);
      return {};
    },
  ),

  // ---- Warehouse
  'clan.clanHandler.listWarehouse': ask(listStock),
  'clan.clanHandler.redeemWarehouseItem': clanWrite(
    'redeem-item',
    { itemId: text, quality: some, quantity: some },
    (player, { itemId, quality, quantity }) => redeem(player, itemId, quality, quantity),
  ),
  'clan.clanHandler.listWarehouseTributeCandidates': ask(listCandidates),
  'clan.clanHandler.tributeWarehouseItem': clanWrite(
    'tribute-item',
    { playerItemId: text, quantity: some },
    (player, { playerItemId, quantity }) => tribute(player, playerItemId, quantity),
  ),
  'clan.clanHandler.listWarehouseRefundItems': ask(listRefunds),
  'clan.clanHandler.refundWarehouseItem': clanWrite(
    'refund-item',
    { itemId: text, quality: some, snapshotVersion: text },
    (player, { itemId, quality, snapshotVersion }) => {
      // snapshotVersion is a text here, whereas the versions for grants and tasks are numbers
      // above zero; the two kinds cannot stand in for each other.
      refund(player, itemId, quality, snapshotVersion);
      return {};
    },
  ),
  'clan.clanHandler.grantWarehouseItem': clanWrite(
    'grant-item',
    { stockId: text, targetPlayerId: text, quantity: some, expectedVersion: some },
    (player, { stockId, targetPlayerId, quantity, expectedVersion }) =>
      grant(player, stockId, targetPlayerId, quantity, expectedVersion),
  ),

  // ---- Shop and tasks
  'clan.clanHandler.getClanShop': ask(openShop),
  'clan.clanHandler.buyClanShopItem': clanWrite(
    'shop-buy',
    { productKey: text, channel: oneOf('material', 'pill', 'special'), version: text, quantity: some },
    (player, { productKey, version, quantity }) => buy(player, productKey, version, quantity),
  ),
  'clan.clanHandler.listClanTasks': ask(listTasks),
  'clan.clanHandler.publishClanTask': clanWrite(
    'task-publish',
    { type: oneOf('herb', 'pill'), targetKey: text, quality: oneOf(3, 4), quantity: some, rewardContribution: some },
    (player, wish) => ({ ...publish(player, wish), membership: membershipOf(player) }),
  ),
  'clan.clanHandler.fulfillClanTask': clanWrite('task-fulfill', taskFields, (player, { taskId, expectedVersion }) => ({
    ...fulfill(player, taskId, expectedVersion),
    membership: membershipOf(player),
  })),
  'clan.clanHandler.closeClanTask': clanWrite('task-close', taskFields, (player, { taskId, expectedVersion }) => ({
    ...closeTask(player, taskId, expectedVersion),
    membership: membershipOf(player),
  })),

  // ---- Tree and formation
  'clan.clanHandler.getTreeState': ask(describeTree),
  'clan.clanHandler.waterTree': clanWrite('tree-water', {}, waterTree),
  'clan.clanHandler.getFormationState': ask(describeFormation),

  // ---- Arena
  'clan.clanHandler.listMartialPartners': route({ type: anyText, mine: flag }, (player, { type, mine }) => ({
    data: listShared(player, type, mine),
  })),
  'clan.clanHandler.listShareCandidates': route({ type: anyText }, (player, { type }) => ({
    data: listShareable(player, type),
  })),
  'clan.clanHandler.borrowMartialPartner': listingRoute(borrow),
  'clan.clanHandler.recycleMartialPartner': listingRoute(recycle),
  'clan.clanHandler.shareMartialPartners': route({ charIds: listOf(text) }, (player, { charIds }) => {
    // The ids go over in one call, so share alone decides what happens to a list in which only
    // some of them fit.
    share(player, charIds);
    return { data: {} };
  }),

  // ---- Trial
  'clan.clanHandler.getClanBeastLobby': ask(describeLobby),
  'clan.clanHandler.prepareClanBeastAttempt': clanWrite('beast-prepare', {}, prepare),
  'clan.clanHandler.readyClanBeastAttempt': attemptRoute({}, ({ attemptToken }, player) => begin(player, attemptToken)),
  'clan.clanHandler.reportClanBeastCheckpoint': attemptRoute(reportFields, (body, player) =>
    report(player, body, false),
  ),
  'clan.clanHandler.finishClanBeastAttempt': attemptRoute(reportFields, (body, player) => report(player, body, true)),
  'clan.clanHandler.skipClanBeastAttempt': attemptRoute({ retries: whole }, ({ attemptToken }, player) =>
    skip(player, attemptToken),
  ),
  'clan.clanHandler.getClanBeastAttemptStatus': attemptRoute({ retries: whole }, ({ attemptToken }, player) =>
    statusOf(player, attemptToken),
  ),
  'clan.clanHandler.cancelClanBeastAttempt': clanWrite(
    'beast-load-cancel',
    { attemptToken: text },
    (player, { attemptToken }) => cancel(player, attemptToken),
  ),
  'clan.clanHandler.claimClanBeastReward': clanWrite('beast-claim', { grantId: text }, (player, { grantId }) =>
    claim(player, grantId),
  ),
};
