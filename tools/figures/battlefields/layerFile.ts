import sharp, { type Sharp } from 'sharp';
import { type Layer, ROUND, SEAM } from '#tools/figures/battlefields/layers';
import { fewColours } from '#tools/figures/fewColours';
import { cached, hash } from '#tools/pictures/cache';
import { place } from '#tools/pictures/drawing/svg';
import { rasterise, svgFile } from '#tools/pictures/rasterise';

/** The next picture of a strip lies over the end of the one before. */
const OVERLAP = 4;
/** Room on both sides: the renderer fails on things that lie wholly outside. */
const MARGIN = 280;

/** Draws a layer that ends as it begins; gives the file's name in the cache. */
export async function layerFile({ height, svg }: Layer): Promise<string> {
  const whole = svgFile({ width: ROUND + SEAM + 2 * MARGIN, height }, place(svg, { x: MARGIN }));
  const file = `${hash(whole)}.webp`;
  await cached(file, async () => {
    const picture = await (await rasterise(whole, 1)).png({ compressionLevel: 1 }).toBuffer();
    const cut = (x: number, width: number): Sharp =>
      sharp(picture).extract({ left: MARGIN + x, top: 0, width, height });
    const fade = svgFile(
      { width: SEAM, height },
      `<linearGradient id="fade"><stop stop-opacity="1"/><stop offset="1" stop-opacity="0"/></linearGradient><path d="M0 0H${SEAM}V${height}H0Z" fill="url(#fade)"/>`,
    );
    const seam = await cut(ROUND, SEAM)
      .composite([{ input: Buffer.from(fade), blend: 'dest-in' }])
      .png()
      .toBuffer();
    const round = await cut(0, ROUND)
      .composite([{ input: seam, left: 0, top: 0 }])
      .png()
      .toBuffer();
    const overlap = await sharp(round).extract({ left: 0, top: 0, width: OVERLAP, height }).png().toBuffer();
    const complete = sharp(round)
      .extend({ right: OVERLAP, background: '#00000000' })
      .composite([{ input: overlap, left: ROUND, top: 0 }]);
    return fewColours(complete);
  });
  return file;
}
