import type { ColorSource, PointData } from 'pixi.js';
import { Scraps } from '#battle/effects/Scraps';
import { platform } from '#engine/platform';
import { ticker } from '#engine/Ticker';
import { Ease, stopTweens, type TweenValues, tween } from '#engine/tween';
import { App } from '#framework/App';
import type { BonusItem } from '#model/BonusItem';
import { Finds } from '#places/gather/Finds';
import { LightVeins } from '#places/gather/LightVeins';
import { StarLight } from '#places/gather/StarLight';
import { spreadRays } from '#places/gather/spreadRays';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { UIImage } from '#ui/UIImage';
import type { UINode } from '#ui/UINode';

const stones = ['imgStone1', 'imgStone2', 'imgStone3'] as const;
const plants = ['imgPlant2', 'imgPlant3', 'imgPlant1'] as const;
/** How far aside each hovers, and what is left of it in the end. */
const hovering = [
  { x: 52, tint: 0x8ff5da },
  { x: 308, tint: 0xffcf7a },
  { x: 180, tint: 0xdda8ff },
];
/** Where a plant meets the ground, as a share of its height. */
const GROUND = 0.62;
/** How far below that something shines in its roots, and how high over it the cap is. */
const ROOTS = 0.2;
const CAP_HEIGHT = 70;
const TREASURE = '#FFE6A6';
/** They give way tug by tug, at each of which they come up too far and sink back a little. */
const TUGS = 3;
const TUG = { up: 0.3, over: 0.45 };
/** One root of light after another grows, in such a share of the time between two tugs. The plant at its end then gives way. */
const ROOT = 0.66;
/** How far they come up by all tugs, how much longer and narrower they get, most at the last one, and how much nearer one comes. */
const PULLED = { rise: 34, longer: 0.36, narrower: 0.08, nearer: 0.06 };
/** Then all leap out at once: so high, and as shares of the time by when. Soon something shines in their roots. */
const LEAP = { rise: 128, until: 0.2, shining: 0.4 };
/** Meanwhile they turn over faster and faster, around a point so high above the ground, and shake more and more. */
const WHIRL = { above: 36, shakes: 9, leans: 0.12 };
/** Then they burst: what is left is light, which spreads. */
const FADED = { rise: 20, grows: 0.35, from: 1, size: 2.2, ms: 460 };
const BURST_MS = 90;
/** The stones hop with them. */
const HOP = { rise: 20, until: 0.2 };
/** How high the earth lies out of which they are torn. */
const EARTH_Y = 138;
/** They fly out of each hole into the light. */
const CLODS = { behind: 8, before: 6, size: 1.3, tint: 0x9c7050 };
/** It flares behind them as soon as they are out, and the cave stays dark. */
const FLASH = { scale: 3.4, afterMs: 130, alpha: 0.95, ms: 300 };

/** Where the light gathers. */
const HEART = { x: 180, y: 20 };
const FLARE = 1.25;
/** While the finds are in the air. */
const [AFTERGLOW, AFTERGLOW_MS] = [0.75, 380];
/** In the end the evening shines on the bare altar again. */
const RESTING = 0.5;
const MOONBEAM = { longer: 0.3, turn: -0.15 };
/** While nobody searches it stirs by itself, as if something wanted to come out. */
const CALM = { light: 0.25, unrest: 0, urge: 0 };
const STIRRED = { light: 0.5, unrest: 0.2, urge: 0.4 };
const STIR_MS = 600;
const MOTES = 11;
/** How large the smallest one is, and by how much others are larger. */
const MOTE = { size: 0.08, more: 0.14 };
/** From how far they come, and how long it takes them. */
const [REACH, WAY_MS] = [320, 800];
/** While nobody searches, and once the altar is bare, they rise from the floor past it. */
const DRIFT = { from: 460, rise: 620, aside: 230, ms: 6400, alpha: 0.6 };
const SWAY = 0.03;
const TEAR_MS = 850;
/** The signs on the floor glow on when all is over. */
const EMBERS = 0.8;

/** Which light stands where, from left to right. */
const ACROSS = [0, 2, 1];
const BLOOM = { scale: 1.9, ms: 280 };
const REST_MS = 400;
/** It rises at both sides of what lands, whose number can be read. */
const DUST = { size: 0.9, tint: 0x8f8ab4 };

/**
 * The altar in a cave. While one searches what grows on it is pulled with all might, until everything comes loose at once.
 * Something shines in the roots, and falls out of them: the finds.
 */
