/*
 * Composes spell animations from the shared shapes and movements, as a table from a spell's name
 * to its list of films. Pictures that stay the same, such as the raindrop or the meteor, are
 * strings built once at load; those that change within themselves, such as the quicksand or the
 * tide, are functions that work out their markup from the time. The films of a spell know nothing
 * of each other and are tied together only by their when windows and positions. In 离火诀 the falling
 * flame has the window 0 to 0.2 and the fire starts at 0.12, so the fire catches before the flame
 * is gone.
 */
import { contour, glow, type Ink, inks, many, part, quick, show } from '#tools/figures/clips/paint';
import { palm, vase } from '#tools/figures/clips/skills/arms';
import { skull } from '#tools/figures/clips/skills/beings';
import { bolt, cord, flash, gust, impact, ripple, shaft } from '#tools/figures/clips/skills/lights';
import { appear, type Film, gather, move, rising, scatter, shower, trailing } from '#tools/figures/clips/skills/motion';
import { blossom, coil, leaf, petal, sprout, thorn, tree, willowBranch } from '#tools/figures/clips/skills/plants';
import { solid, tones } from '#tools/figures/clips/skills/solid';
import {
  billows,
  boulder,
  breaker,
  clouds,
  crescent,
  crystal,
  drop,
  dust,
  fire,
  flame,
  fullMoon,
  glint,
  pool,
  snowflake,
  splash,
  spread,
  sprouting,
  star,
  sun,
} from '#tools/figures/clips/skills/weather';
import { circle, d, downward, ellipse, path, place, stroke } from '#tools/pictures/drawing/svg';

/**
 * Fire and leaf are renamed because the imports already use these names for drawing functions. The
 * inks are shared, so variants below are made by spreading them into a new object and not by
 * changing them.
 */
const { gold, fire: flameInk, blood, water, ice, jade, leaf: green, venom, violet, indigo } = inks;

/** Life that rises: a leaf or a spark of light. */
const life = (index: number): string =>
  index % 2 ? leaf({ ...green, light: '#FFFFFF' }) : glow(15, jade, 0.9) + glint({ ...jade, light: '#FFFFFF' });
/**
 * This and the next two are plain strings that the falling, rising and scattering films repeat.
 * The drop has its thin end up and its round end near (0, 0), in line with its fall.
 */
const raindrop = path('M-1.4 -16Q0 -20 1.4 -16L2.4 0Q0 4 -2.4 0Z', jade.light, contour(jade, 1.5));
const ember = path('M0 -8L4 0L0 8L-4 0Z', '#FFE08A', contour(flameInk, 1.8));
const flake = place(snowflake, { scale: 0.9 });

/**
 * The blade bulges to the right, the way 风刃 moves it, so its curved edge leads. It is centred on
 * (0, 0), which lets one drawing serve for all three tilts there.
 */
const windBlade =
  solid('M-22 -44C8 -32 20 -12 20 0C20 12 8 32 -22 44C0 22 6 10 6 0C6 -10 0 -22 -22 -44Z', {
    ...jade,
    light: '#FFFFFF',
  }) + path('M-6 -30C10 -18 14 -8 14 0C14 8 10 18 -6 30C6 16 9 8 9 0C9 -8 6 -16 -6 -30Z', '#FFFFFF');

/** A circle of signs on the ground, from which herbs grow. */
const healingCircle: Film = (time) => {
  // Draws the same ring twice: first a contour 2.4 wider than asked, then the light line, which
  // leaves 1.2 of dark on either side. The ratio of 0.34 makes the circle look as if it lay on the
  // ground.
  const oval = (r: number, ink: Ink, width: number): string =>
    ellipse(0, 0, r, r * 0.34, 'none', contour(ink, width + 2.4)) +
    ellipse(0, 0, r, r * 0.34, 'none', { stroke: ink.light, 'stroke-width': width });
  const signs = Array.from({ length: 8 }, (_, i) => {
    // The eight signs stand 45 degrees apart and move on by 1.2 / 8 of a turn, which is 54
    // degrees, as time goes from 0 to 1.
    const angle = ((i + time * 1.2) / 8) * 2 * Math.PI;
    // The path of 88 by 30 runs between the rings of 70 and 106. Only the position follows the
    // angle, so the signs stay upright while they circle.
    return place(path('M-7 -3H7M-7 3H-1M1 3H7', 'none', { stroke: '#FFFFFF', 'stroke-width': 2.4 }), {
      x: Math.cos(angle) * 88,
      y: Math.sin(angle) * 30,
    });
  });
  return (
    ellipse(0, 0, 108, 37, green.main, { opacity: 0.45 }) + oval(106, green, 3) + oval(70, green, 2.2) + signs.join('')
  );
};

