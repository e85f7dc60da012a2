import { resources } from '#engine/ResourceStore';

/** A place on the battle grid: columns grow to the right, rows upward. */
export interface Cell {
  x: number;
  y: number;
}

/** The cells that a side takes, by the number of its members. */
type Cells = Record<number, Cell[]>;

/** The right side of a duel: by the number of those who stand with the leader. */
type DuelCells = Cells & { leader: Cell };

export interface Formation {
  leader: Cell;
  left: Cells;
  right: Cells;
  assault: DuelCells;
  /** Where the right side of a duel comes from. */
  preAssault: DuelCells;
}

export const formation = (): Formation => resources.get<Formation>('pos_json')!;
