/*
 * Lays SVG drawings out in a grid of equal cells, row by row, and writes them as one PNG file.
 * Before rendering, it cuts the font down to the letters of the sheet and puts the result in the
 * cache, because the renderer is given its font by path. That step has to be finished before the
 * renderer is made.
 */
import { readFile, writeFile } from 'node:fs/promises';
import { Resvg } from '@resvg/resvg-js';
import subsetFont from 'subset-font';
import { cached, hash } from '#tools/pictures/cache';
import { place, rect, withDefinitions } from '#tools/pictures/drawing/svg';
import { folders } from '#tools/pictures/folders';
import { svgFile } from '#tools/pictures/rasterise';

const FONT = 'node_modules/@fontsource/noto-sans-sc/files/noto-sans-sc-chinese-simplified-700-normal.woff2';

interface Sheet {
  columns: number;
  /** Of a cell. */
  width: number;
  height: number;
  /** Pixels a unit. */
  scale: number;
  /** All that its texts may say. */
  letters: string;
}

/**
 * Names no font, so the default family set in drawSheet applies. System fonts are off there, so
 * the characters of the text must be among the sheet's letters.
 */
export const label = (text: string, x: number, y: number, size: number): string =>
  `<text x="${x}" y="${y}" font-size="${size}" fill="#3F332E">${text}</text>`;

/** Writes a PNG file of drawings side by side, each on a plate of its own. */
export async function drawSheet(file: string, cells: string[], sheet: Sheet): Promise<void> {
  const { columns, width, height, scale, letters } = sheet;
  const placed = cells.map((cell, i) =>
    place(rect(3, 3, width - 6, height - 6, 10, '#D6E5DC') + cell, {
      x: (i % columns) * width,
      y: Math.floor(i / columns) * height,
    }),
  );
  // A last row that isn't full still takes its whole height: 10 cells in 4 columns make 3 rows.
  const size = { width: width * columns, height: height * Math.ceil(cells.length / columns) };
  const background = rect(0, 0, size.width, size.height, 0, '#9FBFB4');
  const font = `${hash(FONT, letters)}.ttf`;
  await cached(font, async () => subsetFont(await readFile(FONT), letters, { targetFormat: 'sfnt' }));
  const picture = new Resvg(svgFile(size, background + withDefinitions(placed.join(''))), {
    fitTo: { mode: 'zoom', value: scale },
    font: { loadSystemFonts: false, fontFiles: [`${folders.cache}/${font}`], defaultFontFamily: 'Noto Sans SC' },
  });
  await writeFile(file, picture.render().asPng());
}
