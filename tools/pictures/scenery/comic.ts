/*
 * Draws the five panels of a comic as SVG strings. A scene function joins its fragments in
 * painting order, so whatever comes later in a sum lies in front: sky, then land, then buildings
 * and figures. panel() takes the finished string, cuts it to the frame and adds the border; scenes
 * may therefore paint past their panel. Scattered details come from seeded generators that are
 * read in a fixed order, so one more or one fewer draw moves everything that is drawn after it
 * from the same generator.
 */
import { gold, ink, red } from '#tools/pictures/drawing/colours';
import { randomFrom } from '#tools/pictures/drawing/random';
import {
  circle,
  clipped,
  cutRect,
  d,
  downward,
  ellipse,
  halo,
  outline,
  path,
  place,
  rect,
  sideward,
  stroke,
} from '#tools/pictures/drawing/svg';
import { band, contour, lined } from '#tools/pictures/figures/paint';
import type { Drawing, Drawings } from '#tools/pictures/Picture';
import { hall } from '#tools/pictures/scenery/buildings';
import { cloud, hours, mist, mountains, pine, sun } from '#tools/pictures/scenery/landscape';

// The panels of the opening comic: the lamps of the land go out, and one traveller sets off to light them again. Each
// leaves room for its caption.

const wide = 608;
/**
 * Two of these with a gap of 12 are as wide as one wide panel: 298 + 12 + 298 = 608.
 */
const narrow = 298;
const flame = '#FFC766';
const { night } = hours;

/** A scene behind a dark edge with a gold line. */
function panel(width: number, height: number, scene: string): Drawing {
  // Takes the inset off on all four sides: in a panel of 608 by 216, layer(5) starts at (5, 5) and
  // measures 598 by 206. The corner size stays 14 at every inset.
  const layer = (inset: number): string => cutRect(inset, inset, width - 2 * inset, height - 2 * inset, 14);
  // The scene is cut at inset 2, and the dark line, 3 wide around inset 1.5, covers 0 to 3. It so
  // hides the cut and still just fits into the picture. The ink rectangle shows wherever a scene
  // leaves a gap or is translucent.
  const svg =
    clipped(layer(2), rect(0, 0, width, height, 0, ink[900]) + scene) +
    path(layer(1.5), 'none', outline(ink.edge, 3)) +
    path(layer(5), 'none', { ...outline(gold[500], 1.8), opacity: 0.85 });
  return { width, height, svg };
}

/**
 * The height may be less than the panel's. The whole gradient then falls in the visible part, and
 * the scene has to cover the rest with land.
 */
const sky = (width: number, height: number, ...colours: string[]): string =>
  rect(0, 0, width, height, 0, downward(...colours));

function stars(seed: string, width: number, height: number): string {
  const random = randomFrom(seed);
  // One star for every 1500 square units: 608 by 90 gives 36. Each star takes four draws, in the
  // order x, y, radius, opacity.
  return Array.from({ length: Math.round((width * height) / 1500) }, () =>
    circle(random() * width, random() * height, 0.6 + random(), '#FFFBE6', { opacity: 0.25 + random() * 0.6 }),
  ).join('');
}

/** A pair of eyes in the dark. */
const eyes = (x: number, y: number, scale: number): string =>
  place(
    halo(0, 0, 24, '#FF6A4C', 0.4) +
      path('M-15 -5Q-6 -5 -3 4Q-11 4 -15 -5ZM15 -5Q6 -5 3 4Q11 4 15 -5Z', downward('#FFE9A0', '#FF7A5C')),
    { x, y, scale },
  );

/** A city; its lamp shines over the land. */
function city(x: number, y: number, width: number): string {
  // The light is painted first so that the hall stands before it. Both grow with the width: at
  // width 140 the halo has a radius of 161 and its middle lies 49 above y.
  return (
    halo(x, y - width * 0.35, width * 1.15, flame, 0.8) +
    hall(x, y, width, 2, { roof: '#2F6C74', wall: '#F0DDB4', lamp: '#FFF0B8' })
  );
}

