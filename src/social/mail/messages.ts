import type { GameConst } from '#consts/GameConst';
import type { MsgStyle } from '#consts/MsgStyle';
import type { UserInfo } from '#model/UserInfo';

export interface Mail {
  id: string;
  /** The code of a message, unless the style is RAW. */
  title: string;
  style: MsgStyle;
  /** Item ids with their amounts, such as "702001_200,703002_60". */
  attachment?: string;
  /** 1 once its attachment is taken. */
  isFetched: number;
}

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.MAIL_INIT]: (userInfo: UserInfo) => void;
    [GameConst.MAIL_FETCH_MAIL_ATTACHMENT]: (id: string) => void;
    [GameConst.MAIL_FETCH_ALL_ATTA]: () => void;
  }
}
