/*
 * Draws buildings as strings of SVG markup, joining the strings of their parts with plus. SVG
 * paints in that order, so a building starts with the shadow on the ground, goes on with what
 * stands behind and ends with what stands in front; moving a part within a sum changes what it
 * hides. Heights are negative, since y grows downward. Composite pieces such as a storey, a gong
 * or an urn are drawn around a point of their own and then set down with place. The table houses
 * hands the drawings out as functions, while millWheel, mill and scaffold can also be called
 * alone.
 */
import { banner, gold, lantern, lined, mirrored, person, post, roof, ware, wood } from '#tools/pictures/clan/parts';
import { darken, lighten } from '#tools/pictures/drawing/colours';
import {
  circle,
  clipped,
  d,
  downward,
  ellipse,
  halo,
  path,
  place,
  radialFrom,
  rect,
  sideward,
  slanting,
  stroke,
} from '#tools/pictures/drawing/svg';
import { cauldron, chest } from '#tools/pictures/items/goods';
import { hall } from '#tools/pictures/scenery/buildings';

// The homeland's buildings, told apart by their outline alone. The middle of each one's foot is (0, 0); none is wider
// than 190 or higher than 170.

const stone = '#C4BFAE';
/**
 * Lamplight, shared by the panes, the temple's windows, the observatory's arches and the round
 * window of the mill, so that one change recolours them together.
 */
const lit = '#FFD98A';

/**
 * Reaches 8 beyond the given width on either side: a width of 150 gives a radius of 83. It has to
 * come first in a drawing, or it would darken the walls.
 */
const shadow = (width: number): string => ellipse(0, 1, width / 2 + 8, 10, '#16382F', { opacity: 0.3 });

/**
 * Here y is the foot of the wall, not its top as in rect, so walls can be stacked by their feet: a
 * foot at -8 and a height of 44 put the top at -52, which is where the kitchen then sets its roof.
 */
const wall = (x: number, y: number, width: number, height: number, colour = '#F3E6CB'): string =>
  rect(
    x,
    y - height,
    width,
    height,
    0,
    downward(darken(colour, 0.3), [colour, 0.35], lighten(colour, 0.2)),
    lined(1.6),
  );

/**
 * Unlike in wall, y is the top edge here. The cross is one stroke through the middle: down from
 * half the width, then across at half the height.
 */
const pane = (x: number, y: number, width: number, height: number): string =>
  rect(x, y, width, height, 1.5, lit, { stroke: '#7A3A2C', 'stroke-width': 2 }) +
  stroke(d`M${x + width / 2} ${y}v${height}M${x} ${y + height / 2}h${width}`, '#7A3A2C', 1.2, 0.8);

/**
 * The width is that of the top edge; the foot is 5 wider on either side. plinth(88, 10) runs from
 * -44 to 44 on top and from -49 to 49 at the ground. The foot is fixed at y 0, so what stands on
 * it has to start at minus its height.
 */
const plinth = (width: number, height: number): string =>
  path(
    d`M${-width / 2 - 5} 0H${width / 2 + 5}L${width / 2} ${-height}H${-width / 2}Z`,
    downward(lighten(stone, 0.35), darken(stone, 0.25)),
    lined(),
  );

/**
 * The lantern is drawn at the origin and moved afterwards, so that the scale shrinks it without
 * also pulling it away from x and y.
 */
const smallLantern = (x: number, y: number): string => place(lantern(0, 0), { x, y, scale: 0.66 });

/** A palace with two wings between tall banners. */
function townhall(): string {
  // The wings come before the middle hall, which then paints over whatever they share with it.
  return (
    shadow(176) +
    banner(-74, 0, 122, '#D2513C', true) +
    banner(74, 0, 122, '#D2513C') +
    hall(-54, -2, 72, 1) +
    hall(54, -2, 72, 1) +
    hall(0, 0, 142, 3) +
    smallLantern(-24, -40) +
    smallLantern(24, -40)
  );
}