/** Sand that turns down into a hole. */
const quicksand: Film = (time) => {
  // Six pairs of arcs shrink towards the middle, evenly staggered. The remainder sends an arc back
  // to the rim when it has reached the centre: the last one starts at 5/6 with a radius of about
  // 21 and jumps back to 128 shortly after time 0.2.
  const turning = many(6, (i) => {
    const own = (i / 6 + time * 0.8) % 1;
    const r = 128 * (1 - own);
    // An arc has 12 points 0.19 radians apart, about 120 degrees in all, and loses 17.6 of its
    // radius on the way, which bends it into a spiral.
    const arc = (start: number): string => {
      const points = Array.from({ length: 12 }, (_, j) => {
        // Time turns the whole arc by 5 radians, and adding the index keeps the six from lining
        // up. Near the centre the radius can fall below zero at the end of an arc, by less than
        // 17.6; this stretch lies where the hole is painted later.
        const angle = start + j * 0.19 + time * 5 + i;
        return d`${Math.cos(angle) * (r - j * 1.6)} ${Math.sin(angle) * (r - j * 1.6) * 0.32}`;
      });
      return `M${points.join('L')}`;
    };
    // Two arcs half a turn apart, each with a light one set 0.3 radians further round, which reads
    // as a ridge with its shadow.
    return (
      stroke(arc(0) + arc(Math.PI), tones.sand.dark, 3.4, 0.55) +
      stroke(arc(0.3) + arc(Math.PI + 0.3), tones.sand.light, 3, 0.9)
    );
  });
  // The order matters: the sand first, the arcs on it, and the hole last, so that the arcs seem to
  // vanish into it.
  return (
    ellipse(0, 0, 138, 45, tones.sand.main, contour(tones.sand, 2.6)) +
    turning +
    ellipse(0, 5, 34, 11, tones.sand.dark, { opacity: 0.85 }) +
    ellipse(0, 8, 22, 6, '#3A2A1A')
  );
};

/**
 * Listed in the order in which they light up, the target last. The function nineStars has the 9
 * and the index 8 written out, so a longer or shorter list needs both changed.
 */
const NINE: [x: number, y: number][] = [
  [-96, -176],
  [-72, -186],
  [-50, -170],
  [-62, -146],
  [-36, -138],
  [-16, -150],
  [2, -128],
  [-12, -104],
  [0, -70],
];
/** Nine stars light up one after another; the line between them ends in the target. */
const nineStars: Film = (time) => {
  // Rounding up shows a star as soon as its share begins. The window opens before 0, so some stars
  // are lit in the first frame: with an even rise, 0.12 / 0.52 of 9 is 2.08, which makes three.
  // With none lit the path would be a bare M without a point.
  const lit = Math.ceil(9 * part(time, -0.12, 0.4));
  const line = `M${NINE.slice(0, lit)
    .map(([x, y]) => `${x} ${y}`)
    .join('L')}`;
  // The same line goes down twice, wide and faint and then thin and white, and the stars cover its
  // corners. The last star is drawn at 1.7 to mark the target.
  return (
    stroke(line, gold.main, 7, 0.5) +
    stroke(line, '#FFFFFF', 2.6) +
    NINE.slice(0, lit)
      .map(([x, y], i) => place(glow(15, gold, 0.9) + star(), { x, y, scale: i === 8 ? 1.7 : 0.95, turn: time * 60 }))
      .join('')
  );
};

/**
 * The inner place puts a flame at the top of the rim and tips it back by 38 degrees; the outer one
 * carries it round in steps of 36. The tilt is against the spin, so the flames trail behind the
 * turning wheel.
 */
