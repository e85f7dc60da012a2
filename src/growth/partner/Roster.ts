import type { CharRecord } from '#model/CharRecord';
import { type Id, readList, readText } from '#model/readRecord';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { toNumber } from '#rules/toNumber';

export type SortKey = 'quality' | 'total' | 'hp' | 'atk' | 'def' | 'fortune' | 'wisdom' | 'agility';

/** How the server is asked for a page of partners. */
export interface Paging {
  page: number;
  pageSize: number;
  sortBy: SortKey;
  order: 'DESC' | 'ASC';
}

const PAGE = 20;
/** So many rows before the end of what is known, the next page is asked for. */
const AHEAD = 8;

/** The player's partners, as far as the server has told of them: it gives them in pages. */
export class Roster {
  /** As they are shown. */
  rows: CharRecord[] = [];
  kind: SortKey | 'none' = 'quality';
  /** 0 is the server's order, 1 begins with the greatest, 2 with the least. */
  phase = 1;
  private told: CharRecord[] = [];
  /** Pages of the present order that are up to date. */
  private pages = 0;
  private isWhole = true;

  /** The page that is missing while the player looks at the row; -1 when there is none. */
  missingAt(row: number): number {
    return !this.isWhole && row + AHEAD >= this.pages * PAGE ? this.pages : -1;
  }

  pagingFor(page: number): Paging {
    const { kind, phase } = this;
    const isSorted = kind !== 'none' && phase > 0;
    return {
      page,
      pageSize: PAGE,
      sortBy: isSorted ? kind : 'quality',
      order: isSorted && phase === 2 ? 'ASC' : 'DESC',
    };
  }

  /** Begins with what the hub has fetched, the strongest first. */
  begin(chars: CharRecord[]): void {
    Object.assign(this, { kind: chars.length ? 'quality' : 'none', phase: chars.length ? 1 : 0 });
    this.replace(chars, false);
  }

  /** Somebody may have gone: nothing that was known before counts. The rows may have another order. */
  replace(chars: CharRecord[], isOrdered: boolean): void {
    this.told = [];
    this.take(0, chars);
    if (!isOrdered) this.pages = 0;
  }

  /** A page of the present order. The first one means that the list has changed: all others are asked for anew. */
  take(page: number, chars: CharRecord[]): void {
    const fresh = unique(readList(chars));
    const ids = new Set(fresh.map(idOf));
    const others = this.told.filter((char) => !ids.has(idOf(char)));
    // Also with a damaged record a page is full.
    this.isWhole = chars.length < PAGE;
    this.pages = page + 1;
    const before = others.slice(0, page * PAGE);
    this.told = [...before, ...fresh, ...(this.isWhole ? [] : others.slice(before.length))];
    this.sort();
  }

  /** The same button again turns the order round, and then back to the server's. */
  choose(kind: SortKey): void {
    this.phase = kind === this.kind ? (this.phase + 1) % 3 : 1;
    this.kind = this.phase ? kind : 'none';
    this.pages = 0;
    this.sort();
  }

  private sort(): void {
    const { kind, phase, told } = this;
    if (kind === 'none' || !phase) {
      this.rows = told;
      return;
    }
    const values = new Map(told.map((char) => [char, rankOf(char, kind)]));
    const direction = phase === 1 ? -1 : 1;
    this.rows = [...told].sort(
      (a, b) => direction * (values.get(a)! - values.get(b)!) || compare(readText(a.itemId), readText(b.itemId)),
    );
  }
}

const idOf = ({ id }: { id?: Id }): string => readText(id);

const compare = (a: string, b: string): number => (a < b ? -1 : Number(a > b));

function unique(chars: CharRecord[]): CharRecord[] {
  const ids = chars.map(idOf);
  return chars.filter((_, index) => ids.indexOf(ids[index]) === index);
}

function rankOf(char: CharRecord, kind: SortKey): number {
  if (kind === 'total') return AccessoryUtils.calTotal(char);
  if (kind === 'hp') return toNumber(char.hp ?? (char as { maxHp?: unknown }).maxHp);
  return toNumber(char[kind]);
}
