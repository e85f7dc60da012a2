import { Container } from 'pixi.js';

/** The land behind a battle: strips in four depths that pass by while the team marches. */
export class Landscape extends Container {
  /** Gives none when its pictures can't be used. */
  static async load(_map: string): Promise<Landscape | null> {
    return null;
  }

  /** What a heavy blow shakes. */
  get shaken(): Container {
    return this;
  }

  start(): void {}

  pause(): void {}
}
