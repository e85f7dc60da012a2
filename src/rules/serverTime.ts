import { platform } from '#engine/platform';

/** Server time when the engine clock was 0; none before the first sync. */
let start: number | null = null;

/** Takes the time of a server answer, in ms. */
export function syncServerTime(time: number): void {
  start = time - platform.now();
}

/** The server's clock in ms, however the device's clock is set; 0 before the first sync. */
export function serverNow(): number {
  return start === null ? 0 : Math.floor(start + platform.now());
}
