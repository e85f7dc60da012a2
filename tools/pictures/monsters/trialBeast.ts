/*
 * Composes the beast as SVG text from one palette. Each part function takes the paint, builds
 * outlines and adds shading, scales and flames by joining strings, so whatever is joined later
 * covers what came before. Most shapes share one coordinate system, with the ground at y 0,
 * heights negative and the beast facing right, while flames, spurs and antlers are drawn around
 * their own origin and then placed. The family entry at the end runs the part functions for a
 * paint and gives each result a name and a joint.
 */
import { darken, lighten, mix } from '#tools/pictures/drawing/colours';
import {
  between,
  circle,
  clipped,
  d,
  downward,
  ellipse,
  halo,
  path,
  place,
  slanting,
  stroke,
} from '#tools/pictures/drawing/svg';
import type { Point } from '#tools/pictures/figures/parts';
import type { Family, MonsterPaint } from '#tools/pictures/monsters/paint';

// The beast of the clan's trial: a scaled lion with antlers and a mane of fire, twice as large as any other monster.

const ink = '#1C2233';
const horn = '#F0C566';
/**
 * Also the colour of the teeth in the jaw and the head.
 */
const claw = '#FFF3D6';

/**
 * Round joins keep the sharp tips of locks, claws and horns from growing long spikes at the
 * outline. Small details pass a thinner width than the default.
 */
const lined = (width = 3.2) => ({
  stroke: ink,
  'stroke-width': width,
  'stroke-linejoin': 'round',
  'stroke-linecap': 'round',
});

interface Lock {
  tip?: string;
  line?: number;
  /** The tip bends to the other side. */
  mirrored?: boolean;
}

/** A lock of flame that grows upwards before the turn. */
function flame([x, y]: Point, length: number, width: number, turn: number, colour: string, look: Lock = {}): string {
  // Without a look the tip is a lighter tone of the lock's own colour. The mane and the tail pass
  // `tip` so that their locks end in the glow colour instead.
  const { tip = lighten(colour, 0.5), line = 2.8, mirrored } = look;
  // `w` is half the width while `l` is the full length. A lock of length 92 and width 44 has w =
  // 22, so it starts at y 11 and its tip is at x -2.2, y -92.
  const [w, l] = [width / 2, length];
  // The first piece climbs the left side to the tip and the second comes back down the right side,
  // so the second has to follow directly. The root reaches a little below the origin, which lets a
  // lock turn around a point inside its base.
  const shape =
    d`M0 ${w * 0.5}C${-w * 1.25} ${-l * 0.02} ${-w * 1.1} ${-l * 0.5} ${-w * 0.15} ${-l * 0.72}Q${w * 0.2} ${-l * 0.84} ${-w * 0.1} ${-l}` +
    d`Q${w * 1.25} ${-l * 0.82} ${w * 1.1} ${-l * 0.46}C${w * 1.05} ${-l * 0.16} ${w * 0.8} ${w * 0.4} 0 ${w * 0.5}Z`;
  const light = d`M${-w * 0.1} ${-l * 0.12}C${-w * 0.5} ${-l * 0.34} ${w * 0.1} ${-l * 0.52} ${w * 0.34} ${-l * 0.7}`;
  return place(
    path(shape, downward(tip, [colour, 0.55], darken(colour, 0.22)), lined(line)) +
      stroke(light, lighten(colour, 0.72), 2.4, 0.65),
    { x, y, turn, scale: mirrored ? [-1, 1] : 1 },
  );
}

