import { platform } from '#engine/platform';
import { parseRecord } from '#framework/parseRecord';
import type { LotteryFilter } from '#rules/LotteryUtils';

/** What automatic drawing keeps, with the other settings of its window. */
export interface AutoFilter extends LotteryFilter {
  speed?: number;
  auto?: boolean;
}

const KEY = 'autoLotteryCfg';

/** None until the player has chosen one. */
export function storedFilter(): AutoFilter | null {
  const stored = platform.storage.getItem(KEY);
  return stored ? (parseRecord(stored) as AutoFilter) : null;
}

export function storeFilter(filter: AutoFilter): void {
  platform.storage.setItem(KEY, JSON.stringify(filter));
}
