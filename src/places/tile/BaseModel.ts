import type { BaseController } from '#framework/BaseController';

/** A feature's data, found through its controller. */
export abstract class BaseModel {
  constructor(controller: BaseController) {
    controller.setModel(this);
  }
}
