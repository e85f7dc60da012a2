import type { Container } from 'pixi.js';
import type { BaseSpriteView } from '#framework/BaseSpriteView';
import type { Background } from '#places/tile/Background';

/** What the view that hosts the tile world gives. It destroys its entities before itself. */
export interface GameView extends BaseSpriteView {
  /** Holds the bodies of the entities. */
  getGameObjcetLayer(): Container;
  /** Scrolls with the layer of the entities. */
  getGameEffectLayer(): Container;
  getBackground(): Background;
  /** Rows of cells, 1 where one can walk. */
  getBlocksData(): number[][];
}
