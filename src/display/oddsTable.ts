import { getQualityColor, getQualityName } from '#display/qualities';
import { App } from '#framework/App';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIComponent } from '#ui/UIComponent';

const QUALITIES = 10;

/** Once: the names of the qualities in their colours. */
export function nameQualities(table: UIComponent): void {
  for (let quality = 1; quality <= QUALITIES; quality++) {
    const row: ComponentMap['oddsRow'] = table.get(`cmpQuality${quality}`);
    row.icon = `nameStrip${quality}`;
    row.title = getQualityName(quality) ?? '';
    row.get('title').color = getQualityColor(quality)!;
  }
}

/** The odds of each quality as fractions, now and on the next level, if there is one. */
export function showOdds(table: UIComponent, now: number[], next: number[] | null, unknown: string): void {
  for (let quality = 1; quality <= QUALITIES; quality++) {
    table.get(`txtCurPer${quality}`).text = percent(now?.[quality - 1]);
    table.get(`txtNextPer${quality}`).text = next ? percent(next[quality - 1]) : unknown;
  }
}

function percent(rate = 0): string {
  return `${App.StringUtils.formatNumber(rate, 0.01)}%`;
}
