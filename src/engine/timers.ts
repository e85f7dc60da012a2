import { platform } from '#engine/platform';

/** Names a running time-out or interval; always above 0, so 0 can mean "none". */
export type TimerId = number;

const handles = new Map<TimerId, unknown>();
let lastId = 0;

/** Runs once after the time. */
export function after(ms: number, run: () => void): TimerId {
  const id = ++lastId;
  handles.set(
    id,
    platform.startTimer(() => {
      handles.delete(id);
      run();
    }, ms),
  );
  return id;
}

/** Runs again and again until it is cancelled. */
export function every(ms: number, run: () => void): TimerId {
  const id = ++lastId;
  const start = () =>
    handles.set(
      id,
      platform.startTimer(() => {
        start();
        run();
      }, ms),
    );
  start();
  return id;
}

/** Whole seconds until a moment of the engine's clock, which goes on while the app is hidden. */
export function secondsUntil(moment: number): number {
  return Math.max(0, Math.ceil((moment - platform.now()) / 1000));
}

/** Stops a time-out or an interval. An id that is 0, none or over does nothing. */
export function cancelTimer(id: TimerId | null | undefined): void {
  if (!id || !handles.has(id)) return;
  platform.stopTimer(handles.get(id));
  handles.delete(id);
}
