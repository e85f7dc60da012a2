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

// What is neither used nor sold waits for the player in storage, also while the game is closed. It is one piece, unless
// the answer to an earlier draw was late.

export function undecidedPieces(): DrawnPiece[] {
  const { pieces } = parseRecord(`{"pieces":${platform.storage.getItem(KEY) || null}}`);
  return [pieces]
    .flat()
    .map(readPiece)
    .filter((piece) => piece !== null);
}

/** Behind those that wait already. */
export function keepPiece(piece: DrawnPiece): void {
  const others = undecidedPieces().filter(({ id }) => readText(id) !== readText(piece.id));
  store([...others, piece]);
}

/** Forgets the piece of that id, and no other. */
export function dropPiece(id: string): void {
  const pieces = undecidedPieces();
  const others = pieces.filter((piece) => readText(piece.id) !== id);
  if (others.length < pieces.length) store(others);
}

function store(pieces: DrawnPiece[]): void {
  if (pieces.length) platform.storage.setItem(KEY, JSON.stringify(pieces.length > 1 ? pieces : pieces[0]));
  else platform.storage.removeItem(KEY);
}
