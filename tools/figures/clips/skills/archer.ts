/*
 * Draws the archer's skills as lists of films, each a function from a time between 0 and 1 to SVG
 * text. Some skills are a single arrow in flight, wrapped by `flying`; others combine an arrow
 * that strikes, made by `hit`, with what it sets off, and the `when` ranges keep the two in step.
 * Positions are in units with y growing downwards, so heights above the ground are negative. Films
 * keep no state between calls: random numbers come from `many`, which seeds them by index, so a
 * particle has the same numbers at every time and moves smoothly.
 */
import { contour, glow, type Ink, inks, many, part, quick, show } from '#tools/figures/clips/paint';
import { arrow, bow, feather, shield } from '#tools/figures/clips/skills/arms';
import { goose, phoenix, swallow } from '#tools/figures/clips/skills/beings';
import { cord, flash, impact, ripple, wavering } from '#tools/figures/clips/skills/lights';
import { appear, type Film, move, scatter, shower, trailing } from '#tools/figures/clips/skills/motion';
import { coil, leaf, tree, willowBranch, willowLeaf } from '#tools/figures/clips/skills/plants';
import { solid, tones } from '#tools/figures/clips/skills/solid';
import {
  billows,
  cloud,
  crescent,
  crystal,
  drop,
  dust,
  fallingStar,
  fire,
  flame,
  glint,
  snowflake,
  sprouting,
  star,
  sun,
} from '#tools/figures/clips/skills/weather';
import { circle, d, ellipse, path, place, sideward, stroke } from '#tools/pictures/drawing/svg';

/**
 * `fire` and `leaf` get other names here because the imports already use those names for a film
 * and a drawing.
 */
const { gold, fire: flameInk, blood, steel, ice, jade, leaf: green, venom, violet, shadow, moon, rose } = inks;
/**
 * Keeps the dark tone of steel, so white things still have a visible contour.
 */
const white: Ink = { ...steel, light: '#FFFFFF', main: '#DCEBF4' };

/** Light that an arrow draws behind it, its head at (0, 0). */
const trail = (ink: Ink, length = 120, wide = 12): string =>
  path(
    d`M${-length} 0Q${-length * 0.3} ${-wide} 0 0Q${-length * 0.3} ${wide} ${-length} 0Z`,
    sideward([ink.main, 0, 0], [ink.light, 1, 0.95]),
  );

/** An arrow that flies in from the left and stays where it hit. */
const hit = (shot: string, { when = [0, 1] as [number, number], x = 6, y = -60, turn = 0 } = {}): Film => {
  // The distance an arrow covers before it strikes.
  const far = 110;
  // The way the arrow heads, as a vector 110 long. Drawn arrows point right, so a turn of 0 gives
  // (110, 0), and a positive turn points downwards as y grows that way.
  const [dx, dy] = [Math.cos((turn * Math.PI) / 180) * far, Math.sin((turn * Math.PI) / 180) * far];
  // Starts 110 behind the target on the arrow's own line, so it flies the way it points. With x 2,
  // y -172 and a turn of -38, it starts near (-85, -104) and climbs to the right. After that the
  // place stays fixed while the turn swings by +3 and -2, like a shaft quivering, and the last
  // step fades it out.
  return move(shot, {
    when,
    x: [x - dx, x, x, x, x],
    y: [y - dy, y, y, y, y],
    turn: [turn, turn, turn + 3, turn - 2, turn],
    opacity: [1, 1, 1, 1, 0],
  });
};
/**
 * Arrows are drawn pointing right; a quarter turn makes them fall head first, with the tip still
 * at (0, 0).
 */
const down = (shot: string): string => place(shot, { turn: 90 });

