/*
 * Shows one task with its text, progress, reward and finish mark, and asks for the reward when a
 * finished one is tapped. The record that is handed in hangs on the nodes as their data, and a
 * small copy of its numbers serves to count enemies. Progress from any source passes through one
 * method, which cuts it to the goal and writes it back to both. The finish mark also decides
 * whether a tap counts, so it is state and not just decoration.
 */
import type { BaseCombatView } from '#battle/BaseCombatView';
import type { TaskRecord } from '#battle/BattleHud';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { TaskType } from '#consts/TaskType';
import { stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import { LangResService } from '#framework/LangResService';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { PACKAGE_ADDRESS } from '#ui/UIImage';

type ShownTask = Pick<TaskRecord, 'type' | 'taskId' | 'id' | 'val' | 'curVal'>;

const SLIDE_MS = 300;
const [REACHED, MISSING] = ['#009900', '#CC0000'];
/**
 * Copied wherever it is used, because showProgress() writes into the current task and would
 * otherwise change this constant.
 */
const noTask: ShownTask = { type: TaskType.LOGIN, taskId: '', id: '0', val: 0, curVal: 0 };

/** The one task that the player sees in battle. A tap on it, once it is done, fetches its reward. */
export class TaskBar {
  _curTask = { ...noTask };

  constructor(
    private readonly battle: BaseCombatView,
    private readonly bar: ComponentMap['taskBar'],
  ) {
    bar.onTap = () => this.getTaskBonus();
    this.item.get('imgTouch').onTap = () => this.getTaskBonus();
  }

  show(task?: TaskRecord | null): void {
    // All three nodes hold the same object, not copies: getTaskBonus() reads it from the bar,
    // promote() and showProgress() from the touch area. Whoever changes it on one changes it for
    // all.
    for (const part of [this.bar, this.item, this.item.get('imgTouch')]) part.data = task ?? null;
    if (!task) {
      this._curTask = { ...noTask };
      // The texts keep their last content; without data, taps and news from the server have no
      // effect.
      this.markFinished(false);
      return;
    }
    const { type, taskId, id, val, curVal, isFinished, isBonus, bonus } = task;
    this._curTask = { type, taskId, id, val, curVal };
    const text = LangResService.getGameObj<string>(EntityType.TASK, type);
    this.item.get('txtTask').text = App.StringUtils.replaceParam(text, { val });
    const reward = this.item.get('cmpReward1');
    const [first] = bonus ?? [];
    reward.get('loadIcon').src = first ? PACKAGE_ADDRESS + first.itemId : '';
    reward.get('txtVal').text = first ? ` X ${toNumber(first.val)}` : '';
    // A task that is finished but whose reward has been fetched gets no mark, so it can't be
    // tapped for it again.
    this.showProgress(curVal, val, toNumber(isFinished) === 1 && toNumber(isBonus) === 0);
  }

  showProgress(given: number, max: number, finished: boolean): void {
    const goal = toNumber(max);
    // 7 of 5 becomes 5. With a goal of 0 there is nothing to cut to, so the given number stays and
    // counts as reached.
    const current = goal > 0 ? Math.min(toNumber(given), goal) : toNumber(given);
    const color = current >= goal ? REACHED : MISSING;
    this.item.get('txtProg').text = `([color=${color}]${current}[/color]/${goal})`;
    this.markFinished(finished);
    // The next fallen enemy is counted from here, so news from the server and enemies add up in
    // one number.
    Object.assign(this._curTask, { curVal: current, val: goal });
    const task = this.item.get('imgTouch').data as TaskRecord | null;
    if (!task) return;
    // This is the caller's own record, so the progress is visible there too.
    Object.assign(task, { curVal: current, val: goal, isFinished: finished ? 1 : 0 });
    if (finished) task.isBonus = 0;
  }

  /** News from the server; those of another task don't matter here. */
  promote(taskId: string, max: number, current: number, finished = current >= max): void {
    const task = this.item.get('imgTouch').data as TaskRecord | null;
    if (task?.taskId === taskId) this.showProgress(Math.min(current, max), max, finished);
  }

  countEnemy(): void {
    const { type, curVal, val } = this._curTask;
    if (type !== TaskType.DEFEATENEMY) return;
    // 3 of 5 becomes 4, while 5 of 5 stays 5.
    const current = toNumber(curVal) + (toNumber(val) > toNumber(curVal) ? 1 : 0);
    this.showProgress(current, val, current >= toNumber(val));
  }

  slideIn(): void {
    // A bar that is already in its place isn't set in motion again.
    if (this.bar.x < 0) this.slideTo(0);
  }

  slideOut(): void {
    this.slideTo(-this.bar.width);
  }

  /**
   * Puts the bar back at once, so that a slide cut off halfway doesn't leave it outside at the
   * next opening.
   */
  close(): void {
    stopTweens(this.bar);
    this.bar.x = 0;
  }

  private getTaskBonus(): void {
    const task = this.bar.data as TaskRecord | null;
    if (!task || !this.bar.get('imgFinish').visible) return;
    // Hidden before the request goes out: a second tap, on the bar or on the touch area within it,
    // then ends at the check above.
    this.markFinished(false);
    this.battle.applyFunc(GameConst.COMMON_GET_TASK_BONUS, task.id);
    stopTweens(this.bar);
    tween(this.bar).to({ x: -this.item.width }, SLIDE_MS).to({ x: 0 }, SLIDE_MS);
  }

  private slideTo(x: number): void {
    // A slide that is still under way would pull the bar towards its old goal, so it ends first
    // and the new one starts from wherever the bar is.
    stopTweens(this.bar);
    tween(this.bar).to({ x }, SLIDE_MS);
  }

  private markFinished(finished: boolean): void {
    this.bar.get('imgFinish').visible = finished;
    this.item.get('imgShiny').visible = finished;
  }

  private get item(): ComponentMap['taskItem'] {
    return this.bar.get('cmpTaskItem');
  }
}
