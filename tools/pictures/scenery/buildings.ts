/*
 * Draws halls, pagodas and a gate out of shared roofs, walls and a terrace, each as an SVG string.
 * Parts are built around x = 0 with their foot at y = 0, so up is negative, and are then moved
 * into place. Sizes are shares of the building's width, with lower limits for most lines so that
 * small buildings keep visible outlines. Halls and pagodas stack storeys from the ground up while
 * a running floor level tells where the next one stands; later storeys cover the roofs below them.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { d, downward, outline, path, place, rect, sideward, stroke } from '#tools/pictures/drawing/svg';

/** The colours of a building. Cities tint the roof. */
export interface Paint {
  /**
   * The middle tone of the tiles; the top is lightened and the foot and the rows are darkened from
   * it, so a tint needs just this one colour.
   */
  roof: string;
  wall: string;
  /**
   * Also used for the door's frame and, darker, for the beam above the posts.
   */
  post: string;
  gold: string;
  line: string;
  stone: string;
  lamp: string;
}

const usual: Paint = {
  roof: '#2E6F73',
  wall: '#F3E6CB',
  post: '#A23B2E',
  gold: '#E2B65C',
  line: '#17323A',
  stone: '#B9B7A6',
  lamp: '#FFD98A',
};

/** A swept roof over the point (0, 0); `ridge` is the width of its top. */
function roof(width: number, height: number, ridge: number, paint: Paint): string {
  const end = width / 2;
  // The corners curl up by a fifth of the height while the eaves sag below 0. At a height of 40
  // the tips are 8 above, the lowest points 4 below and the middle 2.4 below.
  const lift = height * 0.2;
  const top = ridge / 2;
  // Has no starting point of its own: it goes on from the left tip at (-end, -lift). The roof's
  // shape and its gold edge both use it, so the two match.
  const eaves =
    d`Q${-end * 0.8} ${height * 0.1} ${-end * 0.55} ${height * 0.1}Q0 ${height * 0.02} ${end * 0.55} ${height * 0.1}` +
    d`Q${end * 0.8} ${height * 0.1} ${end} ${-lift}`;
  const slope =
    d`M${end} ${-lift}Q${end * 0.78} ${-height * 0.16} ${top * 1.08} ${-height}H${-top * 1.08}` +
    d`Q${-end * 0.78} ${-height * 0.16} ${-end} ${-lift}${eaves}Z`;
  const tiles = downward(lighten(paint.roof, 0.22), paint.roof, darken(paint.roof, 0.35));
  return (
    path(slope, tiles, outline(paint.line, Math.max(0.8, width * 0.012))) +
    tileRows(width, height, ridge, paint) +
    roofRidge(height, top * 1.16, paint) +
    stroke(d`M${-end} ${-lift}${eaves}`, paint.gold, Math.max(0.9, width * 0.014))
  );
}

function tileRows(width: number, height: number, ridge: number, paint: Paint): string {
  // About one row for every 13 of width, at least 4 parts: a roof of 130 gets 10 parts and thus 9
  // rows.
  const count = Math.max(4, Math.round(width / 13));
  return Array.from({ length: count - 1 }, (_, index) => {
    // Runs between -1 and 1 without reaching them, as the outline already draws the sides. Four
    // parts give -0.5, 0 and 0.5.
    const side = ((index + 1) / count) * 2 - 1;
    const foot = (side * width) / 2;
    const row = d`M${(side * ridge) / 2} ${1 - height}Q${foot * 0.62} ${-height * 0.3} ${foot * 0.82} ${height * 0.04}`;
    return path(row, 'none', {
      stroke: darken(paint.roof, 0.4),
      'stroke-width': Math.max(0.6, width * 0.008),
      opacity: 0.55,
    });
  }).join('');
}

/** The gold beam on top, with a curled horn at each end. */
function roofRidge(height: number, end: number, { gold }: Paint): string {
  const h = height;
  const beam = d`M${-end} ${-h * 1.07}H${end}V${-h * 0.95}H${-end}Z`;
  // The right horn. Mirroring it at x = 0 gives the left one, which works because a roof is
  // centred there.
  const horn = d`M${end} ${-h * 0.95}q${h * 0.06} ${-h * 0.1} ${h * 0.16} ${-h * 0.24}q${-h * 0.16} 0 ${-h * 0.24} ${h * 0.1}Z`;
  return path(beam, gold) + path(horn, gold) + place(path(horn, gold), { scale: [-1, 1] });
}

/** A hall with one to three swept roofs; (x, y) is the middle of its foot. */
export function hall(x: number, y: number, width: number, storeys = 2, colours: Partial<Paint> = {}): string {
  const paint = { ...usual, ...colours };
  // The level on which the next storey stands. It starts at the top of the terrace, whose height
  // of 0.07 must stay the same as here.
  let floor = -width * 0.07;
  let drawing = terrace(width, paint);
  for (let storey = 0; storey < storeys; storey++) {
    // Each storey is 0.74 as wide as the one below: a hall of 158 gets bodies of about 117, 87 and
    // 64.
    const body = width * 0.74 ** (storey + 1);
    const height = width * (storey ? 0.13 : 0.2) * 0.9 ** storey;
    const roofHeight = width * 0.2 * 0.84 ** storey;
    const ridge = body * (storey === storeys - 1 ? 0.42 : 0.62);
    drawing += place(walls(width, body, height, storey === 0, paint), { y: floor });
    drawing += place(roof(body * 1.42, roofHeight, ridge, paint), { y: floor - height });
    // Counts 0.72 of the roof, so the next storey stands in front of its top and no gap shows. For
    // a width of 158 the floor goes from -11.1 to -65.4 after the first storey.
    floor -= height + roofHeight * 0.72;
  }
  const w = width;
  // The floor is now inside the top roof. With three storeys that roof ends 0.0395 of the width
  // higher, just where the spire begins at 0.04.
  const spire = d`M0 ${floor - w * 0.15}L${w * 0.022} ${floor - w * 0.06}L0 ${floor - w * 0.04}L${-w * 0.022} ${floor - w * 0.06}Z`;
  return place(drawing + path(spire, paint.gold), { x, y });
}

