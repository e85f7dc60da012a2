/*
 * Merges the sign-in messages into the framework's Messages interface, so that each key carries
 * the signature of its handler; these are types alone and leave nothing at run time.
 */
import type { GameConst } from '#consts/GameConst';
import type { Answer } from '#net/Answer';
import type { SignInRecord } from '#session/login/SignInRecord';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.LOGIN_INIT]: (messageCode?: string) => void;
    [GameConst.LOGIN_REQ_CODE_C2S]: (tel: string) => void;
    [GameConst.LOGIN_CHK_CODE_C2S]: (tel: string, code: string) => void;
    /**
     * Null when the account server couldn't be reached; a platform's sign-in comes with a record.
     */
    [GameConst.LOGIN_S2C]: (record: SignInRecord | null) => void;
    [GameConst.LOGIN_CHK_CODE_S2C]: (answer: Answer | null) => void;
    [GameConst.LOGIN_INITED]: () => void;
    [GameConst.LOGIN_THIRD_CONNECT]: (channel: number, force?: boolean) => void;
    [GameConst.LOGIN_HIDE_LOGO]: () => void;
    [GameConst.LOGIN_THIRD_LOGOUT]: () => void;
    [GameConst.LOGIN_AGE_CONFIRM]: () => void;
  }
}
