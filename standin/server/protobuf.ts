/** One field: "optional", "required" or "repeated", its type and its tag. */
interface Field {
  /**
   * Reading and writing only ask whether this is "repeated"; a missing "required" field isn't
   * reported.
   */
  option: string;
  type: string;
  tag: number;
}

export interface Definition {
  fields: Record<string, Field>;
  /**
   * Types that only this message's own fields can name; they are looked up before the shared
   * definitions.
   */
  messages: Record<string, Definition>;
}

export type Definitions = Record<string, Definition>;

interface Codec {
  /**
   * The low three bits of a field's key, which tell how its value is laid out: 0 is a varint, 1
   * eight bytes, 2 a length with that many bytes, and 5 four bytes.
   */
  wire: number;
  // biome-ignore lint/suspicious/noExplicitAny: each codec takes its own kind of value
  write(value: any): Buffer;
  read(from: Reader): unknown;
}

/** Defines a message by its fields, such as `{ taskId: 'optional string' }`, tagged 1, 2, 3 in their order. */
export function message(fields: Record<string, string>, messages: Definitions = {}): Definition {
  const tagged = Object.entries(fields).map(([name, text], index) => {
    const [option, type] = text.split(' ');
    // The position is the tag, so moving a field or putting one in between changes the format for
    // both sides.
    return [name, { option, type, tag: index + 1 }];
  });
  return { fields: Object.fromEntries(tagged), messages };
}

/** The definitions in the form in which the handshake carries them. */
export function published(definitions: Definitions): object {
  const all = Object.entries(definitions).map(([name, { fields, messages }]) => {
    // The reverse table, from tag to name, lets the receiver name the fields that it reads.
    const tags = Object.entries(fields).map(([field, { tag }]) => [tag, field]);
    return [name, { ...fields, __tags: Object.fromEntries(tags), __messages: published(messages) }];
  });
  return Object.fromEntries(all);
}

/**
 * Writes the fields in the order of the record, not of their tags. Names that the definition
 * doesn't know are left out silently.
 */
export function encodeRecord(record: object, definition: Definition, all: Definitions): Buffer {
  const parts: Buffer[] = [];
  for (const [name, value] of Object.entries(record)) {
    const field = definition.fields[name];
    if (!field) continue;
    const { wire, write } = codecOf(field.type, definition, all);
    // Tag 1 with wire type 2 gives 1 * 8 + 2 = 10.
    const key = varint(field.tag * 8 + wire);
    // A repeated field of wire type 2 writes its key before each element. Any other writes the key
    // once, then the number of elements and the bare values; standard packed fields carry a length
    // in bytes there instead. An empty list writes nothing. `map` also passes an index, so `write`
    // must go on taking a single argument.
    if (field.option !== 'repeated') parts.push(key, write(value));
    else if (wire === 2) for (const element of value) parts.push(key, write(element));
    else if (value.length) parts.push(key, varint(value.length), ...value.map(write));
  }
  return Buffer.concat(parts);
}

/**
 * Reads until the bytes run out. A field that wasn't sent is missing from the record, and so is a
 * list that was empty.
 */
export function decodeRecord(bytes: Buffer, definition: Definition, all: Definitions): Record<string, unknown> {
  const record: Record<string, unknown> = {};
  const from = new Reader(bytes);
  while (from.left) {
    const key = from.varint();
    const [name, field] = Object.entries(definition.fields).find(([, { tag }]) => tag === key >> 3) ?? [];
    if (!name || !field) throw new Error(`no field has the tag ${key >> 3}`);
    const { wire, read } = codecOf(field.type, definition, all);
    // A wrong wire type means that the two sides disagree on the definition; reading on would take
    // the following bytes for something else.
    if (wire !== key % 8) throw new Error(`${name} has the wire type ${key % 8} in place of ${wire}`);
    if (field.option !== 'repeated') {
      record[name] = read(from);
      continue;
    }
    const list = (record[name] ??= []) as unknown[];
    // With wire type 2 one key brings one element, so the list grows over several rounds of the
    // outer loop. Otherwise a count follows the key and all elements are read here.
    for (let count = wire === 2 ? 1 : from.varint(); count > 0; count--) list.push(read(from));
  }
  return record;
}

/** Reads bytes from first to last and throws where they end too early. */
export class Reader {
  private at = 0;

  constructor(private readonly bytes: Buffer) {}

  get left(): number {
    return this.bytes.length - this.at;
  }

  take(length: number): Buffer {
    if (length > this.left) throw new Error(`${length} bytes wanted, ${this.left} left`);
    // The start is evaluated before `+=` moves the position on. The result is a view of the same
    // memory, not a copy.
    return this.bytes.subarray(this.at, (this.at += length));
  }

  varint(): number {
    let value = 0;
    // Seven bits a byte, the lowest first; a byte below 128 is the last. Multiplying instead of
    // shifting keeps values beyond 32 bits intact. 172 and 2 give 44 + 2 * 128 = 300.
    for (let unit = 1; ; unit *= 128) {
      const byte = this.take(1)[0];
      value += (byte % 128) * unit;
      if (byte < 128) return value;
    }
  }
}

/**
 * Takes whole numbers from 0 on; signed ones go through `zigzag` first. 300 becomes 172 and 2, and
 * 0 still takes one byte.
 */
export function varint(value: number): Buffer {
  const bytes: number[] = [];
  for (; value > 127; value = Math.floor(value / 128)) bytes.push((value % 128) + 128);
  return Buffer.from([...bytes, value]);
}

const zigzag: Codec = {
  wire: 0,
  // Folds the sign into the lowest bit, so that small negative numbers stay short: 0, -1, 1, -2
  // become 0, 1, 2, 3. Odd numbers are the negative ones when read back.
  write: (value: number) => varint(value < 0 ? -2 * value - 1 : 2 * value),
  read: (from) => {
    const value = from.varint();
    return value % 2 ? -(value + 1) / 2 : value / 2;
  },
};

const simple: Record<string, Codec> = {
  uInt32: { wire: 0, write: varint, read: (from) => from.varint() },
  int32: zigzag,
  sInt32: zigzag,
  float: {
    wire: 5,
    write: (value: number) => {
      const bytes = Buffer.alloc(4);
      bytes.writeFloatLE(value);
      return bytes;
    },
    read: (from) => from.take(4).readFloatLE(),
  },
  double: {
    wire: 1,
    write: (value: number) => {
      const bytes = Buffer.alloc(8);
      bytes.writeDoubleLE(value);
      return bytes;
    },
    read: (from) => from.take(8).readDoubleLE(),
  },
  string: {
    wire: 2,
    // The length counts the bytes of the UTF-8 text, not its characters.
    write: (value: string) => withLength(Buffer.from(value)),
    read: (from) => from.take(from.varint()).toString(),
  },
};

function codecOf(type: string, { messages }: Definition, all: Definitions): Codec {
  if (simple[type]) return simple[type];
  // Shared messages are listed under the key "message " and their name. The nested definition then
  // takes the place of the current one, so its fields see its own messages and the shared ones,
  // but not those of the message around it.
  const nested = messages[type] ?? all[`message ${type}`];
  if (!nested) throw new Error(`no type is called ${type}`);
  return {
    wire: 2,
    // The fields inside are looked up only when a value is written or read, so a message may
    // contain itself.
    write: (value: object) => withLength(encodeRecord(value, nested, all)),
    read: (from) => decodeRecord(from.take(from.varint()), nested, all),
  };
}

function withLength(bytes: Buffer): Buffer {
  return Buffer.concat([varint(bytes.length), bytes]);
}
