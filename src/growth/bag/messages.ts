/*
 * Declares for the compiler which arguments the bag screen's messages carry; the entries merge
 * into the framework's interface and add nothing at run time.
 */
import type { GameConst } from '#consts/GameConst';
import type { StoreEntry, StoreRow } from '#growth/bag/BagView';
import type { UserInfo } from '#model/UserInfo';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.BAG_INIT]: (userInfo: UserInfo, entries: StoreEntry[]) => void;
    [GameConst.BAG_INITED]: () => void;
    [GameConst.BAG_TO_HOME]: () => void;
    [GameConst.BAG_ITEM_DETAIL]: (row: StoreRow, kind: string) => void;
  }
}
