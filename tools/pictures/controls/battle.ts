/*
 * Draws the still and moving pictures of battle as two maps from names to functions. A moving
 * picture is a function of share, the part of the loop that has passed, and the clip helper turns
 * it into numbered frames by calling it with the share of each pose. Still pictures are composed
 * directly, many around (0, 0) and then centred, others as small pieces with a slice that stretch.
 * Blurred or glowing ones get a scale of 1.
 */
import { burst } from '#tools/figures/clips/bursts';
import { cel, fading, glow, inks, many, quick, show } from '#tools/figures/clips/paint';
import { glyph } from '#tools/pictures/controls/glyphs';
import { goldLine, waves } from '#tools/pictures/controls/ornaments';
import { gold, ink, jade, paper, red } from '#tools/pictures/drawing/colours';
import { randomFrom } from '#tools/pictures/drawing/random';
import {
  circle,
  cutRect,
  d,
  downward,
  halo,
  outline,
  path,
  place,
  radial,
  radialFrom,
  rect,
} from '#tools/pictures/drawing/svg';
import { fan, glow as light } from '#tools/pictures/market/lights';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

// What only battle screens show: the way through a layer, cooldowns, clips of the command deck, the versus screen.

const FRAMES_A_POSE = 3;

/** A clip in which each pose stays for three frames. */
const clip = (name: string, poses: number, draw: (share: number) => Drawing): Drawings =>
  Object.fromEntries(
    Array.from({ length: poses * FRAMES_A_POSE }, (_, frame) => [
      `${name}${frame}`,
      () => draw(Math.floor(frame / FRAMES_A_POSE) / poses),
    ]),
  );

/** What has no sharp edges needs fewer pixels. */
const soft = (drawing: Drawing): Drawing => ({ ...drawing, scale: 1 });

const centred = (size: number, svg: string): Drawing => ({
  width: size,
  height: size,
  svg: place(svg, { x: size / 2, y: size / 2 }),
});

/**
 * Made once and used by two pictures, around (0, 0), so each of them places it for itself. With
 * half its outline it reaches 9 units out, which fits the square of 20.
 */
const won = circle(0, 0, 8, downward(gold[100], gold[500]), outline('#3A2314', 2));

/** A flame that licks up behind the draw button; its foot is the picture's lower edge. */
const fire = (share: number): Drawing => {
  const tongues = many(7, (i, random) => {
    // The random part shifts the phase, so the tongues don't grow and shrink together.
    const beat = Math.sin((share + random()) * 2 * Math.PI);
    // With random numbers from 0 to 1 the height runs from about 69 (80 x 0.86) to about 119 (104
    // x 1.14), just under the 120 of the picture. A larger beat or base would cut the tips.
    const height = (80 + random() * 24) * (1 + 0.14 * beat);
    // A whole turn of share brings the sway back to its start, so the loop closes; i / 7 spreads
    // the seven tongues evenly over that turn.
    const sway = 7 * Math.sin((share + i / 7) * 2 * Math.PI);
    // The foot stays fixed from -17 to 17 at y 0 while the tip moves with the sway, and the curves
    // lean along with it.
    const tongue = `M-17 0C-22 ${-height * 0.4} ${sway - 6} ${-height * 0.5} ${sway} ${-height}C${sway + 8} ${-height * 0.5} 22 ${-height * 0.4} 17 0Z`;
    // The tongues stand at x -48 to 48, closer than they are wide, so they overlap; the colours
    // alternate.
    return place(cel(tongue, i % 2 ? inks.gold : inks.fire, 2), { x: (i - 3) * 16 });
  });
  return { width: 140, height: 120, svg: place(tongues, { x: 70, y: 120 }) };
};

/** The ring round a skill that waits for its turn. */
const ready = (share: number): Drawing => {
  // Runs from 0 at share 0 to 1 at share 0.5 and back, so the outer line's opacity moves between
  // 0.25 and 0.65 without a jump when the clip starts again.
  const pulse = 0.5 - 0.5 * Math.cos(share * 2 * Math.PI);
  return centred(
    84,
    rect(-39, -39, 78, 78, 14, 'none', { ...outline('#FFE9A0', 5), opacity: 0.25 + 0.4 * pulse }) +
      rect(-37, -37, 74, 74, 12, 'none', outline(gold[100], 3)),
  );
};

/**
 * Ten rays stand 36 degrees apart, and a full share turns them by just that gap. The pose after
 * the last would therefore look like the first. With 6 poses each step is 6 degrees.
 */
const rays = (share: number): Drawing =>
  centred(
    128,
    glow(62, inks.gold, 0.9) +
      Array.from({ length: 10 }, (_, i) =>
        place(path('M0 0L-7 -62H7Z', radial(['#FFF8E0', 0, 0.9], ['#FFC24A', 1, 0])), { turn: (i + share) * 36 }),
      ).join(''),
  );

/**
 * Nine poses give shares from 0 to 8/9, so no frame is drawn at share 1. The burst and the ring
 * fade separately, the ring from an earlier share.
 */
