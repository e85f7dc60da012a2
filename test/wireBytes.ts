/** Bytes written out for a test: numbers are bytes, texts are UTF-8. */
export function wireBytes(...parts: (number | string)[]): Uint8Array {
  return Uint8Array.from(parts.flatMap((part) => (typeof part === 'number' ? part : [...Buffer.from(part)])));
}

/** A package of the given type. */
export function wirePackage(type: number, ...body: (number | string)[]): Uint8Array {
  const bytes = wireBytes(...body);
  return wireBytes(type, 0, bytes.length >> 8, bytes.length & 255, ...bytes);
}
