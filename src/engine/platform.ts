import type { BinarySocket } from '#engine/BinarySocket';
import type { KeyValueStorage } from '#engine/KeyValueStorage';

/** An installed picture. */
export interface PictureFile {
  measure(): Promise<{ width: number; height: number }>;
  /** Gives the pixels, as often as they are needed. */
  read(): Promise<ImageBitmap>;
}

/** What the game asks of the machine it runs on. A test puts its own in place of any of it: see `usePlatform`. */
export interface Platform {
  /** Milliseconds since the page started. Never jumps. */
  now(): number;
  /** Milliseconds since 1970 by the device's clock, which the player may change. */
  wallClock(): number;
  /** From 0 up to but not including 1. */
  random(): number;
  startTimer(run: () => void, ms: number): unknown;
  stopTimer(handle: unknown): void;
  storage: KeyValueStorage;
  openSocket(url: string): BinarySocket;
  /** POSTs a form and gives the answer's text; rejects when there is none in time. */
  postForm(url: string, form: string, timeoutMs: number): Promise<string>;
  /** Gives an installed file; rejects when it can't be had. */
  loadText(url: string): Promise<string>;
  /** Gives an installed picture; rejects when it can't be had. */
  loadImage(url: string): Promise<PictureFile>;
  /** Calls the function whenever the device finds its network again; gives the function that ends it. */
  onOnline(run: () => void): () => void;
  /** Whether the app is in the background. */
  isHidden(): boolean;
  reloadPage(): void;
  /** Leaves the page for another address; there is no way back to it. */
  replacePage(url: string): void;
}

export const platform = {} as Platform;

/** Puts the given services in place and returns the function that puts the former ones back. */
export function usePlatform(services: Partial<Platform>): () => void {
  const former = { ...platform };
  Object.assign(platform, services);
  return () => void Object.assign(platform, former);
}
