/*
 * Lays the named pictures out in rows on one sheet and writes it to standard output as a PNG;
 * complaints about unknown names go to the error stream, where they can't mix with the image.
 */
import { parseArgs } from 'node:util';
import sharp, { type OverlayOptions } from 'sharp';
import { drawPicture, standardPictures } from '#tools/pictures/catalogue';
import { findSources } from '#tools/pictures/sources';

// Puts pictures side by side to look at them, all standard ones when no name is given:
// npx tsx tools/pictures/preview.ts [--background '#22353F'] [NAME…] > out.png

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { background: { type: 'string', default: '#6E9C9C' } },
});

for (const name of positionals) if (!drawPicture(name)) console.error(`There is no picture ${name}.`);

const width = 1400;
const gap = 12;
let [x, y, rowHeight] = [gap, gap, 0];
const layers: OverlayOptions[] = [];
for (const source of await findSources(positionals.length ? positionals : standardPictures)) {
  const input = await source.pixels();
  const size = await sharp(input).metadata();
  // A picture that would pass the right edge starts a new row: at x = 1000, one of 400 needs 1412
  // and wraps. Without x > gap, a very wide picture would wrap from an empty row too.
  if (x > gap && x + size.width + gap > width) [x, y, rowHeight] = [gap, y + rowHeight + gap, 0];
  layers.push({ input, left: x, top: y });
  x += size.width + gap;
  rowHeight = Math.max(rowHeight, size.height);
}
const sheet = { width: Math.max(width, ...layers.map(() => x)), height: y + rowHeight + gap, channels: 4 as const };
process.stdout.write(
  await sharp({ create: { ...sheet, background: values.background } })
    .composite(layers)
    .png()
    .toBuffer(),
);