export class Altar {
  /** How much light has gathered, 0 to 1, and more in a flare. */
  light = 0;
  /** How much the stones tremble, 0 to 1. */
  unrest = 0;
  /** How far the plants are pulled out, how far their roots shine, and how far they are gone, 0 to 1. */
  pull = 0;
  glow = 0;
  faded = 0;
  /** How far the plants come up by themselves, as such a share. */
  urge = 0;
  /** How far the light on the altar comes from the moon, as such a share. */
  moonlight = 0;
  /** So often they have given way. None is counted while nobody pulls. */
  private tugs = TUGS;
  /** Behind the plants, before all, and at the feet of the finds. */
  private clods: Scraps[] = [];
  private readonly orbs: StarLight[];
  private readonly flash: UIImage;
  private readonly veins: LightVeins;
  private readonly motes: UIImage[];
  /** What the plants leave. */
  private readonly remains: UIImage[];
  private readonly homes: PointData[];
  private readonly finds: Finds;
  /** When the roots of what is torn out shine. */
  private shinesAt = 0;
  /** What waits for that. */
  private readonly waiting: (() => void)[] = [];
  private isHurried = false;
  /** The lights are gone. */
  private isSpent = false;
  /** Of each plant: how far the light has come to its root, and how far it has come up. */
  private readonly reaches = plants.map(() => 0);
  private readonly heaves = plants.map(() => 0);
  private readonly step = () => this.draw(platform.now());

  /** The shade lies over the cave, so that the light shines. `approach` is told how near one is, from 1. */
  constructor(
    private readonly parts: ComponentMap['caveAltar'],
    private readonly shade: UINode,
    private readonly approach: (nearness: number) => void,
  ) {
    this.finds = new Finds(parts);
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
    this.orbs = plants.map(() => parts.addChild(new StarLight(TREASURE)));
    this.veins = parts.addChild(new LightVeins());
    this.motes = Array.from({ length: MOTES }, () =>
      Object.assign(this.addLight('altarGlow', '#FFCB70'), { blendMode: 'add' }),
    );
    this.remains = hovering.map(({ tint }) => this.addLight('altarGlow', tint));
    this.flash = Object.assign(this.addLight('altarGlow', '#FFE2A8'), { blendMode: 'add' });
    parts.addChildAt(this.flash, parts.getChildIndex(parts.get(plants[0])));
    this.flash.position.copyFrom(HEART);
    this.flash.scale.set(FLASH.scale);
  }

  start(): void {
    const { parts } = this;
    this.clods = [
      parts.addChildAt(new Scraps(0), parts.getChildIndex(parts.get(plants[0]))),
      parts.addChild(new Scraps(0)),
    ];
    this.isSpent = false;
    Object.assign(this, CALM);
    ticker.add(this.step);
    this.stir();
  }

  stop(): void {
    stopTweens(this);
    stopTweens(this.parts);
    this.shinesAt = 0;
    this.waiting.length = 0;
    this.light = this.unrest = this.pull = this.glow = this.urge = this.moonlight = this.faded = 0;
    this.parts.get('imgRays').alpha = this.flash.alpha = 0;
    for (const light of this.remains) light.alpha = 0;
    for (const clods of this.clods.splice(0)) clods.destroy();
    this.finds.clear();
    ticker.remove(this.step);
  }

  /** The plants are pulled until they all but come loose. */
  rouse(ms: number): void {
    this.tugs = 0;
    this.change({ light: 1, unrest: 0.8, pull: 1, urge: 0 }, ms);
  }

  /** All sinks back to where it was. */
  calm(ms: number): void {
    this.tugs = TUGS;
    this.change({ ...CALM, pull: 0, glow: 0, faded: 0 }, ms);
    tween({}, this)
      .wait(ms)
      .call(() => this.stir());
  }

  /** Everything comes loose at once, and hangs over the altar with something in its roots. */
  tear(): void {
    const { parts, flash } = this;
    const [behind, before] = this.clods;
    this.shinesAt = platform.now() + TEAR_MS;
    this.isHurried = false;
    this.unrest = 1;
    this.light = FLARE;
    this.change({ light: 1, unrest: 0.2, glow: 1 }, TEAR_MS);
    tween(flash, parts).wait(FLASH.afterMs).to({ alpha: FLASH.alpha }, 0).to({ alpha: 0 }, FLASH.ms);
    spreadRays(parts.get('imgRays'), parts);
    for (const { x } of this.homes) {
      behind.throw('soil', CLODS.behind, { x, y: EARTH_Y }, CLODS);
      before.throw('soil', CLODS.before, { x, y: EARTH_Y }, CLODS);
    }
    App.ShockUtils.stop();
    App.ShockUtils.shock(App.ShockUtils.MAP, parts, 4);
    App.SoundManager.playEffect('boom');
  }

  /**
   * The finds fall out of the roots as soon as they shine. `onLanding` hears of each that has come to the floor; all are handed on
   * when the player has seen them lie there.
   */
  burst(items: BonusItem[], onLanding: (find: UINode, item: BonusItem) => void, done: (finds: UINode[]) => void): void {
    this.onceShining(() => this.turnToFinds(items, onLanding, done));
  }

