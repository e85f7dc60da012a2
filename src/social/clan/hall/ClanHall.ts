/*
 * Ties the hall windows to the clan's requests. Three loads fetch the members, the goods to refund
 * and the tasks, and hand their answers to whichever hall is open; two writes manage a member or
 * end the player's own membership. The player's role decides which of the two halls shows, so
 * after a change of role the open hall is swapped for the other one.
 */
import { ClanRole } from '#consts/ClanRole';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { readList, readText } from '#model/readRecord';
import type { ClanController } from '#social/clan/ClanController';
import { ClanHallSWin } from '#social/clan/hall/ClanHallSWin';
import { ClanHallWin, type MemberAction } from '#social/clan/hall/ClanHallWin';
import type { HallWin } from '#social/clan/hall/HallWin';
import type { MemberRecord } from '#social/clan/hall/members';
import type { Membership, MembershipChange } from '#social/clan/membership';
import type { RefundItem } from '#social/clan/refund/ClanRefundDetailWin';
import { isAmbiguousFailure } from '#social/clan/requests/answers';
import type { ClanLoad } from '#social/clan/requests/ClanLoad';
import type { ClanTask } from '#social/clan/task/tasks';

interface HallData {
  membership?: Membership;
  members?: MemberRecord[];
}

/**
 * From the action that a hall sends to the name of the request that carries it out.
 */
const manageRoutes = {
  banish: 'banishMember',
  promote: 'promoteMember',
  demote: 'demoteMember',
  transfer: 'transferLeader',
} as const;

/** The members, and what they are to one another. Plain members have a hall of their own. */
export class ClanHall {
  readonly members: ClanLoad<HallData>;
  /** What the officers may send back. */
  refunds!: ClanLoad<object>;
  /** What the officers may close. */
  tasks!: ClanLoad<object>;
  /** How the player has asked to part with the clan: its end is this one when nothing else is said. */
  farewell = '';

  constructor(private readonly clan: ClanController) {
    clan.addWindow(ViewConst.ClanMember, ClanHallWin);
    clan.addWindow(ViewConst.ClanMemberS, ClanHallSWin);
    clan.addConfirmation(ViewConst.ClanManageConfirm);
    clan.addConfirmation(ViewConst.ClanQuitConfirm);
    this.members = clan.load('getMembers', {
      isShown: () => this.isAnyHallOpen(),
      book: ({ membership }) => clan.setMembership(membership),
      show: (data, opens) => this.showMembers(data, opens),
    });
    // Comes after the windows are added, because it fetches the officers' hall by its key and
    // keeps hold of it.
    this.loadTabs();
    clan.registerFunc(GameConst.CLAN_SHOW_HALL, this.showHall, this);
    clan.registerFunc(GameConst.CLAN_MANAGE_MEMBER, this.manageMember, this);
    clan.registerFunc(GameConst.CLAN_QUIT, this.quitClan, this);
  }

  /** The stock and the tasks, as the officers manage them. */
  private loadTabs(): void {
    const { clan } = this;
    const window = App.ViewManager.getView<ClanHallWin>(ViewConst.ClanMember)!;
    this.refunds = clan.load<{ items?: RefundItem[] }>('listWarehouseRefundItems', {
      isShown: () => window.shows('warehouse'),
      // Asks only that the hall is open, not that its warehouse tab is: the items are kept either
      // way, and the window redraws only if that tab is in front.
      show: ({ items }) => window.isShow() && window.loadWarehouse(readList(items), clan.membership),
      // Ends the waiting state, so that an empty list can say so and the next visit to the tab
      // asks again.
      failed: () => window.setWarehouseLoading(false),
    });
    this.tasks = clan.load<{ tasks?: ClanTask[]; contributionBalance?: unknown }>('listClanTasks', {
      isShown: () => window.shows('task'),
      quiet: true,
      book: ({ contributionBalance }) => clan.view.setContributionBalance(contributionBalance),
      show: ({ tasks }) => window.isShow() && window.loadTasks(readList(tasks), clan.membership),
      failed: () => window.setTaskLoading(false),
    });
    clan.registerFunc(GameConst.CLAN_SHOW_REFUND_WAREHOUSE, () => this.refunds.open());
    clan.registerFunc(GameConst.CLAN_SHOW_HALL_TASKS, () => this.tasks.open());
  }

