import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { PropId } from '#consts/PropId';
import { tell } from '#framework/tell';
import type { BuildingRecord } from '#model/BuildingInfo';
import { readList } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import type { CityYield } from '#places/city/CityController';
import { GameUtils } from '#places/tile/GameUtils';
import type { BalanceAnswer } from '#rules/BuildingUtils';
import { addToBalance, coins, recount, takeStock } from '#rules/balances';
import { takeBuildingLevel } from '#rules/takeBuildingLevel';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { CommonController } from '#session/common/CommonController';
import { showAttack } from '#session/common/defence';
import { isCurrent } from '#session/features';

// What the server is asked for now and then: yields, attacks, finished upgrades, partners who are back. Nobody waits for
// it, so silence is no news. What was to come in is counted all the same.
const quiet = (session: CommonController) => ({
  reload: () => {},
  recover: () => recount(session, session.userInfo),
});

type BuildingRow = BuildingRecord & BalanceAnswer;

/** What cities and explorers bring home, and what the homeland is told of it. */
const stores = [
  { field: EntityType.FOOD, itemId: PropId.FOOD, message: GameConst.HOMELAND_REFRESH_FOOD },
  { field: EntityType.MITHRIL, itemId: PropId.MITHRIL, message: GameConst.HOMELAND_REFRESH_MITHRIL },
  { field: EntityType.WOOD, itemId: PropId.WOOD, message: GameConst.HOMELAND_REFRESH_WOOD },
] as const;

/** The hourly yield of the cities. */
export function makeCityRes(session: CommonController): void {
  const book = (answer: Answer) => {
    dealCityResMsg(session.userInfo, answer);
    if (!isCurrent('Defend')) showAttack(session, answer);
  };
  session.ask('city.cityHandler.cityRes', {}, { ...quiet(session), book });
}

function dealCityResMsg(userInfo: UserInfo, answer: Answer): void {
  for (const [type, amount] of readList<[type: string, amount: NumberLike]>(answer.total)) {
    const store = stores.find(({ field }) => field === type);
    if (store) addToBalance(userInfo, answer, store.field, toNumber(amount), () => {});
  }
  for (const store of stores) tellHomeland(userInfo, store);
  tell('City', GameConst.CITY_REFRESH_CITY_RES, readList<CityYield>(answer.res));
}

/** The yield of the automatic exploration, and attacks on the player's cities. */
export function autoAtk(session: CommonController): void {
  const book = (answer: Answer) => {
    if (GameUtils.chkScene()) showAttack(session, answer, false);
    if (answer.autoExplore) takeYield(session.userInfo, answer);
  };
  session.ask('city.cityHandler.autoAtk', {}, { ...quiet(session), book });
}

function takeYield(userInfo: UserInfo, answer: Answer): void {
  const { itemId, val, city } = answer.autoExplore;
  const store = stores.find((one) => one.itemId === itemId);
  const coin = coins[itemId];
  if (coin) addToBalance(userInfo, answer, coin, toNumber(val));
  if (store) addToBalance(userInfo, answer, store.field, toNumber(val), () => tellHomeland(userInfo, store));
  if (itemId === PropId.WEALTH && isCurrent('City')) {
    tell('City', GameConst.CITY_ADD_WEALTH, city, toNumber(val));
  }
}

function tellHomeland(userInfo: UserInfo, { field, message }: (typeof stores)[number]): void {
  if (isCurrent('Homeland')) tell('Homeland', message, userInfo[field]);
}

/** Finished upgrades. The homeland looks after its buildings itself. */
export function chkUpgarding(session: CommonController): void {
  const type = isCurrent('Homeland') ? ['lottery'] : ['lottery', 'building'];
  const book = (answer: Answer) => {
    const { lottery, building } = answer;
    if (lottery && isCurrent('Explore')) {
      const { lv, upgrading } = lottery;
      tell('Explore', GameConst.COMMON_REFRESH_LOTTERY_UPGRADE, lv, toNumber(upgrading) === 1);
    }
    if (isCurrent('Homeland')) return;
    const { userInfo } = session;
    const souls = userInfo.lottery;
    for (const row of readList<BuildingRow>(building)) {
      takeStock(userInfo, answer, row);
      takeBuildingLevel(userInfo, row);
    }
    if (userInfo.lottery !== souls && isCurrent('Explore')) tell('Explore', GameConst.COMMON_REFRESH_LOTTERY);
  };
  session.ask('city.cityHandler.chkUpgarding', { type }, { ...quiet(session), book });
}

/** Borrowed partners who are back. */
export function chkAssign(session: CommonController): void {
  const show = ({ returned }: Answer) => {
    if (returned > 0 && isCurrent('Partner')) tell('Partner', GameConst.PARTNER_REFRESH_ALL);
  };
  session.ask('char.charHandler.chkAssign', {}, { show, refuse: () => {} });
}
