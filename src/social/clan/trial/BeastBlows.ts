import type { PointData } from 'pixi.js';
import type { BaseArenaView } from '#battle/BaseArenaView';
import { BodyText } from '#battle/effects/BodyText';
import { EffeUtils } from '#battle/effects/EffeUtils';
import { heightOf } from '#battle/effects/figurePoints';
import { showRing } from '#battle/effects/ring';
import { showHit, showLoss } from '#battle/looks/showHit';
import { pendingHp } from '#battle/pendingHp';
import { App } from '#framework/App';
import { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SpineSprite } from '#model/SpineSprite';
import { answer } from '#social/clan/trial/answer';
import { showCracks } from '#social/clan/trial/cracks';
import { drive, type Throw } from '#social/clan/trial/drive';
import { leapAside } from '#social/clan/trial/leap';
import { type Mark, showMark } from '#social/clan/trial/marks';
import { pounce } from '#social/clan/trial/posts';

interface Way {
  motion: string;
  /**
   * What it leaves on whoever it reaches, so large and so high, and so far back where it has thrown him; nothing where one
   * sees the paws lie on him.
   */
  mark?: { kind: Mark; size: number; up: number; back?: number };
  thrown: Throw;
  /** What it does to him, and how long that lasts. */
  pain: { motion: string; ms: number; pace: number };
}

/**
 * How it strikes, in turn: with both paws, with one, with fire. Each has its mark, in shares of his height, and throws him
 * in its own way.
 */
const WAYS: Way[] = [
  {
    motion: 'Stomp',
    thrown: { back: 10, up: -14, turn: -0.12, ms: 60, staysMs: 300 },
    pain: { motion: 'Weary', ms: 0, pace: 1 },
  },
  {
    motion: 'Swipe',
    mark: { kind: 'claws', size: 0.42, up: 0.46, back: 0.2 },
    thrown: { back: 16, up: 22, turn: -0.17, ms: 90, staysMs: 240 },
    pain: { motion: 'Hit', ms: 620, pace: 0.45 },
  },
  {
    motion: 'Breath',
    // It stands on the ground.
    mark: { kind: 'fire', size: 0.48, up: 0.24 },
    thrown: { back: 12, up: 0, turn: -0.05, ms: 240, staysMs: 220 },
    pain: { motion: 'Hit', ms: 800, pace: 0.36 },
  },
];
const BURNS = { sparks: 9, size: 2.4 };
/** So long it stands still with its blow, and so long its paws lie on whoever is below. */
const [STILL_MS, PRESSES_MS] = [100, 260];
/** Its paws come down before him so long before they reach him. */
const OVER_MS = 60;
/** How large the wave is that its paws send over the ground. */
const SLAM = 2.6;
/** How far the ground breaks to each side. */
const BROKEN = 170;
const DUST = { count: 12, size: 2 };
const STONES = { count: 9, size: 1.3 };
/** Of a life: what the leader loses by a blow that is seen looks like no less. */
const LEAST_LOSS = 0.2;
/** So long before it lands, what the last one has taken is gone: each has a number of its own. */
const CLEARS_MS = 140;
/** It comes so much nearer to kill. */
const LEAPS: Throw = { back: -58, up: 0, turn: -0.05, ms: 50, staysMs: 520 };
/** So far before the post its blow comes down when he has leapt back. */
const MISSES = 34;
/** With each hour, as a share of the first ones. */
const GROWTH = 0.08;
/** Where the word stands over him. */
const OVERHEAD = { level: 1.12, out: 0 };

/** How the beast is seen to strike. */
export class BeastBlows {
  private count = 0;
  /** Its next blow with both paws is its greatest. */
  private isGreat = false;
  /** How much larger its blows look than the first ones. */
  private might = 1;

  constructor(private readonly battle: BaseArenaView) {}

  clear(): void {
    this.count = 0;
    this.isGreat = false;
    this.might = 1;
  }

  /** From now on its blows look mightier. */
  grow(): void {
    this.might += GROWTH;
  }

  /** It strikes next with both paws, and with all its might. */
  gather(): void {
    this.count = 0;
    this.isGreat = true;
  }

