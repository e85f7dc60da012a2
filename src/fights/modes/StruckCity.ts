import { Container, type PointData } from 'pixi.js';
import { anyFrom } from '#battle/effects/chance';
import { burn } from '#display/burn';
import { Ease, stopTweens, tween } from '#engine/tween';
import { UIImage } from '#ui/UIImage';

const TILES = 9;
/** How far tiles fly aside, how high, and how long. */
const FLIGHT = { aside: [40, 130], up: [50, 120], upMs: 220, downMs: 300 } as const;
const FOOT = 26;
const SMOKE = { puffs: 6, rise: 150, ms: 1700 };
/** Where it burns, and how high. */
const FIRES = [
  [-28, 16, 0.9],
  [8, 12, 1.2],
  [34, 18, 0.8],
];
const DUST = { aside: 90, ms: 600 };
const WAVE_MS = 450;
const DOME_Y = 34;

/** What a blow makes of a city on the map: a smoking ruin, or its shield rings and holds. */
export class StruckCity {
  private readonly effects = new Container();
  private hall: UIImage | null = null;
  private former = '';

  constructor(private readonly land: Container) {
    this.effects.eventMode = 'none';
  }

  ruin(hall: UIImage, { x, y }: PointData): void {
    this.place(x, y);
    this.hall = hall;
    this.former = hall.src;
    hall.src = 'raidRuin';
    hall.origin.set(hall.width / 2, hall.height);
    hall.scale.y = 0.5;
    tween(hall, this).to({ scaleY: 1 }, 450, Ease.bounceOut);
    this.sendWave('#FFD9A0', 0);
    for (const side of [-1, 1]) this.raiseDust(side);
    for (let i = 0; i < SMOKE.puffs; i++) this.smoke(i);
    burn(
      FIRES.map((fire) => this.kindle(fire)),
      this,
    );
    for (let i = 0; i < TILES; i++) this.throwTile((i / (TILES - 1)) * 2 - 1);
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
    for (const delay of [0, 130, 260]) this.sendWave('#8FF5E0', delay);
  }

  clear(): void {
    stopTweens(this);
    for (const effect of this.effects.removeChildren()) effect.destroy();
    this.effects.removeFromParent();
    if (!this.hall) return;
    this.hall.src = this.former;
    this.hall.scale.y = 1;
    this.hall = null;
  }

  private place(x: number, y: number): void {
    this.land.addChild(this.effects);
    this.effects.position.set(x, y);
  }

  private add(src: string, x: number, y: number): UIImage {
    const image = this.effects.addChild(Object.assign(new UIImage(), { src, touchable: false }));
    image.setAnchor(0.5);
    image.position.set(x, y);
    return image;
  }

  private sendWave(color: string, delay: number): void {
    const wave = this.add('raidRing', 0, FOOT);
    Object.assign(wave, { color, alpha: 0 });
    wave.scale.set(0.3);
    tween(wave, this).wait(delay).to({ alpha: 1 }, 0).to({ alpha: 0, scale: 1.7 }, WAVE_MS, Ease.cubicOut);
  }

  private raiseDust(side: number): void {
    const dust = this.add('raidSmoke', side * 20, FOOT);
    dust.scale.set(0.6);
    tween(dust, this).to({ x: side * DUST.aside, alpha: 0, scale: 1.3 }, DUST.ms, Ease.cubicOut);
  }

  private kindle([x, y, scale]: number[]): UIImage {
    const flame = this.add('raidFlame', x, y);
    flame.scale.set(scale, 0);
    return flame;
  }

  /** Goes on until the city is left. */
  private smoke(index: number): void {
    const puff = this.add('raidSmoke', 0, 0);
    puff.alpha = 0;
    const aside = index % 2 ? 12 : -12;
    tween(puff, this)
      .wait((index * SMOKE.ms) / SMOKE.puffs)
      .call(() => {
        tween(puff, this)
          .to({ x: aside, y: 0, alpha: 0.95, scale: 0.5 }, 0)
          .to({ x: 1.6 * aside, y: -SMOKE.rise / 2, alpha: 0.7, scale: 1.1 }, SMOKE.ms / 2)
          .to({ x: 3 * aside, y: -SMOKE.rise, alpha: 0, scale: 1.7 }, SMOKE.ms / 2)
          .loop();
      });
  }

  /** The side is -1 on the left, 1 on the right. */
  private throwTile(side: number): void {
    const tile = this.add('raidTile', 20 * side, -12);
    const { aside, up, upMs, downMs } = FLIGHT;
    tile.scale.set(anyFrom(6, 11) / 10);
    const end = side * anyFrom(...aside);
    tween(tile, this).to({ x: end, angle: anyFrom(-540, 540) }, upMs + downMs, Ease.sineOut);
    tween(tile, this)
      .to({ y: -anyFrom(...up) }, upMs, Ease.cubicOut)
      .to({ y: FOOT + anyFrom(-8, 14) }, downMs, Ease.cubicIn)
      .wait(300)
      .to({ alpha: 0 }, 300);
  }
}
