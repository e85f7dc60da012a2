import { cancelTimer, every, type TimerId } from '#engine/timers';

const BEAT_MS = 200;

const fighters = new Set<{ hitted(): void }>();
let timer: TimerId = 0;

/** At the same moments for all who fight: they feel what has hit them. The first to join begins the beat. */
export const hitBeat = {
  join(fighter: { hitted(): void }): void {
    fighters.add(fighter);
    timer ||= every(BEAT_MS, () => {
      for (const one of fighters) one.hitted();
    });
  },

  leave(fighter: { hitted(): void }): void {
    fighters.delete(fighter);
    if (fighters.size) return;
    cancelTimer(timer);
    timer = 0;
  },
};
