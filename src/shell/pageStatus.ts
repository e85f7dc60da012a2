/** What the page shows until the first screen stands. The loader, a script of its own, puts it on the global object. */
export interface PageStatus {
  /** 0 to 1. */
  progress(share: number): void;
  /** Shows what went wrong in place of the progress, with a button that loads the page anew. */
  fail(reason: unknown): void;
  hide(): void;
}

export const pageStatus = (): PageStatus => (globalThis as unknown as { pageStatus: PageStatus }).pageStatus;
