import type { PointData } from 'pixi.js';
import type { BaseArenaView } from '#battle/BaseArenaView';
import { EffeUtils } from '#battle/effects/EffeUtils';
import { heightOf } from '#battle/effects/figurePoints';
import { showImpact } from '#battle/effects/impact';
import { showRing } from '#battle/effects/ring';
import { showHit, showLoss } from '#battle/showHit';
import { App } from '#framework/App';
import { ActRst } from '#model/ActRst';
import type { SpineSprite } from '#model/SpineSprite';
import { answer } from '#social/clan/trial/answer';
import { drive, type Throw } from '#social/clan/trial/drive';
import { leapAside } from '#social/clan/trial/leap';
import { type Mark, showMark } from '#social/clan/trial/marks';

interface Way {
  motion: string;
  mark: Mark;
  size: number;
  up: number;
  thrown: Throw;
  /** What it does to him, and how long that lasts. */
  pain: { motion: string; ms: number; pace: number };
}

/**
 * How it strikes, in turn: with both paws, with one, with fire. Each has its mark, so large and so high on whoever it
 * reaches, as shares of his height, and throws him in its own way.
 */
const WAYS: Way[] = [
  {
    motion: 'Attack',
    mark: 'fist',
    size: 0.36,
    up: 0.5,
    thrown: { back: 6, up: 58, turn: 0.06, ms: 110, staysMs: 170 },
    pain: { motion: 'Weary', ms: 0, pace: 1 },
  },
  {
    motion: 'Swipe',
    mark: 'claws',
    size: 0.42,
    up: 0.46,
    thrown: { back: 16, up: 22, turn: -0.17, ms: 90, staysMs: 240 },
    pain: { motion: 'Hit', ms: 620, pace: 0.45 },
  },
  {
    motion: 'Breath',
    mark: 'fire',
    size: 0.44,
    up: 0.36,
    thrown: { back: 12, up: 0, turn: -0.05, ms: 240, staysMs: 220 },
    pain: { motion: 'Hit', ms: 800, pace: 0.36 },
  },
];
const BURNS = { sparks: 9, size: 2.4 };
/** How large the wave is that its paws send over the ground. */
const SLAM = 2.6;
const DUST = { count: 12, size: 2 };
const STONES = { count: 9, size: 1.3 };
/** Of a life: what the leader loses by a blow that is seen looks like no less. */
const LEAST_LOSS = 0.2;
/** Where the word stands over him. */
const OVERHEAD = { level: 1.12, out: 0 };

/** How the beast is seen to strike. */
export class BeastBlows {
  private count = 0;

  constructor(private readonly battle: BaseArenaView) {}

  clear(): void {
    this.count = 0;
  }

  /** It draws back, and after the time its blow costs the leader so much; nothing when he evades it. */
  strike(felt: ActRst, loss: number, ms: number): void {
    const { time, steps, spotlight } = this.battle;
    const { actor, target, skill, rst } = felt;
    const way = WAYS[this.count++ % WAYS.length];
    actor.spine?.strike(way.motion, ms);
    if (!loss) leapAside(this.battle, target, ms);
    time.after(ms, () => {
      const [by, on] = [actor.spine, target.spine];
      if (this.battle._isEnd || !by?.ske || !on?.ske) return;
      // Its paws are down before both stand still for a moment.
      by.ske.skel.catchUp();
      this.leave(way, steps.seenOf(target), on, loss > 0);
      if (!loss) {
        EffeUtils.showDodge(on, OVERHEAD);
        return;
      }
      // What it takes is seen below, with all that came before.
      showHit(new ActRst(actor, target, skill, { ...rst!, atk: 0 }));
      showLoss(target, loss, Math.max(LEAST_LOSS, loss / target.maxHp));
      App.SoundManager.playEffect('attacked');
      if (way.mark === 'fist') spotlight?.show(felt);
      this.throwBack(on, by, way);
    });
  }

  /** What its blow leaves where it comes down, also when nobody is there any more. */
  private leave({ mark, size, up }: Way, post: PointData, struck: SpineSprite, isHit: boolean): void {
    const { scenery, _battleSprite } = this.battle;
    const tall = heightOf(struck) * struck.scale.y;
    if (mark === 'fist') this.slam(post);
    if (mark === 'fire') scenery.dust?.throw('embers', BURNS.sparks, post, { size: BURNS.size });
    // Paws that hit nobody only shake the ground.
    if (!isHit && mark === 'fist') return;
    showMark(_battleSprite, mark, { x: post.x, y: post.y - up * tall }, size * tall, struck.label);
  }

  /** Both paws come down there: the ground shakes. */
  private slam(at: PointData): void {
    const { scenery, _battleSprite } = this.battle;
    showRing(_battleSprite, at, SLAM);
    // Away from whoever is struck, or behind him: his face is to be seen.
    scenery.scraps?.throw('dust', DUST.count, at, { side: 1, size: DUST.size });
    scenery.dust?.throw('stones', STONES.count, at, { size: STONES.size });
    App.ShockUtils.shock(App.ShockUtils.MAP, scenery.landscape?.shaken, 2);
    App.SoundManager.playEffect('boom');
  }

  private throwBack(struck: SpineSprite, beast: SpineSprite, { mark, thrown, pain }: Way): void {
    const { skel } = struck.ske!;
    struck.strike(skel.findAnimation(pain.motion) ? pain.motion : 'Hit', 0);
    // Fire doesn't hit: it burns.
    if (mark !== 'fire') showImpact(struck, beast, 'heavy', 1);
    // Only the beast stands still for a moment: his pain shows at once.
    skel.hold(pain.ms, pain.pace);
    drive(struck, thrown, -1);
    answer(struck, mark);
  }
}