const wheel: Film = (time) => {
  // In degrees, clockwise: a little more than one full turn as time goes from 0 to 1.
  const spin = time * 400;
  return (
    glow(74, flameInk, 0.85) +
    place(
      Array.from({ length: 10 }, (_, i) =>
        place(place(flame(), { y: -34, turn: -38, scale: 0.62 }), { turn: i * 36 }),
      ).join('') +
        circle(0, 0, 35, 'none', contour(blood, 13)) +
        circle(0, 0, 35, 'none', { stroke: '#FFD46A', 'stroke-width': 7 }) +
        [0, 60, 120]
          .map((turn) => place(stroke('M0 -32V32', blood.dark, 7) + stroke('M0 -32V32', '#FFB04A', 3.4), { turn }))
          .join('') +
        circle(0, 0, 9, '#FFF3B8', contour(blood, 2.2)),
      { turn: spin },
    )
  );
};

/** A rock on fire that falls from the upper left, its head at (0, 0). */
const meteor =
  place(
    path(
      'M-20 4C-24 -50 -10 -100 4 -150C10 -100 26 -50 20 4Z',
      downward([flameInk.main, 0, 0], [flameInk.main, 0.5, 0.8], ['#FFE08A', 1, 1]),
    ) +
      solid(
        'M-24 0C-30 -24 -24 -40 -20 -62C-14 -48 -10 -50 -6 -66C0 -48 6 -50 10 -72C16 -50 28 -26 24 0Z',
        flameInk,
        2.2,
      ) +
      place(boulder(tones.stone), { scale: 1.9, turn: 20 }),
    { turn: -28 },
  ) + glow(30, { ...gold, main: '#FFF3B8' }, 0.6);

/**
 * Just the two inner ovals are passed as content and clipped to the water. The bolts are added
 * after the pool, since clipping would cut off whatever rises above its edge.
 */
const lightningPool: Film = (time) =>
  pool(
    indigo,
    250,
    ellipse(0, 0, 96, 28, water.main, { opacity: 0.8 }) + ellipse(0, 0, 52, 14, water.light, { opacity: 0.9 }),
  ) +
  many(7, (i, random) => {
    // Rounding down holds a bolt still for a tenth of the time and then lets it jump, so the
    // lightning flickers and does not glide. At time 0.35 the step is 3, which gives 5.1 plus the
    // index.
    const shift = Math.floor(time * 10) * 1.7 + i;
    // The feet lie 34 apart, from -102 to 102, and stray by at most 8, which keeps them inside the
    // pool's half width of 125.
    const x = (i - 3) * 34 + Math.sin(shift * 3) * 8;
    const high = 46 + random() * 70 * Math.abs(Math.sin(shift));
    // The three relative strokes climb 35, 10 and 55 per cent of the height, which add up to the
    // whole. Changing one share means adjusting another.
    const data = d`M${x} ${6 + (i % 2) * 10}l${6} ${-high * 0.35}l${-11} ${-high * 0.1}l${9} ${-high * 0.55}`;
    return stroke(data, water.main, 8, 0.45) + stroke(data, '#FFFFFF', 3);
  });

/** The sky bursts open, and fire hangs out of the rift, longest in its middle. */
const burningSky: Film = (time) => {
  // The window begins before 0, so the rift is already partly open in the first frame. Both the
  // glow and the flames grow with this value.
  const swell = quick(part(time, -0.1, 0.3));
  return (
    place(glow(100, flameInk, 0.8), { y: -150, scale: [1.5 * swell, 0.9 * swell] }) +
    many(7, (i, random) => {
      // Runs from -1 to 1 for exactly seven flames; the 3 has to follow if their number changes.
      const side = (i - 3) / 3;
      const long = (1.9 - 1.3 * Math.abs(side) + 0.4 * random()) * swell;
      // A negative height turns the flame upside down, so it hangs from its foot near -186. Fully
      // open, the middle one is stretched by at least 1.9 before the flicker, the outermost by at
      // least 0.6.
      return place(flame(i % 2 ? flameInk : blood), {
        x: side * 96,
        y: -186 + 10 * side * side,
        turn: -side * 22,
        scale: [1.5 - 0.5 * Math.abs(side), -long * (1 + 0.1 * Math.sin(time * 22 + i * 2))],
      });
    })
  );
};

