/*
 * Turns SVG into pixels at a chosen zoom and hands them on as a sharp image.
 */
import { renderAsync } from '@resvg/resvg-js';
import sharp, { type Sharp } from 'sharp';

export const svgFile = ({ width, height }: { width: number; height: number }, drawing: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${drawing}</svg>`;

export async function rasterise(svg: string | Buffer, scale: number): Promise<Sharp> {
  const image = await renderAsync(svg, { fitTo: { mode: 'zoom', value: scale }, font: { loadSystemFonts: false } });
  // The pixels carry colours already multiplied by their alpha; without the flag, half-transparent
  // edges would come out too dark.
  return sharp(image.pixels, {
    raw: { width: image.width, height: image.height, channels: 4, premultiplied: true },
  });
}
