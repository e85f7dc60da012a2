import type { ComponentType } from '#places/tile/ComponentType';
import type { GameObject } from '#places/tile/GameObject';

/** A behaviour of an entity. Pooled: a subclass sets its own fields anew in `start`. */
export abstract class Component {
  /** Both stand from before `start` until `stop`. */
  type!: ComponentType;
  entity!: GameObject;
  isRuning = false;
  /** Ms since the latest update. */
  dealTime = 0;
  /** Ms between two updates; 0 for one in every frame. */
  readonly dealInterval: number = 0;

  start(): void {
    this.dealTime = 0;
    this.isRuning = true;
  }

  stop(): void {
    this.isRuning = false;
    Object.assign(this, { type: null, entity: null });
  }

  /** Gets the ms of the present frame, however long the latest update is ago. */
  update(_elapsedMs: number): void {}
}
