import { type Container, Sprite, Texture } from 'pixi.js';
import { GlobalCfg } from '#consts/GlobalCfg';
import { stage } from '#engine/Stage';
import { stopTweens, tween } from '#engine/tween';
import { fadeAway } from '#framework/fadeAway';
import { uiConfig } from '#ui/uiConfig';

/** Their labels while they lie on the stage, and once they are about to go. */
const [SHADE, FADING_SHADE] = ['modalWaitPane', 'fadingShade'];

/** Keeps taps from all that lies below it on the stage, and dims that. Each open window has its own. */
export class Shade extends Sprite {
  /** How dark it is when no other lies below. */
  private alone = 0;
  /** It keeps taps away, and doesn't dim yet. */
  private isWaiting = false;

  constructor() {
    super({ texture: Texture.WHITE, tint: uiConfig.modalColor, eventMode: 'static' });
    // The stage changes its height as the phone shows and hides its bars.
    const cover = () => this.setSize(stage.width, stage.height);
    stage.onResize(cover);
    cover();
  }

  /** Covers all that is on the stage, and dims it at once or after a while: less if it is dark there already. */
  cover(alone: number, aboveOthers: number, waitMs: number): void {
    const darkness = waitMs ? 0 : takeOver();
    this.label = SHADE;
    this.alone = alone;
    stage.addChild(this);
    stopTweens(this);
    this.alpha = darkness;
    this.isWaiting = waitMs > 0;
    const dim = () => {
      this.isWaiting = false;
      tween(this).to({ alpha: this === lowest() ? alone : aboveOthers }, GlobalCfg.TWEEN_TIME);
    };
    if (waitMs) tween(this).wait(waitMs).call(dim);
    else dim();
  }

  /** Gets bright, and still keeps taps away until it leaves. */
  brighten(): void {
    this.label = FADING_SHADE;
    tween(this).to({ alpha: 0 }, GlobalCfg.TWEEN_TIME);
  }

  leave(): void {
    this.label = FADING_SHADE;
    fadeAway(this);
    lowest()?.deepen();
  }

  /** What has lain below it may be gone. */
  private deepen(): void {
    if (this.isWaiting) return;
    stopTweens(this);
    tween(this).to({ alpha: this.alone }, GlobalCfg.TWEEN_TIME);
  }
}

const isShade = (object: Container): object is Shade => object.label === SHADE;
const lowest = (): Shade | undefined => stage.children.find(isShade);

/** Where one window follows another it stays dark: the next shade begins as dark as those that are about to go. */
function takeOver(): number {
  let darkness = 0;
  for (const place of stage.children) {
    const [shade] = place.children;
    if (shade?.label !== FADING_SHADE) continue;
    darkness = Math.max(darkness, place.alpha * shade.alpha);
    place.visible = false;
  }
  return darkness;
}
