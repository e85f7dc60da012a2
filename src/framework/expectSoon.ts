import type { Container } from 'pixi.js';
import { pictureMemory } from '#engine/pictureMemory';
import { after } from '#engine/timers';

/** So long nobody minds the last frame. */
const SOON_MS = 400;

/**
 * What has just opened, or the page that was just chosen, waits a moment for an answer rather than show empty. Gives the
 * function to call when it has come.
 */
export function expectSoon(view: Container): () => void {
  let arrive = () => {};
  const answer = new Promise<void>((resolve) => (arrive = resolve));
  after(SOON_MS, arrive);
  void pictureMemory.expect(view, answer);
  return arrive;
}
