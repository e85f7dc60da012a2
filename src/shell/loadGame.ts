import { loadFont } from '#engine/fonts';
import { resources } from '#engine/ResourceStore';
import { App } from '#framework/App';
import { LangResService } from '#framework/LangResService';
import type { ScreenPackage } from '#ui/screenFormat';
import { addScreenPackage } from '#ui/screens';

export const PACKAGE = 'QorvaneSlg';

const CONFIGS = ['default', 'ui', 'sound'];
const GROUPS = ['preload', 'ui', 'effect', 'music', 'battleMusic'];
/** Pictures of the screens that follow the sign-in screen. */
export const NEXT_GROUP = 'next';

/** Loads what the first screen needs, except for the texts. `root` is the folder of the installed resources. */
export async function loadResources(root: string, progress: (share: number) => void, withNext = false): Promise<void> {
  for (const name of CONFIGS) resources.addConfig(`${root}${name}.res.json`, root);
  await resources.loadConfigs();
  const groups = withNext ? [...GROUPS, NEXT_GROUP] : GROUPS;
  const shares = groups.map(() => 0);
  await Promise.all(
    groups.map((group, i) =>
      resources.loadGroup(group, (loaded, total) => {
        shares[i] = total ? loaded / total : 1;
        progress(shares.reduce((sum, share) => sum + share) / groups.length);
      }),
    ),
  );
}

export function addPackage(): void {
  const content = resources.get<ScreenPackage>(PACKAGE);
  if (content) addScreenPackage(content);
}

/** Texts that are drawn before their font is there stay in another one. */
export async function loadFonts(root: string): Promise<void> {
  const folder = `${root}assets/font/`;
  await Promise.all([
    loadFont('font', `${folder}font.ttf`, '100 600'),
    loadFont('font', `${folder}fontBold.ttf`, '700 900'),
    loadFont('fontSerif', `${folder}fontSerif.ttf`),
    loadFont('fontBrush', `${folder}fontBrush.ttf`),
  ]);
}

/** The language tables of the configured language. */
export function loadTexts(root: string): Promise<void> {
  const { lang } = App.GlobalData;
  return new Promise((resolve, reject) =>
    LangResService.loadRes(`${root}assets/lang/${lang}/`, lang, resolve, null, reject),
  );
}
