import { ByteReader } from '#net/ByteReader';
import { ByteWriter } from '#net/ByteWriter';
import { Protocol } from '#net/Protocol';

interface Field {
  option: 'required' | 'optional' | 'repeated';
  type: string;
  tag: number;
}

type Definition = { [field: string]: Field } & {
  /** Field names by tag. */
  __tags: Record<string, string>;
  __messages?: Record<string, Definition>;
};

type Definitions = Map<string, Definition>;

/** The definitions as the server sends them, by route: `client` for what the client sends, `server` for what it gets. */
export interface Protos {
  client?: Record<string, Definition>;
  server?: Record<string, Definition>;
}

// biome-ignore lint/suspicious/noExplicitAny: the definitions arrive at run time.
type Value = any;

interface Codec {
  wireType: number;
  write(out: ByteWriter, value: Value): void;
  read(data: ByteReader): Value;
}

const LENGTH_DELIMITED = 2;

const zigzag: Codec = {
  wireType: 0,
  write: (out, value) => out.varint(whole(value < 0 ? -value - 1 : value) * 2 + (value < 0 ? 1 : 0)),
  read: (data) => {
    const value = data.varint();
    return value % 2 ? -(value + 1) / 2 : value / 2;
  },
};

const codecs: Record<string, Codec> = {
  uInt32: { wireType: 0, write: (out, value) => out.varint(whole(value)), read: (data) => data.varint() },
  int32: zigzag,
  sInt32: zigzag,
  float: {
    wireType: 5,
    write: (out, value) => out.view(4).setFloat32(0, value, true),
    read: (data) => data.view(4).getFloat32(0, true),
  },
  double: {
    wireType: 1,
    write: (out, value) => out.view(8).setFloat64(0, value, true),
    read: (data) => data.view(8).getFloat64(0, true),
  },
  string: {
    wireType: LENGTH_DELIMITED,
    write: (out, value) => writeBlock(out, Protocol.strencode(value)),
    read: (data) => Protocol.strdecode(readBlock(data)),
  },
};

/** Message bodies by the definitions that the server sends in the handshake, shared by all clients. */
export class Protobuf {
  private static client: Definitions = new Map();
  private static server: Definitions = new Map();

  static init(protos?: Protos): void {
    this.client = new Map(Object.entries(protos?.client ?? {}));
    this.server = new Map(Object.entries(protos?.server ?? {}));
  }

  /** Gives nothing for a route without a definition; throws when the message doesn't fit its definition. */
  static encode(route: string, msg: object): Uint8Array | undefined {
    const definition = this.client.get(route);
    return definition && encodeRecord(msg, definition, this.client);
  }

  /** Gives nothing for a route without a definition; throws on damaged data. */
  static decode(route: string, bytes: Uint8Array): Record<string, Value> | undefined {
    const definition = this.server.get(route);
    return definition && decodeRecord(bytes, definition, this.server);
  }
}

function encodeRecord(record: object, definition: Definition, definitions: Definitions): Uint8Array {
  const out = new ByteWriter();
  for (const [name, value] of Object.entries(record)) {
    const field = definition[name];
    if (!field) continue;
    const repeated = field.option === 'repeated';
    // JSON leaves it out too.
    if (value === undefined && field.option === 'optional') continue;
    if (repeated && !value?.length) continue;
    if (value == null) throw new Error(`${name} has no value`);

    const codec = codecOf(field.type, definition, definitions);
    const key = field.tag * 8 + codec.wireType;
    if (repeated && isPacked(codec)) {
      out.varint(key);
      out.varint(value.length);
      for (const element of value) codec.write(out, element);
      continue;
    }
    for (const element of repeated ? value : [value]) {
      out.varint(key);
      codec.write(out, element);
    }
  }
  return out.finish();
}

function decodeRecord(bytes: Uint8Array, definition: Definition, definitions: Definitions): Record<string, Value> {
  const data = new ByteReader(bytes);
  const record: Record<string, Value> = {};
  while (!data.done) {
    const tag = Math.floor(data.varint() / 8);
    const name = definition.__tags[tag];
    if (!name) throw new Error(`no field has the tag ${tag}`);

    const field = definition[name];
    const codec = codecOf(field.type, definition, definitions);
    if (field.option !== 'repeated') {
      record[name] = codec.read(data);
      continue;
    }
    const list = (record[name] ??= []);
    for (let count = isPacked(codec) ? data.varint() : 1; count > 0; count--) list.push(codec.read(data));
  }
  return record;
}

/** A list of such values is one key, the count and the values. */
const isPacked = (codec: Codec) => codec.wireType !== LENGTH_DELIMITED;

function codecOf(type: string, definition: Definition, definitions: Definitions): Codec {
  return codecs[type] ?? messageCodec(type, definition, definitions);
}

function messageCodec(type: string, definition: Definition, definitions: Definitions): Codec {
  const nested = definition.__messages?.[type] ?? definitions.get(`message ${type}`);
  if (!nested) throw new Error(`the type ${type} is unknown`);
  return {
    wireType: LENGTH_DELIMITED,
    write: (out, value) => writeBlock(out, encodeRecord(value, nested, definitions)),
    // The server's way to say "none" is an empty message.
    read: (data) => {
      const block = readBlock(data);
      return block.length > 0 && decodeRecord(block, nested, definitions);
    },
  };
}

function whole(value: Value): number {
  if (!Number.isSafeInteger(value) || value < 0) throw new Error('a number is negative or not whole');
  return value;
}

function writeBlock(out: ByteWriter, block: Uint8Array): void {
  out.varint(block.length);
  out.block(block);
}

const readBlock = (data: ByteReader) => data.block(data.varint());
