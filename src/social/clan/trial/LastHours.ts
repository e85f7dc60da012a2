import type { BaseArenaView } from '#battle/BaseArenaView';
import { Daylight } from '#battle/Daylight';
import { chance } from '#battle/effects/chance';
import { DESIGN_WIDTH } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import type { UIComponent } from '#ui/UIComponent';

/** Of the fight's time that is left: from when on the light changes. */
const GOLD = 0.7;
const DUSK = 0.4;
/** In seconds. */
const LAST = 10;
const TURN_MS = 2500;
const EMBERS = { dusk: 2, last: 5 };
/** Where the ground ends. */
const FOOT = 700;
const RED = 0xff8f78;
const BEAT = { scale: 1.3, upMs: 90, downMs: 380 };

/** The day ends with the fight: the light turns, embers rise, and the clock beats. */
export class LastHours {
  private readonly daylight: Daylight;

  constructor(
    private readonly battle: BaseArenaView,
    private readonly clock: UIComponent,
  ) {
    this.daylight = new Daylight(battle);
    clock.origin.set(clock.width / 2, clock.height / 2);
  }

  /** A second has passed. Gives whether the last part of the fight begins. */
  pass(left: number, whole: number): boolean {
    const isLast = left <= LAST;
    const isDusk = left <= DUSK * whole;
    if (isLast) this.daylight.turn('storm', TURN_MS);
    else if (isDusk) this.daylight.turn('dusk', TURN_MS);
    else if (left <= GOLD * whole) this.daylight.turn('gold', TURN_MS);
    if (isDusk) this.raiseEmbers(isLast ? EMBERS.last : EMBERS.dusk);
    if (isLast) this.beat();
    return isDusk;
  }

  /** It is over. */
  rest(): void {
    this.daylight.turn('gold', TURN_MS / 3);
    this.stopBeating();
  }

  clear(): void {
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
