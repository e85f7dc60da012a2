/*
 * Draws the summit with its round stage, the clouds around it, and the loose pieces of the storm
 * such as drums, cloud heaps, dome and bolt burst. Loose pieces are mostly built around (0, 0) and
 * centred in a square picture. The two pictures in `peak` are instead drawn in the coordinates of
 * a whole screen and then moved up, so that summit and front clouds keep their places to each
 * other. Circles lying on the ground share one flatness, which makes stage, signs and dome fit
 * together.
 */
import { darken, gold, lighten, mix } from '#tools/pictures/drawing/colours';
import { randomFrom } from '#tools/pictures/drawing/random';
import {
  between,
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
  radial,
  radialFrom,
  rect,
  type Stop,
  sideward,
  stroke,
} from '#tools/pictures/drawing/svg';
import type { Drawing, Drawings } from '#tools/pictures/Picture';
import { cloud } from '#tools/pictures/scenery/landscape';

// The place of the tribulation: what stands on the summit, and what the storm brings. Clouds and lights are drawn in
// white, for the game to colour.

const contour = '#121630';
/**
 * The colour of the signs and of a ring on the stage.
 */
const light = '#9A6BFF';
/**
 * `shade` is also the fill of the rectangles below these clouds, so a change here recolours the
 * ground they merge into.
 */
const dark = { top: '#8E89C0', shade: '#3E3F78', line: '#B7B0E0' };
const low = { top: '#6E6BA6', shade: '#26285A', line: '#9C97CC' };
const golden = { shade: '#F6DDB0', line: '#E0B070' };
/** How flat a circle on the ground looks. */
const FLAT = 0.235;

/**
 * The svg must reach no further than size / 2 from (0, 0) if it is to fit the picture.
 */
const centred = (size: number, svg: string): Drawing => ({
  width: size,
  height: size,
  svg: place(svg, { x: size / 2, y: size / 2 }),
});

// ---- Drums

function drum(rim: Stop[], skin: string, nail: string): Drawing {
  // Ten nails, 36 degrees apart, at 23.8 from the middle: on the rim, which shows between the
  // radii 22.4 and 25.4.
  const nails = Array.from({ length: 10 }, (_, index) => place(circle(0, -23.8, 1.5, nail), { turn: index * 36 }));
  return centred(
    56,
    circle(0, 0, 28, '#060A1C', { opacity: 0.5 }) +
      circle(0, 0, 27, '#120F26') +
      circle(0, 0, 25.4, downward(...rim)) +
      circle(0, 0, 22.4, '#1A1230') +
      circle(0, 0, 21, skin) +
      nails.join(''),
  );
}
const goldRim: Stop[] = ['#FFF3CC', '#DCA848', '#A26A22'];

// ---- The summit

/** A round tier of stone; (x, y) is the middle of its top. */
function tier(x: number, y: number, r: number, high: number, top: string, sides: [string, string, string]): string {
  // The light part sits in the middle of the side and both ends fall off, the right one darkest,
  // which makes the wall look round.
  const [shade, middle, lit] = sides;
  // The lower arc has the same radii as the ellipse of the top, so the wall is equally high all
  // the way round. The sweep flag 0 makes it bulge to the front, and the ellipse drawn afterwards
  // covers the straight upper edge.
  const side = d`M${x - r} ${y}V${y + high}A${r} ${r * FLAT} 0 0 0 ${x + r} ${y + high}V${y}Z`;
  return (
    path(side, sideward(shade, middle, lit, middle, darken(middle, 0.3)), outline(contour, 2.6)) +
    ellipse(x, y, r, r * FLAT, top, outline(contour, 2.6))
  );
}

/**
 * Drawn as a true circle seen from above. dais() flattens it with the scale [1, FLAT], so that the
 * signs lie on the floor.
 */