/** Rows of scales inside a shape. */
function scales(shape: string, [left, top]: Point, [right, bottom]: Point, colour: string, size = 15): string {
  // All arcs go into one path, so the whole pattern needs a single stroke and a single clip.
  let rows = '';
  // Rows follow at 0.62 of a scale's size: 9.3 apart for size 15. Each arc sags by half of its
  // control point's 0.72, which is 5.4, so neighbouring rows do not touch.
  for (let y = top, row = 0; y < bottom; y += size * 0.62, row++) {
    // Odd rows start half a scale further right, which gives the overlapping look. From left -130
    // with size 15, row 0 starts at -130 and row 1 at -122.5.
    for (let x = left + (row % 2 ? size / 2 : 0); x < right; x += size) {
      rows += d`M${x - size / 2} ${y}q${size / 2} ${size * 0.72} ${size} 0`;
    }
  }
  // The corners are only a rough box, and arcs stick out of it by up to half a scale, so the clip
  // is what keeps them inside the outline. A box smaller than the shape leaves the rest of the
  // hide bare.
  return clipped(shape, stroke(rows, colour, 1.6, 0.42));
}

/**
 * `x` is near the middle of the ankle and `y` is the ground line. The foot reaches 0.6 of `w` or
 * less to the left but up to 0.84 to the right, so the toes point forwards.
 */
function paw(x: number, y: number, w: number, colour: string): string {
  // Claws sit at fractions of the paw's width but keep a fixed size. For x 42 and w 46 they start
  // at about 45.7, 58.6 and 70.5.
  const claws = [0.08, 0.36, 0.62].map((at) =>
    path(d`M${x + w * at} ${y - 8}q7 -1 9 9q-8 2 -12 -2Z`, claw, lined(1.8)),
  );
  return (
    path(
      d`M${x - w * 0.46} ${y - 17}Q${x - w * 0.6} ${y} ${x - w * 0.34} ${y}H${x + w * 0.62}` +
        d`Q${x + w * 0.84} ${y - 1} ${x + w * 0.74} ${y - 12}Q${x + w * 0.6} ${y - 25} ${x + w * 0.3} ${y - 24}Z`,
      downward(lighten(colour, 0.22), darken(colour, 0.16)),
      lined(),
    ) +
    claws.join('') +
    stroke(d`M${x + w * 0.2} ${y - 19}q4 5 3 10M${x + w * 0.46} ${y - 19}q4 5 3 9`, darken(colour, 0.5), 2, 0.7)
  );
}

/** Fire at the heels. */
const spur = ({ glow }: MonsterPaint, [x, y]: Point, scale: number, colour: string, turn = 0): string =>
  place(
    path(
      'M16 -14C-6 -16 -22 -10 -36 -28C-35 -12 -31 -5 -23 0C-31 2 -36 0 -42 -5C-38 12 -18 20 16 14Z',
      downward(glow, colour),
      lined(2.4 / scale),
    ),
    { x, y, turn, scale },
  );

/** The hide from its light side to its shade. */
const hide = (colour: string, from: Point, to: Point): string =>
  between(from, to, [lighten(colour, 0.34), 0], [colour, 0.46], [darken(colour, 0.36), 1]);

/**
 * Only the start is absolute and the rest of the curl is relative, so it can be moved freely but
 * always has the same size.
 */
const swirl = (x: number, y: number, colour: string): string =>
  stroke(`M${x} ${y}q14 -10 22 4q2 14 -12 12q-8 -4 -2 -10`, colour, 3, 0.95);

/**
 * Uses no colour of the paint, so it is built once and serves both horns. Its root lies near the
 * origin, which lets `place` set, turn and shrink it there.
 */
const antler =
  path(
    'M-7 4C-10 -18 -26 -32 -30 -56C-33 -76 -24 -90 -30 -112C-14 -100 -12 -88 -15 -74C-6 -80 0 -90 0 -104C12 -90 8 -72 -6 -62' +
      'C-14 -56 -14 -46 -8 -36C2 -42 12 -50 14 -64C26 -48 18 -30 2 -22C8 -14 9 -4 8 4Z',
    slanting('#FFF7D6', [horn, 0.45], darken(horn, 0.34)),
    lined(),
  ) +
  stroke('M-2 0C-6 -18 -20 -34 -22 -54C-24 -68 -18 -80 -21 -96', '#FFFBE6', 2.4, 0.7) +
  stroke('M-10 -4Q0 2 10 -4', '#A8402A', 4);

