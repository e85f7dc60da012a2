/*
 * Paints icons as strings of SVG markup, laid out on a square of about 100 by 100 with its middle
 * at (50, 50). The painters here take no colours from their caller; what they share are the paints
 * made once below, the fittings and outline from the paint module, and a few helpers. Parts are
 * joined in painting order, so later ones cover earlier ones. Small parts that repeat around a
 * centre are drawn at the origin, then turned and moved to (50, 50).
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { circle, downward, path, place, radial, rect, sideward, slanting, stroke } from '#tools/pictures/drawing/svg';
import { fittings, lined, type Painter, turned } from '#tools/pictures/items/paint';

// Things that stand for a place, a feature or an ability.

const letterPaper = downward('#FFF8E6', '#E6CE9E');
/**
 * Shared by the letter's seal, the calendar's head and the flag, so a change shows in three icons.
 */
const vermilion = downward('#F0785E', '#A22F24');
/**
 * Roofs of the city wall, the gate and the tower; a change here shows in those three.
 */
const jadeRoof = downward('#6FBDB4', '#1F5B60');

// Features

export const letter: Painter = () =>
  path('M8 22H92V82H8Z', letterPaper, lined()) +
  stroke('M10 80L40 52M90 80L60 52', '#B9985E', 3) +
  path('M8 22H92L54 58Q50 61 46 58Z', downward('#FFFDF4', '#F0DDB4'), lined()) +
  circle(50, 56, 12, vermilion, lined(2.6)) +
  stroke('M50 50V62M44 56H56', '#FFE3B0', 3);

export const calendar: Painter = () => {
  // Three days above and one below. The rest of the lower row stays empty, because the tick takes
  // its place.
  const days = [
    [28, 52],
    [50, 52],
    [72, 52],
    [28, 72],
  ];
  return (
    path('M12 18H88V90H12Z', downward('#FFFDF4', '#EBD9B2'), lined()) +
    path('M12 16H88V38H12Z', vermilion, lined()) +
    [30, 70].map((x) => rect(x - 4, 6, 8, 20, 4, fittings, lined(2.4))).join('') +
    days.map(([x, y]) => circle(x, y, 5, '#D9BE8C')).join('') +
    stroke('M46 70L56 80L76 58', '#2F9A7C', 8)
  );
};

export const crossedSwords: Painter = () => {
  // Upright around x 50, from the point at -8 to the pommel. The two middle colour stops, 0.49 and
  // 0.51, nearly touch, so the shade jumps there and reads as the ridge of the blade.
  const sword =
    path(
      'M43 66L43 10L50 -8L57 10L57 66Z',
      sideward('#FDFEFE', ['#C9D6DC', 0.49], ['#9BACB6', 0.51], '#7C8D98'),
      lined(),
    ) +
    path('M32 64H68L64 74H36Z', fittings, lined(2.6)) +
    rect(46, 74, 8, 18, 2, '#9C2B22', lined(2.2)) +
    circle(50, 96, 5, fittings, lined(2.2));
  // The second sword is the first one flipped: the scale of -1 mirrors x and the shift of 100
  // brings it back into the square, so 30 becomes 70. It is painted later and lies on top.
  const leaning = turned(42, sword);
  return leaning + place(leaning, { x: 100, scale: [-1, 1] });
};

/**
 * The pole spans 16 to 24, and the cloth starts exactly at its right edge. The knob comes last,
 * over the top of the pole.
 */
export const flag: Painter = () =>
  rect(16, 4, 8, 92, 4, sideward('#B98552', '#6A4028'), lined(2.8)) +
  path('M24 12Q46 2 62 14Q78 24 92 14Q86 34 92 56Q76 66 60 56Q44 46 24 56Z', vermilion, lined()) +
  stroke('M28 18Q46 9 60 19Q76 29 88 20', '#FFC9A0', 3, 0.8) +
  stroke('M44 24L68 46M68 24L44 46', '#FFE9B0', 6) +
  circle(20, 5, 6, fittings, lined(2.4));

/**
 * The cloth begins at 14, inside the pole that ends at 16, so no gap opens between them. The two
 * knobs cover the pole's ends at 10 and 90.
 */
