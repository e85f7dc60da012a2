/*
 * Builds the svg for roadside things, a magpie in three poses and a strip of near grass, and
 * exports them by name as functions that give a `Drawing`. Each thing is drawn around its own foot
 * at 0,0, so y is negative above the ground, and later parts of a string cover earlier ones.
 * `standing` adds a shadow and hands on to `onGround`, which moves the foot into the picture;
 * `nearby` does the same for what is close and blurred. The svg strings are made once, when the
 * module loads, and each call wraps the same string in a new object.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { randomFrom } from '#tools/pictures/drawing/random';
import { circle, d, downward, ellipse, halo, path, place, rect, sideward, stroke } from '#tools/pictures/drawing/svg';
import { contour, lined } from '#tools/pictures/figures/paint';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

// What stands along a way, and what passes close before the eyes of whoever looks on. The foot of each thing is in the
// middle of its lower edge.

const rock = '#9BA8A6';
/**
 * The light comes from the left: 35% lighter there, the plain colour between, 30% darker on the
 * right. Parts that call it with no colour share the same grey.
 */
const stoneFill = (colour = rock): string => sideward(lighten(colour, 0.35), colour, darken(colour, 0.3));

/**
 * The foot lies 9 units above the lower edge, which leaves room for the shadow and for strokes
 * that dip below 0. The lantern, 84 by 136, has its foot at 42,127 and comes out at 126 by 204
 * pixels with scale 1.5.
 */
const onGround = (width: number, height: number, svg: string) => (): Drawing => ({
  width,
  height,
  scale: 1.5,
  svg: place(svg, { x: width / 2, y: height - 9 }),
});

/** A thing on its shadow. */
const standing = (width: number, height: number, svg: string) =>
  onGround(width, height, ellipse(0, 0, width * 0.44, 7, '#1C2B30', { opacity: 0.28 }) + svg);

/**
 * A low tuft from `x - width` to `x + width` with its flat side on `y`; `width` is thus half of
 * what it covers. `moss(-16, 0, 11)` reaches from -27 to -5. It goes last in a drawing to hide
 * part of the lower edge.
 */
const moss = (x: number, y: number, width: number): string =>
  path(
    d`M${x - width} ${y}Q${x - width / 2} ${y - 7} ${x} ${y - 3}Q${x + width / 2} ${y - 8} ${x + width} ${y}Z`,
    '#7FA35E',
  );

/**
 * Stacked from the foot up. The halo lies over the stone housing but under the bright pane, so the
 * glow spills onto the stone and the pane keeps its own colours. The ball ends at -123, inside the
 * 127 units that a height of 136 leaves above the foot.
 */
const lantern =
  path('M-25 0L-20 -13H20L25 0Z', stoneFill(), lined()) +
  path('M-9 -13L-7 -50H7L9 -13Z', stoneFill(), lined()) +
  path('M-22 -50L-17 -60H17L22 -50Z', stoneFill(), lined()) +
  rect(-16, -89, 32, 29, 3, stoneFill(), lined()) +
  halo(0, -74, 40, '#FFD98A', 0.75) +
  rect(-8.5, -84, 17, 20, 3, downward('#FFF6D2', '#FFC462'), lined(2)) +
  stroke('M0 -84V-64', contour, 2) +
  path(
    'M-34 -87Q-14 -94 -6 -110H6Q14 -94 34 -87Q36 -91 34 -95Q18 -99 9 -114H-9Q-18 -99 -34 -95Q-36 -91 -34 -87Z',
    stoneFill(),
    lined(),
  ) +
  path('M-35 -86Q-16 -94 -7 -111H7Q16 -94 35 -86Z', stoneFill(), lined()) +
  circle(0, -117, 6, stoneFill(), lined(2)) +
  moss(-16, 0, 11);

/**
 * The signs must stay within the darker panel, which spans -82 to -22; they run from -76 to -28.
 * They are slightly see-through, so the stone tints them.
 */
