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

/** How it strikes, in turn: with both paws, with one, with fire. */
const WAYS = ['Attack', 'Swipe', 'Breath'];
/** Until a blow falls that has begun. */
const FALLS_MS = { Attack: 400, Skill1: 600 };
/** Of its height: where its paws come down, and where its mane is. */
const [PAWS, MANE] = [0.36, 0.55];
/** Of its height, seen from its feet. */
const MOUTH = { before: 0.46, up: 0.44 };
const FIRE = { gusts: 5, each: 4, gapMs: 50, size: 1.3 };
const DUST = { count: 12, size: 2 };
/** How large the wave is that its roar and its paws send over the ground. */
const [ROAR, SLAM] = [4.2, 2.6];
const STONES = { count: 9, size: 1.3 };
/** When it lies down, and what that sets free. */
const DOWN_MS = 560;
const GOLD = { places: 5, each: 9, size: 1.5, height: 330 };
const LEAVES = { count: 18, size: 1.1 };
/** How far a slam throws, on the screen. */
const THROWN = { back: 48, up: 34, turn: -0.34, ms: 90, staysMs: 120, returnMs: 380 };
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
    stopTweens(this);
    this.strikes = this.fallsAt = this.restsUntil = this.usual = 0;
  }

  /** The ground shakes with it. */
  roar(spine: SpineSprite | null): void {
    if (!spine?.ske) return;
    const { time, scenery, _battleSprite } = this.battle;
    spine.strike('Skill1', FALLS_MS.Skill1);
    time.after(FALLS_MS.Skill1, () => {
      if (spine.parent !== _battleSprite) return;
      showRing(_battleSprite, spine, ROAR);
      scenery.dust?.throw('dust', DUST.count, spine, { size: DUST.size });
      App.ShockUtils.shock(App.ShockUtils.MAP, scenery.landscape?.shaken, 2);
    });
  }

  /** It has raised its paws, and perhaps they come down already. */
  strike({ actor, target }: ActRst, isDown: boolean): void {
    const { time } = this.battle;
    const { spine } = actor;
    const swingMs = spine?.ske?.skel.playing === 'Skill1' ? FALLS_MS.Skill1 : FALLS_MS.Attack;
    const ms = isDown ? 0 : swingMs;
    this.fallsAt = time.now + ms;
    if (!spine?.ske) return;
    const way = isDown ? 'Attack' : WAYS[this.strikes++ % WAYS.length];
    if (way !== 'Attack') spine.strike(way, ms);
    if (way === 'Breath') time.after(ms, () => this.breathe(spine));
    if (way !== 'Attack') return;
    const isHit = target.acts.at(-1)?.rst?.buff !== BuffType.DODGE;
    time.after(ms, () => this.slam(spine, isHit ? target.spine : null));
  }

  /** What has reached it. Gives whether the blow is a heavy one. */
  suffer(hit: ActRst, damage: number): boolean {
    const { time, spotlight, scenery } = this.battle;
    const { actor, target } = hit;
    const { spine } = target;
    const { usual } = this;
    this.usual += (damage - usual) / (usual ? MEMORY : 1);
    if (!spine?.ske) return false;
    const isFree = time.now >= Math.max(this.restsUntil, this.fallsAt);
    const waited = (time.now - this.restsUntil) / 1000;
    const heavy = usual * Math.max(HEAVY.least, HEAVY.most - HEAVY.perSecond * waited);
    if (!isFree || damage < heavy || !spotlight?.show(hit)) {
      showImpact(spine, actor.spine, damage < usual ? 'scratch' : 'felt', 0);
      return false;
    }
    this.restsUntil = time.now + REST_MS;
    showImpact(spine, actor.spine, 'heavy', 1);
    spine.strike('Hit', 0);
    this.drive(spine, DRIVEN.back, 0, 0, DRIVEN);
    const size = spine.scale.y;
    const height = heightOf(spine) * size;
    const mane = { x: spine.x - (MANE * height) / 3, y: spine.y };
    scenery.scraps?.throw('mane', LEAVES.count, mane, { size: LEAVES.size, height: MANE * height });
    scenery.dust?.throw('dust', DUST.count / 2, spine, { side: 1, size: DUST.size });
    return true;
  }

  /** Its anger grows. In the end it can hardly wait. */
  grow(spine: SpineSprite | null, isRaging: boolean): void {
    if (spine && isRaging) spine.rest = 'Rage';
    this.fallsAt = this.battle.time.now + FALLS_MS.Skill1;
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

  /** Fire comes out of its mouth, in gusts. */
  private breathe(beast: SpineSprite): void {
    const { scenery, time } = this.battle;
    const height = heightOf(beast) * beast.scale.y;
    const at = { x: beast.x - MOUTH.before * height, y: beast.y };
    for (let i = 0; i < FIRE.gusts; i++) {
      time.after(i * FIRE.gapMs, () => {
        scenery.scraps?.throw('breath', FIRE.each, at, { side: -1, size: FIRE.size, height: MOUTH.up * height });
      });
    }
  }

  /** Both paws come down: the ground shakes, and whoever is struck flies back. */
  private slam(beast: SpineSprite, struck: SpineSprite | null): void {
    if (!beast.ske) return;
    const { scenery } = this.battle;
    const at = { x: beast.x - PAWS * heightOf(beast) * beast.scale.y, y: beast.y + 6 };
    if (beast.parent) showRing(beast.parent, at, SLAM);
    scenery.scraps?.throw('dust', DUST.count, at, { size: DUST.size });
    scenery.scraps?.throw('stones', STONES.count, at, { size: STONES.size });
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
      beast.strike('Skill1', FALLS_MS.Skill1);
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
