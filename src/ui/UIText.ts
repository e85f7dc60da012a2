import { CanvasTextMetrics, Text, type TextStyle } from 'pixi.js';
import { sharedStyle } from '#engine/fonts';
import { balancedWidth, endsWithScrap, partAtClause } from '#ui/lineBreaks';
import { parseMarkup } from '#ui/markup';
import { lookOf, styleOf } from '#ui/textLooks';
import { writeSoon } from '#ui/textTurns';
import { UINode } from '#ui/UINode';

const SMALLEST_FIT = 0.85;
const NUMBER = /^(\/ |\+\()?[\d./万亿%]+\)?$/;

/** Lines are centred by this letter: it stands as high as Chinese ones do, and the game's own fonts have it. */
CanvasTextMetrics.METRICS_STRING = 'M';

/** PixiJS would rather end a line early at a space than between two Chinese letters; at this one it doesn't. */
const SPACE = '\u00a0';

/** Numbers and Latin words stay whole, no line begins with a space or a closing mark or ends with an opening one. */
CanvasTextMetrics.canBreakChars = (char, next) =>
  !(/[\w.%+×-]/.test(char) && /[\w.%]/.test(next)) &&
  !/[\u00a0，。、；：？！”’）》」】…]/.test(next) &&
  !/[“‘（《「【]/.test(char);

/** For each text that it measures, PixiJS asks for its letters: of most texts they are known without a long look. */
const PLAIN = /^[ -~\u00a0\u2014\u2018-\u201d\u2026\u3000-\u3029\u4e00-\u9fff\uff00-\uff60]*$/;
const { graphemeSegmenter } = CanvasTextMetrics;
CanvasTextMetrics.graphemeSegmenter = (text) => (PLAIN.test(text) ? text.split('') : graphemeSegmenter(text));
/** It spaces letters by itself. A canvas that could do so would be told each time not to. */
CanvasTextMetrics._experimentalLetterSpacingSupported = false;

const share = { left: 0, top: 0, center: 0.5, middle: 0.5, right: 1, bottom: 1 };

