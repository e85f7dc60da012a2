import { Container, Sprite, Texture } from 'pixi.js';
import type { Climate } from '#battle/effects/climates';
import { pictureMemory } from '#engine/pictureMemory';
import { stage } from '#engine/Stage';
import { loadPicture } from '#ui/pictures';

const WORN = 'duelGround';
const TURF = 'duelTurf';

/** An old duelling place on the bare ground between two heights, and the grass beside it. */
export class DuelGround extends Container {
  constructor(
    private readonly top: number,
    private readonly foot: number,
    { dust = 0xffffff, grass }: Climate,
  ) {
    super({ label: 'duelGround' });
    this.show(WORN, dust);
    this.show(TURF, grass);
  }

  /** So that all is there when the field opens. */
  static prepare(): void {
    for (const name of [WORN, TURF]) void loadPicture(name);
  }

  private show(name: string, tint: number): void {
    const sprite = this.addChild(new Sprite({ texture: Texture.EMPTY, y: this.top, tint }));
    void pictureMemory.expect(this, loadPicture(name)).then((texture) => {
      if (!texture || this.destroyed) return;
      sprite.texture = texture;
      sprite.setSize(stage.width, this.foot - this.top);
    });
  }
}