const waystone =
  path('M-30 0Q-33 -60 -24 -88Q-8 -104 12 -98Q28 -90 28 -60L31 0Z', stoneFill('#A6A596'), lined(2.6)) +
  path('M-15 -82H15V-22H-15Z', darken('#A6A596', 0.16), { opacity: 0.6 }) +
  // Worn signs.
  stroke('M-8 -72H8M0 -76V-58M-8 -62H8M-7 -48H7M-7 -48V-34H7V-48M-9 -28H9', '#B3402E', 3.4, 0.85) +
  moss(-14, 0, 15) +
  moss(16, 0, 12);

function banner(): string {
  // One pennant, fixed to the pole at x 3 with `y` as its upper edge. The free end is notched by
  // going back 9 units halfway down: a width of 58 gives corners at 58 and a notch at 49.
  const cloth = (y: number, colour: string, width: number): string =>
    path(
      d`M3 ${y}Q${width * 0.5} ${y + 6} ${width} ${y + 1}L${width - 9} ${y + 12}L${width} ${y + 25}Q${width * 0.5} ${y + 30} 3 ${y + 24}Z`,
      sideward(lighten(colour, 0.2), colour, darken(colour, 0.15)),
      lined(2.2),
    );
  // The pole is stroked twice, 8 wide in the contour colour and then 4.4 in wood, which leaves an
  // outline of 1.8 on either side. The pennants start 30 units apart and the stones come last to
  // cover the pole's foot.
  return (
    stroke('M0 0V-172', contour, 8) +
    stroke('M0 -1V-171', '#A8794A', 4.4) +
    circle(0, -176, 6, '#E9B95A', lined(2)) +
    cloth(-166, '#C9483A', 58) +
    cloth(-136, '#E9B95A', 50) +
    cloth(-106, '#3FA394', 44) +
    path('M-15 0Q-10 -14 0 -12Q11 -14 16 0Z', stoneFill(), lined(2.2))
  );
}

/**
 * Painted from back to front: walls, dark opening, glow, flame, then the roof, whose lower edge at
 * -55 hides the top of the walls at -66. The glow has to come after the opening, or the dark
 * rectangle would cover it.
 */
const shrine =
  rect(-32, -16, 64, 16, 3, stoneFill(), lined()) +
  rect(-24, -66, 48, 50, 2, downward('#8E3B2C', '#6B2A22'), lined()) +
  rect(-14, -56, 28, 40, 2, '#2A1C22') +
  halo(0, -34, 26, '#FFC462', 0.8) +
  path('M-7 -18Q-9 -34 0 -42Q9 -34 7 -18Z', downward('#FFF0C0', '#E0A24A'), lined(1.8)) +
  path('M-48 -60Q-24 -68 -13 -92H13Q24 -68 48 -60L44 -55H-44Z', downward('#4E9C90', '#22605C'), lined(2.6)) +
  stroke('M-17 -86H17', '#E9B95A', 5) +
  stroke('M-30 -66L-19 -86M0 -62V-86M30 -66L19 -86', '#17484A', 1.8, 0.7) +
  circle(-38, -8, 6, '#D9483A', lined(1.8)) +
  circle(-29, -7, 6, '#F0A03C', lined(1.8));

/**
 * The jars come before the cart's body, whose upper edge at -52 hides their bottoms at -48. The
 * wheel comes last, in front of everything.
 */
function cart(): string {
  // A radius of 21 around y -21 puts the middle of the rim on the ground line. The outline, 9
  // wide, therefore dips 4.5 below it, within the 9 units that `onGround` keeps free. Four bars
  // through the hub, 45 degrees apart, make eight spokes.
  const wheel = (x: number): string =>
    circle(x, -21, 21, 'none', { stroke: contour, 'stroke-width': 9 }) +
    circle(x, -21, 21, 'none', { stroke: '#9C6C40', 'stroke-width': 4.6 }) +
    [0, 45, 90, 135].map((turn) => place(stroke('M-18 0H18', '#7A5230', 3.4), { x, y: -21, turn })).join('') +
    circle(x, -21, 5, '#E0B070', lined(2));
  // The body ends at -48 and the red lid sits across the neck at -76. Both are given relative to
  // `x`, so that a jar can be moved without touching its shape.
  const jar = (x: number, colour: string): string =>
    path(
      d`M${x - 11} -48Q${x - 17} -66 ${x - 7} -76H${x + 7}Q${x + 17} -66 ${x + 11} -48Z`,
      stoneFill(colour),
      lined(2.2),
    ) + rect(x - 8, -81, 16, 7, 2, '#C9483A', lined(2));
  return (
    stroke('M34 -42L84 -14', contour, 8) +
    stroke('M34 -42L84 -14', '#9C6C40', 4) +
    jar(-28, '#B98A5C') +
    jar(0, '#6F9C98') +
    jar(27, '#B98A5C') +
    path('M-54 -52H54L46 -34H-46Z', downward('#C4935C', '#87592F'), lined(2.6)) +
    wheel(-8)
  );
}

