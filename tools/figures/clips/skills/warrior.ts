/*
 * Draws the warrior's skills as lists of films, each turning a time into an SVG string. The
 * constants and the longer films come first, and the table `warrior` combines them with shared
 * effects such as slashes, impacts and scattered bits. The films of one skill all get the same
 * time and their strings are joined in order, so a later film is painted over an earlier one.
 * Order in time comes from the `when` windows instead: the blow lands early, and cracks, dust and
 * splinters mostly start around 0.2. The last drawing is taken at 0.9, so windows that reach 1 are
 * still fading there.
 */
import { contour, glow, type Ink, inks, many, part, quick, show } from '#tools/figures/clips/paint';
import { banner, boot, breastplate, greatSword, scabbard, shield, sword } from '#tools/figures/clips/skills/arms';
import { dragonClaw, dragonHead, horse } from '#tools/figures/clips/skills/beings';
import { bolt, flash, gust, impact, ripple, slash, thrust, wavering, whirl } from '#tools/figures/clips/skills/lights';
import { appear, type Film, move, scatter, trailing } from '#tools/figures/clips/skills/motion';
import { solid, tones } from '#tools/figures/clips/skills/solid';
import {
  boulder,
  breaker,
  cracks,
  drop,
  dust,
  flame,
  glint,
  mountain,
  slab,
  splash,
  sprouting,
  star,
} from '#tools/figures/clips/skills/weather';
import { circle, clipped, d, path, place, stroke } from '#tools/pictures/drawing/svg';

/**
 * `fire` is called `flameInk` here because `flame` is a drawing from the weather, which takes such
 * an ink.
 */
const { gold, fire: flameInk, blood, water, steel, jade, violet, moon, earth } = inks;
const { iron, stone } = tones;

/**
 * Upright and centred on (0, 0). `scatter` turns each piece by its angle plus 90 degrees, so a
 * point of the lozenge leads the flight.
 */
const spark = path('M0 -11L3 0L0 11L-3 0Z', '#FFF3B8', contour(gold, 1.8));
const chip = solid('M-6 5L-4 -7L7 -2L4 7Z', iron, 1.8);
const bloodDrop = drop(blood);
/**
 * Keeps the dark tone of steel, so that pale blades and gusts still have a visible contour.
 */
const white: Ink = { ...steel, light: '#FFFFFF', main: '#DCEBF4' };

/** A sword that spins out and comes back, with the trace it leaves. */
const thrownSword: Film = (time) => {
  // Begins at 0.37, reaches 1 at time 0.38 and is back at 0 at 0.88. `Math.min` holds it there;
  // past that the sine would turn negative and carry the sword beyond its start.
  const way = Math.sin(Math.PI * Math.min(1, 0.12 + time));
  // The trace goes first and lies under the sword. Both hang on `way`: the sword's middle runs
  // from x -30 to 28 and back to -64, while the two bends of the trace stretch and shrink with it.
  // The sword is lowered by 46 inside its disc, so the turn of 900 degrees per unit of time spins
  // it about the disc's centre and not about its own origin.
  return (
    path(d`M-100 -74Q0 -118 ${46 * way} -64Q0 -14 -100 -44Q-10 -40 ${22 * way} -64Q-6 -92 -100 -74Z`, steel.light, {
      ...contour(steel, 1.8),
      opacity: 0.75,
    }) +
    place(
      circle(0, 0, 46, steel.light, { opacity: 0.35 }) +
        stroke('M-44 -10A45 45 0 0 1 10 -44M44 10A45 45 0 0 1 -10 44', '#FFFFFF', 4.5) +
        place(sword(), { y: 46, scale: 0.92 }),
      { x: -64 + 92 * way, y: -62, turn: time * 900 },
    )
  );
};

/** Waves of a blade, each higher than the one before. */
const surge: Film = (time) =>
  [0, 1, 2]
    .map((i) => {
      // The windows overlap and start later for each wave: -0.06 to 0.5, 0.07 to 0.7 and 0.2 to
      // 0.9. A wave whose window hasn't begun stands at share 0 and is already seen.
      const own = part(time, i * 0.13 - 0.06, 0.5 + i * 0.2);
      // The sine gives the height: 0.59 of the full wave at share 0, all of it at 0.375 and
      // nothing at 1, so the wave sinks away while it fades. The full heights are 0.42, 0.58 and
      // 0.74. Only the first two waves have a blue of their own; the third uses plain water.
      // Reversing the list paints the lowest wave last, in front of the higher ones.
      return show(place(breaker(i === 2 ? water : { ...water, main: ['#1F6FB0', '#2F8CCB'][i] }), {}), {
        x: -66 + i * 20 + own * 66,
        y: 8,
        scale: [0.68 + i * 0.1, (0.42 + i * 0.16) * Math.sin(Math.PI * Math.min(1, 0.2 + own * 0.8))],
        opacity: 1 - part(own, 0.75, 1),
      });
    })
    .reverse()
    .join('');

