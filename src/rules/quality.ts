import { QualityBg } from '#consts/QualityBg';
import { QualityColor } from '#consts/QualityColor';

/** Frame picture of a quality; the lowest one for an unknown quality. */
export function qualityFrame(quality: number): string {
  return QualityBg[`LV${quality}` as keyof typeof QualityBg] ?? QualityBg.LV1;
}

export function qualityColor(quality: number): number | undefined {
  return QualityColor[`LV${quality}` as keyof typeof QualityColor];
}
