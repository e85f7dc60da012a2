/** Texts by key that outlive the page. Never throws: a full or forbidden store forgets. */
export interface KeyValueStorage {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
}
