import type { BaseArenaView } from '#battle/BaseArenaView';
import { chance } from '#battle/effects/chance';
import { Daylight, type HourName } from '#battle/looks/Daylight';
import { DESIGN_WIDTH } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import type { UIComponent } from '#ui/UIComponent';

/** From which share of the fight on that is left each hour begins, one after another. */
const HOURS: [HourName, number][] = [
  ['day', 1],
  ['gold', 0.85],
  ['dusk', 0.6],
  ['omen', 0.38],
  ['storm', 0.18],
];
/** In seconds: no hour is shorter, and how long before the end the clock beats. */
const [SHORTEST, LAST] = [5, 10];
const TURN_MS = 2500;
/** The last blow has been seen before the end turns golden. */
const GOLDEN = { afterMs: 800, ms: 1200 };
/** So many rise each second. */
const EMBERS = { dusk: 1, omen: 3, storm: 5 };
/** Where the ground ends, and how far up from there embers rise out of it. */
const [FOOT, DEPTH] = [700, 260];
const RED = 0xff8f78;
const BEAT = { scale: 1.3, upMs: 90, downMs: 380 };

/** The day ends with the fight: the light turns, embers rise, and the clock beats. */
export class LastHours {
  private readonly daylight: Daylight;
  private hour = 0;
  /** What was left when it began. */
  private since = Number.POSITIVE_INFINITY;

  constructor(
    private readonly battle: BaseArenaView,
    private readonly clock: UIComponent,
  ) {
    this.daylight = new Daylight(battle);
    clock.origin.set(clock.width / 2, clock.height / 2);
  }

  /**
   * A second has passed. Gives the hour that begins with it, if one does: the fight ends with its time, or earlier once
   * all is reached.
   */
  pass(left: number, whole: number, reached: number): HourName | null {
    const [next, from] = HOURS[this.hour + 1] ?? [];
    const begins = next && Math.min(left / whole, 1 - reached) <= from! && this.since - left >= SHORTEST;
    if (begins) {
      this.hour++;
      this.since = left;
      this.daylight.turn(next, TURN_MS);
    }
    const [hour] = HOURS[this.hour];
    if (hour in EMBERS) this.raiseEmbers(EMBERS[hour as keyof typeof EMBERS]);
    if (left <= LAST) this.beat();
    return begins ? next : null;
  }

  /** It is over. Only a victory is golden. */
  rest(isWon: boolean): void {
    if (isWon) this.battle.time.after(GOLDEN.afterMs, () => this.daylight.turn('gold', GOLDEN.ms));
    this.stopBeating();
  }

  clear(): void {
    this.hour = 0;
    this.since = Number.POSITIVE_INFINITY;
    this.daylight.clear();
    this.stopBeating();
  }

  private raiseEmbers(count: number): void {
    for (let i = 0; i < count; i++) {
      const at = { x: DESIGN_WIDTH * chance(), y: FOOT - DEPTH * chance() };
      this.battle.scenery.scraps?.throw('embers', 1, at, { size: 1.5, height: 30 });
    }
  }

  private beat(): void {
    const { clock } = this;
    stopTweens(clock);
    clock.tint = RED;
    tween(clock).to({ scale: BEAT.scale }, BEAT.upMs, Ease.sineOut).to({ scale: 1 }, BEAT.downMs, Ease.sineInOut);
  }

  private stopBeating(): void {
    const { clock } = this;
    stopTweens(clock);
    clock.tint = 0xffffff;
    clock.scale.set(1);
  }
}
