import { Container, Graphics, Mesh, type PointData } from 'pixi.js';
import { chance } from '#battle/effects/chance';
import { Scraps } from '#battle/effects/Scraps';
import { burn } from '#display/burn';
import { Ease, stopTweens, tween } from '#engine/tween';
import { BrokenPicture } from '#fights/modes/BrokenPicture';
import { cracks } from '#fights/modes/cracks';
import { UIImage } from '#ui/UIImage';

/** Cracks run through the hall while it still holds, then roof and walls give way, slowly enough to be seen, and it bursts. */
export const [HOLD_MS, PRESS_MS] = [100, 160];
/** Where the hammer meets the roof, as shares of the hall. */
const BLOW = { x: 0.5, y: 0.26 };
/** The cracks shoot out from there, and glow brighter as it gives way. */
const CRACKS = { from: 0.25, alpha: 0.8 };
/** How long its pieces fly, in seconds, and how far they have come when it bursts; then they lie there, dull with soot. */
const [FLIGHT, LOOSE] = [1.1, 0.09];
/** Light breaks out between them. */
const INNER_LIGHT = { from: 0.4, scale: 0.9, color: '#FFE0A0', fadeMs: 260 };
const SOOT = '#B4A4A8';
/** The lamps in it go out on their way to the ground. */
const LAMPS_MS = 450;
/** What their shadows show of themselves below them. */
const SHADE = { below: 4, alpha: 0.5, afterMs: 350, ms: 300 };
/** The effects are as large as they would be beside a hall of the map's own size. */
const SIZE = 1.26;
const FOOT = 26;
/** A column that leans with the wind. */
const SMOKE = { puffs: 12, from: -16, rise: 230, drift: 46, ms: 2400 };
/** Flames stand behind the walls that are left, and some on the ground before them and before the gap in them, some mirrored. */
const FIRES = [
  { src: 'raidBlaze', x: 0, y: 32, size: 1 },
  { src: 'raidBlaze', x: 40, y: 30, size: -0.72 },
  { src: 'raidFlame', x: -34, y: 12, size: 0.8 },
];
const FIRES_BEFORE = [
  { src: 'raidBlaze', x: 16, y: 44, size: 0.72 },
  { src: 'raidFlame', x: 66, y: 46, size: 0.6 },
  { src: 'raidFlame', x: -52, y: 46, size: -0.5 },
];
/** The fire lights the hills around, and flickers on what still stands. */
const GLOW = { flare: 1.6, scale: 1.1, color: '#FF8A4A', most: 0.75, least: 0.55, ms: 260 };
const GLEAM = { scale: 0.5, color: '#FF7A30', levels: [0.75, 0.4, 0.65, 0.3, 0.55], ms: 95 };
const EMBERS_MS = 240;
/** It wells up behind the ruin, which stands as soon as the hall is gone, and settles. */
const DUST = { puffs: 9, aside: 70, height: 60, scale: 1.5, riseMs: 260, stayMs: 200, settleMs: 800 };
/** How large a wave of light becomes around a city, and one that runs over the land. */
const WAVE = { scale: 1.7, ms: 450 };
const FAR_WAVE = { scale: 4, ms: 500 };
const DOME_Y = 34;

/** What a blow makes of a city on the map: a smoking ruin, or its shield rings and holds. */
export class StruckCity {
  private readonly effects = new Container();
  /** Behind the hall. */
  private readonly clouds = new Container();
  private hall: UIImage | null = null;
  private former = '';
  private glow: UIImage | null = null;
  private cracks: Graphics | null = null;
  /** Roof and walls in pieces, with their shadows and lamps. */
  private readonly shell = new Container();

  constructor(private readonly land: Container) {
    this.effects.eventMode = 'none';
    this.effects.scale.set(SIZE);
  }

  /** The lamps burst with the walls that they hang on. */
  ruin(hall: UIImage, lamps: UIImage | undefined, { x, y }: PointData, onBurst: () => void): void {
    this.place(x, y);
    this.hall = hall;
    this.former = hall.src;
    this.crack(hall);
    let pieces: BrokenPicture | null = null;
    tween({}, this)
      .wait(HOLD_MS)
      .call(() => (pieces = this.giveWay(hall, lamps)))
      .wait(PRESS_MS)
      .call(() => {
        this.burst(hall);
        // Before what burns inside.
        this.effects.addChild(this.shell);
        if (pieces) this.scatter(pieces);
        burn(
          FIRES_BEFORE.map((fire) => this.kindle(fire)),
          this,
        );
        onBurst();
      });
  }