/** A white garden wall with a moon gate, and a library behind it. */
function academy(): string {
  const blue = '#3D66A0';
  // Built around its own foot, with the roof at -54 where the wall of that height ends, and moved
  // as a whole when it is placed.
  const study = wall(-17, 0, 34, 54) + pane(-9, -44, 18, 22) + place(roof(58, 26, blue), { y: -54 });
  // Larger than the gate on purpose of the clipping below: it spans -24 to 24, the opening only
  // -20 to 20, so no gap shows at the edge.
  const garden =
    rect(-24, -50, 48, 44, 0, downward('#FFE7A8', '#B8D8A0')) + path('M-24 -18Q-8 -28 4 -18T24 -20V-6H-24Z', '#6FA878');
  // x is the middle of the grille. The upright bars stand 6 to either side of it, and the crossbar
  // at -26 halves the 16 of height that begin at -34.
  const grille = (x: number): string =>
    rect(x - 13, -34, 26, 16, 2, '#3A5468', lined(1.6)) +
    stroke(d`M${x - 6} -34v16M${x + 6} -34v16M${x - 13} -26h26`, '#C9D8DA', 1.4);
  // The wall has no real hole. The garden is painted over it, clipped to a half circle of radius
  // 20 on straight sides that end at the wall's foot, -8. The disc of radius 22 painted just
  // before leaves a rim of 2 around the arch.
  return (
    shadow(176) +
    hall(-22, -26, 112, 2, { roof: blue }) +
    place(study, { x: 58, y: -24 }) +
    plinth(172, 8) +
    wall(-86, -8, 172, 36, '#FBF4E4') +
    path('M-92 -44Q0 -52 92 -44L88 -54Q0 -60 -88 -54Z', downward('#5C86C0', '#2E4E80'), lined()) +
    circle(0, -27, 22, '#C9B48C', lined(2)) +
    clipped('M-20 -8V-27A20 20 0 0 1 20 -27V-8Z', garden) +
    grille(-56) +
    grille(56)
  );
}

/** A round temple: three cones on a white terrace. */
function temple(): string {
  // A drum seen slightly from above: y is its lower edge at the sides, and the ellipse closes it
  // at y - height. The control point 14 lower makes the front sag by half of that, 7.
  const step = (r: number, y: number, height: number): string =>
    path(d`M${-r} ${y - height}V${y}Q0 ${y + 14} ${r} ${y}V${y - height}Z`, downward('#FBF6E8', '#B9B4A2'), lined()) +
    ellipse(0, y - height, r, 8, '#FFFCF0', lined(1.6));
  // One round storey with its roof. y is the foot of the wall, width the span of the eaves, cone
  // the height of the roof and height that of the wall; the wall itself is only 0.64 of the width.
  const storey = (y: number, width: number, cone: number, height: number): string => {
    // The eaves hang 3 below the top of the wall, so the roof overlaps it and no seam shows.
    const [w, eaves] = [width, y - height + 3];
    const top = y - height - cone;
    // Seams that fan out from the tip. Their lower ends follow the sagging eaves: the middle one
    // ends 4 below the eaves line, the outer ones, with a side of 0.6, only 1 below.
    const lines = [-0.6, -0.3, 0, 0.3, 0.6].map((side) =>
      stroke(
        d`M${side * w * 0.18} ${top + 2}Q${side * w * 0.36} ${y - height - cone * 0.25} ${side * w * 0.8} ${eaves + 4 - Math.abs(side) * 5}`,
        '#35205A',
        1.3,
        0.55,
      ),
    );
    // The windows are painted before the roof, whose overhang therefore covers their upper ends.
    // The roof's outline is split over two strings, and the second goes on from the point where
    // the first stops, so they must stay adjacent.
    return (
      path(
        d`M${-w * 0.32} ${y}V${y - height}H${w * 0.32}V${y}Q0 ${y + 6} ${-w * 0.32} ${y}Z`,
        sideward('#7A2430', '#C8503E', '#8E2E34'),
        lined(1.6),
      ) +
      [-0.2, 0, 0.2].map((side) => rect(side * w - 4, y - height + 3, 8, height - 5, 1, lit)).join('') +
      path(
        d`M${-w / 2} ${eaves}Q${-w * 0.2} ${y - height - cone * 0.25} ${-w * 0.1} ${top}H${w * 0.1}` +
          d`Q${w * 0.2} ${y - height - cone * 0.25} ${w / 2} ${eaves}Q0 ${eaves + 12} ${-w / 2} ${eaves}Z`,
        downward('#B58AD8', '#7C4FA6', '#4A2C72'),
        lined(2),
      ) +
      lines.join('') +
      stroke(d`M${-w / 2} ${eaves}Q0 ${eaves + 12} ${w / 2} ${eaves}`, gold, 2.4)
    );
  };
  // The numbers stack from the ground up. The lowest storey stands at -20 and its roof ends at -20
  // - 26 - 30 = -76; the next starts at -72, low enough to cover that flat tip. The last roof ends
  // at -140, just where the ball of radius 6 around -146 begins. Changing one height means moving
  // everything above it.
  return (
    shadow(166) +
    step(84, 0, 12) +
    step(68, -10, 10) +
    storey(-20, 124, 30, 26) +
    storey(-72, 88, 24, 12) +
    storey(-106, 56, 26, 8) +
    circle(0, -146, 6, gold, lined(1.6)) +
    ware(cauldron, 0, -12, 38)
  );
}

