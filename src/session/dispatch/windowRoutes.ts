/*
 * Turns a message and its arguments into a `WindowCall`, a description of which window to open,
 * what to ask the server first and how to build the window's arguments from the answer. The
 * functions here open and send nothing themselves; whoever takes the call does that. Arguments
 * known to the sender are caught in the closure of `args`, while the player's data and the answer
 * come in when `args` runs. A row without `request` builds its arguments without looking at the
 * answer.
 */
import { ArenaType } from '#consts/ArenaType';
import { ChallengeType } from '#consts/ChallengeType';
import { CharType } from '#consts/CharType';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import type { CharRecord } from '#model/CharRecord';
import { JoinerInfo } from '#model/JoinerInfo';
import type { Id } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { createOwnPartner } from '#rules/ownPartner';
import { toNumber } from '#rules/toNumber';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import type { Reward } from '#session/dispatch/offlineBonus';
import { listOf, type ServerRequest } from '#session/dispatch/sceneRoutes';
import type { FeatureName } from '#session/features';

/** A window, as a message asks for it. */
export interface WindowCall {
  /**
   * A key from `ViewConst`. Two routes may share one key and differ in where the data comes from,
   * as the two for `CommonCharDesp` do.
   */
  window: number;
  /** Fetches what the window shows. */
  request?: ServerRequest;
  /** What the window gets after its key; none when the answer lacks what it is about. */
  args: (userInfo: UserInfo, answer: Answer) => unknown[] | null;
  /** A window that closes at once, before the request. */
  closes?: number;
  /** The feature that makes the window. */
  feature?: FeatureName;
  /** Hears whether the window has opened, once the server has answered. */
  hear?: (isOpen: boolean) => void;
}

/** The shared windows by message, whose arguments the row takes. */
export const windowRoutes = {
  [GameConst.DISPATCH_SHOW_BONUS]: (rewards: Reward[], title?: string): WindowCall => ({
    window: ViewConst.Bonus,
    args: () => [rewards, title],
  }),
  [GameConst.DISPATCH_SHOW_CHG_NAME]: (): WindowCall => ({
    window: ViewConst.CommonChgName,
    args: (userInfo) => [userInfo],
  }),
  // An amulet opens another window than the other accessories, but `closes` names the accessory
  // window in both cases. So an amulet chosen while `CommonAccessory` is open replaces that window
  // instead of lying beside it.
  [GameConst.DISPATCH_SHOW_ACCESSORY_INFO]: (item: AccessoryInfo): WindowCall => ({
    window: item.type === EntityType.AMULET ? ViewConst.CommonAmuletDesp : ViewConst.CommonAccessory,
    closes: ViewConst.CommonAccessory,
    args: (userInfo) => [userInfo, item],
  }),
  [GameConst.DISPATCH_SHOW_AMULET_DESP]: (id: string): WindowCall => ({
    window: ViewConst.CommonAmuletDesp,
    request: ['char.charHandler.getAmuletDesp', { id }],
    args: (userInfo, { amulet }) => [userInfo, amulet],
  }),
  [GameConst.DISPATCH_SHOW_CHAR_DESP]: (id: Id | undefined): WindowCall => ({
    window: ViewConst.CommonCharDesp,
    request: ['char.charHandler.getChar4Svr', { id }],
    // Not a pure function: it may change `userInfo`, so it should run once per answer.
    args: (userInfo, { char, isUpgrade }) => {
      // Must come before `createOwnPartner`, which is handed the same `userInfo` and would
      // otherwise get it unrefreshed. It also runs when the answer has no `char`.
      if (toNumber(isUpgrade) === 1) UserinfoUtils.refreshAllProp(userInfo);
      return char ? [userInfo, createOwnPartner(userInfo, char)] : null;
    },
  }),
  // The record is already in the sender's hands, so there is no request. The window gets `city` as
  // a third argument, which the route above leaves out.
  [GameConst.DISPATCH_SHOW_ASSAULT_CHAR_DESP]: (record: CharRecord, city: string): WindowCall => ({
    window: ViewConst.CommonCharDesp,
    args: (userInfo) => [userInfo, JoinerInfo.create4AssaultCharInfo(CharType.CHAR, record), city],
  }),
  [GameConst.DISPATCH_SHOW_COMPLAIN]: (id: string): WindowCall => ({
    window: ViewConst.CommonComplain,
    request: ['char.charHandler.getSimpleInfo', { id }],
    // Whoever is asked about is reported, not his leader.
    args: (_, { char, name }) => [{ ...char, id }, name],
  }),
  [GameConst.DISPATCH_SHOW_UNION]: (): WindowCall => ({
    window: ViewConst.HomeUnion,
    request: ['city.cityHandler.unionInfo'],
    args: (userInfo, { union }) => [userInfo, listOf(union)],
  }),
  [GameConst.DISPATCH_SHOW_CRUSADE]: (): WindowCall => ({
    window: ViewConst.HomeCrusade,
    closes: ViewConst.HomeCrusade,
    request: ['city.cityHandler.bossInfo'],
    args: (_, { boss }) => [listOf(boss)],
  }),
  [GameConst.DISPATCH_SHOW_BOSS_INFO]: (boss: object): WindowCall => ({
    window: ViewConst.CommonBossInfo,
    args: () => [boss],
  }),
  [GameConst.DISPATCH_SHOW_CHALLENGE_WIN]: (): WindowCall => ({
    window: ViewConst.ChallengeWin,
    closes: ViewConst.ChallengeWin,
    request: ['city.cityHandler.challengeOppos'],
    args: (userInfo, { chars }) => [userInfo, listOf(chars)],
  }),
  // The enemies come from the sender and are passed on unchecked, so an empty list still gives
  // arguments, unlike in the challenge route below.
  [GameConst.DISPATCH_SHOW_ASSAULT_INIT]: (city: string, enemies: object[]): WindowCall => ({
    window: ViewConst.HomeAssaultInit,
    feature: 'Assault',
    args: (userInfo) => [userInfo, enemies, ArenaType.ASSAULT, city],
  }),
  [GameConst.DISPATCH_SHOW_CHALLENGE_INIT]: (
    id: Id | undefined,
    name: string,
    type: ChallengeType,
    hear?: (isOpen: boolean) => void,
  ): WindowCall => ({
    window: ViewConst.ChallengeInit,
    hear,
    feature: 'Challenge',
    request:
      type === ChallengeType.CLAN_SPAR
        ? ['clan.clanHandler.sparInfo', { targetPlayerId: id }]
        : ['city.cityHandler.challengeInfo', { id, type }],
    // `type` decides twice, once for the route asked and once for where the answer is read. A new
    // type with another answer shape needs both places changed.
    args: (userInfo, answer) => {
      // A clan spar carries its fighters under `data`, the other types at the top of the answer.
      // Without `data` the empty object keeps the destructuring from throwing, and `chars` and
      // `total` are undefined.
      const { chars, total } = type === ChallengeType.CLAN_SPAR ? (answer.data ?? {}) : answer;
      const fighters = listOf(chars);
      // No fighters means no arguments. With two fighters and a `total` of 350 the window gets the
      // player, the two, `ArenaType.CHALLENGE`, `id`, 350, `name` and `type`, in that order.
      return fighters.length ? [userInfo, fighters, ArenaType.CHALLENGE, id, toNumber(total), name, type] : null;
    },
  }),
  [GameConst.DISPATCH_SHOW_BAG]: (): WindowCall => ({
    window: ViewConst.BagWin,
    request: ['bag.bagHandler.getPlayerBagItems'],
    args: (_, { items }) => [listOf(items)],
  }),
};
