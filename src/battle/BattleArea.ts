import { Container } from 'pixi.js';

const SIDE = 640;
const TOP = 180;

/** The square on which the figures stand. Its origin is its upper left corner. */
export class BattleArea extends Container {
  constructor() {
    super({ label: 'battleSprite', y: TOP, sortableChildren: true });
  }

  override get width(): number {
    return SIDE;
  }

  override get height(): number {
    return SIDE;
  }
}
