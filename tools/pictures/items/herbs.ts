/*
 * Chooses and draws the picture of each herb. When the module loads, the herb names are turned
 * into a list of forms; a herb's place in that list then gives its form, and the number of earlier
 * herbs with the same form gives its colour. The form functions return SVG markup in the same box
 * of 100 by 100 as the other items. The table of forms has to stand above the list, because
 * building the list already reads it.
 */
import { darken, lighten, mix } from '#tools/pictures/drawing/colours';
import {
  between,
  circle,
  d,
  downward,
  path,
  place,
  radialFrom,
  sideward,
  slanting,
  stroke,
} from '#tools/pictures/drawing/svg';
import { namesOf } from '#tools/pictures/gameObjects';
import { contour, gemstone, lined, type Painter } from '#tools/pictures/items/paint';

// Herbs in seven forms. A form comes from what the herb is called, its colour sets it apart from its kin.

const leaf = slanting('#B4E39A', ['#5CA75C', 0.5], '#2F6E42');
/**
 * The same line is drawn twice, dark and then green. With the usual width of 5 the dark one is 10
 * wide, which leaves an edge of 2.5 on either side.
 */
const stalk = (data: string, width = 5): string => stroke(data, contour, width + 5) + stroke(data, '#6DB066', width);
const leaves = (...shapes: string[]): string => shapes.map((shape) => path(shape, leaf, lined(2.8))).join('');

/**
 * A form gets a single colour and no material, so a herb looks the same whichever material is
 * drawn for its id.
 */
type Form = (colour: string) => string;

const grass: Form = (colour) => {
  // The blade grows upwards from the origin, so the turn swings it about its root, which is then
  // set at 50, 94. Heights are negative because y points down in SVG.
  const blade = (turn: number, length: number, isTinted: boolean): string =>
    place(
      path(
        d`M-8 0Q-13 ${-length * 0.5} 2 ${-length}Q13 ${-length * 0.45} 8 0Z`,
        isTinted ? downward(lighten(colour, 0.45), [colour, 0.55], '#2F6E42') : leaf,
        lined(),
      ) + stroke(d`M0 -8Q-3 ${-length * 0.5} 2 ${-length * 0.78}`, '#EFFFE0', 2, 0.6),
      { x: 50, y: 94, turn },
    );
  // The outer blades come first and the upright one last, in front. With a length of 98 its tip
  // reaches 94 - 98 = -4, behind the bead.
  return (
    blade(-38, 76, false) +
    blade(36, 78, false) +
    blade(-18, 92, false) +
    blade(18, 90, true) +
    blade(0, 98, true) +
    gemstone(52, 10, 9, colour)
  );
};

/**
 * The stem begins at 44, under the cap, which is painted later and hides its upper end.
 */
const fungus: Form = (colour) =>
  path('M42 96C46 76 38 62 44 44H60C58 62 62 78 60 96Z', sideward('#E6C79A', '#8A5A38'), lined()) +
  path(
    'M4 46C4 20 28 6 52 6C78 6 98 24 96 46C84 58 68 50 50 56C32 60 14 58 4 46Z',
    downward(lighten(colour, 0.5), [colour, 0.45], darken(colour, 0.42)),
    lined(),
  ) +
  stroke(
    'M18 42C22 26 38 18 54 18C70 18 80 28 84 40M32 44C36 34 46 30 54 30C62 30 68 36 70 42',
    lighten(colour, 0.75),
    3,
    0.7,
  ) +
  path('M58 76C58 64 76 58 92 68C88 80 70 84 58 76Z', downward(lighten(colour, 0.4), darken(colour, 0.3)), lined(2.6));

/**
 * The herb's colour is mixed into a fixed tan, so the root stays earthy; the bead on top shows the
 * colour in full.
 */
const root: Form = (colour) =>
  path(
    'M50 30C72 30 76 50 66 62C70 74 84 78 92 92C76 92 66 84 58 76C56 86 58 94 50 100C46 92 46 84 44 76C34 84 24 92 8 90C18 78 30 74 34 62C24 48 28 30 50 30Z',
    between([24, 30], [76, 100], '#FFF0CE', [mix('#E8B878', colour, 0.45), 0.55], '#96592F'),
    lined(),
  ) +
  stroke('M40 44H56M38 54H50M48 64H62', '#96592F', 2.4, 0.65) +
  stalk('M50 30V14', 4) +
  leaves('M50 18C36 20 26 12 22 2C38 0 48 8 50 18Z', 'M50 18C64 20 74 12 78 2C62 0 52 8 50 18Z') +
  gemstone(50, 8, 7, colour);

