/*
 * Gives the officers four tabs: events, goods to refund, tasks and members. The hall owns a tab
 * object for each of the first three and passes news on to it, then redraws, which takes effect
 * only if that tab is in front. Decisions on events and on members first go through a
 * confirmation, and only its consent sends the message on. A table of roles settles which buttons
 * a member's row shows.
 */
import type { ClanEventReviewDecision } from '#consts/ClanEventReviewDecision';
import { ClanRole } from '#consts/ClanRole';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { readText, readWhole } from '#model/readRecord';
import { toNumber } from '#rules/toNumber';
import { ClanEventMessageFormatter } from '#social/clan/event/ClanEventMessageFormatter';
import { EventTab } from '#social/clan/event/EventTab';
import type { ClanEvent } from '#social/clan/event/events';
import type { HallTab } from '#social/clan/hall/HallTab';
import { HallWin } from '#social/clan/hall/HallWin';
import { isSelf, type MemberRecord, showMember } from '#social/clan/hall/members';
import { RefundTab } from '#social/clan/hall/RefundTab';
import { TaskTab } from '#social/clan/hall/TaskTab';
import type { Membership } from '#social/clan/membership';
import type { RefundItem } from '#social/clan/refund/ClanRefundDetailWin';
import type { ClanTask } from '#social/clan/task/tasks';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const { LEADER, ELDER, MEMBER } = ClanRole;

export type MemberAction = 'banish' | 'promote' | 'demote' | 'transfer';

/** Who may do it to whom, and the question before it, around the member's name. */
const actions: Record<MemberAction, { by: number[]; to: number[]; question: [string, string] }> = {
  banish: { by: [LEADER, ELDER], to: [MEMBER], question: ['您打算将', '驱逐出宗？'] },
  promote: { by: [LEADER], to: [MEMBER], question: ['您打算赋予', '长老身份？'] },
  demote: { by: [LEADER], to: [ELDER], question: ['您打算剥夺', '长老身份？'] },
  transfer: {
    by: [LEADER],
    to: [MEMBER, ELDER],
    question: ['转让后您将成为普通门人，', '将成为新宗主。确定继续吗？'],
  },
};

/** Windows that belong to what the hall shows. */
const dependents = [
  ViewConst.ClanManageConfirm,
  ViewConst.ClanEventConfirm,
  ViewConst.ClanQuitConfirm,
  ViewConst.ClanGrantDetail,
  ViewConst.ClanRefundConfirm,
  ViewConst.ClanRefundDetail,
  ViewConst.ClanTaskCloseConfirm,
];

/** The hall of the leader and the elders. */
export class ClanHallWin extends HallWin {
  declare protected _view: ComponentMap['winClanHall'];
  private readonly refunds = new RefundTab((message, ...args) => this.applyFunc(message, ...args));
  private readonly tasks = new TaskTab((message, ...args) => this.applyFunc(message, ...args));
  protected override readonly events = new EventTab(
    (message, isFirst) => this.applyFunc(message, isFirst),
    (decision, event) => this.askToDecide(decision, event),
  );
  protected override readonly tabs: Record<string, HallTab> = {
    event: this.events,
    warehouse: this.refunds,
    task: this.tasks,
    member: {
      count: () => this.members.length,
      // Leaders get a row of their own; the rendering copes with both kinds, as it looks for the
      // transfer button without insisting on it.
      itemFor: () => (toNumber(this.membership.role) === LEADER ? 'cmpClanMemberItem4M' : 'cmpClanMemberItem'),
      render: (index, row) => this.renderMember(row as ComponentMap['cmpClanMemberItem4M'], index),
    },
  };

  override initUI(): void {
    super.initUI();
    this._view = createComponent('winClanHall');
    this.prepare();
  }

  override close(...args: unknown[]): void {
    // These windows act on an event, a member, a task or goods from this hall, so they close
    // before it does.
    for (const key of dependents) App.ViewManager.close(key);
    super.close(...args);
  }

  // ---- What the other tabs show

  loadWarehouse(items: RefundItem[], membership?: Membership): void {
    // Goes by way of the foot, because a new role may change whether and how the player can leave.
    // Without a membership the known one stays.
    this.takeMembership(membership);
    this.refunds.load(items);
    this.redraw('warehouse');
  }

