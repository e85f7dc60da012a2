import { EntityType } from '#consts/EntityType';
import { platform } from '#engine/platform';
import { isRecord, parseRecord } from '#framework/parseRecord';
import type { ItemRecord } from '#model/AccessoryInfo';
import { readText } from '#model/readRecord';
import { AccessoryUtils } from '#rules/AccessoryUtils';

/** A drawn piece of equipment: the server's record, with its kind and its combat power. */
export interface DrawnPiece extends ItemRecord {
  type: string;
  name?: string;
  total: number;
}

const KEY = 'lottery';

/** None without an id, by which the server knows the piece. */
export function readPiece(record: unknown): DrawnPiece | null {
  if (!isRecord(record) || !readText(record.id)) return null;
  return { ...record, type: EntityType.EQUIPMENT, total: AccessoryUtils.calTotal(record as ItemRecord) };
}

// The one piece that is neither used nor sold. It waits for the player in storage, also while the game is closed.

export function undecidedPiece(): DrawnPiece | null {
  return readPiece(parseRecord(platform.storage.getItem(KEY) ?? ''));
}

export function keepPiece(piece: DrawnPiece): void {
  platform.storage.setItem(KEY, JSON.stringify(piece));
}

/** Forgets the piece of that id, and no other. */
export function dropPiece(id: string): void {
  if (readText(undecidedPiece()?.id) === id) platform.storage.removeItem(KEY);
}
