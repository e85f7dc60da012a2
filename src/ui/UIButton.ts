import type { FederatedPointerEvent } from 'pixi.js';
import type { PageController } from '#ui/PageController';
import { UIComponent } from '#ui/UIComponent';
import { UIImage } from '#ui/UIImage';
import { press } from '#ui/UINode';
import { UIText } from '#ui/UIText';
import { uiConfig } from '#ui/uiConfig';

const MIN_TAP_WIDTH = 64;
const MIN_TAP_HEIGHT = 72;
const PRESSED_SCALE = 0.97;

type Mode = 'tap' | 'check' | 'radio';

/**
 * A component that answers taps. Its controller "state" may have the pages up, down, on and off; its children "title"
 * and "icon" are optional.
 */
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
    this.on('pointerdown', () => this.press(true));
    this.on('pointerup', () => this.press(false));
    this.on('pointerupoutside', () => this.press(false));
  }

  get title(): string {
    return this.find('title', UIText)?.text ?? '';
  }
  set title(title: string | number | null) {
    const text = this.find('title', UIText);
    if (text) text.text = title;
  }

  get icon(): string {
    return this.find('icon', UIImage)?.src ?? '';
  }
  set icon(address: string | null) {
    const image = this.find('icon', UIImage);
    if (image) image.src = address;
  }

  get selected(): boolean {
    return this.isSelected;
  }
  set selected(selected: boolean) {
    this.isSelected = selected;
    this.showState();
  }

  /** False greys the button and keeps taps from it. */
  get enabled(): boolean {
    return this.touchable && !this.greyed;
  }
  set enabled(enabled: boolean) {
    this.touchable = enabled;
    this.greyed = !enabled;
  }

  /** Makes the button choose a page, and show as selected while that page does. */
  override bindPage(controller: PageController, index: number): void {
    this.page = { controller, index };
    controller.follow(() => (this.selected = controller.selectedIndex === index));
  }

  protected override handleTap(event: FederatedPointerEvent): void {
    if (press.over) return;
    uiConfig.playClick(uiConfig.soundVolume);
    if (this.page) this.page.controller.selectedIndex = this.page.index;
    else if (this.mode !== 'tap') {
      this.selected = this.mode === 'radio' || !this.selected;
      this.onChange?.();
    }
    super.handleTap(event);
  }

  protected override onBuilt(): void {
    this.showState();
  }

  /** A small button can still be hit with a thumb. */
  protected override isHit(x: number, y: number): boolean {
    const aside = Math.max(0, (MIN_TAP_WIDTH - this.boxWidth) / 2);
    const above = Math.max(0, (MIN_TAP_HEIGHT - this.boxHeight) / 2);
    return x >= -aside && y >= -above && x < this.boxWidth + aside && y < this.boxHeight + above;
  }

  protected override showGreyed(greyed: boolean): void {
    if (!this.showState() && !this.hasState('off')) super.showGreyed(greyed);
  }

  private press(pressed: boolean): void {
    this.isPressed = pressed;
    this.origin.set(this.boxWidth / 2, this.boxHeight / 2);
    this.scale.set(pressed ? PRESSED_SCALE : 1);
    this.showState();
  }

  private hasState(state: string): boolean {
    return this.hasPages('state') && this.pages('state').pages.includes(state);
  }

  private showState(): boolean {
    const states = [this.greyed && 'off', this.isPressed && 'down', this.selected && 'on', 'up'];
    const state = states.find((one) => one && this.hasState(one));
    if (state) this.pages('state').selectedPage = state;
    return state === 'off';
  }
}
