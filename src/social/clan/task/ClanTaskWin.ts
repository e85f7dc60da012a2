/*
 * Shows the clan's tasks as rows and passes the player's taps on under GameConst keys; no request
 * is sent from here. Its state is one TaskBoard: draw reads everything from it, and
 * applyFulfillment puts a copy in its place that lacks the finished task. Each offer button has a
 * disabled twin, and exactly one of the two is visible.
 */
import { GameConst } from '#consts/GameConst';
import { readList, readText } from '#model/readRecord';
import { FacilityWin } from '#social/clan/FacilityWin';
import { type ClanTask, showTask, type TaskBoard } from '#social/clan/task/tasks';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** The board: what members want, and what they give for it. */
export class ClanTaskWin extends FacilityWin<TaskBoard> {
  declare protected _view: ComponentMap['winClanTask'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('winClanTask');
    this._view.get('btnOffer').onTap = () => this.applyFunc(GameConst.CLAN_SHOW_SUBMIT_TASK, this.data);
  }

  override open(key: number, data: TaskBoard): void {
    super.open(key, data);
    this._view.get('listItems').scrollTo(0);
  }

  /** What was done is gone at once, before the news comes. */
  applyFulfillment({ taskId }: ClanTask): void {
    // Without a readable taskId each task stays. When 't1' is answered, a list of t1 and t2 keeps
    // t2.
    const isOpen = (task: ClanTask) => !readText(taskId) || readText(task.taskId) !== readText(taskId);
    this.setData({ ...this.data, tasks: readList(this.data.tasks).filter(isOpen) });
  }

  protected draw(): void {
    const { _view, data } = this;
    const tasks = readList(data.tasks);
    // A literal true is needed; 1 or 'yes' leaves the disabled button showing.
    const canPublish = data.canPublish === true;
    _view.get('btnOffer').visible = canPublish;
    _view.get('btnOfferD').visible = !canPublish;
    _view.get('listItems').showRows('cmpClanTaskItem', tasks, (row, task) => this.renderTask(row, task));
    _view.get('listItems').visible = tasks.length > 0;
    _view.get('cmpNull').visible = !tasks.length;
  }

  private renderTask(row: ComponentMap['cmpClanTaskItem'], task: ClanTask): void {
    showTask(row, task);
    const canFulfill = task.canFulfill === true;
    row.get('btnOffer').visible = canFulfill;
    row.get('btnOfferD').visible = !canFulfill;
    row.get('btnOffer').onTap = () => this.applyFunc(GameConst.CLAN_CONFIRM_TASK, task);
  }
}
