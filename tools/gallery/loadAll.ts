import { resources } from '#engine/ResourceStore';
import { App } from '#framework/App';
import { addPackage, loadConfigs, loadResources } from '#shell/loadGame';

import type { ScreenPackage } from '#ui/screenFormat';
import { addScreenPackage } from '#ui/screens';

/** What the game loads for its screens, for a page that shows parts of it. */
export async function loadAll(root: string): Promise<void> {
  await loadConfigs(root);
  await loadResources(() => {});
  await Promise.all(['signIn', 'game', 'lang'].map((group) => resources.loadGroup(group)));
  App.Init();
  addPackage();
  addScreenPackage(resources.get<ScreenPackage>('gameScreens')!);
}
