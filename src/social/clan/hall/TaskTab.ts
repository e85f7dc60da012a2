/*
 * Keeps the clan's tasks for one tab of the hall and draws each of them into a list cell. `enter`
 * asks for them through the function handed to the constructor, and `load` takes what comes back.
 * `isLoading` joins the two: while it is set, another `enter` sends nothing.
 */
import { GameConst } from '#consts/GameConst';
import { readText, readWhole } from '#model/readRecord';
import type { HallTab } from '#social/clan/hall/HallTab';
import { type ClanTask, showTask } from '#social/clan/task/tasks';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIComponent } from '#ui/UIComponent';

type Send = (message: number, ...args: unknown[]) => void;

/** What members want of one another; the officers may close it. */
export class TaskTab implements HallTab {
  isLoading = false;
  private tasks: ClanTask[] = [];

  constructor(private readonly send: Send) {}

  reset(): void {
    this.tasks = [];
    // Without this, a tab that was reset before its tasks came would never ask again.
    this.isLoading = false;
  }

  enter(): void {
    if (this.isLoading) return;
    this.isLoading = true;
    this.send(GameConst.CLAN_SHOW_HALL_TASKS);
  }

  load(tasks: ClanTask[]): void {
    this.tasks = [...tasks];
    this.isLoading = false;
  }

  remove(id: string): void {
    this.tasks = this.tasks.filter(({ taskId }) => readText(taskId) !== id);
  }

  count(): number {
    return this.tasks.length;
  }

  itemFor(): string {
    return 'cmpClanTaskItem4M';
  }

  render(index: number, cell: UIComponent): void {
    const row = cell as ComponentMap['cmpClanTaskItem4M'];
    const task = this.tasks[index];
    showTask(row, task);
    // The handler keeps the task itself, not its index, so a row that is removed meanwhile can't
    // turn the tap to another task.
    row.get('btnBack').onTap = () => {
      if (readText(task.taskId) && readWhole(task.taskVersion) > 0) this.send(GameConst.CLAN_CONFIRM_CLOSE_TASK, task);
    };
  }
}