  guard({ x, y }: PointData): void {
    this.place(x, y);
    const dome = this.add('raidDome', 0, DOME_Y);
    dome.setAnchor(0.5, 0.85);
    dome.scale.set(1.12, 0.8);
    tween(dome, this)
      .to({ scaleX: 0.96, scaleY: 1.08 }, 90)
      .to({ scaleX: 1.04, scaleY: 0.95 }, 110)
      .to({ scale: 1 }, 120)
      .wait(420)
      .to({ alpha: 0 }, 300);
    for (const delay of [0, 130, 260]) this.sendWave('#8FF5E0', WAVE, delay);
  }

  clear(): void {
    stopTweens(this);
    for (const light of [this.glow, this.cracks]) light?.destroy();
    this.glow = this.cracks = null;
    this.shell.removeFromParent();
    for (const layer of [this.shell, this.effects, this.clouds]) {
      for (const effect of layer.removeChildren()) effect.destroy();
      layer.removeFromParent();
    }
    if (!this.hall) return;
    Object.assign(this.hall, { src: this.former, renderable: true });
    this.hall = null;
  }

  /** Light breaks out of them, over the lamps. */
  private crack({ parent, x, y, width, height }: UIImage): void {
    const light = parent!.addChild(new Graphics({ context: cracks, blendMode: 'add', eventMode: 'none' }));
    this.cracks = light;
    light.position.set(x + BLOW.x * width, y + BLOW.y * height);
    light.alpha = CRACKS.alpha;
    light.scale.set(CRACKS.from);
    tween(light, this).to({ scale: 1, alpha: 1 }, HOLD_MS, Ease.cubicOut);
  }

  /** The lamps go with the walls that they hang on. */
  private giveWay(hall: UIImage, lamps?: UIImage): BrokenPicture | null {
    const { parent, x, y, width, height, texture } = hall;
    if (!texture) return null;
    hall.renderable = false;
    const light = this.add('raidLight', 0, 0);
    Object.assign(light, { blendMode: 'add', color: INNER_LIGHT.color });
    light.scale.set(INNER_LIGHT.from);
    tween(light, this).to({ scale: INNER_LIGHT.scale }, PRESS_MS).to({ alpha: 0 }, INNER_LIGHT.fadeMs);
    const pieces = new BrokenPicture(texture, width, { x: BLOW.x * width, y: BLOW.y * height });
    this.effects.addChild(this.shell).addChild(pieces);
    pieces.position.copyFrom(this.effects.toLocal({ x, y }, parent!));
    pieces.scale.set(parent!.scale.x / SIZE);
    tween(pieces, this).to({ age: LOOSE }, PRESS_MS, Ease.sineIn);
    const cracks = this.shell.addChild(this.cracks!);
    cracks.position.copyFrom(this.effects.toLocal(cracks.position, parent!));
    cracks.scale.set(pieces.scale.x);
    tween(cracks, this).to({ alpha: 0 }, PRESS_MS, Ease.sineIn);
    if (!lamps?.texture) return pieces;
    lamps.visible = false;
    const { geometry, position, scale } = pieces;
    const glass = this.shell.addChild(new Mesh({ geometry, texture: lamps.texture, eventMode: 'none' }));
    glass.position.copyFrom(position);
    glass.scale.copyFrom(scale);
    tween(glass, this).wait(PRESS_MS).to({ alpha: 0 }, LAMPS_MS);
    return pieces;
  }

  private scatter(pieces: BrokenPicture): void {
    pieces.tint = SOOT;
    this.shadow(pieces);
    tween(pieces, this).to({ age: FLIGHT }, 1000 * (FLIGHT - LOOSE));
  }

  /** Under each piece, as soon as it comes down. */
  private shadow({ geometry, texture, position, scale }: BrokenPicture): void {
    const shadow = new Mesh({ geometry, texture, tint: 'black', alpha: 0, eventMode: 'none' });
    this.shell.addChildAt(shadow, 0);
    shadow.scale.copyFrom(scale);
    shadow.position.set(position.x, position.y + SHADE.below);
    tween(shadow, this).wait(SHADE.afterMs).to({ alpha: SHADE.alpha }, SHADE.ms);
  }

