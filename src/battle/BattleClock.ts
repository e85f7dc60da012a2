/*
 * Counts a fight down second by second and derives from the time gone how much stronger attacks
 * become. The seconds left are kept in the view, the factor here. Each beat calls the view's
 * refreshCostTime, which a mode may replace and which leads back to tick; at zero the left side
 * loses.
 */
import type { BaseCombatView } from '#battle/BaseCombatView';
import type { Moment } from '#battle/FightTime';
import { App } from '#framework/App';
import { UIText } from '#ui/UIText';

/** The seconds that are left, and how much harder everybody strikes the fewer they are. */
export class BattleClock {
  /** What every attack is multiplied by. */
  _atkRampMul = 1;
  private ticking: Moment | null = null;

  constructor(private readonly battle: BaseCombatView) {}

  start(): void {
    const { battle } = this;
    // A second start would otherwise leave the earlier timer running beside the new one.
    this.stop();
    battle._duration = battle._battleDuration;
    this._atkRampMul = 1;
    this.show();
    this.ticking = battle.time.every(1000, () => battle.refreshCostTime());
  }

  stop(): void {
    this.battle.time.cancel(this.ticking);
    this.ticking = null;
  }

  tick(): void {
    const { battle } = this;
    if (battle._isBattlePaused) return;
    battle._duration--;
    this.show();
    battle.updateAtkRampByTime();
    if (battle._duration <= 0) this.runOut();
  }

  /** The player's leader falls. */
  runOut(): void {
    const { _leader } = this.battle;
    this.stop();
    if (_leader) {
      _leader.hp = 0;
      _leader.showHp();
      void _leader.spine?.playAction('Dead', 1);
    }
    this.battle.leftFail();
  }

  updateRamp(): void {
    const { _battleDuration, _duration, _atkRampStartSec, _atkRampIncPctPerSec, _atkRampCapPct } = this.battle;
    // With 120 seconds, a start at 20 and 20 percent a second, 30 seconds gone make 10 over and a
    // factor of 3; from 40 on the cap of 400 holds it at 5.
    const over = Math.max(0, _battleDuration - _duration) - _atkRampStartSec;
    this._atkRampMul = over > 0 ? 1 + Math.min(_atkRampCapPct, over * _atkRampIncPctPerSec) / 100 : 1;
  }

  show(): void {
    const text = this.battle.getRootUI()?.find('cmpCostTime.txtTime', UIText);
    if (text) text.text = App.DateUtils.getFormatBySecond(Math.max(0, this.battle._duration), 3);
  }
}
