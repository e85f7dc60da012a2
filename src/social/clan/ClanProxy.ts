/*
 * Passes the server's pushes about the clan on to its controller: membership and arena as
 * messages, friendships straight to the hall. It hears nothing before `detectPomeloMsg` is called.
 */
import { GameConst } from '#consts/GameConst';
import { BaseProxy } from '#framework/BaseProxy';
import type { ClanController } from '#social/clan/ClanController';
import type { MembershipChange } from '#social/clan/membership';

export class ClanProxy extends BaseProxy {
  constructor(private readonly clan: ClanController) {
    super(clan);
  }

  override detectPomeloMsg(): void {
    this.listen('onClanMembershipChanged', this.onMembershipChanged);
    this.listen('onClanMartialArenaChanged', this.onMartialArenaChanged);
    // Both directions share a handler, which refreshes the friendships without reading the push.
    this.listen('onFriended', this.onFriendsChanged);
    this.listen('onUnFriended', this.onFriendsChanged);
  }

  override onAccountChange(): void {
    this.clan.forgetAll();
  }

  /**
   * An arrow field keeps `this` bound to the proxy when it is handed to `listen`.
   */
  private readonly onMembershipChanged = (change: MembershipChange): void => {
    this.applyFunc(GameConst.CLAN_MEMBERSHIP_CHANGED, change);
  };

  private readonly onMartialArenaChanged = (): void => {
    this.applyFunc(GameConst.CLAN_REFRESH_MARTIAL_ARENA);
  };

  private readonly onFriendsChanged = (): void => this.clan.hall.refreshMemberFriendships();
}