const soulArrival = (share: number): Drawing =>
  centred(
    140,
    show(place(burst(share, inks.ice), { scale: 0.42 }), { opacity: fading(share, 0.6) }) +
      show(circle(0, 0, 64, 'none', outline(inks.ice.light, 4)), { scale: quick(share), opacity: fading(share, 0.3) }),
  );

/**
 * The parameter light is a colour here and hides the imported function of that name; the same
 * holds in half.
 */
const plate = (light: string, main: string, dark: string): Drawing => ({
  width: 64,
  height: 64,
  svg:
    path(cutRect(1.5, 1.5, 61, 61, 9), downward(light, [main, 0.45], dark), outline('#0C3235', 3)) +
    path(cutRect(5, 5, 54, 54, 7), 'none', { ...outline('#C6F3E7', 1.4), opacity: 0.8 }),
});

const HALF = { width: 1760, height: 720 };

/** One half of the versus screen: its upper edge meets the other half, the sign stands over its middle. */
function half(turn: number, light: string, main: string, dark: string): Drawing {
  // The middle of the upper edge, at (880, 0), is the centre of both print and rays, so their
  // upper parts fall outside the picture.
  const { width, height } = HALF;
  const middle = width / 2;
  const ground = radialFrom([0.5, 0, 0.7], light, [main, 0.36], [dark, 0.84], ink[900]);
  // Scaled by 2.2, the square of waves reaches 1232 units from its centre. The farthest corner of
  // the picture is about 1137 away, so the waves cover the ground at any turn.
  const print = place(waves(-560, -560, 1120, 1120, 0.14), { x: middle, turn, scale: 2.2 });
  const rays = place(fan(0, 0, 900, 26, light, 0.3), { x: middle });
  return { width, height, scale: 0.75, svg: rect(0, 0, width, height, 0, ground) + print + rays };
}

/**
 * Frames are named from 0 without a gap: a clip of 6 poses has 18 names, and its frame 7 shows
 * pose 2, a share of 2/6.
 */
export const battle: Drawings = {
  roundPlate: () => {
    // The shape is inset by 0.9, half the width of its outline, because a stroke lies half outside
    // its path and would be cut off at the edge.
    const [width, height] = [64, 46];
    const fill = downward([ink[700], 0, 0.9], [ink[900], 1, 0.9]);
    const svg = path(cutRect(0.9, 0.9, width - 1.8, height - 1.8, 10), fill, outline(gold[500], 1.8));
    return { width, height, svg, slice: [18, 0, 18, 0] };
  },
  roundTrack: () => ({ width: 16, height: 4, svg: rect(0, 0, 16, 4, 2, ink[500]), slice: [4, 0, 4, 0] }),
  roundAhead: () => centred(18, circle(0, 0, 7, ink[700], outline(ink[300], 2))),
  roundWon: () => centred(20, won),
  /** With the way from the round before. */
  roundPassed: () => ({ width: 43, height: 20, svg: rect(0, 8, 33, 4, 0, gold[500]) + place(won, { x: 33, y: 10 }) }),
  roundNow: () =>
    centred(
      34,
      circle(0, 0, 16, radial(['#FFE08A', 0.3, 0.8], ['#FFE08A', 1, 0])) +
        circle(0, 0, 10, downward('#FF9A7A', '#C8322A'), outline(gold[100], 2.6)),
    ),
  roundBoss: () =>
    centred(
      32,
      circle(0, 0, 14, downward('#5A3A66', '#2A1C3A'), outline(red[300], 2)) +
        glyph('daemon-skull', { size: 18, fill: ['#FFE0D0', '#F2947A'] }),
    ),

  /** Lies over a skill that cools down, from the top to the jade edge. */
  skillMask: () => {
    // The light from y 15 and the jade line both lie in the lowest 9 units, the same 9 that the
    // slice keeps unstretched. Moving them up means changing the slice too.
    const svg =
      rect(0, 0, 24, 24, 4, '#0A1116', { opacity: 0.56 }) +
      rect(0, 15, 24, 7, 0, downward([jade[300], 0, 0], [jade[300], 1, 0.5])) +
      rect(0, 21.4, 24, 2.6, 1, jade[100]);
    return { width: 24, height: 24, svg, slice: [7, 7, 7, 9] };
  },

  /** Around a task whose reward waits. */
  taskShine: () => {
    // The wide pale line comes first and the narrow one over it, which leaves a soft border. Half
    // of 7 is 3.5, so with an inset of 4 the glow just stays inside the picture.
    const svg =
      path(cutRect(4, 4, 56, 52, 9), 'none', { ...outline('#FFD35A', 7), opacity: 0.5 }) +
      path(cutRect(4, 4, 56, 52, 9), 'none', outline(gold[500], 3));
    return { width: 64, height: 60, svg, slice: [20, 20, 20, 20] };
  },
  taskPaper: () => {
    const svg = path(
      cutRect(1, 1, 62, 58, 9),
      downward(paper[50], paper[100], paper[200]),
      outline(paper.strongLine, 2),
    );
    // Size and slice equal those of taskShine, so both stretch alike when laid over each other.
    return { width: 64, height: 60, svg, slice: [20, 20, 20, 20] };
  },

  autoPlate: () => plate('#8FDCCB', '#46A898', '#2B8278'),
  autoPlateDown: () => plate('#6FB8A9', '#3B8C7F', '#246C64'),

  /** Takes the colour of a quality. */
  qualityLight: () => soft(centred(108, circle(0, 0, 52, radial(['#FFFFFF', 0.3, 0.95], ['#FFFFFF', 1, 0])))),
  drawButtonGlow: () => soft(centred(196, circle(0, 0, 96, radial(['#FFB84A', 0.6, 0.65], ['#FF8A3A', 1, 0])))),
  /** The level of the draw button, above it. */
  crest: () => {
    const svg = path(cutRect(1, 1, 46, 28, 7), downward(ink[600], ink[900]), outline(gold[300], 2));
    return { width: 48, height: 30, svg, slice: [14, 0, 14, 0] };
  },

  ...clip('mcFire', 6, fire),
  ...clip('mcReady', 8, ready),
  ...clip('mcLottery', 6, (share) => soft(rays(share))),
  ...clip('mcGetSoul', 9, (share) => soft(soulArrival(share))),
};

