/*
 * Runs the clan's board of wanted goods, where one member offers contribution and another
 * delivers. A player's reward is taken from his balance when he publishes, stays with the task,
 * and goes to whoever delivers or back to him if the task is closed or expires. Nothing watches
 * the clock: openTasks removes expired tasks whenever the board is read, so the other functions go
 * through it before they count or search. actAsMember plays the part of the other members.
 */
import { EntityType } from '#consts/EntityType';
import { clock } from '#standin/server/clock';
import {
  balanceOf,
  type Clan,
  changeBalance,
  describePerson,
  HOUR_MS,
  requireClan,
  requireOfficer,
} from '#standin/server/game/clan/clans';
import { record } from '#standin/server/game/clan/events';
import {
  type Good,
  giveGood,
  goodsOf,
  isSame,
  ownedOf,
  pillOf,
  priceOf,
  takeGood,
} from '#standin/server/game/clan/goods';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

const [TOO_DEAR, GONE, CHANGED, NO_GOODS, OWN, ACTIVE, LIMIT, NO_TARGET] = [
  39036, 39047, 39049, 39050, 39051, 39052, 39053, 39054,
];
const MOST = 8;
/** The others leave some room to the player. */
const MOST_OF_OTHERS = 6;
const MOST_QUANTITY = 99;
const TERM_HOURS = 72;

interface ClanTask extends Good {
  taskId: string;
  /**
   * Has to come back from the client together with the id; find refuses a task whose version
   * differs.
   */
  taskVersion: number;
  quantity: number;
  rewardContribution: number;
  publisher: string;
  /**
   * When it was put up; the term of 72 hours runs from here.
   */
  at: number;
}

interface Target {
  type: string;
  targetKey: string;
  /** By quality, 3 and 4. */
  ids: Record<number, string>;
}

const { HERB, PILL } = EntityType;
/**
 * The order matters, since tasks of the others are picked by index: herbs take 0 to 6, pills 7 to
 * 10. A herb has the same id in both qualities, a pill gets one for each from pillOf.
 */
const targets: Target[] = [
  ...[1, 2, 3, 5, 8, 13, 21].map((index) => {
    const id = String(705100 + index);
    return { type: HERB as string, targetKey: `herb-${id}`, ids: { 3: id, 4: id } };
  }),
  ...[0, 1, 2, 3].map((kind) => {
    return { type: PILL as string, targetKey: `pill-${kind}`, ids: { 3: pillOf(kind, 3), 4: pillOf(kind, 4) } };
  }),
];

let lastId = 0;

/** The board of the clan; its members have put up something already. */
const boardOf = stateOf((clan: Clan): { tasks: ClanTask[] } => {
  const publishers = clan.members.map(({ id }) => id).filter((id) => id.startsWith('rival-'));
  // Up to three publishers take the targets 0, 4 and 8, which are herb-705101, herb-705108 and
  // pill-1, and want 2, 3 and 4 pieces.
  const tasks = publishers.slice(0, 3).map((publisher, index) => create(publisher, targets[index * 4], 3, 2 + index));
  return { tasks };
});

function create(
  publisher: string,
  { type, ids }: Target,
  quality: number,
  quantity: number,
  reward?: number,
): ClanTask {
  const good = { type, itemId: ids[quality], quality };
  // Without a given reward it is a fifth above the price: 3 pieces at 10 bring 36. A given reward
  // of 0 would be kept, as ?? replaces just null and undefined.
  const rewardContribution = reward ?? Math.round(priceOf(good) * quantity * 1.2);
  // One counter for all clans, so ids don't repeat between boards.
  const taskId = `task-${++lastId}`;
  return { ...good, taskId, taskVersion: 1, quantity, rewardContribution, publisher, at: clock.now() };
}

const paramsOf = ({ type, itemId, quality, quantity, rewardContribution }: ClanTask) => ({
  ...{ itemType: type, itemId, quality, quantity, contribution: rewardContribution },
});

function close(clan: Clan, task: ClanTask): void {
  const board = boardOf(clan);
  // Puts a new array in place, so a list fetched before still contains the closed task. Read the
  // board again after closing.
  board.tasks = board.tasks.filter((one) => one !== task);
}

/** What nobody has done in time is given up, and the reward goes back. */
function openTasks(clan: Clan): ClanTask[] {
  const term = clock.now() - TERM_HOURS * HOUR_MS;
  // A task exactly 72 hours old stays open. filter gives a list of its own, so closing tasks
  // inside the loop skips none.
  for (const task of boardOf(clan).tasks.filter(({ at }) => at < term)) {
    close(clan, task);
    changeBalance(clan, task.publisher, task.rewardContribution);
    record(clan, task.publisher, 'TaskRefunded', paramsOf(task));
  }
  return boardOf(clan).tasks;
}

function whyNot(player: Player, clan: Clan): 'PLAYER_ACTIVE' | 'CLAN_LIMIT' | undefined {
  // His own open task is reported first, even when the board is full as well.
  const tasks = openTasks(clan);
  if (tasks.some(({ publisher }) => publisher === player.id)) return 'PLAYER_ACTIVE';
  return tasks.length >= MOST ? 'CLAN_LIMIT' : undefined;
}

