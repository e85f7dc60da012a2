import { stage } from '#engine/Stage';

/** What the touch that is under way has come to. */
export const press = {
  /** From the moment it can no longer become a tap: it drags something, or an action has answered. */
  over: false,
  /** What moves with the finger, once something does. */
  dragged: null as object | null,
  /** While the action that answers a tap runs. */
  acting: false,
  /** The innermost button under the finger: it alone shows as pressed. */
  button: null as object | null,
};

stage.addEventListener('pointerdown', () => void Object.assign(press, { over: false, dragged: null, button: null }), {
  capture: true,
});
