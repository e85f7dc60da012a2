/** Reads the bytes of an incoming message in turn; throws where they end too early. */
export class ByteReader {
  private position = 0;

  constructor(private readonly bytes: Uint8Array) {}

  get done(): boolean {
    return this.position >= this.bytes.length;
  }

  byte(): number {
    if (this.done) throw new Error('the data ends too early');
    return this.bytes[this.position++];
  }

  /** Seven bits a byte, the lowest first. */
  varint(maxBytes = 10): number {
    let value = 0;
    let scale = 1;
    for (let read = 0; read < maxBytes; read++) {
      const byte = this.byte();
      value += (byte & 127) * scale;
      if (byte < 128) return value;
      // Multiplied, not shifted, because bit operators cut numbers to 32 bits. The bytes 0xac,
      // 0x02 give 44 + 2 * 128 = 300.
      scale *= 128;
    }
    throw new Error(`a number is longer than ${maxBytes} bytes`);
  }

  block(length: number): Uint8Array {
    const end = this.position + length;
    // Checked before the position moves, so a block that fails takes nothing.
    if (end > this.bytes.length) throw new Error('the data ends too early');
    // A window on the message's own memory, not a copy.
    const block = this.bytes.subarray(this.position, end);
    this.position = end;
    return block;
  }

  view(length: number): DataView {
    // The block's offset has to go along, or the view would start at the first byte of the whole
    // buffer.
    const { buffer, byteOffset } = this.block(length);
    return new DataView(buffer, byteOffset, length);
  }

  rest(): Uint8Array {
    return this.block(this.bytes.length - this.position);
  }
}
