import type { Container } from 'pixi.js';
import { stage } from '#engine/Stage';

/** Only the window on top says how a tap closes it: the one that is about to open, or what lies above the last shade. */
export function tellHowToClose(opening?: Container | null): void {
  const lastShade = stage.children.map(({ label }) => label).lastIndexOf('modalWaitPane');
  for (const [index, window] of stage.children.entries()) show(window, index > lastShade);
  if (opening) show(opening, true);
}

function show(window: Container, isOnTop: boolean): void {
  const hint = window.getChildByLabel('closeHint');
  if (hint) hint.visible = isOnTop;
}