function lampsLit(): string {
  const random = randomFrom('lamps');
  // Small lights between y 104 and 154. They are joined in between the two ranges, so the nearer
  // range covers those that fall behind it.
  const far = Array.from({ length: 26 }, () => {
    const [x, y] = [random() * wide, 104 + random() * 50];
    return halo(x, y, 9, flame, 0.9) + circle(x, y, 1.6, '#FFF3CC');
  });
  // The cities go from the small ones to the big one at 424, which stands lowest and in front. The
  // dark slope in the left corner comes after all the land, because the two pairs of eyes need it
  // as their background.
  return (
    sky(wide, 170, '#12283C', '#24566A', '#6FA59C') +
    stars('lit', wide, 90) +
    sun(560, 44, 17, night.sun) +
    mountains({
      seed: 'lit',
      base: 140,
      summits: { count: 7, low: 24, high: 72, width: 80 },
      colour: night.far,
      mist: '#8FBDB0',
      strokes: 0.5,
      depth: 50,
    }) +
    far.join('') +
    mountains({
      seed: 'litNear',
      base: 186,
      at: [
        [60, 30, 130],
        [250, 42, 120],
        [440, 64, 130],
        [600, 52, 90],
      ],
      colour: '#255A62',
      mist: '#5F9A92',
      depth: 60,
    }) +
    city(236, 158, 74) +
    city(576, 146, 62) +
    city(424, 176, 140) +
    pine(514, 186, 56, 3) +
    pine(318, 190, 44, 5, { mirrored: true }) +
    cloud(300, 226, 190, 41, { shade: '#9FC4BC', line: '#7FAFA6', opacity: 0.55 }) +
    cloud(560, 228, 200, 42, { shade: '#9FC4BC', line: '#7FAFA6', opacity: 0.55 }) +
    path('M0 120Q70 126 110 170T190 220H0Z', downward(['#0C1A26', 0, 0.94], ['#0C1A26', 1, 1])) +
    eyes(46, 164, 0.8) +
    eyes(98, 192, 0.62)
  );
}

/** A paper lantern that hangs from (0, 0). */
function lantern(lit: boolean): string {
  // Paper and rib colours are chosen together, so both states share the drawing below and cannot
  // differ in shape.
  const [paper, rib] = lit
    ? [['#FFF3C4', '#FFC04D', '#E8743A'], '#B4552A']
    : [['#8C8A92', '#6A6874', '#4A4854'], '#3A3844'];
  // The ends stand at half of x and the control point at 1.7 times x, which puts the middle of the
  // curve at 1.1 times x. For 18 that is 9 at the ends and 19.8 in the middle, inside the paper
  // with its half width of 27.
  const ribs = [-18, -9, 0, 9, 18].map((x) => stroke(d`M${x * 0.5} 14Q${x * 1.7} 36 ${x * 0.5} 58`, rib, 1.6, 0.6));
  // The caps follow the ribs and cover their ends: the ribs run from 14 to 58, the caps lie at 9
  // to 16 and 56 to 63. The halo has to come first, or it would wash over the paper.
  return (
    (lit ? halo(0, 36, 74, flame, 0.85) : '') +
    stroke('M0 0V12', contour, 2.6) +
    ellipse(0, 36, 27, 24, downward(...paper), lined()) +
    ribs.join('') +
    rect(-13, 9, 26, 7, 2, lit ? red[500] : '#5A4650', lined(2)) +
    rect(-13, 56, 26, 7, 2, lit ? red[500] : '#5A4650', lined(2)) +
    stroke('M0 64V82M-5 64V76M5 64V76', lit ? red[500] : '#6A5460', 2.6)
  );
}

/** Wind that comes from both sides and curls up. */
const gusts: [data: string, width: number, opacity: number][] = [
  ['M-10 128C60 96 130 142 196 118C240 100 240 62 208 62C182 62 180 94 204 94', 5, 0.55],
  ['M-10 62C30 40 66 70 104 58C132 48 132 22 112 22C96 22 96 42 110 42', 3.4, 0.45],
  ['M308 44C270 30 244 56 214 40', 3.4, 0.4],
  ['M308 150C240 128 190 178 112 152C72 138 74 104 100 104C122 104 122 130 104 130', 4.4, 0.45],
  ['M-10 172C80 150 170 190 308 168', 2.6, 0.4],
];

