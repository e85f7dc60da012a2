/*
 * Merges DEFEND_REFRESH_BONUS, whose bonus list may be undefined, into Messages.
 */
import type { GameConst } from '#consts/GameConst';
import type { BonusItem } from '#model/BonusItem';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.DEFEND_REFRESH_BONUS]: (bonus: BonusItem[] | undefined) => void;
  }
}
