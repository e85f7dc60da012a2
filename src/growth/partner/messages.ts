/*
 * Adds the partner messages, and the common ones about assigning and inheriting, to the
 * framework's Messages interface by declaration merging. Each GameConst member is tied to the
 * arguments that its handler takes, so a wrong argument is a type error. Nothing here exists at
 * run time.
 */
import type { GameConst } from '#consts/GameConst';
import type { CharRecord } from '#model/CharRecord';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { UserInfo } from '#model/UserInfo';
import type { NumberLike } from '#rules/toNumber';

declare module '#framework/Messages' {
  interface Messages {
    /**
     * The last two arguments are NumberLike, not boolean: a handler should convert them before it
     * tests them.
     */
    [GameConst.PARTNER_INIT]: (
      userInfo: UserInfo,
      chars: CharRecord[],
      fighters: CharRecord[],
      hasFight: NumberLike,
      hasLvUp: NumberLike,
    ) => void;
    [GameConst.PARTNER_INITED]: () => void;
    [GameConst.PARTNER_AUTO_FIGHT]: () => void;
    [GameConst.PARTNER_AUTO_LVUP]: () => void;
    [GameConst.PARTNER_WITHDRAW]: (id: string) => void;
    /**
     * The list may be left out, so a handler has to cope with undefined.
     */
    [GameConst.PARTNER_REFRESH]: (chars?: CharRecord[]) => void;
    [GameConst.PARTNER_REFRESH_ALL]: () => void;
    [GameConst.COMMON_ASSIGN]: (partner: JoinerInfo, friend: string, name: string) => void;
    [GameConst.COMMON_CHAR_FIGHT]: (id: string) => void;
    [GameConst.COMMON_RETURN_EXTERNAL_PARTNER]: (id: string) => void;
    [GameConst.COMMON_CHAR_SHOW_INHERIT]: (partner: JoinerInfo) => void;
    [GameConst.COMMON_CHAR_INHERIT]: (id: string, givers: string[]) => void;
    [GameConst.PARTNER_SHOW_INHERIT_QUALITY_SEL]: () => void;
    [GameConst.PARTNER_SHOW_INHERIT_ALL]: (quality: number) => void;
    [GameConst.PARTNER_INHERIT_ALL]: (quality: number) => void;
    [GameConst.DISPATCH_SHOW_ASSIGN_FRIEND_INFO]: (partner: JoinerInfo) => void;
  }
}
