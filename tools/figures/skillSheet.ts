import { parseArgs } from 'node:util';
import { skillFilms } from '#tools/figures/clips/skills/skills';
import { drawSheet, label } from '#tools/figures/drawSheet';
import { place } from '#tools/pictures/drawing/svg';
import { figure, groundShadow } from '#tools/pictures/figures/figure';
import { lookById } from '#tools/pictures/figures/looks';
import { skills as table } from '#tools/tables/skills';

// Puts the skills side by side, each on those whom it meets, at its strongest moment or at several, to match them with
// their names and to judge them. Names, ids or jobs choose some of them:
// npx tsx tools/figures/skillSheet.ts [--moments 0.1,0.4,0.8] [--columns 8] [--scale 1] FILE.png [NAME…]

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    columns: { type: 'string', default: '8' },
    moments: { type: 'string', default: '0.35' },
    scale: { type: 'string', default: '1' },
  },
});
const [file, ...chosen] = positionals;

const all = Object.entries(table());
const skills = all.filter(
  ([id, { name, actor }]) => !chosen.length || [id, name, actor].some((word) => chosen.includes(word)),
);

/** As high as in a fight. */
const target = place(groundShadow(52) + figure(lookById('102010')!), { scale: [-0.46, 0.46] });
const crowd = [-74, 70, 0].map((x, i) => place(target, { x, y: i * 10 - 8 })).join('');

const cells = skills.flatMap(([id, { name, desp, range, obj }]) =>
  values.moments.split(',').map((moment) => {
    const film = skillFilms[id];
    const bodies = obj ? '' : range === 'all' ? crowd : target;
    const y = obj ? 150 : 256;
    return (
      place(bodies, { x: 160, y }) +
      place(film(Number(moment)), { x: 160, y }) +
      label(name, 10, 24, 16) +
      label(desp, 10, 292, 12)
    );
  }),
);

await drawSheet(file, cells, {
  ...{ width: 320, height: 304, letters: all.map(([, { name, desp }]) => name + desp).join('') },
  ...{ columns: Number(values.columns), scale: Number(values.scale) },
});
