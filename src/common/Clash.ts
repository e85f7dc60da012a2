import 'pixi.js/graphics';
import { Graphics, type PointData } from 'pixi.js';
import { weaponOf } from '#battle/effects/figurePoints';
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

type Figure = SpineSprite | null;

/** How far the left half lies beside its place, out of sight on the highest screen: at right angles to the edge. */
const AWAY = { x: -660, y: 381 };
const [COME_MS, FOLLOW_MS, PART_MS] = [230, 330, 460];
/** Who stands on a half is still so much of that way outside when both meet, and comes to rest slowly. */
const BEHIND = 0.2;
/** It lands between both as soon as they face each other. */
const SIGN = { size: 1.5, height: 2.2, fallMs: 150 };
/**
 * Both draw back, strike and stand still with the blow, until what flies from their weapons has met on the sign and broken
 * it. That throws them back. A shot has just left the weapon then.
 */
const BLOW = { backMs: 630, lungeMs: 90, early: 12, shotMs: 70, stillMs: 220, recoil: -0.8, recoilMs: 280 };
/** From then on figures hardly move of themselves, until they are out of sight. */
const SLOW = { ms: 800, pace: 0.1 };
const SHOT = { length: 0.5, fadeMs: 110 };
/** The parts of the sign fly so far along the edge, where nobody stands, and turn by so much. */
const BROKEN = { x: 130, y: 225, turn: 0.9, ms: 460, fadeMs: 160 };
/** Along the edge. */
const CRACK = { length: 2.6, ms: 90, fadeMs: 260 };

/** Two halves of the screen crash together, who stand on them strike the sign between them, and it tears both apart. */
export class Clash {
  private readonly halves: [UINode, UINode][];
  private readonly sign: ComponentMap['versusSign'];
  private readonly pieces: UINode[];
  private readonly light: UIImage;
  private readonly shots: UIImage[];
  private readonly crack: UIImage;
  private isParting = false;
  private stillness: TimerId = 0;

  constructor(private readonly view: ComponentMap['panelBossInit']) {
    this.halves = [
      [view.get('cmpTeal'), view.get('cmpLeft')],
      [view.get('cmpRed'), view.get('cmpRight')],
    ];
    this.sign = view.get('cmpCenter');
    this.pieces = [this.sign.get('cmpHalf1'), this.sign.get('cmpHalf2')];
    this.light = view.get('imgClash');
    this.shots = [view.get('imgSlash1'), view.get('imgSlash2')];
    this.crack = view.get('imgCrack');
    for (const part of [this.sign, ...this.pieces, ...this.lights]) part.setAnchor(0.5);
    for (const [i, piece] of this.pieces.entries()) {
      piece.mask = piece.addChild(new Graphics().poly(shard(i ? 1 : -1, piece.width)).fill(0xffffff));
    }
  }

  private get lights(): UIImage[] {
    return [this.light, this.crack, ...this.shots];
  }

  hide(): void {
    for (const part of [...this.halves.flat(), this.sign]) part.visible = false;
    for (const light of this.lights) light.alpha = 0;
  }

  come(figures: Figure[]): void {
    const { view, sign } = this;
    for (const [i, parts] of this.halves.entries()) {
      const side = i ? -1 : 1;
      for (const part of parts) {
        part.visible = true;
        part.position.set(side * AWAY.x, side * AWAY.y);
        tween(part).to({ x: 0, y: 0 }, COME_MS, Ease.cubicIn);
      }
      const figure = figures[i];
      if (!figure) continue;
      const behind = (-side * BEHIND) / figure.scale.x;
      figure.pivot.set(behind * AWAY.x, behind * AWAY.y);
      tween(figure.pivot, this).wait(COME_MS).to({ x: 0, y: 0 }, FOLLOW_MS, Ease.circOut);
    }
    for (const part of [sign, ...this.lights]) part.place(view.width, view.height);
    view.addChild(sign, ...this.shots, this.crack);
    for (const piece of this.pieces) {
      piece.place(sign.width, sign.height);
      piece.rotation = 0;
    }
    sign.visible = true;
    sign.alpha = 0;
    sign.scale.set(SIGN.height);
    tween(sign)
      .wait(COME_MS)
      .call(() => this.jolt(1.5, 260))
      .to({ alpha: 1 }, SIGN.fallMs / 3);
    tween(sign)
      .wait(COME_MS)
      .to({ scale: SIGN.size }, SIGN.fallMs, Ease.cubicIn)
      .call(() => this.jolt(1.1, 240));
  }

