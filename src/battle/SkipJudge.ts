import type { BaseCombatView } from '#battle/BaseCombatView';
import { pendingHp } from '#battle/pendingHp';
import { isAlive } from '#battle/Ranks';
import { BattlePos } from '#consts/BattlePos';
import { platform } from '#engine/platform';
import type { JoinerInfo } from '#model/JoinerInfo';

/** How the fight stood at a moment. */
interface Snapshot {
  time: number;
  /** What each side still has to lose before it has lost. */
  leftHp: number;
  rightHp: number;
  /** Power, weighted by health. */
  leftScore: number;
  rightScore: number;
}

const WINDOW_MS = 15000;
const LEAST_AGE_MS = 5000;
/** Whoever loses less a second doesn't get on. */
const LEAST_RATE = 0.01;
/** Seconds that count as the same time. */
const TIE = 0.5;

/** Says who would win a duel that the player doesn't want to watch to its end. */
export class SkipJudge {
  /** The oldest first. */
  private history: Snapshot[] = [];

  constructor(private readonly battle: BaseCombatView) {}

  reset(): void {
    this.history = [];
  }

  record(): void {
    const snapshot = this.snapshot();
    this.history.push(snapshot);
    this.history = this.history.filter(({ time }) => time >= snapshot.time - 2 * WINDOW_MS);
  }

  /** One side will have lost as soon as it feels what has reached it. */
  get isDecided(): boolean {
    const { leftHp, rightHp } = this.snapshot();
    return !leftHp || !rightHp;
  }

  /** From how fast both sides have lost life lately; when that says nothing, from how strong they are. */
  get leftWins(): boolean {
    const now = this.snapshot();
    if (!now.rightHp) return true;
    if (!now.leftHp) return false;
    const past = this.pastOf(now);
    if (!past) return this.leftIsStronger(now);
    const seconds = Math.max(0.001, (now.time - past.time) / 1000);
    const timeLeft = (side: 'leftHp' | 'rightHp') => {
      const rate = (past[side] - now[side]) / seconds;
      return rate > LEAST_RATE ? now[side] / rate : Number.POSITIVE_INFINITY;
    };
    const [left, right] = [timeLeft('leftHp'), timeLeft('rightHp')];
    if (Math.min(left, right) === Number.POSITIVE_INFINITY) return this.leftIsStronger(now);
    const { _timeUpNoAutoLose, _duration } = this.battle;
    if (!_timeUpNoAutoLose && right > Math.max(0, _duration)) return false;
    return Math.abs(left - right) <= TIE ? this.leftIsStronger(now) : left > right;
  }

  /** The oldest within the window, else the youngest before it. */
  private pastOf({ time }: Snapshot): Snapshot | undefined {
    const age = (one: Snapshot) => time - one.time;
    return (
      this.history.find((one) => age(one) >= LEAST_AGE_MS && age(one) <= WINDOW_MS) ??
      this.history.filter((one) => age(one) > WINDOW_MS).at(-1)
    );
  }

  private leftIsStronger({ leftScore, rightScore }: Snapshot): boolean {
    const { _leftTotal, _rightTotal } = this.battle;
    return leftScore === rightScore ? _leftTotal >= _rightTotal : leftScore > rightScore;
  }

  private snapshot(): Snapshot {
    const { ranks, _endOnlyWhenAllDead } = this.battle;
    const [left, right] = [ranks.of(BattlePos.LEFT), ranks.of(BattlePos.RIGHT)];
    const leader = ranks.aliveLeftLeader;
    return {
      time: platform.now(),
      leftHp: _endOnlyWhenAllDead ? hpOf(left) : hpOf(leader ? [leader] : []),
      rightHp: hpOf(right),
      leftScore: scoreOf(left),
      rightScore: scoreOf(right),
    };
  }
}

function hpOf(joiners: JoinerInfo[]): number {
  return Math.ceil(joiners.reduce((sum, joiner) => sum + pendingHp(joiner), 0));
}

function scoreOf(joiners: JoinerInfo[]): number {
  const scores = joiners.filter(isAlive).map((joiner) => {
    const share = Math.min(1, pendingHp(joiner) / Math.max(1, joiner.maxHp));
    return joiner.total * share;
  });
  return scores.reduce((sum, score) => sum + score, 0);
}
