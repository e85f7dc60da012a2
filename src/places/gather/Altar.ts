import type { PointData } from 'pixi.js';
import { getQualityColor } from '#display/qualities';
import { showReward } from '#display/rewardList';
import { platform } from '#engine/platform';
import { ticker } from '#engine/Ticker';
import { Ease, stopTweens, type TweenValues, tween } from '#engine/tween';
import type { BonusItem } from '#model/BonusItem';
import { readWhole } from '#model/readRecord';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import { UIImage } from '#ui/UIImage';
import type { UINode } from '#ui/UINode';

const stones = ['imgStone1', 'imgStone2', 'imgStone3'] as const;
/** In the order in which they come loose. */
const plants = ['imgPlant2', 'imgPlant3', 'imgPlant1'] as const;
/** Where a plant meets the ground, as a share of its height. */
const GROUND = 0.62;
/** How far a pulled plant rises. */
const LIFT = 46;

/** Where the light gathers. */
const HEART = { x: 180, y: 20 };
const FLARE = 1.6;
const DARKNESS = 0.6;
/** While the finds are in the air. */
const AFTERGLOW = 0.75;
/** How much nearer one comes while the light gathers. */
const APPROACH = 0.1;
const MOTES = 18;
/** From how far they come, and how long it takes them. */
const [REACH, WAY_MS] = [320, 800];
/** While nobody searches, and once the altar is bare, they rise from it. */
const DRIFT = { rise: 300, aside: 150, ms: 3200, alpha: 0.6 };
const SWAY = 0.03;
const TEAR_MS = 620;

const FIND = { gap: 100, rise: 190, over: 70 };
const [UP_MS, DOWN_MS, PAUSE_MS] = [240, 200, 60];
/** A find of that quality comes after the others, larger, and with rays of its own. */
const RARE = { from: 4, scale: 1.35, afterMs: 160, ms: 350 };
const RAYS_MS = 900;

/**
 * The altar in a cave. While one searches it draws light to itself, and what grows on it is pulled out; that turns to light,
 * out of which the finds leap.
 */
export class Altar {
  /** How much light has gathered, 0 to 1, and more in a flare. */
  light = 0;
  /** How much the stones tremble, 0 to 1. */
  unrest = 0;
  /** How far the plants are pulled out, and how far they have turned to light, 0 to 1. */
  pull = 0;
  glow = 0;
  /** From when the plants are torn out until the finds leap out of their light. */
  private isFull = false;
  private readonly motes: UIImage[];
  private readonly homes: PointData[];
  private finds: UINode[] = [];
  private readonly step = () => this.draw(platform.now());

  /** The shade lies over the cave, so that the light shines. `approach` is told how near one is, from 1. */
  constructor(
    private readonly parts: ComponentMap['caveAltar'],
    private readonly shade: UINode,
    private readonly approach: (nearness: number) => void,
  ) {
    const light = parts.get('imgLight');
    light.origin.set(light.width / 2, HEART.y - light.y);
    for (const name of ['imgRays', 'imgOrb'] as const) parts.get(name).setAnchor(0.5);
    for (const name of ['imgRays', 'imgOrb'] as const) parts.get(name).position.copyFrom(HEART);
    this.homes = plants.map((name) => {
      const plant = parts.get(name);
      const { x, y } = plant;
      plant.setAnchor(0.5, GROUND);
      plant.position.set(x + plant.pivot.x, y + plant.pivot.y);
      return { x: plant.x, y: plant.y };
    });
    this.motes = Array.from({ length: MOTES }, () => {
      const mote = parts.addChild(Object.assign(new UIImage(), { src: 'altarMote' }));
      mote.setAnchor(0.5);
      return mote;
    });
  }

  start(): void {
    ticker.add(this.step);
  }

  stop(): void {
    stopTweens(this);
    this.light = this.unrest = this.pull = this.glow = 0;
    this.isFull = false;
    for (const name of ['imgRays', 'imgOrb'] as const) this.parts.get(name).alpha = 0;
    for (const find of this.finds) find.destroy();
    this.finds = [];
    ticker.remove(this.step);
  }

