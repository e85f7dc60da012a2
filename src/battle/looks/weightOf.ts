import type { Weight } from '#battle/effects/impact';
import { FELT_SHARE } from '#battle/effects/Tally';
import { BuffType } from '#consts/BuffType';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { ActVal } from '#rules/ActValUtils';

/** Of a life: what a heavy blow takes, and a heavy one among the critical. */
const HEAVY_SHARE = 0.14;
const HEAVY_CRITICAL_SHARE = 0.08;

/** How hard a blow is felt. */
export function weightOf({ maxHp }: JoinerInfo, { atk, buff }: ActVal): Weight {
  const share = atk / maxHp;
  if (share >= (buff === BuffType.CRIT ? HEAVY_CRITICAL_SHARE : HEAVY_SHARE)) return 'heavy';
  return share >= FELT_SHARE ? 'felt' : 'scratch';
}
