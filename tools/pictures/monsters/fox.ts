/*
 * Builds a fox with three tails from SVG strings. The parts function splits the chosen paint into
 * plain colours for the legs, while tails, body and head receive the paint itself. Tails and legs
 * are drawn around a local origin and then placed; the body is drawn where it stands. Being dead
 * changes nothing but the eyes, so a redrawn head can be clipped to the eye box and laid over the
 * living one.
 */
import { darken, mix } from '#tools/pictures/drawing/colours';
import { downward, path, place, stroke } from '#tools/pictures/drawing/svg';
import { cloth, contour, lined } from '#tools/pictures/figures/paint';
import { angryEye, type Family, hide, type MonsterPaint } from '#tools/pictures/monsters/paint';

export const fox: Family = {
  width: 66,
  face: [42, -116, 82],
  eyes: {
    part: 'head',
    box: [14, -122, 72, 40],
    at: [
      [34, -96],
      [68, -96],
    ],
  },
  paints: [
    { body: '#E8834F', second: '#FFF0DC', dark: '#7A3A2E', glow: '#FFD36B' },
    { body: '#6F8FC4', second: '#FFF0DC', dark: '#2E3F6E', glow: '#9CE8FF' },
    { body: '#E3E0DA', second: '#FFF8F0', dark: '#6E6A78', glow: '#FF9AC0' },
    { body: '#8A6A9C', second: '#F6E6F2', dark: '#43305A', glow: '#E0A0FF' },
    { body: '#5E6A6E', second: '#E6EDE6', dark: '#2B3338', glow: '#9CF5B4' },
  ],
  // Far legs get a flat darker fill and stand behind the body. Near legs come after it and use
  // hide, whose gradient starts close to the body colour so that the top edge blends in. The
  // middle tail is drawn last of the three because it is the largest.
  parts: (paint) => [
    { name: 'tails', joint: [-40, -44], svg: tail(paint, -62, 0.92) + tail(paint, -4, 0.92) + tail(paint, -34, 1.08) },
    { name: 'farHindLeg', joint: [-18, -44], svg: leg(-26, darken(paint.body, 0.25), paint.dark) },
    { name: 'farFrontLeg', joint: [36, -44], svg: leg(28, darken(paint.body, 0.25), paint.dark) },
    { name: 'body', joint: [0, -50], svg: body(paint) },
    { name: 'hindLeg', joint: [-36, -44], svg: leg(-44, hide(paint.body), paint.dark, true) },
    { name: 'frontLeg', joint: [22, -44], svg: leg(14, hide(paint.body), paint.dark) },
    { name: 'head', joint: [40, -60], svg: head(paint) },
  ],
};

function tail({ body, second, glow }: MonsterPaint, turn: number, scale: number): string {
  const svg =
    path(
      'M0 6C-18 -6 -34 -34 -30 -66C-28 -88 -14 -102 0 -112C4 -94 18 -78 18 -52C18 -28 12 -8 0 6Z',
      downward(glow, [mix(glow, body, 0.6), 0.3], body, darken(body, 0.2)),
      lined(),
    ) +
    path(
      'M0 -112C4 -94 14 -84 17 -66C10 -72 6 -70 2 -62C-4 -74 -14 -72 -24 -62C-28 -86 -14 -102 0 -112Z',
      second,
      lined(2),
    ) +
    stroke('M-6 -14C-16 -28 -18 -42 -14 -56', darken(body, 0.35), 2, 0.5);
  // This point is also the joint of the tails in parts. All three fan out from it, so the two
  // places have to move together.
  return place(svg, { x: -40, y: -44, turn, scale });
}

function leg(x: number, fill: string, paw: string, thigh = false): string {
  // These are x values at the top and along the back of the leg. A thigh is 34 units wide at the
  // top instead of 21, while the paw keeps its shape.
  const [start, knee, end] = thigh ? [-4, -9, 30] : [0, -2, 21];
  const svg =
    path(`M${start} -48C${knee} -28 1 -18 -1 -6Q1 0 9 0Q20 0 18 -7C15 -16 19 -28 ${end} -48`, fill, lined()) +
    path('M-0.6 -12Q8 -17 16.6 -12L18 -6Q18 0 9 0Q1 0 -1 -6Z', paw, lined(2));
  return place(svg, { x });
}

const body = ({ body, second }: MonsterPaint): string =>
  path(
    'M-50 -46C-52 -72 -24 -82 4 -80C34 -80 56 -66 54 -42C52 -24 34 -20 10 -20C-20 -20 -48 -24 -50 -46Z',
    cloth(body),
    lined(),
  ) +
  path(
    'M20 -70C40 -72 56 -60 54 -42C52 -28 44 -24 36 -23C38 -30 32 -32 34 -40C26 -42 28 -50 24 -54C28 -60 22 -64 20 -70Z',
    second,
    lined(2),
  );

function head({ body, second, dark, glow, isDead }: MonsterPaint): string {
  const ears =
    path('M6 -112C-8 -132 -10 -156 -2 -172C16 -162 30 -144 34 -124Z', body, lined()) +
    path('M8 -120C0 -136 0 -148 2 -158C14 -150 22 -138 24 -126Z', dark) +
    path('M46 -124C48 -146 58 -162 72 -170C80 -152 78 -130 68 -112Z', body, lined()) +
    path('M54 -126C56 -142 62 -150 70 -158C72 -144 70 -130 64 -120Z', dark);
  // The muzzle outline is split over two strings that join into one path; the second begins with a
  // curve command, so no separator is needed.
  const face =
    path(
      'M0 -94C-4 -124 18 -136 38 -134C60 -134 74 -118 74 -98C78 -88 92 -86 94 -78C94 -66 74 -58 52 -58C24 -56 2 -66 0 -94Z',
      cloth(body),
      lined(),
    ) +
    path(
      'M-2 -90C4 -84 10 -84 16 -86C22 -74 40 -72 52 -74C62 -76 70 -84 76 -92C80 -86 92 -86 94 -78C94 -66 74 -58 52 -58' +
        'C28 -57 16 -62 10 -66C4 -66 -6 -70 -10 -76C-4 -76 -2 -82 -2 -90Z',
      second,
      lined(2),
    );
  const mouth =
    path('M88 -84Q96 -84 95 -77Q91 -73 87 -77Z', contour) +
    stroke('M86 -70Q78 -64 70 -68', contour, 2) +
    path('M72 -69L75 -62L78 -67Z', '#ffffff', lined(1.2));
  const browMark =
    path('M50 -130Q57 -120 51 -110Q44 -120 50 -130Z', '#C8322E', lined(1.4)) +
    stroke('M42 -124Q45 -118 44 -114M58 -124Q56 -118 57 -114', '#C8322E', 2.2);
  // The ears come first because the face has to cover their roots.
  const svg =
    ears + face + mouth + angryEye(34, -96.5, 1, glow, isDead) + angryEye(68, -96.5, -0.8, glow, isDead) + browMark;
  // Moving the joint (40, -60) to the origin, scaling and moving back enlarges the head without
  // shifting it on the neck. An ear tip at (72, -170) lands at (74.56, -178.8). The eye box clips
  // this enlarged result, so it is measured after the scaling.
  return place(place(svg, { x: -40, y: 60 }), { x: 40, y: -60, scale: 1.08 });
}
