import type { BaseCombatView } from '#battle/BaseCombatView';
import { BattlePos } from '#consts/BattlePos';
import { LangResService } from '#framework/LangResService';
import { BattleSoundLimiter } from '#framework/sound/BattleSoundLimiter';
import type { CharRecord } from '#model/CharRecord';
import { JoinerInfo } from '#model/JoinerInfo';
import type { CombatConfig } from '#rules/CombatBuffUtils';
import { DebuffV2Utils } from '#rules/DebuffV2Utils';

const PATIENCE_MS = 4000;

/** Begins and ends the fights of a battle, one for each wave. */
export class Rounds {
  /** A fight is on, perhaps paused. */
  isRunning = false;
  /** What is asked of a battle that has been left comes too late. */
  private isOpen = false;

  constructor(private readonly battle: BaseCombatView) {}

  open(): void {
    this.isOpen = true;
  }

  /**
   * Waits until the combatants have their figures, though not for long: who is late appears in the midst of the fight.
   * Gives false when the battle has been left meanwhile.
   */
  async gather(combatants: Promise<unknown>): Promise<boolean> {
    const { battle } = this;
    const opening = battle._combatLayerToken;
    await new Promise<void>((done) => {
      const patience = battle.time.after(PATIENCE_MS, done);
      void combatants.then(() => {
        battle.time.cancel(patience);
        done();
      });
    });
    return opening === battle._combatLayerToken;
  }

  start(): void {
    const { battle } = this;
    if (!this.isOpen) return;
    DebuffV2Utils.setRuntimeConfig(LangResService.getGameObjs('combat_buff') as CombatConfig);
    const joiners = [...battle._joiners.values()];
    // All apply their hits at the same moments, which count from here: so a fight doesn't depend on its loading.
    for (const joiner of joiners) joiner.clearHitIntervalId();
    for (const joiner of joiners) {
      joiner.start();
      joiner._debuffV2AppliedActions = {};
    }
    this.isRunning = true;
    battle.actions.reset();
    battle.sources.build();
    battle.sources.start();
    battle.clock.start();
    battle.skillAct();
    battle.skillBar.startPending();
  }

  /** Everybody rests; who suffers from dizziness recovers. */
  stop(): void {
    const { battle } = this;
    for (const joiner of battle._joiners.values()) {
      battle.steps.halt(joiner);
      // A swing goes on to its end, and then to rest.
      if (!joiner.spine?.isStriking) joiner.idle();
      battle.ailments.stopDizziness(joiner);
    }
    battle.sources.stop();
    battle.clock.stop();
  }

  /** After a win or a loss. The combatants stay. */
  end(): void {
    const { battle } = this;
    this.isRunning = false;
    battle.pausing.reset();
    battle.actions.stop();
    battle.clock.stop();
    battle._duration = battle._battleDuration;
    battle._isEnd = true;
    battle._rightRefreshed = false;
    battle.march.cancel();
    battle._targets.clear();
    battle.actions.reset();
    battle.clearAllSkillCmpStatus();
    battle.stopLeaderAutoAtk();
    battle.stopJoinerAutoAtk();
  }

  async next(monsters: CharRecord[]): Promise<void> {
    const { battle } = this;
    if (!this.isOpen) return;
    battle._isEnd = false;
    battle._rightTotal = 0;
    battle.clock.show();
    if (!(await this.gather(battle.createRight(monsters)))) return;
    battle.refreshTargetOp();
    // Those without a target come as well, unless the mode lets them wait.
    for (const joiner of battle.ranks.of(BattlePos.RIGHT))
      if (!battle.steps.isWalking(joiner)) battle.rightMove(joiner);
    battle.startJoinerAutoAtk();
    battle.refreshDc();
    battle.startRefreshDc();
  }

  /** Before an opening. */
  reset(): void {
    const { battle } = this;
    this.clear();
    Object.assign(battle, { _rightRefreshed: false, _defeatEnemy: 0, _duration: battle._battleDuration });
    BattleSoundLimiter.ins.setBattleMode(true);
  }

  clear(): void {
    const { battle } = this;
    battle._combatLayerToken++;
    this.isOpen = this.isRunning = false;
    battle.pausing.reset();
    battle.march.cancel();
    battle.sources.stop();
    battle.actions.stop();
    battle.actions.reset();
    battle.clock.stop();
    battle.stopLeaderAutoAtk();
    battle.skillBar.clear();
    battle.entry.reset();
    for (const joiner of battle._joiners.values()) {
      battle.steps.leave(joiner);
      joiner.reclaim();
    }
    JoinerInfo.flushPendingReclaims();
    battle.time.clear();
    battle.finale.clear();
    battle.deaths.clear();
    battle.posts.clear();
    battle.dashes.clear();
    battle.rescues.clear();
    battle._joiners.clear();
    battle._targets.clear();
    battle._parnters = [];
    battle._leader = null;
    Object.assign(battle, { _isEnd: false, _leftTotal: 0, _rightTotal: 0 });
    battle.hits._exp = 0;
    battle.outcome.reset();
    battle.spotlight?.clear();
    battle.effectOrder.clear();
    DebuffV2Utils.resetRuntimeConfig();
    battle.scenery.clear();
  }

  close(): void {
    BattleSoundLimiter.ins.setBattleMode(false);
    this.battle.hud?.close();
    this.battle.clearData();
    this.battle.scenery.removeLayers();
  }
}