export const unionBanner: Painter = () =>
  rect(10, 8, 80, 8, 4, downward('#B98552', '#6A4028'), lined(2.6)) +
  path('M20 14H80V74L50 94L20 74Z', downward('#4FB3A5', '#1B5F5E'), lined()) +
  path('M28 18H72V70L50 85L28 70Z', 'none', { stroke: '#F3D58A', 'stroke-width': 3 }) +
  path('M50 26L60 42L56 58H44L40 42Z', fittings, lined(2.4)) +
  [10, 90].map((x) => circle(x, 12, 6, fittings, lined(2.4))).join('');

/**
 * The joints are staggered from course to course. The one at 50 stops at 62, where the crown of
 * the gate begins, and the lower courses leave the middle free. Moving the gate means redrawing
 * these joints.
 */
export const cityWall: Painter = () =>
  path('M8 48H92V92H8Z', downward('#D8CFB6', '#96886C'), lined()) +
  stroke('M10 62H90M10 76H90M26 50V62M50 50V62M74 50V62M18 62V76M82 62V76M26 76V90M74 76V90', '#7C6E54', 2, 0.6) +
  path('M36 92V70Q50 54 64 70V92Z', '#3A2A22', lined(2.6)) +
  path('M22 30H78V50H22Z', downward('#A23B2E', '#D9694E'), lined(2.6)) +
  path('M4 30Q22 26 30 8H70Q78 26 96 30Q90 38 78 36H22Q10 38 4 30Z', jadeRoof, lined()) +
  stroke('M40 12L34 32M50 12V32M60 12L66 32', '#123E44', 2, 0.7) +
  path('M27 4H73V12H27Z', fittings, lined(2.4));

/**
 * The firelight fades to nothing at its edge by keeping one colour and lowering only its opacity,
 * so no rim shows on the dark mouth. It has to come after the mouth and before the bowl and the
 * flame.
 */
export const cave: Painter = () =>
  path('M4 92Q6 54 24 42Q28 16 50 8Q74 16 78 40Q94 54 96 92Z', slanting('#A9BDB8', '#6E8A88', '#3F5A5E'), lined()) +
  stroke('M30 44Q26 60 18 74M70 40Q78 58 84 70M44 16Q36 24 36 34', '#2E474C', 3, 0.6) +
  path('M28 92Q28 56 50 52Q72 56 72 92Z', '#17232A', lined()) +
  circle(50, 78, 18, radial('#FFE9A8', ['#F0B24E', 0.4, 0.7], ['#F0B24E', 1, 0])) +
  path('M42 92H58L55 82H45Z', fittings, lined(2)) +
  path('M50 66Q57 74 50 82Q43 74 50 66Z', '#FFF3C4') +
  path('M12 44Q16 32 28 38Q34 28 42 38Q32 48 12 44Z', downward('#7FBF7A', '#3A7A4C'), lined(2.4));

export const cog: Painter = () => {
  // Reaches from 22 to 46 away from the centre. The disc of radius 34, painted over the eight
  // teeth, hides their inner ends and leaves 12 showing.
  const tooth = rect(-9, -46, 18, 24, 4, downward('#F7E0A0', '#C98A34'), lined(2.8));
  return (
    Array.from({ length: 8 }, (_, index) => place(tooth, { x: 50, y: 50, turn: index * 45 })).join('') +
    circle(50, 50, 34, fittings, lined()) +
    circle(50, 50, 20, downward('#2F6E70', '#5FB8A8'), lined(2.8)) +
    circle(50, 50, 9, '#17303A', lined(2)) +
    stroke('M26 40Q32 26 46 22', '#ffffff', 3.4, 0.7)
  );
};

export const compass: Painter = () => {
  // A turn divisible by 90 leaves 0, which counts as false, and gets the broad mark; 45, 135 and
  // the like get the thin one. The function goes straight to map, so a second parameter would
  // receive the index.
  const mark = (turn: number): string =>
    place(turn % 90 ? rect(-1, -32, 2, 5, 0, '#F3D58A') : rect(-2, -32, 4, 7, 0, '#F3D58A'), { x: 50, y: 50, turn });
  // Two halves that meet at the origin, red upward and pale downward, so that one turn moves both.
  // The round cap painted later covers the seam.
  const needle =
    path('M0 -36L9 0H-9Z', downward('#F0785E', '#C23A2C'), lined(2.4)) +
    path('M0 36L9 0H-9Z', downward('#C9D6DC', '#FDFEFE'), lined(2.4));
  return (
    circle(50, 50, 44, fittings, lined()) +
    circle(50, 50, 35, radial('#3F7F86', '#173C48'), lined(2.4)) +
    [0, 45, 90, 135, 180, 225, 270, 315].map(mark).join('') +
    place(needle, { x: 50, y: 50, turn: 38 }) +
    circle(50, 50, 6, fittings, lined(2.2)) +
    stroke('M14 38Q20 20 38 12', '#ffffff', 3.4, 0.7)
  );
};