function tail(paint: MonsterPaint): string {
  const { body, dark: fire, glow: tip } = paint;
  // Turn, length, width and whether the lock is mirrored. All locks grow from the same root, so
  // only the turn spreads them.
  const locks: [number, number, number, boolean][] = [
    [-98, 92, 30, true],
    [-70, 112, 34, true],
    [-40, 124, 36, true],
    [-14, 98, 30, false],
  ];
  // The locks come first so that the scaly stump covers the point where they meet.
  return (
    locks
      .map(([turn, length, width, mirrored]) => flame([-128, -138], length, width, turn, fire, { tip, mirrored }))
      .join('') +
    path(
      'M-104 -120C-122 -112 -142 -122 -146 -140C-140 -156 -122 -158 -108 -148Z',
      hide(body, [-140, -150], [-110, -110]),
      lined(),
    ) +
    stroke('M-138 -142q8 10 22 8', darken(body, 0.5), 2, 0.6)
  );
}

/**
 * Far legs use darkened body colours and no scales, which sets them behind the near ones.
 */
const farHindLeg = (paint: MonsterPaint): string =>
  spur(paint, [-64, -34], 0.62, darken(paint.dark, 0.2)) +
  path(
    'M-60 -104C-32 -100 -24 -74 -34 -54L-44 -32L-38 -12H-66C-70 -34 -72 -46 -74 -60Z',
    downward(darken(paint.body, 0.28), darken(paint.body, 0.48)),
    lined(),
  ) +
  paw(-54, 0, 34, darken(paint.body, 0.34));

/**
 * This leg is raised: its paw is drawn at the origin and then placed at y -44 with a turn, while
 * the other paws stand on y 0. Moving the leg's end means moving that placement too.
 */
const farFrontLeg = (paint: MonsterPaint): string =>
  spur(paint, [96, -76], 0.66, darken(paint.dark, 0.16), -14) +
  path(
    'M52 -140C84 -146 112 -132 122 -112C128 -100 122 -88 118 -76L122 -58L94 -54C90 -68 90 -78 92 -88C78 -86 62 -90 52 -100Z',
    downward(darken(paint.body, 0.22), darken(paint.body, 0.42)),
    lined(),
  ) +
  place(paw(0, 0, 36, darken(paint.body, 0.28)), { x: 108, y: -44, turn: 16 });

/**
 * Inside this function `body` is the hide colour, not the function itself.
 */
function body({ body, second, dark: fire, glow: tip }: MonsterPaint): string {
  // Serves as the outline and as the clip for both the scales and the belly, so a change here
  // carries over to all three.
  const shape =
    'M-124 -112C-128 -154 -92 -170 -54 -166C-20 -162 2 -186 36 -190C74 -190 98 -162 94 -124C90 -92 66 -72 30 -68' +
    'C-10 -64 -44 -72 -78 -64C-108 -62 -122 -84 -124 -112Z';
  // The belly patch runs past the outline, down to y -50 where the body ends near -64, and is
  // therefore only usable through the clip below.
  const belly =
    path(
      'M-130 -86C-90 -102 -40 -84 10 -90C50 -94 70 -120 74 -160L110 -150V-50H-130Z',
      downward(second, mix(second, '#B98A5A', 0.5)),
      lined(2.4),
    ) +
    stroke(
      'M-100 -92L-104 -60M-74 -93L-76 -60M-48 -90L-48 -60M-22 -88L-20 -60M6 -90L12 -60M34 -97L46 -64M56 -112L80 -84' +
        'M68 -132L98 -116',
      '#A97B4C',
      2.2,
      0.55,
    ) +
    path('M-124 -140C-90 -172 -50 -158 -10 -166L36 -196L-60 -190Z', '#ffffff', { opacity: 0.16 });
  // Each entry is the x and y of the root, the length and the turn. The roots lie just inside the
  // line of the back.
  const crest = [
    [-92, -156, 26, -34],
    [-62, -163, 30, -26],
    [-30, -162, 32, -22],
  ].map(([x, y, length, turn]) => flame([x, y], length, 20, turn, fire, { tip, line: 2.4, mirrored: true }));
  // The belly has to follow the scales, because it paints over those on the underside.
  return (
    path(shape, hide(body, [-60, -190], [-20, -60]), lined(3.4)) +
    scales(shape, [-130, -160], [60, -84], darken(body, 0.62)) +
    clipped(shape, belly) +
    crest.join('')
  );
}

