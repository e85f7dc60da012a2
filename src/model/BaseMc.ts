import type { Container } from 'pixi.js';
import type { McType } from '#consts/McType';
import { stage } from '#engine/Stage';
import { after } from '#engine/timers';
import { McObject } from '#model/McObject';

type Callback = [callback?: ((...args: never[]) => void) | null, thisObj?: unknown, ...args: unknown[]];

/** `rotation` is in degrees. Without a parent the clip goes on the stage. */
type DurationPlay = [
  type: McType,
  key: string,
  x: number,
  y: number,
  scaleX: number | undefined,
  scaleY: number | undefined,
  rotation: number | undefined,
  ms: number,
  parent?: Container | null,
  ...callback: Callback,
];

type TimesPlay = [
  type: McType,
  key: string,
  x: number,
  y: number,
  scaleX: number | undefined,
  scaleY: number,
  times: number,
  parent?: Container | null,
  ...callback: Callback,
];

/**
 * Plays frame clips: each fades out at its end, goes back to its pool and calls back. The promises give the clip as
 * soon as it plays. When its files can't be used they give none, and the callback comes at once.
 */
export class BaseMc {
  /** Nothing plays, and nobody is called, while the parent already holds a clip of that key. */
  static playByDuration(...play: DurationPlay): Promise<McObject | null> {
    return playByDuration(false, play);
  }

  static playByDurationD(...play: DurationPlay): Promise<McObject | null> {
    return playByDuration(true, play);
  }

  /** Nothing plays, and nobody is called, while the parent already holds a clip of that key. */
  static playByTimes(...play: TimesPlay): Promise<McObject | null> {
    return playByTimes(false, play);
  }

  static playByTimesD(...play: TimesPlay): Promise<McObject | null> {
    return playByTimes(true, play);
  }
}

async function playByDuration(
  always: boolean,
  [type, key, x, y, scaleX = 1, scaleY = 1, angle = 0, ms, parent, ...callback]: DurationPlay,
): Promise<McObject | null> {
  const clip = await McObject.init(type, key);
  if (!clip) return callBack(callback);
  clip.mc.angle = angle;
  if (place(clip, x, y, scaleX, scaleY, parent ?? stage, always)) clip.playByDuration(ms, ...callback);
  return clip;
}

async function playByTimes(
  always: boolean,
  [type, key, x, y, scaleX = 1, scaleY, times, parent, ...callback]: TimesPlay,
): Promise<McObject | null> {
  const clip = await McObject.init(type, key);
  if (!clip) return callBack(callback);
  if (place(clip, x, y, scaleX, scaleY, parent ?? stage, always)) clip.playByTimes(times, ...callback);
  return clip;
}

function place(
  { mc, mcKey }: McObject,
  x: number,
  y: number,
  scaleX: number,
  scaleY: number,
  parent: Container,
  always: boolean,
): boolean {
  Object.assign(mc, { alpha: 1, x, y, label: mcKey });
  mc.scale.set(scaleX, scaleY);
  const isPlaced = always || !parent.getChildByLabel(mcKey);
  if (isPlaced) parent.addChild(mc);
  return isPlaced;
}

function callBack([callback, thisObj, ...args]: Callback): null {
  after(0, () => callback?.apply(thisObj, args as never[]));
  return null;
}
