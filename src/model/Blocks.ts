import type { Id } from '#model/readRecord';

/** Whose messages are hidden: those whom the player has blocked, and those who have blocked him. */
class Blocks {
  private readonly own = new Set<string>();
  private readonly others = new Set<string>();
  /** A line that shows may be one of theirs. */
  onChange = (): void => {};

  has(id: Id | undefined): boolean {
    return this.own.has(String(id)) || this.others.has(String(id));
  }

  /** Takes the server's list in the place of all that was known. */
  load(ids: unknown): void {
    this.clear();
    for (const id of Array.isArray(ids) ? ids : []) this.own.add(String(id));
    this.onChange();
  }

  setOwn(id: Id, isBlocked: boolean): void {
    this.change(this.own, id, isBlocked);
  }

  setOther(id: Id, isBlocked: boolean): void {
    this.change(this.others, id, isBlocked);
  }

  clear(): void {
    this.own.clear();
    this.others.clear();
  }

  private change(ids: Set<string>, id: Id, isIn: boolean): void {
    if (isIn) ids.add(String(id));
    else ids.delete(String(id));
    this.onChange();
  }
}

/** There is one list for the whole run, as there is one profile. */
export const blocks = new Blocks();
