/*
 * Lists the tasks with their progress and rewards, and offers on each row either to claim the
 * reward or to go where the task is done. The rows are drawn from the tasks last set and from the
 * ids being claimed, so a change of either needs setTasks to be seen. A claim disables its button
 * until release is called with the same id.
 */
import { HostWin } from '#common/HostWin';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import type { TaskStyle } from '#consts/TaskStyle';
import { shortNumber } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import { App } from '#framework/App';
import { readList, readText } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { toNumber } from '#rules/toNumber';
import { unpackReward } from '#rules/unpackReward';
import { destinations } from '#social/task/destinations';
import type { ListedTask } from '#social/task/messages';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

type Row = ComponentMap['cmpTaskItem'];

const REWARD_PITCH = 76;

/** The tasks of the day: how far each one is, what it brings, and the way to where it is done. */
export class TaskWin extends HostWin {
  declare protected _view: ComponentMap['cmpTask'];
  private tasks: ListedTask[] = [];
  /** Those whose reward has been asked for. */
  private readonly claimed = new Set<string>();

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpTask');
    this._view.get('txtTitle').text = this.getGameUI('task', 'txtTitle');
  }

  override open(key: number, _userInfo: UserInfo, tasks: ListedTask[]): void {
    super.open(key);
    // Before the rows are drawn, as an id left from the last time would disable its button.
    this.claimed.clear();
    this.setTasks(tasks);
    this._view.get('listTask').scrollTo(0);
    this.applyFunc(GameConst.TASK_INITED);
    this.showWin();
  }

  override close(...args: unknown[]): void {
    super.close(...args);
    this.applyControllerFunc(ControllerConst.Home, GameConst.COMMON_TASK_STATUS);
  }

  setTasks(tasks: ListedTask[]): void {
    this.tasks = tasks;
    this._view.get('cmpNull').visible = !tasks.length;
    this._view.get('listTask').showRows('cmpTaskItem', tasks, (row, task) => this.renderTask(row, task));
  }

  /** The server has answered, or won't. */
  release(id: string): void {
    this.claimed.delete(id);
    // Draws the same tasks again, since the button is enabled only by a render.
    this.setTasks(this.tasks);
  }

  private renderTask(row: Row, { id, type, style, val, curVal, isFinished, isBonus, bonus }: ListedTask): void {
    // A taken reward outweighs the rest: isBonus 1 is over whatever isFinished says. With
    // isFinished 1 and isBonus 0 the reward can be claimed. Anything else is still open.
    const [goal, isReady, isOver] = [toNumber(val), isFinished === 1 && isBonus === 0, isBonus === 1];
    row.pages('state').selectedPage = isOver ? 'over' : isReady ? 'ready' : 'open';
    const name = this.getGameObj<string>(EntityType.TASK, readText(type));
    row.get('txtName').text = App.StringUtils.replaceParam(name, { val: goal });
    const bar = row.get('progCompletion');
    // The bar needs plain numbers, while its title shows the same two values shortened.
    Object.assign(bar, { max: goal, value: toNumber(curVal) });
    bar.pages('state').selectedPage = isFinished === 1 ? 'full' : 'open';
    bar.title = `${shortNumber(curVal)}/${shortNumber(goal)}`;
    this.renderRewards(row, bonus);

    // Undefined for a type without a destination. Its row then shows no button to go, even while
    // the task is open.
    const go = destinations[type];
    row.get('btnGet').visible = isReady;
    row.get('btnGet').enabled = !this.claimed.has(id);
    row.get('btnGet').onTap = () => this.claim(id, style);
    row.get('btnGo').visible = !isReady && !isOver && !!go;
    row.get('btnGo').onTap = () => {
      // The window is out of the way before the destination is called.
      this.hide();
      go?.(this);
    };
  }

  /** More than fit scroll sideways. */
  private renderRewards(row: Row, bonus: ListedTask['bonus']): void {
    const rewards = readList(bonus).map((reward) => {
      const { itemId, val } = unpackReward(reward);
      // A copy, so the task keeps its own amounts and a later render unpacks them afresh instead
      // of a shortened text.
      return { ...reward, itemId, val: shortNumber(val) };
    });
    const { scroll } = row.get('cmpBonus');
    UIUtils.showBonus(row.get('cmpBonus'), rewards);
    // Five rewards make 5 * 76 = 380 units. The width has to be set before refresh, which works
    // out from it how far the row scrolls.
    scroll.contentWidth = rewards.length * REWARD_PITCH;
    scroll.moveTo(0, 0);
    scroll.refresh();
  }

  private claim(id: string, style: TaskStyle): void {
    // Marked and drawn before the message goes out, so the button is disabled by the time the
    // claim is asked for.
    this.claimed.add(id);
    this.setTasks(this.tasks);
    this.applyFunc(GameConst.TASK_BONUS, id, style);
  }
}
