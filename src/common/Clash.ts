import type { PointData } from 'pixi.js';
import { Lunge } from '#common/Lunge';
import { SpineType } from '#consts/SpineType';
import { pictureMemory } from '#engine/pictureMemory';
import { after, cancelTimer, type TimerId } from '#engine/timers';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import type { SpineSprite } from '#model/SpineSprite';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIImage } from '#ui/UIImage';
import type { UINode } from '#ui/UINode';

/** How far the left half lies beside its place, out of sight on the highest screen: at right angles to the edge. */
const AWAY = { x: -660, y: 381 };
const [COME_MS, FOLLOW_MS, PART_MS] = [230, 640, 460];
/** Who stands on a half is still so much of that way outside when both meet, and comes to rest slowly. */
const BEHIND = 0.2;
const SIGN = { afterMs: 330, fallMs: 190, height: 3.4 };
/**
 * They draw back, and then their weapons meet on the edge, a moment before each would be at the end of its swing, and
 * press on.
 */
const BLOW = { early: 25, backMs: 210, lungeMs: 90, stillMs: 600, press: 1.12 };
const SLASH = { ms: 60, width: 0.3, stayMs: 130, goMs: 150 };
/** The blow throws out whoever has struck, faster than the halves go. */
const GONE = { far: { x: -520, y: 300 }, ms: 130, long: 1.5, thin: 0.8 };

/** Two halves of the screen crash together, who stand on them cross their weapons, and the light tears both apart. */
export class Clash {
  private readonly halves: [UINode, UINode][];
  private readonly sign: ComponentMap['versusSign'];
  private readonly light: UIImage;
  private readonly slashes: UIImage[];
  /** Of the left side and the right one. */
  private figures: (SpineSprite | null)[] = [];
  private isParting = false;
  private stillness: TimerId = 0;

  constructor(private readonly view: ComponentMap['panelBossInit']) {
    this.halves = [
      [view.get('cmpTeal'), view.get('cmpLeft')],
      [view.get('cmpRed'), view.get('cmpRight')],
    ];
    this.sign = view.get('cmpCenter');
    this.sign.setAnchor(0.5);
    this.light = view.get('imgClash');
    this.light.setAnchor(0.5);
    this.slashes = [view.get('imgSlash1'), view.get('imgSlash2')];
    for (const slash of this.slashes) slash.setAnchor(0.5);
  }

  hide(): void {
    for (const part of [...this.halves.flat(), this.sign, this.light]) part.visible = false;
    for (const slash of this.slashes) slash.alpha = 0;
  }

  come(): void {
    for (const [i, [ground, figure]] of this.halves.entries()) {
      const side = i ? -1 : 1;
      for (const part of [ground, figure]) {
        part.visible = true;
        part.position.set(side * AWAY.x, side * AWAY.y);
      }
      tween(ground).to({ x: 0, y: 0 }, COME_MS, Ease.cubicIn);
      tween(figure)
        .to({ x: side * AWAY.x * BEHIND, y: side * AWAY.y * BEHIND }, COME_MS, Ease.cubicIn)
        .to({ x: 0, y: 0 }, FOLLOW_MS, Ease.circOut);
    }
    const { view } = this;
    tween(view, this)
      .wait(COME_MS)
      .call(() => this.jolt(1.5, 260, { x: view.width / 2, y: view.height / 2 }));
  }

  /** It lands where no weapon is. */
  dropSign(): void {
    const { view, sign, light } = this;
    for (const part of [sign, light, ...this.slashes]) {
      part.place(view.width, view.height);
      part.visible = true;
      part.alpha = 0;
    }
    sign.scale.set(SIGN.height);
    tween(sign)
      .wait(SIGN.afterMs)
      .to({ alpha: 1 }, SIGN.fallMs / 3);
    tween(sign)
      .wait(SIGN.afterMs)
      .to({ scale: 1 }, SIGN.fallMs, Ease.cubicIn)
      .call(() => this.jolt(0.7, 240, sign));
  }

