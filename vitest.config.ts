import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    silent: 'passed-only',
    projects: [
      {
        test: {
          name: 'unit',
          include: ['{src,tools,standin}/**/*.test.ts'],
          setupFiles: ['test/unitSetup.ts'],
        },
      },
      // Needs a finished build in dist/.
      { test: { name: 'play', include: ['test/play/**/*.test.ts'], testTimeout: 60_000, hookTimeout: 60_000 } },
    ],
  },
});
