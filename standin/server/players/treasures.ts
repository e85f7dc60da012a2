/*
 * Builds the skills, amulets and horses that the veteran has to spare from a fixed table. Each
 * call creates the treasures anew.
 */
import { createTreasure, type Treasure, type TreasureKind } from '#standin/server/game/treasures';

type Row = [itemId: string, lv: number, quality: number, copies: number];

/** What the veteran owns beside what he uses: four amulets to refine the worn one with, and some to raise. */
const ROWS: Record<TreasureKind, Row[]> = {
  skill: [
    ['302016', 14, 6, 9],
    ['302008', 12, 5, 3],
    ['302022', 9, 8, 1],
    ['302019', 7, 4, 6],
    ['302023', 4, 7, 0],
    ['303018', 3, 5, 2],
    ['304012', 2, 3, 4],
    ['301024', 1, 2, 0],
  ],
  amulet: [
    ['707005', 30, 9, 4],
    ['707001', 24, 9, 6],
    ['707004', 20, 9, 1],
    ['707012', 12, 9, 0],
    ['707009', 18, 7, 12],
    ['707003', 11, 5, 2],
    ['707016', 6, 4, 5],
  ],
  horse: [
    ['709003', 20, 6, 11],
    ['709005', 8, 4, 1],
  ],
};

/**
 * `createTreasure` takes quality before level, the other way round from a row. The id is set after
 * the spread to replace the created one, and it counts from 1 within its kind: `horse-spare-2` is
 * the second horse. Copies are stored as `cnt` for a skill but as `val` for an amulet or a horse,
 * so the first skill gets `cnt: 9` and the first amulet `val: 4`.
 */
export function createSpare(): Record<TreasureKind, Treasure[]> {
  const create = (kind: TreasureKind) =>
    ROWS[kind].map(([itemId, lv, quality, copies], index) => ({
      ...createTreasure(kind, itemId, quality, lv),
      id: `${kind}-spare-${index + 1}`,
      ...(kind === 'skill' ? { cnt: copies } : { val: copies }),
    }));
  return { skill: create('skill'), amulet: create('amulet'), horse: create('horse') };
}
