/*
 * Makes pieces of equipment and reads them back: createPiece encodes slot, series and set in the
 * item id, and slotOf gets the slot from that id again. Basic values grow with level and quality,
 * affixes add random extras, and priceOf uses the same growth and worth, with the worth squared.
 * The headless import stands first so that it is evaluated before the modules below it.
 */
import '#standin/server/headless';

import { EquipmentName } from '#consts/EquipmentName';
import { type JoinerType, JoinerType as jobs } from '#consts/JoinerType';
import type { ItemRecord } from '#model/AccessoryInfo';
import { EquipmentUtils, equipmentSlots } from '#rules/EquipmentUtils';
import { toNumber } from '#rules/toNumber';
import { chance, pick, spread, whole } from '#standin/server/game/chance';
import { growth, newId, scale, worth } from '#standin/server/game/fighters';

export interface Piece extends ItemRecord {
  id: string;
  itemId: string;
  lv: number;
  quality: number;
}

const MAX_QUALITY = 10;
const SETS_PER_QUALITY = 4;

/** What a piece of the first level and quality adds. */
const BASICS: Record<EquipmentName, Record<string, number>> = {
  weapon: { atk: 12 },
  accessory: { atk: 5, hp: 20 },
  hat: { hp: 60, def: 2 },
  armor: { hp: 110, def: 4 },
  belt: { hp: 50, def: 2 },
  wristband: { atk: 4, def: 2 },
  shoe: { hp: 50, def: 2 },
  necklace: { atk: 5, hp: 10 },
  ring: { atk: 5 },
};

/** In the order of the weapons' series. */
const WEAPON_JOBS: string[] = [jobs.WARRIOR, jobs.ARCHER, jobs.ENCHANTER, jobs.WIZARD];
const STAT_AFFIXES = ['hp', 'atk', 'def', 'agility', 'fortune'];
const COMBAT_AFFIXES = ['crit', 'dizziness', 'weak', 'poison', 'exhausted', 'blood', 'cure'];

export function createPiece(slot: EquipmentName, lv: number, quality: number, job: JoinerType): Piece {
  const { type } = equipmentSlots.find(({ name }) => name === slot)!;
  // Weapons have one series per job, counted from 1 in the order of WEAPON_JOBS; other slots use
  // series 1.
  const series = slot === EquipmentName.WEAPON ? WEAPON_JOBS.indexOf(job) + 1 : 1;
  // Four sets belong to each quality: quality 3 gives 9 to 12, written as 009 to 012. From quality
  // 10 on the set stays within 37 to 40.
  const set = SETS_PER_QUALITY * (Math.min(quality, MAX_QUALITY) - 1) + whole(1, SETS_PER_QUALITY);
  return {
    id: newId('gear'),
    itemId: `${type}${series}${String(set).padStart(3, '0')}`,
    lv,
    quality,
    ...scale(BASICS[slot], growth(lv) * worth(quality) * spread(0.12)),
    ...affixes(quality),
  };
}

export function slotOf(piece: ItemRecord): EquipmentName {
  return EquipmentUtils.getNameByItemId(piece.itemId)!;
}

export function priceOf(piece: ItemRecord): number {
  return Math.round(14 * growth(toNumber(piece.lv, 1)) * worth(toNumber(piece.quality, 1)) ** 2);
}

/** One from quality 2 on, a further one every second quality. */
export function affixes(quality: number, most = 4): Record<string, string | number> {
  const entries = Array.from({ length: Math.floor(quality / 2) }, (_, index) => {
    // Drawn anew for each place, so the same affix can occur twice.
    const id = pick(chance(0.6) ? STAT_AFFIXES : COMBAT_AFFIXES);
    return [
      [`buff${index + 1}`, id],
      [`buff${index + 1}Val`, whole(1, quality)],
    ];
  });
  // Each entry still holds an affix's id and value together here, so the cut counts affixes, not
  // fields: quality 10 makes five and keeps four.
  return Object.fromEntries(entries.slice(0, most).flat());
}
