/*
 * Holds a table from skill name to the films that show it, a film being a function from time to
 * SVG markup. Many films come ready from imported builders such as flash, scatter and move; the
 * rest are written here, above the table or inline in it. Those turn time into shares of progress
 * with part, often eased by quick, and feed the shares into the position, scale and opacity given
 * to show. They keep no state between calls, so a moment can be drawn without the ones before it.
 * The table is built at load, so the constants it names directly must stand above it.
 */
import { contour, glow, type Ink, inks, many, part, quick, show } from '#tools/figures/clips/paint';
import { censer, fan, lantern, mirror, sword, talisman } from '#tools/figures/clips/skills/arms';
import {
  beetle,
  butterfly,
  feeling,
  fluttering,
  ghost,
  mask,
  skull,
  spirit,
  wisp,
} from '#tools/figures/clips/skills/beings';
import { cord, flash, gust, impact, ripple, shaft, slash, wavering } from '#tools/figures/clips/skills/lights';
import {
  appear,
  circling,
  type Film,
  gather,
  move,
  rising,
  scatter,
  shower,
  trailing,
} from '#tools/figures/clips/skills/motion';
import { blossom, coil, lotus, petal } from '#tools/figures/clips/skills/plants';
import { solid, tones } from '#tools/figures/clips/skills/solid';
import { cloud, clouds, dust, fire, fullMoon, glint, pool, splash, spread } from '#tools/figures/clips/skills/weather';
import { circle, d, downward, ellipse, path, place, radial, sideward, stroke } from '#tools/pictures/drawing/svg';

/**
 * These are the shared ink objects themselves, so a variant is made by spreading one into a new
 * object, never by assigning to it. inks.fire is written out in full further down because the name
 * fire already belongs to an imported builder.
 */
const { violet, rose, indigo, jade, venom, gold, blood, moon, water, shadow, leaf } = inks;

/**
 * The tip lies at y 9 and the lobes reach above -12, so scaling about the origin swells it mostly
 * upward. The beat in 噬心蛊 comes from its scale list, which goes up to 2.6, down to 2.1 and up
 * again.
 */
const heart = (colour = rose): string =>
  solid('M0 9C-16 -2 -11 -14 -4 -12Q-1 -11 0 -7Q1 -11 4 -12C11 -14 16 -2 0 9Z', colour, 1.8);
/**
 * Radius 7 plus half of the stroke makes it 16 wide at scale 1, which matters for the spacing of
 * `beads`.
 */
const bead = (ink = gold): string =>
  circle(0, 0, 7, ink.main, { stroke: ink.dark, 'stroke-width': 2 }) + circle(-2.4, -2.4, 2.2, '#FFFFFF');
/**
 * A single string serves all the splinters of the mirror; scatter gets the count, the spin and the
 * fall.
 */
const shard = solid('M-7 8L-3 -11L8 4Z', moon, 1.8);

/**
 * Keeps the dark shade of violet for the contour and pales the rest. threads and coil both use it,
 * so the loose ends and the winding look like one material.
 */
const silk = { ...violet, main: '#E9DCFF', light: '#FFFFFF' };
/** Threads from all sides draw tight around the body. */
const threads: Film = (time) => {
  // The window opens at -0.1, so that the pull is already under way in the drawing at time 0.
  const tight = quick(part(time, -0.1, 0.35));
  // Degrees around the body. As y grows downward, the four negative angles lie above the middle
  // and the other two below it.
  const ends = [-158, -122, -60, -20, 18, 152];
  return show(
    ends
      .map((angle, i) => {
        // Outer ends sit on an oval 92 wide and 70 high around (0, -58). For -60 degrees that is x
        // 46 and y -60.6 - 58 = -118.6.
        const [x, y] = [Math.cos((angle * Math.PI) / 180) * 92, Math.sin((angle * Math.PI) / 180) * 70 - 58];
        // The slack that is left, from 1 down to 0 as the threads tighten.
        const near = 1 - tight;
        // Both ends stay fixed and only the bend moves, from 30 units higher down to its tight
        // place. The inner ends are spread over the body: x cycles through -8, 0 and 8, while y
        // steps by 13 from -88 to -23.
        return cord(d`M${x} ${y}Q${x * 0.5} ${y * 0.6 - 40 - 30 * near} ${(i % 3) * 8 - 8} ${-88 + i * 13}`, silk, 2);
      })
      .join(''),
    { opacity: 1 - part(time, 0.6, 1) },
  );
};