/** A slender tower under a floating crystal. */
function tower(): string {
  const blue = '#3E7FA8';
  // Five storeys, from 58 wide at the bottom down to 28. Their feet go from -10, the top of the
  // plinth, to -100 in steps of 22.5. That is less than the 15 of the wall plus the 14 given to
  // the roof, and as the upper storeys are painted later, they cover the tips below them.
  const storeys = Array.from({ length: 5 }, (_, index) => {
    const width = 58 - index * 7.5;
    const storey =
      wall(-width / 2, 0, width, 15, '#E9EEE6') +
      rect(-4, -12, 8, 10, 1, '#B9FFF0') +
      place(roof(width * 1.56, 14, blue), { y: -15 });
    return place(storey, { y: -10 - index * 22.5 });
  });
  // The band around the crystal is drawn at the origin and then turned and raised, so that it
  // tilts around its own centre. It comes last and passes wholly in front.
  return (
    shadow(96) +
    halo(0, -142, 30, '#7FE8D8', 0.9) +
    plinth(88, 10) +
    storeys.join('') +
    path('M-10 -144L0 -166L10 -144L0 -124Z', slanting('#E9FFFA', '#5FD8C8', '#1F8A86'), lined()) +
    stroke('M-2 -160L-6 -144L0 -128', '#FFFFFF', 1.6, 0.8) +
    place(ellipse(0, 0, 27, 7, 'none', { stroke: '#D9FFF6', 'stroke-width': 2.4 }), { y: -144, turn: -14 })
  );
}

