/*
 * Runs the player's buildings: their upgrades, their workers and what these produce. No timer is
 * at work; `catchUp` works out from the clock what has happened since the last call, and whatever
 * reads or changes a building calls it first. Levels live in the player's own building records,
 * while workers, the running upgrade and the time of the last booking are kept in `Works`. Only
 * one building rises at a time, and none but the town hall may rise above the town hall's level.
 */
import { BuildingType } from '#consts/BuildingType';
import { EntityStatus } from '#consts/EntityStatus';
import { GlobalCfg } from '#consts/GlobalCfg';
import { PropId } from '#consts/PropId';
import type { BuildingRecord } from '#model/BuildingInfo';
import { BuildingUtils } from '#rules/BuildingUtils';
import { toNumber } from '#rules/toNumber';
import { clock, secondsUntil } from '#standin/server/clock';
import {
  costsAt,
  durationAt,
  effectsOf,
  type HomeBuilding,
  homeBuildings,
  peopleAt,
  producers,
  productionOf,
} from '#standin/server/game/buildingTable';
import { spendTickets, TICKET_SECONDS } from '#standin/server/game/lottery';
import { prayersLeft } from '#standin/server/game/prayers';
import { give, ownedOf, pay } from '#standin/server/game/stock';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

const TOO_LITTLE = 28001;
const OTHER_UPGRADE = 28002;
const WRONG_STATE = 28003;
const NOBODY_IDLE = 28004;
const NO_ROOM = 28005;
const TOWNHALL_TOO_LOW = 28006;
const NOBODY_THERE = 28010;

const MINUTE_MS = 60_000;
const { TOWNHALL, HOUSE, SLOT } = BuildingType;

interface Works {
  employee: Partial<Record<HomeBuilding, number>>;
  /** The building that rises, and when it is done. */
  upgrade: { type: HomeBuilding; endsAt: number } | null;
  /** Buildings that have risen without their window knowing. */
  risen: Set<string>;
  /**
   * Production is booked up to this time, in milliseconds.
   */
  producedAt: number;
}

/** Who has places to give has filled half of them; one person each cooks and fells trees from the start. */
function firstWorkers(player: Player): Works['employee'] {
  // Three places give one worker and one place gives none. Zeros are filtered out, so that they
  // don't overwrite the single cook and woodcutter in `worksOf`.
  const half = producers.map((type) => [type, Math.floor(placesOf(player, type) / 2)]);
  return Object.fromEntries(half.filter(([, workers]) => workers));
}

const worksOf = stateOf(
  (player): Works => ({
    employee: { foodFactory: 1, timber: 1, ...firstWorkers(player) },
    upgrade: null,
    risen: new Set(),
    producedAt: clock.now(),
  }),
);

/**
 * Narrows a type of unknown origin. `recordOf` takes for granted that the player has a record of
 * the type, so this check belongs before it.
 */
export function isHomeBuilding(type: unknown): type is HomeBuilding {
  return homeBuildings.includes(type as HomeBuilding);
}

const recordOf = (player: Player, type: HomeBuilding): BuildingRecord =>
  player.building.find((one) => one.type === type)!;
const placesOf = (player: Player, type: HomeBuilding) =>
  BuildingUtils.getBuildingEmployeeCapacity(recordOf(player, type));
const levelOf = (player: Player, type: HomeBuilding) => toNumber(recordOf(player, type).lv, 1);

// ---- What time brings

/** Ends the upgrade whose time is over, and books what the workers have produced. */
export function catchUp(player: Player): Works {
  const works = worksOf(player);
  const { upgrade } = works;
  // Without this step a finished upgrade would go on blocking the next one.
  if (upgrade && upgrade.endsAt <= clock.now()) {
    const building = recordOf(player, upgrade.type);
    const lv = toNumber(building.lv) + 1;
    Object.assign(building, { lv }, effectsOf(upgrade.type, lv, works.employee[upgrade.type]));
    works.upgrade = null;
    works.risen.add(upgrade.type);
  }
  const minutes = Math.floor((clock.now() - works.producedAt) / MINUTE_MS);
  // Only whole minutes are booked, and the rest is kept. After 90 seconds the time moves on by 60,
  // and the other 30 count towards the next minute; setting it to now would lose them with each
  // call.
  works.producedAt += minutes * MINUTE_MS;
  for (const type of producers) {
    const { itemId, val } = productionOf(type, levelOf(player, type), works.employee[type] ?? 0);
    give(player, { itemId, val: val * minutes });
  }
  return works;
}