function lampsOut(): string {
  const smoke = 'M0 10C14 -4 34 6 48 -8C62 -22 78 -8 92 -24';
  // The smoke is turned back by the angle of its lantern, so the two turns cancel and it drifts
  // alike from all three, however far each one swings. Both turn around the point where the
  // lantern hangs.
  const hung = (x: number, y: number, scale: number, turn: number): string =>
    place(lantern(false) + place(stroke(smoke, '#C9D3D6', 4.5, 0.6), { turn: -turn }), {
      x,
      y,
      scale,
      turn,
    });
  // The lanterns hang on the dark rope, whose curve sets their y: at x 150 it passes 21.5 and the
  // lantern hangs at 22, at x 62 it passes 17.6 and the lantern hangs at 20. Whoever moves a
  // lantern sideways or bends the rope must adjust the other.
  return (
    sky(narrow, 290, '#0B1520', '#1B3242', '#35545E') +
    mountains({
      seed: 'out',
      base: 200,
      summits: { count: 4, low: 30, high: 84, width: 80 },
      colour: '#1E3D48',
      mist: '#3C5F68',
      width: narrow,
      depth: 90,
    }) +
    gusts.map(([data, width, opacity]) => stroke(data, '#BFDCDC', width, opacity)).join('') +
    stroke('M-10 6Q150 40 310 0', '#0B131A', 4) +
    hung(62, 20, 0.84, 26) +
    hung(236, 16, 0.72, 30) +
    hung(150, 22, 1.12, 22)
  );
}

function gatesShut(): string {
  // Five rows of six. Odd rows move left by 27, half the pitch of 54, so that the joints
  // alternate: index 7 is the second stone of row 1 and lies at x 27, y 106.
  const stones = Array.from({ length: 30 }, (_, index) => {
    const row = Math.floor(index / 6);
    return rect((index % 6) * 54 - (row % 2) * 27, 84 + row * 22, 52, 20, 2, '#3B5058', { opacity: 0.55 });
  });
  // Teeth of 26 with gaps of 16. The first begins at -10 and the last ends at 310, so the row runs
  // past both sides of the panel.
  const teeth = Array.from({ length: 8 }, (_, index) => rect(index * 42 - 10, 64, 26, 20, 1, '#2E434C', lined(2)));
  // Four rows of six. The columns at 141 and 157 leave the seam of the door at 149 exactly between
  // them.
  const studs = Array.from({ length: 24 }, (_, index) =>
    circle(109 + (index % 6) * 16, 122 + Math.floor(index / 6) * 18, 2.6, '#8E7444'),
  );
  // The wall begins at y 78 and hides the foot of the hall behind it. The ground begins at 196 and
  // covers the lower ends of wall, arch and doors, which reach a little deeper; it must stay after
  // them.
  return (
    sky(narrow, 120, '#0A1119', '#16242F', '#28404B') +
    hall(149, 90, 170, 1, {
      roof: '#1C3640',
      wall: '#3C4A50',
      post: '#4A2A2C',
      lamp: '#141D24',
      gold: '#6E5B3A',
      stone: '#22343C',
    }) +
    rect(0, 78, narrow, 130, 0, downward('#34484F', '#1D2B32')) +
    stones.join('') +
    teeth.join('') +
    path('M90 200V128A59 40 0 0 1 208 128V200Z', '#10181E', lined(3)) +
    path('M98 200V130A51 34 0 0 1 200 130V200Z', downward('#5E2C2A', '#3A1A1C'), lined(2)) +
    stroke('M149 98V200', contour, 3) +
    studs.join('') +
    rect(92, 150, 114, 11, 2, '#7A5536', lined(2)) +
    path('M0 196H298V290H0Z', downward('#18242B', '#0B1218')) +
    eyes(44, 132, 0.9) +
    eyes(258, 142, 0.74)
  );
}

const skinLine = '#B4705A';

