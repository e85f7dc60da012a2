import {
  CanvasTextGenerator,
  CanvasTextMetrics,
  CanvasTextSystem,
  ExtensionType,
  Rectangle,
  type Text,
  Texture,
  TextureSource,
  type WebGLRenderer,
} from 'pixi.js';
import { type Place, Shelves } from '#engine/Shelves';

const SIDE = 1024;
const MOST_SHEETS = 6;
/** A larger text has a picture of its own. */
const LARGEST = (SIDE * SIDE) / 16;
/** So many texts stay for a while after they have gone: lists show the same ones again and again. */
const KEPT = 200;
/** Places are so much alike that others fit in later. */
const STEP = 16;

interface WrittenText {
  texture: Texture;
  sheet: TextSheet;
  place: Place;
  uses: number;
}

/** A picture with many texts. */
class TextSheet extends TextureSource {
  readonly shelves = new Shelves(SIDE, SIDE);
  /** What the graphics chip doesn't have yet. */
  written: { canvas: HTMLCanvasElement; place: Place } | null = null;

  constructor() {
    super({ width: SIDE, height: SIDE, alphaMode: 'premultiply-alpha-on-upload', autoGarbageCollect: false });
    this.uploadMethodId = 'textSheet';
  }
}

export const textSheetUpload = {
  extension: { type: ExtensionType.TextureUploaderWebGL, name: 'textSheet' },
  id: 'textSheet',
  upload(
    { written }: TextSheet,
    chip: { width: number; internalFormat: number; format: number; type: number },
    gl: WebGL2RenderingContext,
  ): void {
    const { internalFormat, format, type } = chip;
    if (chip.width < 0) {
      chip.width = SIDE;
      gl.texImage2D(gl.TEXTURE_2D, 0, internalFormat, SIDE, SIDE, 0, format, type, null);
    }
    if (!written) return;
    const { canvas, place } = written;
    const [width, height] = [Math.min(place.width, canvas.width), Math.min(place.height, canvas.height)];
    gl.texSubImage2D(gl.TEXTURE_2D, 0, place.x, place.y, width, height, format, type, canvas);
  },
};

/**
 * Writes texts side by side on a few sheets. A draw call takes pictures from few sources, and to make one for each text is
 * slow; equal texts are written once.
 */
export class TextSheets extends CanvasTextSystem {
  private sheets: TextSheet[] = [];
  private texts = new Map<string, WrittenText>();
  /** Those that nobody shows, the oldest first. */
  private idle = new Set<string>();

  constructor(private readonly renderer: WebGLRenderer) {
    super(renderer);
  }

  /** The graphics chip has lost all of them. */
  contextChange(): void {
    for (const sheet of this.sheets) sheet.destroy();
    this.sheets = [];
    this.texts.clear();
    this.idle.clear();
  }

  override getManagedTexture(text: Text): Texture {
    const { renderer } = this;
    text._resolution = text._autoResolution ? renderer.resolution : text.resolution;
    const key = text.styleKey;
    const hasOwnPicture = super.getReferenceCount(key) > 0;
    const written = hasOwnPicture ? null : (this.texts.get(key) ?? this.write(key, text));
    if (!written) return super.getManagedTexture(text);
    written.uses++;
    this.idle.delete(key);
    return written.texture;
  }

  override decreaseReferenceCount(key: string): void {
    const written = this.texts.get(key);
    if (!written) super.decreaseReferenceCount(key);
    else if (--written.uses === 0) this.idle.add(key);
  }

  override getReferenceCount(key: string): number {
    return this.texts.get(key)?.uses ?? super.getReferenceCount(key);
  }

  override returnTexture(texture: Texture): void {
    if (!(texture.source instanceof TextSheet)) super.returnTexture(texture);
  }

  private write(key: string, { text, style, resolution }: Text): WrittenText | null {
    const { width, height } = CanvasTextMetrics.measureText(text, style);
    // The older WebGL can't take a part of a canvas.
    if (width * height * resolution ** 2 > LARGEST || this.renderer.context.webGLVersion !== 2) return null;
    const { canvasAndContext, frame } = CanvasTextGenerator.getCanvasAndContext({ text, style, resolution });
    const found = this.findPlace(up(frame.width), up(frame.height));
    if (found) {
      const { sheet, place } = found;
      sheet.written = { canvas: canvasAndContext.canvas as HTMLCanvasElement, place };
      sheet.update();
      sheet.written = null;
    }
    CanvasTextGenerator.returnCanvasAndContext(canvasAndContext);
    if (!found) return null;
    const { x, y } = found.place;
    const texture = new Texture({
      source: found.sheet,
      frame: new Rectangle(x, y, frame.width, frame.height),
      orig: new Rectangle(0, 0, frame.width / resolution, frame.height / resolution),
    });
    const written = { ...found, texture, uses: 0 };
    this.texts.set(key, written);
    return written;
  }

  private findPlace(width: number, height: number): { sheet: TextSheet; place: Place } | null {
    if (width > SIDE) return null;
    for (;;) {
      for (const sheet of this.sheets) {
        const place = sheet.shelves.take(width, height);
        if (place) return { sheet, place };
      }
      const isFull = this.sheets.length === MOST_SHEETS;
      if (this.idle.size > (isFull ? 0 : KEPT)) this.forgetOldest();
      else if (isFull) return null;
      else this.addSheet();
    }
  }

  private addSheet(): void {
    const sheet = new TextSheet();
    this.renderer.texture.initSource(sheet);
    this.sheets.push(sheet);
  }

  private forgetOldest(): void {
    const [key] = this.idle;
    const { sheet, place, texture } = this.texts.get(key)!;
    sheet.shelves.give(place);
    texture.destroy();
    this.texts.delete(key);
    this.idle.delete(key);
  }
}

const up = (size: number): number => Math.ceil(size / STEP) * STEP;