  strike(figures: (SpineSprite | null)[]): void {
    const { early, backMs, lungeMs, stillMs, press } = BLOW;
    const { view } = this;
    const middle: PointData = { x: view.width / 2, y: view.height / 2 };
    this.figures = figures;
    for (const [i, figure] of figures.entries()) {
      if (!figure?.ske) continue;
      figure.strike('Attack', backMs + lungeMs + early);
      const isMonster = figure.ske.type === SpineType.MONSTER;
      tween(new Lunge(figure, isMonster ? 'monster' : i ? 'right' : 'left'), this)
        .to({ reach: -1 }, backMs, Ease.sineOut)
        .to({ reach: 1 }, lungeMs, Ease.cubicIn)
        .to({ reach: press }, stillMs);
    }
    // Frames may be far apart, a swing is short: all of them see the same moment of it.
    this.stillness = after(backMs + lungeMs, () => {
      for (const figure of figures) {
        figure?.ske?.skel.catchUp();
        figure?.ske?.skel.hold(stillMs);
      }
    });
    tween(view, this)
      .wait(backMs + lungeMs)
      .call(() => {
        this.jolt(2.1, 500, middle);
        for (const slash of this.slashes) flare(slash);
      });
  }

  /** What lies behind shows as soon as it is whole. */
  part(onEnd: () => void): void {
    this.isParting = true;
    this.view.touchable = false;
    pictureMemory.whenSeen(() => {
      // It may have begun anew meanwhile.
      if (!this.isParting) return;
      this.isParting = false;
      stopTweens(this);
      for (const [i, parts] of this.halves.entries()) {
        const side = i ? -1 : 1;
        for (const part of parts) tween(part).to({ x: side * AWAY.x, y: side * AWAY.y }, PART_MS, Ease.cubicIn);
      }
      for (const [i, figure] of this.figures.entries()) if (figure) this.sweepAway(figure, i ? -1 : 1);
      // Light breaks through the gap.
      this.sign.visible = false;
      stopTweens(this.light);
      this.light.alpha = 1;
      tween(this.light).to({ alpha: 0 }, PART_MS * 0.75, Ease.cubicIn);
      tween(this.view, this)
        .wait(PART_MS)
        .call(() => {
          this.stop();
          this.view.removeFromParent();
          onEnd();
        });
    });
  }

  /** It may begin anew at any moment. */
  stop(): void {
    this.isParting = false;
    this.view.touchable = true;
    this.figures = [];
    cancelTimer(this.stillness);
    const { view, sign, light, slashes, halves } = this;
    for (const part of [this, view, sign, light, ...slashes, ...halves.flat()]) stopTweens(part);
  }

  private sweepAway(figure: SpineSprite, side: number): void {
    const { x, y, scale } = figure;
    const { far, ms, long, thin } = GONE;
    const end = { x: x + side * far.x, y: y + side * far.y, scaleX: scale.x * long, scaleY: scale.y * thin };
    tween(figure, this).to(end, ms, Ease.sineIn).to({ alpha: 0 }, 0);
  }

  private jolt(size: number, ms: number, { x, y }: PointData): void {
    const { light, view } = this;
    stopTweens(light);
    light.position.set(x, y);
    light.scale.set(size * 0.4);
    light.alpha = 1;
    tween(light)
      .to({ scale: size }, ms * 0.2, Ease.cubicOut)
      .to({ scale: size * 1.15, alpha: 0 }, ms * 0.8, Ease.cubicIn);
    App.ShockUtils.shock(App.ShockUtils.MAP, view, 2);
  }
}

/** A stroke of light runs out to both sides, and thins away. */
function flare(slash: UIImage): void {
  slash.alpha = 1;
  slash.scale.set(SLASH.width, 1);
  tween(slash)
    .to({ scaleX: 1 }, SLASH.ms, Ease.cubicOut)
    .wait(SLASH.stayMs)
    .to({ scaleY: 0, alpha: 0 }, SLASH.goMs, Ease.sineIn);
}