  private burst(hall: UIImage): void {
    hall.renderable = true;
    hall.src = 'raidRuin';
    // As large as the effects before it.
    hall.parent!.addChildAt(this.clouds, 0).scale.set(SIZE / hall.parent!.scale.x);
    this.clouds.position.set(hall.x + hall.width / 2, hall.y + hall.height / 2);
    this.shine(hall);
    this.sendWave('#FFD9A0', FAR_WAVE);
    for (let i = 0; i < SMOKE.puffs; i++) this.smoke(i);
    this.gleam();
    burn(
      FIRES.map((fire) => this.kindle(fire)),
      this,
    );
    for (let i = 0; i < DUST.puffs; i++) this.raiseDust((2 * i) / (DUST.puffs - 1) - 1);
    const scraps = this.effects.addChild(new Scraps(0));
    const foot = { x: 0, y: FOOT };
    scraps.throw('stones', 10, foot, { height: 50, size: 0.6 });
    scraps.throw('shards', 10, foot, { height: 60, size: 0.7 });
    tween({}, this)
      .wait(EMBERS_MS)
      .call(() => scraps.throw('embers', 1, foot, { height: 20 }))
      .loop();
  }

  private place(x: number, y: number): void {
    this.land.addChild(this.effects);
    this.effects.position.set(x, y);
  }

  private add(src: string, x: number, y: number, layer = this.effects): UIImage {
    const image = layer.addChild(Object.assign(new UIImage(), { src, touchable: false }));
    image.setAnchor(0.5);
    image.position.set(x, y);
    return image;
  }

  /** The side goes from -1 on the left to 1 on the right. */
  private raiseDust(side: number): void {
    const { aside, height, scale, riseMs, stayMs, settleMs } = DUST;
    const middle = 1 - Math.abs(side);
    const dust = this.add('raidSmoke', side * 20, FOOT - 10, this.clouds);
    dust.color = '#FFE9CC';
    dust.scale.set(0.4);
    tween(dust, this)
      .to({ x: side * aside, y: FOOT - 14 - height * middle * chance(), scale }, riseMs, Ease.cubicOut)
      .wait(stayMs * (0.4 + middle))
      .to({ x: 1.7 * side * aside, y: FOOT, scale: 1.2 * scale, alpha: 0 }, settleMs, Ease.sineInOut);
  }

  /** Behind the ruin. */
  private shine(hall: UIImage): void {
    const glow = Object.assign(new UIImage(), { src: 'raidLight', touchable: false });
    this.glow = hall.parent!.addChildAt(glow, 0);
    glow.setAnchor(0.5);
    glow.position.set(hall.x + hall.width / 2, hall.y + hall.height);
    Object.assign(glow, { blendMode: 'add', color: GLOW.color });
    glow.scale.set(GLOW.flare);
    tween(glow, this)
      .to({ alpha: GLOW.most, scale: GLOW.scale }, GLOW.ms, Ease.cubicOut)
      .to({ alpha: GLOW.least }, GLOW.ms, Ease.sineInOut)
      .to({ alpha: GLOW.most }, GLOW.ms, Ease.sineInOut)
      .loop();
  }

  private sendWave(color: string, { scale, ms }: typeof WAVE, delay = 0): void {
    const wave = this.add('raidRing', 0, FOOT);
    Object.assign(wave, { color, alpha: 0 });
    wave.scale.set(0.3);
    tween(wave, this).wait(delay).to({ alpha: 1 }, 0).to({ alpha: 0, scale }, ms, Ease.cubicOut);
  }

  /** The light of the flames on the walls. */
  private gleam(): void {
    const gleam = this.add('raidLight', 0, 0);
    Object.assign(gleam, { blendMode: 'add', color: GLEAM.color });
    gleam.scale.set(GLEAM.scale);
    const flicker = tween(gleam, this);
    for (const alpha of GLEAM.levels) flicker.to({ alpha }, GLEAM.ms, Ease.sineInOut);
    flicker.loop();
  }

  private kindle({ src, x, y, size }: (typeof FIRES)[number]): UIImage {
    const flame = this.add(src, 0, 0);
    flame.setAnchor(0);
    flame.position.set(x - flame.width / 2, y - flame.height);
    flame.scale.set(size, Math.abs(size));
    return flame;
  }

  /** Goes on until the city is left. */
  private smoke(index: number): void {
    const puff = this.add('raidSmoke', 0, 0, this.clouds);
    puff.alpha = 0;
    const { puffs, from, rise, drift, ms } = SMOKE;
    const aside = index % 2 ? 12 : -12;
    tween(puff, this)
      .wait((index * ms) / puffs)
      .call(() => {
        tween(puff, this)
          .to({ x: aside, y: from, alpha: 0.95, scale: 0.9 }, 0)
          .to({ x: 1.4 * aside + drift / 3, y: from - rise / 2, alpha: 0.9, scale: 1.5 }, ms / 2)
          .to({ x: 2 * aside + drift, y: from - rise, alpha: 0, scale: 2.4 }, ms / 2)
          .loop();
      });
  }
}
