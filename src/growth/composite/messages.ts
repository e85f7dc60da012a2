/*
 * Adds the fusion messages to the framework's Messages interface, so that their arguments have
 * types. The signatures have to match the handlers that CompositeController registers. Because of
 * the imports, declare module extends that module instead of declaring a new one.
 */
import type { GameConst } from '#consts/GameConst';
import type { RawItem } from '#growth/composite/CompositeController';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.COMPOSITE_INIT]: () => void;
    [GameConst.COMPOSITE_INITED]: () => void;
    [GameConst.COMPOSITE_GET_RST]: () => void;
    [GameConst.COMPOSITE_SHOW_ITEM_RAW]: (type: string) => void;
    [GameConst.COMPOSITE_SEL_ITEM]: (item: RawItem, type: string) => void;
    [GameConst.COMPOSITE_UNSEL_ITEM]: (id: string, type: string) => void;
    [GameConst.COMPOSITE_RESET_ITEMS]: (type: string) => void;
    [GameConst.COMPOSITE_START]: (type: string) => void;
    [GameConst.COMPOSITE_PICK]: () => void;
    [GameConst.COMPOSITE_HIDE]: () => void;
  }
}
