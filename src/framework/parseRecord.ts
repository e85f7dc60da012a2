import { Log } from '#framework/Log';

type AnyRecord = Record<string, unknown>;

/** The object that a JSON text holds; an empty one when the text is empty or damaged, or holds something else. */
export function parseRecord(text: string): AnyRecord {
  if (!text) return {};
  try {
    const value: unknown = JSON.parse(text);
    return isRecord(value) ? value : {};
  } catch {
    // The text itself may hold a sign-in token.
    Log.warn('damaged JSON text');
    return {};
  }
}

export function isRecord(value: unknown): value is AnyRecord {
  return typeof value === 'object' && value !== null;
}
