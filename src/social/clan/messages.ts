/*
 * Gives the clan's messages their argument lists by merging them into the framework's `Messages`
 * interface. It holds types only, so nothing of it is left at run time, and even `GameConst` is
 * imported just to name the keys.
 */
import type { GameConst } from '#consts/GameConst';
import type { UserInfo } from '#model/UserInfo';
import type { MemberAction } from '#social/clan/hall/ClanHallWin';
import type { MemberRecord } from '#social/clan/hall/members';
import type { ClanRecord, Membership, MembershipChange } from '#social/clan/membership';

/**
 * The imports above make this a module, so the block adds to the existing interface instead of
 * declaring a new one.
 */
declare module '#framework/Messages' {
  interface Messages {
    [GameConst.CLAN_INIT]: (userInfo: UserInfo, clan?: ClanRecord, membership?: Membership) => void;
    [GameConst.CLAN_INITED]: () => void;
    [GameConst.CLAN_TO_HOME]: () => void;
    [GameConst.CLAN_ENTRY]: (userInfo: UserInfo) => void;
    [GameConst.CLAN_REFRESH_LIST]: () => void;
    [GameConst.CLAN_SHOW_CREATE]: () => void;
    [GameConst.CLAN_JOIN]: (clan: ClanRecord) => void;
    [GameConst.CLAN_CREATE]: (name?: string, desp?: string) => void;
    [GameConst.CLAN_SHOW_HALL]: () => void;
    [GameConst.CLAN_MANAGE_MEMBER]: (action: MemberAction, member: MemberRecord) => void;
    /**
     * The `membership` in the change may be null or absent, so a handler has to allow for both.
     */
    [GameConst.CLAN_MEMBERSHIP_CHANGED]: (change: MembershipChange) => void;
    [GameConst.CLAN_QUIT]: () => void;
    [GameConst.CLAN_SHOW_TREE]: () => void;
    [GameConst.CLAN_WATER_TREE]: () => void;
    [GameConst.CLAN_SHOW_FORMATION]: () => void;
  }
}
