import { Stepper } from '#display/Stepper';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** Chooses a count from 1 on, and shows beside it how many there can be. */
export class CountPicker {
  private readonly stepper: Stepper;

  constructor(private readonly box: ComponentMap['clanStepper']) {
    this.stepper = Stepper.on(box);
  }

  get count(): number {
    return this.stepper.count;
  }

  /** Where there can be none, none is chosen. */
  begin(most: number, count = 1, show?: (count: number) => void): void {
    this.box.get('txtMost').text = `/ ${most}`;
    this.stepper.begin({ least: Math.min(1, most), most, count, show });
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
}