function hindLeg(paint: MonsterPaint): string {
  const { body, dark: fire, glow: tip } = paint;
  const thigh =
    'M-60 -126C-30 -112 -34 -74 -56 -56C-66 -46 -78 -42 -80 -30L-74 -12H-104C-108 -30 -112 -42 -116 -56' +
    'C-128 -82 -118 -112 -98 -124C-86 -132 -72 -132 -60 -126Z';
  // The spur lies under the leg, and the paw comes after the thigh: the leg stops at y -12 while
  // the paw rises to about -25, so the paw hides the open end.
  return (
    spur(paint, [-102, -36], 0.9, fire) +
    path(thigh, hide(body, [-110, -130], [-70, -20]), lined(3.4)) +
    scales(thigh, [-126, -118], [-50, -62], darken(body, 0.62), 14) +
    stroke('M-66 -118C-48 -106 -48 -82 -62 -66', lighten(body, 0.6), 3, 0.5) +
    paw(-90, 0, 42, body) +
    swirl(-92, -98, tip)
  );
}

function frontLeg(paint: MonsterPaint): string {
  const { body, dark: fire, glow: tip } = paint;
  // Ends at y -14, where the paw covers it. The box for the scales stops near -66, so the lower
  // leg stays smooth.
  const arm = 'M62 -138C74 -112 62 -84 58 -62C56 -44 60 -28 62 -14H26C26 -30 20 -44 14 -62C4 -92 8 -124 26 -142Z';
  return (
    spur(paint, [28, -40], 0.9, fire) +
    path(arm, hide(body, [20, -140], [60, -10]), lined(3.4)) +
    scales(arm, [4, -132], [74, -66], darken(body, 0.62), 14) +
    stroke('M24 -130C14 -108 18 -84 26 -64', lighten(body, 0.6), 3, 0.5) +
    paw(42, 0, 46, body) +
    swirl(32, -108, tip)
  );
}

/** Turn, length and width of each lock, and whether its tip bends forwards. */
const outerMane: [number, number, number, boolean?][] = [
  [-156, 92, 44],
  [-134, 124, 50],
  [-111, 142, 54],
  [-88, 154, 56],
  [-65, 160, 56],
  [-42, 160, 54],
  [-19, 150, 48],
  [3, 132, 42, true],
  [166, 90, 42, true],
  [144, 82, 38, true],
];
/**
 * Shorter locks than the longest of the outer ring, set at turns between the outer ones. A lock
 * points up at turn 0, so turns near 180 hang down, and 200 points the same way as -160.
 */
const innerMane: typeof outerMane = [
  [-145, 84, 42],
  [-122, 104, 44],
  [-99, 114, 46],
  [-76, 120, 46],
  [-53, 122, 44],
  [-30, 118, 40],
  [178, 80, 40, true],
  [156, 72, 36, true],
  [200, 76, 38],
];

function mane({ dark: fire, glow: tip }: MonsterPaint): string {
  // The flag is optional in the rows, and a missing one counts as false, so those locks are
  // mirrored.
  const locks = (row: typeof outerMane, y: number, colour: string, end: string) =>
    row.map(([turn, length, width, isForward]) =>
      flame([44, y], length, width, turn, colour, { tip: end, mirrored: !isForward }),
    );
  // The outer ring is darker and comes first, so that the brighter inner ring covers its roots.
  return [
    ...locks(outerMane, -196, darken(fire, 0.12), mix(tip, fire, 0.25)),
    ...locks(innerMane, -194, mix(fire, tip, 0.34), lighten(tip, 0.35)),
  ].join('');
}

