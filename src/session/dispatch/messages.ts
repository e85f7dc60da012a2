/*
 * Gives the message codes of the session their argument types, and leaves nothing behind at run
 * time. Messages that change the scene or open a routed window take their arguments from the rows
 * of the two route tables, so a changed row changes its message too. The others are written out by
 * hand, and both kinds are merged into the framework's Messages interface.
 */
import type { GameConst } from '#consts/GameConst';
import type { ResumeType } from '#consts/ResumeType';
import type { BagRow } from '#growth/bag/BagRow';
import type { BItemMDetail4UseWin } from '#growth/bag/BItemMDetail4UseWin';
import type { SaleWin } from '#growth/bag/SaleWin';
import type { OfflineBonus } from '#model/OfflineBonus';
import type { Id } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { sceneRoutes } from '#session/dispatch/sceneRoutes';
import type { windowRoutes } from '#session/dispatch/windowRoutes';

type Routes = typeof sceneRoutes & typeof windowRoutes;
/**
 * Keeps a row's parameters and drops its result: the DISPATCH_TO_CITY row, (city: string) =>
 * Visit, becomes (city: string) => void. Id is the mapped key here and hides the imported type of
 * that name.
 */
type RouteMessages = { [Id in keyof Routes]: (...args: Parameters<Routes[Id]>) => void };

/**
 * The imports above make this a module, so the block adds to Messages instead of declaring the
 * module anew. A code listed here that also has a route must have a signature compatible with the
 * route's.
 */
declare module '#framework/Messages' {
  interface Messages extends RouteMessages {
    [GameConst.BAG_REQ_SELL_ITEM]: (item: BagRow, window: SaleWin) => void;
    [GameConst.BAG_SELL_ITEM]: (item: BagRow, quantity: number, window: number) => void;
    [GameConst.BAG_TO_ALCHEMY]: (recipe?: { itemId?: Id }) => void;
    [GameConst.BAG_USE_PILL]: (item: BagRow, quantity: number, requestId: string, window?: BItemMDetail4UseWin) => void;
    [GameConst.COMMON_START_SYNC_TIME]: () => void;
    [GameConst.DISPATCH_INITED]: (userInfo: UserInfo) => void;
    [GameConst.DISPATCH_TO_EXPLORE]: (city?: string, force?: boolean, bonus?: OfflineBonus) => void;
    [GameConst.DISPATCH_TO_EXIT]: () => void;
    [GameConst.DISPATCH_TO_LOGOUT]: (isForGood?: boolean) => void;
    [GameConst.DISPATCH_TO_RECONNECT]: (type?: ResumeType, reward?: { per: string }) => void;
    [GameConst.DISPATCH_TO_RESUME]: () => void;
    [GameConst.DISPATCH_TO_BROKEN]: () => void;
    [GameConst.DISPATCH_APP_RESUME]: () => void;
    [GameConst.DISPATCH_TO_LEADER]: () => void;
    [GameConst.DISPATCH_APP_PAUSE]: () => void;
    [GameConst.DISPATCH_TO_CLAN]: () => void;
    [GameConst.DISPATCH_SHOW_MAIL]: () => void;
    [GameConst.DISPATCH_SHOW_SIGNIN]: () => void;
    [GameConst.DISPATCH_SHOW_TASK]: () => void;
    [GameConst.DISPATCH_SHOW_SETTING]: () => void;
    [GameConst.DISPATCH_SHOW_TOTAL_CHG]: (former: number) => void;
    [GameConst.DISPATCH_SHOW_CITY]: () => void;
    [GameConst.DISPATCH_REFRESH_CHALLENGE_WIN]: () => void;
    [GameConst.DISPATCH_SHOW_OFFLINE_BONUS]: (bonus?: OfflineBonus | null) => void;
  }
}
