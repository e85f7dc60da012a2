import sharp, { type Sharp } from 'sharp';

/** A WebP file of 256 colours at most, which is smaller without further loss than with it. Less `dither` makes it smaller. */
export async function fewColours(picture: Sharp, dither = 1): Promise<Buffer> {
  const reduced = await picture.png({ palette: true, effort: 7, dither, compressionLevel: 1 }).toBuffer();
  return sharp(reduced).webp({ lossless: true, effort: 2 }).toBuffer();
}
