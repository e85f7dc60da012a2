import type { PointData } from 'pixi.js';
import { getBezierPoint } from '#battle/effects/curves';
import { Progress } from '#battle/effects/Progress';
import { Scraps } from '#battle/effects/Scraps';
import { getQualityColor } from '#display/qualities';
import { showReward } from '#display/rewardList';
import { platform } from '#engine/platform';
import { stage } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { Ease, stopTweens, type TweenValues, tween } from '#engine/tween';
import { App } from '#framework/App';
import type { BonusItem } from '#model/BonusItem';
import { readWhole } from '#model/readRecord';
import { LightVeins } from '#places/gather/LightVeins';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import { UIImage } from '#ui/UIImage';
import type { UINode } from '#ui/UINode';

const stones = ['imgStone1', 'imgStone2', 'imgStone3'] as const;
/** In the order in which they come loose. */
const plants = ['imgPlant2', 'imgPlant3', 'imgPlant1'] as const;
/** What each turns to, and where that hovers. */
const orbs = [
  { color: '#8FF5DA', x: 62, y: 20 },
  { color: '#FFCF7A', x: 298, y: 20 },
  { color: '#DDA8FF', x: 180, y: -70 },
];
/** Where a plant meets the ground, as a share of its height. */
const GROUND = 0.62;
/** How high over it the cap is, as such a share and in units. */
const CAP = 0.4;
const CAP_HEIGHT = 70;
/** A pulled plant stretches by so much until, at that share of the pull, the earth gives way. */
const STRAIN = { stretch: 0.2, until: 0.7 };
/** How far it rises then, and how far it leaps when its roots snap. */
const [LIFT, LEAP] = [40, 70];
/** How much later than the one before each plant is pulled, and torn out, as a share of the whole time. */
const [PULL_LATER, TEAR_LATER] = [0.3, 0.2];
/** As shares of its own time: by when a torn plant has leapt, and when it begins to turn to light. */
const [LEAPT, MELTING] = [0.2, 0.5];
/** How high the earth lies out of which they are torn. */
const EARTH_Y = 138;

/** How large the picture of a glow is. */
const GLOW_SIZE = 200;

/** Where the light gathers. */
const HEART = { x: 180, y: 20 };
const FLARE = 1.6;
/** While the finds are in the air. */
const AFTERGLOW = 0.75;
/** How much nearer one comes while the light gathers. */
const APPROACH = 0.1;
const MOTES = 11;
/** How large the smallest one is, and by how much others are larger. */
const MOTE = { size: 0.08, more: 0.14 };
/** From how far they come, and how long it takes them. */
const [REACH, WAY_MS] = [320, 800];
/** While nobody searches, and once the altar is bare, they rise from the floor past it. */
const DRIFT = { from: 460, rise: 620, aside: 230, ms: 6400, alpha: 0.6 };
const SWAY = 0.03;
const TEAR_MS = 700;
/** When, as shares of the tearing, the floor has given its light, and the veins begin to lose theirs. */
const [DRAINED, PARTING] = [0.5, 0.4];
/** So much of its light the floor gives. */
const DRAWN = 0.5;

/** Each light flies in a bow to where a find comes out of it: over the place that this has in the window. */
const ROW = { gap: 112, above: 62, droop: 7, scale: 1.2 };
const BOW = 90;
const [FLIGHT_MS, PAUSE_MS, POP_MS, HANG_MS] = [300, 60, 240, 60];
/** From left to right. */
const ACROSS = [0, 2, 1];
const BLOOM = { scale: 1.7, ms: 280 };
const REST_MS = 400;
/** A find of that quality comes after the others, larger, and with rays of its own. */
const RARE = { from: 4, scale: 1.5, afterMs: 160, ms: 250 };
const RAYS_MS = 900;

/**
 * The altar in a cave. While one searches it draws light to itself, and what grows on it is torn out; that turns to
 * light, and each light to a find.
 */
