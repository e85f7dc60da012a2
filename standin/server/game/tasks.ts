import { PropId } from '#consts/PropId';
import { TaskStyle } from '#consts/TaskStyle';
import { TaskType } from '#consts/TaskType';
import { toNumber } from '#rules/toNumber';
import { countToday } from '#standin/server/game/dailyTasks';
import { leaderOf } from '#standin/server/game/experience';
import { type Amount, give } from '#standin/server/game/stock';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import type { StandInServer } from '#standin/server/StandInServer';
import { stateOf } from '#standin/server/stateOf';

type Task = [type: TaskType, val: number, souls: number, gold: number];

/** The tasks of the main road; each comes when the reward for the one before is fetched. */
const MAIN_TASKS: Task[] = [
  [TaskType.DEFEATENEMY, 10, 10, 500],
  [TaskType.LOTTERY, 5, 10, 800],
  [TaskType.LVUP, 3, 10, 1000],
  [TaskType.PASSLAYER, 2, 15, 1500],
  [TaskType.DEFEATENEMY, 60, 15, 2000],
  [TaskType.OCUPPYCITY, 1, 20, 3000],
  [TaskType.LVUP, 6, 20, 4000],
  [TaskType.LOTTERYLV, 2, 25, 5000],
  [TaskType.TOWNHALLLV, 2, 15, 5000],
  [TaskType.TOWERLV, 2, 15, 5000],
  [TaskType.ARENA, 1, 15, 6000],
];
/** After them these come again and again, each time half as long again. */
const ENDLESS_TASKS: Task[] = [
  [TaskType.DEFEATENEMY, 200, 30, 8000],
  [TaskType.PASSLAYER, 5, 30, 10000],
  [TaskType.LOTTERY, 50, 30, 8000],
];

/** `told` is the progress that the player knows of. */
const mainTaskOf = stateOf(() => ({ index: 0, done: 0, told: 0 }));

/** Where a task counts a level that the player has, not what he does. */
const reached: Partial<Record<TaskType, (player: Player) => number>> = {
  [TaskType.LVUP]: (player) => toNumber(leaderOf(player)?.lv),
  [TaskType.LOTTERYLV]: ({ resources }) => resources.lotteryLv,
  [TaskType.TOWNHALLLV]: (player) => buildingLv(player, 'townhall'),
  [TaskType.TOWERLV]: (player) => buildingLv(player, 'tower'),
};

function buildingLv({ building }: Player, type: string): number {
  return toNumber(building.find((one) => one.type === type)?.lv);
}

function present(player: Player): Task {
  const { index } = mainTaskOf(player);
  if (index < MAIN_TASKS.length) return MAIN_TASKS[index];
  const later = index - MAIN_TASKS.length;
  const [type, val, souls, gold] = ENDLESS_TASKS[later % ENDLESS_TASKS.length];
  const by = 1 + 0.5 * Math.floor(later / ENDLESS_TASKS.length);
  return [type, Math.round(val * by), souls, Math.round(gold * by)];
}

/** The task of the bar over the battle. */
export function mainTask(player: Player) {
  const { index, done } = mainTaskOf(player);
  const [type, val, souls, gold] = present(player);
  const curVal = Math.min(val, reached[type]?.(player) ?? done);
  const bonus: Amount[] = [
    { itemId: PropId.LOTTERY, val: souls, quality: 2 },
    { itemId: PropId.GOLD, val: gold, quality: 1 },
  ];
  const id = `main-${index}`;
  const isFinished = Number(curVal >= val);
  return { id, taskId: id, type, style: TaskStyle.MAIN, val, curVal, isFinished, isBonus: 0, bonus };
}

export function fetchMainBonus(player: Player, id: string): Amount[] {
  const task = mainTask(player);
  if (task.id !== id || !task.isFinished) throw new Refusal(21001);
  Object.assign(mainTaskOf(player), { index: mainTaskOf(player).index + 1, done: 0, told: 0 });
  return give(player, ...task.bonus);
}

/** Counts what the player has done, and tells him when that brings a task on. */
export function promote(player: Player, type: TaskType, server: StandInServer, val = 1): void {
  countToday(player, type, server, val);
  const state = mainTaskOf(player);
  if (present(player)[0] !== type) return;
  state.done += val;
  const { taskId, val: goal, curVal, isFinished } = mainTask(player);
  if (curVal === state.told) return;
  state.told = curVal;
  server.push(player, isFinished ? 'onTaskFinish' : 'onTask', { taskId, val: goal, curVal });
}
