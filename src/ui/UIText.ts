import { CanvasTextMetrics, Text, TextStyle } from 'pixi.js';
import { ticker } from '#engine/Ticker';
import { parseMarkup } from '#ui/markup';
import { lookOf, styleOf } from '#ui/textLooks';
import { UINode } from '#ui/UINode';

const SMALLEST_FIT = 0.85;

/** Numbers and Latin words stay whole, no line begins with a closing mark or ends with an opening one. */
CanvasTextMetrics.canBreakChars = (char, next) =>
  !(/[\w.%+-]/.test(char) && /[\w.%]/.test(next)) &&
  !/[，。、；：？！”’）》」】…]/.test(next) &&
  !/[“‘（《「【]/.test(char);

const share = { left: 0, top: 0, center: 0.5, middle: 0.5, right: 1, bottom: 1 };

/** A text in a box. On one line, what doesn't fit shrinks a little and then ends in "…"; with `wrap` it takes more lines. */
export class UIText extends UINode {
  private view = new Text();
  private content = '';
  private lookName = '';
  private ownColor: string | number | null = null;
  private settings = {
    align: 'left' as 'left' | 'center' | 'right',
    valign: 'middle' as 'top' | 'middle' | 'bottom',
    wrap: false,
    rich: false,
    grow: false,
    maxWidth: 0,
  };
  private stale = false;

  constructor() {
    super();
    this.addChild(this.view);
  }

  get text(): string {
    return this.content;
  }
  set text(text: string | number | null | undefined) {
    const content = String(text ?? '');
    if (content === this.content) return;
    this.content = content;
    this.touch();
  }

  /** Names one of the package's text looks. */
  get look(): string {
    return this.lookName;
  }
  set look(look: string) {
    this.lookName = look;
    this.touch();
  }

  /** Stands in place of the look's colour; none gives that back. */
  get color(): string | number | null {
    return this.ownColor;
  }
  set color(color: string | number | null) {
    this.ownColor = color;
    this.touch();
  }

  set align(align: 'left' | 'center' | 'right') {
    this.change({ align });
  }
  set valign(valign: 'top' | 'middle' | 'bottom') {
    this.change({ valign });
  }
  set wrap(wrap: boolean) {
    this.change({ wrap });
  }
  /** Reads colour and bold marks. Off for what players write. */
  set rich(rich: boolean) {
    this.change({ rich });
  }
  /** Makes the box as large as the text, up to `maxWidth`. */
  set grow(grow: boolean) {
    this.change({ grow });
  }
  set maxWidth(maxWidth: number) {
    this.change({ maxWidth });
  }

  override get width(): number {
    this.refresh();
    return super.width;
  }
  override set width(width: number) {
    super.width = width;
  }

  override get height(): number {
    this.refresh();
    return super.height;
  }
  override set height(height: number) {
    super.height = height;
  }

  protected override onSized(): void {
    this.touch();
  }

  private change(settings: Partial<typeof this.settings>): void {
    Object.assign(this.settings, settings);
    this.touch();
  }

  private touch(): void {
    if (this.stale) return;
    this.stale = true;
    ticker.callLater(() => this.refresh());
  }

  private refresh(): void {
    if (!this.stale || this.destroyed) return;
    this.stale = false;
    const { align, valign, wrap, rich, grow, maxWidth } = this.settings;
    const look = lookOf(this.lookName);
    const marked = rich ? parseMarkup(this.content) : { text: this.content, tagStyles: undefined };
    const lineWidth = (grow && maxWidth) || this.boxWidth;
    const style = new TextStyle({
      ...styleOf(look),
      ...(this.ownColor !== null && { fill: this.ownColor }),
      align,
      tagStyles: marked.tagStyles,
      wordWrap: wrap && lineWidth > 0,
      wordWrapWidth: lineWidth,
      breakWords: true,
    });
    this.view.style = style;
    this.view.scale.set(1);
    this.view.text = marked.text;
    const { width, height } = CanvasTextMetrics.measureText(marked.text || ' ', style);
    if (grow) {
      const outline = 2 * (look.outline ?? 0);
      this.setBox(this.content ? width - outline : 0, height - outline);
      this.placeAgain();
    } else if (!wrap && this.boxWidth && width > this.boxWidth) {
      this.fit(width, style, marked.text);
    }
    this.view.x = (this.boxWidth - this.view.width) * share[align];
    this.view.y = (this.boxHeight - this.view.height) * share[valign];
  }

  private fit(width: number, style: TextStyle, text: string): void {
    const scale = Math.max(SMALLEST_FIT, this.boxWidth / width);
    this.view.scale.set(scale);
    if (width * scale <= this.boxWidth || this.settings.rich) return;
    const letters = [...text];
    const measure = (count: number) =>
      CanvasTextMetrics.measureText(`${letters.slice(0, count).join('')}…`, style).width * scale;
    let fits = 0;
    for (let over = letters.length; over - fits > 1; ) {
      const count = (fits + over) >> 1;
      if (measure(count) <= this.boxWidth) fits = count;
      else over = count;
    }
    this.view.text = `${letters.slice(0, fits).join('')}…`;
  }
}
