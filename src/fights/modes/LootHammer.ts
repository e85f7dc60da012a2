import type { Container, PointData } from 'pixi.js';
import { SpineType } from '#consts/SpineType';
import { rehearse } from '#engine/rehearse';
import { Ease, stopTweens, tween } from '#engine/tween';
import { APPROACH_MS } from '#fights/modes/LootMap';
import { App } from '#framework/App';
import { SpineSprite } from '#model/SpineSprite';

const SIZE = 1.3;
/** How far from the end of its handle the blow falls. */
const REACH = { x: 103 * SIZE, y: -18 * SIZE };
const FALL_MS = 440;
/** Where a shield stops it, as seen from the city. */
const STOP = { x: -70, y: -110 };

/** What plays at a city with the blow: figures with their motions and scales. */
const effects = {
  lightning: ['Lightning', 1.8],
  gold: ['Gold', 0.4],
  shield: ['Hit', 1],
} as const;
type Effect = keyof typeof effects;

/** Waits over the map, flies to a city and strikes it. */
export class LootHammer {
  private readonly hammer = new SpineSprite(SpineType.OTHER, 'hammer');
  private readonly effects = Object.entries(effects).map(
    ([name, [, scale]]) => new SpineSprite(SpineType.OTHER, name, 0, 0, scale, scale),
  );
  private place: PointData = { x: 0, y: 0 };
  private arrival = Promise.resolve();

  constructor(private readonly layer: Container) {
    layer.addChild(this.hammer);
    // What it covers can be tapped.
    this.hammer.eventMode = 'none';
    for (const name of Object.keys(effects)) void prepare(name);
  }

  wait(x: number, y: number): void {
    this.hammer.position.set(x, y);
    this.hammer.scale.set(SIZE);
    void this.hammer.playAction('idle');
  }

  flyTo(place: PointData): void {
    this.place = place;
    const end = { x: place.x - REACH.x, y: place.y - REACH.y };
    this.arrival = new Promise((resolve) => {
      tween(this.hammer).to(end, APPROACH_MS, Ease.cubicInOut).call(resolve);
    });
  }

  /** With the blow the effects play at the city. The hammer sticks there, unless a shield throws it back. */
  strike(names: Effect[], onBlow: () => void): void {
    const { hammer } = this;
    const isStopped = names.includes('shield');
    const hit = App.SceneManager.whileHere(() => {
      onBlow();
      for (const name of names) this.play(name);
      this.layer.addChild(hammer);
      void hammer.playAction(isStopped ? 'Bounce' : 'Back', 1, () => hammer.reclaim());
    });
    const fall = App.SceneManager.whileHere(() => {
      if (isStopped) tween(hammer).to({ x: hammer.x + STOP.x, y: hammer.y + STOP.y }, FALL_MS, Ease.sineInOut);
      void hammer.playAction('Strike', 1, hit);
    });
    void this.arrival.then(fall);
  }

  clear(): void {
    stopTweens(this.hammer);
    for (const figure of [this.hammer, ...this.effects]) figure.reclaim();
  }

  private play(name: Effect): void {
    const effect = this.effects.find(({ spineId }) => spineId === name)!;
    effect.position.copyFrom(this.place);
    this.layer.addChild(effect);
    void effect.playAction(effects[name][0], 1, () => effect.reclaim());
  }
}

/** The graphics chip has its pictures before the blow. */
async function prepare(name: string): Promise<void> {
  const figure = new SpineSprite(SpineType.OTHER, name);
  if (await figure.createSpine()) await rehearse(() => figure);
}
