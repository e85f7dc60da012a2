/*
 * Describes a calendar day as a reward with a status, and types the arguments of the sign-in
 * messages for their senders and handlers.
 */
import type { GameConst } from '#consts/GameConst';
import type { SigninStatus } from '#consts/SigninStatus';
import type { BonusItem } from '#model/BonusItem';
import type { UserInfo } from '#model/UserInfo';

/** A day of the calendar with its reward. */
export interface SigninDay extends BonusItem {
  status: SigninStatus;
}

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.SIGNIN_INIT]: (userInfo: UserInfo) => void;
    [GameConst.SIGNIN_SIGN]: () => void;
  }
}