/** A round observatory with a sphere of bronze rings on its roof. */
function observatory(): string {
  // One full circle and three flattened ones of the same long radius, 34, which read as hoops seen
  // at an angle.
  const rings: [rx: number, ry: number, turn: number][] = [
    [34, 34, 0],
    [34, 12, -24],
    [34, 12, 42],
    [12, 34, 12],
  ];
  // Painted twice, dark at 6 wide and bright at 3.2, which leaves a dark edge of 1.4 on both
  // sides. Turning comes before the move to y -112, so the rings share one centre.
  const ring = ([rx, ry, turn]: (typeof rings)[number]): string =>
    place(
      ellipse(0, 0, rx, ry, 'none', { stroke: '#5E3812', 'stroke-width': 6 }) +
        ellipse(0, 0, rx, ry, 'none', { stroke: '#F2C968', 'stroke-width': 3.2 }),
      { y: -112, turn },
    );
  // The curved top peaks at -40, halfway between the sides at -34 and the control point at -46.
  // The function goes straight to map, so a second parameter added here would receive the index.
  const arch = (x: number): string =>
    path(d`M${x - 8} -14V-34Q${x} -46 ${x + 8} -34V-14Q${x} -11 ${x - 8} -14Z`, lit, {
      stroke: '#5A4030',
      'stroke-width': 2,
    });
  // The rings reach down to -112 + 34 = -78 and the stand ends at -80, so the sphere rests on it.
  // A change of their radius or centre has to keep that contact.
  return (
    shadow(146) +
    path('M-66 -12V0Q0 14 66 0V-12Q0 4 -66 -12Z', downward(lighten(stone, 0.3), darken(stone, 0.2)), lined()) +
    path('M-58 -6L-50 -62H50L58 -6Q0 8 -58 -6Z', sideward('#6C8490', ['#B9C9C4', 0.4], '#5E7680'), lined(2)) +
    [-34, 0, 34].map(arch).join('') +
    path('M-58 -58Q0 -46 58 -58L54 -70Q0 -60 -54 -70Z', downward('#E9C878', '#9A6A2A'), lined()) +
    stroke('M-52 -70V-80M-26 -66V-76M0 -64V-74M26 -66V-76M52 -70V-80M-54 -80Q0 -68 54 -80', '#8A5A3C', 3) +
    path('M-12 -64L-5 -80H5L12 -64Z', '#9A6A2A', lined(1.6)) +
    halo(0, -112, 48, '#FFE08A', 0.55) +
    rings.map(ring).join('') +
    circle(0, -112, 9, radialFrom([0.4, 0.35, 0.7], '#FFFFFF', '#7FE8D8', '#1F7A7A'), lined(1.6))
  );
}

/** A squat vault whose door is a coin. */
function vault(): string {
  // Each bolt is turned around the origin first and then moved to the middle of the door, y -42.
  // The distance of 27.5 lies halfway between the two discs of radius 24 and 31.
  const bolts = [45, 135, 225, 315].map((turn) => place(circle(0, -27.5, 2.6, '#6A4418'), { y: -42, turn }));
  const urn =
    path('M-12 0Q-18 -14 -8 -24H8Q18 -14 12 0Z', downward('#8FC4C0', '#3A6E74'), lined()) +
    rect(-8, -29, 16, 6, 2, '#C8503E', lined(1.4));
  // The lines across the wall get shorter toward the top, 67, 64 and 61 to either side, because
  // they follow its slope from 70 at the foot to 60 at -84.
  return (
    shadow(158) +
    plinth(150, 10) +
    path('M-70 -10L-60 -84H60L70 -10Z', sideward('#8E7648', ['#D8BE88', 0.35], '#A88A56'), lined(2.2)) +
    stroke('M-67 -30H67M-64 -50H64M-61 -68H61', '#6E5832', 1.4, 0.5) +
    stroke('M-44 -84L-50 -10M44 -84L50 -10', '#6E5832', 5, 0.8) +
    place(roof(158, 38, '#D08A34'), { y: -84 }) +
    circle(0, -42, 31, downward('#FFF0B8', '#DCA848', '#8A5A1E'), lined(2.4)) +
    circle(0, -42, 24, downward('#C8923A', '#F4D68C'), lined(1.6)) +
    rect(-8, -50, 16, 16, 2, '#4A3218', lined(1.6)) +
    bolts.join('') +
    ware(chest, 62, -10, 42, 4) +
    place(urn, { x: -64 })
  );
}

