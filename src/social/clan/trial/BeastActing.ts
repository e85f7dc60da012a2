import type { Graphics, PointData } from 'pixi.js';
import type { BaseArenaView } from '#battle/BaseArenaView';
import { setAblaze } from '#battle/effects/blaze';
import { chance } from '#battle/effects/chance';
import { boneOnField } from '#battle/effects/figurePoints';
import { partOnField } from '#battle/effects/giants';
import { showRing } from '#battle/effects/ring';
import { calm, showWrath } from '#battle/effects/wrath';
import type { Moment } from '#battle/FightTime';
import { App } from '#framework/App';
import { McObject } from '#model/McObject';
import type { SpineSprite } from '#model/SpineSprite';
import { answer, stillMsOf } from '#social/clan/trial/answer';
import { showCracks } from '#social/clan/trial/cracks';
import { drive, type Throw } from '#social/clan/trial/drive';
import { type Wound, woundOf } from '#social/clan/trial/Exchange';
import { breakHorn, hornOf } from '#social/clan/trial/horn';
import { markOf } from '#social/clan/trial/markOf';
import { type Mark, showMark } from '#social/clan/trial/marks';
import { nearnessOf } from '#social/clan/trial/posts';

/** It leaps into the field so high. */
const LEAPS: Throw = { back: 0, up: 90, turn: 0.1, ms: 330, staysMs: 260 };
const SLAMS = { stones: 14, cracks: 210 };
/** After its paws have come down: it has struck at the leader, missed him, and roars. */
const COMES_ROARING_MS = 1500;
/** Until it has drawn in the air for its roar, and until it has roared. */
export const ROARS_MS = 600;
const ROARED_MS = 1100;
const DUST = { count: 12, size: 2 };
/** How large the wave is that its roar sends over the ground, and the one around the leader. */
const [ROAR, GATHERS] = [4.2, 2.6];
/** When it loses an antler: how large the mark is there, how slowly it reels, and what splinters. */
const AT_HORN = 0.6;
const REELS = { ms: 700, pace: 0.35 };
const SPLINTERS = { count: 14, size: 1.6 };
/** When it gets angry it rears up first, and behind its mane it blazes as its paws come down. */
const REARS = { ms: 620, embers: 18, stones: 12 };
const ROARS_AFTER_MS = 420;
export const RAGED_MS = REARS.ms + ROARS_AFTER_MS + ROARED_MS;
/** What rises around the leader before the last stand. */
const GATHERED = { count: 16, size: 1.3, height: 40 };
/** How far its roar drives him back. */
const BLOWN: Throw = { back: 44, up: 0, turn: -0.16, ms: 260, staysMs: 380 };
/**
 * What a blow of the leader's does to it: so far it is driven back, and so much flies off. A heavy one makes it rear up,
 * which takes its back out of the picture: it comes forward for that.
 */
const WOUNDS = {
  light: { motion: 'Flinch', size: 130, locks: 3, thrown: { back: 4, up: 0, turn: 0, ms: 60, staysMs: 60 } },
  heavy: { motion: 'Hit', size: 185, locks: 9, thrown: { back: -14, up: 0, turn: 0, ms: 70, staysMs: 260 } },
  hurled: { motion: 'Hit', size: 205, locks: 14, thrown: { back: 6, up: 44, turn: 0.05, ms: 150, staysMs: 420 } },
  felled: { motion: 'Felled', size: 255, locks: 20, thrown: { back: 16, up: 0, turn: 0, ms: 300, staysMs: 700 } },
};
/** Of the greatest heavy blow. */
const NEARLY = 0.6;
/** From the blow until it lies, and until it stands again. */
const [FALLS_MS, FELLED_MS] = [420, 1500];
/** So long after such a blow the leader is glad of it. */
const GLAD_AFTER_MS = 560;
const CLIP_FADES_MS = 90;
/**
 * What a heavy one leaves is behind its body, and shows around it: so much larger, and so far behind it in the order of
 * drawing. Only a small one is before it, where it was struck.
 */
const [AROUND, DEPTH, BEFORE] = [1.25, 0.0005, 0.5];
/** Each of them is seen to be stronger by such a share than the one before, up to so many. */
const GROWTH = { each: 0.02, most: 15 };
const LOCKS = { size: 1.1, height: 150 };
/** Its mane burns once it is angry: a spark in such a time, over so much of its length. */
const BURNING = { ms: 60, from: -60, to: 240, high: 1.2, size: 1.4 };