  /** The plants are pulled until they all but come loose. */
  rouse(ms: number): void {
    this.change({ light: 1, unrest: 0.35, pull: 1 }, ms);
  }

  /** All sinks back to where it was. */
  calm(ms: number): void {
    this.change({ light: 0, unrest: 0, pull: 0, glow: 0 }, ms);
  }

  /** The plants come loose, and turn to light over the altar. */
  tear(): void {
    this.isFull = true;
    this.unrest = 1;
    this.light = FLARE;
    this.change({ light: 1, unrest: 0.2, glow: 1 }, TEAR_MS);
  }

  /** Shows the finds one after another, and hands them on as soon as the last one is there. */
  burst(items: BonusItem[], done: (finds: UINode[]) => void): void {
    const qualities = items.map(({ quality }) => readWhole(quality, 1, 10));
    const isRare = Math.max(0, ...qualities) >= RARE.from;
    this.isFull = false;
    this.light = FLARE;
    this.change({ light: AFTERGLOW, unrest: 0 }, UP_MS + DOWN_MS);
    this.shine();
    this.finds = items.map((item, index) => this.throwOut(item, qualities[index], index, items.length));
    tween(this.parts, this)
      .wait(UP_MS + DOWN_MS + (items.length - 1) * PAUSE_MS + (isRare ? RARE.afterMs + RARE.ms : 0))
      .call(() => done(this.finds.splice(0)));
  }

  /** Nothing grows here any more. */
  rest(ms: number): void {
    this.change({ light: 0, unrest: 0, pull: 1, glow: 1 }, ms);
  }

  private change(values: TweenValues, ms: number): void {
    stopTweens(this);
    tween(this).to(values, ms);
  }

  private shine(): void {
    const rays = this.parts.get('imgRays');
    rays.alpha = 0.8;
    this.spread(rays);
    tween(this.parts.get('imgOrb'), this).to({ scale: 2.4, alpha: 0 }, UP_MS, Ease.cubicOut);
  }

  private spread(rays: UIImage, wait = 0): void {
    rays.angle = 0;
    rays.scale.set(0.2);
    tween(rays, this).wait(wait).to({ scale: 1 }, UP_MS, Ease.cubicOut);
    tween(rays, this).wait(wait).to({ angle: 40, alpha: 0 }, RAYS_MS, Ease.sineIn);
  }

  /** In an arc, with the light of its quality behind it. */
  private throwOut(item: BonusItem, quality: number, index: number, count: number): UINode {
    const find = createComponent('cmpItemProp088');
    showReward(find, item);
    Object.assign(find, { alpha: 0, touchable: false });
    find.setAnchor(0.5);
    find.position.copyFrom(HEART);
    find.scale.set(0.2);
    const isRare = quality >= RARE.from;
    const wait = isRare ? count * PAUSE_MS + RARE.afterMs : index * PAUSE_MS;
    this.lightUp(find, 'altarGlow', quality);
    if (isRare) this.spread(this.lightUp(find, 'rays', quality), wait + UP_MS);
    const aside = index - (count - 1) / 2;
    const y = HEART.y - FIND.rise + 12 * aside ** 2;
    const scale = isRare ? RARE.scale : 1;
    tween(find, this)
      .wait(wait)
      .to({ alpha: 1 }, 0)
      .to({ x: HEART.x + aside * FIND.gap }, UP_MS + DOWN_MS, Ease.sineOut);
    tween(find, this).wait(wait).to({ scale }, UP_MS, Ease.backOut);
    tween(find, this)
      .wait(wait)
      .to({ y: y - FIND.over }, UP_MS, Ease.cubicOut)
      .to({ y }, DOWN_MS, Ease.sineInOut);
    return this.parts.addChild(find);
  }

