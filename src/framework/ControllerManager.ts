import type { BaseController } from '#framework/BaseController';
import { Log } from '#framework/Log';
import type { Handler } from '#framework/Messages';
import { SingtonClass } from '#framework/SingtonClass';

/** The controllers by key, and the way of a message to each of them. */
export class ControllerManager extends SingtonClass {
  private controllers = new Map<number, BaseController>();

  /** Keeps the controller that was registered first. Made in the middle of a session, it hears pushes from now on. */
  register(key: number, controller: BaseController): void {
    if (this.controllers.has(key)) return;
    this.controllers.set(key, controller);
    controller.onServerClient();
  }

  isExists(key: number): boolean {
    return this.controllers.has(key);
  }

  applyFunc<Id extends number>(
    key: number,
    id: Id,
    ...args: Parameters<Handler<Id>>
  ): ReturnType<Handler<Id>> | null | undefined {
    const controller = this.controllers.get(key);
    if (controller) return controller.applyFunc(id, ...args);
    Log.warn(`模块${key}不存在`);
    return null;
  }

  getController<T extends BaseController = BaseController>(key: number): T | null {
    return (this.controllers.get(key) as T) ?? null;
  }

  getControllerModel(key: number): unknown {
    return this.controllers.get(key)?.getModel() ?? null;
  }

  unregister(key: number): void {
    this.controllers.delete(key);
  }

  clear(): void {
    this.controllers.clear();
  }

  onServerClient(): void {
    for (const controller of this.controllers.values()) controller.onServerClient();
  }

  onReconnect(): void {
    for (const controller of this.controllers.values()) controller.onReconnect();
  }

  onAccountChange(): void {
    for (const controller of this.controllers.values()) controller.onAccountChange();
  }
}
