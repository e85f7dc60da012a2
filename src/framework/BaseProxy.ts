import { App } from '#framework/App';
import type { BaseController } from '#framework/BaseController';
import type { Handler } from '#framework/Messages';
import type { Listener } from '#net/Pomelo';

/** Listens to server pushes and turns them into messages of its controller. */
export abstract class BaseProxy {
  constructor(protected readonly controller: BaseController) {
    controller.addProxy(this);
  }

  applyFunc<Id extends number>(id: Id, ...args: Parameters<Handler<Id>>): ReturnType<Handler<Id>> | undefined {
    return this.controller.applyFunc(id, ...args);
  }

  applyControllerFunc<Id extends number>(
    key: number,
    id: Id,
    ...args: Parameters<Handler<Id>>
  ): ReturnType<Handler<Id>> | null | undefined {
    return this.controller.applyControllerFunc(key, id, ...args);
  }

  /** Binds the listeners, with `listen`, on the current server client; called for each new one. */
  detectPomeloMsg(): void {}

  onAccountChange(): void {}

  /** Hears a push once, however often it is called with the same function. */
  protected listen(event: string, listener: Listener): void {
    App.pomelo?.off(event, listener);
    App.pomelo?.on(event, listener);
  }
}