export class Altar {
  /** How much light has gathered, 0 to 1, and more in a flare. */
  light = 0;
  /** How much the stones tremble, 0 to 1. */
  unrest = 0;
  /** How far the plants are pulled out, and how far they have turned to light, 0 to 1. */
  pull = 0;
  glow = 0;
  /** So many have come loose, and have been torn out. */
  private loose = 0;
  private torn = 0;
  private scraps: Scraps | null = null;
  private readonly orbs: UIImage[];
  /** The lights on their way to the finds. Then nothing hovers over the altar any more. */
  private flying: UIImage[] = [];
  private readonly veins: LightVeins;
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
    parts.get('imgRays').setAnchor(0.5);
    parts.get('imgRays').position.copyFrom(HEART);
    this.homes = plants.map((name) => {
      const plant = parts.get(name);
      const { x, y } = plant;
      plant.setAnchor(0.5, GROUND);
      plant.position.set(x + plant.pivot.x, y + plant.pivot.y);
      return { x: plant.x, y: plant.y };
    });
    this.orbs = orbs.map(({ color }) => this.addOrb(color));
    this.veins = parts.addChild(new LightVeins());
    this.motes = Array.from({ length: MOTES }, () =>
      Object.assign(this.addLight('altarGlow', '#FFCB70'), { blendMode: 'add' }),
    );
  }

  start(): void {
    this.scraps ??= this.parts.addChild(new Scraps(0));
    ticker.add(this.step);
  }

  stop(): void {
    stopTweens(this);
    this.light = this.unrest = this.pull = this.glow = 0;
    this.parts.get('imgRays').alpha = 0;
    this.scraps?.destroy();
    this.scraps = null;
    for (const light of this.flying.splice(0)) light.destroy();
    for (const find of this.finds) find.destroy();
    this.finds = [];
    ticker.remove(this.step);
  }

  /** The plants are pulled until they all but come loose. */
  rouse(ms: number): void {
    this.loose = 0;
    this.change({ light: 1, unrest: 0.8, pull: 1 }, ms);
  }

  /** All sinks back to where it was. */
  calm(ms: number): void {
    this.change({ light: 0, unrest: 0, pull: 0, glow: 0 }, ms);
  }

  /** The plants are torn out one after another, and turn to light over the altar. */
  tear(): void {
    this.torn = 0;
    this.unrest = 1;
    this.light = FLARE;
    this.change({ light: 1, unrest: 0.2, glow: 1 }, TEAR_MS);
  }

  /** The lights become the finds, one after another; they are handed on as soon as the last one is there. */
  burst(items: BonusItem[], done: (finds: UINode[]) => void): void {
    const qualities = items.map(({ quality }) => readWhole(quality, 1, 10));
    const isRare = Math.max(0, ...qualities) >= RARE.from;
    this.change({ light: AFTERGLOW, unrest: 0, glow: 1 }, FLIGHT_MS);
    const waits = qualities.map((quality, index) =>
      quality >= RARE.from ? items.length * PAUSE_MS + RARE.afterMs : index * PAUSE_MS,
    );
    this.finds = items.map((item, index) => this.hang(item, qualities[index], index, items.length, waits[index]));
    // A light parts if there are more finds, and joins its neighbour if there are fewer.
    const count = items.length && Math.max(items.length, orbs.length);
    for (let i = 0; i < count; i++) {
      const index = Math.floor(((i + 0.5) * items.length) / count);
      this.send(ACROSS[Math.floor(((i + 0.5) * orbs.length) / count)], this.finds[index], waits[index]);
    }
    App.SoundManager.playEffect('soulGet');
    tween(this.parts, this)
      .wait(FLIGHT_MS + Math.max(0, ...waits) + POP_MS + (isRare ? RARE.ms : 0) + HANG_MS)
      .call(() => {
        this.rest(REST_MS);
        done(this.finds.splice(0));
      });
  }

  /** Nothing grows here any more. */
  rest(ms: number): void {
    this.change({ light: 0, unrest: 0, pull: 1, glow: 1 }, ms);
  }

  private change(values: TweenValues, ms: number): void {
    stopTweens(this);
    tween(this).to(values, ms);
  }

  private send(orb: number, find: UINode, wait: number): void {
    const light = this.addOrb(orbs[orb].color);
    const start = this.orbs[orb].position.clone();
    const end = this.parts.toLocal(find.position, find.parent!);
    const over = { x: (start.x + end.x) / 2, y: Math.min(start.y, end.y) - BOW };
    this.flying.push(light);
    light.alpha = 1;
    light.position.copyFrom(start);
    light.scale.copyFrom(this.orbs[orb].scale);
    const way = new Progress(light, (share) => light.position.copyFrom(getBezierPoint(share, start, over, end)));
    tween(way, this).wait(wait).to({ share: 1 }, FLIGHT_MS, Ease.sineInOut);
    tween(light, this)
      .wait(wait + FLIGHT_MS)
      .to({ scale: BLOOM.scale, alpha: 0 }, BLOOM.ms, Ease.cubicOut);
  }

  private spread(rays: UIImage, wait = 0): void {
    rays.angle = 0;
    rays.scale.set(0.2);
    tween(rays, this)
      .wait(wait)
      .to({ scale: 1 }, RAYS_MS / 3, Ease.cubicOut);
    tween(rays, this).wait(wait).to({ angle: 40, alpha: 0 }, RAYS_MS, Ease.sineIn);
  }

  /** With the light of its quality behind it. */
  private hang(item: BonusItem, quality: number, index: number, count: number, wait: number): UINode {
    const find = createComponent('cmpItemProp088');
    const layer = this.parts.parent!;
    const aside = index - (count - 1) / 2;
    const y = stage.height / 2 - ROW.above + ROW.droop * aside ** 2;
    showReward(find, item);
    Object.assign(find, { alpha: 0, touchable: false });
    find.setAnchor(0.5);
    find.position.copyFrom(layer.toLocal({ x: stage.width / 2 + aside * ROW.gap, y }, stage));
    find.scale.set(0.3);
    const isRare = quality >= RARE.from;
    if (isRare) this.spread(this.lightUp(find, 'rays', quality), wait + FLIGHT_MS);
    this.lightUp(find, 'altarGlow', quality);
    tween(find, this)
      .wait(wait + FLIGHT_MS)
      .to({ alpha: 1 }, POP_MS / 4);
    tween(find, this)
      .wait(wait + FLIGHT_MS)
      .to({ scale: isRare ? RARE.scale : ROW.scale }, POP_MS, Ease.backOut)
      .to({ scale: ROW.scale }, RARE.ms);
    return layer.addChild(find);
  }

  private lightUp(find: UINode, src: string, quality: number): UIImage {
    const light = Object.assign(new UIImage(), { src, color: getQualityColor(quality) ?? 'white' });
    light.setAnchor(0.5);
    light.position.copyFrom(find.pivot);
    return find.addChildAt(light, 0);
  }

  private addOrb(color: string): UIImage {
    const light = this.addLight('altarGlow', color);
    const heart = light.addChild(Object.assign(new UIImage(), { src: 'altarOrb' }));
    heart.setAnchor(0.5);
    heart.position.set(GLOW_SIZE / 2);
    return light;
  }

  private addLight(src: string, color: string): UIImage {
    const light = this.parts.addChild(Object.assign(new UIImage(), { src, color, alpha: 0 }));
    light.setAnchor(0.5);
    return light;
  }

  private draw(now: number): void {
    const { parts, light, unrest } = this;
    // The night stays once nothing grows here any more.
    this.shade.alpha = Math.min(1, Math.max(light, this.glow));
    this.approach(1 + APPROACH * Math.min(1, light));
    const gleam = parts.get('imgLight');
    gleam.alpha = Math.min(1, light * (0.9 + 0.1 * Math.sin(now / 50)));
    gleam.scale.set(0.5 + 0.7 * light);
    for (let index = 0; index < stones.length; index++) {
      const { pivot } = parts.get(stones[index]);
      pivot.set(5 * unrest * Math.sin(now / 17 + 2 * index), 7 * unrest * Math.abs(Math.sin(now / 31 + index)));
    }
    // The floor's light runs through the veins into the plants, and leaves only embers.
    const drained = DRAWN * Math.min(1, this.glow / DRAINED);
    parts.get('imgRunes').alpha = Math.min(1, light) * (0.85 + 0.15 * Math.sin(now / 60)) * (1 - drained);
    this.veins.alpha = Math.min(1, light);
    this.veins.flow(
      now,
      plants.map((_, index) => Math.min(1, shareOf(this.pull, index, PULL_LATER) / STRAIN.until)),
      Math.max(0, this.glow - PARTING) / (1 - PARTING),
    );
    for (let index = 0; index < plants.length; index++) this.placePlant(index, now);
    parts.get('imgEarth').alpha = this.loose ? Math.min(1, 5 * (this.pull - 0.4)) : 0;
    for (let index = 0; index < MOTES; index++) this.placeMote(index, now);
  }

  /** It stretches, comes loose, leaps when its roots snap, and melts into light. */
  private placePlant(index: number, now: number): void {
    const plant = this.parts.get(plants[index]);
    const home = this.homes[index];
    const orb = orbs[index];
    const pull = shareOf(this.pull, index, PULL_LATER);
    const tear = shareOf(this.glow, index, TEAR_LATER);
    const strain = Math.min(1, pull / STRAIN.until);
    const rise = quickly(Math.max(0, pull - STRAIN.until) / (1 - STRAIN.until));
    const leap = quickly(Math.min(1, tear / LEAPT));
    const melt = Math.max(0, tear - MELTING) / (1 - MELTING);
    const tremble = strain * (1 - leap) * this.unrest;
    const swing = leap * (1 - tear) * Math.sin(now / 70 + 2 * index);
    const size = 1 - 0.9 * melt ** 2;
    plant.x = home.x + (orb.x - home.x) * Math.max(0.4 * leap, melt) + 5 * tremble * Math.sin(now / 23 + index);
    plant.y = home.y - LIFT * rise - LEAP * leap + (orb.y - home.y + LIFT + LEAP) * melt ** 2;
    plant.rotation =
      SWAY * (1 - strain) * Math.sin(now / 600 + 2 * index) +
      0.09 * tremble * Math.sin(now / 37 + 2 * index) +
      0.14 * swing;
    plant.scale.set(size, size * (1 + STRAIN.stretch * strain * (1 - rise)));
    plant.alpha = Math.min(1, 3 * (1 - melt));
    this.placeOrb(index, melt, now);
    if (rise && index >= this.loose) {
      this.loose = index + 1;
      this.breakEarth(home.x);
      App.SoundManager.playEffect(`root${this.loose}`);
    }
    if (tear && index >= this.torn) {
      this.torn = index + 1;
      this.breakEarth(home.x);
    }
  }

  private breakEarth(x: number): void {
    this.scraps?.throw('soil', 10, { x, y: EARTH_Y });
    App.ShockUtils.shock(App.ShockUtils.MAP, this.parts, 1);
  }

  /** It flares up around the melting plant, and hovers. */
  private placeOrb(index: number, melt: number, now: number): void {
    const light = this.orbs[index];
    const plant = this.parts.get(plants[index]);
    light.alpha = this.flying.length ? 0 : Math.min(1, 3 * melt, 4 * this.light);
    light.scale.set(0.6 + 0.5 * Math.sin(Math.PI * melt) + 0.06 * Math.sin(now / 80 + index));
    light.position.set(plant.x, plant.y - CAP * plant.height * (1 - melt) + 6 * melt * Math.sin(now / 240 + 2 * index));
  }

  /** Each comes from a side of its own to one of the plants, again and again. */
  private placeMote(index: number, now: number): void {
    const mote = this.motes[index];
    const { light } = this;
    const drift = this.glow === 1 && light < 1 ? 1 : 1 - 8 * light;
    const age = (now / (drift > 0 ? DRIFT.ms : WAY_MS) + index * 0.37) % 1;
    const size = MOTE.size + MOTE.more * ((index * 0.61) % 1);
    if (drift > 0) {
      mote.position.set(
        HEART.x + DRIFT.aside * (2 * ((index * 0.618) % 1) - 1) + 24 * Math.sin(7 * age + index),
        DRIFT.from - DRIFT.rise * age,
      );
      mote.alpha = drift * DRIFT.alpha * Math.sin(Math.PI * age);
      mote.scale.set(size);
      return;
    }
    const goal = this.homes[index % plants.length];
    const angle = index * 2.4 + 0.9 * age;
    const way = REACH * (1 - age ** 2);
    mote.position.set(goal.x + way * Math.cos(angle), goal.y - CAP_HEIGHT - 0.8 * way * Math.sin(angle));
    mote.alpha = Math.min(1, -drift) * Math.sin(Math.PI * age);
    mote.scale.set(size * (1.3 - 0.5 * age));
  }
}

/** How far one of three is, when each begins so much later than the one before. */
const shareOf = (all: number, index: number, later: number): number =>
  Math.min(1, Math.max(0, all * (1 + 2 * later) - index * later));

const quickly = (share: number): number => 1 - (1 - share) ** 3;
