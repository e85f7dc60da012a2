/*
 * Holds the shapes, colours and numbers for small flying pieces, and picks the kind that belongs
 * to a monster's id. The drawings are built once, when the module loads, and the entries refer to
 * them, so several kinds can share one shape. The keys of the table make up the type of the kinds,
 * against which the list for monsters is checked.
 */
import 'pixi.js/graphics';
import { GraphicsContext } from 'pixi.js';
import { puff } from '#battle/effects/puff';

/** White with grey edges: each piece has its own tint. */
const EDGE = { width: 2, color: 0x6a6a6a };

/**
 * The length is half of the whole, from the origin to either point. A quadratic curve gets only
 * halfway to its control point, so the width is that of the whole: blade(13, 7) is 26 long and 7
 * wide, before its edge.
 */
const blade = (length: number, width: number): GraphicsContext =>
  new GraphicsContext()
    .moveTo(-length, 0)
    .quadraticCurveTo(0, -width, length, 0)
    .quadraticCurveTo(0, width, -length, 0)
    .fill(0xffffff)
    .stroke(EDGE);
/**
 * Takes x and y in turn, at least three corners. The first three are filled once more in light
 * grey, as a facet; for the stone these are (-8, 4), (-5, -6) and (4, -7). It is drawn after the
 * edge and so covers the inner half of that line along the sides they share.
 */
const chip = (...points: number[]): GraphicsContext =>
  new GraphicsContext().poly(points).fill(0xffffff).stroke(EDGE).poly(points.slice(0, 6)).fill(0xd8d8d8);

const shapes = {
  stone: chip(-8, 4, -5, -6, 4, -7, 9, 0, 5, 7),
  shell: chip(-10, 2, -2, -6, 9, -3, 4, 5),
  feather: blade(13, 7),
  leaf: blade(9, 9),
  drop: new GraphicsContext()
    .moveTo(0, -10)
    .quadraticCurveTo(9, 4, 0, 7)
    .quadraticCurveTo(-9, 4, 0, -10)
    .fill(0xffffff)
    .stroke(EDGE),
  flame: new GraphicsContext()
    .moveTo(0, -16)
    .quadraticCurveTo(10, 2, 0, 8)
    .quadraticCurveTo(-10, 2, 0, -16)
    .fill(0xffffff),
  grain: new GraphicsContext().circle(0, 0, 5).fill(0xffffff),
  mote: new GraphicsContext().circle(0, 0, 8).fill({ color: 0xffffff, alpha: 0.35 }).circle(0, 0, 4).fill(0xffffff),
  glint: new GraphicsContext()
    .poly([0, -11, 2.4, -2.4, 11, 0, 2.4, 2.4, 0, 11, -2.4, 2.4, -11, 0, -2.4, -2.4])
    .fill(0xffffff),
};

/** How a kind of scraps looks and flies. Speeds are pixels a second. */
export interface ScrapManner {
  shape: GraphicsContext;
  /**
   * A tint multiplies the colours of the drawing: white takes it in full, and the grey edge
   * becomes a darker shade of the same colour.
   */
  tints: number[];
  size: number;
  /** By how much it is larger at its end. */
  growth: number;
  across: number;
  up: number;
  /** What pulls it down, and how much of its speed the air leaves it after a second. */
  weight: number;
  /**
   * Stones at 0.8 hardly slow down, feathers at 0.08 soon hang in the air.
   */
  air: number;
  /** Turns a second. */
  spin: number;
  /** Of its speed, when it comes to the ground; what has none stays in the air. */
  bounce: number;
  ms: number;
}

/** By the wind. */
const carried = {
  size: 0.62,
  growth: 0,
  across: 40,
  up: 70,
  weight: 0,
  air: 0.7,
  spin: 0.5,
  bounce: 0,
  ms: 2600,
};

/**
 * A negative weight draws a piece upwards, as with wisps and embers. Where carried is spread, it
 * must come first, since later properties win: sand has size 0.45 instead of 0.62. With satisfies
 * each entry is checked for missing fields, while the keys stay known by name, which ScrapKind
 * needs.
 */
