const encoder = new TextEncoder();
const decoder = new TextDecoder('utf-8', { ignoreBOM: true });

/** Text as UTF-8 bytes and back. */
export class Protocol {
  static strencode(text: string): Uint8Array {
    return encoder.encode(text);
  }

  static strdecode(bytes: Uint8Array): string {
    return decoder.decode(bytes);
  }

  static jsondecode(bytes: Uint8Array): unknown {
    try {
      return JSON.parse(this.strdecode(bytes));
    } catch {
      // The parser's own message quotes the text, which may hold a token.
      throw new Error('the body is no JSON');
    }
  }
}