/** Peaks and a river within the light of a cut. */
const landscape: Film = (time) => {
  // One outline serves as halo, as window for the scene and as contour; the three must stay the
  // same or the scene shows a gap at its edge.
  const shape = 'M-100 16C-92 -74 -24 -130 44 -122C92 -116 112 -76 104 -36C78 -62 32 -56 -2 -36C-38 -16 -66 2 -100 16Z';
  // Starting before 0 gives the cut some width in the first drawing, where a share of 0 would
  // squeeze it to nothing.
  const grown = quick(part(time, -0.12, 0.25));
  // Painted from back to front: sky, peaks, river. Peaks step up by 9 from left to right, and the
  // last is set 20 lower again, at -50 instead of -70. The river is one path drawn twice, the
  // white 7 wide under the blue 3.6, which leaves a bank of 1.7 on either side.
  const scene =
    path('M-110 -130H120V20H-110Z', '#D8F0E0') +
    [-70, -34, 6, 48, 84]
      .map((x, i) =>
        place(mountain(i % 2 ? jade : { ...jade, main: '#2E8C78' }), {
          x,
          y: -34 - i * 9 + (i > 3 ? 20 : 0),
          scale: 0.62,
        }),
      )
      .join('') +
    stroke('M-92 10C-56 -36 -22 -26 10 -58S70 -66 102 -42', '#FFFFFF', 7) +
    stroke('M-92 10C-56 -36 -22 -26 10 -58S70 -66 102 -42', water.main, 3.6);
  // The wide pale contour goes under the scene, so just its outer half glows past the edge. The
  // sword is added after the clipping, because at x 108 it would be cut off by it. The whole is
  // stretched sideways only, from x 0 outwards to both sides.
  return place(
    path(shape, jade.main, { ...contour({ ...jade, dark: jade.light }, 9), opacity: 0.5 }) +
      clipped(shape, scene) +
      path(shape, 'none', contour(jade, 2.6)) +
      place(sword({ ...jade, main: '#BFEBDD' }), { x: 108, y: -22, turn: -14 }),
    { y: -8, scale: [grown, 1] },
  );
};

/** Swords of light from all sides meet in their sheath. */
const homing: Film = (time) =>
  many(10, (i) => {
    // Three groups set off 0.05 apart and arrive at 0.42, 0.47 and 0.52. The first is already on
    // its way at time 0.
    const own = part(time, (i % 3) * 0.05 - 0.1, 0.42 + (i % 3) * 0.05);
    // Ten swords at 36 degrees each fill the circle; the extra 18 keeps them off the vertical.
    const turn = i * 36 + 18;
    // The inner `place` sets the distance along the sword's own axis, from -150 to -32, and the
    // outer turn points that axis in its direction, so all of them close in on (0, -62). Squaring
    // the share makes them gather speed. On arrival they vanish at once, without fading.
    return show(place(thrustLight, { y: -150 + 118 * own * own }), {
      y: -62,
      turn,
      scale: [1, 0.72],
      opacity: own < 1 ? 1 : 0,
    });
  });
/**
 * `homing` stands above this and may, since it reads the constant only when it is called. A
 * constant up there that used it directly would throw on loading. The tip is at (0, 0) and the
 * tail reaches 92 away from the centre.
 */
const thrustLight =
  path('M0 0Q7 -34 0 -92Q-7 -34 0 0Z', moon.main, contour(moon, 2)) + path('M0 -6Q3 -34 0 -74Q-3 -34 0 -6Z', '#FFFFFF');

/**
 * The first colour is the outermost. Radii shrink by 6, from 112 to 88, while each band is 6.4
 * wide, so neighbours overlap slightly and leave no gap.
 */
const rainbow = ['#F27FA6', '#FFC24A', '#7CC850', '#3FA6E0', '#A56BE0']
  .map((colour, i) =>
    path(d`M${-112 + i * 6} 0A${112 - i * 6} ${92 - i * 6} 0 0 1 ${112 - i * 6} 0`, 'none', {
      stroke: colour,
      'stroke-width': 6.4,
      opacity: 0.75,
    }),
  )
  .join('');

