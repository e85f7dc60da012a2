import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

/** The tasks as a scene of their own. Nothing leads there: they open over the scene that runs. */
export class TaskScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Task, GameConst.TASK_INIT);
  }
}