/** Light and sparks that burst from (0, 0). */
function clash(): string {
  // Made anew for each call from a fixed seed. The numbers are taken in the order distance, size,
  // turn for each spark, so one more call in between changes all later sparks.
  const random = randomFrom('clash');
  const spark = (_: unknown, index: number): string => {
    const [far, size] = [120 + random() * 62, 5 + random() * 7];
    // The spark points inwards: at size 10 it reaches 20 units outwards from its widest place but
    // 40 towards the centre.
    const core = path(
      d`M0 ${-far - 2 * size}L${size / 2} ${-far}L0 ${-far + 4 * size}L${-size / 2} ${-far}Z`,
      '#FFFDF0',
    );
    // Twenty sparks share the circle in sectors of 18 degrees, and the random part moves each
    // within its own, so no side stays empty.
    return place(halo(0, -far, size * 2.2, '#FFB347', 0.8) + core, { turn: (index + random()) * 18 });
  };
  return (
    fan(0, 0, 200, 22, '#FFE9A0', 0.9) + light(0, 0, 170, '#FFF3B8', 1) + Array.from({ length: 20 }, spark).join('')
  );
}

export const versus: Drawings = {
  versusClash: () => soft(centred(400, clash())),
  /** A stroke of a weapon, through its middle. */
  versusSlash: () => {
    // The control points lie at the full width, but a quadratic curve reaches half of that, so
    // width is the whole thickness in the middle. 250 and 56 make a stroke 500 long and 56 thick,
    // which fits 512 by 64.
    const stroke = (length: number, width: number) => d`M${-length} 0Q0 ${-width} ${length} 0Q0 ${width} ${-length} 0Z`;
    const svg =
      path(stroke(250, 56), radial(['#FFC24A', 0, 0.75], ['#FFC24A', 1, 0])) +
      path(stroke(236, 24), '#FFE9A0') +
      path(stroke(228, 14), '#FFFFFF');
    return soft({ width: 512, height: 64, svg: place(svg, { x: 256, y: 32 }) });
  },
  // The two turns are 180 degrees apart, so the waves of both halves run along the same line.
  versusTeal: () => half(-60, '#63D6C2', '#1F8580', '#0D3F47'),
  versusRed: () => half(120, '#FF9068', '#B93A2A', '#551214'),
  /** The gold along the upper edge of a half. */
  versusEdge: () => {
    // The order matters: the gold covers 8 of the 11 dark units, which leaves a dark line of 3
    // above the fading light.
    const svg =
      rect(0, 0, 32, 24, 0, downward(['#FFE9A0', 0, 0.8], ['#FFC24A', 1, 0])) +
      rect(0, 0, 32, 11, 0, gold.edge) +
      rect(0, 0, 32, 8, 0, downward('#FFFDF0', gold[300], gold[500]));
    return { width: 32, height: 24, svg, slice: [8, 0, 8, 0] };
  },
  versusDisc: () =>
    centred(
      168,
      circle(0, 0, 82, radial(['#FFE9A0', 0.55, 0.8], ['#FFE9A0', 1, 0])) +
        circle(0, 0, 60, ink.edge) +
        circle(0, 0, 57, goldLine) +
        circle(0, 0, 49, radial('#3F7F86', ink[900]), outline(ink.edge, 2)),
    ),
  /** Stands on the stronger side. */
  versusSeal: () =>
    centred(
      80,
      rect(-37, -37, 74, 74, 14, ink.edge) +
        rect(-34, -34, 68, 68, 12, goldLine) +
        rect(-29, -29, 58, 58, 8, downward('#E8523A', '#A3211A'), outline(ink.edge, 2)),
    ),
};
