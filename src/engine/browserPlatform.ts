/*
 * Provides the engine's platform services from browser APIs. Storage calls go through a guard that
 * turns a throw into a warning; network answers pass a status check before their body is read; a
 * socket's events are handed on to callbacks that its owner sets.
 */
import type { BinarySocket } from '#engine/BinarySocket';
import type { KeyValueStorage } from '#engine/KeyValueStorage';
import type { PictureFile, Platform } from '#engine/platform';
import { WEBP_HEAD, webpSize } from '#engine/webpSize';

const storage: KeyValueStorage = {
  // A failed read looks like a missing key: undefined becomes null.
  getItem: (key) => attempt(() => localStorage.getItem(key)) ?? null,
  setItem: (key, value) => attempt(() => localStorage.setItem(key, value)),
  removeItem: (key) => attempt(() => localStorage.removeItem(key)),
};

function attempt<T>(run: () => T): T | undefined {
  try {
    return run();
  } catch (error) {
    console.warn('[Warn]key-value storage', error);
    return undefined;
  }
}

function openSocket(url: string): BinarySocket {
  const socket = new WebSocket(url);
  // By default a message would come as a Blob, whose bytes new Uint8Array can't read.
  socket.binaryType = 'arraybuffer';
  const connection: BinarySocket = {
    onOpen: null,
    onMessage: null,
    onError: null,
    onClose: null,
    get connected() {
      return socket.readyState === WebSocket.OPEN;
    },
    send: (data) => socket.send(data as Uint8Array<ArrayBuffer>),
    close: () => socket.close(),
  };
  // The callbacks are looked up when an event comes, so the owner can set them after openSocket
  // has returned.
  socket.onopen = () => connection.onOpen?.();
  socket.onmessage = (event) => connection.onMessage?.(new Uint8Array(event.data as ArrayBuffer));
  socket.onerror = (event) => connection.onError?.(event);
  socket.onclose = (event) => connection.onClose?.(event);
  return connection;
}

async function postForm(url: string, form: string, timeoutMs: number): Promise<string> {
  const limit = new AbortController();
  const timer = setTimeout(() => limit.abort(), timeoutMs);
  try {
    const answer = await fetch(url, {
      method: 'POST',
      headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
      body: form,
      signal: limit.signal,
    });
    // With await, the time limit also covers the body; a bare return would clear the timer once
    // the headers are there.
    return await bodyOf(answer).text();
  } finally {
    clearTimeout(timer);
  }
}

const loadText = async (url: string) => bodyOf(await fetch(url)).text();

export const loadFile = async (url: string) => bodyOf(await fetch(url)).blob();

async function loadImage(url: string): Promise<PictureFile> {
  const file = await loadFile(url);
  return {
    // Reads only the first bytes to learn the size; decoding waits for read, which makes a new
    // bitmap at each call.
    measure: async () => webpSize(await file.slice(0, WEBP_HEAD).arrayBuffer()),
    read: () => createImageBitmap(file, { premultiplyAlpha: 'premultiply' }),
  };
}

function bodyOf(answer: Response): Response {
  // fetch itself doesn't fail on a status like 404.
  if (!answer.ok) throw new Error(`${answer.url}: HTTP ${answer.status}`);
  return answer;
}

/** The services of the page's web view. */
export const browserPlatform: Platform = {
  now: () => performance.now(),
  wallClock: () => Date.now(),
  random: () => Math.random(),
  startTimer: (run, ms) => setTimeout(run, ms),
  stopTimer: (handle) => clearTimeout(handle as ReturnType<typeof setTimeout>),
  storage,
  openSocket,
  postForm,
  loadText,
  loadImage,
  onOnline: (run) => {
    window.addEventListener('online', run);
    return () => window.removeEventListener('online', run);
  },
  isHidden: () => document.hidden,
  reloadPage: () => location.reload(),
  replacePage: (url) => location.replace(url),
};
