import 'pixi.js/graphics';
import type { Graphics, PointData } from 'pixi.js';
import { chance } from '#battle/effects/chance';

/** One bend after so much of its length, at most so many, each up to so far aside. */
const [STRAIGHT, BENDS, BEND] = [52, 11, 40];
/** One arm leaves it at its middle, is so long, and gets thinner until it ends. */
const ARM = { bends: 4, across: 42, down: 44 };
const STROKES = [
  { width: 24, color: 0x5a68e8, alpha: 0.3 },
  { width: 12, color: 0xb4c2ff, alpha: 0.8 },
  { width: 6, color: 0xffffff },
];

/** Lightning that comes down from one point to another, each time on a way of its own. */
export function drawBolt(bolt: Graphics, from: PointData, to: PointData): void {
  const trunk = [from.x, from.y];
  const bends = Math.min(BENDS, Math.ceil(Math.hypot(to.x - from.x, to.y - from.y) / STRAIGHT));
  for (let i = 1; i < bends; i++) {
    const share = i / bends;
    trunk.push(from.x + share * (to.x - from.x) + BEND * (2 * chance() - 1), from.y + share * (to.y - from.y));
  }
  trunk.push(to.x, to.y);
  const middle = 2 * Math.floor(bends / 2);
  const arm = trunk.slice(middle, middle + 2);
  for (let i = 0; i < ARM.bends; i++) {
    const [lastX, lastY] = arm.slice(-2);
    arm.push(lastX - ARM.across * 2 * chance(), lastY + ARM.down);
  }
  bolt.clear();
  for (const stroke of STROKES) {
    bolt.poly(trunk, false).stroke(stroke);
    bolt.poly(tapered(arm, stroke.width)).fill(stroke);
  }
}

/** Its outline, from its full width to a point. */
function tapered(way: number[], width: number): number[] {
  const [there, back]: [number[], number[]] = [[], []];
  for (let i = 0; i < way.length; i += 2) {
    const half = (width / 2) * (1 - i / (way.length - 2));
    there.push(way[i] + half, way[i + 1]);
    back.unshift(way[i] - half, way[i + 1]);
  }
  return [...there, ...back];
}
