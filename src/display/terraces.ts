import type { UIComponent } from '#ui/UIComponent';

const DESIGN_HEIGHT = 1136;

/** On higher screens a homeland's terraces lie further apart; each takes along what follows it. */
export function spreadTerraces(valley: UIComponent): void {
  const spare = valley.height - DESIGN_HEIGHT;
  let share = 0.14;
  for (const child of valley.children as UIComponent[]) {
    if (child.label.startsWith('terrace')) share += 0.2;
    child.y = child.placement!.y! + spare * share;
  }
}
