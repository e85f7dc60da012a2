import type { Container, PointData } from 'pixi.js';
import { Scraps } from '#battle/effects/Scraps';
import { SpineType } from '#consts/SpineType';
import { rehearse } from '#engine/rehearse';
import { Ease, stopTweens, tween } from '#engine/tween';
import { FlickeringBolt } from '#fights/modes/FlickeringBolt';
import { APPROACH_MS } from '#fights/modes/LootMap';
import { HOLD_MS, PRESS_MS } from '#fights/modes/StruckCity';
import { App } from '#framework/App';
import { SpineSprite } from '#model/SpineSprite';

const SIZE = 1.3;
/** So far aside it passes the city on its way. */
const BOW = 110;
/** Where its head is, as seen from the end of its handle: when it strikes, and when it is swung back. */
const REACH = { x: 106 * SIZE, y: -30 * SIZE };
const BACK = { x: -120 * SIZE, y: -68 * SIZE };
/** How high over the middle of the city the head meets the roof. */
const ROOF = 108;
/** It then breaks through and sticks there, its handle up: so far it turns, and so its end moves. */
const STUCK = { angle: 42, x: 17, y: -66 };
/** Light gathers in it once it is swung back, high over the land: the sky keeps its force for the blow. */
const CHARGE = { afterMs: 240, scale: 0.8 };
const RAISED = { x: 96, y: -84 };
/** When it begins to fall. */
const BLOW = { afterMs: 440, ms: 160 };
/** It rests where it has come to, then whirls back to whoever has sent it, and is gone before it covers his face. */
const RETURN = { restMs: 330, ms: 560, scale: 0.36, turn: 660, fadeMs: 130 };
/** The sky strikes with it, and sparks fly. */
const SPARKS = { count: 14, tint: 0x9ce8ff };
/** Where a shield stops it, as seen from the roof. */
const STOP = { x: -70, y: -6 };
/** How much higher than the roof its top is. */
const DOME = 24;

/** Waits over the map, flies to a city and strikes it. */
export class LootHammer {
  private readonly hammer = new SpineSprite(SpineType.OTHER, 'hammer');
  private readonly lightning = new SpineSprite(SpineType.OTHER, 'lightning', 0, 0, CHARGE.scale, CHARGE.scale);
  private readonly shield = new SpineSprite(SpineType.OTHER, 'shield');
  private readonly bolt = new FlickeringBolt();
  private readonly sparks = new Scraps(0);
  private place: PointData = { x: 0, y: 0 };
  private arrival = Promise.resolve();

  /** Lightning falls in the sky, behind what the player reads. */
  constructor(
    private readonly layer: Container,
    sky: Container,
  ) {
    sky.addChild(this.bolt);
    layer.addChild(this.hammer, this.sparks);
    // What it covers can be tapped.
    this.hammer.eventMode = 'none';
    for (const { spineId } of [this.lightning, this.shield]) void prepare(spineId);
    void this.lightning.createSpine().then(() => {
      if (this.lightning.ske) this.lightning.ske.skel.shows = (slot) => slot !== 'bolt';
    });
  }

  wait(x: number, y: number): void {
    this.hammer.position.set(x, y);
    this.hammer.scale.set(SIZE);
    void this.hammer.playAction('idle');
  }

  flyTo(place: PointData): void {
    this.place = place;
    const end = { x: place.x - REACH.x, y: place.y - REACH.y - ROOF };
    // It comes from the side, so that the city stays in sight.
    tween(this.hammer)
      .to({ x: end.x - BOW }, APPROACH_MS / 2, Ease.sineOut)
      .to({ x: end.x }, APPROACH_MS / 2, Ease.sineInOut);
    this.arrival = new Promise((resolve) => {
      tween(this.hammer).to({ y: end.y }, APPROACH_MS, Ease.cubicInOut).call(resolve);
    });
  }

  /** It goes through the roof, unless a shield stops it, then flies home. */
  strike(isStopped: boolean, home: PointData, onBlow: () => void): void {
    const { hammer } = this;
    const hit = App.SceneManager.whileHere(() => {
      onBlow();
      this.thunder(isStopped ? ROOF + DOME : ROOF / 2);
      void hammer.playAction(isStopped ? 'Bounce' : 'Back', 1);
      if (isStopped) this.play(this.shield, 'Hit', this.place);
      else
        tween(hammer)
          .wait(HOLD_MS)
          .to({ x: hammer.x + STUCK.x, y: hammer.y + STUCK.y, angle: STUCK.angle }, PRESS_MS, Ease.cubicIn);
      tween(hammer)
        .wait((isStopped ? 0 : HOLD_MS + PRESS_MS) + RETURN.restMs)
        .call(() => this.flyHome(home));
    });
    const swing = App.SceneManager.whileHere(() => {
      const { x, y } = hammer;
      tween(hammer)
        .to({ x: x + RAISED.x, y: y + RAISED.y }, CHARGE.afterMs, Ease.sineOut)
        .wait(BLOW.afterMs - CHARGE.afterMs)
        .to(isStopped ? { x: x + STOP.x, y: y + STOP.y } : { x, y }, BLOW.ms, Ease.cubicIn);
      tween(hammer)
        .wait(CHARGE.afterMs)
        .call(() => this.play(this.lightning, 'Lightning', { x: hammer.x + BACK.x, y: hammer.y + BACK.y }));
      void hammer.playAction('Strike', 1, hit);
    });
    void this.arrival.then(swing);
  }

  clear(): void {
    stopTweens(this.hammer);
    for (const figure of [this.hammer, this.lightning, this.shield]) figure.reclaim();
    for (const effect of [this.bolt, this.sparks]) effect.destroy();
  }

  /** Down to that height over the middle of the city. */
  private thunder(height: number): void {
    const { x, y } = this.place;
    this.bolt.strike({ x, y: 0 }, { x, y: y - height });
    this.sparks.throw('glints', SPARKS.count, this.place, { ...SPARKS, height: ROOF });
  }

  private flyHome({ x, y }: PointData): void {
    const { hammer } = this;
    const { ms, scale, turn, fadeMs } = RETURN;
    tween(hammer)
      .wait(ms - 2 * fadeMs)
      .to({ alpha: 0 }, fadeMs);
    tween(hammer).to({ x }, ms, Ease.sineInOut);
    tween(hammer)
      .to({ y, scale, angle: turn }, ms, Ease.sineIn)
      .call(() => hammer.reclaim());
  }

  private play(effect: SpineSprite, motion: string, place: PointData): void {
    effect.position.copyFrom(place);
    this.layer.addChildAt(effect, 0);
    void effect.playAction(motion, 1, () => effect.reclaim());
  }
}

/** The graphics chip has its pictures before the blow. */
async function prepare(name: string): Promise<void> {
  const figure = new SpineSprite(SpineType.OTHER, name);
  if (await figure.createSpine()) await rehearse(() => figure);
}
