/*
 * Runs everything that happens to a clan task between the windows and the server: publishing,
 * fulfilling and closing. Each of the three goes the same way: a registered function checks that
 * the matching window is open, asks a question with the values filled in, and on consent writes
 * the request. What the answer changes is shown at once, and then the list is fetched again, the
 * board's for publishing and fulfilling, the hall's for closing. A task is sent by its id and the
 * version the player has seen.
 */
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { LangResService } from '#framework/LangResService';
import { type Id, readText, readWhole } from '#model/readRecord';
import type { NumberLike } from '#rules/toNumber';
import type { ClanController } from '#social/clan/ClanController';
import { taskGoodsName } from '#social/clan/goods/goods';
import type { ClanHallWin } from '#social/clan/hall/ClanHallWin';
import type { ClanLoad } from '#social/clan/requests/ClanLoad';
import { ClanSubmitTaskWin } from '#social/clan/task/ClanSubmitTaskWin';
import { ClanTaskWin } from '#social/clan/task/ClanTaskWin';
import { type ClanTask, goodsOf, type TaskBoard, type TaskTarget } from '#social/clan/task/tasks';

/** What is published. */
export interface TaskWish {
  /**
   * These fields are the body of publishClanTask as it is sent, so a new field here also goes to
   * the server.
   */
  type: string;
  targetKey: string;
  quality: number;
  quantity: number;
  rewardContribution: number;
}

interface CloseResult {
  taskId?: Id;
  publisherPlayerId?: Id;
  publisherContributionBalance?: NumberLike;
}

const uiText = (key: string): string => LangResService.getGameUI('common', key);

/** What members do for one another: they publish tasks, others fulfil them, and the officers may close them. */
export class ClanTasks {
  /**
   * The one load behind the board. Publishing and fulfilling both renew it, so the window and the
   * writes share one source.
   */
  private readonly board: ClanLoad<TaskBoard>;

  constructor(private readonly clan: ClanController) {
    clan.addWindow(ViewConst.ClanTask, ClanTaskWin);
    clan.addWindow(ViewConst.ClanSubmitTask, ClanSubmitTaskWin);
    clan.addConfirmation(ViewConst.ClanTaskConfirm);
    clan.addConfirmation(ViewConst.ClanTaskPublishConfirm);
    clan.addConfirmation(ViewConst.ClanTaskCloseConfirm);
    this.board = clan.load('listClanTasks', { window: ViewConst.ClanTask });
    clan.registerFunc(GameConst.CLAN_SHOW_TASK, () => this.board.open());
    clan.registerFunc(GameConst.CLAN_REFRESH_TASK, () => this.board.refresh());
    // The functions are registered with this, since they are passed as bare methods and would lose
    // it otherwise.
    clan.registerFunc(GameConst.CLAN_CONFIRM_TASK, this.confirmTask, this);
    clan.registerFunc(GameConst.CLAN_FULFILL_TASK, this.fulfillTask, this);
    clan.registerFunc(GameConst.CLAN_SHOW_SUBMIT_TASK, this.showSubmitTask, this);
    clan.registerFunc(GameConst.CLAN_CONFIRM_PUBLISH_TASK, this.confirmPublishTask, this);
    clan.registerFunc(GameConst.CLAN_PUBLISH_TASK, this.publishTask, this);
    clan.registerFunc(GameConst.CLAN_CONFIRM_CLOSE_TASK, this.confirmCloseTask, this);
    clan.registerFunc(GameConst.CLAN_CLOSE_TASK, this.closeTask, this);
  }

  /** The button's title stands beside the question in the table. */
  private ask(key: number, question: string, params: object, run: () => void): void {
    // For 'clanTaskConfirm' the title is looked up under 'clanTaskConfirmTitle', so a new question
    // needs both entries.
    const text = App.StringUtils.replaceParam(uiText(question), params);
    this.clan.confirm(key, uiText(`${question}Title`), text, run);
  }

  // ---- Publishing

  private showSubmitTask(board: TaskBoard): void {
    if (board.canPublish === true && App.ViewManager.isShow(ViewConst.ClanTask))
      App.ViewManager.openWin(ViewConst.ClanSubmitTask, board);
  }

