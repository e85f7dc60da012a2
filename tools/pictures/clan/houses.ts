/*
 * Builds the clan's houses as SVG strings that share a set of parts such as roofs, posts, lanterns
 * and wares. Each house is a sum of strings, and the order of the sum is the order of depth:
 * shadow first, then the building, then what stands in front. Symmetrical details are drawn for
 * one side and mirrored, so a change to one of them shows on both sides. Repeated things take
 * their places from an index or a short table of numbers.
 */
import {
  banner,
  gold,
  ink,
  lantern,
  lined,
  mirrored,
  paper,
  person,
  post,
  roof,
  shadow,
  ware,
  wood,
} from '#tools/pictures/clan/parts';
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { circle, d, downward, halo, path, place, rect, sideward, slanting, stroke } from '#tools/pictures/drawing/svg';
import { sword } from '#tools/pictures/items/gear';
import { book, bottle, charm, chest, coin, gourd, medal, pill, scroll } from '#tools/pictures/items/goods';
import type { Painter } from '#tools/pictures/items/paint';
import { hall } from '#tools/pictures/scenery/buildings';

// The clan's houses, each drawn about its foot (0, 0) and lit from the top left. None of them needs its name.

/** The highest and widest roof, with wings, banners and an incense burner. */
export function greatHall(): string {
  const incense =
    halo(0, -22, 18, '#FFD98A', 0.6) +
    path('M-13 -16H13L9 -3H-9Z', slanting('#F3D07A', '#8A5A22'), lined(1.5)) +
    stroke('M-9 -2L-12 4M9 -2L12 4M0 -2V4', '#8A5A22', 3) +
    stroke('M-3 -18C-10 -30 4 -36 -4 -48M4 -18C0 -28 10 -34 4 -42', '#FFFFFF', 2.2, 0.7);
  // The wings come before the middle hall, which covers their inner ends. The incense burner is
  // painted last and 16 lower, so it stands in front.
  return (
    halo(0, -98, 128, '#FFE3A0', 0.75) +
    shadow(160, 14) +
    hall(-104, -6, 108, 1) +
    hall(104, -6, 108, 1) +
    hall(0, 0, 212, 3, { roof: '#2B777A', lamp: '#FFE09A' }) +
    banner(-66, 8, 74, '#D2513C', true) +
    banner(66, 8, 74, '#D2513C') +
    place(incense, { y: 16 })
  );
}