/** What brings more than all before fells it, and what brings nearly as much hurls it back. */
const heavyWay = (rank: number) => (rank > 1 ? 'felled' : rank > NEARLY ? 'hurled' : 'heavy');

/** How the beast is seen to suffer although nothing can hurt it, and to grow angry. */
export class BeastActing {
  private wounds = 0;
  private burning: Moment | null = null;
  private wrath: Graphics | null = null;

  constructor(private readonly battle: BaseArenaView) {}

  clear(): void {
    this.wounds = 0;
    this.battle.time.cancel(this.burning);
    this.burning = null;
    if (this.wrath && !this.wrath.destroyed) calm(this.wrath);
    this.wrath = null;
  }

  /** It is seen to leap for so long. */
  leap(beast: SpineSprite | null): void {
    if (beast) drive(beast, LEAPS, 1);
  }

  /** It is there, and the leader gets ready. */
  arrive(beast: SpineSprite | null, leader: SpineSprite | null): void {
    this.land(beast);
    const { time, rounds } = this.battle;
    time.after(COMES_ROARING_MS, () => rounds.isRunning || this.roar(beast, leader));
    time.after(COMES_ROARING_MS + ROARED_MS, () => leader?.ske && !leader.isStriking && this.gather(leader));
  }

  /** Both paws come down. */
  land(beast: SpineSprite | null): void {
    if (!beast?.ske) return;
    const { scenery, _battleSprite } = this.battle;
    beast.strike('Attack', 0);
    showCracks(_battleSprite, beast, SLAMS.cracks);
    shakeGround(this.battle, beast);
    scenery.dust?.throw('stones', SLAMS.stones, beast, { size: DUST.size });
    App.ShockUtils.shock(App.ShockUtils.MAP, scenery.landscape?.shaken, 3);
    App.SoundManager.playEffect('boom');
  }

  /** The ground shakes with it, and whoever stands before it braces himself. */
  roar(spine: SpineSprite | null, leader?: SpineSprite | null): void {
    if (!spine?.ske) return;
    const { time, scenery, _battleSprite } = this.battle;
    spine.strike('Skill1', ROARS_MS);
    time.after(ROARS_MS, () => {
      if (spine.parent !== _battleSprite) return;
      shakeGround(this.battle, spine);
      App.ShockUtils.shock(App.ShockUtils.MAP, scenery.landscape?.shaken, 2);
      if (leader && !this.battle._isEnd) drive(leader, BLOWN, -1);
    });
  }

  /** What has reached it there. Gives how long it can't answer. */
  suffer({ hit, isHeavy, rank }: Wound, breaksHorn: boolean): number {
    const { time, scenery, spotlight, _battleSprite } = this.battle;
    const { spine } = hit.target;
    if (!spine?.ske) return 0;
    const way = !isHeavy ? 'light' : breaksHorn ? 'heavy' : heavyWay(rank);
    const { motion, size, locks, thrown } = WOUNDS[way];
    const at = breaksHorn ? hornOf(spine) : woundOf(spine, hit.skill);
    const mark = markOf(hit);
    if (isHeavy) {
      // What has struck it no longer hides its pain.
      for (const parent of [spine, _battleSprite]) McObject.fadeAll(parent, CLIP_FADES_MS);
      spotlight?.show(hit);
      if (way !== 'heavy' && hit.actor.spine) spotlight?.cross(hit.actor.spine, spine);
    }
    App.SoundManager.playEffect('attacked');
    spine.strike(motion, 0);
    spine.ske.skel.hold(stillMsOf(mark));
    drive(spine, thrown, 1);
    answer(spine, mark);
    const grown = nearnessOf(this.battle, spine) * (1 + GROWTH.each * Math.min(GROWTH.most, this.wounds++));
    if (mark === 'fire') setAblaze(spine, scenery.scraps, isHeavy ? 'behind' : 'small');
    else if (breaksHorn) showMark(_battleSprite, mark, at, AT_HORN * size, spine.label);
    else {
      // Ice grows out of the ground.
      const foot = mark === 'ice' ? { x: at.x, y: spine.y } : at;
      showMark(_battleSprite, mark, foot, (isHeavy ? BEFORE : 1) * grown * size, spine.label);
      if (isHeavy) this.surround(spine, mark, grown * size);
    }
    scenery.scraps?.throw('mane', locks, { x: at.x, y: spine.y }, { ...LOCKS, height: spine.y - at.y });
    if (isHeavy) scenery.dust?.throw('dust', DUST.count / 2, spine, { side: 1, size: DUST.size });
    if (breaksHorn) this.loseHorn(spine, at);
    if (way !== 'felled') return 0;
    time.after(FALLS_MS, () => this.battle._isEnd || spine.parent !== _battleSprite || shakeGround(this.battle, spine));
    time.after(GLAD_AFTER_MS, () => this.battle._isEnd || rejoice(hit.actor.spine));
    return FELLED_MS;
  }

