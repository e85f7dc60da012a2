/*
 * Adds the lottery's messages, with the arguments of each, to the framework's Messages interface
 * by declaration merging. These are types alone and leave nothing at run time; a handler, such as
 * those SlotController registers, has to take the arguments in the order given here.
 */
import type { GameConst } from '#consts/GameConst';
import type { DrawnPiece } from '#growth/slot/drawnPiece';
import type { AccessoryInfo, ItemRecord } from '#model/AccessoryInfo';
import type { UserInfo } from '#model/UserInfo';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.SLOT]: () => void;
    [GameConst.SLOT_INITED]: (userInfo: UserInfo) => void;
    /**
     * SlotController fills in what is left out with equipment 1, speed 6 and auto true; a missing
     * buff stays undefined.
     */
    [GameConst.SLOT_SET_AUTO]: (
      equipment?: number,
      buff1?: string,
      buff2?: string,
      buff3?: string,
      buff4?: string,
      speed?: number,
      auto?: boolean,
    ) => void;
    [GameConst.SLOT_AUTO]: () => void;
    [GameConst.SLOT_SHOW_ITEM]: (piece: AccessoryInfo) => void;
    [GameConst.SLOT_SHOW_NEW_WIN]: (piece: DrawnPiece) => void;
    /**
     * The worn piece comes first, the drawn one second.
     */
    [GameConst.SLOT_SHOW_REP_WIN]: (worn: AccessoryInfo, piece: DrawnPiece) => void;
    /**
     * The comparing window gives the total twice, inside the item and beside it.
     */
    [GameConst.SLOT_SELL]: (item: ItemRecord & { total?: number }, total?: number) => void;
    [GameConst.SLOT_USE]: (item: ItemRecord) => void;
    /** The scene has let the piece appear. */
    [GameConst.SLOT_SHOWN]: () => void;
    /** To the running scene: the leader wears it now. */
    [GameConst.SLOT_WORN]: (piece: ItemRecord) => void;
    /** The player can see drawn pieces again, or no more. */
    [GameConst.SLOT_RESUME]: () => void;
    [GameConst.SLOT_REST]: () => void;
    [GameConst.SLOTLV_SHOW]: () => void;
    [GameConst.SLOTLV_UPGRADE]: () => void;
    [GameConst.SLOT_SHOW_AUTO]: () => void;
    [GameConst.SLOT_REFRESH_LV]: (level: number, upgrading?: boolean) => void;
    [GameConst.SLOT_SET_VAL]: (count: number) => void;
    /**
     * The seconds that were left on the countdown at the tap.
     */
    [GameConst.SLOTLV_SHOW_SPEEDUP]: (remaining: number) => void;
    [GameConst.SLOTLV_SPEEDUP_AD]: () => void;
    [GameConst.SLOT_ENABLE_LOTTERY]: (flag: boolean) => void;
    [GameConst.SLOT_SET_AUTO_LABEL]: () => void;
  }
}