/** Stakes that somebody has driven into the road. */
function barricade(): string {
  // Drawn upright with its foot at the origin and only then moved and turned, so `x` is where it
  // enters the ground. The point takes the upper 16 units: one of 84 has its shoulders at -68.
  const stake = (x: number, turn: number, tall: number): string =>
    place(
      path(d`M-8 0V${-tall + 16}L0 ${-tall}L8 ${-tall + 16}V0Z`, sideward('#D0A06A', '#A8794A', '#6E4A2A'), lined()) +
        stroke(d`M-2 -10V${-tall + 22}`, '#6E4A2A', 1.6, 0.6),
      { x, turn },
    );
  // A cross of two strokes, 18 wide and 10 high, centred on the given point.
  const rope = (x: number, y: number): string =>
    stroke(d`M${x - 9} ${y - 5}L${x + 9} ${y + 5}M${x - 9} ${y + 5}L${x + 9} ${y - 5}`, '#EAD9AE', 4);
  // The order weaves the barrier: two stakes behind the beam, two in front, then the ropes where
  // they meet. The heap of earth comes last because it hides the feet of all four.
  return (
    stake(-34, 14, 84) +
    stake(34, -14, 84) +
    path('M-50 -46H50V-33H-50Z', downward('#C4935C', '#87592F'), lined()) +
    stake(-16, -16, 96) +
    stake(18, 12, 92) +
    rope(-8, -40) +
    rope(14, -40) +
    path('M-52 0Q-44 -12 -28 -8Q-8 -14 8 -7Q30 -14 52 0Z', '#B99C6C', lined(2.2))
  );
}

/**
 * The pale facet ends at 14,-72, where the crack begins, so the two must move together.
 */
const boulder =
  path('M-48 0Q-56 -36 -36 -62Q-14 -86 18 -76Q46 -66 50 -34Q52 -12 46 0Z', stoneFill(), lined(2.8)) +
  path('M-36 -58Q-14 -80 14 -72Q-2 -60 -8 -44Q-26 -44 -36 -58Z', lighten(rock, 0.4), { opacity: 0.7 }) +
  stroke('M14 -72L4 -50L16 -34L6 -12M16 -34L34 -28', darken(rock, 0.5), 3) +
  moss(-24, 0, 18) +
  moss(26, 0, 14);

/** A trunk that lies across the whole road, from its far edge to the near one. */
function trunk(): string {
  // Shared by the trunk and its branch so that they match. The branch is drawn before the trunk,
  // which covers the joint. The trunk brings its own slanted shadow, which is why the export uses
  // `onGround` and not `standing`.
  const bark = sideward('#B58A5C', '#8A6240', '#553A26');
  return (
    path('M36 -192L76 -184L34 2L-36 2Z', '#1C2B30', { opacity: 0.24 }) +
    path('M26 -120L72 -150L80 -138L34 -98Z', bark, lined(2.4)) +
    path('M68 -146Q80 -168 96 -150Q90 -132 74 -134Z', '#7FA35E', lined(2.2)) +
    path('M28 -196L56 -190L8 -4L-44 -14Z', bark, lined(3)) +
    stroke('M34 -176L-16 -22M44 -150L6 -24M20 -120L8 -76', '#553A26', 2.4, 0.7) +
    ellipse(-18, -10, 27, 14, '#E6C592', lined(2.6)) +
    ellipse(-18, -10, 16, 8, 'none', { stroke: '#A8794A', 'stroke-width': 2.4 }) +
    ellipse(-18, -10, 6, 3, '#A8794A') +
    path('M-14 -88Q-6 -104 10 -94Q6 -74 -10 -66Q-20 -72 -14 -88Z', '#7FA35E', { opacity: 0.8 })
  );
}

