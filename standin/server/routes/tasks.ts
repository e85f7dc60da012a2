import { fetchMainBonus, mainTask } from '#standin/server/game/tasks';
import { route, text } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';

export const routes: Routes = {
  'task.taskHandler.main': route({}, (player) => ({ task: mainTask(player) })),
  'task.taskHandler.all': route({}, (player) => ({ tasks: [mainTask(player)] })),
  'task.taskHandler.bonusSpec': route({ id: text }, (player, { id }) => ({
    bonus: fetchMainBonus(player, id),
    task: mainTask(player),
  })),
};
