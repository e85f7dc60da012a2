import { EventBoundary, FederatedPointerEvent, updateRenderGroupTransforms } from 'pixi.js';
import { stage } from '#engine/Stage';
import type { UINode } from '#ui/UINode';

const boundary = new EventBoundary(stage);

/** Touches the middle of the object. Whatever stands above it there gets the tap, as on a screen. */
export function tap(object: UINode): void {
  const { x, y, width, height } = object.stageBox();
  tapAt(x + width / 2, y + height / 2);
}

export function tapAt(x: number, y: number): void {
  stage.enableRenderGroup();
  updateRenderGroupTransforms(stage.renderGroup, true);
  for (const type of ['pointerdown', 'pointerup']) {
    const event = new FederatedPointerEvent(boundary);
    Object.assign(event, { type, pointerId: 1, pointerType: 'touch', button: 0, nativeEvent: {} });
    event.global.set(x, y);
    boundary.mapEvent(event);
  }
}
