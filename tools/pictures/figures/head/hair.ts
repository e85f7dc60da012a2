/*
 * Builds the hair as strings of SVG markup in two layers, one that belongs behind the head and
 * body and one that lies over the forehead. Each layer has a table keyed by style name, and the
 * Look's `front` and `back` words pick the entry while its `hair` colour tints it. Parts are
 * joined into one string and SVG paints in that order, so whatever comes later covers what came
 * before. All coordinates share the head's own space, where y grows downwards and the crown of the
 * hair lies near y -240.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { circle, d, downward, ellipse, path, place, stroke } from '#tools/pictures/drawing/svg';
import type { Look } from '#tools/pictures/figures/look';
import { lined } from '#tools/pictures/figures/paint';

/**
 * Both parts may be absent: without `shape` the skull is bare, and without `locks` nothing hangs
 * before the ears.
 */
interface FrontHair {
  shape?: string;
  /** How long the locks before the ears are. */
  locks?: [left: number, right: number];
}

/** Hair over the forehead. */
export const fronts = {
  open: {
    shape:
      'M-37 -166C-46 -206 -34 -239 5 -240C42 -239 49 -206 41 -166C40 -184 34 -200 10 -214C11 -204 8 -196 2 -188' +
      'C2 -198 0 -206 -3 -211C-20 -203 -33 -188 -37 -166Z',
    locks: [44, 36],
  },
  tousled: {
    shape:
      'M-38 -166C-44 -206 -34 -240 5 -240C41 -239 47 -204 41 -166C39 -182 36 -196 27 -208C22 -198 17 -194 11 -192' +
      'C13 -199 12 -205 9 -211C3 -198 -10 -190 -20 -187C-28 -184 -34 -176 -38 -166Z',
    locks: [40, 34],
  },
  full: {
    shape:
      'M-39 -160C-46 -206 -34 -240 5 -240C42 -239 48 -204 42 -160C41 -178 38 -190 33 -200C28 -194 24 -191 18 -190' +
      'C21 -196 21 -201 20 -206C12 -195 2 -190 -8 -189C-5 -194 -4 -199 -4 -204C-12 -194 -22 -190 -28 -187' +
      'C-33 -180 -37 -170 -39 -160Z',
    locks: [66, 58],
  },
  parted: {
    shape:
      'M-39 -158C-46 -206 -34 -240 5 -240C42 -239 48 -204 42 -158C41 -180 35 -200 12 -212C4 -200 -10 -192 -22 -188' +
      'C-32 -184 -36 -172 -39 -158Z',
    locks: [62, 54],
  },
  blunt: {
    shape:
      'M-41 -150C-47 -206 -34 -240 5 -240C42 -239 50 -204 44 -150L34 -152C37 -170 37 -182 35 -192Q4 -188 -28 -191' +
      'C-30 -178 -31 -166 -31 -151Z',
  },
  slick: {
    shape:
      'M-36 -180C-45 -210 -34 -240 5 -240C42 -240 49 -210 41 -180C40 -194 36 -205 27 -212C13 -221 -9 -221 -21 -212' +
      'C-30 -204 -34 -194 -36 -180Z',
  },
  peak: {
    shape:
      'M-38 -170C-46 -206 -34 -240 5 -240C42 -239 49 -206 42 -170C40 -186 36 -200 26 -209C17 -212 9 -208 5 -199' +
      'C0 -208 -8 -212 -16 -209C-28 -200 -34 -188 -38 -170Z',
    locks: [54, 46],
  },
  swept: {
    shape:
      'M-41 -150C-49 -206 -34 -240 5 -240C42 -239 48 -204 42 -164C41 -184 36 -202 25 -213C18 -198 6 -185 -7 -177' +
      'C-20 -170 -32 -164 -41 -150Z',
    locks: [0, 40],
  },
  spiky: {
    shape:
      'M-38 -168C-48 -186 -50 -202 -60 -214C-50 -214 -43 -217 -39 -222C-42 -236 -42 -248 -48 -258C-34 -254 -24 -248 -18 -242' +
      'C-14 -252 -8 -264 -8 -276C4 -268 10 -256 14 -244C22 -250 34 -254 42 -264C42 -250 44 -238 41 -226C48 -225 55 -224 62 -226' +
      'C52 -214 48 -194 42 -166C40 -184 34 -196 27 -206C22 -198 17 -194 11 -192C13 -199 12 -205 9 -211' +
      'C3 -198 -10 -190 -20 -187C-28 -184 -34 -180 -38 -168Z',
  },
  cropped: {
    shape:
      'M-35 -186C-43 -214 -32 -237 5 -238C42 -237 47 -212 39 -186C39 -197 36 -205 31 -211L24 -206L18 -213L11 -207L5 -214' +
      'L-2 -208L-9 -213L-15 -206L-22 -209C-30 -203 -33 -196 -35 -186Z',
  },
  curly: {
    shape:
      'M-37 -166C-53 -168 -57 -186 -47 -195C-60 -204 -53 -224 -40 -223C-43 -240 -22 -250 -11 -243C-4 -255 18 -255 23 -244' +
      'C36 -251 52 -239 47 -224C61 -222 63 -203 51 -196C60 -186 55 -169 42 -166C43 -178 39 -190 31 -195C25 -186 13 -187 9 -196' +
      'C3 -186 -9 -186 -14 -195C-24 -191 -34 -182 -37 -166Z',
  },
  sides: {
    shape:
      'M-34 -172C-47 -184 -48 -206 -37 -218C-32 -208 -34 -190 -30 -176ZM38 -172C50 -184 51 -206 41 -218C36 -208 38 -190 35 -176Z',
  },
  bald: {},
} satisfies Record<string, FrontHair>;
/**
 * `satisfies` checks each entry yet keeps the literal keys, so this is a union of the style names.
 * Annotating the table as a Record would widen it to string, and misspelt styles would compile.
 */
