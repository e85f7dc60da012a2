import { Stepper } from '#display/Stepper';
import { stopTweens, tween } from '#engine/tween';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const SWOLLEN = 1.12;
const BEAT_MS = 60;

/** Chooses a count from 1 on, and shows beside it how many there can be. */
export class CountPicker {
  private readonly stepper: Stepper;
  private shown = 0;

  constructor(private readonly box: ComponentMap['clanStepper']) {
    this.stepper = Stepper.on(box);
    const number = box.get('txtVal');
    number.setAnchor(1, 0.5);
    number.place(box.width, box.height);
  }

  get count(): number {
    return this.stepper.count;
  }

  /** Where there can be none, none is chosen. */
  begin(most: number, count = 1, show?: (count: number) => void): void {
    this.box.get('txtMost').text = `/ ${most}`;
    this.shown = Math.min(count, most);
    this.stepper.begin({
      least: Math.min(1, most),
      most,
      count,
      show: (chosen) => {
        if (chosen !== this.shown) this.beat();
        this.shown = chosen;
        show?.(chosen);
      },
    });
  }

  set enabled(isEnabled: boolean) {
    this.box.touchable = isEnabled;
    this.box.greyed = !isEnabled;
    if (!isEnabled) this.stop();
  }

  /** To be called when the window closes. */
  stop(): void {
    this.stepper.stop();
  }

  /** The number swells for a moment when it changes. */
  private beat(): void {
    const number = this.box.get('txtVal');
    stopTweens(number);
    tween(number).to({ scale: SWOLLEN }, BEAT_MS).to({ scale: 1 }, BEAT_MS);
  }
}
