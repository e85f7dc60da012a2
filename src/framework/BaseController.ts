import type { BaseProxy } from '#framework/BaseProxy';
import { ControllerManager } from '#framework/ControllerManager';
import type { Handler } from '#framework/Messages';
import { Questions, type Reply } from '#framework/Questions';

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
    this.questions.forget();
    for (const proxy of this.proxies) proxy.detectPomeloMsg();
  }

  /** Another account has signed in: what was kept of the former one goes. */
  onAccountChange(): void {
    this.questions.forget();
    for (const proxy of this.proxies) proxy.onAccountChange();
  }
}
