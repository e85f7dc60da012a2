/*
 * Fetches the task list, opens the window with it and claims rewards on the window's behalf. Lists
 * come from a load or along with the answer to a claim, and both end in the window's setTasks.
 * TASK_INIT has to come before TASK_BONUS, since claims are booked onto the userInfo it sets.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { TaskStyle } from '#consts/TaskStyle';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { readList } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { Freshness } from '#net/Freshness';
import { recount, takeRewards } from '#rules/balances';
import type { ListedTask } from '#social/task/messages';
import { TaskWin } from '#social/task/TaskWin';

const LIST = 'list';

/** The daily tasks. The server counts what the player does and pays for it. */
export class TaskController extends BaseController {
  private userInfo!: UserInfo;
  private readonly freshness = new Freshness();

  constructor() {
    super();
    this.addWindows([[ViewConst.Task, TaskWin]]);
    this.registerFunc(GameConst.TASK_INIT, this.init);
    // The window sends this message on opening. Nothing has to be done for it here.
    this.registerFunc(GameConst.TASK_INITED, () => {});
    this.registerFunc(GameConst.TASK_GET, this.refresh);
    this.registerFunc(GameConst.TASK_BONUS, this.claim);
  }

  private get win(): TaskWin | null {
    return App.ViewManager.getShown(ViewConst.Task);
  }

  private init(userInfo: UserInfo): void {
    this.userInfo = userInfo;
    const isWanted = App.ViewManager.want(ViewConst.Task);
    const show = (tasks: ListedTask[]) => isWanted() && App.ViewManager.openWin(ViewConst.Task, userInfo, tasks);
    this.load(TaskStyle.CYCLICAL, show);
  }

  private refresh(style: TaskStyle): void {
    // The window is looked up when the answer arrives. If it has been closed by then, the list is
    // dropped.
    this.load(style, (tasks) => this.win?.setTasks(tasks), true);
  }

  private load(style: TaskStyle, show: (tasks: ListedTask[]) => void, anew = false): void {
    const take = ({ tasks }: Answer) => show(readList<ListedTask>(tasks));
    this.ask('task.taskHandler.get', { style }, { show: take, anew });
  }

  private claim(id: string, style: TaskStyle): void {
    // The answer is booked onto the user who claimed, even if init has set another since.
    const { userInfo } = this;
    this.ask(
      'task.taskHandler.bonus',
      { id, style },
      {
        book: (answer) => takeRewards(userInfo, answer),
        recover: () => recount(this, userInfo),
        // The reward is shown for every answered claim, but its list is used only if freshness
        // takes it. Otherwise a new list is fetched, so that an older answer can't bring back a
        // state that is already past.
        show: (answer) => {
          this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_SHOW_BONUS, readList(answer.bonus));
          // Of two claims the one asked last knows of both.
          if (this.freshness.takes(LIST, answer)) this.win?.setTasks(readList<ListedTask>(answer.tasks));
          else this.refresh(style);
        },
        reload: () => this.refresh(style),
        end: () => this.win?.release(id),
      },
    );
  }
}