/** Thick walls, and an open gate with shelves in warm light; chest, jars and sacks in front. */
export function store(): string {
  // The point (x, y) is the middle of the jar's foot, so a jar stands on a shelf when it gets the
  // shelf's y.
  const jar = (x: number, y: number, colour: string): string =>
    path(
      d`M${x - 4} ${y}Q${x - 7} ${y - 8} ${x - 3} ${y - 11}H${x + 3}Q${x + 7} ${y - 8} ${x + 4} ${y}Z`,
      colour,
      lined(1.2),
    );
  // Places are -20, -6.8, 6.4 and 19.6. Four jars fill the opening, which ends at 34; a fifth at
  // 32.8 would run into its edge.
  const shelf = (y: number, colours: string[]): string =>
    colours.map((colour, index) => jar(-20 + index * 13.2, y, colour)).join('');
  // The right wing of the gate, hinged at x 34 where the opening ends. Its mirror image is the
  // left one.
  const door =
    path('M34 1V-40L54 -50V6Z', wood, lined(2)) +
    stroke('M38 -32L51 -38M38 -10L51 -8', gold, 3) +
    circle(40, -20, 2.4, gold);
  // Lighter on the left and darker on the right, in keeping with the light. The lid comes second
  // to cover the rim.
  const pot = (x: number, y: number, colour: string): string =>
    place(
      path('M-10 0Q-18 -12 -9 -22H9Q18 -12 10 0Z', sideward(lighten(colour, 0.4), darken(colour, 0.25)), lined(1.6)) +
        path('M-11 -22Q0 -32 11 -22L8 -18H-8Z', '#D2513C', lined(1.5)),
      { x, y },
    );
  const sack =
    path('M-14 0Q-19 -20 -7 -24L-10 -31H8L6 -24Q19 -18 14 0Z', slanting('#F1DFB4', '#B99A66'), lined(1.6)) +
    stroke('M-7 -24H6', '#8A5A2A', 2.4);
  // Joints between the stones. The outer ends move in from 74 to 71 as the wall narrows upwards,
  // and the inner ends stop at 34 to leave the gate free. The upright joints are staggered from
  // row to row.
  const joints =
    'M-74 -16H-34M-72 -32H-34M-71 -47H-34M34 -16H74M34 -32H72M34 -47H71' +
    'M-56 0V-16M-64 -16V-32M-50 -32V-47M56 0V-16M64 -16V-32M50 -32V-47';
  const brown = '#96683A';
  // The dark opening has to come before shelves and jars, and the door wings after them. The upper
  // roof follows the lower one and stands on it.
  return (
    shadow(86) +
    path('M-76 0L-70 -62H70L76 0Z', slanting('#D9CDAF', '#A8987A'), lined()) +
    stroke(joints, '#85765A', 1.4, 0.6) +
    path('M-34 0V-38Q-32 -60 0 -60Q32 -60 34 -38V0Z', slanting('#5A3420', '#E08A3C'), lined(2.4)) +
    stroke('M-28 -34H28M-30 -16H30', '#3A2114', 3) +
    shelf(-34, ['#7FC0B4', '#E9C46A', '#D2694E', '#8FB8D8']) +
    shelf(-16, ['#E9C46A', '#9A7AC0', '#7FC0B4', '#D2694E']) +
    door +
    mirrored(door) +
    rect(-80, -67, 160, 7, 2, '#6A3A22', lined(1.6)) +
    place(roof(198, 50, brown), { y: -64 }) +
    place(roof(94, 26, brown), { y: -112 }) +
    pot(-84, 6, '#8FA9A0') +
    pot(-62, 12, '#C79A5E') +
    ware(chest, 70, -6, 48, 4) +
    place(sack, { x: 100, y: 12 })
  );
}

/** An open stall under a striped awning, wares on the counter, a coin on its roof. */
export function shop(): string {
  // Painter and quality. The place comes from the index, 23 apart from -46 to 46, so a sixth ware
  // would stand at 69, beyond the back wall that ends at 62.
  const onShelf: [Painter, number][] = [
    [bottle, 4],
    [book, 6],
    [gourd, 3],
    [bottle, 7],
    [charm, 8],
  ];
  // Painter, x, size and quality. The wide gap between -34 and 36 leaves the seller in view.
  const onCounter: [Painter, number, number, number][] = [
    [pill, -58, 22, 5],
    [sword, -34, 28, 4],
    [medal, 36, 22, 7],
    [pill, 58, 22, 3],
  ];
  const stripes = Array.from({ length: 8 }, (_, index) => {
    // A stripe is 22 wide at the lower edge and 15.5 at the upper. Eight of them reach from -88 to
    // 88 below and from -62 to 62 above, so the awning spreads towards the viewer. Another number
    // of stripes needs new widths and starts.
    const [left, top] = [-88 + index * 22, -62 + index * 15.5];
    const shape = d`M${top} -112H${top + 15.5}L${left + 22} -78Q${left + 11} -64 ${left} -78Z`;
    return path(shape, index % 2 ? slanting('#FFF6E0', '#E2CFA6') : slanting('#EE7458', '#B8392C'), lined(1.6));
  });
  // The seller is painted before the counter, which hides the lower part of the figure. The awning
  // comes after the posts and covers their tops.
  return (
    shadow(84) +
    rect(-62, -66, 124, 60, 0, slanting('#5A3626', '#8A5A3A')) +
    halo(0, -40, 60, '#FFC46A', 0.7) +
    stroke('M-58 -46H58', '#3A2114', 3) +
    onShelf.map(([painter, quality], index) => ware(painter, -46 + index * 23, -58, 20, quality)).join('') +
    person('102803', 2, -4, 0.27) +
    post(-72, -84, 7, 84) +
    post(65, -84, 7, 84) +
    path('M-76 -28H76L70 4H-70Z', wood, lined()) +
    rect(-80, -33, 160, 8, 2, slanting('#E8B878', '#A86A38'), lined(1.6)) +
    stroke('M-46 -22V2M-16 -22V2M16 -22V2M46 -22V2', '#5A3420', 1.6, 0.6) +
    onCounter.map(([painter, x, size, quality]) => ware(painter, x, -42, size, quality)).join('') +
    stripes.join('') +
    rect(-66, -117, 132, 8, 3, wood, lined(1.6)) +
    ware(coin, 0, -124, 46) +
    lantern(-80, -72) +
    lantern(80, -72)
  );
}

