/*
 * Answers for two styles of task, the daily list and the single main task. The style in the
 * request decides which game module is asked, both for reading and for fetching a bonus. The bar
 * over the battle has its own routes, which deal with the main task only.
 */
import { TaskStyle } from '#consts/TaskStyle';
import { dailyTasks, fetchDailyBonus, waitingRewards } from '#standin/server/game/dailyTasks';
import { fetchMainBonus, mainTask } from '#standin/server/game/tasks';
import type { Player } from '#standin/server/Player';
import { oneOf, route, text } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';

const { CYCLICAL, MAIN } = TaskStyle;
/**
 * Other styles aren't accepted, so the handlers can treat whatever isn't CYCLICAL as MAIN.
 */
const ofStyle = { style: oneOf(CYCLICAL, MAIN) };

/**
 * The main task is wrapped in a list of one, so that both styles answer in the same shape.
 */
const tasksOf = (player: Player, style: TaskStyle): object[] =>
  style === CYCLICAL ? dailyTasks(player) : [mainTask(player)];

/**
 * Where an answer holds both a bonus and tasks, the bonus is written first: properties are
 * evaluated in order, so the tasks are read after the fetch.
 */
export const routes: Routes = {
  // ---- The one in the bar over the battle
  'task.taskHandler.main': route({}, (player) => ({ task: mainTask(player) })),
  'task.taskHandler.all': route({}, (player) => ({ tasks: [mainTask(player)] })),
  'task.taskHandler.bonusSpec': route({ id: text }, (player, { id }) => ({
    bonus: fetchMainBonus(player, id),
    task: mainTask(player),
  })),

  // ---- Lists
  'task.taskHandler.get': route(ofStyle, (player, { style }) => ({ tasks: tasksOf(player, style) })),
  'task.taskHandler.getUnfetched': route(ofStyle, (player, { style }) => ({
    val: style === CYCLICAL ? waitingRewards(player) : mainTask(player).isFinished,
  })),
  'task.taskHandler.bonus': route({ id: text, ...ofStyle }, (player, { id, style }) => ({
    bonus: style === CYCLICAL ? fetchDailyBonus(player, id) : fetchMainBonus(player, id),
    tasks: tasksOf(player, style),
  })),
};