/** A text in a box. On one line, what doesn't fit shrinks a little and then ends in "…"; with `wrap` it takes more lines. */
export class UIText extends UINode {
  /** On whole pixels its letters are sharp. */
  private view = this.addChild(new Text({ roundPixels: true }));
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
    if (look === this.lookName) return;
    this.lookName = look;
    this.touch();
  }

  /** Stands in place of the look's colour; none gives that back. */
  get color(): string | number | null {
    return this.ownColor;
  }
  set color(color: string | number | null) {
    if (color === this.ownColor) return;
    this.ownColor = color;
    this.touch();
  }

  get align(): 'left' | 'center' | 'right' {
    return this.settings.align;
  }
  set align(align: 'left' | 'center' | 'right') {
    this.change({ align });
  }

  get valign(): 'top' | 'middle' | 'bottom' {
    return this.settings.valign;
  }
  set valign(valign: 'top' | 'middle' | 'bottom') {
    this.change({ valign });
  }

  get wrap(): boolean {
    return this.settings.wrap;
  }
  set wrap(wrap: boolean) {
    this.change({ wrap });
  }

  /** Reads colour and bold marks. Off for what players write. */
  get rich(): boolean {
    return this.settings.rich;
  }
  set rich(rich: boolean) {
    this.change({ rich });
  }

  /** Makes the sides that nobody has set as long as the text, the width up to `maxWidth`. */
  get grow(): boolean {
    return this.settings.grow;
  }
  set grow(grow: boolean) {
    this.change({ grow });
  }

  get maxWidth(): number {
    return this.settings.maxWidth;
  }
  set maxWidth(maxWidth: number) {
    this.change({ maxWidth });
  }

  override get width(): number {
    if (this.settings.grow || !this.isSet.width) this.refresh();
    return super.width;
  }
  override set width(width: number) {
    super.width = width;
  }

  override get height(): number {
    if (this.settings.grow || !this.isSet.height) this.refresh();
    return super.height;
  }
  override set height(height: number) {
    super.height = height;
  }

  /** Its turn has come. */
  write(): void {
    if (this.destroyed) return;
    this.refresh();
    this.view.renderable = true;
  }

  hold(): void {
    if (!this.destroyed) this.view.renderable = false;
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
    writeSoon(this);
  }

  private refresh(): void {
    if (!this.stale || this.destroyed) return;
    this.stale = false;
    const { align, valign, wrap, rich, grow, maxWidth } = this.settings;
    const look = lookOf(this.lookName);
    const growsWide = grow && !this.isSet.width;
    const mostWidth = growsWide ? maxWidth : this.boxWidth;
    const content = wrap ? this.content.replaceAll(' ', SPACE) : this.content;
    const { text: written, tagStyles } = rich ? parseMarkup(content) : { text: content, tagStyles: {} };
    let text = written;
    const styleOfWidth = (wordWrapWidth: number): TextStyle =>
      sharedStyle([this.lookName, this.ownColor, align, wordWrapWidth, ...Object.keys(tagStyles)].join(), {
        ...styleOf(look),
        ...(this.ownColor !== null && { fill: this.ownColor }),
        align,
        tagStyles,
        wordWrap: wordWrapWidth > 0,
        wordWrapWidth,
        breakWords: true,
      });
    let style = styleOfWidth(wrap ? mostWidth : 0);
    const isWrapped = style.wordWrap && CanvasTextMetrics.measureText(text, style).lines.length > 1;
    if (isWrapped && (align === 'center' || endsWithScrap(text, style))) {
      const parted = partAtClause(text, style);
      if (parted) text = parted;
      else if (align === 'center' || !growsWide) style = styleOfWidth(balancedWidth(text, style.clone()));
    }
    if (this.view.style !== style) this.view.style = style;
    this.view.scale.set(1);
    this.view.text = text;

    // An outline stands outside the box.
    const outline = look.outline ?? 0;
    const size = CanvasTextMetrics.measureText(text || ' ', style);
    const width = this.content ? size.width - 2 * outline : 0;
    const height = size.lineHeight * size.lines.length;
    // PixiJS puts the letters of a text with marks at the top of their lines.
    const drop = size.runsByLine ? (size.lineHeight - size.fontProperties.fontSize) / 2 : 0;
    const isTooWide = !wrap && mostWidth > 0 && width > mostWidth;
    if (isTooWide) this.fit(width, mostWidth, style);
    if (grow) {
      this.setBox(
        growsWide ? (isTooWide ? mostWidth : width) : this.boxWidth,
        this.isSet.height ? this.boxHeight : height,
      );
      this.placeAgain();
    }
    const scale = this.view.scale.x;
    const shownWidth = this.view.width - 2 * outline * scale;
    this.view.x = (this.boxWidth - shownWidth) * share[align] - outline * scale;
    this.view.y = (this.boxHeight - height * scale) * share[valign] + (drop - outline) * scale;
  }

  private fit(width: number, mostWidth: number, style: TextStyle): void {
    // A number or a text with marks can't be cut, so it shrinks as far as it must.
    const isWhole = this.settings.rich || NUMBER.test(this.content);
    const scale = Math.max(isWhole ? 0 : SMALLEST_FIT, mostWidth / width);
    this.view.scale.set(scale);
    if (isWhole || width * scale <= mostWidth) return;
    const letters = [...this.content];
    const measure = (count: number) =>
      CanvasTextMetrics.measureText(`${letters.slice(0, count).join('')}…`, style).width * scale;
    let fits = 0;
    for (let over = letters.length; over - fits > 1; ) {
      const count = (fits + over) >> 1;
      if (measure(count) <= mostWidth) fits = count;
      else over = count;
    }
    this.view.text = `${letters.slice(0, fits).join('')}…`;
  }
}