  setWarehouseLoading(isLoading: boolean): void {
    // While this is true an empty list doesn't claim that there is nothing.
    this.refunds.isLoading = isLoading;
    this.redraw('warehouse');
  }

  loadTasks(tasks: ClanTask[], membership?: Membership): void {
    this.takeMembership(membership);
    this.tasks.load(tasks);
    this.redraw('task');
  }

  setTaskLoading(isLoading: boolean): void {
    this.tasks.isLoading = isLoading;
    this.redraw('task');
  }

  /** The row goes at once, before the news comes. */
  applyTaskCancellation(taskId: unknown): void {
    const id = readText(taskId);
    if (id) this.tasks.remove(id);
    this.redraw('task');
  }

  /** What was granted is gone from the stock. */
  applyWarehouseGrant(stockId: unknown, left: unknown, rowVersion: unknown): void {
    // A remainder of 0 makes the row vanish, since the tab drops goods without a quantity. The new
    // row version is stored with the item, so that its next use carries the current one.
    this.refunds.applyGrant(readText(stockId), readWhole(left), readText(rowVersion));
    this.redraw('warehouse');
  }

  removeMember(id: string): void {
    // Goes through loadList and not just a redraw, because the number of members also decides
    // whether a leader may dissolve the clan. When he banishes the only other member, the length
    // falls from 2 to 1 and the button to dissolve appears.
    this.loadList(this.members.filter(({ playerId }) => readText(playerId) !== id));
  }

  private askToDecide(decision: ClanEventReviewDecision, event: ClanEvent): void {
    const text = App.StringUtils.replaceSymbol(ClanEventMessageFormatter.format(event));
    // Holds on to the event that was asked about, so consent applies to that one even if the list
    // changes meanwhile.
    const run = () => this.applyFunc(GameConst.CLAN_REVIEW_EVENT, decision, event);
    this.showConfirmWin(ViewConst.ClanEventConfirm, ClanEventMessageFormatter.decisionTitle(decision), text, run);
  }

  // ---- The members

  protected override farewell() {
    const { joined, role } = this.membership;
    if (joined !== true) return null;
    // A leader can't simply leave: while others remain he gets no button, and once he is alone he
    // may dissolve the clan.
    if (toNumber(role) === LEADER) return this.members.length === 1 ? 'dissolve' : null;
    return toNumber(role) === ELDER ? 'leave' : null;
  }

  private renderMember(row: ComponentMap['cmpClanMemberItem4M'], index: number): void {
    const member = this.members[index];
    showMember(row, member, index);
    const buttons = { banish: row.get('btnBanish'), promote: row.get('btnRank'), demote: row.get('btnUnRank') };
    const transfer = row.find<typeof buttons.banish>('btnAssign');
    // The transfer joins the other three only if the row has a button for it; spreading undefined
    // adds nothing.
    for (const [action, button] of Object.entries({ ...buttons, ...(transfer && { transfer }) })) {
      // Set to true or false on each rendering, as a row may have shown another member before.
      button.visible = this.canDo(action as MemberAction, member);
      button.onTap = () => this.askToManage(action as MemberAction, member);
    }
  }

  private canDo(action: MemberAction, member: MemberRecord): boolean {
    const [own, other] = [toNumber(this.membership.role), toNumber(member.role)];
    const { by, to } = actions[action];
    // The leader may also banish an elder.
    const isInReach = to.includes(other) || (action === 'banish' && own === LEADER && other === ELDER);
    // All three must hold: the member is someone else, the player's role may act, and the member's
    // role can be acted on. An elder facing another elder fails the last for banishing, as only
    // plain members are listed there; a leader facing an elder passes through the exception above.
    return !isSelf(member, this.membership) && by.includes(own) && isInReach;
  }

  private askToManage(action: MemberAction, member: MemberRecord): void {
    // Without an id the request would be dropped later anyway, so the question isn't even asked.
    if (!readText(member.playerId)) return;
    const [before, after] = actions[action].question;
    // The name stands between the two halves of the question, which for a transfer means in the
    // middle of the sentence about the new leader.
    const text = before + App.StringUtils.replaceSymbol(readText(member.playerName)) + after;
    const run = () => this.applyFunc(GameConst.CLAN_MANAGE_MEMBER, action, member);
    this.showConfirmWin(ViewConst.ClanManageConfirm, '确定', text, run);
  }
}
