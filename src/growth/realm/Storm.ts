/*
 * Animates the sky around a break by tweening parts of the panel and steering the clouds and the
 * drums. The usual order is `threaten` on opening, `gather` before the first bolt, then `announce`
 * and `strike` for each bolt, with `pass` if the leader survives it, and `clear` or `stop` at the
 * end. Nearly all tweens are started with this object as their second argument, the one
 * `stopTweens(this)` names. Bolt numbers start at 0 and set how heavy a strike looks.
 */
import { BOLT_COLOURS, DrumArch } from '#display/DrumArch';
import { shortNumber } from '#display/texts';
import { Ease, stopTweens, tween } from '#engine/tween';
import { StormClouds } from '#growth/realm/StormClouds';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UINode } from '#ui/UINode';

const FAR = 0.35;
/**
 * The last index, 8, must give the full weight of 1, so this has to agree with the most bolts the
 * view plays.
 */
const BOLTS = 9;
/** From the first bolt to the last one. */
const SHAKE = { from: 3, to: 13 };

/** All that the sky does: it darkens, gathers, strikes and clears. Nothing waits for it. */
export class Storm {
  private readonly clouds = new StormClouds();
  private readonly drums: DrumArch;
  /** What shakes. */
  private readonly scene: ComponentMap['realmScene'];

  constructor(private readonly view: ComponentMap['panelRealmBreak']) {
    this.scene = view.get('cmpScene');
    this.scene.get('cmpSky').addChild(this.clouds);
    this.drums = new DrumArch(view.get('cmpDrums'), { x: 320, y: 296, width: 268, height: 150 });
    view.get('imgFlash').blendMode = 'add';
    for (const one of [this.scene.get('imgImpact'), view.get('txtDamage')]) {
      // With the origin in the middle, these parts grow and shrink about their centre and not from
      // a corner.
      one.origin.set(one.width / 2, one.height / 2);
    }
  }

  /** Clouds on the horizon. */
  threaten(): void {
    const { scene, view } = this;
    this.drums.reset();
    for (const name of ['imgStorm', 'imgWard', 'imgImpact'] as const) scene.get(name).alpha = 0;
    for (const name of ['cmpDrums', 'imgFlash', 'txtDamage'] as const) view.get(name).alpha = 0;
    view.get('txtBolt').text = '';
    this.clouds.closeness = 0;
    this.clouds.start();
    this.clouds.moveTo(FAR, 2600);
    tween(scene.get('imgStorm'), this).to({ alpha: 0.55 }, 2600);
  }

  gather(ms: number): void {
    const { scene, view } = this;
    // The slow darkening from `threaten` may still be running and would pull the same alpha
    // towards 0.55.
    stopTweens(this);
    this.drums.reset();
    this.clouds.moveTo(1, ms);
    tween(scene.get('imgStorm'), this).to({ alpha: 1 }, ms);
    // Drums and ward appear in the second half: with 1800 ms they wait 900 and fade in over the
    // other 900.
    tween(view.get('cmpDrums'), this)
      .wait(ms / 2)
      .to({ alpha: 1 }, ms / 2);
    tween(scene.get('imgWard'), this)
      .wait(ms / 2)
      .to({ alpha: 0.45 }, ms / 2);
  }

  /** The drum sounds before its bolt. */
  announce(bolt: number, name: string): void {
    this.drums.light(bolt);
    const text = this.view.get('txtBolt');
    text.text = name;
    text.alpha = 0;
    tween(text, this).to({ alpha: 1 }, 240);
  }

  /** Each bolt is heavier than the one before. */
  strike(bolt: number, damage: number): void {
    const { scene, view } = this;
    // Runs from 0 to 1: bolt 0 gives 0, bolt 4 gives 0.5, bolt 8 gives 1.
    const weight = bolt / (BOLTS - 1);
    const colour = BOLT_COLOURS[bolt];
    this.clouds.flash(0.3 + 0.5 * weight);
    const flash = view.get('imgFlash');
    flash.color = colour;
    this.blink(flash, 0.3 + 0.35 * weight);
    const impact = scene.get('imgImpact');
    impact.color = colour;
    impact.scale.set(0.5);
    tween(impact, this).to({ scale: 0.9 + weight }, 140, Ease.cubicOut);
    this.blink(impact, 1);
    const ward = scene.get('imgWard');
    // The ward flares up under the bolt, holds for 420 ms and sinks back to the 0.45 it had after
    // gathering.
    ward.alpha = 1;
    tween(ward, this).wait(420).to({ alpha: 0.45 }, 400);
    // The exponent keeps the early bolts mild: the first shakes by 3, the middle one by about 6.5
    // and not 8, the last by 13.
    this.shake(SHAKE.from + (SHAKE.to - SHAKE.from) * weight ** 1.5);
    this.showDamage(damage, weight);
  }

  pass(bolt: number): void {
    this.drums.pass(bolt);
  }

  /** The storm is over. */
  clear(): void {
    this.clouds.moveTo(0, 1400);
    tween(this.scene.get('imgStorm'), this).to({ alpha: 0 }, 1400);
    for (const one of [this.scene.get('imgWard'), this.view.get('cmpDrums'), this.view.get('txtBolt')]) {
      tween(one, this).to({ alpha: 0 }, 300);
    }
  }

  stop(): void {
    stopTweens(this);
    this.drums.stop();
    this.clouds.stop();
    // A shake may have been cut off midway, which would leave the scene off its place.
    this.scene.position.set(0, 0);
  }

  /** On at once, then twice a flicker, then out. */
  private blink(light: UINode, strength: number): void {
    light.alpha = strength;
    // With strength 1 the light goes 1, 0.25, 0.8, 0.3, 0.6, 0 within 560 ms.
    tween(light, this)
      .to({ alpha: strength * 0.25 }, 80)
      .to({ alpha: strength * 0.8 }, 60)
      .to({ alpha: strength * 0.3 }, 60)
      .to({ alpha: strength * 0.6 }, 60)
      .to({ alpha: 0 }, 300);
  }

  private shake(size: number): void {
    const shaking = tween(this.scene, this);
    for (let left = 8; left > 0; left--) {
      // The reach shrinks by an eighth each step while the side alternates: a size of 8 gives x
      // -8, 7, -6 and so on to 1, then home. The vertical part lies between -0.3 and 0.7 of the
      // reach, so it leans downwards.
      const reach = (size * left) / 8;
      shaking.to({ x: left % 2 ? reach : -reach, y: reach * (Math.random() - 0.3) }, 34);
    }
    shaking.to({ x: 0, y: 0 }, 34);
  }

  private showDamage(damage: number, weight: number): void {
    const text = this.view.get('txtDamage');
    // The number before may still be rising, and its tween would fight with this one over the same
    // text.
    stopTweens(text);
    text.text = damage ? `-${shortNumber(damage)}` : '';
    // The last run ended 46 above the resting place, so the text is placed anew before `y` is
    // read; otherwise the numbers would climb from bolt to bolt.
    text.place(this.view.width, this.view.height);
    const { y } = text;
    text.alpha = 0;
    text.scale.set(1.8);
    tween(text)
      .wait(120)
      .to({ alpha: 1, scale: 0.8 + 0.4 * weight }, 140, Ease.backOut)
      .wait(360)
      .to({ alpha: 0, y: y - 46 }, 500);
  }
}
