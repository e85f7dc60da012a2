import { copyFile, mkdir, readFile, writeFile } from 'node:fs/promises';
import { build, type Rolldown } from 'vite';
import { brushFont } from '#tools/build/fonts';
import { preloadLinks } from '#tools/build/preloadLinks';
import { WEB_VIEW } from '#tools/webView';

/** What the page writes with a brush while it loads. */
const GREETING = '岚上宗门问心';

/** Fields as plain assignments: with all that the standard asks for they are slow where they aren't built in. */
const transform = { assumptions: { setPublicClassFields: true } };

const common = { configFile: false, logLevel: 'error', publicDir: false } as const;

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
        target: WEB_VIEW,
        modulePreload: false,
        rolldownOptions: {
          transform,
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
        target: WEB_VIEW,
        lib: { entry: 'src/shell/loader.ts', formats: ['iife'], name: 'loader' },
      },
    }),
  ]);
  // What is imported later may have the name of an entry.
  const chunks = chunksOf(main).filter(({ isDynamicEntry }) => !isDynamicEntry);
  const named = (name: string) => chunks.filter((chunk) => chunk.name === name).map((chunk) => chunk.fileName);
  const manifest = { initial: [...named('engine'), ...named('bridge')], game: named('game') };
  await writeFile(`${folder}/manifest.json`, JSON.stringify(manifest));
  const scripts = chunks.map(({ fileName }) => fileName);
  const links = await preloadLinks(folder, scripts);
  const page = await readFile('src/shell/index.html', 'utf8');
  await writeFile(
    `${folder}/index.html`,
    page
      .replace('<!-- preload -->', () => links)
      .replace('/* name */', await brushFont(GREETING))
      .replace('/* loader */', () => chunksOf(loader)[0].code.trim()),
  );
}

/** Builds a page of a developer's own from a folder with `index.html` and `page.ts`. */
export async function buildPage(source: string, folder: string): Promise<void> {
  const page = await build({
    ...common,
    build: {
      write: false,
      target: WEB_VIEW,
      rolldownOptions: { transform, input: `${source}/page.ts`, output: { codeSplitting: false } },
    },
  });
  await mkdir(folder, { recursive: true });
  await writeFile(`${folder}/page.js`, chunksOf(page)[0].code);
  await copyFile(`${source}/index.html`, `${folder}/index.html`);
}

function chunksOf(result: Awaited<ReturnType<typeof build>>): Rolldown.OutputChunk[] {
  const [{ output }] = [result].flat() as Rolldown.RolldownOutput[];
  return output.filter((file) => file.type === 'chunk');
}
