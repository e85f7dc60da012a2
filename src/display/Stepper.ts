import { platform } from '#engine/platform';
import { cancelTimer, every, type TimerId } from '#engine/timers';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { press } from '#ui/press';
import type { UIButton } from '#ui/UIButton';
import type { UIText } from '#ui/UIText';

/** How a held button goes on: at each beat by a step that may grow with the time. */
interface Pace {
  beatMs: number;
  stepAfter(heldMs: number): number;
  /** In a list that scrolls, a touch may become a drag: the first step waits until the finger is lifted. */
  scrolls?: boolean;
}

export const paces = {
  buy: { beatMs: 500, stepAfter: (heldMs) => (heldMs < 5000 ? 5 : heldMs < 10_000 ? 10 : 20) },
  sell: { beatMs: 300, stepAfter: (heldMs) => 10 ** Math.floor(heldMs / 2000) },
  inList: { beatMs: 100, stepAfter: () => 1, scrolls: true },
} satisfies Record<string, Pace>;

interface Parts {
  btnAdd: UIButton;
  btnSub: UIButton;
  btnMin: UIButton;
  btnMax: UIButton;
  txtVal?: UIText;
}

interface Choice {
  /** 1 unless said otherwise. */
  least?: number;
  most: number;
  count?: number;
  /** Gets the count, at once and after each change. */
  show?: (count: number) => void;
  /** The player wants more than there can be. */
  exceed?: (wanted: number) => void;
}

/** Buttons that choose a count: one more or less, faster and faster while one is held, or all at once. */
export class Stepper {
  private choice: Required<Choice> = { least: 1, most: 1, count: 1, show: () => {}, exceed: () => {} };
  private repeat: TimerId = 0;

  constructor(
    private readonly parts: Parts,
    private readonly pace: Pace = paces.buy,
  ) {
    this.bind(parts.btnAdd, 1);
    this.bind(parts.btnSub, -1);
    parts.btnMin.onTap = () => this.choose(this.choice.least);
    parts.btnMax.onTap = () => this.choose(Math.max(1, this.choice.most));
  }

  /** With the component `stepper`, or one whose children have its names. */
  static on(buttons: Pick<ComponentMap['stepper'], 'get'>, pace?: Pace): Stepper {
    const [btnAdd, btnSub] = [buttons.get('btnAdd'), buttons.get('btnSub')];
    const [btnMin, btnMax] = [buttons.get('btnMin'), buttons.get('btnMax')];
    return new Stepper({ btnAdd, btnSub, btnMin, btnMax, txtVal: buttons.get('txtVal') }, pace);
  }

  get count(): number {
    return this.choice.count;
  }

  get most(): number {
    return this.choice.most;
  }
  /** A count above it falls to it. */
  set most(most: number) {
    this.choice.most = most;
    this.set(this.count);
  }

  begin({ least = 1, most, count = least, show = () => {}, exceed = () => {} }: Choice): void {
    this.stop();
    this.choice = { least, most, count, show, exceed };
    this.set(count);
  }

  choose(count: number): void {
    if (count > this.choice.most) {
      this.stop();
      this.choice.exceed(count);
    }
    this.set(count);
  }

  /** A held button does no more. To be called when the screen closes. */
  stop(): void {
    cancelTimer(this.repeat);
  }

  private set(count: number): void {
    const { least, most, show } = this.choice;
    this.choice.count = Math.max(least, Math.min(count, most));
    if (this.parts.txtVal) this.parts.txtVal.text = this.count;
    show(this.count);
  }

  private bind(button: UIButton, direction: 1 | -1): void {
    const { beatMs, stepAfter, scrolls } = this.pace;
    let isHeld = false;
    const step = (size: number) => this.choose(this.count + direction * size);
    button.on('pointerdown', () => {
      this.stop();
      isHeld = !scrolls;
      const since = platform.now();
      this.repeat = every(beatMs, () => {
        // The finger has begun to scroll.
        if (press.over) this.stop();
        else step(stepAfter(platform.now() - since));
        isHeld = true;
      });
      if (!scrolls) step(1);
    });
    for (const end of ['pointerup', 'pointerupoutside', 'pointerleave']) button.on(end, () => this.stop());
    button.onTap = () => {
      if (!isHeld) step(1);
    };
  }
}
