import { Container } from 'pixi.js';

/** A layer of the stage. It takes no touches itself, what stands in it does. */
export class BaseSpriteLayer extends Container {
  constructor(label: string) {
    super({ label, eventMode: 'passive' });
  }
}
