/** So many bytes of a WebP file tell its size. */
export const WEBP_HEAD = 30;

const [LOSSY, LOSSLESS, EXTENDED] = [0x56503820, 0x5650384c, 0x56503858];

/** Width and height of the picture whose file begins so. */
export function webpSize(head: ArrayBuffer): { width: number; height: number } {
  const file = new DataView(head);
  const kind = file.byteLength < WEBP_HEAD ? 0 : file.getUint32(12);
  if (kind === EXTENDED) return sizeOf(file.getUint32(24, true), file.getUint32(26, true) >>> 8, 0xffffff);
  const bits = kind === LOSSLESS ? file.getUint32(21, true) : 0;
  if (bits) return sizeOf(bits, bits >>> 14, 0x3fff);
  if (kind === LOSSY) return { width: file.getUint16(26, true) & 0x3fff, height: file.getUint16(28, true) & 0x3fff };
  throw new Error('no WebP file');
}

/** Both are stored without their last pixel. */
const sizeOf = (width: number, height: number, mask: number) => ({
  width: (width & mask) + 1,
  height: (height & mask) + 1,
});
