/*
 * Counts the loops of one playing of a shared Howl and reports when the last has ended. Every
 * listener is bound to the playing's id, so the Howl's other playings don't reach it. Once
 * stopped, the channel neither counts loops nor calls onComplete.
 */
import type { Howl } from 'howler';
import type { SoundChannel } from '#engine/sound/SoundResource';

export class HowlerChannel implements SoundChannel {
  onComplete: (() => void) | null = null;
  private level = 1;
  private stopped = false;

  constructor(
    private readonly howl: Howl,
    readonly hashCode: number,
    private readonly startPosition: number,
    public loops: number,
  ) {
    howl.on('end', () => this.endLoop(), hashCode);
    howl.once('play', () => this.settle(), hashCode);
    // Plain audio elements refuse to play before the first touch.
    howl.once('playerror', () => howl.once('unlock', () => this.stopped || howl.play(hashCode)), hashCode);
    if (loops !== 1) howl.loop(true, hashCode);
    if (startPosition > 0) howl.seek(startPosition, hashCode);
  }

  get volume(): number {
    return this.level;
  }

  set volume(volume: number) {
    this.level = volume;
    // Without an id, Howler sets the level for the whole Howl.
    this.howl.volume(volume);
  }

  get position(): number {
    return this.howl.seek(this.hashCode);
  }

  stop(): void {
    this.stopped = true;
    this.forget();
    this.howl.stop(this.hashCode);
  }

  /** A plain audio element that is about to start loses what it is told. */
  private settle(): void {
    // Reached when stop() came before the start: forget() leaves the "play" listener in place for
    // this.
    if (this.stopped) {
      this.howl.stop(this.hashCode);
      return;
    }
    this.howl.volume(this.level);
    if (this.position < this.startPosition) this.howl.seek(this.startPosition, this.hashCode);
  }

  private endLoop(): void {
    if (this.stopped || this.loops === 0) return;
    this.loops--;
    // Three loops go 3, 2, 1: looping is switched off as the last begins, so that the sound ends
    // by itself.
    if (this.loops === 1) this.howl.loop(false, this.hashCode);
    if (this.loops > 0) return;
    this.forget();
    this.onComplete?.();
  }

  /** The sound outlives its channels. */
  private forget(): void {
    this.howl.off('end', this.hashCode);
    this.howl.off('playerror', this.hashCode);
  }
}
