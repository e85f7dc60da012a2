/*
 * Keeps a player's daily tasks: what he has done, which tasks that completes and which rewards he
 * has fetched. Counts come in through countToday, dailyTasks reads them against the fixed task
 * table, and fetchDailyBonus pays out what that list shows as finished. They reach the state
 * through dayOf, which replaces the counts of an earlier day on the first call of a new one, so no
 * timer is needed.
 */
import { PropId } from '#consts/PropId';
import { TaskStyle } from '#consts/TaskStyle';
import { TaskType } from '#consts/TaskType';
import { today } from '#standin/server/clock';
import { type Amount, give } from '#standin/server/game/stock';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import type { StandInServer } from '#standin/server/StandInServer';
import { stateOf } from '#standin/server/stateOf';

type Gift = [itemId: string, val: number, quality: number];

const MONSTER_CORE = '703008';
const WATER = '703017';
const NOT_DONE = 21001;
const OUTDATED = 21002;

/**
 * The position of a row goes into the task's id, and countToday takes the first row of a type, so
 * each type should stay unique.
 */
const DAILY_TASKS: [type: TaskType, val: number, ...gifts: Gift[]][] = [
  [TaskType.LOGIN, 1, [PropId.DIAMOND, 20, 5], [WATER, 5, 2]],
  [TaskType.DEFEATENEMY, 30, [PropId.GOLD, 5000, 3], [MONSTER_CORE, 3, 4]],
  [TaskType.LOTTERY, 3, [PropId.DIAMOND, 50, 5], [PropId.LOTTERY, 30, 4], [PropId.SPEEDUP, 2, 3]],
  [TaskType.PASSLAYER, 1, [PropId.GOLD, 8000, 3], [PropId.SPEEDUP, 1, 3]],
  [TaskType.ARENA, 3, [PropId.DIAMOND, 30, 5], [PropId.SHIELD, 1, 6], [PropId.WOOD_1000, 2, 3]],
  [TaskType.OCUPPYCITY, 1, [PropId.DIAMOND, 30, 5], [PropId.FOOD_1000, 2, 3]],
  [TaskType.SLOTPARTNER, 10, [PropId.DIAMOND, 40, 5]],
  [TaskType.STRENGTHPARTNER, 1, [PropId.GOLD, 6000, 3], [PropId.CREW, 1, 3]],
  [TaskType.STRENGTHSKILL, 1, [PropId.GOLD, 6000, 3], [PropId.MITHRIL_1000, 1, 5]],
  [TaskType.FRIENDVAL, 1, [PropId.TRUMPET, 1, 2]],
];

const stateOfDay = stateOf(() => newDay());

function newDay() {
  // The login task has a goal of 1, so it is finished as soon as the day's state exists.
  return { day: today(), done: { [TaskType.LOGIN]: 1 } as Partial<Record<TaskType, number>>, fetched: [] as string[] };
}

/** Each day begins anew. */
function dayOf(player: Player) {
  const state = stateOfDay(player);
  if (state.day !== today()) Object.assign(state, newDay());
  return state;
}

/** Those whose reward waits stand first, those that are over last. */
export function dailyTasks(player: Player) {
  const { day, done, fetched } = dayOf(player);
  const tasks = DAILY_TASKS.map(([type, val, ...gifts], index) => {
    const id = `${day}-${index}`;
    // The stored count may run past the goal; capped here, 34 defeated enemies show as 30 and
    // still equal it.
    const curVal = Math.min(val, done[type] ?? 0);
    const bonus: Amount[] = gifts.map(([itemId, amount, quality]) => ({ itemId, val: amount, quality }));
    const [isFinished, isBonus] = [Number(curVal === val), Number(fetched.includes(id))];
    return { id, taskId: id, type, style: TaskStyle.CYCLICAL, val, curVal, isFinished, isBonus, bonus };
  });
  return tasks.sort((a, b) => a.isBonus - b.isBonus || b.isFinished - a.isFinished);
}

export const waitingRewards = (player: Player): number =>
  dailyTasks(player).filter(({ isFinished, isBonus }) => isFinished && !isBonus).length;

export function fetchDailyBonus(player: Player, id: string): Amount[] {
  const task = dailyTasks(player).find((one) => one.id === id);
  // Ids carry the day, so one from yesterday finds no task here.
  if (!task) throw new Refusal(OUTDATED);
  if (!task.isFinished || task.isBonus) throw new Refusal(NOT_DONE);
  dayOf(player).fetched.push(id);
  return give(player, ...task.bonus);
}

/** Counts what the player has done today, and tells him when that ends a task. */
export function countToday(player: Player, type: TaskType, server: StandInServer, val: number): void {
  const { done } = dayOf(player);
  const goal = DAILY_TASKS.find(([counted]) => counted === type)?.[1];
  const former = done[type] ?? 0;
  done[type] = former + val;
  // Only the call that crosses the goal goes on: for a goal of 30, going from 28 to 31 notifies,
  // from 31 to 33 doesn't.
  if (!goal || former >= goal || former + val < goal) return;
  const { taskId } = dailyTasks(player).find((task) => task.type === type)!;
  server.push(player, 'onTaskFinish', { taskId, val: goal, curVal: goal });
}
