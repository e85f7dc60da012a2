import { platform } from '#engine/platform';
import { after, cancelTimer, type TimerId } from '#engine/timers';

/** Something that waits for its moment of the fight. */
export interface Moment {
  due: number;
  /** 0 for what comes once. */
  readonly period: number;
  readonly run: () => void;
  timer: TimerId;
}

/** The time of a fight. It stands still while the battle is paused, and with it all that waits for a moment of it. */
export class FightTime {
  private readonly moments = new Set<Moment>();
  private pausedAt: number | null = null;
  private pausedMs = 0;

  get now(): number {
    return (this.pausedAt ?? platform.now()) - this.pausedMs;
  }

  get isPaused(): boolean {
    return this.pausedAt !== null;
  }

  after(ms: number, run: () => void): Moment {
    return this.add({ due: this.now + ms, period: 0, run, timer: 0 });
  }

  every(ms: number, run: () => void): Moment {
    return this.add({ due: this.now + ms, period: ms, run, timer: 0 });
  }

  cancel(moment: Moment | null | undefined): void {
    if (!moment) return;
    cancelTimer(moment.timer);
    this.moments.delete(moment);
  }

  pause(): void {
    if (this.isPaused) return;
    for (const { timer } of this.moments) cancelTimer(timer);
    this.pausedAt = platform.now();
  }

  /** Goes on as if no time had passed, and gives how much has. What repeats waits a whole period again. */
  resume(): number {
    if (this.pausedAt === null) return 0;
    const paused = platform.now() - this.pausedAt;
    this.pausedMs += paused;
    this.pausedAt = null;
    for (const moment of this.moments) {
      if (moment.period) moment.due = this.now + moment.period;
      this.start(moment);
    }
    return paused;
  }

  /** Forgets all that waits, and a pause. */
  clear(): void {
    for (const { timer } of this.moments) cancelTimer(timer);
    this.moments.clear();
    this.resume();
  }

  private add(moment: Moment): Moment {
    this.moments.add(moment);
    if (!this.isPaused) this.start(moment);
    return moment;
  }

  private start(moment: Moment): void {
    moment.timer = after(moment.due - this.now, () => {
      if (moment.period) {
        moment.due = this.now + moment.period;
        this.start(moment);
      } else this.moments.delete(moment);
      moment.run();
    });
  }
}
