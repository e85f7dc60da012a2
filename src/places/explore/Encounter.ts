import type { BaseCombatView } from '#battle/BaseCombatView';
import { anyFrom, chance } from '#battle/effects/chance';
import { leapUp } from '#battle/effects/leapUp';
import { IN_SIGHT } from '#battle/Posts';
import { BattlePos } from '#consts/BattlePos';
import { stage } from '#engine/Stage';
import { tween } from '#engine/tween';
import type { JoinerInfo } from '#model/JoinerInfo';
import { Charge } from '#places/explore/Charge';
import { toNumber } from '#rules/toNumber';

/** The fight lets somebody act so often. */
const TURN_MS = 100;
/** Nobody waits longer for whoever comes slowly. */
const PATIENCE_MS = 5000;
/** So long before the first blow the team stops. */
const FACES_MS = 500;
const LEAST_MS = 600;
/** Monsters run in for so long. They stop so long before the first blow, each at its own moment. */
const RUSH_MS = 900;
const STOPS_EARLY_MS = [60, 320];
const BAR_MS = 60;
/** One of them is upon the team so long before it. */
const CHARGE_EARLY_MS = 40;
/** Whoever takes the place of one that has fallen hurries. */
const FURTHER_MS = [600, 750];
/** Of all waves, so many lie in wait. */
const AMBUSHES = 0.4;
/** Whoever has lain in wait leaps up and down until the first blow, each in his own time. */
const HOP = { up: 22, upMs: 100, staysMs: 0, downMs: 110 };
const HOPS = { earlyMs: [300, 420], everyMs: 220, times: 2 };

/**
 * The next monsters meet the team at the moment of the first blow, however long they take for the fight: until then it
 * runs, and nobody stands there idly.
 */
export class Encounter {
  private readonly charge: Charge;

  constructor(private readonly battle: BaseCombatView) {
    this.charge = new Charge(battle);
  }

  /** All of a wave have set out for the fight, which begins now. Gives when the team stops. */
  begin(): number {
    const { ranks, steps } = this.battle;
    const blowMs = this.untilFirstBlow();
    const stopsMs = Math.max(LEAST_MS, blowMs - FACES_MS);
    const comers = ranks.of(BattlePos.RIGHT).filter((joiner) => steps.isWalking(joiner));
    const isAmbush = chance() < AMBUSHES;
    const charger = Math.floor(chance() * comers.length);
    for (const [i, joiner] of comers.entries()) {
      const waits = isAmbush && this.lieInWait(joiner, stopsMs);
      if (!waits) {
        const ms = Math.max(LEAST_MS, blowMs - anyFrom(STOPS_EARLY_MS[0], STOPS_EARLY_MS[1]));
        this.rush(joiner, ms);
        this.showLifeAfter(joiner, ms);
      }
      if (i === charger) this.charge.begin(joiner, blowMs - CHARGE_EARLY_MS);
      else if (waits) this.threaten(joiner, blowMs - anyFrom(HOPS.earlyMs[0], HOPS.earlyMs[1]));
    }
    return stopsMs;
  }

  /** In the midst of the fight another one comes. */
  join(joiner: JoinerInfo): void {
    this.rush(joiner, anyFrom(FURTHER_MS[0], FURTHER_MS[1]));
  }

  /** Whoever comes flying is higher than his bar. */
  private showLifeAfter({ hpBar }: JoinerInfo, ms: number): void {
    if (!hpBar) return;
    hpBar.alpha = 0;
    this.battle.time.after(ms, () => hpBar.destroyed || tween(hpBar).to({ alpha: 1 }, BAR_MS));
  }

  private rush(joiner: JoinerInfo, ms: number): void {
    joiner.run();
    this.battle.steps.retime(joiner, Math.max(0, ms - RUSH_MS), ms);
    // For the fight it may still be on its way.
    this.battle.time.after(ms, () => joiner.spine?.ske?.skel.playing === 'Run' && joiner.spine.settle());
  }

  /** It stands where the team will stop, and comes into sight with the land. False if there is no time for that. */
  private lieInWait(joiner: JoinerInfo, stopsMs: number): boolean {
    const { steps, scenery } = this.battle;
    const { landscape } = scenery;
    if (!landscape?.isMoving) return false;
    const start = stopsMs - (steps.seenOf(joiner).x - steps.goalOf(joiner).x) / landscape.pace;
    if (start < 0) return false;
    joiner.idle();
    steps.retime(joiner, start, stopsMs);
    return true;
  }

  private threaten(joiner: JoinerInfo, ms: number): void {
    for (let i = 0; i < HOPS.times; i++)
      this.battle.time.after(ms + i * HOPS.everyMs, () => joiner.spine && leapUp(joiner.spine, HOP));
  }

  /** The team strikes as soon as the first enemy is there for the fight, and a skill is ready. */
  private untilFirstBlow(): number {
    const { battle } = this;
    const { ranks, steps } = battle;
    const comes = ranks.of(BattlePos.RIGHT).map((joiner) => steps.untilPast(joiner, stage.width - IN_SIGHT));
    const ready = ranks
      .aliveOf(BattlePos.LEFT)
      .flatMap((joiner) => joiner.skills.map(({ cd }) => battle.getAttackCooldown(joiner, toNumber(cd))));
    const ms = Math.max(Math.min(...comes), Math.min(...ready));
    return Math.min(PATIENCE_MS, TURN_MS * Math.ceil(ms / TURN_MS));
  }
}
