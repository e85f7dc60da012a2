/*
 * Gives access to the stage and its size, read afresh at each call.
 */
import { type Stage, stage } from '#engine/Stage';
import { SingtonClass } from '#framework/SingtonClass';

export class StageUtils extends SingtonClass {
  getStage(): Stage {
    return stage;
  }

  getWidth(): number {
    return stage.width;
  }

  getHeight(): number {
    return stage.height;
  }
}