function trigrams(r: number): string {
  const ring = (radius: number, colour: string, width: number) =>
    circle(0, 0, radius, 'none', { stroke: colour, 'stroke-width': width });
  const trigram = (bits: number): string =>
    [0, 1, 2]
      .map((line) => {
        // For r = 200 the bars start at 168, 151 and 134 from the middle and so stay between the
        // rings at 180 and 112. As the 17 is fixed, a smaller r would push them inwards.
        const y = -r * 0.84 + line * 17;
        return (bits >> line) & 1
          ? rect(-30, y, 60, 9, 2, light)
          : rect(-30, y, 24, 9, 2, light) + rect(6, y, 24, 9, 2, light);
      })
      .join('');
  // The half step of 22.5 degrees puts the gap between two signs, not a sign, at the very front.
  const signs = [7, 6, 5, 4, 0, 1, 2, 3].map((bits, index) => place(trigram(bits), { turn: index * 45 + 22.5 }));
  return ring(r * 0.9, '#E9C77A', 5) + ring(r * 0.56, light, 5) + ring(r * 0.51, '#FFFFFF', 2.4) + signs.join('');
}

/** The stage on which the leader stands; (320, y) is the middle of its top. */
function dais(y: number): string {
  const [x, r] = [320, 200];
  // Each step is 9 wider to each side and 10 lower than the one before, but 12 high, so they
  // overlap by 2 and show no gap. They begin at y + 80, just below the foot of the upper tier at y
  // + 77.
  const steps = [0, 1, 2].map((step) => {
    const [half, top] = [54 + step * 9, y + 80 + step * 10];
    return path(
      d`M${x - half} ${top}H${x + half}L${x + half + 6} ${top + 12}H${x - half - 6}Z`,
      downward('#D6CFE2', '#7D7AA0'),
      outline(contour, 2),
    );
  });
  // Repeats the front arc of the upper tier, moved down its wall. `down` has to stay below the
  // wall's height of 30.
  const band = (down: number): string =>
    path(d`M${x - r} ${y + down}A${r} ${r * FLAT} 0 0 0 ${x + r} ${y + down}`, 'none', {
      stroke: '#E9C77A',
      'stroke-width': 2.4,
    });
  // Spreads the ornaments evenly by angle over the front half, from left to right.
  const waves = Array.from({ length: 17 }, (_, index) => {
    const angle = (Math.PI * (index + 0.5)) / 17;
    const size = Math.sin(angle);
    // The sine is the foreshortening: 1 at the front, near 0 at the sides. The first and the last,
    // at 0.09, would be mere specks and are left out, which leaves 15.
    if (size < 0.2) return '';
    // Each wave is 18 * size wide, so taking off half of that centres it on its angle. The one in
    // the middle starts at x = 311, y + 65.5, between the two bands.
    const [left, top] = [x - Math.cos(angle) * r - 9 * size, y + size * r * FLAT + 18.5];
    return stroke(d`M${left} ${top}q${4 * size} -9 ${9 * size} -4t${9 * size} -1`, '#3A3A64', 2, 0.75);
  });
  // The lower tier comes first, then the steps, which cover its front, and then the upper tier
  // with its bands, waves and signs.
  return (
    tier(x, y + 30, 240, 26, downward('#8F8DB0', '#B9B3CC'), ['#4A4A74', '#7C7AA2', '#C9C2DA']) +
    steps.join('') +
    tier(x, y, r, 30, radial(['#FFFFFF', 0], ['#E9DEFF', 0.35], ['#A9A2CE', 0.8], ['#8A86B4', 1]), [
      '#55547F',
      '#8885AE',
      '#DAD2E8',
    ]) +
    band(6) +
    band(25) +
    waves.join('') +
    place(trigrams(r), { x, y, scale: [1, FLAT] })
  );
}