/** It breathes a light of its own. */
function caveMouth(): string {
  // The cap hides the top of the stem, and the glow lies behind both. `size` scales all of it
  // around the foot, the outline included.
  const mushroom = (x: number, y: number, size: number): string =>
    place(
      halo(0, -12, 24, '#8FF0DC', 0.7) +
        path('M-3 0L-2 -12H3L4 0Z', '#E8F4E4', lined(1.8)) +
        path('M-12 -10Q-10 -24 1 -24Q12 -23 13 -10Q0 -6 -12 -10Z', downward('#B6FFF0', '#3FA394'), lined(1.8)),
      { x, y, scale: size },
    );
  // The same curve is stroked twice for an outlined stem, so both paths must be changed alike. The
  // leaves sit at 45% and 80% of the length: with `y` -112 and `long` 44 the tip is at -68 and the
  // leaves are at -92.2 and -76.8.
  const vine = (x: number, y: number, long: number): string =>
    stroke(d`M${x} ${y}Q${x + 7} ${y + long * 0.5} ${x - 2} ${y + long}`, contour, 5) +
    stroke(d`M${x} ${y}Q${x + 7} ${y + long * 0.5} ${x - 2} ${y + long}`, '#6F9A54', 2.6) +
    ellipse(x + 5, y + long * 0.45, 5, 3, '#8FBF68', lined(1.4)) +
    ellipse(x - 4, y + long * 0.8, 5, 3, '#8FBF68', lined(1.4));
  // From back to front: rock, its light side and cracks, the inner rim, the dark opening with its
  // glow, and then what hangs or grows before it. The vines start above the opening and have to
  // follow it to hang across it.
  return (
    path(
      'M-150 0Q-158 -46 -132 -78Q-128 -128 -88 -142Q-66 -188 -14 -186Q34 -204 70 -168Q114 -160 122 -112Q152 -82 144 -40L150 0Z',
      stoneFill('#8C98A0'),
      lined(3.2),
    ) +
    path('M-128 -78Q-122 -122 -86 -138Q-64 -180 -14 -180Q-34 -154 -66 -138Q-84 -106 -128 -78Z', lighten(rock, 0.4), {
      opacity: 0.6,
    }) +
    stroke(
      'M70 -166L84 -128L118 -112M84 -128L78 -96M-132 -76L-104 -60L-112 -26M-88 -140L-74 -116',
      '#3F4A54',
      3,
      0.75,
    ) +
    path('M-72 0Q-86 -62 -58 -100Q-26 -140 20 -126Q66 -112 70 -62L72 0Z', '#56616C', lined(3)) +
    path('M-58 0Q-70 -58 -46 -90Q-18 -122 16 -110Q54 -98 58 -54L58 0Z', downward('#1A1530', '#3A2A66'), lined(2.6)) +
    halo(0, -34, 62, '#9A7CFF', 0.75) +
    path('M-46 0Q-40 -26 -14 -20Q4 -40 24 -22Q44 -24 46 0Z', '#C9B4FF', { opacity: 0.5 }) +
    path('M-32 -100L-24 -76L-16 -109ZM10 -112L18 -86L28 -107Z', '#56616C', lined(2)) +
    vine(-52, -112, 44) +
    vine(46, -114, 36) +
    path(
      'M-62 -178Q-30 -200 6 -192Q40 -208 74 -166Q44 -176 30 -168Q4 -182 -18 -172Q-40 -182 -62 -178Z',
      '#7FA35E',
      lined(2.6),
    ) +
    mushroom(-88, 0, 1.2) +
    mushroom(-108, 2, 0.8) +
    mushroom(90, 0, 1) +
    moss(-124, 0, 18) +
    moss(122, 0, 20)
  );
}