  /** It draws back, and after the time its blow costs the leader so much; nothing when he evades it. */
  strike(felt: ActRst, loss: number, ms: number): void {
    const { time, steps, spotlight } = this.battle;
    const { actor, target, skill, rst } = felt;
    const way = WAYS[this.count++ % WAYS.length];
    actor.spine?.strike(way.motion, ms);
    pounce(this.battle, actor, target, ms);
    if (!loss) leapAside(this.battle, target, ms);
    else if (!way.mark) this.reachOver(actor, target, ms);
    time.after(ms - CLEARS_MS, () => target.spine && BodyText.leave(target.spine));
    time.after(ms, () => {
      const [by, on] = [actor.spine, target.spine];
      if (this.battle._isEnd || !pendingHp(target) || !by?.ske || !on?.ske) return;
      // Its paws are down before both stand still for a moment.
      by.ske.skel.catchUp();
      const post = steps.seenOf(target);
      this.leave(way, loss ? post : { x: post.x + MISSES, y: post.y }, on);
      if (!loss) {
        EffeUtils.showDodge(on, OVERHEAD);
        return;
      }
      // What it takes is seen below, with all that came before.
      showHit(new ActRst(actor, target, skill, { ...rst!, atk: 0 }));
      showLoss(target, loss, Math.max(LEAST_LOSS, loss / target.maxHp));
      App.SoundManager.playEffect('attacked');
      if (!way.mark && this.isGreat) this.isGreat = !spotlight?.show(felt);
      this.throwBack(on, by, way);
    });
  }

  /** Before the fight begins: a blow that nobody has to fear, since it meets nobody. */
  feint(beast: JoinerInfo, leader: JoinerInfo, ms: number): void {
    this.strike(new ActRst(beast, leader, null), 0, ms);
    this.count = 0;
  }

  /** The fight gives no warning of the blow that kills the leader: one sees it land, whatever the beast was doing. */
  kill({ actor: { spine: beast }, target: { spine: struck } }: ActRst): void {
    const [, swipe] = WAYS;
    if (!beast?.ske || !struck?.ske) return;
    beast.ske.skel.hold(0);
    beast.strike(swipe.motion, 0);
    drive(beast, LEAPS, 1);
    this.leave(swipe, struck, struck);
  }

  /** For a moment its paws are before him on whom they come down. */
  private reachOver({ spine: beast }: JoinerInfo, { spine: struck }: JoinerInfo, ms: number): void {
    const { time } = this.battle;
    if (!beast || !struck) return;
    const { zIndex } = beast;
    time.after(ms - OVER_MS, () => {
      beast.zIndex = struck.zIndex + 1;
    });
    time.after(ms + PRESSES_MS, () => {
      beast.zIndex = zIndex;
    });
  }

  /** What its blow leaves where it comes down, also when nobody is there any more. */
  private leave({ mark }: Way, post: PointData, struck: SpineSprite): void {
    const { scenery, _battleSprite } = this.battle;
    if (!mark) {
      this.slam(post);
      return;
    }
    const { kind, size, up, back = 0 } = mark;
    const tall = heightOf(struck) * struck.scale.y;
    const { might } = this;
    if (kind === 'fire') scenery.dust?.throw('embers', Math.round(might * BURNS.sparks), post, { size: BURNS.size });
    // Whatever stands on the ground grows upwards.
    const at = { x: post.x - back * tall, y: post.y - up * tall * (kind === 'fire' ? might : 1) };
    showMark(_battleSprite, kind, at, might * size * tall, struck.label);
  }

  /** Both paws come down there: the ground shakes. */
  private slam(at: PointData): void {
    const { scenery, _battleSprite } = this.battle;
    showCracks(_battleSprite, at, this.might * BROKEN);
    showRing(_battleSprite, at, this.might * SLAM);
    // Away from whoever is struck, or behind him: his face is to be seen.
    scenery.scraps?.throw('dust', DUST.count, at, { side: 1, size: DUST.size });
    scenery.dust?.throw('stones', Math.round(this.might * STONES.count), at, { size: STONES.size });
    App.ShockUtils.shock(App.ShockUtils.MAP, scenery.landscape?.shaken, 2);
    App.SoundManager.playEffect('boom');
  }

  private throwBack(struck: SpineSprite, beast: SpineSprite, { mark, thrown, pain }: Way): void {
    const { skel } = struck.ske!;
    struck.strike(skel.findAnimation(pain.motion) ? pain.motion : 'Hit', 0);
    // Only the beast stands still for a moment, unless it spits fire: his pain shows at once.
    if (mark?.kind !== 'fire') beast.ske?.skel.hold(STILL_MS);
    skel.hold(pain.ms, pain.pace);
    drive(struck, thrown, -1);
    answer(struck, mark?.kind ?? 'fist');
  }
}
