import type { BinarySocket } from '#engine/BinarySocket';
import type { KeyValueStorage } from '#engine/KeyValueStorage';
import { type PictureFile, type Platform, usePlatform } from '#engine/platform';
import { SilentSocket } from '#engine/SilentSocket';

interface Timer {
  due: number;
  run: () => void;
}

/** A machine for tests: time moves only when told to, storage is a map, sockets are those that the test opens. */
export class ManualPlatform implements Platform {
  time = 0;
  /** The wall clock when `time` was 0. */
  epoch = Date.UTC(2027, 0, 1);
  /** Handed out in turn by `random`, then again from the first. */
  randoms = [0.5];
  readonly stored = new Map<string, string>();
  readonly sockets: { url: string; socket: SilentSocket }[] = [];
  readonly forms: { url: string; form: string }[] = [];
  /** Installed files by address. */
  readonly files = new Map<string, string>();
  /** Where the page went, in turn: an address, or "reload". */
  readonly departures: string[] = [];
  answerForm: (url: string, form: string) => string = () => '{}';

  hidden = false;

  private onlineListeners = new Set<() => void>();
  /** The next one last; of those that fall due together the first to be started. */
  private timers: Timer[] = [];
  private drawn = 0;

  /** Puts a fresh one in place for a test; call the second value when the test is over. */
  static install(): [ManualPlatform, () => void] {
    const machine = new ManualPlatform();
    return [machine, usePlatform(machine)];
  }

  now = (): number => this.time;

  wallClock = (): number => this.epoch + this.time;

  random = (): number => this.randoms[this.drawn++ % this.randoms.length];

  startTimer = (run: () => void, ms: number): unknown => {
    const timer = { due: this.time + Math.max(0, ms), run };
    let [from, to] = [0, this.timers.length];
    while (from < to) {
      const middle = (from + to) >> 1;
      if (this.timers[middle].due > timer.due) from = middle + 1;
      else to = middle;
    }
    this.timers.splice(from, 0, timer);
    return timer;
  };

  stopTimer = (handle: unknown): void => {
    const index = this.timers.indexOf(handle as Timer);
    if (index >= 0) this.timers.splice(index, 1);
  };

  storage: KeyValueStorage = {
    getItem: (key) => this.stored.get(key) ?? null,
    setItem: (key, value) => void this.stored.set(key, value),
    removeItem: (key) => void this.stored.delete(key),
  };

  openSocket = (url: string): BinarySocket => {
    const socket = new SilentSocket();
    this.sockets.push({ url, socket });
    return socket;
  };

  postForm = async (url: string, form: string): Promise<string> => {
    this.forms.push({ url, form });
    return this.answerForm(url, form);
  };

  loadText = async (url: string): Promise<string> => {
    const text = this.files.get(url);
    if (text === undefined) throw new Error(`${url}: not installed`);
    return text;
  };

  loadImage = async (url: string): Promise<PictureFile> => {
    throw new Error(`${url}: no pictures here`);
  };

  onOnline = (run: () => void): (() => void) => {
    this.onlineListeners.add(run);
    return () => void this.onlineListeners.delete(run);
  };

  /** The device finds its network again. */
  goOnline(): void {
    for (const run of [...this.onlineListeners]) run();
  }

  isHidden = (): boolean => this.hidden;

  reloadPage = (): void => void this.departures.push('reload');

  replacePage = (url: string): void => void this.departures.push(url);

  /** Timers that wait. */
  get pending(): number {
    return this.timers.length;
  }

  /** Lets the time pass and runs what falls due, in its order. */
  advance(ms: number): void {
    const end = this.time + ms;
    while (this.timers.length && this.timers.at(-1)!.due <= end) {
      const next = this.timers.pop()!;
      this.time = Math.max(this.time, next.due);
      next.run();
    }
    this.time = end;
  }
}
