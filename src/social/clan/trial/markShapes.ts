import 'pixi.js/graphics';
import { GraphicsContext } from 'pixi.js';
import { flames } from '#battle/effects/flames';

// All of them reach some 100 units from their middle.

const RAYS = 14;

/** A glow with thin rays. */
function light(): GraphicsContext {
  const shape = new GraphicsContext();
  for (const [radius, alpha] of [
    [50, 0.14],
    [36, 0.22],
    [24, 0.4],
  ])
    shape.circle(0, 0, radius).fill({ color: 0xffca6a, alpha });
  for (let i = 0; i < RAYS; i++) {
    const reach = 100 - 13 * ((i * 5) % 4) - (i % 2 ? 22 : 0);
    shape.poly(spike((2 * Math.PI * i) / RAYS, 0, reach, i % 2 ? 3 : 5)).fill(0xffca6a);
  }
  return shape.circle(0, 0, 16).fill({ color: 0xffffff, alpha: 0.5 }).circle(0, 0, 9).fill(0xffffff);
}

/** From the middle outwards, pointed at its far end. */
function spike(angle: number, from: number, to: number, half: number): number[] {
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  const [x, y] = [from * cos, from * sin];
  return [x - half * sin, y + half * cos, to * cos, to * sin, x + half * sin, y - half * cos];
}

/** One long cut from the upper left to the lower right. */
function blade(): GraphicsContext {
  const shape = new GraphicsContext();
  for (const [width, color, alpha] of [
    [34, 0xffa63c, 0.5],
    [20, 0xffe09a, 0.9],
    [9, 0xffffff, 1],
  ])
    shape
      .moveTo(-100, -64)
      .quadraticCurveTo(16 + width, -20 - width, 100, 64)
      .quadraticCurveTo(16 - width / 3, -20 + width / 3, -100, -64)
      .fill({ color, alpha });
  return shape;
}

/** Three cuts from the upper right to the lower left. */
function claws(): GraphicsContext {
  const shape = new GraphicsContext();
  for (const [x, length] of [
    [-48, 0.84],
    [0, 1],
    [48, 0.78],
  ]) {
    const half = 100 * length;
    const cut = (width: number) =>
      shape
        .moveTo(x + half * 0.6, -half)
        .quadraticCurveTo(x + 18, 9, x - half * 0.6, half)
        .quadraticCurveTo(x + 18 + width, 9 + width, x + half * 0.6, -half);
    cut(22).fill({ color: 0xff5a2c, alpha: 0.85 });
    cut(10).fill(0xfff4d8);
  }
  return shape;
}

const fire = flames(50, [
  [-58, 58, 15, -16],
  [62, 74, 17, 20],
  [-30, 104, 24, -18],
  [34, 118, 25, 22],
  [0, 168, 34, -10],
]);

/** Crystals that grow upwards, away from whoever has sent them: their angle in degrees, and how long they are. */
const CRYSTALS = [
  [-168, 30],
  [-4, 56],
  [-150, 42],
  [-18, 70],
  [-134, 54],
  [-34, 62],
  [-50, 84],
  [-116, 68],
  [-66, 74],
  [-98, 80],
  [-82, 96],
];
function ice(): GraphicsContext {
  const shape = new GraphicsContext();
  for (const [degrees, reach] of CRYSTALS) {
    const angle = (degrees * Math.PI) / 180;
    const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
    const at = (far: number, aside: number) => [far * cos - aside * sin, far * sin + aside * cos];
    const broad = reach * 0.1;
    const [root, tip, middle] = [at(0, 0), at(reach, 0), at(reach * 0.62, 0)];
    const [one, other] = [at(reach * 0.62, broad), at(reach * 0.62, -broad)];
    const ridge = at(reach * 0.62, -broad * 0.45);
    shape
      .poly([...root, ...one, ...tip, ...other])
      .fill(0x7fcdf0)
      .stroke({ width: 1.6, color: 0x2c6f9c, join: 'round' })
      .poly([...root, ...middle, ...tip, ...other])
      .fill(0xc9f1fd)
      .poly([...root, ...ridge, ...tip, ...other])
      .fill(0xffffff);
  }
  return shape;
}

/** Lightning that runs out over the body: the turns of each arm, outwards and aside. */
const ARMS = [-0.2, 1.1, 2.3, 3.5, 4.9];
const TURNS = [
  [26, 12],
  [44, -13],
  [70, 10],
  [100, -6],
];
function thunder(): GraphicsContext {
  const shape = new GraphicsContext();
  for (const [half, color, alpha] of [
    [13, 0x7a5cff, 0.4],
    [7.5, 0xb9a8ff, 0.9],
    [4, 0xffffff, 1],
  ]) {
    ARMS.forEach((angle, i) => {
      const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
      const reach = i % 2 ? 0.8 : 1;
      // Each arm ends in a point.
      const edge = (side: number) => TURNS.map(([far, aside]) => [far, aside + side * half * (1 - far / 100)]);
      const outline = [[0, -half], ...edge(-1), ...edge(1).reverse(), [0, half]];
      shape
        .poly(outline.flatMap(([far, aside]) => [reach * (far * cos - aside * sin), reach * (far * sin + aside * cos)]))
        .fill({ color, alpha });
    });
  }
  return shape;
}

/** The air gives way to something heavy and blunt. */
function fist(): GraphicsContext {
  const shape = new GraphicsContext()
    .circle(0, 0, 62)
    .fill({ color: 0xfff0c4, alpha: 0.3 })
    .circle(0, 0, 66)
    .stroke({ width: 13, color: 0xffffff, alpha: 0.95 })
    .circle(0, 0, 84)
    .stroke({ width: 5, color: 0xffd98a, alpha: 0.8 });
  for (let i = 0; i < 8; i++) shape.poly(spike((Math.PI * (i + 0.3)) / 4, 78, 108, 8)).fill(0xffffff);
  return shape;
}

export const markShapes = {
  light: light(),
  blade: blade(),
  claws: claws(),
  fire,
  ice: ice(),
  thunder: thunder(),
  fist: fist(),
};
