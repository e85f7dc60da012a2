/*
 * Turns the number of a quality into what screens show for it: colours, names, frames and
 * backgrounds. The lookups in the constant tables use the key `LV` and the number. They differ in
 * what an unknown number gives: undefined, the bare name, the lowest frame or the picture already
 * there.
 */
import { QualityBg } from '#consts/QualityBg';
import { QualityCardBg } from '#consts/QualityCardBg';
import { QualityColor } from '#consts/QualityColor';
import { QualityColorStr } from '#consts/QualityColorStr';
import { nameOf } from '#display/texts';
import { LangResService } from '#framework/LangResService';
import type { UIImage } from '#ui/UIImage';
import type { UIText } from '#ui/UIText';

const herbQualities: Record<number, string> = { 2: '中品', 3: '上品', 4: '极品' };

/** None outside 1 to 10, as for the next two. */
export function getQualityColor(quality: number): number | undefined {
  return QualityColor[`LV${quality}` as keyof typeof QualityColor];
}

export function getQualityColorStr(quality: number): string | undefined {
  return QualityColorStr[`LV${quality}` as keyof typeof QualityColorStr];
}

/**
 * The colour table serves as the range check: without a colour the language table isn't asked.
 */
export function getQualityName(quality: number): string | undefined {
  return getQualityColorStr(quality) && LangResService.getGameObj<string>('lv', `lv${quality}`);
}

/** "[传奇]赤霄剑" */
export function setQualityTitle(text: UIText, kind: string, id: string | number, quality: number): void {
  text.text = qualityTitle(nameOf(kind, id), quality);
}

/**
 * Without a quality name the brackets go too, and the name stands alone.
 */
export function qualityTitle(name: string, quality: number): string {
  const qualityName = getQualityName(quality);
  return qualityName ? `[${qualityName}]${name}` : name;
}

/** Frame picture of a quality; the lowest one for an unknown quality. */
export function qualityFrame(quality: number): string {
  return QualityBg[`LV${quality}` as keyof typeof QualityBg] ?? QualityBg.LV1;
}

export function setQualityBg(frame: UIImage, quality: number): void {
  frame.src = qualityFrame(quality);
}

/**
 * An unknown quality leaves the card the picture it has.
 */
export function setQualityCardBg(card: UIImage, quality: number): void {
  card.src = QualityCardBg[`LV${quality}` as keyof typeof QualityCardBg] ?? card.src;
}

export function setSkillQualityBg(frame: UIImage, _icon: UIImage | null, quality: number): void {
  frame.src = `skillLv${quality}`;
}

/**
 * The table starts at 2, so 1, a missing quality and numbers it doesn't list give 下品.
 */
export function getHerbQualityName(quality?: number): string {
  return herbQualities[quality ?? 1] ?? '下品';
}
