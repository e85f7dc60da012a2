import 'pixi.js/graphics';
import type { Graphics, PointData } from 'pixi.js';
import { chance } from '#battle/effects/chance';

const [BENDS, BEND] = [11, 40];
/** One arm leaves it at this bend, and is so long. */
const ARM = { at: 5, bends: 4, across: 42, down: 44 };
const STROKES = [
  { width: 24, color: 0x5a68e8, alpha: 0.3 },
  { width: 12, color: 0xb4c2ff, alpha: 0.8 },
  { width: 6, color: 0xffffff },
];

/** Lightning that comes down from one point to another, each time on a way of its own. */
export function drawBolt(bolt: Graphics, from: PointData, to: PointData): void {
  const trunk = [from.x, from.y];
  for (let i = 1; i < BENDS; i++) {
    const share = i / BENDS;
    trunk.push(from.x + share * (to.x - from.x) + BEND * (2 * chance() - 1), from.y + share * (to.y - from.y));
  }
  trunk.push(to.x, to.y);
  const arm = trunk.slice(2 * ARM.at, 2 * ARM.at + 2);
  for (let i = 0; i < ARM.bends; i++) {
    const [lastX, lastY] = arm.slice(-2);
    arm.push(lastX - ARM.across * 2 * chance(), lastY + ARM.down);
  }
  bolt.clear();
  for (const stroke of STROKES) bolt.poly(trunk, false).poly(arm, false).stroke(stroke);
}
