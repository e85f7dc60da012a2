import type { BaseCombatView } from '#battle/BaseCombatView';
import type { Skeleton } from '#engine/skeleton/Skeleton';
import { pauseTweens } from '#engine/tween';
import type { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';

/** Holds a battle where it is. Poison and dizziness run on, and so do hits that have landed. */
export class BattlePause {
  /** Hits that came meanwhile. */
  private hits: ActRst[] = [];
  /** Lets each part move again. */
  private held: (() => void)[] = [];
  /** By figure: who dies meanwhile has lost his. */
  private readonly timeScales = new Map<Skeleton, number>();

  constructor(private readonly battle: BaseCombatView) {}

  pause(): void {
    const { battle } = this;
    if (battle.time.isPaused) return;
    battle.time.pause();
    this.held = this.movingParts.map(pauseTweens);
    for (const joiner of battle._joiners.values()) this.freeze(joiner);
  }

  resume(): number {
    const { battle } = this;
    if (!battle.time.isPaused) return 0;
    const paused = battle.time.resume();
    for (const goOn of this.held) goOn();
    for (const [skel, scale] of this.timeScales) skel.timeScale = scale;
    this.timeScales.clear();
    for (const joiner of battle._joiners.values()) {
      if (joiner._dizzyExpireAt) joiner._dizzyExpireAt += paused;
      if (joiner._poisonExpireAt) joiner._poisonExpireAt += paused;
    }
    const { hits } = this;
    this.hits = [];
    for (const hit of hits) battle.touched(hit);
    return paused;
  }

  hold(hit: ActRst): void {
    this.hits.push(hit);
  }

  /** What begins to move in a pause waits for its end. */
  holdTweens(part: unknown): void {
    if (this.battle.time.isPaused) this.held.push(pauseTweens(part));
  }

  /** Goes on without what was held back. */
  reset(): void {
    this.hits = [];
    this.resume();
  }

  private freeze(joiner: JoinerInfo): void {
    const skel = joiner.spine?.ske?.skel;
    // Whoever waits between two fights goes on breathing.
    if (!skel || (skel.playing === 'Idle' && !this.battle.rounds.isRunning)) return;
    this.timeScales.set(skel, skel.timeScale);
    skel.timeScale = 0;
  }

  private get movingParts(): unknown[] {
    const { gameObjcetLayer, gameBackEffectLayer, gameEffectLayer, skillBar } = this.battle;
    return [gameObjcetLayer, gameBackEffectLayer, gameEffectLayer, ...skillBar.masks].filter(Boolean);
  }
}
