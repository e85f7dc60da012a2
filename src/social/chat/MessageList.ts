import { SysBool } from '#consts/SysBool';
import { Log } from '#framework/Log';
import type { ChatMsgInfo } from '#model/ChatMsgInfo';

interface Entry {
  record: ChatMsgInfo;
  /** The id as digits without leading zeros; none for an id that is no number. */
  id: string | null;
  /** The time of sending; none for what is no such time. */
  date: string | null;
}

/**
 * The messages of one channel in the order of their times, each of them once, whether it came in a page, by a push or as
 * the answer to the player's own line.
 */
export class MessageList {
  private entries: Entry[] = [];
  private byId = new Map<string, Entry>();
  /** The page of older messages that the next pull asks the server for. */
  nextPage = 0;

  get length(): number {
    return this.entries.length;
  }

  get records(): ChatMsgInfo[] {
    return this.entries.map(({ record }) => record);
  }

  at(index: number): ChatMsgInfo | undefined {
    return this.entries[index]?.record;
  }

  find(id: number | string): ChatMsgInfo | undefined {
    return this.byId.get(normalId(id) ?? '')?.record;
  }

  /** Where the message stands now, also when a newer copy has taken its place; -1 when it is gone. */
  indexOf(record: ChatMsgInfo): number {
    const id = normalId(record.id);
    return this.entries.findIndex((entry) => (id === null ? entry.record === record : entry.id === id));
  }

  captureIds(): Set<string> {
    return new Set(this.byId.keys());
  }

  /** A message that is there already gives way to its newer copy; a pending one to the server's copy of it. */
  add(incoming: readonly ChatMsgInfo[]): void {
    let isSorted = true;
    for (const record of incoming) {
      const entry = { record, id: normalId(record?.id), date: dateOf(record) };
      if (entry.id === null && !record?.pending) warnOf(record);
      if (!record) continue;
      this.dropPending(entry);
      const known = entry.id === null ? undefined : this.byId.get(entry.id);
      if (known) {
        isSorted &&= known.date === entry.date;
        Object.assign(known, entry);
        continue;
      }
      const last = this.entries.at(-1);
      isSorted &&= !last || compare(last, entry) <= 0;
      this.entries.push(entry);
      if (entry.id !== null) this.byId.set(entry.id, entry);
    }
    if (!isSorted) this.entries.sort(compare);
  }

  /** Puts the newest page in the place of all that was there when it was asked for; what came since then stays. */
  reload(incoming: readonly ChatMsgInfo[], former: ReadonlySet<string> | null): void {
    const again = new Set(incoming.map((record) => record && traceOf(record)));
    this.entries = this.entries.filter(({ record, id }) =>
      id === null ? record.pending || !again.has(traceOf(record)) : !former?.has(id),
    );
    this.byId = new Map(this.entries.flatMap((entry) => (entry.id === null ? [] : [[entry.id, entry]])));
    this.add(incoming);
  }

  /** The latest time of sending; none while no message has one. */
  get newestDate(): string | null {
    let last = this.entries.length - 1;
    while (last >= 0 && this.entries[last].date === null) last--;
    return this.entries[last]?.date ?? null;
  }

  /** Whether the server has a line of the player with this text that wasn't there before. */
  hasOwn(text: string, before: ReadonlySet<string>): boolean {
    return this.entries.some(
      ({ record, id }) => id !== null && !before.has(id) && record.isMe === SysBool.TRUE && record.msg === text,
    );
  }

  private dropPending({ record, id, date }: Entry): void {
    if (id === null || date === null) return;
    const index = this.entries.findIndex((one) => one.record.pending && traceOf(one.record) === traceOf(record));
    if (index >= 0) this.entries.splice(index, 1);
  }
}

function warnOf(record: ChatMsgInfo | null): void {
  Log.warn(`Chat message has an invalid id: ${record ? record.id : null}`);
}

/** Ids of any length, as numbers or texts, compare by this form. */
function normalId(id: unknown): string | null {
  const digits = String(id ?? '');
  return /^\d+$/.test(digits) ? digits.replace(/^0+(?=\d)/, '') : null;
}

export function dateOf(record: ChatMsgInfo | null): string | null {
  const sendDate: unknown = record?.sendDate;
  return typeof sendDate === 'string' && /^\d{14}$/.test(sendDate) ? sendDate : null;
}

/** By this two copies of a message are known as one when they can't be by their ids. */
function traceOf({ type, fromId, style, sendDate, msg }: ChatMsgInfo): string {
  return [type, fromId, style, sendDate, msg].join('\u001f');
}

/** The earlier first, those without a time last. What counts as equal keeps the order in which it came. */
function compare(one: Entry, other: Entry): number {
  if (one.date !== other.date) {
    if (one.date === null || other.date === null) return one.date === null ? 1 : -1;
    return one.date < other.date ? -1 : 1;
  }
  if (one.id === null || other.id === null || one.id === other.id) return 0;
  return one.id.length - other.id.length || (one.id < other.id ? -1 : 1);
}