/** The rock below the stage; it begins at y. */
function summit(y: number, foot: number): string {
  const colour = '#2A2D5C';
  const random = randomFrom('summit');
  const outlineOf =
    d`M70 ${y}C50 ${y + 40} 10 ${y + 60} 20 ${y + 110}C-50 ${y + 140} -40 ${foot - 40} -110 ${foot}H750` +
    d`C690 ${foot - 50} 670 ${y + 130} 620 ${y + 96}C620 ${y + 56} 580 ${y + 36} 570 ${y}Z`;
  // Every crack has a column of 620 / 26 = 24 to itself, so they do not bunch up. Two out of three
  // are darker than the rock, the third lighter.
  const cracks = Array.from({ length: 26 }, (_, index) => {
    const [x, top, length] = [10 + (620 * (index + random())) / 26, y + 30 + random() * 70, 50 + random() * 110];
    // The lean grows with the distance from the middle, up to about 31, so the cracks spread
    // outwards like the slopes.
    const [width, lean] = [4 + random() * 5, (x - 320) * 0.1];
    return path(
      d`M${x} ${top}q${width} ${length / 2} ${lean} ${length}q-6 ${-length / 2} ${-lean} ${-length}Z`,
      index % 3 ? darken(colour, 0.45) : lighten(colour, 0.4),
      { opacity: 0.3 + random() * 0.35 },
    );
  });
  const rock = between([0, y], [0, foot], lighten(colour, 0.28), [colour, 0.3], [darken(colour, 0.3), 1]);
  // Long cracks near the sides could leave the rock, so they are clipped to the same outline that
  // was filled.
  return path(outlineOf, rock, outline('#10132E', 2.4)) + clipped(outlineOf, cracks.join(''));
}

/**
 * The pole is at the right and the cloth flies to the left of it. The topmost knob rises above y =
 * 0, which is why the piece is moved down by 4 in its picture.
 */
const pennant =
  rect(101, 6, 6, 196, 2, sideward('#C9A06A', '#5A3826'), outline('#1B1430', 2)) +
  path(
    'M101 14C80 0 62 22 42 8C26 -2 16 6 0 -4C8 14 14 20 6 34C26 36 36 50 54 46C72 42 84 60 101 56Z',
    downward('#D67268', '#C8453A', '#82302E'),
    outline('#1B1430', 2.4),
  ) +
  stroke('M96 20C78 8 62 30 42 16C30 8 20 12 10 8', '#FFD98A', 2.6, 0.9) +
  circle(104, 4, 5.5, downward(gold[100], '#C98A34'), outline('#1B1430', 2));

// ---- What the storm brings

/** One heap of cloud, lit from the right. */
function puff(): string {
  // Three nested arcs of radius 58, 42 and 26 bulge to the right, the lit side. The outer one is
  // the thickest and clearest.
  const arcs = [0.96, 0.7, 0.44].map((share, index) => {
    const r = 60 * share;
    const arc = d`M${r * 0.42} ${-r * 0.9}A${r} ${r} 0 0 1 ${r * 0.2} ${r * 0.97}`;
    return stroke(arc, '#FFFFFF', index ? 2 : 3, index ? 0.4 : 0.75);
  });
  return circle(0, 0, 60, between([60, 0], [-60, 0], '#FFFFFF', ['#B9B4CC', 0.4], '#55516E')) + arcs.join('');
}

/** The dome that holds the bolts off; (0, 0) is the middle of its foot. */
function ward(): string {
  // The foot is an arc flattened by FLAT like the stage. It comes 172 * 0.235 = 40 forward, so the
  // picture has to go on that far below the point (186, 356).
  const [r, high] = [172, 350];
  const dome =
    d`M${-r} 0C${-r * 1.06} ${-high * 0.9} ${-r * 0.6} ${-high} 0 ${-high}` +
    d`S${r * 1.06} ${-high * 0.9} ${r} 0A${r} ${r * FLAT} 0 0 1 ${-r} 0Z`;
  const colour = '#8FE8D0';
  // The middle is fully transparent and the colour gathers towards the rim, so that whatever
  // stands inside remains visible.
  return (
    path(
      dome,
      radialFrom([0.5, 0.62, 0.62], [colour, 0, 0], [colour, 0.55, 0.06], [colour, 0.84, 0.4], ['#C7F4E8', 1, 0.8]),
    ) +
    path(dome, 'none', { stroke: '#BCF1E3', 'stroke-width': 4 }) +
    stroke('M-138 -147C-131 -252 -86 -308 -45 -322', '#FFFFFF', 5, 0.7)
  );
}