// Places

export const sectGate: Painter = () =>
  [14, 34, 58, 78].map((x) => rect(x, 40, 8, 54, 2, sideward('#D9694E', '#8C2A20'), lined(2.6))).join('') +
  rect(10, 50, 80, 9, 2, downward('#D9694E', '#A23B2E'), lined(2.6)) +
  path(
    'M2 40Q16 36 22 24H40L38 42Q16 44 2 40ZM98 40Q84 36 78 24H60L62 42Q84 44 98 40Z',
    downward('#5FA9A4', '#1F5B60'),
    lined(),
  ) +
  path('M18 28Q32 22 36 6H64Q68 22 82 28Q74 34 50 33Q26 34 18 28Z', jadeRoof, lined()) +
  path('M33 2H67V10H33Z', fittings, lined(2.4)) +
  rect(38, 34, 24, 18, 2, '#1C3A44', { stroke: '#F3D58A', 'stroke-width': 3 }) +
  stroke('M45 43H55', '#F3D58A', 3.4);

/**
 * Goes from the ground up: each roof is painted after the walls beneath it and covers their upper
 * edge, and the upper storey then stands over the ridge of the lower roof. The tip reaches -4,
 * slightly beyond the square.
 */
export const tower: Painter = () =>
  path('M8 94H92L84 84H16Z', downward('#E6DEC6', '#A4977A'), lined(2.6)) +
  rect(22, 62, 56, 24, 0, downward('#E9D5AC', '#FFF3DA'), lined(2.6)) +
  rect(43, 66, 14, 20, 0, '#FFCB6B', lined(2.2)) +
  [24, 34, 62, 72].map((x) => rect(x, 62, 5, 24, 0, '#B4432F')).join('') +
  path('M4 62Q20 58 26 42H74Q80 58 96 62Q86 70 74 66H26Q14 70 4 62Z', jadeRoof, lined()) +
  rect(34, 32, 32, 12, 0, '#FFF3DA', lined(2.4)) +
  [36, 47, 59].map((x) => rect(x, 32, 4, 12, 0, '#B4432F')).join('') +
  path('M16 34Q32 28 38 12H62Q68 28 84 34Q74 41 64 37H36Q26 41 16 34Z', jadeRoof, lined()) +
  path('M36 7H64V14H36Z', fittings, lined(2.4)) +
  path('M50 -4L55 6H45Z', fittings, lined(2));

// Abilities

export const heart: Painter = () =>
  path(
    'M50 92C16 66 4 48 8 30C14 8 40 8 50 28C60 8 86 8 92 30C96 48 84 66 50 92Z',
    slanting('#FF9C86', '#E0493A', '#94201E'),
    lined(5),
  ) + stroke('M20 38Q20 24 34 22', '#ffffff', 6, 0.8);

/**
 * The outline of both shields, symmetrical around x 50. The inner shapes in guard and taijiShield
 * are drawn to fit it and have to follow if it changes.
 */
const shieldShape = 'M50 4Q70 18 92 18Q94 68 50 96Q6 68 8 18Q30 18 50 4Z';

/**
 * The pale second shape closes along x 50, so it brightens only the left half.
 */
export const guard: Painter = () =>
  path(shieldShape, slanting('#9FD0F0', '#4F8FC8', '#234F84'), lined(5)) +
  path('M50 16V84Q18 62 18 27Q36 25 50 16Z', '#ffffff', { opacity: 0.28 }) +
  stroke('M50 30V66M34 46H66', '#FFF3CC', 7);

export const plume: Painter = () =>
  path(
    'M10 86C20 40 46 12 92 8C90 22 84 28 76 32L86 34C80 48 70 52 62 54L70 58C58 72 40 74 28 72L16 92Z',
    slanting('#C9F5DC', '#5FC48F', '#1F7A54'),
    lined(5),
  ) + stroke('M20 82Q40 46 78 20', '#1F6B4A', 4, 0.7);

/**
 * Goes from back to front, the middle petal first. The side petals are mirrored pairs, where x
 * becomes 100 - x, and each pair is a single path, so one gradient runs across both petals.
 */
