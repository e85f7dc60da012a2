import 'pixi.js/graphics';
import { type Container, Graphics, GraphicsContext, type PointData } from 'pixi.js';
import { depths } from '#battle/effects/depths';
import { halfOf, heightOf, weaponOnField } from '#battle/effects/figurePoints';
import { Progress } from '#battle/effects/Progress';
import { pinToBottom } from '#battle/effects/pins';
import { middleOf } from '#battle/looks/middleOf';
import { SpineType } from '#consts/SpineType';
import { Ease, tween } from '#engine/tween';
import type { SpineSprite } from '#model/SpineSprite';

const RUN_MS = 160;
const TRACES = {
  usual: { width: 24, staysMs: 0, ms: RUN_MS },
  heavy: { width: 40, staysMs: 60, ms: 260 },
  fatal: { width: 52, staysMs: 150, ms: RUN_MS },
};
/** What a spell sends ahead. */
const STREAM = { width: 26, outMs: 110, inMs: 240 };
/** From the sky: of his height. */
const STRIKE = { length: 1.5, lean: 0.16, width: 44, downMs: 120, staysMs: 90, goesMs: 200 };
const SHOT = { length: 54, width: 11, alpha: 0.75 };
/** Behind what flies between two teams. */
const TRAIL = { length: 150, width: 22, growsMs: 150 };
const RUSH_WIDTH = 34;
/** What is seen of a blow that counts for little. */
const HIT = { size: 16, ms: 130 };
/** Of a character, before its size. */
const BODY = 126;
/** From chest to chest, as a share of their heights. */
const LEVEL = 0.45;

/** A spark with a tail, one unit long and one wide. */
const spark = (glow: number): GraphicsContext =>
  new GraphicsContext()
    .poly([0, 0, 0.86, -0.5, 1, 0, 0.86, 0.5])
    .fill({ color: glow, alpha: 0.55 })
    .poly([0.25, 0, 0.88, -0.2, 0.97, 0, 0.88, 0.2])
    .fill(0xffffff);

/** For what either side does. */
const sparks = { left: spark(0xffc640), right: spark(0xff5a48) };

/** Broadest where it arrives. */
const stream = (glow: number): GraphicsContext =>
  [1, 0.55, 0.24].reduce(
    (drawing, width, i) =>
      drawing
        .moveTo(0, 0)
        .quadraticCurveTo(0.7, -0.75 * width, 1, 0)
        .quadraticCurveTo(0.7, 0.75 * width, 0, 0)
        .fill({ color: [glow, glow, 0xffffff][i], alpha: [0.45, 0.7, 1][i] }),
    new GraphicsContext(),
  );
/** By the colour that the table gives the spell. */
const streams: Record<string, GraphicsContext> = {
  Blue: stream(0x4f9dff),
  Green: stream(0x3fc46a),
  Purple: stream(0xa45cff),
  Red: stream(0xff6a2a),
  Yellow: stream(0xffc640),
};

/** Whose they are. */
const traces = new WeakMap<Container, SpineSprite>();

export const createSpark = (): Graphics => new Graphics(sparks.left);

const hitStar = new GraphicsContext()
  .star(0, 0, 6, 1, 0.4)
  .fill({ color: 0xffe08a, alpha: 0.6 })
  .star(0, 0, 4, 0.7, 0.2)
  .fill(0xffffff);

const chestOf = (figure: SpineSprite): number => figure.y - LEVEL * heightOf(figure) * figure.scale.y;

/** A streak of air behind whoever rushes from one point to the other in the time. */
export function showRush(field: Container, from: PointData, to: PointData, ms: number, size: number): void {
  const streak = field.addChild(new Graphics(from.x < to.x ? sparks.left : sparks.right));
  const [dx, dy] = [to.x - from.x, to.y - from.y];
  const up = LEVEL * BODY * size;
  streak.position.set(from.x, from.y - up);
  streak.rotation = Math.atan2(dy, dx);
  streak.scale.set(0, RUSH_WIDTH * size);
  streak.alpha = 0.75;
  // It crosses neither him nor whom he strikes.
  streak.zIndex = Math.min(from.y, to.y) - 1;
  tween(streak)
    .to({ scaleX: Math.hypot(dx, dy) }, ms, Ease.cubicIn)
    .to({ scaleX: 0, x: to.x, y: to.y - up }, RUN_MS, Ease.sineOut)
    .call(() => streak.destroy());
}

/** A spark on the side of his chest from which the blow has come. */
export function showHitStar(from: SpineSprite, struck: SpineSprite): void {
  const { parent, x, zIndex } = struck;
  if (!parent) return;
  const side = from.x < x ? -1 : 1;
  const star = new Graphics({ context: hitStar, x: x + (side * halfOf(struck)) / 3, y: chestOf(struck) });
  parent.addChild(star).zIndex = zIndex + 0.001;
  star.scale.set(HIT.size / 2);
  tween(star)
    .to({ scale: HIT.size }, HIT.ms / 2, Ease.cubicOut)
    .to({ scale: 0, rotation: 1 }, HIT.ms / 2, Ease.cubicIn)
    .call(() => star.destroy());
}

/** Something small and quick flies from chest to chest in the time, behind all who stand there. */
export function showShot(from: SpineSprite | null, to: SpineSprite | null, ms: number): void {
  const field = to?.parent;
  if (!field || from?.parent !== field) return;
  const [start, end] = [chestOf(from), chestOf(to)];
  const [dx, dy] = [to.x - from.x, end - start];
  const shot = field.addChild(new Graphics(from.x < to.x ? sparks.left : sparks.right));
  shot.position.set(from.x, start);
  shot.rotation = Math.atan2(dy, dx);
  shot.scale.set(SHOT.length, SHOT.width);
  shot.alpha = SHOT.alpha;
  pinToBottom(field, shot);
  tween(shot)
    .to({ x: to.x, y: end }, ms)
    .call(() => shot.destroy());
}

