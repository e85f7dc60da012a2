import { type Container, type FederatedPointerEvent, type FederatedWheelEvent, Graphics } from 'pixi.js';
import { ticker } from '#engine/Ticker';
import { Ease, stopTweens, tween } from '#engine/tween';
import { press, type UINode } from '#ui/UINode';
import { uiConfig } from '#ui/uiConfig';

const DRAG_START = 12;
const SLOWEST = 0.02;
const PULL_TO_ASK = 80;
const MOVE_MS = 300;

export type ScrollDirection = 'vertical' | 'horizontal' | 'both';

/** Lets a finger move the content behind its owner's box, and keeps it within its ends. */
export class ScrollPane {
  /** After every change of the position. */
  onScroll: (() => void) | null = null;
  /** When the content is let go after it was pulled well beyond an end. */
  onPull: ((end: 'start' | 'end') => void) | null = null;

  contentWidth = 0;
  contentHeight = 0;

  private clip = new Graphics();
  private position = { x: 0, y: 0 };
  private speed = { x: 0, y: 0 };
  private held: { x: number; y: number; at: number; dragging: boolean } | null = null;
  private lastStep = 0;
  private step = (now: number) => this.glide(now);

  constructor(
    private readonly owner: UINode,
    private readonly content: Container,
    private readonly direction: ScrollDirection = 'vertical',
  ) {
    owner.opaque = true;
    owner.addChild(this.clip);
    content.mask = this.clip;
    owner.on('pointerdown', (event) => this.hold(event));
    owner.on('globalpointermove', (event) => this.drag(event));
    owner.on('pointerup', () => this.release());
    owner.on('pointerupoutside', () => this.release());
    owner.on('wheel', (event) => this.roll(event));
    owner.on('destroyed', () => ticker.remove(this.step));
  }

  /** How far the content is scrolled, in units. */
  get x(): number {
    return this.position.x;
  }
  set x(x: number) {
    this.set(x, this.position.y);
  }
  get y(): number {
    return this.position.y;
  }
  set y(y: number) {
    this.set(this.position.x, y);
  }

  get maxX(): number {
    return this.direction === 'vertical' ? 0 : Math.max(0, this.contentWidth - this.owner.width);
  }
  get maxY(): number {
    return this.direction === 'horizontal' ? 0 : Math.max(0, this.contentHeight - this.owner.height);
  }

  /** Scrolls there, or to the nearest end. */
  moveTo(x: number, y: number, animated = false): void {
    this.stop();
    const target = { x: clamp(x, this.maxX), y: clamp(y, this.maxY) };
    if (animated) tween(this).to(target, MOVE_MS, Ease.cubicOut);
    else this.set(target.x, target.y);
  }

  /** After the owner or the content has changed its size. */
  refresh(): void {
    this.clip.clear().rect(0, 0, this.owner.width, this.owner.height).fill(0xffffff);
    if (!this.held) this.set(clamp(this.position.x, this.maxX), clamp(this.position.y, this.maxY));
  }

  private set(x: number, y: number): void {
    if (x === this.position.x && y === this.position.y) return;
    this.position = { x, y };
    this.content.position.set(-Math.round(x), -Math.round(y));
    this.onScroll?.();
  }

  private stop(): void {
    this.speed = { x: 0, y: 0 };
    ticker.remove(this.step);
    stopTweens(this);
  }

  private hold(event: FederatedPointerEvent): void {
    const moving = Math.abs(this.speed.x) + Math.abs(this.speed.y) > SLOWEST;
    this.stop();
    const { x, y } = this.owner.toLocal(event.global);
    this.held = { x, y, at: event.timeStamp, dragging: false };
    // The touch that stops a glide isn't meant for what lies under the finger.
    if (moving) press.over = true;
  }

  private drag(event: FederatedPointerEvent): void {
    const { held } = this;
    if (!held) return;
    const { x, y } = this.owner.toLocal(event.global);
    const dx = this.direction === 'vertical' ? 0 : held.x - x;
    const dy = this.direction === 'horizontal' ? 0 : held.y - y;
    if (!held.dragging && Math.hypot(dx, dy) < DRAG_START) return;
    if (!held.dragging) {
      if (press.over || (!this.maxX && !this.maxY && !this.onPull)) return;
      press.over = true;
    }
    const ms = Math.max(1, event.timeStamp - held.at);
    this.speed = { x: mix(this.speed.x, dx / ms), y: mix(this.speed.y, dy / ms) };
    this.held = { x, y, at: event.timeStamp, dragging: true };
    this.set(stretch(this.x, dx, this.maxX), stretch(this.y, dy, this.maxY));
  }

  private release(): void {
    if (!this.held) return;
    const { dragging } = this.held;
    this.held = null;
    if (!dragging) return;
    const over = this.direction === 'horizontal' ? beyond(this.x, this.maxX) : beyond(this.y, this.maxY);
    if (Math.abs(over) > PULL_TO_ASK) this.onPull?.(over < 0 ? 'start' : 'end');
    this.lastStep = 0;
    ticker.add(this.step);
  }

  private glide(now: number): void {
    const ms = this.lastStep ? Math.min(50, now - this.lastStep) : 16;
    this.lastStep = now;
    const kept = uiConfig.scrollDeceleration ** (ms / 3);
    const next = (axis: 'x' | 'y', max: number) => {
      const over = beyond(this.position[axis], max);
      if (over) this.speed[axis] = 0;
      else this.speed[axis] *= kept;
      const moved = this.position[axis] + this.speed[axis] * ms;
      return over ? moved - (Math.abs(over) < 1 ? over : over * (1 - 0.8 ** (ms / 16))) : moved;
    };
    this.set(next('x', this.maxX), next('y', this.maxY));
    const resting = Math.abs(this.speed.x) + Math.abs(this.speed.y) < SLOWEST;
    if (resting && !beyond(this.x, this.maxX) && !beyond(this.y, this.maxY)) this.stop();
  }

  private roll(event: FederatedWheelEvent): void {
    this.moveTo(this.x + event.deltaX, this.y + event.deltaY);
  }
}

const clamp = (value: number, max: number) => Math.min(max, Math.max(0, value));
const beyond = (value: number, max: number) => value - clamp(value, max);
const mix = (former: number, latest: number) => former * 0.4 + latest * 0.6;

/** Beyond an end the content follows the finger at half its way. */
function stretch(value: number, by: number, max: number): number {
  const next = value + by;
  return next === clamp(next, max) ? next : value + by / 2;
}
