/*
 * Moves amulets and horses between the one in use, `formation[kind]`, and the idle ones in
 * `spare[kind]`, and raises or refines them. The same objects are changed in place throughout, so
 * a record found by id stays the one that the player owns. `wearBest` compares strengths and hands
 * over to `wear`, which in turn relies on `takeOff`. Refining takes two calls: `refine` uses up
 * materials and keeps the result pending, and `decide` writes it into the amulet or drops it.
 */
import type { ItemRecord } from '#model/AccessoryInfo';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { toNumber } from '#rules/toNumber';
import { raise } from '#standin/server/game/fighters';
import {
  canRise,
  isHighest,
  rise,
  riseAll,
  roll,
  type Treasure,
  treasuresOf,
  type WornKind,
} from '#standin/server/game/treasures';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

// What the leader wears or rides one of.

const MATERIALS = 4;
const NOT_FOUND = 400;
const CHOICE_PENDING = 400;
const codes = {
  amulet: { tooFew: 31001, nothing: 31002, highest: 31003 },
  horse: { tooFew: 30001, nothing: 30001, highest: 30001 },
};

export function findGear(player: Player, kind: WornKind, id: string): Treasure {
  const item = treasuresOf(player, kind).find((one) => one.id === id);
  if (!item) throw new Refusal(NOT_FOUND);
  return item;
}

/** The strongest idle one, if it is stronger than the one in use. */
function betterOne({ formation, spare }: Player, kind: WornKind): ItemRecord | undefined {
  // Sorting works in place, so it is done on a copy to leave the player's own order alone.
  const best = [...spare[kind]].sort((a, b) => AccessoryUtils.calTotal(b) - AccessoryUtils.calTotal(a))[0];
  // One of equal strength doesn't count as better, so `wearBest` never swaps between two equals.
  return AccessoryUtils.calTotal(best) > AccessoryUtils.calTotal(formation[kind]) ? best : undefined;
}

export function gearNews(player: Player, kind: WornKind): { hasFight: 0 | 1; hasLvUp: 0 | 1 } {
  return {
    hasFight: betterOne(player, kind) ? 1 : 0,
    hasLvUp: treasuresOf(player, kind).some((item) => canRise(kind, item)) ? 1 : 0,
  };
}

export function describeGear(player: Player, kind: WornKind): object {
  return { [`${kind}s`]: treasuresOf(player, kind), ...gearNews(player, kind) };
}

export function wear(player: Player, kind: WornKind, id: string): ItemRecord {
  const { formation, spare } = player;
  const item = findGear(player, kind, id);
  if (item === formation[kind]) return item;
  // This has to come before the new one is put on, since `takeOff` removes whatever
  // `formation[kind]` holds at that moment.
  takeOff(player, kind);
  spare[kind] = spare[kind].filter((one) => one !== item);
  formation[kind] = Object.assign(item, { isFight: 1 });
  return item;
}

export function takeOff({ formation, spare }: Player, kind: WornKind): ItemRecord | undefined {
  const worn = formation[kind];
  // The flag is cleared as the piece goes back among the idle ones; with nothing worn, the result
  // is undefined.
  if (worn) spare[kind].push(Object.assign(worn, { isFight: 0 }));
  delete formation[kind];
  return worn;
}

/** Whether another one is in use now. */
export function wearBest(player: Player, kind: WornKind): boolean {
  const better = betterOne(player, kind);
  if (better) wear(player, kind, String(better.id));
  return !!better;
}

export function levelUpGear(player: Player, kind: WornKind, id: string): ItemRecord {
  const item = findGear(player, kind, id);
  // Asked first, so that an amulet at the top level gets its own code and not the one for too few
  // materials.
  if (isHighest(item)) throw new Refusal(codes[kind].highest);
  if (!canRise(kind, item)) throw new Refusal(codes[kind].tooFew);
  rise(kind, item);
  return item;
}

export function levelUpAllGear(player: Player, kind: WornKind): object[] {
  const upgrade = riseAll(player, kind);
  if (!upgrade.length) throw new Refusal(codes[kind].nothing);
  return upgrade;
}

// ---- Refining an amulet with four others

/** A new roll that the player hasn't decided about. */
const choices = stateOf((): { pending?: { amulet: Treasure; rst: ItemRecord } } => ({}));

/** Asked again before the choice, it gives the same roll and takes no more materials. */
export function refine(player: Player, id: string, items: string[]): ItemRecord {
  const choice = choices(player);
  const { pending } = choice;
  if (pending) {
    if (pending.amulet.id !== id) throw new Refusal(CHOICE_PENDING);
    return pending.rst;
  }
  const amulet = findGear(player, 'amulet', id);
  // Only idle amulets are found, so an id that is unknown or worn makes `used` shorter than
  // `items`.
  const used = player.spare.amulet.filter((one) => items.includes(String(one.id)));
  const isGood = used.every((one) => one !== amulet && one.quality === amulet.quality);
  // Both lengths count. Four ids with one given twice find only three amulets, and five ids of
  // which four fit still make five; either is refused before anything is taken.
  if (!isGood || used.length !== MATERIALS || items.length !== MATERIALS) throw new Refusal(codes.amulet.tooFew);
  player.spare.amulet = player.spare.amulet.filter((one) => !used.includes(one));
  // The affixes are dropped from a copy, because the amulet itself must stay as it is until the
  // player decides.
  const rst = { ...dropAffixes({ ...amulet }), ...roll('amulet', toNumber(amulet.quality, 1), toNumber(amulet.lv, 1)) };
  choice.pending = { amulet, rst };
  return rst;
}

export function pendingChoice(player: Player): object {
  return choices(player).pending ?? {};
}

/** A choice that has been made already changes nothing more. */
export function decide(player: Player, id: string, takesNew: boolean): void {
  const choice = choices(player);
  const { pending } = choice;
  if (pending?.amulet.id !== id) return;
  // Either answer ends the pending choice, and `refine` can roll anew.
  delete choice.pending;
  if (!takesNew) return;
  // What it has gained since the refining stays.
  const { lv, val, isFight } = pending.amulet;
  // The amulet may have risen while the roll was waiting. If it was rolled at level 1 and is now
  // at 11, `growth` gives 1 and 2 ** 2.6, so stats of 100 become about 606.
  raise(pending.rst, toNumber(lv, 1));
  // The old affixes go first, or those in places that the new roll leaves empty would remain.
  // Writing into the amulet keeps it where it is, worn or idle.
  Object.assign(dropAffixes(pending.amulet), pending.rst, { val, isFight });
}

function dropAffixes(item: Treasure): Treasure {
  for (const place of [1, 2, 3, 4]) {
    Reflect.deleteProperty(item, `buff${place}`);
    Reflect.deleteProperty(item, `buff${place}Val`);
  }
  return item;
}
