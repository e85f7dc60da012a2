/*
 * Translates between bytes and the two layers of the game's protocol. A package is a type, a
 * length of three bytes and a body; the body of a data package is a message with a flag, an id if
 * it is a request or response, a route unless it is a response, and the content. The `Dictionary`
 * decides whether a route travels as a code and whether its content is protobuf or JSON.
 */
import { type Definitions, decodeRecord, encodeRecord, Reader, varint } from '#standin/server/protobuf';

export const HANDSHAKE = 1;
export const HANDSHAKE_ACK = 2;
export const HEARTBEAT = 3;
export const DATA = 4;
export const KICK = 5;

/**
 * These sit in the flag above its lowest bit, which tells whether the route is a code: a coded
 * push is 3 * 2 + 1 = 7.
 */
const REQUEST = 0;
const NOTIFY = 1;
const RESPONSE = 2;
const PUSH = 3;

/** What both sides know of the routes since the handshake. */
export interface Dictionary {
  codes: Record<string, number>;
  /** Of the messages that the client sends. */
  client: Definitions;
  /** Of the pushes that it gets. */
  server: Definitions;
}

export interface Message {
  /** 0 when the client wants no answer. */
  id: number;
  route: string;
  body: unknown;
}

export function encodePackage(type: number, body: Uint8Array = new Uint8Array()): Buffer {
  const head = Buffer.from([type, 0, 0, 0]);
  head.writeUIntBE(body.length, 1, 3);
  return Buffer.concat([head, body]);
}

export function decodePackage(bytes: Buffer): { type: number; body: Buffer } {
  const body = bytes.subarray(4);
  const length = bytes.readUIntBE(1, 3);
  // One package has to fill the bytes exactly; a rest behind it is refused like a missing part.
  if (length !== body.length) throw new Error(`a package names ${length} bytes and brings ${body.length}`);
  return { type: bytes[0], body };
}

export function decodeMessage(bytes: Buffer, { codes, client }: Dictionary): Message {
  const from = new Reader(bytes);
  const [flag] = from.take(1);
  const type = flag >> 1;
  if (type !== REQUEST && type !== NOTIFY) throw new Error(`a client sends no message with the flag ${flag}`);
  const id = type === REQUEST ? from.varint() : 0;
  // The reader moves on with each `take`, so flag, id, route and body must be read in this order.
  const route = flag % 2 ? routeOf(from.take(2).readUInt16BE(), codes) : from.take(from.take(1)[0]).toString('latin1');
  const body = from.take(from.left);
  return {
    id,
    route,
    body: client[route] ? decodeRecord(body, client[route], client) : JSON.parse(body.toString()),
  };
}

export function encodeResponse(id: number, body: unknown): Buffer {
  return Buffer.concat([Buffer.from([RESPONSE * 2]), varint(id), json(body)]);
}

export function encodePush(route: string, body: unknown, { codes, server }: Dictionary): Buffer {
  const code = codes[route];
  // Code 300 becomes 7, 1, 44. A route without a code, or with code 0, is spelled out behind one
  // byte for its length.
  const head = code ? [PUSH * 2 + 1, code >> 8, code % 256] : [PUSH * 2, route.length, ...Buffer.from(route)];
  const bytes = server[route] ? encodeRecord(body as object, server[route], server) : json(body);
  return Buffer.concat([Buffer.from(head), bytes]);
}

export function json(value: unknown): Buffer {
  return Buffer.from(JSON.stringify(value));
}

function routeOf(code: number, codes: Record<string, number>): string {
  const known = Object.keys(codes).find((route) => codes[route] === code);
  if (!known) throw new Error(`no route has the code ${code}`);
  return known;
}
