const HEADER_BYTES = 4;
const MAX_LENGTH = 0xffffff;

/** The frame of every socket message: a type byte, the body's length in three bytes, the body. */
export class Package {
  static readonly TYPE_HANDSHAKE = 1;
  static readonly TYPE_HANDSHAKE_ACK = 2;
  static readonly TYPE_HEARTBEAT = 3;
  static readonly TYPE_DATA = 4;
  static readonly TYPE_KICK = 5;

  static encode(type: number, body?: Uint8Array): Uint8Array {
    const length = body?.length ?? 0;
    if (length > MAX_LENGTH) throw new Error(`a body of ${length} bytes is too long`);
    const bytes = new Uint8Array(HEADER_BYTES + length);
    new DataView(bytes.buffer).setUint32(0, length);
    bytes[0] = type;
    if (body) bytes.set(body, HEADER_BYTES);
    return bytes;
  }

  /** Gives no body when fewer bytes came than the header tells. */
  static decode(bytes: Uint8Array): { type: number; body?: Uint8Array; length: number } {
    if (bytes.length < HEADER_BYTES) throw new Error('the header is cut short');
    const length = (bytes[1] << 16) | (bytes[2] << 8) | bytes[3];
    const end = HEADER_BYTES + length;
    return { type: bytes[0], body: end <= bytes.length ? bytes.subarray(HEADER_BYTES, end) : undefined, length };
  }
}
