/*
 * Adds the resume messages to the framework's message map, so that handlers and senders are
 * type-checked.
 */
import type { GameConst } from '#consts/GameConst';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.RESUME_INIT]: (userInfo?: unknown) => void;
    [GameConst.RESUME_INITED]: () => void;
    [GameConst.RESUME_END]: () => void;
  }
}
