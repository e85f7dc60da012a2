import {
  type BatchableText,
  CanvasTextPipe,
  type InstructionSet,
  type Renderer,
  type Text,
  updateTextBounds,
} from 'pixi.js';
import { isShown } from '#engine/isShown';
import { ticker } from '#engine/Ticker';

/** Below this opacity nobody reads yet. */
export const FAINT = 0.5;
/** Where a window begins there is enough else to do: that frame takes only one text, as when a faint one changes. */
export const ONE = 1;
const SHARE = 1 / 6;
const FEW = 20;

/** How many of the letters that wait a frame takes: all are there before anybody reads. */
export const lettersAFrame = (waiting: number): number => Math.max(FEW, waiting * SHARE);

/**
 * Makes pictures of texts. Those of a window, dozens of them, would make its first frame late: while it is only fading in,
 * they take turns.
 */
export class TextPipe extends CanvasTextPipe {
  private late: Text[] = [];
  private frame = 0;
  /** Letters that this frame may still draw, and those of the next one. */
  private left = 0;
  private next = ONE;

  constructor(private readonly renderer: Renderer) {
    super(renderer);
  }

  override addRenderable(text: Text, instructionSet: InstructionSet): void {
    const drawn = this.drawnOf(text);
    if (drawn && !text._didTextUpdate) this.renderer.renderPipes.batch.addToBatch(drawn, instructionSet);
    else if (isFaint(text) && !this.takeTurn(text)) this.postpone(text);
    else super.addRenderable(text, instructionSet);
  }

  /** Whether all has to be put in order anew. As long as the text stands on a sheet that is drawn there, it hasn't. */
  override validateRenderable(text: Text): boolean {
    if (!text._didTextUpdate || !isShown(text)) return false;
    const drawn = this.drawnOf(text);
    if (!drawn?._batcher || isFaint(text)) return true;
    const { canvasText } = this.renderer;
    canvasText.decreaseReferenceCount(drawn.currentKey);
    drawn.texture = canvasText.getManagedTexture(text);
    drawn.currentKey = text.styleKey;
    text._didTextUpdate = false;
    updateTextBounds(drawn, text);
    return !drawn._batcher.checkAndUpdateTexture(drawn, drawn.texture);
  }

  private drawnOf(text: Text): BatchableText | undefined {
    return text._gpuData[this.renderer.uid] as BatchableText | undefined;
  }

  private takeTurn({ text }: Text): boolean {
    const { tick } = this.renderer;
    if (tick !== this.frame) {
      this.frame = tick;
      this.left = this.next;
      this.next = ONE;
    }
    if (this.left <= 0) return false;
    this.left -= text.length;
    return true;
  }

  private postpone(text: Text): void {
    if (!this.late.length) ticker.callLater(() => this.goOn());
    this.late.push(text);
    const drawn = this.drawnOf(text);
    if (drawn) drawn._batcher = null!;
  }

  private goOn(): void {
    const late = this.late.filter(({ destroyed }) => !destroyed);
    this.late = [];
    this.next = lettersAFrame(late.reduce((letters, { text }) => letters + text.length, 0));
    for (const text of late) text.onViewUpdate();
  }
}

const isFaint = (text: Text): boolean => text.getGlobalAlpha(false) < FAINT;