/** An open kitchen with a smoking chimney. */
function kitchen(): string {
  const smoke: [x: number, y: number, r: number][] = [
    [44, -130, 8],
    [52, -142, 11],
    [42, -155, 9],
  ];
  // The remainder of the index by 3 gives piles of 1, 2, 3 and again 1 baskets. The third pile
  // tops out at -26 - 16 = -42, and its steam sits 8 higher, at -50.
  const steamers = [-46, -16, 14, 44].map((x, index) => {
    const baskets = Array.from({ length: 1 + (index % 3) }, (_, level) =>
      rect(x - 11, -26 - level * 8, 22, 8, 3, downward('#F6E2B0', '#C89A58'), lined(1.2)),
    );
    return baskets.join('') + circle(x, -34 - (index % 3) * 8, 5, '#FFFFFF', { opacity: 0.6 });
  });
  // The chimney goes down to -64 and the steamers to -18. The roof and the counter, painted later,
  // hide those lower ends.
  return (
    shadow(172) +
    smoke.map(([x, y, r]) => circle(x, y, r, '#FFFFFF', { opacity: 0.7 })).join('') +
    rect(34, -118, 20, 54, 0, downward('#B06A4E', '#7A3E30'), lined()) +
    rect(30, -124, 28, 8, 2, '#8E4E3C', lined(1.6)) +
    plinth(164, 8) +
    wall(-72, -8, 144, 44, '#E9CFA2') +
    rect(-62, -46, 124, 30, 2, downward('#6A3424', '#FFC46A')) +
    steamers.join('') +
    rect(-74, -20, 148, 13, 2, wood, lined(1.6)) +
    post(-74, -54, 5, 46) +
    post(69, -54, 5, 46) +
    place(roof(182, 38, '#C4543C'), { y: -52 }) +
    [-52, -18, 18, 52].map((x) => smallLantern(x, -46)).join('') +
    stroke('M-88 0V-66', '#5A3A2A', 4) +
    banner(-88, -8, 58, '#F0BE4C', false)
  );
}

/** Small houses that climb the slope, with washing between them. */
function dwellings(): string {
  // The door and the place of the window scale with the width, but the window stays 13 wide. At 60
  // it runs from -18 to -5 and the door starts at 4.8; near a width of 34 the two would touch.
  const house = (x: number, y: number, width: number, colour: string): string =>
    place(
      wall(-width / 2, 0, width, 32, '#F6E9CE') +
        pane(-width * 0.3, -26, 13, 14) +
        rect(width * 0.08, -22, width * 0.26, 22, 0, '#8A4A34', lined(1.4)) +
        place(roof(width * 1.5, 25, colour), { y: -32 }),
      { x, y },
    );
  // x is the left edge. With 8 of width, the pieces stay between the ends of the line at -10 and
  // 22.
  const washing: [x: number, colour: string][] = [
    [-7, '#F08A78'],
    [4, '#8FD8C8'],
    [13, '#F4D68C'],
  ];
  // The upper houses come first, so that the lower ones stand in front of them.
  return (
    shadow(166) +
    path('M-84 0L-76 -52H20L30 -34L84 -26V0Z', downward('#B4C79A', '#7E9A78'), lined()) +
    stroke('M-70 -16H60M-66 -34H10', '#5E7A5C', 1.4, 0.6) +
    house(-38, -58, 54, '#8A5E42') +
    house(38, -36, 56, '#A8704A') +
    house(-44, -8, 60, '#B5643E') +
    house(42, 0, 58, '#7A6A52') +
    smallLantern(-12, -38) +
    smallLantern(72, -30) +
    stroke('M-10 -88Q8 -78 22 -84', '#5A4030', 1.4) +
    washing.map(([x, colour]) => rect(x, -84, 8, 12, 1, colour, lined(1))).join('')
  );
}

/** The mill's water wheel, around (0, 0). */
export function millWheel(): string {
  // Each bar crosses the whole wheel and carries a paddle at both ends, so six turns of 30 degrees
  // make twelve spokes. Going on to 180 would only repeat the first bar.
  const spokes = [0, 30, 60, 90, 120, 150].map((turn) => {
    const paddle = (y: number): string => rect(-7, y, 14, 7, 1, '#C8905A', lined(1.2));
    return place(rect(-2, -42, 4, 84, 1, '#9A683F', lined(1)) + paddle(-44) + paddle(37), { turn });
  });
  const rim = (r: number, width: number, colour: string): string =>
    circle(0, 0, r, 'none', { stroke: colour, 'stroke-width': width });
  // The dark rim under the narrower bright one of the same radius leaves an edge of 2 on both
  // sides. The hub comes last to cover the crossing of the bars.
  return (
    rim(35, 9, '#4A2E20') +
    rim(35, 5, '#A8744A') +
    rim(20, 4, '#8A5A3C') +
    spokes.join('') +
    circle(0, 0, 6, gold, lined(1.6))
  );
}

/** The place of its middle. */
const millAxle = { x: -56, y: -36 };

