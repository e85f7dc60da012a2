import { buildScreens } from '#tools/build/screens';
import { run } from '#tools/run';

/** Types and style. The types of the screens' components are made first. */
await buildScreens();
await run('tsc', '-p', '.');
await run('biome', 'check', '--error-on-warnings');
