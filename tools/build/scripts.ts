import { readFile, writeFile } from 'node:fs/promises';
import { build, type Rolldown } from 'vite';

const TARGET = 'chrome87';

const common = { configFile: false, logLevel: 'warn', publicDir: false } as const;

/**
 * Builds the page and its scripts: the engine's, the bridge and the game, listed in `manifest.json` in the order in which
 * the page's loader runs them.
 */
export async function buildScripts(folder: string): Promise<void> {
  const [main, loader] = await Promise.all([
    build({
      ...common,
      build: {
        outDir: folder,
        emptyOutDir: false,
        target: TARGET,
        modulePreload: false,
        rolldownOptions: {
          input: { bridge: 'src/shell/bridge.ts', game: 'src/shell/game.ts' },
          output: {
            entryFileNames: 'js/[name]-[hash].js',
            chunkFileNames: 'js/[name]-[hash].js',
            codeSplitting: { groups: [{ name: 'engine', test: /node_modules|src\/engine\// }] },
          },
        },
      },
    }),
    build({
      ...common,
      build: {
        write: false,
        target: TARGET,
        lib: { entry: 'src/shell/loader.ts', formats: ['iife'], name: 'loader' },
      },
    }),
  ]);
  const chunks = chunksOf(main);
  const named = (name: string) => chunks.filter((chunk) => chunk.name === name).map((chunk) => chunk.fileName);
  const manifest = { initial: [...named('engine'), ...named('bridge')], game: named('game') };
  await writeFile(`${folder}/manifest.json`, JSON.stringify(manifest));
  const page = await readFile('src/shell/index.html', 'utf8');
  await writeFile(
    `${folder}/index.html`,
    page.replace('/* loader */', () => chunksOf(loader)[0].code.trim()),
  );
}

function chunksOf(result: Awaited<ReturnType<typeof build>>): Rolldown.OutputChunk[] {
  const [{ output }] = [result].flat() as Rolldown.RolldownOutput[];
  return output.filter((file) => file.type === 'chunk');
}