/** A log house by the water, without its wheel. */
export function mill(): string {
  // The lowest log spans -18 to -8 and so lies on the plinth of height 8; the others follow in
  // steps of 10, their own thickness. The round ends sit 2 inside the tips.
  const logs = Array.from({ length: 5 }, (_, index) => {
    const y = -18 - index * 10;
    const end = (x: number): string => circle(x, y + 5, 5, '#E9C08A', lined(1.2));
    return rect(-44, y, 112, 10, 4, downward('#C8905A', '#8A5A3C'), lined(1.4)) + end(-42) + end(66);
  });
  // The third log lies between the two below it and must stay last, since it overlaps them
  // slightly.
  const felled: [x: number, y: number][] = [
    [62, -7],
    [82, -7],
    [72, -20],
  ];
  return (
    shadow(168) +
    plinth(128, 8) +
    logs.join('') +
    pane(-26, -48, 20, 18) +
    rect(12, -40, 24, 32, 0, '#6A3E28', lined(1.6)) +
    path('M-40 -56L12 -100L64 -56Z', downward('#A8744A', '#C8905A'), lined(1.6)) +
    path('M-58 -52L12 -118L82 -52L70 -48L12 -100L-46 -48Z', downward('#7FB08A', '#2F6A54'), lined(2.2)) +
    circle(12, -72, 9, lit, { stroke: '#5A3826', 'stroke-width': 2.4 }) +
    stroke('M-92 -22Q-96 -6 -90 4M-24 -20Q-18 -8 -22 4', '#E9FBFF', 3, 0.8) +
    felled
      .map(
        ([x, y]) =>
          circle(x, y, 9, '#E9C08A', lined()) + circle(x, y, 4.5, 'none', { stroke: '#A8744A', 'stroke-width': 1.6 }),
      )
      .join('')
  );
}

/** A market boat with two decks under awnings. */
function marketBoat(): string {
  const purple = '#B0508A';
  // Six strips of 10.3 make 61.8 in all, so the awning from -72 ends at -10.2 and leaves a gap
  // before the one at 10. Strips with an odd index are cream.
  const awning = (x: number, colour: string): string =>
    Array.from({ length: 6 }, (_, index) =>
      path(d`M${x + index * 10.3} -40h10.3v14q-5.2 8 -10.3 0Z`, index % 2 ? '#FFF6E4' : colour, lined(1.2)),
    ).join('');
  const fruits = [-52, -42, -32, -22, 28, 38, 48, 58].map((x, index) =>
    circle(x, -21, 5.5, ['#F0A95A', '#8BC46A', '#F2C94C', '#E4708A'][index % 4], lined(1.2)),
  );
  // The boat has its own ellipse instead of shadow, set lower because the hull reaches down to 8.
  // The hull is painted after the cabins and awnings, and the fruits after the hull.
  return (
    ellipse(0, 6, 92, 11, '#123F4A', { opacity: 0.35 }) +
    wall(-58, -18, 116, 34) +
    [-40, -8, 24].map((x) => pane(x, -44, 16, 18)).join('') +
    wall(-36, -70, 72, 22, '#FBEFD8') +
    pane(-22, -88, 14, 13) +
    pane(8, -88, 14, 13) +
    place(roof(112, 32, purple), { y: -92 }) +
    place(roof(152, 24, purple), { y: -52 }) +
    awning(-72, '#E4523A') +
    awning(10, '#3FA394') +
    path(
      'M-92 -32Q-82 -16 -58 -18H62Q82 -18 94 -38Q92 6 56 8H-56Q-86 6 -92 -32Z',
      downward('#C8684A', ['#9A3E2E', 0.5], '#5E2420'),
      lined(2.2),
    ) +
    stroke('M-84 -14Q0 2 84 -14', gold, 3) +
    fruits.join('') +
    stroke('M-86 -28V-78M88 -36V-62', '#8A5A3C', 3) +
    place(lantern(0, 0), { x: -86, y: -76, scale: 0.85 }) +
    place(lantern(0, 0), { x: 88, y: -60, scale: 0.75 })
  );
}

