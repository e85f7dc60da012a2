import { getQualityColor, setQualityBg } from '#display/qualities';
import type { ComponentMap } from '#ui/ComponentMap.gen';

interface Thing {
  itemId: string;
  name: string;
  desp: string;
  quality: number;
}

/** Shows in its window what a thing is, in the colour of its quality. */
export function showThing(window: ComponentMap['thingWindow'], { itemId, name, desp, quality }: Thing): void {
  window.get('txtName').text = name;
  window.get('txtName').color = getQualityColor(quality) ?? null;
  window.get('txtDesp').text = desp;
  window.get('loadIcon').src = itemId;
  window.get('imgHead').src = `goodsHead${quality}`;
  setQualityBg(window.get('loadBg'), quality);
}
