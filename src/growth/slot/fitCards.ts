import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIComponent } from '#ui/UIComponent';

const LEAST_HEIGHT = 522;
const MARGIN = 20;

/** Makes the window, and with it the cards in it, as high as the longest list of affixes needs. */
export function fitCards(window: UIComponent, cards: ComponentMap['equipmentCard'][]): void {
  const needed = cards.map((card) => card.get('txtBuff').y + card.get('txtBuff').height + MARGIN);
  window.height += Math.max(LEAST_HEIGHT, ...needed) - cards[0].height;
}
