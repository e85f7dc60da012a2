import { Container, DynamicBitmapFont, Sprite, TextStyle } from 'pixi.js';
import { chores } from '#engine/chores';
import { lookOf, styleOf } from '#ui/textLooks';
import { UINode } from '#ui/UINode';

/** Numbers are made of these, which come to the graphics chip together. */
const USUAL = ['01234', '56789', '+-./级万'];
/** So large the letters are drawn. */
const DRAWN = 72;

const fonts = new Map<string, DynamicBitmapFont>();

/**
 * A short text in the middle of its box that comes and goes all the time: each letter is drawn once and then shown as a
 * picture. It doesn't shrink.
 */
export class UIDigits extends UINode {
  private letters = this.addChild(new Container());
  private content = '';
  private lookName = '';
  private mark = '';
  private reach = 0;

  get text(): string {
    return this.content;
  }
  set text(text: string | number | null | undefined) {
    this.content = String(text ?? '');
    this.write();
  }

  get look(): string {
    return this.lookName;
  }
  set look(look: string) {
    this.lookName = look;
    this.write();
  }

  /** Stands before every text but 0. */
  get sign(): string {
    return this.mark;
  }
  set sign(sign: string) {
    this.mark = sign;
    this.write();
  }

  /** From the first letter to the last. */
  get textWidth(): number {
    return this.reach;
  }

  get textHeight(): number {
    return lookOf(this.lookName).size;
  }

  protected override onSized(): void {
    this.letters.position.set(this.boxWidth / 2, this.boxHeight / 2);
  }

  private write(): void {
    const shown = this.content && this.lookName ? this.placeLetters() : 0;
    for (const letter of this.letters.children.slice(shown)) letter.destroy();
  }

  /** Puts them side by side, and gives their number. */
  private placeLetters(): number {
    const { content, mark, letters } = this;
    const text = Number(content) === 0 ? content : mark + content;
    const font = fontOf(this.lookName);
    font.ensureCharacters(text);
    const scale = this.textHeight / font.baseMeasurementFontSize;
    let shown = 0;
    let end = 0;
    for (const letter of text) {
      const { texture, xOffset = 0, yOffset = 0, xAdvance = 0 } = font.chars[letter] ?? {};
      if (texture) {
        // Another picture in the same sprite changes nothing in the order of drawing.
        const sprite = (letters.children[shown++] as Sprite) ?? letters.addChild(new Sprite());
        Object.assign(sprite, { texture, x: (end + xOffset) * scale, y: yOffset * scale, scale });
      }
      end += xAdvance;
    }
    this.reach = end * scale;
    letters.pivot.set(this.reach / 2, (font.lineHeight * scale) / 2);
    return shown;
  }
}

/** Draws the letters before they are shown, a few a frame: by themselves the usual ones. */
export async function prepareDigits(look: string, usual = USUAL): Promise<void> {
  for (const letters of usual) await chores.addFirst(() => fontOf(look, letters).ensureCharacters(letters));
}

function fontOf(lookName: string, letters = USUAL.join('')): DynamicBitmapFont {
  const made = fonts.get(lookName);
  if (made) return made;
  const look = lookOf(lookName);
  const outline = ((look.outline ?? 0) * DRAWN) / look.size;
  const style = new TextStyle({ ...styleOf({ ...look, size: DRAWN, outline }), lineHeight: 0 });
  // The letters stand side by side as they are: to look for pairs that don't takes longer than to draw them.
  const font = new DynamicBitmapFont({ style, skipKerning: true });
  font.ensureCharacters(letters);
  fonts.set(lookName, font);
  return font;
}
