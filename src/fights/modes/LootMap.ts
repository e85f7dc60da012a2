import type { PointData, Rectangle } from 'pixi.js';
import { WorldMap } from '#cities/WorldMap';
import { Ease, type EaseFunction, stopTweens, tween } from '#engine/tween';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { UIImage } from '#ui/UIImage';
import type { UINode } from '#ui/UINode';

/** How near the map is at most while one chooses, and how near the chosen city comes. */
const [NEAR, NEAREST] = [1, 1.5];
export const APPROACH_MS = 750;
/** From afar the cities in question look larger than all others, and the chosen one does so also when it is near. */
const [FAR_SIZE, NEAR_SIZE] = [0.9, 1.7];
/** So far apart nothing of two cities touches. */
const ROOM = { x: 150, y: 168 };
/** Lamps and signs rise and fall together. */
const PULSE_MS = 650;
const SIGN_RISE = 12;
/** A tapped city answers at once: it is pressed down and hops in rings of light, and its coin leaps into it. */
const RING = { from: 0.5, to: 1.7, ms: 460, pauseMs: 130, color: '#FFE6A0' };
const PRESSED = { scaleX: 1.2, scaleY: 0.78 };
const [PRESS_MS, HOP_MS] = [70, 280];
const COIN = { up: 34, upMs: 150, into: -46, downMs: 200 };
/** Its name stays, at a size that can be read without hiding the land, until the city falls. */
const NAME = { scale: 0.56, below: 84 };
const FLASH = { alpha: 0.76, ms: 260 };
/** A city that bursts turns night into day around it; after that the land is darker than before, and no other town draws the eye. */
const BLAZE = { alpha: 0.7, ms: 340, from: 1.4, size: 3, color: '#FFE3B0', others: 0.3 };
const [EVENING_SHADE, NIGHT_SHADE, DARKEST] = [0.3, 0.88, 1];
/** The night falls, then one city after another lights its lamps. */
const [DUSK_MS, LAMP_MS] = [450, 130];

/** What the night makes of a hall's colours, as the shade does for the land. */
const NIGHT = [0.22, 0.31, 0.55];
const ASLEEP_MS = 320;
/** From afar the other towns hardly show, so that the eye finds the lit ones. */
const FAINT = 0.4;

const PLATE = ['loadTitleBg', 'icon', 'title'] as const;

type Mark = ComponentMap['cityMark'];

/** The world map by night. The cities that can be robbed are awake. */
export class LootMap extends WorldMap {
  private readonly lights: UIImage[] = [];

  constructor(
    private readonly map: ComponentMap['lootMap'],
    onCity: (cityId: string) => void,
  ) {
    super(map, ({ cityId }) => onCity(cityId));
    map.get('imgShade').blendMode = 'multiply';
  }

  has(cityId: string): boolean {
    return this.places.has(cityId);
  }

  hallOf(cityId: string): UIImage {
    return this.places.get(cityId)!.mark.get('imgHall');
  }

  /** Behind the hall's windows, while the city is awake. */
  lampsOf(cityId: string): UIImage | undefined {
    const { mark } = this.places.get(cityId)!;
    return this.lights.find(({ parent, src }) => parent === mark && src === 'raidWindows');
  }

  /** Where the city's hall stands on the map. */
  placeOf(cityId: string): PointData {
    const { mark } = this.places.get(cityId)!;
    const hall = mark.get('imgHall');
    return { x: mark.x + hall.x + hall.width / 2, y: mark.y + hall.y + hall.height / 2 };
  }

  /** Only these are awake, and only they can be chosen, if there is a choice. */
  light(cityIds: string[], isChoice = false): void {
    const { map } = this;
    const shade = map.get('imgShade');
    this.douse();
    shade.alpha = NIGHT_SHADE;
    map.addChild(shade);
    for (const [cityId, { mark, ground }] of this.places) {
      for (const part of mark.children) {
        part.alpha = 1;
        part.scale.set(1);
      }
      mark.get('imgHall').color = 'white';
      const isLit = cityIds.includes(cityId);
      mark.alpha = isLit || !isChoice ? 1 : FAINT;
      mark.get('imgAtk').visible = false;
      mark.touchable = ground.touchable = isLit && isChoice;
      for (const part of [...PLATE, 'imgSteal'] as const) mark.get(part).visible = isLit;
      if (isLit) this.wake(mark);
    }
  }