/**
 * Each key has to match the `name` in the skill table exactly, since the films are looked up by it
 * and a name without films draws nothing. A list reads from back to front: moving a film changes
 * what covers what, not when it happens. Spread arrays add several films at that depth.
 */
export const warrior: Record<string, Film[]> = {
  破风斩: [
    gust(white, { count: 4, wide: 170, high: 70, turn: -20 }),
    slash(white, { r: 74, wide: 26, turn: 58, x: -22, y: -52, span: 170 }),
    scatter(spark, { count: 6, reach: 66 }),
  ],
  断岳劈: [
    ...[-1, 1].map((side) =>
      move(
        place(
          solid('M0 2V-92L14 -84L34 -62L48 -30L56 2Z', stone, 2.6) +
            path('M0 -92L14 -84L34 -62L12 -58Z', '#FFFFFF', { opacity: 0.45 }),
          { scale: [side, 1] },
        ),
        {
          when: [0.08, 1],
          x: [0, side * 16, side * 26, side * 30],
          turn: [0, side * 10, side * 18, side * 22],
          scale: 0.85,
        },
      ),
    ),
    slash({ ...gold, light: '#FFFFFF' }, { r: 112, wide: 34, span: 130, turn: 84, x: -86, y: -64, when: [0, 0.8] }),
    impact(gold, { when: [0.15, 0.65], y: -10 }, 1.1),
    cracks(stone, { scale: 0.8 }),
    scatter(boulder(stone), { count: 8, reach: 82, y: -40, fall: 60, scale: 0.75 }),
  ],
  回风扫: [
    dust(tones.sand, { wide: 270 }),
    slash(white, { r: 130, wide: 40, span: 330, flat: 0.3, y: -46, when: [0, 0.8] }),
    slash(steel, { r: 104, wide: 24, span: 300, flat: 0.3, y: -66, when: [0.12, 0.9], turn: 4 }),
    whirl(white, { when: [0.05, 1], wide: 62, high: 128, count: 6 }),
  ],
  铁壁撞: [
    gust(white, { count: 4, wide: 130, high: 80, x: -70, when: [0, 0.5] }),
    flash(gold, 90),
    trailing(move(shield(), { x: [-100, -10, -4, -10], y: -60, scale: [1, 1.28, 1.2, 1.2], turn: [-8, 4, 0, 0] })),
    impact(gold, { when: [0.12, 0.7], x: 34 }, 1.3),
    scatter(star(), { when: [0.16, 0.85], count: 9, reach: 104, y: -96, flat: 0.7, spin: 160 }),
  ],
  裂甲击: [
    move((time) => breastplate(iron, 1 + 22 * quick(part(time, 0.06, 0.7))), {
      y: [-46, -46, -40, -26],
      scale: [0.85, 0.95, 0.92, 0.9],
    }),
    thrust({ ...gold, light: '#FFFFFF' }, { when: [0.05, 0.6], turn: 34, length: 170 }),
    scatter(chip, { when: [0.2, 1], reach: 88, fall: 50, count: 11, spin: 240 }),
  ],
  饮血式: [
    slash(blood, { r: 70, wide: 28, turn: 40, x: -14, y: -50 }),
    (time) =>
      many(9, (i, random) => {
        // Drops leave one after another: the first travels from 0.12 to 0.6, the ninth from 0.48
        // to 0.96.
        const own = part(time, 0.12 + i * 0.045, 0.6 + i * 0.045);
        // They fly left from x 18 to -90. The random spread in height shrinks with the way still
        // to go, so all end at y -60, where the glow swells at x -88. The sine lifts them by up to
        // 36 halfway. At share 0 and 1 they are hidden, or they would lie waiting at the wound and
        // pile up at the end.
        return show(bloodDrop, {
          x: 18 - own * 108,
          y: -60 + (random() - 0.5) * 60 * (1 - own) - Math.sin(own * Math.PI) * 36,
          turn: 80 + own * 20,
          scale: 1.15 - own * 0.35,
          opacity: own && own < 1 ? 1 : 0,
        });
      }),
    move(glow(34, blood, 0.9), { when: [0.3, 1], x: -88, y: -60, scale: [0.3, 1, 1.3] }),
  ],
  掷剑式: [thrownSword],
  震地踏: [
    cracks(earth, { scale: 1.7, count: 9 }),
    trailing(move(boot, { when: [0, 0.75], y: [-130, 0, 0, 0], scale: 1.1 })),
    ripple(earth, 145, { when: [0.15, 0.9] }),
    sprouting((i) => slab(i % 2 ? earth : stone), { when: [0.15, 1], count: 8, wide: 270, scale: 0.78, lean: 34 }),
    scatter(boulder(), { when: [0.15, 1], count: 14, reach: 140, y: -14, fall: 40, flat: 0.75, spin: 200, scale: 0.8 }),
  ],
  赤焰斩: [
    slash(flameInk, { r: 80, wide: 34, turn: 52, x: -26, y: -48 }),
    (time) =>
      many(8, (i) => {
        // From -118 to 36 degrees in steps of 22. As y points down, -90 is straight up, so the
        // flames run from the upper left over the top to the lower right, around the same centre
        // as the slash before.
        const angle = ((-118 + i * 22) * Math.PI) / 180;
        // They catch fire 0.03 apart but share one end, 0.95, and so go out almost together.
        const own = part(time, i * 0.03, 0.95);
        // Full size is reached after a third of the share. Before its start a flame is hidden by
        // scale 0, since its opacity is still 1 then. Adding `i` inside the sine keeps neighbours
        // from swaying in step.
        return show(place(flame(), { scale: 0.72 }), {
          x: -26 + Math.cos(angle) * 80,
          y: -48 + Math.sin(angle) * 74 + 8,
          scale: own ? quick(Math.min(1, own * 3)) : 0,
          turn: Math.sin(time * 20 + i) * 10,
          opacity: 1 - part(own, 0.6, 1),
        });
      }),
  ],
  沧浪剑: [
    surge,
    ...[0, 1, 2].map((i) =>
      slash(water, {
        when: [i * 0.12, 0.6 + i * 0.18],
        r: 50 + i * 20,
        wide: 20 + i * 5,
        turn: 46,
        x: -36 + i * 8,
        y: -20 - i * 24,
      }),
    ),
    scatter(splash(), { when: [0.2, 1], reach: 92, y: -76, fall: 60, count: 12 }),
  ],
  青龙探爪: [
    trailing(move(dragonClaw(), { x: [-66, 2, 12, 16], y: [-140, -78, -62, -58], turn: [-14, 0, 8, 10] })),
    ...[-20, 2, 24].map((off, i) =>
      slash(
        { ...jade, light: '#FFFFFF' },
        { when: [0.16 + i * 0.03, 0.95], r: 120, span: 56, wide: 15, turn: 68, x: -72 + off, y: -16 - off * 0.7 },
      ),
    ),
  ],
  怒血狂斩: [
    flash(blood, 96),
    ...[-34, 36, 152, 214, 88].map((turn, i) =>
      slash(i % 2 ? flameInk : blood, {
        ...{ when: [i * 0.08, 0.45 + i * 0.12], r: 120, span: 92, wide: 26, turn },
        x: -Math.sin((turn * Math.PI) / 180) * 84,
        y: -58 + Math.cos((turn * Math.PI) / 180) * 84,
      }),
    ),
    scatter(bloodDrop, { when: [0.25, 1], reach: 96, fall: 50, count: 9 }),
  ],
  千钧压顶: [
    trailing(
      move(greatSword(), {
        y: [-190, -104, -104, -104, -104],
        x: [-10, 0, 0, 0, 0],
        turn: [-8, 0, 1, 0, 0],
        scale: 0.85,
        opacity: [1, 1, 1, 1, 0],
      }),
    ),
    impact(gold, { when: [0.2, 0.7], y: -106 }, 1.2),
    wavering(iron, 62, { when: [0.2, 0.8], y: -104 }),
    cracks(stone, { when: [0.2, 1], scale: 0.85 }),
    dust(tones.sand, { when: [0.2, 1], wide: 130 }),
  ],
  断筋刺: [
    ...[
      [0, -84, -8],
      [0.12, -42, 12],
      [0.24, -62, 0],
    ].flatMap(([start, y, turn]) => [
      thrust(white, { when: [start, start + 0.55], y, turn, length: 170, wide: 10 }),
      impact(blood, { when: [start + 0.08, start + 0.5], x: 26, y: y + 3 }, 0.7),
    ]),
    move(sword(), {
      when: [0.3, 1],
      x: [-30, -44, -52, -54],
      y: [-26, -60, -10, 4],
      turn: [30, 150, 250, 262],
      scale: 0.62,
    }),
  ],
  归鞘: [
    homing,
    flash(moon, 100, { when: [0.25, 0.95], y: -62 }, 1),
    ...[-24, 30, 152, 205].map((turn, i) =>
      slash(moon, {
        ...{ when: [0.3 + i * 0.03, 1], r: 150, span: 80, wide: 13, turn, flat: 0.7 },
        x: -Math.sin((turn * Math.PI) / 180) * 70,
        y: -62 + Math.cos((turn * Math.PI) / 180) * 60,
      }),
    ),
    appear(scabbard(tones.night), { y: -62, turn: 24, scale: [0.8, 1.1, 1.25, 1.2, 1.2] }),
  ],
  燎原势: [
    slash(flameInk, { r: 160, wide: 26, span: 130, flat: 0.22, y: 14, when: [0, 0.6] }),
    (time) =>
      many(13, (i, random) => {
        // The fire spreads from left to right: the first two flames burn at time 0, as they start
        // at -0.06 and -0.025, and the last catches at 0.36.
        const own = part(time, i * 0.035 - 0.06, 0.75 + i * 0.02);
        // Thirteen flames 23 apart reach from -138 to 138. Three factors make the height: a random
        // size from 0.85 to 1.45, the growth over the first third of the share, and a flicker of a
        // tenth either way. Every fourth flame, beginning with the first, has the colour of blood.
        return show(flame(i % 4 ? flameInk : blood), {
          x: i * 23 - 138,
          y: Math.sin(i * 0.6) * 10 + 8,
          scale: [
            0.95,
            (0.85 + random() * 0.6) * quick(Math.min(1, own * 3)) * (1 + 0.1 * Math.sin(time * 24 + i * 2)),
          ],
          turn: 10,
          opacity: own ? 1 - part(own, 0.7, 1) : 0,
        });
      }),
  ],
  紫电贯虹: [
    move(rainbow, { scale: [0.8, 1, 1.02], opacity: [0.6, 0.9, 0.7, 0] }),
    bolt(violet, { when: [0.02, 0.85], x: 66, y: -62, from: [-170, -6], wide: 8, jag: 30 }),
    bolt(violet, { when: [0.1, 0.9], x: 62, y: -60, from: [-150, 14], wide: 5, jag: 40 }),
    trailing(
      move(place(glow(60, violet, 0.6), { y: -40 }) + sword({ ...violet, main: '#D9C0F8' }), {
        x: [-70, 66, 74, 76],
        y: -62,
        turn: -90,
        scale: 1.25,
      }),
    ),
    impact(violet, { when: [0.12, 0.6], x: 40, y: -62 }, 0.9),
  ],
  山河一剑: [
    move(landscape, { x: [-30, 0, 4, 8], y: 0, scale: 0.98, opacity: [1, 1, 1, 0] }),
    scatter(glint(jade), { when: [0.2, 1], reach: 86, y: -66, count: 8 }),
  ],
  血战八方: [
    flash(blood, 130, { y: -40 }),
    ...Array.from({ length: 8 }, (_, i): Film => {
      // Measured from straight up and clockwise: x follows the sine and y the negative cosine. It
      // has to agree with `turn` below, which says the same in degrees, or a blade would slide
      // sideways.
      const angle = (i * Math.PI) / 4;
      // Blades `i` and `i + 4` point in opposite directions and share a window, so they burst out
      // in pairs. Each starts short and broad and ends long and thin. The scale makes the star
      // wider than high: 0.72 up and down, 0.86 for the diagonals, 1.08 to the sides. Blade 2, for
      // example, runs from 0.1 to 0.8, points right and moves from x 6 to 26 at y -42.
      return move(
        path('M0 0Q16 -52 0 -128Q-16 -52 0 0Z', blood.main, contour(blood, 2.4)) +
          path('M0 -14Q7 -52 0 -108Q-7 -52 0 -14Z', '#FFFFFF'),
        {
          when: [(i % 4) * 0.05, 0.6 + (i % 4) * 0.1],
          x: [Math.sin(angle) * 6, Math.sin(angle) * 26],
          y: [-42 - Math.cos(angle) * 4, -42 - Math.cos(angle) * 14],
          turn: i * 45,
          height: [0.3, 1, 0.95, 0.8],
          width: [1.3, 1, 0.7, 0.3],
          scale: i % 4 === 0 ? 0.72 : i % 2 ? 0.86 : 1.08,
        },
      );
    }),
    scatter(bloodDrop, { when: [0.2, 1], reach: 130, count: 14, y: -44, flat: 0.7, fall: 40 }),
  ],
  镇岳: [
    trailing(
      move(mountain({ ...iron, main: '#7E93A0' }), {
        y: [-150, 0, 0, 0, 0],
        scale: [1.25, 1.35, 1.3, 1.3, 1.3],
        opacity: [0.9, 0.96, 0.96, 0.9, 0],
      }),
    ),
    move(sword(gold), { when: [0.1, 1], y: [-240, -146, -146, -146, -146], scale: 0.62, opacity: [1, 1, 1, 1, 0] }),
    cracks(stone, { when: [0.2, 1], scale: 1.6 }),
    dust(tones.sand, { when: [0.2, 1], wide: 280 }),
  ],
  斩龙诀: [
    ...[-1, 1].map((side) =>
      move(clipped(side < 0 ? 'M-100 -90H30L-24 80H-100Z' : 'M30 -90H100V80H-24Z', dragonHead(flameInk)), {
        x: [0, 0, side * 14, side * 26],
        y: [-70, -70, -70 + side * 8, -70 + side * 20],
        turn: [0, 0, side * 6, side * 14],
        scale: 0.95,
      }),
    ),
    slash(
      { ...gold, light: '#FFFFFF' },
      { when: [0.08, 0.85], r: 230, span: 52, wide: 22, turn: 106, x: -218, y: -132 },
    ),
    scatter(glint(gold), { when: [0.25, 1], reach: 90, y: -66 }),
  ],
  先登: [
    gust(white, { count: 4, wide: 130, high: 70, x: -66 }),
    flash(gold, 96),
    trailing(move(banner(blood), { x: [-110, -26, -14, -4], y: -60, turn: [20, 14, 10, 8], scale: 0.85 })),
    trailing(
      move(horse({ ...gold, light: '#FFFFFF' }), {
        x: [-90, 4, 18, 28],
        y: [-28, -36, -30, -30],
        turn: [-12, -4, 5, 0],
        scale: 1.12,
      }),
    ),
    dust(tones.sand, { when: [0, 1], wide: 170 }),
    impact(gold, { when: [0.15, 0.65], x: 62, y: -70 }, 0.85),
  ],
  不动如山: [
    flash(gold, 100, {}, 1),
    appear(mountain({ light: '#FBE6A2', main: '#C98A30', dark: '#523006' }, '#FFFDF0'), {
      y: 4,
      opacity: [0.6, 0.92, 0.85, 0],
      scale: [0.7, 1.08, 1, 1, 1],
    }),
    ...[
      [-76, -92, -128],
      [78, -86, 128],
      [-84, -36, -96],
      [84, -30, 96],
    ].flatMap(([x, y, turn], i) => [
      impact(gold, { when: [0.05 + i * 0.05, 0.45 + i * 0.05], x: x * 0.72, y }, 0.5),
      move(sword(), {
        when: [0.05 + i * 0.05, 0.9],
        x: [x * 0.9, x, x * 1.2],
        y: [y, y - 6, y + 26],
        turn: [-turn, -turn + 20, -turn + 150],
        scale: 0.5,
      }),
    ]),
  ],
  天地无锋: [
    (time) =>
      show(path('M-150 -34H150L150 -28H-150Z', '#FFFFFF', contour(steel, 2.4)), {
        scale: [quick(part(time, 0.1, 0.4)), 1 + 3 * part(time, 0.3, 1)],
        opacity: 1 - part(time, 0.6, 1),
      }),
    flash(steel, 130, { y: -50 }),
    move(greatSword({ ...iron, main: '#59646E' }), {
      y: [-120, 8, 8, 8, 8],
      scale: [1.05, 1.12, 1.1, 1.1, 1.1],
      opacity: [1, 1, 1, 1, 0],
    }),
    ...[-106, -62, 62, 106].map((x, i) =>
      move(greatSword({ ...iron, main: '#8DA0AC' }), {
        when: [0.1 + (i % 2) * 0.06, 1],
        x,
        y: [-110, 4, 4, 4, 4],
        scale: Math.abs(x) > 80 ? 0.5 : 0.66,
        opacity: [1, 1, 1, 1, 0],
      }),
    ),
    ripple(steel, 140, { when: [0.2, 1] }),
  ],
};
