import type { FederatedPointerEvent, PointData } from 'pixi.js';
import { press } from '#ui/press';
import { UIProgressBar } from '#ui/UIProgressBar';

/** A progress bar that the player sets, with a child "grip" at its end. */
// biome-ignore lint/suspicious/noExplicitAny: as for UIComponent
export class UISlider<Parts = any> extends UIProgressBar<Parts> {
  /** After every change that the player makes. */
  onChange: ((value: number) => void) | null = null;

  constructor() {
    super();
    this.opaque = true;
    this.on('pointerdown', (event) => {
      Object.assign(press, { dragged: this, over: true });
      this.follow(event);
    });
    this.on('globalpointermove', (event) => this.follow(event));
    for (const end of ['pointerup', 'pointerupoutside'] as const) this.on(end, () => (press.dragged = null));
  }

  protected override showShare(): void {
    super.showShare();
    const grip = this.find('grip');
    if (grip) grip.x = this.share * (this.boxWidth - grip.width) + grip.pivot.x;
  }

  /** A thumb hits it from a little aside as well. */
  override containsPoint({ x, y }: PointData): boolean {
    return x >= -20 && x < this.boxWidth + 20 && Math.abs(y - this.boxHeight / 2) < 36;
  }

  private follow(event: FederatedPointerEvent): void {
    if (press.dragged !== this) return;
    const grip = this.find('grip')?.width ?? 0;
    const share = (this.toLocal(event.global).x - grip / 2) / (this.boxWidth - grip);
    const value = this.min + Math.min(1, Math.max(0, share)) * (this.max - this.min);
    if (value === this.value) return;
    this.value = value;
    this.onChange?.(value);
  }
}