  /** Nothing grows here any more, and no lights hover; a glow stays. */
  rest(ms: number): void {
    this.onceShining(() => this.fallBare(ms));
  }

  /** For a player who has seen it often: the finds lie there as soon as they are known. */
  hurry(): void {
    this.isHurried = true;
    this.goOn();
    this.finds.hurry();
  }

  /** The answer may come while the plants still hang there. */
  private onceShining(act: () => void): void {
    const wait = this.isHurried ? 0 : this.shinesAt - platform.now();
    this.waiting.push(act);
    if (wait <= 0) this.goOn();
    else
      tween({}, this.parts)
        .wait(wait)
        .call(() => this.goOn());
  }

  private goOn(): void {
    for (const act of this.waiting.splice(0)) act();
  }

  private fallBare(ms: number): void {
    this.tugs = TUGS;
    this.change({ light: RESTING, unrest: 0, pull: 1, glow: 1, faded: 1, urge: 0, moonlight: 1 }, ms);
    if (this.isSpent) return;
    this.isSpent = true;
    this.fadePlants();
    for (const light of this.orbs) {
      tween(light, this.parts).to({ scale: BLOOM.scale, alpha: 0 }, BLOOM.ms, Ease.cubicOut);
    }
  }

  private fadePlants(): void {
    const { from, size, ms } = FADED;
    for (const [index, light] of this.remains.entries()) {
      const { x, y } = this.parts.get(plants[index]);
      light.position.set(x, y - CAP_HEIGHT);
      light.scale.set(from);
      tween(light, this.parts)
        .to({ alpha: 1 }, 0)
        .to({ alpha: 0, scale: size, y: light.y - FADED.rise }, ms, Ease.sineOut);
    }
  }

  private turnToFinds(
    items: BonusItem[],
    onLanding: (find: UINode, item: BonusItem) => void,
    done: (finds: UINode[]) => void,
  ): void {
    this.change({ light: AFTERGLOW, unrest: 0, glow: 1 }, AFTERGLOW_MS);
    tween(this).to({ faded: 1 }, BURST_MS);
    const lights = ACROSS.map((index) => {
      const { x, y } = this.parts.get(plants[index]);
      return { x, y: y - CAP_HEIGHT / 2 };
    });
    for (const orb of this.orbs) {
      stopTweens(orb);
      orb.alpha = 0;
    }
    const dust = new Scraps(0);
    this.clods.push(dust);
    const land = (find: UINode, item: BonusItem) => {
      for (const side of [-1, 1]) {
        const corner = dust.toLocal({ x: side < 0 ? 0 : find.width, y: find.height }, find);
        dust.throw('dust', 3, corner, { ...DUST, side });
      }
      onLanding(find, item);
    };
    // It rises behind them.
    this.parts.parent!.addChild(dust);
    this.finds.show(items, lights, land, (finds) => {
      this.rest(REST_MS);
      done(finds);
    });
    if (this.isHurried) this.finds.hurry();
  }

  private change(values: TweenValues, ms: number): void {
    stopTweens(this);
    tween(this).to(values, ms);
  }

  private stir(): void {
    tween(this).to(STIRRED, STIR_MS, Ease.sineInOut).to(CALM, STIR_MS, Ease.sineInOut).loop();
  }

  private addLight(src: string, color: ColorSource): UIImage {
    const light = this.parts.addChild(Object.assign(new UIImage(), { src, color, alpha: 0 }));
    light.setAnchor(0.5);
    return light;
  }

  private draw(now: number): void {
    const { parts, light, unrest, glow, reaches, heaves } = this;
    for (let index = 0; index < plants.length; index++) {
      reaches[index] = this.reachOf(index);
      heaves[index] = Math.max(this.heaveOf(index), this.urge);
    }
    // It falls while one searches, and lifts when all is found.
    this.shade.alpha = Math.min(1, Math.max(0, 2 * light - 1, glow - this.moonlight));
    this.approach(1 + PULLED.nearer * Ease.sineInOut(this.pull));
    const gleam = parts.get('imgLight');
    gleam.alpha = Math.min(1, light * (0.9 + 0.1 * Math.sin(now / 50)));
    gleam.scale.set(0.5 + 0.7 * light);
    gleam.scale.y *= 1 + MOONBEAM.longer * this.moonlight;
    gleam.rotation = MOONBEAM.turn * this.moonlight;
    const hop = glow < HOP.until ? HOP.rise * Math.sin((Math.PI * glow) / HOP.until) : 0;
    for (let index = 0; index < stones.length; index++) {
      const { pivot } = parts.get(stones[index]);
      const jolt = 7 * unrest * Math.abs(Math.sin(now / 31 + index));
      pivot.set(5 * unrest * Math.sin(now / 17 + 2 * index), jolt + hop / (index + 1));
    }
    parts.get('imgRunes').alpha = Math.max(Math.min(1, light), EMBERS * glow) * (0.85 + 0.15 * Math.sin(now / 60));
    this.veins.alpha = Math.min(1, 3 * light);
    this.veins.flow(now, reaches, Math.min(1, glow / LEAP.until));
    for (let index = 0; index < plants.length; index++) this.placePlant(index, heaves[index], now);
    parts.get('imgEarth').alpha = Math.min(1, 3 * Math.max(...heaves));
    for (let index = 0; index < MOTES; index++) this.placeMote(index, now);
    if (this.tugs < TUGS && reaches[this.tugs] === 1) this.tug();
  }

