import { App } from '#framework/App';
import { addPackage, loadFonts, loadResources, loadTexts } from '#shell/loadGame';

/** All that the game loads before its first screen, for a page that shows parts of it. */
export async function loadAll(root: string): Promise<void> {
  await Promise.all([loadFonts(root), loadResources(root, () => {})]);
  App.Init();
  addPackage();
  await loadTexts(root);
}