/** Stretches out behind its tip as it leaves the bow. */
const flying =
  (film: Film): Film =>
  (time) => {
    // Half as long at the start, full length from time 0.3 on.
    const length = 0.5 + 0.5 * part(time, 0, 0.3);
    // The shift makes up for the squeeze so that x 44, where `longArrow` has its tip, stays put:
    // at a length of 0.5 the tip lands at 22 and is moved by 22, back to 44. Move the tip in
    // `longArrow` and this 44 must follow, or the tip will slide while the arrow stretches.
    return place(film(time), { x: 44 * (1 - length), scale: [length, 1] });
  };
/**
 * Left out, `head` and `feathers` are passed on as undefined, so `arrow` uses its own defaults. At
 * this scale the arrow reaches from about x -54 to 44.
 */
const longArrow = (head?: Ink, feathers?: Ink): string => place(arrow(head, feathers), { x: 44, scale: 1.25 });

/** What is seen of an arrow that isn't. */
const shade =
  path('M-150 0Q-60 -16 0 0Q-60 16 -150 0Z', sideward([shadow.main, 0, 0], [shadow.main, 1, 0.75])) +
  place(
    path('M-70 -2H-17V-7L0 0L-17 7V2H-56L-64 8H-78L-71 0L-78 -8H-64L-56 -2Z', shadow.light, {
      ...contour(shadow, 1.8),
      opacity: 0.5,
    }),
    { scale: 1.2 },
  );

/**
 * Wings first, so that the small arrow lies over them as the insect's body. It is built once and
 * repeated by `swarm`.
 */
const locust =
  path('M-16 -2Q-2 -9 -2 -2Z M-16 2Q-2 9 -2 2Z', '#F4F0C8', contour(tones.earth, 1.4)) +
  place(arrow(tones.earth, tones.paper), { x: 6, scale: 0.52 });

/** Arrows beyond number, from the left, like insects. */
const swarm: Film = (time) =>
  many(30, (i, random) => {
    // Each insect has its own start, from -0.15 to 0.25, and its own end, from 0.55 to 0.95, if
    // the random numbers run from 0 to 1. Those with a start below 0 are already on their way in
    // the first drawing, and all have crossed before the clip ends. The start always lies at least
    // 0.3 before the end, so `part` never divides by 0. The order of the calls to `random`
    // matters: swapping them gives every insect other numbers.
    const own = part(time, random() * 0.4 - 0.15, 0.55 + random() * 0.4);
    // Steps of 0.618, taken modulo 1, spread the rows over the height of 118 without visible
    // bands. The turn runs 1.5 ahead of the bobbing, about a quarter of a wave, so the nose dips
    // while the insect sinks and lifts while it rises. The opacity is full from an eighth of the
    // way and falls over the last fifth; at both ends it is 0, and `show` then drops the insect
    // altogether.
    return show(locust, {
      x: -170 + 320 * own,
      y: -118 + ((i * 0.618) % 1) * 118 + Math.sin(own * 9 + i) * 7,
      turn: Math.sin(own * 9 + i + 1.5) * 9,
      scale: 0.85 + random() * 0.4,
      opacity: Math.min(1, own * 8, (1 - own) * 5),
    });
  });

/**
 * Clear at both ends and at full strength from 0.2 to 0.8 of the width, so that a band runs out
 * softly at the sides instead of being cut off.
 */
const faded = (colour: string, strength: number): string =>
  sideward([colour, 0, 0], [colour, 0.2, strength], [colour, 0.8, strength], [colour, 1, 0]);

/**
 * One band of light across the sky, with sparks that drift along it.
 */