  private confirmPublishTask(target: TaskTarget, quality: number, count: number, reward: number): void {
    const targetKey = readText(target.targetKey);
    // Without a key the server couldn't be told which goods are meant, and without the form there
    // is nothing to confirm.
    if (!targetKey || !App.ViewManager.isShow(ViewConst.ClanSubmitTask)) return;
    // Both numbers are read once, and the question and the wish use the same results, so the
    // player agrees to exactly what is sent.
    const [quantity, rewardContribution] = [readWhole(count, 1), readWhole(reward, 1)];
    const wish: TaskWish = { type: readText(target.type), targetKey, quality, quantity, rewardContribution };
    // The name follows the chosen quality: a pill in quality 4 is named by its quality4ItemId, and
    // a target without one falls back on its itemId.
    const itemName = taskGoodsName(goodsOf(target, quality));
    const params = { reward: rewardContribution, quantity, itemName };
    this.ask(ViewConst.ClanTaskPublishConfirm, 'clanTaskPublishConfirm', params, () => this.publishTask(wish));
  }

  private publishTask(wish: TaskWish): void {
    // Shared by done and reveal, so the form goes in both cases. A mere reload renews the board
    // and leaves the form with what was entered.
    const closeForm = () => App.ViewManager.close(ViewConst.ClanSubmitTask);
    this.clan.write('publishClanTask', wish, {
      windows: [ViewConst.ClanSubmitTask],
      done: () => {
        closeForm();
        this.board.renew();
      },
      reload: () => this.board.renew(),
      reveal: closeForm,
    });
  }

  // ---- Fulfilling

  private confirmTask(task: ClanTask): void {
    // A task that can't be fulfilled or named gets no question, and neither does one whose board
    // has been closed meanwhile.
    if (task.canFulfill !== true || !stateOf(task) || !App.ViewManager.isShow(ViewConst.ClanTask)) return;
    const params = { ...paramsOf(task), unit: uiText('clanContributionUnit') };
    this.ask(ViewConst.ClanTaskConfirm, 'clanTaskConfirm', params, () => this.fulfillTask(task));
  }

  private fulfillTask(task: ClanTask): void {
    const state = stateOf(task);
    // Checked again because this is also registered under a key of its own and can be reached
    // without the question.
    if (!state) return;
    this.clan.write<ClanTask>('fulfillClanTask', state, {
      done: (result) => {
        // The board may have been closed while the request was under way; then there is no row to
        // remove, but the rest still happens.
        App.ViewManager.getShown<ClanTaskWin>(ViewConst.ClanTask)?.applyFulfillment(result);
        this.board.renew();
        // The amount is taken from the task the player agreed to, not from the answer: a task of
        // 40 gives 获得40 and the unit.
        this.clan.showTip(`获得${readWhole(task.rewardContribution)}${uiText('clanContributionUnit')}`);
      },
      reload: () => this.board.renew(),
    });
  }

  // ---- Closing, from the hall

  private confirmCloseTask(task: ClanTask): void {
    // While another request is being written no question opens at all, so the officer isn't asked
    // for something that couldn't be sent yet.
    if (this.clan.requests.isWriting() || !stateOf(task) || !App.ViewManager.isShow(ViewConst.ClanMember)) return;
    this.ask(ViewConst.ClanTaskCloseConfirm, 'clanTaskCloseConfirm', paramsOf(task), () => this.closeTask(task));
  }

  private closeTask(task: ClanTask): void {
    const state = stateOf(task);
    if (!state) return;
    // This is the hall's own list of tasks, not the board above; it is what has to follow after a
    // closing.
    const { tasks } = this.clan.hall;
    this.clan.write<CloseResult>('closeClanTask', state, {
      done: ({ taskId, publisherPlayerId, publisherContributionBalance }) => {
        // The reward goes back to the publisher, who is often not the officer closing the task.
        // The balance on the screen may change just when both are the same player, compared as
        // text.
        if (readText(publisherPlayerId) === String(this.clan.userInfo.id))
          this.clan.view.setContributionBalance(publisherContributionBalance);
        // If the answer doesn't name the task, the id that was sent decides which row goes.
        App.ViewManager.getShown<ClanHallWin>(ViewConst.ClanMember)?.applyTaskCancellation(taskId ?? state.taskId);
        tasks.follow();
      },
      reload: () => tasks.follow(),
    });
  }
}

/** Which task it is, as the player has seen it; none for one that can't be named. */
function stateOf(task: ClanTask): { taskId: string; expectedVersion: number } | null {
  const [taskId, expectedVersion] = [readText(task.taskId), readWhole(task.taskVersion)];
  // 't1' with version 2 gives both values. An empty id or a version of 0 is falsy and gives null,
  // and the callers then stop without a request.
  return taskId && expectedVersion ? { taskId, expectedVersion } : null;
}

/**
 * The values for the questions on fulfilling and closing. The names must match the placeholders in
 * the text table.
 */
function paramsOf(task: ClanTask): object {
  return {
    quantity: readWhole(task.quantity, 1),
    itemName: taskGoodsName(task),
    publisherName: readText(task.publisherName),
    reward: readWhole(task.rewardContribution, 1),
  };
}