export function balancesOf(player: Player): Record<string, number> {
  const { gold } = player.player;
  const { crew, speedUp, wood, food, mithril, lottery } = player.resources;
  return { gold, crew, speedUp, wood, food, mithril, lottery };
}

// ---- Records as the client shows them

export function describeBuilding(player: Player, type: HomeBuilding): object {
  // Read after catching up, so `upgrade` is null if it has just ended, and the level below is the
  // new one.
  const { upgrade, employee } = catchUp(player);
  const building = recordOf(player, type);
  const lv = toNumber(building.lv, 1);
  const isRising = upgrade?.type === type;
  // `duration` has two meanings: the seconds left while the building rises, otherwise how long the
  // next upgrade would take.
  return {
    ...building,
    ...effectsOf(type, lv, employee[type]),
    status: isRising ? EntityStatus.COMPOSITING : EntityStatus.NORMAL,
    duration: isRising ? secondsUntil(upgrade.endsAt) : durationAt(lv),
    employee: employee[type] ?? 0,
    maxLv: GlobalCfg.MAX_BUILDING_LV,
    upgradeCostVersion: 2,
    upgradeCosts: costsAt(lv),
    ...(type === SLOT && prayersLeft(player)),
    balances: balancesOf(player),
  };
}

export function describeAll(player: Player): object[] {
  return homeBuildings.map((type) => describeBuilding(player, type));
}

export function peopleOf(player: Player): { jobless: number; people: number } {
  const people = peopleAt(levelOf(player, HOUSE));
  // This counts the workers of all buildings together, as they share one population: 5 people with
  // 2 employed leave 3 idle.
  const employed = Object.values(worksOf(player).employee).reduce((sum, count) => sum + count, 0);
  return { jobless: people - employed, people };
}

/** The record for a window; `up` tells once that the building has risen. */
export function inspect(player: Player, type: HomeBuilding): { building: object; crew: number; up: number } {
  const building = describeBuilding(player, type);
  // `delete` returns true only if the type was in the set, which makes `up` 1 a single time. The
  // building has to be described first, because that may be what ends the upgrade and adds it.
  return { building, crew: player.resources.crew, up: worksOf(player).risen.delete(type) ? 1 : 0 };
}

// ---- Upgrades

export function startUpgrade(player: Player, type: HomeBuilding): object {
  const works = catchUp(player);
  const lv = levelOf(player, type);
  if (works.upgrade) throw new Refusal(OTHER_UPGRADE, { type: works.upgrade.type });
  if (lv >= GlobalCfg.MAX_BUILDING_LV) throw new Refusal(WRONG_STATE);
  // Equal levels are refused too: with both at 1, the town hall has to go to 2 first. The refusal
  // carries the level that was wanted.
  if (type !== TOWNHALL && lv >= levelOf(player, TOWNHALL)) throw new Refusal(TOWNHALL_TOO_LOW, { lv: lv + 1 });
  const cost = costsAt(lv);
  // Paid after the checks, so a refused request costs nothing, and before the upgrade is set, so
  // that a refusal to pay starts none.
  pay(player, cost, TOO_LITTLE);
  works.upgrade = { type, endsAt: clock.now() + 1000 * durationAt(lv) };
  return { building: describeBuilding(player, type), crew: ownedOf(player, PropId.CREW), cost };
}

export function speedUpUpgrade(player: Player, type: HomeBuilding, tickets: number): { up: number } {
  const { upgrade } = catchUp(player);
  // If the upgrade has ended meanwhile or another building is rising, no tickets are spent and the
  // player just gets the current record.
  if (upgrade?.type === type) {
    spendTickets(player, tickets, secondsUntil(upgrade.endsAt));
    // The end may now lie in the past. `inspect` catches up again, so the building rises within
    // this same request and `up` is 1.
    upgrade.endsAt -= 1000 * TICKET_SECONDS * tickets;
  }
  return inspect(player, type);
}

// ---- Workers

export function employ(player: Player, type: HomeBuilding, change: 1 | -1): void {
  if (!producers.includes(type)) throw new Refusal(WRONG_STATE);
  // Catching up comes before the number changes, so that the minutes gone by are booked with the
  // workers who were there.
  const { employee } = catchUp(player);
  const workers = employee[type] ?? 0;
  if (change > 0 && !peopleOf(player).jobless) throw new Refusal(NOBODY_IDLE);
  if (change > 0 && workers >= placesOf(player, type)) throw new Refusal(NO_ROOM);
  if (change < 0 && !workers) throw new Refusal(NOBODY_THERE);
  // `employee` is the object held in `Works`, so this stores the new number.
  employee[type] = workers + change;
}
