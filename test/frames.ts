import { updateRenderGroupTransforms } from 'pixi.js';
import type { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { ticker } from '#engine/Ticker';

const FRAME_MS = 20;

/** Lets the time pass frame by frame. */
export function playFrames(machine: ManualPlatform, ms: number): void {
  for (let left = ms; left > 0; left -= FRAME_MS) {
    machine.advance(Math.min(left, FRAME_MS));
    ticker.step();
    placeAll();
  }
}

/** Where touches find the objects: a renderer works it out as it draws. */
export function placeAll(): void {
  stage.enableRenderGroup();
  updateRenderGroupTransforms(stage.renderGroup, true);
}