  strike(figures: Figure[]): void {
    const { backMs, lungeMs, early, shotMs, stillMs, recoil, recoilMs } = BLOW;
    const blowMs = backMs + lungeMs;
    for (const [i, figure] of figures.entries()) {
      if (!figure?.ske) continue;
      figure.strike('Attack', blowMs - early);
      const isMonster = figure.ske.type === SpineType.MONSTER;
      tween(new Lunge(figure, isMonster ? 'monster' : i ? 'right' : 'left'), this)
        .to({ reach: -1 }, backMs, Ease.sineOut)
        .to({ reach: 1 }, lungeMs, Ease.cubicIn)
        .wait(stillMs)
        .to({ reach: recoil }, recoilMs, Ease.cubicOut);
    }
    // Frames may be far apart, a swing is short: all of them see the same moment of it.
    this.stillness = after(blowMs, () => {
      for (const [i, figure] of figures.entries()) {
        if (!figure?.ske) continue;
        figure.ske.skel.catchUp();
        figure.ske.skel.hold(SLOW.ms, SLOW.pace);
        this.shoot(this.shots[i], figure);
      }
      this.stillness = after(shotMs, () => this.break());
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
      for (const [i, parts] of this.halves.entries()) {
        const side = i ? -1 : 1;
        for (const part of parts) tween(part).to({ x: side * AWAY.x, y: side * AWAY.y }, PART_MS, Ease.cubicIn);
      }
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
    cancelTimer(this.stillness);
    for (const part of [this, this.view, this.sign, ...this.pieces, ...this.lights, ...this.halves.flat()]) {
      stopTweens(part);
    }
  }

  private get middle(): PointData {
    return { x: this.view.width / 2, y: this.view.height / 2 };
  }

  /** A stroke of light flies from the weapon to the middle. */
  private shoot(shot: UIImage, { ske }: SpineSprite): void {
    const { skel } = ske!;
    const { middle } = this;
    const bone = weaponOf(skel);
    // Bones count upwards.
    const { x, y } = this.view.toLocal({ x: bone.x, y: -bone.y }, skel);
    shot.position.set(x, y);
    shot.rotation = Math.atan2(middle.y - y, middle.x - x);
    shot.scale.set(SHOT.length, 1);
    shot.alpha = 1;
    tween(shot)
      .to(middle as { x: number; y: number }, BLOW.shotMs, Ease.sineIn)
      .to({ scaleY: 0, alpha: 0 }, SHOT.fadeMs);
  }

  private break(): void {
    this.jolt(2.1, 500);
    // Its parts cover nobody.
    this.view.addChildAt(this.sign, this.view.getChildIndex(this.light) + 1);
    const { x, y, turn, ms, fadeMs } = BROKEN;
    for (const [i, piece] of this.pieces.entries()) {
      const side = i ? 1 : -1;
      const end = { x: piece.x + side * x, y: piece.y + side * y, rotation: side * turn };
      tween(piece).to(end, ms, Ease.cubicOut);
    }
    tween(this.sign)
      .wait(ms - fadeMs)
      .to({ alpha: 0 }, fadeMs);
    const { crack } = this;
    crack.alpha = 1;
    crack.scale.set(0.2, 1);
    tween(crack)
      .to({ scaleX: CRACK.length }, CRACK.ms, Ease.cubicOut)
      .to({ scaleY: 0, alpha: 0 }, CRACK.fadeMs, Ease.sineIn);
  }

  private jolt(size: number, ms: number): void {
    const { light, view } = this;
    stopTweens(light);
    light.scale.set(size * 0.4);
    light.alpha = 1;
    tween(light)
      .to({ scale: size }, ms * 0.2, Ease.cubicOut)
      .to({ scale: size * 1.15, alpha: 0 }, ms * 0.8, Ease.cubicIn);
    App.ShockUtils.shock(App.ShockUtils.MAP, view, 2);
  }
}

/** What lies on one side of a crack through the middle of a square, from the one who strikes to the other. */
function shard(side: number, size: number): number[] {
  const [along, across] = [
    { x: Math.sqrt(0.75), y: -0.5 },
    { x: 0.5, y: Math.sqrt(0.75) },
  ];
  const at = (far: number, out: number) => [
    size * (0.5 + far * along.x + out * across.x),
    size * (0.5 + far * along.y + out * across.y),
  ];
  const jags = [-0.8, -0.32, -0.2, -0.06, 0.08, 0.2, 0.34, 0.8].map((far, i) => at(far, i % 2 ? 0.06 : -0.05));
  return [...jags, at(0.8, side), at(-0.8, side)].flat();
}
