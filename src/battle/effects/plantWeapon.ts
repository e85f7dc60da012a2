import 'pixi.js/graphics';
import { Graphics, GraphicsContext } from 'pixi.js';
import { showDust } from '#battle/effects/dust';
import { pinAboveAnchor } from '#battle/effects/pins';
import { Ease, tween } from '#engine/tween';
import type { SpineSprite } from '#model/SpineSprite';

/** It leans by so much, so much of its length is in the ground, and it comes down from so high. */
const LEAN = 0.22;
const DEEP = 0.13;
const FALL = { height: 70, ms: 150 };
const SIZE = 0.85;
const TINT = 0xb9bccb;
const DUST = 0.6;

/** Covers what is in the ground. */
const earth = new GraphicsContext()
  .ellipse(0, 6, 25, 7)
  .fill({ color: 0x2a2438, alpha: 0.35 })
  .moveTo(-17, 8)
  .quadraticCurveTo(-13, -3, -4, -3)
  .quadraticCurveTo(3, -7, 8, -2)
  .quadraticCurveTo(16, -1, 18, 8)
  .quadraticCurveTo(0, 13, -17, 8)
  .fill(0x7d7078)
  .stroke({ width: 1.6, color: 0x3c3344 });

/** Of the figure nothing is left but the weapon, which stands in the ground with its tip. False without one. */
export function plantWeapon(figure: SpineSprite): boolean {
  const skel = figure.ske?.skel;
  const grip = skel?.bonePosition('weapon');
  const tip = skel?.tipPosition('weapon');
  const { parent } = figure;
  if (!skel || !grip || !tip || !parent) return false;
  skel.shows = (slot) => slot === 'weapon';
  skel.tint = TINT;
  const [flip, size] = [Math.sign(skel.scale.x), Math.abs(skel.scale.y) * SIZE];
  skel.scale.set(flip * size, size);
  // Bones count upwards.
  const [x, y] = [flip * size * tip.x, -size * tip.y];
  const lies = Math.atan2(y + size * grip.y, x - flip * size * grip.x);
  skel.rotation = Math.PI / 2 + flip * LEAN - lies;
  const [cos, sin] = [Math.cos(skel.rotation), Math.sin(skel.rotation)];
  const deep = DEEP * size * Math.hypot(tip.x - grip.x, tip.y - grip.y);
  const stands = { x: -(x * cos - y * sin), y: deep - (x * sin + y * cos) };
  skel.position.set(stands.x, stands.y - FALL.height);
  const ground = figure.addChild(new Graphics(earth));
  pinAboveAnchor(figure, skel, ground);
  // The shape would hold on to it for ever.
  figure.once('removed', () => ground.destroy());
  tween(figure).to({ alpha: 1 }, FALL.ms / 2);
  tween(skel)
    .to({ y: stands.y }, FALL.ms, Ease.sineIn)
    .call(() => figure.parent && showDust(figure.parent, figure.x, figure.y, DUST * figure.scale.y));
  return true;
}