export type Front = keyof typeof fronts;

/**
 * The highlights sit at fixed places between about y -228 and -206 and don't follow the shape. A
 * new front must cover that stretch of skull or take the branch of `frontHair` that skips them.
 */
const shine = (hair: string): string =>
  stroke('M-27 -206C-20 -222 -6 -228 8 -227', lighten(hair, 0.6), 4.4, 0.5) +
  stroke('M18 -226C25 -223 30 -217 33 -209', lighten(hair, 0.6), 3.2, 0.35);

export function frontHair({ front, hair }: Look): string {
  // The annotation lets `shape` and `locks` be read from entries that lack them. Styles without
  // locks, such as `blunt`, get two zero lengths, which `sideLock` turns into nothing.
  const { shape, locks = [0, 0] }: FrontHair = fronts[front];
  if (!shape || front === 'sides') {
    // `bald` and `sides` leave the crown bare, so a white gleam goes on the skull in place of
    // `shine`. For `sides` the two patches of hair follow, in a flatter shading than full hair and
    // without locks.
    const skull = stroke('M-20 -214C-12 -224 0 -227 10 -226', '#FFFFFF', 4.4, 0.5);
    return skull + (shape ? path(shape, downward(lighten(hair, 0.2), darken(hair, 0.12)), lined()) : '');
  }
  // The locks go first so that the front shape overlaps their upper ends, and the highlights go
  // last or the shape would hide them. The swings have opposite signs, which bends each lock
  // outwards, away from the face.
  return (
    sideLock(-33, locks[0], -7, hair) +
    sideLock(38, locks[1], 6, hair) +
    path(shape, downward(lighten(hair, 0.28), [hair, 0.4], darken(hair, 0.25)), lined()) +
    shine(hair)
  );
}

/**
 * Draws one tapering lock from a root at (x, -192). The sign of `swing` says which way the tip
 * leans, its size how far and how thick the lock is.
 */
