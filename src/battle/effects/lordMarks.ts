import { type Container, Graphics, type PointData } from 'pixi.js';
import { heightOf } from '#battle/effects/figurePoints';
import { lordMarkShapes } from '#battle/effects/lordMarkShapes';
import { Ease, tween } from '#engine/tween';
import type { SpineSprite } from '#model/SpineSprite';

/** What a lord's blow leaves for a moment, as his family is. */
export type LordMark = keyof typeof lordMarkShapes;

/** How a mark opens, and what becomes of it. */
interface Manner {
  from: { scaleX: number; scaleY: number };
  to: { scaleX: number; scaleY: number };
  /** Where its middle is, as a share of the victim's height. */
  level: number;
}
/** It grows out of the ground and sinks back into it. */
const onGround = { from: { scaleX: 0.7, scaleY: 0 }, to: { scaleX: 0.9, scaleY: 0 }, level: 0 };
const burning = { ...onGround, to: { scaleX: 0.4, scaleY: 1.3 } };
const manners: Record<LordMark, Manner> = {
  roots: onGround,
  rocks: onGround,
  ghostFire: burning,
  wildFire: burning,
  gust: onGround,
  lash: { from: { scaleX: 0.2, scaleY: 0.5 }, to: { scaleX: 1.15, scaleY: 0.7 }, level: 0.4 },
  talons: { from: { scaleX: 0.3, scaleY: 0.2 }, to: { scaleX: 1.1, scaleY: 1.1 }, level: 0.45 },
};

/** Of the victim's height: where more of it shows around him, how large it is there, and how soon. */
interface Part extends PointData {
  size: number;
  afterMs: number;
  turn?: number;
}
const pyre: Part[] = [
  { x: 0.62, y: -0.12, size: 0.85, afterMs: 0 },
  { x: 0, y: 0, size: 1.45, afterMs: 40 },
  { x: -0.52, y: -0.04, size: 0.85, afterMs: 90 },
  { x: 1.1, y: 0.02, size: 0.6, afterMs: 140 },
];
const crater: Part[] = [
  { x: -0.5, y: 0, size: 1.1, afterMs: 0 },
  { x: 0.5, y: 0, size: 1.1, afterMs: 0 },
  { x: -1, y: 0.03, size: 0.75, afterMs: 80 },
  { x: 1, y: 0.03, size: 0.75, afterMs: 80 },
  { x: -1.42, y: 0.06, size: 0.48, afterMs: 150 },
  { x: 1.42, y: 0.06, size: 0.48, afterMs: 150 },
];
/** One after the other, each across the last one. */
const flurry: Part[] = [
  { x: 0, y: 0, size: 1.15, afterMs: 0 },
  { x: 0.06, y: 0.04, size: 1.05, afterMs: 80, turn: 1.5 },
  { x: -0.04, y: -0.02, size: 1.25, afterMs: 160, turn: 0.7 },
];
const eruptions: Record<LordMark, Part[]> = {
  /** They close around him. */
  roots: [
    { x: -0.4, y: 0, size: 1.35, afterMs: 0 },
    { x: 0.4, y: 0, size: 1.35, afterMs: 0 },
    { x: 0, y: -0.1, size: 1.6, afterMs: 70 },
    { x: -0.85, y: 0.02, size: 0.8, afterMs: 130 },
    { x: 0.85, y: 0.02, size: 0.8, afterMs: 130 },
  ],
  rocks: crater,
  ghostFire: pyre,
  wildFire: pyre,
  gust: crater,
  lash: flurry,
  talons: flurry,
};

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
/** Of its size, what breaks out before his feet, and how long that takes. */
const LEAVES = { share: 0.7, ms: 90 };

/** Where a lord strikes, his family's own mark shows for a moment. In his anger it is larger, and fire breaks out with it. */
export function showLordMark(mark: LordMark, struck: SpineSprite, isEvaded: boolean, isAngry: boolean): void {
  if (isAngry) leave('wildFire', struck, isEvaded, ANGER.fire);
  if (!isAngry || mark !== 'ghostFire') leave(mark, struck, isEvaded, isAngry ? ANGER.size : 1);
}

/** A great blow turns up all the ground around its victim, as his family is. */
export function showEruption(
  mark: LordMark,
  struck: SpineSprite,
  at: PointData,
  isEvaded: boolean,
  isAngry: boolean,
): void {
  const { parent, scale, label } = struck;
  if (!parent) return;
  const tall = heightOf(struck) * scale.y;
  const shown = isAngry && mark === 'ghostFire' ? 'wildFire' : mark;
  const { level } = manners[mark];
  for (const { x, y, size, afterMs, turn = 0 } of eruptions[mark]) {
    // There he has saved himself.
    if (isEvaded && x > 0) continue;
    const point = { x: at.x + x * tall, y: at.y + (y - level) * tall };
    // It hides nobody.
    const sign = show(parent, shown, point, size * SIZE * tall, at.y + y * tall - BEHIND, afterMs);
    sign.rotation = turn;
    sign.label = label;
  }
}

function leave(mark: LordMark, struck: SpineSprite, isEvaded: boolean, size: number): void {
  const { parent, x, y, scale, zIndex, label } = struck;
  if (!parent) return;
  const tall = heightOf(struck) * scale.y;
  const { level } = manners[mark];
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
    const sign = field.addChild(new Graphics({ context: lordMarkShapes[mark], ...from, scale: 0, zIndex: to.y + 1 }));
    // One sees who sends it.
    tween(sign)
      .wait(i * WAVE_MS)
      .to({ scale: LEAVES.share * size }, LEAVES.ms, Ease.backOut)
      .to({ x: below.x, y: below.y, scale: size }, nearsMs - LEAVES.ms)
      .to({ x: to.x, y: to.y }, ms - nearsMs)
      .call(() => sign.destroy());
  }
}

function show(field: Container, mark: LordMark, at: PointData, size: number, zIndex: number, afterMs = 0): Graphics {
  const { from, to } = manners[mark];
  const sign = field.addChild(new Graphics({ context: lordMarkShapes[mark], ...at, zIndex, visible: !afterMs }));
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
