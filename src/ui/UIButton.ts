import type { Container, FederatedPointerEvent, PointData } from 'pixi.js';
import { pictureMemory } from '#engine/pictureMemory';
import type { PageController } from '#ui/PageController';
import { press } from '#ui/press';
import { UIComponent } from '#ui/UIComponent';
import { UINode } from '#ui/UINode';
import { uiConfig } from '#ui/uiConfig';

const MIN_TAP_WIDTH = 64;
const MIN_TAP_HEIGHT = 72;
const PRESSED_SCALE = 0.97;
/** So long the page that a tap chooses waits for its pictures. */
const PAGE_MS = 1000;

type Mode = 'tap' | 'check' | 'radio';

/** A component that answers taps. Its controller "state" may have the pages up, down, on and off. */
// biome-ignore lint/suspicious/noExplicitAny: as for UIComponent
export class UIButton<Parts = any> extends UIComponent<Parts> {
  /** A check button turns on and off with each tap, a radio button only on. */
  mode: Mode = 'tap';
  /** After a tap has changed `selected`. */
  onChange: (() => void) | null = null;

  private isSelected = false;
  private isPressed = false;
  private page: { controller: PageController; index: number } | null = null;

  constructor() {
    super();
    this.opaque = true;
    this.on('pointerdown', () => {
      press.button ??= this;
      this.showPress();
    });
    this.on('pointermove', () => this.showPress());
    this.on('pointerleave', () => this.showPress(false));
    this.on('pointerup', () => this.endPress());
    this.on('pointerupoutside', () => {
      // What holds the button would take this for a tap on itself.
      press.over = true;
      this.endPress();
    });
  }

  get selected(): boolean {
    return this.isSelected;
  }
  set selected(selected: boolean) {
    this.isSelected = selected;
    this.showState();
  }

  /** False greys the button and keeps taps from it, and from what holds it. */
  get enabled(): boolean {
    return this.touchable && !this.greyed;
  }
  set enabled(enabled: boolean) {
    this.greyed = !enabled;
    this.touchable = enabled;
    if (!enabled) this.showPress(false);
  }

  /** Makes the button choose a page, and show as selected while that page does. */
  override bindPage(controller: PageController, index: number): void {
    this.page = { controller, index };
    controller.tabs.push(this);
    controller.follow(() => (this.selected = controller.selectedIndex === index));
  }

  protected override handleTap(event: FederatedPointerEvent): void {
    if (press.over) return;
    if (!this.touchable) {
      press.over = true;
      return;
    }
    uiConfig.playClick(uiConfig.soundVolume);
    if (this.page) {
      pictureMemory.open(PAGE_MS, this.page.controller.tabs);
      this.page.controller.selectedIndex = this.page.index;
    } else if (this.mode !== 'tap') {
      this.selected = this.mode === 'radio' || !this.selected;
      this.onChange?.();
    }
    super.handleTap(event);
    if (this.page || this.mode !== 'tap') press.over = true;
  }

  protected override onBuilt(): void {
    this.showState();
  }

  protected override updateTouch(): void {
    super.updateTouch();
    if (!this.touchable && this.greyed) this.eventMode = 'static';
  }

  /** A small button can still be hit with a thumb: touches on the gap around it are its own. */
  override containsPoint(point: PointData): boolean {
    if (this.boxContains(point)) return true;
    const aside = Math.max(0, (MIN_TAP_WIDTH - this.boxWidth) / 2);
    const above = Math.max(0, (MIN_TAP_HEIGHT - this.boxHeight) / 2);
    const isNear =
      point.x >= -aside && point.y >= -above && point.x < this.boxWidth + aside && point.y < this.boxHeight + above;
    return isNear && !this.parent?.children.some((other) => other !== this && isTouched(other, point, this));
  }

  protected override showGreyed(greyed: boolean): void {
    this.showState();
    if (!this.hasState('off')) super.showGreyed(greyed);
  }

  private endPress(): void {
    press.button = null;
    this.showPress();
  }

  private showPress(pressed = press.button === this && !press.over && this.touchable): void {
    if (pressed === this.isPressed) return;
    this.isPressed = pressed;
    this.showState();
    // A scale that the code has set stays, and so does its origin.
    const [from, to] = pressed ? [1, PRESSED_SCALE] : [PRESSED_SCALE, 1];
    if (this.scale.x !== from || this.scale.y !== from) return;
    this.scale.set(to);
    if (pressed) this.origin.set(this.boxWidth / 2 - this.pivot.x, this.boxHeight / 2 - this.pivot.y);
    else this.origin.set(0);
  }

  private hasState(state: string): boolean {
    return this.hasPages('state') && this.pages('state').pages.includes(state);
  }

  private showState(): void {
    const states = [this.greyed && 'off', this.isPressed && 'down', this.selected && 'on', 'up'];
    const state = states.find((one) => one && this.hasState(one));
    if (state) this.pages('state').selectedPage = state;
  }
}

function isTouched(object: Container, point: PointData, from: Container): boolean {
  return (
    object instanceof UINode &&
    object.visible &&
    object.isInteractive() &&
    object.boxContains(object.toLocal(point, from))
  );
}