/** A ground-hugging web. */
const web: string = ((): string => {
  // Twelve directions, 30 degrees apart.
  const spokes = Array.from({ length: 12 }, (_, i) => (i * Math.PI) / 6);
  // Squeezing y to 0.42 lays the circle flat on the ground: a radius of 150 reaches only 63 up or
  // down.
  const point = (angle: number, r: number): string => d`${Math.cos(angle) * r} ${Math.sin(angle) * r * 0.42}`;
  // The first spoke alone writes the M that starts a ring; each Q then runs on to the next spoke.
  // A straight chord would pass its middle at 0.97 of the radius, so a control point at 0.86 makes
  // the thread sag toward the centre. The twelfth curve ends where the ring began.
  const rings = [26, 52, 80, 110, 138].map((r) =>
    spokes
      .map(
        (angle, i) =>
          `${i ? '' : `M${point(angle, r)}`}Q${point(angle + Math.PI / 12, r * 0.86)} ${point(angle + Math.PI / 6, r)}`,
      )
      .join(''),
  );
  // The spokes run to 150, past the outermost ring at 138, so their ends stick out as anchor
  // threads.
  const lines = spokes.map((angle) => `M0 0L${point(angle, 150)}`).join('') + rings.join('');
  // The same lines twice: the dark stroke below is 2.4 wider and leaves a rim of 1.2 on either
  // side of the white.
  return stroke(lines, shadow.dark, 4.4, 0.8) + stroke(lines, '#FFFFFF', 2);
})();
/**
 * The legs go first so the body hides where they join. The small part with the eyes is at the
 * bottom, so the spider faces down, the way it drops into the web.
 */
const spider =
  stroke(
    'M-8 -4L-22 -16L-32 -4M-9 0L-26 -4L-36 10M-8 4L-22 8L-28 20M8 -4L22 -16L32 -4M9 0L26 -4L36 10M8 4L22 8L28 20',
    shadow.dark,
    3.4,
  ) +
  solid('M0 -22C14 -22 16 -2 0 2C-16 -2 -14 -22 0 -22Z', shadow, 2.2) +
  path('M0 -17L5 -11L0 -5L-5 -11Z', blood.main) +
  solid('M0 -1C9 -1 9 12 0 13C-9 12 -9 -1 0 -1Z', shadow, 2) +
  circle(-3, 8, 1.6, '#FFFFFF') +
  circle(3, 8, 1.6, '#FFFFFF');

/** Doorways, each within the one before: a way without end. */
const doorways: Film = (time) =>
  many(6, (i) => {
    // Depth of a doorway, from 0 for the nearest. Time adds up to 2.4 places, so the sixth runs
    // from 5 / 6 to 7.4 / 6, about 1.23.
    const own = (i + time * 2.4) / 6;
    // Deeper means smaller and higher. The opacity takes the least of three: full, a fade-in near
    // depth 0, and a fade-out that begins at 0.75. At 1.23 it is just above zero; a drift of more
    // than 2.5 places would take it below.
    return show(
      place(solid('M-52 62V-52H52V62H40V-40H-40V62ZM-62 -52Q0 -72 62 -52L58 -62Q0 -80 -58 -62Z', water, 2.4), {}),
      { y: -60 - own * 6, scale: 1.1 * (1 - own * 0.72), opacity: Math.min(1, own * 5, (1.25 - own) * 2) },
    );
  });

/** One soul on each end of a red thread: one shrinks, the other grows. */
const tied: Film = (time) => {
  // One share drives both souls and the bead, which keeps them in step: the right one goes from
  // 1.9 to 0.8, the left from 0.7 to 1.8, and their scales add up to 2.6 throughout. The bead
  // travels from x 12 to -68 meanwhile.
  const given = part(time, 0.1, 0.75);
  // Added to one control point and taken from the other, so the thread swings as an S between
  // fixed ends. Both strokes must use the same value or the light line would leave its dark edge.
  const sway = Math.sin(time * 12) * 8;
  return (
    stroke(d`M-72 -64C-44 ${-96 + sway} -22 ${-30 - sway} 12 -62`, blood.dark, 5.4) +
    stroke(d`M-72 -64C-44 ${-96 + sway} -22 ${-30 - sway} 12 -62`, '#FF7A6A', 2.8) +
    place(wisp(violet), { x: 16, y: -62, scale: 1.9 - given * 1.1 }) +
    place(wisp(rose), { x: -74, y: -62, scale: 0.7 + given * 1.1 }) +
    show(bead(rose), { x: 12 - given * 80, y: -62 + Math.sin(given * 6) * 14, scale: 0.9 })
  );
};

