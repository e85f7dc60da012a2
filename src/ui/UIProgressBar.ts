import { UIComponent } from '#ui/UIComponent';

/** Shows how far a value is between two others, by the width of its child "bar". The child "title" is optional. */
// biome-ignore lint/suspicious/noExplicitAny: as for UIComponent
export class UIProgressBar<Parts = any> extends UIComponent<Parts> {
  private range = { min: 0, max: 100, value: 0 };

  get min(): number {
    return this.range.min;
  }
  set min(min: number) {
    this.change({ min });
  }

  get max(): number {
    return this.range.max;
  }
  set max(max: number) {
    this.change({ max });
  }

  get value(): number {
    return this.range.value;
  }
  set value(value: number) {
    this.change({ value });
  }

  /** How much of the bar is full, 0 to 1. */
  protected get share(): number {
    const { min, max, value } = this.range;
    return max > min ? Math.min(1, Math.max(0, (value - min) / (max - min))) : 0;
  }

  protected change(range: Partial<typeof this.range>): void {
    Object.assign(this.range, range);
    this.showShare();
  }

  protected override onBuilt(): void {
    this.showShare();
  }

  protected override onSized(): void {
    super.onSized();
    this.showShare();
  }

  protected showShare(): void {
    const bar = this.find('bar');
    if (!bar) return;
    bar.place(this.boxWidth, this.boxHeight);
    bar.visible = this.share > 0;
    // A bar narrower than it is high would lose its round ends.
    bar.width = Math.max(Math.min(bar.height, bar.width), bar.width * this.share);
  }
}
