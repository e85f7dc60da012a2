import { readFile, writeFile } from 'node:fs/promises';
import { parseArgs } from 'node:util';
import { Resvg } from '@resvg/resvg-js';
import subsetFont from 'subset-font';
import { cached, hash } from '#tools/pictures/cache';
import { blackened, place, rect, withDefinitions } from '#tools/pictures/drawing/svg';
import { figure, groundShadow } from '#tools/pictures/figures/figure';
import { portraitById } from '#tools/pictures/figures/figures';
import { lookById } from '#tools/pictures/figures/looks';
import { idsOf, partnerById } from '#tools/pictures/gameObjects';
import { svgFile } from '#tools/pictures/rasterise';

// Puts the partners side by side, to tell them apart and to judge them: each as a figure, a head of 64 pixels and a
// black shape. Names or ids choose some of them:
// npx tsx tools/figures/partnerSheet.ts [--columns 8] [--scale 1] FILE.png [NAME…]

const FONT = 'node_modules/@fontsource/noto-sans-sc/files/noto-sans-sc-chinese-simplified-700-normal.woff2';
const [WIDTH, HEIGHT] = [236, 216];

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { columns: { type: 'string', default: '8' }, scale: { type: 'string', default: '1' } },
});
const [file, ...chosen] = positionals;
const columns = Number(values.columns);

const nameOf = (id: string): string => partnerById(id)!.name;
const partners = idsOf('partner');
const ids = partners.filter((id) => !chosen.length || chosen.includes(id) || chosen.includes(nameOf(id)));

function cell(id: string): string {
  const body = figure(lookById(id)!);
  return (
    rect(3, 3, WIDTH - 6, HEIGHT - 6, 10, '#D6E5DC') +
    place(groundShadow(52) + body, { x: 78, y: 202, scale: 0.66 }) +
    blackened(place(body, { x: 190, y: 202, scale: 0.4 })) +
    place(portraitById(id)!.svg, { x: 160, y: 10, scale: 64 / 72 }) +
    `<text x="12" y="24" font-size="15" fill="#3F332E">${nameOf(id)}</text>`
  );
}

const cells = ids.map((id, i) => place(cell(id), { x: (i % columns) * WIDTH, y: Math.floor(i / columns) * HEIGHT }));
const size = { width: WIDTH * columns, height: HEIGHT * Math.ceil(ids.length / columns) };
const background = rect(0, 0, size.width, size.height, 0, '#9FBFB4');

const letters = partners.map(nameOf).join('');
const font = `${hash(FONT, letters)}.ttf`;
await cached(font, async () => subsetFont(await readFile(FONT), letters, { targetFormat: 'sfnt' }));
const sheet = new Resvg(svgFile(size, background + withDefinitions(cells.join(''))), {
  fitTo: { mode: 'zoom', value: Number(values.scale) },
  font: { loadSystemFonts: false, fontFiles: [`.cache/pictures/${font}`], defaultFontFamily: 'Noto Sans SC' },
});
await writeFile(file, sheet.render().asPng());
