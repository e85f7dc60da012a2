/*
 * Composes the large banners of the market and the scene of its shop floor. Each room lays its
 * background first, then light, then figures or goods, and clips the result to its frame so that
 * glows and hills may run over the edge. Figures, items and skills are finished drawings looked up
 * by id, which small helpers shift, scale and place; those ids must exist, since the results are
 * used without a check. Positions are mostly shares of the width and height, and random details
 * come from fixed seeds, so a room looks the same each time it is drawn.
 */
import { darken, gold, lighten } from '#tools/pictures/drawing/colours';
import { pick, randomFrom } from '#tools/pictures/drawing/random';
import {
  between,
  circle,
  clipped,
  d,
  downward,
  ellipse,
  outline,
  path,
  place,
  radialFrom,
  rect,
  sideward,
  silhouette,
  slanting,
  stroke,
} from '#tools/pictures/drawing/svg';
import { figureById } from '#tools/pictures/figures/figures';
import { itemById } from '#tools/pictures/items/items';
import { skillById } from '#tools/pictures/items/skills';
import { dais, fan, glow, moonGate, motes } from '#tools/pictures/market/lights';
import type { Drawing, Drawings } from '#tools/pictures/Picture';
import { grotto } from '#tools/pictures/scenery/cave';
import { cloud, hours, mist, mountains } from '#tools/pictures/scenery/landscape';

// The rooms of the market house: where partners, skills and amulets are called, and where the goods stand.

const contour = '#2A1A1E';
const board = downward('#B98A68', ['#9A6238', 0.4], '#4A2818');

/** Somebody with his feet at (x, y). */
const person = (id: string, x: number, y: number, scale: number): string =>
  place(place(figureById(id)!.svg, { x: -120, y: -270 }), { x, y, scale });

/** A thing of that size around (x, y). */
function thing({ width, height, svg }: Drawing, x: number, y: number, size: number): string {
  // Moves the middle of the drawing to the origin before scaling, so (x, y) is its centre. The
  // size sets the width alone, and the height follows in proportion: a drawing 128 wide at size 64
  // is halved both ways.
  return place(place(svg, { x: -width / 2, y: -height / 2 }), { x, y, scale: size / width });
}

/** A bronze burner with three sticks of incense. */
function burner(x: number, y: number): string {
  const edge = outline(contour, 2.4);
  // The top is at 1.2 times the distance of the foot, so the outer sticks lean apart, from 9 to
  // 10.8, while the middle one stands upright.
  const stick = (at: number): string =>
    stroke(d`M${at} -26L${at * 1.2} -48`, '#6A2A1E', 3) + circle(at * 1.2, -49, 3, '#FFD36B');
  // Stroked twice below, broad and faint, then thin and brighter, to give a soft trail with a
  // core.
  const smoke = 'M0 -40C-16 -62 16 -78 0 -104C-14 -126 18 -140 6 -166';
  const svg =
    glow(0, -30, 40, '#FFB060') +
    stroke(smoke, '#FFF3E0', 9, 0.22) +
    stroke(smoke, '#FFFFFF', 1.8, 0.45) +
    [-9, 0, 9].map(stick).join('') +
    path('M-26 -28H26Q30 -6 14 0H-14Q-30 -6 -26 -28Z', downward('#FFE29A', '#C98A34', '#7A4A18'), edge) +
    path('M-30 -32H30V-25H-30Z', downward('#FFF0B8', '#B9771F'), edge) +
    path('M-16 0L-20 10H-12L-9 0ZM16 0L20 10H12L9 0Z', '#8A5A20', edge) +
    stroke('M-14 -16Q-7 -22 0 -16T14 -16', '#7A4A18', 2);
  return place(svg, { x, y, scale: 0.8 });
}