  /** The same is behind its body, and shows around it. */
  private surround(spine: SpineSprite, mark: Mark, size: number): void {
    const back = partOnField(spine, 'back');
    showMark(this.battle._battleSprite, mark, back, AROUND * size, spine.label, spine.zIndex - DEPTH);
  }

  /** It takes its time to feel that. */
  private loseHorn(spine: SpineSprite, at: PointData): void {
    const { scenery } = this.battle;
    spine.ske?.skel.hold(REELS.ms, REELS.pace);
    scenery.scraps?.throw('glints', SPLINTERS.count, { x: at.x, y: spine.y }, { ...SPLINTERS, height: spine.y - at.y });
    App.SoundManager.playEffect('boom');
    breakHorn(spine);
  }

  /** From now on it stands low, with glaring eyes. */
  wake(beast: SpineSprite | null): void {
    if (!beast) return;
    beast.rest = 'Rage';
    this.roar(beast);
  }

  /** From now on it burns with anger. Its roar drives back whoever stands before it. */
  rage(beast: SpineSprite | null, leader: SpineSprite | null): void {
    if (!beast?.ske) return;
    const { time } = this.battle;
    const later = (ms: number, run: () => void) => time.after(ms, () => this.battle._isEnd || run());
    beast.strike('Attack', REARS.ms);
    later(REARS.ms, () => this.blaze(beast));
    later(REARS.ms + ROARS_AFTER_MS, () => this.roar(beast, leader));
  }

  private blaze(beast: SpineSprite): void {
    const { time, scenery, _battleSprite } = this.battle;
    if (!beast.ske || beast.parent !== _battleSprite) return;
    const mane = boneOnField(beast, beast.ske.skel.bonePosition('mane'));
    setAblaze(beast, scenery.scraps, 'behind');
    showRing(_battleSprite, beast, ROAR);
    scenery.scraps?.throw('embers', REARS.embers, beast, { size: 2, height: beast.y - mane.y });
    scenery.dust?.throw('stones', REARS.stones, beast, { size: DUST.size });
    App.ShockUtils.shock(App.ShockUtils.MAP, scenery.landscape?.shaken, 2);
    App.SoundManager.playEffect('boom');
    beast.rest = 'Rage';
    this.wrath = showWrath(beast);
    this.burning = time.every(BURNING.ms, () => this.burn(beast));
  }

  /** Both gather all that they have left, and nobody else is in the light. */
  challenge(beast: SpineSprite | null, leader: SpineSprite | null): void {
    if (!beast?.ske || !leader?.ske) return;
    this.battle.spotlight?.introduce(leader, beast);
    this.gather(leader);
    this.roar(beast);
  }

  private gather(leader: SpineSprite): void {
    const { scenery, _battleSprite } = this.battle;
    leader.playOnce('Fierce');
    showRing(_battleSprite, leader, GATHERS);
    scenery.scraps?.throw('glints', GATHERED.count, leader, GATHERED);
  }

  private burn(spine: SpineSprite): void {
    if (!spine.ske) return;
    const { x, y } = boneOnField(spine, spine.ske.skel.bonePosition('mane'));
    const at = { x: x + BURNING.from + (BURNING.to - BURNING.from) * chance(), y: spine.y };
    this.battle.scenery.scraps?.throw('embers', 1, at, { size: BURNING.size, height: (spine.y - y) * BURNING.high });
  }
}

function rejoice(leader: SpineSprite | null): void {
  // He still stands as he has struck.
  leader?.ske?.skel.hold(0);
  leader?.playOnce('Joy');
}

/** A wave runs over the ground from where it stands, and dust flies up. */
export function shakeGround({ scenery, _battleSprite }: BaseArenaView, beast: SpineSprite): void {
  showRing(_battleSprite, beast, ROAR);
  scenery.dust?.throw('dust', DUST.count, beast, { size: DUST.size });
}
