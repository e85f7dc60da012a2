import type { Graphics, PointData } from 'pixi.js';
import type { BaseArenaView } from '#battle/BaseArenaView';
import { chance } from '#battle/effects/chance';
import { EffeUtils } from '#battle/effects/EffeUtils';
import { boneOnField, heightOf } from '#battle/effects/figurePoints';
import { showImpact } from '#battle/effects/impact';
import { showRing } from '#battle/effects/ring';
import { calm, showWrath } from '#battle/effects/wrath';
import type { Moment } from '#battle/FightTime';
import { showHit, showLoss } from '#battle/showHit';
import { DESIGN_WIDTH } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import { ActRst } from '#model/ActRst';
import { McObject } from '#model/McObject';
import type { SpineSprite } from '#model/SpineSprite';
import { showBurst } from '#social/clan/trial/burst';
import { showClaws } from '#social/clan/trial/claws';
import { type Wound, woundOf } from '#social/clan/trial/Exchange';
import { breakHorn } from '#social/clan/trial/horn';
import { leapAside } from '#social/clan/trial/leap';

/** How it strikes, in turn: with both paws, with one, with fire. */
const WAYS = ['Attack', 'Swipe', 'Breath'] as const;
/** Until it has drawn in the air for its roar, and until it has roared. */
const ROARS_MS = 600;
export const ROARED_MS = 1100;
const BURNS = { sparks: 9, size: 2.4 };
/** Of the height of whoever it reaches: where its claws rip, and how long the cuts are. */
const CLAWS = { up: 0.42, size: 1 };
/** Of a life: what the leader loses by a blow that is seen looks like no less. */
const LEAST_LOSS = 0.2;
/** Of the leader's height: where he is struck. */
const CONTACT = { up: 0.45, aside: 0.16, size: 0.8 };
const [BLOOD, LIGHT] = [0xff7a48, 0xffca6a];
const DUST = { count: 12, size: 2 };
/** How large the wave is that its roar and its paws send over the ground. */
const [ROAR, SLAM] = [4.2, 2.6];
const STONES = { count: 9, size: 1.3 };
/** When it lies down, and what that sets free. */
const DOWN_MS = 560;
const GOLD = { places: 5, each: 9, size: 1.5, height: 330 };
/** In the end it makes room for whoever has stood before it; the larger it is, the more. */
const AWAY = { x: 92, ms: 620 };
const LAST_STAR = 420;
/** How far its blows throw, on the screen. */
const THROWN = { back: 14, up: 34, turn: 0.08, ms: 90, staysMs: 140, returnMs: 360 };
/** What a blow of the leader's does to it: so far it is driven back, and so much flies off. */
const WOUNDS = {
  light: { motion: 'Flinch', back: 4, ms: 60, staysMs: 60, returnMs: 380, star: 150, locks: 3 },
  heavy: { motion: 'Hit', back: 20, ms: 70, staysMs: 170, returnMs: 620, star: 210, locks: 9 },
};
const STILL_MS = 90;
const CLIP_FADES_MS = 90;
/** Each of them is seen to be stronger by such a share than the one before, up to so many. */
const GROWTH = { each: 0.02, most: 25 };
const LOCKS = { size: 1.1, height: 150 };
/** Its mane burns once it is angry: a spark in such a time, over so much of its length. */
const BURNING = { ms: 60, from: -60, to: 240, high: 1.2, size: 1.4 };

/** How the beast is seen to strike, and to suffer although nothing can hurt it. */
export class BeastActing {
  private strikes = 0;
  private wounds = 0;
  private burning: Moment | null = null;
  private wrath: Graphics | null = null;

  constructor(private readonly battle: BaseArenaView) {}

  clear(): void {
    this.strikes = this.wounds = 0;
    this.battle.time.cancel(this.burning);
    this.burning = null;
    if (this.wrath && !this.wrath.destroyed) calm(this.wrath);
    this.wrath = null;
  }

  /** The ground shakes with it. */
  roar(spine: SpineSprite | null): void {
    if (!spine?.ske) return;
    const { time, scenery, _battleSprite } = this.battle;
    spine.strike('Skill1', ROARS_MS);
    time.after(ROARS_MS, () => {
      if (spine.parent !== _battleSprite) return;
      showRing(_battleSprite, spine, ROAR);
      scenery.dust?.throw('dust', DUST.count, spine, { size: DUST.size });
      App.ShockUtils.shock(App.ShockUtils.MAP, scenery.landscape?.shaken, 2);
    });
  }

  /** It draws back, and after the time its blow costs the leader so much; nothing when he evades it. */
  strike(felt: ActRst, loss: number, ms: number): void {
    const { time, steps } = this.battle;
    const { actor, target, skill, rst } = felt;
    const way = WAYS[this.strikes++ % WAYS.length];
    actor.spine?.strike(way, ms);
    if (!loss) leapAside(this.battle, target, ms);
    time.after(ms, () => {
      const [by, on] = [actor.spine, target.spine];
      if (this.battle._isEnd || !by?.ske || !on?.ske) return;
      // Its paws are down before both stand still for a moment.
      by.ske.skel.catchUp();
      const post = steps.seenOf(target);
      if (way === 'Attack') this.slam(post);
      else if (way === 'Swipe') this.rip(by, post, heightOf(on) * on.scale.y);
      else this.battle.scenery.dust?.throw('embers', BURNS.sparks, post, { size: BURNS.size });
      if (!loss) {
        EffeUtils.showDodge(on);
        return;
      }
      // What it takes is seen below, with all that came before.
      showHit(new ActRst(actor, target, skill, { ...rst!, atk: 0 }));
      showLoss(target, loss, Math.max(LEAST_LOSS, loss / target.maxHp));
      App.SoundManager.playEffect('attacked');
      this.throwBack(on, by);
    });
  }

