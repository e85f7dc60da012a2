import 'pixi.js/graphics';
import { type Container, Graphics, GraphicsContext, type PointData } from 'pixi.js';
import { heightOf } from '#battle/effects/figurePoints';
import { flames } from '#battle/effects/flames';
import { Ease, tween } from '#engine/tween';
import type { SpineSprite } from '#model/SpineSprite';

/** Something pointed that grows out of the ground: where it stands, how high and broad it is, how far its tip leans. */
type Thorn = [x: number, high: number, half: number, lean: number];

const THORNS: Thorn[] = [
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
function thorns(rows: Thorn[], dark: number, light: number, edge: number): GraphicsContext {
  const shape = new GraphicsContext();
  for (const [x, high, half, lean] of rows)
    shape
      .moveTo(x - half, 0)
      .quadraticCurveTo(x - 0.6 * half, -0.6 * high, x + lean, -high)
      .quadraticCurveTo(x + 0.9 * half, -0.5 * high, x + half, 0)
      .fill(dark)
      .stroke({ width: 4, color: edge, join: 'round' })
      .moveTo(x - 0.6 * half, 0)
      .quadraticCurveTo(x - 0.4 * half, -0.55 * high, x + 0.9 * lean, -0.88 * high)
      .quadraticCurveTo(x, -0.5 * high, x, 0)
      .fill(light);
  return shape;
}

function rocks(): GraphicsContext {
  const shape = new GraphicsContext();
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

/** How a mark opens, and what becomes of it. What stands on the ground sinks back into it. */
interface Manner {
  shape: GraphicsContext;
  from: { scaleX: number; scaleY: number };
  to: { scaleX: number; scaleY: number };
  /** Where its middle is, as a share of the victim's height. */
  level: number;
}
const onGround = { from: { scaleX: 0.7, scaleY: 0 }, to: { scaleX: 0.9, scaleY: 0 }, level: 0 };

const marks = {
  roots: { ...onGround, shape: thorns(THORNS, 0x6a4632, 0xa87850, 0x33201a) },
  rocks: { ...onGround, shape: rocks() },
  ghostFire: { ...onGround, shape: flames(0, TONGUES, 'ghostly'), to: { scaleX: 0.4, scaleY: 1.3 } },
  wildFire: { ...onGround, shape: flames(0, TONGUES), to: { scaleX: 0.4, scaleY: 1.3 } },
  gust: { ...onGround, shape: gust() },
  lash: { shape: lash(), from: { scaleX: 0.2, scaleY: 0.5 }, to: { scaleX: 1.15, scaleY: 0.7 }, level: 0.4 },
  talons: { shape: talons(), from: { scaleX: 0.3, scaleY: 0.2 }, to: { scaleX: 1.1, scaleY: 1.1 }, level: 0.45 },
} satisfies Record<string, Manner>;
export type LordMark = keyof typeof marks;

const [OPENS_MS, STAYS_MS, FADES_MS] = [90, 150, 220];
/** Of the victim's height. */
const SIZE = 0.0068;
/** How much larger it is when he is angry, and the fire that breaks out behind it. */
const ANGER = { size: 1.25, fire: 1.4 };
/** What grows out of the ground stands so far behind whom it strikes, and so does all that he evades: it hides nobody. */
const BEHIND = 30;
/** What runs over the ground shows whenever it has come so far. */
const STEP = 62;
const GROWS = { from: 0.3, to: 0.6 };
/** A wave: how large one after another is, and how soon the next one follows. */
const WAVE = [0.45, 0.66, 0.36];
const WAVE_MS = 55;

/** Where a lord strikes, his family's own mark shows for a moment. In his anger it is larger, and fire breaks out with it. */
export function showLordMark(mark: LordMark, struck: SpineSprite, isEvaded: boolean, isAngry: boolean): void {
  if (isAngry) leave('wildFire', struck, isEvaded, ANGER.fire);
  if (!isAngry || mark !== 'ghostFire') leave(mark, struck, isEvaded, isAngry ? ANGER.size : 1);
}

function leave(mark: LordMark, struck: SpineSprite, isEvaded: boolean, size: number): void {
  const { parent, x, y, scale, zIndex, label } = struck;
  if (!parent) return;
  const tall = heightOf(struck) * scale.y;
  const { level } = marks[mark];
  const depth = level && !isEvaded ? zIndex + 0.001 : y - BEHIND;
  show(parent, mark, { x, y: y - level * tall }, size * SIZE * tall, depth).label = label;
}

/** What the lord strikes with runs over the ground and grows; after the time it is there. */
export function sendMarks(
  field: Container,
  mark: LordMark,
  from: PointData,
  to: PointData,
  tall: number,
  ms: number,
): void {
  const steps = Math.round(Math.hypot(to.x - from.x, to.y - from.y) / STEP);
  for (let i = 1; i < steps; i++) {
    const share = i / steps;
    const at = { x: from.x + share * (to.x - from.x), y: from.y + share * (to.y - from.y) };
    const size = SIZE * tall * (GROWS.from + share * (GROWS.to - GROWS.from));
    show(field, mark, at, size, at.y, share * ms);
  }
}

/** A wave of them rolls over the ground from far away, below whoever stands at the second point, and out of the picture. */
export function rollMarks(
  field: Container,
  mark: LordMark,
  [from, below, to]: PointData[],
  tall: number,
  ms: number,
): void {
  const nearsMs = (ms * (from.x - below.x)) / (from.x - to.x);
  for (const [i, share] of WAVE.entries()) {
    const size = share * SIZE * tall;
    const sign = field.addChild(new Graphics({ context: marks[mark].shape, ...from, scale: 0, zIndex: to.y + 1 }));
    tween(sign)
      .wait(i * WAVE_MS)
      .to({ x: below.x, y: below.y, scale: size }, nearsMs)
      .to({ x: to.x, y: to.y }, ms - nearsMs)
      .call(() => sign.destroy());
  }
}

function show(field: Container, mark: LordMark, at: PointData, size: number, zIndex: number, afterMs = 0): Graphics {
  const { shape, from, to } = marks[mark];
  const sign = field.addChild(new Graphics({ context: shape, ...at, zIndex, visible: !afterMs }));
  sign.scale.set(size * from.scaleX, size * from.scaleY);
  tween(sign)
    .wait(afterMs)
    .call(() => {
      sign.visible = true;
    })
    .to({ scaleX: size, scaleY: size }, OPENS_MS, Ease.backOut)
    .wait(STAYS_MS)
    .to({ scaleX: size * to.scaleX, scaleY: size * to.scaleY, alpha: 0 }, FADES_MS, Ease.sineIn)
    .call(() => sign.destroy());
  return sign;
}
