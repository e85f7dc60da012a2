import { EventBoundary, FederatedPointerEvent } from 'pixi.js';
import type { ManualPlatform } from '#engine/ManualPlatform';
import { platform } from '#engine/platform';
import { stage } from '#engine/Stage';
import { placeAll, playFrames } from './frames';

const boundary = new EventBoundary(stage);
const MOVES = 5;

/** One step of a finger's way over the stage. */
export function touch(type: 'pointerover' | 'pointerdown' | 'pointermove' | 'pointerup', x: number, y: number): void {
  // As browsers do.
  if (type === 'pointerdown') touch('pointerover', x, y);
  placeAll();
  const event = new FederatedPointerEvent(boundary);
  Object.assign(event, {
    type,
    pointerId: 1,
    pointerType: 'touch',
    button: 0,
    nativeEvent: { timeStamp: platform.now() },
  });
  event.global.set(x, y);
  boundary.mapEvent(event);
}

type Point = [x: number, y: number];

/** Draws a finger over the stage in that time; the finger stays down. */
export function drag(machine: ManualPlatform, from: Point, to: Point, ms = 100): void {
  touch('pointerdown', ...from);
  for (let step = 1; step <= MOVES; step++) {
    playFrames(machine, ms / MOVES);
    const [x, y] = from.map((start, axis) => start + ((to[axis] - start) * step) / MOVES);
    touch('pointermove', x, y);
  }
}
