import { attempt } from '#engine/attempt';
import { platform } from '#engine/platform';
import { ticker } from '#engine/Ticker';
import { Log } from '#framework/Log';
import { ObjectPool } from '#framework/ObjectPool';
import { SingtonClass } from '#framework/SingtonClass';
import { TimerHandler2, type TimerMethod } from '#framework/TimerHandler2';

type TimerArguments = [
  delay: number,
  repeatCount: number,
  method: TimerMethod,
  thisObj: unknown,
  onComplete?: (() => void) | null,
  completeThis?: unknown,
];

/** How many timers created during a tick may fire in it; so a timer that renews itself with 0 ms can't hold the page. */
const NEW_TIMERS_PER_TICK = 100;

/**
 * Timers that fire on the engine's frames, known by their method and its object: a new timer of the same pair replaces
 * the old one. A method gets the ms since its previous firing.
 */
export class TimerManager extends SingtonClass {
  private readonly _handlers: TimerHandler2[] = [];
  /** Removed, but in the list until the next tick. */
  private readonly _delHandlers = new Set<TimerHandler2>();
  private _currTime = platform.now();
  private _currFrame = 0;
  private _timeScale = 1;
  private _isPause = false;
  private _pauseTime = 0;

  constructor() {
    super();
    ticker.add((now) => this.tick(now));
  }

  /** Removed timers count until the next tick. */
  get count(): number {
    return this._handlers.length;
  }

  get handlers(): TimerHandler2[] {
    return this._handlers;
  }

  /** A repeat count of 0 repeats without end. */
  doTimer(...timer: TimerArguments): void {
    this.create(false, ...timer);
  }

  /** As `doTimer`, counted in frames. */
  doFrame(...timer: TimerArguments): void {
    this.create(true, ...timer);
  }

  setTimeOut(delayMs: number, method: TimerMethod, thisObj: unknown): void {
    this.doTimer(delayMs, 1, method, thisObj);
  }

  setFrameOut(frames: number, method: TimerMethod, thisObj: unknown): void {
    this.doFrame(frames, 1, method, thisObj);
  }

  remove(method: TimerMethod, thisObj: unknown): void {
    const handler = this.find(method, thisObj);
    if (handler) this._delHandlers.add(handler);
  }

  removeAll(thisObj: unknown): void {
    for (const handler of this._handlers) if (handler.methodObj === thisObj) this._delHandlers.add(handler);
  }

  isExists(method: TimerMethod, thisObj: unknown): boolean {
    return this.find(method, thisObj) !== undefined;
  }

  pause(): void {
    if (this._isPause) return;
    this._isPause = true;
    this._pauseTime = platform.now();
  }

  /** Goes on as if the time since `pause` had not passed. */
  resume(): void {
    if (!this._isPause) return;
    this._isPause = false;
    this._currTime = platform.now();
    const paused = this._currTime - this._pauseTime;
    for (const handler of this._handlers) {
      handler.dealTime += paused;
      if (!handler.userFrame) handler.exeTime += paused;
    }
  }

  /** Scales the time that methods are told, not the deadlines. */
  setTimeScale(scale: number): void {
    this._timeScale = scale;
  }

  private create(
    userFrame: boolean,
    ...[delay, repeatCount, method, methodObj, complateMethod = null, complateMethodObj = null]: TimerArguments
  ): void {
    if (delay < 0 || repeatCount < 0 || !method) return;
    this.remove(method, methodObj);
    const timer: TimerHandler2 = {
      userFrame,
      repeat: repeatCount === 0,
      repeatCount,
      delay,
      method,
      methodObj,
      complateMethod,
      complateMethodObj,
      exeTime: delay + (userFrame ? this._currFrame : this._currTime),
      dealTime: this._currTime,
    };
    this._handlers.push(Object.assign(ObjectPool.pop(TimerHandler2), timer));
  }

  private find(method: TimerMethod, thisObj: unknown): TimerHandler2 | undefined {
    return this._handlers.find(
      (one) => one.method === method && one.methodObj === thisObj && !this._delHandlers.has(one),
    );
  }

  private tick(now: number): void {
    if (this._isPause) return;
    this._currFrame++;
    this._currTime = now;
    this.takeOutRemoved();
    const most = this._handlers.length + NEW_TIMERS_PER_TICK;
    for (let i = 0; i < this._handlers.length && i < most; i++) {
      const handler = this._handlers[i];
      const reached = handler.userFrame ? this._currFrame : this._currTime;
      if (reached >= handler.exeTime && !this._delHandlers.has(handler)) this.fire(handler);
    }
  }

  private takeOutRemoved(): void {
    for (const handler of this._delHandlers) {
      const index = this._handlers.indexOf(handler);
      if (index < 0) {
        Log.warn('what????');
        continue;
      }
      this._handlers.splice(index, 1);
      ObjectPool.push(handler);
    }
    this._delHandlers.clear();
  }

  private fire(handler: TimerHandler2): void {
    const elapsed = (this._currTime - handler.dealTime) * this._timeScale;
    attempt('[Error]timer', () => handler.method.call(handler.methodObj, elapsed));
    handler.dealTime = this._currTime;
    handler.exeTime += handler.delay;
    if (handler.repeat || --handler.repeatCount > 0) return;
    attempt('[Error]timer', () => handler.complateMethod?.call(handler.complateMethodObj));
    this._delHandlers.add(handler);
  }
}