/**
 * The dark of the mouth and the tongue come first, then the chin over their lower edges, then the
 * teeth. The three flames point downwards as a beard.
 */
const jaw = ({ body, dark: fire, glow: tip }: MonsterPaint): string =>
  path('M66 -190C82 -160 120 -152 146 -164C160 -172 162 -186 154 -196L100 -204Z', '#7A1F2A', lined()) +
  path('M98 -182Q122 -190 144 -180Q128 -166 108 -170Z', '#E8707A') +
  path(
    'M58 -186C70 -150 112 -138 144 -150C160 -158 166 -172 162 -184C154 -172 132 -166 112 -170C96 -174 84 -182 80 -194Z',
    hide(body, [60, -190], [130, -146]),
    lined(),
  ) +
  path('M148 -168l6 -17l7 11Z', claw, lined(1.8)) +
  path('M126 -168l3 -12l7 11Z', claw, lined(1.6)) +
  flame([104, -154], 44, 20, 196, fire, { tip, line: 2.4 }) +
  flame([122, -152], 52, 22, 178, fire, { tip, line: 2.4 }) +
  flame([140, -155], 40, 18, 160, fire, { tip, line: 2.4, mirrored: true });

function head({ body, dark: fire, glow: tip, isDead }: MonsterPaint): string {
  const skull =
    'M2 -194C-10 -226 8 -262 46 -270C72 -276 96 -266 108 -250C118 -240 128 -238 144 -238C164 -238 176 -224 174 -208' +
    'C172 -196 158 -192 144 -194C122 -196 104 -190 88 -182C66 -164 20 -166 2 -194Z';
  const ear =
    path(
      'M10 -238C-12 -246 -34 -262 -44 -286C-14 -290 16 -276 30 -254Z',
      hide(body, [-40, -290], [20, -240]),
      lined(),
    ) + path('M6 -246C-8 -254 -22 -264 -30 -278C-10 -278 8 -268 20 -256Z', '#B8503E');
  const muzzle =
    path(
      'M92 -252C104 -236 124 -230 146 -230C156 -230 164 -226 168 -220C160 -212 140 -210 122 -214C106 -218 94 -232 92 -252Z',
      lighten(body, 0.5),
      { opacity: 0.55 },
    ) +
    path(
      'M144 -236C150 -246 170 -250 182 -238C190 -228 184 -214 172 -214C164 -208 152 -212 148 -220C142 -224 140 -230 144 -236Z',
      downward(lighten(body, 0.3), darken(body, 0.5)),
      lined(2.8),
    ) +
    stroke('M152 -239q10 -6 22 -1', '#E9FFF8', 3, 0.8) +
    path('M160 -224q9 -9 16 0q-5 7 -16 0Z', ink) +
    stroke('M138 -226q-7 6 -4 14M129 -224q-6 6 -4 12', darken(body, 0.55), 2.4, 0.7) +
    path('M128 -196l6 25l9 -24Z', claw, lined(2)) +
    path('M154 -195l5 19l8 -21Z', claw, lined(2)) +
    path('M104 -193l3 12l7 -14Z', claw, lined(1.8)) +
    stroke('M88 -182C104 -192 124 -197 146 -194', ink, 3.2);
  // Both sets of eyes are built each time, and `isDead` picks one below.
  const shutEyes = stroke('M62 -226Q82 -202 104 -216M122 -218Q132 -208 142 -220', ink, 4);
  const openEyes =
    halo(84, -224, 30, '#FFE27A', 0.6) +
    path('M62 -236L104 -220Q98 -206 82 -207Q66 -212 62 -236Z', '#FFFBE0', lined(2.6)) +
    ellipse(85, -218, 8, 9.5, downward('#F2A02E', '#D2432C')) +
    ellipse(86, -218, 2.8, 8.5, ink) +
    circle(81, -222, 2.4, '#ffffff') +
    path('M120 -222L142 -233Q142 -220 132 -216Q124 -216 120 -222Z', '#FFFBE0', lined(2.2)) +
    ellipse(132, -222, 4, 6, '#D2432C');
  const brows =
    path(
      'M108 -222C92 -230 76 -238 56 -240C44 -242 34 -250 30 -262C44 -258 52 -258 60 -254C54 -262 54 -268 56 -276' +
        'C68 -262 90 -252 104 -240Q110 -232 108 -222Z',
      slanting(tip, fire),
      lined(2.6),
    ) +
    path(
      'M116 -224C122 -236 132 -240 146 -242C150 -248 150 -252 148 -258C138 -256 122 -250 114 -240Z',
      slanting(tip, fire),
      lined(2.4),
    );
  const jewel =
    halo(96, -256, 17, '#9CF5E4', 0.8) +
    path('M96 -270L105 -256L97 -242L87 -255Z', slanting('#E9FFF8', '#3FC4AE'), lined(2.2));
  // The ear goes under the skull, and the brows go over the eyes to cut off their upper edge.
  // Scales stay on the back of the head: in the first row the last arc is centred at x 52 and ends
  // at 58.5, short of the eye at 62.
  return (
    ear +
    path(skull, hide(body, [50, -274], [70, -166]), lined(3.4)) +
    scales(skull, [0, -226], [58, -172], darken(body, 0.62), 13) +
    muzzle +
    (isDead ? shutEyes : openEyes) +
    brows +
    jewel +
    flame([22, -186], 54, 30, -120, fire, { tip, mirrored: true }) +
    flame([36, -176], 48, 28, -152, mix(fire, tip, 0.3), { tip, mirrored: true }) +
    flame([54, -172], 40, 24, 176, fire, { tip })
  );
}

