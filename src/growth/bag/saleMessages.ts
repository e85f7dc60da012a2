import { GameConst } from '#consts/GameConst';

/** Of the bag that is a screen. They carry less than the same messages to the hub. */
export const saleMessages = {
  offer: GameConst.BAG_REQ_SELL_ITEM as number,
  sell: GameConst.BAG_SELL_ITEM as number,
};
