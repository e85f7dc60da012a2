import type { BaseCombatView } from '#battle/BaseCombatView';
import { mixed } from '#battle/looks/mixed';
import { Ease, stopTweens, tween } from '#engine/tween';

/** What the light of an hour leaves of the colours of sky, land and figures. */
interface Hour {
  sky: number;
  land: number;
  figures: number;
  /** What it adds to sky and mountains: blue ones would only turn green. */
  warmth?: number;
}

const hours = {
  day: { sky: 0xffffff, land: 0xffffff, figures: 0xffffff },
  noon: { sky: 0xfff6e2, land: 0xfff3d0, figures: 0xffffff },
  gold: { sky: 0xffd08c, land: 0xffdc9c, figures: 0xfff4dc },
  afternoon: { sky: 0xffe0b4, land: 0xffe4b0, figures: 0xfff8e8, warmth: 0x3a0a00 },
  sunset: { sky: 0xf6b68e, land: 0xf0b890, figures: 0xffecd8, warmth: 0x3c0a06 },
  dusk: { sky: 0xea8f86, land: 0xcf8f92, figures: 0xfbe2dc },
  omen: { sky: 0xa8607a, land: 0xb48896, figures: 0xfff2ec },
  storm: { sky: 0x9a5a6e, land: 0x8f6474, figures: 0xf2d2cc },
  night: { sky: 0x46608f, land: 0x58729c, figures: 0xd4def6 },
} satisfies Record<string, Hour>;
export type HourName = keyof typeof hours;
/** Sky and land in the light of lightning. */
const GLARE = 0xa9b8ea;
/** So much paler than the sky is what hangs before it. */
const PALE = 0.4;

/** Lets the hour change over the field. */
export class Daylight {
  private from: Hour = hours.day;
  private to: Hour = hours.day;
  private share = 1;
  private brightness = 0;

  constructor(private readonly battle: BaseCombatView) {}

  turn(name: HourName, ms: number): void {
    if (hours[name] === this.to) return;
    stopTweens(this);
    this.from = this.now;
    this.to = hours[name];
    this.passed = 0;
    tween(this).to({ passed: 1 }, ms, Ease.sineInOut);
  }

  /** The colour of mist at the hour to which it turns. */
  get air(): number {
    return mixed(this.to.sky, 0xffffff, PALE);
  }

  /** Falls also on a land that has come since. */
  renew(): void {
    this.passed = this.share;
  }

  /** 0 as the hour is, 1 in the midst of lightning. */
  get glare(): number {
    return this.brightness;
  }
  set glare(share: number) {
    this.brightness = share;
    this.renew();
  }

  /** Before the next fight. */
  clear(): void {
    stopTweens(this);
    this.brightness = 0;
    this.from = this.to = hours.day;
    this.share = 1;
  }

  get passed(): number {
    return this.share;
  }
  set passed(share: number) {
    this.share = share;
    const { scenery, _battleSprite } = this.battle;
    const { sky, land, figures, warmth } = this.now;
    scenery.landscape?.light(sky, land, warmth);
    if (_battleSprite) _battleSprite.tint = figures;
  }

  private get now(): Hour {
    const { from, to, share, brightness } = this;
    return {
      sky: mixed(mixed(from.sky, to.sky, share), GLARE, brightness),
      land: mixed(mixed(from.land, to.land, share), GLARE, brightness),
      figures: mixed(from.figures, to.figures, share),
      warmth: mixed(from.warmth ?? 0, to.warmth ?? 0, share),
    };
  }
}