  /** What has reached it there. */
  suffer({ hit, isHeavy }: Wound, at: PointData): void {
    const { scenery, spotlight, _battleSprite } = this.battle;
    const { spine } = hit.target;
    if (!spine?.ske) return;
    const { motion, back, star, locks, ...times } = WOUNDS[isHeavy ? 'heavy' : 'light'];
    if (isHeavy) {
      // What has struck it no longer hides its pain.
      for (const parent of [spine, _battleSprite]) McObject.fadeAll(parent, CLIP_FADES_MS);
      spotlight?.show(hit);
    }
    App.SoundManager.playEffect('attacked');
    spine.strike(motion, 0);
    spine.ske.skel.hold(STILL_MS);
    this.drive(spine, back, 0, 0, times);
    this.burst(spine, at, star * (1 + GROWTH.each * Math.min(GROWTH.most, this.wounds++)));
    scenery.scraps?.throw('mane', locks, { x: at.x, y: spine.y }, { ...LOCKS, height: spine.y - at.y });
    if (isHeavy) scenery.dust?.throw('dust', DUST.count / 2, spine, { side: 1, size: DUST.size });
  }

  /** Light where a blow lands, also when all else is dark. */
  private burst({ label }: SpineSprite, at: PointData, size: number): void {
    showBurst(this.battle._battleSprite, at, size, LIGHT, label);
  }

  /** A blow has broken one of its antlers, and from now on it burns with anger. */
  enrage(spine: SpineSprite | null): void {
    if (!spine?.ske) return;
    const { time } = this.battle;
    breakHorn(spine);
    spine.rest = 'Rage';
    this.wrath = showWrath(spine);
    this.burning = time.every(BURNING.ms, () => this.burn(spine));
  }

  private burn(spine: SpineSprite): void {
    if (!spine.ske) return;
    const { x, y } = boneOnField(spine, spine.ske.skel.bonePosition('mane'));
    const at = { x: x + BURNING.from + (BURNING.to - BURNING.from) * chance(), y: spine.y };
    this.battle.scenery.scraps?.throw('embers', 1, at, { size: BURNING.size, height: (spine.y - y) * BURNING.high });
  }

  /** Dust rises where it lies, and gold rains on both. */
  private honour(beast: SpineSprite): void {
    const { scenery, _battleSprite } = this.battle;
    if (beast.parent !== _battleSprite) return;
    showRing(_battleSprite, beast, ROAR);
    scenery.dust?.throw('dust', DUST.count, beast, { size: DUST.size });
    for (let i = 0; i < GOLD.places; i++) {
      const at = { x: ((i + 0.5) * DESIGN_WIDTH) / GOLD.places, y: beast.y };
      scenery.scraps?.throw('glints', GOLD.each, at, { size: GOLD.size, height: GOLD.height });
    }
  }

  /** Its claws rip whoever is there. */
  private rip({ parent }: SpineSprite, { x, y }: PointData, tall: number): void {
    if (parent) showClaws(parent, { x, y: y - CLAWS.up * tall }, CLAWS.size * tall);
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

  private throwBack(struck: SpineSprite, beast: SpineSprite): void {
    struck.strike('Hit', 0);
    const tall = heightOf(struck) * struck.scale.y;
    const at = { x: struck.x + CONTACT.aside * tall, y: struck.y - CONTACT.up * tall };
    showBurst(this.battle._battleSprite, at, CONTACT.size * tall, BLOOD, struck.label);
    showImpact(struck, beast, 'heavy', 1);
    // Only the beast stands still for a moment: his pain shows at once.
    struck.ske?.skel.hold(0);
    this.drive(struck, -THROWN.back, -THROWN.up, THROWN.turn, THROWN);
  }

  /** The figure's post stays where it is. */
  private drive(
    { ske, scale }: SpineSprite,
    x: number,
    y: number,
    rotation: number,
    { ms, staysMs, returnMs }: { ms: number; staysMs: number; returnMs: number },
  ): void {
    const { skel } = ske!;
    stopTweens(skel);
    tween(skel)
      .to({ x: x / scale.y, y: y / scale.y, rotation }, ms, Ease.cubicOut)
      .to({ y: 0 }, staysMs, Ease.sineIn)
      .to({ x: 0, rotation: 0 }, returnMs, Ease.cubicInOut);
  }

  /** It bows to whoever has stood before it, lies down when all is reached, and roars over whom it has beaten. */
  end(beast: SpineSprite | null, { isStanding, isFull }: { isStanding: boolean; isFull: boolean }): void {
    this.clear();
    if (!beast?.ske) return;
    if (!isStanding) {
      beast.rest = 'idle';
      beast.strike('Skill1', ROARS_MS);
      return;
    }
    const { skel } = beast.ske;
    skel.hold(0);
    stopTweens(skel);
    tween(skel).to({ x: AWAY.x, y: 0, rotation: 0 }, AWAY.ms, Ease.cubicOut);
    this.burst(beast, woundOf(beast), LAST_STAR);
    if (isFull) void beast.playAction('Dead', 1);
    else {
      beast.rest = 'Bowed';
      void beast.playAction('Bow', 1, () => beast.settle());
    }
    this.battle.time.after(DOWN_MS, () => this.honour(beast));
  }
}