  /** The hall that the player's role opens. */
  getHallKeyForRole(): number {
    // Whatever role isn't that of a plain member leads to the officers' hall.
    return this.clan.role === ClanRole.MEMBER ? ViewConst.ClanMemberS : ViewConst.ClanMember;
  }

  getVisibleHallWindow(): HallWin | null {
    const key = [ViewConst.ClanMemberS, ViewConst.ClanMember].find((hall) => App.ViewManager.isShow(hall));
    return key ? App.ViewManager.getView<HallWin>(key) : null;
  }

  isAnyHallOpen(): boolean {
    return this.getVisibleHallWindow() !== null;
  }

  closeHallWindows(): void {
    App.ViewManager.close(ViewConst.ClanMember);
    App.ViewManager.close(ViewConst.ClanMemberS);
  }

  /** The role may have changed under an open hall: that of the new role takes its place. */
  followRole(): void {
    // Nothing to do for someone without a clan, with no hall open, or whose open hall already fits
    // the role.
    if (!this.clan.isMember || !this.isAnyHallOpen() || App.ViewManager.isShow(this.getHallKeyForRole())) return;
    this.closeHallWindows();
    this.members.open();
  }

  /** Only plain members see who is a friend. */
  refreshMemberFriendships(): void {
    if (App.ViewManager.isShow(ViewConst.ClanMemberS)) this.members.refresh();
  }

  private showHall(): void {
    this.members.open();
  }

  private showMembers({ members }: HallData, opens: boolean): void {
    // Worked out when the answer arrives, since the role may have changed after the request went
    // out.
    const key = this.getHallKeyForRole();
    const { membership } = this.clan;
    // A mere refresh of the right hall swaps its list in place, which leaves the tab that the
    // player is on.
    if (!opens && App.ViewManager.isShow(key)) {
      App.ViewManager.getView<HallWin>(key)!.loadList(readList(members), membership);
    } else if (opens || this.isAnyHallOpen()) {
      // Reached on a real opening, or when the hall that is open belongs to the other role. Both
      // are closed first so that the two never stand side by side. A refresh that finds no hall
      // open does nothing, so a late answer doesn't bring back a hall that the player has closed.
      this.closeHallWindows();
      App.ViewManager.openWin(key, membership, readList(members));
    }
  }

  private manageMember(action: MemberAction, { playerId }: MemberRecord): void {
    const name = manageRoutes[action];
    const targetPlayerId = readText(playerId);
    // An unknown action or a member without an id sends nothing.
    if (!name || !targetPlayerId) return;
    this.clan.write<{ membership?: Membership }>(
      name,
      { targetPlayerId },
      {
        done: ({ membership }) => {
          // Before followRole, which chooses the hall by the player's role: a leader who has
          // handed over the clan needs the other hall.
          if (action === 'transfer' && membership) this.clan.setMembership(membership);
          // The row goes at once, without waiting for the list to be fetched again; if the
          // officers' hall is closed there is nothing to remove.
          if (action === 'banish')
            App.ViewManager.getShown<ClanHallWin>(ViewConst.ClanMember)?.removeMember(targetPlayerId);
          this.followRole();
          this.members.follow();
        },
        // It may have taken place.
        failed: (answer) => action === 'transfer' && isAmbiguousFailure(answer) && this.members.renew(),
      },
    );
  }

  private quitClan(): void {
    const { isMember, role, requests } = this.clan;
    const isLeader = role === ClanRole.LEADER;
    // Stops when there is no clan to leave, when another write is still under way, or when the
    // role is none of the known ones, for which leaving and dissolving couldn't be told apart.
    if (!isMember || requests.isWriting() || !Object.values<number>(ClanRole).includes(role)) return;
    // Noted before the request goes out, so that it already stands when the end of the membership
    // is handled.
    this.farewell = isLeader ? 'DISSOLVE_CLAN' : 'LEAVE_CLAN';
    this.clan.write<MembershipChange>(
      isLeader ? 'dissolveClan' : 'leaveClan',
      {},
      {
        // An answer without a membership counts as having left: an empty answer passes on joined
        // as false and no change type.
        done: ({ membership = { joined: false }, changeType }) =>
          this.clan.applyFunc(GameConst.CLAN_MEMBERSHIP_CHANGED, { membership, changeType }),
        // Only a clear refusal takes the note back. After an ambiguous failure the clan may be
        // gone all the same, and the note is still needed to say how.
        failed: (answer) => {
          if (!isAmbiguousFailure(answer)) this.farewell = '';
        },
      },
    );
  }
}
