import { platform } from '#engine/platform';
import { after, cancelTimer, type TimerId } from '#engine/timers';

/** Timers may fire a little early. */
const gapThreshold = 100;

/** Answers each heartbeat of the server after a while and expects the next one in time. */
export class Heartbeat {
  /** 0 while heartbeats are off. */
  private heartbeatInterval = 0;
  private heartbeatTimeout = 0;
  private nextHeartbeatTimeout = 0;
  private sendTimer: TimerId = 0;
  private watchTimer: TimerId = 0;

  constructor(
    private readonly send: () => void,
    private readonly onTimeout: () => void,
  ) {}

  setInterval(seconds = 0): void {
    this.heartbeatInterval = seconds * 1000;
    this.heartbeatTimeout = this.heartbeatInterval * 2;
  }

  /** The server's heartbeat came. */
  receive(): void {
    if (!this.heartbeatInterval) return;
    cancelTimer(this.watchTimer);
    if (this.sendTimer) return;
    this.sendTimer = after(this.heartbeatInterval, () => {
      this.sendTimer = 0;
      this.send();
      this.nextHeartbeatTimeout = platform.now() + this.heartbeatTimeout;
      this.watch(this.heartbeatTimeout);
    });
  }

  stop(): void {
    cancelTimer(this.sendTimer);
    cancelTimer(this.watchTimer);
    this.sendTimer = 0;
  }

  private watch(ms: number): void {
    this.watchTimer = after(ms, () => {
      const remaining = this.nextHeartbeatTimeout - platform.now();
      if (remaining > gapThreshold) this.watch(remaining);
      else this.onTimeout();
    });
  }
}