/** Notices with red seals under a small roof, and a disciple who reads them. */
export function board(): string {
  const notices: [x: number, y: number, width: number, height: number, turn: number][] = [
    [-37, -77, 22, 27, -3],
    [-11, -76, 24, 22, 2],
    [17, -77, 21, 29, 3],
    [-34, -47, 26, 18, 2],
    [-5, -51, 18, 23, -4],
    [17, -45, 20, 16, 1],
  ];
  // A notice is drawn from its upper left corner at (0, 0) and then put in its place, so lines and
  // seal can be measured from its own size. On a width of 22 the lines are 14 and 11 long, and the
  // seal sits near the lower right corner.
  const pinned = notices.map(([x, y, width, height, turn], index) => {
    const notice =
      rect(0, 0, width, height, 1, index === 2 ? slanting('#FFF0B4', '#F2C862') : paper, lined(1.2)) +
      stroke(`M4 6h${width - 8}M4 10.5h${width - 11}`, '#8A7454', 1.6) +
      circle(width - 5.5, height - 5, 3.2, '#D2432C');
    return place(notice, { x, y, turn });
  });
  // The glow at (28, -62) belongs to the yellow notice with index 2, whose middle is near (27.5,
  // -62.5). If that notice moves or the order of the table changes, the glow has to follow.
  return (
    shadow(62) +
    post(-52, -92, 8, 96) +
    post(44, -92, 8, 96) +
    rect(-46, -84, 92, 62, 3, slanting('#A8703F', '#6E4024'), lined(2)) +
    rect(-41, -79, 82, 52, 2, '#55301C') +
    pinned.join('') +
    place(roof(138, 30), { y: -90 }) +
    halo(28, -62, 24, '#FFE38A', 0.5) +
    person('102902', -66, 14, 0.25) +
    ware(scroll, 60, -4, 30)
  );
}