  /** The lamps go out, and with them all names. */
  douse(): void {
    stopTweens(this);
    for (const light of this.lights.splice(0)) light.destroy();
    for (const { mark } of this.places.values()) {
      for (const part of [...PLATE, 'imgSteal'] as const) mark.get(part).visible = false;
    }
  }

  fallNight(): void {
    const shade = this.map.get('imgShade');
    shade.alpha = EVENING_SHADE;
    tween(shade, this).to({ alpha: NIGHT_SHADE }, DUSK_MS);
    for (const [index, light] of this.lights.entries()) {
      light.visible = false;
      tween({}, this)
        .wait(DUSK_MS / 2 + LAMP_MS * Math.floor(index / 2))
        .call(() => (light.visible = true));
    }
  }

  /** Shows all of these cities within the area of the screen. */
  frame(cityIds: string[], area: Rectangle): void {
    const { map } = this;
    const places = cityIds.map((cityId) => this.placeOf(cityId));
    const [left, right] = ends(places.map(({ x }) => x));
    const [top, bottom] = ends(places.map(({ y }) => y));
    const scale = Math.min(NEAR, area.width / (right - left), area.height / (bottom - top));
    stopTweens(map);
    map.scale.set(scale);
    map.position.set(
      area.x + area.width / 2 - (scale * (left + right)) / 2,
      area.y + area.height / 2 - (scale * (top + bottom)) / 2,
    );
    for (const { mark } of this.places.values()) {
      mark.scale.set(1);
      mark.pivot.x = 0;
    }
    for (const cityId of cityIds) this.enlarge(cityId, FAR_SIZE / scale);
    this.part(cityIds, FAR_SIZE / scale);
  }

  /** The others fall asleep, and nothing more can be chosen. */
  choose(cityId: string): void {
    for (const [other, { mark, ground }] of this.places) {
      mark.touchable = ground.touchable = false;
      if (mark.alpha < 1) tween(mark, this).to({ alpha: 1 }, APPROACH_MS);
      if (!mark.get('imgSteal').visible) continue;
      if (other === cityId) this.answer(mark);
      else this.lull(mark);
    }
  }

  private lull(mark: Mark): void {
    const hall = mark.get('imgHall');
    for (const part of mark.children) {
      if (part === hall) continue;
      stopTweens(part);
      tween(part, this).to({ alpha: 0 }, ASLEEP_MS);
    }
    tween(darkened(hall), this).to({ night: 1 }, ASLEEP_MS);
  }

  private answer(mark: Mark): void {
    const hall = mark.get('imgHall');
    const sign = mark.get('imgSteal');
    hall.origin.set(hall.width / 2, hall.height);
    tween(hall, this).to(PRESSED, PRESS_MS).to({ scale: 1 }, HOP_MS, Ease.backOut);
    stopTweens(sign.pivot);
    tween(sign.pivot, this).to({ y: COIN.up }, COIN.upMs, Ease.sineOut).to({ y: COIN.into }, COIN.downMs, Ease.sineIn);
    tween(sign, this).wait(COIN.upMs).to({ alpha: 0 }, COIN.downMs, Ease.cubicIn);
    for (const delay of [0, RING.pauseMs]) {
      const ring = this.addLight('raidRing', mark, 0);
      Object.assign(ring, { color: RING.color, alpha: 0 });
      ring.position.set(hall.x + hall.width / 2, hall.y + 0.8 * hall.height);
      ring.scale.set(RING.from);
      tween(ring, this).wait(delay).to({ alpha: 1 }, 0).to({ scale: RING.to, alpha: 0 }, RING.ms, Ease.cubicOut);
    }
  }

  /** Brings the city near, to that point of the screen. */
  approach(cityId: string, { x, y }: PointData): void {
    const { map } = this;
    const place = this.placeOf(cityId);
    const { mark } = this.places.get(cityId)!;
    const end = { x: x - NEAREST * place.x, y: y - NEAREST * place.y, scale: NEAREST };
    const ease = evenly(NEAREST / map.scale.x);
    tween(map).to(end, APPROACH_MS, ease);
    tween(mark, map).to({ scale: NEAR_SIZE }, APPROACH_MS, ease);
    tween(mark.pivot, map).to({ x: 0 }, APPROACH_MS, ease);
    for (const name of PLATE) {
      const part = mark.get(name);
      part.origin.set(mark.width / 2 - part.x, NAME.below - part.y);
      tween(part, map).to({ scale: NAME.scale }, APPROACH_MS, ease);
    }
  }

