import type { Container, PointData } from 'pixi.js';
import { heightOf } from '#battle/effects/figurePoints';
import { SpineType } from '#consts/SpineType';
import { DESIGN_WIDTH } from '#engine/Stage';
import { SpineSprite } from '#model/SpineSprite';

/** Around its middle. */
export interface Box extends PointData {
  width: number;
  height: number;
}

/** Of a figure's height: where its face is, and how large. */
const FACE = { middle: 0.76, size: 0.36 };
/** And the rest of him. */
const TRUNK = { middle: 0.3, width: 0.4, height: 0.56 };
/** Where else the text may go, as shares of the body's height: outwards and down. */
const WAYS = [
  [0, 0],
  [0, 0.14],
  [0.14, 0],
  [0.14, 0.14],
  [0, 0.28],
  [-0.2, 0.14],
  [-0.3, 0],
  [-0.45, 0.1],
  [0.3, 0.2],
  [0, -0.14],
  [0.3, -0.1],
];
/** Of a figure's height: nearer to one another, two stand side by side. */
const SAME_ROW = 0.2;
/** What each pixel costs that it stands away from its place on the body, and what it may hide there. */
const STRAYS = 1.6;
const HIDES_FACE = 900;
/** Of somebody else: it would count as his. */
const HIDES_BODY = 90;
/** What a monster has lost is never written on a person, however large it is. */
const HIDES_PERSON = 500;
const HIDES_TEXT = 900;
const HIDES_BAR = 150;

/**
 * Where on somebody's body, or beside it, a text hides least. It should stand at such shares of the body's height: above the
 * feet, and outwards.
 */
export function freePlace(
  figure: SpineSprite,
  field: Container,
  size: { width: number; height: number },
  level: number,
  out: number,
  others: Box[],
): Box {
  const tall = heightOf(figure) * figure.scale.y;
  const outwards = figure.x < DESIGN_WIDTH / 2 ? -tall : tall;
  const { x, y } = field === figure ? { x: 0, y: 0 } : figure;
  const from = isBeside(figure, field, out < 0 ? -outwards : outwards) ? 0 : out;
  let best: Box = { x, y, ...size };
  let least = Number.POSITIVE_INFINITY;
  for (const [aside, down] of WAYS) {
    const box = { x: within(x + outwards * (from + aside), size.width, field), y: y + tall * (down - level), ...size };
    const cost = STRAYS * tall * Math.hypot(aside, down) + costOf(box, figure, field, others);
    if (cost >= least) continue;
    least = cost;
    best = box;
  }
  return best;
}

/** Whether somebody stands on that side, at most so far away: the text would be between both. */
function isBeside(figure: SpineSprite, field: Container, reach: number): boolean {
  return field.children.some((other) => {
    if (other === figure || !(other instanceof SpineSprite) || !other.ske) return false;
    const away = (other.x - figure.x) / reach;
    return away > 0 && away < 1 && Math.abs((other.y - figure.y) / reach) < SAME_ROW;
  });
}

function costOf(box: Box, figure: SpineSprite, field: Container, others: Box[]): number {
  const isMonsters = figure.ske?.type === SpineType.MONSTER;
  let cost = 0;
  for (const child of field.children) {
    if (!(child instanceof SpineSprite) || !child.ske) continue;
    cost += HIDES_FACE * overlap(faceOf(child), box);
    const hidesBody = isMonsters && child.ske.type === SpineType.CHAR ? HIDES_PERSON : HIDES_BODY;
    if (child !== figure) cost += hidesBody * overlap(bodyOf(child), box);
    const bar = child.getChildByLabel('ProgHp');
    if (bar) cost += HIDES_BAR * overlap(barOf(child, bar), box);
  }
  for (const other of others) cost += HIDES_TEXT * overlap(other, box);
  return cost;
}

/** Whole on the screen, however near the player looks on. */
export function within(x: number, width: number, { parent }: Container): number {
  const near = parent?.scale.x ?? 1;
  const middle = parent?.origin.x ?? 0;
  const left = middle - middle / near + width / 2;
  const right = middle + (DESIGN_WIDTH - middle) / near - width / 2;
  return Math.max(left, Math.min(right, x));
}

function faceOf(figure: SpineSprite): Box {
  const tall = heightOf(figure) * figure.scale.y;
  const size = FACE.size * tall;
  return { x: figure.x, y: figure.y - FACE.middle * tall, width: size, height: size };
}

function bodyOf(figure: SpineSprite): Box {
  const tall = heightOf(figure) * figure.scale.y;
  const { middle, width, height } = TRUNK;
  return { x: figure.x, y: figure.y - middle * tall, width: width * tall, height: height * tall };
}

function barOf({ x, y, scale }: SpineSprite, bar: Container): Box {
  const [width, height] = [bar.width * bar.scale.x * scale.x, bar.height * bar.scale.y * scale.y];
  return { x: x + bar.x * scale.x, y: y + bar.y * scale.y, width, height };
}

/** The share of the first one that the other covers. */
function overlap(a: Box, b: Box): number {
  const across = (a.width + b.width) / 2 - Math.abs(a.x - b.x);
  const down = (a.height + b.height) / 2 - Math.abs(a.y - b.y);
  if (across <= 0 || down <= 0) return 0;
  return (Math.min(across, a.width, b.width) * Math.min(down, a.height, b.height)) / (a.width * a.height);
}
