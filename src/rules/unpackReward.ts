import { PropId } from '#consts/PropId';
import type { BonusItem } from '#model/BonusItem';
import { readText } from '#model/readRecord';
import { ItemUtils } from '#rules/ItemUtils';
import { unpackThousands } from '#rules/thousands';
import { toNumber } from '#rules/toNumber';

const COINS: Record<string, PropId> = { '701': PropId.GOLD, '702': PropId.DIAMOND };

/** What is in a pack of money or of building material; any other item as it is. */
export function unpackReward(item: BonusItem): { itemId: string; val: number } {
  const itemId = readText(item.itemId);
  const val = toNumber(item.val);
  const coin = COINS[itemId.slice(0, 3)];
  if (coin === itemId) return { itemId, val };
  if (coin) return { itemId: coin, val: val * toNumber(ItemUtils.getGoldOrDiamondVal(itemId)) };
  return unpackThousands(itemId, val);
}