/** A string of prayer beads that snaps. */
const beads: Film = (time) => {
  // Stays 0 until 0.22, so the string is first seen whole.
  const apart = part(time, 0.22, 1);
  return many(14, (i, random) => {
    // Starts at the top, where the large gold bead hangs. Fourteen beads on a radius of 40 lie
    // about 17.8 apart, and at scale 1.05 they are 16.8 wide, so they almost touch.
    const angle = (i / 14) * 2 * Math.PI - Math.PI / 2;
    // A bead ends at 1.5 to 2 times its first distance, that is 60 to 80 from the middle.
    const out = 1 + quick(apart) * (0.5 + random() * 0.5);
    // The drop grows with the square of the share, like a fall: 15 units at half way, 60 at the
    // end.
    return show(bead(i ? indigo : gold), {
      x: Math.cos(angle) * 40 * out,
      y: -58 + Math.sin(angle) * 40 * out + apart * apart * 60,
      scale: i ? 1.05 : 1.6,
      opacity: 1 - part(time, 0.75, 1),
    });
  });
};

/**
 * Painted from back to front: clouds, pale glow, then the house, which the glow would veil if it
 * came later. The second cloud has both scales negative, which turns it upside down so that the
 * pair encloses the scene.
 */
const dream =
  place(cloud(tones.paper), { scale: [1.5, 1.5], y: 4 }) +
  place(cloud(tones.paper), { scale: [-1.5, -1.2], y: -52 }) +
  ellipse(0, -26, 72, 40, radial(['#FFFFF2', 0, 1], ['#FFF8DC', 0.7, 0.9], ['#FFF8DC', 1, 0])) +
  solid('M-32 6V-18H32V6ZM-46 -16Q-34 -20 -22 -36H22Q34 -20 46 -16Q40 -10 30 -12H-30Q-40 -10 -46 -16Z', gold, 2.2) +
  solid('M-16 -36V-48H16V-36ZM-28 -46Q-16 -50 -10 -62H10Q16 -50 28 -46Z', gold, 2) +
  path('M-6 6V-10H6V6Z', '#8A4A24');
/**
 * `side` is 1 or -1 and sends the curl to the right or the left first.
 */
const smokeCurl =
  (side: number): Film =>
  (time) => {
    // Opens before 0, so some smoke stands there from the start.
    const up = quick(part(time, -0.1, 0.5));
    // Adding `side` shifts the phase, so the two curls do not swing as mirror images.
    const sway = Math.sin(time * 9 + side) * 8;
    // Negative is upward; the tip ends 20 above this, at -170.
    const high = -150 * up;
    // The two control points lie on opposite sides, which bends the smoke into an S. For side 1,
    // fully risen and without sway, it leaves (6, -36), leans to x 50, then to -56, and ends at
    // (26, -170).
    const way = d`M${side * 6} -36C${side * 50 + sway} ${high * 0.45} ${-side * 56} ${high * 0.6} ${side * 26 - sway} ${high - 20}`;
    // Clear at the top and nearly solid from the middle down, so the tip dissolves into the air.
    const faded = (colour: string): string => downward([colour, 0, 0], [colour, 0.5, 0.9], [colour, 1, 0.9]);
    // A broad dark band and a narrow light one share one path, which gives the smoke a round look.
    return show(stroke(way, faded(violet.main), 15) + stroke(way, faded(violet.light), 6), {
      opacity: 1 - part(time, 0.7, 1),
    });
  };

/**
 * A filled outline and not a stroke, so the band can swell and narrow: at x 0 it is 8 thick, from
 * -3 to 5. The opacity stands after the spread so that it wins over whatever contour brings.
 */
const ribbon = (ink: Ink): string =>
  path('M-120 4C-70 -62 -30 46 0 -3S70 46 120 -10C74 62 30 -42 0 5S-66 -40 -120 4Z', ink.main, {
    ...contour(ink, 1.8),
    opacity: 0.85,
  });

