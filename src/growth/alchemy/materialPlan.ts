import { EntityType } from '#consts/EntityType';
import { UIUtils } from '#display/UIUtils';
import { type Id, readText } from '#model/readRecord';
import { ItemUtils } from '#rules/ItemUtils';
import { type NumberLike, toNumber } from '#rules/toNumber';

/** The herbs that the server would use, and what can come of them. */
export interface MaterialPlan {
  isMixed?: boolean;
  /** Sent back, it is the player's consent to just these herbs. */
  token?: string;
  qualityTotals?: { quality?: NumberLike; val?: NumberLike }[];
  maxPillId?: Id;
  /** The best quality among the herbs, 1 to 4, where the pill isn't known. */
  materialQualityCap?: NumberLike;
}

const GRADES = ['下品', '中品', '上品', '极品'];

/** The best pill that can come of it. */
export function bestPillOf({ maxPillId, materialQualityCap }: MaterialPlan): string {
  const name = ItemUtils.getVal<string>(EntityType.PILL, readText(maxPillId), 'name');
  const cap = Math.min(GRADES.length, Math.max(1, Math.floor(toNumber(materialQualityCap, 1))));
  return name ?? `${UIUtils.getHerbQualityName(cap)}丹药`;
}

/** Without its grade. */
export function familyOf(pill: string): string {
  const grade = GRADES.find((one) => pill.startsWith(one)) ?? '';
  return pill.slice(grade.length);
}

/** Asks for consent when the herbs are of mixed quality. */
export function buildMaterialConfirmMessage(plan: MaterialPlan): string {
  const totals = (Array.isArray(plan.qualityTotals) ? plan.qualityTotals : [])
    .map((total) => ({ quality: Math.floor(toNumber(total?.quality)), val: Math.floor(toNumber(total?.val)) }))
    .filter(({ quality, val }) => val > 0 && quality >= 1 && quality <= GRADES.length)
    .sort((one, other) => other.quality - one.quality)
    .map(({ quality, val }) => `${val}个${GRADES[quality - 1]}材料`);
  const best = bestPillOf(plan);
  const herbs = totals.join('、') || '不同品质材料';
  return `炼制${familyOf(best) || '该丹药'}，当前材料品质不一致，可能会消耗${herbs}，最高只能炼出${best}，是否继续？`;
}