/**
 * Each whisker is stroked twice, wide in ink and then narrower in glow, which leaves an outline.
 * For the first, 7 and 3.6 leave 1.7 on either side.
 */
const whiskers = ({ glow }: MonsterPaint): string =>
  [
    'M152 -204C186 -190 196 -214 222 -200C234 -192 232 -180 224 -176',
    'M160 -208C186 -214 190 -238 212 -238C224 -238 228 -228 222 -222',
  ]
    .map((way, index) => stroke(way, ink, 7 - index) + stroke(way, glow, 3.6 - index * 0.4))
    .join('');

/**
 * The eye points use the coordinates of the head's drawing: [85, -219] lies on the near iris,
 * centred at 85, -218. Move them together with the eyes in `head`, and keep `eyes.part` equal to a
 * name in `parts`.
 */
export const trialBeast: Family = {
  width: 150,
  face: [70, -215, 110],
  eyes: {
    part: 'head',
    box: [44, -242, 106, 42],
    at: [
      [85, -219],
      [131, -223],
    ],
  },
  paints: [{ body: '#3B8C93', second: '#F6E4BC', dark: '#F2753A', glow: '#FFD56E' }],
  // Listed from the far side to the near one, with the jaw before the head, whose skull and fangs
  // overlap it. Joints are points in the same coordinates as the drawings.
  parts: (paint) => [
    { name: 'tail', joint: [-112, -128], svg: tail(paint) },
    { name: 'farHorn', joint: [92, -262], svg: place(antler, { x: 96, y: -258, turn: 26, scale: 0.84 }) },
    { name: 'farHindLeg', joint: [-50, -92], svg: farHindLeg(paint) },
    { name: 'farFrontLeg', joint: [62, -118], svg: farFrontLeg(paint) },
    { name: 'body', joint: [-20, -112], svg: body(paint) },
    { name: 'hindLeg', joint: [-84, -96], svg: hindLeg(paint) },
    { name: 'frontLeg', joint: [34, -112], svg: frontLeg(paint) },
    { name: 'mane', joint: [50, -182], svg: mane(paint) },
    { name: 'jaw', joint: [84, -190], svg: jaw(paint) },
    { name: 'head', joint: [56, -196], svg: head(paint) },
    { name: 'horn', joint: [62, -262], svg: place(antler, { x: 60, y: -264, turn: -6 }) },
    { name: 'whiskers', joint: [150, -206], svg: whiskers(paint) },
  ],
};