/** A gate of light on a terrace at dusk. Some wait as shapes in the mist; whoever steps out is shown in front of it. */
function terrace(): Drawing {
  const [width, height] = [640, 336];
  const middle = width / 2;
  // About 190, with a radius of about 109, so the light of the gate reaches down to 299. The
  // floor, drawn later, rises to about 286 in the middle and hides the foot of the gate.
  const gateY = height * 0.565;
  const r = height * 0.325;
  const cloudLook = { shade: '#E9C4BE', line: '#C99A9E', opacity: 0.8 };
  const shape = (id: string, x: number, y: number, scale: number, colour: [number, number, number]): string =>
    place(silhouette(person(id, x, y, scale), colour), { opacity: 0.78 });
  const near: [number, number, number] = [0.1, 0.058, 0.16];
  // The far shapes are lighter than the near ones and drawn at 0.52 instead of about 0.65, which
  // sets them deeper in the mist.
  const far: [number, number, number] = [0.27, 0.144, 0.246];
  // Goes from back to front: hills, clouds, mist, rays, gate, waiting shapes, floor. The shapes
  // must come before the floor, which covers their feet, and the burners last, since they stand on
  // it.
  const svg =
    mountains({
      seed: 'sh1',
      base: height * 0.78,
      at: [
        [40, 130, 110],
        [190, 80, 90],
        [430, 90, 90],
        [width - 30, 150, 120],
      ],
      colour: '#A9849E',
      mist: hours.dusk.mist,
      strokes: 0.6,
      depth: 70,
    }) +
    mountains({
      seed: 'sh2',
      base: height * 0.92,
      at: [
        [-10, 110, 100],
        [width + 10, 120, 110],
      ],
      colour: '#4A4474',
      mist: '#D89C96',
      depth: 60,
    }) +
    cloud(96, height * 0.3, 130, 5, cloudLook) +
    cloud(width - 84, height * 0.42, 150, 9, cloudLook) +
    mist(middle, height * 0.86, width * 1.1, 60, '#FBE3C8', 0.8, 14) +
    fan(middle, gateY, gateY, 20, '#FFF3C8', 0.55) +
    glow(middle, gateY, gateY, '#FFE3A0', 0.85) +
    place(moonGate(r), { x: middle, y: gateY }) +
    shape('102007', middle - 180, height * 0.93, 0.66, near) +
    shape('102054', middle + 172, height * 0.93, 0.64, near) +
    shape('102030', middle - 252, height * 0.9, 0.52, far) +
    shape('102020', middle + 254, height * 0.9, 0.52, far) +
    path(
      d`M0 ${height * 0.88}Q${middle} ${height * 0.82} ${width} ${height * 0.88}V${height}H0Z`,
      downward('#D8B49A', '#8A6270'),
      outline('#4A3450', 2),
    ) +
    place(dais(118, 15), { x: middle, y: height * 0.925 }) +
    motes('te', [middle - r * 1.5, gateY - r, r * 3, r * 1.8], 20) +
    burner(middle - 148, height * 0.94) +
    burner(middle + 148, height * 0.94);
  // The clip is open for 40 above the picture but cuts at the sides and below, where hills, mist
  // and clouds run over.
  return { width, height, svg: clipped(`M0 -40H${width}V${height}H0Z`, svg) };
}

/**
 * Shared by the two smaller rooms; the width is that of the narrower counter in house.ts.
 */
const lower = { width: 290, height: 190 };

/** An open book in a library, out of which signs rise. */
function library(): Drawing {
  const { width, height } = lower;
  // All rows draw from this one source in turn, so a change to one row also changes the books of
  // those after it.
  const random = randomFrom('lib');
  const cloths = ['#7A3A34', '#2F5E64', '#8A6A34', '#4E3A66', '#C9A878'];
  const edge = (thick: number) => outline(contour, thick);
  // Fills a shelf from the left with books standing on y. A book may start until 6 before the end
  // and is up to 14 wide, so the last can stick out by 8.
  const row = (from: number, to: number, y: number): string => {
    const books: string[] = [];
    for (let x = from; x < to - 6; ) {
      const [wide, high] = [7 + random() * 7, 26 + random() * 12];
      const cloth = pick(random, cloths);
      // Leaves out about one book in seven. Its width is still added to x below, which makes a gap
      // on the shelf.
      if (random() > 0.14) {
        const back = sideward(lighten(cloth, 0.15), darken(cloth, 0.3));
        books.push(rect(x, y - high, wide, high, 1.5, back, edge(1.2)));
        books.push(rect(x + 1, y - high + 6, wide - 2, 2.4, 0, '#E9B95A', { opacity: 0.8 }));
      }
      x += wide + 1;
    }
    return books.join('');
  };
  const shelves = [0.3, 0.56, 0.82].map((share) => {
    const y = height * share;
    return (
      row(4, 84, y) +
      row(width - 84, width - 4, y) +
      rect(0, y, 88, 7, 0, board, edge(1.6)) +
      rect(width - 88, y, 88, 7, 0, board, edge(1.6))
    );
  });
  const middle = width / 2;
  const y = height * 0.66;
  // Only the right page is drawn; a mirrored copy makes the left one, so both meet at x 0, the
  // fold of the book.
  const page =
    path('M0 2Q34 -26 70 -8L62 22Q30 6 0 26Z', sideward('#FFFDF0', '#F0DDB0'), edge(2.2)) +
    stroke('M14 -2L12 12M26 -9L23 6M38 -11L34 4M50 -9L45 8', '#8A5A34', 3, 0.7);
  const cover = 'M0 4Q-34 -20 -74 -2L-66 32Q-30 16 0 36Q30 16 66 32L74 -2Q34 -20 0 4Z';
  // The height is given as a share of the room, the turn in degrees. The frame is 3 wider than the
  // picture on every side, so a size of 44 gives a plate of 50.
  const sign = (id: string, x: number, at: number, turn: number, size: number): string =>
    place(
      glow(0, 0, size * 0.95, '#FFF0B0', 0.75) +
        rect(-size / 2 - 3, -size / 2 - 3, size + 6, size + 6, 9, downward(gold[100], gold[500], '#8A5318'), edge(2)) +
        thing(skillById(id)!, 0, 0, size),
      { x, y: height * at, turn },
    );
  // The glow and the rays lie over the shelves but under the book, so the light seems to rise from
  // behind its pages.
  const svg =
    rect(0, 0, width, height, 0, radialFrom([0.5, 0.62, 0.75], '#E8A85C', ['#8A4E34', 0.45], '#3A1E22')) +
    shelves.join('') +
    glow(middle, y - 30, 150, '#FFE9A0', 0.9) +
    fan(middle, y - 4, 170, 14, '#FFF3C8') +
    ellipse(middle, height * 0.95, 56, 8, '#1A0C10', { opacity: 0.45 }) +
    place(path(cover, downward('#3FA394', '#17504E'), edge(2.8)) + page + place(page, { scale: [-1, 1] }), {
      x: middle,
      y,
    }) +
    sign('301003', middle - 56, 0.35, -10, 44) +
    sign('301008', middle, 0.2, 0, 54) +
    sign('301009', middle + 56, 0.35, 10, 44) +
    motes('lb', [middle - 80, height * 0.12, 160, height * 0.6], 12);
  return { ...lower, svg: clipped(`M0 0H${width}V${height}H0Z`, svg) };
}