export const lotus: Painter = () =>
  path('M50 20Q66 38 50 74Q34 38 50 20Z', downward('#F3E2FF', '#B07ADC'), lined(4)) +
  path('M20 34Q46 42 48 78Q22 72 20 34ZM80 34Q54 42 52 78Q78 72 80 34Z', downward('#E3C6FF', '#8A55C0'), lined(4)) +
  path('M2 58Q32 50 48 80Q18 90 2 58ZM98 58Q68 50 52 80Q82 90 98 58Z', downward('#CFA6F5', '#6A3A9E'), lined(4)) +
  circle(50, 12, 6, '#FFE38A', lined(3));

export const eye: Painter = () =>
  path('M4 54Q26 20 50 20Q74 20 96 54Q74 86 50 86Q26 86 4 54Z', downward('#FFFDF4', '#E3CFF5'), lined(5)) +
  circle(50, 53, 24, radial('#E7C9FF', ['#9A62D8', 0.6], '#5A2E96'), lined(4)) +
  circle(50, 53, 10, '#24123F') +
  circle(42, 44, 6, '#ffffff', { opacity: 0.9 }) +
  stroke('M50 4V12M20 12L26 20M80 12L74 20', '#F2BE4E', 6);

/** Stands for everything that makes stronger. */
export const boost: Painter = () =>
  circle(50, 50, 48, radial(['#8FF5DC', 0, 0.8], ['#3FC4B0', 1, 0])) +
  path('M50 4L90 46H68V62H32V46H10Z', downward('#FFF3B8', '#F2BE4E', '#B8741F'), lined(5)) +
  path('M32 72H68V92H32Z', downward('#F2BE4E', '#A9691F'), lined(5)) +
  stroke('M24 40L48 15', '#ffffff', 5, 0.75);

/**
 * Derives the glow and the shading from a single colour. The glow ends at an opacity of 0, so its
 * disc of radius 44 shows no edge.
 */
const star = (colour: string): string =>
  circle(50, 50, 44, radial([lighten(colour, 0.3), 0, 0.75], [colour, 1, 0])) +
  path(
    'M50 4L60 38L96 50L60 62L50 96L40 62L4 50L40 38Z',
    downward(lighten(colour, 0.85), colour, darken(colour, 0.35)),
    lined(),
  ) +
  circle(50, 50, 9, '#ffffff', { opacity: 0.9 });

/**
 * The colour is bound inside a function, so that star has the shape of a painter and runs only
 * when the icon is drawn.
 */
export const blueStar: Painter = () => star('#58C8F5');
export const violetStar: Painter = () => star('#B07AF0');

/**
 * The sign sits at 47, slightly above the middle, with a radius of 15, which keeps it clear of the
 * sides where the shield narrows.
 */
export const taijiShield: Painter = () =>
  path(shieldShape, fittings, lined()) +
  path(
    'M50 14Q66 25 83 27Q83 62 50 85Q17 62 17 27Q34 25 50 14Z',
    slanting('#AFDDD9', '#5FB8B0', '#428280'),
    lined(2.2),
  ) +
  yinYang(47, 15);

export const taiji: Painter = () =>
  circle(50, 50, 44, slanting('#AFDDD9', '#5FB8B0', '#428280'), lined()) + yinYang(50, 33);

/**
 * The sign around (50, y) with radius r; x is fixed, so moving it sideways needs place.
 */
function yinYang(y: number, r: number): string {
  const [light, dark] = ['#F7F2E2', '#23343C'];
  const half = r / 2;
  // Only the end of a path: it must start at the lowest point, (50, y + r). It climbs to the
  // centre and on to the top in two half circles that bulge left and then right. With y 50 and r
  // 33, their radius is 16.5 and the stops are 83, 50 and 17.
  const wave = `A${half} ${half} 0 0 1 50 ${y}A${half} ${half} 0 0 0 50 ${y - r}Z`;
  // The dark half lies over a full light disc. Its outer arc runs down the right side, so the
  // upper bulb stays light and takes the dark dot, while the lower bulb is dark and takes the
  // light one.
  return (
    circle(50, y, r, light, lined(2)) +
    path(`M50 ${y - r}A${r} ${r} 0 0 1 50 ${y + r}${wave}`, dark) +
    circle(50, y - half, 0.16 * r, dark) +
    circle(50, y + half, 0.16 * r, light)
  );
}