const tide: Film = (time) => {
  // The front wave travels from -96 to 54 as quick goes from 0 to 1. The back wave and the foam
  // are placed relative to it and so keep their distance.
  const x = -96 + 150 * quick(time);
  // The wave starts at about 0.59 of its height, is highest near time 0.35 and has sunk to nothing
  // at about 0.94. The limit of 1 holds it there; beyond it the sine would turn negative and flip
  // the breaker upside down.
  const up = Math.sin(Math.PI * Math.min(1, 0.2 + time * 0.85));
  // The darker wave is drawn first and 74 further back, so the front one overlaps it, and the foam
  // covers the foot of both.
  return (
    place(breaker({ ...water, main: '#2F86C4' }), { x: x - 74, y: 0, scale: [1.15, 1.1 * up] }) +
    place(breaker(water), { x, y: 8, scale: [1.3, 1.28 * up] }) +
    path(d`M${x - 150} 4Q${x - 40} 22 ${x + 98} 8Q${x + 20} 34 ${x - 150} 24Z`, '#FFFFFF', {
      ...contour(water, 1.8),
      opacity: 0.9,
    })
  );
};

/**
 * Bare films such as nineStars and tide go through move with empty options and take its defaults.
 * In 陨星术 the flash, impact and fire start between 0.15 and 0.2, inside the meteor's window of 0 to
 * 0.72, so shifting one window breaks the hit. In 九天雷动 the columns come from i * 5 % 9, which
 * gives 0, 5, 1, 6, 2, 7, 3, 8, 4: nine different places from -120 to 120, with no two neighbours
 * struck in a row. That holds because 5 and 9 share no factor.
 */
