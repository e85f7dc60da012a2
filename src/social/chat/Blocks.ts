import type { Id } from '#model/readRecord';

/** Whose messages are hidden: those whom the player has blocked, and those who have blocked him. */
export class Blocks {
  private own = new Set<string>();
  private readonly others = new Set<string>();

  has(id: Id | undefined): boolean {
    return this.own.has(String(id)) || this.others.has(String(id));
  }

  load(ids: unknown): void {
    this.own = new Set(Array.isArray(ids) ? ids.map(String) : []);
  }

  setOwn(id: Id, isBlocked: boolean): void {
    change(this.own, id, isBlocked);
  }

  setOther(id: Id, isBlocked: boolean): void {
    change(this.others, id, isBlocked);
  }

  clear(): void {
    this.own.clear();
    this.others.clear();
  }
}

function change(ids: Set<string>, id: Id, isIn: boolean): void {
  if (isIn) ids.add(String(id));
  else ids.delete(String(id));
}
