import type { BaseArenaView } from '#battle/BaseArenaView';
import { Daylight, type HourName } from '#battle/Daylight';
import { chance } from '#battle/effects/chance';
import { DESIGN_WIDTH } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import type { UIComponent } from '#ui/UIComponent';

/** Of the fight's time that is left: from when on the light changes. */
const GOLD = 0.85;
const DUSK = 0.55;
/** In seconds. */
const LAST = 10;
const TURN_MS = 2500;
/** The last blow has been seen before the end turns golden. */
const GOLDEN = { afterMs: 800, ms: 1200 };
/** A second. */
const EMBERS = { dusk: 2, storm: 5 };
/** Where the ground ends. */
const FOOT = 700;
const RED = 0xff8f78;
const BEAT = { scale: 1.3, upMs: 90, downMs: 380 };

/** The day ends with the fight: the light turns, embers rise, and the clock beats. */
export class LastHours {
  private readonly daylight: Daylight;
  private hour: HourName = 'day';

  constructor(
    private readonly battle: BaseArenaView,
    private readonly clock: UIComponent,
  ) {
    this.daylight = new Daylight(battle);
    clock.origin.set(clock.width / 2, clock.height / 2);
  }

  /** A second has passed. Gives the hour that begins with it, if one does. */
  pass(left: number, whole: number): HourName | null {
    const hour = hourOf(left, whole);
    const begins = hour !== this.hour;
    this.hour = hour;
    if (begins) this.daylight.turn(hour, TURN_MS);
    if (hour in EMBERS) this.raiseEmbers(EMBERS[hour as keyof typeof EMBERS]);
    if (hour === 'storm') this.beat();
    return begins ? hour : null;
  }

  /** It is over. Only a victory is golden. */
  rest(isWon: boolean): void {
    if (isWon) this.battle.time.after(GOLDEN.afterMs, () => this.daylight.turn('gold', GOLDEN.ms));
    this.stopBeating();
  }

  clear(): void {
    this.hour = 'day';
    this.daylight.clear();
    this.stopBeating();
  }

  private raiseEmbers(count: number): void {
    for (let i = 0; i < count; i++) {
      const at = { x: DESIGN_WIDTH * chance(), y: FOOT - 260 * chance() };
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

function hourOf(left: number, whole: number): HourName {
  if (left <= LAST) return 'storm';
  if (left <= DUSK * whole) return 'dusk';
  return left <= GOLD * whole ? 'gold' : 'day';
}
