/*
 * Draws a furnace whose look follows from three numbers, heat, swallowed and unrest, and from the
 * clock. Between start and stop the ticker runs draw, which works out flames, lid, steam and herbs
 * afresh from these numbers. Brewing moves no herb or lid itself: it tweens the numbers, and draw
 * shows what they have become. Only the burst of light at the end is tweened directly, and rest
 * clears up before the caller hears that it is done.
 */
import { platform } from '#engine/platform';
import { ticker } from '#engine/Ticker';
import { Ease, stopTweens, tween } from '#engine/tween';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const flames = ['imgFlame1', 'imgFlame2', 'imgFlame3', 'imgFlame4', 'imgFlame5'] as const;
const clouds = ['imgSteam1', 'imgSteam2'] as const;
const herbs = ['cmpHerb1', 'cmpHerb2', 'cmpHerb3', 'cmpHerb4'] as const;

/** Where herbs vanish: the gap under the lid. */
const MOUTH = { x: 190, y: 118 };
const [FAR, NEAR] = [230, 150];
const GATHER_MS = 600;
const BREW_MS = 900;
const BURST_MS = 350;

/** The living furnace: its fire follows the heat, herbs wait around it, and in the end it swallows them. */
export class Furnace {
  /** 0 to 1. */
  heat = 0;
  /** How far the herbs are on their way into the furnace, 0 to 1. */
  private swallowed = 0;
  /** How much it shakes. */
  private unrest = 0;
  private readonly lidTop: number;
  private readonly step = () => this.draw(platform.now());

  constructor(private readonly parts: ComponentMap['cmpFurnace']) {
    for (const name of flames) {
      const flame = parts.get(name);
      flame.origin.set(flame.width / 2, flame.height);
    }
    const lid = parts.get('imgLid');
    // The resting height is read once, so that draw can set the lid from it each time and lifts
    // don't add up.
    this.lidTop = lid.y;
    lid.origin.set(lid.width * 0.88, lid.height);
    const light = parts.get('mcAlchemy');
    light.origin.set(light.width / 2, light.height / 2);
    const rays = light.get('imgRays');
    rays.origin.set(rays.width / 2, rays.height / 2);
  }

  start(herbIds: string[]): void {
    for (const [index, name] of herbs.entries()) {
      const herb = this.parts.get(name);
      // With two ids, herbs 0 and 1 show and the others hide. Ids after the fourth have no place
      // and are passed over.
      herb.visible = index < herbIds.length;
      if (herb.visible) herb.icon = herbIds[index];
    }
    ticker.add(this.step);
  }

  stop(): void {
    this.rest();
    ticker.remove(this.step);
  }

  /** Ends a brewing that is under way. */
  rest(): void {
    stopTweens(this);
    stopTweens(this.parts.get('mcAlchemy'));
    this.parts.get('mcAlchemy').visible = false;
    // Heat stays as it is: after a full brew it is still 1 until it is set anew.
    this.swallowed = this.unrest = 0;
  }

  brew(done: () => void): void {
    const light = this.parts.get('mcAlchemy');
    tween(this)
      .to({ swallowed: 1, heat: 1 }, GATHER_MS, Ease.cubicIn)
      .to({ unrest: 1 }, BREW_MS)
      .call(() => {
        Object.assign(light, { visible: true, alpha: 0 });
        light.scale.set(0.3);
        tween(light)
          .to({ alpha: 1, scale: 1.1 }, BURST_MS, Ease.cubicOut)
          .call(() => {
            this.rest();
            done();
          });
      });
  }

  private draw(now: number): void {
    const { heat, swallowed, unrest, parts } = this;
    for (const [index, name] of flames.entries()) {
      parts.get(name).scale.y = (0.7 + 0.5 * heat) * (1 + 0.09 * Math.sin(now / 90 + 2 * index));
    }
    const lid = parts.get('imgLid');
    // At full heat the lid floats 18 above its rest. As swallowed nears 1 this sinks to 0, and
    // then unrest makes it hop by up to 5.
    const lift = (6 + 12 * heat) * (1 - swallowed) + 5 * unrest * Math.abs(Math.sin(now / 45));
    lid.y = this.lidTop - lift;
    lid.angle = -4 * heat * (1 - swallowed) + unrest * Math.sin(now / 60);
    for (const [index, name] of clouds.entries()) {
      // The clouds are half a cycle of 2600 ms apart. The sine makes a cloud clear at both ends of
      // its cycle, which hides the jump from -90 back to -40.
      const age = (now / 2600 + index / 2) % 1;
      const cloud = parts.get(name);
      cloud.y = -40 - 50 * age;
      cloud.alpha = Math.sin(age * Math.PI) * (0.35 + 0.65 * heat);
    }
    for (const [index, name] of herbs.entries()) this.placeHerb(parts.get(name), index, now);
    parts.get('mcAlchemy').get('imgRays').angle = (now / 1000) * 6;
  }

  /** Two stand above and two beside the furnace. */
  private placeHerb(herb: ComponentMap['flyingHerb'], index: number, now: number): void {
    const [side, up] = [index % 2 ? 1 : -1, index < 2 ? 0.62 : -0.3];
    // A cold furnace keeps herbs 230 from the mouth, a hot one 150; swallowed then shrinks the way
    // to 0.
    const way = (FAR + (NEAR - FAR) * this.heat) * (1 - this.swallowed);
    const drift = 5 * Math.sin(now / 700 + index * 1.7) * (1 - this.swallowed);
    const size = 1 - 0.8 * this.swallowed;
    herb.scale.set(size);
    // A swallowed herb still has a fifth of its size, so it has to be hidden.
    herb.alpha = this.swallowed < 1 ? 1 : 0;
    herb.position.set(
      MOUTH.x + side * way * Math.cos(up) - (herb.width * size) / 2,
      MOUTH.y - way * Math.sin(up) + drift - (herb.height * size) / 2,
    );
  }
}
