import { resources } from '#engine/ResourceStore';
import { App } from '#framework/App';
import { addPackage, loadFonts, loadResources, loadTexts } from '#shell/loadGame';

/** What the game loads for its screens, for a page that shows parts of it. */
export async function loadAll(root: string): Promise<void> {
  await Promise.all([loadFonts(root), loadResources(root, () => {})]);
  await resources.loadGroup('game');
  App.Init();
  addPackage();
  await loadTexts(root);
}
