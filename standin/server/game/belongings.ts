/*
 * Makes up the equipment, amulet and buffs of a rival at the first request and keeps them per
 * player and rival. Since the values are drawn at random, the map is what makes a second look at
 * the same rival show the same things.
 */
import { EquipmentName } from '#consts/EquipmentName';
import type { ItemRecord } from '#model/AccessoryInfo';
import { toNumber } from '#rules/toNumber';
import { pick, whole } from '#standin/server/game/chance';
import { createPiece } from '#standin/server/game/equipment';
import { newId } from '#standin/server/game/fighters';
import type { Rival } from '#standin/server/game/rivals';
import type { Player } from '#standin/server/Player';
import { stateOf } from '#standin/server/stateOf';
import { amulets } from '#tools/tables/items';

interface Belongings {
  equipment: Record<string, ItemRecord>;
  amulet: ItemRecord;
  buffs: { itemId: string; val: number }[];
}

const known = stateOf(() => new Map<string, Belongings>());

/** What another player's profile shows beside his fighters, whose stats count it already. */
export function belongingsOf(player: Player, rival: Rival): Belongings {
  const all = known(player);
  const belongings = all.get(rival.id) ?? furnish(rival);
  all.set(rival.id, belongings);
  return belongings;
}

function furnish({ lv, chars: [leader] }: Rival): Belongings {
  // The first fighter sets the upper limit of quality, so the rival needs at least one. With 5 the
  // draws run from 2 to 5, with 2 from 1 to 2.
  const best = toNumber(leader.quality, 1);
  const quality = () => whole(Math.max(1, best - 3), best);
  // Drawn anew for each piece: level 50 gives 30 to 50, level 12 gives 1 to 12.
  const level = () => whole(Math.max(1, lv - 20), lv);
  // Everybody lacks something.
  const missing = pick(Object.values(EquipmentName));
  const worn = Object.values(EquipmentName).filter((slot) => slot !== missing);
  return {
    equipment: Object.fromEntries(
      worn.map((slot) => [slot, createPiece(slot, level(), quality(), leader.type as 'warrior')]),
    ),
    amulet: { id: newId('amulet'), itemId: pick(Object.keys(amulets())), lv: level(), quality: quality() },
    buffs: ['crit', 'hp', 'detheft'].map((itemId) => ({ itemId, val: whole(2, 12) })),
  };
}
