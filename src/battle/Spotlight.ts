import type { BaseArenaView } from '#battle/BaseArenaView';
import { pendingHp } from '#battle/pendingHp';
import { weightOf } from '#battle/weightOf';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import type { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import { SpineSprite } from '#model/SpineSprite';

/** The eye needs so much time between two of them. */
const REST_MS = 2500;
const STILL_MS = 100;
const IN_MS = 50;
/** How dark it gets around them, how much nearer one looks on, how long that lasts and how long it takes to end. */
const BLOW = { dark: 0.5, zoom: 0.05, ms: 130, outMs: 260 };
const LAST_BLOW = { dark: 0.62, zoom: 0.13, ms: 420, outMs: 480 };
/** Of the height at which somebody stands, where one looks at him. */
const CHEST = 90;

/** Lets a heavy blow be felt: for a moment all stand still, and only the two whom it concerns are in the light. */
export class Spotlight {
  private restsUntil = Number.NEGATIVE_INFINITY;
  /** He fell last. */
  private fallen: JoinerInfo | null = null;
  private dimmed: { tint: number }[] = [];
  private strength = BLOW;
  private share = 0;
  private striker: SpineSprite | null = null;
  private since = 0;

  constructor(private readonly battle: BaseArenaView) {}

  /** The blow has reached its target. */
  follow(hit: ActRst): void {
    const { actor, target, rst } = hit;
    const { time, skipJudge, _isEnd } = this.battle;
    if (!rst || !(rst.atk > 0) || !actor.spine || !target.spine || _isEnd || target === this.fallen) return;
    // What strikes many at once.
    if (actor.spine === this.striker && time.now === this.since) this.light(target.spine);
    const kills = pendingHp(target) === 0;
    if (kills) this.fallen = target;
    const isLast = kills && skipJudge.isDecided;
    if (!isLast && (time.now < this.restsUntil || !(kills || weightOf(target, rst) === 'heavy'))) return;
    this.restsUntil = time.now + REST_MS;
    this.since = time.now;
    this.striker = actor.spine;
    this.play(actor.spine, target.spine, isLast ? LAST_BLOW : BLOW);
  }

  /** Before the next fight. */
  clear(): void {
    stopTweens(this);
    this.depth = 0;
    this.dimmed = [];
    this.striker = this.fallen = null;
    this.restsUntil = Number.NEGATIVE_INFINITY;
  }

  private play(striker: SpineSprite, struck: SpineSprite, strength: typeof BLOW): void {
    const { _battleSprite, gameObjcetLayer, scenery, _joiners } = this.battle;
    for (const { spine } of _joiners.values()) spine?.ske?.skel.hold(STILL_MS);
    stopTweens(this);
    // It may still be dark from the last one: nothing flickers.
    for (const figure of [striker, struck]) this.light(figure);
    const others = _battleSprite.children.filter(
      (child) => child instanceof SpineSprite && child !== striker && child !== struck,
    );
    this.dimmed = scenery.landscape ? [scenery.landscape, ...others] : others;
    this.strength = strength;
    App.ShockUtils.shock(App.ShockUtils.MAP, scenery.landscape?.shaken, 2);
    const y = _battleSprite.y + (striker.y + struck.y) / 2 - CHEST;
    if (!this.depth) gameObjcetLayer.origin.set((striker.x + struck.x) / 2, y);
    tween(this).to({ depth: 1 }, IN_MS).wait(strength.ms).to({ depth: 0 }, strength.outMs, Ease.sineInOut);
  }

  private light(figure: SpineSprite): void {
    figure.tint = 0xffffff;
    this.dimmed = this.dimmed.filter((one) => one !== figure);
  }

  /** 0 as ever, 1 at its height. */
  get depth(): number {
    return this.share;
  }
  set depth(share: number) {
    this.share = share;
    const { dark, zoom } = this.strength;
    const tint = shadeOf(dark * share);
    for (const object of this.dimmed) object.tint = tint;
    this.battle.gameObjcetLayer?.scale.set(1 + zoom * share);
  }
}

/** What is dark is also a little blue. */
function shadeOf(dark: number): number {
  return (
    (Math.round(255 * (1 - dark)) << 16) |
    (Math.round(255 * (1 - 0.97 * dark)) << 8) |
    Math.round(255 * (1 - 0.8 * dark))
  );
}
