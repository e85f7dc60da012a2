/*
 * Adds the settings messages to the framework's message map, which types their handlers'
 * arguments.
 */
import type { GameConst } from '#consts/GameConst';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.SETTING_INIT]: (userInfo: unknown) => void;
    [GameConst.SETTING_BGMUSIC_ON]: () => void;
    [GameConst.SETTING_BGMUSIC_OFF]: () => void;
    [GameConst.SETTING_EFFECTMUSIC_ON]: () => void;
    [GameConst.SETTING_EFFECTMUSIC_OFF]: () => void;
    /**
     * May have a fraction, as a slider gives it; the controller cuts it to a whole number.
     */
    [GameConst.SETTING_BGMUSIC_VOLUME]: (percent: number) => void;
    [GameConst.SETTING_EFFECTMUSIC_VOLUME]: (percent: number) => void;
  }
}
