import type { Answer } from '#net/Answer';
import { createRequestId } from '#net/createRequestId';

const FAILURE = 500;

/**
 * Ids by which the server knows a deed again. After an unclear failure it may have been done: the same deed then keeps
 * its id, so that another try does it once.
 */
export class RequestIds {
  private readonly ids = new Map<string, string>();

  /** The ids begin with the word. */
  constructor(private readonly word: string) {}

  idOf(deed: string): string {
    const id = this.ids.get(deed) ?? createRequestId(this.word);
    this.ids.set(deed, id);
    return id;
  }

  /** A definite answer ends the deed, so that the next one is another. */
  settle(deed: string, { error, code }: Answer): void {
    if (!error || Number(code) !== FAILURE) this.ids.delete(deed);
  }

  clear(): void {
    this.ids.clear();
  }
}
