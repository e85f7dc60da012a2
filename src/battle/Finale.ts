import { Sprite } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { inkSheet } from '#battle/Scenery';
import { BattlePos } from '#consts/BattlePos';
import { Ease, stopTweens, tween } from '#engine/tween';
import type { SpineSprite } from '#model/SpineSprite';
import { pictureNow } from '#ui/pictures';

const SLOW_MS = 600;
const SLOW_PACE = 0.25;
const CHEER_MS = 1200;
/** Whoever has died of it falls a little faster. */
const FALL_PACE = 0.5;
const HOP = 12;
const HOP_MS = 200;
const RAYS_SCALE = 1.5;
const RISE_MS = 400;
/** How dark the land gets behind the gold. */
const DUSK = 0.5;
const RAYS_TURN_MS = 60_000;

const NEVER = Number.NEGATIVE_INFINITY;

/** The end of a fight as it is seen: its last blow is held, and the winners cheer. What follows waits for that. */
export class Finale {
  /** Of the fight's time; never before it begins, and once all rest. */
  private endsAt = NEVER;
  private isSkipped = false;
  private moving: object[] = [];
  /** The dark over the land, and the gold light on it. */
  private lights: Sprite[] = [];

  constructor(private readonly battle: BaseCombatView) {}

  play(isWon: boolean): void {
    const { time, ranks, deaths } = this.battle;
    if (this.isSkipped || this.endsAt > time.now) return;
    this.endsAt = time.now + SLOW_MS + CHEER_MS;
    const side = isWon ? BattlePos.LEFT : BattlePos.RIGHT;
    for (const { spine } of this.battle._joiners.values()) spine?.ske?.skel.hold(SLOW_MS, SLOW_PACE);
    for (const figure of deaths.fallen) figure.ske?.skel.hold(SLOW_MS, FALL_PACE);
    time.after(SLOW_MS, () => {
      const winners = ranks.aliveOf(side).flatMap(({ spine }) => (spine?.ske ? spine : []));
      for (const winner of winners) this.cheer(winner);
      if (isWon) this.shine(winners);
    });
  }

  /** The player has seen enough: what follows comes at once. */
  skip(): void {
    this.isSkipped = true;
  }

  /** Runs when the end has been seen, unless the battle is left before. */
  afterwards(run: () => void): void {
    const { time } = this.battle;
    const left = this.endsAt - time.now;
    const goOn = () => {
      this.rest();
      run();
    };
    if (left > 0) time.after(left, goOn);
    else goOn();
  }

  /** What follows covers the field: nothing has to move below it. */
  private rest(): void {
    if (this.endsAt === NEVER) return;
    this.endsAt = NEVER;
    for (const object of this.moving) stopTweens(object);
    this.moving = [];
    for (const light of this.lights) light.destroy();
    this.lights = [];
    for (const joiner of this.battle._joiners.values()) joiner.idle();
  }

  clear(): void {
    this.isSkipped = false;
    this.rest();
  }

  private cheer(figure: SpineSprite): void {
    const { skel } = figure.ske!;
    if (skel.findAnimation('Joy')) void figure.playAction('Joy');
    else {
      tween(skel).to({ y: -HOP }, HOP_MS, Ease.sineOut).to({ y: 0 }, HOP_MS, Ease.sineIn).loop();
      this.moving.push(skel);
    }
  }

  /** It gets dark, with gold light behind the winners. */
  private shine(winners: SpineSprite[]): void {
    const texture = pictureNow('resultRays');
    if (!texture || !winners.length) return;
    const middle = (values: number[]) => (Math.min(...values) + Math.max(...values)) / 2;
    const rays = new Sprite({ texture, anchor: 0.5, alpha: 0, scale: 0.5, zIndex: -1 });
    rays.position.set(middle(winners.map(({ x }) => x)), middle(winners.map(({ y }) => y)) - 80);
    const { _battleSprite, gameObjcetLayer } = this.battle;
    const dusk = Object.assign(inkSheet(), { alpha: 0 });
    gameObjcetLayer.addChildAt(dusk, gameObjcetLayer.getChildIndex(_battleSprite));
    _battleSprite.addChild(rays);
    tween(dusk).to({ alpha: DUSK }, RISE_MS);
    tween(rays).to({ alpha: 1, scale: RAYS_SCALE }, RISE_MS, Ease.cubicOut);
    tween(rays).to({ angle: 360 }, RAYS_TURN_MS).loop();
    this.lights = [dusk, rays];
    this.moving.push(...this.lights);
  }
}