/**
 * Butterflies fly in from the left, form a heart and drift off. Each one draws its random numbers
 * in the same order in every drawing, and that order must not depend on time if its place is to
 * hold steady.
 */
const swarmHeart: Film = (time) =>
  many(26, (i, random) => {
    // An even share of the full turn, about 13.8 degrees.
    const angle = (i / 26) * 2 * Math.PI;
    // The well-known heart curve, with y negated because SVG counts downward. Angle 0 gives (0,
    // -5), the notch at the top; half a turn gives (0, 17), the tip at the bottom.
    const [hx, hy] = [
      16 * Math.sin(angle) ** 3,
      -(13 * Math.cos(angle) - 5 * Math.cos(2 * angle) - 2 * Math.cos(3 * angle) - Math.cos(4 * angle)),
    ];
    // Arrival, from 0 far to the left to 1 in place.
    const near = quick(part(time, -0.05, 0.4));
    // Departure; it starts after all have arrived, so the heart stands still in between.
    const away = part(time, 0.65, 1);
    // Every third butterfly, nine of the 26, forms a smaller heart inside the outer one.
    const inner = i % 3 ? 1 : 0.55;
    // The wing step changes ten times over the film, and neighbours are a step apart. For i = 13
    // in place, y is -74 + 17 * 5 = 11, the tip of the heart. Before arrival x lies 90 to 150
    // further left; full opacity is reached when half the approach is done.
    return show(butterfly(i % 4 ? rose : gold, [1, 0.5, 0.8][(i + Math.floor(time * 10)) % 3]), {
      x: hx * 6 * inner - (1 - near) * (90 + random() * 60) - away * 50,
      y: -74 + hy * 5 * inner + (1 - near) * (random() - 0.5) * 90 - away * 26,
      turn: random() * 60 - 30,
      scale: 0.62 + random() * 0.2,
      opacity: Math.min(1, near * 2) * (1 - away),
    });
  });

/**
 * Builder calls in the lists run once at load, inline arrows once per drawing. A spread adds
 * several films from one pattern. Windows within a skill depend on each other: in 镜花术 the mirror
 * and its cracks end at 0.42, exactly when the blossom appears, so these numbers must be moved
 * together.
 */