const fruit: Form = (colour) =>
  stalk('M50 34C50 20 58 12 68 6', 4) +
  leaves('M56 22C66 6 84 6 96 12C90 28 72 34 56 22Z') +
  path(
    'M50 30C74 22 94 38 92 62C90 84 70 98 50 96C30 98 10 84 8 62C6 38 26 22 50 30Z',
    radialFrom([0.34, 0.3, 0.82], '#FFFFFF', [lighten(colour, 0.3), 0.25], [colour, 0.62], darken(colour, 0.5)),
    lined(),
  ) +
  stroke(
    'M26 56q8 8 16 0M42 56q8 8 16 0M58 56q8 8 16 0M34 70q8 8 16 0M50 70q8 8 16 0',
    darken(colour, 0.45),
    2.4,
    0.6,
  ) +
  stroke('M20 50Q22 38 34 34', '#FFFFFF', 4.4, 0.85);

const lotus: Form = (colour) => {
  // The petal's base lies near the origin, so turning fans the petals out from one point at 50,
  // 84, and scaling keeps them rooted there.
  const petal = (turn: number, scale: number): string =>
    place(
      path(
        'M0 4C-22 -10 -20 -44 0 -66C20 -44 22 -10 0 4Z',
        downward(lighten(colour, 0.75), colour, darken(colour, 0.12)),
        lined(),
      ) + stroke('M0 -54V-10', darken(colour, 0.3), 1.8, 0.5),
      { x: 50, y: 84, turn, scale },
    );
  // Petals go in pairs from the outside in, so that the larger middle one overlaps its neighbours.
  return (
    leaves('M4 84Q50 64 96 84Q78 98 50 98Q22 98 4 84Z') +
    petal(-64, 0.9) +
    petal(64, 0.9) +
    petal(-34, 1) +
    petal(34, 1) +
    petal(0, 1.1)
  );
};

/**
 * Stalk and leaves are a fixed green; the three berries alone carry the herb's colour.
 */
const vine: Form = (colour) =>
  stalk('M18 96C10 70 44 70 46 52C48 34 20 34 28 18C36 4 62 8 66 24C70 40 90 40 86 62', 6) +
  leaves(
    'M46 52C60 44 76 52 80 62C66 70 52 66 46 52Z',
    'M30 34C16 36 6 28 4 16C18 14 30 20 30 34Z',
    'M62 18C70 4 86 2 96 8C92 22 78 28 62 18Z',
    'M24 78C36 74 50 82 52 94C38 98 26 92 24 78Z',
  ) +
  gemstone(84, 70, 9, colour) +
  gemstone(68, 84, 9, colour) +
  gemstone(90, 88, 9, colour);

const flower: Form = (colour) => {
  // Built once and placed six times, 60 degrees apart, with its inner end at the origin as the
  // point to turn about.
  const petal = path(
    'M0 -2C-14 -12 -12 -28 0 -34C12 -28 14 -12 0 -2Z',
    downward(lighten(colour, 0.7), colour),
    lined(2.6),
  );
  return (
    stalk('M50 96C48 78 52 66 50 48') +
    leaves('M50 82C34 84 20 74 16 60C34 58 48 66 50 82Z', 'M50 76C66 78 80 68 84 54C66 52 52 60 50 76Z') +
    [0, 60, 120, 180, 240, 300].map((turn) => place(petal, { x: 50, y: 36, turn })).join('') +
    circle(50, 36, 9, downward('#FFF0B8', '#E0982E'), lined(2.4))
  );
};

/** By a character of the name; the last one that fits decides. */
const forms: [characters: string, form: Form][] = [
  ['草蒲蕨笋竹葵', grass],
  ['芝菌茯脂', fungus],
  ['参根乌蓉藕心', root],
  ['果子', fruit],
  ['莲萍', lotus],
  ['藤叶茶藻苔', vine],
  ['花兰菊蕙蕉', flower],
];
const colours = [
  ...['#8BD0F0', '#F08AA0', '#F5C24A', '#B084E0', '#E85A4A', '#5FC7A0', '#F0A0D8', '#F08A3A', '#6A88E8', '#C8E060'],
  ...['#E8E4D8', '#9A6AC8', '#4FC0D8', '#D84A80', '#C89A5A', '#7A8AA0', '#A0E0C8', '#F8E08A', '#B03A3A', '#5A6AC0'],
];

/**
 * Searches from the end of the name for a character found in the table: 花果 gives a fruit, 果花 a
 * flower. Spreading splits by code points, so rare characters stay whole. A name without a match,
 * or an empty one, becomes a flower.
 */
const formOf = (name: string): Form => {
  const last = [...name].reverse().find((one) => forms.some(([characters]) => characters.includes(one)));
  return forms.find(([characters]) => last && characters.includes(last))?.[1] ?? flower;
};
const kin = namesOf('herb').map(formOf);

export function herbAt(index: number): Painter {
  const form = kin[index];
  // Counts the earlier herbs of the same form: for grass, fruit, grass the third herb has one
  // before it and takes the second colour. After twenty of a form the colours repeat. Inserting a
  // herb shifts the colours of its later kin.
  const colour = colours[kin.slice(0, index).filter((one) => one === form).length % colours.length];
  return () => form(colour);
}