function sideLock(x: number, length: number, swing: number, hair: string): string {
  // `swept` has locks [0, 40], so its left one stops here; otherwise a flat outline of no height
  // would be drawn at the root.
  if (!length) return '';
  const y = -192;
  const width = Math.abs(swing);
  const side = Math.sign(swing);
  // One curve runs down to the tip and a second returns on the opposite side of the root, which
  // gives the lock its body. For the left lock of `open`, x -33, length 44 and swing -7 put the
  // tip at (-40.7, -148), while the returning curve is pulled to x -28.1 and -26.7.
  const shape =
    d`M${x} ${y}C${x + swing} ${y + length * 0.3} ${x + swing * 0.2} ${y + length * 0.7} ${x + swing * 1.1} ${y + length}` +
    d`C${x - side * width * 0.7} ${y + length * 0.8} ${x - side * width * 0.9} ${y + length * 0.35} ${x} ${y}Z`;
  return path(shape, downward(hair, darken(hair, 0.2)), lined(2));
}

/**
 * Darker from top to bottom than the front hair, which sets this layer back in shadow.
 */
const behind = (hair: string): string => downward(darken(hair, 0.1), darken(hair, 0.35));
/**
 * Takes the outline first and the colour later, so that each entry of `backs` ends up as a
 * function of the hair colour alone.
 */
const flowing =
  (data: string) =>
  (hair: string): string =>
    path(data, behind(hair), lined());

/**
 * Kept as bare path data because both `highTail` and `twinTails` draw it.
 */
const highTail =
  'M-26 -226C-58 -236 -78 -206 -72 -172C-68 -146 -84 -132 -92 -112C-66 -112 -48 -138 -46 -164C-44 -188 -36 -200 -24 -206Z';

/** A plait from its root downwards, each strand over the one below. */
function plait(x: number, y: number, dx: number, strands: number, hair: string, ribbon: string): string {
  // Strand 0 is the root. Each next one lies 14 lower and is 0.7 smaller, so `strands` can't go
  // beyond 16 or the size would fall below zero. The sideways drift slows on the way down: with dx
  // -3.4 and 7 strands, the last strand has moved about 14.6 to the left instead of 20.4.
  const strand = (i: number): string => {
    const size = 11 - i * 0.7;
    return ellipse(
      x + dx * i * (1 - i / (strands * 3)),
      y + i * 14,
      size,
      size * 0.92,
      downward(lighten(hair, 0.12), darken(hair, 0.25)),
      lined(2),
    );
  };
  // The same drift formula taken at i = strands, where 1 - 1/3 is rounded to 0.67, so the tuft
  // continues the line of the plait.
  const [endX, endY] = [x + dx * strands * 0.67, y + strands * 14];
  const tuft = d`M${endX - 4} ${endY - 4}L${endX - 9} ${endY + 14}L${endX} ${endY + 9}L${endX + 8} ${endY + 14}L${endX + 5} ${endY - 4}Z`;
  // The tuft lies lowest, then the strands from the last up to the root, and the ribbon covers the
  // place where tuft and plait meet.
  return (
    path(tuft, darken(hair, 0.15), lined(2)) +
    Array.from({ length: strands }, (_, i) => strand(strands - 1 - i)).join('') +
    circle(endX, endY - 4, 4.4, ribbon, lined(1.6))
  );
}

