/*
 * Turns the answer about time spent offline into a changed profile, a list of rewards and the
 * header messages that go with them. The amounts gained decide what is touched and shown, while
 * the profile takes the new totals from the same bonus. Messages are only returned, so sending
 * them is up to the caller.
 */
import { GameConst } from '#consts/GameConst';
import { PropId } from '#consts/PropId';
import type { OfflineBonus } from '#model/OfflineBonus';
import { readList, readText } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { takeBalances } from '#rules/balances';
import { toNumber } from '#rules/toNumber';

export interface Reward {
  itemId: string;
  val: number;
  /** 1 to 4. */
  quality: number;
}

const CULTIVATION = '700001';

/** Brings the profile up to the new totals. Gives the rewards to show and the messages for the screen's header. */
export function takeOfflineBonus(userInfo: UserInfo, bonus: OfflineBonus): { rewards: Reward[]; messages: number[] } {
  const { leader } = userInfo;
  // Without a leader the experience counts as 0, which skips the update below and drops its reward
  // as well.
  const exp = leader ? toNumber(bonus.exp) : 0;
  const gold = toNumber(bonus.gold);
  const lottery = toNumber(bonus.lottery);
  const messages: number[] = [];
  if (leader && exp > 0) {
    // The total replaces the old value and isn't added to it; the present value is the fallback.
    leader.exp = toNumber(bonus.nowExp, leader.exp);
    leader.lv = toNumber(bonus.nowLv, leader.lv);
    messages.push(GameConst.COMMON_REFRESH_EXP);
  }
  if (gold > 0) takeBalances(userInfo, { ...bonus }, { gold: bonus.nowGold });
  if (lottery > 0) {
    userInfo.lottery = toNumber(bonus.nowLottery, userInfo.lottery);
    messages.push(GameConst.COMMON_REFRESH_LOTTERY);
  }
  const rewards = [
    { itemId: CULTIVATION, val: Math.floor(toNumber(bonus.cultivationExp)), quality: 1 },
    { itemId: 'iconExp', val: exp, quality: 1 },
    { itemId: 'iconGold', val: gold, quality: 1 },
    { itemId: PropId.LOTTERY, val: lottery, quality: 1 },
    ...readList(bonus.items).map(({ itemId, val, quality }) => ({
      itemId: readText(itemId),
      val: Math.floor(toNumber(val)),
      quality: Math.min(4, Math.max(1, Math.floor(toNumber(quality, 1)))),
    })),
  ];
  // Drops rewards without an id or an amount: an item with val 0.6 is floored to 0 and goes.
  return { rewards: rewards.filter(({ itemId, val }) => itemId && val > 0), messages };
}
