import { Container, type DestroyOptions, Rectangle, Sprite, Texture, type TextureSource } from 'pixi.js';
import { type Climate, climateOf } from '#battle/effects/climates';
import { DuelGround } from '#battle/effects/DuelGround';
import { depths } from '#battle/effects/depths';
import { Wayside } from '#battle/effects/Wayside';
import { EntityType } from '#consts/EntityType';
import { PictureSource } from '#engine/PictureSource';
import { stage } from '#engine/Stage';
import { LangResService } from '#framework/LangResService';
import { ScrollBg } from '#model/ScrollBg';

/** Pixels that a strip passes in 20 ms, from the back to the front. After a march no landmark stands where it was. */
const SPEEDS = [2, 5, 9, 12];
const GROUND = 2;
/** Where the ground begins, and where it gives way to the front. */
const HORIZON = 456;
const FRONT = 704;
/** What lies on a deeper ground isn't only higher. */
const BROADENING = 0.6;
/** What stands on the far side of the way, and what passes close before the eyes. */
const WAYSIDE = ['wayLantern', 'wayStone', 'wayBanner', 'wayShrine', 'wayCart'];
const NEARBY = ['nearGrass'];
/** So much further down than the horizon the former stand, on a ground of usual depth. */
const BEHIND = 30;
const WAYSIDE_GAP = 380;
const NEARBY_WAY = { gap: 620, reach: 1300 };
const NEARBY_PACE = 1.7;
/** Of the ground's picture: below what grows along its far edge it is bare for a while. */
const [BARE, STILL_BARE] = [545, 642];
/** Beyond a ground that reaches further up, all is smaller. */
const FURTHER = 0.58;
const EDGE_BREADTH = 0.72;
/** What is low in the sky sinks behind the nearer hills, so that the sun comes out below the controls. */
const LOWER_SKY = 42;
/** The front's edge rises and falls by so much. */
const FRONT_EDGE = 8;
/** On higher screens the land stands lower. */
const MORE_SKY = 400;

/** The pictures of a map, from the back to the front, and how many show them or wait for them. */
interface Land {
  map: string;
  strips: Promise<Texture[] | null>;
  users: number;
}

const lands = new Map<string, Land>();
/** Asked for last: its pictures stay, also when nobody shows them. */
let last: Land | undefined;

/** The land behind a battle: strips in four depths that pass by while the team marches. */
export class Landscape extends Container {
  isMoving = false;
  /** Of its usual pace. */
  private gait = 1;
  private readonly sky: Sprite;
  private readonly strips: ScrollBg[];
  private readonly waysides: Wayside[] = [];
  /** Of pictures that stay when this land has gone. */
  private readonly cuttings: Texture[] = [];
  /** Over all that lies in the distance. */
  private readonly haze = new Sprite({ texture: Texture.WHITE, y: -MORE_SKY, blendMode: 'add', visible: false });

  private constructor(
    pictures: Texture[],
    private readonly land: Land,
  ) {
    super({ label: 'landscape' });
    const [{ source }] = pictures;
    this.sky = new Sprite({ texture: this.cutOut(source, 0, 1), y: -MORE_SKY });
    this.sky.height = MORE_SKY + 1;
    this.strips = pictures.map((picture) => new ScrollBg(picture));
    this.haze.setSize(stage.width, MORE_SKY + FRONT);
    this.addChild(this.sky, ...this.strips);
    this.addChildAt(this.haze, this.getChildIndex(this.strips[GROUND]));
  }

  /** Gives none when its pictures can't be used. */
  static async load(map: string): Promise<Landscape | null> {
    const land = lands.get(map) ?? { map, strips: loadStrips(map), users: 0 };
    lands.set(map, land);
    land.users++;
    const former = last;
    last = land;
    if (former) freeUnused(former);
    const pictures = await land.strips;
    if (pictures) return new Landscape(pictures, land);
    // Whoever comes next tries again.
    if (lands.get(map) === land) lands.delete(map);
    return null;
  }

  /** So that the land of the city is there when the fight before it begins. */
  static prepare(city: string): void {
    const { map } = LangResService.getGameObj<{ map?: string }>(EntityType.CITY, city);
    if (map) void Landscape.load(map).then((landscape) => landscape?.destroy({ children: true }));
  }

  override destroy(options?: DestroyOptions): void {
    for (const wayside of this.waysides) if (!wayside.destroyed) wayside.destroy({ children: true });
    super.destroy(options);
    for (const cutting of this.cuttings) cutting.destroy();
    this.land.users--;
    freeUnused(this.land);
  }

  /** What a heavy blow shakes. */
  get shaken(): Container {
    return this.strips[GROUND];
  }

  /** Draws the ground so many times deeper, and all so much higher. What stands in the distance stays as it is. */
  deepen(times: number, rise: number): void {
    this.y = -rise;
    const [ground, front] = this.strips.slice(GROUND);
    ground.scale.set(1 + (times - 1) * BROADENING, times);
    ground.y = HORIZON * (1 - times);
    front.y = (FRONT - HORIZON) * (times - 1);
  }