/** A hidden cave: treasures float over still water. */
function vault(): Drawing {
  const { width, height } = lower;
  const middle = width / 2;
  // Takes x as an offset from the middle and the height as a share, so the side pieces mirror each
  // other at -74 and 74.
  const treasure = (id: string, x: number, at: number, size: number): string =>
    thing(itemById(id)!, middle + x, height * at, size);
  // The large treasure comes after the small ones because they overlap: it reaches 52 from the
  // middle, while they begin at 48.
  const svg =
    grotto(width, height, 'vault', ['#CFF5E6', '#5FA8A4'], '') +
    glow(middle, height * 0.42, 130, '#BFFFF0', 0.8) +
    fan(middle, height * 0.42, 150, 16, '#E9FFF7', 0.45) +
    ellipse(middle, height * 0.8, 66, 13, downward('#7FA8A8', '#2F505A'), outline('#12262E', 2.4)) +
    ellipse(middle, height * 0.785, 50, 8, '#DFFFF4', { opacity: 0.75 }) +
    glow(middle - 74, height * 0.5, 44, '#FFE9A0', 0.6) +
    treasure('707001', -74, 0.5, 52) +
    glow(middle + 74, height * 0.5, 44, '#FFC2E0', 0.6) +
    treasure('707003', 74, 0.5, 52) +
    treasure('707005', 0, 0.42, 104) +
    motes('va', [middle - 100, height * 0.2, 200, height * 0.6], 12, '#BFFFF0');
  return { ...lower, svg: clipped(`M0 0H${width}V${height}H0Z`, svg) };
}

// ---- The shop floor

