/*
 * Answers requests about the home buildings: showing them, raising them, moving people in and out,
 * and praying at SLOT. Handlers keep no state of their own; a game function changes the player,
 * and the describing functions then build the answer from that same player. The change therefore
 * has to come before the description, or the client would get figures from before its own request.
 * Routes that may find a building raised go through afterUpgrade, which also promotes the tasks
 * tied to building levels.
 */
import { BuildingType } from '#consts/BuildingType';
import { TaskType } from '#consts/TaskType';
import type { HomeBuilding } from '#standin/server/game/buildingTable';
import {
  balancesOf,
  describeAll,
  describeBuilding,
  employ,
  inspect,
  isHomeBuilding,
  peopleOf,
  speedUpUpgrade,
  startUpgrade,
} from '#standin/server/game/homeland';
import { pray, prayersLeft } from '#standin/server/game/prayers';
import { promote } from '#standin/server/game/tasks';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { flag, optional, route, whole } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';
import type { StandInServer } from '#standin/server/StandInServer';

/**
 * Code of the refusal with which the advert route answers each request that passes its check.
 */
const NOT_OPEN = 702;
const { HOUSE, SLOT } = BuildingType;

/**
 * Shared by the routes that name a building; it is spread where a route needs more fields, as
 * speedUpBuildingUpgrade does with `val`.
 */
const building = { type: isHomeBuilding };

/** What every window of a building gets; that of the house shows all buildings and the people. */
function windowData(player: Player, type: HomeBuilding): object {
  // Spreading `false` adds nothing, so `buildings` comes only with HOUSE and `val` only with SLOT.
  // A later spread wins over an earlier one with the same key.
  return {
    ...inspect(player, type),
    ...(type === HOUSE && { buildings: describeAll(player) }),
    ...(type === SLOT && { val: prayersLeft(player).val }),
    ...peopleOf(player),
    balances: balancesOf(player),
  };
}

/** The same after a change that may have raised the building. */
function afterUpgrade(player: Player, type: HomeBuilding, server: StandInServer): object {
  // The window is described before the two promotions, so its figures are read before promote
  // touches the player.
  const answer = windowData(player, type);
  promote(player, TaskType.TOWNHALLLV, server, 0);
  promote(player, TaskType.TOWERLV, server, 0);
  return answer;
}

/**
 * The sign is fixed when the table is built: 1 for addEmployee, -1 for subEmployee. These two
 * answer with the whole list and the people, the Spec pair only with the building concerned.
 */
const employAndList = (change: 1 | -1) =>
  route(building, (player, { type }) => {
    employ(player, type, change);
    return { building: describeAll(player), ...peopleOf(player) };
  });

const employAndShow = (change: 1 | -1) =>
  route(building, (player, { type }) => {
    employ(player, type, change);
    return { building: describeBuilding(player, type) };
  });

export const routes: Routes = {
  'city.cityHandler.getBuilding': route({}, (player) => ({ building: describeAll(player), ...peopleOf(player) })),
  'city.cityHandler.buildingInfo': route(building, (player, { type }) => windowData(player, type)),
  'city.cityHandler.upgradeBuilding': route(building, (player, { type }) => ({
    ...startUpgrade(player, type),
    balances: balancesOf(player),
  })),
  'city.cityHandler.buildingUpdated': route(building, (player, { type }, server) => afterUpgrade(player, type, server)),
  'city.cityHandler.speedUpBuildingUpgrade': route({ ...building, val: whole }, (player, { type, val }, server) => {
    // Spending comes first, so that the window below shows the shortened upgrade. `up` is written
    // last and would replace a field of that name from the window.
    const { up } = speedUpUpgrade(player, type, val);
    return { ...afterUpgrade(player, type, server), up };
  }),
  // No adverts are shown.
  'city.cityHandler.speedUpBuildingUpgrade4AD': route(building, () => {
    throw new Refusal(NOT_OPEN);
  }),
  'city.cityHandler.chkBuildingUpgrade': route({}, (player) => ({ buildings: describeAll(player) })),

  'city.cityHandler.addEmployee': employAndList(1),
  'city.cityHandler.subEmployee': employAndList(-1),
  'city.cityHandler.addEmployeeSpec': employAndShow(1),
  'city.cityHandler.subEmployeeSpec': employAndShow(-1),

  'city.cityHandler.getSlot': route({}, (player) => windowData(player, SLOT)),
  'city.cityHandler.slot': route({ all: optional(flag) }, (player, { all = false }) => {
    // Praying comes first, since the prayers left and the balances must be those after it. `gold`
    // and `crew` go out twice, on the top level and within `balances`.
    const bonus = pray(player, all);
    const { gold, crew } = balancesOf(player);
    return { ...prayersLeft(player), bonus, gold, crew, balances: balancesOf(player) };
  }),
};
