import type { CharRecord } from '#model/CharRecord';
import { BattleUtils } from '#rules/BattleUtils';
import { toNumber } from '#rules/toNumber';
import { powerOf, statsOf } from '#standin/server/game/fighters';

const TICK_MS = 100;
const ACTION_MS = 800;
const TIME_LIMIT_MS = 120_000;
/** As many as reach the leader at once. */
const ATTACKERS = 3;

/**
 * A rough battle of a leader and his team against monsters, for tests of the balance: damage, cool-downs and power as in
 * the game, but no effects and no ways. Gives the leader's life after it, 0 when he has lost, and the seconds it took.
 */
export function roughFight(
  team: CharRecord[],
  monsters: CharRecord[],
  life: number,
): { life: number; seconds: number } {
  const power = team.reduce((sum, one) => sum + powerOf(one), 0);
  const enemyPower = monsters.reduce((sum, one) => sum + toNumber(one.total), 0);
  const ownMul = BattleUtils.getPowerSuppressionMul(power, enemyPower);
  const enemyMul = BattleUtils.getPowerSuppressionMul(enemyPower, power);
  const own = team.map((one) => {
    const { cd, val, baseVal } = one.skills![0];
    const interval = Math.max(TICK_MS, toNumber(cd) - toNumber(one.agility)) + ACTION_MS;
    return { ...statsOf(one), interval, percent: toNumber(val), base: toNumber(baseVal), next: interval };
  });
  const enemies = monsters.map((one) => ({ ...statsOf(one), next: 2000 * Math.random() }));
  const dodges = () => 1000 * Math.random() < toNumber(team[0].fortune);

  let time = 0;
  for (; time < TIME_LIMIT_MS && life > 0 && enemies.some(({ hp }) => hp > 0); time += TICK_MS) {
    const ramp = 1 + Math.min(400, Math.max(0, 20 * (Math.floor(time / 1000) - 20))) / 100;
    for (const one of own) {
      const target = enemies.find(({ hp }) => hp > 0);
      if (time < one.next || !target) continue;
      target.hp -= damage(one.atk * ramp, target.def, one.percent, one.base) * ownMul;
      one.next = time + one.interval;
    }
    for (const one of enemies.filter(({ hp }) => hp > 0).slice(0, ATTACKERS)) {
      if (time < one.next) continue;
      if (!dodges()) life -= damage(one.atk * ramp, own[0].def) * enemyMul;
      one.next = time + 1000 + ACTION_MS;
    }
  }
  return { life: enemies.some(({ hp }) => hp > 0) ? 0 : Math.max(0, life), seconds: time / 1000 };
}

function damage(atk: number, def: number, percent = 100, base = 0): number {
  const power = base + (atk * percent) / 100;
  return Math.max(0.1 * atk, power ** 2 / (power + 1.15 * def)) * (1 + Math.random() / 10);
}