  /** Lightning shows the land for a moment. */
  flash(): void {
    const shade = this.map.get('imgShade');
    shade.alpha = FLASH.alpha;
    tween(shade, this).to({ alpha: NIGHT_SHADE }, FLASH.ms, Ease.cubicIn);
  }

  /** For a city that bursts: its lamps are out. */
  blaze(cityId: string): void {
    const { map } = this;
    this.douse();
    const shade = map.get('imgShade');
    shade.alpha = BLAZE.alpha;
    tween(shade, this).to({ alpha: DARKEST }, BLAZE.ms, Ease.sineInOut);
    const light = this.addLight('raidLight', map, map.getChildIndex(shade) + 1);
    Object.assign(light, { blendMode: 'add', color: BLAZE.color });
    light.position.copyFrom(this.placeOf(cityId));
    light.scale.set(BLAZE.from);
    tween(light, this)
      .to({ scale: BLAZE.size }, BLAZE.ms / 3, Ease.cubicOut)
      .to({ alpha: 0 }, BLAZE.ms, Ease.sineIn);
    for (const [other, { mark }] of this.places) {
      if (other !== cityId) tween(mark, this).to({ alpha: BLAZE.others }, BLAZE.ms);
    }
  }

  private enlarge(cityId: string, scale: number): void {
    const { mark } = this.places.get(cityId)!;
    const hall = mark.get('imgHall');
    mark.origin.set(hall.x + hall.width / 2, hall.y + hall.height / 2);
    mark.scale.set(scale);
  }

  /** Neighbours among these cities move aside, so that each can be read and tapped. */
  private part(cityIds: string[], scale: number): void {
    const marks = cityIds.map((cityId) => this.places.get(cityId)!.mark).sort((a, b) => a.x - b.x);
    for (const [index, right] of marks.entries()) {
      for (const left of marks.slice(0, index)) {
        const across = (right.x - left.x) / scale - right.pivot.x + left.pivot.x;
        if (Math.abs(right.y - left.y) >= ROOM.y * scale || across >= ROOM.x) continue;
        left.pivot.x += (ROOM.x - across) / 2;
        right.pivot.x -= (ROOM.x - across) / 2;
      }
    }
  }

  private wake(mark: Mark): void {
    const { map } = this;
    const hall = mark.get('imgHall');
    const sign = mark.get('imgSteal');
    map.addChild(mark);
    const ground = this.addLight('raidLight', mark, 0);
    const windows = this.addLight('raidWindows', mark, mark.getChildIndex(hall) + 1);
    ground.position.set(hall.x + hall.width / 2, hall.y + 0.8 * hall.height);
    windows.position.set(hall.x + hall.width / 2, hall.y + hall.height / 2);
    tween(ground, this)
      .to({ alpha: 0.6, scale: 0.9 }, PULSE_MS, Ease.sineInOut)
      .to({ alpha: 1, scale: 1 }, PULSE_MS, Ease.sineInOut)
      .loop();
    sign.pivot.y = 0;
    tween(sign.pivot, this)
      .to({ y: SIGN_RISE }, PULSE_MS, Ease.sineInOut)
      .to({ y: 0 }, PULSE_MS, Ease.sineInOut)
      .loop();
  }

  private addLight(src: string, parent: UINode, index = parent.children.length): UIImage {
    const light = Object.assign(new UIImage(), { src, touchable: false });
    light.setAnchor(0.5);
    this.lights.push(light);
    return parent.addChildAt(light, index);
  }
}

const ends = (values: number[]): [least: number, most: number] => [Math.min(...values), Math.max(...values)];

/** What grows by so much looks as if one came nearer at an even pace. */
const evenly =
  (growth: number): EaseFunction =>
  (share) =>
    (growth ** Ease.sineInOut(share) - 1) / (growth - 1);

/** The hall, for a tween of how far the night has taken its colours. */
const darkened = (hall: UIImage) => ({
  get night() {
    return 0;
  },
  set night(share: number) {
    hall.color = NIGHT.map((part) => 1 - share * (1 - part));
  },
});
