import { cancelTimer, every, type TimerId } from '#engine/timers';
import { type NumberLike, toNumber } from '#rules/toNumber';
import { press } from '#ui/press';
import type { UIButton } from '#ui/UIButton';
import type { UIComponent } from '#ui/UIComponent';

const AGAIN_MS = 100;

/** The chance in percent without diamonds and with all of them, and how many there can be. */
export interface Odds {
  min?: NumberLike;
  max?: NumberLike;
  diamond?: NumberLike;
}

/** The step is rounded first, as the server does it. */
export function rateOf({ min, max, diamond }: Odds, diamonds: number): number {
  const [least, most] = [toNumber(min), toNumber(max)];
  if (!diamonds) return least;
  const step = (most - least) / toNumber(diamond);
  return Math.min(most, least + Math.ceil(diamonds * step));
}

type Buttons = UIComponent<Record<'btnAddVal' | 'btnSubVal' | 'btnAddValest' | 'btnSubValest', UIButton>>;

/** Buttons that add diamonds to an offer: one at a time, on and on while one is held, or all at once. */
export class DiamondChoice {
  private most = 0;
  private diamonds = 0;
  private repeat: TimerId = 0;
  private show: (diamonds: number) => void = () => {};

  constructor(buttons: Buttons) {
    this.bind(buttons.get('btnAddVal'), 1);
    this.bind(buttons.get('btnSubVal'), -1);
    buttons.get('btnAddValest').onTap = () => this.choose(this.most);
    buttons.get('btnSubValest').onTap = () => this.choose(0);
  }

  /** Shows the diamonds of an offer, now and after each change. */
  begin(most: number, diamonds: number, show: (diamonds: number) => void): void {
    this.stop();
    Object.assign(this, { most, diamonds, show });
    show(diamonds);
  }

  /** A held button does no more. */
  stop(): void {
    cancelTimer(this.repeat);
  }

  private bind(button: UIButton, step: number): void {
    let isHeld = false;
    const add = () => this.choose(this.diamonds + step);
    button.on('pointerdown', () => {
      this.stop();
      isHeld = false;
      this.repeat = every(AGAIN_MS, () => {
        // The finger has begun to scroll.
        if (press.over) this.stop();
        else add();
        isHeld = true;
      });
    });
    for (const end of ['pointerup', 'pointerupoutside', 'pointerleave']) button.on(end, () => this.stop());
    button.onTap = () => {
      if (!isHeld) add();
    };
  }

  private choose(diamonds: number): void {
    if (diamonds < 0 || diamonds > this.most) return;
    this.diamonds = diamonds;
    this.show(diamonds);
  }
}