/** An open ring of stone with flags, a gong and a bout. */
function ring(): string {
  // Built on its own foot and then raised by 46. The stone ring is painted later and its far edge
  // lies higher than that, so it hides the feet of the posts.
  const gong =
    post(-33, -56, 6, 56) +
    post(27, -56, 6, 56) +
    place(roof(96, 22), { y: -54 }) +
    circle(0, -26, 19, radialFrom([0.4, 0.35, 0.75], '#FFF0B8', ['#E2A846', 0.6], '#8A5A1E'), lined(2)) +
    circle(0, -26, 7, 'none', { stroke: '#8A5A1E', 'stroke-width': 2 });
  const line = (rx: number, ry: number, opacity: number): string =>
    ellipse(0, -28, rx, ry, 'none', { stroke: '#C8684A', 'stroke-width': 2.6, opacity });
  return (
    shadow(176) +
    place(gong, { y: -46 }) +
    banner(-70, -36, 52, '#D2513C') +
    banner(70, -36, 52, '#3FA394', true) +
    path('M-88 -28V-12Q0 26 88 -12V-28Z', downward('#D8D2C0', '#8E8A7C'), lined(2)) +
    ellipse(0, -28, 88, 25, downward('#D9CFB4', '#FBF4DE'), lined(2)) +
    line(70, 18.5, 1) +
    line(30, 7.5, 0.6) +
    person('102800', -28, -24, 0.18) +
    person('102010', 30, -22, 0.18, true)
  );
}

/** A forge between two chimneys. */
function forge(): string {
  // The shaft goes down to -36, while the wall painted after it begins at -50, so the chimney
  // seems to rise from behind the forge.
  const chimney = (x: number): string =>
    rect(x - 9, -96, 18, 60, 0, downward('#8E8A8A', '#4A4E58'), lined()) +
    rect(x - 12, -102, 24, 8, 2, '#5E5E68', lined(1.6));
  const fire = path('M-18 -8V-30Q0 -48 18 -30V-8Z', downward('#6A2418', '#FF8A3C', '#FFE08A'), lined(2));
  return (
    shadow(150) +
    chimney(-44) +
    mirrored(chimney(-44)) +
    plinth(136, 8) +
    wall(-60, -8, 120, 42, '#A9A6A0') +
    fire +
    place(roof(160, 38, '#4E5666'), { y: -50 })
  );
}

/**
 * The values are functions, so nothing is drawn until one is called. A key may differ from its
 * function's name, as with slot and temple; in the short entries such as townhall the name is the
 * key, and renaming the function would change it. An unknown key gives undefined.
 */
export const houses: Record<string, () => string> = {
  townhall,
  academy,
  slot: temple,
  tower,
  camp: observatory,
  bank: vault,
  foodFactory: kitchen,
  house: dwellings,
  // The wheel comes last and lies over the left end of the logs. Its centre is the origin of its
  // own drawing, so the axle's position is all that is needed to place it.
  timber: () => mill() + place(millWheel(), millAxle),
  hospital: marketBoat,
  arena: ring,
  steel: forge,
};

/** Bamboo around a house that is being built. */
export function scaffold(width: number, height: number): string {
  // A darker stroke, 2.4 wider, lies beneath the bright one and shows as an edge of 1.2 on both
  // sides.
  const pole = (line: string, colour: string, thick: number): string =>
    stroke(line, darken(colour, 0.55), thick + 2.4) + stroke(line, colour, thick);
  // Shares of the width, measured from the middle: a width of 100 puts the poles at -50, -17, 17
  // and 50. They start 4 below the ground line.
  const upright = [-0.5, -0.17, 0.17, 0.5].map((side) => pole(d`M${side * width} 4V${-height}`, '#D9BE6E', 2.8));
  // Shares of the height: at 100 the bars lie at -34 and -72. They stick out 8 beyond the outer
  // poles and are painted over them.
  const across = [0.34, 0.72].map((share) =>
    pole(d`M${-width / 2 - 8} ${-height * share}H${width / 2 + 8}`, '#C8905A', 3.8),
  );
  return upright.join('') + across.join('');
}