/** Jars and rolls on one board of the wall. */
function wares(y: number, random: () => number): string {
  // Everything stands on y, the upper edge of the board.
  const edge = outline('#2A1410', 1.8);
  const colours = ['#3F8A86', '#B8503A', '#D8B06A', '#5A6E9A', '#EDE2C8', '#7A4A8A'];
  // The sides swell out by up to 4 at the control points and draw in to a neck between 0.3 and 0.7
  // of the width.
  const jar = (x: number, wide: number, high: number, colour: string): string =>
    path(
      d`M${x} ${y}Q${x - 4} ${y - high * 0.7} ${x + wide * 0.3} ${y - high * 0.85}V${y - high}H${x + wide * 0.7}` +
        d`V${y - high * 0.85}Q${x + wide + 4} ${y - high * 0.7} ${x + wide} ${y}Z`,
      slanting(lighten(colour, 0.4), colour, '#2A1A1E'),
      edge,
    );
  // Uses only 0.62 of the width it is given; the circle on top has half of that as its radius and
  // shows the end of the roll.
  const roll = (x: number, wide: number, high: number, colour: string): string =>
    rect(x, y - high, wide * 0.62, high, 3, sideward(lighten(colour, 0.3), colour), edge) +
    circle(x + wide * 0.31, y - high, wide * 0.31, lighten(colour, 0.45), edge);
  const all: string[] = [];
  for (let x = 26; x < 610; ) {
    // Above 0.62 the kind gives a jar, above 0.24 a roll, and otherwise an empty place. The
    // numbers are drawn before that choice, so a place left empty does not shift the wares after
    // it.
    const [wide, high, kind, colour] = [16 + random() * 14, 24 + random() * 18, random(), pick(random, colours)];
    // The keeper stands in the middle.
    if (kind > 0.24 && Math.abs(x - 312) > 62) all.push((kind > 0.62 ? jar : roll)(x, wide, high, colour));
    x += wide + 9;
  }
  // The board is added last and covers the lower outlines of the wares.
  return all.join('') + rect(16, y, 608, 8, 2, board, edge);
}

function abacus(): string {
  const beads = ['#2F7A7C', '#D2513C', '#D2513C'];
  const rod = (index: number): string => {
    const x = 12 + index * 11.4;
    // The second parameter is the index that map passes, and it hides the imported place in here.
    // On each rod the one bead whose sum divides by 3 sits 2 lower; for rod 0 that is the first,
    // at -17 instead of -19.
    const bead = (colour: string, place: number): string =>
      rect(
        x - 4.5,
        (index + place) % 3 ? place * 6.4 - 19 : place * 6.4 - 17,
        9,
        4.6,
        2.3,
        colour,
        outline('#1A0C0A', 1),
      );
    return stroke(d`M${x} -21V1`, '#3A1A12', 1.6) + beads.map(bead).join('');
  };
  return (
    rect(0, -26, 104, 32, 3, '#3A1A12', outline('#1A0C0A', 2)) +
    rect(5, -21, 94, 22, 1, '#C98A50') +
    Array.from({ length: 8 }, (_, index) => rod(index)).join('')
  );
}

/** The keeper behind the counter. */
function shopFloor(): Drawing {
  // The height is that of the room down to about the counter; its front and the shadow below add
  // 54, which makes 290 in all.
  const [width, height] = [640, 236];
  // Both shelves share this source, so the second goes on where the first stopped and gets other
  // wares. Swapping the two calls would change both.
  const random = randomFrom('keep');
  // Piles up from the bottom in steps of 6, each coin covering part of the one before; four coins
  // reach from y 228 to 210.
  const coins = (x: number, count: number): string =>
    Array.from({ length: count }, (_, index) =>
      ellipse(x, height - 8 - index * 6, 19, 6.5, downward('#FFF0B8', '#D99A34'), outline('#4A260C', 2)),
    ).join('');
  const lamp = radialFrom([0.5, 0.5, 0.5], ['#FFE9B0', 0, 0.8], ['#FFC27A', 0.5, 0.3], ['#FFC27A', 1, 0]);
  // The keeper's feet would be at y 306, far below the counter. He is cut off at 236, and the
  // counter, drawn next from 228 on, hides the cut.
  const svg =
    rect(0, 0, width, height, 0, radialFrom([0.5, 0.7, 0.75], '#F2B870', ['#A8623A', 0.5], '#4A241C')) +
    wares(96, random) +
    wares(158, random) +
    circle(320, 130, 170, lamp) +
    clipped(`M0 0H${width}V${height}H0Z`, person('102047', 316, height + 70, 0.94)) +
    rect(0, height - 8, width, 42, 0, downward('#A86A3C', '#5A3220'), outline('#2A1410', 2.6)) +
    rect(0, height - 6, width, 4, 0, '#F2C48A', { opacity: 0.6 }) +
    rect(
      0,
      height + 34,
      width,
      20,
      0,
      between([0, height + 34], [0, height + 54], ['#1A0C0A', 0, 0.6], ['#1A0C0A', 1, 0]),
    ) +
    place(abacus(), { x: 96, y: height - 12 }) +
    coins(470, 4) +
    coins(512, 2);
  return { width, height: height + 54, svg: clipped(`M0 0H${width}V${height + 54}H0Z`, svg) };
}

/**
 * The functions are listed without being called, so looking up figures and drawing a room wait
 * until it is asked for.
 */
export const marketRooms: Drawings = {
  partnerSlotBanner: terrace,
  skillSlotBanner: library,
  amuletSlotBanner: vault,
  shopFloor,
};
