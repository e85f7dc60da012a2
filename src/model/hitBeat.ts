import { platform } from '#engine/platform';
import { cancelTimer, every, type TimerId } from '#engine/timers';

const BEAT_MS = 200;

const fighters = new Set<{ hitted(): void }>();
let timer: TimerId = 0;
let last = 0;

/** At the same moments for all who fight: they feel what has hit them. The first to join begins the beat. */
export const hitBeat = {
  join(fighter: { hitted(): void }): void {
    fighters.add(fighter);
    if (timer) return;
    last = platform.now();
    timer = every(BEAT_MS, () => {
      last = platform.now();
      for (const one of fighters) one.hitted();
    });
  },

  /** Until the next one. */
  get msLeft(): number {
    return Math.max(0, last + BEAT_MS - platform.now());
  },

  leave(fighter: { hitted(): void }): void {
    fighters.delete(fighter);
    if (fighters.size) return;
    cancelTimer(timer);
    timer = 0;
  },
};
