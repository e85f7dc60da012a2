/*
 * Runs the checks, the unit tests, the build and then the play tests, which need that build. Play
 * tests that fail get a second run, whose result becomes the exit code.
 */
import { readFile } from 'node:fs/promises';
import { findBrowser } from '#tools/browser';
import { build } from '#tools/build';
import { run, tryRun } from '#tools/run';

const REPORT = '.cache/play.json';

await run('tsx', 'tools/check.ts');
await run('vitest', 'run', '--project', 'unit');
await build();
process.env.CHROMIUM = await findBrowser();
if (await play()) {
  // Where other programs take the processor, a browser may be late once.
  const { testResults } = JSON.parse(await readFile(REPORT, 'utf8')) as { testResults: Record<string, string>[] };
  const failed = testResults.filter(({ status }) => status === 'failed').map(({ name }) => name);
  console.log(`These are played once more, and have to pass:\n${failed.join('\n')}`);
  // With no failed file in the report there is nothing to repeat, so the first failure stands as
  // exit code 1.
  process.exit(failed.length ? await play(...failed) : 1);
}

function play(...files: string[]): Promise<number> {
  const reporters = ['--reporter=default', '--reporter=json', `--outputFile.json=${REPORT}`];
  return tryRun('vitest', 'run', '--project', 'play', ...reporters, ...files);
}
