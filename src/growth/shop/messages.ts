/*
 * Adds the shop's messages to the framework's Messages interface, tying each id to the parameters
 * of its handler. It holds types only, so nothing runs here.
 */
import type { GameConst } from '#consts/GameConst';
import type { ShopRow, ShopTab } from '#growth/shop/ShopRow';
import type { UserInfo } from '#model/UserInfo';
import type { DrawButton, UnsealKind } from '#rules/unsealDraws';

/**
 * Merges with the interface of that module rather than replacing it. The ids serve as computed
 * keys, so each must keep a constant type of its own.
 */
declare module '#framework/Messages' {
  interface Messages {
    [GameConst.SHOP_INIT]: (userInfo: UserInfo, tab?: ShopTab, pillId?: string) => void;
    [GameConst.SHOP_INITED]: (tab: ShopTab) => void;
    [GameConst.SHOP_GET_ITEMS]: (tab: ShopTab, itemToOpen?: string) => void;
    [GameConst.SHOP_GET_GIFT]: () => void;
    [GameConst.SHOP_GET_UNSEAL]: () => void;
    [GameConst.SHOP_GET_DETAIL]: (row: ShopRow, tab: ShopTab) => void;
    [GameConst.SHOP_BUY_ITEM]: (window: number, tab: ShopTab, kind: string, itemId: string, count: number) => void;
    [GameConst.SHOP_SLOT]: (kind: UnsealKind, drawId: string, button: DrawButton) => void;
    [GameConst.SHOP_SHOW_SLOT_LV]: (kind: UnsealKind) => void;
  }
}
