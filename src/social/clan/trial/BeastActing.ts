import type { BaseArenaView } from '#battle/BaseArenaView';
import { heightOf } from '#battle/effects/figurePoints';
import { showImpact } from '#battle/effects/impact';
import { showRing } from '#battle/effects/ring';
import { BuffType } from '#consts/BuffType';
import { DESIGN_WIDTH } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import type { ActRst } from '#model/ActRst';
import type { SpineSprite } from '#model/SpineSprite';
import { showFireJet } from '#social/clan/trial/FireJet';

/** How it strikes, in turn: with both paws, with one, with fire. */
const WAYS = ['Attack', 'Swipe', 'Breath'];
/** Until it has drawn in the air for its roar. */
const ROARS_MS = 600;
/** Of its height, before its feet: where its paws come down. */
const PAWS = 0.25;
/** Of its height, below the bone that moves its whiskers. */
const MOUTH = 0.06;
/** Of the height of whoever it reaches: his robe catches fire, never his face. */
const BURNS = { up: 0.26, sparks: 9, size: 2.4 };
const DUST = { count: 12, size: 2 };
/** How large the wave is that its roar and its paws send over the ground. */
const [ROAR, SLAM] = [4.2, 2.6];
const STONES = { count: 9, size: 1.3 };
/** When it lies down, and what that sets free. */
const DOWN_MS = 560;
const GOLD = { places: 5, each: 9, size: 1.5, height: 330 };
/** How far a slam throws, on the screen. */
const THROWN = { back: 24, up: 16, turn: -0.1, ms: 90, staysMs: 140, returnMs: 360 };
/** So far a heavy blow drives it back. */
const DRIVEN = { back: 40, ms: 70, staysMs: 170, returnMs: 620 };

/** Blows are many: only one in such a time is felt, and one that counts so much more than most. The longer none does, the less. */
const REST_MS = 2800;
const HEAVY = { most: 2.2, least: 1.2, perSecond: 0.5 };
/** Of how many blows the usual one is the mean. */
const MEMORY = 8;

/** How the beast is seen to strike, and to suffer although nothing can hurt it. */
export class BeastActing {
  private strikes = 0;
  private fallsAt = 0;
  private restsUntil = 0;
  private usual = 0;

  constructor(private readonly battle: BaseArenaView) {}

  clear(): void {
    this.strikes = this.fallsAt = this.restsUntil = this.usual = 0;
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

  /** It has raised its paws, and they come down after the time. */
  strike({ actor, target }: ActRst, ms: number): void {
    const { time } = this.battle;
    const { spine } = actor;
    this.fallsAt = time.now + ms;
    if (!spine?.ske) return;
    const struck = target.acts.at(-1)?.rst?.buff === BuffType.DODGE ? null : target.spine;
    const way = this.chooseWay(ms, struck);
    if (way !== 'Attack') spine.strike(way, ms);
    time.after(ms, () => {
      if (this.battle._isEnd) return;
      if (way === 'Attack') this.slam(spine, struck);
      else if (way === 'Breath' && struck) this.breathe(spine, struck);
    });
  }

  /** There is no fire that doesn't burn, and no time for another way once its paws come down. */
  private chooseWay(ms: number, struck: SpineSprite | null): string {
    if (!ms) return 'Attack';
    const way = WAYS[this.strikes++ % WAYS.length];
    return way === 'Breath' && !struck ? 'Swipe' : way;
  }

  /** What has reached it, with an effect that is seen. Gives whether the blow is a heavy one. */
  suffer(hit: ActRst, damage: number, isSeen: boolean): boolean {
    const { time, spotlight, scenery } = this.battle;
    const { actor, target } = hit;
    const { spine } = target;
    const { usual } = this;
    this.usual += (damage - usual) / (usual ? MEMORY : 1);
    if (!spine?.ske) return false;
    const isFree = isSeen && time.now >= Math.max(this.restsUntil, this.fallsAt);
    const waited = (time.now - this.restsUntil) / 1000;
    const heavy = usual * Math.max(HEAVY.least, HEAVY.most - HEAVY.perSecond * waited);
    if (!usual || !isFree || damage < heavy || !spotlight?.show(hit)) {
      showImpact(spine, actor.spine, isSeen ? 'felt' : 'scratch', 0);
      return false;
    }
    this.restsUntil = time.now + REST_MS;
    showImpact(spine, actor.spine, 'heavy', 1);
    spine.strike('Hit', 0);
    this.drive(spine, DRIVEN.back, 0, 0, DRIVEN);
    scenery.dust?.throw('dust', DUST.count / 2, spine, { side: 1, size: DUST.size });
    return true;
  }

  /** Its anger grows. In the end it can hardly wait. */
  grow(spine: SpineSprite | null, isRaging: boolean): void {
    if (spine && isRaging) spine.rest = 'Rage';
    this.fallsAt = this.battle.time.now + ROARS_MS;
    this.roar(spine);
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

  /** Fire shoots out of its mouth, behind whoever it reaches, so that he is still to be seen. */
  private breathe(beast: SpineSprite, struck: SpineSprite): void {
    const { parent, ske } = beast;
    if (!parent || !ske || !struck.ske) return;
    const { skel } = ske;
    skel.catchUp();
    const { x, y } = skel.bonePosition('whiskers') ?? { x: 0, y: 0 };
    const size = beast.scale.y;
    const mouth = {
      x: beast.x + (skel.x + x * skel.scale.x) * size,
      y: beast.y + (skel.y - y * skel.scale.y + MOUTH * heightOf(beast)) * size,
    };
    const feet = { x: struck.x, y: struck.y - BURNS.up * heightOf(struck) * struck.scale.y };
    showFireJet(parent, mouth, feet, struck.zIndex - 0.001);
    this.battle.scenery.scraps?.throw('embers', BURNS.sparks, struck, { size: BURNS.size });
  }

  /** Both paws come down: the ground shakes, and whoever is struck flies back. */
  private slam(beast: SpineSprite, struck: SpineSprite | null): void {
    if (!beast.ske) return;
    const { scenery } = this.battle;
    const at = { x: beast.x - PAWS * heightOf(beast) * beast.scale.y, y: beast.y + 6 };
    if (beast.parent) showRing(beast.parent, at, SLAM);
    // Away from whoever is struck, or behind him: his face is to be seen.
    scenery.scraps?.throw('dust', DUST.count, at, { side: 1, size: DUST.size });
    scenery.dust?.throw('stones', STONES.count, at, { size: STONES.size });
    App.ShockUtils.shock(App.ShockUtils.MAP, scenery.landscape?.shaken, 2);
    App.SoundManager.playEffect('boom');
    if (!struck?.ske) return;
    showImpact(struck, beast, 'heavy', 1);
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
    if (!beast?.ske) return;
    if (!isStanding) {
      beast.rest = 'idle';
      beast.strike('Skill1', ROARS_MS);
      return;
    }
    if (isFull) void beast.playAction('Dead', 1);
    else {
      beast.rest = 'Bowed';
      void beast.playAction('Bow', 1, () => beast.settle());
    }
    this.battle.time.after(DOWN_MS, () => this.honour(beast));
  }
}
