/** Collects the bytes of an outgoing message. */
export class ByteWriter {
  private bytes = new Uint8Array(128);
  private length = 0;

  byte(value: number): void {
    const start = this.grow(1);
    this.bytes[start] = value;
  }

  /** A whole number from 0: seven bits a byte, the lowest first. */
  varint(value: number): void {
    for (; value > 127; value = Math.floor(value / 128)) this.byte((value % 128) + 128);
    this.byte(value);
  }

  block(data: Uint8Array): void {
    const start = this.grow(data.length);
    this.bytes.set(data, start);
  }

  /** The next bytes, to be filled by the caller. */
  view(length: number): DataView {
    const start = this.grow(length);
    return new DataView(this.bytes.buffer, start, length);
  }

  finish(): Uint8Array {
    return this.bytes.subarray(0, this.length);
  }

  /** Makes room and gives its start. */
  private grow(count: number): number {
    const start = this.length;
    this.length += count;
    if (this.length > this.bytes.length) {
      const former = this.bytes;
      this.bytes = new Uint8Array(this.length * 2);
      this.bytes.set(former);
    }
    return start;
  }
}
