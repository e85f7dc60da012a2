import { UIImage } from '#ui/UIImage';

/** How large the picture of a glow is. */
const GLOW_SIZE = 200;

/** A white star in a coloured glow. */
export class StarLight extends UIImage {
  constructor(color: string | number) {
    super();
    Object.assign(this, { src: 'altarGlow', color, alpha: 0 });
    this.setAnchor(0.5);
    const heart = this.addChild(Object.assign(new UIImage(), { src: 'altarOrb' }));
    heart.setAnchor(0.5);
    heart.position.set(GLOW_SIZE / 2);
  }
}
