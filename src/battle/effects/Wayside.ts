import { Container, type DestroyOptions, Sprite, type Texture } from 'pixi.js';
import { chance } from '#battle/effects/chance';
import { DESIGN_WIDTH } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { loadPicture, pictureAtHand, pictureNow } from '#ui/pictures';

/** So many can be seen at a time. */
const MOST = 4;

interface Row {
  pictures: string[];
  /** Where their feet are, and how large they are drawn. */
  y: number;
  size: number;
  /** Between one and the next. */
  gap: number;
  /** So far the team goes before no more of them come. */
  reach: number;
  /** Pixels that they pass by in a ms. */
  pace: number;
  /** Their own: that of the row is the light that falls on it. */
  tint?: number;
}

/** Things along the way, which pass by while the team marches and stand where it stops. */
export class Wayside extends Container {
  private readonly things: Sprite[] = [];
  private last = -1;
  /** Until the next one comes, and until none comes any more. */
  private way = 0;
  private left = 0;
  private lastStep = 0;

  constructor(private readonly row: Row) {
    super({ label: 'wayside', eventMode: 'none' });
    for (const picture of row.pictures) void loadPicture(picture);
  }

  /** The first one comes at once. */
  setOut(): void {
    this.left = this.row.reach;
    this.way = 0;
  }

  start(): void {
    this.lastStep = 0;
    ticker.add(this.step);
  }

  pause(): void {
    ticker.remove(this.step);
  }

  override destroy(options?: DestroyOptions): void {
    this.pause();
    super.destroy(options);
  }

  private readonly step = (now: number): void => {
    if (this.lastStep) this.pass((now - this.lastStep) * this.row.pace);
    this.lastStep = now;
  };

  private pass(way: number): void {
    if (this.destroyed) return;
    for (let i = 0; i < this.things.length; i++) {
      const thing = this.things[i];
      thing.x -= way;
      if (thing.x < -thing.width) thing.visible = false;
    }
    this.way -= way;
    this.left -= way;
    if (this.way > 0 || this.left <= 0) return;
    if (this.add(this.way)) this.way += this.row.gap;
    // As soon as there is a picture, one comes in from the side.
    else this.way = 0;
  }

  /** Lets that one come next. Gives how far it is from there to the column; none without its picture. */
  bring(picture: string, x: number): number | null {
    const texture = pictureNow(picture);
    const thing = texture && this.show(texture, 1, (-texture.width * this.row.size) / 2);
    return thing && thing.x - x;
  }

  /** Never the same one twice in a row. */
  private add(behindEdge: number): boolean {
    const { pictures } = this.row;
    this.last = (this.last + 1 + Math.floor(chance() * (pictures.length - 1))) % pictures.length;
    const texture = pictureAtHand(pictures[this.last]);
    if (texture) this.show(texture, 0.9 + 0.2 * chance(), behindEdge);
    return !!texture;
  }

  private show(texture: Texture, size: number, behindEdge: number): Sprite | null {
    let thing = this.things.find(({ visible }) => !visible);
    if (!thing) {
      if (this.things.length === MOST) return null;
      thing = this.addChild(new Sprite({ anchor: { x: 0.5, y: 1 }, tint: this.row.tint ?? 0xffffff }));
      this.things.push(thing);
    }
    thing.texture = texture;
    thing.scale.set(size * this.row.size);
    thing.position.set(DESIGN_WIDTH + texture.width * this.row.size + behindEdge, this.row.y);
    thing.visible = true;
    return thing;
  }
}
