/*
 * Maps a kind of task to the function that leads to where it is done. Each function sends one
 * message to another controller through the view it is given, so nothing here depends on the task
 * window. The lookup by type can come out undefined, and callers have to allow for that.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { TaskType } from '#consts/TaskType';
import type { BaseSpriteView } from '#framework/BaseSpriteView';

type Way = (from: BaseSpriteView) => void;

const { Dispatch, Common } = ControllerConst;
/**
 * The undefined holds the place of the message's first argument, so that true arrives as the
 * second.
 */
const toExplore: Way = (from) => from.applyControllerFunc(Dispatch, GameConst.DISPATCH_TO_EXPLORE, undefined, true);
const toHome: Way = (from) => from.applyControllerFunc(Dispatch, GameConst.DISPATCH_TO_HOME);
const toHomeland: Way = (from) => from.applyControllerFunc(Dispatch, GameConst.DISPATCH_TO_HOMELAND);
const toShop: Way = (from) => from.applyControllerFunc(Dispatch, GameConst.DISPATCH_TO_SHOP);
/**
 * The only way that goes to the Common controller instead of Dispatch.
 */
const toLeader: Way = (from) => from.applyControllerFunc(Common, GameConst.COMMON_SHOW_LEADER);

/** Where each kind of task is done. What is missing here isn't done in one place. */
export const destinations: Partial<Record<string, Way>> = {
  [TaskType.LVUP]: toExplore,
  [TaskType.PASSLAYER]: toExplore,
  [TaskType.DEFEATENEMY]: toExplore,
  [TaskType.LOTTERY]: toExplore,
  [TaskType.LOTTERYLV]: toExplore,
  [TaskType.OCUPPYCITY]: toHome,
  [TaskType.ARENA]: toHomeland,
  [TaskType.TOWERLV]: toHomeland,
  [TaskType.TOWNHALLLV]: toHomeland,
  [TaskType.HOUSELV]: toHomeland,
  [TaskType.FOODFACTORYLV]: toHomeland,
  [TaskType.ACADEMYLV]: toHomeland,
  [TaskType.CAMPLV]: toHomeland,
  [TaskType.HOSPITALLV]: toHomeland,
  [TaskType.BANKLV]: toHomeland,
  [TaskType.SLOTSKILL]: toShop,
  [TaskType.SLOTPARTNER]: toShop,
  [TaskType.SLOTAMULET]: toShop,
  [TaskType.STRENGTHSKILL]: toLeader,
  [TaskType.STRENGTHPARTNER]: toLeader,
  [TaskType.STRENGTHAMULET]: toLeader,
};
