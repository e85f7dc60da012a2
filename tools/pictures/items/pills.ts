import { darken, gold, lighten } from '#tools/pictures/drawing/colours';
import { circle, halo, outline, place, stroke } from '#tools/pictures/drawing/svg';
import { bottle, pill, recipe } from '#tools/pictures/items/goods';
import { materials, type Painter } from '#tools/pictures/items/paint';
import { star } from '#tools/pictures/market/lights';

// A family has its colour and its sign, a grade the gold around it.

const GRADES = 4;
/** From here on the families come in bottles. */
const BOTTLED = 11;

const colours = [
  ...['#7FC46A', '#5FC7C0', '#6A9AE8', '#8FD0F0', '#F0BE4A', '#F08AA0', '#B084E0', '#6A78D8', '#E88A4A', '#9AB0BC'],
  ...['#E85A4A', '#4FB0E0', '#C07AE0'],
];
const signs = [
  'M34 56Q50 40 66 56',
  'M50 36V68M36 52H64',
  'M38 42L62 66M62 42L38 66',
  'M50 38A14 14 0 1 1 49 38',
  'M34 46H66M38 58H62',
  'M50 36L64 62H36Z',
];

/** A recipe has the colour of its pills. */
export const recipeAt =
  (family: number): Painter =>
  () =>
    recipe({ ...materials[0], cloth: darken(colours[family], 0.3), gem: colours[family] });

export function pillAt(index: number): Painter {
  const family = Math.floor(index / GRADES);
  const grade = index % GRADES;
  const gem = colours[family];
  const sign =
    stroke(signs[family % signs.length], darken(gem, 0.5), 7) +
    stroke(signs[family % signs.length], lighten(gem, 0.75), 3.6);
  return () => {
    const body = family < BOTTLED ? pill({ ...materials[0], gem }) + sign : bottle({ ...materials[0], gem });
    return (grade === 3 ? halo(50, 52, 50, '#FFD94A', 1) : '') + body + marks(grade);
  };
}

/** A ring of gold from the second grade on, and beads on it. */
function marks(grade: number): string {
  if (!grade) return '';
  const bead = (turn: number): string =>
    place(circle(0, -40, 6, gold[300], outline(gold.edge, 2)), { x: 50, y: 52, turn });
  const beads = [[], [180], [150, 210], [0, 120, 240]][grade].map(bead).join('');
  return (
    circle(50, 52, 40, 'none', outline(gold.edge, 6)) +
    circle(50, 52, 40, 'none', outline(gold[300], 3)) +
    beads +
    (grade === 3 ? star(80, 18, 14) : '')
  );
}
