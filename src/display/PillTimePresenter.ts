import { qualityFrame } from '#display/qualities';
import { platform } from '#engine/platform';
import { cancelTimer, every, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import type { Answer } from '#net/Answer';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { UIComponent } from '#ui/UIComponent';
import { UIImage } from '#ui/UIImage';
import { UIText } from '#ui/UIText';

/** A pill that works for the player now. */
export interface PillEffect {
  effectType: string;
  activeItemId?: NumberLike;
  quality?: NumberLike;
  remainingOnlineSeconds?: NumberLike;
}

/** Shows the pill effect of one type, with the time that is left. */
export class PillTimePresenter {
  static readonly LEADER_EXP = 'leader_exp';
  static readonly CULTIVATION = 'cultivation';

  private isOpen = false;
  /** Grows with each opening, closing and effect: an older answer no longer counts. */
  private generation = 0;
  private itemId = '';
  private quality = 0;
  /** On the engine clock. */
  private deadline = 0;
  private timer: TimerId = 0;

  constructor(
    private readonly component: UIComponent | null,
    private readonly effectType: string,
    private exploreToken = '',
  ) {
    this.hideComponent();
  }

  isBoundTo(component: UIComponent): boolean {
    return this.component === component;
  }

  setExploreToken(token: string): void {
    this.exploreToken = token;
  }

  /** Shows what is known, from the list or from before, and asks the server. */
  open(effects?: PillEffect[]): void {
    this.isOpen = true;
    const generation = ++this.generation;
    this.stopTimer();
    if (!this.component || !this.effectType) {
      this.hideComponent();
      return;
    }
    if (effects) this.renderSnapshot(this.findEffect(effects));
    else this.showRetainedEffect();

    const body = this.effectType === PillTimePresenter.LEADER_EXP ? { exploreToken: this.exploreToken } : {};
    App.pomelo?.request('bag.bagHandler.getPillEffects', body, (answer) => {
      if (this.generation === generation) this.receive(answer);
    });
  }

  /** Keeps the effect for the next opening. */
  close(): void {
    this.isOpen = false;
    this.generation++;
    this.stopTimer();
    this.hideComponent();
  }

  findEffect(effects: PillEffect[]): PillEffect | undefined {
    return effects.find((effect) => effect?.effectType === this.effectType);
  }

  /** Takes an effect that came otherwise than by asking. */
  applySnapshot(effect: PillEffect | null | undefined): void {
    if (!this.isOpen || effect?.effectType !== this.effectType) return;
    this.generation++;
    this.renderSnapshot(effect);
  }

  renderSnapshot(effect: PillEffect | undefined): void {
    this.itemId = String(effect?.activeItemId ?? '');
    this.quality = Math.floor(toNumber(effect?.quality));
    this.deadline = platform.now() + 1000 * Math.ceil(toNumber(effect?.remainingOnlineSeconds));
    this.showRetainedEffect();
  }

  hasRetainedEffect(): boolean {
    return this.itemId !== '' && this.quality > 0 && this.deadline > platform.now();
  }

  showRetainedEffect(): void {
    const frame = this.component?.find('loadPillBg', UIImage);
    const icon = this.component?.find('loadPill', UIImage);
    if (!this.component || !frame || !icon || !this.hasRetainedEffect()) {
      this.clearEffect();
      return;
    }
    this.stopTimer();
    frame.src = qualityFrame(this.quality);
    icon.src = this.itemId;
    this.component.visible = true;
    this.refreshTime();
    if (this.component.visible) this.timer = every(1000, () => this.refreshTime());
  }

  refreshTime(): void {
    const text = this.component?.find('txtTime', UIText);
    const seconds = Math.ceil((this.deadline - platform.now()) / 1000);
    if (text && seconds > 0) text.text = PillTimePresenter.formatRemaining(seconds);
    else this.clearEffect();
  }

  stopTimer(): void {
    cancelTimer(this.timer);
    this.timer = 0;
  }

  clearEffect(): void {
    this.stopTimer();
    this.deadline = 0;
    this.itemId = '';
    this.quality = 0;
    this.hideComponent();
  }

  hideComponent(): void {
    if (this.component) this.component.visible = false;
  }

  /** 02:05:09; a day and more goes on in hours. */
  static formatRemaining(seconds: number): string {
    const left = Math.max(0, Math.ceil(seconds));
    return [left / 3600, (left / 60) % 60, left % 60].map(PillTimePresenter.pad2).join(':');
  }

  static pad2(value: number): string {
    return String(Math.floor(value)).padStart(2, '0');
  }

  /** A failed request doesn't take away an effect that still works. */
  private receive(answer: Answer | null): void {
    if (!answer || answer.error || !Array.isArray(answer.effects)) this.showRetainedEffect();
    else this.renderSnapshot(this.findEffect(answer.effects));
  }
}
