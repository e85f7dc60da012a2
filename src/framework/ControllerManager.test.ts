/*
 * Sends messages through a manager to small controllers made here, and counts how often a proxy is
 * told to listen for pushes. Each test makes its own manager, so no registration carries over to
 * the next one.
 */
import { expect, test, vi } from 'vitest';
import { BaseController } from '#framework/BaseController';
import { BaseProxy } from '#framework/BaseProxy';
import { ControllerManager } from '#framework/ControllerManager';

class Greeter extends BaseController {
  constructor(private readonly greeting: string) {
    super();
    this.registerFunc(1, this.greet);
  }

  private greet(name: string): string {
    return `${this.greeting} ${name}`;
  }
}

test('a message reaches the first controller of its key, and its result comes back', () => {
  const controllers = new ControllerManager();
  controllers.register(10, new Greeter('hello'));
  // The key is taken, so this one is dropped without an error and "hello" still answers below.
  controllers.register(10, new Greeter('goodbye'));
  expect(controllers.isExists(10)).toBe(true);
  expect(controllers.applyFunc(10, 1, 'you')).toBe('hello you');
  // The controller is there but has no function 2, hence undefined; null is kept for a key without
  // a controller.
  expect(controllers.applyFunc(10, 2)).toBeUndefined();
});

test('a controller that is made in the middle of a session hears pushes, and goes on after a reconnection', () => {
  const detectPomeloMsg = vi.fn();
  class Listener extends BaseProxy {
    override detectPomeloMsg = detectPomeloMsg;
  }
  const greeter = new Greeter('hello');
  // The proxy has to be tied to its controller before registration, since registering is what
  // makes it listen the first time.
  new Listener(greeter);
  const controllers = new ControllerManager();
  controllers.register(10, greeter);
  expect(detectPomeloMsg).toHaveBeenCalledOnce();
  controllers.onServerClient();
  expect(detectPomeloMsg).toHaveBeenCalledTimes(2);
});

test('a message to nobody gives null and a warning', () => {
  // Keeps the expected warning out of the test output; the spy is taken off again at the end.
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  expect(new ControllerManager().applyFunc(10, 1)).toBeNull();
  expect(warn).toHaveBeenCalledWith('[Warn]模块10不存在');
  warn.mockRestore();
});
