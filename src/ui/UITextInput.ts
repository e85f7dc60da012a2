import { isOnStage, stage } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { lookOf } from '#ui/textLooks';
import { UIImage } from '#ui/UIImage';
import { UINode } from '#ui/UINode';
import { UIText } from '#ui/UIText';

type Field = HTMLInputElement | HTMLTextAreaElement;

/** Above and below the text of several lines. */
const MARGIN = 12;

/**
 * A field to type in. While it has the focus a field of the page lies over it, so that every keyboard works, also one
 * that composes Chinese; at other times the text is drawn like all others.
 */
export class UITextInput extends UINode {
  /** The one that the player types in. */
  private static typedIn: UITextInput | null = null;

  /** After the player has changed the text; letters from which a Chinese word is still being composed don't count. */
  onChange: ((text: string) => void) | null = null;
  /** The enter key of a field of one line. */
  onSubmit: (() => void) | null = null;
  /** Most characters, 0 for any number. */
  maxLength = 0;
  /** Most units, of which Chinese characters and all others beyond Latin-1 take 2; 0 for any number. */
  maxUnits = 0;
  /** True keeps the keyboard open after the enter key, for the next line. */
  staysOpen = false;
  /** Which keys a phone offers. */
  keys: 'text' | 'tel' | 'numeric' = 'text';
  private frame = this.addChild(new UIImage());
  private shown = this.addChild(new UIText());
  private content = '';
  private hintText = '';
  private padding = { left: 20, right: 16 };
  private field: Field | null = null;
  /** Where the page's field lies on the stage. */
  private fieldBox = '';

  constructor() {
    super();
    this.onTap = () => this.focus();
    this.on('destroyed', () => this.blur());
    this.show();
  }

  /** For whatever takes the player's attention: the keyboard closes, and what he has typed stays. */
  static endTyping(): void {
    UITextInput.typedIn?.blur();
  }

  get text(): string {
    return this.content;
  }
  set text(text: string) {
    this.content = text;
    if (this.field) this.field.value = text;
    this.show();
  }

  /** Stands in the empty field. */
  get hint(): string {
    return this.hintText;
  }
  set hint(hint: string) {
    this.hintText = hint;
    this.show();
  }

  get multiline(): boolean {
    return this.shown.wrap;
  }
  set multiline(multiline: boolean) {
    this.shown.wrap = multiline;
    this.shown.valign = multiline ? 'top' : 'middle';
    this.onSized();
  }

  /** Space between the edges and the text. */
  get paddingLeft(): number {
    return this.padding.left;
  }
  set paddingLeft(left: number) {
    this.padding.left = left;
    this.onSized();
  }

  get paddingRight(): number {
    return this.padding.right;
  }
  set paddingRight(right: number) {
    this.padding.right = right;
    this.onSized();
  }

  get focused(): boolean {
    return this.field !== null;
  }

  focus(): void {
    if (this.field) return;
    const field = document.createElement(this.multiline ? 'textarea' : 'input');
    this.field = field;
    field.value = this.content;
    field.placeholder = this.hintText;
    field.inputMode = this.keys;
    field.autocomplete = 'off';
    if (this.staysOpen) field.enterKeyHint = 'send';
    if (this.maxLength) field.maxLength = this.maxLength;
    Object.assign(field.style, this.fieldStyle());
    field.addEventListener('input', (event) => this.take(field, (event as InputEvent).isComposing));
    field.addEventListener('compositionend', () => this.take(field, false));
    field.addEventListener('blur', () => this.leave());
    field.addEventListener('keydown', (event) => {
      const { key, isComposing } = event as KeyboardEvent;
      if (key === 'Tab') {
        event.preventDefault();
        this.focusNext();
      }
      if (key !== 'Enter' || isComposing || this.multiline) return;
      if (!this.staysOpen) field.blur();
      this.onSubmit?.();
    });
    document.body.append(field);
    visualViewport?.addEventListener('resize', this.keepInSight);
    field.focus();
    UITextInput.typedIn = this;
    ticker.add(this.follow);
    this.show();
  }

  blur(): void {
    this.field?.blur();
  }

  protected override onSized(): void {
    const margin = this.multiline ? MARGIN : 0;
    this.frame.setSize(this.boxWidth, this.boxHeight);
    this.shown.setSize(this.boxWidth - this.padding.left - this.padding.right, this.boxHeight - 2 * margin);
    this.shown.position.set(this.padding.left, margin);
  }

  private take(field: Field, isComposing: boolean): void {
    if (!isComposing && this.maxUnits) {
      const { value, selectionStart } = field;
      const fitting = cutToUnits(value, this.maxUnits);
      if (fitting !== value) {
        field.value = fitting;
        field.setSelectionRange(selectionStart, selectionStart);
      }
    }
    this.content = field.value;
    if (!isComposing) this.onChange?.(this.content);
  }

  /** From field to field of the same component, and from the last to the first. */
  private focusNext(): void {
    const fields = this.parent!.children.filter((child) => child instanceof UITextInput);
    fields[(fields.indexOf(this) + 1) % fields.length].focus();
  }

  private leave(): void {
    visualViewport?.removeEventListener('resize', this.keepInSight);
    ticker.remove(this.follow);
    UITextInput.typedIn = null;
    document.body.style.transform = '';
    this.field?.remove();
    this.field = null;
    this.fieldBox = '';
    this.show();
  }

  /** The window may still be springing open, and it may close while the player types. */
  private follow = (): void => {
    if (!isOnStage(this)) {
      this.blur();
      return;
    }
    const { x, y, width, height } = this.stageBox();
    const box = String([x, y, width, height]);
    if (box === this.fieldBox) return;
    this.fieldBox = box;
    document.body.style.transform = '';
    Object.assign(this.field!.style, this.fieldStyle());
    this.keepInSight();
  };

  /** Moves the page up while the phone's keyboard would cover the field. */
  private keepInSight = (): void => {
    const { style } = document.body;
    style.transform = '';
    const hidden = this.field!.getBoundingClientRect().bottom - visualViewport!.height;
    if (hidden > 0) style.transform = `translateY(${-hidden}px)`;
  };

  private show(): void {
    this.frame.src = this.field ? 'inputBoxFocus' : 'inputBox';
    this.shown.text = this.content || this.hintText;
    this.shown.look = this.content ? 'input' : 'inputHint';
    this.shown.visible = !this.field;
  }

  private fieldStyle(): Partial<CSSStyleDeclaration> {
    const canvas = document.querySelector('canvas')!.getBoundingClientRect();
    const scale = canvas.width / stage.width;
    const box = this.stageBox();
    const look = lookOf('input');
    return {
      position: 'fixed',
      left: `${canvas.left + (box.x + this.padding.left) * scale}px`,
      top: `${canvas.top + box.y * scale}px`,
      width: `${(box.width - this.padding.left - this.padding.right) * scale}px`,
      height: `${box.height * scale}px`,
      boxSizing: 'border-box',
      font: `${look.weight} ${look.size * scale}px/1.4 font, sans-serif`,
      color: look.color,
      caretColor: '#3FA394',
      background: 'none',
      border: '0',
      outline: '0',
      padding: this.multiline ? `${MARGIN * scale}px 0` : '0',
      resize: 'none',
    };
  }
}

/** The beginning of the text that takes no more units than that. */
function cutToUnits(text: string, units: number): string {
  let end = 0;
  for (const char of text) {
    units -= char > '\u00ff' ? 2 : 1;
    if (units < 0) break;
    end += char.length;
  }
  return text.slice(0, end);
}
