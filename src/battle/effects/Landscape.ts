import { Container, Rectangle, Sprite, Texture } from 'pixi.js';
import { platform } from '#engine/platform';
import { ScrollBg } from '#model/ScrollBg';

/** Pixels that a strip passes in 20 ms, from the back to the front. */
const SPEEDS = [3, 6, 9, 12];
const GROUND = 2;
/** On higher screens the land stands lower. */
const MORE_SKY = 400;

/** The pictures of the map that was shown last, from the back to the front. */
let kept: { map: string; strips: Promise<Texture[] | null> } | null = null;

/** The land behind a battle: strips in four depths that pass by while the team marches. */
export class Landscape extends Container {
  private readonly strips: ScrollBg[];

  private constructor(pictures: Texture[]) {
    super({ label: 'landscape' });
    const [{ source }] = pictures;
    const top = new Texture({ source, frame: new Rectangle(0, 0, source.width, 1) });
    const sky = new Sprite({ texture: top, y: -MORE_SKY });
    sky.height = MORE_SKY + 1;
    this.strips = pictures.map((picture) => new ScrollBg(picture));
    this.addChild(sky, ...this.strips);
  }

  /** Gives none when its pictures can't be used. */
  static async load(map: string): Promise<Landscape | null> {
    if (kept?.map !== map) {
      void kept?.strips.then((old) => {
        for (const picture of old ?? []) picture.destroy(true);
      });
      kept = { map, strips: loadStrips(map) };
    }
    const own = kept;
    const pictures = await own.strips;
    // Another map may have been asked for meanwhile.
    if (pictures && kept === own) return new Landscape(pictures);
    if (kept === own) kept = null;
    return null;
  }

  /** What a heavy blow shakes. */
  get shaken(): Container {
    return this.strips[GROUND];
  }

  start(): void {
    for (const [i, strip] of this.strips.entries()) strip.start(SPEEDS[i]);
  }

  pause(): void {
    for (const strip of this.strips) strip.pause();
  }
}

async function loadStrips(map: string): Promise<Texture[] | null> {
  try {
    const images = [4, 3, 2, 1].map((i) => platform.loadImage(`resource/assets/battleBg/${map}/${map}bg${i}.png`));
    return (await Promise.all(images)).map((image) => Texture.from(image));
  } catch (error) {
    console.warn(`[Warn]battle background ${map} is missing or damaged: ${(error as Error).message}`);
    return null;
  }
}
