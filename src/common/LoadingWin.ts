/*
 * Plays a running scene over the whole stage. An opening may interrupt the fade-out of an earlier
 * closing, so it clears that tween before it sets up the view again. Closing removes the figure
 * and stops the ground at once, but leaves the base class's close to the end of the fade.
 */
import { SpineType } from '#consts/SpineType';
import { stage } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { BaseWin } from '#framework/BaseWin';
import { SpineSprite } from '#model/SpineSprite';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const RUNNER = '100161';
/** For as much ground as one picture holds. */
const STRETCH_MS = 1800;

/** Covers the screen with somebody running while the game is busy. */
export class LoadingWin extends BaseWin {
  declare protected _view: ComponentMap['cmpLoading'];
  private runner: SpineSprite | null = null;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpLoading');
    this._view.setAnchor(0.5);
    this._view.get('loadBg').src = 'default_bg';
  }

  override open(key: number): void {
    super.open(key);
    // It may still be fading out.
    this.rmTween(this._view);
    this._view.scale.set(1);
    this._view.fillStage();
    this.showRunner();
    const ground = this._view.get('cmpRunway');
    // Each round starts at 0 and slides left by half the ground's width: 500 for a ground of 1000.
    tween(ground, this)
      .to({ x: 0 }, 0)
      .to({ x: -ground.width / 2 }, STRETCH_MS, Ease.linear)
      .loop();
    this.fadeIn();
  }

  override close(): void {
    this.runner?.reclaim();
    this.runner = null;
    stopTweens(this);
    this.hideWinAlphaTween(this._view, super.close, this);
  }

  private showRunner(): void {
    const runner = new SpineSprite(SpineType.CHAR, RUNNER);
    runner.position.set(stage.width / 2, stage.height / 2);
    this.runner = runner;
    // By the time the figure has loaded, the window may be closed or have a newer runner; a late
    // one must not be added.
    void runner.playAction('run').then(() => {
      if (this.runner === runner) this._view.addChild(runner);
    });
  }
}
