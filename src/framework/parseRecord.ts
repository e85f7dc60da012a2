type AnyRecord = Record<string, unknown>;

/** The object that a JSON text from the server holds; an empty one when the text is damaged or holds something else. */
export function parseRecord(text: string): AnyRecord {
  try {
    const value: unknown = JSON.parse(text);
    return isRecord(value) ? value : {};
  } catch {
    return {};
  }
}

export function isRecord(value: unknown): value is AnyRecord {
  return typeof value === 'object' && value !== null;
}
