import { readWhole } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { toNumber } from '#rules/toNumber';

const GRADES = ['一品', '二品', '三品', '四品', '五品', '六品', '七品', '八品', '九品'];

/** The player's grade as an alchemist, and how far he is toward the next one. */
export function alchemistGrade({ alchemyLv, alchemyProgress, alchemyNextRequired }: UserInfo) {
  const grade = Math.min(GRADES.length, Math.max(1, Math.floor(toNumber(alchemyLv, 1))));
  return {
    name: GRADES[grade - 1],
    progress: readWhole(alchemyProgress),
    needed: readWhole(alchemyNextRequired),
  };
}
