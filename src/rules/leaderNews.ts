import type { CharRecord } from '#model/CharRecord';
import type { UserInfo } from '#model/UserInfo';
import { Amounts } from '#net/Amounts';
import type { Answer } from '#net/Answer';
import { Freshness } from '#net/Freshness';
import { toNumber } from '#rules/toNumber';
import { UserinfoUtils } from '#rules/UserinfoUtils';

const growing = ['hp', 'atk', 'def', 'agility', 'fortune', 'wisdom'] as const;

/** What a level brings. */
export type Growth = Partial<Record<(typeof growing)[number], unknown>>;

/** The leader's whole records. */
const told = new Freshness();
/** The same, and what has changed of him since: his skills, his gear, his level. */
const known = new Freshness();
const stats = new Amounts();
const LEADER = 'leader';

/** To be called with an answer that has changed his skills or his gear. */
export function noteLeader(answer: Answer): void {
  known.takes(LEADER, answer);
}

/** When his newest whole record was asked for. */
export const leaderTurn = (): number => told.latest(LEADER);

/** What sign-in tells of him is newer than all answers until then. */
export function outdateLeader(): void {
  told.outdate(LEADER);
  known.outdate(LEADER);
}

/**
 * Takes over his whole record, unless a newer one is known: then it gives false. What has changed of him since he was asked
 * for stays, and what he has grown by comes on top.
 */
export function takeLeader(userInfo: UserInfo, answer: Answer, record: CharRecord = answer.leader): boolean {
  if (!told.takes(LEADER, answer)) return false;
  const { skills, equipments: equipment, lv, exp } = userInfo.leader ?? {};
  const changes = known.takes(LEADER, answer) ? {} : { skills, equipment, lv, exp };
  const grown = growing.map((stat) => [stat, stats.tell(stat, answer, toNumber(record[stat])) ?? 0]);
  UserinfoUtils.refreshLeader(userInfo, { ...record, ...Object.fromEntries(grown), ...changes });
  return true;
}

/** Adds what a level has brought him. False when a newer record holds it already. */
export function growLeader({ leader }: UserInfo, answer: Answer, growth: Growth = {}): boolean {
  if (!leader || told.isOld(LEADER, answer)) return false;
  known.takes(LEADER, answer);
  for (const stat of growing) {
    const gain = toNumber(growth[stat]);
    stats.gain(stat, answer, gain);
    leader[stat] += gain;
  }
  leader.maxHp += toNumber(growth.hp);
  return true;
}
