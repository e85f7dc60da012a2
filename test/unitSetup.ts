import { vi } from 'vitest';

// Runs before each test file. The files share what is slow to load, such as PixiJS, but neither the game's own modules
// nor what another one has replaced.
vi.resetModules();
vi.useRealTimers();
vi.unstubAllGlobals();

await import('./noDisplay');