const starRiver: Film = (time) => {
  // A single curve shared by the three strokes, so they bend together; `y` moves the whole of it
  // up or down.
  const flow = (y: number): string =>
    d`M-150 ${-150 + y}C-90 ${-196 + y} -30 ${-120 + y} 30 ${-156 + y}S120 ${-186 + y} 150 ${-150 + y}`;
  // From the widest and darkest stroke to the narrowest and brightest, since later ones cover
  // earlier ones; the white one sits 3 higher, as a highlight. The sparks start 17 apart and drift
  // 60 to the right during the clip. Past 145 the remainder by 290 brings them back in at -145,
  // where the band is nearly clear. Every third one is gold. The whole starts at half strength, is
  // full at 0.125 and fades from 0.75.
  return show(
    stroke(flow(0), faded(tones.night.main, 0.85), 44) +
      stroke(flow(0), faded(moon.main, 0.65), 27) +
      stroke(flow(-3), faded('#FFFFFF', 0.8), 8) +
      many(18, (i, random) =>
        place(glint(i % 3 ? moon : gold), {
          x: ((i * 17 + time * 60) % 290) - 145,
          y: -158 + (random() - 0.5) * 40,
          scale: 0.4 + random() * 0.5,
        }),
      ),
    { opacity: Math.min(1, 0.5 + time * 4) * (1 - part(time, 0.75, 1)) },
  );
};

/**
 * The last three pieces of the path are bare lines with no area to fill, so the legs show only
 * through the contour. Only the main and light tones are changed to brown; the contour keeps the
 * dark tone of `shadow`.
 */
const crow = solid(
  'M-10 4C-16 -6 -8 -14 0 -14L6 -20L10 -13L16 -10L9 -8C12 2 4 8 -2 8L-14 14ZM-4 8V18M1 8V18M6 6V16',
  { ...shadow, main: '#4A2A20', light: '#6A3A2A' },
  1.8,
);

/**
 * Keyed by the skill's name. Where a film sets something off, its `when` follows that of the
 * arrow: in 连珠箭 the three arrows start at 0, 0.14 and 0.28, at heights -84, -60 and -36, and each
 * impact begins 0.12 after its own arrow at the same height. In 双飞燕 `side` mirrors the paths of
 * the two swallows, which part to -110 and -10 and meet again at -62, near the impact. Change a
 * start or a place in one film and those that answer it must change too.
 */