  private cutOut(source: TextureSource, top: number, bottom: number): Texture {
    const cutting = new Texture({ source, frame: new Rectangle(0, top, source.width, bottom - top) });
    this.cuttings.push(cutting);
    return cutting;
  }

  /** Lets an open place reach so much further up, for a fight from which nobody marches on. */
  extend(up: number): void {
    const [ground, front] = this.strips.slice(GROUND);
    const { source, width } = ground.mapTexture;
    const horizon = HORIZON - up;
    for (const strip of this.strips.slice(0, GROUND)) {
      strip.scale.set(FURTHER);
      strip.y = horizon - HORIZON * FURTHER;
    }
    this.strips[0].y += LOWER_SKY;
    this.sky.y = this.strips[0].y - MORE_SKY;
    for (const piece of ground.bmpArr) piece.visible = false;
    // Lies where they did, but is measured as the land is.
    const place = ground.addChild(new Container({ y: -ground.y / ground.scale.y }));
    place.scale.set(1 / ground.scale.x, 1 / ground.scale.y);
    const part = (from: number, to: number, top: number, bottom: number, broad: number) => {
      const piece = place.addChild(new Sprite({ texture: this.cutOut(source, from, to), y: top }));
      piece.setSize(width * broad, bottom - top);
    };
    const edge = horizon + (BARE - HORIZON) * FURTHER;
    const foot = front.y + FRONT;
    part(BARE, STILL_BARE, edge - 1, foot + FRONT_EDGE, 1);
    part(0, BARE, horizon - HORIZON * FURTHER, edge, EDGE_BREADTH);
    place.addChild(new DuelGround(horizon, foot, this.climate));
  }

  /**
   * Puts something to see along the first part of each way: all has to have passed when the team stops. What passes close by
   * does so in front of the figures, at that height.
   */
  lineWay(field: Container, foot: number, reach: number): void {
    const { pace } = this;
    const { scale } = this.strips[GROUND];
    const y = HORIZON + BEHIND * scale.y;
    const behind = new Wayside({ pictures: WAYSIDE, y, size: scale.x, pace, gap: WAYSIDE_GAP, reach });
    const near = { y: foot, size: 1, pace: NEARBY_PACE * pace, tint: this.climate.grass };
    const before = new Wayside({ pictures: NEARBY, ...near, ...NEARBY_WAY });
    this.addChildAt(behind, this.getChildIndex(this.strips[GROUND]) + 1);
    before.zIndex = depths.nearby;
    field.addChild(before);
    this.waysides.push(behind, before);
  }

  /** Something comes into sight on the far side of the way. Gives when it is at the column; none if it can't be seen. */
  bring(picture: string, x: number): number | null {
    const far = this.isMoving ? this.waysides[0]?.bring(picture, x) : null;
    return far ? far / this.pace : null;
  }

  /** The light of the hour, whatever else makes the land dark for a moment. */
  light(sky: number, land: number, warmth = 0): void {
    const ground = this.getChildIndex(this.strips[GROUND]);
    for (let i = 0; i < this.children.length; i++) this.children[i].tint = i < ground ? sky : land;
    this.haze.tint = warmth;
    this.haze.visible = warmth > 0;
  }

  get climate(): Climate {
    return climateOf(this.land.map);
  }

  /** Pixels that the ground passes by in a ms. */
  get pace(): number {
    const ground = this.strips[GROUND];
    return (this.gait * SPEEDS[GROUND] * ground.scale.x) / ScrollBg.STEP_MS;
  }

  /** The team goes on more slowly, until it sets out again. What stood along the way has passed by then. */
  slowDown(gait: number): void {
    this.gait = gait;
    for (const [i, strip] of this.strips.entries()) strip.speed = gait * SPEEDS[i];
  }

  /** The team marches on to the next fight. */
  setOut(): void {
    for (const wayside of this.waysides) wayside.setOut();
    this.start();
  }

  start(): void {
    this.isMoving = true;
    this.gait = 1;
    for (const [i, strip] of this.strips.entries()) strip.start(SPEEDS[i]);
    for (const wayside of this.waysides) wayside.start();
  }

  pause(): void {
    this.isMoving = false;
    for (const strip of this.strips) strip.pause();
    for (const wayside of this.waysides) wayside.pause();
  }
}

function freeUnused(land: Land): void {
  if (land.users || land === last) return;
  lands.delete(land.map);
  void land.strips.then((pictures) => {
    for (const picture of pictures ?? []) picture.destroy(true);
  });
}

async function loadStrips(map: string): Promise<Texture[] | null> {
  try {
    const images = [4, 3, 2, 1].map((i) => PictureSource.load(`resource/assets/battleBg/${map}/${map}bg${i}.webp`));
    const sources = await Promise.all(images);
    await Promise.all(sources.map(({ ready }) => ready));
    return sources.map((source) => new Texture({ source }));
  } catch (error) {
    console.warn(`[Warn]battle background ${map} is missing or damaged: ${(error as Error).message}`);
    return null;
  }
}
