import type { Container, FederatedPointerEvent, FederatedWheelEvent, PointData } from 'pixi.js';
import { stage } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { Ease, stopTweens, tween } from '#engine/tween';
import type { Edge } from '#ui/Edge';
import { HardEdge } from '#ui/HardEdge';
import { press } from '#ui/press';
import type { UINode } from '#ui/UINode';
import { uiConfig } from '#ui/uiConfig';

const DRAG_START = 12;
const SLOWEST = 0.02;
/** A finger that has rested this long before it is lifted throws nothing. */
const REST_MS = 60;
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

  private position = { x: 0, y: 0 };
  private speed = { x: 0, y: 0 };
  private held: { finger: number; x: number; y: number; at: number } | null = null;
  private lastStep = 0;
  private step = (now: number) => this.glide(now);
  private goal: () => PointData = () => this.position;
  private ahead = 0;

  /** The owner's own action on a change of the position comes before that of others. */
  constructor(
    private readonly owner: UINode,
    private readonly content: Container,
    public direction: ScrollDirection = 'vertical',
    private readonly onMove: () => void = () => {},
    private readonly edge: Edge = new HardEdge(owner, content),
  ) {
    owner.opaque = true;
    owner.on('pointerdown', (event) => this.hold(event));
    owner.on('globalpointermove', (event) => this.drag(event));
    owner.on('pointerup', (event) => this.release(event));
    owner.on('pointerupoutside', (event) => this.release(event));
    owner.on('wheel', (event) => this.roll(event));
    owner.on('destroyed', () => this.stop());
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

  /** How far down the content is scrolled: 0 at its top, 1 at its end. */
  get shareY(): number {
    return this.maxY && this.y / this.maxY;
  }

  /** Scrolls there, or to the nearest end. */
  moveTo(x: number, y: number, animated = false): void {
    this.moveToward(() => ({ x, y }), animated);
  }

  /** Brings an object of the content to the middle of the box, as far as that reaches. */
  centre(object: UINode): void {
    const { x, y } = this.content.toLocal({ x: object.width / 2, y: object.height / 2 }, object);
    this.moveTo(x - this.owner.width / 2, y - this.owner.height / 2);
  }

  /** Scrolls to a point that may shift on the way, as a row does when one above it turns out higher than was thought. */
  moveToward(goal: () => PointData, animated = false): void {
    this.stop();
    this.goal = goal;
    this.ahead = 1;
    if (animated) tween(this).to({ wayLeft: 0 }, MOVE_MS, Ease.cubicOut);
    else this.wayLeft = 0;
  }

  /** The share of an animated way that still lies ahead. */
  get wayLeft(): number {
    return this.ahead;
  }
  set wayLeft(ahead: number) {
    // A hair before its end the way is over already.
    const kept = this.ahead && ahead / this.ahead;
    this.ahead = ahead;
    for (let isThere = false; !isThere; ) {
      const { x, y } = this.goal();
      const { x: fromX, y: fromY } = this.position;
      const [toX, toY] = [clamp(x, this.maxX), clamp(y, this.maxY)];
      this.set(toX + (fromX - toX) * kept, toY + (fromY - toY) * kept);
      // What comes into sight at the goal may shift it once more.
      isThere = ahead > 0 || (this.x === fromX && this.y === fromY);
    }
  }

  /** For content that has grown or shrunk above what is in sight: that stays where it is. */
  shift(by: number): void {
    this.position.y += by;
    this.content.y -= by;
  }

  /** After the owner or the content has changed its size. */
  refresh(): void {
    this.hideBeyond(this.maxX > 0 || this.maxY > 0);
    if (!this.held) this.set(clamp(this.position.x, this.maxX), clamp(this.position.y, this.maxY));
  }

  /** Only while something may stand beyond the box and on the stage. */
  private hideBeyond(hide: boolean): void {
    const { width, height } = this.owner;
    this.edge.hideBeyond(hide && (width < stage.width || height < stage.height));
  }

  private set(x: number, y: number): void {
    if (x === this.position.x && y === this.position.y) return;
    this.position = { x, y };
    this.content.position.set(-x, -y);
    this.onMove();
    this.onScroll?.();
  }

  private stop(): void {
    this.speed = { x: 0, y: 0 };
    ticker.remove(this.step);
    stopTweens(this);
  }

  private hold(event: FederatedPointerEvent): void {
    // The touch that stops a glide isn't meant for what lies under the finger.
    if (Math.abs(this.speed.x) + Math.abs(this.speed.y) > SLOWEST) press.over = true;
    this.stop();
    const { x, y } = this.owner.toLocal(event.global);
    this.held = { finger: event.pointerId, x, y, at: timeOf(event) };
  }

  private drag(event: FederatedPointerEvent): void {
    const { held } = this;
    if (held?.finger !== event.pointerId) return;
    const { x, y } = this.owner.toLocal(event.global);
    const dx = this.direction === 'vertical' ? 0 : held.x - x;
    const dy = this.direction === 'horizontal' ? 0 : held.y - y;
    if (press.dragged !== this) {
      if (press.dragged || Math.hypot(dx, dy) < DRAG_START) return;
      if (!this.maxX && !this.maxY && !this.onPull) return;
      press.dragged = this;
      this.hideBeyond(true);
    }
    press.over = true;
    const at = timeOf(event);
    const ms = Math.max(1, at - held.at);
    this.speed = { x: mix(this.speed.x, dx / ms), y: mix(this.speed.y, dy / ms) };
    this.held = { finger: held.finger, x, y, at };
    this.set(stretch(this.x, dx, this.maxX), stretch(this.y, dy, this.maxY));
  }

  private release(event: FederatedPointerEvent): void {
    const { held } = this;
    if (held?.finger !== event.pointerId) return;
    this.held = null;
    if (timeOf(event) - held.at > REST_MS) this.speed = { x: 0, y: 0 };
    const over = this.direction === 'horizontal' ? beyond(this.x, this.maxX) : beyond(this.y, this.maxY);
    this.lastStep = 0;
    ticker.add(this.step);
    if (Math.abs(over) > PULL_TO_ASK) this.onPull?.(over < 0 ? 'start' : 'end');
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
    const isResting = Math.abs(this.speed.x) + Math.abs(this.speed.y) < SLOWEST;
    if (!isResting || beyond(this.x, this.maxX) || beyond(this.y, this.maxY)) return;
    this.stop();
    this.refresh();
  }

  private roll(event: FederatedWheelEvent): void {
    this.moveTo(this.x + event.deltaX, this.y + event.deltaY);
  }
}

/** When the finger did it: a busy page hears of it later. */
const timeOf = (event: FederatedPointerEvent) => (event.nativeEvent as PointerEvent).timeStamp;
const clamp = (value: number, max: number) => Math.min(max, Math.max(0, value));
const beyond = (value: number, max: number) => value - clamp(value, max);
const mix = (former: number, latest: number) => former * 0.4 + latest * 0.6;

/** Beyond an end the content follows the finger at half its way. */
function stretch(value: number, by: number, max: number): number {
  const next = value + by;
  return next === clamp(next, max) ? next : value + by / 2;
}
