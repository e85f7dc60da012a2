import { Container, RenderLayer } from 'pixi.js';

const SIDE = 640;
const TOP = 180;

/** In front of all figures, behind what flies about them. */
const BARS = 999_999;

/** The square on which the figures stand. Its origin is its upper left corner. */
export class BattleArea extends Container {
  /** HP bars move with their figures, but nobody covers them. */
  private readonly bars = new RenderLayer();

  constructor() {
    super({ label: 'battleSprite', y: TOP, sortableChildren: true });
    this.bars.zIndex = BARS;
    this.addChild(this.bars as never);
  }

  /** The bar of a figure that isn't on the field yet would hang in the corner of the screen. */
  showBar(bar: Container): void {
    const figure = bar.parent;
    if (!figure || figure.parent) this.bars.attach(bar);
    else figure.once('added', () => bar.destroyed || this.bars.attach(bar));
  }

  override get width(): number {
    return SIDE;
  }

  override get height(): number {
    return SIDE;
  }
}
