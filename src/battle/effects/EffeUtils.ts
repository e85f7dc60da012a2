import type { Container } from 'pixi.js';
import type { ValColor } from '#consts/ValColor';
import { EffeUtils as CounterEffects } from '#framework/EffeUtils';
import type { SpineSprite } from '#model/SpineSprite';

type Figure = SpineSprite | null | undefined;

/** What is seen on a combatant. Without a figure nothing is. */
export class EffeUtils extends CounterEffects {
  static showVal(_spine: Figure, _val: number, _color: ValColor, _shaken?: Container | null): void {}

  static showDodge(_spine: Figure): void {}

  static showDizzy(_spine: Figure): void {}

  static showExhausted(_spine: Figure): void {}

  static showWeak(_spine: Figure): void {}

  static showPoison(_spine: Figure): void {}

  static showCure(_spine: Figure): void {}

  static showBlood(_spine: Figure): void {}

  static hideDizzy(_spine: Figure): void {}

  static hideExhausted(_spine: Figure): void {}

  static hideWeak(_spine: Figure): void {}

  static hidePoison(_spine: Figure): void {}

  static clearBuffEffe(_spine: Figure): void {}

  static showDebuffV2(_spine: Figure, _id: string, _ms: number): void {}

  static hideDebuffV2(_spine: Figure, _id: string): void {}

  static clearDebuffV2Effe(_spine: Figure): void {}

  static showLvUp(_spine: Figure): void {}
}
