/*
 * Shows a progress bar that runs on a timer, in turns with its controller. Opening empties the bar
 * and sends RESUME_INITED, which the controller answers by calling resume() to start the timer. A
 * full bar sends RESUME_END, and after a delay the controller calls endResume().
 */
import type { Sprite } from 'pixi.js';
import { GameConst } from '#consts/GameConst';
import { hover } from '#display/hover';
import { cancelTimer, every, type TimerId } from '#engine/timers';
import { stopTweens } from '#engine/tween';
import { BasePanel } from '#framework/BasePanel';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const STEPS = 30;
const STEP_MS = 500;

/** A bar that fills by itself. */
export class ResumeView extends BasePanel {
  declare protected _view: ComponentMap['panelResume'];
  protected override background = 'login_bg';
  protected override isPassing = true;
  private _stepId: TimerId = 0;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelResume');
    this._view.get('progResume').max = STEPS;
  }

  override open(...args: unknown[]): void {
    super.open(...args);
    hover(this._view.get('imgHero'), this);
    this._view.get('progResume').value = 0;
    // Comes last because the answer starts the timer, which needs an emptied bar.
    this.applyFunc(GameConst.RESUME_INITED);
  }

  override close(...args: unknown[]): void {
    super.close(...args);
    cancelTimer(this._stepId);
    stopTweens(this);
  }

  resume(): void {
    // A second call without a close in between would otherwise leave two timers filling the bar.
    cancelTimer(this._stepId);
    this._stepId = every(STEP_MS, () => this.step());
  }

  endResume(): void {
    cancelTimer(this._stepId);
    this._view.get('progResume').value = STEPS;
  }

  protected override fitBackground(bg: Sprite): void {
    super.fitBackground(bg);
    bg.y = 0;
  }

  private step(): void {
    const bar = this._view.get('progResume');
    // The tick that reaches 30 only draws the full bar; the one after it, at 15.5 s, reports the
    // end.
    if (bar.value < STEPS) bar.value++;
    else {
      cancelTimer(this._stepId);
      this.applyFunc(GameConst.RESUME_END);
    }
  }
}
