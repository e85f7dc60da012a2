import { readFile, writeFile } from 'node:fs/promises';
import { Resvg } from '@resvg/resvg-js';
import subsetFont from 'subset-font';
import { cached, hash } from '#tools/pictures/cache';
import { blackened, place, withDefinitions } from '#tools/pictures/drawing/svg';
import { figure, groundShadow } from '#tools/pictures/figures/figure';
import { portraitById } from '#tools/pictures/figures/figures';
import { lookById } from '#tools/pictures/figures/looks';
import { idsOf, partnerById } from '#tools/pictures/gameObjects';
import { svgFile } from '#tools/pictures/rasterise';

// Puts the partners side by side, to tell them apart and to judge them: each as a figure with a head of 64 pixels and a
// black shape. Names or ids choose some of them:
// npx tsx tools/figures/partnerSheet.ts FILE.png [--scale 1] [--columns 9] [NAME…]

const FONT = '@fontsource/noto-sans-sc/files/noto-sans-sc-chinese-simplified-700-normal.woff2';
const [WIDTH, HEIGHT] = [236, 216];

const options: Record<string, number> = { scale: 1, columns: 8 };
const words = process.argv.slice(2);
for (const name of Object.keys(options)) {
  const at = words.indexOf(`--${name}`);
  if (at >= 0) options[name] = Number(words.splice(at, 2)[1]);
}
const [file, ...chosen] = words;
const ids = idsOf('partner').filter((id) => !chosen.length || chosen.includes(id) || chosen.includes(nameOf(id)));

function nameOf(id: string): string {
  return partnerById(id)!.name;
}

function cell(id: string): string {
  const look = lookById(id)!;
  const body = figure(look);
  return (
    `<rect x="3" y="3" width="${WIDTH - 6}" height="${HEIGHT - 6}" rx="10" fill="#D6E5DC"/>` +
    place(groundShadow(52) + body, { x: 78, y: 202, scale: 0.66 }) +
    blackened(place(body, { x: 190, y: 202, scale: 0.4 })) +
    place(portraitById(id)!.svg, { x: 160, y: 10, scale: 64 / 72 }) +
    `<text x="12" y="24" font-size="15" fill="#3F332E">${nameOf(id)}</text>`
  );
}

const letters = idsOf('partner').map(nameOf).join('');
const font = `${hash(FONT, letters)}.ttf`;
await cached(font, async () => subsetFont(await readFile(`node_modules/${FONT}`), letters, { targetFormat: 'sfnt' }));
const cells = ids.map((id, i) =>
  place(cell(id), { x: (i % options.columns) * WIDTH, y: Math.floor(i / options.columns) * HEIGHT }),
);
const size = { width: WIDTH * options.columns, height: HEIGHT * Math.ceil(ids.length / options.columns) };
const svg = svgFile(size, `<rect width="100%" height="100%" fill="#9FBFB4"/>${withDefinitions(cells.join(''))}`);
const picture = new Resvg(svg, {
  fitTo: { mode: 'zoom', value: options.scale },
  font: { loadSystemFonts: false, fontFiles: [`.cache/pictures/${font}`], defaultFontFamily: 'Noto Sans SC' },
});
await writeFile(file, picture.render().asPng());