/** What flies in the time draws it behind itself, before all who stand there, from the weapon to its very victim. */
export function showTrail(from: SpineSprite | null, to: SpineSprite | null, ms: number): void {
  const field = to?.parent;
  if (!field || from?.parent !== field) return;
  const [start, end] = [weaponOnField(from), { x: to.x, y: chestOf(to) }];
  const trail = field.addChild(new Graphics(from.x < to.x ? sparks.left : sparks.right));
  const rotation = Math.atan2(end.y - start.y, end.x - start.x);
  // Its point is where that flies.
  Object.assign(trail, { ...start, label: to.label, rotation, zIndex: depths.bolts });
  trail.pivot.x = 1;
  trail.scale.set(0, TRAIL.width);
  tween(trail).to({ scaleX: TRAIL.length }, Math.min(ms, TRAIL.growsMs));
  tween(trail)
    .to({ ...end }, ms)
    .to({ alpha: 0 }, RUN_MS)
    .call(() => trail.destroy());
}

/** Light streams from the weapon to where a spell begins, before all who stand there: one sees whose it is. */
export function showStream(from: SpineSprite, struck: SpineSprite[], color = 'Yellow'): void {
  const field = from.parent;
  if (!field || !struck.length) return;
  const start = weaponOnField(from);
  const to = { x: middleOf(struck.map(({ x }) => x)), y: middleOf(struck.map(chestOf)) };
  const [dx, dy] = [to.x - start.x, to.y - start.y];
  const light = field.addChild(new Graphics(streams[color]));
  // It is in the light with them.
  Object.assign(light, { ...start, label: struck[0].label, rotation: Math.atan2(dy, dx), zIndex: depths.bolts });
  light.scale.set(0, STREAM.width * from.scale.y);
  tween(light)
    .to({ scaleX: Math.hypot(dx, dy) }, STREAM.outMs, Ease.sineOut)
    .to({ scaleX: 0, x: to.x, y: to.y }, STREAM.inMs, Ease.sineIn)
    .call(() => light.destroy());
}

/** What comes from the sky strikes down into each of them. */
export function showStrikes(struck: SpineSprite[], color = 'Yellow'): void {
  for (const figure of struck) {
    const { parent, x, y, zIndex, label, scale } = figure;
    if (!parent) continue;
    const long = STRIKE.length * heightOf(figure) * scale.y;
    const light = parent.addChild(new Graphics(streams[color]));
    // Behind his face.
    Object.assign(light, { x: x - STRIKE.lean * long, y: y - long, label, zIndex: zIndex - 0.001 });
    light.rotation = Math.atan2(1, STRIKE.lean);
    light.scale.set(0, STRIKE.width * scale.y);
    tween(light)
      .to({ scaleX: Math.hypot(1, STRIKE.lean) * long }, STRIKE.downMs, Ease.cubicIn)
      .wait(STRIKE.staysMs)
      .to({ scaleY: 0 }, STRIKE.goesMs, Ease.sineIn)
      .call(() => light.destroy());
  }
}

/**
 * A flash leaves the weapon when the blow lands, and runs out into whom it strikes, behind all monsters who stand between.
 * It is thin, unless he falls, and stays longer when it takes much. Then one from a monster joins both until it is gone,
 * wherever the monster is by then.
 */
export function showTrace(from: SpineSprite, to: SpineSprite, weight: keyof typeof TRACES): void {
  const field = to.parent;
  if (!field || from.parent !== field) return;
  const [start, end] = [weaponOnField(from), { x: to.x, y: chestOf(to) }];
  const flash = field.addChild(new Graphics(from.x < to.x ? sparks.left : sparks.right));
  // It is in the light with him.
  flash.label = to.label;
  const { width, staysMs, ms } = TRACES[weight];
  const joins = weight === 'heavy' && from.ske?.type === SpineType.MONSTER;
  // Nothing crosses the one that tells who has killed him.
  if (weight === 'fatal')
    for (const other of field.children) if ((traces.get(other) ?? from) !== from) other.visible = false;
  traces.set(flash, from);
  const way = new Progress(flash, (share) => {
    if (flash.destroyed) return;
    if (joins && from.parent === field && from.ske) {
      start.x = from.x + from.ske.skel.x * from.scale.x;
      start.y = chestOf(from);
    }
    // Whoever is thrown up by it takes its end along.
    if (to.parent === field && to.ske) {
      end.x = to.x;
      end.y = chestOf(to);
    }
    const length = joins ? 1 : 1 - share;
    const dx = length * (end.x - start.x);
    const dy = length * (end.y - start.y);
    flash.position.set(end.x - dx, end.y - dy);
    flash.rotation = Math.atan2(dy, dx);
    flash.scale.set(Math.hypot(dx, dy), joins ? width * (1 - share) : width);
  });
  way.share = 0;
  // Between people one sees past all others whom it strikes.
  if ([from, to].some(({ ske }) => ske?.type === SpineType.MONSTER)) pinToBottom(field, flash);
  else flash.zIndex = depths.bolts;
  tween(way, flash)
    .wait(staysMs)
    .to({ share: 1 }, ms, Ease.sineIn)
    .call(() => flash.destroy());
}
