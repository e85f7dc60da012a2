import { Container, type PointData } from 'pixi.js';
import { Scraps } from '#battle/effects/Scraps';
import { burn } from '#display/burn';
import { Ease, stopTweens, tween } from '#engine/tween';
import { UIImage } from '#ui/UIImage';

/** The hall holds for a moment, gives way and bursts. */
export const [HOLD_MS, PRESS_MS] = [50, 90];
const PRESSED = { scaleX: 1.12, scaleY: 0.55 };
/** The effects are as large as they would be beside a hall of the map's own size. */
const SIZE = 1.26;
/** The halves of the roof. */
const ROOF = [
  { scale: 0.8, aside: -84, up: 96, turn: -200 },
  { scale: 0.6, aside: 70, up: 120, turn: 320 },
];
const [UP_MS, DOWN_MS] = [260, 280];
const FOOT = 26;
const SMOKE = { puffs: 6, rise: 150, ms: 1700 };
/** Where it burns, and how high. */
const FIRES = [
  [-28, 16, 0.9],
  [8, 12, 1.2],
  [34, 18, 0.8],
];
/** The fire lights the hills around. */
const GLOW = { scale: 1.9, color: '#FF8A4A', flare: 0.8, most: 0.5, least: 0.38, ms: 260 };
const EMBERS_MS = 240;
const DUST = { puffs: 6, aside: 84, ms: 600 };
/** How large a wave of light becomes around a city, and one that runs over the land. */
const WAVE = { scale: 1.7, ms: 450 };
const FAR_WAVE = { scale: 5.5, ms: 900 };
const DOME_Y = 34;

/** What a blow makes of a city on the map: a smoking ruin, or its shield rings and holds. */
export class StruckCity {
  private readonly effects = new Container();
  private hall: UIImage | null = null;
  private former = '';
  private glow: UIImage | null = null;

  constructor(private readonly land: Container) {
    this.effects.eventMode = 'none';
    this.effects.scale.set(SIZE);
  }

  ruin(hall: UIImage, { x, y }: PointData, onBurst: () => void): void {
    this.place(x, y);
    this.hall = hall;
    this.former = hall.src;
    hall.origin.set(hall.width / 2, hall.height);
    tween(hall, this)
      .wait(HOLD_MS)
      .to(PRESSED, PRESS_MS, Ease.cubicIn)
      .call(() => {
        this.burst(hall);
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
    for (const effect of this.effects.removeChildren()) effect.destroy();
    this.effects.removeFromParent();
    this.glow?.destroy();
    this.glow = null;
    if (!this.hall) return;
    this.hall.src = this.former;
    this.hall.scale.set(1);
    this.hall = null;
  }

  private burst(hall: UIImage): void {
    hall.src = 'raidRuin';
    hall.scale.set(1, 0.8);
    tween(hall, this).to({ scaleY: 1 }, 260, Ease.backOut);
    this.shine(hall);
    this.sendWave('#FFD9A0', FAR_WAVE);
    for (let i = 0; i < SMOKE.puffs; i++) this.smoke(i);
    burn(
      FIRES.map((fire) => this.kindle(fire)),
      this,
    );
    for (let i = 0; i < DUST.puffs; i++) this.raiseDust((2 * i) / (DUST.puffs - 1) - 1);
    for (const half of ROOF) this.throwRoof(half);
    const scraps = this.effects.addChild(new Scraps(0));
    const foot = { x: 0, y: FOOT };
    scraps.throw('stones', 12, foot, { height: 50, size: 0.6 });
    tween({}, this)
      .wait(EMBERS_MS)
      .call(() => scraps.throw('embers', 1, foot, { height: 20 }))
      .loop();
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

  /** The side goes from -1 on the left to 1 on the right. */
  private raiseDust(side: number): void {
    const dust = this.add('raidSmoke', side * 24, FOOT - 10);
    dust.scale.set(0.7);
    tween(dust, this).to({ x: side * DUST.aside, scale: 1.2 }, DUST.ms, Ease.cubicOut);
    tween(dust, this).to({ alpha: 0 }, DUST.ms, Ease.sineIn);
  }

  /** Behind the ruin. */
  private shine(hall: UIImage): void {
    const glow = Object.assign(new UIImage(), { src: 'raidLight', touchable: false });
    this.glow = hall.parent!.addChildAt(glow, 0);
    glow.setAnchor(0.5);
    glow.position.set(hall.x + hall.width / 2, hall.y + hall.height);
    Object.assign(glow, { blendMode: 'add', alpha: GLOW.flare, color: GLOW.color });
    glow.scale.set(GLOW.scale);
    tween(glow, this)
      .to({ alpha: GLOW.most }, GLOW.ms)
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

  private throwRoof({ scale, aside, up, turn }: (typeof ROOF)[number]): void {
    const roof = this.add('raidRoof', aside / 4, -26);
    roof.scale.set(Math.sign(aside) * scale, scale);
    tween(roof, this).to({ x: aside, angle: turn }, UP_MS + DOWN_MS, Ease.sineOut);
    tween(roof, this).to({ y: -up }, UP_MS, Ease.cubicOut).to({ y: FOOT, alpha: 0 }, DOWN_MS, Ease.cubicIn);
  }
}
