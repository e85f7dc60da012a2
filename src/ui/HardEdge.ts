import { type Container, Graphics } from 'pixi.js';
import type { Edge } from '#ui/Edge';
import type { UINode } from '#ui/UINode';

/** Cuts what scrolls at its owner's box. The content can't be a render group: PixiJS would move the cut along with it. */
export class HardEdge implements Edge {
  private readonly clip = new Graphics().rect(0, 0, 1, 1).fill(0xffffff);

  constructor(
    private readonly owner: UINode,
    private readonly content: Container,
  ) {
    owner.addChild(this.clip);
  }

  hideBeyond(hide: boolean): void {
    this.clip.scale.set(this.owner.width, this.owner.height);
    this.clip.visible = hide;
    this.content.mask = hide ? this.clip : null;
  }
}
