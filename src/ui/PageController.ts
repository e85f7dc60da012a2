import type { Container } from 'pixi.js';

/** Chooses which page of a component shows. Children that differ between pages follow it. */
export class PageController {
  /** After each change. */
  onChange: (() => void) | null = null;
  /** The buttons that choose a page. */
  readonly tabs: Container[] = [];

  private followers: ((page: string | null) => void)[] = [];
  private index = 0;

  constructor(readonly pages: readonly string[]) {}

  /** -1 while no page is chosen. */
  get selectedIndex(): number {
    return this.index;
  }
  set selectedIndex(index: number) {
    if (index === this.index) return;
    this.index = index;
    for (const follow of this.followers) follow(this.selectedPage);
    this.onChange?.();
  }

  get selectedPage(): string | null {
    return this.pages[this.index] ?? null;
  }
  set selectedPage(page: string | null) {
    this.selectedIndex = page === null ? -1 : this.pages.indexOf(page);
  }

  /** Calls the function now and after each change. */
  follow(follower: (page: string | null) => void): void {
    this.followers.push(follower);
    follower(this.selectedPage);
  }
}
