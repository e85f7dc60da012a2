/*
 * Ties each realm message key to the arguments its handlers take, by merging them into the
 * framework's Messages interface. It holds types alone, so a changed payload shows up when the
 * program is type-checked, not while it runs.
 */
import type { GameConst } from '#consts/GameConst';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.REALM_INIT]: (userInfo: UserInfo) => void;
    [GameConst.REALM_INITED]: () => void;
    [GameConst.REALM_TO_HOME]: () => void;
    [GameConst.REALM_START_BREAK]: () => void;
    [GameConst.REALM_SETTLE_BREAK]: () => void;
    [GameConst.REALM_SHOW_BREAK_RST]: (answer: Answer) => void;
    [GameConst.REALM_SHOW_BREAK_FAIL]: (answer: Answer) => void;
    [GameConst.REALM_CLOSE_REQUEST]: () => void;
    [GameConst.REALM_TO_SHOP]: (pillId?: string) => void;
  }
}