export function listTasks(player: Player): object {
  const { clan, self } = requireClan(player);
  const describeTarget = ({ type, targetKey, ids }: Target, order: number) => ({
    ...{ type, targetKey, order, itemId: ids[3], quality3ItemId: ids[3], quality4ItemId: ids[4] },
  });
  // Has to come before the balance is read: it clears expired tasks, and a refund may raise the
  // player's contribution.
  const publishDisabledReason = whyNot(player, clan);
  return {
    contributionBalance: balanceOf(clan, self),
    tasks: openTasks(clan).map(({ publisher, at, ...task }) => {
      const { playerName, leaderItemId, leaderLv } = describePerson(player, publisher);
      return {
        ...task,
        ...{ publisherName: playerName, publisherHead: leaderItemId, publisherLv: leaderLv },
        canFulfill: publisher !== player.id && ownedOf(player, task) >= task.quantity,
      };
    }),
    canPublish: !publishDisabledReason,
    publishDisabledReason,
    maxQuantity: MOST_QUANTITY,
    materialItems: targets.filter(({ type }) => type === HERB).map(describeTarget),
    pillItems: targets.filter(({ type }) => type === PILL).map(describeTarget),
  };
}

export interface Wish {
  targetKey: string;
  quality: number;
  quantity: number;
  rewardContribution: number;
}

export function publish(player: Player, { targetKey, quality, quantity, rewardContribution }: Wish): object {
  const { clan, self } = requireClan(player);
  // Also pays back his own expired task, so that reward can already be spent on the new one.
  const reason = whyNot(player, clan);
  if (reason) throw new Refusal(reason === 'PLAYER_ACTIVE' ? ACTIVE : LIMIT);
  const target = targets.find((one) => one.targetKey === targetKey);
  if (!target || quantity > MOST_QUANTITY) throw new Refusal(NO_TARGET);
  if (balanceOf(clan, self) < rewardContribution) throw new Refusal(TOO_DEAR);
  // Set aside at once, so the same contribution can't back anything else: a balance of 500 with a
  // reward of 120 leaves 380.
  changeBalance(clan, player.id, -rewardContribution);
  const task = create(player.id, target, quality, quantity, rewardContribution);
  // The player's task goes to the top, those of the others to the end.
  boardOf(clan).tasks.unshift(task);
  record(clan, player.id, 'TaskPublished', paramsOf(task));
  return { contributionBalance: balanceOf(clan, self) };
}

function find(clan: Clan, id: string, version: number): ClanTask {
  // An expired task is refunded by this very call and then refused as GONE.
  const task = openTasks(clan).find(({ taskId }) => taskId === id);
  if (!task) throw new Refusal(GONE);
  if (task.taskVersion !== version) throw new Refusal(CHANGED);
  return task;
}

export function fulfill(player: Player, taskId: string, version: number): object {
  const { clan, self } = requireClan(player);
  const task = find(clan, taskId, version);
  if (task.publisher === player.id) throw new Refusal(OWN);
  const good = goodsOf(player).find((one) => isSame(one, task) && one.quantity >= task.quantity);
  if (!good) throw new Refusal(NO_GOODS);
  takeGood(player, good.playerItemId, task.quantity);
  // No balance of the publisher is touched here; the reward was fixed when the task was made.
  changeBalance(clan, player.id, task.rewardContribution);
  close(clan, task);
  record(clan, player.id, 'TaskFulfilled', paramsOf(task));
  return { taskId, contributionBalance: balanceOf(clan, self) };
}

export function closeTask(player: Player, taskId: string, version: number): object {
  const { clan } = requireOfficer(player);
  const task = find(clan, taskId, version);
  close(clan, task);
  // The reward returns to the publisher, not to the officer who closes the task.
  changeBalance(clan, task.publisher, task.rewardContribution);
  const { playerName } = describePerson(player, task.publisher);
  record(clan, player.id, 'TaskRefundedManual', { ...paramsOf(task), publisherName: playerName });
  return {
    taskId,
    publisherPlayerId: task.publisher,
    publisherContributionBalance: balanceOf(clan, { id: task.publisher }),
  };
}

/** A member wants something, or brings the player what he has asked for. */
export function actAsMember(player: Player, clan: Clan, member: string, turn: number): void {
  // The player's wish comes before any new task and is met in full in one turn. There is at most
  // one, as publish refuses a second.
  const own = openTasks(clan).find(({ publisher }) => publisher === player.id);
  if (own) {
    close(clan, own);
    giveGood(player, own, own.quantity);
    changeBalance(clan, member, own.rewardContribution);
    record(clan, member, 'TaskFulfilled', paramsOf(own));
  } else if (openTasks(clan).length < MOST_OF_OTHERS) {
    // Turn 9 asks for pill-2 in quality 4, 5 pieces.
    const task = create(member, targets[turn % targets.length], 3 + (turn % 2), 1 + (turn % 5));
    boardOf(clan).tasks.push(task);
    record(clan, member, 'TaskPublished', paramsOf(task));
  }
}