export const enchanter: Record<string, Film[]> = {
  惑心扇: [
    flash(rose, 84, { y: -60 }),
    ...[-16, 10].map((turn, i) =>
      gust(rose, { when: [i * 0.12, 1], turn, count: 3, wide: 200, high: 90, y: -76 + i * 20 }),
    ),
    trailing(
      move((time) => fan(violet, quick(part(time, -0.1, 0.3))), {
        x: [-40, -8, 0, 4],
        y: -22,
        turn: [-50, 30, -12, 10],
        scale: 0.92,
      }),
    ),
    scatter(petal(rose), { count: 9, reach: 100, y: -70, spin: 160, when: [0.05, 1], scale: 1.1 }),
  ],
  缠丝咒: [threads, coil(silk, { turns: 5, r: 31, from: 8, to: 100, width: 3 })],
  迷蝶舞: [flash(violet, 75), circling(fluttering(violet), { count: 7, reach: 58, tall: 96, turns: 1, scale: 1.1 })],
  噬心蛊: [
    gather(beetle(), { count: 9, reach: 92, when: [-0.3, 0.5], scale: 1.05 }),
    flash(venom, 70, { when: [0.3, 1] }, 1),
    appear(heart(venom), { when: [0.25, 1], y: -58, scale: [0.6, 2.6, 2.1, 2.5, 2] }),
    move(beetle(blood), { when: [0.3, 1], y: -58, scale: [1.5, 1, 0.9, 0.8], turn: [20, -10, 15] }),
    rising(splash(venom), { when: [0.4, 1], count: 8, wide: 70, high: 70, y: -40 }),
  ],
  镜花术: [
    flash(moon, 80, { y: -62 }),
    move(mirror(place(blossom(), { scale: 1.9 })), {
      when: [0, 0.42],
      y: -62,
      scale: [0.8, 1.2, 1.15, 1.2],
      opacity: [1, 1, 1, 0.8],
    }),
    move(stroke('M4 -4L-12 -30M4 -4L28 -22M4 -4L30 16M4 -4L-4 32M4 -4L-30 8M-12 -30L-6 -36M30 16L34 8', moon.dark, 3), {
      when: [0.18, 0.42],
      y: -62,
      scale: 1.15,
      opacity: 1,
    }),
    scatter(shard, { when: [0.2, 1], count: 13, reach: 96, y: -62, spin: 140, fall: 20, scale: 1.4 }),
    appear(blossom(), { when: [0.42, 1], y: -62, scale: [1.9, 2.6, 2.4, 2.2] }),
    scatter(petal(), { when: [0.4, 1], count: 9, reach: 70, y: -62, spin: 90, fall: 34 }),
  ],
  汲灵诀: [
    flash(jade, 66, { x: 10 }),
    (time) =>
      show(
        [-40, -20, 2, 24, 44]
          .map((off, i) => {
            // A phase step of 1.7 per strand keeps the five from swinging as one.
            const sway = Math.sin(time * 14 + i * 1.7) * 12;
            // All strands meet at (-76, -62), beside the orb, and fan out to the right. An offset
            // of -40 ends at (18, -100), one of 44 at (16.8, -16).
            const way = d`M-76 -62C-44 ${-62 + off * 0.3 + sway} -20 ${-62 + off * 1.5 - sway} ${30 - Math.abs(off) * 0.3} ${-60 + off}`;
            // Solid at the orb and clear at the far end, so the strands seem to be drawn out of
            // nothing.
            const faded = (colour: string): string => sideward([colour, 0, 1], [colour, 0.55, 0.85], [colour, 1, 0]);
            return (
              stroke(way, faded(jade.dark), 8) + stroke(way, faded(jade.main), 5.4) + stroke(way, faded('#FFFFFF'), 2.2)
            );
          })
          .join(''),
        { opacity: 1 - part(time, 0.7, 1) },
      ),
    (time) =>
      many(10, (i, random) => {
        // A loop from 0 to 1, a tenth apart: for i = 3 at time 0.5, 0.85 + 0.3 = 1.15 wraps to
        // 0.15.
        const own = (time * 1.7 + i / 10) % 1;
        // The spread in y shrinks with the way gone, so the sparks converge on the orb. The jump
        // from x -70 back to 30 is masked, as a new round begins at opacity 0.
        return show(glint({ ...jade, light: '#FFFFFF' }), {
          x: 30 - own * 100,
          y: -62 + (random() - 0.5) * 90 * (1 - own),
          scale: 0.85 - own * 0.4,
          opacity: Math.min(1, own * 6) * (1 - part(time, 0.75, 1)),
        });
      }),
    appear(
      glow(40, jade, 0.9) +
        circle(0, 0, 15, jade.main, contour(jade, 2.2)) +
        circle(-3, -3, 9, jade.light) +
        stroke('M-8 4A9 9 0 0 0 8 3', jade.dark, 1.8, 0.6),
      { x: -78, y: -62, scale: [0.5, 0.8, 1.1, 1.4, 1.3], turn: [0, -200] },
    ),
  ],
  百鬼啼: [
    dust({ ...shadow, light: '#A99AD0' }, { when: [0, 1], wide: 280, size: 34 }),
    (time) =>
      many(9, (i, random) => {
        // A random delay of up to 0.15 lets the ghosts rise one after another.
        const up = quick(part(time, random() * 0.15 - 0.1, 0.5));
        // The remainder of i * 37 mixes the heights without a visible slope: 0, 37, 14, 51 and so
        // on. The fourth thus climbs 26 + 51 = 77. Odd ghosts are mirrored by a negative width,
        // and width and height take separate random numbers, so their builds differ.
        return show(ghost({ ...indigo, main: i % 2 ? '#8C9AE0' : '#A58CD8' }), {
          x: (i - 4) * 30,
          y: -24 - up * (26 + ((i * 37) % 60)) + Math.sin(time * 14 + i) * 4,
          turn: Math.sin(time * 9 + i * 2) * 12,
          scale: [(i % 2 ? -1 : 1) * (0.7 + random() * 0.5), (0.7 + random() * 0.5) * (0.5 + up * 0.6)],
          opacity: 1 - part(time, 0.65, 1),
        });
      }),
  ],
  灵珠击: [
    ...[0, 0.28].flatMap((start, i): Film[] => [
      move(
        path('M-86 0Q-30 -15 4 -13V13Q-30 15 -86 0Z', water.main, { opacity: 0.55 }) +
          glow(30, water, 0.8) +
          circle(0, 0, 15, water.main, { stroke: water.dark, 'stroke-width': 2.2 }) +
          circle(-3, -3, 10, water.light) +
          circle(-6, -6, 3.6, '#FFFFFF'),
        {
          when: [start, start + 0.4],
          x: [-76, -4, 4],
          y: i ? [-20, -44, -44] : [-100, -74, -74],
          turn: i ? -16 : 16,
          opacity: [1, 1, 0.4],
        },
      ),
      impact(water, { when: [start + 0.16, start + 0.6], y: i ? -42 : -76 }, 0.85),
    ]),
  ],
  落花咒: [
    spread(
      (time) =>
        pool(
          venom,
          230,
          many(6, (i) => circle(i * 34 - 85, Math.sin(i * 5) * 14, 6 + 4 * Math.sin(time * 16 + i), venom.light)),
        ),
      [0.12, 1],
    ),
    shower(petal(), { count: 24, lean: -24, spin: 160, wide: 230, scale: 1.2 }),
    rising(splash(venom), { when: [0.4, 1], count: 10, wide: 210, high: 50 }),
  ],
  离魂引: [
    flash(violet, 60),
    move(spirit({ ...violet, light: '#F0E4FF' }), {
      y: [-56, -84, -104, -112],
      x: [0, -10, -16, -20],
      turn: [0, -8, -12, -8],
      scale: [0.8, 1, 1, 1],
      opacity: [0.8, 1, 1, 0],
    }),
    (time) =>
      show(stroke(d`M0 -44Q${14 * Math.sin(time * 14)} -60 -12 ${-60 - 30 * quick(time)}`, violet.light, 3), {
        opacity: 1 - part(time, 0.6, 1),
      }),
    circling(wisp(violet), { count: 4, reach: 62, y: -50, tall: 60, scale: 0.6 }),
  ],
  蛛网结: [spread(web), appear(spider, { when: [0.1, 1], y: [-60, -12, -12, -10], scale: 1.15 })],
  断念: [
    beads,
    slash({ ...indigo, light: '#FFFFFF' }, { when: [0.12, 0.75], r: 150, span: 62, wide: 17, turn: 28, x: -62, y: 66 }),
    impact(indigo, { when: [0.2, 0.65], y: -58 }, 0.8),
  ],
  朱砂符: [
    flash(gold, 72, { when: [0.1, 0.9] }),
    move(talisman, {
      x: [-60, 0, 0, 0, 0],
      y: -60,
      turn: [-40, 6, 0, 0, 4],
      scale: [0.7, 1.12, 1, 1, 1.02],
      opacity: [1, 1, 1, 0.6, 0],
    }),
    fire(blood, { when: [0.4, 1], count: 4, wide: 44, y: -16, scale: 0.85 }),
    scatter(glint(blood), { when: [0.15, 0.8], reach: 78, count: 8 }),
  ],
  幻月: [
    wavering(violet, 84, { when: [0.05, 0.7], y: -130 }),
    shaft({ ...violet, light: '#E8D6FF' }, 210, 130),
    appear(fullMoon({ ...violet, light: '#F3E6FF', main: '#C9A4F0' }), {
      y: [-90, -128, -132, -132],
      scale: [0.7, 1.5, 1.4, 1.45],
    }),
    dust({ ...violet, light: '#F0E0FF' }, { when: [0, 1], wide: 130, size: 30, y: -104 }),
  ],
  养魂术: [
    appear(lantern(leaf), { x: -58, y: -66, scale: [0.5, 0.95, 1.05, 1.12, 1.05] }),
    (time) =>
      many(6, (i) => {
        // Starts are 0.09 apart and each flight takes 0.5, so the last one ends at 0.95, before
        // the film does.
        const own = part(time, i * 0.09, i * 0.09 + 0.5);
        // The sine is 0 at both ends, so paths bow up or down in turn yet end at (-54, -66), by
        // the lantern. The turn lays the tail to the right, behind the flight. A share of exactly
        // 0 or 1 hides the soul while it waits and once it is inside.
        return show(wisp(i % 2 ? leaf : jade), {
          x: 34 - own * 88,
          y: -66 + Math.sin(own * Math.PI) * (i % 2 ? -46 : 40) + (1 - own) * (i * 10 - 25),
          turn: 70,
          scale: 0.95 - own * 0.6,
          opacity: own && own < 1 ? 1 : 0,
        });
      }),
  ],
  七情乱: [
    (time) =>
      show(
        [gold, blood, water, rose, jade, violet, leaf]
          .map((ink, i) => place(ribbon(ink), { y: -66, turn: i * 26 + time * 70, scale: [0.95, 0.62] }))
          .join(''),
        { opacity: 0.9 * (1 - part(time, 0.6, 1)) },
      ),
    circling((i) => feeling([gold, blood, water, violet, rose, jade, leaf][i], i), {
      count: 7,
      reach: 100,
      flat: 0.4,
      y: -66,
      tall: 66,
      turns: 0.9,
      scale: 1.15,
      lean: 10,
    }),
  ],
  红莲咒: [
    ripple(blood, 130),
    fire(inks.fire, { when: [0.25, 1], count: 9, wide: 230, scale: 0.95, y: -4 }),
    ...[-82, 82, 0].map((x) =>
      move((time) => lotus(blood, quick(part(time, -0.1, 0.45))), { x, y: x ? 2 : 14, scale: x ? 0.85 : 1.35 }),
    ),
  ],
  牵魂线: [move(tied, {})],
  千面: [
    flash(indigo, 80, { y: -66 }),
    (time) =>
      many(9, (i) => {
        // Masks pop up 0.035 apart: the first grows from -0.1 to 0.3, the last from 0.18 to 0.58.
        const own = quick(part(time, i * 0.035 - 0.1, 0.3 + i * 0.035));
        // Masks 1 to 8 share the circle in steps of 45 degrees, and the ring turns about 52
        // degrees by time 1.
        const angle = ((i - 1) / 8) * 2 * Math.PI + time * 0.9;
        // Mask 0 stays in the middle, whatever its angle.
        const far = i ? 56 * own : 0;
        // The colour depends on i alone while the face changes five times over the film; mask
        // takes the remainder, so the sum may exceed 3.
        return show(mask([tones.snow, blood, gold, indigo, tones.snow][i % 5], i + Math.floor(time * 5)), {
          x: Math.cos(angle) * far,
          y: -66 + Math.sin(angle) * far,
          scale: (i ? 0.95 : 1.6) * own,
          opacity: 1 - part(time, 0.65, 1),
        });
      }),
  ],
  黄粱一梦: [
    flash(gold, 120, { y: -80 }),
    appear(dream, { y: -74, scale: [0.5, 1, 1.05, 1.05, 1.05] }),
    ...[-46, -30].map((x, i) =>
      appear(circle(0, 0, 5 + i * 3, '#FFF8DC', contour(tones.paper, 2)), { x, y: -16 - i * 14 }),
    ),
    dust({ ...gold, light: '#FFE7A6' }, { when: [0, 1], wide: 280, size: 32 }),
    rising(glint(gold), { when: [0.1, 1], count: 10, wide: 240, high: 130, scale: 0.8 }),
  ],
  蚀骨香: [
    dust({ ...violet, light: '#CDA8F4' }, { when: [0, 1], wide: 290, size: 38, count: 11 }),
    move(smokeCurl(1), {}),
    move(smokeCurl(-1), {}),
    appear(skull({ ...violet, main: '#D9C2F2', light: '#FFFFFF' }), {
      when: [0.2, 1],
      y: [-90, -132, -140, -144],
      scale: [0.5, 1.5, 1.5, 1.6],
    }),
    appear(censer, { y: -24, scale: [0.9, 1.05, 1, 1, 1] }),
  ],
  咫尺天涯: [flash(water, 70), doorways],
  万蝶归心: [
    flash(rose, 100, { y: -74 }),
    swarmHeart,
    scatter(glint(jade), { when: [0.4, 1], reach: 120, count: 10, y: -70 }),
  ],
  浮生若梦: [
    clouds(tones.blossom, { count: 4, wide: 210, y: -104, scale: 0.8 }),
    move((time) => fan(violet, quick(part(time, -0.1, 0.3))), {
      y: -96,
      scale: 1,
      turn: [-16, 0, 4],
      opacity: [1, 1, 1, 0],
    }),
    shower(sword({ ...violet, main: '#D8C4F4' }), { when: [0.1, 1], count: 8, wide: 230, high: 120, scale: 0.7 }),
    ripple(violet, 120, { when: [0.3, 1] }),
  ],
};
