import { JoinerStatus } from '#consts/JoinerStatus';
import type { JoinerInfo } from '#model/JoinerInfo';

/** What its life will be once it has felt all hits and heals that have reached it. */
export function pendingHp(joiner: JoinerInfo): number {
  if (joiner.status === JoinerStatus.DEAD) return 0;
  const hp = joiner.acts.reduce((sum, act) => sum + joiner.hpChangeBy(act), joiner.hp);
  return Math.min(joiner.maxHp || hp, Math.max(0, hp));
}
