import { App } from '#framework/App';
import type { BaseProxy } from '#framework/BaseProxy';
import type { BaseSpriteLayer } from '#framework/BaseSpriteLayer';
import type { BaseSpriteView } from '#framework/BaseSpriteView';
import { ControllerManager } from '#framework/ControllerManager';
import { LayerManager } from '#framework/LayerManager';
import type { Handler } from '#framework/Messages';
import { Questions, type Reply } from '#framework/Questions';

/** A window with its key. It lies among the popups unless the row names another layer. */
export type WindowRow = readonly [
  key: number,
  Window: new (controller: BaseController & never, layer: BaseSpriteLayer) => BaseSpriteView,
  layer?: BaseSpriteLayer,
];

/**
 * Owns a feature's messages, views and push listeners. It is made on first use and lives until the page ends, across
 * sign-outs and server connections.
 */
export abstract class BaseController {
  private handlers = new Map<number, Handler<number>>();
  private proxies: BaseProxy[] = [];
  private model: unknown = null;
  private readonly questions = new Questions();

  registerFunc<Id extends number>(id: Id, handler: Handler<Id>, owner: unknown = this): void {
    this.handlers.set(id, handler.bind(owner));
  }

  addWindows(rows: readonly WindowRow[]): void {
    for (const [key, Window, layer = LayerManager.UI_Popup] of rows) {
      App.ViewManager.register(key, new Window(this as never, layer));
    }
  }

  answers(id: number): boolean {
    return this.handlers.has(id);
  }

  /** Gives the handler's result; a message without a handler does nothing. */
  applyFunc<Id extends number>(id: Id, ...args: Parameters<Handler<Id>>): ReturnType<Handler<Id>> | undefined {
    return this.handlers.get(id)?.(...args);
  }

  applyControllerFunc<Id extends number>(
    key: number,
    id: Id,
    ...args: Parameters<Handler<Id>>
  ): ReturnType<Handler<Id>> | null | undefined {
    return ControllerManager.getSingtonInstance().applyFunc(key, id, ...args);
  }

  setModel(model: unknown): void {
    this.model = model;
  }

  getModel(): unknown {
    return this.model;
  }

  addProxy(proxy: BaseProxy): void {
    this.proxies.push(proxy);
  }

  /** Asks the server, unless the same question is under way. Without a `refuse` a failure is told. */
  ask(route: string, body: object, reply: Reply): void {
    this.questions.ask(route, body, reply);
  }

  /** A new server client has taken the place of the former one. */
  onServerClient(): void {
    this.questions.cutOff();
    for (const proxy of this.proxies) proxy.detectPomeloMsg();
  }

  /** The player is back in the game after a lost connection: what it has cut off may have been done. */
  onReconnect(): void {
    this.questions.recover();
  }

  /** Another account has signed in: what was kept of the former one goes. */
  onAccountChange(): void {
    this.questions.forget();
    for (const proxy of this.proxies) proxy.onAccountChange();
  }
}
