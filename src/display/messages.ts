/*
 * Merges these messages and their arguments into the `Messages` interface, so that the compiler
 * knows the parameters of each. It holds types only and does nothing at run time.
 */
import type { GameConst } from '#consts/GameConst';
import type { PreviewMessage } from '#framework/chatPreview';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.COMMON_SET_SIMPLE_CHATMSG]: (message: PreviewMessage | null) => void;
    [GameConst.COMMON_REFRESH_NAME]: (name: string) => void;
    [GameConst.COMMON_SET_BOTTOM_ENTRY]: () => void;
    [GameConst.COMMON_REFRESH_AVATAR_TIP]: (hasNews?: boolean) => void;
    [GameConst.COMMON_REFRESH_TOTAL]: (total?: number) => void;
    [GameConst.COMMON_REFRESH_CURRENCY]: () => void;
    [GameConst.COMMON_REFRESH_EXP]: () => void;
  }
}