export const archer: Record<string, Film[]> = {
  穿云箭: [
    flying(
      (time) =>
        trail({ ...white, main: ice.main }, 150, 24) +
        [-34, -82, -122]
          .map((x, i) =>
            place(
              ellipse(0, 0, 9, 30 - i * 6, 'none', contour(ice, 8)) +
                ellipse(0, 0, 9, 30 - i * 6, 'none', { stroke: '#FFFFFF', 'stroke-width': 4.6 }),
              { x: x - time * 16, scale: 1 + time * 0.25 },
            ),
          )
          .join('') +
        place(cloud({ ...ice, main: '#E4F2F8', light: '#FFFFFF' }), { x: -104 - time * 20, y: 38, scale: 0.42 }) +
        place(cloud({ ...ice, main: '#E4F2F8', light: '#FFFFFF' }), { x: -76 - time * 20, y: -30, scale: 0.36 }) +
        longArrow(ice),
    ),
  ],
  连珠箭: [
    ...[0, 0.14, 0.28].flatMap((start, i) => [
      hit(trail(gold, 90, 10) + arrow(gold), { when: [start, 1], x: 8 - i * 4, y: -84 + i * 24, turn: 3 }),
      impact(gold, { when: [start + 0.12, start + 0.5], x: 12, y: -84 + i * 24 }, 0.62),
    ]),
  ],
  追魂矢: [
    flying((time) => {
      // Swings between -12 and 12, nearly twice during the clip.
      const sway = Math.sin(time * 12) * 12;
      // Only the points towards the tail take up the sway, so the front keeps its shape while the
      // end waves. The body is drawn over the arrow and hides its middle, leaving the head to
      // stick out in front; the dark shapes of the face come after the body, which would otherwise
      // cover them. This tip is at 62 rather than 44, so under `flying` it also pushes forward,
      // from 53 to 62.
      return (
        trail(violet, 150, 34) +
        place(arrow(violet, violet), { x: 62, scale: 1.25 }) +
        solid(
          d`M0 -32C34 -32 38 20 10 30C-20 38 -50 ${14 + sway} -108 ${sway}C-64 ${-8 + sway} -46 -30 0 -32Z`,
          { ...violet, main: '#A97CE8', light: '#F3E8FF' },
          2.4,
        ) +
        path('M-14 -16L2 -9L-12 -2ZM24 -16L10 -9L22 -2Z', violet.dark) +
        ellipse(6, 13, 9, 8, violet.dark) +
        stroke('M-34 -12Q-56 -2 -76 0M-30 14Q-48 10 -64 8', '#FFFFFF', 2.6, 0.8)
      );
    }),
  ],
  流星箭: [
    flying(
      (time) =>
        glow(46, flameInk, 0.9) +
        [-20, 18, -2]
          .map((y, i) =>
            place(
              place(flame(i === 2 ? flameInk : blood), {
                turn: -90,
                scale: [0.95, 1.7 + 0.4 * Math.sin(time * 20 + i * 2)],
              }),
              { x: 26 - Math.abs(y), y },
            ),
          )
          .join('') +
        many(5, (i, random) =>
          circle(-60 - ((i * 31 + time * 60) % 70), (random() - 0.5) * 50, 3.4, '#FFE08A', contour(flameInk, 1.8)),
        ) +
        longArrow(gold, blood),
    ),
  ],
  淬毒箭: [
    hit(trail(venom, 100, 12) + place(arrow(venom, venom), { scale: 1.15 }), { turn: 10 }),
    (time) => {
      // 0 until the arrow has struck, 1 from time 0.5. Most of the rise comes early: halfway, at
      // 0.31, it is already about 0.82.
      const up = quick(part(time, 0.12, 0.5));
      // Rises by 8 while it appears, then fades from 0.75. The head is drawn after the cord and
      // covers its end at (16, -88), so the two look joined.
      return show(
        cord('M-62 -64C-52 -88 -42 -50 -30 -74S-14 -48 -4 -74Q2 -92 16 -88', venom, 8) +
          solid('M8 -100C20 -104 36 -96 40 -86L26 -84L38 -78C28 -72 12 -76 8 -84Z', venom, 2.2) +
          circle(20, -94, 2.2, blood.main) +
          stroke('M38 -82L50 -80L56 -84M50 -80L55 -75', blood.main, 2),
        { opacity: up * (1 - part(time, 0.75, 1)), y: 8 * (1 - up) },
      );
    },
    scatter(drop(venom), { when: [0.15, 1], count: 8, reach: 60, fall: 60 }),
    billows(venom, { when: [0.25, 1], count: 6, wide: 80, high: 34, y: -26, size: 12, opacity: 0.65 }),
  ],
  回旋羽: [
    (time) =>
      glow(60, jade, 0.7) +
      path(
        'M-116 34C-76 76 24 66 36 12C42 -34 -12 -52 -40 -26C-12 -38 26 -24 22 10C14 50 -62 58 -116 34Z',
        jade.main,
        contour(jade, 2),
      ) +
      place(feather(tones.snow), { x: 2, turn: 60 + time * 700, scale: 1.7 }) +
      stroke('M-46 -30A52 52 0 0 1 46 -26M48 30A52 52 0 0 1 -44 32', '#FFFFFF', 4, 0.9),
  ],
  箭雨: [
    shower(down(arrow()), { count: 24, wide: 260, high: 170, lean: 14, deep: 54, scale: 0.85 }),
    dust(tones.sand, { when: [0.25, 1], wide: 250 }),
  ],
  缚足箭: [
    hit(arrow(green, green), { x: 4, y: -14, turn: 34 }),
    coil(tones.wood, {
      when: [0.1, 1],
      turns: 3,
      r: 36,
      from: -2,
      to: 48,
      width: 6.5,
      bud: place(leaf(), { scale: 0.62 }),
    }),
    cordTo(),
  ],
  寒霜箭: [
    hit(trail({ ...ice, light: '#FFFFFF' }, 120, 14) + place(arrow(ice, ice), { scale: 1.1 }), {}),
    appear(place(snowflake, { scale: 3.6 }), { when: [0.12, 1], x: 8, y: -60, turn: [0, 30], scale: [0.3, 1.1, 1, 1] }),
    sprouting(crystal(), { when: [0.2, 1], count: 5, wide: 90, scale: 0.55 }),
    scatter(place(snowflake, { scale: 0.9 }), { when: [0.2, 1], count: 8, reach: 84, fall: 30 }),
  ],
  双飞燕: [
    ...[-1, 1].flatMap((side): Film[] => [
      (time) =>
        show(
          path(
            d`M-92 ${-60 + side * 6}Q-10 ${-60 + side * 92} 66 -60Q-10 ${-60 + side * 74} -92 ${-60 + side * 6}Z`,
            white.main,
            contour(steel, 1.8),
          ),
          { opacity: 0.85 * (1 - part(time, 0.5, 0.95)), scale: 1 },
        ),
      move(swallow(side < 0 ? tones.night : { ...tones.night, main: '#3E7C9C' }), {
        x: [-80, -16, 44, 70],
        y: [-60 + side * 10, -60 + side * 50, -60 + side * 34, -62],
        turn: [side * 40, 0, side * -34, side * -50],
        scale: 0.92,
      }),
    ]),
    impact(steel, { when: [0.5, 1], x: 62 }, 0.9),
  ],
  惊弦: [
    flash(gold, 84, { x: 10, y: -62 }),
    move((time) => bow(tones.wood, time < 0.12 ? 30 : 9 * Math.sin(time * 50) * (1 - time)), {
      x: -52,
      y: -62,
      scale: 1.15,
    }),
    ...[0, 0.1, 0.2, 0.3].map(
      (start): Film =>
        move((time) => cord('M0 -40Q26 0 0 40', gold, 5 * (1.3 - time)), {
          when: [0.04 + start, 0.6 + start],
          x: [-34, 12, 60],
          y: -62,
          scale: [0.5, 1.1, 1.6],
        }),
    ),
  ],
  贯日: [
    flying(
      (time) =>
        trail({ ...gold, light: '#FFFFFF' }, 150, 26) +
        place(place(sun(), { turn: time * 90 }), { x: -40, scale: [0.8, 1.3] }) +
        stroke('M-140 0H40', '#FFFFFF', 6, 0.9) +
        longArrow(gold, tones.snow),
    ),
  ],
  落雁式: [
    trailing(move(goose, { y: [-230, -164, -146, -112], x: [-24, -6, 0, 6], turn: [-14, 4, 18, 34], scale: 0.95 })),
    hit(trail(steel, 100, 10) + arrow(blood), { when: [0.05, 0.9], x: 2, y: -172, turn: -38 }),
    scatter(place(feather(moon), { scale: 0.42 }), {
      when: [0.2, 1],
      y: -170,
      count: 9,
      reach: 84,
      fall: 80,
      spin: 120,
    }),
  ],
  百步穿杨: [
    move(willowBranch(), { x: 36, y: -74, scale: 1.1, turn: [-6, 8, 2, -3] }),
    move(willowBranch(), { x: 60, y: -96, scale: 0.8, turn: [8, -4, 2, 0] }),
    flash(green, 60, { x: 6, y: -62 }, 1),
    move(place(willowLeaf({ ...green, main: '#9ADC50' }), { turn: 14, scale: 2.6 }), {
      x: [0, 6, 8, 10],
      y: -62,
      turn: [0, 10, 4, 8],
    }),
    hit(trail(green, 130, 14) + place(arrow(steel, green), { scale: 1.1 }), { x: 44, y: -62 }),
    scatter(willowLeaf(), { when: [0.2, 1], reach: 92, fall: 40, spin: 120, scale: 0.75 }),
  ],
  飞蝗阵: [dust(tones.sand, { wide: 270 }), swarm],
  碎星矢: [
    flash(venom, 110, { when: [0.1, 1], y: -66 }),
    hit(arrow(gold), { when: [0, 0.24], x: 0, y: -66 }),
    billows(venom, { when: [0.2, 1], count: 11, wide: 250, high: 60, y: -24, size: 17, opacity: 0.6 }),
    appear(star(venom), { when: [0.12, 0.7], y: -66, scale: [1, 4.6, 4.2, 3], turn: [0, 30], opacity: [1, 1, 0.7, 0] }),
    scatter(star(), { when: [0.15, 1], count: 12, reach: 136, y: -66, flat: 0.65, spin: 160 }),
    scatter(circle(0, 0, 3.4, venom.light, contour(venom, 1.8)), {
      when: [0.15, 1],
      count: 26,
      reach: 146,
      y: -62,
      flat: 0.7,
      fall: 50,
    }),
  ],
  青鸾引: [
    flash(jade, 80),
    move(phoenix(), { x: [-64, 6, 26, 44], y: [-40, -72, -82, -96], turn: [10, -6, -10, -16], scale: 1 }),
    ...[0.15, 0.35].map((start) => wavering(jade, 58, { when: [start, start + 0.6], x: 30, y: -90 })),
  ],
  破甲锥: [
    move(place(shield(), { scale: [0.8, 1] }), { x: [14, 14, 20, 26], y: -60, turn: [0, 2, 6, 10], scale: 1.15 }),
    hit(
      trail(white, 130, 16) +
        place(
          solid('M-40 -15L0 0L-40 15L-32 0Z', steel, 2.2) +
            path('M-38 -12L0 0L-32 0Z', '#FFFFFF') +
            path('M-80 -3.4H-34V3.4H-80Z', tones.wood.main, contour(tones.wood, 2)),
          {},
        ),
      { x: 44 },
    ),
    (time) =>
      show(
        stroke(
          'M14 -62L-2 -86M14 -62L36 -92M14 -62L44 -50M14 -62L28 -26M14 -62L-8 -34M-2 -86L-10 -88M28 -26L22 -14',
          tones.iron.dark,
          4,
        ),
        { opacity: part(time, 0.1, 0.2) * (1 - part(time, 0.7, 1)) },
      ),
    impact(gold, { when: [0.12, 0.6], x: 14, y: -62 }, 0.9),
    scatter(solid('M-6 5L-4 -7L7 -2L4 7Z', tones.iron, 1.8), {
      when: [0.18, 1],
      x: 14,
      reach: 84,
      fall: 50,
      count: 9,
      spin: 240,
    }),
  ],
  噬血羽: [
    flash(blood, 76),
    hit(
      trail(blood, 130, 16) +
        place(
          solid('M-17 -7L0 0L-17 7L-13 0Z', steel, 1.9) +
            path('M-50 -2H-14V2H-50Z', tones.wood.main, contour(tones.wood, 1.8)),
          { scale: 1.2 },
        ) +
        [-1, 1]
          .map((side) => place(place(feather(blood), { turn: -62, scale: 1.15 }), { x: -76, scale: [1, side] }))
          .join(''),
      { x: 18, y: -62 },
    ),
    (time) =>
      many(9, (i) => {
        // Drops leave one after another, 0.05 apart, and each takes 0.48: the first flies from
        // 0.12 to 0.6, the ninth from 0.52 to 1, just in time for the end.
        const own = part(time, 0.12 + i * 0.05, 0.6 + i * 0.05);
        // They run from the wound at x 18 back to x -92, where the glow in the next film gathers
        // them. Odd ones arc up to -112, even ones sag to -22, and the sine brings both back to
        // -60 at the end. Drops that haven't left or have arrived get an opacity of 0, so `show`
        // leaves them out and none pile up at either end.
        return show(drop(blood), {
          ...{ x: 18 - own * 110, y: -60 - Math.sin(own * Math.PI) * (i % 2 ? 52 : -38), turn: 80 },
          ...{ scale: 1.15 - own * 0.4, opacity: own && own < 1 ? 1 : 0 },
        });
      }),
    move(glow(32, rose, 0.9), { when: [0.3, 1], x: -92, y: -60, scale: [0.3, 1, 1.3] }),
  ],
  星落长河: [
    starRiver,
    shower(fallingStar(), { when: [0.05, 1], count: 18, wide: 270, high: 150, lean: 12 }),
    ripple(moon, 130, { when: [0.3, 1] }),
  ],
  无影箭: [
    ...[
      [0, -88, 12],
      [0.1, -58, 0],
      [0.2, -32, -12],
    ].flatMap(([start, y, turn]) => [
      hit(shade, { when: [start, 0.7 + start], y, turn, x: 20 }),
      move(path('M-5 -13Q4 0 -5 13Q13 0 -5 -13Z', shadow.dark, { opacity: 0.8 }), {
        when: [start + 0.12, 0.8 + start],
        x: 14,
        y,
        scale: [0.6, 1.3, 1.2],
      }),
    ]),
    wavering(shadow, 74, { when: [0.15, 0.85] }),
    wavering(shadow, 74, { when: [0.35, 1] }),
  ],
  逐月: [
    appear(crescent(), { x: 34, y: [-90, -98, -102, -108], scale: [0.8, 1.55, 1.5, 1.5, 1.5] }),
    move(trail({ ...moon, light: '#FFFFFF' }, 150, 18) + place(arrow(gold, moon), { scale: 1.05 }), {
      x: [-70, 14, 34, 46],
      y: [-14, -74, -92, -104],
      turn: [-42, -38, -34, -34],
    }),
    scatter(glint(moon), { when: [0.2, 1], x: 30, y: -96, reach: 70, count: 8 }),
  ],
  千羽归林: [
    ...[-100, 98, -36, 44].map((x, i) =>
      move((time) => tree(i % 2 ? green : { ...green, main: '#5CA850' }, quick(part(time, -0.1, 0.3))), {
        x,
        y: i * 5 - 12,
        scale: 0.66,
        height: [0.7, 1, 1, 1],
      }),
    ),
    shower(place(feather(tones.snow), { turn: 180, scale: 0.95 }), {
      count: 22,
      wide: 270,
      high: 150,
      lean: 22,
      deep: 60,
    }),
  ],
  射落九天: [
    flash(gold, 120, { y: -96 }),
    (time) =>
      place(place(sun(flameInk), { turn: time * 40, scale: 1.7 }) + place(crow, { scale: 1.5 }), {
        y: -150 + 96 * time ** 1.6,
        x: time * 14,
      }),
    hit(trail(white, 150, 14) + place(arrow(gold), { scale: 1.2 }), { x: 10, y: -118, turn: -38 }),
    fire(flameInk, { when: [0.4, 1], count: 9, wide: 240, scale: 0.7 }),
    scatter(glint(gold), { when: [0.4, 1], reach: 140, y: -90, count: 10 }),
  ],
};
/**
 * Has to be a hoisted function: `archer` calls it while the module loads, before this point is
 * reached.
 */
function cordTo(): Film {
  // Ends at (-52, -52), where the tail of the arrow in 缚足箭 comes to rest: its notch, 71 behind a
  // tip at (4, -14) and turned by 34, lies near (-55, -54). If that arrow moves or turns, this
  // path must be redrawn. The cord is whole until 0.4 and gone by 0.8, while the coil stays.
  return (time) =>
    show(cord('M-110 -92C-84 -60 -74 -72 -52 -52', tones.wood, 4.4), { opacity: 1 - part(time, 0.4, 0.8) });
}
