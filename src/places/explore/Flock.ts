import { Sprite, type Texture } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { anyFrom, chance } from '#battle/effects/chance';
import { DESIGN_WIDTH } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { loadPicture, pictureNow } from '#ui/pictures';

const [SITS, ...WINGS] = ['magpie', 'magpieUp', 'magpieDown'];
const FLAP_MS = 70;
const BIRDS = { least: 5, most: 8 };
/** Where they sit, from the far edge of the road to the near one, and over what breadth behind the edge of the screen. */
const GROUND = { far: 6.6, near: 1.9, breadth: 200 };
/** They let the team come so near. */
const WARY = { near: 380, far: 590 };
/** Pixels a ms, and what their wings add to that each ms. */
const RISE = { least: 0.16, more: 0.14, gain: 0.0007 };
const DRIFT = { least: -0.2, more: 0.26 };
const SIZE = { least: 0.5, more: 0.12 };
const TOP = -60;

class Bird extends Sprite {
  /** At this column it flies up. */
  leavesAt = 0;
  isFlying = false;
  across = 0;
  up = 0;
}

/** Magpies sit on the road, and fly up before the team. */
export class Flock {
  private birds: Bird[] = [];
  private textures: Texture[] = [];
  private last = 0;

  constructor(private readonly battle: BaseCombatView) {}

  prepare(): void {
    for (const picture of [SITS, ...WINGS]) void loadPicture(picture);
  }

  begin(): void {
    const { scenery, outlook, time, _battleSprite: field } = this.battle;
    const textures = [SITS, ...WINGS].flatMap((picture) => pictureNow(picture) ?? []);
    if (this.birds.length || textures.length <= WINGS.length || !scenery.landscape?.isMoving) return;
    this.textures = textures;
    this.last = time.now;
    for (let left = anyFrom(BIRDS.least, BIRDS.most); left > 0; left--) {
      const { y } = outlook.pointOf(0, GROUND.near + (GROUND.far - GROUND.near) * chance());
      const bird = new Bird({ texture: textures[0], anchor: { x: 0.5, y: 1 }, eventMode: 'none', zIndex: y });
      bird.position.set(DESIGN_WIDTH + 40 + GROUND.breadth * chance(), y);
      bird.scale.set((SIZE.least + SIZE.more * chance()) * outlook.sizeAt(y));
      bird.leavesAt = anyFrom(WARY.near, WARY.far);
      bird.across = DRIFT.least + DRIFT.more * chance();
      bird.up = RISE.least + RISE.more * chance();
      this.birds.push(field.addChild(bird));
    }
    ticker.add(this.step);
  }

  clear(): void {
    ticker.remove(this.step);
    for (const bird of this.birds) bird.destroy();
    this.birds = [];
  }

  /** In each frame: no garbage. */
  private readonly step = (): void => {
    const { scenery, time } = this.battle;
    const { landscape } = scenery;
    const ms = time.now - this.last;
    this.last = time.now;
    let isSeen = false;
    for (const bird of this.birds) {
      bird.isFlying ||= bird.x < bird.leavesAt || !landscape?.isMoving;
      if (!bird.isFlying) bird.x -= ms * landscape!.pace;
      else {
        bird.texture = this.textures[1 + (Math.floor((time.now + 9 * bird.leavesAt) / FLAP_MS) % WINGS.length)];
        bird.x += ms * bird.across;
        bird.y -= ms * bird.up;
        bird.up += ms * RISE.gain;
      }
      isSeen ||= bird.y > TOP;
    }
    if (!isSeen) this.clear();
  };
}