/** A slender tower with many roofs; (x, y) is the middle of its foot. */
export function pagoda(x: number, y: number, width: number, storeys: number, colours: Partial<Paint> = {}): string {
  const paint = { ...usual, ...colours };
  let floor = -width * 0.07;
  let drawing = terrace(width, paint);
  for (let storey = 0; storey < storeys; storey++) {
    // Narrows by 0.88 for each storey, less than a hall, which keeps the tower slender.
    const body = width * 0.62 * 0.88 ** storey;
    const height = width * 0.24 * 0.94 ** storey;
    const isTop = storey === storeys - 1;
    drawing += place(walls(width, body, height, storey === 0, paint), { y: floor });
    drawing += place(roof(body * 1.56, width * 0.2, body * (isTop ? 0.2 : 0.8), paint), { y: floor - height });
    // The roof is 0.2 of the width high but counts for 0.13, so the rest disappears behind the
    // next storey.
    floor -= height + width * 0.13;
  }
  const spire = d`M0 ${floor - width * 0.3}L${width * 0.04} ${floor - width * 0.06}H${-width * 0.04}Z`;
  return place(drawing + path(spire, paint.gold), { x, y });
}

function terrace(w: number, { stone, line }: Paint): string {
  const base = d`M${-w * 0.56} 0H${w * 0.56}L${w * 0.5} ${-w * 0.07}H${-w * 0.5}Z`;
  const stairs = d`M${-w * 0.12} 0H${w * 0.12}L${w * 0.09} ${-w * 0.07}H${-w * 0.09}Z`;
  const fill = downward(lighten(stone, 0.3), darken(stone, 0.25));
  return (
    path(base, fill, { stroke: line, 'stroke-width': Math.max(0.7, w * 0.008) }) + path(stairs, lighten(stone, 0.55))
  );
}

/** One storey standing on (0, 0): paper walls between red posts, with a lit door or window. */
function walls(hallWidth: number, width: number, height: number, ground: boolean, { wall, post, lamp }: Paint): string {
  const left = -width / 2;
  // On the ground two posts stand at 0.1 of the width from the middle, in front of the lit door
  // that reaches to 0.13. Above, the inner posts are at 0.167 and leave the window free.
  const posts = ground ? 6 : 4;
  const opening = ground
    ? rect(-width * 0.13, -height * 0.86, width * 0.26, height * 0.86, 0, lamp, {
        stroke: post,
        'stroke-width': hallWidth * 0.012,
      })
    : rect(-width * 0.1, -height * 0.8, width * 0.2, height * 0.6, 0, lamp);
  // Taken from the whole hall and not from the storey, so posts are equally thick on every floor.
  const postWidth = hallWidth * 0.026;
  const post0 = (index: number): string =>
    rect(
      left + (width * index) / (posts - 1) - postWidth / 2,
      -height,
      postWidth,
      height,
      0,
      downward(darken(post, 0.4), post),
    );
  return (
    rect(left, -height, width, height, 0, downward(darken(wall, 0.45), wall)) +
    opening +
    Array.from({ length: posts }, (_, index) => post0(index)).join('') +
    rect(
      left - hallWidth * 0.02,
      -height - hallWidth * 0.004,
      width + hallWidth * 0.04,
      postWidth,
      0,
      darken(post, 0.25),
    )
  );
}

/** The gate of a sect: four posts, two beams, a dark name board, three roofs; (x, y) is the middle of its foot. */
export function gate(x: number, y: number, width: number): string {
  const { post, stone, line, gold } = usual;
  const w = width;
  const height = w * 0.62;
  // Shares of the width from the middle: a wide passage between the inner posts and a narrower one
  // on each side.
  const posts = [-0.44, -0.2, 0.2, 0.44].map((side) => {
    const fill = sideward(lighten(post, 0.12), darken(post, 0.3));
    const socket = downward(lighten(stone, 0.2), darken(stone, 0.3));
    return (
      rect(w * (side - 0.03), -height, w * 0.06, height, 1, fill, { stroke: line, 'stroke-width': w * 0.008 }) +
      rect(w * (side - 0.045), -w * 0.07, w * 0.09, w * 0.07, 1, socket)
    );
  });
  const beams =
    rect(-w * 0.48, -height * 0.82, w * 0.96, w * 0.05, 1, post) +
    rect(-w * 0.48, -height * 0.66, w * 0.96, w * 0.03, 1, darken(post, 0.2));
  const board = rect(-w * 0.14, -height * 0.97, w * 0.28, height * 0.24, 2, downward('#2B4F58', '#16303A'), {
    stroke: gold,
    'stroke-width': w * 0.012,
  });
  const sideRoof = roof(w * 0.4, w * 0.13, w * 0.2, usual);
  const roofs =
    place(sideRoof, { x: -w * 0.33, y: -height * 0.86 }) +
    place(sideRoof, { x: w * 0.33, y: -height * 0.86 }) +
    place(roof(w * 0.62, w * 0.19, w * 0.32, usual), { y: -height });
  // The middle roof is the last one, as it reaches out to 0.31 of the width and covers the inner
  // ends of the side roofs, which begin at 0.13 and sit lower.
  return place(posts.join('') + beams + board + roofs, { x, y });
}