  /** How far the light has come on its way to the plant's root. */
  private reachOf(index: number): number {
    return Math.min(1, Math.max(0, (this.pull * TUGS - index) / ROOT));
  }

  /** From when the light has reached it on it gives way with all others. */
  private heaveOf(index: number): number {
    const since = this.pull * TUGS - index - ROOT;
    return since > 0 ? Math.min(1, since / TUG.up) * heaved(this.pull - ROOT / TUGS) : 0;
  }

  private tug(): void {
    this.tugs++;
    for (const { x } of this.homes.slice(0, this.tugs)) this.clods[0].throw('soil', 3 * this.tugs, { x, y: EARTH_Y });
    App.ShockUtils.shock(App.ShockUtils.MAP, this.parts, 1);
    App.SoundManager.playEffect(`root${this.tugs}`);
  }

  /** It gives way tug by tug, leaps out with its roots, and hangs there until it is gone. */
  private placePlant(index: number, heave: number, now: number): void {
    const plant = this.parts.get(plants[index]);
    const home = this.homes[index];
    const { glow, faded } = this;
    const leap = quickly(Math.min(1, glow / LEAP.until));
    const tremble = heave * (1 - leap) * this.unrest;
    const swing = leap * (1 - 0.7 * glow) * Math.sin(now / 90 + 2 * index);
    const strain = heave * (1 - leap);
    const whirl = Math.max(0, (glow - LEAP.until) / (1 - LEAP.until)) ** 2;
    const turn = 2 * Math.PI * whirl;
    const shake = 5 * tremble * Math.sin(now / 23 + index) + WHIRL.shakes * whirl * Math.sin(now / 19 + 2 * index);
    plant.x = home.x + (hovering[index].x - home.x) * leap + shake - WHIRL.above * Math.sin(turn);
    plant.y =
      home.y -
      PULLED.rise * heave -
      LEAP.rise * leap -
      FADED.rise * faded +
      4 * glow * Math.sin(now / 240 + 2 * index) -
      WHIRL.above * (1 - Math.cos(turn));
    plant.rotation =
      SWAY * (1 - heave) * Math.sin(now / 600 + 2 * index) +
      0.07 * tremble * Math.sin(now / 37 + 2 * index) +
      0.16 * swing +
      turn +
      WHIRL.leans * whirl * Math.sin(now / 29 + index);
    const size = 1 + FADED.grows * faded;
    plant.scale.set(size * (1 - PULLED.narrower * strain), size * (1 + PULLED.longer * strain ** 2));
    plant.alpha = 1 - faded;
    if (!this.isSpent) this.placeOrb(index, Math.max(0, glow - LEAP.shining) / (1 - LEAP.shining), now);
  }

  /** It flares up in the roots, and hangs there. */
  private placeOrb(index: number, shine: number, now: number): void {
    const light = this.orbs[index];
    const plant = this.parts.get(plants[index]);
    const down = ROOTS * plant.height;
    light.alpha = Math.min(1, 3 * shine, 4 * this.light);
    light.scale.set(0.45 + 0.5 * Math.sin(Math.PI * shine) + 0.06 * Math.sin(now / 80 + index));
    light.position.set(plant.x - down * Math.sin(plant.rotation), plant.y + down * Math.cos(plant.rotation));
  }

  /** Each comes from a side of its own to one of the plants, again and again. */
  private placeMote(index: number, now: number): void {
    const mote = this.motes[index];
    const drift = this.glow === 1 && this.light < 1 ? 1 : 1 - 8 * this.pull;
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

/** How far they have come up by that share of the pull. */
function heaved(pull: number): number {
  const passed = Math.min(TUGS - 1, Math.floor(pull * TUGS));
  const share = pull * TUGS - passed;
  const { up, over } = TUG;
  const tug =
    share < up ? (1 + over) * Ease.sineOut(share / up) : 1 + over * (1 - Ease.sineInOut((share - up) / (1 - up)));
  return (passed + tug) / TUGS;
}

const quickly = (share: number): number => 1 - (1 - share) ** 3;