/** Hair behind the head and the back. */
export const backs = {
  // An empty string lets `backHair` call any entry without a special case.
  none: () => '',
  nape: flowing('M-30 -214C-54 -194 -50 -164 -60 -144C-46 -140 -34 -146 -26 -158L32 -160V-214Z'),
  tail: flowing(
    'M-24 -228C-50 -240 -74 -222 -76 -190C-78 -172 -88 -160 -96 -150C-70 -146 -54 -164 -50 -186C-48 -200 -38 -208 -24 -210Z',
  ),
  highTail: flowing(highTail),
  lowTail: flowing(
    'M-22 -176C-42 -170 -52 -152 -50 -130C-50 -110 -60 -96 -68 -84C-48 -84 -34 -104 -32 -124C-31 -138 -24 -148 -8 -150Z',
  ),
  long: flowing('M-32 -214C-56 -188 -50 -140 -66 -104C-52 -94 -38 -104 -30 -122L30 -140V-214Z'),
  straight: flowing('M-34 -214C-58 -184 -50 -134 -64 -92C-50 -82 -38 -92 -32 -104L32 -126C46 -152 46 -190 38 -214Z'),
  waist: flowing(
    'M-34 -216C-60 -186 -54 -120 -76 -56C-60 -42 -48 -54 -40 -66C-30 -54 -16 -62 -12 -76L36 -108C50 -146 48 -190 38 -216Z',
  ),
  wavy: flowing(
    'M-34 -216C-62 -202 -52 -176 -65 -156C-78 -136 -58 -124 -70 -102C-78 -84 -58 -76 -46 -85C-36 -75 -20 -82 -16 -98L34 -106' +
      'C50 -94 64 -106 55 -124C67 -140 51 -156 59 -174C63 -194 50 -210 38 -216Z',
  ),
  mane: flowing(
    'M-30 -226C-56 -216 -68 -198 -80 -182L-62 -180L-76 -152L-57 -158L-64 -132L-44 -142L-38 -122L-22 -138H32L46 -124L52 -144' +
      'L68 -136L62 -160L80 -154L66 -180L82 -184C66 -206 54 -220 38 -226Z',
  ),
  bob: flowing('M-36 -214C-53 -190 -55 -160 -46 -145C-30 -136 36 -136 51 -145C60 -162 58 -190 43 -214Z'),
  drifting: flowing(
    'M-26 -228C-58 -238 -82 -216 -104 -224C-98 -204 -112 -192 -126 -190C-108 -174 -88 -178 -74 -172C-80 -158 -92 -150 -104 -148' +
      'C-80 -136 -52 -144 -40 -162L24 -170V-228Z',
  ),
  cloud: flowing(
    'M-34 -220C-62 -222 -72 -196 -60 -184C-80 -176 -78 -150 -62 -146C-70 -126 -48 -112 -36 -122C-28 -108 -6 -112 -4 -126' +
      'C8 -112 32 -114 36 -128C54 -118 72 -134 64 -150C82 -158 80 -180 64 -186C74 -204 58 -224 40 -220Z',
  ),
  // The second tail is the first one flipped, then moved by 6, so x becomes 6 - x: a root at -26
  // lands at 32, mirrored about x 3.
  twinTails: (hair: string) => flowing(highTail)(hair) + place(flowing(highTail)(hair), { x: 6, scale: [-1, 1] }),
  plait: (hair: string) => plait(-42, -158, -3.4, 7, hair, '#D2513C'),
  // Opposite signs of `dx` carry both plaits outwards. The ribbon colour is fixed and doesn't
  // follow the Look.
  plaits: (hair: string) => plait(-40, -160, -3, 6, hair, '#D2513C') + plait(45, -160, 3, 6, hair, '#D2513C'),
} satisfies Record<string, (hair: string) => string>;
export type Back = keyof typeof backs;

/**
 * Kept apart from `frontHair` because this layer has to be painted before the head, the other
 * after it.
 */
export const backHair = ({ back, hair }: Look): string => backs[back](hair);

/** A bun of hair. */
export const bun = (x: number, y: number, r: number, hair: string): string =>
  circle(x, y, r, downward(lighten(hair, 0.3), darken(hair, 0.15)), lined()) +
  stroke(
    d`M${x - r * 0.5} ${y - r * 0.1}A${r * 0.5} ${r * 0.5} 0 0 1 ${x + r * 0.1} ${y - r * 0.55}`,
    lighten(hair, 0.6),
    2.6,
    0.6,
  );
