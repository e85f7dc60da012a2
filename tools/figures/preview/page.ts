/*
 * Runs inside the engine as its entry class and lays out rows of still moments, as the request in
 * the address's hash asks. It freezes the clock at 0, starts a copy of a figure for each column,
 * then moves the clock on by one second in a single step. Clips come after that, as plain
 * pictures. The height used goes into a global at the very end, as a sign that the page is ready.
 */
import { Container, Graphics, Sprite, Text } from 'pixi.js';
import { loadClip } from '#engine/clip/loadClip';
import { startEngine } from '#engine/engine';
import { usePlatform } from '#engine/platform';
import { stage } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { SpineObject } from '#model/SpineObject';

export interface Request {
  /** Of figures or clips: folder and id. */
  figures: [type: string, id: string][];
  clips: [type: string, id: string][];
  /** All when empty. */
  motions: string[];
  columns: number;
  /** The height of a row. */
  row: number;
  scale: number;
}

const SECOND = 1000;
const grey = { fontSize: 13, fill: '#16323a' };

/** Shows moments of motions side by side, one motion a row. */
class Preview extends Container {
  /**
   * The bottom of the latest row; figures and clips both add to it, so clips carry on below the
   * figures.
   */
  private y0 = 0;

  constructor() {
    super();
    void this.show(JSON.parse(decodeURIComponent(location.hash.slice(1))));
  }

  private async show(request: Request): Promise<void> {
    let now = 0;
    usePlatform({ now: () => now });
    this.addChild(new Graphics().rect(0, 0, stage.width, stage.height).fill('#9cc4b4'));
    for (const [type, id] of request.figures) await this.addFigure(type, id, request);
    // Each figure's time runs so fast that it reaches its moment now.
    now = SECOND;
    ticker.step(now);
    for (const [type, id] of request.clips) await this.addClip(type, id, request);
    Object.assign(globalThis, { height: this.y0 });
  }

  private async addFigure(type: string, id: string, { motions, columns, row, scale }: Request): Promise<void> {
    const first = (await SpineObject.create(type, id))!.skel;
    for (const [name, { duration }] of first.data.animations) {
      if (motions.length && !motions.includes(name)) continue;
      this.y0 += row;
      this.addChild(new Text({ text: `${id} ${name} ${duration}`, x: 4, y: this.y0 - row + 2, style: grey }));
      for (let column = 0; column < columns; column++) {
        const { skel } = (await SpineObject.create(type, id))!;
        skel.scale.set(scale);
        skel.position.set(((column + 0.5) * stage.width) / columns, this.y0 - 12);
        this.addChild(skel);
        skel.play(name, { times: 1 });
        // One second passes in the single step, so the speed equals the moment shown: with a
        // duration of 0.8 and 8 columns, column 4 stands at 0.4. The last column stops one share
        // short of the end.
        skel.timeScale = (duration * column) / columns;
      }
    }
  }

  private async addClip(type: string, id: string, { columns, row, scale }: Request): Promise<void> {
    const { frames } = (await loadClip(`resource/assets/mc/${type}/${type === 'default' ? '' : `${id}/`}${id}`))!;
    // Drops a frame that repeats the one just before it, but keeps one that returns later: A A B A
    // gives A B A.
    const pictures = frames.filter((frame, i) => frame !== frames[i - 1]);
    for (const [i, texture] of pictures.entries()) {
      const column = i % columns;
      if (column === 0) this.y0 += row;
      if (i === 0) this.addChild(new Text({ text: `${type}/${id}`, x: 4, y: this.y0 - row + 2, style: grey }));
      const [x, y] = [((column + 0.5) * stage.width) / columns, this.y0 - row / 2];
      const cross = new Graphics()
        .rect(x - 4, y, 9, 1)
        .rect(x, y - 4, 1, 9)
        .fill('#d2513c');
      const sprite = new Sprite({ texture, x, y });
      sprite.scale.set(scale);
      // The cross marks the clip's origin and is added last to lie on top.
      this.addChild(sprite, cross);
    }
  }
}

// The engine is given its entry class by name, so the class must be global before the start.
Object.assign(globalThis, { Preview });
await startEngine({ renderMode: 'webgl', audioType: 0, canvasScaleFactor: 1, entryClass: 'Preview' });
