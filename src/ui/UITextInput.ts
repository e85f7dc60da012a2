import { stage } from '#engine/Stage';
import { lookOf } from '#ui/textLooks';
import { UIImage } from '#ui/UIImage';
import { UINode } from '#ui/UINode';
import { UIText } from '#ui/UIText';

type Field = HTMLInputElement | HTMLTextAreaElement;

/**
 * A field to type in. While it has the focus a field of the page lies over it, so that every keyboard works, also one
 * that composes Chinese; at other times the text is drawn like all others.
 */
export class UITextInput extends UINode {
  onChange: ((text: string) => void) | null = null;
  /** The enter key of a field of one line. */
  onSubmit: (() => void) | null = null;
  maxLength = 0;
  multiline = false;
  /** Which keys a phone offers. */
  keys: 'text' | 'tel' | 'numeric' = 'text';
  private frame = this.addChild(new UIImage());
  private shown = this.addChild(new UIText());
  private content = '';
  private hintText = '';
  private padding = { left: 20, right: 16 };
  private field: Field | null = null;

  constructor() {
    super();
    this.shown.look = 'input';
    this.onTap = () => this.focus();
    this.on('destroyed', () => this.field?.remove());
    this.show();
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
  set hint(hint: string) {
    this.hintText = hint;
    this.show();
  }

  /** Space between the edges and the text. */
  set paddingLeft(left: number) {
    this.padding.left = left;
    this.onSized();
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
    field.inputMode = this.keys;
    field.autocomplete = 'off';
    if (this.maxLength) field.maxLength = this.maxLength;
    Object.assign(field.style, this.fieldStyle());
    field.addEventListener('input', () => this.take(field.value));
    field.addEventListener('blur', () => this.leave());
    field.addEventListener('keydown', (event) => {
      if ((event as KeyboardEvent).key !== 'Enter' || (event as KeyboardEvent).isComposing || this.multiline) return;
      field.blur();
      this.onSubmit?.();
    });
    document.body.append(field);
    field.focus();
    this.show();
  }

  blur(): void {
    this.field?.blur();
  }

  protected override onSized(): void {
    this.frame.setSize(this.boxWidth, this.boxHeight);
    this.shown.setSize(this.boxWidth - this.padding.left - this.padding.right, this.boxHeight);
    this.shown.x = this.padding.left;
  }

  private take(text: string): void {
    this.content = text;
    this.onChange?.(text);
  }

  private leave(): void {
    this.field?.remove();
    this.field = null;
    this.show();
  }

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
      font: `${look.weight} ${look.size * scale}px font, sans-serif`,
      color: look.color,
      caretColor: '#3FA394',
      background: 'none',
      border: '0',
      outline: '0',
      padding: this.multiline ? `${12 * scale}px 0` : '0',
      resize: 'none',
    };
  }
}