/** A cave mouth shaped like a beast's head, chains across it, eyes in the dark. */
export function trialGate(): string {
  const stone = downward('#B6BFB6', ['#6F8684', 0.45], '#33494F');
  // The right horn. Both horns are painted before the head, which covers their roots.
  const horn = path(
    'M66 -104C96 -112 104 -140 92 -164C86 -146 72 -138 48 -136Z',
    slanting('#FFF3CC', ['#E0B76A', 0.5], '#8A6236'),
    lined(2.2),
  );
  // The lid comes last and cuts off the top of the eye, which gives the angry look.
  const eye =
    halo(36, -88, 26, '#FF8A3C', 0.8) +
    path('M16 -80L58 -102Q56 -80 38 -76Q24 -74 16 -80Z', slanting('#FFE27A', '#F2603A'), lined(2.2)) +
    path('M10 -84L62 -112L66 -102L18 -76Z', '#4E666A', lined(2));
  const within = halo(16, -26, 14, '#FFE27A', 0.9) + path('M24 -31L9 -25Q16 -20 24 -31Z', '#FFF6C0');
  const ivory = slanting('#FFF8E2', '#C9B48A');
  // Fangs hang from the upper edge of the mouth near -50, and length is measured from there: 24
  // puts the tip at -26, 17 at -33.
  const fang = (x: number, width: number, length: number): string =>
    path(d`M${x - width} -50Q${x} -56 ${x + width} -50L${x} ${length - 50}Z`, ivory, lined(1.8));
  // Tusks point the other way, from the ground up to -20.
  const tusk = path('M26 2L34 -20L42 2Z', ivory, lined(1.8));
  // The moss is painted over the foot of the stone and grows with it, since the scale applies to
  // both.
  const boulder = (x: number, scale: number): string =>
    place(
      path('M-20 0L-15 -14L0 -19L14 -12L20 0Z', slanting('#B6BFB6', '#5E7876'), lined(1.8)) +
        path('M-22 3Q-14 -9 -7 -1Q0 -8 6 0Q14 -7 22 3Z', '#6FA46E'),
      { x, y: 8, scale },
    );
  // The flame follows its glow, or the glow would wash out its contour.
  const torch =
    stroke('M0 0V-34', '#5A3A2A', 5) +
    path('M-9 -34H9L6 -26H-6Z', gold, lined(1.5)) +
    halo(0, -46, 28, '#FF9A4A', 0.85) +
    path('M0 -64Q11 -50 7 -38Q0 -32 -7 -38Q-11 -48 0 -64Z', slanting('#FF8A3C', '#FFE79A'), lined(1.4));
  // One curve for two strokes: dashes of 7 with gaps of 4 over a wider line of ink, which shows
  // through the gaps and makes the dashes look like links.
  const chain = 'M-60 -40Q0 -4 60 -40';
  // The eyes in the dark come after the mouth and before the teeth, so they seem to be inside. The
  // pale patch on the head isn't mirrored, because the light comes from one side. The chain is
  // lowest at (0, -22), and the paper with the red sign is painted over that point, so it seems to
  // hang there.
  return (
    shadow(96, 15) +
    horn +
    mirrored(horn) +
    path(
      'M-98 2C-102 -34 -88 -58 -82 -84C-74 -120 -40 -142 0 -142C40 -142 74 -120 82 -84C88 -58 102 -34 98 2Z',
      stone,
      lined(2.4),
    ) +
    path(
      'M-82 -84C-74 -120 -40 -142 0 -142C14 -142 28 -140 40 -134C8 -130 -34 -118 -52 -78C-60 -58 -70 -28 -70 0H-98C-102 -34 -88 -58 -82 -84Z',
      '#ffffff',
      { opacity: 0.16 },
    ) +
    stroke(
      'M-12 -140Q-4 -128 -8 -116M22 -138Q16 -126 20 -116M-84 -50Q-74 -46 -72 -36M86 -44Q76 -40 74 -30',
      '#2E444A',
      2,
      0.6,
    ) +
    path(
      'M-56 2C-62 -30 -48 -58 0 -58C48 -58 62 -30 56 2Z',
      downward('#1A1016', ['#8E2420', 0.6], '#FF7A3C'),
      lined(2.6),
    ) +
    halo(0, -8, 56, '#FF8A3C', 0.6) +
    within +
    mirrored(within) +
    [fang(-42, 10, 24), fang(-22, 8, 17), fang(22, 8, 17), fang(42, 10, 24), tusk, mirrored(tusk)].join('') +
    eye +
    mirrored(eye) +
    path('M-14 -66Q0 -78 14 -66L8 -60H-8Z', '#3E565C', lined(1.8)) +
    stroke(chain, ink, 6) +
    path(chain, 'none', { stroke: '#C9B48A', 'stroke-width': 3.4, 'stroke-dasharray': '7 4' }) +
    boulder(-104, 1) +
    boulder(-66, 0.8) +
    boulder(64, 0.8) +
    boulder(100, 1.1) +
    rect(-10, -30, 20, 26, 1, slanting('#FFE9A0', '#F0BE4C'), lined(1.5)) +
    stroke('M0 -26V-9M-5 -21H5M-5 -15Q0 -11 5 -15', '#C8322E', 2) +
    place(torch, { x: -88, y: 10 }) +
    place(torch, { x: 88, y: 10 })
  );
}