  private lightUp(find: UINode, src: string, quality: number): UIImage {
    const light = Object.assign(new UIImage(), { src, color: getQualityColor(quality) ?? 'white' });
    light.setAnchor(0.5);
    light.position.copyFrom(find.pivot);
    return find.addChildAt(light, 0);
  }

  private draw(now: number): void {
    const { parts, light, unrest } = this;
    this.shade.alpha = DARKNESS * Math.min(1, light);
    this.approach(1 + APPROACH * Math.min(1, light));
    const gleam = parts.get('imgLight');
    gleam.alpha = Math.min(1, light * (0.9 + 0.1 * Math.sin(now / 50)));
    gleam.scale.set(0.5 + 0.7 * light);
    for (const [index, name] of stones.entries()) {
      parts
        .get(name)
        .pivot.set(5 * unrest * Math.sin(now / 17 + 2 * index), 7 * unrest * Math.abs(Math.sin(now / 31 + index)));
    }
    for (let index = 0; index < plants.length; index++) this.placePlant(index, now);
    parts.get('imgEarth').alpha = Math.min(1, 3 * this.glow);
    for (let index = 0; index < MOTES; index++) this.placeMote(index, now);
    if (!this.isFull) return;
    const orb = parts.get('imgOrb');
    orb.alpha = Math.min(1, light) * Math.max(0, 2 * this.glow - 1);
    orb.scale.set(this.glow * (1 + 0.08 * Math.sin(now / 60)));
  }

  /** One after another they rise, trembling, and whirl into the light. */
  private placePlant(index: number, now: number): void {
    const plant = this.parts.get(plants[index]);
    const home = this.homes[index];
    const pull = share(this.pull, index, 0.3);
    const glow = share(this.glow, index, 0.15);
    const tremble = pull * (1 - glow) * this.unrest;
    const turn = glow * (2 + index);
    const way = (1 - glow) ** 2;
    const fromX = home.x - HEART.x;
    const fromY = home.y - LIFT * pull - HEART.y;
    plant.x =
      HEART.x + way * (fromX * Math.cos(turn) - fromY * Math.sin(turn)) + 8 * tremble * Math.sin(now / 23 + index);
    plant.y = HEART.y + way * (fromX * Math.sin(turn) + fromY * Math.cos(turn));
    plant.rotation =
      turn + SWAY * (1 - pull) * Math.sin(now / 600 + 2 * index) + 0.16 * tremble * Math.sin(now / 37 + 2 * index);
    plant.scale.set(1 - 0.8 * glow, (1 - 0.8 * glow) * (1 + 0.06 * pull * Math.sin(now / 90 + 2 * index)));
    plant.alpha = Math.min(1, 3 * (1 - glow));
  }

  /** Each comes from a side of its own, again and again. */
  private placeMote(index: number, now: number): void {
    const mote = this.motes[index];
    const { light } = this;
    const drift = this.glow === 1 && light < 1 ? 1 : 1 - 8 * light;
    const age = (now / (drift > 0 ? DRIFT.ms : WAY_MS) + index * 0.37) % 1;
    const angle = index * 2.4 + 0.9 * age;
    if (drift > 0) {
      mote.position.set(HEART.x + DRIFT.aside * Math.cos(4.1 * index + 0.9 * age), 130 - DRIFT.rise * age);
      mote.alpha = drift * DRIFT.alpha * Math.sin(Math.PI * age);
      mote.scale.set(1.4);
      return;
    }
    const way = REACH * (1 - age ** 2);
    mote.position.set(HEART.x + way * Math.cos(angle), HEART.y - 0.8 * way * Math.sin(angle));
    mote.alpha = Math.min(1, -drift) * Math.sin(Math.PI * age);
    mote.scale.set(2.4 - age);
  }
}

/** How far one of three is, when each begins so much later than the one before. */
const share = (all: number, index: number, later: number): number =>
  Math.min(1, Math.max(0, all * (1 + 2 * later) - index * later));