/** Bent inwards at its tip, as around something that it holds. */
function finger(x: number, foot: number, tip: number, lean: number, width: number): string {
  // Here foot and tip are heights, with the tip above the foot and so smaller. The finger narrows
  // to 0.76 of its width, and a half circle of radius `thin` closes it exactly at the tip.
  const half = width / 2;
  const [tipX, thin] = [x + lean, half * 0.76];
  const shape =
    d`M${x - half} ${foot}C${x - half + lean * 0.1} ${foot - 30} ${tipX - thin + 3} ${tip + 24} ${tipX - thin} ${tip + thin}` +
    d`A${thin} ${thin} 0 0 1 ${tipX + thin} ${tip + thin}C${tipX + thin + 3} ${tip + 24} ${x + half + lean * 0.1} ${foot - 30} ${x + half} ${foot}Z`;
  const crease = (share: number): string => {
    // The share is squared because the finger stays nearly straight at its foot and bends towards
    // the tip. With x 80 and a lean of -10, the crease at 0.36 moves by -1.3 and the one at 0.66
    // by -4.4.
    const [middle, y] = [x + lean * share * share, foot + (tip - foot) * share];
    return stroke(
      d`M${middle - half * 0.5} ${y}Q${middle} ${y + 2.5} ${middle + half * 0.5} ${y}`,
      skinLine,
      1.6,
      0.55,
    );
  };
  return path(shape, sideward('#FFE6BC', '#F3BC92'), lined(2.4)) + crease(0.36) + crease(0.66);
}

/** An open hand beside the flame, which lights its inner side. The little finger is the nearest to it. */
function openHand(): string {
  const sleeve = 'M36 110C56 106 94 92 114 74C150 92 190 120 214 160H40Z';
  const thumb = 'M86 62C98 56 110 42 118 22C122 10 126 2 134 4C143 6 144 18 141 30C135 56 122 84 102 98';
  const palm = 'M17 50C16 74 28 96 46 106C62 116 92 106 103 88C110 74 104 56 90 44';
  // The palm is filled over the feet of the fingers, but its line follows the open path, so no
  // contour separates it from them. The thumb works the same way. The curves that close the two
  // fills must return to the starting points, (17, 50) and (86, 62). The sleeve comes last and
  // covers the wrist.
  return (
    finger(80, 56, -22, -10, 19) +
    finger(61, 56, -38, -9, 20) +
    finger(42, 56, -32, -7, 19) +
    finger(25, 60, -8, -6, 16) +
    path(`${palm}C70 40 34 40 17 50Z`, sideward('#FFE2B8', '#F6C69C', '#DFA27A')) +
    stroke(palm, contour, 2.4) +
    path(`${thumb}C92 92 84 76 86 62Z`, sideward('#EBB48A', '#D9976F')) +
    stroke(thumb, contour, 2.4) +
    stroke('M126 20Q131 22 136 20M112 52Q118 56 124 54', skinLine, 1.6, 0.55) +
    stroke('M24 60C38 74 56 76 72 64M80 58C68 72 68 92 76 104M38 90C46 92 54 90 60 84', skinLine, 2, 0.6) +
    path(sleeve, sideward('#5FA0CC', '#1E3F62'), lined(3)) +
    band('M36 112C56 108 96 94 116 74', '#E9B95A', 8)
  );
}

function lastFlame(): string {
  const hand = openHand();
  const sparks = randomFrom('sparks');
  // The hand is moved by -10 before one copy is mirrored, so both keep the same distance from the
  // flame's axis at 206: a point at 17 lands at 213 on the right and at 199 on the left. The flame
  // follows the hands and lies over them.
  return (
    sky(wide, 210, '#0A121B', '#13222D', '#1B303A') +
    halo(206, 92, 230, '#E8843A', 0.6) +
    halo(206, 80, 120, flame, 0.8) +
    place(place(place(hand, { x: -10 }), { scale: [-1, 1] }) + place(hand, { x: -10 }), { x: 206, y: 92 }) +
    halo(206, 74, 52, '#FFE9A0', 0.5) +
    path(
      'M206 24C214 44 230 56 228 78C226 94 216 102 206 102C196 102 186 94 184 78C182 62 202 50 206 24Z',
      downward('#FFD36A', '#F08A34'),
      outline('#FFF3CC', 1.6),
    ) +
    path('M206 56C210 68 218 74 216 86C214 94 210 97 206 97C202 97 197 94 196 86C195 76 204 70 206 56Z', '#FFF8DC') +
    Array.from({ length: 16 }, () =>
      circle(96 + sparks() * 220, 8 + sparks() * 70, 1 + sparks() * 1.8, '#FFE3A0', { opacity: 0.4 + sparks() * 0.5 }),
    ).join('')
  );
}

