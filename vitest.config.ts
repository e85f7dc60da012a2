import { defineConfig } from 'vitest/config';

/** PixiJS as one file: its hundreds of modules take four times as long to load. */
const pixi = new URL('node_modules/pixi.js/dist/pixi.mjs', import.meta.url).pathname;

export default defineConfig({
  test: {
    silent: 'passed-only',
    experimental: { fsModuleCache: true },
    projects: [
      {
        extends: true,
        resolve: { alias: [{ find: /^pixi\.js(\/.*)?$/, replacement: pixi }] },
        test: {
          name: 'unit',
          include: ['{src,tools,standin}/**/*.test.ts'],
          pool: 'threads',
          isolate: false,
          globalSetup: 'test/compileScreens.ts',
          setupFiles: ['test/unitSetup.ts'],
          testTimeout: 20_000,
          hookTimeout: 30_000,
          server: { deps: { inline: ['pixi-filters'] } },
        },
      },
      // Needs a finished build in dist/.
      {
        extends: true,
        test: {
          name: 'play',
          include: ['test/play/**/*.test.ts'],
          setupFiles: ['standin/server/headless.ts'],
          testTimeout: 120_000,
          hookTimeout: 60_000,
        },
      },
    ],
  },
});
