/*
 * Draws the vector shapes of the marks once, at load, so that each Graphics showing a mark shares
 * its context instead of drawing anew. Upwards is negative y. Roots, rocks, gust and both fires
 * stand on y = 0, so scaling their height from 0 makes them grow out of the ground; lash and
 * talons lie around the origin instead.
 */
import 'pixi.js/graphics';
import { GraphicsContext } from 'pixi.js';
import { flames } from '#battle/effects/flames';

/** Something pointed that grows out of the ground: where it stands, how high and broad it is, how far its tip leans. */
type Thorn = [x: number, high: number, half: number, lean: number];

/**
 * Later ones cover earlier ones, so the tallest, in the middle, comes last.
 */
const ROOTS: Thorn[] = [
  [-62, 46, 13, -34],
  [60, 54, 14, 36],
  [-32, 84, 17, -22],
  [36, 92, 17, 20],
  [0, 122, 21, -8],
];
const ROCKS: Thorn[] = [
  [-78, 40, 22, -26],
  [76, 46, 22, 28],
  [-42, 74, 27, -18],
  [44, 82, 27, 16],
  [2, 60, 30, 4],
];

function roots(): GraphicsContext {
  const shape = new GraphicsContext();
  // Each root is an outlined body with a lighter strip over it that ends at 0.88 of its height:
  // 107 of 122 for the middle one.
  for (const [x, high, half, lean] of ROOTS)
    shape
      .moveTo(x - half, 0)
      .quadraticCurveTo(x - 0.6 * half, -0.6 * high, x + lean, -high)
      .quadraticCurveTo(x + 0.9 * half, -0.5 * high, x + half, 0)
      .fill(0x6a4632)
      .stroke({ width: 4, color: 0x33201a, join: 'round' })
      .moveTo(x - 0.6 * half, 0)
      .quadraticCurveTo(x - 0.4 * half, -0.55 * high, x + 0.9 * lean, -0.88 * high)
      .quadraticCurveTo(x, -0.5 * high, x, 0)
      .fill(0xa87850);
  return shape;
}

function rocks(): GraphicsContext {
  const shape = new GraphicsContext();
  // The second polygon reuses the left edge and the tip, so a change to those must be made in
  // both.
  for (const [x, high, half, lean] of ROCKS)
    shape
      .poly([
        x - half,
        0,
        x - half + lean / 2,
        -0.7 * high,
        x + lean,
        -high,
        x + half + lean / 2,
        -0.5 * high,
        x + half,
        0,
      ])
      .fill(0x8a7a72)
      .stroke({ width: 4, color: 0x3f3230, join: 'round' })
      .poly([x - half, 0, x - half + lean / 2, -0.7 * high, x + lean, -high, x - half / 4, 0])
      .fill(0xc2ae98);
  return shape;
}

/**
 * Both fires use these; only their colours differ.
 */
const TONGUES: Parameters<typeof flames>[1] = [
  [-50, 62, 17, -12],
  [52, 76, 18, 14],
  [-26, 100, 24, -10],
  [28, 116, 25, 12],
  [0, 146, 30, -8],
];

/** One long stroke around him, from above to behind his feet. */
function lash(): GraphicsContext {
  const shape = new GraphicsContext();
  // Each band lies inside the one before: halfway along, the first spans x from -58 to -1, the
  // last from -41 to -26.
  for (const [out, back, color] of [
    [-176, -62, 0x6a2fa8],
    [-160, -86, 0xd9a8ff],
    [-142, -112, 0xffffff],
  ])
    shape.moveTo(96, -88).quadraticCurveTo(out, -50, 24, 96).quadraticCurveTo(back, -24, 96, -88).fill(color);
  return shape;
}

/** Three long cuts from above. */
function talons(): GraphicsContext {
  const shape = new GraphicsContext();
  // Colour is the outer loop, so no wide cut covers a neighbour's bright core.
  for (const [width, color] of [
    [20, 0xf0622c],
    [9, 0xfff4d8],
  ])
    for (const x of [-44, 0, 44])
      shape
        .moveTo(x + 62, -92)
        .quadraticCurveTo(x + 20 + width, 4 + width, x - 62, 78)
        .quadraticCurveTo(x + 20 - width, 4 - width, x + 62, -92)
        .fill(color);
  return shape;
}

/** Wind that runs over the ground. */
function gust(): GraphicsContext {
  const shape = new GraphicsContext();
  for (const [x, high, alpha] of [
    [-34, 62, 0.5],
    [0, 96, 0.8],
    [34, 70, 0.6],
  ])
    shape
      .moveTo(x + 40, 0)
      .quadraticCurveTo(x - 58, -0.35 * high, x + 26, -high)
      .quadraticCurveTo(x - 22, -0.4 * high, x + 40, 0)
      .fill({ color: 0xfdf6e4, alpha });
  return shape;
}

/**
 * The keys make up LordMark, so a new one also needs its manner and its eruption.
 */
export const lordMarkShapes = {
  roots: roots(),
  rocks: rocks(),
  ghostFire: flames(0, TONGUES, 'ghostly'),
  wildFire: flames(0, TONGUES),
  gust: gust(),
  lash: lash(),
  talons: talons(),
};
