import { parseArgs } from 'node:util';
import { drawSheet, label } from '#tools/figures/drawSheet';
import { blackened, place } from '#tools/pictures/drawing/svg';
import { figure, groundShadow } from '#tools/pictures/figures/figure';
import { portraitById } from '#tools/pictures/figures/figures';
import { lookById } from '#tools/pictures/figures/looks';
import { idsOf, partnerById } from '#tools/pictures/gameObjects';

// Puts the partners side by side, to tell them apart and to judge them: each as a figure, a head of 64 pixels and a
// black shape. Names or ids choose some of them:
// npx tsx tools/figures/partnerSheet.ts [--columns 8] [--scale 1] FILE.png [NAME…]

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { columns: { type: 'string', default: '8' }, scale: { type: 'string', default: '1' } },
});
const [file, ...chosen] = positionals;

const nameOf = (id: string): string => partnerById(id)!.name;
const partners = idsOf('partner');
const ids = partners.filter((id) => !chosen.length || chosen.includes(id) || chosen.includes(nameOf(id)));

function cell(id: string): string {
  const body = figure(lookById(id)!);
  return (
    place(groundShadow(52) + body, { x: 78, y: 202, scale: 0.66 }) +
    blackened(place(body, { x: 190, y: 202, scale: 0.4 })) +
    place(portraitById(id)!.svg, { x: 160, y: 10, scale: 64 / 72 }) +
    label(nameOf(id), 12, 24, 15)
  );
}

await drawSheet(file, ids.map(cell), {
  ...{ width: 236, height: 216, letters: partners.map(nameOf).join('') },
  ...{ columns: Number(values.columns), scale: Number(values.scale) },
});
