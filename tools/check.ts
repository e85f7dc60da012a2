import { buildScreens } from '#tools/build/screens';
import { run } from '#tools/run';
import { writePageTypes } from '#tools/webView';

/** Types and style. The types of the screens' components are made first, and those of the page that shows the game. */
await Promise.all([buildScreens(), writePageTypes()]);
await Promise.all([run('tsc', '-p', '.'), run('tsc', '-p', 'src')]);
await run('biome', 'check', '--error-on-warnings');
