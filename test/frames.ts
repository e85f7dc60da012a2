import type { ManualPlatform } from '#engine/ManualPlatform';
import { ticker } from '#engine/Ticker';

const FRAME_MS = 20;

/** Lets the time pass frame by frame. */
export function playFrames(machine: ManualPlatform, ms: number): void {
  for (let left = ms; left > 0; left -= FRAME_MS) {
    machine.advance(Math.min(left, FRAME_MS));
    ticker.step();
  }
}
