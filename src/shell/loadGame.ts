/*
 * Loads the installed resources in stages that build on each other. loadConfigs() comes first,
 * since groups and single resources are found through the configs. loadResources() then fetches
 * the groups side by side, and addPackage() hands the loaded screens to the UI.
 */
import { resources } from '#engine/ResourceStore';
import type { GlobalData } from '#framework/App';
import { LangResService } from '#framework/LangResService';
import type { ScreenPackage } from '#ui/screenFormat';
import { addScreenPackage } from '#ui/screens';

export const PACKAGE = 'QorvaneSlg';

const CONFIGS = ['default', 'ui', 'sound'];
const GROUPS = ['preload', 'firstTexts', 'ui', 'effect', 'music', 'battleMusic'];

/** Makes all that is installed known. `root` is the folder of the installed resources. */
export async function loadConfigs(root: string): Promise<void> {
  for (const name of CONFIGS) resources.addConfig(`${root}${name}.res.json`, root);
  await resources.loadConfigs();
  // Can be loaded only now that the configs are known; its language picks the folder for the
  // texts.
  const { lang } = await resources.load<GlobalData>('global');
  LangResService.declare(`${root}assets/lang/${lang}/`, lang);
}

/** Loads what the first screen needs beside its pictures. */
export async function loadResources(progress: (share: number) => void): Promise<void> {
  const shares = GROUPS.map(() => 0);
  await Promise.all(
    GROUPS.map((group, i) =>
      resources.loadGroup(group, (loaded, total) => {
        // An empty group counts as done; 0 / 0 would turn the whole sum into NaN.
        shares[i] = total ? loaded / total : 1;
        // Groups weigh the same whatever their size: with one of the six done and another half
        // done, the share is 1.5 / 6 = 0.25.
        progress(shares.reduce((sum, share) => sum + share) / GROUPS.length);
      }),
    ),
  );
}

export function addPackage(): void {
  const content = resources.get<ScreenPackage>(PACKAGE);
  // Does nothing while the package isn't loaded, so it can be called again after a later load.
  if (content) addScreenPackage(content);
}
