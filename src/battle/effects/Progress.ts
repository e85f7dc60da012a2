import type { Container } from 'pixi.js';

/** How far a motion has come, for a tween from 0 to 1. Whatever holds the parent holds it too, and with it it is gone. */
export class Progress {
  private come = 0;

  constructor(
    readonly parent: Container | null,
    private readonly show: (share: number) => void,
  ) {}

  get destroyed(): boolean {
    return !!this.parent?.destroyed;
  }

  get share(): number {
    return this.come;
  }
  set share(share: number) {
    this.come = share;
    this.show(share);
  }
}
