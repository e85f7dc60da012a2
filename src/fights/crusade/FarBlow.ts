import type { BaseCombatView } from '#battle/BaseCombatView';
import { EffeUtils } from '#battle/effects/EffeUtils';
import { heightOf } from '#battle/effects/figurePoints';
import { LEAPS_EARLY_MS, land, leapOver } from '#battle/effects/leapUp';
import { rollMarks } from '#battle/effects/lordMarks';
import { lordMannerOf } from '#battle/looks/lordManners';
import { BattlePos } from '#consts/BattlePos';
import { stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import type { SpineSprite } from '#model/SpineSprite';

/** He draws back for so long. What he sends is beyond the edge after such a time, at this point. */
const [DRAWS_MS, RUNS_MS, OUTSIDE] = [330, 960, -110];
/** Of what he strikes with, how large it is: one sees that all are above it. */
const SIZE = 0.5;
/** So far forward they leap: straight up they would be before whoever runs behind them. */
const AHEAD = { leader: 48, others: 18 };
/** No higher than it takes: above them others run. */
const UP = 46;
/** Whoever runs so far behind the leader's row isn't in its way. */
const ASIDE = 120;

/** The next boss strikes at the running team from afar. It takes no harm: whoever is in its way leaps over what he sends. */
export class FarBlow {
  constructor(private readonly battle: BaseCombatView) {}

  begin(lord: SpineSprite): void {
    lord.playOnce('Attack', 'walk');
    tween(lord, this)
      .wait(DRAWS_MS)
      .call(() => this.send(lord));
  }

  private send(lord: SpineSprite): void {
    const { ranks, scenery, steps, _battleSprite: field } = this.battle;
    const leader = ranks.aliveLeftLeader;
    if (!leader?.spine || !lord.parent) return;
    const from = { x: lord.x - field.x, y: lord.y - field.y };
    const below = steps.seenOf(leader);
    const to = { x: OUTSIDE, y: below.y };
    const tall = heightOf(leader.spine) * leader.spine.scale.y;
    const mark = lordMannerOf(lord.spineId).sends;
    rollMarks(field, mark, [from, below, to], SIZE * tall, RUNS_MS);
    App.SoundManager.playEffect('attack');
    App.ShockUtils.shock(App.ShockUtils.MAP, scenery.landscape?.shaken, 1);
    for (const joiner of ranks.aliveOf(BattlePos.LEFT)) {
      const { spine } = joiner;
      const { x, y } = steps.seenOf(joiner);
      if (!spine || y <= below.y - ASIDE) continue;
      const ahead = joiner === leader ? AHEAD.leader : AHEAD.others;
      const share = (from.x - x - ahead * spine.scale.x) / (from.x - to.x);
      this.leap(spine, Math.max(0, share * RUNS_MS - LEAPS_EARLY_MS), ahead);
    }
  }

  private leap(runner: SpineSprite, afterMs: number, ahead: number): void {
    tween(runner, this)
      .wait(afterMs)
      .call(() => {
        leapOver(runner, this, ahead, UP);
        EffeUtils.showDodge(runner);
      });
  }

  clear(): void {
    stopTweens(this);
    for (const { spine } of this.battle.ranks.of(BattlePos.LEFT)) if (spine) land(spine);
  }
}
