/*
 * Turns a message into the bytes of a data package and back. Both directions go through the parts
 * in the same order, since nothing but the flag byte tells whether an id follows and whether the
 * route is a code or text. Routedic supplies the codes and Protobuf the bodies it has a definition
 * for; other bodies are JSON.
 */
import { ByteReader } from '#net/ByteReader';
import { ByteWriter } from '#net/ByteWriter';
import { Protobuf } from '#net/Protobuf';
import { Protocol } from '#net/Protocol';
import { Routedic } from '#net/Routedic';

export interface DecodedMessage {
  /** 0 when the message has none. */
  id: number;
  type: number;
  /**
   * Empty for an answer: whoever asked knows it by the id.
   */
  route: string;
  body: unknown;
}

/** The content of a data package: a flag byte, the id, the route, the body. */
export class Message {
  static readonly TYPE_REQUEST = 0;
  static readonly TYPE_NOTIFY = 1;
  static readonly TYPE_RESPONSE = 2;
  static readonly TYPE_PUSH = 3;

  static readonly MSG_COMPRESS_ROUTE_MASK = 1;
  static readonly MSG_TYPE_MASK = 7;

  static readonly MSG_FLAG_BYTES = 1;
  static readonly MSG_ROUTE_CODE_BYTES = 2;
  static readonly MSG_ROUTE_CODE_MAX = 65535;
  /**
   * Five bytes of seven bits make 35, enough for any id of 32 bits.
   */
  static readonly MSG_ID_MAX_BYTES = 5;
  static readonly MSG_ROUTE_LEN_BYTES = 1;

  /** A request, or a notification when the id is 0. Throws when the message can't be written. */
  static encode(id: number, route: string, msg: object): Uint8Array {
    const type = id ? this.TYPE_REQUEST : this.TYPE_NOTIFY;
    const code = Routedic.getID(route);
    const out = new ByteWriter();
    // A notification with a route code gives (1 << 1) | 1 = 3.
    out.byte((type << 1) | (code ? this.MSG_COMPRESS_ROUTE_MASK : 0));
    if (id) out.varint(id);
    if (code) writeRouteCode(out, code);
    else writeRoute(out, route);
    out.block(Protobuf.encode(route, msg) ?? Protocol.strencode(JSON.stringify(msg)));
    return out.finish();
  }

  /** Throws on damaged data. */
  static decode(bytes: Uint8Array): DecodedMessage {
    const data = new ByteReader(bytes);
    const flag = data.byte();
    const type = (flag >> 1) & this.MSG_TYPE_MASK;
    // The mask lets 4 to 7 through, which mean nothing here.
    if (type > this.TYPE_PUSH) throw new Error(`the message type ${type} is unknown`);

    const hasId = type === this.TYPE_REQUEST || type === this.TYPE_RESPONSE;
    const id = hasId ? data.varint(this.MSG_ID_MAX_BYTES) : 0;
    if (hasId && !id) throw new Error('the id is 0');
    // An answer has no route bytes, so its body begins right after the id and no definition can be
    // looked up.
    if (type === this.TYPE_RESPONSE) return { id, type, route: '', body: Protocol.jsondecode(data.rest()) };

    const route = flag & this.MSG_COMPRESS_ROUTE_MASK ? readRouteCode(data) : readRoute(data);
    const body = data.rest();
    return { id, type, route, body: Protobuf.decode(route, body) ?? Protocol.jsondecode(body) };
  }
}

function writeRouteCode(out: ByteWriter, code: number): void {
  // setUint16 would wrap without a word: 65536 would go out as 0.
  if (code > Message.MSG_ROUTE_CODE_MAX) throw new Error(`the route code ${code} is too high`);
  // The high byte goes first, as DataView does by default: 258 becomes 1, 2.
  out.view(Message.MSG_ROUTE_CODE_BYTES).setUint16(0, code);
}

function readRouteCode(data: ByteReader): string {
  const code = data.view(Message.MSG_ROUTE_CODE_BYTES).getUint16(0);
  const route = Routedic.getName(code);
  if (route === undefined) throw new Error(`the route code ${code} is unknown`);
  return route;
}

function writeRoute(out: ByteWriter, route: string): void {
  const text = Protocol.strencode(route);
  // Counts encoded bytes, not characters, as the reader does.
  if (text.length > 255) throw new Error('the route is too long');
  out.byte(text.length);
  out.block(text);
}

const readRoute = (data: ByteReader) => Protocol.strdecode(data.block(data.byte()));
