import type { Id } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import { Freshness } from '#net/Freshness';

const LIST = 'list';

/** Whose messages are hidden: those whom the player has blocked, and those who have blocked him. */
class Blocks {
  private readonly own = new Set<string>();
  private readonly others = new Set<string>();
  private readonly told = new Freshness();
  /** A line that shows may be one of theirs. */
  onChange = (): void => {};

  has(id: Id | undefined): boolean {
    return this.own.has(String(id)) || this.others.has(String(id));
  }

  /** Takes the server's list in the place of all that was known; false when it may lack what has changed since. */
  load(answer: Answer): boolean {
    if (!this.told.takes(LIST, answer)) return false;
    this.clear();
    for (const id of Array.isArray(answer.blacklist) ? answer.blacklist : []) this.own.add(String(id));
    this.onChange();
    return true;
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
    this.told.outdate(LIST);
    this.onChange();
  }
}

/** There is one list for the whole run, as there is one profile. */
export const blocks = new Blocks();