/** A magpie, whose wing points so far up or down; one that sits has it closed. */
function magpie(wing: 'up' | 'down' | 'closed'): string {
  // The bird looks to the right. Body, tail and head are the same in every pose, so that the
  // pictures can take each other's place without a jump.
  const black = downward('#4A5578', '#1E2438');
  // The keys are the values of the parameter, so a new pose needs a shape here too. The lowered
  // wing reaches 6 below the foot line, still inside the picture.
  const wings = {
    up: 'M-12 -20Q-22 -46 -40 -58Q-10 -60 8 -24Z',
    down: 'M-12 -22Q-28 -8 -38 5Q-8 6 8 -18Z',
    closed: 'M-20 -20Q-2 -32 10 -20Q-2 -8 -26 -12Z',
  };
  // Only the sitting bird has legs; they come first, so the body covers their upper ends.
  const legs = wing === 'closed' ? stroke('M-2 -8V0M5 -8V0', contour, 2.6) : '';
  return (
    legs +
    path('M-14 -20L-46 -14L-44 -6L-12 -10Z', black, lined(2)) +
    path('M-20 -16Q-8 -34 10 -32Q20 -42 30 -34Q32 -24 22 -18Q14 -4 -4 -5Q-16 -6 -20 -16Z', black, lined(2.2)) +
    path('M-8 -8Q4 -20 18 -18Q12 -5 -3 -6Z', '#F6F4EC') +
    path('M30 -34L42 -29L31 -27Z', '#E9B95A', lined(1.6)) +
    circle(24, -32, 2.2, '#FFFFFF') +
    path(wings[wing], downward('#6C8FD0', '#27345C'), lined(2.2)) +
    (wing === 'closed'
      ? ''
      : path(
          wing === 'up'
            ? 'M-12 -26Q-18 -42 -30 -52L-18 -50Q-8 -40 -4 -28Z'
            : 'M-14 -18Q-23 -6 -30 1L-19 1Q-10 -5 -6 -16Z',
          '#F6F4EC',
        ))
  );
}

/** Whatever is so near is soft. The land gives it its colour. */
const shade = downward('#FFFFFF', '#A9BCB0');
/**
 * Unlike `onGround` it leaves no margin: the foot line is the picture's lower edge. With scale 1 a
 * unit is one pixel.
 */
const nearby = (width: number, height: number, svg: string) => (): Drawing => ({
  width,
  height,
  scale: 1,
  svg: place(svg, { x: width / 2, y: height, blur: 1.1 }),
});

function grass(): string {
  // Each blade takes two numbers in turn, height and then lean. Another call inside the loop would
  // change all the blades after it.
  const random = randomFrom('near grass');
  const blades = Array.from({ length: 26 }, (_, i) => {
    // 26 blades, 9.4 apart, run from -118 to 117.
    const x = -118 + i * 9.4;
    // Taller towards the middle. With random numbers from 0 to 1 the first blade is 40 to 59 high,
    // one near the middle up to about 100, which still fits the height of 112.
    const tall = 40 + random() * 62 * (1 - Math.abs(x) / 170);
    // From about -16 to 30, so more blades lean right than left.
    const lean = (random() - 0.35) * 46;
    // The blade starts 6 below the foot line, beyond the picture's lower edge, so that its base
    // isn't seen.
    return d`M${x - 7} 6Q${x} ${-tall * 0.5} ${x + lean} ${-tall}Q${x + 7} ${-tall * 0.4} ${x + 8} 6Z`;
  });
  // All blades are one path, so the shade runs over the tuft as a whole and not over each blade.
  return path(blades.join(''), shade);
}

/**
 * Half the width must exceed the farthest reach to either side, and the height less 9 the reach
 * upwards. The banner flies only to the right, up to 58, and yet needs 134, because its pole
 * stands in the middle.
 */
export const wayside: Drawings = {
  wayLantern: standing(84, 136, lantern),
  wayStone: standing(78, 114, waystone),
  wayBanner: standing(134, 194, banner()),
  wayShrine: standing(108, 104, shrine),
  wayCart: standing(178, 96, cart()),
  roadStakes: standing(124, 112, barricade()),
  roadRock: standing(116, 96, boulder),
  roadTrunk: onGround(196, 214, trunk()),
  wayCave: standing(320, 216, caveMouth()),
  magpie: onGround(100, 80, magpie('closed')),
  magpieUp: onGround(100, 80, magpie('up')),
  magpieDown: onGround(100, 80, magpie('down')),
  nearGrass: nearby(260, 112, grass()),
};