export const wizard: Record<string, Film[]> = {
  凝光诀: [
    gather(glint(gold), { count: 14, reach: 92, when: [-0.2, 0.3], scale: 0.9 }),
    flash(gold, 84, { when: [0.1, 1] }, 1),
    impact(gold, { when: [0.18, 0.85] }, 1.35),
  ],
  春霖术: [
    clouds({ ...tones.snow, main: '#BFE6DC', dark: jade.dark }, { count: 3, wide: 170, y: -150, scale: 0.95 }),
    shower(raindrop, { count: 34, wide: 220, high: 140, lean: 8 }),
    shower(raindrop, { count: 22, wide: 190, high: 130, lean: 8, when: [0.3, 1] }),
    sprouting(sprout(), { when: [0.3, 1], count: 7, wide: 200, scale: 0.75, lean: 6 }),
    rising(life, { when: [0.3, 1], count: 6, wide: 170, high: 90 }),
  ],
  离火诀: [
    move(place(flame(), { turn: 180, y: -20, scale: 0.8 }), { when: [0, 0.2], x: [-24, 0], y: [-130, -20] }),
    spread(ellipse(0, 0, 78, 20, '#5A2A18', { opacity: 0.55 }), [0.15, 1]),
    fire(flameInk, { when: [0.12, 1], count: 7, wide: 120, scale: 1.35 }),
    rising(ember, { when: [0.25, 1], count: 10, high: 130, wide: 120 }),
  ],
  寒冰刺: [
    ripple(ice, 80),
    sprouting(crystal(), { count: 7, wide: 112, scale: 1.3, lean: 34 }),
    scatter(flake, { when: [0.25, 1], reach: 84, count: 8 }),
    dust(tones.snow, { when: [0.1, 1], wide: 130 }),
  ],
  缚地藤: [
    spread(ellipse(0, 0, 62, 17, tones.earth.dark, { opacity: 0.5 })),
    coil(green, { turns: 4, r: 40, from: -4, to: 104, width: 7, bud: thorn }),
    coil(
      { ...green, main: '#4E9A4A' },
      { turns: 3, r: 47, from: -8, to: 74, width: 5.5, bud: place(leaf(), { scale: 0.62 }) },
    ),
    sprouting(sprout(), { when: [0.1, 1], count: 4, wide: 116, scale: 0.7 }),
  ],
  掌心雷: [
    move(palm({ ...water, main: '#BFE8FF', light: '#FFFFFF' }), {
      x: [-86, -30, -22, -22],
      y: -62,
      turn: 8,
      scale: [0.7, 1.25, 1.25, 1.3],
      opacity: [1, 1, 0.8, 0],
    }),
    flash(water, 70, { when: [0.12, 0.9], x: -6, y: -62 }),
    ...[
      [64, -50],
      [76, 8],
      [48, 52],
      [20, -78],
      [10, 70],
    ].map((from, i) =>
      bolt(water, { when: [0.16 + i * 0.03, 0.85], x: -12, y: -62, from: from as [number, number], wide: 6, jag: 16 }),
    ),
  ],
  风刃: [
    gust(jade, { count: 4, wide: 190, high: 100 }),
    ...[
      [0, -96, -14, 0.8],
      [0.1, -62, 3, 1.1],
      [0.2, -28, 16, 0.85],
    ].map(([start, y, turn, scale]) =>
      trailing(
        move(windBlade, { when: [start, start + 0.66], x: [-84, 0, 40, 74], y, turn, scale, opacity: [1, 1, 0.8, 0] }),
      ),
    ),
  ],
  回春阵: [
    spread(healingCircle),
    sprouting((i) => (i % 2 ? sprout() : place(blossom(), { y: -12 }) + cord('M0 0V-8', green, 2)), {
      when: [0.15, 1],
      count: 9,
      wide: 180,
      scale: 0.95,
      lean: 10,
    }),
    rising(life, { when: [0.25, 1], count: 8, wide: 170, high: 120 }),
  ],
  流沙陷: [
    spread(quicksand),
    scatter(boulder(tones.sand), { when: [0.1, 1], count: 8, reach: 130, flat: 0.3, y: 0, scale: 0.55 }),
    dust(tones.sand, { when: [0.1, 1], wide: 270 }),
  ],
  冰封千里: [
    spread(
      ellipse(0, 0, 150, 44, ice.light, { ...contour(ice, 2.4), 'fill-opacity': 0.75 }) +
        stroke(
          'M-120 0L-60 -12L-20 8L40 -8L118 6M-60 -12L-40 -34M-20 8L-34 34M40 -8L70 -32M40 -8L56 30',
          '#FFFFFF',
          2.4,
        ),
    ),
    gust(ice, { count: 5, wide: 290, high: 90, y: -60 }),
    sprouting(crystal(), { count: 9, wide: 250, scale: 0.68, lean: 16, when: [0.1, 1] }),
    shower(flake, { count: 16, wide: 270, high: 140, lean: 20, spin: 90 }),
  ],
  甘露咒: [
    move(vase({ ...tones.snow, main: '#CFEFE6', dark: jade.dark }), {
      x: -62,
      y: -140,
      turn: [30, 112, 118, 112],
      scale: 1.05,
    }),
    move(willowBranch(), { x: -30, y: -112, turn: [-10, 14, 0], scale: 0.8 }),
    shower(drop(jade), { when: [0.08, 1], count: 18, wide: 190, high: 130, x: 10, scale: 1.1 }),
    ripple(jade, 100, { when: [0.2, 0.8] }),
    ripple(jade, 100, { when: [0.45, 1] }),
  ],
  九星连珠: [shaft(gold, 50, 150, { when: [0.3, 0.9] }), nineStars, impact(gold, { when: [0.35, 1], y: -62 }, 1.1)].map(
    (film) => move(film, {}),
  ),
  烈焰轮: [
    (time) =>
      show(path(d`M-140 6Q${-60} -8 ${-130 + 260 * time} 4Q-60 22 -140 6Z`, '#4A2416', { opacity: 0.6 }), {
        opacity: 1 - part(time, 0.75, 1),
      }),
    fire(flameInk, { when: [0.2, 1], count: 8, wide: 210, scale: 0.55, x: -20, y: 6 }),
    move(wheel, { x: [-112, -40, 30, 90], y: -52, scale: 1.15, opacity: [1, 1, 1, 0.1] }),
  ],
  玄水缚: [
    coil({ ...water, main: '#2E7CC0' }, { turns: 3, r: 44, from: 14, to: 104, width: 12 }),
    coil({ ...water, main: '#7CCBF2' }, { turns: 3, r: 50, from: 0, to: 84, width: 5 }),
    scatter(drop(), { when: [0.2, 1], reach: 82, count: 9, fall: 40 }),
  ],
  惊雷引: [
    clouds(tones.night, { count: 3, wide: 190, y: -170 }),
    flash(water, 110, { y: -50 }),
    bolt(water, { from: [20, -160], wide: 13, jag: 26, when: [0, 0.75] }),
    ...[-88, 84].map((x) => bolt(water, { x, y: -6, from: [-x * 0.3, -150], wide: 7, when: [0.2, 0.8] })),
    impact(water, { when: [0.05, 0.7], y: -4 }, 1.1),
  ],
  瘴雾: [
    billows(venom, { count: 14, wide: 290, high: 84, y: -12, size: 28, opacity: 0.78 }),
    ...[
      [-76, -66, 0.15],
      [62, -78, 0.25],
      [-4, -96, 0.05],
    ].map(([x, y, start]) =>
      appear(skull({ ...venom, main: '#D6E88A' }), {
        when: [start, 1],
        x,
        y: [y + 20, y, y - 8, y - 16],
        scale: [0.5, 1.1, 1.15, 1.2],
        opacity: [0.5, 0.95, 0.8, 0],
      }),
    ),
    rising(splash(venom), { count: 10, wide: 240, high: 90 }),
  ],
  陨星术: [
    spread(ellipse(0, 0, 76, 20, '#4A2A20', { opacity: 0.6 }), [0.18, 1]),
    flash(flameInk, 96, { when: [0.15, 1], y: -30 }, 1),
    impact(gold, { when: [0.18, 0.7], y: -32 }, 1.6),
    fire(flameInk, { when: [0.2, 1], count: 6, wide: 124, scale: 0.95 }),
    trailing(
      move(meteor, { when: [0, 0.72], x: [-84, 0, 0, 0], y: [-160, -36, -32, -30], scale: 1.1, opacity: [1, 1, 1, 0] }),
    ),
    scatter(boulder(tones.stone), { when: [0.2, 1], reach: 104, y: -26, fall: 50, count: 9, spin: 200, scale: 0.9 }),
  ],
  太阴寒光: [
    shaft({ ...ice, light: '#F4FCFF' }, 96, 150),
    appear(fullMoon({ ...ice, main: '#C4E4F6' }), { y: [-130, -152, -152, -152], scale: [0.6, 1.05, 1, 1] }),
    shower(flake, { count: 11, wide: 90, high: 110, deep: 24, scale: 0.8 }),
    sprouting(crystal({ ...ice, light: '#FFFFFF' }), { when: [0.25, 1], count: 5, wide: 80, scale: 0.5 }),
  ],
  雷池: [spread(lightningPool)],
  万木逢春: [
    spread(ellipse(0, 0, 140, 36, green.main, { opacity: 0.45 })),
    ...[-92, 90, 0].map((x, i) =>
      move((time) => tree(tones.blossom, quick(part(time, 0.05, 0.45))), {
        x,
        y: i * 8 - 6,
        scale: i === 2 ? 1.05 : 0.72,
        height: [0.7, 1, 1, 1],
      }),
    ),
    shower(petal(), { when: [0.3, 1], count: 14, wide: 270, high: 110, spin: 160 }),
    rising(life, { when: [0.3, 1], count: 7, wide: 220, high: 70 }),
  ],
  焚天诀: [
    burningSky,
    clouds({ ...blood, light: '#FFC07A', main: '#E8603A' }, { count: 3, wide: 150, y: -184, scale: 1.1 }),
    shower(place(flame(), { scale: [1, 1.3] }), { when: [0.12, 1], count: 7, wide: 230, high: 150, lean: 24 }),
    fire(flameInk, { when: [0.3, 1], count: 8, wide: 240, scale: 0.7 }),
  ],
  引潮: [move(tide, {}), scatter(splash(), { when: [0.15, 1], count: 14, reach: 130, y: -60, fall: 70, flat: 0.6 })],
  日月同辉: [
    flash(gold, 110, { x: -58, y: -116 }),
    flash(ice, 110, { x: 60, y: -116 }),
    appear((time) => place(sun(), { turn: time * 50, scale: 1.15 }), {
      x: [-100, -64, -58, -54],
      y: [-60, -112, -118, -118],
    }),
    appear(crescent({ ...ice, main: '#BFE0F6' }), {
      x: [100, 64, 58, 54],
      y: [-60, -112, -118, -118],
      scale: [0.4, 1.3, 1.25, 1.25],
      turn: -20,
    }),
    shaft(gold, 110, 100, { x: -58, when: [0.15, 1] }),
    shaft(ice, 110, 100, { x: 60, when: [0.15, 1] }),
  ],
  九天雷动: [
    clouds(violet, { count: 5, wide: 230, y: -166, scale: 0.8 }),
    flash(violet, 130, { y: -66 }),
    ...Array.from({ length: 9 }, (_, i) =>
      bolt(violet, {
        when: [i * 0.045, 0.4 + i * 0.06],
        x: ((i * 5) % 9) * 30 - 120,
        y: ((i * 4) % 3) * 12 - 12,
        from: [10 - ((i * 5) % 9) * 2, -150],
        wide: 8,
      }),
    ),
    ripple(violet, 140, { when: [0.1, 1] }),
  ],
};