/** Somebody in a cloak and a straw hat, seen from behind, with a lantern on a stick. */
const traveller =
  ellipse(0, 0, 40, 7, '#0B131A', { opacity: 0.5 }) +
  path('M-13 -18H-2V0H-15ZM3 -18H14L16 0H3Z', '#3A2C30', lined(2)) +
  stroke('M20 -58L58 -84', '#7A5536', 4) +
  path(
    'M-14 -84C-26 -56 -34 -30 -38 -10Q-20 -2 0 -8Q20 -2 38 -12C34 -34 24 -60 14 -84Z',
    sideward('#1E4A62', '#3F7FB4', '#8FC4D8'),
    lined(),
  ) +
  stroke('M-8 -74C-14 -50 -18 -30 -20 -10M8 -74C12 -52 16 -34 18 -12', '#16324A', 2, 0.6) +
  band('M-22 -26L14 -66', '#A23B2E', 6) +
  band('M14 -66L20 -73', gold[500], 6) +
  path('M-44 -80C-20 -92 -8 -106 0 -118C8 -106 20 -92 44 -80Q0 -66 -44 -80Z', downward('#F6E3B0', '#B98F4E'), lined()) +
  stroke('M0 -112L-24 -80M0 -112L0 -76M0 -112L24 -80', '#8A6632', 1.6, 0.7) +
  place(lantern(true), { x: 58, y: -84, scale: 0.52 });

function roadLit(): string {
  // The lantern hangs from the end of the arm, (18, -74), inside the same group, so it stays
  // attached at any scale.
  const post = (x: number, y: number, scale: number): string =>
    place(stroke('M0 0V-74H18', '#3A2A26', 5) + place(lantern(true), { x: 18, y: -74, scale: 0.6 }), { x, y, scale });
  // Things further down the panel are nearer and larger: the post at y 190 has scale 0.42, the one
  // at 202 has 0.6. The traveller comes last, before everything else.
  return (
    sky(wide, 190, '#1B2F4A', '#4C5F7C', '#D79A78', '#FBD9A4') +
    stars('road', wide, 60) +
    sun(470, 150, 30, '#FFE7B0') +
    mountains({
      seed: 'road',
      base: 176,
      summits: { count: 6, low: 30, high: 86, width: 84 },
      colour: '#7A7C98',
      mist: '#EDBB92',
      strokes: 0.5,
      depth: 50,
    }) +
    city(330, 160, 46) +
    city(560, 166, 56) +
    mist(320, 184, 700, 40, '#F3C9A6', 0.6, 10) +
    path('M0 196C120 172 220 186 330 178S540 172 608 184V260H0Z', downward('#4F7A72', '#1E4048')) +
    path(
      'M90 260C150 224 250 214 330 204C390 196 420 188 452 178L466 180C450 194 440 204 400 218C350 234 300 244 280 260Z',
      downward('#FFE6A8', '#D9A860'),
    ) +
    post(396, 190, 0.42) +
    post(300, 202, 0.6) +
    pine(586, 204, 70, 4) +
    pine(30, 206, 90, 6, { mirrored: true }) +
    place(traveller, { x: 176, y: 240, scale: 1.12 })
  );
}

/**
 * A panel's width has to match the one its scene was drawn for, `wide` or `narrow`. A scene is put
 * together anew at each call.
 */
export const comic: Drawings = {
  opening1: () => panel(wide, 216, lampsLit()),
  opening2: () => panel(narrow, 276, lampsOut()),
  opening3: () => panel(narrow, 276, gatesShut()),
  opening4: () => panel(wide, 204, lastFlame()),
  opening5: () => panel(wide, 250, roadLit()),
};
