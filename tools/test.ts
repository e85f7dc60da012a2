import { findBrowser } from '#tools/browser';
import { build } from '#tools/build';
import { run } from '#tools/run';

await run('tsx', 'tools/check.ts');
await run('vitest', 'run', '--project', 'unit');
await build();
process.env.CHROMIUM = await findBrowser();
await run('vitest', 'run', '--project', 'play');
