import { buildScreens } from '#tools/build/screens';

/** Runs once before all tests, so that none of them has to compile the screens. */
export async function setup(): Promise<void> {
  await buildScreens();
}