/** Where a bolt lands. */
function impact(): string {
  const random = randomFrom('burst');
  const blades = Array.from({ length: 22 }, (_, index) => {
    const angle = (index / 11) * Math.PI - 0.2;
    // Odd points stay at 16 and even ones reach 36 to 66, which gives eleven uneven spikes. Just
    // the even ones take a random number.
    const far = index % 2 ? 16 : 60 * (0.6 + random() * 0.5);
    return d`${Math.cos(angle) * far} ${Math.sin(angle) * far * 0.8}`;
  });
  return halo(0, 0, 96, '#FFFFFF', 0.9) + path(`M${blades.join('L')}Z`, '#FFFFFF');
}

export const storm: Drawings = {
  drumNext: () => drum(['#6A6A94', '#34345C'], radial('#3A3B66', '#20224A'), '#1E2048'),
  drumNow: () => drum(goldRim, radial(['#FFFFFF', 0.3], '#DCD0FF'), '#7A3A1C'),
  drumPast: () => drum(goldRim, radial('#B8432F', ['#7E2420', 0.8], '#561418'), '#7A3A1C'),
  // Larger than the drum of 56, with white that fades out before the edge of the picture.
  drumGlow: () =>
    centred(130, circle(0, 0, 65, radial(['#FFFFFF', 0, 0.95], ['#FFFFFF', 0.5, 0.5], ['#FFFFFF', 1, 0]))),

  stormPuff: () => centred(124, puff()),
  stormEye: () =>
    centred(
      200,
      circle(0, 0, 100, radial('#FFFFFF', ['#D9D0FF', 0.34, 0.95], ['#A79BDD', 0.62, 0.6], ['#A79BDD', 1, 0])),
    ),
  stormRain: () => ({ width: 30, height: 70, svg: stroke('M29 1L1 69', '#DCD3FF', 1.8, 0.5) }),
  ward: () => ({ width: 372, height: 400, svg: place(ward(), { x: 186, y: 356 }) }),
  impact: () => centred(196, impact()),
  pennant: () => ({ width: 112, height: 206, svg: place(pennant, { y: 4 }) }),

  lifePlate: () => ({
    width: 448,
    height: 64,
    svg: path(cutRect(1, 1, 446, 62, 12), downward(['#22353F', 0, 0.94], ['#101A22', 1, 0.94]), outline(gold[500], 2)),
  }),

  goldenCloud: () => ({
    width: 500,
    height: 130,
    svg: cloud(126, 118, 220, 91, golden) + cloud(376, 120, 230, 92, golden),
  }),
  goldenCloudFront: () => ({ width: 320, height: 100, svg: cloud(160, 96, 300, 93, golden) }),
};

/** The stage on its summit between clouds, and the clouds in front of it. Both go on below a screen of 1136. */
export const peak: Drawings = {
  // The picture shows the screen from y = 740 to 1180. Clouds and their fill lie behind, the rock
  // hides their middle, and the stage comes last to cover the upper edge of the rock at 920.
  stormPeak: () => ({
    width: 640,
    height: 440,
    svg: place(
      cloud(50, 968, 330, 81, dark) +
        cloud(604, 966, 330, 82, dark) +
        rect(0, 962, 640, 200, 0, dark.shade) +
        summit(920, 1180) +
        dais(876),
      { y: -740 },
    ),
  }),
  // Shows the screen from 980 to 1180, so it ends level with the peak when each is put back by its
  // own shift. The rows go from back to front, and each rectangle fills the space below the clouds
  // before it.
  stormSea: () => ({
    width: 640,
    height: 200,
    svg: place(
      cloud(30, 1064, 300, 83, dark) +
        cloud(622, 1056, 280, 84, dark) +
        rect(0, 1062, 640, 120, 0, downward(dark.shade, low.shade)) +
        cloud(150, 1140, 360, 85, low) +
        cloud(500, 1144, 380, 86, low) +
        rect(0, 1138, 640, 40, 0, mix(low.shade, '#000000', 0.1)),
      { y: -980 },
    ),
  }),
};