export const scrapManners = {
  dust: {
    shape: puff,
    tints: [0xf3e6c4, 0xe6d5ac],
    size: 0.42,
    growth: 0.9,
    across: 70,
    up: 34,
    weight: -10,
    air: 0.1,
    spin: 0,
    bounce: 0,
    ms: 520,
  },
  fur: {
    shape: shapes.feather,
    tints: [0xffd9a0, 0xe8834f, 0xfff0dc],
    size: 0.7,
    growth: -0.2,
    across: 260,
    up: 260,
    weight: 520,
    air: 0.16,
    spin: 1.2,
    bounce: 0,
    ms: 900,
  },
  stones: {
    shape: shapes.stone,
    tints: [0x9aa6aa, 0x7f8c92, 0xb6a894],
    size: 1.15,
    growth: 0,
    across: 250,
    up: 430,
    weight: 1500,
    air: 0.8,
    spin: 2,
    bounce: 0.45,
    ms: 1000,
  },
  soil: {
    shape: shapes.stone,
    tints: [0x8a6a58, 0x5e463a, 0xb08a6c],
    size: 0.8,
    growth: 0,
    across: 75,
    up: 420,
    weight: 1300,
    air: 0.7,
    spin: 1.6,
    bounce: 0.25,
    ms: 900,
  },
  wisps: {
    shape: shapes.flame,
    tints: [0x9cf5d4, 0x8fb4ff, 0xc9a8ff],
    size: 1.1,
    growth: -0.7,
    across: 130,
    up: 150,
    weight: -190,
    air: 0.35,
    spin: 0,
    bounce: 0,
    ms: 900,
  },
  scales: {
    shape: shapes.shell,
    tints: [0x6fc4c8, 0x4f9cb0, 0xe6f6ee],
    size: 0.8,
    growth: 0,
    across: 280,
    up: 380,
    weight: 1200,
    air: 0.6,
    spin: 2.4,
    bounce: 0.25,
    ms: 850,
  },
  feathers: {
    shape: shapes.feather,
    tints: [0xffffff, 0xd8dce8, 0xffe2b8],
    size: 1.05,
    growth: 0,
    across: 230,
    up: 300,
    weight: 330,
    air: 0.08,
    spin: 0.7,
    bounce: 0,
    ms: 1250,
  },
  shards: {
    shape: shapes.shell,
    tints: [0xb5763a, 0xf2cf7a, 0x6e4a2a],
    size: 1.1,
    growth: 0,
    across: 280,
    up: 400,
    weight: 1300,
    air: 0.7,
    spin: 2.6,
    bounce: 0.4,
    ms: 950,
  },
  leaves: {
    shape: shapes.leaf,
    tints: [0x7fb46a, 0x5e9a62, 0xd9c46a],
    size: 1,
    growth: 0,
    across: 240,
    up: 310,
    weight: 380,
    air: 0.1,
    spin: 1,
    bounce: 0,
    ms: 1200,
  },
  mane: {
    shape: shapes.leaf,
    tints: [0xffa24a, 0xf2753a, 0xffcf7a],
    size: 1.9,
    growth: -0.3,
    across: 330,
    up: 330,
    weight: 420,
    air: 0.12,
    spin: 1.1,
    bounce: 0,
    ms: 1400,
  },
  embers: {
    shape: shapes.flame,
    tints: [0xffc46a, 0xff8a3c, 0xffe9a8],
    size: 0.5,
    growth: -0.6,
    across: 60,
    up: 70,
    weight: -120,
    air: 0.5,
    spin: 0,
    bounce: 0,
    ms: 2200,
  },
  /** What whoever has turned into light leaves in the air. */
  motes: {
    shape: shapes.mote,
    tints: [0xfff6dc, 0xffe9b4, 0xffffff],
    size: 0.5,
    growth: -0.5,
    across: 170,
    up: 90,
    weight: -80,
    air: 0.2,
    spin: 0,
    bounce: 0,
    ms: 1100,
  },
  drops: {
    shape: shapes.drop,
    tints: [0xa8cc5a, 0x7c9a52, 0xe6f2a0],
    size: 1,
    growth: -0.3,
    across: 240,
    up: 360,
    weight: 1100,
    air: 0.7,
    spin: 0,
    bounce: 0,
    ms: 700,
  },
  petals: { ...carried, shape: shapes.leaf, tints: [0xffd3dc, 0xffb7c6, 0xffffff] },
  flakes: { ...carried, shape: shapes.grain, tints: [0xffffff, 0xe8f4ff] },
  sand: { ...carried, shape: shapes.grain, tints: [0xf6dca6, 0xdcb074], size: 0.45 },
  glints: {
    shape: shapes.glint,
    tints: [0xfff3cc, 0xffd96a, 0xffffff],
    size: 1.2,
    growth: -0.7,
    across: 330,
    up: 460,
    weight: 620,
    air: 0.3,
    spin: 0.5,
    bounce: 0.3,
    ms: 1200,
  },
} satisfies Record<string, ScrapManner>;
export type ScrapKind = keyof typeof scrapManners;

/** What is left of a monster, by the remainder of its id, as its family is. */
const remains: ScrapKind[] = ['fur', 'stones', 'wisps', 'scales', 'feathers', 'shards', 'leaves', 'drops'];
/**
 * The order of the list decides: id 10 leaves 2 and gives wisps, and a kind added to the list
 * shifts most ids. An id that is no number gives NaN, which finds nothing, so it falls back to
 * fur.
 */
export const remainsOf = (id: string): ScrapKind => remains[Number(id) % remains.length] ?? remains[0];
