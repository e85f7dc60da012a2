import { Container, type PointData } from 'pixi.js';
import { SpineType } from '#consts/SpineType';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import { SpineSprite } from '#model/SpineSprite';
import { UIImage } from '#ui/UIImage';

const FLIGHT_MS = 400;
/** How far the blow falls from the end of the handle. */
const REACH = { x: 108, y: -14 };
/** Its head stays over the city while it is raised, and until it falls. */
const RAISED = { x: 87, y: -30 };
const [RAISE_MS, FALL_MS] = [340, 120];
/** Struck by lightning, a hall turns dark, and smokes when that fades. */
const CHARRED = '#6B625E';
const SMOKE = { afterMs: 420, puffs: 4, aside: 16, rise: 70, pauseMs: 110, swellMs: 180, fadeMs: 620 };

/** What the hammer brings out of a city: a figure, its motion and its scale. */
const effects = {
  lightning: ['Lightning', 1],
  gold: ['Gold', 0.2],
  shield: ['Hit', 0.8],
} as const;
type Effect = keyof typeof effects;

/** Waits over the map, flies to a city and strikes it. */
export class LootHammer {
  private readonly hammer = new SpineSprite(SpineType.OTHER, 'hammer');
  private readonly effects = Object.entries(effects).map(
    ([name, [, scale]]) => new SpineSprite(SpineType.OTHER, name, 0, 0, scale, scale),
  );
  private readonly smoke = new Container();
  private target: UIImage | null = null;
  private arrival = Promise.resolve();

  constructor(private readonly land: Container) {
    // What it covers can be tapped.
    this.hammer.eventMode = 'none';
    // So that one follows on the other without a gap.
    for (const effect of this.effects) void effect.createSpine();
  }

  wait(parent: Container, x: number, y: number): void {
    parent.addChild(this.hammer);
    this.hammer.position.set(x, y);
    void this.hammer.playAction('idle');
  }

  /** From then on it moves with the land. */
  flyTo(hall: UIImage): void {
    const { hammer, land } = this;
    this.target = hall;
    const from = land.toLocal(hammer.position, hammer.parent!);
    land.addChild(hammer);
    hammer.position.copyFrom(from);
    const { x, y } = this.middle;
    this.arrival = new Promise((resolve) => {
      tween(hammer)
        .to({ x, y: y + RAISED.y }, FLIGHT_MS, Ease.cubicInOut)
        .call(resolve);
    });
  }

  /** With the blow the effects begin to play at the city, one after the other. */
  strike(names: Effect[], done: () => void, onBlow?: () => void): void {
    const left = [...names];
    const goOn = App.SceneManager.whileHere(() => {
      const name = left.shift();
      if (name) this.play(name, goOn);
      else done();
    });
    const fall = App.SceneManager.whileHere(() => {
      const { x, y } = this.middle;
      tween(this.hammer)
        .to({ x: x + RAISED.x }, RAISE_MS, Ease.sineInOut)
        .to({ x: x - REACH.x, y: y - REACH.y }, FALL_MS, Ease.cubicIn);
      const hit = App.SceneManager.whileHere(() => {
        this.shake();
        if (names[0] === 'lightning') this.char();
        onBlow?.();
        void this.hammer.playAction('Back', 1);
        goOn();
      });
      void this.hammer.playAction('Hit', 1, hit);
    });
    void this.arrival.then(fall);
  }

  clear(): void {
    stopTweens(this.hammer);
    if (this.target) this.target.color = 'white';
    this.smoke.removeFromParent();
    for (const figure of [this.hammer, ...this.effects]) figure.reclaim();
  }

  private play(name: Effect, goOn: () => void): void {
    const effect = this.effects.find(({ spineId }) => spineId === name)!;
    effect.position.copyFrom(this.middle);
    this.land.addChild(effect);
    void effect.playAction(effects[name][0], 1, () => {
      effect.reclaim();
      goOn();
    });
  }

  private shake(): void {
    const hall = this.target!;
    hall.origin.set(hall.width / 2, hall.height);
    tween(hall).to({ scaleY: 0.7 }, 60).to({ scaleY: 1 }, 400, Ease.bounceOut);
  }

  private char(): void {
    const { middle } = this;
    const { afterMs, puffs, aside, rise, pauseMs, swellMs, fadeMs } = SMOKE;
    this.target!.color = CHARRED;
    App.ShockUtils.shock(App.ShockUtils.SPRITE, this.target, 5);
    this.land.addChild(this.smoke);
    for (let index = 0; index < puffs; index++) {
      const puff = this.smoke.addChild(Object.assign(new UIImage(), { src: 'smoke', alpha: 0, touchable: false }));
      puff.setAnchor(0.5);
      puff.position.set(middle.x + (index % 2 ? aside : -aside), middle.y);
      puff.scale.set(0.4);
      tween(puff)
        .wait(afterMs + index * pauseMs)
        .to({ alpha: 0.9, scale: 0.8, y: middle.y - rise / 3 }, swellMs)
        .to({ alpha: 0, scale: 1.4, y: middle.y - rise }, fadeMs)
        .call(() => puff.destroy());
    }
  }

  private get middle(): PointData {
    const { width, height } = this.target!;
    return this.land.toLocal({ x: width / 2, y: height / 2 }, this.target!);
  }
}
