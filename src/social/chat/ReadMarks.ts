import { platform } from '#engine/platform';
import { isRecord, parseRecord } from '#framework/parseRecord';

const KEY = 'chat';
const NEVER = '19700101000000';

/** Up to which time the player has read each channel, kept for each account of the phone. */
export class ReadMarks {
  constructor(private readonly account: () => string) {}

  isNew(channel: string, date: unknown): boolean {
    return typeof date === 'string' && date > this.read(channel);
  }

  /** A mark never goes back. */
  raise(channel: string, date: string | null): void {
    if (!date || !this.isNew(channel, date)) return;
    const all = parseRecord(platform.storage.getItem(KEY) ?? '');
    const marks = { ...this.own(), [channel]: date };
    platform.storage.setItem(KEY, JSON.stringify({ ...all, [this.account()]: marks }));
  }

  private read(channel: string): string {
    const mark = this.own()[channel];
    return typeof mark === 'string' ? mark : NEVER;
  }

  private own(): Record<string, unknown> {
    const marks = parseRecord(platform.storage.getItem(KEY) ?? '')[this.account()];
    return isRecord(marks) ? marks : {};
  }
}
